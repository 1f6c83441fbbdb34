using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

public enum HandBookState
{
    /// <summary>The player has used or met it.</summary>
    Normal = 0,

    /// <summary>He could, and never did.</summary>
    UnPick = 1,
    Lock = 2,
}

/// <param name="Skeleton">Of a monster; it has no other picture.</param>
public sealed record HandBookEntry(HandBookState State, string Name, string Description, string Picture, string Skeleton = null, float Zoom = 1)
{
    // What there is to say in numbers; nothing where it has none
    public string Damage { get; init; }

    public string CoolDown { get; init; }

    public string Vitality { get; init; }

    public string Energy { get; init; }

    /// <summary>Of a chip: it colours its ground.</summary>
    public Rarity? Rarity { get; init; }

    /// <summary>How to get what is still locked.</summary>
    public string Way { get; init; }
}

/// <summary>What the handbook tells, by what the player has met so far.</summary>
public static class HandBook
{
    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static StatSaveData Stats => Save.statData;

    public static HandBookEntry[] Weapons() => Assets(AssetDatabase.Instance.GetAllWeapon(false), Save.statAssetUsed, static asset =>
    {
        var weapon = (WeaponData)asset.data;
        return new HandBookEntry(default, weapon.LocalizedName(), string.Join('\n', UIMobileWeaponInfo.LinesOf(weapon).Select(static line => "•\u00A0" + line)), weapon.displayInUISprite)
        {
            Damage = weapon.GetWeaponDamageRatioDisplay(),
            CoolDown = SkillTexts.Of(weapon).CoolDown,
        };
    });

    public static HandBookEntry[] Items() =>
    [
        .. Assets(AssetDatabase.Instance.GetAllBombMod(false), Stats.bombModUseStat, static asset =>
            new HandBookEntry(default, asset.data.LocalizedName(), asset.data.LocalizedDescription(), asset.data.displayInUISprite)),
        .. Assets(AssetDatabase.Instance.GetAllItem(false), Stats.itemUseStat, static asset =>
        {
            var item = (ConsumableItemData)asset.data;
            return new HandBookEntry(default, item.LocalizedName(), item.LocalizedDescription(), item.displayInUISprite)
            {
                Vitality = Cost(AttributeType.Vitality),
                Energy = Cost(AttributeType.Energy),
            };

            string Cost(AttributeType type) => Array.Find(item.costs ?? [], cost => cost.type == type) is { value: var value } && value > Lockstead.FP.Zero
                ? value.AsFloat().ToString(CultureInfo.InvariantCulture) : null;
        }),
    ];

    public static HandBookEntry[] Chips() =>
    [
        .. UpgradeCardDatabase.Instance.GetAllUpgradeCards(true).Select(static card => new HandBookEntry(
            card.locked && !Stats.IsRootUpgradeCardUnock(card.DataId) ? HandBookState.Lock : IsTaken(card) ? HandBookState.Normal : HandBookState.UnPick,
            card.LocalizedName(), card.LocalizedDescription(), card.imagePath) { Rarity = card.rarity, Way = WayTo(static row => row.UnlockChip, card.DataId) }),
    ];

    /// <summary>At any level: older records name the one that was taken.</summary>
    private static bool IsTaken(UpgradeCardData root) =>
        Stats.upgradeCardsUseStat.Contains(root.DataId) || Array.Exists(root.upgrade ?? [], Stats.upgradeCardsUseStat.Contains);

    /// <summary>One that has several shapes is shown in the first that the player has met.</summary>
    public static HandBookEntry[] Monsters() =>
    [
        .. MonsterDatabase.Instance.GetAllMonster(false).Where(static monster => !string.IsNullOrEmpty(monster.identifyName)).GroupBy(static monster => monster.identifyName).Select(static shapes =>
        {
            var met = shapes.FirstOrDefault(static monster => Stats.discoveredMonsterIdList.Contains(monster.DataId));
            var shown = met ?? shapes.Last();
            return new HandBookEntry(met != null ? HandBookState.Normal : HandBookState.Lock, shown.LocalizedName(), shown.LocalizedDescription(), null, MonsterTemplates.NameOf(shown), ZoomOf(shown));
        }),
    ];

    /// <summary>Stronger versions of a thing are the same thing.</summary>
    private static HandBookEntry[] Assets(List<AssetData> assets, ICollection<int> used, Func<AssetData, HandBookEntry> describe) =>
    [
        .. assets.GroupBy(static asset => asset.data.displayInUISprite + asset.data.LocalizedName()).Select(versions =>
        {
            var first = versions.First();
            var state = first.locked && !Stats.IsRootAssetUnock(first.DataId) ? HandBookState.Lock
                : versions.Any(version => used.Contains(version.DataId)) ? HandBookState.Normal
                : HandBookState.UnPick;
            return describe(first) with { State = state, Way = WayTo(static row => row.UnlockWeapon, first.DataId) };
        }),
    ];

    /// <summary>What no floor unlocks is found by research.</summary>
    private static string WayTo(Func<ChapterUnlock, List<int>> unlocked, int id) =>
        ChapterUnlockManager.Instance.GetAllItem().Find(row => unlocked(row)?.Contains(id) == true) is { } floor
            ? Texts.Format("Book_Way_Floor", floor.Episode, floor.Chapter) : Texts.Get("Book_Way_Research");

    /// <summary>Large and small ones fill their tiles alike.</summary>
    private static float ZoomOf(MonsterData monster) => monster.IsKing ? 0.62f : monster.monsterType == ActorType.Elite ? 1.7f : 2;
}
