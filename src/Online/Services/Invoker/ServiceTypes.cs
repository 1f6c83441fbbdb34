/*
 * Maps names to makers of services and to readers of pushed records, through two tables that are
 * filled once. A caller looks up a service by its class name and hands the found function an
 * invoker; for a push it looks up the record's name and hands over the JSON text, which
 * MessageJson.Read turns into the record. The keys come from nameof and match by exact case, so
 * renaming a class also changes the name it is found by. A new service or pushed record is found
 * here only once it has its own entry.
 */
using System;
using System.Collections.Generic;
using wend_core;

namespace pbs;

/// <summary>Everything that comes or is asked for by its name. Nothing else can be made by one.</summary>
public static class ServiceTypes
{
    /// <summary>
    /// A lookup gives a function, not a service: calling it makes a new instance bound to the
    /// invoker passed in, so whoever wants to share one has to keep it.
    /// </summary>
    public static IReadOnlyDictionary<string, Func<IHttpServiceInvoker, IService>> Services { get; } = new Dictionary<string, Func<IHttpServiceInvoker, IService>>
    {
        [nameof(AttribService)] = static invoker => new AttribService(invoker),
        [nameof(AvatarService)] = static invoker => new AvatarService(invoker),
        [nameof(BroadcastService)] = static invoker => new BroadcastService(invoker),
        [nameof(ChatService)] = static invoker => new ChatService(invoker),
        [nameof(ClubService)] = static invoker => new ClubService(invoker),
        [nameof(CometService)] = static invoker => new CometService(invoker),
        [nameof(FriendService)] = static invoker => new FriendService(invoker),
        [nameof(KVStoreService)] = static invoker => new KVStoreService(invoker),
        [nameof(MailService)] = static invoker => new MailService(invoker),
        [nameof(MatchmakerService)] = static invoker => new MatchmakerService(invoker),
        [nameof(MomentsService)] = static invoker => new MomentsService(invoker),
        [nameof(NSAuthService)] = static invoker => new NSAuthService(invoker),
        [nameof(PusherService)] = static invoker => new PusherService(invoker),
        [nameof(RankingService)] = static invoker => new RankingService(invoker),
        [nameof(RedPacketService)] = static invoker => new RedPacketService(invoker),
        [nameof(SnowflakeService)] = static invoker => new SnowflakeService(invoker),
        [nameof(WordFilterService)] = static invoker => new WordFilterService(invoker),
    };

    /// <summary>Readers of the records that servers push.</summary>
    public static IReadOnlyDictionary<string, Func<string, IMessage>> Pushes { get; } = new Dictionary<string, Func<string, IMessage>>
    {
        [nameof(HeartbeatEvent)] = MessageJson.Read<HeartbeatEvent>,
        [nameof(RenewTokenEvent)] = MessageJson.Read<RenewTokenEvent>,
        [nameof(OnBroadcastEvent)] = MessageJson.Read<OnBroadcastEvent>,
        [nameof(OnClubEvent)] = MessageJson.Read<OnClubEvent>,
        [nameof(OnFriendEvent)] = MessageJson.Read<OnFriendEvent>,
        [nameof(OnLobbyEvent)] = MessageJson.Read<OnLobbyEvent>,
        [nameof(OnMailEvent)] = MessageJson.Read<OnMailEvent>,
        [nameof(OnSessionEvent)] = MessageJson.Read<OnSessionEvent>,
    };
}
