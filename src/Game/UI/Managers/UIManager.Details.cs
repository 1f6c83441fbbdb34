using System;
using System.Collections.Generic;
using Brindlex.UI;
using GameLogic;
using purchase;

namespace Brindlex;

// Tells of one thing: in a window of the hall where there is one, else in one of the run.
public sealed partial class UIManager
{
    /// <param name="owner">Who pays for its use; none for the player.</param>
    public void ShowItemDetailPanel(bool show, DungeonItemData itemData, Player owner = null) =>
        Tell(hall => hall.ShowItemDetailPanel(itemData), run => run.ShowItemDetailPanel(show, itemData, owner));

    public void ShowChipDetail(int index, List<UpgradeCardData> allCards) =>
        Tell(hall => hall.ShowChipDetail(index, allCards), run => run.ShowChipDetailPanel(true, index, allCards));

    /// <summary>As its owner throws it, in a run.</summary>
    public void ShowBombModDetail(BombMod bomb) => Tell(hall => hall.ShowBombDetail(bomb.ConfigData), run => run.ShowBombModDetailPanel(true, bomb));

    /// <param name="owner">In whose hands it is told of; none for the player's own.</param>
    public void ShowWeaponDetail(WeaponData weaponData, Player owner = null) =>
        Tell(hall => hall.ShowWeaponDetail(weaponData), run => run.ShowWeaponDetailPanel(true, weaponData, owner));

    public void ShowWeaponTrialDetail(AssetData weapon) => Tell(hall => hall.ShowWeaponTrialDetail(weapon), run => run.ShowTrialTicketDetail(true, weapon));

    public void ShowModDetail(ModValue value) => Tell(hall => hall.ShowModDetail(value, false), run => run.ShowModDetailPanel(true, value));

    public void ShowArtifactDetail(VoidArtifactValue voidArtifact) =>
        Tell(hall => hall.ShowArtifactDetailPanel(voidArtifact, from: FromType.FromGacha, showTalent: false), run => run.ShowArtifactDetail(true, voidArtifact));

    public void ShowChipScrapDetail(Table.Item item) => Tell(hall => hall.ShowChipScrapDetail(item), run => run.ShowChipScrapDetail(true, item));

    public void ShowBluePrintDetail(Table.Item item) => Tell(hall => hall.ShowBluePrintDetail(item), run => run.ShowBluePrintDetail(true, item));

    /// <param name="canShowUseItem">The hall lets the player use it there.</param>
    public void ShowCommonItemDetail(Table.Item itemData, bool canShowUseItem) =>
        Tell(hall => hall.ShowCommonItemDetail(itemData, canShowUseItem), run => run.ShowCommonItemDetailPanel(true, itemData));

    private static void Tell(Action<PortailtHallUIManager> inHall, Action<InGameUIManager> inRun)
    {
        if (PortailtHallUIManager.instance is { } hall)
        {
            inHall(hall);
        }
        else if (InGameUIManager.instance is { } run)
        {
            inRun(run);
        }
    }
}
