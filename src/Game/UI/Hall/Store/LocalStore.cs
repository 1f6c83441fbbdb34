using System;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex;

/// <summary>Stands in for a store: it never takes money and says so, and its adverts are pictures of the game.</summary>
public sealed class LocalStore : IStoreView
{
    public void ConfirmPayment(string price, Action taken, Action left) => UIManager.Instance.confirmationDialog.ShowDialog(
        null, Texts.Get("Store_No_Money_Title"), Texts.Format("Store_No_Money", price), _ => taken(), _ => left());

    public void ShowAdvert(Action ended) => UIManager.Instance.advertBreak.Play(ended);

    public void ChooseAccount(Action<bool> chosen) => UIManager.Instance.confirmationDialog.ShowDialog(
        null, Texts.Get("Publisher_Sign_In_Title"), Texts.Get("Publisher_Sign_In"), _ => chosen(false), _ => chosen(true));
}
