/*
 * Builds a tornado from its own state machine and prefab data, lets a player stand in it, leave
 * and come back, and follows his health until the tornado is gone. Damage comes only with
 * contacts, so the physics world has to be stepped along with the battle, which the private Step
 * does.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters;

/// <summary>A tornado that gets 10 damage from its floor, lives for 3 s and hardly moves.</summary>
public sealed class TornadoTests : BattleTest
{
    [Fact]
    public void ItHurtsOnceForEveryTimeThatOneComesIntoItAndBlowsItselfOut()
    {
        Battle.PutActions(11, 0.3f, "idle", "move", "dead", "spawn");
        Battle.Put(FSMDatabase.Instance, 107, new TornadoStateMachineData
        {
            durationMin = 3,
            durationMax = 3,
            spawn = new() { actionData = "11/spawn" },
            idle = new() { actionData = "11/idle" },
            dead = new() { actionData = "11/dead" },
            wander = new() { actionData = "11/move", rangeMin = 0, rangeMax = 0 },
        });
        FSMDatabase.Instance.ClearSample();
        var template = Battle.PutTemplate("tornado", new PrefabDataTornado
        {
            fsm = 107,
            attr = new MonsterAttribute { maxHp = 100 },
            platformBoxData = new BoxCollider2DData { size = LSVector2.one / 4, layer = GameManager.MoveBoxLayer },
            hitBoxData = new CircleCollider2DData { radius = 1, layer = GameManager.HitboxLayer, isTrigger = true },
        });
        var player = Battle.AddPlayer(new LSVector2(0, 0.5f));
        var tornado = DungeonUnitManager.CreateUnitByName<Tornado>(LSVector2.zero, Battle.Room, template.prefabName);
        tornado.Attr.damage = 10;
        // Only the battle runs here, without a step of the physics world, so the player stays
        // unhurt although he stands inside the radius of 1.
        Battle.Step(5);
        Assert.Equal(100, player.Attr.Hp);
        Step(30);
        // Thirty frames of staying inside cost him one blow of 10, not one for each frame.
        Assert.Equal(90, player.Attr.Hp);
        player.Position = new LSVector2(5, 5);
        // These frames let the physics world see him outside; without them his return would be no
        // new contact and he would stay at 90.
        Step(2);
        player.Position = tornado.Position;
        Step(2);
        Assert.Equal(80, player.Attr.Hp);
        // With the 39 frames before, this makes 114, well past the 90 of its 3 s, which leaves
        // time for its end to play out.
        Step(75);
        Assert.Equal(DungeonUnitLifeState.Destroyed, tornado.lifeState);
    }

    /// <summary>With the contacts between bodies, which a battle looks for in every frame.</summary>
    private void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            Battle.Step();
            Battle.Room.PhysicsWorld.UpdateStep();
        }
    }
}
