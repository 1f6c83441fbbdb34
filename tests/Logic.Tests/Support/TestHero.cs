/*
 * Builds the two records that a test hero is made from: the prefab record with his body and
 * colliders, and the state machine record whose states name their actions by path. Template only
 * fills in values, while States also writes actions into the battle it is given, since its paths
 * must lead to something there.
 */
using GameLogic;
using Lockstead;

namespace Logic.Tests.Support;

/// <summary>The records of a plain hero: 100 hit points, damage 10, speed 5, a roll, every action 0.3 s long.</summary>
public static class TestHero
{
    /// <summary>
    /// The body point and the hurt circle share the offset (0, 0.3), so whoever aims at the body
    /// aims at the middle of what can be hit.
    /// </summary>
    public static PrefabDataPlayer Template() => new()
    {
        fsm = TestBattle.HeroMachine,
        actorType = ActorType.Player,
        attr = new PlayerAttribute { bomb = 3 },
        bodyPositionOffset = new LSVector2(0, 0.3f),
        hurtBoxData = new CircleCollider2DData { radius = 0.25f, offset = new LSVector2(0, 0.3f), layer = PhysicsLayers.NameToLayer("HurtBox") },
        platformBoxData = new BoxCollider2DData { size = new LSVector2(0.4f, 0.2f), layer = GameManager.MoveBoxLayer },
    };

    public static PlayerStateMachineData States(TestBattle battle)
    {
        // The number before the slash in the paths below is the group given here, so "1/roll" is
        // the action "roll" of this call. Several states share one action; a path with a new name
        // needs that name in this list.
        battle.PutActions(1, 0.3f, "idle", "move", "roll", "hurt", "fall", "rise", "die", "ghost");
        return new PlayerStateMachineData
        {
            defaultStateName = "idle",
            idle = new() { actionData = "1/idle" },
            move = new() { actionData = "1/move" },
            hurt = new() { actionData = "1/hurt" },
            knockDown = new() { lieDownAction = "1/fall", getUpAction = "1/rise" },
            dead = new() { actionData = "1/die" },
            teleport = new() { outAction = "1/fall", inAction = "1/rise" },
            rescue = new() { actionData = "1/idle" },
            reliving = new() { actionData = "1/rise" },
            dash = new() { dashAction = "1/roll" },
            skills = [new PlayerSkillRollStateData { rollAction = "1/roll" }],
            pickUpCard = new() { actionData = "1/rise" },
            normalAttack = new(),
            specialAttack = new() { isSpecialAttack = true },
            aliveToGhost = new() { actionData = "1/die" },
            ghostIdle = new() { actionData = "1/ghost" },
            ghostMove = new() { actionData = "1/ghost" },
            ghostMeleeAttack = new(),
            ghostAttack = new(),
            ghostRescue = new() { actionData = "1/ghost" },
            deadAndRelive = new() { deadAction = "1/die", waitAction = "1/ghost", reliveAction = "1/rise" },
        };
    }
}
