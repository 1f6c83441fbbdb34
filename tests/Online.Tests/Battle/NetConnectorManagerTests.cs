/*
 * Checks when NetConnectorManager tries a lost connection again and when it asks the player. The
 * test class is both the clock and the view of the manager: tries and calls of the view are
 * written into one list, seen, whose order the tests compare. Lose reports a loss, and Run moves
 * the clock on by tenths of a second with an Update at each. One test uses the shared manager and
 * real time instead.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using Brindlex;
using GameLogic;
using pto;
using Xunit;

namespace Gravenmoor.Online.Tests;

/// <summary>What is tried and what is asked when connections are lost, in a time of its own.</summary>
[Collection("files")]
public sealed class NetConnectorManagerTests : TimeProvider, IOnlineView, IDisposable
{
    private readonly List<string> seen = [];
    private readonly NetConnectorManager manager;
    private int tenths;

    public NetConnectorManagerTests()
    {
        manager = new NetConnectorManager(this);
        // Replaces the real connecting, so a try only leaves its time in the list and its outcome
        // is up to the test.
        manager.NetConnectorLogic.Reconnect = () => seen.Add($"try at {tenths / 10f:0.0}");
        OnlineBattle.Instance.View = this;
    }

    /// <summary>
    /// Ten ticks make a second, so tenths serves directly as the timestamp.
    /// </summary>
    public override long TimestampFrequency => 10;

    public override long GetTimestamp() => tenths;

    /// <summary>
    /// The view is shared by the whole process and must not outlive the test.
    /// </summary>
    public void Dispose() => OnlineBattle.Instance.View = null;

    void IOnlineView.ShowLost(string text, bool canReconnect) => seen.Add("lost");

    void IOnlineView.ShowReconnecting(string text) => seen.Add("reconnecting");

    void IOnlineView.HideLost() => seen.Add("back");

    void IOnlineView.PauseGame(bool pause) => seen.Add(pause ? "pause" : "play");

    [Fact]
    public void ALossIsTriedAgainThreeTimesThenThePlayerIsAsked()
    {
        Lose();
        Run(2);
        Lose();
        Run(2);
        Lose();
        Run(4);
        Lose();
        Run(20);
        // The losses come at 0, 2, 4 and 8 seconds, and the tries follow after a little more than
        // 1, 1, 3 and 4. The game is paused only once, and the fourth loss brings the question.
        Assert.Equal(["reconnecting", "pause", "try at 1.1", "reconnecting", "try at 3.1", "reconnecting", "try at 7.1", "lost", "try at 12.1"], seen);

        // The question stands; each try that fails is followed by another one.
        Lose();
        Run(2);
        seen.Clear();
        var asked = false;
        // The action is held back through the try and runs only once the connection stands.
        manager.AddAction(() => asked = true);
        manager.ReconnectInGame();
        Run(1);
        Assert.False(asked);
        manager.OnConnect(manager.NetConnectorLogic);
        Run(1);
        Assert.True(asked);
        // The player's own wish is tried at once, at 30.0, without a wait.
        Assert.Equal(["try at 30.0", "back", "play"], seen);
    }

    [Fact]
    public void WhoseServerTakesCallsAndSaysNothingIsAskedAfterOneTry()
    {
        Lose();
        Run(17);
        // The second loss comes almost 16 seconds after the try at 1.1. In the test above it came
        // after one second and led to another try.
        Lose();
        Run(1);
        Assert.Equal(["reconnecting", "pause", "try at 1.1", "lost"], seen);
    }

    [Fact]
    public void NoTryWaitsOnceTheLineIsBack()
    {
        Lose();
        Run(2);
        Lose();
        Run(1);
        seen.Clear();
        // The next try was due at 3.1. Hurry brings it forward to 3.0, and it must not come a
        // second time.
        manager.Hurry();
        Run(10);
        Assert.Equal(["try at 3.0"], seen);
    }

    [Fact]
    public void ALossForGoodIsNotTriedAgain()
    {
        // True marks a loss for good: the player is told at once, and neither time nor Hurry leads
        // to a try.
        manager.OnDisconnect(manager.NetConnectorLogic, true);
        Run(10);
        manager.Hurry();
        Assert.Equal(["lost", "pause"], seen);
    }

    [Fact]
    public void AfterTheEndOfARunALostServerIsStillLookedFor()
    {
        // The shared manager runs by the real clock, so the test calls Update until the try comes.
        // What it changes here is put back in the end, for the tests after it.
        var lines = NetConnectorManager.Instance;
        var reconnect = lines.NetConnectorLogic.Reconnect;
        lines.NetConnectorLogic.Reconnect = () => seen.Add("try");
        GameLogic.GameManager.Instance.IsInGameOver = true;
        try
        {
            lines.OnDisconnect(lines.NetConnectorBattle, true);
            lines.OnDisconnect(lines.NetConnectorLogic, false);
            Assert.True(SpinWait.SpinUntil(
                () =>
                {
                    lines.Update();
                    return seen.Contains("try");
                },
                10_000));
        }
        finally
        {
            GameLogic.GameManager.Instance.IsInGameOver = false;
            lines.NetConnectorLogic.Reconnect = reconnect;
            lines.ResetState();
        }
    }

    [Fact]
    public void ABattleAfterAGivenUpWayBackRunsAtItsOwnPace()
    {
        BattleNet.Instance.Init();
        manager.NetConnectorBattle.ReconnectData.battleInfo = new BattleInfo { open_host = "127.0.0.1", open_port = 1 };
        manager.NetConnectorBattle.Reconnect();
        // Reconnecting raises the limit of frames to catch up. It is static, so unless ResetState
        // lowered it the next battle would run with it too.
        Assert.Equal(Config.ChaseMaxRunFrameCount, Config.MaxRunFrameCount);
        manager.ResetState();
        Assert.Equal(Config.OrginMaxRunFrameCount, Config.MaxRunFrameCount);
        BattleNet.Instance.Disconnect();
    }

    /// <summary>What each device writes down first of all.</summary>
    [Fact]
    public void ABattleBeginsThoughAPlayerBringsPlacesThatHoldNothing()
    {
        // The first player brings nothing at all, the second has null in a slot, an artifact and a
        // reward.
        manager.NetConnectorBattle.ReconnectData.contentStartBattleDatas =
        [
            null,
            """{"heroMod":[{"Key":{"slotIndex":1},"Value":null},{"Key":{"slotIndex":2},"Value":{"itemID":5}}],"voidArtifact":[{"Key":0,"Value":null}],"fixedReward":{"rifts":[null]}}""",
        ];
        var players = manager.NetConnectorBattle.GetStartBattleDatas();
        Assert.All(players, static player => CStartBattleData.SerializeToBytes(player));
        // The empty slot 1 is gone, and slot 2 with item 5 is left.
        Assert.Equal(5, players[1].heroMod.Single().Value.itemID);
    }

    private void Lose() => manager.OnDisconnect(manager.NetConnectorLogic, false);

    private void Run(int seconds)
    {
        // Update comes before the clock moves, so Run(1) from 0 updates at 0.0 to 0.9 and leaves
        // the clock at 1.0.
        for (var end = tenths + (seconds * 10); tenths < end; tenths++)
        {
            manager.Update();
        }
    }
}
