using System;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex;

/// <summary>Stands in for a store: it never takes money and says so, and its adverts are pictures of the game.</summary>
public sealed class LocalStore : IStoreView
{
    public void ConfirmPayment(ProductInfo product, Action taken, Action left) => UIManager.Instance.confirmationDialog.ShowDialog(
        null, Texts.Get("Store_No_Money_Title"), Texts.Format("Store_No_Money", product.priceID.GetCurrencyDisPlay()), _ => taken(), _ => left());

    public void ShowAdvert(Action ended) => UIManager.Instance.advertBreak.Play(ended);
}
