/*
 * Lists the weapons the player holds tickets for and lets him choose one for the next run.
 * PrepareData turns WeaponTickets.Held into pairs of weapon and count, UpdatePageItemToSlot hands
 * them to the slots, and a slot opens the detail window. There the choice is made or withdrawn
 * through WeaponTickets.Choose, which also saves it. During a run the same windows only show: the
 * list pauses the game while it is open, and the detail offers nothing but the way back.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The weapons for which the player has a ticket. A run waits meanwhile.</summary>
public sealed class UIMobileWeaponTrialTickets : UIMobilePageView<UIMobileWeaponTicketSlot>, ISampled
{
    public Label noteLabel;

    private List<(AssetData Weapon, int Count)> pageViewItems = [];

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        noteLabel.Text = Texts.Get(WeaponTickets.IsInRun ? "Ticket_Note_Run" : "Ticket_Note");
        Pause(true);
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        // Answers the pause of WindowOnShow; without it a run would stay halted after the list
        // closes.
        Pause(false);
    }

    public void ShowSample()
    {
        // Empties the items of the current save and puts in two of each weapon ticket, so it is
        // only fit for a sample.
        PlayerSaveData.Current.items.Clear();
        foreach (var ticket in ItemManager.Instance.GetAllItem().Where(static item => WeaponTickets.WeaponOf(item) != null))
        {
            PlayerSaveData.Current.items[ticket.ID] = 2;
        }

        OnWindowRefresh();
    }

    private static void Pause(bool pause)
    {
        if (WeaponTickets.IsInRun)
        {
            GameManager.Instance.PauseGame(pause, PauseMark.Tickets);
        }
    }

    protected override int ItemCount() => pageViewItems.Count;

    /// <summary>
    /// Held keeps only tickets with a weapon behind them, so WeaponOf finds one here again and the
    /// slots need no null check.
    /// </summary>
    protected override void PrepareData() => pageViewItems = WeaponTickets.Held.ConvertAll(static held => (WeaponTickets.WeaponOf(held.Ticket), held.Count));

    /// <summary>
    /// The two indexes differ: itemIndex counts through the whole list, slotIndex through the slots
    /// of the page.
    /// </summary>
    protected override void UpdatePageItemToSlot(int itemIndex, int slotIndex) => slots[slotIndex].RefreshUI(pageViewItems[itemIndex].Weapon, pageViewItems[itemIndex].Count);
}

/// <summary>A weapon that can be borrowed, and how often.</summary>
public sealed class UIMobileWeaponTicketSlot : Component
{
    public PortraitUIMobileUnitDisplay display;
    public Label nameLabel;

    /// <summary>It comes along on the next run.</summary>
    public GameObject chosen;

    private AssetData weapon;

    public void RefreshUI(AssetData asset, int ticketNumber)
    {
        weapon = asset;
        // A single ticket is passed as 0 and more as their number: 1 becomes 0, 3 stays 3.
        display.RefreshUI((WeaponData)asset.data, ticketNumber > 1 ? ticketNumber : 0, false, ShowDetail);
        nameLabel.Text = asset.data.LocalizedName();
        chosen.SetActive(WeaponTickets.Chosen == asset.DataId);
    }

    public void ShowDetail() => UIManager.Instance.ShowWeaponTrialDetail(weapon);
}

/// <summary>All of a weapon that can be borrowed, and the choice to take it along.</summary>
public sealed class UIMobileWeaponTrialTicketDetail : DetailWindow, ISampled
{
    public UIMobileWeaponInfo weaponInfo;

    /// <summary>Takes it along, or leaves it here.</summary>
    public GameObject btnConfirm;
    public GameObject btnLeave;

    /// <summary>Back to the run, where nobody changes his mind.</summary>
    public GameObject btnReturn;

    private AssetData assetData;

    public void Show(ActorAttribute attributes, AssetData asset, WeaponDamageDisplayType type)
    {
        assetData = asset;
        weaponInfo.RefreshUI(attributes, (WeaponData)asset.data, type, false);
        // Choosing needs a held ticket and no run. Then exactly one of confirm and leave shows,
        // depending on whether this weapon is the chosen one; in a run both are off and only the
        // return button is left.
        var isHeld = !WeaponTickets.IsInRun && WeaponTickets.Held.Exists(held => held.Ticket.TargetID == asset.DataId);
        btnConfirm.SetActive(isHeld && WeaponTickets.Chosen != asset.DataId);
        btnLeave.SetActive(isHeld && WeaponTickets.Chosen == asset.DataId);
        btnReturn.SetActive(WeaponTickets.IsInRun);
    }

    public void ShowSample()
    {
        Show(null, AssetDatabase.Instance.Get(161), WeaponDamageDisplayType.WeaponDamage);
        // Forced on, because Show hides it when the sample player has no ticket for this weapon.
        btnConfirm.SetActive(true);
    }

    private void OnConfirm()
    {
        WeaponTickets.Choose(assetData);
        UIManager.Instance.commonHint.ShowHint(Texts.Format("Ticket_Chosen", assetData.data.LocalizedName()));
        window.OnBtnBack();
    }

    /// <summary>
    /// Only for a run: it uses the in-game UI to open the list again once this window is hidden.
    /// </summary>
    private void Return()
    {
        window.Hide();
        InGameUIManager.instance.ShowWeaponTrialTickets(false);
    }

    private void Leave()
    {
        // Null is stored as 0, which stands for no weapon.
        WeaponTickets.Choose(null);
        window.OnBtnBack();
    }
}
