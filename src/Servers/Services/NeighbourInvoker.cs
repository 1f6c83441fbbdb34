using System.Text.Json;
using pbs;
using wend_core;

namespace Gravenmoor.Servers;

/// <summary>How the servers next door ask the services: by the same calls as the game, without a network between them.</summary>
public sealed class NeighbourInvoker : IHttpServiceInvoker
{
    private readonly PlatformServices services;

    public NeighbourInvoker(PlatformServices services)
    {
        this.services = services;
        AppId = ServiceKey.AppId;
    }

    /// <summary>With it a player's game asks the services itself.</summary>
    public string IssueToken(string user) => services.Key.Issue(user);

    public override Response<T> Call<T>(string method, IMessage args)
    {
        var body = MessageJson.Write(args);
        using var read = JsonDocument.Parse(body);
        var user = read.RootElement.TryGetProperty("userid", out var named) ? named.GetString() : null;
        return JsonSerializer.Deserialize<Response<T>>(services.Answer(method, new Caller(user, true), body), MessageJson.Options);
    }
}
