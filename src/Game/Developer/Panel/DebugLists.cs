/*
 * Builds the rows of those lists in the developers' panel that depend on content, on configuration
 * or on the hero. Make picks the list for a UIDebugDynamicDataType, mostly by way of Of, which
 * turns a table keyed by id into one row per entry with the id written into its command. A command
 * with a leading "?" names an entry of DebugCommands, while one such as "spawn chip %s" is text
 * for the fight. Servers and Publisher give rows for choosing a server and for trying the
 * publisher's library.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;

namespace Brindlex.UI;

/// <summary>
/// A row of kind DynamicItems holds one of these in DataType. A new member needs an arm of its own
/// in DebugLists.Make, or it shows the hero's values.
/// </summary>
public enum UIDebugDynamicDataType
{
    Achievement = 0,
    Assets = 1,
    Items = 2,
    Events = 3,
    Weapons = 4,
    UpgradeCard = 5,
    Monster = 6,
    DropList = 7,
    PlayerInfo = 8,
    Buff = 9,
    BattleGroup = 10,
    Publisher = 11,
    PublisherNetwork = 12,
    TestScene = 13,
    Release = 14,
}

/// <summary>Lists of the content to choose from.</summary>
internal static class DebugLists
{
    /// <summary>
    /// Makes new rows at each call, so names are as fresh as the call, while BindData is read
    /// later. Monster joins two lists, groups before single monsters, each sorted for itself.
    /// PlayerInfo has no arm and comes by the default.
    /// </summary>
    public static List<UIDebugSlot> Make(UIDebugDynamicDataType type) => type switch
    {
        UIDebugDynamicDataType.Achievement => Of(AchievementUnlockDatabase.Instance.objects, static deed => deed.LocalizedName, "?Extend_SetAchievement %s"),
        UIDebugDynamicDataType.Assets => Assets(static _ => true),
        UIDebugDynamicDataType.Items => Assets(static item => item is DirectUseItemData or ConsumableItemData),
        UIDebugDynamicDataType.Weapons => Assets(static item => item is WeaponData),
        UIDebugDynamicDataType.Events => Of(UnlockEventDatabase.Instance.objects, static unlock => unlock.name, "?Extend_UnlockEvent %s"),
        UIDebugDynamicDataType.UpgradeCard => Of(UpgradeCardDatabase.Instance.objects, static card => card.LocalizedName(), "spawn chip %s"),
        UIDebugDynamicDataType.Monster =>
        [
            .. Of(MonsterGroupDatabase.Instance.objects, static group => group.name, "spawn random %s"),
            .. Of(MonsterDatabase.Instance.objects, static monster => monster.LocalizedName() is { Length: > 0 } name ? name : monster.path, "spawn monster %s"),
        ],
        UIDebugDynamicDataType.BattleGroup => Of(BattleGroupDatabase.Instance.objects, static group => group.name, "?SpawnGroup %s"),
        UIDebugDynamicDataType.DropList => Of(AssetDropListDatabase.Instance.objects, static drop => drop.name, "?Extend_TestDropList %s"),
        UIDebugDynamicDataType.Buff => Of(BuffDatabase.Instance.objects, static buff => buff.GetSimpleBuff().FirstOrDefault()?.name, "?Extend_AttachBuff %s"),
        UIDebugDynamicDataType.Publisher => PublisherTrial.Rows(),
        UIDebugDynamicDataType.PublisherNetwork => PublisherTrial.NetworkRows(),
        UIDebugDynamicDataType.TestScene => [.. TestScene.Names.Select(static name => new UIDebugSlot(UIDebugSlotType.OnOff, name, "?TestScene " + name) { BindData = () => TestScene.IsPlaced(name) })],
        UIDebugDynamicDataType.Release => [.. TestGC.Buttons.Keys.Select(static name => new UIDebugSlot(UIDebugSlotType.Trigger, name, "?ReleaseTest " + name))],
        _ => PlayerInfo(),
    };

    /// <summary>Before anybody is logged in: where to, and by which channel.</summary>
    public static List<UIDebugSlot> Servers() =>
    [
        new(UIDebugSlotType.Static, "AreaId"),
        .. GameServerConfig.Instance.serverConfig.Select(static area => new UIDebugSlot(UIDebugSlotType.Trigger, $"Area {area.Key} {area.Value.zone}.{area.Value.servername}", "?Extend_SetAreaId " + area.Key)
        {
            BindData = () => GameServerConfig.Instance.CurrentAreaID == area.Key,
        }),
        new(UIDebugSlotType.Static, "Channel"),
        .. Enum.GetValues<ChannelType>().Select(static channel => new UIDebugSlot(UIDebugSlotType.Trigger, channel.ToString(), "?Extend_SetChannelType " + channel)
        {
            BindData = () => BuildVersionConfig.Instance.channelType == channel,
        }),
        new(UIDebugSlotType.Static, "Store"),
        .. Enum.GetValues<EPlatform>().Select(static platform => new UIDebugSlot(UIDebugSlotType.Trigger, platform.ToString(), "?Extend_SetPlatform " + platform)),
    ];

    /// <summary>Where the game goes through a publisher.</summary>
    public static List<UIDebugSlot> Publisher() => PlatformManager.Instance is QVUnionPlatformManager
        ? [new(UIDebugSlotType.Static, "Publisher"), new(UIDebugSlotType.DynamicItems, "Try the library") { DataType = UIDebugDynamicDataType.Publisher }]
        : [];

    /// <summary>
    /// The label is the first usable name: the localized one unless it is empty or ends in ".Name",
    /// then editorName, then identifyName. The filter runs before any name is looked up.
    /// </summary>
    private static List<UIDebugSlot> Assets(Predicate<DungeonItemData> which) => Of(
        AssetDatabase.Instance.objects.Where(pair => which(pair.Value.data)),
        static asset => asset.data.LocalizedName() is { Length: > 0 } name && !name.EndsWith(".Name") ? name : asset.data.editorName is { Length: > 0 } other ? other : asset.data.identifyName,
        "spawn asset %s");

    /// <summary>
    /// Ids are sorted as text, so 1, 10 and 2 stand in that order. Id 10 with "spawn asset %s"
    /// gives the command "spawn asset 10". A null name leaves just the id on the label.
    /// </summary>
    private static List<UIDebugSlot> Of<T>(IEnumerable<KeyValuePair<int, T>> entries, Func<T, string> name, string command) =>
        [.. entries.OrderBy(static pair => pair.Key.ToString(), StringComparer.Ordinal).Select(pair => new UIDebugSlot(UIDebugSlotType.Trigger, $"{pair.Key}  {name(pair.Value)}", command.Replace("%s", pair.Key.ToString())))];

    /// <summary>
    /// The rows are plain text with the values of this moment; they change only when the list is
    /// made again. Without a hero the list is empty.
    /// </summary>
    private static List<UIDebugSlot> PlayerInfo()
    {
        var rows = new List<UIDebugSlot>();
        var player = GameLogic.GameManager.Instance.GetLocalPlayer();
        // The index runs up until no pair comes back: the pattern fails on null, and that ends the
        // loop.
        for (var i = 0; player != null && DebugOptions.Instance.GetPlayerDebugInfo(i) is var (name, read); i++)
        {
            var value = read(player);
            // A list of texts gives one row for each, all under the same name, and an empty list
            // gives none. Any other value gives a single row, and null shows as the name with
            // nothing after the colon.
            rows.AddRange((value as List<string> ?? [$"{value}"]).Select(text => new UIDebugSlot(UIDebugSlotType.Static, $"{name}:{text}")));
        }

        return rows;
    }
}
