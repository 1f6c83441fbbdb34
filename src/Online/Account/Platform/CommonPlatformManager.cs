using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.NetworkInformation;
using Brindlex.Table;
using purchase;

namespace Brindlex;

/// <summary>No shop: the account is this device's, an advert is a short pause, and the server notes payments without money.</summary>
public sealed class CommonPlatformManager : PlatformManager
{
    public override bool isSignIn => true;

    /// <summary>How the program goes back to its title; signing out asks for it.</summary>
    public Action ReturnToTitle { get; set; }

    public IStoreView Store { get; set; } = new NoView();

    public override bool Setup() => true;

    public override void SignIn()
    {
    }

    public override void SignOut() => ReturnToTitle?.Invoke();

    public override void BindAccount(string bindType, Action successCallback)
    {
    }

    public override void PlayAd(Action successCallback, Action failedCallback) => Store.ShowAdvert(() => successCallback?.Invoke());

    public override void Pay(ProductInfo product, int number, Action successCallback, Action failedCallback)
    {
        if (PriceManager.Instance.GetItem(product.priceID) == null)
        {
            failedCallback?.Invoke();
            return;
        }

        Store.ConfirmPayment(
            product.priceID.GetCurrencyDisPlay(),
            () => NotePayment(product.productID, product.memo, successCallback, failedCallback),
            () => failedCallback?.Invoke());
    }

    /// <summary>Tells the server that an order is paid, where no store does.</summary>
    public static void NotePayment(string product, string memo, Action noted, Action refused) => ServiceNetworkManager.Instance.Service.CheatAsync(
        new PlayerRequestCheat { command = $"simulatePay {product} {memo}" },
        (head, _) => (head.Errno == 0 ? noted : refused)?.Invoke());

    /// <summary>Of the first network card that has an address; empty without one.</summary>
    public static string GetMacAddress() =>
        NetworkInterface.GetAllNetworkInterfaces().Select(static card => card.GetPhysicalAddress().ToString()).FirstOrDefault(static address => address.Length > 0) ?? "";

    public override void TrackEvent(string eventName, Dictionary<string, string> map)
    {
    }

    public override string GetDevOS() => "android";

    public override string GetFromCH() => "";

    public override string GetAdChannel() => "0";

    public override string GetAdSubchannel() => "0";

    public override string GetDevUuid() => "";

    private sealed class NoView : IStoreView;
}
