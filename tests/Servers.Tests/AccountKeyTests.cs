/*
 * Plays servers that move between addresses and checks that AccountKey.Open finds the right key
 * for each, and that windows opened together end with one identity. Open gets an address and two
 * callbacks: Show stands for the server, which keeps the first key it sees as its account, and
 * Confirm for the player, who is asked about a former address. Both tests point the static
 * GameDevConfig.DataFolder at a new folder and put the old one back at the end.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Brindlex;
using Xunit;

namespace Gravenmoor.Tests;

public class AccountKeyTests
{
    /// <summary>Who answers each question as it is.</summary>
    /// <param name="order">To which servers he goes, and where they are then; some have moved, or stand where others did. This computer has no name, and an "older" server an older game.</param>
    /// <param name="places">What an older game has left, after the first of them.</param>
    [Theory]
    [InlineData("alone@ own@house own@ alone@")]
    [InlineData("friend@a alone@ own@house other@b friend@c")]
    [InlineData("friend@a other@b other@a friend@c other@a friend@b other@d")]
    [InlineData("friend@a other@b friend@c other@d friend@e")]
    [InlineData("friend@a friend@b older@c friend@b")]
    [InlineData("friend@a other@b friend@c", """{"a":"b","b":"b"}""")]
    public async Task NoAccountIsLostWhereverItsServerGoes(string order, string places = null)
    {
        var before = GameDevConfig.DataFolder;
        var folder = GameDevConfig.DataFolder = Directory.CreateTempSubdirectory("keys").FullName;
        var file = Path.Combine(folder, "account.servers");
        var olderFile = Path.Combine(folder, "account.places");
        // A pair enters stood only after its login has succeeded, so the one now being tried is
        // not yet in it.
        var (accounts, stood) = (new Dictionary<string, string>(), new HashSet<(string Server, string Place)>());
        foreach (var step in order.Split(' ').Select(static step => step.Split('@')))
        {
            var (server, place) = (step[0], step[1]);
            if (server == "older")
            {
                File.WriteAllText(olderFile, $$"""{"{{place}}":"{{place}}"}""");
                continue;
            }

            var questions = 0;
            var answer = await AccountKey.Open($"http://{(place.Length > 0 ? place : "127.0.0.1")}/", "secret", Show, Confirm);
            Assert.True(answer.code == 0, $"{server} at {place}");
            Assert.True(questions <= accounts.Count, $"{questions} questions for {accounts.Count} accounts");
            stood.Add((server, place));

            // Once only, the newer file and its copy give way to the older one, so the next login
            // has to find its key from that.
            if (places != null)
            {
                File.WriteAllText(olderFile, places);
                File.Delete(file);
                File.Delete(file + ".copy");
                places = null;
            }
            else
            {
                // The power goes before the last line is written whole.
                File.WriteAllText(file, File.ReadAllText(file)[..^2]);
            }

            Task<bool> Confirm(string former)
            {
                questions++;
                // In "friend@a other@b friend@c" the friend says yes to a and no to b, where only
                // the other stood.
                return Task.FromResult(stood.Contains((server, former)));
            }

            Task<AuthResult> Show(string key)
            {
                var owner = accounts.FirstOrDefault(account => account.Value == key).Key ?? server;
                // A foreign key may be shown only if its owner has stood at this address or at one
                // where this server stood too; a key nobody owns counts as the server's own.
                Assert.True(owner == server || stood.Any(one => one.Server == owner && (one.Place == place || stood.Contains((server, one.Place)))), $"{server} sees the key of {owner}");
                // TryAdd leaves an account alone once it exists, so any other key gets WrongKey.
                accounts.TryAdd(server, key);
                return Task.FromResult(new AuthResult { code = accounts[server] == key ? 0 : AuthResult.WrongKey });
            }
        }

        GameDevConfig.DataFolder = before;
        Directory.Delete(folder, true);
    }

    /// <summary>Who waits for a slow computer clicks again, and the game opens twice.</summary>
    [Fact]
    public async Task WindowsThatOpenAtOnceAreTheSameNewPlayer()
    {
        var before = GameDevConfig.DataFolder;
        for (var round = 0; round < 10; round++)
        {
            var folder = GameDevConfig.DataFolder = Directory.CreateTempSubdirectory("keys").FullName;
            // The barrier lets all three go at the same moment, and LongRunning asks for a thread
            // for each, so that none waits in the pool while the others stand at the barrier.
            using var start = new Barrier(3);
            var players = await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => Task.Factory.StartNew(Begin, TaskCreationOptions.LongRunning)));
            // A fourth reading, after the race, must agree with the three.
            Assert.Single(players.Append((BuildVersionConfig.Instance.DebugAccountId, AccountKey.Secret)).Distinct());
            Directory.Delete(folder, true);

            (string, string) Begin()
            {
                start.SignalAndWait();
                return (BuildVersionConfig.Instance.DebugAccountId, AccountKey.Secret);
            }
        }

        GameDevConfig.DataFolder = before;
    }
}
