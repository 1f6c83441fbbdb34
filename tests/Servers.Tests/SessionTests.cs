/*
 * Drives a client and its servers end to end, with one TestClient per test that is disposed when
 * the test ends. Nearly all tests call Login first and then send requests through
 * client.Session.Service, where Ask hands back the reply and Until waits for a condition. Much of
 * the state lies outside the TestClient, in shared instances such as PlatformManager,
 * GameServerConfig, AccountWatch, ServerTimeManager and PlayerSaveData.Current, so what a test
 * changes there can reach the next one. Tests of keys and accounts also write files into
 * client.Folder, and some post to the LoginService directly to see what the servers themselves
 * hold.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Brindlex;
using MarlowNet;
using pbs;
using purchase;
using wend_core;
using Xunit;

namespace Gravenmoor.Tests;

public class SessionTests
{
    /// <summary>
    /// Plays and ends one run, starts the servers again and compares what a second login finds with
    /// what the first was told.
    /// </summary>
    [Fact]
    public void ANewPlayerFindsTheRewardsOfARunAgainAfterAllWasRestarted()
    {
        using var client = new TestClient();
        Assert.True(client.Login());
        Assert.True(client.Session.IsNewPlayer);
        // This service belongs to the first session. After the second login the test reads
        // client.Session.Service again instead of using this one.
        var service = client.Session.Service;

        var start = client.Ask<CallbackBattleStart>(reply => service.BattleStartAsync(new PlayerRequestBattleStart { battleID = 1, chapter = 1, playerNum = 1 }, reply));
        Assert.True(start.success);
        var end = client.Ask<CallbackBattleEndStats>(reply => service.BattleEndStatsAsync(
            new PlayerRequestBattleEndStats { battleID = 1, passed = true, chapter = 1, episode = 2, roomExploredNumber = 8, maxRoomNum = 8, killMonsterNumber = 30 }, reply));
        Assert.True(end.awardCassette > 0);

        client.StartServers();
        Assert.True(client.Login());
        Assert.False(client.Session.IsNewPlayer);
        var info = client.Ask<CallbackGetPlayerFullInfo>(reply => client.Session.Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), reply));

        // The cassettes are compared with the total in end.items, not with the award alone. One
        // run of chapter 1, reported as passed, leaves chapter at 2 and playCount at 1.
        Assert.Equal((end.items.cassette, 2, 1), (info.cassette, info.chapter, info.playCount));
        Assert.Contains(1, info.unlockHero.Keys);
    }

    /// <summary>
    /// Both replies are thrown away and the test copies nothing into the save. The counts can be in
    /// PlayerSaveData.Current only if the client puts them there by itself, whoever made the
    /// request.
    /// </summary>
    [Fact]
    public void WhatWasBoughtIsKnownWhoeverHasAsked()
    {
        using var client = new TestClient();
        Assert.True(client.Login());
        client.Ask<CallbackBuyShopItem>(reply => client.Session.Service.BuyShopItemAsync(new() { shopID = 1, level = 1, shopItemID = 101 }, reply));
        // Counts are kept by place on the shelf, not by item number: item 101 is bought with
        // shopItemIndex left at 0, so its count is under 0.
        Assert.Equal(1, GameLogic.PlayerSaveData.Current.shopInfos[1].buyCount[0]);
        client.Ask<CallbackActivitySevenDayLogin>(reply => client.Session.Service.ActivitySevenDayLoginAsync(new() { activityID = 2 }, reply));
        Assert.Equal("1", GameLogic.PlayerSaveData.Current.activityInfo[2].customData["sign_count"]);
    }

    /// <summary>
    /// Puts a season that is long over into the client's save and lets AccountWatch run, first in a
    /// run and then in the hall. Only in the hall may the entry be replaced by the server's.
    /// </summary>
    [Fact]
    public void WhoseSeasonEndsInARunHearsOfItInTheHallAndDoesNotAskAllTheTime()
    {
        using var client = new TestClient();
        Assert.True(client.Login());
        var save = GameLogic.PlayerSaveData.Current;
        // The save needs the server's activities before one of them can be overwritten, so the
        // full info is copied in by hand.
        save.CopyPlayerFullInfoToSaveData(client.Ask<CallbackGetPlayerFullInfo>(reply => client.Session.Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), reply)));
        // Single throws unless exactly one activity has a closing time, so a second one of that
        // kind in the tables would stop the test here.
        var season = save.activityInfo.Single(static activity => activity.Value.closeTime > 0).Key;
        // All three times lie far in the past. The 3 also serves as a mark: as long as closeTime
        // is 3, nothing has replaced the entry.
        save.activityInfo[season] = new ActivityData { startTime = 1, endTime = 2, closeTime = 3 };
        var told = 0;
        // AccountWatch.Instance outlives the test, so the subscription is disposed with it. If the
        // watch renewed on each of the five updates of a pass, told would reach 5.
        using var heard = AccountWatch.Instance.Renewed.Subscribe(() => told++);
        Pass(GameLogic.GameManager.GameMode.SinglePlayer);

        // Once may be for what a test before has lost.
        Assert.InRange(told, 0, 1);
        Assert.Equal(3, save.activityInfo[season].closeTime);
        Pass(GameLogic.GameManager.GameMode.Hall);
        Assert.NotEqual(3, save.activityInfo[season].closeTime);

        // Sets the mode and then gives the watch five updates of 10 each, enough chances to ask
        // more than once if it did not hold back.
        void Pass(GameLogic.GameManager.GameMode mode)
        {
            GameLogic.GameManager.Instance.gameMode = mode;
            for (var i = 0; i < 5; i++)
            {
                AccountWatch.Instance.Update(10);

                // Whatever was asked before is answered before.
                client.Ask<CallbackGetServerTime>(reply => client.Session.Service.GetServerTimeAsync(new(), reply));
            }
        }
    }

    /// <summary>
    /// Needs no servers: it checks by reflection that answers carry the interfaces their properties
    /// call for, so that a new answer type cannot be forgotten.
    /// </summary>
    [Fact]
    public void EveryAnswerThatTellsOfTheStoreOrAPassIsMarkedSo()
    {
        var types = typeof(ITellsShops).Assembly.GetTypes();
        var answers = types.Where(static type => type.IsClass && type.IsAssignableTo(typeof(ICallback)) && type != typeof(CallbackGetPlayerFullInfo)).ToList();
        // The interfaces are found by the beginning of their names, so a new ITells interface is
        // checked without a change here, and one named differently is not.
        var marks = types.Where(static type => type.IsInterface && type.Name.StartsWith("ITells", StringComparison.Ordinal));
        // Collects each answer that has all properties of a mark, with the same names and types,
        // but does not implement it. A mark without properties would fit every answer, because All
        // is true for an empty list.
        Assert.Empty(marks.SelectMany(mark => answers.Where(answer => !answer.IsAssignableTo(mark) && mark.GetProperties().All(part => answer.GetProperty(part.Name)?.PropertyType == part.PropertyType))));
        // A request names its answer as the first type argument of a generic interface. If that
        // answer tells of an activity, the request must say which one through IAsksActivity; the
        // request's name is the message when it does not.
        Assert.All(
            types.Where(static type => type.IsAssignableTo(typeof(IRequest)) && type.GetInterfaces().Any(static face => face.IsGenericType && face.GetGenericArguments()[0].IsAssignableTo(typeof(ITellsActivity)))),
            static request => Assert.True(request.IsAssignableTo(typeof(IAsksActivity)), request.Name));
    }

    /// <summary>
    /// Simulates a device that sleeps for 16 hours: the wall clock jumps while the elapsed time
    /// does not, and the manager has to get the right time from the server again.
    /// </summary>
    [Fact]
    public void WhoWakesUpKnowsTheServersTime()
    {
        using var client = new TestClient();
        var night = TimeSpan.FromHours(16);
        var device = new SleepingDevice();
        var former = ServerTimeManager.Instance;
        // Exchanged before the login, so that the whole session works with the manager that reads
        // the simulated device. The former one is put back at the end because other tests share
        // the instance.
        ServerTimeManager.Instance = new ServerTimeManager(device);
        Assert.True(client.Login());

        // Sets the time as it was when the device fell asleep, and only then lets it sleep.
        // Without a new answer from the server the clock would stay 16 hours behind and never come
        // within the minute awaited below.
        ServerTimeManager.Instance.SetServerTime((DateTimeOffset.Now - night).ToUnixTimeMilliseconds());
        device.Slept = night;
        client.Until(static () => (DateTime.Now - ServerTimeManager.Instance.CurrentServerTime).Duration() < TimeSpan.FromMinutes(1));
        // Once the time is renewed the sign of sleep must be gone too, or the client would go on
        // taking itself for just woken.
        Assert.False(ServerTimeManager.Instance.HasSlept);
        ServerTimeManager.Instance = former;
    }

    [Fact]
    public void BeforeTheServersEndWhoPlaysGoesOnAndNobodyElseIsLetIn()
    {
        using var client = new TestClient();
        Assert.True(client.Login());
        // Maintenance may begin only when the servers count the player, otherwise he might be
        // treated as somebody who is still coming in.
        client.Until(() => client.Servers.PlayerCount == 1);
        client.Servers.InMaintenance = true;

        // The session from before still gets its answer, while the new login on the next line is
        // refused.
        client.Ask<CallbackStamina>(reply => client.Session.Service.StaminaAsync(new PlayerRequestStamina(), reply));
        Assert.False(client.Login());
        // The reason arrives as a hint with its code, whereas the message shown is the general
        // one, and it is shown exactly once.
        Assert.Contains((int)E_Code.E_ServerInMaintenance, client.Hints);
        Assert.Equal(["Network_Error"], client.Shown);
    }

    /// <summary>
    /// During maintenance a login succeeds as long as a battle has a player in it, and fails as
    /// soon as the last one has left.
    /// </summary>
    [Fact]
    public void BeforeTheServersEndWhoseGameDiesComesBackAsLongAsSomebodyPlaysOn()
    {
        using var client = new TestClient();
        OnlineBattle.Instance.InitNet();
        Assert.True(client.Login());
        var battles = client.Servers.Battles;
        var battle = battles.CreateBattle(2, null, PlatformManager.Instance.GetUserId());
        // Joins by the battle server's own port, with the token that the battle holds for 1.
        NetConnectorManager.Instance.NetConnectorBattle.JoinBattle(
            new BattleInfo { battle_id = battle.Id, battle_token = battle.TokenOf(1), open_host = "127.0.0.1", open_port = battles.Address.Port }, 1, 2);
        // The battle must count its player before maintenance begins, since that count is what
        // keeps the login open below.
        Until(1);
        client.Servers.InMaintenance = true;
        Assert.True(client.Login());

        OnlineBattle.Instance.Leave();
        Until(0);
        Assert.False(client.Login());

        // Updates OnlineBattle on each try, so that joining and leaving can go forward while the
        // test waits for the battle server's count.
        void Until(int players) => client.Until(() =>
        {
            OnlineBattle.Instance.Update(0.01f);
            return battles.PlayerCount == players;
        });
    }

    /// <summary>Otherwise one player would take the places of many.</summary>
    [Fact]
    public async Task WhoseLineBreaksAgainAndAgainIsHereOnce()
    {
        using var client = new TestClient();
        // The login is done by plain posts, because the test opens its lines itself instead of
        // leaving that to the client. Login gives the player and a token, and Select turns the
        // token into a port and a token for the game server.
        var player = (await JsonClient.Post<AuthResult>(client.Servers.Address + "LoginService.Login", new LoginArgs { channel = ChannelType.UserPwd, uid = TestClient.Build.DebugAccountId, token = "0123456789abcdef" })).data;
        var server = (await JsonClient.Post<SelectResult>(client.Servers.Address + "LoginService.Select", new SelectArgs { token = player.token })).data.server;
        // All ten lines carry the same session, which is how the server can tell a returning
        // player from another one.
        var (session, lines) = (Guid.NewGuid().ToString(), new List<ServiceNetwork>());
        for (var i = 0; i < 10; i++)
        {
            var line = new ServiceNetwork();
            lines.Add(line);
            line.SetValue("player", player.id.ToString());
            line.SetValue("session", session);
            Assert.Null(line.Connect("127.0.0.1", server.port));
            NetHead answer = null;
            // Only the first line logs in. The nine others send a mere heartbeat, so the player
            // and session values sent along must be enough to take the session up again.
            line.Call<ICallback>("player,session", i == 0 ? new PlayerRequestLogin { token = server.token, serverVersion = GameServerConfig.Instance.serverVersion } : new PlayerRequestHeartBeat(), (head, _) => answer = head);
            // The answer comes only while the line is updated, so the wait does both. The older
            // lines are left alone until the end.
            client.Until(() =>
            {
                line.Update(0);
                return answer != null;
            });
            Assert.Equal(0, answer.Errno);
        }

        // A line learns that the server has closed it only when it is updated, so all ten are
        // updated until a single one is left.
        client.Until(() =>
        {
            lines.ForEach(static line => line.Update(0));
            return lines.Count(static line => line.IsConnected) == 1;
        });
        // The one left has to be the newest; keeping the first and dropping the others would pass
        // the count but shut out the player who came back.
        Assert.True(lines[^1].IsConnected);
        lines[^1].Close();
    }

    [Fact]
    public void OnlyTheDeviceThatMadeAnAccountIsLetIn()
    {
        using var client = new TestClient();
        Assert.True(client.Login());

        // Same account but another key: the login is refused, with a single message.
        Assert.False(client.Login("another key, just as long"));
        Assert.Single(client.Shown);
    }

    /// <summary>
    /// Harms the client's files in three rounds. After each the login must succeed and give the
    /// same player, since a new account would let him in as well but without his progress.
    /// </summary>
    [Fact]
    public void DamagedFilesOfTheDeviceLockNobodyOut()
    {
        using var client = new TestClient();
        Assert.True(client.Login());
        var player = PlatformManager.Instance.GetUserId();

        // Three kinds of damage at once: bytes that are no text, an empty file, and JSON that is
        // valid but holds null where an object is expected.
        File.WriteAllBytes(Path.Combine(client.Folder, "account.txt"), new byte[8]);
        File.WriteAllText(Path.Combine(client.Folder, "account.secret"), "");
        File.WriteAllText(Path.Combine(client.Folder, "account.servers"), "null");
        Assert.True(client.Login());
        Assert.Equal(player, PlatformManager.Instance.GetUserId());

        // An account name cut off after four characters is still readable text, so it can be told
        // from a whole one only by its content or by another record.
        File.WriteAllText(Path.Combine(client.Folder, "account.txt"), TestClient.Build.DebugAccountId[..4]);
        Assert.True(client.Login());
        Assert.Equal(player, PlatformManager.Instance.GetUserId());

        // Now both files are missing altogether, while account.servers is left as the last login
        // wrote it.
        File.Delete(Path.Combine(client.Folder, "account.txt"));
        File.Delete(Path.Combine(client.Folder, "account.secret"));
        Assert.True(client.Login());
        Assert.Equal(player, PlatformManager.Instance.GetUserId());
    }

    [Fact]
    public async Task WhoseKeyAnotherProgramHoldsIsLetInAllTheSame()
    {
        using var client = new TestClient();
        Assert.True(client.Login());
        // FileShare.None keeps others from opening the file as long as this stream lives. The
        // login below begins during the 150 milliseconds in which it is held.
        var hold = new FileStream(Path.Combine(client.Folder, "account.secret"), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        var letGo = Task.Delay(150).ContinueWith(_ => hold.Dispose());
        Assert.True(client.Login());
        // Waits until the stream is closed, so that the client is not disposed while its folder
        // still has a file in use.
        await letGo;
    }

    [Fact]
    public void AFullDiskKeepsNobodyFromLoggingIn()
    {
        using var client = new TestClient();
        // A folder with the name of the file makes writing that file fail, as a full disk would,
        // without filling one.
        Directory.CreateDirectory(Path.Combine(client.Folder, "account.servers"));

        Assert.True(client.Login());
    }

    /// <summary>Many rename the file to play alone for a while.</summary>
    [Theory]
    [InlineData("GameServerConfig.txt.txt", true)]
    [InlineData("GameServerConfig (1).txt", true)]
    [InlineData("GameServerConfig - Copy.txt", true)]
    [InlineData("GameServerConfig-2.txt", true)]
    [InlineData("GameServerConfig.txt.off", false)]
    [InlineData("GameServerConfig.old.txt", false)]
    public void TheFileOfAHostLeadsToHimUnderTheNamesThatSystemsMake(string name, bool leads)
    {
        using var client = new TestClient();
        var file = Path.Combine(AppContext.BaseDirectory, name);
        File.WriteAllText(file, """{ "serverConfig": { "": { "loginBaseURL": "http://host/" } } }""");
        // Without an instance the next access reads the files anew, so the file has to be written
        // before this line.
        GameServerConfig.Instance = null;
        Assert.Equal(leads, GameServerConfig.Instance.CurrentConfig.loginBaseURL == "http://host/");
        // The folder of the program is shared by the tests; a file left here would lead later ones
        // to a host that does not exist.
        File.Delete(file);
    }

    /// <summary>The old one still lies there. A copy is only what somebody has put aside.</summary>
    [Theory]
    [InlineData("GameServerConfig (1).txt", true)]
    [InlineData("GameServerConfig - Copy.txt", false)]
    public void OfTwoFilesOfHostsTheNewerLeadsToHim(string name, bool leads)
    {
        using var client = new TestClient();
        // The rule has to hold both beside the program and in the client's own folder.
        foreach (var folder in new[] { AppContext.BaseDirectory, client.Folder })
        {
            var (old, added) = (Path.Combine(folder, GameServerConfig.FileName), Path.Combine(folder, name));
            File.WriteAllText(old, """{ "serverConfig": { "": { "loginBaseURL": "http://old/" } } }""");
            // Two files written one right after the other could have nearly the same time. A whole
            // day makes plain which is older.
            File.SetLastWriteTimeUtc(old, DateTime.UtcNow.AddDays(-1));
            File.WriteAllText(added, """{ "serverConfig": { "": { "loginBaseURL": "http://new/" } } }""");
            GameServerConfig.Instance = null;
            var address = GameServerConfig.Instance.CurrentConfig.loginBaseURL;
            // Deleted before the assertion, so that a failure leaves no files behind for the next
            // round or another test.
            File.Delete(old);
            File.Delete(added);
            Assert.Equal(leads ? "http://new/" : "http://old/", address);
        }
    }

    /// <summary>
    /// A port above 65535, an unknown scheme and a missing scheme. Each must make Login return
    /// false instead of throwing or waiting without end.
    /// </summary>
    [Theory]
    [InlineData("http://192.168.1.20:271000/")]
    [InlineData("htp://192.168.1.20:27100/")]
    [InlineData("192.168.1.20:27100/")]
    public void AMistypedAddressEndsTheLogin(string address)
    {
        using var client = new TestClient();
        GameServerConfig.Instance.serverConfig["here"] = new ConfigData { loginBaseURL = address };

        Assert.False(client.Login());
    }

    /// <summary>Accounts from before each server had a key of its own. Others' servers see the old one only when the player says so.</summary>
    [Theory]
    [InlineData("127.0.0.1")]
    [InlineData("localhost")]
    public void TheOldKeyOpensAnAccountOnceMore(string address)
    {
        using var client = new TestClient();
        var old = Path.Combine(client.Folder, "account.key");
        File.WriteAllText(old, "0123456789abcdef");
        var args = new LoginArgs { channel = ChannelType.UserPwd, uid = TestClient.Build.DebugAccountId, token = "0123456789abcdef" };
        // Makes the account with the old key by a direct post, before the client has had a chance
        // to bring a key of its own.
        var player = Login().data.id;
        GameServerConfig.Instance.serverConfig["here"] = new ConfigData { loginBaseURL = client.Servers.Address.Replace("127.0.0.1", address) };

        Assert.Equal(address == "127.0.0.1", client.Login());
        client.SaysYes = true;
        Assert.True(client.Login());
        Assert.Equal(player.ToString(), PlatformManager.Instance.GetUserId());
        // The login has replaced the key, so the old one is now wrong. That is why it opens the
        // account only once more.
        Assert.Equal(AuthResult.WrongKey, Login().code);
        File.Delete(old);
        // With the old file gone and nobody saying yes, only the new key can open the account.
        client.SaysYes = false;
        Assert.True(client.Login());

        // Goes past the client and its files, so the answer shows what the server itself thinks of
        // the old key.
        AuthResult Login() => JsonClient.Post<AuthResult>(client.Servers.Address + "LoginService.Login", args).GetAwaiter().GetResult();
    }

    /// <summary>Only the player can know; a server that asks for another's key gets none without him.</summary>
    [Fact]
    public async Task AServerThatHasMovedIsFoundAgainByItsFormerPlace()
    {
        using var client = new TestClient();
        const string former = "http://old.example:27100/";
        // Keys are made from the address and the device's secret, so this is the key that the
        // client would have used at the former place.
        var args = new LoginArgs { channel = ChannelType.UserPwd, uid = TestClient.Build.DebugAccountId, token = AccountKey.For(former, AccountKey.Secret) };
        var player = (await JsonClient.Post<AuthResult>(client.Servers.Address + "LoginService.Login", args)).data.id;
        // Tells the client that it once knew a server at the former address. Without this entry it
        // would have no other key to offer.
        File.WriteAllText(Path.Combine(client.Folder, "account.places"), """{"old.example:27100":"old.example:27100"}""");

        GameServerConfig.Instance.serverConfig["here"] = new ConfigData { loginBaseURL = client.Servers.Address.Replace("127.0.0.1", "localhost") };

        // Without the player's consent the client must not try the former key, and the login ends
        // with the message for a wrong login.
        Assert.False(client.Login());
        Assert.Equal(["LoginServerError1002"], client.Shown);
        client.SaysYes = true;
        Assert.True(client.Login());
        Assert.Equal(player.ToString(), PlatformManager.Instance.GetUserId());
        client.SaysYes = false;
        // Even with account.servers unreadable and no consent given, the login must work, so
        // moving the account cannot depend on that file alone.
        File.WriteAllBytes(Path.Combine(client.Folder, "account.servers"), new byte[8]);
        Assert.True(client.Login());
    }

    /// <summary>Who runs the servers goes to them by either.</summary>
    [Fact]
    public void AServerOfThisComputerIsFoundByItsAddressInTheHouse()
    {
        using var client = new TestClient { SaysYes = true };
        Assert.True(client.Login());
        var player = PlatformManager.Instance.GetUserId();
        // The same server under another name. As keys depend on the address, the client has to
        // connect the two or it would come in as a stranger.
        GameServerConfig.Instance.serverConfig["here"] = new ConfigData { loginBaseURL = client.Servers.Address.Replace("127.0.0.1", "localhost") };

        Assert.True(client.Login());
        Assert.Equal(player, PlatformManager.Instance.GetUserId());
    }

    [Fact]
    public void WhoRunsTheServersClosesAnAccount()
    {
        using var client = new TestClient();
        Assert.True(client.Login());

        // One account number per line. The player stands second, so a reader that stops after the
        // first line would fail here, and the servers are not restarted, so the file must count
        // while they run.
        File.WriteAllText(Path.Combine(client.Folder, "closed.txt"), $"100\n{PlatformManager.Instance.GetUserId()}\n");
        Assert.False(client.Login());
        Assert.Single(client.Shown);
    }

    /// <summary>A mistyped number must not become the account of somebody who comes later.</summary>
    [Fact]
    public void WhoRunsTheServersLetsAFriendBackIntoHisAccountFromANewComputer()
    {
        using var client = new TestClient();
        // Each account logs in with a key of its own, as if from its own computer. The number
        // returned tells which player the servers led it to.
        string PlayerOf(string account)
        {
            Assert.True(client.Login($"a key of {account}, long enough", account));
            return PlatformManager.Instance.GetUserId();
        }

        var (old, stranger, begun) = (PlayerOf("old"), PlayerOf("stranger"), PlayerOf("new"));
        var file = Path.Combine(client.Folder, "returned.txt");

        // None of these lines may count: the first names a player who does not exist yet, the
        // second begins with a word, and the third has only one number.
        File.WriteAllText(file, $"{begun} {long.Parse(begun) + 1} mistyped\nTom {begun} {stranger}\n{begun}\n");
        Assert.Equal(begun, PlayerOf("new"));

        // The first number is the new account, the second the one it shall lead to, and the rest
        // is a remark. The bad lines above it stay in the file and must not get in its way.
        File.AppendAllText(file, $"{begun} {old} Tom's new computer");
        Assert.Equal([old, stranger, old], [PlayerOf("new"), PlayerOf("stranger"), PlayerOf("old")]);
        // Being led to the old account does not replace the check of the key: another key for the
        // new account is still refused.
        Assert.False(client.Login("another key, just as long", "new"));
    }

    [Fact]
    public void WhoRunsTheServersWritesToEverybodyOnce()
    {
        using var client = new TestClient();
        Assert.True(client.Login());
        var service = client.Session.Service;
        // Opens all waiting mails and gives the diamonds held afterwards, so each call also
        // changes the account.
        int Diamonds() => client.Ask<CallbackReceiveMailBatch>(reply => service.ReceiveMailBatchAsync(new PlayerRequestReceiveMailBatch(), reply)).getItems.leftItems.diamond;
        // Also clears away the mails that a new player starts with, so that later differences come
        // from the file alone.
        var before = Diamonds();

        // Only the first mail is valid, and its last day is today. The others would add 1000 or
        // more each if let through: they are too late, name an unknown item, hold a negative
        // number or one above 2147483647, write the day in another form, or misspell a key. The
        // comment and the last comma must not spoil the file either.
        File.WriteAllText(Path.Combine(client.Folder, "mails.json"), $$"""
            // Anything may be wrong with some of them.
            [{"name": "nap", "title": "Sorry!", "text": "The server slept.", "items": {"100002": 30}, "until": "{{DateTime.Now:yyyy-MM-dd}}"},
             {"name": "old", "title": "Too late", "text": "", "items": {"100002": 1000}, "until": "2020-01-31"},
             {"name": "no such thing", "title": "", "text": "", "items": {"100002": 1000, "999999999": 1} },
             {"name": "too few", "title": "", "text": "", "items": {"100002": 1000, "100001": -5} },
             {"name": "too many", "title": "", "text": "", "items": {"100002": 3000000000} },
             {"name": "no such day", "title": "", "text": "", "items": {"100002": 1000}, "until": "31.01.2027"},
             {"name": "misspelled", "title": "", "text": "", "itmes": {"100002": 1000} },]
            """);
        // Any request will do: the mail has to reach a player who is already logged in.
        client.Ask<CallbackStamina>(reply => service.StaminaAsync(new PlayerRequestStamina(), reply));

        Assert.Equal(before + 30, Diamonds());
        // The file is still there after the restart, so the sum stays the same only if the servers
        // have stored who got the mail.
        client.StartServers();
        Assert.True(client.Login());
        service = client.Session.Service;
        Assert.Equal(before + 30, Diamonds());
    }

    [Fact]
    public void TheLoginOpensThePlatformServices()
    {
        using var client = new TestClient();
        Assert.True(client.Login());
        var session = client.Session;
        // Builds the platform's caller from nothing but what the login handed over: address, app,
        // player and token.
        var invoker = new DefaultHttpServiceInvoker { URL = session.ServiceURL, AppId = session.ServiceAppid, UserId = PlatformManager.Instance.GetUserId(), Token = session.ServiceToken };
        Assert.Equal(3, new MailService(invoker).CountMails(null, [MailState.New], null).Ok().Total);

        // A token asked for later differs from the first one and must open the services just as
        // well.
        invoker.Token = client.Ask<CallbackServiceToken>(reply => session.Service.ServiceTokenAsync(new PlayerRequestServiceToken(), reply)).serviceToken;
        Assert.NotEqual(session.ServiceToken, invoker.Token);
        new FriendService(invoker).GetFriendList().Ok();
    }

    /// <summary>Its stopwatch stands still meanwhile.</summary>
    private sealed class SleepingDevice : TimeProvider
    {
        public TimeSpan Slept { get; set; }

        /// <summary>
        /// Only the clock is moved. GetTimestamp is left as it is, so the elapsed time shows
        /// nothing of the sleep, and the difference between the two is what gives it away.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Slept;
    }
}
