using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What all boards of the account's upgrades tell and do.</summary>
internal static class UpgradeBoard
{
    private static PlayerSaveData Save => PlayerSaveData.Current;

    /// <summary>What it is about, what it does now, and what the next level does.</summary>
    /// <param name="level">From 0; -1 before the first is bought.</param>
    public static string Tell(CommonUpgradeData upgrade, int level)
    {
        var now = level < 0 ? "" : $"\n{Texts.Get("CurrentLevelEffect")}{upgrade.LocalizedLevelDetail(level)}";
        var next = level + 1 < upgrade.levelData.Length ? $"\n{Texts.Get("NextLevelEffect")}{upgrade.LocalizedLevelDetail(level + 1)}" : "";
        return upgrade.LocalizedDescription() + now + next;
    }

    /// <summary>What a level waits for besides cassettes, in words; nothing if it can be bought.</summary>
    /// <param name="level">From 0.</param>
    public static string WhatIsMissing(CommonUpgradeData upgrade, int level)
    {
        if (CommonUpgradeUnlockConfigManager.Instance.GetItem(upgrade.DataId) is { } lockedBy && Save.currPassedChapter.Value < lockedBy.UnlockChapter)
        {
            return TableLocalization.Get(lockedBy.Desc);
        }

        var opensAt = AccountLevelManager.Instance.GetAllItem().Find(row => row.CommonUpgradeUnlock > level)?.Level ?? int.MaxValue;
        return upgrade.unlockByAccountLevel && (Save.accountLevel.Value?.level ?? 1) < opensAt
            ? Texts.Format("UI_CommonUpgrade_Unlock_By_Level", opensAt)
            : upgrade.CanUpgrade ? null : Texts.Format("Upgrade_Needs", CommonUpgradeDatabase.Instance.Get(upgrade.conditions[0]).LocalizedName());
    }

    /// <summary>Buys the next level, or says what it waits for.</summary>
    public static void Buy(CommonUpgradeData upgrade, System.Action done)
    {
        var next = upgrade == null ? 0 : Save.GetCommonUpgradeLevelByID(upgrade.DataId) + 1;
        if (upgrade is not { HasLevelData: true } || next >= upgrade.levelData.Length)
        {
            return;
        }

        if ((WhatIsMissing(upgrade, next) ?? (Save.cassette.Value < upgrade.levelData[next].upgradeCost ? Texts.Get("Error_Hint_Not_Enough_Cassette") : null)) is { } missing)
        {
            UIManager.Instance.commonHint.ShowErrorHint(missing);
            return;
        }

        PlatformSaveDataManager.Instance.CommonUpgrade(_ => done(), upgrade.DataId);
    }

    /// <summary>Something was bought. What the next run offers first may depend on it.</summary>
    public static void Keep()
    {
        Save.initialObelisk.generated = "";
        SaveManager.SaveAllData(Save, true);
    }
}
