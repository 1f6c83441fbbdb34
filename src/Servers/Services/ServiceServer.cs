using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using System.Threading.Tasks;
using Brindlex;
using Common;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>The platform services on their port: calls are POSTs in JSON with a token, pushes come by a websocket. Beside them it tells who the players are.</summary>
public sealed class ServiceServer : IDisposable
{
    public const string PushStream = "/comet";

    /// <summary>Players' own pictures are below it.</summary>
    public const string Pictures = "/avatar/";

    private const int longestCall = 1 << 20;

    private readonly AccountServer accounts;
    private readonly HttpServer http;

    /// <param name="port">0 for any that is free.</param>
    /// <param name="open">Serves other computers too.</param>
    public ServiceServer(AccountServer accounts, int port = 0, bool open = false)
    {
        this.accounts = accounts;
        http = new HttpServer(port, open, Answer);
    }

    /// <param name="found">Where the client has found a neighbouring server.</param>
    public string AddressFor(IPAddress found) => IPAddress.IsLoopback(found) ? http.Address : $"http://{found}:{http.Port}/";

    private PlatformServices Services => accounts.Services;

    public void Dispose() => http.Dispose();

    private async Task Answer(HttpListenerContext call)
    {
        var request = call.Request;
        var response = call.Response;
        try
        {
            if (request.IsWebSocketRequest && request.Url.AbsolutePath == PushStream)
            {
                using var socket = (await call.AcceptWebSocketAsync(null)).WebSocket;
                await Services.Pushes.Serve(socket);
                return;
            }

            if (request.HttpMethod == "GET" && Profiles(request) is { } found)
            {
                response.ContentType = "application/json;charset=utf-8";
                await JsonSerializer.SerializeAsync(response.OutputStream, found);
                return;
            }

            if (request.HttpMethod == "GET" && request.Url.AbsolutePath.StartsWith(Pictures, StringComparison.Ordinal) && Services.PictureOf(request.Url.AbsolutePath[Pictures.Length..]) is { } picture)
            {
                response.ContentType = "image/*";
                await response.OutputStream.WriteAsync(picture);
                return;
            }

            if (request.HttpMethod != "POST" || request.ContentLength64 is < 0 or > longestCall)
            {
                response.StatusCode = (int)HttpStatusCode.NotFound;
                return;
            }

            using var reader = new StreamReader(request.InputStream, Encoding.UTF8);
            var answer = Encoding.UTF8.GetBytes(await Answer(request, await reader.ReadToEndAsync()));
            response.ContentType = "application/json;charset=utf-8";
            await response.OutputStream.WriteAsync(answer);
        }
        catch (JsonException)
        {
            response.StatusCode = (int)HttpStatusCode.BadRequest;
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException or IOException or WebSocketException or OperationCanceledException)
        {
            // The client does not wait any more.
        }
        catch (Exception e)
        {
            Log.Exception(e);
            response.StatusCode = (int)HttpStatusCode.InternalServerError;
        }
    }

    /// <summary><c>player/info?ids=1,2</c> and <c>player/searchname?name=Ash</c>.</summary>
    private List<Profile> Profiles(HttpListenerRequest request)
    {
        switch (request.Url.AbsolutePath)
        {
            case "/player/info":
                return accounts.Look((request.QueryString["ids"] ?? "").Split(',').Select(static id => ulong.TryParse(id, out var player) ? player : 0));
            case "/player/searchname":
                return accounts.Search(KMBFriendsManager.SearchedName(request.QueryString["name"] ?? ""));
            default:
                return null;
        }
    }

    private async Task<string> Answer(HttpListenerRequest request, string body)
    {
        var caller = request.Headers["Authorization"] is { } header && header.StartsWith("Bearer ", StringComparison.Ordinal) ? Services.Key.Read(header["Bearer ".Length..]) : default;
        if (caller.User == null)
        {
            return Refusal(HttpStatusCode.Unauthorized, "bad token");
        }

        using (var read = JsonDocument.Parse(body))
        {
            if (read.RootElement.ValueKind == JsonValueKind.Object && read.RootElement.TryGetProperty("userid", out var named) && named.GetString() is { } user && user != caller.User)
            {
                if (!caller.IsServer)
                {
                    return Refusal(HttpStatusCode.Forbidden, "this is somebody else's");
                }

                caller = caller with { User = user };
            }
        }

        var call = request.Url.AbsolutePath[1..];
        if (call == PushBox.PollCall)
        {
            await Services.Pushes.Wait(caller.User, MessageJson.Read<GetPushArgs>(body));
        }

        return Services.Answer(call, caller with { Host = request.UserHostName }, body);
    }

    private static string Refusal(HttpStatusCode code, string text) => MessageJson.Write(new ResponseError { Code = (int)code, Error = text });
}
