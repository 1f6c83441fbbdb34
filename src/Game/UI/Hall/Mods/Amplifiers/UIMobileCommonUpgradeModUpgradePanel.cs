/*
 * Shows a worn amplifier at its present and next level, with what the rise takes, and sends the
 * upgrade. Show paints everything from one mod and stores it with its slot for the handlers. A
 * window refresh reads the slot again, and a successful upgrade brings the mod as it is now; both
 * end in Show.
 */
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Raises an amplifier that an agent wears.</summary>
public sealed class UIMobileCommonUpgradeModUpgradePanel : UIWindowBase, ISampled
{
    public AmplifierHead head;
    public Label nowLevelLabel;
    public Label nextLevelLabel;
    public ModBonus nowBonus;
    public ModBonus nextBonus;

    /// <summary>What only a level to come has.</summary>
    public GameObject[] nextLevelRoot;

    /// <summary>Others like it, and how many it takes.</summary>
    public Label countLabel;
    public PortraitUIMobileWeaponUpgradeAsset costLabel;

    private ModValue currentMod;
    private int slotIndex;

    public void Show(ModValue mod, int slot)
    {
        (currentMod, slotIndex) = (mod, slot);
        head.Show(mod);
        nowLevelLabel.Text = Texts.Format("UI_Level", mod.level);
        nowBonus.Show(mod);
        // next is read only if this is true; otherwise the parts for the next level are hidden and
        // keep their old content.
        var canRise = mod.GetNextModUpgradeConfig(out var next);
        foreach (var part in nextLevelRoot)
        {
            part.SetActive(canRise);
        }

        if (canRise)
        {
            nextLevelLabel.Text = Texts.Format("UI_Level", next.Level);
            // A temporary mod of the same item at the next level, made only so that ModBonus can
            // work out its bonus; it is not saved.
            nextBonus.Show(new ModValue { itemID = mod.itemID, level = next.Level });
            // Counts the mods in commonUpgradeMod that Equal accepts, leaving this one out by its
            // id. Two such mods where three are needed read 2/3.
            countLabel.Text = $"{PlayerSaveData.Current.commonUpgradeMod.Values.Count(other => other.id != mod.id && other.Equal(mod))}/{next.UpgradeCostModNum}";
            costLabel.RefreshUI(GameConfig.Item_Material_Cassette_ID, next.UpgradeCostCassette);
        }
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        // The saved mod may have changed while another window was open, so it is read again. An
        // empty slot gives null, and the display is then left alone.
        if (ModRequests.InSlot(UIMobileCommonUpgradeModSelectlPanel.CurrentHero, slotIndex) is { } worn)
        {
            Show(worn, slotIndex);
        }
    }

    public void OnUnEquipBtnClick() => ModRequests.UnEquip(UIMobileCommonUpgradeModSelectlPanel.CurrentHero, slotIndex, OnCloseBtnClick);

    /// <summary>
    /// The empty list names no mods to use up. The callback gets the mod from the slot as saved
    /// after the answer, and redraws only if the window is still open.
    /// </summary>
    public void OnUpgradeBtnClick() => ModRequests.Upgrade(currentMod, [], now =>
    {
        if (window.isVisible)
        {
            Show(now, slotIndex);
        }
    });

    public void OnBreakBtnClick() => PortailtHallUIManager.instance.ShowModBreakPanel(currentMod);

    public void OnCloseBtnClick() => window.OnBtnBack();

    public void ShowSample() => Show(new ModValue { id = 1, itemID = 250102, level = 3 }, 0);
}
