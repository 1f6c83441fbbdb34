using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>All chips with the level at which runs offer them; those that can be raised come first.</summary>
public sealed class UIMobileChipUpgrader : UIWindowBase, ISampled
{
    public ScrollList gridView;

    private List<UpgradeCardData> chips;

    /// <summary>0 for a chip that is still unknown.</summary>
    public static int LevelOf(int root) => PlayerSaveData.Current.statData.upgradecardLevel.GetValueOrDefault(root);

    /// <summary>The chip as runs offer it now; nothing for an unknown one.</summary>
    public static UpgradeCardData GetUpgradedDataOutGame(UpgradeCardData root) => LevelOf(root.DataId) switch
    {
        <= 0 => null,
        1 => root,
        var level => UpgradeCardDatabase.Instance.Get(root.upgrade[Math.Min(level - 2, root.upgrade.Length - 1)]),
    };

    /// <summary>1 while the player can pay the next level.</summary>
    public static int GetRedDotNum(UpgradeCardData root) => GetUpgradedDataOutGame(root) is { IsCurseCard: false, CanUpgrade: true, NextLevelCardID: > 0 } ? 1 : 0;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI(false);
    }

    public override void OnWindowRefresh() => RefreshUI(true);

    public void RefreshUI(bool keepPosition)
    {
        chips = [.. UpgradeCardDatabase.Instance.GetAllUpgradeCards(true).Where(static card => !card.IsCurseCard)
            .OrderByDescending(Weigh).ThenByDescending(static card => card.DataId)];
        gridView.Show(chips.Count, ShowCell, keepPosition);
    }

    /// <summary>What can be raised weighs most, then what is known, its level and its rarity.</summary>
    private static int Weigh(UpgradeCardData root) => GetRedDotNum(root) * 2000000 + (LevelOf(root.DataId) > 0 ? 200000 : 0) + LevelOf(root.DataId) * 1000 + (int)root.rarity * 100;

    public void Close() => window.OnBtnBack();

    public void ShowSample() => WindowOnShow();

    private void ShowCell(GameObject cell, int index)
    {
        var root = chips[index];
        var now = GetUpgradedDataOutGame(root);
        var slot = cell.GetComponent<UIMobileUpgraderCell>();
        slot.unit.RefreshUI(now ?? root, false, 0, now == null, () => PortailtHallUIManager.instance?.ShowChipUpgradeDetail(now));
        slot.Show(LevelOf(root.DataId), GetRedDotNum(root));
    }
}
