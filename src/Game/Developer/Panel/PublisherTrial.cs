using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using Brindlex.UI;
using Common;
using Gravenmoor.Engine;
using Kind = Brindlex.UI.UIDebugSlotType;

namespace Brindlex;

/// <summary>Tries the calls of the publisher's library by hand, with samples, and tells each result.</summary>
public static class PublisherTrial
{
    private static readonly Receiver receiver = new();

    private static readonly Dictionary<string, Action> calls = new()
    {
        ["Login"] = static () => QVSDKHelper.login(receiver),
        ["Logout"] = static () => QVSDKHelper.logout(receiver),
        ["Track Data"] = static () =>
        {
            QVSDKHelper.setTrackUserId("10001");
            QVSDKHelper.track("login", null);
            QVSDKHelper.track("pay", new() { ["orderId"] = "7", ["revenue"] = "0.99", ["currency"] = "USD" });
        },
        ["Pay For CP Only"] = static () => QVSDKHelper.pay(new QVSDKPayInfo { Uid = receiver.Uid, CPOrderId = "7", Price = "99", Memo = "7" }, receiver),
        ["Show FAQ"] = static () => QVSDKHelper.showFAQ(new() { ["nick"] = "Wick", ["level"] = "3", ["role_id"] = "0" }),
        ["openUserCenterPhone"] = static () => OpenUserCenter("phone"),
        ["log"] = static () => QVSDKHelper.log("000000:GAME_CLIENT_TEST", new() { ["log"] = "a line", ["level"] = "d" }),
        ["Pay with everything"] = static () => QVSDKHelper.pay(
            new QVSDKPayInfo
            {
                Uid = receiver.Uid, Uname = receiver.Uname, RoleId = "0", RoleLevel = "3", AreaId = "1", ProId = "diamonds", ProName = "Diamonds", ProNum = "1",
                Price = "600", Currency = "CNY", Memo = "7", SdkMemo = "7", Rate = "10", CPOrderId = "7",
            },
            receiver),
        ["Products"] = static () => QVSDKHelper.querySkus(["diamonds", "tea", "card"], receiver),
        ["Share a picture"] = static () => QVSDKHelper.share(new QVSDKShareContent { Desc = "Look!", Image = "shot.png", Type = 1 }, receiver),
        ["Show the floating button"] = QVSDKHelper.showFloat,
        ["Hide the floating button"] = QVSDKHelper.hideFloat,
        ["Channel"] = static () => QVSDKHelper.getChannelId(receiver),
        ["Advert"] = static () => QVSDKHelper.playAd(new() { ["uid"] = receiver.Uid, ["adType"] = "1", ["event_type"] = "playAd" }, receiver),
        ["Device"] = LogDevice,
        ["Real name"] = static () => QVSDKHelper.realNameAuth(receiver),
        ["Is the name real?"] = static () => QVSDKHelper.checkRealName(receiver),
        ["Tell of the player"] = static () => QVSDKHelper.setGameUserInfo("CREATE_ROLE", JsonSerializer.Serialize(new Dictionary<string, string>
        {
            ["areaId"] = "1", ["areaName"] = "home", ["roleId"] = "0", ["roleName"] = "Wick", ["roleLevel"] = "3",
            ["roleVipLevel"] = "0", ["userGuild"] = "", ["roleBalance"] = "0", ["roleCTime"] = "0",
        })),
        ["Exit"] = static () => QVSDKHelper.exit(receiver),
        ["Is a phone bound?"] = static () => QVSDKHelper.queryBindPhone("", receiver),
        ["User centre, home"] = static () => OpenUserCenter("home"),
        ["ups log"] = static () => QVSDKHelper.track("ups_delay", Samples(
            "fps", "zid", "server_id", "role_id", "user_id", "scene", "scene_id", "server_ip", "server_port", "avg_ping", "min_ping", "max_ping",
            "server_respond_avg", "server_respond_max", "server_respond_min", "netspeed_state", "netspeed_addr", "netspeed_type", "track_platform")),
        ["fps log"] = static () => QVSDKHelper.track("ups_fps", Samples(
            "zid", "server_id", "role_id", "user_id", "scene", "scene_id", "under30_cnt", "under30_fps_avg", "under30_fps_max", "under30_fps_min")),
    };

    private static readonly string[] network = ["ups log", "fps log"];

    private static PublisherStandIn StandIn => QVSDKHelper.Engine as PublisherStandIn;

    /// <summary>The player's time is over.</summary>
    public static void EndPlayTime() => StandIn?.TellOfTime("logout");

    public static void Refuse(bool refuses)
    {
        if (StandIn is { } library)
        {
            library.Refuses = refuses;
        }
    }

    public static void Call(string name) => calls[name]();

    public static List<UIDebugSlot> Rows() =>
    [
        new(Kind.Static, "The publisher's library"),
        new(Kind.OnOff, "Refuses everything", "?PublisherRefuses %s") { BindData = static () => StandIn?.Refuses == true },
        new(Kind.Trigger, "Ends the player's time", "?PublisherEndsTime"),
        .. calls.Keys.Except(network).Select(Row),
        new(Kind.DynamicItems, "Network figures") { DataType = UIDebugDynamicDataType.PublisherNetwork },
    ];

    public static List<UIDebugSlot> NetworkRows() => [new(Kind.Static, "Network figures"), .. network.Select(Row)];

    private static UIDebugSlot Row(string name) => new(Kind.Trigger, name, "?PublisherCall " + name);

    private static void OpenUserCenter(string page) => QVSDKHelper.openUserCenter(JsonSerializer.Serialize(new Dictionary<string, string> { ["areaId"] = "1", ["page"] = page }));

    private static void LogDevice()
    {
        Log.Info("imei: " + QVSDKHelper.query("imei"));
        Log.Info("shumei_deviceid: " + QVSDKHelper.query("shumei_deviceid"));
    }

    private static Dictionary<string, string> Samples(params IEnumerable<string> names) => names.ToDictionary(static name => name, static _ => "1");

    private sealed class Receiver : IQVSDKEngineCallback
    {
        /// <summary>What stands before results in the log.</summary>
        private static readonly Dictionary<int, string> logged = new()
        {
            [QVSDKConst.REQ_LOGIN] = "login:",
            [QVSDKConst.REQ_PAY] = "payJson:",
            [QVSDKConst.REQ_SHARE] = "shareJson:",
            [QVSDKConst.REQ_CID] = "GetChanneIdJson,ChannelID:",
            [QVSDKConst.REQ_AD] = "AD:",
            [QVSDKConst.REQ_REALNAMEAUTH] = "realNameAuth:",
            [QVSDKConst.REQ_INDULGE] = "realNameAuth:",
            [QVSDKConst.REQ_CHEKREAL] = "checkReal:",
            [QVSDKConst.REQ_QUERY_BIND_PHONE] = "EQ_QUERY_BIND_PHONE:",
            [QVSDKConst.REQ_SEND_SMS] = "REQ_SEND_SMS:",
            [QVSDKConst.REQ_BIND_PHONE] = "REQ_BIND_PHONE:",
        };

        public string Uid { get; private set; } = "";

        public string Uname { get; private set; } = "";

        public void onQVSDKResult(int requestCode, int resultCode, string resultData)
        {
            Tell(requestCode.ToString(), resultCode, resultData);
            if (logged.TryGetValue(requestCode, out var words))
            {
                Log.Info(words + resultData);
            }

            switch (requestCode, resultCode)
            {
                case (QVSDKConst.REQ_INIT, QVSDKConst.RET_OK):
                    LogDevice();
                    break;
                case (QVSDKConst.REQ_LOGIN, QVSDKConst.RET_OK):
                    if (QVSDKHelper.query("qv_channelId") == "true")
                    {
                        var login = JsonSerializer.Deserialize<QVUnion.LoginInfo>(resultData, GameServerConfig.Json);
                        (Uid, Uname) = (login.accountid, login.account);
                    }

                    QVSDKHelper.setTrackUserId(Uid);
                    break;
                case (QVSDKConst.REQ_EXIT, QVSDKConst.RET_OK):
                    App.Quit();
                    break;
            }
        }

        public void onQVSDKResult(string requestCode, int resultCode, string resultData) => Tell(requestCode, resultCode, resultData);

        private static void Tell(string request, int result, string data)
        {
            Log.Info($"request:{request}, result:{result}, Data:{data}");
            GlobalActionManager.Instance.AddAction(() => UIManager.Instance.achievementHint.Tell("icons/speech", $"request:{request}, result:{result}", "Data:" + data));
        }
    }
}
