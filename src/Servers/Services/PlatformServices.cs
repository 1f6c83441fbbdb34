using System;
using System.Collections.Generic;
using System.IO;
using System.Threading;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>The platform services without their network: friends, lobbies and whatever else players share. One call at a time.</summary>
public sealed class PlatformServices : IDisposable
{
    /// <summary>How often it is looked who has gone.</summary>
    private static readonly TimeSpan round = TimeSpan.FromSeconds(5);

    private readonly ServiceTable table = new();
    private readonly Lock oneAtATime = new();
    private readonly Avatars avatars;
    private readonly Timer rounds;

    /// <param name="folder">For what outlasts the program.</param>
    public PlatformServices(string folder, TimeProvider clock = null)
    {
        clock ??= TimeProvider.System;
        Key = new ServiceKey(folder);
        Pushes = new PushBox(Key, clock);
        var ids = new Ids(Key, clock);
        ids.Register(table);
        new ChannelRules(Pushes).Register(table);
        var attribs = new Attribs(Open<Dictionary<string, BaseAttrib>>("attribs"), Pushes, clock);
        attribs.Register(table);
        var friends = new Friends(Open<FriendBook>("friends"), attribs, Pushes, clock);
        friends.Register(table);
        var lobbies = new Lobbies(Open<Dictionary<string, BlockUser>>("blocked"), Pushes, clock);
        lobbies.Register(table);
        new Mails(Open<Mails.Boxes>("mails"), Pushes, clock).Register(table);
        new Chats(Open<Chats.Book>("chats"), Pushes, clock).Register(table);
        new Clubs(Open<ClubBook>("clubs"), attribs, Pushes, clock).Register(table);
        new Rankings(Open<Rankings.Book>("rankings"), attribs, clock).Register(table);
        new Moments(Open<Dictionary<string, Moments.Wall>>("moments"), friends, ids, clock).Register(table);
        new RedPackets(Open<Dictionary<long, RedPackets.Packet>>("packets"), attribs, ids, clock).Register(table);
        new KeyValues(Open<Dictionary<string, Dictionary<string, string>>>("values")).Register(table);
        new WordFilters(folder).Register(table);
        avatars = new Avatars(Open<Dictionary<string, AvatarResult>>("avatars"), clock);
        avatars.Register(table);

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
        }, null, round, round);

        StateFile<T> Open<T>(string name) where T : new() => new(Path.Combine(folder, name + ".json"));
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

    /// <returns>Null when the player shows none.</returns>
    public byte[] PictureOf(string user)
    {
        lock (oneAtATime)
        {
            return avatars.PictureOf(user);
        }
    }

    public void Dispose()
    {
        rounds.Dispose();
        Pushes.Dispose();
    }
}
