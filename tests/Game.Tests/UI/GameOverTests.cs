using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

public sealed class GameOverTests : IDisposable
{
    private const int Cassette = GameConfig.Item_Material_Cassette_ID;

    private readonly BattleScreens screens = new();

    private InGameUIManager Windows => screens.Windows;

    public void Dispose()
    {
        GameManager.Instance.gameOverJump = GameOverJump.None;
        screens.Dispose();
    }

    [Fact]
    public void AwardsComeInTheirOrder()
    {
        int[] awards = [231011, 200028, 200021, 220101, 235011, 200013, 200032, 200025, Cassette];
        var ordered = AwardOrder.OrderInAward(awards.Append(-5).ToDictionary(static id => id, static _ => 1));
        Assert.Equal([Cassette, 200025, 200021, 220101, 200032, 200028, 200013, 235011, 231011], ordered.Select(static award => award.Key));
        Assert.Empty(AwardOrder.OrderInAward(null));
    }

    [Theory]
    [InlineData(GameDifficulty.DifficultyEasy, 1, "GameOver_Hint_Open")]
    [InlineData(GameDifficulty.DifficultyNormal, 1, null)]
    [InlineData(GameDifficulty.DifficultyNormal, 2, "GameOver_Hint_Helped")]
    public void AVictoryTellsOnceOfTheNextDifficultyAndAlwaysThatTheChapterWasAFriends(GameDifficulty passed, int chapter, string hint)
    {
        var told = UIManager.Instance.commonHint;
        told.ShowHint("You have fallen");
        PlayerSaveData.Current.maxPassedDifficulty = (int)passed;
        GameLogic.GameManager.Instance.CurrGameDifficulty = GameDifficulty.DifficultyNormal;
        (var before, BattleData.Instance.battleMode) = (BattleData.Instance.battleMode, BattleMode.E_ONLINE);
        LogicSceneChangeManager.Instance.Chapter = chapter;
        UIManager.Instance.DoBattleUIStart();
        Common.OVEvent.ViewLayerEvent.Invoke(new CustomEvents.GameOver { show = true, type = GameOverType.MissionComplete, orginChatper = chapter, battleType = BattleType.Common });
        screens.Run();
        (PlayerSaveData.Current.maxPassedDifficulty, BattleData.Instance.battleMode, LogicSceneChangeManager.Instance.Chapter) = (0, before, 1);
        Assert.Equal(hint == null ? "" : Texts.Get(hint), told.GameObject.ActiveSelf ? told.hintText.Text : "");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheServersAwardsMayComeBeforeTheWindowOrAfter(bool before)
    {
        if (before)
        {
            Answer();
        }

        Show(GameOverType.GameOver);
        screens.Run(1);
        var window = Windows.GetWindow<UIMobileGameOver>();
        Assert.Equal(before, window.rewardObj.ActiveSelf);
        if (!before)
        {
            Answer();
        }

        screens.Run(5);
        Assert.True(window.rewardObj.ActiveSelf);

        // What was certain from the start lies with what the score brought.
        Assert.Equal(["55", "3"], Counts(window.commonItemsRoot));
        Assert.Equal(["20"], Counts(window.firstItemsRoot));
        Assert.Equal("+110", window.adAwardCassetteLabel.Text);

        window.RefreshByRate(3);
        screens.Run(5);
        Assert.Equal(["165", "3"], Counts(window.commonItemsRoot));
        Assert.Equal(["20"], Counts(window.firstItemsRoot));

        // Nobody is logged in, so the server gives nothing for the clip.
        UIEvents.Select(window.adBtnGroup.GetComponentInChildren<Button>().GameObject);
        window.DoubleBounsSuccess();
        screens.Run(5);
        Assert.Equal(["55", "3"], Counts(window.commonItemsRoot));
        Assert.False(window.adBtnGroup.ActiveSelf);
        Assert.False(window.doneAdGroup.ActiveSelf);

        // Keys stood on the offer, which has gone, and lead on.
        Assert.True(UIEvents.Selected.Transform.IsChildOf(window.buttonGroup.Transform));
    }

    /// <summary>There waits what it has opened; the old chapter would only begin anew.</summary>
    [Theory]
    [InlineData("Portrait_UI_Prefabs/IG_GameOver")]
    [InlineData("Landscape/Game_Over")]
    public void WhoPressesOnAfterAFirstVictoryComesToTheHall(string page)
    {
        var window = Layouts.Create(page, screens.Windows.canvasRoot.Transform).GetComponent<RunEndWindow>();
        window.buttonGroup.SetActive(true);
        foreach (var isFirst in new[] { true, false })
        {
            window.MarkWay(isFirst);
            var marked = isFirst ? window.hallButton : window.againButton;
            Assert.Equal("main", marked.GetComponent<ClayPanel>().Kind);
            Assert.Equal([marked], new[] { window.hallButton, window.againButton }.Where(static way => way.First));
        }
    }

    [Fact]
    public void WhoPressesOnAfterAFallRaisesHisAgentAndTheWayToTheHallOpensNoPage()
    {
        var save = PlayerSaveData.Current;
        (save.heroLevel, save.cassette.Value, save.items[GameConfig.Item_Exp_List[^1]]) = (new() { [save.lastSelectIndex] = new() { level = 1 } }, 10_000, 1);
        Show(GameOverType.GameOver);
        Answer();
        UIEvents.ShowFocus();
        screens.Run(5);
        (save.heroLevel, save.cassette.Value, save.items[GameConfig.Item_Exp_List[^1]]) = ([], 0, 0);
        var window = Windows.GetWindow<UIMobileGameOver>();
        Assert.Equal(window.agentUp.GameObject, UIEvents.Selected);
        window.hallButton.Click();
        Assert.Equal(GameOverJump.None, GameManager.Instance.gameOverJump);
    }

    /// <summary>The ways out come last.</summary>
    [Fact]
    public void WhoPressesOnWhenTheRunEndsOpensNothingThatHeHadInIt()
    {
        GameInput.Configure();
        screens.Player.AddUpgradeCard(2011, true, default);
        Show(GameOverType.GameOver);
        Answer();
        UIEvents.ShowFocus();
        var window = Windows.GetWindow<UIMobileGameOver>();
        for (var i = 0; i < 20; i++)
        {
            Input.SetKey(KeyboardKey.Enter, i % 4 == 0);
            screens.Run();
            Assert.Equal(window.GameObject, InputLimits.Keys);
        }

        Assert.True(window.statPanel.chipsOfRun.ActiveInHierarchy);
    }

    [Theory]
    [InlineData(false, "GameOver_Clip")]
    [InlineData(true, "UI_Claim")]
    public void WhoeverHasRidHimselfOfClipsIsNotAskedToWatchOne(bool isRid, string words)
    {
        PlayerSaveData.Current.SaveVIPCardInfo(isRid ? new() { [GameConfig.ForeverVipCardId] = new() } : null);
        Show(GameOverType.GameOver);
        Answer();
        screens.Run(2);
        PlayerSaveData.Current.SaveVIPCardInfo(null);
        var labels = new List<Label>();
        Windows.GetWindow<UIMobileGameOver>().adBtnGroup.GetComponentsInChildren(labels, false);
        Assert.Equal([words, null], labels.Where(static label => label.GameObject.ActiveInHierarchy).Select(static label => label.Key));
    }

    [Theory]
    [InlineData(true, GameOverType.MissionComplete, 421)]
    [InlineData(false, GameOverType.MissionComplete, 421)]
    [InlineData(false, GameOverType.GameOver, 322)]
    public void AwardsHaveTheRoomThatTheResultLeavesAndMoreOfThemPeepOut(bool before, GameOverType type, float height)
    {
        if (!before)
        {
            Show(type);
        }

        Windows.SetGameOverInfo(null, Enumerable.Range(250101, 17).ToDictionary(static id => id, static _ => 1), null, false, 1, false);
        if (before)
        {
            Show(type);
        }

        Assert.Equal(height, Windows.GetWindow<UIMobileGameOver>().commonItemsRoot.GetComponent<UIRect>().Size.Y);
    }

    [Theory]
    [InlineData(1920, 1080, 1080, 1920)]
    [InlineData(1080, 1920, 1920, 1080)]
    public void TheResultFitsAWindowWhoseShapeIsChangedWhileItIsRead(int width, int height, int then, int high)
    {
        GameManager.Instance.BattleEndCalculateFinish = true;
        App.Resize(then, high);
        Show(GameOverType.GameOver);
        var panel = Windows.GetWindow<UIMobileGameOver>().heroGroup;
        screens.Run(1);
        var (place, size) = (panel.Transform.Position, panel.Transform.LossyScale);
        Windows.GetWindow<UIMobileGameOver>().window.Hide();
        App.Resize(width, height);
        Show(GameOverType.GameOver);
        screens.Run(1);
        App.Resize(then, high);
        screens.Run(1);
        Assert.Equal((place, size), (panel.Transform.Position, panel.Transform.LossyScale));
    }

    [Fact]
    public void TheBarShowsTheRoomInWhichTheRunEndedHoweverManyWereLookedIntoOnTheWay()
    {
        GameManager.Instance.BattleEndCalculateFinish = true;
        Windows.ShowGameOverPanel(1, BattleType.Common, true, GameOverType.GameOver, 3, [new() { step = 1 }, new() { step = 2 }, new() { step = 4 }]);
        screens.Run(1);
        Assert.Equal(0, Windows.GetWindow<UIMobileGameOver>().levelBar.energyBar.Value);
    }

    [Fact]
    public void NobodyIsOfferedAsAFriendWhileItIsUnknownWhoIsOne()
    {
        screens.Battle.AddHero(Lockstead.LSVector2.one, 1);
        var players = GameLogic.GameManager.Instance.allPrePlayerData;
        (players[0].playerID, players[1].playerID) = ("1001", "1002");
        var mode = BattleData.Instance.battleMode;
        (BattleData.playCount, BattleData.Instance.battleMode) = (2, BattleMode.E_ONLINE);
        GameManager.Instance.BattleEndCalculateFinish = true;
        Show(GameOverType.GameOver);
        screens.Run(1);
        BattleData.Instance.battleMode = mode;
        var friend = Windows.GetWindow<UIMobileGameOver>().statPanel.heros[1];
        Assert.Equal((true, false, false), (friend.GameObject.ActiveInHierarchy, friend.addFriend.ActiveSelf, friend.praise.ActiveSelf));
    }

    [Fact]
    public void NobodyLeavesByAccidentButTheWayIsRemembered()
    {
        Show(GameOverType.GameOver);
        screens.Run(2.5f);
        var window = Windows.GetWindow<UIMobileGameOver>();
        Assert.False(window.buttonGroup.ActiveSelf);
        window.Jump2Module(GameOverJump.ResearchLevelup);
        window.OnClickRestart();
        Assert.True(window.window.isVisible);
        Assert.Equal(GameOverJump.ResearchLevelup, GameManager.Instance.gameOverJump);
        screens.Run(1);
        Assert.Equal((true, true), (window.buttonGroup.ActiveSelf, window.jumpButtonGroup.ActiveSelf));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheGuideAfterADefeatComesHoweverLateTheServerSpeaksOfIt(bool late)
    {
        Show(GameOverType.GameOver);
        var window = Windows.GetWindow<UIMobileGameOver>();
        window.agentUp.GameObject.SetActive(true);
        screens.Run(late ? 5 : 0.2f);
        GameManager.Instance.DeathGuide = TutorialDeathType.AgentLevelUp;
        Answer();
        screens.Run(5);
        Assert.Equal((true, false), (window.handNode.ActiveInHierarchy, window.leaveButtons.GetComponent<UIGroup>().Interactable));

        // In the dark one can follow the guide or watch the clip first, as long as it is offered.
        Assert.Equal((true, true, false), (InputLimits.CanReceiveKeys(window.litWay), InputLimits.CanReceiveKeys(window.litOffer), InputLimits.CanReceiveKeys(window.adBtnGroup)));
        Assert.Equal((window.litWay, window.litWay.Transform.Position, true), (UIEvents.Selected, window.handNode.Transform.Position, window.npcNode.ActiveInHierarchy));
        window.DoubleBounsSuccess();
        screens.Run(1);
        Assert.False(window.litOffer.ActiveSelf);
        window.litWay.GetComponent<Button>().Click();
        Assert.Equal(GameOverJump.AgentLevelUp, GameManager.Instance.gameOverJump);
    }

    [Theory]
    [InlineData(true, 0b001, 0b011, "old new open open", true)]
    [InlineData(true, 0b000, 0b1111, "new new new new", false)]
    [InlineData(true, 0b001, 0b0111, "old new new open", true)]
    [InlineData(false, 0b001, 0b011, "open open open open", false)]
    public void TowerLevelsTellWhichAwardsAreNew(bool passed, int before, int now, string marks, bool again)
    {
        Windows.SetGameOverInfoEndLess(passed, 2, 3725, 4000, before, now, 20003);
        Windows.ShowGameOverPanel(20003, BattleType.Endless, true, passed ? GameOverType.MissionComplete : GameOverType.GameOver, 0, null);
        var window = Windows.GetWindow<UIMobileGameOverEndless>();
        var shown = Enumerable.Range(0, 4).Select(i => window.rewardsList[i].ActiveSelf ? "old" : window.newRewardsList[i].ActiveSelf ? "new" : window.undoneList[i].ActiveSelf ? "open" : "");
        Assert.Equal(marks, string.Join(' ', shown));
        Assert.Equal(("3", "02:05"), (window.level.Text, window.timeValue.Text));
        Assert.Equal([true, true, false], window.starList.Select(static star => star.ActiveSelf));
        Assert.Equal((passed, again, !passed), (window.newRecord.ActiveSelf, window.reChallengeBtn.ActiveSelf, window.restartBtn.ActiveSelf));

        // The last award is for him.
        Assert.Equal(Sprites.Get("interface/face_hob"), window.awardSigns[^1].Sprite);
    }

    /// <summary>The first chapter also wins an agent over.</summary>
    [Fact]
    public void WhateverLiesAmongTheAwardsTellsOfItself()
    {
        var cell = Layouts.Create("cells/unit", Canvas.Create("awards").Transform).GetComponent<PortraitUIMobileUnitDisplay>();
        foreach (var item in ItemManager.Instance.GetAllItem().DistinctBy(static item => item.Type))
        {
            cell.RefreshUI(item, 1, false);
            cell.button.Click();
            screens.Run();
            Assert.True(InputLimits.Keys != null, item.Type.ToString());
            UIManager.Instance.OnSystemBackBtnClick();
            screens.Run();
            Assert.Null(InputLimits.Keys);
        }
    }

    private void Show(GameOverType type) => Windows.ShowGameOverPanel(1, BattleType.Common, true, type, 3, null);

    private void Answer()
    {
        Windows.SetGameOverInfo(new() { [Cassette] = 20 }, new() { [Cassette] = 50 }, new() { [Cassette] = 5, [200021] = 3 }, true, 2, false);
        GameManager.Instance.BattleEndCalculateFinish = true;
    }

    private static IEnumerable<string> Counts(GameObject root)
    {
        var cells = new List<PortraitUIMobileUnitDisplay>();
        root.GetComponentsInChildren(cells, false);
        return cells.Where(static cell => cell.GameObject.ActiveInHierarchy).Select(static cell => cell.countLabel.Text);
    }
}
