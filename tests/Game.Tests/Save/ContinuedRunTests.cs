using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using pto;
using Xunit;

namespace Brindlex.Tests;

public sealed class ContinuedRunTests : WholeGame
{
    [Fact]
    public void ARunLeftInTheMiddleGoesOnAfterARestart()
    {
        Scenes.Begin();
        BattleStart.Run("seed=7,hero=1", null);
        StepUntil(static () => !UIManager.Instance.IsShowingLoading, "the loading screen");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        StepUntil(static () => LogicTimer.Get().CurTime > 3, "some time in the first room");
        (Logic.openRiftCount, Logic.openAwardTriggerCount, Logic.BonfireLevel, Logic.roomDrops[1].droppedNum) = (1, 2, 1, 2);
        GoOn();
        StepUntil(static () => Logic.allPlayers[0].Scene.monsters.Count > 0, "the first monsters");
        var player = Logic.allPlayers[0];
        var (room, weapon) = (player.Scene.nameKey, player.Weapon.assetData.DataId);
        var saved = PlayerSaveData.Current.continueGameData.levelData;
        Assert.Equal(Text(saved), Text(SaveText.Copy(saved)));
        PlayerSaveData.Current.statData.stat_OneGameHeart.intValue = 3;
        var run = PlayerSaveData.Current.continueGameData;
        var rifts = run.selfStatData.stat_OneGameRiftLeftCount.intValue;
        var explored = PlayerSaveData.Current.statData.stat_ExploreRoomCount1.intValue;
        var offer = PlayerSaveData.Current.initialObelisk.generated;
        Assert.NotEmpty(offer);

        // The program ends here and starts again.
        GameManager.Instance.OnApplicationQuit();
        GameManager.Instance.ReturnToMainMenu(true);
        PlayerSaveData.Current = null;
        GameManager.Instance.SetupSaveData();
        Assert.True(GameManager.CanContinueGame);
        Assert.Equal(offer, PlayerSaveData.Current.initialObelisk.generated);
        var difficulty = GameManager.ChosenDifficulty;
        GameManager.ChangeGameDifficulty(GameDifficulty.DifficultyHard);
        GameManager.Instance.StartContinueGame(3);

        // Whatever he has looked at meanwhile, "Again" plays this run once more.
        Assert.Equal(difficulty, GameManager.ChosenDifficulty);

        // Nothing moves until the player has looked at what he has.
        StepUntil(static () => GameManager.Instance.bPauseGame, "the rest");
        Step(10);
        Assert.Equal($"{Logic.allPlayers[0].Attr.Coins}", InGameUIManager.instance.GetWindow<UI.UIMobileBattleHUD>().playerInfoHUD.coin.text.Text);
        InGameUIManager.instance.GetWindow<Brindlex.UI.UIMobileHeroInfo>().window.Hide();
        StepUntil(static () => Logic.allPlayers.Count > 0 && Logic.allPlayers[0].Scene?.monsters.Count > 0, "the same monsters");
        player = Logic.allPlayers[0];
        Assert.Equal((room, weapon, 1), (player.Scene.nameKey, player.Weapon.assetData.DataId, player.Data.heroIndex));
        Assert.Equal(explored, PlayerSaveData.Current.statData.stat_ExploreRoomCount1.intValue);

        // What the floor has given already is not given again, and what comes next is not left out.
        Assert.Equal((1, 2, 1, 2), (Logic.openRiftCount, Logic.openAwardTriggerCount, Logic.BonfireLevel, Logic.roomDrops[1].droppedNum));

        Logic.GameOver(GameOverType.GameOver, Lockstead.FP.Zero);
        Assert.False(GameManager.CanContinueGame);

        // The last page tells of the whole run.
        var counted = PlayerSaveData.Current.statData;
        Assert.InRange(counted.stat_OneGamePlaytime.intValue, 3, 30);
        Assert.Equal([2], counted.stat_OneGameRoomExploredEveryLevel);
        Assert.Equal(rifts, counted.stat_OneGameRiftLeftCount.intValue);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void NothingStrikesWhoDoesNotSeeHisFightBeforeHeGoesOn(bool sleeps)
    {
        Scenes.Begin();
        BattleStart.Run("seed=7,hero=1", null);
        StepUntil(static () => !UIManager.Instance.IsShowingLoading, "the loading screen");
        GameManager.Instance.OnApplicationFocus(sleeps);
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        StepUntil(() => sleeps ? LogicTimer.Get().CurTime > 1 : GameManager.Instance.bPauseGame, "the first room");
        Assert.Equal(sleeps, JoystickController.AreHeard);
        if (sleeps)
        {
            OnlineBattle.Instance.View.WakeUp();
        }

        var frame = Logic.GetFrameNum();
        Step(60);
        Assert.Equal(frame, Logic.GetFrameNum());

        // A click need not fetch the window.
        InGameUIManager.instance.GetWindow<UI.UIMobileHeroInfo>().window.Hide();
        StepUntil(() => Logic.GetFrameNum() > frame + 30, "the fight");
        GameManager.Instance.OnApplicationFocus(true);
    }

    /// <summary>For two seconds more the last king falls.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoLeavesAfterTheLastBlowHasWon(bool quits)
    {
        Scenes.Begin();
        Services.Developer = new DeveloperSwitches(Room: "FernhollowFL01_s01_Kiln_Boss");
        BattleStart.Run("seed=7,weapon=101", null);
        StepUntil(static () => BossTrigger.Current?.CurrentState == BossTriggerState.Active && !UIManager.Instance.IsShowingLoading, "the altar");
        Logic.allPlayers[0].invincible.SetValue("test", true);
        BossTrigger.Current.Interacted(Logic.allPlayers[0]);
        StepUntil(static () => Logic.allPlayers[0].Scene.monsters.Count > 0, "the king");
        Logic.allPlayers[0].Scene.monsters.ForEach(static king => king.Attr.SetHp(0, false));
        StepUntil(static () => Logic.IsRunWon, "the last blow");
        GameManager.Instance.PauseGame(true);
        var won = PlayerSaveData.Current.statData.stat_MissionComplete.intValue;
        if (quits)
        {
            GameManager.Instance.OnApplicationQuit();
        }
        else
        {
            GameManager.Instance.LeaveForLater();
        }

        Assert.Equal((won + 1, false), (PlayerSaveData.Current.statData.stat_MissionComplete.intValue, GameManager.CanContinueGame));
    }

    /// <summary>The game may be killed before anything else is saved.</summary>
    [Fact]
    public void ARunThatWasGivenUpDoesNotWaitAfterARestart()
    {
        Scenes.Begin();
        BattleStart.Run("seed=7", null);
        StepUntil(static () => SaveManager.ReadAllDataByIndex(0, out _)?.continueGameData != null, "a saved run");
        GameManager.Instance.GiveUpRun();
        Step();
        Assert.Null(SaveManager.ReadAllDataByIndex(0, out _).continueGameData);
    }

    /// <summary>What was played there is played again; an error would tell that it came to something else.</summary>
    [Fact]
    public void ARunLeftWhileExploringGoesOnInItsRoom()
    {
        BeginOnSecondFloor();
        GameManager.Instance.Pilot = new Autopilot().Update;
        StepUntil(static () => Logic.allExploredScenes.Count > 1, "its second room");
        GameManager.Instance.Pilot = null;
        var room = Logic.allPlayers[0].Scene.nameKey;
        GameManager.Instance.ReturnToMainMenu(true);
        ConfigSaveData.Current.aimAssistType = AimAssistType.None;
        GameManager.Instance.ContinueGame();
        StepUntil(static () => GameManager.Instance.bPauseGame, "the rest");
        Assert.Equal((room, 2), (Logic.allPlayers[0].Scene.nameKey, Logic.allExploredScenes.Count));

        // He came through its door, but does not walk on by himself.
        InGameUIManager.instance.GetWindow<UI.UIMobileHeroInfo>().window.Hide();
        Step(10);
        Assert.Equal((-1, AimAssistType.None), (Logic.allPlayers[0].inputData.moveDegree.AsInt(), Logic.aimAssistTypes[0]));
    }

    /// <summary>The page would be older than the chip.</summary>
    [Fact]
    public void WhoGoesOnAtAChoiceFindsOnHisPageWhatHeTook()
    {
        BeginOnSecondFloor();
        GoOnAtChoice();
        Step(30);
        Services.BattleLink.Send(new CEnergySelectPanel { operate = CEnergySelectPanelOperate.Select, leftChooseChipCount = Logic.allPlayers[0].LeftChooseChipCount });
        StepUntil(static () => GameManager.Instance.bPauseGame, "the rest");
        Assert.False(InGameUIManager.instance.GetWindow<UI.UIMobileHeroInfo>().noChips.ActiveSelf);
    }

    /// <summary>The page stops the battle, and the floor would load for ever.</summary>
    [Fact]
    public void WhoIsSentOnDuringThatChoiceFindsHisPageOnTheNextFloor()
    {
        BeginOnSecondFloor();
        GoOnAtChoice();
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 3 && ChoiceProcessManager.Instance.NeedWaitChoiceProcess() && !UIManager.Instance.IsShowingLoading, "his choice there");
        Services.BattleLink.Send(new CEnergySelectPanel { operate = CEnergySelectPanelOperate.Select, leftChooseChipCount = Logic.allPlayers[0].LeftChooseChipCount });
        StepUntil(static () => GameManager.Instance.bPauseGame, "the rest");
        Assert.Equal((3, false), (LogicSceneChangeManager.Instance.Episode, UIManager.Instance.IsShowingLoading));
    }

    /// <summary>What a run pays depends on its rooms.</summary>
    [Fact]
    public void TheCalmRoomInWhichARunIsLeftStillCounts()
    {
        BeginOnSecondFloor();
        Step(10);
        var rooms = PlayerSaveData.Current.statData.stat_OneGameRoomExplored.intValue;
        GoOnAtChoice();
        Assert.Equal(rooms, PlayerSaveData.Current.statData.stat_OneGameRoomExplored.intValue);
    }

    /// <summary>What the rooms so far gave is there, does not fly to its place once more, and is not told again over the hero's head.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void GainsOfTheFloorSoFarAreCountedWhenTheRunGoesOn(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        Scenes.Begin();
        Services.Developer = new DeveloperSwitches(GodMode: true);

        // Not every floor has such towers.
        for (var seed = 11; Towers().Count == 0; seed++)
        {
            GameManager.Instance.ReturnToMainMenu(true);
            BattleStart.Run($"seed={seed},hero=1,chapter=4", null);
            StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the loading screen");
            LogicSceneChangeManager.Instance.GoNextFloor(false);
            StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        }

        GameManager.Instance.Pilot = new Autopilot().Update;
        StepUntil(static () => Logic.allPlayers[0].Attr.Energy > 0, "a cleared room");
        var rooms = Logic.allExploredScenes.Count;
        StepUntil(() => Logic.allExploredScenes.Count > rooms, "the next one");
        GameManager.Instance.Pilot = null;
        GameManager.Instance.ReturnToMainMenu(true);
        GameManager.Instance.ContinueGame();
        StepUntil(static () =>
        {
            if (Logic.IsReturning)
            {
                OVEvent.ViewLayerEvent.Invoke(new ShowRaidTip { show = true });
                Logic.allPlayers.ForEach(static hero => hero.InvokeEvent(new ReceiveAttackInfo()));
                Logic.allPlayers.ForEach(static hero => hero.ShowFXOnBody(31, true, Lockstead.LSVector2.zero, null, true));
                Towers().ForEach(static tower => tower.InvokeEvent(new TeslaTowerAttack { player = Logic.allPlayers[0] }));
            }

            return GameManager.Instance.bPauseGame;
        }, "the rest");

        var panel = InGameUIManager.instance.GetWindow<UI.UIMobileBattleHUD>().playerInfoHUD;
        Assert.Equal(($"{Logic.allPlayers[0].Attr.Coins}", false), (panel.coin.text.Text, panel.coin.addValueText.GameObject.ActiveSelf));
        Assert.Equal((broad ? $"{Logic.allPlayers[0].Attr.Energy}" : null, broad ? false : null), (panel.energy?.text.Text, panel.energy?.addValueText.GameObject.ActiveSelf));

        // Nor does anything flash that was seen there: this effect is the only one.
        var effects = new List<AutoDestroy>();
        GameManager.Instance.ShowEffect(default, EffectDatabase.Instance.objects.GetValue(0), Lockstead.LSVector2.down).Transform.Parent.GameObject.GetComponentsInChildren(effects, false);
        Assert.Single(effects);
        var hero = GameManager.Instance.localPlayer;
        hero.GameObject.GetComponentsInChildren(effects, false);
        Assert.Equal((0, 0), (effects.Count, hero.skeletonAnimation.PropBlock.GetFloat("_White")));
        Assert.NotEmpty(Towers());
        Assert.All(Towers(), static tower => Assert.Null(DungeonUnitDisplayManager.Instance.GetDisplayById<TeslaTowerDisplay>(tower.UnitId).GetComponentInChildren<LineRenderer>()));
        InGameUIManager.instance.GetWindow<UI.UIMobileHeroInfo>().window.Hide();
        Step(10);
        var hud = InGameUIManager.instance.GetWindow<UI.UIMobileBattleHUD>();
        Assert.StartsWith($"{Logic.allPlayers[0].Attr.Energy}/", hud.energyChooseNum.Text);
        Assert.False(hud.raidFxAni.ActiveSelf);
        var flying = new List<UI.PortraitUIMobileFlyingItem>();
        hud.flights.GameObject.GetComponentsInChildren(flying, false);
        Assert.Empty(flying);
        var numbers = new List<HintNumber>();
        GameManager.Instance.localPlayer.GameObject.GetComponentsInChildren(numbers, false);
        Assert.Empty(numbers);

        static List<TeslaTower> Towers() => [.. DungeonUnitManager.Units.GetValues().OfType<TeslaTower>()];
    }

    /// <summary>His values, marks and effects, his weapon with what was added to it, relics at work, chips.</summary>
    [Fact]
    public void WhoGoesOnFindsOnHisPageWhatStoodThere()
    {
        Scenes.Begin();
        Services.Developer = new DeveloperSwitches(GodMode: true);
        BattleStart.Run("seed=7,hero=1,weapon=111", null);
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        var player = Logic.allPlayers[0];
        string[] gifts = ["hold 121", "add affix 0", "add affix 0", "hold 301", "wear relic 215", "wear relic 3063", "wear mod 101", "wear mod 205", "wear mod 311", "attach buff 1007"];
        Array.ForEach(gifts, gift => CheatCommands.Run(player, gift));
        Assert.NotNull(player.Weapon.SpecialAttack);
        foreach (var chip in UpgradeCardDatabase.Instance.objects.GetKeys().Where(static (_, place) => place % 25 == 0).ToArray())
        {
            player.AddUpgradeCard(chip, false, default);
        }

        GameManager.Instance.Pilot = new Autopilot().Update;
        StepUntil(static () => PlayerSaveData.Current.continueGameData?.levelData.roomFlowSaveData.roomIndex == 2, "the second fight");
        GameManager.Instance.Pilot = null;
        var left = Look();
        GameManager.Instance.ReturnToMainMenu(true);
        GameManager.Instance.ContinueGame();
        StepUntil(static () => GameManager.Instance.bPauseGame, "the rest");
        Assert.Equal("", left.Difference(Look()));

        static SeenPage Look()
        {
            InGameUIManager.instance.OnOpenHeroInfoUI(0);
            Step(30);
            return new SeenPage(InGameUIManager.instance.GetWindow<UI.UIMobileHeroInfo>().GameObject);
        }
    }

    /// <summary>On the way back many come and go in rooms that nobody sees, and their pictures serve again.</summary>
    [Fact]
    public void AMonsterAfterOneThatWasNeverSeenIsHurtOnce()
    {
        Scenes.Begin();
        BattleStart.Run("seed=7,hero=1", null);
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the loading screen");
        var unseen = Place(SceneManager.Instance.GetScene(((RoomFlowVertical)Logic.RoomFlow).Route[^1].curr.sceneKeyName));
        DungeonUnitManager.Destroy(unseen);
        Step(4);
        var monster = Place(Logic.allPlayers[0].Scene);
        monster.ChangeHPDirect(-1, false, true, true);
        Step(4);
        var numbers = new List<HintNumber>();
        DungeonUnitDisplayManager.Instance.GetDisplayById<DungeonUnitDisplay>(monster.UnitId).GameObject.GetComponentsInChildren(numbers, false);
        Assert.Single(numbers);

        static Monster Place(Scene room)
        {
            var placed = DungeonUnitManager.CreateMonsterByData(Logic.allPlayers[0].Position + (Lockstead.LSVector2.up * 3), room, MonsterDatabase.Instance.Get(11));
            Step(4);
            return placed;
        }
    }

    private void BeginOnSecondFloor()
    {
        Scenes.Begin();
        BattleStart.Run("seed=7,hero=1,chapter=4", null);
        StepUntil(static () => !UIManager.Instance.IsShowingLoading, "the loading screen");
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
    }

    /// <summary>The player leaves, comes back, and is asked what he takes.</summary>
    private void GoOnAtChoice()
    {
        GameManager.Instance.ReturnToMainMenu(true);
        GameManager.Instance.ContinueGame();
        StepUntil(static () => ChoiceProcessManager.Instance.NeedWaitChoiceProcess() && !UIManager.Instance.IsShowingLoading, "the choice");
    }

    protected override void Leave() => (Services.Developer, GameBuild.IsKeyboard) = (new DeveloperSwitches(), false);

    /// <summary>A deed asks for all rifts of a run. One that was closed opens again in a room to which the players can go back.</summary>
    [Fact]
    public void AFireCountsTheRiftsThatItOpensAgain()
    {
        Scenes.Begin();
        BattleStart.Run("seed=7,hero=1,chapter=4", null);
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the loading screen");
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        var left = PlayerSaveData.Current.statData.stat_OneGameRiftLeftCount;
        var (before, closed) = (left.intValue, Logic.allRifts[0]);
        closed.Scene.allResetableUnits.Remove(closed);
        DungeonUnitManager.Destroy(closed);
        left.intValue--;
        Logic.LevelUp();
        Assert.Equal(before, left.intValue);
    }

    [Fact]
    public void ABattleThatIsLostFromAfarCountsForItsFinishedFloors()
    {
        Scenes.Begin();
        BattleStart.Run("seed=7,hero=1,chapter=4", null);
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the loading screen");
        PlayerSaveData.Current.statData.stat_OneGameRoomExplored.intValue = 8;
        ContinueGameData kept = null;
        var changes = LogicSceneChangeManager.Instance;
        changes.EventSystem.Connect<GoNextFloor>(Keep);
        changes.GoNextFloor(false);
        StepUntil(() => kept != null, "the second floor");
        changes.EventSystem.DisConnect<GoNextFloor>(Keep);
        kept.levelData.floor = 1;
        SaveManager.SaveLocal(SaveManager.levelSavePath, kept);

        var report = RunReport.OfLost(NetConnectorManager.Instance.NetConnectorBattle);
        Assert.Equal((2, 8), (report.episode, report.roomExploredNumber));
        Assert.InRange(report.CalScore(), 5, 60);

        void Keep(GoNextFloor e) => kept = OnlineBattle.Instance.Counts();
    }

    [Fact]
    public void SuppliesWaitForTheNextNewRun()
    {
        LeaveARun();
        PlayerSaveData.Current.initialSupplyMap = new() { [(int)SupplyType.Item] = 2 };
        GameManager.Instance.StartContinueGame(3);
        StepUntil(static () => Logic.IsStartBattle, "the same run");
        Assert.Equal((0, 1), (Logic.GetInitialSupply(SupplyType.Item), PlayerSaveData.Current.initialSupplyMap.Count));

        // Left once more before its floor has begun.
        GameManager.Instance.ReturnToMainMenu(true);
        GameManager.Instance.StartContinueGame(3);
        GameManager.Instance.ReturnToMainMenu(true);
        BattleStart.Run("seed=8", null);
        StepUntil(static () => Logic.IsStartBattle, "the next run");
        Assert.Equal((2, 0), (Logic.GetInitialSupply(SupplyType.Item), PlayerSaveData.Current.initialSupplyMap.Count));
    }

    /// <summary>Whoever brings his own weapon has nothing to choose either, which would close the window of the other run.</summary>
    [Fact]
    public void ARunLeftWhileItLoadsDoesNotStopTheNextOne()
    {
        LeaveARun();
        GameManager.Instance.StartContinueGame(3);
        GameManager.Instance.ReturnToMainMenu(true);
        BattleStart.Run("seed=8,weapon=111", null);
        StepUntil(static () => Logic.IsGameLoaded && !UIManager.Instance.IsShowingLoading, "the next run");
        Assert.False(GameManager.Instance.bPauseGame);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ALevelOfTheTowerLeavesTheSavedRunAlone(bool isLost)
    {
        LeaveARun();
        BattleStart.Run("seed=8,chapter=20001", null);
        StepUntil(static () => Logic.IsStartBattle, "the tower");
        Assert.False(GameManager.CanLeaveForLater);
        if (isLost)
        {
            Logic.GameOver(GameOverType.GameOver, Lockstead.FP.Zero);
        }
        else
        {
            GameManager.Instance.GiveUpRun();
        }

        Assert.True(GameManager.CanContinueGame);
    }

    [Fact]
    public void ARunOfAnotherBuildIsToldOfAndGone()
    {
        SaveManager.SaveAllData(new PlayerSaveData { continueGameData = new ContinueGameData() }, false);
        var build = BuildVersionConfig.Instance;
        var revision = build.revision;
        try
        {
            build.revision = "newer";
            GameManager.Instance.SetupSaveData();
            Assert.True(GameManager.Instance.HasLostOldRun);

            // The save that follows bears the new name.
            SaveManager.SaveAllData(PlayerSaveData.Current, false);
            Assert.False(GameManager.CanContinueGame);
            GameManager.Instance.HasLostOldRun = false;
            GameManager.Instance.SetupSaveData();
            Assert.False(GameManager.Instance.HasLostOldRun);
        }
        finally
        {
            build.revision = revision;
        }
    }

    private static string Text(LogicChaseCheckPoint checkPoint) => Encoding.UTF8.GetString(ContentSerializer.Write(checkPoint));

    private static void LeaveARun()
    {
        Scenes.Begin();
        BattleStart.Run("seed=7", null);
        StepUntil(static () => GameManager.CanContinueGame, "a saved run");
        GameManager.Instance.ReturnToMainMenu(true);
    }

    private static void GoOn()
    {
        StepUntil(static () => Logic.allPlayers[0].Scene.doors.Any(static door => door.CurrentState == Door.DoorState.Open), "an open door");
        var player = Logic.allPlayers[0];
        player.Position = new Lockstead.LSVector2(0, player.Position.y);
        Services.BattleLink.Send(new CMove { moveDegree = 270, moveScale = 100 });
        StepUntil(static () => LogicVoteManager.Instance.Polling, "the choice of the next room");
        Services.BattleLink.Send(new CConfirmVote { index = 0 });
    }
}
