using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Text;
using System.Text.Json;
using System.Threading.Tasks;
using Brindlex;
using Microsoft.AspNetCore.Http;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>The platform services on their port: calls are POSTs in JSON with a token, pushes come by a websocket. Beside them it tells who the players are.</summary>
public sealed class ServiceServer : IDisposable
{
    public const string PushStream = "/comet";

    /// <summary>Players' own pictures are below it.</summary>
    public const string Pictures = "/avatar";

    private readonly AccountServer accounts;
    private readonly HttpServer http;

    /// <param name="port">0 for any that is free.</param>
    /// <param name="at">Where it listens; none for this computer alone.</param>
    public ServiceServer(AccountServer accounts, int port = 0, IPAddress at = null)
    {
        this.accounts = accounts;
        http = new HttpServer(port, at ?? IPAddress.Loopback, Limits.LongestServiceCall, Answer);
    }

    /// <param name="found">Where the client has found a neighbouring server.</param>
    public string AddressFor(IPAddress found) => IPAddress.IsLoopback(found) ? http.Address : $"http://{found}:{http.Port}/";

    private PlatformServices Services => accounts.Services;

    public void Dispose() => http.Dispose();

    private async Task Answer(HttpContext call)
    {
        var (request, response) = (call.Request, call.Response);
        if (call.WebSockets.IsWebSocketRequest && request.Path == PushStream)
        {
            using var socket = await call.WebSockets.AcceptWebSocketAsync();
            await Services.Pushes.Serve(socket);
            return;
        }

        if (request.Method == "GET" && request.Path.StartsWithSegments("/player"))
        {
            if (CallerOf(request).User == null)
            {
                response.StatusCode = StatusCodes.Status401Unauthorized;
                return;
            }

            var found = Profiles(request);
            response.ContentType = "application/json;charset=utf-8";
            await JsonSerializer.SerializeAsync(response.Body, found);
            return;
        }

        if (request.Method == "GET" && request.Path.StartsWithSegments(Pictures, out var user) && Services.PictureOf(user.Value.TrimStart('/')) is { } picture)
        {
            response.ContentType = "image/*";
            await response.Body.WriteAsync(picture);
            return;
        }

        if (request.Method != "POST" || request.ContentLength == null)
        {
            response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        using var reader = new StreamReader(request.Body, Encoding.UTF8);
        var answer = Encoding.UTF8.GetBytes(await Answer(request, await reader.ReadToEndAsync()));
        response.ContentType = "application/json;charset=utf-8";
        await response.Body.WriteAsync(answer);
    }

    /// <summary><c>player/info?ids=1,2</c> and <c>player/searchname?name=Ash</c>.</summary>
    private List<Profile> Profiles(HttpRequest request)
    {
        switch (request.Path.Value)
        {
            case "/player/info":
                return accounts.Look(request.Query["ids"].ToString().Split(',').Select(static id => ulong.TryParse(id, out var player) ? player : 0));
            case "/player/searchname":
                return accounts.Search(KMBFriendsManager.SearchedName(request.Query["name"].ToString()));
            default:
                return [];
        }
    }

    /// <returns>No user for who has no good token.</returns>
    private Caller CallerOf(HttpRequest request) =>
        request.Headers.Authorization.ToString() is var header && header.StartsWith("Bearer ", StringComparison.Ordinal) ? Services.Key.Read(header["Bearer ".Length..]) : default;

    private async Task<string> Answer(HttpRequest request, string body)
    {
        var caller = CallerOf(request);
        if (caller.User == null)
        {
            return Refusal(StatusCodes.Status401Unauthorized, "bad token");
        }

        using (var read = JsonDocument.Parse(body))
        {
            if (read.RootElement.ValueKind == JsonValueKind.Object && read.RootElement.TryGetProperty("userid", out var named) && UserIn(named) is { } user && user != caller.User)
            {
                if (!caller.IsServer)
                {
                    return Refusal(StatusCodes.Status403Forbidden, "this is somebody else's");
                }

                caller = caller with { User = user };
            }
        }

        var call = request.Path.Value[1..];
        if (call == PushBox.PollCall)
        {
            await Services.Pushes.Wait(caller.User, MessageJson.Read<GetPushArgs>(body));
        }

        return Services.Answer(call, caller with { Host = request.Host.Value }, body);
    }

    private static string UserIn(JsonElement named) => named.ValueKind is JsonValueKind.String or JsonValueKind.Null ? named.GetString() : throw new JsonException("a user is a text");

    private static string Refusal(int code, string text) => MessageJson.Write(new ResponseError { Code = code, Error = text });
}
