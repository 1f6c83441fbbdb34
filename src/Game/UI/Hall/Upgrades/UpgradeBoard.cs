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

    /// <summary>Buys the next level. Who is short of cassettes is told; where there is nothing to buy, nothing happens.</summary>
    public static void Buy(CommonUpgradeData upgrade, System.Action done)
    {
        var next = upgrade == null ? 0 : Save.GetCommonUpgradeLevelByID(upgrade.DataId) + 1;
        if (upgrade is not { CanUpgrade: true, HasLevelData: true } || next >= upgrade.levelData.Length)
        {
            return;
        }

        if (Save.cassette.Value < upgrade.levelData[next].upgradeCost)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("Error_Hint_Not_Enough_Cassette"));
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
