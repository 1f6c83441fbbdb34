/*
 * Puts one plate under a player and a monster and checks when it strikes, whom, and that it does
 * so once. The plate is built from a template with a charge of 1 s and a preparation of 0.5 s, and
 * BeginShoot says how much charge it already has.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters.Bosses;

/// <summary>A plate that charges for 1 s and strikes half a second later.</summary>
public sealed class RunestoneGroundTests : BattleTest
{
    /// <summary>
    /// What is left of the charge plus 0.5 s: from 0 it is 1.5 s, from 0.5 it is 1 s. A charge of 7
    /// is beyond the full 1 s and still leaves the 0.5 s.
    /// </summary>
    [Theory]
    [InlineData(0, 1.5f)]
    [InlineData(.5f, 1)]
    [InlineData(7, .5f)]
    public void ItStrikesPlayersAndSparesMonsters(float charged, float seconds)
    {
        var template = Battle.PutTemplate("plate", new PrefabDataRunestoneGround
        {
            chargeTime = 1,
            shootPrepareTime = 0.5f,
            dmg = new DamageData { value = 10 },
            hitBoxData = new BoxCollider2DData { size = LSVector2.one },
        });
        var plate = DungeonUnitManager.CreateUnitByName<RunestoneGround>(LSVector2.zero, Battle.Room, template.prefabName);
        var player = Battle.AddPlayer(LSVector2.zero);
        var monster = Battle.AddDummy(LSVector2.zero);
        Battle.Step();
        plate.BeginShoot(charged);
        // For 1.5 s this is 43 frames without harm. Four more reach frame 47, so the strike must
        // fall within two frames of the 45th.
        Battle.Step((int)(seconds * 30) - 2);
        Assert.Equal(100, player.Attr.Hp);
        Battle.Step(4);
        Assert.Equal((90, 100), (player.Attr.Hp, monster.Attr.Hp));
        Assert.Equal(RunestoneGround.StateType.Disable, plate.CurrentState);
        Battle.Step(60);
        // Two more seconds on the disabled plate must cost nothing further.
        Assert.Equal(90, player.Attr.Hp);
    }
}
