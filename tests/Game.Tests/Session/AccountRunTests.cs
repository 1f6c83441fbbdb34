using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using Brindlex.Table;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;
using Xunit;

namespace Brindlex.Tests;

/// <summary>The game with its own servers, from the start of the program to the rewards of a run.</summary>
public sealed class AccountRunTests : IDisposable
{
    private readonly string before = GameDevConfig.DataFolder;
    private readonly string folder = Directory.CreateTempSubdirectory("player").FullName;

    [Fact]
    public void ARunFromTheHallCostsStaminaAndBringsCassettes()
    {
        EnterHall();
        var errors = Log.ErrorCount;
        var save = PlayerSaveData.Current;
        var (cassettes, stamina) = (save.cassette.Value, StaminaManager.Instance.Stamina);
        Assert.Equal((1000, 100), (cassettes, stamina));

        PortailtHallUIManager.EnterChapter(1);
        StepUntil(static () => GameLogic.GameManager.Instance.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        StepUntil(() => StaminaManager.Instance.Stamina == stamina - 10, "the price");
        GameLogic.GameManager.Instance.GameOver(GameOverType.GameOver, Lockstead.FP.Zero);
        StepUntil(() => PlayerSaveData.Current.cassette.Value > cassettes, "the wage");
        Assert.Equal(1, PlayerSaveData.Current.missionFailedTimes);
        Assert.Equal(errors, Log.ErrorCount);
        GameManager.Instance.ReturnToMainMenu(true);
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
        save.heroModInSlot[0] = new() { [new HeroInfoModSlotKey()] = new ModValue { id = 2, itemID = 250206, level = 1 } };
        PortailtHallUIManager.EnterChapter(1);
        StepUntil(static () => GameLogic.GameManager.Instance.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        var player = GameLogic.GameManager.Instance.GetLocalPlayer();
        Assert.Equal([1022], player.VoidArtifacts.Select(static relic => relic.DataId));
        Assert.Equal([206], player.Mods.Select(static mod => mod.DataId));
        Assert.Equal(2, player.Talents.Count);
        Assert.True(player.Attr.ClampMaxHp > before, $"{player.Attr.ClampMaxHp} of {before}");
        GameManager.Instance.ReturnToMainMenu(true);
    }

    [Fact]
    public void ALevelOfTheTowerArmsThePlayerAndOpensTheNext()
    {
        EnterHall();
        var errors = Log.ErrorCount;
        PortailtHallUIManager.EnterChapter(20001);
        StepUntil(static () => GameLogic.GameManager.Instance.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        StepUntil(static () => Chips.Count > 0, "the chips");
        Assert.Equal(EndLessBattleDataManager.Instance.GetItem(1).ChipSet, Chips);

        GameLogic.GameManager.Instance.GameOver(GameOverType.MissionComplete, Lockstead.FP.Zero);
        StepUntil(static () => GameManager.Instance.BattleEndCalculateFinish && InGameUIManager.instance.IsShowing<UIMobileGameOverEndless>(), "the result");
        GameManager.Instance.ReturnToHall();
        StepUntil(static () => PlayerSaveData.Current.endlessChapterLevelsData.Count == 1, "the record");
        Assert.Equal(3, TowerSlotData.All().Count);
        Assert.Equal(errors, Log.ErrorCount);
        GameManager.Instance.ReturnToMainMenu(true);
    }

    private static List<int> Chips => GameLogic.GameManager.Instance.GetLocalPlayer()?.NoCurseUpgradeCard.ConvertAll(static card => card.DataId) ?? [];

    private void EnterHall()
    {
        GameDevConfig.DataFolder = folder;
        GameServerConfig.Instance = null;
        App.Headless(720, 1280);
        GameInput.Configure();
        GameComponents.Register();
        SaveManager.StoragePlatform = new Storage_Memory();
        Scenes.Begin();
        ServerSession.Begin(null);
        ServerSession.Instance.Login(static () => Scenes.Open(GameScene.Hall));
        StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance != null, "the hall");
    }

    public void Dispose()
    {
        ServiceNetworkManager.Instance.DeInit();
        GameObject.Destroy(ServerSession.Instance?.GameObject);
        App.Step(1 / 60f);
        GameDevConfig.DataFolder = before;
        PlayerSaveData.Current = new PlayerSaveData();
        LogicSceneChangeManager.Instance.Chapter = GameManager.Instance.GameStartPresetDataInstance.PresetChapter = 1;
        GameServerConfig.Instance = null;
        Directory.Delete(folder, true);
    }

    /// <summary>The servers need time of their own.</summary>
    private static void StepUntil(Func<bool> done, string what)
    {
        for (var i = 0; i < 5000 && !done(); i++)
        {
            App.Step(1 / 60f);
            Thread.Sleep(1);
        }

        Assert.True(done(), what + " did not come");
    }
}
