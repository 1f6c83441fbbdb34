using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net;
using System.Text.Json;
using System.Threading.Tasks;
using Brindlex;
using Gravenmoor.Servers;
using Xunit;

namespace Gravenmoor.Online.Tests;

/// <summary>Whole battles through the battle server: each player is a program of his own that plays itself.</summary>
public sealed class OnlineBattleTests : IDisposable
{
    private const int Frames = 1200;

    private readonly BattleServer server = new(IPAddress.Loopback, 0, 300);

    public void Dispose() => server.Dispose();

    [Theory]
    [InlineData(2, "")]
    [InlineData(3, "--cut 500")]
    public async Task AllPlayersSeeTheSameBattleAndOneWhoFellOutComesBack(int players, string fate)
    {
        var battle = server.CreateBattle(players);
        var info = new BattleInfo { battle_id = battle.Id, battle_token = battle.Token, open_host = "127.0.0.1", open_port = server.Address.Port };
        var results = await Task.WhenAll(Enumerable.Range(0, players).Select(player =>
            Play($"--join {new BattleTicket(info, (uint)player, players)} --hero {player} {(player == players - 1 ? fate : "")}")));

        Assert.All(results, result => Assert.Equal(Frames, result.GetProperty("frames").GetInt32()));
        Assert.Single(results.Select(static result => result.GetProperty("hash").GetString()).Distinct());
        Assert.NotEqual(0, results[0].GetProperty("units").GetInt32());
    }

    /// <summary>The result that the player's program prints at its end.</summary>
    private static async Task<JsonElement> Play(string options)
    {
        var start = new ProcessStartInfo("dotnet", $"{Path.Combine(AppContext.BaseDirectory, "Gravenmoor.Headless.dll")} {options} --frames {Frames} --autopilot safe")
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        using var program = Process.Start(start);
        var output = program.StandardOutput.ReadToEndAsync();
        var errors = program.StandardError.ReadToEndAsync();
        await program.WaitForExitAsync();
        Assert.True(program.ExitCode == 0, await errors);
        return JsonDocument.Parse((await output).Trim().Split('\n')[^1]).RootElement;
    }
}
