/*
 * Tests how the servers share what is scarce: computing time, connections, memory and battles. The
 * pattern is the same throughout: one greedy party takes far too much, and then it must be he who
 * waits or loses something, while somebody modest still gets in. Callers hands out budgets by
 * player or by address, and Turns serves waiting calls by them. Connections, Supply and
 * BattleServer end what has been given out already; the first two do so by a callback, which the
 * tests use to note who was hit.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using Brindlex;
using Gravenmoor.Servers;
using MarlowNet;
using pto;
using Xunit;

namespace Gravenmoor.Tests;

public class BudgetTests
{
    private static readonly IPAddress home = IPAddress.Parse("192.0.2.1");
    private static readonly IPAddress elsewhere = IPAddress.Parse("192.0.2.2");

    [Fact]
    public async Task WhoHasHadMuchComesAfterTheOthersAndThenWaits()
    {
        var callers = new Callers();
        var (greedy, honest) = (callers.OfPlayer("1", elsewhere), callers.OfPlayer("2", home));
        greedy.Spend(TimeSpan.FromSeconds(1));
        var turns = new Turns();
        // The first call holds the turn until go is set, so that the three others are all in line
        // before one is picked.
        var (begun, go) = (new TaskCompletionSource(), new ManualResetEventSlim());
        var order = new List<string>();
        var running = Task.Run(() => turns.Take(honest, () =>
        {
            begun.SetResult();
            go.Wait();
            return 0;
        }));
        await begun.Task;
        // The greedy one asks first, twice, and is served last all the same.
        Task[] waiting = [Ask(greedy, "greedy"), Ask(greedy, "greedy"), Ask(honest, "honest")];
        go.Set();
        await Task.WhenAll([running, .. waiting]);
        Assert.Equal(["honest", "greedy", "greedy"], order);

        // He is served later, and no more when that would take too long.
        Assert.Equal(TimeSpan.Zero, greedy.Wait);
        // 2.5 seconds in all: now he has to wait, but not too long to be served. Five more make
        // 7.5, and Enter refuses him.
        greedy.Spend(TimeSpan.FromSeconds(1.5));
        Assert.InRange(greedy.Wait.TotalSeconds, 0.1, 5);
        greedy.Spend(TimeSpan.FromSeconds(5));
        Assert.False(await greedy.Enter());
        Assert.True(await honest.Enter());

        Task Ask(Budget caller, string name) => turns.Take(caller, () =>
        {
            // The list has no lock: the calls are served one after another.
            order.Add(name);
            return 0;
        });
    }

    /// <summary>Others share it: they would be kept out long after he has stopped.</summary>
    [Fact]
    public async Task WhoIsRefusedOwesNothingForIt()
    {
        var caller = new Callers().OfStranger(elsewhere);
        // One second is too much for a stranger, though a player has no wait after it.
        caller.Spend(TimeSpan.FromSeconds(1));
        var wait = caller.Wait;
        for (var i = 0; i < 10_000; i++)
        {
            Assert.False(await caller.Enter());
        }

        // Time has passed meanwhile, so the wait may have become shorter. It must not have grown
        // by 10,000 refusals.
        Assert.InRange(caller.Wait, TimeSpan.Zero, wait);
    }

    /// <summary>What the strangers have used up together does not keep out who has just come.</summary>
    [Fact]
    public void ANewcomerGetsInAmongManyStrangers()
    {
        var callers = new Callers();
        for (var i = 0; i < 200; i++)
        {
            // 200 times 0.1 seconds make 20 together, though each has used little himself.
            callers.OfStranger(new IPAddress([192, 0, 3, (byte)i])).Spend(TimeSpan.FromSeconds(0.1));
        }

        // One of the 200 has to wait for his own 0.1 seconds, while an address that has used
        // nothing does not.
        Assert.True(callers.OfStranger(new IPAddress([192, 0, 3, 0])).Wait > TimeSpan.Zero);
        Assert.Equal(TimeSpan.Zero, callers.OfStranger(home).Wait);
    }

    /// <summary>Also a player before a stranger, and before others of his household.</summary>
    [Theory]
    [InlineData("9")]
    [InlineData(null)]
    public void WhenThereIsNoRoomWhoeverHasMostGivesWay(string greedy)
    {
        var connections = new Connections();
        var left = new List<string>();
        connections.Enter(home, () => left.Add("stranger"));
        // Hear names the account behind a connection. The stranger above never has one, and this
        // player shares his address with the greedy one.
        connections.Enter(elsewhere, () => left.Add("player")).Hear("1");
        for (var i = 0; i < 6000; i++)
        {
            connections.Enter(elsewhere, () => left.Add("greedy")).Hear(greedy);
        }

        Assert.Equal(["greedy"], left.Distinct());
        // At least 1,000 were ended, so there is a limit well below 6,000. At least one was kept,
        // so the greedy one is not shut out altogether.
        Assert.InRange(left.Count, 1000, 5999);
    }

    /// <summary>Containers may tell a billion open files.</summary>
    [Theory]
    [InlineData("256")]
    [InlineData("1073741816")]
    [InlineData("9223372036854775807")]
    [InlineData("unlimited")]
    public void WhateverTheSystemAllowsSomebodyIsLetIn(string files)
    {
        // Laid out like the limits that Linux tells of a process. 256 is scarce, the longest
        // number is the largest a long can hold, and "unlimited" is no number at all.
        var limits = Path.GetTempFileName();
        File.WriteAllText(limits, $"Max processes             95613                95613                processes\nMax open files            {files}           {files}           files\n");
        var connections = new Connections(limits);
        File.Delete(limits);

        Assert.False(connections.Enter(home, static () => { }).IsLeft);
    }

    /// <summary>Many accounts behind one address may hold little each, and one call may grow.</summary>
    [Fact]
    public void WhatIsHeldCountsByItsSizeAndForTheWholeAddress()
    {
        var memory = new Supply(100);
        var lost = new List<string>();
        memory.Take(home, "1", 20, () => lost.Add("1"));
        var growing = memory.Take(elsewhere, "2", 5, () => lost.Add("2"));
        memory.Take(elsewhere, "3", 12, () => lost.Add("3"));
        // Given back at once, so these 12 no longer count: 20 + 5 + 12 = 37 are held.
        memory.Take(elsewhere, "4", 12, () => lost.Add("4")).Dispose();
        Assert.Empty(lost);

        // Brings the total above 100. The second address holds most, and within it account 2, so
        // its call is ended and 32 are left.
        growing.Grow(70);
        Assert.Equal(["2"], lost);
        // 32 + 60 = 92, which still fits.
        memory.Take(elsewhere, "3", 60, () => lost.Add("3 again"));
        Assert.Equal(["2"], lost);
        // 102 is too much. Account 3 now has 72 in two calls, and the older one with 12 is ended;
        // that is enough, so the one with 60 stays.
        memory.Take(home, "5", 10, () => lost.Add("5"));
        Assert.Equal(["2", "3"], lost);
    }

    /// <summary>To end it would free nothing: a player's line to the game, as long as he has read all that came.</summary>
    [Fact]
    public void WhoeverHasMostKeepsWhatIsEmpty()
    {
        var memory = new Supply(100);
        var lost = new List<string>();
        memory.Take(home, "1", 0, () => lost.Add("empty"));
        memory.Take(home, "1", 60, () => lost.Add("full"));
        // 60 + 50 = 110. The first address has most, but its older call holds nothing, so the full
        // one is ended.
        memory.Take(elsewhere, "2", 50, () => lost.Add("other"));
        Assert.Equal(["full"], lost);
    }

    /// <summary>A line has countless addresses of IPv6, and often many networks of them: whoever took a new one for each call would be new each time.</summary>
    [Theory]
    [InlineData("::ffff:192.0.2.1", "192.0.2.1", true, false)]
    [InlineData("192.0.2.2", "192.0.2.1", false, false)]
    [InlineData("2001:db8:1:2::1", "2001:db8:1:2:3:4:5:6", true, false)]
    [InlineData("2001:db8:1:2::1", "2001:db8:1:ff03::1", true, false)]
    [InlineData("2001:db8:1:2::1", "2001:db8:2:2::1", false, false)]
    [InlineData("::1", "127.0.0.1", true, true)]
    [InlineData("::ffff:127.0.0.1", "127.0.0.1", true, true)]
    [InlineData("::2", "127.0.0.1", false, false)]
    public void AHouseCountsAsOneByAllItsAddresses(string address, string other, bool isOne, bool isOwn)
    {
        // The ports differ and must not count. Of IPv6 the cases let the fourth group differ
        // within one house but not the third. An IPv4 address written as IPv6 is the same house,
        // and so are the loopback addresses of both kinds, which count as the server's own.
        var house = Callers.HouseOf(new IPEndPoint(IPAddress.Parse(address), 1));
        Assert.Equal(isOne, house.Equals(Callers.HouseOf(new IPEndPoint(IPAddress.Parse(other), 2))));
        Assert.Equal(isOwn, Callers.IsOwn(house));
    }

    [Fact]
    public void BattlesOfWhoHasMostGiveWay()
    {
        using var battles = new BattleServer(IPAddress.Loopback, 0);
        var first = battles.CreateBattle(1, home);
        for (var i = 0; i < 400; i++)
        {
            // He is in each of them, and nobody has come to the first one yet.
            Join(battles.CreateBattle(1, elsewhere));
        }

        // The modest one can still open a battle, and his first, empty one is still there to be
        // invited to.
        Assert.NotNull(battles.CreateBattle(1, home));
        Assert.NotNull(Invite(battles, first, "1"));
    }

    /// <summary>Somebody has many addresses, and one account that he takes from battle to battle.</summary>
    [Fact]
    public void BattlesThatNeedNoAccountGiveWay()
    {
        using var battles = new BattleServer(IPAddress.Loopback, 0);
        var first = battles.CreateBattle(1, home);
        Assert.NotNull(Invite(battles, first, "1"));
        Join(first);
        for (var i = 0; i < 400; i++)
        {
            // The last two bytes come from i, so each battle has another address: 300 gives 1 and
            // 44. Only account 2 is common to them.
            var battle = battles.CreateBattle(1, new IPAddress([198, 51, (byte)(i >> 8), (byte)i]));
            Assert.NotNull(Invite(battles, battle, "2"));
            Join(battle);
        }

        // The oldest battle is still open, because its account is in no other.
        Assert.NotNull(Invite(battles, first, "1"));
    }

    private static void Join(BattleRoom battle) =>
        Assert.Equal(JoinBattleResult.E_SUCCESS, battle.Join(new NetChannel<KcpTransport, OvNetCodec>(), new CJoinBattle { battleToken = battle.TokenOf(0) }, Environment.TickCount64));

    private static string Invite(BattleServer battles, BattleRoom battle, string player)
    {
        // Builds the message that tells of a new battle, with the player as its only member. The
        // tests take a result other than null as a sign that the battle is still open.
        var start = new CreateBattleResultWrap
        {
            createBattleResult = new CreateBattleResult { data = new BattleInfo { battle_id = battle.Id, battle_token = battle.TokenOf(0) } },
            memberInfos = [new() { memberID = player }],
        };
        return battles.Invite(JsonSerializer.Serialize(start, GameServerConfig.Json), player);
    }
}
