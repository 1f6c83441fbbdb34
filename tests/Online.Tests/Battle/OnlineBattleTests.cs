/*
 * Starts the headless game as separate processes that play one battle through a server in the
 * test's own process. Seats creates the battle and gives a ticket for each player, Play runs a
 * program to its end and reads its result, and AssertSame compares frames and hash. Programs of
 * one battle have to run side by side, so tests start them first and await them later. They share
 * one temporary folder, through which recordings, traces and input reach later programs.
 */
using System;
using System.Collections.Concurrent;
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
    /// <summary>Frames after which what is waited for does not come.</summary>
    private const int Patience = 30_000;

    /// <summary>The first chapter that has three.</summary>
    private const string ToThirdFloor = "--chapter 2 --floor 3 --frames 30000";

    private readonly BattleServer server = new(IPAddress.Loopback, 0, 250);
    /// <summary>
    /// The log is shared with other tests, so these numbers tell which of its lines belong here.
    /// </summary>
    private readonly ConcurrentBag<ulong> battles = [];
    private readonly string files = Directory.CreateTempSubdirectory("player").FullName;

    public void Dispose()
    {
        server.Dispose();
        Directory.Delete(files, true);
    }

    [Fact]
    public async Task ThreePlayersSeeTheSameBattleThoughOneLosesHisConnectionForAWhile()
    {
        var seats = Seats(3);
        // Only the last player is cut off, at 400 of 1000 frames; his result must still equal the
        // others'.
        AssertSame(await Task.WhenAll(seats.Select((seat, player) => Play($"--join {seat} --hero {player} --frames 1000 {(player == 2 ? "--cut 400" : "")}"))));
    }

    [Fact]
    public async Task OfTwoPlayersOneClosesTheGameAndGoesOnFromTheFloorThatBothAreOn()
    {
        var seats = Seats(2);
        // Not awaited here, since this player has to be in the battle while the other one leaves
        // and returns.
        var stays = Play($"--join {seats[0]} {ToThirdFloor} --input {await GoOnWith(2)} --trace stays.bin");
        // Has to end before the next line, which rejoins from the data that this program leaves in
        // the folder.
        await Play($"--join {seats[1]} --chapter 2 --floor 2 --frames {Patience} --data .");
        var back = await Play($"--rejoin . {ToThirdFloor} --record back.replay --trace back.bin");
        // The replay of the returned player is computed without the server and must come to the
        // same result.
        AssertSame([await stays, back, await Play("--replay back.replay")]);
        Assert.StartsWith("The traces agree", (await Run("compare stays.bin back.bin")).Output);
    }

    [Fact]
    public async Task WhoGivesUpIsLeftBehindAndTheOthersGoOn()
    {
        var seats = Seats(3);
        var leaves = Play($"--join {seats[0]} --chapter 2 --frames 400 --leave 60");
        var others = await Task.WhenAll(Play($"--join {seats[1]} --hero 1 {ToThirdFloor} --input {await GoOnWith(2)}"), Play($"--join {seats[2]} --hero 2 {ToThirdFloor} --record last.replay"));
        await leaves;
        // The player who left has no result to compare. The recording is replayed only from floor
        // 3 on.
        AssertSame([.. others, await Play("--replay last.replay --from-floor 3")]);
        Assert.Equal((3, 2), (others[0].GetProperty("floor").GetInt32(), others[0].GetProperty("players").GetInt32()));
    }

    [Fact]
    public async Task ADeviceThatComputesAnotherBattleIsNoticed()
    {
        var told = new ConcurrentQueue<string>();

        // Other tests have battles beside these.
        void Hear(string message, string stack, Common.LogType type)
        {
            if (battles.Any(id => message.StartsWith($"battle {id}:", StringComparison.Ordinal)))
            {
                told.Enqueue(message);
            }
        }

        Common.Log.MessageReceived += Hear;
        try
        {
            await Task.WhenAll(Seats(3).Select(seat => Play($"--join {seat} --frames 500")));
            // Lines that report 0 differences are allowed.
            Assert.DoesNotContain(told, static message => message.Contains("differ") && !message.Contains(" 0 differed"));

            // Who hears of it in time says so in his log, and his program ends badly.
            await Task.WhenAll(Seats(3).Select((seat, player) => Run($"--join {seat} --frames 500 --autopilot safe --record {player} {(player == 1 ? "--differ 200" : "")}")));
            Assert.Contains(told, static message => message.Contains("players 1 differ"));
            Assert.StartsWith("The traces agree", (await Run("compare 0.bin 2.bin")).Output);
            // The traces have to part in the very frame that was given to --differ.
            Assert.Matches("^The traces part in frame 200:.*\n.*\n.*SetHp", (await Run("compare 0.bin 1.bin")).Output);
        }
        finally
        {
            // The event is static and would keep the handler beyond the test.
            Common.Log.MessageReceived -= Hear;
        }
    }

    /// <summary>Commands to go from floor to floor once so many players are there, however slow their devices are.</summary>
    private async Task<string> GoOnWith(int players)
    {
        const string input = "input.txt";
        // Waits at frame 60 for the players, then writes go every 600 frames: 30,000 / 600 = 50
        // times, the last at 60 + 49 * 600 = 29,460.
        await File.WriteAllLinesAsync(Path.Combine(files, input), [$"@60 wait {players}", .. Enumerable.Range(0, Patience / 600).Select(static time => $"@{60 + (time * 600)} go")]);
        return input;
    }

    private static void AssertSame(JsonElement[] results)
    {
        // A single distinct value means that all the results agree.
        Assert.Single(results.Select(static result => result.GetProperty("frames").GetInt32()).Distinct());
        Assert.Single(results.Select(static result => result.GetProperty("hash").GetString()).Distinct());
        // Results without units would agree too, and prove nothing.
        Assert.NotEqual(0, results[0].GetProperty("units").GetInt32());
    }

    private string[] Seats(int players)
    {
        var battle = server.CreateBattle(players);
        battles.Add(battle.Id);
        // The place in the array is the player's number, and his token belongs to that number.
        return [.. Enumerable.Range(0, players).Select(player => new BattleTicket(
            new BattleInfo { battle_id = battle.Id, battle_token = battle.TokenOf(player), open_host = "127.0.0.1", open_port = server.Address.Port }, (uint)player, players).ToString())];
    }

    /// <summary>The result that the player's program prints at its end.</summary>
    private async Task<JsonElement> Play(string options)
    {
        var (exitCode, output, errors) = await Run(options + " --autopilot safe");
        Assert.True(exitCode == 0, errors);
        // The result is the last line of the output; what is printed before it is ignored.
        return JsonDocument.Parse(output.Trim().Split('\n')[^1]).RootElement;
    }

    /// <param name="options">Paths count from the folder of these players' files.</param>
    private async Task<(int ExitCode, string Output, string Errors)> Run(string options)
    {
        // Options are split at spaces, so no value may contain one.
        var start = new ProcessStartInfo("dotnet", [Path.Combine(AppContext.BaseDirectory, "Gravenmoor.Headless.dll"), .. options.Split(' ', StringSplitOptions.RemoveEmptyEntries)])
        {
            WorkingDirectory = files,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        using var program = Process.Start(start);
        // Both streams are read while the program runs. If one were left, a full pipe would stop
        // the program, and waiting for its exit would never end.
        var output = program.StandardOutput.ReadToEndAsync();
        var errors = program.StandardError.ReadToEndAsync();
        await program.WaitForExitAsync();
        return (program.ExitCode, await output, await errors);
    }
}
