/*
 * Checks how a monster at the origin picks, keeps and drops its target. The constructor places one
 * player within sight and one beyond it, anew for each test. Add makes the monster and lets two
 * steps pass; Aim makes it search and then answers its target, while tests that read AimTarget
 * alone see what is left without a new search.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters;

/// <summary>Whom a monster fights. It sees 5 far.</summary>
public sealed class MonsterThreatTests : BattleTest
{
    private readonly Player near;
    /// <summary>
    /// At 7 he is out of sight, so the monster turns to him only when he hurts it.
    /// </summary>
    private readonly Player far;

    public MonsterThreatTests()
    {
        near = Battle.AddPlayer(new LSVector2(2, 0));
        far = Battle.AddHero(new LSVector2(7, 0), 0);
    }

    [Fact]
    public void ItNoticesWhoIsInSightAndTurnsToWhoHurtsItMore()
    {
        var monster = Add();
        Assert.Same(near, Aim(monster));
        TestBattle.Hit(monster, far, new DamageData { value = 20 });
        Assert.Same(far, Aim(monster));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ItForgetsWhoKeepsAway(bool forgets)
    {
        var monster = Add(forgets);
        // Out of sight now, but noticed during the steps in Add. After five seconds he is still
        // the target, after seven only if the machine cannot forget.
        near.Position = new LSVector2(-7, 0);
        Battle.Step(30 * 5);
        Assert.Same(near, Aim(monster));
        Battle.Step(30 * 2);
        Assert.Same(forgets ? null : near, Aim(monster));
    }

    [Fact]
    public void ItGivesUpATargetThatHidesOrLeaves()
    {
        var monster = Add();
        Aim(monster);
        near.CanBeMonsterAimTarget = false;
        // Read without a search: a hidden target is dropped at once and not only at the next
        // search.
        Assert.Null(monster.AimTarget);
        near.CanBeMonsterAimTarget = true;
        Assert.Same(near, Aim(monster));
        Battle.Room.OnPlayerExit(near, null);
        Assert.Null(monster.AimTarget);
        // Even a new search finds nobody, since the one who stays is too far away.
        Assert.Null(Aim(monster));
    }

    /// <summary>Another device may not have drawn it at that moment.</summary>
    [Fact]
    public void WhoOnlyLooksAtItMakesItGiveUpNobody()
    {
        var monster = Add();
        var target = Aim(monster);
        Assert.NotNull(target);
        near.CanBeMonsterAimTarget = far.CanBeMonsterAimTarget = false;
        // With nobody to aim at it looks down by default. Asking for that must leave the target as
        // it was.
        Assert.Equal(LSVector2.down, monster.LookDirection);
        near.CanBeMonsterAimTarget = far.CanBeMonsterAimTarget = true;
        // Aim would search again and could hide the loss, so the target is read directly.
        Assert.Same(target, monster.AimTarget);
    }

    [Fact]
    public void OfEqualThreatsTheOneInTheFirstPlaceCounts()
    {
        var table = new ThreatTable();
        table.Gain(near, 3, 0);
        table.Gain(far, 3, 0);
        table.Remove(near);
        var newcomer = Battle.AddDummy(LSVector2.zero);
        table.Gain(newcomer, 3, 0);
        // The newcomer takes the place that the removed one left, ahead of the other, who has the
        // same 3 and has been there longer.
        Assert.Same(newcomer, table[0].Unit);
        Assert.Equal(2, table.Count);
    }

    private Monster Add(bool forgets = true)
    {
        var monster = Battle.AddMonster(LSVector2.zero, new MonsterData(), new MonsterStrategyFSMData { canReduceTP = forgets });
        Battle.Step(2);
        return monster;
    }

    private static DungeonUnit Aim(Monster monster)
    {
        monster.FindAimTarget();
        return monster.AimTarget;
    }
}
