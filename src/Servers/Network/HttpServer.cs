using System;
using System.IO;
using System.Linq;
using System.Net;
using System.Threading;
using System.Threading.Tasks;
using Common;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.AspNetCore.WebSockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Serves calls by HTTP on a port. Who is slow, sends too much or has had more than his share is turned away before a rule hears of him.</summary>
internal sealed class HttpServer : IHttpApplication<HttpContext>, IDisposable
{
    /// <summary>Bytes a second, after five seconds: a slower line would hold what it is sent for ever.</summary>
    private const double slowest = 8 << 10;

    /// <summary>Bytes of a connection that wait to be looked at. The longest head must fit.</summary>
    private const long mostUnseen = 64 << 10;

    private static readonly TimeSpan pauseForGreedy = TimeSpan.FromSeconds(1);

    private readonly Callers callers;
    private readonly Func<HttpContext, Task> answer;
    private readonly ServiceKey key;
    private readonly RequestDelegate calls;
    private readonly KestrelServer server;
    private readonly Turns turns = new();

    /// <param name="port">0 for any that is free.</param>
    /// <param name="at">Where it listens.</param>
    /// <param name="longestBody">In bytes.</param>
    /// <param name="key">By which calls prove from whom they come; none where players still have to say who they are.</param>
    /// <exception cref="IOException">Another program has the port.</exception>
    public HttpServer(int port, IPAddress at, int longestBody, Callers callers, Func<HttpContext, Task> answer, ServiceKey key = null)
    {
        (this.callers, this.answer, this.key) = (callers, answer, key);
        var options = new KestrelServerOptions { AddServerHeader = false };
        options.Limits.MaxRequestBodySize = longestBody;
        options.Limits.RequestHeadersTimeout = options.Limits.KeepAliveTimeout = Limits.LongestHead;
        options.Limits.MinResponseDataRate = new MinDataRate(slowest, TimeSpan.FromSeconds(5));
        options.Listen(at, port, endpoint =>
        {
            endpoint.Protocols = HttpProtocols.Http1;
            endpoint.Use(next => connection => LetIn(connection, next));
        });
        server = new KestrelServer(Options.Create(options), new SocketTransportFactory(Options.Create(new SocketTransportOptions { MaxReadBufferSize = mostUnseen }), NullLoggerFactory.Instance), NullLoggerFactory.Instance);
        calls = new WebSocketMiddleware(Answer, Options.Create(new WebSocketOptions()), NullLoggerFactory.Instance).Invoke;
        server.StartAsync(this, default).GetAwaiter().GetResult();
        Port = new Uri(server.Features.Get<IServerAddressesFeature>().Addresses.First()).Port;
        Address = $"http://{new IPEndPoint(at.Equals(IPAddress.Any) || at.Equals(IPAddress.IPv6Any) ? IPAddress.Loopback : at, Port)}/";
    }

    public int Port { get; }

    /// <summary>For clients on this computer.</summary>
    public string Address { get; }

    /// <summary>Ends all connections at once.</summary>
    public void Dispose()
    {
        server.StopAsync(new CancellationToken(true)).GetAwaiter().GetResult();
        server.Dispose();
    }

    HttpContext IHttpApplication<HttpContext>.CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

    Task IHttpApplication<HttpContext>.ProcessRequestAsync(HttpContext call)
    {
        if (call.Features.Get<IHttpUpgradeFeature>() is { IsUpgradableRequest: true } upgrade)
        {
            call.Features.Set<IHttpUpgradeFeature>(new PaidStream.Upgrade(upgrade, call));
        }

        return calls(call);
    }

    void IHttpApplication<HttpContext>.DisposeContext(HttpContext call, Exception exception)
    {
    }

    /// <summary>What a call is answered, found in its caller's turn.</summary>
    public async Task Reply(HttpContext call, Func<byte[]> find, string type = "application/json;charset=utf-8")
    {
        var caller = call.Features.Get<Budget>();
        if (await Serve(caller, () => turns.Take(caller, find)) is not { } found)
        {
            call.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        caller.SpendSent(found.Length);
        call.Features.Get<Supply.Share>().Grow(found.Length);
        call.Response.ContentType = type;
        await call.Response.Body.WriteAsync(found);
    }

    /// <summary>Until the caller may ask.</summary>
    /// <exception cref="ServiceException">That would take too long.</exception>
    private static Task Wait(Budget caller) => Serve(caller, static () => Task.FromResult(true));

    /// <summary>He has a place among those who wait only while he does: others behind his address share it, and he may bring a call or read its answer drop by drop.</summary>
    private static async Task<T> Serve<T>(Budget caller, Func<Task<T>> serve)
    {
        if (!await caller.Enter())
        {
            throw new ServiceException(StatusCodes.Status429TooManyRequests, "you have asked for more than your share: wait a little");
        }

        try
        {
            return await serve();
        }
        finally
        {
            caller.Leave();
        }
    }

    private async Task LetIn(ConnectionContext connection, ConnectionDelegate next)
    {
        using var seat = callers.Connections.Enter(Callers.HouseOf(connection.RemoteEndPoint), connection.Abort);
        connection.Features.Set(seat);
        await next(connection);
    }

    private async Task Answer(HttpContext call)
    {
        try
        {
            var known = key?.Of(call.Request.Headers.Authorization) ?? default;
            var player = known.User;
            call.Features.Set(known);
            var seat = call.Features.Get<Connections.Seat>();
            seat.Hear(player);
            var caller = player != null ? callers.OfPlayer(player, seat.Address) : key != null ? callers.OfLooker(seat.Address) : callers.OfStranger(seat.Address);
            await Wait(caller);
            if (call.Request.Headers.Origin.Count > 0)
            {
                // No game says this, but the browser of whoever looks at a page that asks here: of this computer's owner, perhaps.
                throw new ServiceException(StatusCodes.Status403Forbidden, "not for pages");
            }

            if (call.Request.Headers.TransferEncoding.Count > 0)
            {
                // No game does this. Who is answered may send on for seconds, byte by byte, all of which would be read.
                call.Abort();
                return;
            }

            var length = call.Request.ContentLength ?? 0;
            using var held = callers.Memory.Take(seat.Address, player, length, call.Abort);
            call.Features.Set(held);
            call.Features.Set(caller);
            caller.SpendBytes(length);
            await answer(call);
        }
        catch (ServiceException e)
        {
            await Refuse(call, e.Code, e.Message);
        }
        catch (Microsoft.AspNetCore.Http.BadHttpRequestException e)
        {
            await Refuse(call, e.StatusCode, e.Message);
        }
        catch (Exception e) when (e is System.Text.Json.JsonException or InvalidDataException)
        {
            await Refuse(call, StatusCodes.Status400BadRequest, "malformed");
        }
        catch (Exception e) when (e is IOException or OperationCanceledException or System.Net.WebSockets.WebSocketException)
        {
            // The client does not wait any more.
        }
        catch (Exception e)
        {
            Log.Exception(e);
            await Refuse(call, StatusCodes.Status500InternalServerError, "the call failed");
        }
    }

    private static async Task Refuse(HttpContext call, int status, string why)
    {
        if (!call.Response.HasStarted)
        {
            if (status is StatusCodes.Status429TooManyRequests or StatusCodes.Status413PayloadTooLarge)
            {
                // Told at once, he would ask again at once.
                await Task.Delay(pauseForGreedy);
            }

            call.Response.StatusCode = status;
            await call.Response.WriteAsync(MessageJson.Write(new ResponseError { Code = status, Error = why }));
        }
    }
}
