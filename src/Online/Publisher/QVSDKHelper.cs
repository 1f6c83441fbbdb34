/*
 * Passes named calls with their arguments to Engine and routes the library's answers back through
 * one shared proxy. Methods that expect an answer go through Ask, which queues a step that first
 * stores the callback and then makes the call with the proxy as last argument; Tell queues calls
 * that have none and leaves the stored callback alone. setAlias, delAlias and query reach the
 * engine directly on the caller's thread. Engine has to be set beforehand, since a call made while
 * it is null is dropped and not kept for later.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;

namespace Brindlex;

/// <summary>
/// The one way to the publisher's library. Calls return at once and are made later on its thread; all results go to whoever made the last
/// call that has one, and those that he does not know are nobody's. Without a library calls lead nowhere.
/// </summary>
public static class QVSDKHelper
{
    private static readonly Proxy mCallbackProxy = new();
    /// <summary>
    /// Written in the queued step and read wherever a result arrives, hence volatile. There is one
    /// slot for all requests, so a result finds its receiver by time and not by request.
    /// </summary>
    private static volatile IQVSDKEngineCallback mEngineCallback;

    public static IQVEngineHelper Engine { get; set; }

    public static void init(IQVSDKEngineCallback callback) => Ask("init", callback);

    public static void login(IQVSDKEngineCallback callback) => Ask("login", callback);

    public static void logout(IQVSDKEngineCallback callback) => Ask("logout", callback);

    public static void exit(IQVSDKEngineCallback callback) => Ask("exit", callback);

    /// <summary>
    /// The JSON is built here on the caller's thread, before Engine is looked at, so a null payInfo
    /// throws even without a library.
    /// </summary>
    public static void pay(QVSDKPayInfo payInfo, IQVSDKEngineCallback callback) => Ask("pay", callback, payInfo.toJson());

    public static void querySkus(IEnumerable<string> skusList, IQVSDKEngineCallback callback) => Ask("querySkus", callback, JsonSerializer.Serialize(skusList));

    /// <summary>
    /// The dictionary itself is handed on, not a text made from it, so a change made before the
    /// queued call runs would reach the library.
    /// </summary>
    public static void playAd(Dictionary<string, string> adInfo, IQVSDKEngineCallback callback) => Ask("playAd", callback, adInfo);

    public static void share(QVSDKShareContent content, IQVSDKEngineCallback callback) => Ask("share", callback, content.toJson());

    public static void getChannelId(IQVSDKEngineCallback callback) => Ask("requireChannelId", callback);

    /// <summary>Makes a visitor's account a lasting one.</summary>
    public static void link(IQVSDKEngineCallback callback) => Ask("link", callback);

    /// <param name="param">The kind of account to link it with.</param>
    public static void link(string param, IQVSDKEngineCallback callback) => Ask("link", callback, param);

    public static void realNameAuth(IQVSDKEngineCallback callback) => Ask("realNameAuth", callback);

    public static void checkRealName(IQVSDKEngineCallback callback) => Ask("checkRealName", callback);

    public static void queryBindPhone(string param, IQVSDKEngineCallback callback) => Ask("queryBindPhone", callback, param);

    public static void sendSMS(string param, IQVSDKEngineCallback callback) => Ask("sendSMS", callback, param);

    public static void bindPhone(string param, IQVSDKEngineCallback callback) => Ask("bindPhone", callback, param);

    public static void gameInviteBestowal(Dictionary<string, string> data, IQVSDKEngineCallback callback) => Ask("gameInviteBestowal", callback, data);

    public static void setGameUserInfo(string type, string gameUserInfo) => Tell("setGameUserInfo", type, gameUserInfo);

    public static void showFloat() => Tell("showFloat");

    public static void hideFloat() => Tell("hideFloat");

    public static void setTrackUserId(string userId) => Tell("setUid", userId);

    public static void track(string eventName, Dictionary<string, string> eventParams) => Tell("track", eventName, eventParams);

    public static void log(string eventId, Dictionary<string, string> logParams) => Tell("log", eventId, logParams);

    public static void openUserCenter(string param) => Tell("openUserCenter", param);

    public static void showFAQ(Dictionary<string, string> faqParams) => Tell("showFaqs", faqParams);

    public static void setAlias(string userId) => Engine?.Call("setAlias", userId);

    public static void delAlias(string userId) => Engine?.Call("delAlias", userId);

    public static string query(string key) => Engine?.Query(key) ?? "";

    /// <summary>Leaves out what is empty.</summary>
    internal static string ToJson(params (string Name, string Value)[] members)
    {
        // Keeps the order in which the members are given, and Add throws if a name comes twice.
        // With uid "7", rate "" and type "0" the result is {"uid":"7","type":"0"}: a zero as text
        // is not empty and stays.
        var record = new OrderedDictionary<string, string>();
        foreach (var (name, value) in members.Where(static member => !string.IsNullOrEmpty(member.Value)))
        {
            record.Add(name, value);
        }

        return JsonSerializer.Serialize(record);
    }

    private static void Tell(string method, params object[] arguments)
    {
        if (Engine is { } engine)
        {
            engine.RunOnUiThread(() => engine.Call(method, arguments));
        }
    }

    private static void Ask(string method, IQVSDKEngineCallback callback, params object[] arguments)
    {
        if (Engine is { } engine)
        {
            engine.RunOnUiThread(() =>
            {
                // Set here and not when Ask is called, so results that come while this step waits
                // in the queue still go to the earlier receiver. It must precede the call, which
                // could answer before it returns.
                mEngineCallback = callback;
                engine.Call(method, [.. arguments, mCallbackProxy]);
            });
        }
    }

    /// <summary>Hands each result to whoever is the receiver when it comes.</summary>
    private sealed class Proxy : IQVSDKEngineCallback
    {
        public void onQVSDKResult(int requestCode, int resultCode, string resultData) => mEngineCallback?.onQVSDKResult(requestCode, resultCode, resultData);

        public void onQVSDKResult(string requestCode, int resultCode, string resultData) => mEngineCallback?.onQVSDKResult(requestCode, resultCode, resultData);
    }
}
