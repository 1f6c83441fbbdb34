using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.UI;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using pto;
using Xunit;

namespace Brindlex.Tests;

public sealed class InGameUIManagerTests : IDisposable
{
    private readonly BattleScreens screens = new();

    private InGameUIManager Windows => screens.Windows;

    public void Dispose() => screens.Dispose();

    [Fact]
    public void AShownWindowLiesBelowThoseThatAreSortedHigher()
    {
        Windows.ShowBattlePanel(true);
        Windows.ShowByPath<UIAwardTriggerPanel>("IG_Choose_Reward");
        Windows.ShowSetting(true);
        Assert.Equal(["IG_BattlePanel", "IG_Setting", "IG_Choose_Reward"], Order());

        // Closed, it no longer holds others down; shown again it goes above its equals.
        Windows.CloseByPath("IG_Choose_Reward");
        Windows.ShowByPath<UIBossTriggerPanel>("InGame_Boss_Portal_UI");
        Windows.ShowSetting(true);
        Assert.Equal(["IG_BattlePanel", "InGame_Boss_Portal_UI", "IG_Setting"], Order());
    }

    [Fact]
    public void BackKeyPausesTheBattleAndGoesOn()
    {
        Windows.ShowPickupPanel(true);
        Windows.ShowBattlePanel(true);
        Windows.Back();
        Assert.True(Windows.IsShowing<PortraitUIMobileSetting>());
        Assert.True(GameManager.Instance.bPauseGame);
        Assert.Equal(0, GameTime.Scale);
        Windows.Back();
        Assert.False(Windows.IsShowing<PortraitUIMobileSetting>());
        Assert.False(GameManager.Instance.bPauseGame);
    }

    /// <summary>For an answer the battle waits, and half a question can be answered.</summary>
    [Fact]
    public void OfWindowsThatCannotBeFilledOnlyQuestionsStay()
    {
        Windows.ShowByPath<PortraitUIMobileArtifactDetailPanel>("Artifact_Look_Panel", static _ => throw new InvalidOperationException());
        Assert.Equal((false, null), (Windows.IsShowing<PortraitUIMobileArtifactDetailPanel>(), InputLimits.Keys));
        Windows.ShowByPath<UIAwardTriggerPanel>("IG_Choose_Reward", static _ => throw new InvalidOperationException());
        Assert.True(Windows.IsShowing<UIAwardTriggerPanel>());
    }

    /// <summary>The key came in the frame in which the battle asked.</summary>
    [Theory]
    [InlineData("a way")]
    [InlineData("to go on")]
    [InlineData("nothing more")]
    public void NoBreakKeepsTheBattleFromHearingWhatItAsksFor(string question)
    {
        Windows.ShowSetting(true);
        Assert.True(GameManager.Instance.bPauseGame);
        switch (question)
        {
            case "a way": Windows.ShowChooseRoom(true); break;
            case "to go on": Windows.ShowRelivePanel(true, screens.Player); break;
            default: Windows.ShowGameOverPanel(1, GameLogic.BattleType.Common, true, GameOverType.GameOver, 0, []); break;
        }

        Assert.False(GameManager.Instance.bPauseGame);
    }

    [Fact]
    public void WhoIsLeftAloneInAnOnlineBattleCannotHoldIt()
    {
        BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        Windows.ShowSetting(true);
        Assert.False(GameManager.Instance.bPauseGame);
        Assert.Equal("Battle_GoesOn", Windows.GetWindow<PortraitUIMobileSetting>().runTitle.Key);
    }

    /// <summary>With friends elsewhere nothing waits for a reader.</summary>
    [Fact]
    public void WhoReadsWhileFriendsLeadOnSeesTheNextRoom()
    {
        BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        Windows.ShowByPath<UIMobileMiniMap>("IG_MiniMap");
        Windows.OnOpenHeroInfoUI(0);
        Windows.ShowBombModDetailPanel(true, screens.Player.CurrentBombMod);
        OVEvent.ViewLayerEvent.Invoke(new LocalPlayerChangeScene { oldScene = screens.Battle.Room, newScene = screens.Battle.Room });
        screens.Run();
        Assert.Equal((null, false), (InputLimits.Player, Windows.IsShowing<UIMobileBombDetailPanel>()));
    }

    /// <summary>With friends elsewhere the time for a choice runs out while the player reads why he is asked.</summary>
    [Theory]
    [InlineData(BattleMode.E_ONLINE)]
    [InlineData(BattleMode.E_OFFLINE)]
    public void WhatIsToldWithAChoiceGoesWithItWhereNothingWaits(BattleMode mode)
    {
        BattleData.Instance.battleMode = mode;
        Windows.ShowByPath<UIMobileEnergySelectChipPanel>("IG_Choose_Chip");
        Windows.ShowFirstEnergyTutorial();
        Windows.CloseByPath("IG_Choose_Chip");
        Assert.Equal(mode != BattleMode.E_ONLINE, Windows.IsShowing<PortraitFirstEnergyTutorial>());
    }

    /// <summary>The hall would stand still.</summary>
    [Fact]
    public void NoLessonFollowsWhoHasLeftTheRun()
    {
        Windows.ShowChallengeTutorial(true);
        GameObject.Destroy(Windows.GameObject);
        screens.Run(1);
        Assert.False(GameManager.Instance.bPauseGame);
    }

    [Fact]
    public void AWindowOfAnotherKindIsNotHandedOut()
    {
        Assert.Null(Windows.CreateWindow<UIChooseWeaponPanel>("IG_BattlePanel"));
        Assert.Null(Windows.ShowByPath<UIChooseWeaponPanel>(""));
        Assert.Throws<InvalidOperationException>(() => Windows.CreateWindow<UIChooseWeaponPanel>("IG_Nothing"));
    }

    [Theory]
    [InlineData(EAssetSpawnType.Normal, true)]
    [InlineData(EAssetSpawnType.Vendor, false)]
    public void OnlyABombThatCanBeSoldTellsWhatForIt(EAssetSpawnType from, bool told)
    {
        GameLogic.GameManager.Instance.commonUnlockData.SellAssetUnitAnyWhere = FP.Half;
        var asset = (AssetData)AssetDatabase.Instance.Get(151).Clone();
        asset.spawnType = from;
        Windows.ShowPickupPanel(true);
        var panel = Windows.GetWindow<PortraitUIMobileIGPickupPanel>();
        panel.Show((BombModData)asset.data, asset.CreateAssetUnit(LSVector2.zero, screens.Battle.Room, null, null, null), true);
        Assert.Equal(told, panel.sellTip.ActiveSelf);
    }

    [Theory]
    [InlineData(1080, 1920)]
    [InlineData(1920, 1080)]
    public void WhatLiesBeforeThePlayerHidesNoButtonThatTakesItHoweverMuchThereIsToRead(int width, int height)
    {
        App.Resize(width, height);
        Windows.ShowPickupPanel(true);
        screens.Run();
        var window = Windows.GetWindow<PortraitUIMobileIGPickupPanel>();
        window.Show(true, default, "Hot Brick", string.Concat(Enumerable.Repeat("It is long and it is warm. ", 30)), null, 10, -1, null);
        screens.Run(1);
        var controls = Windows.uiTouchController.GetComponent<BrindlexTouchManager>();
        controls.RestorePlaces();
        var button = controls.Controls.Find(static control => control.buttonType == TouchButtonType.Interact);
        Assert.InRange(Area(window.rootNode).Height, 400, 500);
        Assert.False(Area(window.rootNode).Overlaps(Area(button.GameObject)));

        static Rect Area(GameObject obj) => obj.GetComponent<UIRect>().Rect.Transform(obj.Transform.WorldMatrix);
    }

    [Fact]
    public void ATouchButtonRingsOnceForEachPress()
    {
        var ring = Windows.uiTouchController.GetComponentInChildren<UIButtonShowAni>();
        var button = ring.GetComponentInParent<TouchButton>().GameObject;
        Assert.False(Rings());
        for (var press = 0; press < 2; press++)
        {
            button.SendSelf<IPointerDown>(static control => control.OnPointerDown(null));
            Assert.True(Rings());
            screens.Run(1);
            Assert.False(Rings());
            button.SendSelf<IPointerUp>(static control => control.OnPointerUp(null));
        }

        // The one that takes things goes with the last of them, and comes back for the next.
        button.SendSelf<IPointerDown>(static control => control.OnPointerDown(null));
        Assert.True(Rings());
        button.SetActive(false);
        button.SetActive(true);
        Assert.False(Rings());

        bool Rings()
        {
            screens.Run();
            return ring.GetComponent<Image>().Color.A > 0;
        }
    }

    /// <summary>It would cover the door that it speaks of.</summary>
    [Fact]
    public void WhatALessonSaysBesideTheFightIsNoLargerInAWideWindowForTheDialogueBeforeIt()
    {
        App.Resize(1920, 1080);
        Windows.ShowTutorialPanel(true, new GameLogic.TutorialManager.RoomStep { isDialog = true, tipKey = "TT_Tip_00_00" });
        screens.Run();
        var size = Windows.GetWindow<UITutorialPanel>().Transform;
        Assert.True(size.LocalScale.X > 1);
        Windows.ShowTutorialPanel(true, new GameLogic.TutorialManager.RoomStep { tipKey = "TT_Tip_00_00" });
        screens.Run();
        Assert.Equal(1, size.LocalScale.X);
    }

    [Fact]
    public void WeaponIsTakenWithTwoTouchesAndTheWindowFollowsTheBattle()
    {
        var player = screens.Player;
        player.startWeaponChoiceData.weaponUnitDataList = [AssetDatabase.Instance.Get(101), AssetDatabase.Instance.Get(111)];
        player.startWeaponChoiceData.weaponIDList = [101, 111];
        ChoiceProcessManager.Instance.AddWeaponSelectCountDown(player);
        Windows.ShowChooseWeaponPanel(true, player);
        var panel = Windows.GetWindow<UIChooseWeaponPanel>();

        // Nobody waits for him, also in the first picture.
        Assert.False(panel.timerCounter.GameObject.ActiveSelf);
        panel.OnSelectAtIndex(0);
        panel.OnSelectAtIndex(1);
        screens.Run();
        Assert.True(panel.detailPanel.rootNode.ActiveSelf);
        var confirm = Assert.Single(Buttons(panel.toggleGroup.GameObject), static button => button.GameObject.Name == "confirmBtn");
        confirm.OnPointerClick(null);
        var command = Assert.IsType<CAwardTrigger>(Assert.Single(screens.Sent));
        Assert.Equal((int.MaxValue, false, 1), (command.unitID, command.giveup, command.selectIndex));

        ChoiceProcessManager.Instance.DoAwardTrigger(player, command);
        screens.Run();
        Assert.False(panel.window.isVisible);
    }

    [Fact]
    public void ARewardThatOutlastsTheRunTellsHowManyThereAreEvenOfOne()
    {
        var panel = Windows.ShowByPath<UIAwardTriggerPanel>("IG_Choose_Reward");
        panel.ShowSample();
        var cards = new List<UIMobileChooseAwardSlot>();
        panel.GameObject.GetComponentsInChildren(cards);
        Assert.Equal(["1", "2", "", "", ""], cards.ConvertAll(static card => card.count.GameObject.ActiveSelf ? card.count.Text : ""));
    }

    /// <summary>However he does it, a child presses everything twice.</summary>
    [Fact]
    public void WhoClicksACardTwiceStillSeesTheButtonThatTakesIt()
    {
        var panel = Windows.ShowByPath<UIAwardTriggerPanel>("IG_Choose_Reward");
        panel.ShowSample();
        var card = panel.GameObject.GetComponentInChildren<UIMobileChooseAwardSlot>();
        card.toggle.IsOn = false;
        for (var click = 0; click < 2; click++)
        {
            card.toggle.OnPointerClick(new PointerEvent());
            Assert.True(card.confirmBtn.GameObject.ActiveSelf);
        }
    }

    [Fact]
    public void WhoVotesForTheFirstWayIsHeardAndMaySayItAgain()
    {
        screens.Battle.AddHero(LSVector2.one, 2);
        BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        LogicVoteManager.Instance.VoteType = VoteType.Polls;
        var window = Windows.ShowByPath<UIChooseRoom>("IG_Choose_Room");
        window.ShowSample();
        for (var times = 1; times <= 2; times++)
        {
            screens.Run();
            window.elements[0].toggle.OnSubmit();
            Assert.Equal(times, screens.Sent.FindAll(static command => command is CSelectVote { index: 0 }).Count);
        }

        BattleData.Instance.battleMode = BattleMode.E_OFFLINE;
        BattleData.playCount = 1;
    }

    /// <summary>Over the Internet the answer to his first choice comes when he has long gone on.</summary>
    [Fact]
    public void AHostWhoThinksBetterOfItStaysOnHisNewWay()
    {
        var window = Windows.ShowByPath<UIChooseRoom>("IG_Choose_Room");
        window.ShowSample();
        UIEvents.Select(window.elements[2].toggle.GameObject);
        Windows.ShowChooseRoomButton(0);
        screens.Run();
        Assert.Equal(window.elements[2].toggle.GameObject, UIEvents.Selected);
        Windows.ShowChooseRoomButton(2);
        Assert.Equal(window.elements[2].button.GameObject, UIEvents.Selected);
    }

    [Fact]
    public void WhoWaitsForTheHostReadsWhoThatIsAlsoIfHeHasNoName()
    {
        screens.Battle.AddHero(LSVector2.one, 2);
        (BattleData.Instance.battleMode, BattleData.Instance.CurrentPlayerIndex) = (BattleMode.E_ONLINE, 1);
        LogicVoteManager.Instance.VoteType = VoteType.Captain;
        var told = Windows.ShowByPath<UIChooseRoom>("IG_Choose_Room").pollText.Text;
        (BattleData.Instance.battleMode, BattleData.Instance.CurrentPlayerIndex) = (BattleMode.E_OFFLINE, 0);
        BattleData.playCount = 1;
        Assert.Contains(screens.Player.Data.name, told);
    }

    [Fact]
    public void AWeaponIsToldOfInTheHandsOfWhoChoosesIt()
    {
        var other = screens.Battle.AddHero(LSVector2.one, 2);
        other.Attr.damage *= 3;
        var damages = new List<string>();
        foreach (var player in new[] { screens.Player, other })
        {
            player.startWeaponChoiceData.weaponUnitDataList = [AssetDatabase.Instance.Get(101), AssetDatabase.Instance.Get(111)];
            player.startWeaponChoiceData.weaponIDList = [101, 111];
            ChoiceProcessManager.Instance.AddWeaponSelectCountDown(player);
            var panel = Windows.ShowByPath<UIChooseWeaponPanel>("IG_Choose_Weapon", window => window.RefreshUI(player));
            panel.OnSelectAtIndex(1);
            Array.Find(Buttons(panel.toggleGroup.GameObject), static button => button.GameObject.Name == "detailBtn").Click();
            damages.Add(Windows.GetWindow<UIMobileWeaponDetailPanel>().weaponInfo.attackLabel.Text);
        }

        BattleData.playCount = 1;
        Assert.NotEqual(damages[0], damages[1]);
    }

    /// <summary>The pointer may lie where the button comes.</summary>
    [Fact]
    public void WhoStillClicksForHisBlowsWhenHeFallsDoesNotGiveUpByIt()
    {
        Windows.ShowRelivePanel(true, screens.Player);
        screens.Run();
        var labels = new List<Label>();
        Windows.GetWindow<UIMobileRelivePanel>().GameObject.GetComponentsInChildren(labels);
        var button = labels.Find(static label => label.Key == "UI_GiveUp").GetComponentInParent<Button>().GetComponent<UIRect>();
        Input.SetMouse(Vector2.Transform(Vector2.Transform(button.Rect.Center, button.Transform.WorldMatrix), button.GetComponentInParent<Canvas>().ToPixels));
        for (var i = 0; i < 10; i++)
        {
            Click();
        }

        Assert.Empty(screens.Sent);
        screens.Run(1);
        Click();
        Assert.Equal(CRelivePanelOperate.GiveUp, Assert.IsType<CRelivePanel>(Assert.Single(screens.Sent)).operate);

        void Click()
        {
            Input.SetMouseButton(0, true);
            screens.Run();
            Input.SetMouseButton(0, false);
            screens.Run();
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void WhoDoesNotRiseInTimeGivesUp(int players)
    {
        BattleData.playCount = players;
        Windows.ShowRelivePanel(true, screens.Player);

        // At another window he does not see the question.
        GameManager.Instance.OnApplicationFocus(false);
        screens.Run(10);
        GameManager.Instance.OnApplicationFocus(true);
        screens.Run(4.5f);
        Assert.Empty(screens.Sent);
        screens.Run(1);
        Assert.Equal(CRelivePanelOperate.GiveUp, Assert.IsType<CRelivePanel>(Assert.Single(screens.Sent)).operate);
        Assert.False(Windows.IsShowing<UIMobileRelivePanel>());
        screens.Run(10);
        Assert.Single(screens.Sent);

        // The line was lost, and with it his answer.
        screens.Sent.Clear();
        screens.Player.rebornSelectState = Player.RebornSelectState.SelectingReborn;
        screens.DisableSendFrame = true;
        screens.Run();
        screens.DisableSendFrame = false;
        screens.Run(1);
        Assert.Equal(CRelivePanelOperate.GiveUp, Assert.IsType<CRelivePanel>(Assert.Single(screens.Sent)).operate);
        BattleData.playCount = 1;

        // Whoever has come back into the battle sees the question again, which was answered long ago.
        Windows.ShowRelivePanel(true, screens.Player);
        screens.Run();
        Assert.Equal("5", Windows.GetWindow<UIMobileRelivePanel>().secondsLeft.Text);
        screens.Player.rebornSelectState = Player.RebornSelectState.SelectEnd;
        screens.Run();
        Assert.False(Windows.IsShowing<UIMobileRelivePanel>());
        Assert.Single(screens.Sent);
    }

    /// <summary>Several at one device are asked one after the other.</summary>
    [Theory]
    [InlineData(Player.RebornSelectState.SelectingReborn, true)]
    [InlineData(Player.RebornSelectState.CanShowRebornPanel, false)]
    public void WhoWasHelpedUpBeforeHisTurnIsNotAskedWhetherHeRises(Player.RebornSelectState state, bool asked)
    {
        (BattleData.playCount, BattleData.Instance.battleMode) = (2, BattleMode.E_OFFLINE);
        Windows.ShowRelivePanel(true, screens.Player);
        screens.Player.rebornSelectState = state;
        screens.Run();
        Assert.Equal(asked, Windows.IsShowing<UIMobileRelivePanel>());
        Windows.ShowRelivePanel(false, screens.Player);
        BattleData.playCount = 1;
    }

    [Fact]
    public void AFireWaitsForAFriendInAnotherRoomUntilHeHasLeftForGood()
    {
        var fire = (RelicBonfire)DungeonUnitManager.CreateUnitByPath(LSVector2.up, screens.Battle.Room, "machines/bonfire");
        var friend = screens.Battle.AddHero(LSVector2.one, 1);
        var far = screens.Battle.AddRoom("far");
        friend.SetScene(far);
        screens.Battle.Step();
        Press();
        Assert.Empty(screens.Sent);
        var tip = Windows.GetWindow<UIBonfirePanel>().tip;
        Assert.True(tip.ActiveSelf);

        friend.SetScene(screens.Battle.Room);
        screens.Run();
        Assert.False(tip.ActiveSelf);
        friend.SetScene(far);
        GameLogic.GameManager.Instance.allPrePlayerData[1].isKicked = true;
        Press();
        Assert.Equal(RelicCommandType.Fix, Assert.IsType<CRelic>(Assert.Single(screens.Sent)).type);

        void Press()
        {
            Windows.ShowBonfirePanel(true, fire);
            Buttons(Windows.GetWindow<UIBonfirePanel>().GameObject)[^1].OnPointerClick(null);
        }
    }

    /// <summary>The battle hears no orders of a ghost.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void OfTwoAtOneDeviceWhoeverStandsHasTheFireLit(int fallen, int standing)
    {
        var fire = (RelicBonfire)DungeonUnitManager.CreateUnitByPath(LSVector2.up, screens.Battle.Room, "machines/bonfire");
        screens.Battle.AddHero(LSVector2.one, 1);
        (BattleData.playCount, BattleData.Instance.battleMode) = (2, BattleMode.E_OFFLINE);
        screens.Battle.Step();
        GameLogic.GameManager.Instance.allPlayers[fallen].Attr.SetHp(0, false);
        screens.Battle.Step(60);
        Assert.True(GameLogic.GameManager.Instance.allPlayers[fallen].IsGhost);
        Windows.ShowBonfirePanel(true, fire);
        Buttons(Windows.GetWindow<UIBonfirePanel>().GameObject)[^1].OnPointerClick(null);
        BattleData.playCount = 1;
        Assert.IsType<CRelic>(screens.Sent[^1]);
        Assert.Equal(standing, screens.SentFor);
    }

    /// <summary>The panel still offers to mend it, and a use costs coins.</summary>
    [Fact]
    public void NobodyUsesAMachineUnaskedThatAFriendHadMended()
    {
        var jar = (Relic)DungeonUnitManager.CreateUnitByPath(LSVector2.up, screens.Battle.Room, "machines/jar");
        UIManager.Instance.ShowRelicMenu(true, screens.Player, jar);
        jar.Fix(null);
        screens.Battle.Step(60);
        Assert.Equal(RelicState.Fixed, jar.CurrentState);
        Press();
        UIManager.Instance.ShowRelicMenu(true, screens.Player, jar);
        Press();
        Assert.Equal([RelicCommandType.Fix, RelicCommandType.Use], screens.Sent.ConvertAll(static sent => ((CRelic)sent).type));

        void Press()
        {
            var panel = UIManager.Instance.GetPanel<UIUseableRelicPanel>("Relic_Menu");
            Buttons(panel.fixButton.ActiveSelf ? panel.fixButton : panel.useButton)[0].OnPointerClick(null);
        }
    }

    private static Button[] Buttons(GameObject below)
    {
        var found = new List<Button>();
        below.GetComponentsInChildren(found);
        return [.. found];
    }

    /// <summary>Visible windows, the lowest first.</summary>
    private List<string> Order()
    {
        var names = new List<string>();
        foreach (var child in Windows.canvasRoot.Transform)
        {
            if (child.GameObject.GetComponent<UIWindowBase>() is { window.isVisible: true })
            {
                names.Add(child.GameObject.Name);
            }
        }

        return names;
    }
}
