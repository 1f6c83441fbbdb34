using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.Table;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using pbs;
using PewterTools.Localization;
using purchase;
using Quillon.General.UI;
using Raylib_cs;
using wend_core;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Windows that were open before, on another tab or for another thing, look as they did the first time.</summary>
public sealed class HallWindowsTests : AccountGame
{
    private const int FramesToAppear = 60;
    private const int FramesToTurn = 20;

    private readonly ITextLookup textsBefore = Services.Text;
    private readonly List<string> faults = [];

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    private static UIWindow Top => PortailtHallUIManager.currentWindow.Value;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatIsLitIsWhatIsShownAlsoTheSecondTime(bool broad)
    {
        Services.Text = new GameTextLookup();
        EnterGrownHall(broad);
        Step(FramesToAppear);
        var windows = Windows();
        foreach (var open in windows.SelectMany(static window => window.Value))
        {
            // Some ask the server, and are not to be compared before it has answered.
            open();
            Step(FramesToTurn);
            BackTo(null);
        }

        StepUntilAnswered();
        Step(FramesToAppear);
        foreach (var (name, openings) in windows)
        {
            TryTwice(name, openings);
        }

        Assert.True(faults.Count == 0, string.Join("\n\n", faults));
    }

    [Fact]
    public void EachKilnTellsHowManyScrollsThereAreForIt()
    {
        EnterGrownHall(false);
        (PlayerSaveData.Current.items[GameConfig.Item_MaterialNormalScroll], PlayerSaveData.Current.items[GameConfig.Item_MaterialFodderScroll]) = (12, 3);
        Hall.ShowGachaPanel();
        Step(FramesToAppear);
        var page = Hall.GetWindow<PortraitUIMobileGachaPanel>();
        Assert.Equal(("12", "3"), (page.normalNumLabel.Text, page.fodderNumLabel.Text));
    }

    [Fact]
    public void WhoMayDrawAgainSeesWhatItTakesAndWhatHeHas()
    {
        EnterGrownHall(false);
        Hall.TenGacha(false);
        StepUntil(static () => Hall.GetWindow<PortraitUIMobileOpenArtifactPanel>()?.quickGacha.ActiveSelf == true, "the cards");
        var draw = Hall.GetWindow<PortraitUIMobileOpenArtifactPanel>();
        draw.quickGacha.GetComponent<Button>().Click();
        draw.quickOpen.GetComponent<Button>().Click();
        StepUntil(() => draw.tenGachaBtn.ActiveSelf, "the way on");
        Assert.Equal("52/10", draw.tenGachaBtn.GetComponent<PortraitUIMobileWeaponUpgradeTextImagePair>().Desc.Text);
    }

    /// <summary>Back does nothing until all are turned.</summary>
    [Fact]
    public void TheSameKeyTurnsOneCardOfADrawAfterAnother()
    {
        EnterGrownHall(false);
        Hall.TenGacha(false);
        StepUntil(static () => Hall.GetWindow<PortraitUIMobileOpenArtifactPanel>()?.quickGacha.ActiveSelf == true, "the cards");
        var draw = Hall.GetWindow<PortraitUIMobileOpenArtifactPanel>();
        draw.SetHeld([.. draw.gachaSlots.ConvertAll(static card => card.ArtifactValue.itemID)], false);
        draw.OpenOneSlot(draw.gachaSlots[0]);
        StepUntil(() => draw.gachaSlots[0].doneFlip, "the first card");
        Assert.Equal(draw.gachaSlots[1].GameObject, UIEvents.Selected);
    }

    /// <summary>From there on the page raises all agents together.</summary>
    [Fact]
    public void AnAgentsLastLevelHasItsMomentToo()
    {
        const int largestEmber = 200025;
        EnterGrownHall(false);
        Hall.ShowAgnetLevelUpPanel(1);
        Step(FramesToAppear);
        var panel = Hall.GetWindow<PortraitUIMobileAgentLevelUpPanel>();
        for (var i = 0; i < 10; i++)
        {
            panel.Add(largestEmber);
        }

        panel.Upgrade();
        StepUntil(() => panel.grown.moment.ActiveSelf, "the moment");
        Assert.Equal(Texts.Format("UI_Level", "30"), panel.grown.levelLabel.Text);
    }

    /// <summary>The window that took the price would offer the next one.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EscapeLeadsFromARelicsNewStarToTheRelic(bool broad)
    {
        EnterGrownHall(broad);
        var relic = PlayerSaveData.Current.voidArtifactInBag.Values.First(static relic => PortraitUIMobileAgentDetailPanel.GetArtifactUpgradeRedDotNum(relic.id) > 0);
        Hall.ShowArtifactDetailPanel(relic);
        Step(FramesToAppear);
        var page = Top;
        Hall.ShowStepUpPanel(relic);
        Step(FramesToAppear);
        var stars = Top.GetComponent<PortraitUIMobileVAStepUpPanel>();
        stars.OneClickFill();
        stars.StepUp();
        StepUntil(static () => Top.GetComponent<PortraitUIMobileVAUpCongratulationPanel>() != null, "the star");
        Hall.Back(true);
        Assert.Equal(page, Top);
    }

    /// <summary>It has just been shown to him.</summary>
    [Fact]
    public void WhatResearchBringsIsNoNewsOnTheNextReturn()
    {
        EnterHall(true);
        StepUntil(static () => Hall.playerDataGeted, "the account");
        Hall.ShowAFK();
        StepUntilAnswered();
        var known = PlayerSaveData.Current.statData.assetLevel.Count;
        var research = Hall.GetWindow<PortraitUIMobileAFKPanel>().weaponResearch;
        research.OnStartBtnClick();
        StepUntilAnswered();
        research.OnAdRewardBtnClick();
        StepUntil(() => PlayerSaveData.Current.statData.assetLevel.Count > known, "the weapon");
        StepUntilAnswered();
        var player = Ask<CallbackGetPlayerFullInfo>(static done => ServiceNetworkManager.Instance.Service.GetPlayerFullInfoAsync(new(), done));
        Assert.Empty(player.newUnlockInfo.newUnlockAssets);
    }

    /// <summary>Whoever has pressed a button may have left the hall when the server answers.</summary>
    /// <param name="isBack">He is in the hall again by then.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnswersThatComeForClosedWindowsDisturbNobody(bool isBack)
    {
        EnterHall(true);
        var buttons = new List<Button>();
        StepUntil(static () => Hall.playerDataGeted, "the account");
        foreach (var name in Windows().Keys)
        {
            Windows()[name][0]();
            Step(FramesToAppear);
            Top.GameObject.GetComponentsInChildren(buttons);

            // The way out of the hall is no matter of its windows.
            if (Top.GetComponent<PortrailUIMobileLevelMapPage>() == null && name is not ("a chapter" or "a planet" or "tower" or "a room"))
            {
                buttons.ForEach(static button => button.Click());
                UIManager.Instance.confirmationDialog.window.Hide();
            }

            if (!isBack)
            {
                GameObject.Destroy(Hall.GameObject);
                StepUntil(static () => !ServiceNetworkManager.Instance.Service.IsWaiting, "the answers");
            }

            // What it asks for comes after all other answers.
            Scenes.Open(GameScene.Hall);
            StepUntil(static () => Hall is { playerDataGeted: true }, "the account");
            Assert.False(UIManager.Instance.confirmationDialog.IsPanelActive(), name);
        }
    }

    /// <summary>After midnight or a sleep the hall asks for the player by itself, and a slow server takes its time.</summary>
    [Fact]
    public void TheNextHallOpensThoughTheFormerOneStillAsks()
    {
        EnterHall();
        StepUntil(static () => Hall.playerDataGeted, "the account");
        StepUntilAnswered();
        ServiceNetworkManager.Instance.Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo());
        Scenes.Open(GameScene.Hall);
        StepUntil(static () => Hall is { playerDataGeted: true }, "the account");
    }

    /// <summary>After a lost line all that was asked for is answered at once.</summary>
    [Fact]
    public void AnAnswerClosesItsWindowAlsoWhileAnotherOneIsAwaited()
    {
        EnterGrownHall(false);
        Hall.ShowBuyTowerBraveMark();
        Step(FramesToAppear);
        ServiceNetworkManager.Instance.Service.GetPlayerFullInfoAsync(new PlayerRequestGetPlayerFullInfo());
        UIManager.Instance.loadingPanel.Show();
        Assert.True(UIManager.Instance.loadingPanel.IsPanelActive());
        Top.OnBtnBack();
        Assert.Equal(0, Hall.SubPageCount);
    }

    [Fact]
    public void WhoLogsInAfterAnotherGoesOnWhereHeHasComeTo()
    {
        GameBuild.IsKeyboard = true;
        var preset = GameManager.Instance.GameStartPresetDataInstance;
        EnterHall(true);
        StepUntil(static () => PortailtHallUIManager.instance is { playerDataGeted: true }, "the menu");
        preset.PresetChapter = 1;
        PlatformManager.Instance.SignOut();
        BuildVersionConfig.Instance.GenerateRandomAccountId();
        ServerSession.Instance.Login(static () => Scenes.Open(GameScene.Hall));
        StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance is { playerDataGeted: true }, "the menu of the other");
        Assert.Equal(GameConfig.ChapterCount, preset.PresetChapter);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoIsPaidForATaskByKeysStaysAmongTheTasks(bool broad)
    {
        EnterGrownHall(broad);
        UIEvents.ShowFocus();
        Hall.ShowMission();
        Step(FramesToAppear);
        var page = Top.GetComponent<PortrailUIMobileMission>();
        StepUntil(() => UIEvents.Selected.IsAlive() && UIEvents.Selected.Transform.IsChildOf(page.content), "the tasks");
        var slot = UIEvents.Selected.GetComponentInParent<UIMobileMissionSlot>();
        while (slot.btnTake.ActiveSelf)
        {
            var paid = slot.Mission.missionId;
            UIEvents.Selected.SendSelf<ISubmit>(static control => control.OnSubmit());
            StepUntil(() => slot.Mission.missionId != paid, "the next task");
        }

        Step(FramesToTurn);
        Assert.True(UIEvents.Selected.Transform.IsChildOf(page.content), UIEvents.Selected.Name);
    }

    [Fact]
    public void WhoChangesARelicByKeysStandsOnAPlaceThatFitsIt()
    {
        EnterGrownHall(true);
        var save = PlayerSaveData.Current;
        var relic = save.voidArtifactInBag.Values.First(one => one.GetArtifactData() is { fodderType: VAFodderType.VAFodderTypeNormal, type: VoidArtifactType.Protect } && save.voidArtifactOnBody.Values.All(worn => worn.itemID != one.itemID));
        Hall.ChooseSlot(1, page => page.OfferArtifactSlots(relic));
        Step(FramesToAppear);
        UIEvents.Selected.SendSelf<ISubmit>(static control => control.OnSubmit());
        StepUntil(() => save.voidArtifactOnBody.Values.Any(worn => worn.id == relic.id), "the relic in its place");
    }

    /// <summary>The one that he wears is only a picture there.</summary>
    [Fact]
    public void WhoChangesAModByKeysStandsOnOneThatFits()
    {
        EnterGrownHall(true);
        var worn = PlayerSaveData.Current.heroModInSlot.Values.SelectMany(static mods => mods.Values).First();
        Hall.ShowModSelect(worn.GetModData().modType, worn, 0);
        Step(FramesToAppear);
        Assert.NotNull(UIEvents.Selected.GetComponentInParent<PortraitUIMobileModSelectSlot>());
    }

    /// <summary>In English, which takes the most room.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatAModDoesFitsWhereOneIsChosen(bool broad)
    {
        Services.Text = new GameTextLookup();
        EnterGrownHall(broad);
        var worn = PlayerSaveData.Current.heroModInSlot.Values.SelectMany(static mods => mods.Values).First();
        Hall.ShowModSelect(worn.GetModData().modType, worn, 0);
        Step(FramesToAppear);
        var page = Hall.GetWindow<PortraitUIMobileModSelectPanel>();
        var row = page.GetComponentInChildren<PortraitUIMobileModSelectSlot>();
        foreach (var item in ItemManager.Instance.GetAllItem().Where(static item => item.Type == ItemType.ItemTypeMod))
        {
            var mod = item.Convert2Mod();
            row.UpdateContent(page, new ModSelectCellData(mod, -1, 0));
            page.descLabel.Text = mod.GetModData().LocalizedDescription();
            Step();
            Assert.All([row.bonus, page.bonus], bonus => Assert.True(Bottom(bonus) > Bottom(bonus.GetComponentInParent<ClayPanel>()) + 20, page.descLabel.Text));
        }

        static float Bottom(Component part) => part.GetComponent<UIRect>().Rect.Transform(part.Transform.WorldMatrix).Y;
    }

    /// <summary>The window that tells of it stands upright, and has other units than the page.</summary>
    [Theory]
    [InlineData("store")]
    [InlineData("pass")]
    public void WhatAPageGivesFliesToItsCounterOnBroadScreensToo(string page)
    {
        EnterGrownHall(true);
        Windows()[page][0]();
        Step(FramesToAppear);
        var counter = Top.GetComponentInChildren<HallWallet>().diamond.GameObject;
        Hall.ShowAwardCongratulations([new(GameConfig.Item_Material_Diamond_ID, 5)], null, null, false);
        Step(FramesToAppear);
        var start = PixelsOf(Top.GetComponentInChildren<PortraitUIMobileUnitDisplay>().GameObject);
        Hall.Back(false);
        Step(1);
        var flying = PortraitUIMobileFlyingItemManager.instance.GetComponentInChildren<PortraitUIMobileFlyingItem>().GameObject;
        Assert.InRange(Vector2.Distance(start, PixelsOf(flying)), 0, 30);
        StepUntil(() => Vector2.Distance(PixelsOf(flying), PixelsOf(counter)) < 1, "the diamond");

        // Nothing flies on where the hall is no more.
        Scenes.Open(GameScene.Title);
        Step(1);
        Assert.Null(PortraitUIMobileFlyingItemManager.instance);

        static Vector2 PixelsOf(GameObject widget) => Vector2.Transform(PortraitUIMobileFlyingItem.CenterOf(widget), widget.GetComponentInParent<Canvas>().ToPixels);
    }

    /// <summary>The box shows its newest letters, and those before them once the player comes there.</summary>
    [Fact]
    public void WhoTakesAllGetsTheGiftsOfOldLettersToo()
    {
        EnterGrownHall(false);
        for (var i = 0; i < 20; i++)
        {
            AppsManager.Instance.Service<MailService>().SendMailAsync(AppsManager.Instance.Invoker.UserId, "{}", "{}", "", 0, 0, static _ => { });
        }

        StepUntilAnswered();
        Hall.ShowMail();
        Step(FramesToAppear);
        StepUntilAnswered();
        var diamonds = PlayerSaveData.Current.diamond.Value;
        Hall.GetWindow<UIMobileMail>().oneKeyGet.GetComponent<Button>().Click();
        StepUntil(() => PlayerSaveData.Current.diamond.Value > diamonds, "the gifts");
    }

    [Theory]
    [InlineData(3)]
    [InlineData(-50)]
    public void WhatWasCountedIsAskedForAnewOnceTheClockHasJumped(int hours)
    {
        var (former, device) = (ServerTimeManager.Instance, new Calendar());
        ServerTimeManager.Instance = new ServerTimeManager(device);
        EnterGrownHall(false);
        StepUntilAnswered();
        Step(FramesToAppear);
        var (save, midnight) = (PlayerSaveData.Current, PlayerSaveData.Current.nextDailyRefreshTime);
        save.shopInfos = [];
        RedDotManager.RecalculateWithChild(RedDotManager.Path_Root_Shop);
        Step();
        Assert.False(RedDotManager.HasReason(RedDotManager.Path_Root_Shop_Free));
        save.nextDailyRefreshTime += 2 * 86400;
        StaminaManager.Instance.SaveStamina(new CallbackGetPlayerFullInfo { stamina = 1, gainADStaminaLeftTime = 600_000 });
        AppsManager.Instance.Invoker.Token = "of yesterday";
        device.Jump = TimeSpan.FromHours(hours);
        StepUntil(() => StaminaManager.Instance.NextADLeftTime < 1 && save.nextDailyRefreshTime == midnight, "the news");
        StepUntil(static () => RedDotManager.HasReason(RedDotManager.Path_Root_Shop_Free), "the badge of the store");
        StepUntil(static () => AppsManager.Instance.Invoker.Token != "of yesterday", "the way to letters and friends");
        ServerTimeManager.Instance = former;
    }

    [Fact]
    public void OffersAreAskedForAlsoAfterAClockWasSetBack()
    {
        EnterGrownHall(false);
        StepUntilAnswered();
        var save = PlayerSaveData.Current;
        save.lastGiftInfoUpdateTime = DateTime.UtcNow.AddHours(1).Ticks;
        HallOffers.Refresh(static () => { }, static () => { });
        StepUntil(() => save.lastGiftInfoUpdateTime <= DateTime.UtcNow.Ticks, "the offers");
    }

    /// <summary>No map lies below them.</summary>
    [Fact]
    public void PagesOfTheBroadMenuTellWhatWasGainedOverThem()
    {
        EnterGrownHall(true);
        var save = PlayerSaveData.Current;
        save.lastGiftInfoUpdateTime = DateTime.UtcNow.Ticks;
        save.shopGifts = [new() { id = 2, pushTime = 1, endTime = ServerTimeManager.Instance.CurrentServerTime.DateTimeToUnixTime() + 600 }];
        UIMainMenu.instance.Open("Hall_Menu");
        var gift = UIMainMenu.instance.Find<UIHallMenu>().gifts[0];
        Assert.True(gift.GameObject.ActiveSelf);
        gift.ClickShowGiftPanel();
        Step(FramesToAppear);
        Assert.True(UIEvents.Selected.Transform.IsChildOf(Top.GetComponent<PortraitUIMobileShopGiftPanel>().price.Transform));
        save.shopGifts = [];
        Hall.Back(false);
        Assert.False(gift.GameObject.ActiveSelf);

        UIMainMenu.instance.Open("Start_Game");
        Step(FramesToAppear);
        StaminaManager.Instance.SetStamina(37);
        Assert.Contains("37", UIMainMenu.instance.Find<UIMobileSingleplayUI>().staminaLabel.Text);
    }

    [Fact]
    public void APageOfTheBroadMenuThatCannotBeFilledLeadsBackAtOnce()
    {
        EnterGrownHall(true);
        var menu = UIMainMenu.instance;
        menu.Open("Hall_Menu");
        Step(FramesToAppear);
        var door = UIEvents.Selected;
        menu.OpenLocalRoom();
        menu.Back();
        var room = menu.Find<UILobbyPanel>().window;
        room.OnShow += static () => throw new InvalidOperationException();
        menu.OpenLocalRoom();
        Step(FramesToAppear);
        Assert.Equal((true, true, false), (errors.Any, menu.Find<UIHallMenu>().window.isVisible, room.isVisible));
        Assert.Equal((door, menu.Find<UIHallMenu>().GameObject, RewiredWorkMode.Single), (UIEvents.Selected, InputLimits.Keys, RewiredInputManager.Instance.GetWorkMode()));
        errors.Forget();
    }

    /// <summary>Both pages begin at what is chosen already.</summary>
    [Fact]
    public void KeysGoOnFromWhatIsChosenToItsButton()
    {
        EnterGrownHall(true);
        Hall.ShowCommonUpgradePanel(true);
        Step(FramesToAppear);
        UIEvents.Selected.GetComponent<Button>().Click();
        Assert.Equal(Top.GetComponent<UIMobileCommonUpgradePanel>().updateBtn, UIEvents.Selected);
        Hall.Back(false);
        Step(FramesToAppear);
        Hall.ShowAgentDetail(0);
        Step(FramesToAppear);
        UIEvents.Selected.GetComponent<Button>().Click();
        Assert.Equal(Hall.GetWindow<PortraitUIMobileAgentDetailPanel>().upgradeSuperLevelBtnObj, UIEvents.Selected);
    }

    /// <summary>Whoever follows a friend's call leaves them by no key.</summary>
    [Fact]
    public void AVolumeThatWasOnlyTriedIsGoneWithTheSettings()
    {
        EnterGrownHall(true);
        UIMainMenu.instance.Open("Settings");
        Step(FramesToAppear);
        var volume = FmodPlayer.MusicVolume;
        UIMainMenu.instance.Find<UISettingPanel>().ChangeSelection(0, -1);
        Assert.NotEqual(volume, FmodPlayer.MusicVolume);
        UIMainMenu.instance.Open("Multiplay");
        Assert.Equal(volume, FmodPlayer.MusicVolume);
    }

    /// <summary>The upright game can switch it off alone.</summary>
    [Fact]
    public void MusicThatIsOffComesBackWhereSettingsAreRows()
    {
        EnterGrownHall(true);
        FmodPlayer.MuteMusic = ConfigSaveData.Current.muteMusic = true;
        UIMainMenu.instance.Open("Settings");
        Step(FramesToAppear);
        var settings = UIMainMenu.instance.Find<UISettingPanel>();
        var rows = new List<UISettingPanelSlot>();
        settings.GameObject.GetComponentsInChildren(rows);
        Assert.Equal((Texts.Get("Off"), "100%"), (rows[0].valueLabel.Text, rows[1].valueLabel.Text));
        settings.Press(0);
        Assert.Equal(("100%", false), (rows[0].valueLabel.Text, FmodPlayer.MuteMusic));
        settings.Back();
        Assert.True(FmodPlayer.MuteMusic);

        // Muted with all and back again, it is still off by itself.
        for (var i = 0; i < 2; i++)
        {
            UIMainMenu.instance.Open("Settings");
            settings.Press(2);
            ButtonOf(settings, "Menu_Apply").OnSubmit();
            settings.Back();
        }

        Assert.Equal((true, false), (FmodPlayer.MuteMusic, FmodPlayer.MuteSound));
        FmodPlayer.MuteMusic = ConfigSaveData.Current.muteMusic = false;
    }

    [Fact]
    public void WhoChangesWhatTheMouseDoesAndThenHisKeysIsOfferedThoseThatWillHold()
    {
        EnterGrownHall(true);
        UIMainMenu.instance.Open("Settings");
        Step(FramesToAppear);
        var settings = UIMainMenu.instance.Find<UISettingPanel>();
        var rows = new List<UISettingPanelSlot>();
        settings.GameObject.GetComponentsInChildren(rows);
        settings.ChangeSelection(rows.FindIndex(static row => row.valueLabel.Text == Texts.Get("KeyboardModeWithMouse")), 1);
        ButtonOf(settings, "Settings_Remap").OnSubmit();
        var keys = UIManager.Instance.controlRemapping;
        Assert.Equal([true, false, true], keys.tabs.Select(static tab => tab.GameObject.ActiveSelf));
        keys.Close();
    }

    [Fact]
    public void WhoComesBackFromHisKeysOrTheOptionsStandsWhereTheyWereOpened()
    {
        EnterGrownHall(true);
        Try(UIMainMenu.instance.Find<UIMainMenuPage>(), "Menu_Options", UIMainMenu.instance.Back);
        UIMainMenu.instance.Open("Settings");
        Step(FramesToAppear);
        var settings = UIMainMenu.instance.Find<UISettingPanel>();
        var rows = new List<UISettingPanelSlot>();
        settings.GameObject.GetComponentsInChildren(rows);
        var shake = rows[3].valueLabel;
        var stored = shake.Text;
        settings.ChangeSelection(3, 1);
        Try(settings, "Settings_Remap", UIManager.Instance.controlRemapping.Close);
        Assert.NotEqual(stored, shake.Text);

        // The button by which he leaves is no door.
        UIMainMenu.instance.Open("Hall_Menu");
        var menu = UIMainMenu.instance.Find<UIHallMenu>();
        var door = ButtonOf(menu, "Hall_Bag").GameObject;
        foreach (var leave in (Action[])[UIMainMenu.instance.Back, () => ButtonOf(menu, "UI_Back").OnSubmit()])
        {
            leave();
            UIMainMenu.instance.Open("Hall_Menu");
            Assert.Same(door, UIEvents.Selected);
        }

        // His tasks lie above the menu, and lead on from there.
        Try(menu, "Hall_Tasks", () =>
        {
            Hall.Back(false);
            Hall.JumpTo(JumpPage.JPFriend);
            Step(FramesToAppear);
            UIMainMenu.instance.Back();
        });

        static void Try(Component page, string name, Action close)
        {
            var door = ButtonOf(page, name);
            door.OnSubmit();
            Step(FramesToAppear);
            close();
            Step(FramesToAppear);
            Assert.Same(door.GameObject, UIEvents.Selected);
        }
    }

    private static Button ButtonOf(Component page, string name)
    {
        var buttons = new List<Button>();
        page.GameObject.GetComponentsInChildren(buttons);
        var found = buttons.Find(button => button.GetComponentInChildren<Label>()?.Text == Texts.Get(name));
        UIEvents.Select(found.GameObject);
        return found;
    }

    /// <summary>Whether it is open is asked anew each time.</summary>
    [Fact]
    public void WhoHasReadWherePlayersMeetStandsAtItsDoor()
    {
        EnterGrownHall(false);
        GameServerConfig.Instance.communityURL = "https://friends.example/";
        var map = Hall.GetWindow<PortrailUIMobileLevelMapPage>();
        map.RefreshDoors();
        var door = map.leftSide.socialBtn;
        StepUntil(() => door.ActiveSelf, "the door");
        UIEvents.Select(door);
        map.ShowSocialPanel();
        Step(FramesToAppear);
        StepUntilAnswered();
        Top.OnBtnBack();
        Step(FramesToAppear);
        Assert.Same(door, UIEvents.Selected);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoWasThankedForJoiningTheOthersFindsTheDoorGone(bool broad)
    {
        EnterGrownHall(broad);
        GameServerConfig.Instance.communityURL = "https://friends.example/";
        Ask<Callback>(static done => ServiceNetworkManager.Instance.Service.SetStatAsync(new() { statId = ActivityHelper.Stat_Join_Discord, value = 1 }, done));
        if (broad)
        {
            UIMainMenu.instance.Open("Hall_Menu");
        }
        else
        {
            Hall.GetWindow<PortrailUIMobileLevelMapPage>().RefreshDoors();
        }

        StepUntil(IsThere, "the door");
        Hall.ShowSocialPanel();
        Step(FramesToAppear);
        StepUntilAnswered();
        Hall.GetWindow<PortraitUIMobileDiscordPanel>().button.Click();
        StepUntil(static () => Hall.SubPageCount == 2, "the thanks");
        StepUntilAnswered();
        BackTo(null);
        StepUntil(() => !IsThere(), "the door to go");

        bool IsThere() => broad ? UIMainMenu.instance.Find<UIHallMenu>().socialBtn.ActiveSelf : Hall.GetWindow<PortrailUIMobileLevelMapPage>().leftSide.socialBtn.ActiveSelf;
    }

    [Fact]
    public void WhoClosesAllWindowsAtOnceMissesNoNewGift()
    {
        GameBuild.IsKeyboard = true;
        EnterHall(true);
        StepUntil(static () => Hall.playerDataGeted, "the account");
        GameManager.Instance.WalkHall();
        StepUntil(static () => Scenes.Current == GameScene.WalkedHall && GameLogic.GameManager.Instance.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the walked hall");
        Step(FramesToAppear);
        var gift = new ShopGiftData { id = 1, endTime = ServerTimeManager.Instance.CurrentServerTime.DateTimeToUnixTime() + 600 };
        Hall.ShowShopGiftPanel(gift);
        Step(FramesToAppear);
        PlayerSaveData.Current.newGetShopGift = [gift];
        Hall.CloseAll();
        Step(FramesToAppear);
        Assert.IsType<PortraitUIMobileShopGiftPanel>(Top?.GetComponent<UIWindowBase>());
    }

    /// <summary>A friend may call him at any moment, and the key that answers also buys.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoIsAskedInTheHallDoesNothingElseThere(bool onTheWay)
    {
        GameBuild.IsKeyboard = true;
        EnterHall();
        StepUntil(static () => Hall is { playerDataGeted: true }, "the account");
        if (onTheWay)
        {
            Ask();
        }

        GameManager.Instance.WalkHall();
        StepUntil(static () => Scenes.Current == GameScene.WalkedHall && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the walked hall");
        Step(FramesToAppear);
        var (player, cassettes) = (Logic.GetLocalPlayer(), PlayerSaveData.Current.cassette.Value);
        player.Position = new LSVector2(0.64f, -4.54f);
        Step(FramesToAppear);
        if (!onTheWay)
        {
            Ask();
        }

        Use();
        Assert.Equal(cassettes, PlayerSaveData.Current.cassette.Value);
        UIManager.Instance.confirmationDialog.OnYesButtonClicked();
        Step(FramesToAppear);
        Use();
        Assert.True(PlayerSaveData.Current.cassette.Value < cassettes);

        static void Ask()
        {
            UIManager.Instance.confirmationDialog.ShowDialog(null, "", "", static _ => { }, static _ => { });
            Step(FramesToAppear);
        }

        static void Use()
        {
            Input.SetKey(Raylib_cs.KeyboardKey.E, true);
            Step(6);
            Input.SetKey(Raylib_cs.KeyboardKey.E, false);
            Step(FramesToTurn);
        }
    }

    [Fact]
    public void WhoComesHomeIsLedToTheNewChapterAndElseToTheOneThatHeChose()
    {
        GameBuild.IsKeyboard = true;
        EnterHall();
        StepUntil(static () => Hall is { playerDataGeted: true }, "the account");
        var preset = GameManager.Instance.GameStartPresetDataInstance;
        Assert.Equal(1, preset.PresetChapter);
        Enter(1);
        Logic.GameOver(GameOverType.MissionComplete, Lockstead.FP.Zero);
        StepUntil(static () => GameManager.Instance.BattleEndCalculateFinish, "the end");
        Assert.Equal(2, ChapterOfNextRun());
        preset.PresetChapter = 1;
        Assert.Equal(1, ChapterOfNextRun());

        // A friend has called him back to the first one.
        preset.GoOn();
        preset.Follow(1);
        Assert.Equal(2, ChapterOfNextRun());

        // Once more, and before he comes to that page he goes on with a run of his own there.
        preset.Follow(1);
        preset.PresetChapter = 1;
        Assert.Equal(1, ChapterOfNextRun());

        int ChapterOfNextRun()
        {
            GameManager.Instance.ReturnToHall();
            UIMainMenu.LeadsToHall = true;
            StepUntil(static () => Scenes.Current == GameScene.WalkedHall && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the walked hall");
            UIMainMenu.instance.Open("Start_Game");
            return preset.PresetChapter;
        }
    }

    /// <summary>Upright it comes with a lesson, which is over then.</summary>
    [Fact]
    public void AfterTheFirstRunTheBroadHallGivesOnceWhatAnAgentGrowsOn()
    {
        GameBuild.IsKeyboard = true;
        EnterHall();
        StepUntil(static () => Hall.playerDataGeted, "the account");
        BrindlexConfig.Instance.skipIGTutorial = false;
        Assert.Equal((false, false), (IsGiven(), IsGiven()));
        PlayerSaveData.Current.missionFailedTimes = 1;
        Assert.Equal((true, false), (IsGiven(), IsGiven()));

        static bool IsGiven()
        {
            var before = PlayerSaveData.Current.cassette.Value;
            Hall.CloseAll();
            Hall.GiveFirstEmbers();
            StepUntil(static () => PlayerSaveData.Current.missionFailedTimes == 0 || TutorialConfigData.Instance.P1.IsFinished, "the end of the lesson");
            Step(FramesToAppear);
            return PlayerSaveData.Current.cassette.Value > before && Top?.GetComponent<UIMobileAwardCongratulations>() != null;
        }
    }

    /// <summary>Whoever took the lessons again stands in the hall all the same.</summary>
    [Fact]
    public void ARunThatWaitsIsNotLostToTheNextOneOnBroadScreens()
    {
        EnterGrownHall(true);
        var save = PlayerSaveData.Current;
        (save.continueGameData, save.revision) = (new(), BuildVersionConfig.Instance.revision);
        UIMainMenu.instance.Open("Start_Game");
        UIMainMenu.instance.Find<UIMobileSingleplayUI>().launchButton.GetComponent<Button>().Click();
        Assert.True(UIManager.Instance.confirmationDialog.IsPanelActive());
        save.continueGameData = null;
    }

    /// <summary>On to the next level.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoComesFromTheTowerFindsItsPageOpen(bool broad)
    {
        EnterGrownHall(broad);
        Enter(20001);
        Logic.GameOver(GameOverType.GameOver, Lockstead.FP.Zero);
        Step(30);
        GameManager.Instance.ReturnToHall();
        StepUntil(
            static () =>
            {
                var isThere = Top?.GetComponent<PortraitUIMobileTowerPanel>() != null;
                if (!isThere && Hall is { SubPageCount: > 0 })
                {
                    // What is new comes first.
                    Hall.Back(false);
                }

                return isThere;
            },
            "the tower");
    }

    /// <summary>On the map it would begin a run.</summary>
    [Fact]
    public void AKeyPressedTogetherWithTheWayBackIsNotMeantForWhatLiesBeneath()
    {
        EnterGrownHall(false);
        Hall.ShowLab();
        Hall.ShowBag();
        Step(FramesToAppear);
        StepUntilAnswered();
        Press(true);
        Press(false);
        Step(FramesToAppear);
        Assert.Equal(0, Hall.SubPageCount);

        static void Press(bool down)
        {
            Input.SetKey(KeyboardKey.Escape, down);
            Input.SetKey(KeyboardKey.Enter, down);
            Step(3);
        }
    }

    /// <summary>He lacks diamonds for what he chose further down, and may press at once.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoIsLedToDiamondsStandsThereWithKeysToo(bool broad)
    {
        EnterGrownHall(broad);
        Step(FramesToAppear);
        BackTo(null);
        UIEvents.ShowFocus();
        Hall.ShowShopPanel(static shop => shop.JumpToCassettePos());
        Step(FramesToAppear);
        var shop = Hall.GetWindow<PortraitUIMobileShopPanel>();
        UIEvents.SelectFirst(shop.tabs[shop.cassetteTabIndex].categories[^1].GameObject);
        Hall.ShowShopPanel(static shop => shop.JumpToDiamondPos());
        Step(FramesToAppear);
        var (seen, chosen) = (AreaOf(shop.scrollRect.GameObject), AreaOf(UIEvents.Selected));
        Assert.True(chosen.Center.Y > seen.Min.Y && chosen.Center.Y < seen.Max.Y, $"{UIEvents.Selected.Name} {chosen} in {seen}");

        static Rect AreaOf(GameObject part) => part.GetComponent<UIRect>().Rect.Transform(part.Transform.WorldMatrix);
    }

    /// <summary>Nobody has to look at his tasks to hear that the store or the lab has done one.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATaskThatIsDoneInTheHallHasItsBadgeOnceTheWindowIsClosed(bool broad)
    {
        const int buySomething = 7;
        EnterGrownHall(broad);
        if (broad)
        {
            UIMainMenu.instance.Open("Hall_Menu");
        }

        StepUntil(static () => PlayerSaveData.Current.missions.ContainsKey(MissionType.Daily), "the tasks");
        StepUntilAnswered();
        Hall.ShowSetting();
        StepUntil(static () => Hall.SubPageCount == 1, "a window");
        Ask<CallbackBuyShopItem>(static reply => ServiceNetworkManager.Instance.Service.BuyShopItemAsync(new() { shopID = 1000, level = 1, shopItemID = 1000 }, reply));
        Assert.Equal(0, MissionRequests.GetMissionRedDotNum(MissionType.Daily, buySomething));
        Hall.Back(false);
        StepUntil(static () => MissionRequests.GetMissionRedDotNum(MissionType.Daily, buySomething) == 1, "the badge");
    }

    private void EnterGrownHall(bool broad)
    {
        App.Headless(broad ? 1920 : 1080, broad ? 1080 : 1920);
        GameInput.Configure();
        GameComponents.Register();
        GameBuild.IsKeyboard = broad;
        EnterHall(true);
        StepUntil(static () => Hall is { playerDataGeted: true }, "the account");
    }

    protected override void Leave()
    {
        GameBuild.IsKeyboard = false;
        Services.Text = textsBefore;
        GameManager.ChangeGameDifficulty(GameDifficulty.DifficultyEasy);
        base.Leave();
    }

    /// <summary>But for those that are empty until the server has answered. Windows of one thing are opened for two in turn.</summary>
    private static Dictionary<string, Action[]> Windows()
    {
        var save = PlayerSaveData.Current;
        var mods = save.heroModInSlot.Values.SelectMany(static worn => worn.Values).ToArray();
        var relics = save.voidArtifactInBag.Values.ToArray();
        var weapons = AssetDatabase.Instance.GetAllWeapon(false).FindAll(static weapon => weapon.IsRootAsset);
        var chips = UpgradeCardDatabase.Instance.GetAllUpgradeCards(true).ToList();
        var items = ItemManager.Instance.GetAllItem();
        return new()
        {
            ["agent"] = [static () => Hall.ShowAgentDetail(0)],
            ["an agent's level"] = [static () => Hall.ShowAgnetLevelUpPanel(0), static () => Hall.ShowAgnetLevelUpPanel(2)],
            ["an agent in short"] = [static () => Hall.ShowAgentDetailLite(0), static () => Hall.ShowAgentDetailLite(3)],
            ["a story"] = [static () => Hall.ShowAgentStoryPanel(0), static () => Hall.ShowAgentStoryPanel(3)],
            ["a talent"] = [static () => Hall.ShowAgentTalentDetailPanel(0, 0), static () => Hall.ShowAgentTalentDetailPanel(3, 2)],
            ["a mod"] = [() => Hall.ShowModDetail(mods[0], true), () => Hall.ShowModDetail(mods[^1], false)],
            ["a mod's level"] = [() => Hall.ShowModUpgrade(mods[0]), () => Hall.ShowModUpgrade(mods[^1])],
            ["mods"] = [static () => Hall.ShowModList()],
            ["a relic"] = [() => Hall.ShowArtifactDetailPanel(relics[0]), () => Hall.ShowArtifactDetailPanel(relics[^1])],
            ["a relic's star"] = [() => Hall.ShowStepUpPanel(relics[0]), () => Hall.ShowStepUpPanel(relics[^1])],
            ["a relic's waking"] = [() => Hall.ShowWakeUpPanel(relics[0]), () => Hall.ShowWakeUpPanel(relics[^1])],
            ["a relic's food"] = [() => Feed(relics[0], PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.LevelUp), () => Feed(relics[^1], PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.StepUp)],
            ["relics"] = [static () => Hall.ShowAllArtifactListPanel()],
            ["relics for a place"] = [static () => Hall.ShowArtifactListPanel(0, VoidArtifactType.Arms), static () => Hall.ShowArtifactListPanel(1, VoidArtifactType.Protect)],
            ["draws"] = [static () => Hall.ShowGachaPanel()],
            ["lab"] = [static () => Hall.ShowLab()],
            ["weapons"] = [static () => Hall.ShowWeaponUpgrade()],
            ["a weapon's level"] = [() => Hall.ShowWeaponUpgradeDetail(weapons[0]), () => Hall.ShowWeaponUpgradeDetail(weapons[^1])],
            ["a weapon"] = [() => Hall.ShowWeaponDetail((WeaponData)weapons[0].data), () => Hall.ShowWeaponDetail((WeaponData)weapons[^1].data)],
            ["tickets"] = [static () => Hall.ShowWeaponTrialTickets()],
            ["chips"] = [static () => Hall.ShowChipUpgrade()],
            ["a chip's level"] = [() => Hall.ShowChipUpgradeDetail(chips[0]), () => Hall.ShowChipUpgradeDetail(chips[^1])],
            ["a chip"] = [() => Hall.ShowChipDetail(0, chips), () => Hall.ShowChipDetail(chips.Count - 1, chips)],
            ["talents"] = [static () => Hall.ShowTalentBoard(0), static () => Hall.ShowTalentBoard(3)],
            ["bag"] = [static () => Hall.ShowBag()],
            ["an item"] = [() => Hall.ShowCommonItemDetail(items[0], true), () => Hall.ShowCommonItemDetail(items[^1], false)],
            ["a planet"] = [static () => Hall.ShowPlaneDetail(new Planet(1)), static () => Hall.ShowPlaneDetail(new Planet(3))],
            ["a chapter"] = [static () => Hall.ShowLevelInfoDetail(1, 1), static () => Hall.ShowLevelInfoDetail(3, 1)],
            ["tower"] = [static () => Hall.ShowTowerPanel()],
            ["pass"] = [static () => Hall.ShowMainBattlePass()],
            ["a planet's pass"] = [static () => Hall.ShowPlanetBattlePass()],
            ["seven days"] = [static () => Hall.ShowSevenDay()],
            ["deeds"] = [static () => Hall.ShowDeeds()],
            ["store"] = [static () => Hall.ShowShopPanel()],
            ["a room"] = [static () => Hall.ShowCreateRoom(false), static () => Hall.ShowCreateRoom(true)],
        };
    }

    private static void Feed(purchase.VoidArtifactValue relic, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState state) => Hall.ShowArtifactLevelStepUpPanel(relic, state);

    private void TryTwice(string name, Action[] openings)
    {
        var seen = new Dictionary<(int, string), SeenPage>();
        var focused = new Dictionary<(int, string), string>();
        var begun = new Dictionary<(int, string), string>();
        var lists = new List<ScrollRect>();
        for (var turn = 0; turn < 2 * openings.Length; turn++)
        {
            var thing = turn % openings.Length;
            openings[thing]();
            Step(FramesToAppear);
            var window = Top;
            Compare("opened");
            CompareFocus();
            CompareLists();
            var toggles = new List<Toggle>();
            window.GameObject.GetComponentsInChildren(toggles);
            foreach (var toggle in toggles)
            {
                if (toggle.IsAlive() && toggle.IsActiveAndEnabled && toggle.IsInteractable && Top == window)
                {
                    toggle.OnSubmit();
                    Step(FramesToTurn);
                    BackTo(window);
                    Compare(toggle.GameObject.Name);
                }
            }

            // The next one does not begin where this one was left.
            window.GameObject.GetComponentsInChildren(lists);
            lists.ForEach(static list => list.NormalizedPosition = Vector2.Zero);
            BackTo(null);

            void Compare(string how)
            {
                var now = new SeenPage(window.GameObject);
                if (!seen.TryAdd((thing, now.Lit), now) && seen[(thing, now.Lit)].Difference(now) is { Length: > 0 } difference)
                {
                    faults.Add($"{name}, {how}, time {turn + 1}:\n{difference}");
                }

                faults.AddRange(now.TextsOnOnePlace().Select(fault => $"{name}, {how}: {fault}"));
            }

            void CompareFocus()
            {
                var (lit, focus) = (new SeenPage(window.GameObject).Lit, UIEvents.Selected?.Name);
                if (GameBuild.IsKeyboard && !focused.TryAdd((thing, lit), focus) && focused[(thing, lit)] != focus)
                {
                    faults.Add($"{name}, time {turn + 1}: keys begin on {focus}, and began on {focused[(thing, lit)]}");
                }
            }

            void CompareLists()
            {
                window.GameObject.GetComponentsInChildren(lists);
                var (lit, start) = (new SeenPage(window.GameObject).Lit, string.Join(' ', lists.Select(static list => list.NormalizedPosition)));
                if (!begun.TryAdd((thing, lit), start) && begun[(thing, lit)] != start)
                {
                    faults.Add($"{name}, time {turn + 1}: lists begin at {start}, and began at {begun[(thing, lit)]}");
                }
            }
        }
    }

    private static void BackTo(UIWindow window)
    {
        for (var i = 0; i < 9 && Hall.SubPageCount > 0 && Top != window; i++)
        {
            Hall.Back(false);
            Step(4);
        }
    }

    private sealed class Calendar : TimeProvider
    {
        public TimeSpan Jump { get; set; }

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Jump;
    }
}
