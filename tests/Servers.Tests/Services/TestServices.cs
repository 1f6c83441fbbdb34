/*
 * Starts the whole set of services on this computer and hands out games, each signed in as one
 * player. Start builds the record store, the platform services, the account server and the
 * listening server in that order, and Stop takes them down from the listener inwards. The folder
 * and the battle server outlive a Restart, so a test can see what was really written to files. A
 * Game sends its calls through CallAsync, where one Mishap can be planted, and hears answers and
 * pushes while Until updates it.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Threading;
using System.Threading.Tasks;
using Gravenmoor.Servers;
using pbs;
using wend_core;
using Xunit;

namespace Gravenmoor.Tests;

/// <summary>The platform services on a port, and games that talk to them over the network of this computer.</summary>
internal sealed class TestServices : IDisposable
{
    private readonly List<Game> games = [];
    private readonly TimeProvider clock;
    private RecordStore records;
    private PlatformServices services;
    private ServiceServer server;

    public TestServices(TimeProvider clock = null)
    {
        this.clock = clock;
        Start();
    }

    /// <summary>
    /// Made before the constructor body runs, because Start needs it there.
    /// </summary>
    public string Folder { get; } = Directory.CreateTempSubdirectory("services").FullName;

    public PlatformServices Services => services;

    public AccountServer Accounts { get; private set; }

    /// <summary>
    /// Port 0 lets the system choose a free one, so tests can run side by side.
    /// </summary>
    public BattleServer Battles { get; } = new(IPAddress.Loopback, 0);

    /// <summary>
    /// Read it again after Restart: a Game keeps the address it was made with until its URL is set.
    /// </summary>
    public string Address => server.Address;

    /// <summary>New services, which know no more than their files.</summary>
    public void Restart()
    {
        Stop();
        Start();
    }

    /// <param name="listens">Keeps a push stream open.</param>
    public Game Join(string user, bool listens = true)
    {
        // The token is issued by the running services' own key, so no login is needed.
        var game = new Game(Address, user, services.Key.Issue(user));
        games.Add(game);
        if (listens)
        {
            game.Pushes.Start();
            // Without this wait, a push sent right after Join could come before the stream is open
            // and be missed.
            game.Until(() => services.Pushes.IsOnline(user));
        }

        return game;
    }

    public void Dispose()
    {
        // Streams close before the server they hang on, and the folder goes last, when the record
        // store has let go of its files.
        games.ForEach(static game => game.Pushes.Stop());
        Stop();
        Battles.Dispose();
        Directory.Delete(Folder, true);
    }

    private void Start()
    {
        records = new RecordStore(Folder);
        services = new PlatformServices(records, Folder, clock, Battles, closed: new ClosedPlayers(Path.Combine(Folder, "closed.txt")));
        Accounts = new AccountServer(new AccountStore(records), GameRules.All(), services);
        server = new ServiceServer(Accounts);
    }

    private void Stop()
    {
        server.Dispose();
        services.Dispose();
        records.Dispose();
    }

    /// <summary>One player's side.</summary>
    internal sealed class Game : DefaultHttpServiceInvoker
    {
        public Game(string address, string user, string token)
        {
            (URL, AppId, UserId, Token) = (address, ServiceKey.AppId, user, token);
            Pushes = new WSCometServiceWrapper(this);
        }

        public WSCometServiceWrapper Pushes { get; }

        /// <summary>What happens to the next call of this name; one that writes into a lobby has its target behind its name.</summary>
        public (string Call, Mishap What) Trouble { get; set; }

        /// <summary>Done just before its answer is heard.</summary>
        public Action Meanwhile { get; set; }

        /// <summary>
        /// Compares the end of the method name, so a short name is enough. A write into a lobby is
        /// matched with its target: "SetMetadata.Lobby" meets a method ending in SetMetadata with
        /// target Lobby, but plain "SetMetadata" does not.
        /// </summary>
        public override HttpRequest CallAsync<T>(string method, IMessage args, Action<Response<T>> cb)
        {
            var (call, mishap) = Trouble;
            if (call == null || !(args is SetMetadataArgs written ? $"{method}.{written.Target}" : method).EndsWith(call, StringComparison.Ordinal))
            {
                return base.CallAsync(method, args, cb);
            }

            // Cleared before anything is sent, so one mishap strikes one call and a retry goes
            // through.
            Trouble = default;
            var lost = new Response<T> { Code = 500, Error = "lost" };
            switch (mishap)
            {
                case Mishap.LateCall:
                    // The call reaches the server 300 milliseconds late, and its answer is heard
                    // as usual.
                    _ = Task.Delay(300).ContinueWith(_ => base.CallAsync(method, args, cb), TaskScheduler.Default);
                    return null;
                case Mishap.LostCall:
                    Invoke(() => cb(lost));
                    return null;
                case Mishap.GivenUpCall:
                    Invoke(() => cb(lost));
                    // The caller has already been told of the failure. The server still carries
                    // out the call, and its real answer is dropped.
                    _ = Task.Delay(300).ContinueWith(_ => base.CallAsync<T>(method, args, static _ => { }), TaskScheduler.Default);
                    return null;
                case Mishap.LostAnswer:
                    // The server has done the work, but the caller hears 500, so a retry meets a
                    // changed state.
                    return base.CallAsync<T>(method, args, _ => cb(lost));
                // PressesAgain, TurnsBack, StreamBreaks and SentAway come here: the call itself
                // succeeds, and Meanwhile does the disturbing before the answer is passed on.
                default:
                    return base.CallAsync<T>(method, args, answer =>
                    {
                        Meanwhile?.Invoke();
                        cb(answer);
                    });
            }
        }

        /// <summary>Collects every push of a class.</summary>
        public List<T> Hear<T>()
        {
            // The list is handed out at once and goes on filling as pushes come in.
            var heard = new List<T>();
            On<T>(heard.Add);
            return heard;
        }

        public void Until(Func<bool> happened)
        {
            var giveUp = DateTime.UtcNow.AddSeconds(60);
            while (!happened())
            {
                Assert.True(DateTime.UtcNow < giveUp, "nothing happened");
                Update(0.01f);
                Thread.Sleep(5);
            }
        }

        /// <summary>The next push that fits.</summary>
        public T Next<T>(List<T> heard, Func<T, bool> fits)
        {
            Until(() => heard.Exists(push => fits(push)));
            var found = heard.First(fits);
            // Taken out so that the same push is not found twice. Earlier ones that do not fit
            // stay for a later call.
            heard.Remove(found);
            return found;
        }
    }
}

/// <summary>What happens on the way to the services.</summary>
public enum Mishap
{
    LateCall,
    LostCall,

    /// <summary>It arrives all the same, later.</summary>
    GivenUpCall,
    LostAnswer,
    PressesAgain,
    TurnsBack,
    StreamBreaks,
    SentAway,
}

internal static class Responses
{
    /// <summary>
    /// Turns an answer into its data and fails the test, showing code and error, unless the code is
    /// 0 and the error empty.
    /// </summary>
    public static T Ok<T>(this Response<T> answer)
    {
        Assert.True(answer.Code == 0 && string.IsNullOrEmpty(answer.Error), $"{answer.Code}: {answer.Error}");
        return answer.Data;
    }
}
