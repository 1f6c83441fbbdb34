/*
 * Names moments such as launch, login and purchase, and reports them through QVSDKHelper: log
 * takes the ids, track the new player.
 */
using System.Collections.Generic;

namespace Brindlex;

/// <summary>Moments on the player's way that the publisher counts.</summary>
public static class ClientEvents
{
    public const string Launch = "110000::GAME_CLIENT_LAUNCH";
    public const string TitleOpens = "211000::GAME_CLIENT_INIT_START";
    public const string TitleIsReady = "211001::GAME_CLIENT_INIT_END";
    public const string LoggedIn = "450000::GAME_CLIENT_LOGIN_SUCCESS";
    public const string Bought = "510000::GAME_CLIENT_PAY_SUCCESS";

    private const string newPlayer = "wq8tnb";

    /// <summary>
    /// The id alone tells the moments apart, since the two fields sent along are the same for each.
    /// </summary>
    public static void Send(string id) => QVSDKHelper.log(id, new Dictionary<string, string> { ["log"] = "", ["log_level"] = "e" });

    public static void SendNewPlayer() => QVSDKHelper.track(newPlayer, []);
}
