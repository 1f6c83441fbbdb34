using System;
using System.Diagnostics;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using purchase;

/// <summary>An honest player while others attack: he asks for his account and the services every 20 ms and remembers how long he had to wait.</summary>
internal sealed class Bystander
{
    private const int pause = 20;

    /// <summary>Milliseconds after which he gives up.</summary>
    private const int patience = 20_000;

    private readonly CancellationTokenSource end = new();
    private readonly Client client;
    private readonly HttpClient http = new() { Timeout = TimeSpan.FromMilliseconds(patience) };
    private readonly Task<long> account, services;

    private Bystander(Client client)
    {
        this.client = client;
        account = Ask(async () => await client.Ask(new PlayerRequestHeartBeat(), patience));
        services = Ask(async () => await Damage.Call(client, "KVStoreService.GetKeys", "{}", null, http));
    }

    public static async Task<Bystander> Enter(string address)
    {
        var client = await Client.Enter(address, "bystander");
        await client.Ask(new PlayerRequestHeartBeat());
        await Damage.Call(client, "KVStoreService.GetKeys", "{}");
        return new Bystander(client);
    }

    /// <returns>The longest waits for the logic server and for the services, in milliseconds.</returns>
    public async Task<(long Account, long Services)> Leave()
    {
        await end.CancelAsync();
        var waits = (await account, await services);
        client.Dispose();
        http.Dispose();
        return waits;
    }

    private async Task<long> Ask(Func<Task> question)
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
}
