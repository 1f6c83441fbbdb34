/*
 * Serves error reports, the notice for the title and a login in two steps, all over HTTP. Answer
 * sorts the calls by method and path. Login checks a uid and its key and returns the player's
 * number with a token; the client hands that token to Select, which redeems it and returns another
 * one with the host and port of the logic server. Both steps use the same PlayerRegister, which is
 * how Select knows whom a token from Login stands for.
 */
using System;
using System.IO;
using System.Net;
using System.Text.Json;
using System.Threading.Tasks;
using Brindlex;
using Microsoft.AspNetCore.Http;

namespace Gravenmoor.Servers;

/// <summary>The login server: tells who a player is, and where his logic server stands. Calls are POSTs in JSON.</summary>
public sealed class LoginServer : IDisposable
{
    private readonly PlayerRegister players;
    private readonly ReportBox reports;
    private readonly int logicPort;
    private readonly string noticeFile;
    /// <summary>
    /// Null when no list was given, and then Login turns nobody away as closed.
    /// </summary>
    private readonly ClosedPlayers closed;
    private readonly ReturnedPlayers returned;
    private readonly HttpServer http;

    /// <param name="reportFolder">For what games report of their errors.</param>
    /// <param name="port">0 for any that is free.</param>
    /// <param name="at">Where it listens; none for this computer alone.</param>
    /// <param name="noticeFile">What the title of the game tells its players, if there is such a file: the JSON of an OutNotionInfo.</param>
    public LoginServer(PlayerRegister players, string reportFolder, int logicPort, int port = 0, IPAddress at = null, string noticeFile = null, ClosedPlayers closed = null, Callers callers = null, ReturnedPlayers returned = null)
    {
        this.closed = closed;
        this.returned = returned;
        this.noticeFile = noticeFile;
        this.players = players;
        this.logicPort = logicPort;
        reports = new ReportBox(reportFolder);
        // The limit given here has to admit the longest report; Answer itself holds the login
        // calls to LongestLogin.
        http = new HttpServer(port, at ?? IPAddress.Loopback, Limits.LongestReport, callers ?? new Callers(), Answer);
    }

    public int Port => http.Port;

    /// <summary>For clients on this computer.</summary>
    public string Address => http.Address;

    public void Dispose() => http.Dispose();

    private async Task Answer(HttpContext call)
    {
        var (request, response) = (call.Request, call.Response);
        // Reports have to be taken before the length check further down, which would measure them
        // by LongestLogin.
        if (request.Method == "POST" && (request.Path == ReportBox.DumpPath || request.Path.StartsWithSegments(ReportBox.LinePath)))
        {
            response.StatusCode = await reports.Take(request) ? StatusCodes.Status200OK : StatusCodes.Status400BadRequest;
            return;
        }

        // File.Exists is false for null, so without a notice file a GET goes on to the 404 below.
        // It is asked at each call, so the file may come or go while the server runs.
        if (request.Method == "GET" && request.Path == "/" + ServiceNetworkManager.NoticePath && File.Exists(noticeFile))
        {
            response.ContentType = "application/json;charset=utf-8";
            await response.SendFileAsync(noticeFile);
            return;
        }

        if (request.Method != "POST" || request.ContentLength is null or > Limits.LongestLogin)
        {
            response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        // The switch minds upper and lower case, unlike the == of PathString above:
        // /loginservice.login ends in the 404.
        switch (request.Path.Value)
        {
            case "/LoginService.Login":
                var login = await JsonSerializer.DeserializeAsync<LoginArgs>(request.Body, GameServerConfig.Json);
                // Applies only to a uid that the register does not know, and only if the caller's
                // budget has a part for newcomers. The cost is spent before Login runs, whatever
                // that then answers.
                if (call.Features.Get<Budget>().ForNew is { } newcomers && !players.Knows(login?.uid))
                {
                    if (newcomers.Wait > TimeSpan.Zero)
                    {
                        throw new ServiceException(StatusCodes.Status429TooManyRequests, "too many new accounts come from your address: wait a little");
                    }

                    newcomers.Spend(Callers.NewAccount);
                }

                await http.Reply(call, () => Write(Login(login)));
                break;
            case "/LoginService.Select":
                var select = await JsonSerializer.DeserializeAsync<SelectArgs>(request.Body, GameServerConfig.Json);
                // Host.Host leaves out the port: a client that called lan:8000 is told lan, with
                // logicPort beside it.
                await http.Reply(call, () => Write(Select(select, request.Host.Host)));
                break;
            default:
                response.StatusCode = StatusCodes.Status404NotFound;
                break;
        }
    }

    private static byte[] Write<T>(T answer) => JsonSerializer.SerializeToUtf8Bytes(answer, GameServerConfig.Json);

    /// <summary>
    /// Checks the form first, then the key, then whether the account is closed. A missing body, a
    /// uid of 65 characters or a token of 15 gets NoAccount before Find is asked.
    /// </summary>
    private AuthResult Login(LoginArgs args)
    {
        // Whatever channel a player comes by, his key opens the account.
        if (args is not { uid.Length: > 0 and <= 64, token.Length: >= 16 })
        {
            return new AuthResult { code = AuthResult.NoAccount, error = "no account" };
        }

        var player = players.Find(args.uid, args.token);
        if (player == 0)
        {
            return new AuthResult { code = AuthResult.WrongKey, error = "wrong key" };
        }

        // From here on the number from AccountOf counts: the closed list is searched for it, and
        // the reply and its token carry it. Without ReturnedPlayers the number from Find stays.
        player = returned?.AccountOf(player) ?? player;
        return closed?.Has(player.ToString()) == true
            ? new AuthResult { code = AuthResult.ClosedAccount, error = "closed account" }
            : new AuthResult { data = new LoginReply { id = (long)player, token = players.Issue(player) } };
    }

    /// <summary>There is one logic server, and it stands where this one was found.</summary>
    private SelectResult Select(SelectArgs args, string host)
    {
        // Redeem gives 0 for a token that it does not accept. Otherwise the reply carries a newly
        // issued token, not the one that came in.
        var player = players.Redeem(args?.token);
        return player == 0
            ? new SelectResult { code = AuthResult.OldToken, error = "old token" }
            : new SelectResult { data = new SelectReply { server = new LoginInfo { token = players.Issue(player), host = host, port = logicPort } } };
    }
}
