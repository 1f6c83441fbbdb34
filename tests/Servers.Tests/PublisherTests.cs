using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex;
using Brindlex.Table;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

/// <summary>A player who comes by the publisher's library, which is played on a thread of its own.</summary>
public sealed class PublisherTests : IDisposable, IStoreView
{
    private readonly TestClient client = new();
    private readonly PublisherStandIn library;
    private readonly QVUnionPlatformManager platform;
    private readonly List<string> asked = [];
    private bool isVisitor;
    private bool takes = true;

    public PublisherTests()
    {
        // The library gets this object before the constructor is through. That works because
        // isVisitor and takes have their values from the initializers by then.
        QVSDKHelper.Engine = library = new PublisherStandIn(this);
        // This has to come before Create: the channel type decides which manager is made, and the
        // cast below needs the publisher's.
        TestClient.Build.channelType = ChannelType.Quorvel;
        platform = (QVUnionPlatformManager)PlatformManagerCreator.Create();
        Assert.True(platform.Setup());
    }

    [Fact]
    public void AVisitorSignsInWatchesAnAdvertPaysAndLinksHisAccount()
    {
        isVisitor = true;
        SignIn();
        Assert.True(platform.VistorAccount);
        Assert.StartsWith("Visitor", platform.GetUserName());
        Assert.NotEqual("0", platform.GetUserId());

        Assert.True(Watches());
        Assert.True(Buys(out var diamonds));
        Assert.True(diamonds > 0);
        // The list keeps the order of the questions. Account and advert are the first two, and the
        // price of the payment is the third, at index 2.
        Assert.Equal(["account", "advert"], asked[..2]);
        Assert.EndsWith(" USD", asked[2]);

        var linked = false;
        platform.BindAccount(null, () => linked = true);
        Until(() => linked);
    }

    [Fact]
    public void WhatThePublisherRefusesCostsNothingAndIsTold()
    {
        SignIn();
        // ConfirmPayment now calls left instead of taken, so the player himself declines while the
        // library still works.
        takes = false;
        Assert.False(Buys(out _));

        library.Refuses = true;
        Assert.False(Watches());
        Assert.False(Buys(out _));

        // He has to be out first, as he is still signed in from the start of the test. The new
        // attempt is known to have failed when something is shown to him.
        platform.SignOut();
        Until(() => !platform.isSignIn);
        platform.SignIn();
        Until(() => client.Shown.Count > 0);
        Assert.False(platform.isSignIn);
    }

    [Fact]
    public void APaymentForNoOrderIsRefused()
    {
        SignIn();
        var receiver = new Receiver();
        // This goes past platform.Pay, and no BuyShopItem request has made an order for the memo.
        QVSDKHelper.pay(new QVSDKPayInfo { Price = "99", Memo = "7" }, receiver);
        Until(() => receiver.Codes.Count > 0);
        Assert.Equal([QVSDKConst.REQ_PAY], receiver.Codes);
        Assert.Equal([QVSDKConst.RET_FAIL], receiver.Results);
    }

    [Fact]
    public void AtTheEndOfHisTimeThePlayerIsSignedOut()
    {
        SignIn();
        var left = false;
        platform.succeedLogoutCallback = () => left = true;
        library.TellOfTime("time", 5);
        library.TellOfTime("logout");
        Until(() => left);

        // The library tells of time twice, and just one message may come of it.
        Assert.Single(client.Shown);
        Assert.False(platform.isSignIn);
    }

    [Fact]
    public void OneActionOfOtherThreadsRunsInAFrame()
    {
        var order = "";
        // An instance of its own, so that nothing queued in the shared one is counted here.
        var frames = new GlobalActionManager();
        frames.AddAction(() => order += "a");
        frames.AddAction(null);
        frames.AddAction(() => order += "b");

        frames.Update();
        frames.Update();
        // Of the three entries one is null, and it takes three updates until "ab" is complete.
        Assert.Equal("a", order);
        frames.Update();
        Assert.Equal("ab", order);
    }

    [Fact]
    public void ResultsGoToWhoeverAskedLast()
    {
        var (first, second) = (new Receiver(), new Receiver());
        QVSDKHelper.getChannelId(first);
        // A call without a receiver does not take the place of the first one: the time told next
        // still reaches it as REQ_INDULGE.
        QVSDKHelper.track("nothing to answer", null);
        library.TellOfTime("time");
        // Both results must be in before the second receiver is named, or a late one would go to
        // the wrong list.
        Until(() => first.Codes.Count == 2);
        QVSDKHelper.realNameAuth(second);
        library.TellOfTime("time");
        Until(() => second.Codes.Count == 2);

        Assert.Equal([QVSDKConst.REQ_CID, QVSDKConst.REQ_INDULGE], first.Codes);
        Assert.Equal([QVSDKConst.REQ_REALNAMEAUTH, QVSDKConst.REQ_INDULGE], second.Codes);
    }

    public void Dispose()
    {
        TestClient.Build.channelType = ChannelType.UserPwd;
        QVSDKHelper.Engine = null;
        library.Dispose();
        client.Dispose();
        // Comes after the channel type is back, because Create goes by it.
        PlatformManagerCreator.Create();
    }

    void IStoreView.ChooseAccount(Action<bool> chosen)
    {
        asked.Add("account");
        chosen(isVisitor);
    }

    void IStoreView.ShowAdvert(Action ended)
    {
        asked.Add("advert");
        ended();
    }

    void IStoreView.ConfirmPayment(string price, Action taken, Action left)
    {
        // Calls exactly one of the two, at once and on the caller's thread.
        asked.Add(price);
        (takes ? taken : left)();
    }

    private void SignIn()
    {
        var isIn = false;
        // Set before SignIn, so that a quick answer finds it.
        platform.succeedLoginCallback = () => isIn = true;
        platform.SignIn();
        Until(() => isIn);
        Assert.True(platform.isSignIn);
    }

    private bool Watches()
    {
        // Null means no answer yet, which keeps a refusal apart from waiting.
        bool? watched = null;
        platform.PlayAd(() => watched = true, () => watched = false);
        Until(() => watched != null);
        return watched.Value;
    }

    /// <summary>A pouch of diamonds, which is for money only.</summary>
    private bool Buys(out int diamonds)
    {
        var service = client.Session.Service;
        // Takes the first good whose price is in CurrencyTypeRMB, then the first shelf that lists
        // it, since the request names both shelf and index.
        var good = ShopItemManager.Instance.GetAllItem().First(static item => PriceManager.Instance.GetItem(item.Price) is { CurrencyType: CurrencyType.CurrencyTypeRMB });
        var shelf = ShopCategoryManager.Instance.GetAllItem().First(row => row.ShopItem.Contains(good.ID));
        var order = client.Ask<CallbackBuyShopItem>(reply => service.BuyShopItemAsync(
            new PlayerRequestBuyShopItem { shopID = shelf.ID, level = shelf.Level, shopItemIndex = shelf.ShopItem.IndexOf(good.ID), shopItemID = good.ID }, reply));
        bool? paid = null;
        platform.Pay(order.product, 1, () => paid = true, () => paid = false);
        Until(() => paid != null);
        // What was paid for is fetched by a second request of the same kind, with
        // getLastPayedOrderAwardInfo set. The amounts of all items in it are added up.
        diamonds = paid.Value
            ? client.Ask<CallbackBuyShopItem>(reply => service.BuyShopItemAsync(new PlayerRequestBuyShopItem { getLastPayedOrderAwardInfo = true }, reply)).getItems.getItems.Values.Sum()
            : 0;
        return paid.Value;
    }

    private void Until(Func<bool> happened) => client.Until(() =>
    {
        // Without this update the callbacks would stay in the queue, and the wait would never see
        // them.
        GlobalActionManager.Instance.Update();
        return happened();
    });

    private sealed class Receiver : IQVSDKEngineCallback
    {
        public List<int> Codes { get; } = [];

        public List<int> Results { get; } = [];

        public void onQVSDKResult(int requestCode, int resultCode, string resultData)
        {
            // Results come first because the tests wait for Codes to fill and then read both
            // lists.
            Results.Add(resultCode);
            Codes.Add(requestCode);
        }
    }
}
