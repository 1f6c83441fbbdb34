/*
 * Keeps in memory who listens to which channel and hands messages to those listeners through
 * PushBox. Register ties calls of three services to two separate tables, one keyed by text and one
 * by number. Joining and leaving change a table; sending reads the members from it, has MustBeIn
 * decide whether the caller may speak, and passes the members on.
 */
using System.Collections.Generic;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Who has joined which channel. They last as long as the program.</summary>
internal sealed class Channels<T>
{
    /// <summary>
    /// Counted for one user within one table, so a user can hold 50 named and 50 numbered channels
    /// side by side.
    /// </summary>
    private const int mostChannels = 50;

    /// <summary>
    /// A channel has an entry only while somebody is in it: Join makes the entry and Leave drops it
    /// with the last member.
    /// </summary>
    private readonly Dictionary<T, HashSet<string>> members = [];

    /// <summary>
    /// For an unknown channel this gives an empty collection that is not stored, so asking about a
    /// channel does not create it.
    /// </summary>
    public IReadOnlyCollection<string> MembersOf(T channel) => members.GetValueOrDefault(channel, []);

    /// <summary>
    /// Found by going through all the channels, since nothing is indexed by user. Join pays for
    /// this search too, when a newcomer passes the room check.
    /// </summary>
    public List<T> Of(string user) => [.. members.Where(entry => entry.Value.Contains(user)).Select(static entry => entry.Key)];

    /// <param name="room">How many fit into the channel; 0 for any number.</param>
    public bool Join(string user, T channel, int room = 0)
    {
        var joined = MembersOf(channel);
        // Limits bind newcomers alone. With room 3 and three members inside, a fourth gets false,
        // while one of the three who joins again gets true.
        if (!joined.Contains(user) && ((room > 0 && joined.Count >= room) || Of(user).Count >= mostChannels))
        {
            return false;
        }

        // Comes after the refusal, so that a refused join leaves no empty channel behind.
        members.TryAdd(channel, []);
        members[channel].Add(user);
        return true;
    }

    public void Leave(string user, T channel)
    {
        if (members.TryGetValue(channel, out var joined) && joined.Remove(user) && joined.Count == 0)
        {
            members.Remove(channel);
        }
    }
}

/// <summary>Channels, by name for pushes and by number for broadcasts. Only who is in one sends to it.</summary>
internal sealed class ChannelRules(PushBox pushes)
{
    private readonly Channels<string> named = new();
    private readonly Channels<int> numbered = new();

    public void Register(ServiceTable table)
    {
        table.On<CometService, GetEndpointArgs, GetEndpointReply>((caller, _) => new GetEndpointReply { Endpoint = $"ws://{caller.Host}{ServiceServer.PushStream}" });
        // The filter itself does the joining. The reply lists the names that let the caller in,
        // those he was already in among them, and leaves out the full ones.
        table.On<CometService, JoinChannelsArgs, JoinChannelsReply>((caller, args) => new JoinChannelsReply
        {
            Channels = [.. (args.Channels ?? []).Where(channel => named.Join(caller.User, channel, args.PerChannelNum))],
        });
        table.On<CometService, LeaveChannelsArgs, LeaveChannelsReply>((caller, args) =>
        {
            args.Channels?.ForEach(channel => named.Leave(caller.User, channel));
            return new LeaveChannelsReply();
        });
        table.On<CometService, GetChannelsArgs, GetChannelsReply>((caller, _) => new GetChannelsReply { Channels = named.Of(caller.User) });
        // Answers in the order asked; a channel nobody is in counts 0 and 0.
        table.On<CometService, StatChannelsArgs, StatChannelsReply>((_, args) => new StatChannelsReply
        {
            Stats = (args.Channels ?? []).ConvertAll(channel => new ChannelStat { Channel = channel, Num = named.MembersOf(channel).Count, OnlineNum = named.MembersOf(channel).Count(pushes.IsOnline) }),
        });
        table.On<PusherService, AddPushArgs, AddPushReply>(AddPush);
        table.On<PusherService, GetPushArgs, GetPushReply>((caller, args) => new GetPushReply { Msgs = pushes.Newer(caller.User, args.Version) });

        // No room is passed, so the limit on channels per user is the one thing that can refuse
        // here.
        table.On<BroadcastService, JoinChannelArgs, JoinChannelReply>((caller, args) =>
            numbered.Join(caller.User, args.Channel) ? new JoinChannelReply() : throw new ServiceException(403, "too many channels"));
        table.On<BroadcastService, LeaveChannelArgs, LeaveChannelReply>((caller, args) =>
        {
            numbered.Leave(caller.User, args.Channel);
            return new LeaveChannelReply();
        });
        table.On<BroadcastService, GetChannelArgs, GetChannelReply>((caller, _) => new GetChannelReply { Channels = numbered.Of(caller.User) });
        table.On<BroadcastService, SendChannelArgs, SendChannelReply>((caller, args) =>
        {
            MustBeIn(caller, numbered.MembersOf(args.Channel));
            pushes.Send(numbered.MembersOf(args.Channel), new OnBroadcastEvent { Channel = args.Channel, Data = args.Data });
            return new SendChannelReply();
        });
    }

    /// <summary>A player's own id is a channel too, where only he himself and servers post.</summary>
    private AddPushReply AddPush(Caller caller, AddPushArgs args)
    {
        // A dictionary throws on a null key, hence the empty text in its place.
        var receivers = named.MembersOf(args.Channel ?? "");
        if (receivers.Count == 0 && (caller.IsServer || args.Channel == caller.User))
        {
            // Nobody has joined under this name, so it is taken as a user's id and the push goes
            // to that one user.
            receivers = [args.Channel];
        }
        else
        {
            MustBeIn(caller, receivers);
            if (!caller.IsServer && ServiceTypes.Pushes.ContainsKey(args.Type ?? ""))
            {
                throw new ServiceException(403, "only the services send these");
            }
        }

        pushes.Send(receivers, args.Type, args.Value);
        return new AddPushReply();
    }

    /// <summary>
    /// Servers pass without being members. For a player an empty channel refuses as well, since he
    /// is not in it.
    /// </summary>
    private static void MustBeIn(Caller caller, IReadOnlyCollection<string> members)
    {
        if (!caller.IsServer && !members.Contains(caller.User))
        {
            throw new ServiceException(403, "not in this channel");
        }
    }
}
