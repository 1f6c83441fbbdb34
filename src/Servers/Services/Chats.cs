/*
 * Runs group conversations whose whole state lives in one kept Book: sessions by id, mutes by
 * user, and the last id given out. A call first finds its session through FindMine or FindOwn,
 * which also decide whether the caller may act, then changes it. Tell turns a change into a
 * numbered event, stores it in the session and pushes it to the members of that moment. Tell does
 * not save; whoever calls it must see to kept.Save afterwards, often by way of Done. Clients that
 * missed pushes read the stored events through Take and report how far they got.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>Conversations. All that happens in one is numbered, so that a member who was away can catch up.</summary>
internal sealed class Chats(Kept<Chats.Book> kept, PushBox pushes, TimeProvider clock)
{
    /// <summary>In which a player is the first member.</summary>
    private const int mostSessions = 20;
    /// <summary>
    /// Checked in Newcomers before anybody is added.
    /// </summary>
    private const int mostMembers = 100;
    /// <summary>
    /// Beyond this Tell drops the oldest events, so a member who missed more than 500 cannot get
    /// them all back.
    /// </summary>
    private const int mostEvents = 500;
    private const int longestHeading = 1000;

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    public void Register(ServiceTable table)
    {
        table.On<ChatService, GetSessionListArgs, GetSessionListReply>((caller, _) => new GetSessionListReply
        {
            List = [.. kept.Value.Sessions.Values.Where(session => session.Data.Members.Contains(caller.User)).Select(static session => session.Data)],
        });
        table.On<ChatService, GetSessionDataArgs, GetSessionDataReply>((caller, args) => new GetSessionDataReply { Session = FindMine(caller, args.Sessid).Data });
        table.On<ChatService, CreateSessionArgs, CreateSessionReply>(Create);
        // FindMine stands in front, so a player outside cannot let himself in; somebody inside, or
        // a server, has to name him.
        table.On<ChatService, JoinSessionArgs, JoinSessionReply>((caller, args) => Done<JoinSessionReply>(() => Join(caller, FindMine(caller, args.Sessid), args.Members)));
        table.On<ChatService, AddChatUsersArgs, AddChatUsersReply>((caller, args) => Done<AddChatUsersReply>(() => Join(caller, FindMine(caller, args.Sessid), args.Members)));
        table.On<ChatService, RenameSessionArgs, RenameSessionReply>((caller, args) => Done<RenameSessionReply>(() =>
        {
            var session = FindMine(caller, args.Sessid);
            session.Data.Name = Short(args.Name);
            Tell(session, caller, EventType.Rename, session.Data.Name);
        }));
        table.On<ChatService, LeaveSessionArgs, LeaveSessionReply>((caller, args) => Done<LeaveSessionReply>(() => Remove(FindMine(caller, args.Sessid), caller, caller.User, EventType.Leave)));
        table.On<ChatService, FireChatMemberArgs, FireChatMemberReply>((caller, args) => Done<FireChatMemberReply>(() => Remove(FindOwn(caller, args.Sessid), caller, args.Dstid, EventType.FireMember)));
        // The right is checked once, before the loop. Names that are not members pass through
        // Remove without an event.
        table.On<ChatService, RemoveChatUsersArgs, RemoveChatUsersReply>((caller, args) => Done<RemoveChatUsersReply>(() =>
        {
            var session = FindOwn(caller, args.Sessid);
            args.Members?.ForEach(member => Remove(session, caller, member, EventType.FireMember));
        }));
        // Ends the conversation at once and tells no event to its members.
        table.On<ChatService, DestroySessionArgs, DestroySessionReply>((caller, args) => Done<DestroySessionReply>(() => kept.Value.Sessions.Remove(FindOwn(caller, args.Sessid).Data.Sessid)));
        table.On<ChatService, PublishMsgArgs, PublishMsgReply>(Publish);
        table.On<ChatService, TakeEventsArgs, TakeEventsReply>(Take);
        table.On<ChatService, AckSessionVerArgs, AckSessionVerReply>((caller, args) =>
        {
            var read = FindMine(caller, args.Sessid).Read;
            // The mark never moves back: after 12 a late report of 9 leaves it at 12, and 12 is
            // what the reply says. Who has reported nothing yet starts from 0.
            read[caller.User] = Math.Max(read.GetValueOrDefault(caller.User), args.Version);
            kept.Save();
            return new AckSessionVerReply { Version = read[caller.User] };
        });
        table.On<ChatService, MuteUserArgs, MuteUserReply>((caller, args) => Done<MuteUserReply>(() =>
        {
            caller.MustBeServer();
            // The muted one is caller.User, on the word of a server. A second mute replaces the
            // first, so it can shorten the time as well as lengthen it.
            kept.Value.Muted[caller.User] = new BanInfo { ExpireTime = Now + args.Duration, Message = args.Message };
        }));
        table.On<ChatService, UnmuteUserArgs, UnmuteUserReply>((caller, _) => Done<UnmuteUserReply>(() =>
        {
            caller.MustBeServer();
            kept.Value.Muted.Remove(caller.User);
        }));
        table.On<ChatService, QueryMuteUserArgs, QueryMuteUserReply>((caller, _) => new QueryMuteUserReply { Info = MuteOf(caller.User) });
        table.On<ChatService, RemoveUserChatArgs, RemoveUserChatReply>((caller, _) =>
        {
            // Made into a list before anything is removed: Remove changes the very members and
            // sessions the query reads, and the count is needed afterwards, when the query would
            // find none.
            var mine = kept.Value.Sessions.Values.Where(session => session.Data.Members.Contains(caller.User)).ToList();
            mine.ForEach(session => Remove(session, caller, caller.User, EventType.Leave));
            kept.Save();
            return new RemoveUserChatReply { Removed = mine.Count };
        });
    }

    /// <summary>
    /// Null stays null; a text of 1200 characters keeps its first 1000.
    /// </summary>
    private static string Short(string text) => text?[..Math.Min(text.Length, longestHeading)];

    /// <summary>
    /// Saves after the change has run through. When the change throws, the exception goes on to the
    /// caller and neither the save nor the reply happens.
    /// </summary>
    private T Done<T>(Action change) where T : new()
    {
        change();
        kept.Save();
        return new T();
    }

    private CreateSessionReply Create(Caller caller, CreateSessionArgs args)
    {
        // Counts the sessions where the caller stands first. He may be in more that others lead,
        // and when a leader leaves, the session counts for the next member. Servers are not
        // limited.
        if (!caller.IsServer && kept.Value.Sessions.Values.Count(session => session.Data.Members[0] == caller.User) >= mostSessions)
        {
            throw new ServiceException(ErrChat.SessionFully);
        }

        List<string> members = [caller.User];
        // Called for its exception alone: too many members must be refused before an id is used up
        // and a session stored.
        Newcomers(members, args.Members);
        // Raised and not lowered when a session ends, so an old id does not come to mean a new
        // conversation.
        var id = ++kept.Value.LastId;
        var session = kept.Value.Sessions[id] = new Session { Data = new SessionData { Sessid = id, Name = Short(args.Name), Metadata = Short(args.Metadata), Members = members } };
        Tell(session, caller, EventType.Create, session.Data.Name);
        // The session starts with its creator alone and the others follow one by one, so the
        // Create event comes before their Join events.
        Join(caller, session, args.Members);
        kept.Save();
        return new CreateSessionReply { Sessid = id, Data = session.Data };
    }

    /// <exception cref="ServiceException">There is not room for all of them.</exception>
    private static string[] Newcomers(List<string> members, List<string> users)
    {
        // Null, empty and overlong names are dropped in silence. Except also removes repeated
        // names and present members. The array is needed because Join adds to the same member list
        // while it loops over the result.
        var found = (users ?? []).Where(static user => user is { Length: > 0 and <= Limits.LongestName }).Except(members).ToArray();
        // All or none: with 98 members, two newcomers fit, while three make 101 and none of them
        // is added.
        return members.Count + found.Length <= mostMembers ? found : throw new ServiceException(ErrChat.SessionFully);
    }

    private void Join(Caller caller, Session session, List<string> users)
    {
        foreach (var user in Newcomers(session.Data.Members, users))
        {
            // Added before Tell, so that the newcomer is among those who get the event.
            session.Data.Members.Add(user);
            Tell(session, caller, EventType.Join, null, user);
        }
    }

    /// <summary>The one who goes still hears of it; a conversation without members ends.</summary>
    private void Remove(Session session, Caller caller, string user, EventType how)
    {
        if (session.Data.Members.Contains(user))
        {
            Tell(session, caller, how, null, user);
            // Order is kept, so when the first member goes, the second becomes the one FindOwn
            // obeys.
            session.Data.Members.Remove(user);
        }

        // Keeps the rule that a stored session has at least one member, on which the reads of
        // Members[0] rely.
        if (session.Data.Members.Count == 0)
        {
            kept.Value.Sessions.Remove(session.Data.Sessid);
        }
    }

    private PublishMsgReply Publish(Caller caller, PublishMsgArgs args)
    {
        var session = FindMine(caller, args.Sessid);
        if (MuteOf(caller.User) is { } ban)
        {
            // A mute is answered with an ordinary reply that carries its end and reason, not with
            // an exception.
            return new PublishMsgReply { BanInfo = ban };
        }

        if (args.Data is not { Length: > 0 })
        {
            throw new ServiceException(400, "nothing to say");
        }

        Tell(session, caller, EventType.Publish, args.Data);
        kept.Save();
        return new PublishMsgReply();
    }

    /// <summary>Forward come the events after the version, else those before it, the latest first; version 0 means from the end.</summary>
    private TakeEventsReply Take(Caller caller, TakeEventsArgs args)
    {
        var events = FindMine(caller, args.Sessid).Events;
        var found = args.Forward
            ? events.Where(one => one.Version > args.Version)
            : events.Where(one => args.Version == 0 || one.Version < args.Version).Reverse();
        // Total counts all that matched, before the cut. With events 1 to 300, version 250 and 20
        // asked for backwards, the events are 249 down to 230 and Total is 249. A number of 0
        // still gives one event, and 500 gives 100.
        var all = found.ToList();
        return new TakeEventsReply { Total = all.Count, Events = [.. all.Take(Math.Clamp(args.Num, 1, 100))] };
    }

    /// <summary>
    /// Events are appended, so the list stays in rising order of version, which Take relies on.
    /// </summary>
    private void Tell(Session session, Caller caller, EventType type, string data, string about = null)
    {
        var told = new SessionEvent { Userid = caller.User, Sessid = session.Data.Sessid, Version = ++session.Data.Version, Time = Now, Type = type, Data = data, Dstid = about, Metadata = session.Data.Metadata };
        session.Events.Add(told);
        // Text counts too: data and metadata of all kept events together may not exceed
        // Limits.MostKept characters, so long messages can push out old ones well before 500.
        // Versions are not renumbered; the first kept one may be far above 1.
        while (session.Events.Count > mostEvents || session.Events.Sum(static old => (old.Data?.Length ?? 0) + (old.Metadata?.Length ?? 0)) > Limits.MostKept)
        {
            session.Events.RemoveAt(0);
        }

        pushes.Send(session.Data.Members, new OnSessionEvent
        {
            Userid = told.Userid,
            Sessid = told.Sessid,
            Version = told.Version,
            Time = told.Time,
            Type = told.Type,
            Data = told.Data,
            Dstid = told.Dstid,
            Metadata = told.Metadata,
        });
    }

    /// <summary>
    /// A mute ends at its very second: 60 seconds given at 1000 hold through 1059. One that has run
    /// out stays in the book but reads as null.
    /// </summary>
    private BanInfo MuteOf(string user) => kept.Value.Muted.GetValueOrDefault(user) is { } ban && ban.ExpireTime > Now ? ban : null;

    private Session FindMine(Caller caller, long id)
    {
        var session = kept.Value.Sessions.GetValueOrDefault(id) ?? throw new ServiceException(ErrChat.SessionNotFound);
        // An unknown id and a session the caller is not in give different errors. Servers may act
        // in all sessions.
        return caller.IsServer || session.Data.Members.Contains(caller.User) ? session : throw new ServiceException(ErrChat.NotInSession);
    }

    /// <summary>The first member rules over the others.</summary>
    private Session FindOwn(Caller caller, long id)
    {
        var session = FindMine(caller, id);
        return caller.IsServer || session.Data.Members[0] == caller.User ? session : throw new ServiceException(403, "only the first member may do this");
    }

    internal sealed class Book
    {
        public long LastId { get; set; }

        public Dictionary<long, Session> Sessions { get; set; } = [];

        public Dictionary<string, BanInfo> Muted { get; set; } = [];
    }

    internal sealed class Session
    {
        public SessionData Data { get; set; }

        public List<SessionEvent> Events { get; set; } = [];

        /// <summary>How far each member has read.</summary>
        public Dictionary<string, long> Read { get; set; } = [];
    }
}
