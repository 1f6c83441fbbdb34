using System;
using System.Collections.Concurrent;
using System.IO;
using System.Linq;
using System.Net;
using System.Threading;
using System.Threading.RateLimiting;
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

namespace Gravenmoor.Servers;

/// <summary>Serves calls by HTTP on a port. Who is slow, sends too much or asks too often is turned away before a rule hears of him.</summary>
internal sealed class HttpServer : IHttpApplication<HttpContext>, IDisposable
{
    private readonly Func<HttpContext, Task> answer;
    private readonly RequestDelegate calls;
    private readonly KestrelServer server;
    private readonly ConcurrentDictionary<IPAddress, int> connections = [];
    private readonly PartitionedRateLimiter<IPAddress> limits = PartitionedRateLimiter.Create<IPAddress, IPAddress>(static address => IPAddress.IsLoopback(address)
        ? RateLimitPartition.GetNoLimiter(IPAddress.Loopback)
        : RateLimitPartition.GetTokenBucketLimiter(address, static _ => new TokenBucketRateLimiterOptions { TokenLimit = Limits.MostCallsAtOnce, TokensPerPeriod = Limits.MostCallsASecond, ReplenishmentPeriod = TimeSpan.FromSeconds(1) }));

    /// <param name="port">0 for any that is free.</param>
    /// <param name="at">Where it listens.</param>
    /// <param name="longestBody">In bytes.</param>
    /// <exception cref="IOException">Another program has the port.</exception>
    public HttpServer(int port, IPAddress at, int longestBody, Func<HttpContext, Task> answer)
    {
        this.answer = answer;
        var options = new KestrelServerOptions { AddServerHeader = false };
        options.Limits.MaxConcurrentConnections = options.Limits.MaxConcurrentUpgradedConnections = Limits.MostConnections;
        options.Limits.MaxRequestBodySize = longestBody;
        options.Limits.RequestHeadersTimeout = options.Limits.KeepAliveTimeout = Limits.LongestHead;
        options.Listen(at, port, endpoint =>
        {
            endpoint.Protocols = HttpProtocols.Http1;
            endpoint.Use(next => connection => LetIn(connection, next));
        });
        server = new KestrelServer(Options.Create(options), new SocketTransportFactory(Options.Create(new SocketTransportOptions()), NullLoggerFactory.Instance), NullLoggerFactory.Instance);
        calls = new WebSocketMiddleware(Answer, Options.Create(new WebSocketOptions()), NullLoggerFactory.Instance).Invoke;
        server.StartAsync(this, default).GetAwaiter().GetResult();
        Port = new Uri(server.Features.Get<IServerAddressesFeature>().Addresses.First()).Port;
        Address = $"http://{(at.Equals(IPAddress.Any) ? IPAddress.Loopback : at)}:{Port}/";
    }

    public int Port { get; }

    /// <summary>For clients on this computer.</summary>
    public string Address { get; }

    /// <summary>Ends all connections at once.</summary>
    public void Dispose()
    {
        server.StopAsync(new CancellationToken(true)).GetAwaiter().GetResult();
        server.Dispose();
        limits.Dispose();
    }

    HttpContext IHttpApplication<HttpContext>.CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

    Task IHttpApplication<HttpContext>.ProcessRequestAsync(HttpContext call) => calls(call);

    void IHttpApplication<HttpContext>.DisposeContext(HttpContext call, Exception exception)
    {
    }

    /// <summary>Nobody takes the room of all others.</summary>
    private async Task LetIn(ConnectionContext connection, ConnectionDelegate next)
    {
        var address = (connection.RemoteEndPoint as IPEndPoint)?.Address ?? IPAddress.None;
        try
        {
            if (connections.AddOrUpdate(address, 1, static (_, count) => count + 1) <= Limits.MostConnectionsOfOne)
            {
                await next(connection);
            }
        }
        finally
        {
            if (connections.AddOrUpdate(address, 0, static (_, count) => count - 1) == 0)
            {
                connections.TryRemove(new(address, 0));
            }
        }
    }

    private async Task Answer(HttpContext call)
    {
        try
        {
            using var turn = limits.AttemptAcquire(call.Connection.RemoteIpAddress ?? IPAddress.None);
            if (turn.IsAcquired)
            {
                await answer(call);
            }
            else
            {
                call.Response.StatusCode = StatusCodes.Status429TooManyRequests;
            }
        }
        catch (Microsoft.AspNetCore.Http.BadHttpRequestException e)
        {
            Refuse(call, e.StatusCode);
        }
        catch (Exception e) when (e is System.Text.Json.JsonException or InvalidDataException)
        {
            Refuse(call, StatusCodes.Status400BadRequest);
        }
        catch (Exception e) when (e is IOException or OperationCanceledException or System.Net.WebSockets.WebSocketException)
        {
            // The client does not wait any more.
        }
        catch (Exception e)
        {
            Log.Exception(e);
            Refuse(call, StatusCodes.Status500InternalServerError);
        }
    }

    private static void Refuse(HttpContext call, int status)
    {
        if (!call.Response.HasStarted)
        {
            call.Response.StatusCode = status;
        }
    }
}
