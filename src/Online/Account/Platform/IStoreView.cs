using System;

namespace Brindlex;

/// <summary>What a platform without a store of its own has the player see in place of the store's windows.</summary>
public interface IStoreView
{
    /// <summary>Tells that nothing is charged here; the player takes the goods or leaves them.</summary>
    void ConfirmPayment(string price, Action taken, Action left) => taken();

    /// <summary>A moment's pause.</summary>
    void ShowAdvert(Action ended) => ended();

    /// <param name="chosen">Hears whether the player comes as a visitor.</param>
    void ChooseAccount(Action<bool> chosen) => chosen(false);
}
