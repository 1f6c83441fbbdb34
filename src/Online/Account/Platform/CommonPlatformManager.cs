using System;
using System.Collections.Generic;
using purchase;

namespace Brindlex;

/// <summary>No shop: the account is this device's, adverts count as watched, and the server notes payments without money.</summary>
public sealed class CommonPlatformManager : PlatformManager
{
    public override bool isSignIn => true;

    /// <summary>How the program goes back to its title; signing out asks for it.</summary>
    public Action ReturnToTitle { get; set; }

    public override bool Setup() => true;

    public override void SignIn()
    {
    }

    public override void SignOut() => ReturnToTitle?.Invoke();

    public override void BindAccount(string bindType, Action successCallback)
    {
    }

    public override void PlayAd(Action successCallback, Action failedCallback) => successCallback?.Invoke();

    public override void Pay(ProductInfo product, int number, Action successCallback, Action failedCallback) =>
        ServiceNetworkManager.Instance.Service.CheatAsync(
            new PlayerRequestCheat { command = $"simulatePay {product.productID} {product.memo}" },
            (head, _) => (head.Errno == 0 ? successCallback : failedCallback)?.Invoke());

    public override void TrackEvent(string eventName, Dictionary<string, string> map)
    {
    }

    public override string GetDevOS() => "android";

    public override string GetFromCH() => "";

    public override string GetAdChannel() => "0";

    public override string GetAdSubchannel() => "0";

    public override string GetDevUuid() => "";
}
