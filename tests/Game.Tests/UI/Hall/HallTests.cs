using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Logic.Tests.Support;
using PewterTools.Localization;
using purchase;
using Xunit;

namespace Brindlex.Tests;

public sealed class HallTests : IDisposable
{
    private readonly PortailtHallUIManager hall;

    public HallTests()
    {
        App.Headless(1080, 1920);
        GameComponents.Register();
        Layouts.Clear();
        ContentDatabases.LoadContent();
        GameManager.Instance.SetupSaveData();
        PlayerSaveData.Current = new PlayerSaveData();
        hall = PortailtHallUIManager.Create();
        App.Step();
    }

    public void Dispose() => PlayerSaveData.Current = new PlayerSaveData();

    /// <summary>He greets on his own page.</summary>
    [Fact]
    public void WhoReadsOfAnAgentSeesHimAtRest()
    {
        hall.ShowAgentDetailLite(2);
        Wait();
        AssertRests(hall.GetWindow<PortraitUIMobieAgentDetailLitePanel>().figure);
        hall.ShowAgentStoryPanel(3);
        Wait();
        AssertRests(hall.GetWindow<PortraitUIMobileAgentStoryPanel>().figure);

        static void AssertRests(SkeletonGraphic figure)
        {
            var playing = figure.Player.State.GetCurrent(0);
            Assert.Equal(("f0_cmn_idle_02", true), (playing.Animation.Name, playing.Loop));
        }
    }

    /// <summary>His runs have only ever held its second level.</summary>
    [Fact]
    public void AWeaponThatWasRaisedBeforeItsFirstRunIsNotGreyInTheLabForEver()
    {
        var save = PlayerSaveData.Current;
        (save.unlockFunctions, save.statData.assetLevel[111]) = ([(int)UnlockFunction.UFResearch], 2);
        hall.ShowWeaponUpgrade();
        Wait();
        var lab = hall.GetWindow<PortraitUIMobileWeaponUpgrader>();
        Assert.NotEqual(Look.Plain, Known().unit.icon.Look);
        save.statAssetUsed = [AssetDatabase.Instance.Get(111).upgrade[0]];
        lab.OnWindowRefresh();
        Assert.Equal(Look.Plain, Known().unit.icon.Look);

        UIMobileUpgraderCell Known() => lab.GameObject.GetComponentInChildren<UIMobileUpgraderCell>();
    }

    /// <summary>Two fingers were faster than the page, which comes for the first time. It raises what it shows.</summary>
    [Fact]
    public void OfTwoWeaponsPressedTogetherThePageShowsTheOneThatItRaises()
    {
        AssetData[] both = [AssetDatabase.Instance.Get(111), AssetDatabase.Instance.Get(121)];
        Array.ForEach(both, hall.ShowWeaponUpgradeDetail);
        Wait(60);
        Assert.Equal(((WeaponData)both[1].data).LocalizedName(), hall.GetWindow<PortraitUIMobileWeaponUpgraderDetail>().weaponInfo.nameLabel.Text);
        Assert.Equal(1, hall.SubPageCount);
    }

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

    [Fact]
    public void WhoWritesMoreThanTheLineHoldsSeesItsEndAndThenItsBeginning()
    {
        hall.ShowSettingRenameUI();
        Wait();
        var line = hall.GetWindow<UIMobileRename>().GameObject.GetComponentInChildren<InputField>();
        var place = line.Label.GetComponent<UIRect>();
        Input.Type(new string('W', 60));
        Wait();
        Assert.Equal(place.Rect.Size.X, place.Position.X + line.Label.MeasureText(line.Text), 1f);
        line.StopEditing();
        Assert.Equal(0, place.Position.X);
    }

    [Fact]
    public void SubPagesLieOverTheMapAndGoOneByOne()
    {
        Assert.IsType<PortrailUIMobileLevelMapPage>(hall.MainPage.GetComponent<UIWindowBase>());
        hall.ShowSetting();
        Wait();
        hall.ShowSettingRenameUI();
        Wait();
        Assert.Equal(2, hall.SubPageCount);

        // He writes at once, though his mouse has opened the page, and leaves his line first.
        var line = hall.GetWindow<UIMobileRename>().GameObject.GetComponentInChildren<InputField>();
        Input.Type("Moth");
        Wait();
        Assert.Equal(("Moth", true), (line.Text, line.IsEditing));
        UIManager.Instance.OnSystemBackBtnClick();
        Assert.Equal((false, 2), (line.IsEditing, hall.SubPageCount));

        UIManager.Instance.OnSystemBackBtnClick();
        var settings = hall.GetWindow<PortraitUIMobileSetting>();
        Assert.True(settings.window.isVisible);
        Assert.Equal([true, false, false], settings.resolution.Select(static size => size.IsOn));
        UIManager.Instance.OnSystemBackBtnClick();
        Assert.Equal((0, hall.MainPage), (hall.SubPageCount, PortailtHallUIManager.currentWindow.Value));
        Assert.False(UIManager.Instance.confirmationDialog.IsPanelActive());

        UIManager.Instance.OnSystemBackBtnClick();
        Assert.True(UIManager.Instance.confirmationDialog.IsPanelActive());
    }

    /// <summary>The lab is still on its way when the map is chosen.</summary>
    [Fact]
    public void TheRaisedTabIsThatOfTheSeenPageHoweverFastTheyAreChosen()
    {
        PlayerSaveData.Current.unlockFunctions = [(int)UnlockFunction.UFResearch];
        hall.ShowLab();
        hall.ShowLevelMap();
        Wait();
        Assert.IsType<PortrailUIMobileLab>(hall.MainPage.GetComponent<UIWindowBase>());
        Assert.True(hall.GetWindow<PortraitUIMobileMainBottomBar>().labPageBtn.raised.ActiveSelf);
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

    [Fact]
    public void TheBadgeOfModsIsThatOfTheAgentWhoGoesOut()
    {
        var save = PlayerSaveData.Current;
        var mod = ItemManager.Instance.GetAllItem().First(static item => item.Type == ItemType.ItemTypeMod).ID;
        save.unlockHeroIndex = [0, 1];
        save.heroLevel[1] = new() { level = 2 };
        save.heroModInSlot = new() { [1] = new() { [new() { slotIndex = 0 }] = new() { id = 1, itemID = mod, level = 1 } } };
        save.SaveCommonUpgradeMod(new() { [2] = new() { id = 2, itemID = mod, level = 1 }, [3] = new() { id = 3, itemID = mod, level = 1 } });
        save.cassette.Value = 1000;
        save.SetLastSelectIndex(0);
        RedDotManager.ReBuildNodeTree();
        Assert.Equal(0, Count());
        hall.SetPlayerIndex(1);
        Assert.Equal(1, Count());

        // In the broad hall one walks up to the next.
        Services.Profile.ChangeHero(null, PrefabDataPlayer.GetPlayerData(0), 0);
        Assert.Equal(0, Count());

        static int Count()
        {
            RedDotManager.Update();
            return RedDotManager.All.Single(static place => place.Path == RedDotManager.Path_Root_Agent_Mod).LastShowDotNum;
        }
    }

    /// <summary>It covers the hall and has no button.</summary>
    [Fact]
    public void ACheerGoesByItselfAlsoWhileAQuestionLiesOverIt()
    {
        hall.ShowCommonCongratulationHint(null);
        Wait();
        Assert.Equal(1, hall.SubPageCount);
        var question = UIManager.Instance.confirmationDialog;
        question.ShowDialog(null, "", "", null, null);
        Wait(200);
        Assert.Equal((0, true), (hall.SubPageCount, question.IsPanelActive()));
    }

    /// <summary>Also when it comes up between two frames, as offers do.</summary>
    [Fact]
    public void AWindowIsNoPartOfThePictureBehindIt()
    {
        hall.ShowSetting();
        Wait();
        hall.Back(false);
        Camera.Main = new GameObject("view").AddComponent<Camera>();
        var seen = Camera.Main.GameObject.AddComponent<SeenWhileBlurred>();
        var blur = Camera.Main.GameObject.AddComponent<UIGaussianBlurManager>();
        blur.Enabled = false;
        seen.Window = hall.GetWindow<PortraitUIMobileSetting>();
        hall.ShowSetting();
        Wait();
        Assert.Equal([0], seen.Alphas);
        Assert.Equal((1, false), (seen.Window.GetComponent<UIGroup>().Alpha, blur.Enabled));
    }

    /// <summary>The lower one has no picture then.</summary>
    [Fact]
    public void OfTwoWindowsThatComeTogetherNoneIsBlank()
    {
        Camera.Main = new GameObject("view").AddComponent<Camera>();
        Camera.Main.GameObject.AddComponent<UIGaussianBlurManager>();
        Action[] both = [hall.ShowSetting, hall.ShowSettingRenameUI];
        foreach (var show in both)
        {
            show();
            Wait();
            hall.Back(false);
        }

        Array.ForEach(both, static show => show());
        Wait();
        Assert.Equal(2, hall.SubPageCount);
        Assert.All([hall.GetWindow<PortraitUIMobileSetting>().window, hall.GetWindow<UIMobileRename>().window], static window =>
            Assert.True(window.BlurBgImg.rImg is { Texture: not null } or { Color.A: 0 }));
    }

    /// <summary>Full screen is chosen in such a window.</summary>
    [Fact]
    public void ThePictureBehindAWindowIsNotDrawnOutOverAnotherShape()
    {
        Camera.Main = new GameObject("view").AddComponent<Camera>();
        Camera.Main.GameObject.AddComponent<UIGaussianBlurManager>();
        hall.ShowSetting();
        Wait();
        var picture = hall.GetWindow<PortraitUIMobileSetting>().window.BlurBgImg.rImg;
        Assert.Equal(1, picture.Color.A);
        var (width, height) = (App.Width, App.Height);
        App.Resize(1920, 1080);
        App.Resize(width, height);
        Assert.Equal(0, picture.Color.A);
    }

    /// <summary>Who takes an offer may find the next one waiting.</summary>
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
            Assert.IsType<PortraitUIMobileShopGiftPanel>(PortailtHallUIManager.currentWindow.Value.GetComponent<UIWindowBase>());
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

    [Fact]
    public void AnOpenWindowFitsTheScreenWhenItIsFullNoLonger()
    {
        hall.ShowSetting();
        Wait();
        var size = hall.GetWindow<PortraitUIMobileSetting>().Transform;
        App.Resize(1920, 1080);
        Assert.True(size.LocalScale.X > 1);
        App.Resize(1080, 1920);
        Assert.Equal(Vector2.One, size.LocalScale);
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

    /// <summary>Bought once on each: 100 cassettes for the first level, 200 for the next.</summary>
    [Fact]
    public void AllBoardsOfUpgradesSellTheSame()
    {
        var save = PlayerSaveData.Current;
        save.cassette.Value = 340;
        save.accountLevel.Value = new AccountLevelInfo { level = 3 };
        hall.ShowHallBartenderPanel();
        Wait();
        var bar = hall.GetWindow<UIMobileHallBartenderPanel>();
        Assert.Equal((true, "100"), (bar.bartenderSlots.Single(static slot => slot.upgradeDataID == 4).lockObj.ActiveSelf, bar.costLabel.Text));
        bar.btnUpdate.GetComponent<Button>().Click();
        Assert.Equal((240, "200"), (save.cassette.Value, bar.costLabel.Text));

        // What rests on it is open now.
        Assert.False(bar.bartenderSlots.Single(static slot => slot.upgradeDataID == 4).lockObj.ActiveSelf);
        hall.ShowBartenderList();
        Wait();
        var row = hall.GetWindow<UIHallBartenderPanel>().GameObject.GetComponentInChildren<UIHallBartenderSlot>();
        row.OnClick();
        Assert.Equal((40, 2), (save.cassette.Value, row.levelPoints.Count(static point => point.ActiveSelf)));

        // Too few are left.
        hall.ShowUpgradeBoard();
        Wait();
        var board = hall.GetWindow<UICommonUpgradePanel>();
        var first = board.commonUpgradeSlots.Single(static slot => slot.upgradeDataID == 1);
        first.GetComponent<Button>().Click();
        Assert.Equal((40, 3, "900"), (save.cassette.Value, first.levelPointDarks.Count(static dark => dark.ActiveSelf), board.costLabel.Text));
    }

    [Fact]
    public void TheBarSaysWhatTheNextLevelWaitsFor()
    {
        PlayerSaveData.Current.cassette.Value = 1000;
        PlayerSaveData.Current.accountLevel.Value = new AccountLevelInfo { level = 1 };
        hall.ShowHallBartenderPanel();
        Wait();
        var bar = hall.GetWindow<UIMobileHallBartenderPanel>();
        Assert.Equal((true, false), (bar.btnUpdate.ActiveSelf, bar.unlockLevelTip.GameObject.ActiveSelf));
        bar.btnUpdate.GetComponent<Button>().Click();
        Assert.Equal((false, Texts.Format("UI_CommonUpgrade_Unlock_By_Level", 2)), (bar.btnUpdate.ActiveSelf, bar.unlockLevelTip.Text));
    }

    [Fact]
    public void AnAgentWhoHasJustComeWearsABadgeIfHeCanRise()
    {
        var save = PlayerSaveData.Current;
        save.cassette.Value = 1000;
        save.items[GameConfig.Item_Exp_List[0]] = 2;
        RedDotManager.ReBuildNodeTree();
        Wait();
        save.heroLevel[2] = new LevelInfo { level = 1 };
        hall.ShowNewHeroUnlock(2);
        Wait();
        Assert.True(RedDotManager.HasReason($"{RedDotManager.Path_Root_Agent_Hero}.2"));
    }

    /// <summary>Wick goes out; Sedge is looked at, and her place is taken.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AModIsFittedToTheAgentWhoIsShown(bool fromAllMods)
    {
        var save = PlayerSaveData.Current;
        save.unlockHeroIndex.Add(1);
        save.heroLevel[0] = save.heroLevel[1] = new LevelInfo { level = 2 };
        var kind = PrefabDataPlayer.GetPlayerData(1).commonUpgradeMod[0];
        var item = ItemManager.Instance.GetAllItem().First(item => item.Type == ItemType.ItemTypeMod && new ModValue { itemID = item.ID }.GetModData().modType == kind).ID;
        save.heroModInSlot[1] = new() { [new HeroInfoModSlotKey()] = new ModValue { id = 1, itemID = item, level = 1 } };
        var mod = save.commonUpgradeMod[2] = new ModValue { id = 2, itemID = item, level = 1 };
        hall.ShowAgentDetail(2);
        Wait();
        var page = hall.GetWindow<PortraitUIMobileAgentDetailPanel>();
        page.SetData(1);
        if (fromAllMods)
        {
            hall.ShowModList();
            Wait();
        }

        hall.ShowModDetail(mod, true);
        Wait();
        hall.GetWindow<PortraitUIMobileModDetailPanel>().Equip();
        Wait();
        Assert.Equal((1, 0, true), (page.CurrentHeroIndex, hall.SubPageCount, page.modSlots[0].readyNode.ActiveSelf));
    }

    /// <summary>The bag may lie over the agents: in a wide window they stand beside the map.</summary>
    [Fact]
    public void AModOfTheBagIsOfferedToNobodyWhoIsNotHereYet()
    {
        var save = PlayerSaveData.Current;
        save.lastSelectIndex = 0;
        save.unlockHeroIndex = [0];
        save.heroLevel[0] = new LevelInfo { level = 2 };
        var kind = PrefabDataPlayer.GetPlayerData(0).commonUpgradeMod[0];
        var item = ItemManager.Instance.GetAllItem().First(item => item.Type == ItemType.ItemTypeMod && new ModValue { itemID = item.ID }.GetModData().modType == kind).ID;
        var mod = save.commonUpgradeMod[2] = new ModValue { id = 2, itemID = item, level = 1 };
        hall.ShowAgentDetail(0);
        Wait();
        var page = hall.GetWindow<PortraitUIMobileAgentDetailPanel>();
        page.SetData(3);
        hall.ShowBag();
        Wait();
        hall.ShowModDetail(mod, true);
        Wait();
        hall.GetWindow<PortraitUIMobileModDetailPanel>().Equip();
        Wait();
        Assert.Equal((0, true), (page.CurrentHeroIndex, page.modSlots[0].readyNode.ActiveSelf));
    }

    [Fact]
    public void AnEmptyPlaceShowsTheRelicsThatFitIt()
    {
        var save = PlayerSaveData.Current;
        save.accountLevel.Value = new AccountLevelInfo { level = 20 };
        foreach (var item in ItemManager.Instance.GetAllItem().Where(static item => new VoidArtifactValue { itemID = item.ID }.GetArtifactData() != null))
        {
            save.voidArtifactInBag[item.ID] = new VoidArtifactValue { id = item.ID, itemID = item.ID, level = 1, startNum = 1 };
        }

        hall.ShowAgentDetail(1);
        Wait();
        var page = hall.GetWindow<PortraitUIMobileAgentDetailPanel>();
        for (var place = 0; place < page.bodySlots.Length; place++)
        {
            page.bodySlots[place].Choose();
            Wait();
            page.artifactList.gridView.GameObject.GetComponentInChildren<PortraitUIMobileUnitDisplay>().button.Click();
            Wait();
            var relic = hall.GetWindow<PortraitUIMobileArtifactDetailPanel>();
            Assert.Equal(Texts.Get("Relic_Kind_" + PortraitUIMobileArtifactBodySlot.TypeOf(place)), relic.typeLabel.Text);
            Assert.True(relic.commonNode.ActiveSelf);
            hall.CloseAll();
        }
    }

    /// <summary>Keys stand on the place, a finger meets the relic on it.</summary>
    [Fact]
    public void EnterOnAWornRelicDoesWhatATapDoes()
    {
        var save = PlayerSaveData.Current;
        save.accountLevel.Value = new AccountLevelInfo { level = 20 };
        var item = ItemManager.Instance.GetAllItem().First(static item => new VoidArtifactValue { itemID = item.ID }.GetArtifactData()?.type == PortraitUIMobileArtifactBodySlot.TypeOf(0));
        save.voidArtifactOnBody[0] = new VoidArtifactValue { id = 1, itemID = item.ID, level = 1, startNum = 1 };
        hall.ShowAgentDetail(0);
        Wait();
        var page = hall.GetWindow<PortraitUIMobileAgentDetailPanel>();
        page.ShowArtifact();
        UIEvents.SelectFirst(page.bodySlots[0].GameObject);
        UIEvents.Selected.SendSelf<ISubmit>(static control => control.OnSubmit());
        Wait();
        Assert.True(hall.GetWindow<PortraitUIMobileArtifactDetailPanel>()?.window.isVisible);
    }

    [Fact]
    public void ARaisedListComesDownAsFarHoweverFastItsArrowIsTapped()
    {
        hall.ShowAgentDetail(1);
        Wait();
        var list = hall.GetWindow<PortraitUIMobileAgentDetailPanel>().artifactList;
        var height = list.GetComponent<UIRect>().Rect.Height;
        foreach (var frames in new[] { 40, 2, 2, 40 })
        {
            list.ClickArrow();
            Wait(frames);
        }

        Assert.Equal(height, list.GetComponent<UIRect>().Rect.Height);
    }

    /// <summary>The places are filled before their tab is ever opened.</summary>
    [Fact]
    public void AnEmptyPlaceWearsItsBadgeWhenItIsFirstSeen()
    {
        PlayerSaveData.Current.accountLevel.Value = new AccountLevelInfo { level = 1 };
        var item = ItemManager.Instance.GetAllItem().First(static item => new VoidArtifactValue { itemID = item.ID }.GetArtifactData()?.type == PortraitUIMobileArtifactBodySlot.TypeOf(0));
        PlayerSaveData.Current.voidArtifactInBag[1] = new VoidArtifactValue { id = 1, itemID = item.ID, level = 1, startNum = 1 };
        RedDotManager.ReBuildNodeTree();
        hall.ShowAgentDetail(0);
        Wait();
        var page = hall.GetWindow<PortraitUIMobileAgentDetailPanel>();
        page.ShowArtifact();
        Wait();
        Assert.True(page.bodySlots[0].emptyBadge.Waits);
    }

    /// <summary>Shards lie among the relics and everything else, not among the materials.</summary>
    [Fact]
    public void TheBagOpensAtItsMaterialsAndSaysSo()
    {
        PlayerSaveData.Current.SetItemNum(GameConfig.VoidChunk[0], 3);
        hall.ShowBag();
        Wait();
        var bag = hall.GetWindow<PortrailUIMobileBag>();
        Assert.Equal((true, 0), (bag.materialTab.IsOn, bag.gridView.Count));
        Press(bag.GameObject, "Bag_All");
        Assert.Equal((false, 1), (bag.materialTab.IsOn, bag.gridView.Count));
        hall.CloseAll();
        hall.ShowBag();
        Wait();
        Assert.Equal((true, 0), (bag.materialTab.IsOn, bag.gridView.Count));
    }

    [Fact]
    public void ADroneIsSeenToDigOn()
    {
        var (now, tapes) = (ServerTimeManager.Instance.CurrentServerTime.DateTimeToUnixTime(), GameConfig.Item_Material_Cassette_ID);
        PlayerSaveData.Current.mineUAV[tapes] = new MineUAVData { level = 1, startTime = now };
        hall.ShowAFK();
        Wait();
        var mine = hall.GetWindow<PortraitUIMobileAFKPanel>();
        Assert.False(mine.collectAllUAVBtn.ActiveSelf);
        PlayerSaveData.Current.mineUAV[tapes] = new MineUAVData { level = 1, startTime = now - AFKRewardManager.Instance.GetItem(tapes, 1).ProductionInterval };
        Wait(90);
        Assert.True(mine.collectAllUAVBtn.ActiveSelf);
        Assert.Equal("10/480", mine.GetComponentInChildren<PortraitUIMobileAFKUpgradeSlot>().progressLabel.Text);
    }

    /// <summary>Without an account cassettes are all that it takes, as long as there are enough fragments.</summary>
    [Fact]
    public void TheListOfChipsRaisesThem()
    {
        var (save, chip) = (PlayerSaveData.Current, UpgradeCardDatabase.Instance.GetAllUpgradeCards(true)[0]);
        (save.cassette.Value, save.statData.upgradecardLevel[chip.DataId]) = (chip.CassetteCost, 1);
        save.SetItemNum(GameConfig.ItemTableChipUpgradeIDToItemID[chip.DataId], chip.FragmentCost);
        hall.ShowHallChipUpgraderPanel();
        Wait();
        var slot = hall.GetWindow<UIHallChipUpgraderPanel>().GameObject.GetComponentInChildren<UIHallChipUpgraderSlot>().GetComponent<Button>();
        slot.Click();
        slot.Click();
        Assert.Equal((0, 2), (save.cassette.Value, save.statData.upgradecardLevel[chip.DataId]));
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

    /// <summary>The store has a way to more stamina, which costs diamonds.</summary>
    [Fact]
    public void WhoWantsMoreDiamondsSeesThemAlsoWhenTheStoreLiesBelow()
    {
        PlayerSaveData.Current.accountLevel.Value = new AccountLevelInfo { level = 20 };
        PlayerSaveData.Current.shopInfos = [];
        hall.ShowShopPanel();
        Wait();
        hall.ShowStaminna(true);
        Wait();
        hall.ShowConfirmJump2Diamond();
        UIManager.Instance.confirmationDialog.OnYesButtonClicked();
        Wait();
        Assert.Equal(hall.GetWindow<PortraitUIMobileShopPanel>().window, PortailtHallUIManager.currentWindow.Value);
    }

    /// <summary>A friend's server may stand in another country.</summary>
    [Theory]
    [InlineData(13, 0)]
    [InlineData(19.5, 1)]
    [InlineData(16, -1)]
    public void StaminaIsGivenByTheServersClock(double hour, int period)
    {
        PlayerSaveData.Current.nextDailyRefreshTime = ServerTimeManager.Instance.CurrentServerTime.DateTimeToUnixTime() + (long)((24 - hour) * 3600);
        Assert.Equal(period, StaminaRegulationTimeManager.Instance.GetAllItem().FindIndex(static row => StaminnaTimePeriod.Of(row).InPeriod));
    }

    /// <summary>The stamp lies on the picture. Only the small ones of a pack have no room for it.</summary>
    [Fact]
    public void WhatIsSoldOutCanStillBeRead()
    {
        var good = Layouts.Create("Store/good", Canvas.Create("store").Transform).GetComponent<PortraitUIMobileShopSlot>();
        Assert.All(ShopItemManager.Instance.GetAllItem().Where(static item => item.Items.Count == 1), item =>
        {
            good.RefreshUI(item, 1, 1);
            App.Step();
            Assert.Empty(new SeenPage(good.GameObject).TextsOnOnePlace());
        });
    }

    [Fact]
    public void AnOpenWindowComesUpAgainInsteadOfLyingThereTwice()
    {
        hall.ShowSetting();
        Wait();
        hall.ShowSettingRenameUI();
        Wait();
        hall.ShowSetting();
        Wait();
        Assert.Equal(1, hall.SubPageCount);
        Assert.True(hall.GetWindow<PortraitUIMobileSetting>().window.isVisible);
    }

    [Fact]
    public void AWindowAskedForTwiceIsMadeOnce()
    {
        PortraitUIMobileSetting first = null, second = null;
        hall.CheckOutPrefab<PortraitUIMobileSetting>("MP_Setting", window => first = window, null);
        hall.CheckOutPrefab<PortraitUIMobileSetting>("MP_Setting", window => second = window, null);
        Wait();
        Assert.NotNull(first);
        Assert.Same(first, second);
    }

    [Fact]
    public void ALetterThatIsThrownAwayCloses()
    {
        hall.ShowMailDetail(new pbs.MailData { Title = "Hello", State = pbs.MailState.Read });
        Wait();
        var letter = hall.GetWindow<UIMobileMailDetail>();
        Press(letter.GameObject, "Mail_Throw_Away");
        UIManager.Instance.confirmationDialog.OnYesButtonClicked();
        Assert.Equal((0, false), (hall.SubPageCount, letter.window.isVisible));
    }

    [Fact]
    public void AllOtherLettersCanStillBeReadWhenOneIsThrownAway()
    {
        var post = new Post();
        wend_core.AppsManager.Instance.Init(post);
        try
        {
            hall.ShowMail();
            Wait();
            var window = hall.GetWindow<UIMobileMail>();
            window.gridView.NormalizedPosition = default;
            Wait();
            Assert.Equal(40, window.gridView.Count);

            window.DeleteMail(post.Letters[4]);
            for (var i = 0; i < 4; i++)
            {
                window.gridView.NormalizedPosition = default;
                Wait();
            }

            Assert.Equal(44, window.gridView.Count);
        }
        finally
        {
            wend_core.AppsManager.Instance.Destroy();
        }
    }

    [Theory]
    [InlineData(pbs.MailState.New, false, false)]
    [InlineData(pbs.MailState.Read, false, true)]
    [InlineData(pbs.MailState.Read, true, false)]
    [InlineData(pbs.MailState.ReadReceived, true, true)]
    public void NoLetterIsThrownAwayWithItsGifts(pbs.MailState state, bool hasGift, bool can)
    {
        hall.ShowMailDetail(new pbs.MailData { Title = "Hello", State = state, Attachment = hasGift ? pbs.MailText.Write([new(100002, 200)]) : null });
        Wait();
        Assert.Equal(can, hall.GetWindow<UIMobileMailDetail>().throwAway.Interactable);
    }

    [Fact]
    public void ATouchOnWhatAnUpgradeCostsTellsWhatItIs()
    {
        var weapon = AssetDatabase.Instance.GetAllWeapon(false).Find(static weapon => weapon.IsRootAsset);
        PlayerSaveData.Current.statData.assetLevel[weapon.DataId] = 1;
        hall.ShowWeaponUpgradeDetail(weapon);
        Wait();
        hall.GetWindow<PortraitUIMobileWeaponUpgraderDetail>().materials[0].GetComponent<Button>().Click();
        Wait();
        Assert.True(hall.GetWindow<PortraitUIMobileUpgradeResInfoPanel>()?.window.isVisible);
    }

    [Fact]
    public void AKeyMovesFragmentsByAsManyAsMakeARelic()
    {
        var fragment = ItemManager.Instance.GetAllItem().First(static item => item.Type == ItemType.VAFragment);
        var all = fragment.TargetID2;
        PlayerSaveData.Current.SetItemNum(fragment.ID, (all * 3) + 1);
        hall.ShowCommonItemDetail(fragment, true);
        Wait();
        var slider = hall.GetWindow<PortraitUIMobileCommonItemPanel>().itemNumberSlider;
        Assert.Equal(all * 3, slider.Value);

        slider.OnMove(-Vector2.UnitX);
        slider.OnMove(-Vector2.UnitX);
        Assert.Equal(all, slider.Value);
        slider.OnMove(Vector2.UnitX);
        Assert.Equal(all * 2, slider.Value);
    }

    /// <summary>What has no way is used at once, or has a window of its own.</summary>
    [Fact]
    public void EveryThingOfTheBagLeadsToWhereItIsUsed()
    {
        ItemType[] used = [ItemType.Package, ItemType.VAFragment, ItemType.HeroUnlock, ItemType.WeaponUnlock, ItemType.WeaponTrial, ItemType.ItemTypeMod, ItemType.ItemTypeModExChange];
        foreach (var item in ItemManager.Instance.GetAllItem().Where(item => !used.Contains(item.Type)))
        {
            Assert.True(PlaceOfUse.Of(item) is { } place && Texts.Get(place.Word) != place.Word, item.NameKey);
        }

        hall.ShowBag();
        Wait();
        PlaceOfUse.Of(ItemManager.Instance.GetItem(GameConfig.Item_MaterialNormalScroll))?.Open(hall);
        Wait();
        Assert.Equal(0, hall.SubPageCount);
        hall.ShowBag();
        Wait();
        PlaceOfUse.Of(ItemManager.Instance.GetItem(GameConfig.Item_Exp_List[0]))?.Open(hall);
        Wait();
        Assert.True(hall.GetWindow<PortraitUIMobileAgentLevelUpPanel>().window.isVisible);
    }

    [Fact]
    public void AHeroHasWhatTheAccountGivesHim()
    {
        var save = PlayerSaveData.Current;
        var (plain, other) = (hall.GetPlayerAttributeOutGame(0).maxHp, hall.GetPlayerAttributeOutGame(1).maxHp);
        save.heroLevel[0] = new LevelInfo { level = 5 };
        var row = Table.HeroLevelManager.Instance.GetItem(5);
        Assert.True(row.AddHP > 0);
        Assert.Equal(plain + row.AddHP, hall.GetPlayerAttributeOutGame(0).maxHp);
        Assert.Equal(other, hall.GetPlayerAttributeOutGame(1).maxHp);
    }

    [Fact]
    public void AllThatTellsOfAnAgentsLifeTellsTheSame()
    {
        var save = PlayerSaveData.Current;
        save.heroLevel[0] = new LevelInfo { level = 5 };
        save.commonUpgradeLevelMap[1] = 2;
        var life = hall.GetPlayerAttributeOutGame(0).ClampMaxHp;
        Assert.True(life > PrefabDataPlayer.GetPlayerAttribute(0).ClampMaxHp + Table.HeroLevelManager.Instance.GetItem(5).AddHP);

        hall.ShowAgnetLevelUpPanel(0);
        Wait();
        Assert.Equal($"{life}", hall.GetWindow<PortraitUIMobileAgentLevelUpPanel>().levelLifeChange.previousValue.Text);

        var card = Layouts.Create("world/hero_detail", Canvas.Create("card").Transform).GetComponent<UIHeroDetail>();
        card.RefreshUI(PrefabDataPlayer.GetPlayerData(0));
        Assert.Equal($"{life}", card.hpNum.Text);
    }

    /// <summary>An upgrade of the account makes more of what a level adds.</summary>
    [Fact]
    public void AnAgentHasAfterHisLevelsWhatTheyPromised()
    {
        const int largestEmber = 200025;
        var save = PlayerSaveData.Current;
        (save.commonUpgradeLevelMap[2], save.items[largestEmber]) = (4, 1);
        hall.ShowAgnetLevelUpPanel(0);
        Wait();
        var panel = hall.GetWindow<PortraitUIMobileAgentLevelUpPanel>();
        panel.Add(largestEmber);
        Wait(60);
        var promised = panel.levelDmgChange.currentValue.Text.Replace("<color=bisque>", "").Split("</color>+").Sum(int.Parse);
        save.heroLevel[0] = new LevelInfo { level = int.Parse(panel.levelChangeSlot.currentValue.Text) };
        panel.SetData(0);
        Assert.Equal($"{promised}", panel.levelDmgChange.previousValue.Text);
    }

    [Theory]
    [InlineData(3, 1, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.LevelUp, true)]
    [InlineData(3, 1, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.StepUp, true)]
    [InlineData(3, 1, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.AwakeUp, true)]
    [InlineData(5, 1, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.LevelUp, false)]
    [InlineData(20, 4, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.LevelUp, false)]
    public void ARelicIsFedUntilItsStarsAllowNoMore(int level, int stars, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState state, bool canGrow)
    {
        using var errors = new HeardErrors();
        hall.ShowArtifactLevelStepUpPanel(new VoidArtifactValue { id = 1, itemID = 240301, level = level, startNum = stars }, state);
        Wait();
        var panel = hall.GetWindow<PortraitUIMobileArtifactLevelAndStepUpPanel>();
        Assert.Equal((canGrow, level == 5), (panel.upgradeBtn.GameObject.ActiveSelf, panel.goToStepUpBtn.ActiveSelf));
        errors.AssertNone();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AStarAndAnAwakeningAreConfirmedWithWhatTheyUseUp(bool awakes)
    {
        using var errors = new HeardErrors();
        var target = new VoidArtifactValue { id = 1, itemID = 240301, level = 3, startNum = 1 };
        PlayerSaveData.Current.voidArtifactInBag[2] = new VoidArtifactValue { id = 2, itemID = awakes ? 240301 : 240101, level = 1, startNum = 1 };
        PlayerSaveData.Current.cassette.Value = 100000;
        hall.ShowArtifactLevelStepUpPanel(target, awakes ? PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.AwakeUp : PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.StepUp);
        Wait();
        var panel = hall.GetWindow<PortraitUIMobileArtifactLevelAndStepUpPanel>();
        panel.Upgrade();
        Wait();
        Assert.Null(hall.GetWindow<PortraitUIMobileArtifactStepUpConfirmPanel>());
        panel.OneClickFill();
        panel.Upgrade();
        Wait();
        var question = hall.GetWindow<PortraitUIMobileArtifactStepUpConfirmPanel>();
        Assert.Equal((true, true, !awakes), (question.window.isVisible, question.btnNode.ActiveSelf, question.levelSlot.GameObject.ActiveSelf));
        errors.AssertNone();
    }

    [Fact]
    public void ACopyComesBackFromTheIconAndTheWornOneIsNotOffered()
    {
        foreach (var id in new[] { 1, 2, 3 })
        {
            PlayerSaveData.Current.voidArtifactInBag[id] = new VoidArtifactValue { id = id, itemID = id == 3 ? 240101 : 240301, level = 1, startNum = 1 };
        }

        PlayerSaveData.Current.voidArtifactOnBody[0] = new VoidArtifactValue { id = 4, itemID = 240301, level = 1, startNum = 1 };
        hall.ShowWakeUpPanel(PlayerSaveData.Current.voidArtifactInBag[1]);
        Wait();
        var panel = hall.GetWindow<PortraitUIMobileVAwakePanel>();
        Assert.Equal((1, "0/1"), (panel.gridView.Count, panel.addedLabel.Text));
        panel.gridView.GameObject.GetComponentInChildren<PortraitUIMobileArtifactLevelStepUpDownSlot>().unitDisplay.button.Click();
        Assert.Equal("0/1", panel.addedLabel.Text);
        Wait(60);
        Assert.Equal("1/1", panel.addedLabel.Text);
        panel.vaIcon.button.Click();
        Assert.Equal("0/1", panel.addedLabel.Text);
    }

    /// <summary>Every mod stands for an upgrade, which is never for sale.</summary>
    [Fact]
    public void AnAmplifierIsOfferedForItsSlotAlone()
    {
        using var errors = new HeardErrors();
        var mods = ItemManager.Instance.GetAllItem().Where(static item => item.Type == ItemType.ItemTypeMod).Select(static (item, i) => new ModValue { id = i + 1, itemID = item.ID, level = 1 }).ToArray();
        Array.ForEach(mods, static mod => PlayerSaveData.Current.commonUpgradeMod[mod.id] = mod);
        hall.ShowModSelectPanel(GameLogic.ModType.ModTypeProtect, null, 1);
        Wait();
        var panel = hall.GetWindow<UIMobileCommonUpgradeModSelectlPanel>();
        Assert.Equal(mods.Count(static mod => mod.GetModData().modType == GameLogic.ModType.ModTypeProtect), panel.gridView.Count);
        Assert.All(mods, static mod => Assert.DoesNotContain(mod.GetAmplifier(), CommonUpgradeDatabase.GetUnlockedCommonData()));
        errors.AssertNone();
    }

    [Fact]
    public void AWindowOfAScriptDoesWhatTheScriptSays()
    {
        using var lua = new NLua.Lua();
        XLuaUtil.Open(lua);
        hall.CreateWindowAsync<UIWindowBase>("Script_Page", true, window => lua["panel"] = window.GameObject, null);
        Wait();
        lua.DoString("""
            told = ""
            local page = XLuaUtil.GetComponent(panel, "UILuaWindowBase")
            page:SetLuaFunctions(function() told = told .. "shown " end, function() told = told .. "hidden " end, function() error("broken") end)
            page.window:OnBtnShow()
            """);
        Wait();
        Assert.Equal(("shown ", 1), (lua["told"], hall.SubPageCount));
        using (var errors = new HeardErrors())
        {
            hall.GetWindow<UILuaWindowBase>().OnWindowRefresh();
            Assert.Contains("broken", errors.ToString());
        }

        hall.GetWindow<UILuaWindowBase>().Close();
        Assert.Equal("shown hidden ", lua["told"]);
    }

    private static void Press(GameObject root, string words)
    {
        var labels = new List<Label>();
        root.GetComponentsInChildren(labels);
        ((ISubmit)labels.Find(label => label.Key == words).GetComponentInParent<Selectable>()).OnSubmit();
    }

    private static void Click(GameObject widget)
    {
        var middle = widget.Transform.TransformPoint(widget.GetComponent<UIRect>().Rect.Center);
        Input.SetMouse(Vector2.Transform(middle, widget.GetComponentInParent<Canvas>().ToPixels));
        Wait();
        Input.SetMouseButton(0, true);
        Wait();
        Input.SetMouseButton(0, false);
        Wait();
    }

    /// <summary>Loads finish one a frame.</summary>
    private static void Wait(int frames = 6)
    {
        for (var i = 0; i < frames; i++)
        {
            App.Step();
        }
    }

    /// <summary>How much of a window is seen each time when the picture behind one is taken.</summary>
    private sealed class SeenWhileBlurred : Component, IImageEffect
    {
        public List<float> Alphas { get; } = [];

        public UIWindowBase Window { get; set; }

        public void OnRenderImage(RenderTexture source, RenderTexture destination)
        {
            if (GetComponent<UIGaussianBlurManager>().Enabled)
            {
                Alphas.Add(Window.GetComponent<UIGroup>().Alpha);
            }

            ImageEffects.Blit(source, destination);
        }
    }

    /// <summary>Answers at once for the service that keeps the letters.</summary>
    private sealed class Post : wend_core.IHttpServiceInvoker
    {
        public List<pbs.MailData> Letters { get; } = [.. Enumerable.Range(1, 45).Select(static id => new pbs.MailData { Id = id, Title = "Hello" })];

        public override wend_core.HttpRequest CallAsync<T>(string method, pbs.IMessage args, Action<pbs.Response<T>> cb)
        {
            object data = args switch
            {
                pbs.GetMailPageV2Args page => new pbs.GetMailPageV2Reply { Total = Letters.Count, Mails = [.. Letters.Skip((page.Page - 1) * page.PageNum).Take(page.PageNum)] },
                pbs.DelMailArgs gone => new pbs.DelMailReply { Removed = Letters.RemoveAll(letter => gone.Ids.Contains(letter.Id)) },
                _ => null,
            };
            cb(data is T answer ? new pbs.Response<T> { Data = answer } : new pbs.Response<T> { Code = 500, Error = method });
            return null;
        }
    }
}
