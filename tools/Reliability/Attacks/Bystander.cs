using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using Brindlex;
using purchase;

/// <summary>Honest players while others attack: one asks for his account and the services every 20 ms, one fights, and one comes in again and again. Each remembers how long he had to wait.</summary>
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
    private readonly HttpClient http = new() { Timeout = TimeSpan.FromMilliseconds(patience) };
    private readonly HttpClient homeHttp = Client.From(home);
    private readonly Task<long>[] waits;

    private Bystander(Client client, Server server, BattleInfo battle)
    {
        this.client = client;
        waits =
        [
            Ask(async () => await client.Ask(new PlayerRequestHeartBeat(), patience), pause),
            Ask(async () => await Damage.Call(client, "KVStoreService.GetKeys", "{}", null, http), pause),
            Task.Factory.StartNew(() => Fight(server, battle), TaskCreationOptions.LongRunning),
            Ask(() => ComeIn(server), pauseBetweenLogins),
        ];
    }

    public static async Task<Bystander> Enter(Server server)
    {
        var client = await Client.Enter(server.Address, "bystander");
        await client.Ask(new PlayerRequestHeartBeat());
        await Damage.Call(client, "KVStoreService.GetKeys", "{}");
        return new Bystander(client, server, (await server.MakeBattle(1)).data);
    }

    /// <returns>The longest waits for the account, the services, the next frame of the battle and a login, in milliseconds.</returns>
    public async Task<long[]> Leave()
    {
        await end.CancelAsync();
        var longest = await Task.WhenAll(waits);
        client.Dispose();
        http.Dispose();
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

    private async Task ComeIn(Server server)
    {
        using var newcomer = await Client.Enter(server.Address, "guest", home, homeHttp);
    }

    private long Fight(Server server, BattleInfo battle)
    {
        using var fighter = new Fighter(server);
        if (battle == null || fighter.Join(battle, 0) != pto.JoinBattleResult.E_SUCCESS)
        {
            return patience;
        }

        var longest = 0L;
        for (var clock = Stopwatch.StartNew(); !end.IsCancellationRequested; Thread.Sleep(2))
        {
            longest = Math.Max(longest, clock.ElapsedMilliseconds);
            if (fighter.HasNewFrames())
            {
                clock.Restart();
            }
        }

        return fighter.IsConnected ? longest : patience;
    }
}
