using System;
using System.Net;
using System.Text.Json;
using System.Threading.Tasks;
using Brindlex;
using Common;

namespace Gravenmoor.Servers;

/// <summary>The login server: tells who a player is, and where his logic server stands. Calls are POSTs in JSON.</summary>
public sealed class LoginServer : IDisposable
{
    // Error codes whose texts the client knows.
    public const int NoAccount = 1001;
    public const int WrongKey = 1002;
    public const int OldToken = 1003;

    private const int longestCall = 64 * 1024;

    private readonly PlayerRegister players;
    private readonly ReportBox reports;
    private readonly int logicPort;
    private readonly HttpServer http;

    /// <param name="reportFolder">For what games report of their errors.</param>
    /// <param name="port">0 for any that is free.</param>
    /// <param name="open">Serves other computers too.</param>
    public LoginServer(PlayerRegister players, string reportFolder, int logicPort, int port = 0, bool open = false)
    {
        this.players = players;
        this.logicPort = logicPort;
        reports = new ReportBox(reportFolder);
        http = new HttpServer(port, open, Answer);
    }

    /// <summary>For clients on this computer.</summary>
    public string Address => http.Address;

    public void Dispose() => http.Dispose();

    private async Task Answer(HttpListenerContext call)
    {
        var response = call.Response;
        try
        {
            var request = call.Request;
            if (request.HttpMethod == "POST" && (request.Url.AbsolutePath == ReportBox.DumpPath || request.Url.AbsolutePath.StartsWith(ReportBox.LinePath, StringComparison.Ordinal)))
            {
                response.StatusCode = (int)(await reports.Take(request) ? HttpStatusCode.OK : HttpStatusCode.BadRequest);
                return;
            }

            object answer = (request.HttpMethod, request.Url.AbsolutePath) switch
            {
                _ when request.ContentLength64 is < 0 or > longestCall => null,
                ("POST", "/LoginService.Login") => Login(await JsonSerializer.DeserializeAsync<LoginArgs>(request.InputStream, GameServerConfig.Json)),
                ("POST", "/LoginService.Select") => Select(await JsonSerializer.DeserializeAsync<SelectArgs>(request.InputStream, GameServerConfig.Json), request.Url.Host),
                _ => null,
            };
            if (answer == null)
            {
                response.StatusCode = (int)HttpStatusCode.NotFound;
                return;
            }

            response.ContentType = "application/json;charset=utf-8";
            var body = JsonSerializer.SerializeToUtf8Bytes(answer, answer.GetType(), GameServerConfig.Json);
            await response.OutputStream.WriteAsync(body);
        }
        catch (Exception e) when (e is JsonException or System.IO.IOException or System.IO.InvalidDataException)
        {
            response.StatusCode = (int)HttpStatusCode.BadRequest;
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
        {
            // The client does not wait any more.
        }
        catch (Exception e)
        {
            Log.Exception(e);
            response.StatusCode = (int)HttpStatusCode.InternalServerError;
        }
    }

    private AuthResult Login(LoginArgs args)
    {
        if (args is not { channel: ChannelType.UserPwd, uid.Length: > 0 and <= 64, token.Length: >= 16 })
        {
            return new AuthResult { code = NoAccount, error = "no account" };
        }

        var player = players.Find(args.uid, args.token);
        return player == 0
            ? new AuthResult { code = WrongKey, error = "wrong key" }
            : new AuthResult { data = new LoginReply { id = (long)player, token = players.Issue(player) } };
    }

    /// <summary>There is one logic server, and it stands where this one was found.</summary>
    private SelectResult Select(SelectArgs args, string host)
    {
        var player = players.Redeem(args?.token);
        return player == 0
            ? new SelectResult { code = OldToken, error = "old token" }
            : new SelectResult { data = new SelectReply { server = new LoginInfo { token = players.Issue(player), host = host, port = logicPort } } };
    }
}
