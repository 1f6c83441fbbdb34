using System;
using System.IO;
using Gravenmoor.Servers;
using Logic.Tests.Support;
using purchase;
using Xunit;

// The tables are one for the process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Gravenmoor.Tests;

/// <summary>A new player who asks the rules directly, at a time that the test sets.</summary>
public sealed class TestPlayer : TimeProvider, IDisposable
{
    private const ulong id = 7;
    private readonly string folder = Directory.CreateTempSubdirectory("accounts").FullName;
    private readonly RecordStore records;
    private readonly bool trusted;
    private AccountServer server;

    /// <param name="trusted">As at home, not on a friend's server.</param>
    public TestPlayer(bool trusted = true)
    {
        this.trusted = trusted;
        records = new RecordStore(folder);
        Services = new PlatformServices(records, folder, this);
        Restart();
        server.Admit(id);
    }

    /// <summary>A Wednesday.</summary>
    public DateTimeOffset Now { get; set; } = new(2026, 7, 1, 10, 0, 0, TimeSpan.Zero);

    public PlatformServices Services { get; }

    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Utc;

    public override TimeZoneInfo LocalTimeZone => Zone;

    public CallbackGetPlayerFullInfo Info => Ask<CallbackGetPlayerFullInfo>(new PlayerRequestGetPlayerFullInfo());

    /// <summary>The account as it lies in the file.</summary>
    public byte[] Saved => records.Read(AccountStore.Shelf, $"{id}");

    /// <summary>A server that knows no more than the files.</summary>
    public AccountStore Restart()
    {
        var store = new AccountStore(records);
        server = new AccountServer(store, GameRules.All(trusted), Services, this);
        return store;
    }

    /// <summary>Changes the account past all rules.</summary>
    public void Arrange(Action<Account> change)
    {
        var store = Restart();
        change(store.Find(id));
        store.Commit();
    }

    public bool Admit(ulong other) => server.Admit(other);

    public Answer Send(IRequest request, ulong player = id) => server.Answer(player, request);

    public T Ask<T>(IRequest request) where T : class, ICallback
    {
        using var errors = new HeardErrors();
        var answer = Send(request);
        Assert.True(answer.Code == E_Code.E_Ok, $"{answer.Code}: {answer.Error}\n{errors}");
        return Assert.IsType<T>(answer.Reply);
    }

    public CallbackBattleStart Start(ulong battle) =>
        Ask<CallbackBattleStart>(new PlayerRequestBattleStart { battleID = battle, chapter = 1, playerNum = 1 });

    public E_Code Refused(IRequest request) => Send(request).Code;

    public override DateTimeOffset GetUtcNow() => Now;

    public void Dispose()
    {
        Services.Dispose();
        records.Dispose();
        Directory.Delete(folder, true);
    }
}
