/*
 * Builds the services over one record store and answers their calls by name. The constructor
 * creates each service after those it depends on, and each registers its handlers in the shared
 * table that Answer looks in. Answer, PictureOf, the news of who is online and the timer's look at
 * the lobbies hold the same lock, so they never run at the same time. Shelves made here hook
 * themselves to ended and failed, which clear up after a call.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using pbs;

namespace Gravenmoor.Servers;

/// <summary>The platform services without their network: friends, lobbies and whatever else players share. One call at a time.</summary>
public sealed class PlatformServices : IDisposable
{
    /// <summary>How often it is looked who has gone.</summary>
    private static readonly TimeSpan round = TimeSpan.FromSeconds(5);

    private readonly ServiceTable table = new();
    private readonly AnswerJson answers = new();
    private readonly Lock oneAtATime = new();
    private readonly Avatars avatars;
    private readonly Timer rounds;

    /// <summary>After each call, what it has read is forgotten, but for long records.</summary>
    private Action ended;

    /// <summary>After one that was refused, with all that it has changed before.</summary>
    private Action failed;

    /// <param name="folder">Where lists of words may stand.</param>
    /// <param name="battles">Where lobbies have their battles; none for servers on which nobody fights.</param>
    public PlatformServices(RecordStore records, string folder, TimeProvider clock = null, BattleServer battles = null, ClosedPlayers closed = null)
    {
        clock ??= TimeProvider.System;
        Key = new ServiceKey(records, closed);
        Pushes = new PushBox(Key, clock);
        var ids = new Ids(Key, clock);
        ids.Register(table);
        new ChannelRules(Pushes).Register(table);
        var attribs = new Attribs(Shelf<BaseAttrib>("attribs", static attrib => attrib.Name, Attribs.MostBytes), Pushes, clock);
        attribs.Register(table);
        var lobbies = new Lobbies(Keep<Dictionary<string, BlockUser>>("blocked"), Pushes, battles, clock);
        lobbies.Register(table);
        var friends = new Friends(Shelf<FriendPage>("friends"), attribs, Pushes, lobbies, clock);
        friends.Register(table);
        new Mails(Shelf<List<MailData>>("mails"), ids, Pushes, clock).Register(table);
        new Chats(Keep<Chats.Book>("chats"), Pushes, clock).Register(table);
        new Clubs(Keep<ClubBook>("clubs"), attribs, Pushes, clock).Register(table);
        new Rankings(Keep<Rankings.Book>("rankings"), attribs, clock).Register(table);
        new Moments(Keep<Dictionary<string, Moments.Wall>>("moments"), friends, ids, clock).Register(table);
        new RedPackets(Keep<Dictionary<long, RedPackets.Packet>>("packets"), attribs, ids, clock).Register(table);
        new KeyValues(Shelf<Dictionary<string, string>>("values")).Register(table);
        new WordFilters(folder).Register(table);
        avatars = new Avatars(Shelf<AvatarResult>("avatars"), Shelf<Avatars.Picture>("pictures"), clock);
        avatars.Register(table);

        // PushBox raises this after leaving its own lock, so that one is not held while waiting
        // for this one.
        Pushes.OnlineChanged += (user, online) =>
        {
            lock (oneAtATime)
            {
                friends.TellOnline(user, online);
                // This runs outside Answer, so it has to end its own reading.
                ended();
            }
        };
        // Started last, because its rounds use the lobbies. A player silent for over two minutes
        // loses his poll at the next round, so after about 2:05 at the latest.
        rounds = new Timer(_ =>
        {
            // Needs only the lock of PushBox, so it stays outside this one and does not hold up
            // calls.
            Pushes.DropPolls();
            lock (oneAtATime)
            {
                lobbies.DropLost();
            }
        }, null, round, round);

        // Unlike a shelf, this is not hooked to ended or failed, so a refused call does not
        // release it here.
        Kept<T> Keep<T>(string name) where T : class, new() => new(records, name);

        // Each shelf adds its own clearing up to both actions. They are null until the first shelf
        // is made, and are called without a check, so at least one shelf must exist.
        Shelf<T> Shelf<T>(string name, Func<T, string> nameOf = null, int mostBytes = Limits.LongestRecord) where T : class, new()
        {
            var shelf = new Shelf<T>(records, name, nameOf, mostBytes);
            ended += shelf.KeepLong;
            failed += shelf.Release;
            return shelf;
        }
    }

    public ServiceKey Key { get; }

    public PushBox Pushes { get; }

    /// <returns>The reply's envelope, in JSON.</returns>
    public byte[] Answer(string call, Caller caller, string body)
    {
        lock (oneAtATime)
        {
            try
            {
                var answer = table.Answer(call, caller, body);
                // A handler may refuse by returning an error as well as by throwing; both must
                // release the shelves.
                if (answer is ResponseError)
                {
                    failed();
                }

                // Written under the lock and before ended runs, while the records that the answer
                // may refer to are still held.
                return answers.Write(answer);
            }
            catch (ServiceException e)
            {
                failed();
                return answers.Write(new ResponseError { Code = e.Code, Error = e.Message });
            }
            catch
            {
                // Unexpected errors release the shelves too, but go on to the caller instead of
                // becoming a reply.
                failed();
                throw;
            }
            finally
            {
                // Runs after failed on each refused path, so changes are released before the
                // shelves sort out what to keep.
                ended();
            }
        }
    }

    /// <returns>Null when the player shows none.</returns>
    public byte[] PictureOf(string user)
    {
        lock (oneAtATime)
        {
            try
            {
                return avatars.PictureOf(user);
            }
            finally
            {
                ended();
            }
        }
    }

    public void Dispose()
    {
        // The timer goes first, so that no new round is started once the pushes end.
        rounds.Dispose();
        Pushes.Dispose();
    }
}
