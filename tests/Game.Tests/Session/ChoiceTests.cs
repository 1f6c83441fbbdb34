using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using pto;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Chips and gifts of which one is chosen.</summary>
public sealed class ChoiceTests : WholeGame
{
    /// <summary>A chip or mod may bring him energy for another choice meanwhile.</summary>
    [Fact]
    public void WhoWaitsForHisTurnToChooseIsOfferedWhatHeIsOwedByThen()
    {
        BeginRun("seed=7,players=2,weapon=111");
        StepUntil(static () => Logic.IsStartBattle, "the run");
        foreach (var player in (Player[])[Logic.allPlayers[0], Logic.allPlayers[1], Logic.allPlayers[1]])
        {
            player.Attr.Energy += ChipSelectManager.Instance.GetCurrentMaxEnergyStackNum(player);
            Step(10);
        }

        var second = Logic.allPlayers[1];
        for (var crystals = 0; crystals < 5; crystals++)
        {
            second.Attr.Energy++;
            Step(2);
        }

        Services.BattleLink.Send(new CEnergySelectPanel { index = -1, leftChooseChipCount = 1 });
        UIMobileEnergySelectChipPanel Panel() => InGameUIManager.instance.GetWindow<UIMobileEnergySelectChipPanel>();
        StepUntil(() => Panel()?.IsOpenFor(second) == true, "his turn");
        Assert.Equal(2, second.LeftChooseChipCount);
        Assert.Equal(2, Panel().LeftChooseChipCount);

        // He is asked as often as he is owed: of the free increases, which count each time, one is left.
        for (var left = 2; left > 0; left--)
        {
            StepUntil(() => Panel().IsOpenFor(second) && Panel().LeftChooseChipCount == left, "his choice");
            Panel().relicUpgradeSlots[0].GetComponentInChildren<Button>().Click();
        }

        Step(10);
        Assert.Equal((2, 1), (second.UpgradeCards.Count, GameManager.Instance.Chapter1FreeAddChipCount));
    }

    [Fact]
    public void WhoMayTakeAnotherChipIsHeardSoonButNotWithADoubleClick()
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var player = Logic.allPlayers[0];
        player.Attr.Energy += 200;
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileEnergySelectChipPanel>(), "the chips");
        Assert.True(player.LeftChooseChipCount > 1);
        var (panel, owned) = (InGameUIManager.instance.GetWindow<UIMobileEnergySelectChipPanel>(), player.UpgradeCards.Count);
        Step(70);
        PointAt(panel.relicUpgradeSlots[0].GetComponentInChildren<Button>().GetComponent<UIRect>());
        Click();
        Click();
        Step(20);
        Assert.Equal((owned + 1, true), (player.UpgradeCards.Count, panel.IsOpenFor(player)));
        Click();
        StepUntil(() => player.UpgradeCards.Count == owned + 2, "the other chip");
    }

    [Fact]
    public void WhoseTimeInTheTowerRunsOutWhileHeChoosesAChipSeesTheResult()
    {
        BeginRun("seed=7,chapter=20001");
        Logic.GetLocalPlayer().Attr.Energy += 300;
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileEnergySelectChipPanel>(), "the choice");
        Logic.GameOver(GameOverType.GameOver, 0);
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileGameOverEndless>(), "the result");
        Assert.False(InGameUIManager.instance.IsShowing<UIMobileEnergySelectChipPanel>());
    }

    /// <summary>The doors wait for him.</summary>
    [Fact]
    public void OnABroadScreenAFriendsFaceTellsHowLongHeMayStillChoose()
    {
        var before = BattleData.Instance.battleMode;
        GameBuild.IsKeyboard = true;
        try
        {
            BeginRun("seed=7,players=2");
            BattleData.Instance.battleMode = BattleMode.E_ONLINE;
            var time = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().GameObject.GetComponentInChildren<BattlePanel>().players[1].choice.GameObject;
            StepUntil(() => time.ActiveInHierarchy, "his time");
            ChoiceProcessManager.Instance.DoAwardTrigger(Logic.allPlayers[1], new CAwardTrigger { unitID = int.MaxValue });
            StepUntil(() => !time.ActiveSelf, "his choice");
        }
        finally
        {
            BattleData.Instance.battleMode = before;
        }
    }

    [Fact]
    public void EveryPlayerAtADeviceChoosesFromAGiftBeforeTheWayIsOpen()
    {
        BeginRun("seed=7,players=2,weapon=111");
        var player = Logic.allPlayers[0];
        var gift = DungeonUnitManager.CreateUnitByPath<AwardTrigger>(player.Position, player.Scene, "devices/gift");
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIAwardTriggerPanel>(), "the first choice");
        for (var i = 0; i < 2; i++)
        {
            Assert.True(InGameUIManager.instance.IsShowing<UIAwardTriggerPanel>());
            Assert.NotEmpty(gift.GetSellData(i).data);
            Services.BattleLink.Send(new CAwardTrigger { unitID = gift.UnitId, giveup = true, selectIndex = -1 }, i);
            StepUntil(() => gift.GetSellData(i).used, "what was chosen");
            Step(10);
        }

        Assert.False(ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
    }

    [Fact]
    public void AGiftClosesThoughChipsAreStillToBeChosen()
    {
        BeginRun("seed=7,players=2,weapon=111");
        var player = Logic.allPlayers[0];
        var gift = DungeonUnitManager.CreateUnitByPath<AwardTrigger>(player.Position, player.Scene, "devices/gift");
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIAwardTriggerPanel>(), "the first choice");
        player.Attr.Energy += 60;
        Assert.True(player.LeftChooseChipCount > 0);
        for (var i = 0; i < 2; i++)
        {
            Services.BattleLink.Send(new CAwardTrigger { unitID = gift.UnitId, giveup = true, selectIndex = -1 }, i);
        }

        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileEnergySelectChipPanel>(), "the choice of a chip");
        Assert.False(InGameUIManager.instance.IsShowing<UIAwardTriggerPanel>());
    }

    /// <summary>What he is offered would stay behind.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheWayDownWaitsForWhoeverChoosesThere(bool isGift)
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var player = Logic.allPlayers[0];
        var exit = DungeonUnitManager.CreateUnitByPath<BossTrigger>(player.Position, player.Scene, "altars/exit");
        exit.CurrentState = BossTriggerState.Active;
        FrameSycCommand answer = new CEnergySelectPanel { index = -1, leftChooseChipCount = 1 };
        if (isGift)
        {
            var gift = DungeonUnitManager.CreateUnitByPath<AwardTrigger>(player.Position, player.Scene, "devices/gift");
            answer = new CAwardTrigger { unitID = gift.UnitId, giveup = true, selectIndex = -1 };
        }
        else
        {
            player.Attr.Energy += 60;
        }

        StepUntil(() => exit.CurrentState == BossTriggerState.GotoNextLevel, "the way down");
        Step(600);
        Assert.Equal((1, FP.Zero), (LogicSceneChangeManager.Instance.Episode, exit.GoToNextLevelRatio));
        Services.BattleLink.Send(answer);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2, "the second floor");
    }

    /// <summary>A crystal reached him on his way.</summary>
    [Fact]
    public void WhoHadNotChosenWhenTheFloorEndedIsAskedOnTheNextOne()
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        Logic.allPlayers[0].Attr.Energy += 60;
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        StepUntil(static () => InGameUIManager.instance.GetWindow<UIMobileEnergySelectChipPanel>()?.IsOpenFor(Logic.allPlayers[0]) == true, "the chips");
    }
}
