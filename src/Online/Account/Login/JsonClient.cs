using System;
using System.Collections.Concurrent;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using MarlowNet;
using wend_core;

namespace Brindlex;

/// <summary>Asks web servers in JSON. What the network or the server refuses throws <see cref="HttpRequestException"/>, an answer that is none <see cref="JsonException"/>.</summary>
public static class JsonClient
{
    private const string contentType = "application/json;charset=utf-8";

    /// <summary>Where packets vanish nothing else ends the wait.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    /// <summary>Hosts with their ports.</summary>
    private static readonly ConcurrentDictionary<string, bool> reached = [];

    /// <summary>Passes the system's proxy by: that leads into the web, and finds neither this computer nor one in the house.</summary>
    private static readonly HttpClient http = new(new SocketsHttpHandler { UseProxy = false, PooledConnectionIdleTimeout = IHttpServiceInvoker.LongestIdle, ConnectCallback = Hosts.Connect }) { Timeout = patience };

    /// <summary>Somebody there has answered since the game began, whatever he said.</summary>
    public static bool HasReached(string url) => Uri.TryCreate(url, UriKind.Absolute, out var there) && reached.ContainsKey(there.Authority);

    /// <param name="token">Of the platform services, for who is asked about it.</param>
    public static async Task<T> Post<T>(string url, object body, CancellationToken stop = default, string token = null)
    {
        using var content = new StringContent(JsonSerializer.Serialize(body, body.GetType(), GameServerConfig.Json), Encoding.UTF8);
        content.Headers.Remove("Content-Type");
        content.Headers.TryAddWithoutValidation("Content-Type", contentType);
        return Read<T>(await Send(HttpMethod.Post, url, content, stop, token));
    }

    public static async Task<T> Get<T>(string url, CancellationToken stop = default) => Read<T>(await GetText(url, stop));

    public static Task<string> GetText(string url, CancellationToken stop = default) => Send(HttpMethod.Get, url, null, stop);

    public static T Read<T>(string text) => JsonSerializer.Deserialize<T>(text, GameServerConfig.Json);

    private static async Task<string> Send(HttpMethod method, string url, HttpContent content, CancellationToken stop, string token = null)
    {
        try
        {
            using var request = new HttpRequestMessage(method, url) { Content = content };
            request.Headers.Authorization = token == null ? null : new AuthenticationHeaderValue("Bearer", token);
            using var answer = await http.SendAsync(request, stop);
            reached[request.RequestUri.Authority] = true;
            answer.EnsureSuccessStatusCode();
            return await answer.Content.ReadAsStringAsync(stop);
        }
        catch (OperationCanceledException e) when (!stop.IsCancellationRequested)
        {
            throw new HttpRequestException("Request timeout", e);
        }
        catch (Exception e) when (e is UriFormatException or InvalidOperationException or NotSupportedException)
        {
            throw new HttpRequestException(e.Message, e);
        }
    }
}
