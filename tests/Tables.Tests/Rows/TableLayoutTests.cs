using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Brindlex.Table;
using Xunit;

namespace Tables.Tests.Rows;

public class TableLayoutTests
{
    [Fact]
    public void TablesShareAHashExactlyWhenTheirColumnTypesAreTheSame()
    {
        var layouts = TableCatalog.All.ToLookup(table => table.Hash, table => string.Join(", ", ColumnTypes(table.RowType)));
        Assert.All(layouts, layout => Assert.Single(layout.Distinct()));
        Assert.Equal(layouts.Count, layouts.SelectMany(layout => layout).Distinct().Count());
    }

    public static TheoryData<string, object, long> Keys => new()
    {
        { "MonsterAttr", new MonsterAttr { MonsterID = 1001, Chapter = 2, Episode = 3 }, (3L << 48) | (2L << 32) | 1001 },
        { "ChapterCollection", new ChapterCollection { Chapter = 20001, Episode = 1, PlayerNum = 2 }, (2L << 48) | (1L << 32) | 20001 },
        { "ChipSelectCollection", new ChipSelectCollection { Chapter = 1, Episode = 2, Level = 3, PlayerNum = 1 }, (1L << 56) | (3L << 48) | (2L << 32) | 1 },
        { "Flow", new Flow { ID = 7, Step = 3 }, (3L << 32) | 7 },
        { "ClearanceReward", new ClearanceReward { Chapter = 7, AwardType = AwardType.AwardTypeScore2 }, 8589934599 },
        { "ModUpgrade", new ModUpgrade { Level = 3, ModType = ModType.ModTypeProtect, EnhanceType = ModEnhanceType.DamageEnhance }, 562954248388611 },
        { "VoidArtifactExp", new VoidArtifactExp { Level = 1, FodderType = VAFodderType.VAFodderTypeExp }, (1L << 48) | 1 },
        {
            "VoidArtifactUpgrade",
            new VoidArtifactUpgrade { Level = 10, StarNum = 2, Rarity = VoidArtifactRarity.Legend, Type = VoidArtifactEnergyType.ArtifactEnergyExplore },
            (2L << 56) | (2L << 48) | (2L << 32) | 10
        },
        { "VoidArtifactAscend", new VoidArtifactAscend { StarNum = 2, Rarity = VoidArtifactRarity.Epic }, (1L << 32) | 2 },
        {
            "VoidArtifactAwakeConfig",
            new VoidArtifactAwakeConfig { AwakeLevel = 3, Type = VoidArtifactEnergyType.ArtifactEnergyExplore, Rarity = VoidArtifactRarity.Epic },
            (1L << 48) | (2L << 32) | 3
        },
        { "WeaponUpgradeConfig", new WeaponUpgradeConfig { Level = 3, Rarity = Rarity.A }, (3L << 32) | 3 },
        { "ShopCategory", new ShopCategory { ID = 1, Level = 2 }, (2L << 32) | 1 },
        { "GachaConfig", new GachaConfig { ItemID = 200026, GachaNum = 10 }, (10L << 32) | 200026 },
        { "AFKReward", new AFKReward { ItemID = 5, Level = 2 }, (2L << 32) | 5 },
        { "Activity_PlayerFirstPay", new Activity_PlayerFirstPay { ID = 2, Day = 1 }, 4294967298 },
        { "TutorialAward", new TutorialAward { ID = 3, Step = 2 }, (2L << 32) | 3 },
    };

    [Theory]
    [MemberData(nameof(Keys))]
    public void ARowsKeyIsMadeOfItsColumnsInOrder(string table, object row, long key) =>
        Assert.Equal(key, TableCatalog.All.Single(info => info.Name == table).KeyOf(row));

    public static TheoryData<byte[], string> RowsWithGaps => new()
    {
        { Price.SerializeToBytes(new Price { ID = 1, ProductName = "", DisplayPrice = "" }), "0801" + "2200" + "2800" + "3000" + "3800" + "4A00" },
        { ShopCategory.SerializeToBytes(new ShopCategory { ID = 1, ShopItem = [5], RefreshPrice = [6] }), "0801" + "1000" + "2000" + "2805" + "4806" },
        { HeroUnlockConfig.SerializeToBytes(new HeroUnlockConfig { UnlockDescKey = "" }), "0800" + "1000" + "2200" },
        { FunctionUnlock.SerializeToBytes(new FunctionUnlock { TipsKey = "", DescKey = "" }), "0800" + "1000" + "1800" + "2A00" + "3200" },
        { ChapterBattlePass.SerializeToBytes(new ChapterBattlePass { ConditionTextKey = "", PayedItems = [new()] }), "0800" + "1A00" + "2A0408001000" },
        { Activity.SerializeToBytes(new Activity { Name = "" }), "0800" + "1A00" + "2000" },
        { Activity_PlayerFirstPay.SerializeToBytes(new Activity_PlayerFirstPay { UnlockConditionDisplayKey = "" }), "0800" + "1000" + "3200" },
    };

    [Theory]
    [MemberData(nameof(RowsWithGaps))]
    public void SomeTablesLeaveFieldNumbersOut(byte[] row, string bytes) => Assert.Equal(bytes, Convert.ToHexString(row));

    [Fact]
    public void EndlessLevelsHaveAPairOfColumnsForEveryGrowType()
    {
        var level = new EndLessBattleData();
        var columns = typeof(EndLessBattleData).GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly);
        for (var column = 1; column <= 52; column++)
        {
            columns[column].SetValue(level, column + 1);
        }

        Assert.All(Enumerable.Range(0, 26), type => Assert.Equal((type + 2, type + 28), level.GetMonster(type)));
        Assert.Null(level.GetMonster(26));
    }

    private static IEnumerable<string> ColumnTypes(Type row) => row
        .GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
        .Where(column => column.CanWrite)
        .Select(column => column.PropertyType.ToString());
}
