using System;
using System.IO;
using System.Text.Json;
using System.Threading;
using pbs;
using wend_core;

namespace Gravenmoor.Servers;

/// <summary>The platform services without their network: friends, lobbies and whatever else players share. One call at a time.</summary>
public sealed class PlatformServices : IDisposable
{
    private const int secondsBetweenRounds = 5;

    private readonly ServiceTable table = new();
    private readonly Lock oneAtATime = new();
    private readonly Timer rounds;

    /// <param name="folder">For what outlasts the program.</param>
    public PlatformServices(string folder, TimeProvider clock = null)
    {
        clock ??= TimeProvider.System;
        Key = new ServiceKey(folder);
        Pushes = new PushBox(Key, clock);
        var lobbies = new Lobbies(Pushes, clock);
        lobbies.Register(table);
        var friends = new Friends(new StateFile<FriendBook>(Path.Combine(folder, "friends.json")), Pushes, clock);
        friends.Register(table);
        new Mails(new StateFile<Mails.Boxes>(Path.Combine(folder, "mails.json")), Pushes, clock).Register(table);
        Pushes.OnlineChanged += (user, online) =>
        {
            lock (oneAtATime)
            {
                friends.TellOnline(user, online);
            }
        };
        rounds = new Timer(_ =>
        {
            lock (oneAtATime)
            {
                lobbies.DropLost();
            }
        }, null, TimeSpan.FromSeconds(secondsBetweenRounds), TimeSpan.FromSeconds(secondsBetweenRounds));
    }

    public ServiceKey Key { get; }

    public PushBox Pushes { get; }

    /// <returns>The reply's envelope, in JSON.</returns>
    public string Answer(string call, Caller caller, string body)
    {
        lock (oneAtATime)
        {
            return MessageJson.Write(table.Answer(call, caller, body));
        }
    }

    public void Dispose() => rounds.Dispose();
}

/// <summary>How the servers next door ask the services: by the same calls as the game, without a network between them.</summary>
public sealed class NeighbourInvoker : IHttpServiceInvoker
{
    private readonly PlatformServices services;

    public NeighbourInvoker(PlatformServices services)
    {
        this.services = services;
        AppId = ServiceKey.AppId;
    }

    public override Response<T> Call<T>(string method, IMessage args)
    {
        var body = MessageJson.Write(args);
        using var read = JsonDocument.Parse(body);
        var user = read.RootElement.TryGetProperty("userid", out var named) ? named.GetString() : null;
        return MessageJson.Read<Response<T>>(services.Answer(method, new Caller(user, true), body));
    }
}
