/*
 * Shows one amplifier and, for a worn one, the actions on its slot. Show builds on OnlyDisplay and
 * adds the slot; the handlers then use the stored mod and slot, with the agent taken from the
 * selection panel. Requests go through ModRequests, which calls back only on success.
 */
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>All about one amplifier; of one that an agent wears also what can be done with it.</summary>
public sealed class UIMobileCommonUpgradeModDetailPanel : UIWindowBase, ISampled
{
    public AmplifierHead head;
    public ModBonus bonus;
    public GameObject actions;

    private ModValue mod;
    private int slotIndex;

    public void Show(ModValue worn, int slot)
    {
        OnlyDisplay(worn);
        slotIndex = slot;
        // Has to follow OnlyDisplay, which switches the actions off.
        actions.SetActive(true);
    }

    public void OnlyDisplay(ModValue value)
    {
        mod = value;
        head.Show(mod);
        bonus.Show(mod);
        actions.SetActive(false);
    }

    public void OnUnEquipBtnClick() => ModRequests.UnEquip(UIMobileCommonUpgradeModSelectlPanel.CurrentHero, slotIndex, OnCloseBtnClick);

    public void OnUpgradeBtnClick() => ModRequests.Upgrade(mod, [], now =>
    {
        UIManager.Instance.PlayUpgradeSuccessSFX();
        // The answer can come after the window has been closed; the sound still plays, but only a
        // visible window is redrawn.
        if (window.isVisible)
        {
            Show(now, slotIndex);
        }
    });

    public void OnReplaceBtnClick() => PortailtHallUIManager.instance.ShowModSelectPanel(mod.GetModData().modType, mod, slotIndex);

    public void OnCloseBtnClick() => window.OnBtnBack();

    public void ShowSample() => Show(new ModValue { id = 1, itemID = 250102, level = 3 }, 0);
}
