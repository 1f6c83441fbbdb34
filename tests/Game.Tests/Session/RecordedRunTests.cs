using System.IO;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using pto;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

/// <summary>A run goes the same where nobody sees it, and whoever looks on: windows and pictures reach it by commands alone.</summary>
public sealed class RecordedRunTests : WholeGame, IReplayFiles
{
    private readonly MemoryStream record = new();

    string IReplayFiles.TracePath => null;

    Stream IReplayFiles.Create(GameLogic.GameManager.GameMode gameMode, int floor) => record;

    [Fact]
    public void WhoPausesWhileHeWalksComesToTheSamePlace()
    {
        Scenes.Begin();
        GameManager.Instance.LogicMain.ReplayFiles = this;
        BattleStart.Run("seed=7,hero=1", null);
        StepUntil(static () => !UIManager.Instance.IsShowingLoading, "the loading screen");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(90);
        var start = Logic.allPlayers[0].Position;
        Input.SetKey(KeyboardKey.A, true);
        Step(20);
        Assert.NotEqual(start, Logic.allPlayers[0].Position);
        GameManager.Instance.PauseGame(true);
        Step(10);
        GameManager.Instance.PauseGame(false);
        Step(20);
        Input.SetKey(KeyboardKey.A, false);
        Step(30);
        var live = (Logic.GetFrameNum(), BattleHash.Compute());
        LogicMain.Instance.EndBattle();
        Assert.Equal(live, Replay(live.Item1));
    }

    /// <param name="eyes">The player whose device shows the record.</param>
    [Theory]
    [InlineData("chapter=10001,seed=5", 0)]
    [InlineData("chapter=1,seed=728,hero=3,players=2,weapon=111", 1)]
    [InlineData("chapter=4,seed=7,hero=2,weapon=111", 0)]
    public void WhatIsDrawnGoesAsWhatIsNot(string battle, uint eyes)
    {
        Scenes.Begin();
        GameManager.Instance.LogicMain.ReplayFiles = this;
        GameManager.Instance.Pilot = new Autopilot().Update;
        BattleStart.Run(battle, null);
        StepUntil(static () => Logic.GetFrameNum() > 900, "half a minute");
        GameManager.Instance.Pilot = null;
        var live = (Logic.GetFrameNum(), BattleHash.Compute());
        LogicMain.Instance.EndBattle();
        Assert.Equal(live, Replay(live.Item1, eyes));
    }

    /// <summary>Whatever he would play next himself.</summary>
    [Fact]
    public void WhoWatchesSeesThePlanetOnWhichItWasPlayed()
    {
        Scenes.Begin();
        BattleStart.Run("chapter=4,seed=7,weapon=111", null);
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        GameManager.Instance.GameStartPresetDataInstance.PresetChapter = 1;
        BattleData.Instance.isReplay = true;
        LogicSceneChangeManager.Instance.EventSystem.Invoke(new ShowLevelLoading { nextLevel = 2 });
        StepUntil(static () => UIManager.Instance.IsShowingLoading, "the way on");
        BattleData.Instance.isReplay = false;
        Assert.Equal(Texts.Format("UIWindow_LevelMap_Area", 4), UIManager.Instance.loadingScreen.areaNumber.Text);
    }

    protected override void Leave() => GameManager.Instance.LogicMain.ReplayFiles = null;

    private (uint, ulong) Replay(uint last, uint eyes = 0)
    {
        var own = Battle.Current;
        Battle.Current = new Battle();
        try
        {
            Assert.True(LogicMain.Instance.StartReplay(new MemoryStream(record.ToArray()), eyes));
            for (var i = 0; i < 10_000 && Logic.GetFrameNum() < last; i++)
            {
                LogicMain.Instance.Update(Config.FrameIntervalSingle);
                OVEvent.ViewLayerEvent.Update();
            }

            return (Logic.GetFrameNum(), BattleHash.Compute());
        }
        finally
        {
            Battle.Current = own;
        }
    }
}
