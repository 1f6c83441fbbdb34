using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using PewterTools.Localization;
using purchase;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Where runs begin: chapters, the tower, and what is offered beside them.</summary>
public sealed class MapPageTests : OpenHall
{
    [Fact]
    public void AChapterIsChosenByItsSignTooAndPiecesAreNoButtons()
    {
        hall.ShowPlaneDetail(new Planet(1));
        Wait(60);
        var card = hall.GetWindow<PortraitUIMobliePlanetDetail>().levelSlots[0];
        PortraitUIMobileLevelSlot.nowSlot.Value = null;
        Click(card.step.picture.GameObject);
        Assert.Same(card, PortraitUIMobileLevelSlot.nowSlot.Value);

        hall.Back(false);
        Wait(60);
        var piece = hall.GetWindow<PortrailUIMobileLevelMapPage>().road.steps[0];
        Click(piece.picture.GameObject);
        Assert.False(piece.GetComponent<Button>().IsHovered);
    }

    /// <summary>Whoever goes on with his run, or up the tower, would never see what lay below.</summary>
    [Fact]
    public void NewsComeAfterTheQuestionWhetherARunGoesOnAndBeforeTheTower()
    {
        var before = SaveManager.StoragePlatform;
        SaveManager.StoragePlatform = new Storage_Memory { path = "another player" };
        var save = PlayerSaveData.Current;
        (save.continueGameData, save.revision, save.newUnlockHeros) = (new(), BuildVersionConfig.Instance.revision, [1]);
        (save.currPassedChapter.Value, GameManager.Instance.IsFromTower) = (3, true);
        var home = PortailtHallUIManager.Create();
        Wait();
        Assert.Equal((true, 0), (UIManager.Instance.confirmationDialog.IsPanelActive(), home.SubPageCount));

        UIManager.Instance.OnSystemBackBtnClick();
        Wait();
        Assert.IsType<PortraitUIMobileNewHeroUnlockPanel>(Top());
        home.Back(false);
        Wait();
        Assert.IsType<PortraitUIMobileTowerPanel>(Top());
        SaveManager.StoragePlatform = before;

        static UIWindowBase Top() => PortailtHallUIManager.currentWindow.Value.GetComponent<UIWindowBase>();
    }

    /// <summary>Whoever goes back to them would never see what lay below.</summary>
    [Fact]
    public void NewsComeAfterTheQuestionWhetherFriendsAreJoinedAgain()
    {
        PlayerSaveData.Current.newUnlockHeros = [1];
        NetConnectorManager.Instance.NetConnectorBattle.lastReconnectError = "The line was lost.";
        var home = PortailtHallUIManager.Create();
        Wait();
        Assert.Equal((true, 0), (UIManager.Instance.disconnectPanel.IsPanelActive(), home.SubPageCount));

        UIManager.Instance.disconnectPanel.Close();
        Wait();
        Assert.Equal(1, home.SubPageCount);
    }

    /// <summary>Who takes an offer may find the next one waiting. Who presses on buys nothing that came by itself.</summary>
    [Fact]
    public void NoOfferLiesOverWhatWasJustGained()
    {
        Camera.Main = new GameObject("view").AddComponent<Camera>();
        Camera.Main.GameObject.AddComponent<UIGaussianBlurManager>();
        ShopGiftData offer = new() { id = 1 };
        foreach (var show in (Action[])[ShowGain, () => hall.ShowShopGiftPanel(offer)])
        {
            show();
            Wait();
            hall.Back(false);
        }

        var progress = ChapterDataManager.Instance.SavedProgress;
        ChapterDataManager.Instance.SavedProgress = static () => (2, 1);
        try
        {
            PlayerSaveData.Current.newGetShopGift = [offer];
            ShowGain();
            hall.OfferGift();
            Wait();
            Assert.IsType<UIMobileAwardCongratulations>(PortailtHallUIManager.currentWindow.Value.GetComponent<UIWindowBase>());
            hall.Back(false);
            Wait();
            var unasked = Assert.IsType<PortraitUIMobileShopGiftPanel>(PortailtHallUIManager.currentWindow.Value.GetComponent<UIWindowBase>());
            Assert.Same(unasked.closeButton.GameObject, UIEvents.Selected);
        }
        finally
        {
            ChapterDataManager.Instance.SavedProgress = progress;
        }

        void ShowGain() => hall.ShowAwardCongratulations([new(100002, 5)], null, null, true);
    }

    /// <summary>The map shows its offers anew each time it comes.</summary>
    [Fact]
    public void AGiftOnTheMapRestsBeforeItHops()
    {
        var gift = hall.MainPage.GameObject.GetComponentInChildren<DelayAnimation>(true);
        gift.GetComponentInParent<Button>().GameObject.SetActive(true);
        var hops = gift.GetComponent<AnimationController>();
        Assert.False(hops.IsPlaying);
        for (var seconds = 0f; seconds < gift.DelayTime; seconds += 0.1f)
        {
            App.Step(0.1f);
        }

        Assert.True(hops.IsPlaying);
    }

    /// <summary>The page of the pass begins at its last level, which may be taken first.</summary>
    [Theory]
    [InlineData(false, true, true)]
    [InlineData(true, false, true)]
    [InlineData(true, true, false)]
    public void TheDoorOfThePassStaysUntilAllBehindItIsTaken(bool allLevels, bool allChapters, bool isShown)
    {
        var levels = Activity_BattlePassManager.Instance.GetAllItem();
        var pass = new Dictionary<string, string> { ["score"] = "1000000", ["buyed_pass"] = "1" };
        foreach (var row in levels.Skip(allLevels ? 0 : levels.Count - 1))
        {
            pass[$"free_{row.Level}"] = pass[$"payed_{row.Level}"] = "1";
        }

        PlayerSaveData.Current.activityInfo[3] = new ActivityData { customData = pass };
        PlayerSaveData.Current.chapterBattlePassData.receivedPayedChapter = allChapters ? [.. Enumerable.Range(1, GameConfig.ChapterCount)] : [];
        var map = hall.GetWindow<PortrailUIMobileLevelMapPage>();
        map.RefreshDoors();
        Assert.Equal(isShown, map.leftSide.mainBattlePass.ActiveSelf);
    }

    [Fact]
    public void AGiftGoesWhenItsTimeIsUpAlsoAfterItsColumnWasFolded()
    {
        var gift = new ShopGiftData { id = 1, endTime = ServerTimeManager.Instance.CurrentServerTime.DateTimeToUnixTime() + 1000 };
        var column = hall.GetWindow<PortrailUIMobileLevelMapPage>().leftSide;
        var button = column.showBtnTemplate;
        column.TryChangeNodeGroup(column.mainBattlePass, true);
        column.TryChangeNodeGroup(button.GameObject, true);
        button.RefreshUI(gift);
        column.upBtnNode.Click();
        Wait();
        Assert.False(button.GameObject.ActiveSelf);
        column.downBtnNode.Click();
        Wait();
        Assert.True(button.GameObject.ActiveSelf);
        gift.endTime = 1;
        Wait(100);
        Assert.False(button.GameObject.ActiveSelf);
    }

    /// <summary>On a server with a club, in the first week, when a friend calls.</summary>
    [Fact]
    public void HoweverManyDoorsThereAreNoneLiesBelowWhoPlaysAndWhatHeHas()
    {
        var map = hall.GetWindow<PortrailUIMobileLevelMapPage>();
        var bar = hall.GetWindow<HallTopBar>();
        foreach (var (column, above) in new[] { (map.leftSide, bar.GetComponentInChildren<PortraitUIMobilePlayerInfo>().GameObject), (map.rightSide, bar.GetComponentInChildren<HallWallet>().GameObject) })
        {
            List<UIMobileRedDotButton> doors = [];
            column.GameObject.GetComponentsInChildren(doors, true);
            doors.ForEach(door => column.TryChangeNodeGroup(door.GameObject, true));
            Wait();
            var place = above.GetComponent<UIRect>();
            Assert.All(doors, door => Assert.True(TopOf(door.GetComponent<UIRect>()) < place.Transform.TransformPoint(place.Rect.Min).Y));
        }

        static float TopOf(UIRect door) => door.Transform.TransformPoint(door.Rect.Max).Y;
    }

    /// <summary>An offer may end while its column is folded.</summary>
    [Fact]
    public void AFoldedColumnStillHasADoorWhenItsFirstOneGoes()
    {
        var column = hall.GetWindow<PortrailUIMobileLevelMapPage>().leftSide;
        column.TryChangeNodeGroup(column.mainBattlePass, true);
        column.upBtnNode.Click();
        Wait();
        column.TryChangeNodeGroup(column.mainBattlePass, false);
        Assert.True(column.allFunctionButton[^1].GameObject.ActiveSelf);
    }

    [Fact]
    public void ALockedDoorSaysWhenItOpensAlsoToKeysAndAtTheWordBelowIt()
    {
        PlayerSaveData.Current.accountLevel.Value = new AccountLevelInfo { level = 1 };
        var map = hall.GetWindow<PortrailUIMobileLevelMapPage>();
        foreach (var door in map.leftSide.allFunctionButton.Concat(map.rightSide.allFunctionButton).Where(static door => door.GameObject.ActiveInHierarchy))
        {
            foreach (var enter in (Action[])[door.GetComponent<Button>().OnSubmit, () => Click(door.GetComponentInChildren<Label>().GameObject)])
            {
                UIManager.Instance.commonHint.hintText.Text = "";
                enter();
                Wait(20);
                Assert.Equal((FunctionUnlockManager.Instance.GetItem(door.function).Tips, 0), (UIManager.Instance.commonHint.hintText.Text, hall.SubPageCount));
            }
        }
    }

    /// <summary>The hall of the next scene stands before the old one is gone.</summary>
    [Fact]
    public void BadgesStayWhenTheHallBeforeGoes()
    {
        PortailtHallUIManager.Create();
        GameObject.Destroy(hall.GameObject);
        App.Step();
        Assert.True(RedDotManager.TreeBuilded);
    }

    [Fact]
    public void WhatIsClosedCannotBeChosenForTheNextRun()
    {
        GameManager.ChangeGameDifficulty(GameDifficulty.DifficultyEasy);
        var page = Layouts.Create("Landscape/Start_Game", Canvas.Create("menu").Transform).GetComponent<UIMobileSingleplayUI>();
        page.window.Show();
        page.chapterToggles[2].OnSubmit();
        page.toggles[2].OnSubmit();
        Assert.Equal((true, true, GameDifficulty.DifficultyEasy), (page.chapterToggles[0].IsOn, page.toggles[0].IsOn, GameManager.ChosenDifficulty));

        // The arrows of upright screens say why, too.
        var arrows = Layouts.Create("cells/difficulty", Canvas.Create("map").Transform).GetComponent<UIGameDifficultyTab>();
        arrows.Chosen = static _ => { };
        arrows.Show(GameDifficulty.DifficultyNormal, true);
        UIManager.Instance.commonHint.hintText.Text = "";
        arrows.rightAction.GetComponent<Button>().Click();
        Assert.Equal(Texts.Get("Menu_Hard_Locked"), UIManager.Instance.commonHint.hintText.Text);

        PlayerSaveData.Current.maxPassedDifficulty = (int)GameDifficulty.DifficultyNormal;
        page.toggles[2].OnSubmit();
        Assert.Equal(GameDifficulty.DifficultyHard, GameManager.ChosenDifficulty);
    }

    [Fact]
    public void ChaptersAreNamedInTheLanguageThatWasChosenSince()
    {
        var page = Layouts.Create("Landscape/Start_Game", Canvas.Create("menu").Transform).GetComponent<UIMobileSingleplayUI>();
        var name = page.chapterToggles[0].GetComponentInChildren<Label>(true);
        page.window.Show();
        var before = name.Text;
        page.window.Hide();
        LocalizationConfig.SetCurrentLanugae("japanese");
        try
        {
            page.window.Show();
            Assert.Equal(Planet.NameOf(1), name.Text);
            Assert.NotEqual(before, name.Text);
        }
        finally
        {
            LocalizationConfig.SetCurrentLanugae("english");
        }
    }

    /// <summary>In a higher one the first of them stands further down.</summary>
    [Fact]
    public void TheTowersLevelsAreSeenAlsoWhenTheWindowHasBecomeLower()
    {
        var tower = hall.CreateWindowSync<PortraitUIMobileTowerPanel>("MP_Tower", true);
        tower.ShowSample();
        hall.InternalShow(tower);
        Wait();
        var levels = tower.scrollView.GetComponent<UIRect>();
        var height = levels.Rect.Height;
        App.Resize(1080, 3400);
        Wait();
        Assert.True(levels.Rect.Height > height);

        // With every level in sight the list has no way left, or its tower would rise over the title.
        Assert.False(tower.scrollView.ScrollOn(-1));
        App.Resize(1080, 1920);
        Wait();
        Assert.Equal(height, levels.Rect.Height, 1f);

        // Whoever reads the rules at midnight, or while the line is lost, reads on.
        tower.towerInforBoxPanel.SetActive(true);
        tower.OnWindowRefresh();
        Assert.True(tower.towerInforBoxPanel.ActiveSelf);
    }

    /// <summary>Both pages are seen side by side.</summary>
    [Fact]
    public void WhoIsChosenInAWideWindowStandsOnTheMapAtOnce()
    {
        App.Resize(1920, 1080);
        var figure = hall.GetWindow<PortrailUIMobileLevelMapPage>().GetComponentInChildren<PlanetSlot>().hero;
        var before = figure.InitialSkinName;
        hall.GetWindow<PortraitUIMobileAgentDetailPanel>().SetData(1);
        hall.GetWindow<PortraitUIMobileAgentDetailPanel>().SelectTheHero();
        Assert.NotEqual(before, figure.InitialSkinName);
    }

    /// <summary>Who was led elsewhere at once finds the map where it was going to.</summary>
    [Fact]
    public void TheMapArrivesAtItsPlanetAlsoUnseen()
    {
        var map = hall.GetWindow<PortrailUIMobileLevelMapPage>();
        map.scrollRect.Page = 3;
        App.Step();
        hall.ShowSetting();
        Wait();
        hall.ShowAgentDetail(0);
        Wait();
        Assert.Equal((3, hall.GetWindow<PortraitUIMobileSetting>().window), (map.scrollRect.Page, PortailtHallUIManager.currentWindow.Value));
    }
}
