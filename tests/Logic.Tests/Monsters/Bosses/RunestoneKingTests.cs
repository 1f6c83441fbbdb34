/*
 * Follows the king and his cubes through splitting, hurling, exploding and dying. The constructor
 * spawns him beside an invincible hero and steps until he has appeared, so each test begins with a
 * king who can act. SetLife moves him to a share of his life, WaitFor waits for a named state, and
 * Cubes reads what stands in the room at that moment. Two tests are about a cube alone and spawn
 * one of their own.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters.Bosses;

/// <summary>The king of Emberwaste as the game has him, and a hero who does nothing.</summary>
public sealed class RunestoneKingTests : BattleTest
{
    private const int kingId = 121;
    private const int cubeId = 122;

    private readonly Player player;
    private readonly Monster king;

    public RunestoneKingTests()
        : base(true)
    {
        player = Battle.AddHero(new LSVector2(0, -5), 0);
        player.invincible.SetValue("test", true);

        // Heroes fire by themselves.
        player.FSM.IsPause = true;
        king = DungeonUnitManager.CreateMonsterByData(LSVector2.zero, Battle.Room, MonsterDatabase.Instance.Get(kingId));
        king.HPRatio = 10;
        Battle.Step(65);
    }

    /// <summary>
    /// A new array at each read: a wait sees the present number, and a loop that kills cubes
    /// doesn't walk a list that is changing.
    /// </summary>
    private Monster[] Cubes => [.. Battle.Room.monsters.Where(static monster => monster.DataID == cubeId)];

    private string State => king.FSM.CurrentState.Name;

    [Fact]
    public void HeSplitsForEveryQuarterThatHeLosesAndPaysForBrokenCubes()
    {
        // At 80% he is made to think at once and must still not split, since the first quarter is
        // not yet lost; 75% is the edge where he does.
        SetLife(.8f);
        king.FSM.Think(true);
        Battle.Step();
        Assert.NotEqual("split", State);

        SetLife(.75f);
        WaitFor("split");
        Wait(() => Cubes.Length == 9);
        foreach (var cube in Cubes.Take(3))
        {
            cube.Attr.SetHp(0, true);
        }

        // First hidden, then back, then out of the state: only after that has he paid for the
        // broken cubes.
        Wait(() => king.Hidden);
        Wait(() => !king.Hidden);
        Wait(() => State != "split");
        // From 75%, three broken cubes take him to between 67 and 68%, so about 2.5% of his full
        // life for each.
        Assert.InRange(king.Attr.Hp, king.Attr.ClampMaxHp * 67 / 100, king.Attr.ClampMaxHp * 68 / 100);
        Battle.Step(60);
        Assert.Empty(Cubes);
    }

    /// <summary>Otherwise the room would never be clear.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(9)]
    public void HisCubesGoWhenHeDies(int standing)
    {
        SetLife(.7f);
        WaitFor("split");
        // With 5 he dies while the cubes are still appearing, with 9 when all of them stand.
        Wait(() => Cubes.Length >= standing);
        king.Attr.SetHp(0, true);
        Battle.Step(150);
        Assert.Empty(Battle.Room.monsters);
    }

    [Fact]
    public void HeStandsWhereTheMiddleStoneEnds()
    {
        king.Position = LSVector2.zero;
        // The hero is placed before the state begins, so that the stones are hurled along the
        // diagonal from the king at zero.
        player.Position = new LSVector2(3, 3);
        king.FSM.ChangeStateTo("hurl", true);
        Wait(() => king.Hidden);
        Assert.True(king.invincible.IsTrue);
        Wait(() => !king.Hidden);
        Assert.False(king.invincible.IsTrue);
        // Past (3, 3) on both axes: he comes up behind the hero, not where he vanished and not on
        // him.
        Assert.True(king.Position.x > 3 && king.Position.y > 3, $"he stands at {king.Position}");
    }

    /// <summary>On the hardest difficulty. An armed cube that is broken in time does no harm.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnArmedCubeExplodesUnlessItIsBrokenInTime(bool broken)
    {
        // Set before the cube is created, so the difficulty holds from its first frame.
        GameManager.Instance.CurrGameDifficulty = GameDifficulty.DifficultyHard;
        var cube = DungeonUnitManager.CreateMonsterByData(new LSVector2(4, 4), Battle.Room, MonsterDatabase.Instance.Get(cubeId));
        Battle.Step(20);
        var machine = (BossRunestoneKingCubeFSM)cube.FSM;
        machine.Explode();
        Battle.Step(60);
        if (broken)
        {
            cube.Attr.SetHp(0, true);
        }

        Battle.Step(100);
        Assert.True(machine.isDead);
        // The cube is dead either way, so that can't tell the cases apart. What the explosion
        // leaves in its unit list can: one unit if it went off, none if it was broken after 60
        // frames.
        Assert.Equal(broken ? 0 : 1, cube.dynamicUnitList.Count);
    }

    [Fact]
    public void AFrozenCubeThatExplodesStaysRubble()
    {
        GameManager.Instance.CurrGameDifficulty = GameDifficulty.DifficultyHard;
        var cube = DungeonUnitManager.CreateMonsterByData(new LSVector2(4, 4), Battle.Room, MonsterDatabase.Instance.Get(cubeId));
        Battle.Step(20);
        ((BossRunestoneKingCubeFSM)cube.FSM).Explode();
        Battle.Step(140);
        // The buff comes 140 frames after the order to explode. The cube must stay dead and not
        // count as frozen.
        cube.AttachBuff(6, default, default);
        Battle.Step(30);
        Assert.Equal((true, false), (cube.IsDead, cube.InFreeze));
    }

    private void SetLife(float share) => king.Attr.SetHp((king.Attr.ClampMaxHp * (FP)share).AsInt(), true);

    private void WaitFor(string state) => Wait(() => State == state);

    private void Wait(System.Func<bool> condition)
    {
        for (var frame = 0; !condition(); frame++)
        {
            // 900 frames are 30 s; a wait that takes longer fails the test.
            Assert.True(frame < 900, "it never came to that");
            Battle.Step();
        }
    }
}
