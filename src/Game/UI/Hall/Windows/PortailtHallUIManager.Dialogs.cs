/*
 * Asks before leading a player who is short of diamonds or stamina to the shop or the stamina
 * window, which opens only from the callback handed to the dialog.
 */
using Gravenmoor.Engine;

namespace Brindlex;

// Questions for a player who wants more than he has.
public sealed partial class PortailtHallUIManager
{
    public void ShowConfirmJump2Diamond() => Jump2BuyDiamondLogic();

    public void Jump2BuyDiamondLogic() => Ask("Notice_Error_No_Enough_Diamond", "Dialog_Confirm_Buy_Diamond", () => ShowShopPanel(static shop => shop.JumpToDiamondPos()));

    public void Jump2BuyStaminnaLogic() => Ask("Notice_No_Enough_Staminna", "Dialog_Confirm_Buy_Stamina", () => ShowStaminna(true));

    /// <summary>
    /// Title and text are keys, looked up here.
    /// </summary>
    private static void Ask(string title, string text, System.Action yes) =>
        UIManager.Instance.confirmationDialog.Ask(Texts.Get(text), yes, Texts.Get(title), positive: false);
}
