using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json;
using System.Threading;
using Common;
using QVUnion;

namespace Brindlex;

/// <summary>
/// Plays the publisher's library for those who make the game: on a thread of its own it signs the player in, shows adverts, takes payments
/// and tells of his time. Its windows are those of the game's own store.
/// </summary>
public sealed class PublisherStandIn : IQVEngineHelper, IDisposable
{
    private const int minutesOfPlay = 90;

    private readonly BlockingCollection<Action> work = [];
    private readonly IStoreView view;

    /// <summary>Who was given with the last call that has a result.</summary>
    private IQVSDKEngineCallback listener;

    private string logintype;

    public PublisherStandIn(IStoreView view)
    {
        this.view = view;
        new Thread(Work) { IsBackground = true, Name = "publisher" }.Start();
    }

    /// <summary>Whatever is asked for fails.</summary>
    public bool Refuses { get; set; }

    public void RunOnUiThread(Action action) => work.Add(action);

    public void Call(string method, params object[] arguments)
    {
        listener = arguments.LastOrDefault() as IQVSDKEngineCallback ?? listener;
        switch (method)
        {
            case "init":
                Answer(QVSDKConst.REQ_INIT);
                break;
            case "login" when !Refuses:
                OnGameThread(() => view.ChooseAccount(isVisitor => RunOnUiThread(() => Login(isVisitor))));
                break;
            case "login":
                Answer(QVSDKConst.REQ_LOGIN);
                break;
            case "logout":
                // Nobody is kept in.
                listener?.onQVSDKResult(QVSDKConst.REQ_LOGOUT, QVSDKConst.RET_OK, "{}");
                break;
            case "exit":
                Answer(QVSDKConst.REQ_EXIT);
                break;
            case "link":
                logintype = "LoginType_Common";
                Answer(QVSDKConst.REQ_LINK);
                break;
            case "playAd" when arguments[0] is Dictionary<string, string> advert && advert["event_type"] == "couldPlayAd":
                Answer(QVSDKConst.REQ_AD_READY);
                break;
            case "playAd" when !Refuses:
                OnGameThread(() => view.ShowAdvert(() => RunOnUiThread(() => Answer(QVSDKConst.REQ_AD))));
                break;
            case "playAd":
                Answer(QVSDKConst.REQ_AD);
                break;
            case "pay" when !Refuses:
                Pay(JsonSerializer.Deserialize<Dictionary<string, string>>((string)arguments[0]));
                break;
            case "pay":
                Answer(QVSDKConst.REQ_PAY);
                break;
            case "querySkus":
                Answer(QVSDKConst.REQ_SKUS, (string)arguments[0]);
                break;
            case "share":
                Answer(QVSDKConst.REQ_SHARE, (string)arguments[0]);
                break;
            case "requireChannelId":
                Answer(QVSDKConst.REQ_CID, Query("qv_channelId"));
                break;
            case "realNameAuth":
                Answer(QVSDKConst.REQ_REALNAMEAUTH);
                break;
            case "checkRealName":
                Answer(QVSDKConst.REQ_CHEKREAL);
                break;
            case "queryBindPhone":
                Answer(QVSDKConst.REQ_QUERY_BIND_PHONE);
                break;
            case "sendSMS":
                Answer(QVSDKConst.REQ_SEND_SMS);
                break;
            case "bindPhone":
                Answer(QVSDKConst.REQ_BIND_PHONE);
                break;
            default:
                // Events and words to others: here they can be read.
                Log.Info($"publisher, {method}: {JsonSerializer.Serialize(arguments.Where(static argument => argument is not IQVSDKEngineCallback))}");
                break;
        }
    }

    public string Query(string key) => key switch
    {
        "dev_os" => Environment.OSVersion.Platform.ToString(),
        "dev_uuid" => CommonPlatformManager.GetMacAddress(),
        "qv_channelId" => "true",
        "qv_mainchannel" or "qv_secochannel" => "0",
        _ => "",
    };

    /// <summary>Tells of the player's time without being asked.</summary>
    /// <param name="action">"time", or "logout" when it is over.</param>
    public void TellOfTime(string action, int minutes = 0) =>
        RunOnUiThread(() => listener?.onQVSDKResult(QVSDKConst.REQ_INDULGE, QVSDKConst.RET_OK, JsonSerializer.Serialize(new IndulgeInfo { action = action, remainTime = minutes }, GameServerConfig.Json)));

    public void Dispose() => work.CompleteAdding();

    private static void OnGameThread(Action action) => GlobalActionManager.Instance.AddAction(action);

    private void Work()
    {
        foreach (var next in work.GetConsumingEnumerable())
        {
            try
            {
                next();
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }
    }

    private void Answer(int request, string data = "{}") => listener?.onQVSDKResult(request, Refuses ? QVSDKConst.RET_FAIL : QVSDKConst.RET_OK, data);

    /// <summary>The publisher's accounts are not those of this device. A visitor has the same one; it only waits to be linked.</summary>
    private void Login(bool isVisitor)
    {
        logintype = isVisitor && logintype != "LoginType_Common" ? "LoginType_Quick_Visitor" : "LoginType_Common";
        var account = BuildVersionConfig.Instance.DebugAccountId;
        Answer(QVSDKConst.REQ_LOGIN, JsonSerializer.Serialize(new QVUnion.LoginInfo
        {
            accountid = "publisher" + account,
            account = "Visitor " + account,
            logintype = logintype,
            token = AccountKey.For("publisher", AccountKey.Secret),
            sign = "",
            userinfo = new UserInfo { nickname = "Player " + account, indulge = new Indulge { age = 20 } },
        }, GameServerConfig.Json));
        TellOfTime("time", minutesOfPlay);
    }

    /// <summary>The publisher would tell the game's servers of the payment before he tells the game.</summary>
    private void Pay(Dictionary<string, string> order)
    {
        var price = (int.Parse(order["price"], CultureInfo.InvariantCulture) / 100m).ToString("0.00", CultureInfo.InvariantCulture);
        var memo = order.GetValueOrDefault("memo");
        OnGameThread(() => view.ConfirmPayment(
            $"{price} {order.GetValueOrDefault("currency")}",
            () => CommonPlatformManager.NotePayment(order.GetValueOrDefault("proId"), ContentsOf(memo), () => End(QVSDKConst.RET_OK), () => End(QVSDKConst.RET_FAIL)),
            () => End(QVSDKConst.RET_FAIL)));

        void End(int result) => RunOnUiThread(() => listener?.onQVSDKResult(QVSDKConst.REQ_PAY, result, "{}"));
    }

    /// <summary>The game sends a record, but any memo may travel with a payment.</summary>
    private static string ContentsOf(string memo)
    {
        try
        {
            return JsonSerializer.Deserialize<PaymentInfo>(memo ?? "null", GameServerConfig.Json)?.contents;
        }
        catch (JsonException)
        {
            return memo;
        }
    }
}
