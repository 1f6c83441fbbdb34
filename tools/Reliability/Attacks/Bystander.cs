using System;
using System.Diagnostics;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using Brindlex;
using purchase;

/// <summary>Honest players, in a process that does nothing else, while others attack: one asks for his account and the services every 20 ms, one fights, and one comes in again and again. Each remembers how long he had to wait.</summary>
internal sealed class Bystander
{
    /// <summary>Another computer than the attacker's, and not the servers' own.</summary>
    private const string home = "127.0.0.5";

    private const int pause = 20;
    private const int pauseBetweenLogins = 1000;

    /// <summary>Milliseconds after which he gives up.</summary>
    private const int patience = 20_000;

    private readonly CancellationTokenSource end = new();
    private readonly Client client;
    private readonly HttpClient homeHttp = Client.From(home);
    private readonly Task<long>[] waits;

    private Bystander(Client client, Place server, BattleInfo battle)
    {
        this.client = client;
        waits =
        [
            Ask(async () => await client.Ask(new PlayerRequestHeartBeat(), patience), pause),
            Ask(async () => await Damage.Call(client, "KVStoreService.GetKeys", "{}", null, homeHttp), pause),
            Task.Factory.StartNew(() => Fight(server, battle), TaskCreationOptions.LongRunning),
            Ask(() => ComeIn(server), pauseBetweenLogins),
            Task.Factory.StartNew(Sleep, TaskCreationOptions.LongRunning),
        ];
    }

    /// <summary>Begins the process; it plays until its input ends, and then tells the longest waits.</summary>
    public static Process Start(Place server)
    {
        var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath, [typeof(Bystander).Assembly.Location, "bystander", server.ToString()]) { RedirectStandardOutput = true, RedirectStandardInput = true });
        process.StandardOutput.ReadLine();
        return process;
    }

    public static int Play(string place)
    {
        var players = Enter(Place.Read(place)).GetAwaiter().GetResult();
        Console.WriteLine("ready");
        Console.In.ReadToEnd();
        Console.WriteLine(string.Join(' ', players.Leave().GetAwaiter().GetResult()));
        return 0;
    }

    private static async Task<Bystander> Enter(Place server)
    {
        using var house = Client.From(home);
        var client = await Client.Enter(server.Address, "bystander", home, house);
        await client.Ask(new PlayerRequestHeartBeat());
        await Damage.Call(client, "KVStoreService.GetKeys", "{}", null, house);
        return new Bystander(client, server, (await server.MakeBattle(1, house)).data);
    }

    /// <returns>The longest waits for the account, the services, the next frame of the battle and a login, and for nothing but this busy machine, in milliseconds.</returns>
    private async Task<long[]> Leave()
    {
        await end.CancelAsync();
        var longest = await Task.WhenAll(waits);
        client.Dispose();
        homeHttp.Dispose();
        return longest;
    }

    private async Task<long> Ask(Func<Task> question, int pause)
    {
        var longest = 0L;
        while (!end.IsCancellationRequested)
        {
            var clock = Stopwatch.StartNew();
            try
            {
                await question();
            }
            catch (Exception)
            {
                // Whoever is not answered has waited for all the time that he has.
                return patience;
            }

            longest = Math.Max(longest, clock.ElapsedMilliseconds);
            await Task.Delay(pause);
        }

        return longest;
    }

    private long Sleep()
    {
        var longest = 0L;
        for (var clock = Stopwatch.StartNew(); !end.IsCancellationRequested; clock.Restart())
        {
            Thread.Sleep(1);
            longest = Math.Max(longest, clock.ElapsedMilliseconds - 1);
        }

        return longest;
    }

    private async Task ComeIn(Place server)
    {
        using var newcomer = await Client.Enter(server.Address, "guest", home, homeHttp);
    }

    private long Fight(Place server, BattleInfo battle)
    {
        using var fighter = new Device(server, home);
        if (battle == null || fighter.Join(battle, 0) != pto.JoinBattleResult.E_SUCCESS)
        {
            return patience;
        }

        var longest = 0L;
        for (var clock = Stopwatch.StartNew(); !end.IsCancellationRequested; Thread.Sleep(2))
        {
            longest = Math.Max(longest, clock.ElapsedMilliseconds);
            if (fighter.Update())
            {
                clock.Restart();
            }
        }

        return fighter.IsConnected ? longest : patience;
    }
}
