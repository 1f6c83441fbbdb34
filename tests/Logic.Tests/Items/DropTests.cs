/*
 * Checks drops and offers against the game's own tables, which the base class loads when given
 * true: the chance of hearts, the level of dropped and offered weapons, and who may take a piece.
 * WeightedPick.ByThreshold takes running sums, so among 0, 0.25, 0.25, 1, 1 an entry equal to the
 * one before it has no share: 0.24 falls to index 1 and 0.25 to index 3. Random results are
 * checked by their frequency over many floors, or by rules that hold for each seed.
 */
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Items;

/// <summary>What the game's own lists give when two play, each at his own device.</summary>
public sealed class DropTests() : BattleTest(true)
{
    /// <summary>The highest draw of all falls to the first entry that can be drawn.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(0.24f, 1)]
    [InlineData(0.25f, 3)]
    [InlineData(1, 1)]
    public void ADrawChoosesByWeight(float draw, int index) => Assert.Equal(index, WeightedPick.ByThreshold([0, 0.25f, 0.25f, 1, 1], draw));

    /// <summary>On a second floor the chance of a heart is .3, then .6, then certain, and there are two at most.</summary>
    [Fact]
    public void AClearedRoomDropsAHeartTheMoreLikelyTheLongerNoneCame()
    {
        const int floors = 200;
        Battle.AddHero(LSVector2.zero, 0);
        var last = Battle.AddDummy(LSVector2.one);
        // Leaves last as the only monster, so that its removal clears the room.
        Battle.Room.monsters.Clear();
        LogicSceneChangeManager.Instance.ChangeTimes = 1;
        var drops = GameManager.Instance.roomDrops;
        var firstCameIn = new int[8];
        for (var floor = 0; floor < floors; floor++)
        {
            // The drop counters belong to one floor; without the reset the limit of two hearts
            // would already be reached on the next.
            System.Array.Clear(drops);
            var rooms = Enumerable.Range(1, 7).Select(_ =>
            {
                // One room stands in for all seven of a floor: it is made active again with a
                // single monster, whose removal clears it once more.
                Battle.Room.monsters.Add(last);
                Battle.Room.CurrentState = DungeonRoomState.Active;
                Battle.Room.RemoveMonster(last);
                // This is the running total of the floor, not the number that this room dropped.
                return drops[(int)Brindlex.Table.CleanRoomDropType.CleanRoomDropTypeHeart].droppedNum;
            }).ToList();
            // Totals of 0, 1, 1, 2, 2, 2, 2 first show a 1 at index 1, which counts for room 2.
            // Slot 0 stays unused.
            firstCameIn[rooms.IndexOf(1) + 1]++;
            Assert.Equal(2, rooms[^1]);
        }

        // The third room is certain, so no floor may have its first heart later than that.
        Assert.Equal(floors, firstCameIn[1] + firstCameIn[2] + firstCameIn[3]);
        Assert.InRange(firstCameIn[1], 0.2 * floors, 0.4 * floors);
        // The second room is first with .7 x .6 = .42, about 84 of 200 floors; the range allows a
        // tenth of the floors to either side, as it does for the .3 of the first room.
        Assert.InRange(firstCameIn[2], 0.32 * floors, 0.52 * floors);
    }

    [Fact]
    public void WeaponsDropAtTheLevelThatTheirPlayerHasPaidFor()
    {
        Battle.AddHero(LSVector2.zero, 0);
        var levels = GameManager.Instance.assetLevelData[0].levels;
        AssetDatabase.Instance.GetAllWeapon(false).ForEach(weapon => levels[weapon.RootAssetID] = 3);
        var dropped = Assert.Single(AssetDropListDatabase.Instance.Get(2).Generate(new DropListDropConfig())).GetFinalDungeonUnitData(0, null, true);
        // UpgradeIndex counts from 0, so the paid level 3 shows as 2.
        Assert.Equal(2, Assert.IsType<AssetData>(dropped).UpgradeIndex);

        var left = new List<DungeonUnit>();
        foreach (var row in Brindlex.Table.CleanRoomDropManager.Instance.GetAllItem().Where(static row => row.Type == Brindlex.Table.CleanRoomDropType.CleanRoomDropTypeWeapon))
        {
            // Each id is dropped by itself, so that no weapon of the table escapes the check by
            // the luck of the draw.
            row.DropIDs.ForEach(id => AssetDropListDatabase.CreateAssetByIDs(Battle.Room, false, [id], [1], row.GenerateForEeveryone, new DropCallbacks { created = left.Add }));
        }

        Assert.All(left, static unit => Assert.Equal(2, ((AssetUnit)unit).Data.UpgradeIndex));
    }

    /// <summary>Nor is any of them offered twice.</summary>
    [Fact]
    public void ARunBeginsWithWeaponsAtTheLevelThatTheirPlayerHasPaidFor()
    {
        var hero = Battle.AddHero(LSVector2.zero, 1);
        var levels = GameManager.Instance.assetLevelData[0].levels;
        AssetDatabase.Instance.GetAllWeapon(false).ForEach(weapon => levels[weapon.RootAssetID] = 3);
        LogicSceneChangeManager.Instance.CacheData();
        // Each seed makes another offer; 30 of them give a repeated weapon or a wrong level the
        // chance to show.
        for (var run = 1u; run <= 30; run++)
        {
            LogicSceneChangeManager.Instance.OfferSeed = run;
            hero.startWeaponChoiceData.DoGenerateWeaponList(hero);
            var offered = hero.startWeaponChoiceData.weaponUnitDataList.ConvertAll(static unit => (AssetData)unit);
            Assert.Equal(3, offered.Select(static weapon => weapon.RootAssetID).Distinct().Count());
            Assert.All(offered, static weapon => Assert.Equal(2, weapon.UpgradeIndex));
        }
    }

    [Theory]
    [InlineData(11, BattleMode.E_ONLINE, true)]
    [InlineData(13, BattleMode.E_ONLINE, true)]
    [InlineData(101, BattleMode.E_ONLINE, true)]
    [InlineData(202, BattleMode.E_ONLINE, false)]
    public void EachPlayerGetsAPieceThatOnlyHeCanTake(int list, BattleMode mode, bool own)
    {
        var heroes = new[] { Battle.AddHero(LSVector2.zero, 0), Battle.AddHero(new LSVector2(2, 0), 1) };
        BattleData.Instance.battleMode = mode;
        var made = new List<DungeonUnit>();
        foreach (var result in AssetDropListDatabase.Instance.Get(list).Generate(new DropListDropConfig()))
        {
            result.GenerateForNormal(Battle.Room, true, new DropCallbacks { created = made.Add });
        }

        Battle.Step();
        // Writes for each piece the indices of the heroes who can see it: "0" or "1" for a piece
        // of one's own, "0 1" for a shared one. A piece that nobody sees would give an empty text
        // and fail the comparison.
        var seen = made.Select(unit => string.Join(' ', heroes.Where(((InteractableDungeonUnit)unit).CanSeeByPlayer).Select(static hero => hero.PlayerIndex)));
        Assert.Equal(own ? ["0", "1"] : ["0 1"], seen.Distinct().Order().ToArray());
    }
}
