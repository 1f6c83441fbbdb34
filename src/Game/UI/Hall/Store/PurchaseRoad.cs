using System;
using Gravenmoor.Engine;
using MarlowNet;
using purchase;

namespace Brindlex;

/// <summary>The way of everything that may cost real money: ask for it, pay if the answer names a product, then fetch what was paid for.</summary>
public static class PurchaseRoad
{
    /// <param name="send">Sends the purchase; with true it only asks for the goods of the order that was just paid.</param>
    /// <param name="productOf">What an answer wants paid.</param>
    /// <param name="onGoods">Gets the answer that brings the goods. A refused purchase ends before it.</param>
    public static void Go<T>(Action<bool, RpcCallback<T>> send, Func<T, ProductInfo> productOf, Action<T> onGoods) where T : class, ICallback
    {
        UIManager.Instance.commonTip.ShowTip();
        send(false, (head, reply) =>
        {
            UIManager.Instance.commonTip.Hide();
            if (head.Errno == 0)
            {
                productOf(reply).PurchaseIfNeed(Fetch, () => onGoods(reply));
            }
        });

        // The connection may have been lost while the player was in the store.
        void Fetch() => ServiceNetworkManager.Instance.EnsureNetTaskInvoke(() => send(true, (head, reply) =>
        {
            if (head.Errno == 0 && productOf(reply) is not { ShouldBuyProduct: true })
            {
                onGoods(reply);
            }
        }));
    }

    /// <summary>Pays for the product; where there is none, the purchase is done already.</summary>
    public static void PurchaseIfNeed(this ProductInfo product, Action paid, Action settled)
    {
        if (product is not { ShouldBuyProduct: true })
        {
            settled?.Invoke();
            return;
        }

        var windows = UIManager.Instance;
        windows.commonTip.ShowTip();
        PlatformManager.Instance.Pay(product, 1, Succeed, Fail);

        void Succeed()
        {
            windows.commonTip.Hide();
            paid?.Invoke();
        }

        void Fail()
        {
            windows.commonTip.Hide();
            windows.commonHint.ShowErrorHint(Texts.Get("NoticeError_Buy_Failed"));
        }
    }
}
