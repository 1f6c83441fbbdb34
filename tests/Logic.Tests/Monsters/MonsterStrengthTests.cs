/*
 * Checks where a monster's starting strength and its machine come from. MonsterGrowth is asked
 * directly, through Grow, for six floors in a row. The other tests put a monster into the
 * inherited Battle and read its attributes or machine after creation. Rates, difficulty and
 * chapter live in shared instances, so they are set before the monster is added or the rate is
 * asked for.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Monsters;

/// <summary>What a monster starts with.</summary>
public sealed class MonsterStrengthTests : BattleTest
{
    /// <summary>Two chapters of three floors each.</summary>
    [Theory]
    [InlineData(MonsterHPGrowType.Fodder, false, 100, new[] { 100, 119, 138, 128, 149, 172 })]
    [InlineData(MonsterHPGrowType.Melee, false, 100, new[] { 100, 472, 846, 659, 1101, 1554 })]
    [InlineData(MonsterHPGrowType.Melee, true, 10000, new[] { 10000, 13000, 16100, 14575, 18032, 21635 })]
    public void HitPointsGrowFromFloorToFloor(MonsterHPGrowType type, bool isBoss, int start, int[] expected) =>
        Assert.Equal(expected, Grow(MonsterGrowth.OfHitPoints(), type, isBoss, start));

    /// <summary>
    /// The six numbers are floors 1 to 3 of chapter 1, then of chapter 2. A new chapter starts
    /// below the end of the last one: 62 is followed by 44 for the ranger.
    /// </summary>
    [Theory]
    [InlineData(MonsterHPGrowType.Ranger, new[] { 10, 36, 62, 44, 76, 111 })]
    [InlineData(MonsterHPGrowType.Fodder, new[] { 10, 12, 14, 12, 14, 17 })]
    public void DamageGrowsFromFloorToFloor(MonsterHPGrowType type, int[] expected) =>
        Assert.Equal(expected, Grow(MonsterGrowth.OfDamage(), type, false, 10));

    [Fact]
    public void BossesAndOthersOfTheSameStrengthGrowApart()
    {
        var growth = MonsterGrowth.OfHitPoints();
        // The arguments are the floors per chapter, the starting value, the type, whether it is a
        // boss, the chapter and the floor.
        var boss = growth.Get([3], 100, MonsterHPGrowType.Melee, true, 1, 2);
        Assert.NotEqual(boss, growth.Get([3], 100, MonsterHPGrowType.Melee, false, 1, 2));
        // Floor 4 does not exist in a chapter of three, and the starting value then comes back
        // unchanged.
        Assert.Equal(100, growth.Get([3], 100, MonsterHPGrowType.Melee, false, 1, 4));
    }

    [Fact]
    public void ItsRowItsSummonerAndTheDifficultyMakeItStrong()
    {
        Battle.AddPlayer(new LSVector2(7, 7));
        GameManager.Instance.MonsterToughnessRate = 1.5f;
        var monster = Battle.AddMonster(LSVector2.zero, new MonsterData { originMaxHP = 80, originDamage = 12, toughness = 5, speed = 3, forceReduceRate = 0.5f });
        // Half of the row's 80 is the 40 used below. It is set before the step in which the
        // attributes are worked out.
        monster.HPRatio = 0.5f;
        Battle.Step();
        var attr = monster.Attr;
        var floor = Brindlex.Table.ChapterCollectionManager.Instance.GetItem(LogicSceneChangeManager.Instance.Chapter, LogicSceneChangeManager.Instance.Episode, 1);
        // The floor's ratios are percentages: with 150 the monster would have 40 * 150 / 100 = 60
        // hit points and 18 damage.
        var (hp, damage) = (40 * floor.MonsterHPRatio / 100, 12 * floor.MonsterDamageRatio / 100);
        // Toughness is 5 * 1.5 = 7.5, which comes out as 8. Hit points start at their maximum.
        Assert.Equal((hp, hp, damage, 8), (attr.Hp, attr.ClampMaxHp, attr.damage, attr.toughness));
        Assert.Equal((8, (FP)3, FP.Half), (monster.Toughness, attr.speed, attr.forceReduceRate));
    }

    [Theory]
    [InlineData(1, 3)]
    [InlineData(2, 2)]
    public void APlanetMayHaveItsOwnRates(int chapter, int expected)
    {
        // Chapter 1 has an entry of its own and gets 3. Chapter 2 has none and falls back on the
        // entry without a chapter, which gives 2.
        GameConfig.Instance.difficultyRates = [new() { difficulty = GameDifficulty.DifficultyHard, chapter = 1, hp = 3 }, new() { difficulty = GameDifficulty.DifficultyHard, hp = 2 }];
        GameManager.Instance.CurrGameDifficulty = GameDifficulty.DifficultyHard;
        LogicSceneChangeManager.Instance.Chapter = chapter;
        Assert.Equal(expected, GameConfig.Instance.GetDifficultyRate().hp);
    }

    /// <summary>
    /// The first case has a normal machine in its row and still gets the template's, because
    /// easyFSM is 0. With no difficulty the template's is used as well.
    /// </summary>
    [Theory]
    [InlineData(0, GameDifficulty.DifficultyNormal, "template")]
    [InlineData(1, GameDifficulty.DifficultyEasy, "easy")]
    [InlineData(1, GameDifficulty.DifficultyNormal, "normal")]
    [InlineData(1, GameDifficulty.DifficultyNone, "template")]
    public void TheDifficultyChoosesTheMachine(int easy, GameDifficulty difficulty, string expected)
    {
        Battle.AddPlayer(new LSVector2(7, 7));
        GameManager.Instance.CurrGameDifficulty = difficulty;
        // Both machines are in the database before the monster is added, under the numbers that
        // its row refers to.
        Battle.Put(FSMDatabase.Instance, 2, Machine("normal"));
        Battle.Put(FSMDatabase.Instance, 3, Machine("easy"));
        // easy is 0 or 1, so easyFSM becomes 0 for none or 3 for the machine put in above.
        var monster = Battle.AddMonster(LSVector2.zero, new MonsterData { easyFSM = easy * 3, normalFSM = 2 }, Machine("template"));
        Assert.Equal(expected, monster.FSM.Data.displayName);
    }

    [Fact]
    public void AMonsterWithoutAMachineLeavesTheRoom()
    {
        Battle.AddPlayer(new LSVector2(7, 7));
        // No machine is handed over, and the template names 77, under which this test has put
        // nothing.
        var monster = Battle.AddMonster(LSVector2.zero, new MonsterData(), null, template => template.fsm = 77);
        Battle.Step(2);
        Assert.Equal(DungeonUnitLifeState.Destroyed, monster.lifeState);
        Assert.Empty(Battle.Room.monsters);
    }

    /// <summary>
    /// The least that a machine needs to run here: one state, which is also the default. The name
    /// is only there to tell machines apart.
    /// </summary>
    private static MonsterStrategyFSMData Machine(string name) => new() { displayName = name, defaultStateName = "idle", idle = new() { actionData = "99/idle" } };

    /// <summary>
    /// Turns 0 to 5 into chapter and floor: 4 gives 4 / 3 + 1 = 2 and 4 % 3 + 1 = 2, the second
    /// floor of the second chapter.
    /// </summary>
    private static int[] Grow(MonsterGrowth growth, MonsterHPGrowType type, bool isBoss, int start) =>
        [.. Enumerable.Range(0, 6).Select(floor => growth.Get([3, 3], start, type, isBoss, floor / 3 + 1, floor % 3 + 1))];
}
