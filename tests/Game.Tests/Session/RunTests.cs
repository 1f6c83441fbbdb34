using System;
using System.Collections;
using System.Linq;
using System.Reflection;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using pto;
using Xunit;

namespace Brindlex.Tests;

public sealed class RunTests : WholeGame
{
    [Fact]
    public void ARunBeginsAndLeadsIntoItsFirstFight()
    {
        BeginRun("seed=7,hero=1");
        var session = GameManager.Instance;
        Assert.Equal(1, session.localPlayer.Entity.Data.heroIndex);
        Assert.Equal(SceneState.InGameScene, SceneChangeManager.Instance.sceneState);
        var (player, door) = (Logic.allPlayers[0], OpenFirstDoor());

        // The first planet has two floors.
        var lights = DungeonUnitDisplayManager.Instance.GetDisplayById<DoorDisplay>(door.UnitId).GameObject.GetComponentInChildren<DoorSign>().lights;
        Assert.Equal(2, lights.Count(static light => light.GameObject.ActiveSelf));
        Assert.Contains("K", Hands.Tell("TT_Tip_02_01"));
        player.Position = new Lockstead.LSVector2(0, player.Position.y);
        Services.BattleLink.Send(new CMove { moveDegree = 270, moveScale = 100 });
        StepUntil(static () => LogicVoteManager.Instance.Polling, "the choice of the next room");
        Services.BattleLink.Send(new CConfirmVote { index = 0 });
        StepUntil(static () => Logic.allPlayers[0].Scene.monsters.Count > 0, "the first monsters");
        Services.BattleLink.Send(new CMove { moveDegree = -1, moveScale = 100 });
        Step(10);
        var displays = DungeonUnitDisplayManager.Instance;
        Assert.All(player.Scene.monsters, monster => Assert.NotNull(displays.GetDisplayById<MonsterDisplay>(monster.UnitId)));
        Assert.InRange((session.localPlayer.Position - player.Position.ToVector()).Length(), 0, 0.5f);
    }

    [Fact]
    public void ARunThatIsOverStaysSoAndTheNextOneIsSeenAndHeardAfresh()
    {
        BeginRun("seed=7,hero=1");
        var (session, player) = (GameManager.Instance, Logic.allPlayers[0]);
        OpenFirstDoor();

        // The run ends in a dark room on the way to where it is seen from far away.
        OVEvent.ViewLayerEvent.Invoke(new CustomEvents.CameraZoom { size = 6.5f, duration = 60 });
        OVEvent.ViewLayerEvent.Invoke(new CustomEvents.ShowSightMask { show = true });
        StepUntil(static () => LightingPostProcess.Darkness == 1, "the dark");

        // Nobody is brought back into a run that is over.
        var reconnects = false;
        BattleNet.Instance.OnDisconnectCallback = () => reconnects = true;
        var ring = UIManager.Instance.ShowPanel<UIChatMessagePanel>("Message_Panel", 0, PanelMutexLevel.PanelMutexNone);
        Logic.GameOver(GameOverType.GameOver, Lockstead.FP.Zero);
        StepUntil(static () => InGameUIManager.instance.GetWindow<UIMobileGameOver>() is { buttonGroup.ActiveInHierarchy: true }, "the result");
        Assert.False(ring.GameObject.ActiveSelf);
        BattleNet.Instance.OnDisconnectCallback();
        Assert.False(reconnects);
        Assert.NotEqual(1, Gravenmoor.Engine.CameraRig.Instance.Zoom);
        InGameUIManager.instance.GetWindow<UIMobileGameOver>().OnClickRestart();
        StepUntil(() => session.localPlayer != null && session.localPlayer.Entity != player && !UIManager.Instance.IsShowingLoading, "the next run");
        Assert.Equal((1, 0), (Gravenmoor.Engine.CameraRig.Instance.Zoom, LightingPostProcess.Darkness));

        // What stays from run to run hears of this one too.
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        OVEvent.ViewLayerEvent.Invoke(new CustomEvents.ShowSightMask { show = true });
        OVEvent.ViewLayerEvent.Invoke(new CustomEvents.BrandGained { player = Logic.allPlayers[0], brand = BrandDatabase.Instance.objects.GetValue(0) });
        StepUntil(static () => LightingPostProcess.Darkness == 1, "the next dark");
        StepUntil(static () => UIManager.Instance.achievementHint.achievementBGAni.ActiveSelf, "the news of a brand");

        // After the run it is no news.
        session.DeInit();
        Step();
        Assert.False(UIManager.Instance.achievementHint.achievementBGAni.ActiveSelf);
    }

    [Fact]
    public void AFightIsHeardOnlyWhereItIsSeenToGoOn()
    {
        BeginRun("seed=7,weapon=111");
        FmodPlayer.BGMIntensity = MusicIntensity.Fight;
        Assert.True(IsHeard());
        UIManager.Instance.ShowDisconnectPanel(true, "");
        Assert.False(IsHeard());
        PauseForAMoment();
        Assert.False(IsHeard());
        UIManager.Instance.ShowDisconnectPanel(false, "");
        Assert.True(IsHeard());

        // A boss has music of his own.
        FmodPlayer.PlayBGM(new PlayFmodSoundParam { name = "event:/music/king" });
        Logic.GameOver(GameOverType.GameOver, Lockstead.FP.One);
        Assert.True(IsHeard());
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileGameOver>(), "the result");
        PauseForAMoment();
        Assert.False(IsHeard());
        Assert.Equal(("event:/music/battle", MusicIntensity.Chill), (FmodPlayer.CurrentBGM.Path, FmodPlayer.BGMIntensity));
        GameManager.Instance.ReturnToTitleScreen();
        Assert.True(IsHeard());
        Assert.False(FmodPlayer.CurrentBGM.IsValid);

        static void PauseForAMoment()
        {
            GameManager.Instance.PauseGame(true);
            Step();
            GameManager.Instance.PauseGame(false);
        }

        // What begins meanwhile would all sound at once afterwards.
        static bool IsHeard()
        {
            Step();
            var before = Gravenmoor.Engine.Sound.Playing;
            FmodPlayer.PlayEventOneShot(default, new PlayFmodSoundParam { name = "event:/weapon/shot" });
            var begins = Gravenmoor.Engine.Sound.Playing > before;
            Assert.Equal(!begins, SoundBus.Get("bus:/Sounds/traps").Paused);
            Step(5);
            return begins;
        }
    }

    /// <summary>The same player, seed and commands, whatever the program has lived through in between.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ARunGoesAndLooksAsItDidTheFirstTime(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        Scenes.Begin();
        var player = SaveText.Write(PlayerSaveData.Current);
        var (hash, seen) = Play("seed=7,hero=1,chapter=1");
        Play("seed=9,hero=3,chapter=3,players=2");
        var (hashThen, seenThen) = Play("seed=7,hero=1,chapter=1");
        Assert.Equal((hash, ""), (hashThen, seen.Difference(seenThen)));

        (ulong, SeenPage) Play(string battle)
        {
            PlayerSaveData.Current = SaveText.Read<PlayerSaveData>(player);
            BattleStart.Run(battle, null);
            StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
            GameManager.Instance.Pilot = new Autopilot().Update;
            StepUntil(static () => Logic.GetFrameNum() > 600, "its first fights");
            GameManager.Instance.Pilot = null;
            var end = (BattleHash.Compute(), new SeenPage(InGameUIManager.instance.GameObject));
            GameManager.Instance.ReturnToMainMenu(true);
            return end;
        }
    }

    /// <summary>With the end of a run the bus forgets all: what stays from run to run has to be there again.</summary>
    [Fact]
    public void EveryRunIsHeardByTheSameListeners()
    {
        OVEvent.ViewLayerEvent.Clear();
        Scenes.Begin();
        var first = ListenersOfARun();
        Assert.NotEmpty(first);
        GameManager.Instance.ReturnToHall();
        StepUntil(static () => Scenes.Current == GameScene.Hall && !UIManager.Instance.IsShowingLoading, "the hall");
        GameManager.Instance.ReturnToMainMenu(false);
        Assert.Equal(first, ListenersOfARun());
    }

    /// <summary>What they have won is spent there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TwoWhoHavePlayedToTheEndComeToTheHallAndWhoGaveUpToTheirSeats(bool haveGivenUp)
    {
        GameBuild.IsKeyboard = true;
        Scenes.Begin();
        BattleStart.Run("seed=7,chapter=1,players=2", null);
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        if (!haveGivenUp)
        {
            Logic.GameOver(GameOverType.GameOver, default);
        }

        GameManager.Instance.ReturnToHall();
        StepUntil(() => haveGivenUp ? UIMainMenu.instance is { TakesSeats: true } : Scenes.Current == GameScene.WalkedHall, "where they go on");
    }

    [Fact]
    public void WhatWasChosenOrGivenForARunEndsWithIt()
    {
        Scenes.Begin();
        GameManager.ChangeGameDifficulty(GameDifficulty.DifficultyEasy);
        var preset = GameManager.Instance.GameStartPresetDataInstance;
        var theirs = preset.ToStartData();
        StartBattleText.TryParse(theirs.commonUpgradeData, out var text);
        text.Difficulty = GameDifficulty.DifficultyHard;
        theirs.commonUpgradeData = text.ToString();
        GameManager.Instance.StartSinglePlayer(7, theirs);
        StepUntil(static () => Logic.CurrGameDifficulty == GameDifficulty.DifficultyHard, "the run");
        GameManager.Instance.Chapter1FreeAddChipCount = 2;
        StepUntil(static () => Logic.IsStartBattle, "the player");
        CheatCommands.Run(Logic.GetLocalPlayer(), "hold 301");
        Assert.True(InGameUIManager.CanShowItemIcon);
        GameManager.Instance.ReturnToMainMenu(true);
        Assert.False(InGameUIManager.CanShowItemIcon);
        StartBattleText.TryParse(preset.ToStartData().commonUpgradeData, out text);
        Assert.Equal((GameDifficulty.DifficultyEasy, 0), (text.Difficulty, GameManager.Instance.Chapter1FreeAddChipCount));
    }

    /// <summary>The next one may have a ticket for the same weapon, has not done the deeds of this one, wants to go elsewhere, and finds no page open.</summary>
    [Fact]
    public void WhatIsChosenOrToldIsForOneAccount()
    {
        Scenes.Begin();
        GameManager.Instance.gameOverJump = GameOverJump.AgentLevelUp;
        WeaponTickets.Choose((AssetData)AssetDatabase.Instance.Get(111));
        UIManager.Instance.achievementHint.OnShowAchievementHint(AchievementUnlockDatabase.Instance.objects.GetValue(0));
        UIManager.Instance.controlRemapping.Open(0);
        GameManager.Instance.ReturnToTitleScreen();
        Step(2);
        Assert.Equal((GameOverJump.None, false), (GameManager.Instance.gameOverJump, UIManager.Instance.achievementHint.achievementBGAni.ActiveSelf));
        Assert.False(UIManager.Instance.controlRemapping.IsPanelActive());

        GameManager.Instance.SetupSaveData();
        Assert.Equal(111, WeaponTickets.Chosen);
        GameManager.Instance.DeletePlayerSaveData(SaveManager.SaveIndex);
        Assert.Equal(0, WeaponTickets.Chosen);
    }

    [Fact]
    public void AHeavyBlowHoldsThePictureAsLongWhenTheRunWasPausedMeanwhile()
    {
        BeginRun("seed=7,weapon=111");
        HitStop.Hold(0.1f);
        Step();
        GameManager.Instance.PauseGame(true);
        Step(30);
        GameManager.Instance.PauseGame(false);
        Step();
        Assert.Equal(0, GameTime.Delta);
        Step(10);
        Assert.NotEqual(0, GameTime.Delta);
    }

    private static string[] ListenersOfARun()
    {
        BattleStart.Run("seed=7,weapon=111", null);
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        Step(10);
        var channels = (IDictionary)Inside(OVEvent.ViewLayerEvent, "mInvokMaps");
        return [.. channels.Values.Cast<object>().SelectMany(static channel => ((IEnumerable)Inside(channel, "handlers")).OfType<Delegate>())
            .Select(static handler => $"{handler.Method.GetParameters()[0].ParameterType.Name} {handler.Target?.GetType().Name} {handler.Method.Name}").Order(StringComparer.Ordinal)];

        static object Inside(object owner, string field) => owner.GetType().GetField(field, BindingFlags.Instance | BindingFlags.NonPublic).GetValue(owner);
    }
}
