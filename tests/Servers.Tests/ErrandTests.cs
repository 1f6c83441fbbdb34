/*
 * Runs a game client against servers of its own and breaks the line, the servers or the game while
 * a request is under way, then checks that its effect comes exactly once. Requests without an
 * answer are errands, kept in the player's save; Errands.Update brings them there, and TakeUp
 * takes them from the save that was read last. Most tests note the cassettes, ask for something,
 * break something, log in again and compare. Session, save and storage are static and shared with
 * the game, so the constructor sets them up and Dispose puts them back. Two tests near the end
 * look at DoneRequests and at the questions without this client.
 */
using System;
using System.IO;
using System.Linq;
using System.Threading;
using Brindlex;
using GameLogic;
using Gravenmoor.Servers;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

/// <summary>What changes an account is done once, whatever is lost on the way.</summary>
public sealed class ErrandTests : IDisposable
{
    /// <summary>
    /// What one cheat request adds to the cassettes, so the difference tells how often it was done.
    /// </summary>
    private const int Tapes = 100;
    /// <summary>
    /// Seconds that a test sleeps before Errands.Update while a request is still unanswered.
    /// </summary>
    private const double LongerThanPatience = 1.1;

    private readonly TestClient client = new();

    /// <summary>
    /// The saves have to be open before Login, which reads them.
    /// </summary>
    public ErrandTests()
    {
        SaveManager.Open(Path.Combine(client.Folder, "saves"));
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.Hall;
        Login();
    }

    /// <summary>Who or what is gone while the player waits for his answer.</summary>
    public enum Gone
    {
        Line,
        Server,
        Game,
    }

    /// <summary>
    /// Read anew from the client each time, since StartGame puts another session in its place. A
    /// test that needs the old one keeps it in a variable.
    /// </summary>
    private ServiceNetworkManager Session => client.Session;

    /// <summary>
    /// Asks the server and waits for the answer, so it needs a line that works; the same goes for
    /// Cassettes.
    /// </summary>
    private int Stamina => client.Ask<CallbackStamina>(reply => Session.Service.StaminaAsync(new PlayerRequestStamina(), reply)).stamina;

    private int Cassettes => client.Ask<CallbackGetPlayerFullInfo>(reply => Session.Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), reply)).cassette;

    /// <summary>
    /// The game's managers and storage are static and would carry this test's state into the next
    /// one.
    /// </summary>
    public void Dispose()
    {
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.TitleMenu;
        NetConnectorManager.Instance.ResetState();
        client.Dispose();
        SaveManager.StoragePlatform = new Storage_Memory();
    }

    /// <summary>
    /// Each loss is tried before the request has left and after the server has had it; the player
    /// must not notice a difference.
    /// </summary>
    [Theory]
    [InlineData(Gone.Line, false)]
    [InlineData(Gone.Line, true)]
    [InlineData(Gone.Server, false)]
    [InlineData(Gone.Server, true)]
    [InlineData(Gone.Game, false)]
    [InlineData(Gone.Game, true)]
    public void AnAnswerThatWasLostIsGivenAgainAndNothingIsDoneTwice(Gone gone, bool hasArrived)
    {
        var before = Cassettes;
        var answers = 0;
        // A good answer counts 1 and a bad one 100, so a failure can never pass for the one answer
        // that is expected.
        void Ask() => Session.Service.CheatAsync(new PlayerRequestCheat { command = $"tapes {Tapes}" }, (head, reply) => answers += head.Errno == 0 && reply != null ? 1 : 100);
        Ask();
        if (hasArrived)
        {
            // It leaves with this frame; the answer would be read in the next.
            Session.Update(0);
            // Time for the server to do it, while the answer stays unread because no frame runs.
            Thread.Sleep(300);
        }

        switch (gone)
        {
            case Gone.Line:
                Session.Reconnect();
                break;
            case Gone.Server:
                client.RestartServers();
                Session.EndSession();
                Session.Reconnect();
                break;
            case Gone.Game:
                // Update is what brings the request into the save. Without it the next game would
                // know nothing of the request, as the unsaved cases of the runs below show.
                Thread.Sleep(TimeSpan.FromSeconds(LongerThanPatience));
                Session.Service.Errands.Update();
                client.StartGame();
                Login();
                break;
        }

        // Who presses once more while he waits has pressed once.
        if (gone != Gone.Game)
        {
            Ask();
            client.Until(() => answers > 0);
        }

        // One cheat's worth, though Ask was called twice where the game lived on: from 500 to 600,
        // not 700.
        Assert.Equal(before + Tapes, Cassettes);
        // The callback went with the old game, so the new one does the request without telling
        // anybody.
        Assert.Equal(gone == Gone.Game ? 0 : 1, answers);
        Assert.False(Session.Service.Errands.Has(typeof(PlayerRequestCheat)));
        // Once the first is answered, the same request counts as a new wish and is done again.
        Ask();
        client.Until(() => answers > (gone == Gone.Game ? 0 : 1));
        Assert.Equal(before + (2 * Tapes), Cassettes);
    }

    /// <summary>
    /// Either way the next login pays; the cases differ in whether the waiting callback still hears
    /// something.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoLeavesBeforeHisRunIsPaidFindsItsPayAtTheNextLogin(bool isKilled)
    {
        client.Ask<CallbackBattleStart>(reply => Session.Service.BattleStartAsync(new PlayerRequestBattleStart { battleID = 1, chapter = 1, playerNum = 1 }, reply));
        var before = Cassettes;
        int? told = null;
        // With the line closed first, the end of the run cannot reach the server before the game
        // is gone.
        Session.CloseAllConnection();
        Session.Service.BattleEndStatsAsync(new PlayerRequestBattleEndStats { battleID = 1, chapter = 1, episode = 1, roomExploredNumber = 8, maxRoomNum = 8, killMonsterNumber = 30 }, (head, _) => told = head.Errno);
        Assert.Null(told);

        if (isKilled)
        {
            // A killed game leaves only what has been written, so the request is put into the save
            // and flushed before the new start.
            Session.Service.Errands.Update();
            SaveManager.StoragePlatform.Flush();
            client.StartGame();
        }
        else
        {
            // An orderly end tells the waiting callback that the connection is lost, though the
            // request itself is kept for later.
            Session.DeInit();
            Assert.Equal((int)E_Code.E_Connection_Lossed, told);
        }

        Login();
        var after = Cassettes;
        Assert.True(after > before);
        // A second login finds nothing left to send, or the run would be paid twice.
        Login();
        Assert.Equal(after, Cassettes);
    }

    /// <summary>The save has the run and its price, or neither; so it is with the end of a run and its pay.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGameThatDiesAsARunBeginsOrEndsLosesNeitherRunNorPrice(bool hasSaved)
    {
        var service = Session.Service;
        var (stamina, cassettes) = (Stamina, Cassettes);
        // The run is set in memory just before its request, as both have to reach the save
        // together.
        PlayerSaveData.Current.continueGameData = new ContinueGameData { levelData = { battleID = 1 } };
        service.BattleStartAsync(new PlayerRequestBattleStart { battleID = 1, chapter = 1, playerNum = 1 });
        Die();
        // Saved: the run is there and the stamina is paid. Not saved: no run, and the stamina is
        // untouched.
        Assert.Equal((hasSaved, hasSaved), (PlayerSaveData.Current.continueGameData != null, Stamina < stamina));

        // Die has started another game, so the old service must not be used any more.
        service = Session.Service;
        // The unsaved case has lost its run, so it is begun again, this time answered and saved,
        // to have one that can end.
        if (!hasSaved)
        {
            client.Ask<CallbackBattleStart>(reply => service.BattleStartAsync(new PlayerRequestBattleStart { battleID = 1, chapter = 1, playerNum = 1 }, reply));
            PlayerSaveData.Current.continueGameData = new ContinueGameData { levelData = { battleID = 1 } };
            SaveManager.SaveAllData(PlayerSaveData.Current, false);
        }

        service.BattleEndStatsAsync(new PlayerRequestBattleEndStats { battleID = 1, chapter = 1, episode = 1, roomExploredNumber = 8, maxRoomNum = 8, killMonsterNumber = 30 });
        PlayerSaveData.Current.continueGameData = null;
        Die();
        // The other way round from the start: saved, the run is gone and paid; not saved, it can
        // still be continued and nothing was paid.
        Assert.Equal((!hasSaved, hasSaved), (PlayerSaveData.Current.continueGameData != null, Cassettes > cassettes));

        void Die()
        {
            if (hasSaved)
            {
                service.Errands.Update();
                SaveManager.StoragePlatform.Flush();
            }

            client.StartGame();
            Login();
        }
    }

    /// <summary>Frames stand still in a minimised window: the server gives it up, and nothing tells it of the other one.</summary>
    [Fact]
    public void AWindowThatStoodStillDoesNotEndTheRunThatGoesOnInAnother()
    {
        // Both windows open the storage with the same number, so they work on the same save.
        SaveManager.InitStoragePlatform(7);
        Login();
        client.Ask<CallbackBattleStart>(reply => Session.Service.BattleStartAsync(new PlayerRequestBattleStart { battleID = 1, chapter = 1, playerNum = 1 }, reply));
        PlayerSaveData.Current.continueGameData = new ContinueGameData { levelData = { battleID = 1 } };
        // The run is on disk before the first window ends it in memory only.
        SaveManager.SaveAllData(PlayerSaveData.Current, false);
        var before = Cassettes;
        PlayerSaveData.Current.continueGameData = null;
        Session.Service.BattleEndStatsAsync(new PlayerRequestBattleEndStats { battleID = 1, chapter = 1, episode = 1, roomExploredNumber = 8, maxRoomNum = 8, killMonsterNumber = 30 });
        Session.CloseAllConnection();
        // These three statics make up the first window; they are kept so that it can be brought
        // back after the second has taken their place.
        var (session, files, save) = (Session, SaveManager.StoragePlatform, PlayerSaveData.Current);

        client.StartGame();
        SaveManager.Open(SaveManager.DataFolder);
        SaveManager.InitStoragePlatform(7);
        Login();
        var (other, itsFiles) = (Session, SaveManager.StoragePlatform);

        // Only what the first window shows from here on counts.
        client.Shown.Clear();
        (ServiceNetworkManager.Instance, SaveManager.StoragePlatform, PlayerSaveData.Current) = (session, files, save);
        // Lets the first window's frames run again until it learns that the account is in use
        // elsewhere.
        client.Until(() => client.Shown.Count > 0);
        // Closing the first window must write neither the ended run nor its errand over the save
        // of the second.
        session.DeInit();
        Assert.Equal(["Dialog_Your_Account_Login_Other_Place"], client.Shown);

        (ServiceNetworkManager.Instance, SaveManager.StoragePlatform) = (other, itsFiles);
        Login();
        // The run can still be continued and nothing was paid for it.
        Assert.Equal((1ul, before), (PlayerSaveData.Current.continueGameData?.levelData.battleID, Cassettes));
    }

    /// <summary>What was bought for the account comes at the next login. What was to help in a fight helps nobody any more, and costs nothing.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoLeavesBeforeAnythingIsAnsweredPaysOnlyForWhatHeGets(bool isKilled)
    {
        var service = Session.Service;
        // Gives the player the refresh chips that are counted at the end.
        client.Ask<CallbackBuyShopItem>(reply => service.BuyShopItemAsync(new PlayerRequestBuyShopItem { shopID = 1, level = 1, shopItemIndex = 5, shopItemID = 106 }, reply));
        var before = Cassettes;
        Session.CloseAllConnection();
        Ask();
        if (isKilled)
        {
            // Lets the first request grow old and be kept before the others are asked.
            Thread.Sleep(TimeSpan.FromSeconds(LongerThanPatience));
            service.Errands.Update();
        }

        // Stands between two requests that must survive, so dropping it may not take a neighbour
        // along or stop the one after it.
        service.UseChipRefreshGearAsync(new PlayerRequestUseChipRefreshGear());
        Ask();
        if (isKilled)
        {
            service.Errands.Update();
            SaveManager.StoragePlatform.Flush();
            client.StartGame();
        }
        else
        {
            Session.DeInit();
        }

        Login();
        var info = client.Ask<CallbackGetPlayerFullInfo>(reply => Session.Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), reply));
        // Both cheats are done here, unlike two presses of a waiting button, and none of the
        // refresh chips is spent.
        Assert.Equal((before + (2 * Tapes), 3), (info.cassette, info.items[GameConfig.Item_Chip_Refresh_Gear]));

        void Ask() => service.CheatAsync(new PlayerRequestCheat { command = $"tapes {Tapes}" }, null, false);
    }

    [Fact]
    public void WhatIsAskedWhileThePlayersSaveIsReadIsInTheNextOne()
    {
        // Logs in without the reading that the Login below adds, to get between the two.
        Session.DeInit();
        Assert.True(client.Login());
        Session.Service.CheatAsync(new PlayerRequestCheat { command = $"tapes {Tapes}" });
        // Stands for the save that has just been read; it knows nothing of the request asked a
        // moment ago.
        PlayerSaveData.Current = new PlayerSaveData();
        Session.Service.Errands.TakeUp();
        Assert.Single(PlayerSaveData.Current.errands);
    }

    /// <summary>Whoever is logged in is asked for anew as long as something is found.</summary>
    [Fact]
    public void WhatAnotherBuildHasLeftBehindIsFoundOnce()
    {
        // No message has this number, so the errand can never be sent. TakeUp has to drop it, or
        // it would report a find for ever.
        PlayerSaveData.Current.errands = [new KeptErrand { series = "other", number = 1, message = uint.MaxValue, content = "" }];
        Assert.True(Session.Service.Errands.TakeUp());
        Assert.False(Session.Service.Errands.TakeUp());
    }

    [Fact]
    public void WhatAnOlderGameHasKeptInAFileOfItsOwnIsDoneOnce()
    {
        var before = Cassettes;
        Session.CloseAllConnection();
        // Errands.Update is not called, so the request survives only through the separate file
        // written next.
        Session.Service.CheatAsync(new PlayerRequestCheat { command = $"tapes {Tapes}" });
        SaveManager.SaveLocal("Errands", PlayerSaveData.Current.errands);
        // The first start does what the file holds; the second shows that it is not done from
        // there again.
        for (var start = 0; start < 2; start++)
        {
            client.StartGame();
            Login();
            Assert.Equal(before + Tapes, Cassettes);
        }
    }

    /// <summary>A game that was killed may lie unused for long, while its player plays on another device.</summary>
    [Fact]
    public void WhatWasDoneIsStillKnownAfterManyLoginsAndManyLostAnswers()
    {
        var done = new DoneRequests();
        // Forty requests of one game, followed below by forty other games with one request each.
        var requests = Enumerable.Range(1, 40).Select(static number => new RequestNumber("killed", number, 1)).ToList();
        requests.ForEach(request => done.Add(request, new Answer(E_Code.E_Ok, "", new Callback(), [])));
        Assert.All(requests, request => Assert.NotNull(done.Find(request)));
        for (var login = 0; login < 40; login++)
        {
            done.Add(new RequestNumber($"{login}", 1, 1), new Answer(E_Code.E_Ok, "", new Callback(), []));
        }

        // Asks only whether they are known as done; their answers need not be there any more.
        Assert.All(requests, request => Assert.True(done.IsDone(request)));
    }

    /// <summary>Nobody asks them again when their answers are lost.</summary>
    [Fact]
    public void QuestionsChangeNothing()
    {
        using var player = new TestPlayer();
        var questions = GameRules.All(true).Requests.Where(typeof(IQuestion).IsAssignableFrom).ToList();
        // Without this an empty list would pass as well.
        Assert.True(questions.Count > 10);
        foreach (var question in questions)
        {
            // The first one of a day may find that time has passed.
            player.Send((IRequest)Activator.CreateInstance(question));
            var before = player.Saved;
            player.Send((IRequest)Activator.CreateInstance(question));
            // Compares the saved account byte for byte, so it does not matter whether the bare
            // request was answered or refused.
            Assert.True(before.AsSpan().SequenceEqual(player.Saved), question.Name);
        }
    }

    /// <summary>The game knows no more than its files.</summary>
    private void Login()
    {
        // The order counts: TakeUp works on the save in Current, so that has to be read first. A
        // player without a save gets a new one.
        Assert.True(client.Login());
        PlayerSaveData.Current = SaveManager.ReadAllDataByIndex(SaveManager.SaveIndex, out _) ?? new PlayerSaveData();
        Session.Service.Errands.TakeUp();
    }
}
