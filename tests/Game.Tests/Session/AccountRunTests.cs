using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using Brindlex.Table;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Gravenmoor.Servers;
using Lockstead;
using PewterTools.Audio;
using purchase;
using Xunit;

namespace Brindlex.Tests;

/// <summary>The game with its own servers, from the start of the program to the rewards of a run.</summary>
public sealed class AccountRunTests : AccountGame
{
    [Fact]
    public void ARunFromTheHallCostsStaminaAndBringsCassettes()
    {
        EnterHall();
        var save = PlayerSaveData.Current;
        var (cassettes, stamina) = (save.cassette.Value, StaminaManager.Instance.Stamina);
        var price = Table.StaminaConfigManager.Instance.GetItem(0).ConsumeStaminaOneTime;

        PortailtHallUIManager.EnterChapter(1);
        StepUntil(static () => GameLogic.GameManager.Instance.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        StepUntil(() => StaminaManager.Instance.Stamina == stamina - price, "the price");

        // The game draws its own pointer, in fights too.
        Input.SetMouse(new System.Numerics.Vector2(50, 50));
        App.Step();
        App.Step();
        Assert.False(Input.CursorVisible);
        GameLogic.GameManager.Instance.GameOver(GameOverType.GameOver, Lockstead.FP.Zero);
        StepUntil(() => PlayerSaveData.Current.cassette.Value > cassettes, "the wage");
        Assert.Equal(1, PlayerSaveData.Current.missionFailedTimes);
    }

    /// <summary>The game may end while the run loads, or between a fall and the next door.</summary>
    [Fact]
    public void ATicketIsTornWhenItsRunStandsAndASecondFlameIsPaidOnce()
    {
        EnterHall(true);
        var (ticket, tickets) = WeaponTickets.Held[0];
        WeaponTickets.Choose(WeaponTickets.WeaponOf(ticket));
        PortailtHallUIManager.EnterChapter(0, 1);
        StepUntil(static () => Scenes.Current == GameScene.Battle, "the way there");
        StepUntilAnswered();
        Assert.Equal(tickets, Held(ticket.ID));
        StepUntil(() => Held(ticket.ID) == tickets - 1, "the price");
        StepUntil(static () => !UIManager.Instance.IsShowingLoading, "the run");
        Assert.Equal((0, ticket.TargetID), (WeaponTickets.Chosen, Hero.Weapon.assetData.DataId));

        // Whatever does not fit into his bag would follow.
        var full = Held(GameConfig.Item_Relive_Coin);
        while (Held(GameConfig.Item_Relive_Coin) == full)
        {
            PlayerSaveData.Current.SaveAllItemValue(Ask<CallbackUseReliveCoin>(static reply => ServiceNetworkManager.Instance.Service.UseReliveCoinAsync(new PlayerRequestUseReliveCoin(), reply)).items);
        }

        var flames = Held(GameConfig.Item_Relive_Coin);
        FallAndRise();
        Assert.Equal(flames - 1, Held(GameConfig.Item_Relive_Coin));
        GameManager.Instance.ReturnToMainMenu(true);
        GameManager.Instance.ContinueGame();
        StepUntil(static () => GameManager.Instance.bPauseGame, "the rest");
        InGameUIManager.instance.GetWindow<UIMobileHeroInfo>().window.Hide();
        FallAndRise();
        Assert.Equal(flames - 1, Held(GameConfig.Item_Relive_Coin));

        // While this run waited he has borrowed a weapon for the next one.
        WeaponTickets.Choose(WeaponTickets.WeaponOf(WeaponTickets.Held[0].Ticket));
        var (borrowed, before) = (WeaponTickets.Chosen, Hero);
        GameLogic.GameManager.Instance.GameOver(GameOverType.GameOver, Lockstead.FP.Zero);
        StepUntil(static () => InGameUIManager.instance.GetWindow<RunEndWindow>() is { buttonGroup.ActiveInHierarchy: true }, "the result");
        InGameUIManager.instance.GetWindow<RunEndWindow>().OnClickRestart();
        StepUntil(() => GameLogic.GameManager.Instance.IsStartBattle && Hero != before && !UIManager.Instance.IsShowingLoading, "the next run");
        Assert.Equal(borrowed, Hero.Weapon.assetData.DataId);

        void FallAndRise()
        {
            Hero.ChangeHPDirect(-Hero.Attr.Hp, false, true, true);
            StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileRelivePanel>(), "the question");
            InGameUIManager.instance.GetWindow<UIMobileRelivePanel>().OnReliveCoinClick();
            StepUntil(() => Held(GameConfig.Item_Relive_Coin) == flames - 1, "the price");
            Assert.True(SaveManager.ReadAllDataByIndex(SaveManager.SaveIndex, out _).continueGameData.hasPaidRelive);
            StepUntil(static () => Hero.IsAlive && !InGameUIManager.instance.IsShowing<UIMobileRelivePanel>(), "his return");
        }
    }

    private static Player Hero => GameLogic.GameManager.Instance.allPlayers[0];

    private static int Held(int item) => PlayerSaveData.Current.GetItemNum(item);

    /// <summary>He takes the agent's own in his hand in the same moment.</summary>
    [Fact]
    public void TheLaboratoryKnowsAWeaponThatThePlayerHasTakenAlong()
    {
        EnterHall();
        BattleStart.Run("seed=7,weapon=111", null);
        StepUntil(static () => GameLogic.GameManager.Instance.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        var used = Ask<CallbackGetPlayerFullInfo>(static reply => ServiceNetworkManager.Instance.Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), reply)).assetsUsed;
        Assert.Equal([101, 111], used);
    }

    /// <summary>Nothing is to be seen of a loss in its first seconds.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoseLineIsLostOnTheWayOutOrHomeIsNotHeldThere(bool goesHome)
    {
        EnterHall();
        if (goesHome)
        {
            Enter(1);
        }

        ServiceNetworkManager.Instance.ErrorLog((int)E_Code.E_Reset, "");
        Step(3);
        if (goesHome)
        {
            GameManager.Instance.ReturnToHall();
        }
        else
        {
            GameManager.Instance.HallToGame();
        }

        StepUntil(static () => ServiceNetworkManager.Instance.CanSendInfo, "the line");
        Step(300);
        Assert.False(UIManager.Instance.disconnectPanel.IsPanelActive());
        StepUntil(() => !UIManager.Instance.IsShowingLoading && (goesHome ? PortailtHallUIManager.instance is { playerDataGeted: true } : Logic.IsStartBattle && !GameManager.Instance.bPauseGame), "the end of the way");
    }

    /// <summary>Who has come home without a line knows his account as it was before.</summary>
    [Fact]
    public void WhatWasOpenedMeanwhileHasNoLockOnceTheLineIsBack()
    {
        EnterHall(true);
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        var lab = PortailtHallUIManager.instance.GetWindow<PortraitUIMobileMainBottomBar>().labPageBtn.door;
        PlayerSaveData.Current.unlockFunctions = [];
        lab.RefreshUI();
        Assert.True(lab.lockObj.ActiveSelf);
        ServiceNetworkManager.Instance.ErrorLog((int)E_Code.E_Reset, "");
        StepUntil(() => !lab.lockObj.ActiveSelf, "the way to the lab");
    }

    [Fact]
    public void InTheTitleNobodyWaitsForALineThatWasLostBefore()
    {
        EnterHall();
        Enter(1);
        ServiceNetworkManager.Instance.ErrorLog((int)E_Code.E_Reset, "");
        Step(3);
        GameManager.Instance.ReturnToTitleScreen();

        // Nor is there a fight that rests while he looks away.
        GameManager.Instance.OnApplicationFocus(false);
        Step(300);
        GameManager.Instance.OnApplicationFocus(true);
        Assert.False(UIManager.Instance.disconnectPanel.IsPanelActive());
    }

    [Fact]
    public void ARunThatWasGivenUpIsOfferedToNobodyWhoLogsInAgain()
    {
        EnterHall();
        Enter(1);
        StepUntil(static () => GameManager.CanContinueGame, "its first save");
        GameManager.Instance.GiveUpRun();
        StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance is { playerDataGeted: true }, "the hall");
        GameManager.Instance.ReturnToTitleScreen();
        ServerSession.Instance.Login(static () => Scenes.Open(GameScene.Hall));
        StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance is { playerDataGeted: true }, "the hall again");
        Assert.False(GameManager.CanContinueGame);
    }

    /// <summary>For the request his save is written, without the run, and read once more.</summary>
    [Fact]
    public void WhoUpdatesWithARunOpenAndARequestWaitingIsToldOnceThatTheRunIsGone()
    {
        EnterHall();
        Enter(1);
        StepUntil(static () => GameManager.CanContinueGame, "its first save");
        GameManager.Instance.LeaveForLater();
        StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance is { playerDataGeted: true }, "the hall");
        StepUntilAnswered();
        PlayerSaveData.Current.errands = [new KeptErrand { series = "before", number = 1, message = PurchaseTypes.Of(new PlayerRequestMarkTipWatched()).Id, content = "" }];
        GameManager.Instance.ReturnToTitleScreen();
        var (build, dialog) = (BuildVersionConfig.Instance, UIManager.Instance.confirmationDialog);
        var revision = build.revision;
        build.revision = "newer";
        try
        {
            LogIn();
            StepUntil(() => dialog.IsPanelActive() && dialog.descriptionText.Text == Texts.Get("SaveDataOldRun"), "the word of it");
            GameManager.Instance.ReturnToTitleScreen();
            LogIn();
            Step(60);
            Assert.False(dialog.IsPanelActive());
        }
        finally
        {
            build.revision = revision;
        }

        static void LogIn()
        {
            ServerSession.Instance.Login(static () => Scenes.Open(GameScene.Hall));
            StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance is { playerDataGeted: true }, "the hall again");
        }
    }

    [Fact]
    public void WhoLacksStaminaForANewRunIsToldSoWhileTheOldOneIsStillHis()
    {
        EnterHall();
        for (var battle = 1UL; Ask<CallbackBattleStart>(reply => ServiceNetworkManager.Instance.Service.BattleStartAsync(new() { battleID = battle, chapter = 1, playerNum = 1 }, reply)).success; battle++)
        {
        }

        PlayerSaveData.Current.continueGameData = new ContinueGameData();
        var dialog = UIManager.Instance.confirmationDialog;
        ChapterStart.Alone(new Planet(1), 1);
        StepUntil(() => dialog.descriptionText.Text == Texts.Get("UI_Hall_Continue_Game"), "the way back");
        dialog.OnNoButtonClicked();
        StepUntil(() => dialog.descriptionText.Text == Texts.Get("Dialog_Confirm_Buy_Stamina"), "more stamina");
        Assert.True(GameManager.CanContinueGame);
    }

    [Fact]
    public void WhoPressesTwiceSetsOutToWhatWasPreparedForHim()
    {
        EnterHall();
        PortailtHallUIManager.EnterChapter(1);
        Enter(1);
        Assert.Equal(Services.BattleLink.BattleID, PlayerSaveData.Current.battleFixedReward.battleID);
    }

    /// <summary>Two at one device play with its account, which gets each of them once: the second would give up a weapon for nothing.</summary>
    [Fact]
    public void WhatAGiftHoldsForTheHallIsOfferedToOneAtADevice()
    {
        EnterHall();
        var preset = GameManager.Instance.GameStartPresetDataInstance;
        preset.LocalHeroIndexs = [0, 1];
        Enter(1);
        preset.LocalHeroIndexs = [];
        var player = GameLogic.GameManager.Instance.GetLocalPlayer();
        var gift = DungeonUnitManager.CreateUnitByPath<AwardTrigger>(player.Position, player.Scene, "devices/gift");
        StepUntil(static () => GameLogic.GameManager.Instance.openAwardTriggerCount == 1, "the gift");
        Assert.Equal((2, null), (gift.GetOutGameDrops(0)?.Count, gift.GetOutGameDrops(1)?.Count));
    }

    [Fact]
    public void WhoLeavesTheRunAtAGiftAndTakesAnotherThingLaterGetsOnlyThat()
    {
        EnterHall();
        Enter(1);
        StepUntil(static () => GameManager.CanContinueGame, "its first save");
        TakeFromGift(0);
        GameManager.Instance.LeaveForLater();
        StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance != null, "the hall");
        GameManager.Instance.ContinueGame();
        StepUntil(static () => GameLogic.GameManager.Instance.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the same run");
        TakeFromGift(2);
        StepUntilAnswered();
        var lost = new PlayerRequestBattleEndStats { battleID = Services.BattleLink.BattleID, gameDifficulty = 1, playerNumber = 1, chapter = 1, episode = 1, maxRoomNum = 10, maxBossNum = 1, roundTime = 600 };
        Assert.Empty(Ask<CallbackBattleEndStats>(reply => ServiceNetworkManager.Instance.Service.BattleEndStatsAsync(lost, reply)).battleFixedReward);

        // The server's two things come first, then those of the run.
        static void TakeFromGift(int index)
        {
            var player = GameLogic.GameManager.Instance.GetLocalPlayer();
            var gift = DungeonUnitManager.CreateUnitByPath<AwardTrigger>(player.Position, player.Scene, "devices/gift");
            StepUntil(static () => GameLogic.GameManager.Instance.openAwardTriggerCount == 1, "the gift");
            gift.Buy(player, index);
            Step(2);
        }
    }

    [Fact]
    public void WhatTheAccountWearsAndHasLearnedComesAlong()
    {
        EnterHall();
        StepUntil(static () => PortraitMainMenuTutorialManager.instance.IsAlive(), "the account");
        var save = PlayerSaveData.Current;
        var before = PortailtHallUIManager.instance.GetPlayerAttributeOutGame(0).ClampMaxHp;
        save.heroLevel[0] = new LevelInfo { level = 6 };
        save.voidArtifactOnBody[0] = new VoidArtifactValue { id = 1, itemID = 240102, level = 1, startNum = 2 };
        save.heroModInSlot[0] = new() { [new HeroInfoModSlotKey()] = new ModValue { id = 2, itemID = 250206, level = 1, brands = [0, 0, 0] } };
        PortailtHallUIManager.EnterChapter(1);
        StepUntil(static () => GameLogic.GameManager.Instance.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        var player = GameLogic.GameManager.Instance.GetLocalPlayer();
        Assert.Equal((1, false), (player.Brands.Count, UIManager.Instance.achievementHint.achievementBGAni.ActiveSelf));
        Assert.Equal([1022], player.VoidArtifacts.Select(static relic => relic.DataId));
        Assert.Equal([206], player.Mods.Select(static mod => mod.DataId));
        Assert.Equal(2, player.Talents.Count);
        Assert.True(player.Attr.ClampMaxHp > before, $"{player.Attr.ClampMaxHp} of {before}");
    }

    [Fact]
    public void WhoWalksThroughTheHallIsTheChosenAgentAsHisPageTellsOfHim()
    {
        EnterHall(true);
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        GameManager.Instance.WalkHall();
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the walked hall");
        var player = Logic.GetLocalPlayer();
        var other = Logic.allHeros[3];
        player.Position = other.Position + new LSVector2(0, 0.6f);
        Step(10);
        var damage = player.PanelDamageInGame;
        foreach (var hero in new[] { 2, 0 })
        {
            PortailtHallUIManager.instance.SetPlayerIndex(hero);
            StepUntil(() => player.Data.heroIndex == hero, "the agent");
            Step(2);
            var page = PortailtHallUIManager.instance.GetPlayerAttributeOutGame(hero);
            Assert.Equal((page.ClampMaxHp, page.ClampMaxHp, page.damage), (player.Attr.Hp, player.Attr.ClampMaxHp, player.Attr.damage));

            // He still stands before another one, and can read his card.
            Assert.True(DungeonUnitDisplayManager.Instance.GetDisplayById<HeroDisplay>(other.UnitId).tips.ActiveSelf);
        }

        Assert.Equal(damage, player.PanelDamageInGame);

        // What he carries is told of over his page.
        PortailtHallUIManager.instance.ShowHeroInfo(player.PlayerIndex);
        StepUntil(static () => PortailtHallUIManager.instance.GetWindow<UIMobileHeroInfo>() is { window.isVisible: true }, "his page");
        PortailtHallUIManager.instance.GetWindow<UIMobileHeroInfo>().OnBombModBtnClick();
        StepUntil(static () => PortailtHallUIManager.instance.GetWindow<UIMobileBombDetailPanel>() is { window.isVisible: true }, "his bombs");
    }

    [Fact]
    public void AWalkedHallSoundsLikeTheHallAndARunLikeItsPlanet()
    {
        EnterHall();
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        GameManager.Instance.WalkHall();
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the walked hall");
        Assert.True(Sounds("hall"));
        PortailtHallUIManager.EnterChapter(1);
        StepUntil(static () => Scenes.Current == GameScene.Battle && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        Assert.True(Sounds("planet_1"));

        // What plays already is not begun again.
        static bool Sounds(string area)
        {
            var before = AudioManager.Instance.Playing;
            AudioManager.Instance.PlayBGSoundByArea(area);
            return AudioManager.Instance.Playing == before;
        }
    }

    [Fact]
    public void WhoWalksThroughTheHallCanSetOutWithOthers()
    {
        EnterHall();
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        GameManager.Instance.WalkHall();
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the walked hall");
        using var server = new BattleServer(IPAddress.Loopback, 0, 250);
        Join(server);

        // He drops out, walks about until the line is back, and is asked into his battle again.
        var panel = UIManager.Instance.disconnectPanel;
        ((IOnlineView)GameManager.Instance).ReturnToMainMenu();
        StepUntil(() => panel.IsAskingForBattle, "the question in the hall");
        PointAt(panel.backAction.GetComponent<UIRect>());
        Click();
        Assert.True(panel.IsAskingForBattle);
        panel.Close();
        GameManager.Instance.WalkHall();
        StepUntil(static () => Scenes.Current == GameScene.WalkedHall && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the walked hall again");
        ((IOnlineView)GameManager.Instance).HideLost();
        StepUntil(() => panel.IsAskingForBattle, "the question in the walked hall");
        panel.ReconnectGame();
        StepUntil(static () => Logic.IsOnline && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the battle again");
        NetConnectorManager.Instance.NetConnectorBattle.SetGamePlayingState(false);
    }

    /// <summary>The server's port for battles is closed. He was asked for this one after each run, and then told that something did not work.</summary>
    [Fact]
    public void WhoWalksThroughTheHallIsNotAskedIntoABattleThatHeNeverCameInto()
    {
        EnterHall();
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        GameManager.Instance.WalkHall();
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the walked hall");
        var battles = NetConnectorManager.Instance.NetConnectorBattle;
        battles.JoinBattle(new BattleInfo { battle_id = 1, battle_token = "", open_host = "127.0.0.1", open_port = 1 }, 0, 2);
        StepUntil(static () => UIManager.Instance.disconnectPanel.TellsEnd, "the word that nobody answers");
        UIManager.Instance.disconnectPanel.backAction.Click();
        Assert.False(battles.GetGamePlayingState());
        errors.Forget();
    }

    /// <summary>The hall asked the server whether a battle waits, by the connection on which he was joining it.</summary>
    [Fact]
    public void WhoseLineToHisAccountComesBackAsHeSetsOutStillComesIntoTheBattle()
    {
        EnterHall();
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        using var server = new BattleServer(IPAddress.Loopback, 0, 250);
        Join(server, static () => ((IOnlineView)GameManager.Instance).HideLost());
        NetConnectorManager.Instance.NetConnectorBattle.SetGamePlayingState(false);
    }

    /// <summary>The floor was laid out a second time, with two heroes for each player: a slow computer needs as long for the first frame as a line to be lost.</summary>
    [Fact]
    public void WhoseLineIsLostInTheFirstFrameGoesOnWithTheSecond()
    {
        EnterHall();
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        using var server = new BattleServer(IPAddress.Loopback, 0, 2);
        Join(server, static () =>
        {
            StepUntil(static () => Logic.IsOnline && Logic.IsStartBattle, "the first frame");
            Assert.Equal(1u, Logic.GetFrameNum());
            NetConnectorManager.Instance.NetConnectorBattle.ReconnectInGame();
        });
        Assert.Single(Logic.allPlayers);
        NetConnectorManager.Instance.NetConnectorBattle.SetGamePlayingState(false);
    }

    /// <summary>He has to press nothing.</summary>
    [Fact]
    public void WhomHisLineTookOutOfABattleIsInItAgainWhenItIsBack()
    {
        using var server = EnterBattle();

        // At another window the fight goes on, and so does he by gamepad.
        GameManager.Instance.OnApplicationFocus(false);
        Step(2);
        Assert.True(JoystickController.AreHeard);
        GameManager.Instance.OnApplicationFocus(true);
        NetConnectorManager.Instance.NetConnectorBattle.lastReconnectError = "no answer";
        ((IOnlineView)GameManager.Instance).ReturnToMainMenu();
        StepUntil(static () => UIManager.Instance.disconnectPanel.IsAskingForBattle, "the word in the hall");
        ((IOnlineView)GameManager.Instance).HideLost();
        StepUntil(static () => Logic.IsOnline && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the battle again");
        NetConnectorManager.Instance.NetConnectorBattle.SetGamePlayingState(false);
    }

    /// <summary>Later he would have taken his first chip already, and hear of it no more.</summary>
    [Fact]
    public void WhoPlaysHisFirstRunWithFriendsElsewhereIsToldWhatEnergyIs()
    {
        using var server = EnterBattle();
        BrindlexConfig.Instance.skipIGTutorial = false;
        var player = Logic.GetLocalPlayer();
        player.Attr.Energy += ChipSelectManager.Instance.GetCurrentMaxEnergyStackNum(player);
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileEnergySelectChipPanel>(), "his choice");
        Assert.True(InGameUIManager.instance.IsShowing<PortraitFirstEnergyTutorial>());
        NetConnectorManager.Instance.NetConnectorBattle.SetGamePlayingState(false);
    }

    /// <summary>The battle goes on without him, and might be over when he comes back.</summary>
    [Fact]
    public void WhoClosesTheGameAfterTheLastBlowInABattleWithOthersHasWon()
    {
        using var server = EnterBattle();
        var room = Hero.Scene;
        room.sceneData.spawnDatas = [new SpawnerData { type = ESpawnerDataType.Boss }];
        (room.spawnpointIndex, room.CurrentState) = (0, DungeonRoomState.Active);
        LogicSceneChangeManager.Instance.ChangeTimes = LogicSceneChangeManager.Instance.GetCurrMaxLevel - 1;
        var king = DungeonUnitManager.CreateMonsterByData(Hero.Position + LSVector2.up, room, MonsterDatabase.Instance.Get(18));
        Step(10);
        king.Attr.SetHp(0, false);
        StepUntil(static () => Logic.IsRunWon, "the last blow");
        var won = PlayerSaveData.Current.statData.stat_MissionComplete.intValue;
        GameManager.Instance.OnApplicationQuit();
        var kept = SaveManager.ReadAllDataByIndex(SaveManager.SaveIndex, out _);
        Assert.Equal((won + 1, false), (kept.statData.stat_MissionComplete.intValue, NetConnectorManager.Instance.NetConnectorBattle.GetGamePlayingState()));

        // The next start asks for his wage.
        Assert.Contains(kept.errands, static errand => errand.message == PurchaseTypes.Of(new PlayerRequestBattleEndStats()).Id);
    }

    /// <summary>It may be a chapter that he has not reached himself.</summary>
    [Fact]
    public void WhoeverIsTheLastOfHisFriendsBeginsNoRunOfHisOwnWhereTheyWere()
    {
        using var server = EnterBattle();
        GameManager.Instance.OnApplicationFocus(false);
        Logic.GameOver(GameOverType.GameOver, Lockstead.FP.Zero);
        StepUntil(static () => InGameUIManager.instance.GetWindow<RunEndWindow>() is { buttonGroup.ActiveInHierarchy: true }, "the result");

        // Nobody is to put it away by gamepad from another window.
        Assert.False(JoystickController.AreHeard);
        GameManager.Instance.OnApplicationFocus(true);
        InGameUIManager.instance.GetWindow<RunEndWindow>().OnClickRestart();
        StepUntil(static () => Scenes.Current == GameScene.Hall && !UIManager.Instance.IsShowingLoading, "the hall");
    }

    private BattleServer EnterBattle()
    {
        EnterHall();
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        var server = new BattleServer(IPAddress.Loopback, 0, 250);
        Join(server);
        return server;
    }

    private static void Join(BattleServer server, Action meanwhile = null)
    {
        var battle = server.CreateBattle(1);
        NetConnectorManager.Instance.NetConnectorBattle.JoinBattle(
            new BattleInfo { battle_id = battle.Id, battle_token = battle.TokenOf(0), open_host = "127.0.0.1", open_port = server.Address.Port }, 0, 1);
        meanwhile?.Invoke();
        StepUntil(static () => Logic.IsOnline && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the battle");
    }

    /// <summary>The hardest is closed to a new player, who may have taken the room over from another one.</summary>
    [Theory]
    [InlineData(true, GameDifficulty.DifficultyNormal)]
    [InlineData(false, GameDifficulty.DifficultyHard)]
    public void TheNextRoomIsAsHardAsTheLastOneAndLedLikeItWhateverItsOwnerChoosesAlone(bool broad, GameDifficulty played)
    {
        EnterHall();
        Enter(1);
        GameManager.ChangeGameDifficulty(GameDifficulty.DifficultyEasy);
        (Logic.CurrGameDifficulty, LogicVoteManager.Instance.VoteType) = (played, VoteType.Polls);
        GameBuild.IsKeyboard = broad;
        try
        {
            HIDelayEventCtrl.Instance.Begin(1);
        }
        finally
        {
            GameBuild.IsKeyboard = false;
        }

        StepUntil(static () => MatchmakingManager.Instance.GetCurrLobbyData(LobbyKeys.Difficulty) != null, "the next room");
        Assert.Equal((GameDifficulty.DifficultyNormal, VoteType.Polls), (MatchmakingManager.Instance.GetGameDifficulty(), MatchmakingManager.Instance.GeVoteType()));
    }

    /// <summary>He may have gone home in the middle of the run.</summary>
    /// <param name="sleeps">The server misses him only when the others look at their result.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhereTheFirstPlayerHasLeftTheNextOneOpensTheRoomInWhichAllMeetAgain(bool sleeps)
    {
        EnterHall();
        BattleStart.Run("players=2", null);
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        GameLogic.BattleData.Instance.CurrentPlayerIndex = 1;
        Logic.allPrePlayerData[0].isOffline = !sleeps;
        HIDelayEventCtrl.Instance.Begin(1);
        Logic.allPrePlayerData[0].isOffline = true;
        StepUntil(static () => MatchmakingManager.Instance.IsCurrentLobbyVaild, "the next room");
    }

    [Fact]
    public void WhoIsTooTiredToMeetTheOthersAgainReadsThatAndNotThatTheirRoomIsGone()
    {
        EnterHall();
        BattleStart.Run("players=2", null);
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        MatchmakingManager.Instance.CheckStamina = static told => told(MatchmakingError.StaminaNotEnough);
        HIDelayEventCtrl.Instance.Begin(1);
        StepUntil(static () => !MatchmakingManager.Instance.IsOnTheWay, "the refusal");
        HIDelayEventCtrl.Instance.OnNextGameLobby(default);
        StepUntil(static () => HIDelayEventCtrl.Instance.OpensLobby, "the answer");
        HIDelayEventCtrl.Instance.OpenLobby();
        Assert.Equal(Texts.Get("Notice_No_Enough_Staminna"), UIManager.Instance.commonHint.hintText.Text);
    }

    [Fact]
    public void WhoMeetsTheOthersAgainIsToldNewsWhenHeLeavesTheirRoom()
    {
        EnterHall();
        ServiceNetworkManager.Instance.Service.CheatAsync(new PlayerRequestCheat { command = "everyAgent" });
        BattleStart.Run("players=2", null);
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        HIDelayEventCtrl.Instance.Begin(1);
        StepUntil(static () => MatchmakingManager.Instance.IsCurrentLobbyVaild, "the next room");
        HIDelayEventCtrl.Instance.OnNextGameLobby(new() { lobby = ulong.Parse(MatchmakingManager.Instance.GetCurrLobbyID()) });
        StepUntil(static () => HIDelayEventCtrl.Instance.OpensLobby, "his place there");
        GameManager.Instance.ReturnToHall();
        StepUntil(static () => PortailtHallUIManager.instance is { playerDataGeted: true, SubPageCount: > 0 }, "the room");
        Step(30);
        Assert.IsType<UIMobileLobby>(Top());
        Assert.Equal(1, PortailtHallUIManager.instance.SubPageCount);

        PortailtHallUIManager.instance.Back(false);
        Step(30);
        Assert.IsType<PortraitUIMobileNewHeroUnlockPanel>(Top());

        static UIWindowBase Top() => PortailtHallUIManager.currentWindow.Value.GetComponent<UIWindowBase>();
    }

    /// <summary>It may have opened the play with others.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void WhoseAccountRisesInARunIsToldAtHome(bool leavesBefore, bool broad)
    {
        GameBuild.IsKeyboard = broad;
        EnterHall();
        Enter(1);
        Rise();
        if (leavesBefore)
        {
            PlayerSaveData.Current.continueGameData = null;
            PlatformManager.Instance.SignOut();
            ServerSession.Instance.Login(static () => Scenes.Open(GameScene.Hall));
        }
        else
        {
            GameManager.Instance.ReturnToHall();
        }

        if (broad)
        {
            // The menu waits with its news until he walks through the hall, but a task that is paid there may raise him once more.
            StepUntil(static () => PortailtHallUIManager.instance is { playerDataGeted: true }, "the menu");
            Rise();
        }

        StepUntil(static () => PortailtHallUIManager.instance?.GetWindow<UIMobileAccountLevelUp>() is { window.isVisible: true }, "the news");
        Assert.Equal("1", PortailtHallUIManager.instance.GetWindow<UIMobileAccountLevelUp>().accountLevel.previousValue.Text);

        static void Rise() => Ask<Callback>(static reply => ServiceNetworkManager.Instance.Service.CheatAsync(new PlayerRequestCheat { command = "accountExp 100" }, reply));
    }

    [Fact]
    public void WhoGetsLowIsToldOfTheDraughtThatHeCarries()
    {
        EnterHall();
        BattleStart.Run("seed=7,weapon=111", null);
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        BrindlexConfig.Instance.skipIGTutorial = false;
        var player = Logic.GetLocalPlayer();
        player.ChangeHPDirect(10 - player.Attr.Hp, false, true, true);
        Step(90);
        Assert.False(InGameUIManager.instance.IsShowing<PortraitFirstItemTutorial>());

        player.Attr.AddVitality(100, false, false);
        StepUntil(static () => InGameUIManager.instance.IsShowing<PortraitFirstItemTutorial>(), "the lesson");
    }

    [Fact]
    public void ALevelOfTheTowerArmsThePlayerAndOpensTheNext()
    {
        EnterHall();
        BrindlexConfig.Instance.skipIGTutorial = false;
        PortailtHallUIManager.EnterChapter(20001);
        StepUntil(static () => GameLogic.GameManager.Instance.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        StepUntil(static () => Chips.Count > 0, "the chips");
        Assert.Equal(EndLessBattleDataManager.Instance.GetItem(1).ChipSet, Chips);

        // What is lent is no find.
        Step(30);
        Assert.False(InGameUIManager.instance.IsShowing<PortraitFirstItemTutorial>());

        GameLogic.GameManager.Instance.GameOver(GameOverType.MissionComplete, Lockstead.FP.Zero);
        StepUntil(static () => GameManager.Instance.BattleEndCalculateFinish && InGameUIManager.instance.IsShowing<UIMobileGameOverEndless>(), "the result");

        // Who goes on at once and loses still has what he won.
        var result = InGameUIManager.instance.GetWindow<UIMobileGameOverEndless>();
        result.RefreshGameOverData(false, 0, 0, 0, 0, 20001);
        Assert.True(result.rewardsList[0].ActiveSelf);

        GameManager.Instance.ReturnToHall();
        StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance is { playerDataGeted: true }, "the record");
        Assert.Equal(3, TowerSlotData.All().Count);
    }

    [Fact]
    public void WhoAsksForTasksThatAreUnderWayHearsOfThemToo()
    {
        EnterHall();
        var heard = "";
        MissionRequests.RequestMissionData(() => heard += "a");
        MissionRequests.RequestMissionData();
        MissionRequests.RequestMissionData(() => heard += "b");
        StepUntil(() => heard.Length > 0, "the tasks");
        Assert.Equal("ab", heard);
    }

    /// <summary>The window may close, or another one take over the account, before the player's files are read.</summary>
    [Fact]
    public void WhatIsBeingReadIsNotWrittenOver()
    {
        EnterHall();
        StepUntil(static () => PortraitMainMenuTutorialManager.instance.IsAlive(), "the hall");
        PlayerSaveData.Current.playedTick = 99;
        SaveManager.SaveAllData(PlayerSaveData.Current, false);
        CallbackGetPlayerFullInfo known = null;
        PlatformSaveDataManager.Instance.GetPlayerFullInfoAsync(info => known = info, null);
        StepUntil(() => known != null, "the account");

        PlayerSaveData.Current = new PlayerSaveData();
        GameManager.Instance.InstallPlayer((ulong)PlatformManager.Instance.playerid, known, static () => { });
        SaveManager.SaveAllData(PlayerSaveData.Current, false);
        Assert.Equal(99, SaveManager.ReadAllDataByIndex(SaveManager.SaveIndex, out _).playedTick);

        StepUntil(static () => PlayerSaveData.Current.playedTick == 99, "what was saved");
        PlayerSaveData.Current.playedTick = 100;
        SaveManager.SaveAllData(PlayerSaveData.Current, false);
        Assert.Equal(100, SaveManager.ReadAllDataByIndex(SaveManager.SaveIndex, out _).playedTick);
    }

    /// <summary>The disk was full from the last room of the run until the game ended.</summary>
    /// <param name="isKept">Otherwise the game's own servers could not write down the wage either, and it is lost with the game.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyARunThatWasPaidForGoodIsNotOfferedAgain(bool isKept)
    {
        EnterHall();
        Enter(1);
        var servers = Path.Combine(GameDevConfig.DataFolder, "servers");
        if (!isKept)
        {
            Directory.Delete(servers, true);
            File.WriteAllText(servers, "");
            StepUntil(static () => !ServerSession.ServersKeep, "the disk that takes nothing");
        }

        GameLogic.GameManager.Instance.GameOver(GameOverType.GameOver, Lockstead.FP.Zero);
        StepUntil(static () => GameManager.Instance.BattleEndCalculateFinish, "the wage");
        PlayerSaveData.Current.continueGameData = new ContinueGameData { levelData = { battleID = Services.BattleLink.BattleID } };
        SaveManager.SaveAllData(PlayerSaveData.Current, false);

        var info = Ask<CallbackGetPlayerFullInfo>(static reply => ServiceNetworkManager.Instance.Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), reply));
        var isRead = false;
        GameManager.Instance.InstallPlayer((ulong)PlatformManager.Instance.playerid, info, () => isRead = true);
        StepUntil(() => isRead, "his save");
        Assert.Equal(isKept, PlayerSaveData.Current.continueGameData == null);

        if (!isKept)
        {
            // There is room again before the game ends.
            File.Delete(servers);
        }
    }

    /// <summary>The title would find it, ask once more, read the player anew and so on.</summary>
    [Fact]
    public void WhatWasAnsweredAsThePlayerIsReadIsNotFoundInHisSave()
    {
        EnterHall();
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        var service = ServiceNetworkManager.Instance.Service;
        var info = Ask<CallbackGetPlayerFullInfo>(reply => service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), reply));
        var isRead = false;
        service.BattleStartAsync(
            new PlayerRequestBattleStart { battleID = 1, chapter = 1, playerNum = 1 },
            (_, _) => GameManager.Instance.InstallPlayer((ulong)PlatformManager.Instance.playerid, info, () => isRead = true));
        StepUntil(() => isRead, "his save");
        Assert.Empty(PlayerSaveData.Current.errands);
    }

    [Fact]
    public void WhoLogsInAfterAnotherIsNotAskedIntoHisBattle()
    {
        EnterHall();
        StepUntil(static () => PortraitMainMenuTutorialManager.instance.IsAlive(), "the hall");
        var battles = NetConnectorManager.Instance.NetConnectorBattle;
        battles.SetGamePlayingState(true);
        PlatformManager.Instance.SignOut();
        BuildVersionConfig.Instance.GenerateRandomAccountId();
        ServerSession.Instance.Login(static () => Scenes.Open(GameScene.Hall));

        // His line fails while the hall opens: it has to tell him of his files all the same.
        StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance is { playerDataGeted: false }, "his hall");
        GameManager.Instance.allPlayerSaveData[SaveManager.SaveIndex].fileState = ReadFileState.FileBroken;
        ((IOnlineView)GameManager.Instance).HideLost();
        StepUntil(static () => PortraitMainMenuTutorialManager.instance.IsAlive(), "the hall of the other");
        Assert.False(battles.GetGamePlayingState());
        StepUntil(static () => UIManager.Instance.confirmationDialog.IsPanelActive(), "the word on his files");
    }

    /// <summary>His device has computed something else than those of his friends.</summary>
    [Fact]
    public void WhoIsSentOutOfABattleIsStillAskedBackIntoIt()
    {
        using var server = EnterBattle();
        var battles = NetConnectorManager.Instance.NetConnectorBattle;
        OVEvent.ViewLayerEvent.Invoke(new CustomEvents.Unsync { needDisconnect = true });
        StepUntil(static () => UIManager.Instance.disconnectPanel.TellsEnd, "the word that he is out");
        UIManager.Instance.disconnectPanel.backAction.Click();
        var isKept = battles.GetGamePlayingState();
        battles.SetGamePlayingState(false);
        Assert.True(isKept);
    }

    [Fact]
    public void WhoseBattleEndedWithHisOwnServersIsNotAskedIntoItForEver()
    {
        EnterHall();
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        var battles = NetConnectorManager.Instance.NetConnectorBattle;
        battles.ReconnectData.battleInfo = new BattleInfo { battle_id = 1, battle_token = "", open_host = "127.0.0.1", open_port = 1 };
        battles.SetGamePlayingState(true);
        ((IOnlineView)GameManager.Instance).HideLost();
        StepUntil(() => !battles.GetGamePlayingState(), "the word that it is over");
        errors.Forget();
        Assert.False(UIManager.Instance.disconnectPanel.IsPanelActive());
    }

    /// <summary>It had not answered when he wanted back, and its number and all that it was worth were gone with the next run.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABattleThatWaitsForThePlayerIsStillPaidAfterARunAlone(bool broad)
    {
        EnterHall();
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        GameBuild.IsKeyboard = broad;
        Ask<CallbackBattleStart>(static reply => ServiceNetworkManager.Instance.Service.BattleStartAsync(new() { battleID = 1, chapter = 1, playerNum = 2 }, reply));
        var battles = NetConnectorManager.Instance.NetConnectorBattle;
        battles.Remember(new BattleInfo { battle_id = 1, battle_token = "", open_host = "127.0.0.1", open_port = 1 }, 0, 2, []);
        Enter(1);
        Logic.GameOver(GameOverType.GameOver, Lockstead.FP.Zero);
        StepUntil(static () => InGameUIManager.instance.GetWindow<RunEndWindow>() is { buttonGroup.ActiveInHierarchy: true }, "the result");
        InGameUIManager.instance.GetWindow<RunEndWindow>().OnClickReturnToHall();
        StepUntil(static () => UIManager.Instance.commonHint.hintText.Text == Texts.Get("GameIsOver"), "his wage for the first one");
        Assert.False(battles.GetGamePlayingState());
        errors.Forget();
    }

    /// <summary>He and his friends have a new version: nobody can play it on.</summary>
    [Fact]
    public void ABattleOfAnotherBuildIsPaidLikeOneThatHasEnded()
    {
        EnterHall();
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        Ask<CallbackBattleStart>(static reply => ServiceNetworkManager.Instance.Service.BattleStartAsync(new() { battleID = 1, chapter = 1, playerNum = 2 }, reply));
        var battles = NetConnectorManager.Instance.NetConnectorBattle;
        battles.ReconnectData.battleInfo = new BattleInfo { battle_id = 1, battle_token = "", open_host = "127.0.0.1", open_port = 1 };
        battles.SetGamePlayingState(true);
        battles.ReconnectData.gameVersion = "older";
        ((IOnlineView)GameManager.Instance).HideLost();
        StepUntil(static () => UIManager.Instance.commonHint.hintText.Text == Texts.Get("GameIsOver"), "his wage");
        Assert.False(battles.GetGamePlayingState());
    }

    [Fact]
    public void ADeletedSaveIsNotWrittenAgain()
    {
        EnterHall();
        StepUntil(static () => PortraitMainMenuTutorialManager.instance.IsAlive(), "the account");
        var save = PlayerSaveData.Current;
        save.statData.stat_PlayCount.intValue = 12;
        save.playedTick = 99;
        SaveManager.SaveAllData(save, false);
        GameManager.Instance.DeletePlayerSaveData(0);
        SaveManager.SaveAllData(PlayerSaveData.Current, false);
        var read = SaveManager.ReadAllDataByIndex(0, out _);
        Assert.Equal((0, 0), (read.statData.stat_PlayCount.intValue, read.playedTick));

        // The account is the server's.
        Assert.Equal(300, PlayerSaveData.Current.cassette.Value);
        Assert.NotEmpty(PlayerSaveData.Current.statData.assetLevel);
    }

    /// <summary>What this device has kept of him goes as well, also the run that he has left.</summary>
    [Fact]
    public void WhoThrowsHisGameAwayComesInAsANewPlayer()
    {
        EnterHall();
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        Ask<Callback>(static reply => ServiceNetworkManager.Instance.Service.CheatAsync(new PlayerRequestCheat { command = "tapes 5" }, reply));
        var (save, number) = (PlayerSaveData.Current, PlatformManager.Instance.playerid);
        save.statData.stat_PlayCount.intValue = 12;
        save.continueGameData = new ContinueGameData();
        SaveManager.SaveAllData(save, false);
        GameManager.Instance.BeginAnew();
        StepUntil(static () => Scenes.Current == GameScene.Title, "the title");
        Assert.Equal(ReadFileState.FileNotExist, StateOfSave());

        ServerSession.Instance.Login(static () => Scenes.Open(GameScene.Hall));
        StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance is { playerDataGeted: true }, "the hall");
        Assert.NotEqual(number, PlatformManager.Instance.playerid);
        save = PlayerSaveData.Current;
        Assert.Equal((300, 0, null), (save.cassette.Value, save.statData.stat_PlayCount.intValue, save.continueGameData));

        static ReadFileState StateOfSave()
        {
            _ = SaveManager.ReadAllDataByIndex(0, out var state);
            return state;
        }
    }

    /// <summary>What was bought is spent in the run, what the run held comes home, and both sides count the same.</summary>
    [Fact]
    public void ARunPaysAndCostsToTheLastCoin()
    {
        const int gear = GameConfig.Item_Chip_Refresh_Gear, coin = GameConfig.Item_Relive_Coin;
        EnterHall();
        var service = ServiceNetworkManager.Instance.Service;
        var battle = GameLogic.GameManager.Instance;

        // Three gears are bought, and a lost run brings the offer of a coin.
        PlayerSaveData.Current.SaveGetItems(Ask<CallbackBuyShopItem>(reply =>
            service.BuyShopItemAsync(new PlayerRequestBuyShopItem { shopID = 1, level = 1, shopItemIndex = 5, shopItemID = 106 }, reply)).getItems, false, false);
        Enter(1);
        battle.GameOver(GameOverType.GameOver, Lockstead.FP.Zero);
        StepUntil(static () => GameManager.Instance.BattleEndCalculateFinish, "the lost run's end");
        var offer = FullInfo().shopGifts.Find(static gift => gift.id == 2);
        PlayerSaveData.Current.SaveGetItems(Ask<CallbackBuyShopGift>(reply =>
            service.BuyShopGiftAsync(new PlayerRequestBuyShopGift { giftID = 2, giftPushTime = offer.pushTime }, reply)).getItems, false, false);
        GameManager.Instance.ReturnToHall();
        StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance != null, "the hall");
        Assert.Equal((3, 1), (PlayerSaveData.Current.GetItemNum(gear), PlayerSaveData.Current.GetItemNum(coin)));

        Enter(1);
        var before = FullInfo();
        var player = battle.GetLocalPlayer();
        var held = PlayerSaveData.Current.battleFixedReward;

        // The second of the things that the server has put into the first gift. Nobody is offered the same twice.
        var gift = DungeonUnitManager.CreateUnitByPath<AwardTrigger>(player.Position, player.Scene, "devices/gift");
        StepUntil(() => battle.openAwardTriggerCount == 1, "the gift");
        Assert.Equal(2, gift.GetOutGameDrops(0).Count);
        gift.Buy(player, 1);
        Assert.Null(gift.GetOutGameDrops(0));

        // A rift is opened, and who came out of it falls.
        var room = player.Scene;
        var rift = DungeonUnitManager.CreateUnitByPath<Rift>(player.Position + Lockstead.LSVector2.up, room, "machines/rift");
        room.allResetableUnits.Add(rift);
        rift.Open(player);
        DungeonUnitManager.CreateMonsterByData(player.Position + Lockstead.LSVector2.up, room, MonsterDatabase.Instance.Get(11));
        StepUntil(() => room.monsters.Count > 0, "the raid");
        StepUntil(() =>
        {
            room.monsters.FindAll(static monster => monster.IsAlive).ForEach(static monster => monster.ChangeHPDirect(-monster.Attr.Hp, false, true, true));
            return room.CurrentState == DungeonRoomState.Cleaned;
        }, "its end");

        var windows = InGameUIManager.instance;
        player.DoGenerateEnergySelectChipsNew(false);
        windows.ShowEnergySelectChipPanel(true, player, 1);
        StepUntil(() => windows.IsShowing<UIMobileEnergySelectChipPanel>(), "the chips");
        var more = windows.GetWindow<UIMobileEnergySelectChipPanel>().gearIncreaseObj;
        Assert.Equal(Texts.Format("Chip_For_A_Gear", 3), more.Transform.FindDeep("note").GameObject.GetComponent<Label>().Text);
        more.GetComponent<Button>().Click();
        StepUntil(static () => PlayerSaveData.Current.GetItemNum(gear) == 2, "the gear's price");
        windows.ShowRelivePanel(true, player);
        windows.GetWindow<UIMobileRelivePanel>().coinReliveBtn.Click();
        StepUntil(static () => PlayerSaveData.Current.GetItemNum(coin) == 0, "the coin's price");

        GameManager.Instance.BattleEndCalculateFinish = false;
        battle.GameOver(GameOverType.MissionComplete, Lockstead.FP.Zero);
        StepUntil(() => GameManager.Instance.BattleEndCalculateFinish && windows.IsShowing<UIMobileGameOver>(), "the end");
        var end = windows.GetWindow<UIMobileGameOver>();
        var won = PlayerSaveData.Current.cassette.Value;
        end.OnClickADReward();
        StepUntil(() => PlayerSaveData.Current.cassette.Value > won, "the doubled wage");
        StepUntil(() => end.buttonGroup.ActiveSelf, "the ways on");
        Assert.Equal((true, $"{StaminaManager.Instance.Stamina}/{StaminaManager.Instance.StaminaConfig.ConsumeStaminaOneTime}"), (end.restartCost.ActiveSelf, end.restartCost.GetComponent<RunCost>().cost.Text));

        var after = FullInfo();
        var found = held.chooseAwards[0].drops[1..2].Concat(held.rifts[0].drops).Concat(held.bossDrop).ToList();
        var wage = GameManager.Instance.BattleEndCassetteAward;
        Assert.Equal(before.cassette + (wage + Found(GameConfig.Item_Material_Cassette_ID)) * (1 + end.WatchADRewardRate), after.cassette);
        Assert.Equal((2 + Found(gear), 0), (after.items[gear], after.items[coin]));
        foreach (var drop in found.Where(static drop => ItemManager.Instance.GetItem(drop.ID).Type == ItemType.Common))
        {
            Assert.True(after.items[drop.ID] - before.items.GetValueOrDefault(drop.ID) >= drop.Num - (drop.ID == gear ? 1 : 0), $"{drop.Num} of item {drop.ID}");
        }

        var save = PlayerSaveData.Current;
        Assert.Equal((after.cassette, after.diamond), (save.cassette.Value, save.diamond.Value));
        Assert.Equal(after.items.Where(static item => item.Value > 0).Order(ById), save.items.Where(static item => item.Value > 0).Order(ById));

        int Found(int item) => found.Where(drop => drop.ID == item).Sum(static drop => drop.Num);

        CallbackGetPlayerFullInfo FullInfo() => Ask<CallbackGetPlayerFullInfo>(reply => service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo(), reply));
    }

    /// <summary>The first choice of all closes only then.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void WhoeverChoosesNextGoesOnChoosingWhenTheAccountHasLearnedOfTheFirstChip(int next)
    {
        EnterHall();

        // What energy is was told before.
        GameManager.Instance.FinishTutorial(new TutorialFinishStep { mainStep = (int)TutorialStepType.InGame2, subStep = 3 }, null);
        StepUntil(static () => !PortraitMainMenuTutorialManager.NeedShowFirstEnergyFly, "the account");
        BattleStart.Run("seed=7,players=2,weapon=111", null);
        StepUntil(static () => GameLogic.GameManager.Instance.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        BrindlexConfig.Instance.skipIGTutorial = false;
        var players = GameLogic.GameManager.Instance.allPlayers;
        Ask(players[0]);
        var panel = InGameUIManager.instance.GetWindow<UIMobileEnergySelectChipPanel>();
        Assert.True(panel.firstChoice.GameObject.ActiveSelf);

        ServerSession.Instance.Enabled = false;
        panel.relicUpgradeSlots[1].GetComponentInChildren<Button>().Click();
        StepUntil(() => !panel.window.isVisible, "his chip");
        Ask(players[next]);
        Assert.False(panel.firstChoice.GameObject.ActiveSelf);
        ServerSession.Instance.Enabled = true;
        StepUntil(static () => !PortraitMainMenuTutorialManager.NeedShowFirstChooseChip, "the account's answer");
        Step();
        Assert.True(panel.IsOpenFor(players[next]));

        static void Ask(Player player)
        {
            player.Attr.Energy += ChipSelectManager.Instance.GetCurrentMaxEnergyStackNum(player);
            StepUntil(() => InGameUIManager.instance.GetWindow<UIMobileEnergySelectChipPanel>()?.IsOpenFor(player) == true, "his choice");
        }
    }

    private static readonly Comparer<KeyValuePair<int, int>> ById = Comparer<KeyValuePair<int, int>>.Create(static (one, other) => one.Key.CompareTo(other.Key));

    private static List<int> Chips => GameLogic.GameManager.Instance.GetLocalPlayer()?.NoCurseUpgradeCard.ConvertAll(static card => card.DataId) ?? [];
}
