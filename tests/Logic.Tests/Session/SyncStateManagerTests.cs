/*
 * Feeds a fresh SyncStateManager the values of two seats in an online battle and counts the Unsync
 * events that come out on the view layer.
 */
using System.Collections.Generic;
using Common;
using CustomEvents;
using GameLogic;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Session;

public sealed class SyncStateManagerTests : BattleTest
{
    [Theory]
    [InlineData(5u, 5u, 0)]
    [InlineData(5u, 7u, 1)]
    [InlineData(5u, 0u, 0)]
    [InlineData(5u, 7u, 0, true)]
    public void ADifferenceIsReportedOnceWhenBothHaveAnswered(uint own, uint other, int reports, bool catchesUp = false)
    {
        var heard = new List<Unsync>();
        OVEvent.ViewLayerEvent.Connect<Unsync>(heard.Add);
        BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        BattleData.playCount = 2;
        GameManager.Instance.IsChaseFrame = catchesUp;
        var manager = new SyncStateManager();
        // Five rounds, at 90, 180, 270, 360 and 450: 5 against 7 differs in each, yet one report
        // is expected, for 90. A 0 from the other seat brings none.
        for (var frame = 90u; frame <= 450; frame += 90)
        {
            manager.AddSyncState(0, frame, own);
            manager.AddSyncState(1, frame, other);
        }

        GameManager.Instance.IsChaseFrame = false;
        // Events are delivered in Update, so it has to run before the listener is taken off.
        OVEvent.ViewLayerEvent.Update();
        OVEvent.ViewLayerEvent.DisConnect<Unsync>(heard.Add);
        Assert.Equal(reports, heard.Count);
        Assert.All(heard, report => Assert.Equal(90u, report.statesWarp.frameNum));
    }
}
