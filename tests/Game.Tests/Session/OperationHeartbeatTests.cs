using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

/// <summary>A player who does nothing while his friends wait for him. The line is none: a real one would break by itself in a minute of so few moments.</summary>
public sealed class OperationHeartbeatTests : WholeGame
{
    private readonly OperationHeartbeat watch;
    private bool isOut;

    public OperationHeartbeatTests()
    {
        watch = new OperationHeartbeat(static () => true, () => isOut = true);
        BeginRun("seed=7,weapon=111,players=2");
        BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        watch.StartCheck();
    }

    [Fact]
    public void AMinuteWithoutAKeyTakesHimOut()
    {
        Rest(45);
        Input.SetKey(KeyboardKey.D, true);
        Step(5);
        Input.SetKey(KeyboardKey.D, false);
        Rest(45);
        Assert.False(isOut);
        Rest(20);
        Assert.True(isOut);
    }

    [Fact]
    public void AFallenHostIsOnlyWaitedForWhenHeIsAskedForTheWay()
    {
        var host = Logic.allPlayers[0];
        host.ReliveUsedThisBattle = true;
        host.ChangeHPDirect(-host.Attr.Hp, false, true, true);
        Rest(70);
        Assert.False(isOut);
        InGameUIManager.instance.ShowChooseRoom(true);
        Rest(70);
        Assert.True(isOut);
    }

    /// <summary>He rests until the friend has restarted his game, who then waits for him no less than another would.</summary>
    [Fact]
    public void WhoIsAloneMayRestAndHasHisWholeMinuteOnceAFriendIsBack()
    {
        Rest(45);
        var friend = Logic.allPrePlayerData[1];
        friend.isOffline = true;
        Rest(180);
        friend.isOffline = false;
        Rest(55);
        Assert.False(isOut);
        Rest(10);
        Assert.True(isOut);
    }

    /// <summary>The floor changes when all of them stand there.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void AtTheOpenWayOutTheFallenAreAwaitedAndWhoStandsThereIsNot(int standing, bool mustCome)
    {
        var (first, other) = (Logic.allPlayers[standing], Logic.allPlayers[1 - standing]);
        other.ReliveUsedThisBattle = true;
        other.ChangeHPDirect(-other.Attr.Hp, false, true, true);
        other.Position = first.Position + (LSVector2.right * 3);
        var exit = (BossTrigger)DungeonUnitManager.CreateUnitByPath(first.Position, first.Scene, "altars/exit");
        exit.CurrentState = BossTriggerState.ReadyToNextLevel;
        Rest(70);
        Assert.Equal((true, false, mustCome), (exit.HasUponIt(first), exit.HasUponIt(other), isOut));
    }

    /// <summary>A friend has three chips to choose, with half a minute for each.</summary>
    [Fact]
    public void WhereAllStandAtTheWayOutNobodyIsTakenOutWhileOneStillChooses()
    {
        var (first, other) = (Logic.allPlayers[0], Logic.allPlayers[1]);
        other.Position = first.Position;
        var exit = (BossTrigger)DungeonUnitManager.CreateUnitByPath(first.Position, first.Scene, "altars/exit");
        exit.CurrentState = BossTriggerState.ReadyToNextLevel;
        other.CurrMaxChooseChipCount = other.LeftChooseChipCount = 3;
        ChoiceProcessManager.Instance.AddChipSelectCountDown(other);
        Rest(75);
        Assert.Equal((BossTriggerState.GotoNextLevel, false), (exit.CurrentState, isOut));
    }

    private void Rest(int seconds)
    {
        for (var i = 0; i < seconds * 20; i++)
        {
            App.Step(1 / 20f);
            watch.ManualUpdate();
        }
    }
}
