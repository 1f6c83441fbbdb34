/*
 * Signs the player in and out, takes payments and links accounts by calling QVSDKHelper with
 * itself as receiver, and acts on the answers in onQVSDKResult. A sign-in has two stages: SignIn
 * asks the library, OnLogin keeps what it says and queues a login at the game's servers, and
 * OnLogicLogin then sets bLogin and queues succeedLoginCallback. What follows an answer is largely
 * queued on GlobalActionManager rather than done inside the callback. Adverts get a receiver of
 * their own, QVUnionPlayADCallback.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text.Json;
using Brindlex.Table;
using Common;
using GameLogic;
using purchase;
using QVUnion;

namespace Brindlex;

/// <summary>Builds that go through the publisher's library: it knows the player, takes his money, shows adverts and watches his time.</summary>
public sealed class QVUnionPlatformManager : PlatformManager, IQVSDKEngineCallback
{
    private const string visitorLogin = "LoginType_Quick_Visitor";

    private string logintype;
    private string token;
    private string sign;

    // Of the payment and the binding that were asked for last.
    private Action succeedPayCallback;
    private Action failedPayCallback;
    private Action succeedBindAccoundCallback;

    /// <summary>Both the publisher and the game's own servers know the player.</summary>
    private volatile bool bLogin;

    public override bool isSignIn
    {
        get
        {
            Log.Info($"Current Account State:{bLogin}");
            return bLogin;
        }
    }

    public override bool NeedSignIn => true;

    /// <summary>
    /// Rests on the login type of the last login answer, so it is false until one has come.
    /// </summary>
    public override bool VistorAccount => logintype == visitorLogin;

    private static IAccountView View => ServiceNetworkManager.Instance.View;

    public override bool Setup()
    {
        QVSDKHelper.init(this);
        return true;
    }

    public override void SignIn() => QVSDKHelper.login(this);

    public override void SignOut() => QVSDKHelper.logout(this);

    public override void BindAccount(string bindType, Action successCallback)
    {
        // Stored before the library is asked, because the answer carries no callback; a second
        // binding replaces the callback of the first.
        succeedBindAccoundCallback = successCallback;
        if (string.IsNullOrEmpty(bindType))
        {
            QVSDKHelper.link(this);
        }
        else
        {
            QVSDKHelper.link(bindType, this);
        }
    }

    public override void PlayAd(Action successCallback, Action failedCallback)
    {
        Log.Info("点击了展示广告");
        new QVUnionPlayADCallback(successCallback, failedCallback).Ask();
    }

    public override void Pay(ProductInfo product, int number, Action successCallback, Action failedCallback)
    {
        (succeedPayCallback, failedPayCallback) = (successCallback, failedCallback);
        // A product without a price does not reach the library. failedCallback then runs at once
        // on the caller's thread, inside Pay, whereas a failure told by the library is queued.
        if (PriceManager.Instance.GetItem(product.priceID) is not { } price)
        {
            failedCallback?.Invoke();
            return;
        }

        // RoleLevel, SdkMemo, Rate and CPOrderId stay empty and so are left out of the JSON, but
        // RoleId "0" is sent. The invariant culture keeps the point in a price even where the
        // system would write a comma. Memo is itself JSON, held as a text within the outer JSON.
        QVSDKHelper.pay(new QVSDKPayInfo
        {
            Uid = uid,
            Uname = GetUserName(),
            RoleId = "0",
            AreaId = GameServerConfig.Instance.CurrentAreaID,
            ProId = product.productID,
            ProName = price.ProductName,
            ProNum = number.ToString(CultureInfo.InvariantCulture),
            Price = price.USDNum.ToString(CultureInfo.InvariantCulture),
            Currency = "USD",
            Memo = JsonSerializer.Serialize(new PaymentInfo { playerId = GetUserId(), contents = product.memo }, GameServerConfig.Json),
        }, this);
    }

    public override void TrackEvent(string eventName, Dictionary<string, string> map) => ServiceNetworkManager.Instance.TrackEvent(eventName, map);

    public override string GetDevOS() => QVSDKHelper.query("dev_os");

    public override string GetFromCH() => QVSDKHelper.query("qv_channelId");

    public override string GetAdChannel() => QVSDKHelper.query("qv_mainchannel");

    public override string GetAdSubchannel() => QVSDKHelper.query("qv_secochannel");

    public override string GetDevUuid() => QVSDKHelper.query("dev_uuid");

    public void onQVSDKResult(int requestCode, int resultCode, string resultData)
    {
        Log.Info("onQVSDKResult int");
        // Request and result code are matched together, and a pair without a case is passed over
        // in silence. Only REQ_INDULGE is handled whatever its result code.
        switch (requestCode, resultCode)
        {
            case (QVSDKConst.REQ_INDULGE, _):
                OnPlayTime(resultData);
                break;
            case (QVSDKConst.REQ_LOGIN, QVSDKConst.RET_OK):
                OnLogin(resultData);
                break;
            case (QVSDKConst.REQ_LOGIN, QVSDKConst.RET_FAIL):
                Log.Info("Failed to login Quorvel account!");
                Queue(static () =>
                {
                    View.EnableStartButton();
                    View.ShowDialog(Localization.Get("Dialog_Game_Account_Login_Failed"));
                });
                break;
            case (QVSDKConst.REQ_LOGOUT, QVSDKConst.RET_OK):
                Queue(succeedLogoutCallback);
                bLogin = false;
                break;
            case (QVSDKConst.REQ_PAY, QVSDKConst.RET_OK):
                Log.Info("支付成功");
                QueueIfAny(succeedPayCallback);
                break;
            case (QVSDKConst.REQ_PAY, QVSDKConst.RET_FAIL):
                Log.Info("支付失败");
                QueueIfAny(failedPayCallback);
                break;
            case (QVSDKConst.REQ_EXIT, QVSDKConst.RET_OK):
                View.Quit();
                break;
            case (QVSDKConst.REQ_LINK, QVSDKConst.RET_OK):
                QueueIfAny(succeedBindAccoundCallback);
                break;
        }
    }

    private static void Queue(Action action) => GlobalActionManager.Instance.AddAction(action);

    private static void QueueIfAny(Action action)
    {
        if (action != null)
        {
            Queue(action);
        }
    }

    /// <summary>The publisher knows the player; now the game's own servers are asked.</summary>
    private void OnLogin(string data)
    {
        var info = JsonSerializer.Deserialize<QVUnion.LoginInfo>(data, GameServerConfig.Json);
        (logintype, token, sign, uid, uname) = (info.logintype, info.token, info.sign, info.accountid, info.account);
        if (info.userinfo is { } user)
        {
            // VistorAccount reads logintype, so this has to come after the assignment above. A
            // visitor keeps the account name; another player gets the nickname, or the account
            // name if the nickname is null.
            uname = VistorAccount ? uname : user.nickname ?? uname;
            Log.Info($"login: {logintype}, age {user.indulge?.age}");
        }

        // The action reads uid, token and sign when it runs, so if a second login answer came
        // before then, its values would be used.
        Queue(() =>
        {
            Log.Info("LOGIN SUCCESS AT PLATFORMMANATER");
            ServiceNetworkManager.Instance.LogicFullLogin(true, uid, logintype, token, sign, OnLogicLogin, SignOut);
        });
    }

    private void OnLogicLogin()
    {
        QVSDKHelper.setTrackUserId(uid);
        // Set before succeedLoginCallback is queued, so that callback already finds isSignIn true.
        bLogin = true;
        Log.Info("Login Sucessful");
        Queue(succeedLoginCallback);
    }

    private void OnPlayTime(string data)
    {
        Log.Info("realNameAuth:" + data);
        // The action "logout" alone brings up the dialog; other notices are logged and nothing
        // more. The dialog is given SignOut as its callback, so the player is not signed out here.
        if (JsonSerializer.Deserialize<IndulgeInfo>(data, GameServerConfig.Json).action == "logout")
        {
            Log.Info("触发防沉迷退出游戏");
            Queue(() => View.ShowDialog(Localization.Get("Dialog_Play_Time_Over"), SignOut, true));
        }
    }
}
