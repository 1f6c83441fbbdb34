/*
 * Shows a chip beside its next level, with the two things that the step costs. chipData is the
 * card at its current level and must be set before the window is shown. OnBtnUpgrade checks the
 * displayed counts, buys, and then leaves the next level standing with the done panel. The chip
 * list is redrawn when this window hides, not at the purchase.
 */
using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Raises the level at which runs offer a chip.</summary>
public sealed class UIMobileChipUpgraderDetail : UIWindowBase, ISampled
{
    public UIMobileChipInfo currentChip;
    public UIMobileChipInfo nextLevelChip;
    public PortraitUIMobileWeaponUpgradeAsset bluePrint;
    public PortraitUIMobileWeaponUpgradeAsset cassetteShow;
    public GameObject upgradeButton;
    public GameObject maxedLabel;

    public GameObject upgradeDonePanel;

    private UpgradeCardData chipData;

    public void SetData(UpgradeCardData chip) => chipData = chip;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        // A purchase leaves this panel on and other parts off; the panel is reset here, the parts
        // by RefreshUI.
        upgradeDonePanel.SetActive(false);
        if (chipData != null)
        {
            RefreshUI();
        }
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        PortailtHallUIManager.instance?.GetWindow<UIMobileChipUpgrader>()?.RefreshUI(true);
    }

    public void RefreshUI()
    {
        var next = UpgradeCardDatabase.Instance.Get(chipData.NextLevelCardID);
        currentChip.GameObject.SetActive(true);
        currentChip.RefreshUI(chipData);
        foreach (var part in (System.ReadOnlySpan<GameObject>)[nextLevelChip.GameObject, bluePrint.GameObject, cassetteShow.GameObject, upgradeButton])
        {
            part.SetActive(next != null);
        }

        maxedLabel.SetActive(next == null);
        if (next != null)
        {
            nextLevelChip.RefreshUI(next);
            // Plans are looked up by the root's id, whatever the level. A chip without an entry
            // gets item 0 here, and OnBtnUpgrade refuses it by its ContainsKey check.
            bluePrint.RefreshUI(GameConfig.ItemTableChipUpgradeIDToItemID.GetValueOrDefault(chipData.RootCardID), chipData.FragmentCost);
            cassetteShow.RefreshUI(GameConfig.Item_Material_Cassette_ID, chipData.CassetteCost);
        }
    }

    public void OnBtnUpgrade()
    {
        if (!bluePrint.Enough || !cassetteShow.Enough || !GameConfig.ItemTableChipUpgradeIDToItemID.ContainsKey(chipData.RootCardID))
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_No_Enough_Chip_Upgrade_Material"));
            return;
        }

        // chipData is not moved on to the next level afterwards, so the button has to go with the
        // costs: another press would send the old card again.
        PlatformSaveDataManager.Instance.UpgradeChip(chipData, (_, _) =>
        {
            UIManager.Instance.PlayUpgradeSuccessSFX();
            upgradeDonePanel.SetActive(true);
            Tween.RestartAll(upgradeDonePanel);

            // The chip stands there as it is now; who wants more opens it again.
            foreach (var part in (System.ReadOnlySpan<GameObject>)[currentChip.GameObject, bluePrint.GameObject, cassetteShow.GameObject, upgradeButton])
            {
                part.SetActive(false);
            }
        });
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample()
    {
        chipData = UpgradeCardDatabase.Instance.Get(1011);
        WindowOnShow();
    }
}
