using System;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Stands in for a store: it never takes money and says so, and its adverts are pictures of the game.</summary>
public sealed class LocalStore : IStoreView
{
    public void ConfirmPayment(string price, Action taken, Action left)
    {
        var dialog = UIManager.Instance.confirmationDialog;
        var isTaken = false;
        dialog.ShowDialog(null, Texts.Get("Store_No_Money_Title"), Texts.Format("Store_No_Money", price), _ => isTaken = true, static _ => { });
        dialog.window.OnHide += Answer;

        // Another question may have taken its place. The player waits for the goods all the same.
        void Answer()
        {
            dialog.window.OnHide -= Answer;
            (isTaken ? taken : left)();
        }
    }

    public void ShowAdvert(Action ended) => UIManager.Instance.advertBreak.Play(ended);

    public void ChooseAccount(Action<bool> chosen) => UIManager.Instance.confirmationDialog.ShowDialog(
        null, Texts.Get("Publisher_Sign_In_Title"), Texts.Get("Publisher_Sign_In"), _ => chosen(false), _ => chosen(true));
}
