using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Net;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Threading;
using System.Threading.Tasks;
using MarlowNet;
using pbs;

namespace wend_core;

/// <summary>Comes with every step of an invoker.</summary>
public sealed class UpdateEvent
{
    public float deltaTime;
}

/// <summary>Receives the text of an answer.</summary>
public delegate void HttpCallback(string text);

/// <summary>A call that is under way.</summary>
/// <param name="Closer">Gives it up; its callback hears of a failure.</param>
public sealed record HttpRequest(HttpRequestMessage Request, Action Closer);

/// <summary>The one way to the platform services: a record goes out as a POST in JSON, and whatever happens comes back as a <see cref="Response{T}"/>.</summary>
public abstract partial class IHttpServiceInvoker
{
    /// <summary>Servers drop a connection that is not used; it is given up here before that.</summary>
    public static readonly TimeSpan LongestIdle = TimeSpan.FromSeconds(5);

    /// <summary>Of a port where nobody was ever reached: it is closed.</summary>
    private static readonly TimeSpan longestFirstCall = TimeSpan.FromSeconds(4);

    /// <summary>Where somebody was, since the game began. Whoever is missed there may be back in a while.</summary>
    private static readonly ConcurrentDictionary<DnsEndPoint, bool> reached = [];

    private static volatile HttpClient http = NewClient();

    /// <summary>Who reads a failure as text finds all of its members there.</summary>
    private static readonly JsonSerializerOptions whole = new(MessageJson.Options) { DefaultIgnoreCondition = JsonIgnoreCondition.Never };

    private long pending;
    private volatile Exception latestEx;
    private volatile bool hasAnswered;

    public string AppId { get; set; }

    public string UserId { get; set; }

    /// <summary>The right to ask. The next call uses a new one.</summary>
    public string Token { get; set; }

    /// <summary>Gets a new one: the computer may have slept for longer than it holds.</summary>
    public Action TokenRefused { get; set; }

    public string URL { get; set; }

    public int TimeoutMS { get; set; } = 30_000;

    /// <summary>An answer is still to come.</summary>
    public bool IsWaiting => Interlocked.Read(ref pending) > 0;

    /// <summary>The services were reached at least once, whatever they said.</summary>
    public bool HasAnswered => hasAnswered;

    /// <summary>The line was gone: no call waits for a connection from before. Questions are asked anew, whoever wants something else hears that it was not answered.</summary>
    public static void Renew()
    {
        var old = http;
        http = NewClient();
        old.CancelPendingRequests();
    }

    public string ApiURL(string method) => URL.TrimEnd('/') + "/" + method;

    /// <param name="cb">Called once, with the answer or what went wrong.</param>
    public virtual HttpRequest CallAsync<T>(string method, IMessage args, Action<Response<T>> cb) =>
        Begin(() => Request(method, MessageJson.Write(args)), text => cb(Read<T>(text)), failure => cb(unpackException<T>(failure)));

    /// <summary>For callers that write and read JSON themselves.</summary>
    public virtual HttpRequest AsyncCall(string method, string body, HttpCallback callback) =>
        Begin(() => Request(method, body), text => Invoke(() => callback(text)), failure => Invoke(() => callback(JsonSerializer.Serialize(unpackException<string>(failure), whole))));

    /// <summary>Reads what stands beside the services for everybody.</summary>
    /// <param name="path">With its query.</param>
    /// <param name="callback">Gets null when it cannot be read.</param>
    public HttpRequest GetAsync(string path, HttpCallback callback) =>
        Begin(() => Signed(new HttpRequestMessage(HttpMethod.Get, ApiURL(path))), text => Invoke(() => callback(text)), _ => Invoke(() => callback(null)));

    /// <summary>Waits for the answer; the game's own thread should not.</summary>
    public virtual Response<T> Call<T>(string method, IMessage args)
    {
        var text = "";
        using var stop = new CancellationTokenSource(TimeoutMS);
        using var request = Request(method, MessageJson.Write(args));
        try
        {
            text = Send(request, stop.Token).GetAwaiter().GetResult();
            return Read<T>(text);
        }
        catch (Exception e)
        {
            latestEx = e;
            var answer = unpackException<T>(e);
            answer.Error += $" (json-resp: {text})";
            return answer;
        }
    }

    /// <summary>What is known of the invoker, but for its token.</summary>
    public virtual void DebugInfo(IDictionary<string, string> info)
    {
        info["Type"] = GetType().FullName;
        info["AppId"] = AppId;
        info["UserId"] = UserId;
        info["URL"] = URL;
        info["TimeoutMS"] = TimeoutMS.ToString();
        info["Handlers"] = handlers.Count.ToString();
        info["Frame"] = frame.ToString();
        info["Pending"] = Interlocked.Read(ref pending).ToString();
        info["LatestException"] = latestEx?.ToString() ?? "null";
    }

    protected Response<T> unpackException<T>(Exception ex)
    {
        var answer = new Response<T> { Code = 500, Error = ex.Message };
        if (ex is not RefusedCallException refused)
        {
            return answer;
        }

        answer.Code = refused.Status;
        try
        {
            if (MessageJson.Read<ResponseError>(refused.Message) is { } told)
            {
                // A failure never reads as success, not even when its body names no code.
                answer.Code = told.Code != 0 ? told.Code : refused.Status;
                answer.Error = told.Error;
            }
        }
        catch (JsonException e)
        {
            latestEx = e;
        }

        return answer;
    }

    private static HttpClient NewClient() =>
        new(new SocketsHttpHandler { UseProxy = false, MaxConnectionsPerServer = 200, PooledConnectionIdleTimeout = LongestIdle, ConnectCallback = Connect }) { Timeout = Timeout.InfiniteTimeSpan };

    private static async ValueTask<Stream> Connect(SocketsHttpConnectionContext call, CancellationToken stop)
    {
        var place = call.DnsEndPoint;
        var line = await Hosts.Connect(place.Host, place.Port, stop, reached.ContainsKey(place) ? null : longestFirstCall).ConfigureAwait(false);
        reached[place] = true;
        return new NetworkStream(line, true);
    }

    /// <summary>It changes nothing, however often it is asked.</summary>
    private static bool IsQuestion(HttpRequestMessage request) =>
        request.Method == HttpMethod.Get || (request.RequestUri.AbsolutePath.Split('.')[^1] is var name && (name.StartsWith("Get", StringComparison.Ordinal) || name.StartsWith("Search", StringComparison.Ordinal)));

    private static Response<T> Read<T>(string text) =>
        (text.Length == 0 ? null : MessageJson.Read<Response<T>>(text)) ?? new Response<T> { Code = 500, Error = "empty response" };

    private async Task<string> Send(HttpRequestMessage request, CancellationToken stop)
    {
        using var answer = await http.SendAsync(request, stop).ConfigureAwait(false);
        hasAnswered = true;
        var text = await answer.Content.ReadAsStringAsync(stop).ConfigureAwait(false);
        return answer.IsSuccessStatusCode ? text : throw new RefusedCallException((int)answer.StatusCode, text);
    }

    private HttpRequestMessage Request(string method, string body) =>
        Signed(new HttpRequestMessage(HttpMethod.Post, ApiURL(method)) { Content = new StringContent(body, Encoding.UTF8, "application/json") });

    private HttpRequestMessage Signed(HttpRequestMessage request)
    {
        request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", Token);
        return request;
    }

    private HttpRequest Begin(Func<HttpRequestMessage> create, Action<string> answered, Action<Exception> failed)
    {
        var request = create();
        var stop = new CancellationTokenSource(TimeoutMS);
        Interlocked.Increment(ref pending);
        _ = Ask();
        return new HttpRequest(request, stop.Cancel);

        async Task Ask()
        {
            var line = http;
            try
            {
                answered(await Send(request, stop.Token).ConfigureAwait(false));
            }
            catch (Exception) when (line != http && IsQuestion(request) && !stop.IsCancellationRequested)
            {
                request = create();
                await Ask().ConfigureAwait(false);
                return;
            }
            catch (Exception e)
            {
                latestEx = e;
                failed(e);
            }

            Interlocked.Decrement(ref pending);
        }
    }

    /// <summary>The server has answered with an error of HTTP; the message is its body.</summary>
    private sealed class RefusedCallException(int status, string body) : Exception(body)
    {
        public int Status { get; } = status;
    }
}
