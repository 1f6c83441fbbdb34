using System.Linq;

namespace GameLogic;

// Unlocks for having seen, used or unlocked everything of a kind.

public abstract class AllUseData : UnlockConditionData
{
    public CompareMode compareMode;
}

/// <summary>Everything of a kind has been used at one time or another.</summary>
public abstract class AllUse<T>(UnlockSlot slot, string used) : UnlockCondition<T>(slot) where T : AllUseData
{
    protected abstract IEnumerable<int> All { get; }

    protected override bool IsMet(Happening e) => Record.HasAll(used, All, Data.compareMode);
}

public sealed class AllWeaponUseData : AllUseData;

/// <summary>Every weapon has been used at one time or another.</summary>
public sealed class AllWeaponUse() : UnlockCondition<AllWeaponUseData>(UnlockSlot.onWeaponUseUpdate)
{
    protected override bool IsMet(Happening e) => AssetDatabase.Instance.GetAllWeapon(false).Where(static weapon => weapon.IsRootAsset).All(weapon =>
        UnlockCompare.Any(Data.compareMode, teammates => weapon.IsIn(Record.GetIds("weaponsUseStat", teammates))));
}

public sealed class AllItemUseData : AllUseData;

/// <summary>Every item has been used at one time or another.</summary>
public sealed class AllItemUse() : AllUse<AllItemUseData>(UnlockSlot.onItemUseUpdate, "itemUseStat")
{
    protected override IEnumerable<int> All => AssetDatabase.Instance.GetAllItem(false).Select(static asset => asset.DataId);
}

public sealed class AllBombModUseData : AllUseData;

/// <summary>Every bomb has been used at one time or another.</summary>
public sealed class AllBombModUse() : AllUse<AllBombModUseData>(UnlockSlot.onBombModUseUpdate, "bombModUseStat")
{
    protected override IEnumerable<int> All => AssetDatabase.Instance.GetAllBombMod(false).Select(static asset => asset.DataId);
}

public sealed class AllUpgradeCardUseData : AllUseData;

/// <summary>Every chip has been worn at one time or another.</summary>
public sealed class AllUpgradeCardUse() : AllUse<AllUpgradeCardUseData>(UnlockSlot.onUpgradeCardUseUpdate, "upgradeCardsUseStat")
{
    protected override IEnumerable<int> All => UpgradeCardDatabase.Instance.GetAllUpgradeCards(true).Select(static card => card.DataId);
}

public sealed class AllCommonUpgradeData : UnlockConditionData
{
    /// <summary>Who bought them all on another device has none left to buy here.</summary>
    public override bool ShouldCheckUnlockOnGameStart(IUnlockRecord record) => CommonUpgradeDatabase.Instance.GetCommonUpgradeDataList().TrueForAll(static upgrade =>
        !upgrade.HasLevelData || Services.Profile.GetCommonUpgradeLevel(upgrade.DataId) >= upgrade.levelData.Length - 1);
}

/// <summary>Every upgrade of the account is at its top.</summary>
public sealed class AllCommonUpgrade() : UnlockCondition<AllCommonUpgradeData>(UnlockSlot.onCommonUpgradeUpdate)
{
    // Upgrades are bought in the hall, where there is no player.
    protected override bool CheckUnlockTarget(Player player) => GameManager.Instance.GetLocalPlayer() == null || base.CheckUnlockTarget(player);

    protected override bool IsMet(Happening e) => Data.ShouldCheckUnlockOnGameStart(Record);
}

public sealed class UnlockAllUpgradeCardData : UnlockConditionData
{
    public CompareMode compareMode;

    public override bool ShouldCheckUnlockOnGameStart(IUnlockRecord record) => record.HasAllCards(compareMode);
}

/// <summary>Every chip that had to be unlocked is.</summary>
public sealed class UnlockAllUpgradeCard() : UnlockCondition<UnlockAllUpgradeCardData>(UnlockSlot.onUpgradeCardUnlock)
{
    protected override bool IsMet(Happening e) => Record.HasAllCards(Data.compareMode);
}

public sealed class UnlockAllWikipediaData : UnlockConditionData
{
    public CompareMode compareMode;

    public override bool ShouldCheckUnlockOnGameStart(IUnlockRecord record) =>
        record.HasAllCards(compareMode) && record.HasMetAllMonsters(compareMode) && record.HasAllItems(compareMode);
}

/// <summary>The handbook has no blank left.</summary>
public sealed class UnlockAllWikipedia()
    : UnlockCondition<UnlockAllWikipediaData>(UnlockSlot.onUpgradeCardUnlock, UnlockSlot.onAssetUnlock, UnlockSlot.onMeetNewMonster)
{
    protected override bool IsMet(Happening e) => Data.ShouldCheckUnlockOnGameStart(Record);
}

public static class UnlockCompletion
{
    public static int KillsOf(this IUnlockRecord record, int monster, CompareMode mode) =>
        UnlockCompare.Sum(mode, teammates => record.GetCountOf("killMonsterCountStat", monster, teammates));

    public static bool HasAllCards(this IUnlockRecord record, CompareMode mode) =>
        UpgradeCardDatabase.Instance.GetLockedIds().TrueForAll(card => UnlockCompare.Any(mode, teammates => record.IsCardUnlocked(card, teammates)));

    public static bool HasAllItems(this IUnlockRecord record, CompareMode mode) =>
        AssetDatabase.Instance.GetAllItem(false).TrueForAll(item =>
            !item.locked || UnlockCompare.Any(mode, teammates => record.IsAssetUnlocked(item.DataId, teammates)));

    public static bool HasMetAllMonsters(this IUnlockRecord record, CompareMode mode)
    {
        var (own, others) = (Names(false), Names(true));
        return MonsterDatabase.Instance.GetAllMonsterIdentityName(false)
            .All(name => UnlockCompare.Any(mode, teammates => (teammates ? others : own).Contains(name)));

        HashSet<string> Names(bool teammates) =>
            [.. record.GetIds("discoveredMonsterIdList", teammates).Select(static id => MonsterDatabase.Instance.Get(id)?.identifyName)];
    }
}
