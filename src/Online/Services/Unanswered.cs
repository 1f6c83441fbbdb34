using System;
using System.Net.Http;
using GameLogic;
using wend_core;

namespace Brindlex;

/// <summary>What the player reads when a server has not answered: that the line is lost, or which port is closed to him, for whoever runs the server.</summary>
public static class Unanswered
{
    /// <summary>Friends, rooms and letters.</summary>
    public static string Services => AppsManager.Instance.Invoker is { URL: { } address, HasAnswered: false } ? Port("Unanswered_Services", new Uri(address).Port) : Lost;

    private static string Lost => Localization.Get("Lost Connection To Server");

    private static string Busy => Localization.Get("Network_Error_E_ServerIsBusy");

    /// <summary>The server where he would log in.</summary>
    /// <param name="error">Of the call.</param>
    public static string Login(Exception error) => WasReached(error) ? Busy : Server(new Uri(ServiceNetworkManager.AuthURL).Authority);

    /// <summary>Whoever sets out from a room has a battle made there.</summary>
    /// <param name="error">Of the call.</param>
    /// <param name="address">That was called. A port that has answered before is open.</param>
    public static string BattleMaker(Exception error, string address) => WasReached(error) ? Busy : JsonClient.HasReached(address) ? Lost : Port("Unanswered_Battle_Maker", GameServerConfig.Instance.battleServicePort);

    /// <param name="address">With its port.</param>
    public static string Server(string address) => string.Format(Localization.Get("Unanswered_Server"), address);

    /// <summary>The battle that was never reached.</summary>
    public static string Battle(int port) => Port("Unanswered_Battle", port);

    /// <param name="code">Of a call to the services: nobody was reached, the player was not known just then, or there was no time for him.</param>
    public static bool Is(int code) => code is 401 or 408 or 429 or (>= 500 and < 600);

    /// <summary>Who refuses, breaks off or answers nonsense has an open port.</summary>
    private static bool WasReached(Exception error) => error is not HttpRequestException { StatusCode: null, HttpRequestError: not HttpRequestError.ResponseEnded };

    /// <summary>Without any line to the server no port of it is closed.</summary>
    private static string Port(string key, int port) => ServiceNetworkManager.Instance.IsHeard ? string.Format(Localization.Get(key), port) : Lost;
}
