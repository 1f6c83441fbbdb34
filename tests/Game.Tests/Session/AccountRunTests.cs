using System;
using System.IO;
using System.Threading;
using Common;
using GameLogic;
using Gravenmoor.Engine;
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
        GameDevConfig.DataFolder = folder;
        GameServerConfig.Instance = null;
        App.Headless(720, 1280);
        GameInput.Configure();
        GameComponents.Register();
        SaveManager.StoragePlatform = new Storage_Memory();
        var errors = Log.ErrorCount;
        Scenes.Begin();
        ServerSession.Begin(null);
        ServerSession.Instance.Login(static () => Scenes.Open(GameScene.Hall));
        StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance != null, "the hall");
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

    public void Dispose()
    {
        GameObject.Destroy(ServerSession.Instance?.GameObject);
        App.Step(1 / 60f);
        GameDevConfig.DataFolder = before;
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
