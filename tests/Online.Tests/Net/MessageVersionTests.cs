using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Text.Json;
using Brindlex;
using Brindlex.Table;
using Common;
using Gravenmoor.Servers;
using pbs;
using pto;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class MessageVersionTests
{
    /// <summary>All messages as the games of this version write them, and what things are and cost in them.</summary>
    private static readonly (string Version, string Messages, string Things) known = ("1.0.1", "828DB9B1F80D7816E31344B698DDF7A6", "DBCC96F031BD23B06EB539FCCC69DDE6");

    /// <summary>
    /// Tables by which both the game and its server go: the server names things, offers and tasks by their numbers, and takes prices that
    /// the game has shown. Where the others differ, a game of before only tells of other awards, strengths or times.
    /// </summary>
    private static readonly Type[] shared =
    [
        typeof(Item), typeof(ItemPackage), typeof(DailyTask), typeof(DailyTaskAward), typeof(WeeklyTask), typeof(WeeklyTaskAward), typeof(MainTask), typeof(AccountLevel),
        typeof(Price), typeof(ShopCategory), typeof(ShopItem), typeof(ShopGift), typeof(VIPCard), typeof(GachaConfig), typeof(HeroUnlockConfig),
        typeof(Activity_BattlePass), typeof(Activity_BattlePassConfig), typeof(ChapterBattlePassConfig), typeof(EndlessBattleConfig),
        typeof(HeroLevel), typeof(SuperLevel), typeof(ModUpgradeConfig), typeof(ModMaxSizeConfig), typeof(WeaponUpgradeConfig), typeof(ChipUpgradeConfig),
        typeof(VoidArtifactExp), typeof(VoidArtifactAscend), typeof(VoidArtifactAwake), typeof(VoidArtifactMaxSizeConfig), typeof(AFKReward), typeof(StaminaConfig),
    ];

    /// <summary>A game of another version is told at its login that it needs a newer one; one of the same version would read wrong values from changed messages, and sell things for other prices than it shows.</summary>
    [Fact]
    public void TheVersionIsRaisedWhenMessagesOrPricesChange()
    {
        var now = (Version: new GameServerConfig().serverVersion, Messages: Digest(), Things: DigestOfThings());
        Assert.True(now == known, now.Version == known.Version
            ? $"{(now.Messages == known.Messages ? "Things, offers, tasks, levels or prices" : "Messages")} have changed, and games of before would misread them: raise GameServerConfig.serverVersion."
            : $"Write down in `known`, above, what the new version has: {now}.");
    }

    /// <summary>Texts and looks may change.</summary>
    private static string DigestOfThings()
    {
        var lines = new List<string>();
        foreach (var table in TableCatalog.All.Where(static table => shared.Contains(table.RowType)))
        {
            var columns = table.RowType.GetProperties()
                .Where(static column => column.SetMethod != null && column.PropertyType != typeof(string) && !column.Name.StartsWith("Display", StringComparison.Ordinal))
                .OrderBy(static column => column.Name, StringComparer.Ordinal).ToArray();
            lines.AddRange(table.Read(Resources.ReadBytes("TableData/" + table.Name))
                .Select(row => $"{table.Name} {table.KeyOf(row)} {JsonSerializer.Serialize(columns.Select(column => column.GetValue(row)))}"));
        }

        lines.AddRange(Catalogue.CommonUpgrades.Select(static upgrade => $"upgrade {upgrade.Key} {JsonSerializer.Serialize(upgrade.Value.levelData?.Select(static level => level.upgradeCost))}"));
        return RecordShapes.Digest(lines);
    }

    private static string Digest()
    {
        // Those of friends, rooms and other platform services, and what players tell each other through them.
        var messages = typeof(IMessage).Assembly.GetTypes().Where(static type => type.IsAssignableTo(typeof(IMessage)) && type is { IsClass: true, ContainsGenericParameters: false });
        var lines = RecordShapes.Of([.. messages, typeof(CreateBattleParams), typeof(CreateBattleResultWrap), typeof(InviteDataWrap), typeof(CStartBattleData)]).ToList();
        lines.AddRange(typeof(LobbyKeys).GetFields().Select(static key => (string)key.GetRawConstantValue()));

        // Those of the logic server and of battles.
        var records = new List<Type>();
        foreach (var (id, type) in PurchaseTypes.MessageMap.Values.Select(static message => ((int)message.Id, message.Type)).Concat(RequestTypes.MessageMap.Values.Select(static message => (message.Id, message.Type))))
        {
            lines.Add($"{id} {type.Name}");
            records.Add(type);
        }

        // Those that are met on the way come behind.
        for (var i = 0; i < records.Count; i++)
        {
            var write = records[i].GetMethod("SerializeToBytes", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy);
            foreach (var column in records[i].GetProperties().Where(static property => property.SetMethod is { IsPublic: true, IsStatic: false } && !property.IsDefined(typeof(NotColumnAttribute))))
            {
                var record = Activator.CreateInstance(records[i]);
                column.SetValue(record, Example(column.PropertyType, records));
                lines.Add($"{records[i].Name}.{column.Name} {Convert.ToHexString((byte[])write.Invoke(null, [record]))}");
            }
        }

        return RecordShapes.Digest(lines);
    }

    /// <summary>Anything that is written.</summary>
    private static object Example(Type type, List<Type> records)
    {
        if (type == typeof(string))
        {
            return "a";
        }

        if (type == typeof(byte[]))
        {
            return new byte[] { 1 };
        }

        if (type.IsEnum)
        {
            return Enum.ToObject(type, 1);
        }

        if (type.IsPrimitive)
        {
            return Convert.ChangeType(1, type);
        }

        var made = Activator.CreateInstance(type);
        if (!type.IsGenericType)
        {
            if (!records.Contains(type))
            {
                records.Add(type);
            }

            return made;
        }

        var parts = type.GetGenericArguments().Select(part => Example(part, records)).ToArray();
        type.GetMethod("Add", type.GetGenericArguments()).Invoke(made, parts);
        return made;
    }
}
