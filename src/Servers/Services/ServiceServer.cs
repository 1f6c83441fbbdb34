/*
 * Takes each HTTP request and sends it one of four ways: a websocket to the pushes, player
 * profiles, pictures, or a service call by POST. Answer chooses the way; Call then checks the
 * caller, the length and the JSON body before the services see anything. Who asks, and how much he
 * may use, is found in the features of the request. The rules themselves lie in PlatformServices,
 * reached through the AccountServer.
 */
using System;
using System.Buffers;
using System.Collections.Generic;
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

    /// <summary>A letter has up to so many.</summary>
    private const int mostBytesOfLetter = 3;

    private readonly AccountServer accounts;
    private readonly Callers callers;
    private readonly HttpServer http;

    /// <param name="port">0 for any that is free.</param>
    /// <param name="at">Where it listens; none for this computer alone.</param>
    public ServiceServer(AccountServer accounts, int port = 0, IPAddress at = null, Callers callers = null)
    {
        // Must be set before the HttpServer is made, since Services, whose key is passed to it, is
        // reached through accounts.
        this.accounts = accounts;
        this.callers = callers ?? new Callers();
        http = new HttpServer(port, at ?? IPAddress.Loopback, Limits.LongestServiceCall, this.callers, Answer, Services.Key);
    }

    /// <summary>
    /// Asked of the server and not remembered from the constructor, where it may have been 0.
    /// </summary>
    public int Port => http.Port;

    /// <summary>As players are told: at whichever address they have found the other servers.</summary>
    public string Address => $"http://{new IPEndPoint(IPAddress.Loopback, Port)}/";

    private PlatformServices Services => accounts.Services;

    /// <summary>
    /// Ends only the HTTP server; the accounts belong to whoever passed them in.
    /// </summary>
    public void Dispose() => http.Dispose();

    private async Task Answer(HttpContext call)
    {
        var (request, response) = (call.Request, call.Response);
        if (call.WebSockets.IsWebSocketRequest && request.Path == PushStream)
        {
            using var socket = await call.WebSockets.AcceptWebSocketAsync();
            // The function is given the user once Serve knows him. It tells the seat and stores
            // the caller in the features, where later steps look for him.
            await Services.Pushes.Serve(socket, call.Features.Get<Supply.Share>(), user =>
            {
                var seat = call.Features.Get<Connections.Seat>();
                seat.Hear(user);
                var caller = callers.OfPlayer(user, seat.Address);
                call.Features.Set(caller);
                return caller;
            });
            return;
        }

        if (request.Method == "GET" && request.Path.StartsWithSegments("/player"))
        {
            // A default Caller has no user, which is how a missing or bad token shows.
            if (call.Features.Get<Caller>().User == null)
            {
                response.StatusCode = StatusCodes.Status401Unauthorized;
                return;
            }

            await http.Reply(call, () => JsonSerializer.SerializeToUtf8Bytes(Profiles(request)));
            return;
        }

        // What follows the prefix names the user: /avatar/12 asks for the picture of 12.
        if (request.Method == "GET" && request.Path.StartsWithSegments(Pictures, out var user))
        {
            await http.Reply(call, () => Services.PictureOf(user.Value.TrimStart('/')), "image/*");
            return;
        }

        // The length must be known beforehand, because Call compares it with the limit and Read
        // rents its buffer by it.
        if (request.Method != "POST" || request.ContentLength == null)
        {
            response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        await Call(call);
    }

    /// <summary><c>player/info?ids=1,2</c> and <c>player/searchname?name=Ash</c>.</summary>
    private List<Profile> Profiles(HttpRequest request)
    {
        switch (request.Path.Value)
        {
            case "/player/info":
                // What is no number becomes 0 and keeps its place: "1,x,3" is looked up as 1, 0,
                // 3.
                return accounts.Look(request.Query["ids"].ToString().Split(',').Select(static id => ulong.TryParse(id, out var player) ? player : 0));
            case "/player/searchname":
                return accounts.Search(KMBFriendsManager.SearchedName(request.Query["name"].ToString()));
            default:
                return [];
        }
    }

    private async Task Call(HttpContext context)
    {
        var request = context.Request;
        var caller = context.Features.Get<Caller>();
        if (caller.User == null)
        {
            throw new ServiceException(StatusCodes.Status401Unauthorized, "bad token");
        }

        // What will be refused is not read.
        var call = request.Path.Value[1..];
        // The limit counts letters, the header counts bytes. With a limit of 1000 letters, up to
        // 3000 bytes pass here, and ServiceTable.Answer measures the text itself later. In long
        // the product cannot overflow.
        if (!caller.IsServer && request.ContentLength > mostBytesOfLetter * (long)Limits.LongestCall(call))
        {
            throw new ServiceException(StatusCodes.Status413PayloadTooLarge, "too long");
        }

        var body = await Read(context);
        // Parsed only for the checks; the service reads its arguments from the text again.
        using (var read = JsonDocument.Parse(body))
        {
            if (HasHoles(read.RootElement))
            {
                throw new JsonException("a list holds nothing in one place");
            }

            // Player 7 may name "7" or nobody, but "8" is refused. A server that names "8" goes on
            // as user 8 and stays a server. Only a userid at the top level counts.
            if (read.RootElement.ValueKind == JsonValueKind.Object && read.RootElement.TryGetProperty("userid", out var named) && UserIn(named) is { } user && user != caller.User)
            {
                if (!caller.IsServer)
                {
                    throw new ServiceException(StatusCodes.Status403Forbidden, "this is somebody else's");
                }

                caller = caller with { User = user };
            }
        }

        if (call == PushBox.PollCall)
        {
            // Has to come after the user is settled, as it waits for his pushes. The reply is made
            // below, as for every other call.
            await Services.Pushes.Wait(caller.User, MessageJson.Read<GetPushArgs>(body));
        }

        await http.Reply(context, () => Services.Answer(call, caller with { Host = request.Host.Value }, body));
    }

    /// <summary>Many may begin a long text and never end it: until it is whole, it takes no memory that others have to clear away.</summary>
    private static async Task<string> Read(HttpContext call)
    {
        var caller = call.Features.Get<Budget>();
        // Stands before the try: a wait that is broken off has taken no place, so none may be
        // released. A caller who hangs up stops waiting.
        await caller.Texts.WaitAsync(call.RequestAborted);
        var length = (int)call.Request.ContentLength;
        // The array may be longer than asked for and hold old bytes, so each use is limited to
        // length.
        var bytes = ArrayPool<byte>.Shared.Rent(length);
        try
        {
            // Throws when the body ends early, so a text is never filled up with what was left in
            // the array.
            await call.Request.Body.ReadExactlyAsync(bytes.AsMemory(0, length));
            return Encoding.UTF8.GetString(bytes, 0, length);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(bytes);
            caller.Texts.Release();
        }
    }

    /// <summary>No rule expects that, and one that stumbles over it may have done half of its work.</summary>
    private static bool HasHoles(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.Array => value.EnumerateArray().Any(static item => item.ValueKind == JsonValueKind.Null || HasHoles(item)),
        JsonValueKind.Object => value.EnumerateObject().Any(static entry => HasHoles(entry.Value)),
        _ => false,
    };

    /// <summary>
    /// Null stays null and names nobody. A number, or a text with half a surrogate pair, makes
    /// GetString throw InvalidOperationException; as JsonException it counts as malformed input
    /// like the rest.
    /// </summary>
    private static string UserIn(JsonElement named)
    {
        try
        {
            return named.GetString();
        }
        catch (InvalidOperationException e)
        {
            throw new JsonException("a user is a text, of whole letters", e);
        }
    }
}
