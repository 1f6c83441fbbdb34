using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The lab: what is raised here is stronger in all later runs.</summary>
public sealed class PortrailUIMobileLab : UIWindowBase
{
    public void OnCommonUpgradeClick()
    {
        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_Lab_Dungeon);
        PortailtHallUIManager.instance?.ShowCommonUpgradePanel(true);
    }

    public void OnWeaponClick()
    {
        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_Lab_Weapon);
        PortailtHallUIManager.instance?.ShowWeaponUpgrade();
    }

    public void OnChipClick()
    {
        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_Lab_Chip);
        PortailtHallUIManager.instance?.ShowChipUpgrade();
    }
}

/// <summary>A weapon or chip in a list of the lab, with its level.</summary>
public sealed class UIMobileUpgraderCell : Component
{
    public PortraitUIMobileUnitDisplay unit;
    public Label levelLabel;

    /// <summary>The next level can be had now.</summary>
    public GameObject hintObj;

    public void Show(int level, int badge)
    {
        levelLabel.Text = level > 0 ? Texts.Format("UI_Level", level) : "";
        hintObj.SetActive(badge > 0);
        if (level <= 0)
        {
            unit.SetLocked();
        }
    }
}
