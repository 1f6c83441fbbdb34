using System;
using System.Collections.Generic;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using pbs;
using PewterTools.Localization;
using purchase;
using wend_core;
using Xunit;

namespace Brindlex.Tests;

public sealed class FriendsTests : AccountGame
{
    private static UIMainMenu Menu => UIMainMenu.instance;

    [Fact]
    public void APlayerIsLookedAtOnceAndThoseWhoWereFoundAreStillThereAfterwards()
    {
        var page = OpenSearch();
        Assert.True(page.friendAdd.GameObject.ActiveSelf);
        page.friendAdd.searchText.Text = "Pip";

        var row = page.friendAdd.friendItemTemplate;
        row.UpdateData(UpdateDataType.AddFriend, new FriendSimpleData(new FriendQueryData { id = "1004", nickname = "Pip" }));
        row.GameObject.SetActive(true);
        row.GetComponent<Button>().OnSubmit();
        Step(20);
        Assert.True(Menu.Find<UIMobileFriendDetail>().window.isVisible);
        Assert.Equal(0, PortailtHallUIManager.instance.SubPageCount);

        Menu.Back();
        Step(20);
        Assert.Equal("Pip", page.friendAdd.searchText.Text);
        Menu.Back();
        Menu.Open("Friends");
        Assert.True(page.friendList.GameObject.ActiveSelf);

        // A task leads there too: the upright page leans on the bars of its hall, and has no way back of its own.
        Menu.Back();
        var hall = PortailtHallUIManager.instance;
        hall.ShowMission();
        Step(20);
        hall.JumpTo(JumpPage.JPFriend);
        Step(20);
        Assert.Equal((true, 0), (page.window.isVisible, hall.SubPageCount));
    }

    [Theory]
    [InlineData(0, 0, "Planet 1-1 · floor 1")]
    [InlineData(2, 1, "Planet 2-1 · floor 1")]
    [InlineData(5, 0, "Planet 4-1 · floor 3")]
    public void AFriendStandsOnAFloorThatThereIs(int chapter, int episode, string place) =>
        Assert.Equal(place, FriendTexts.Progress(new FriendSimpleData(new FriendQueryData { chapter = chapter, episode = episode })));

    [Fact]
    public void KeysStayOnAFriendWhileTheListIsBroughtUpToDate()
    {
        EnterBroad();
        Menu.Open("Friends");

        // The page asks for his own list, which would take the place of these.
        StepUntilAnswered();
        var list = Menu.Find<UIFriendsPage>().friendList;
        list.ShowFriends([Player("1001"), Player("1002"), Player("1003")]);
        Step(60);
        var rows = new List<UIMobileFriendItem>();
        list.GameObject.GetComponentsInChildren(rows);
        UIEvents.Select(rows[1].GameObject);

        list.ShowFriends([Player("1002"), Player("1003"), Player("1004")]);
        Step(60);
        var row = UIEvents.Selected.GetComponent<UIMobileFriendItem>();
        Assert.Equal(("1002", Texts.Get("Offline")), (row.holdSimpleData.id, row.lastOnlineTime.Text));

        AppsManager.Instance.Invoker.FireObject(nameof(OnFriendEvent), new OnFriendEvent { FriendEvent = FriendEventType.FE_StatusChange, Friendid = "1002", Online = true });
        StepUntil(() => row.lastOnlineTime.Text == Texts.Get("Online"), "the word that he has come");

        static FriendSimpleData Player(string id) => new(new FriendQueryData { id = id }, new FriendItem { Friendid = id });
    }

    [Fact]
    public void KeysStayWhereThePasswordOfARoomIsAskedAndBackClosesThatAlone()
    {
        EnterBroad();
        Menu.Open("Multiplay");
        Step(60);
        StepUntilAnswered();
        var page = Menu.Find<UIMultiPlayPanel>();
        page.JoinLobby(new LobbySimpleData { lobbyID = "1", password = "sealed" });

        // Keys stand on the line once the list of rooms has come, and whoever has a keyboard writes at once.
        var line = page.passwordPanel.password;
        StepUntil(() => UIEvents.Selected == line.Transform.Parent.GameObject, "the line");
        Assert.Equal((false, false), (line.IsEditing, InputLimits.CanReceiveKeys(page.allTab.GameObject)));
        Input.Type("seal");
        Step(2);
        Assert.Equal(("seal", true), (line.Text, line.IsEditing));

        // The first time back leaves the line.
        UIManager.Instance.OnSystemBackBtnClick();
        Step(5);
        UIManager.Instance.OnSystemBackBtnClick();
        Step(5);
        Assert.Equal((false, true), (page.passwordPanel.GameObject.ActiveSelf, page.window.isVisible));
        Assert.True(InputLimits.CanReceiveKeys(page.allTab.GameObject));
    }

    /// <summary>Its owner reads it out from his screen. A closed room asks for its password.</summary>
    [Fact]
    public void ARoomIsFoundByItsNumberWhereNoneIsCalledSo()
    {
        EnterBroad();
        Menu.Open("Multiplay");
        Step(60);
        StepUntilAnswered();
        var isOpen = false;
        OnlineRooms.CreateLobbyNoShowUI("Kiln night", RoomPassword.Seal("seal"), (_, _) => isOpen = true);
        StepUntil(() => isOpen, "the room");
        var page = Menu.Find<UIMultiPlayPanel>();
        page.SearchLobby(MatchmakingManager.Instance.GetCurrLobbyID());
        StepUntil(() => page.passwordPanel.GameObject.ActiveSelf, "the room's door");
    }

    /// <summary>On the game's own servers nobody else can be.</summary>
    [Fact]
    public void WhoIsAloneHereIsToldHowToMeetOthersAndDoesNotWaitForThem()
    {
        var hall = EnterUpright();
        hall.ShowMultiplayerWindowSync();
        Step(20);
        var labels = new List<Label>();
        hall.GetWindow<UIMobileMultiplayerUI>().GameObject.GetComponentsInChildren(labels);
        var told = labels.ConvertAll(static label => label.Key);
        Assert.Contains("Alone_Here", told);
        Assert.DoesNotContain("Room_Match", told);
        Assert.DoesNotContain("Room_Create", told);
    }

    [Fact]
    public void TheBackKeyAsksBeforeItTakesSomebodyOutOfHisRoom()
    {
        var hall = EnterUpright();
        var isOpen = false;
        OnlineRooms.CreateLobbyNoShowUI("Kiln night", "", (_, _) => isOpen = true);
        StepUntil(() => isOpen, "the room");
        hall.ShowLobbyPanelSync();
        Step(20);
        var (lobby, question) = (hall.GetWindow<UIMobileLobby>(), UIManager.Instance.confirmationDialog);
        hall.Back(true);
        question.OnNoButtonClicked();
        Assert.True(lobby.window.isVisible);
        hall.Back(true);
        question.OnYesButtonClicked();
        StepUntil(static () => !MatchmakingManager.Instance.IsCurrentLobbyVaild, "the way out");
        Assert.False(lobby.window.isVisible);

        // Whose room cannot be shown is not left in it.
        lobby.window.OnShow += static () => throw new InvalidOperationException();
        UIMobileMultiplayerUI.CreatePrivateRoom();
        StepUntil(() => errors.Any, "the room");
        Assert.False(MatchmakingManager.Instance.IsCurrentLobbyVaild);
        errors.Forget();
    }

    [Fact]
    public void ARoomWithANameTellsItsNumberHowHardItIsAndItsLossOnUprightScreens()
    {
        var hall = EnterUpright();
        var isOpen = false;
        OnlineRooms.CreateLobbyNoShowUI("Kiln night", "", (_, _) => isOpen = true);
        StepUntil(() => isOpen, "the room");
        hall.ShowLobbyPanelSync();
        Step(20);
        var lobby = hall.GetWindow<UIMobileLobby>();
        MatchmakingManager.Instance.ChangeGameDifficulty(GameDifficulty.DifficultyHard);
        lobby.UpdateMembers();
        Assert.Equal(MatchmakingManager.Instance.GetCurrLobbyID(), lobby.roomID.Text);
        Assert.StartsWith(Texts.Get("Difficulty_Hard"), lobby.voteMode.Text);

        // He may look elsewhere while he waits for his friends.
        MatchmakingManager.Instance.ForceLeaveLobby();
        Step(600);
        var told = UIManager.Instance.confirmationDialog;
        Assert.Equal((false, true, Texts.Get("Room_Lost")), (lobby.window.isVisible, told.IsPanelActive(), told.descriptionText.Text));
        told.OnYesButtonClicked();
        Assert.False(told.IsPanelActive());
    }

    [Fact]
    public void BackInTheMenuKeysStandWhereTheyLeftIt()
    {
        EnterBroad();
        Step(20);
        var buttons = new List<Button>();
        Menu.Find<UIMainMenuPage>().mainButtonGroup.GetComponentsInChildren(buttons);
        var door = buttons[^1].GameObject;
        UIEvents.Select(door);
        Menu.Open("Friends");
        Step(20);
        StepUntilAnswered();
        Menu.Back();
        StepUntil(() => UIEvents.Selected == door, "the door");

        // The question whether to quit.
        Menu.Back();
        Step(20);
        UIManager.Instance.confirmationDialog.OnNoButtonClicked();
        StepUntil(() => UIEvents.Selected == door, "the door again");
    }

    [Fact]
    public void WhoDeclinesACallIsAskedForTheOtherAndLeavesTheWindowsOfTheHallForIt()
    {
        EnterBroad();
        PortailtHallUIManager.instance.JumpTo(JumpPage.JPFriend);
        Step(20);
        BeCalledBy("1006");
        BeCalledBy("1007");

        var question = UIManager.Instance.confirmationDialog;
        StepUntil(() => question.descriptionText.Text.Contains("1007"), "the last call");
        question.OnNoButtonClicked();
        Step(20);
        Assert.True(question.IsPanelActive());
        Assert.Contains("1006", question.descriptionText.Text);
        question.OnYesButtonClicked();
        StepUntil(static () => MatchmakingInviteManager.Instance.ReveiveInviteList.Count == 0, "the answer");
        Assert.Equal(0, PortailtHallUIManager.instance.SubPageCount);
    }

    /// <summary>Guests invite too, and the player may never have heard of the room's owner.</summary>
    [Fact]
    public void WhoIsCalledReadsWhichFriendItIs()
    {
        EnterBroad();
        var (friends, friend, isKnown) = (KMBFriendsManager.Instance, MatchmakingManager.Instance.GetSelfID(), false);
        friends.StartGetUserData(friend, _ => isKnown = true);
        StepUntil(() => isKnown, "his name");
        BeCalledBy(friend);
        StepUntil(UIManager.Instance.confirmationDialog.IsPanelActive, "the call");
        Assert.StartsWith(MatchmakingManager.Instance.GetPlayerName(), UIManager.Instance.confirmationDialog.descriptionText.Text);
    }

    [Fact]
    public void WhoFollowsACallFromTheSeatsOfThisDeviceFreesThem()
    {
        EnterBroad();
        Menu.OpenLocalRoom();
        Step(20);
        Assert.Equal(RewiredWorkMode.LocalMulti, RewiredInputManager.Instance.GetWorkMode());
        BeCalledBy("1006");
        StepUntil(static () => UIManager.Instance.confirmationDialog.IsPanelActive(), "the call");
        UIManager.Instance.confirmationDialog.OnYesButtonClicked();
        StepUntil(static () => MatchmakingInviteManager.Instance.ReveiveInviteList.Count == 0, "the answer");
        Assert.Equal(RewiredWorkMode.Single, RewiredInputManager.Instance.GetWorkMode());
    }

    [Fact]
    public void WhoFollowsACallToARoomThatIsGoneStandsWhereHeWas()
    {
        EnterBroad();
        var hall = PortailtHallUIManager.instance;
        Menu.Open("Hall_Menu");
        Step(20);
        var door = Menu.Find<UIHallMenu>().doors.GetChild(6).GameObject;
        UIEvents.Select(door);
        hall.ShowBag();
        StepUntil(() => hall.SubPageCount == 1, "the bag");
        BeCalledBy("1006");
        StepUntil(static () => UIManager.Instance.confirmationDialog.IsPanelActive(), "the call");
        UIManager.Instance.confirmationDialog.OnYesButtonClicked();
        StepUntil(static () => UIManager.Instance.GetPanel<UIWaitPanel>(UIWaitPanel.Path)?.waitJoinLobbyBackButton.ActiveInHierarchy == true, "the reason");
        UIManager.Instance.OnSystemBackBtnClick();
        Step(2);
        Assert.Equal(1, hall.SubPageCount);
        hall.Back(false);
        Step(2);
        Assert.Same(door, UIEvents.Selected);
    }

    [Fact]
    public void WhoIsCalledWhileHeSetsOutIsAskedWhenHeIsBack()
    {
        EnterBroad();
        UIMainMenu.StartRun(GameManager.Instance.HallToGame);
        StepUntil(static () => UIManager.Instance.IsShowingLoading, "the loading screen");
        BeCalledBy("1006");
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        Assert.False(UIManager.Instance.confirmationDialog.IsPanelActive());
        GameManager.Instance.ReturnToHall();
        StepUntil(static () => UIManager.Instance.confirmationDialog.IsPanelActive(), "the call");
    }

    /// <summary>He is still in his own room, whose owner may set out while he reads it, or is asked whether he goes on with his last battle.</summary>
    [Fact]
    public void WhyAnotherRoomRefusedThePlayerDoesNotLieOverTheRun()
    {
        EnterBroad();
        OnlineRooms.Join("1");
        var refusal = UIManager.Instance.GetPanel<UIWaitPanel>(UIWaitPanel.Path);
        StepUntil(() => refusal.waitJoinLobbyBackButton.ActiveSelf, "the refusal");
        UIManager.Instance.disconnectPanel.Show(PanelState.OutGameReconnect, true);
        UIManager.Instance.disconnectPanel.EnableAction();
        ((IOnlineView)GameManager.Instance).PrepareBattle();
        Step(20);
        Assert.False(refusal.waitJoinLobbyBackButton.ActiveInHierarchy || UIManager.Instance.disconnectPanel.IsPanelActive());
    }

    /// <summary>A call in the middle of a purchase took the question's place, and the player waited for his goods for ever.</summary>
    [Fact]
    public void ACallWaitsForTheAnswerToWhatWasAskedBefore()
    {
        EnterBroad();
        var question = UIManager.Instance.confirmationDialog;
        new ProductInfo { priceID = PriceManager.Instance.GetAllItem()[0].ID, productID = "card" }.PurchaseIfNeed(null, null);
        BeCalledBy("1006");
        Step(20);
        Assert.True(question.IsPanelActive());
        Assert.DoesNotContain("1006", question.descriptionText.Text);

        // What the servers have to say does not wait.
        question.ShowDialog(null, "", "Closed tonight.", null, null);
        question.OnYesButtonClicked();
        Assert.False(UIManager.Instance.commonTip.IsPanelActive());
        StepUntil(() => question.descriptionText.Text.Contains("1006"), "the call");
    }

    /// <summary>Enter at the end of the name would have said yes.</summary>
    [Fact]
    public void WhoWritesIsCalledWhenHeHasDone()
    {
        var page = OpenSearch();
        var line = page.friendAdd.searchText;
        UIEvents.Select(line.GameObject);
        line.OnSubmit();
        BeCalledBy("1006");
        Step(20);
        Assert.False(UIManager.Instance.confirmationDialog.IsPanelActive());
        line.StopEditing();
        StepUntil(static () => UIManager.Instance.confirmationDialog.IsPanelActive(), "the call");
    }

    /// <summary>Whoever steps through the menu, or clicks in it, would follow a call that he has not read.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatIsPressedAsACallComesUpIsNoAnswer(bool clicks)
    {
        EnterBroad();
        Step(60);
        var question = UIManager.Instance.confirmationDialog;
        BeCalledBy("1006");
        StepUntil(question.IsPanelActive, "the call");
        PointAt(question.yesButton.GetComponent<UIRect>());
        Press();
        Assert.True(question.IsPanelActive());
        Step(60);
        Press();
        Assert.False(question.IsPanelActive());
        StepUntil(static () => MatchmakingInviteManager.Instance.ReveiveInviteList.Count == 0, "the answer");

        void Press()
        {
            if (clicks)
            {
                Click();
                return;
            }

            Input.SetKey(Raylib_cs.KeyboardKey.Enter, true);
            Step(2);
            Input.SetKey(Raylib_cs.KeyboardKey.Enter, false);
            Step(2);
        }
    }

    [Fact]
    public void ACallIsSeenFromEveryPageOfTheHallUntilItIsAnswered()
    {
        var hall = EnterUpright();
        hall.ShowFriendsPanel();
        Step(20);
        var map = hall.GetWindow<PortraitUIMobileMainBottomBar>().levelMapBtn.GetComponent<UIMobileRedDotButton>();
        BeCalledBy("1006");
        StepUntil(() => map.Waits, "the badge of the map");
        MatchmakingInviteManager.Instance.SetInviteWrap(MatchmakingInviteManager.Instance.ReveiveInviteList[0]);
        StepUntil(() => !map.Waits, "the answer");
    }

    /// <summary>Nobody goes two ways at once, and he would have waited for the second one for ever.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoFollowsACallJustAsHisSearchLeadsElsewhereIsAskedOnceMoreThere(bool broad)
    {
        if (broad)
        {
            EnterBroad();
        }
        else
        {
            EnterUpright();
        }

        Step(60);
        var (question, lobbies) = (UIManager.Instance.confirmationDialog, MatchmakingManager.Instance);
        BeCalledBy("1006");
        StepUntil(question.IsPanelActive, "the call");
        lobbies.CreateLobby(static (_, _) => { }, static () => { }, LobbyValues.OfNewLobby(true), LobbyValues.OfPlayer());
        question.OnYesButtonClicked();
        Assert.False(question.IsPanelActive());
        StepUntil(() => lobbies is { IsOnTheWay: false, IsCurrentLobbyVaild: true }, "the others' room");
        StepUntil(question.IsPanelActive, "the same call");
        question.OnYesButtonClicked();
        StepUntil(static () => MatchmakingInviteManager.Instance.ReveiveInviteList.Count == 0, "the answer");
    }

    [Fact]
    public void ACallThatComesWhileOthersAreReadStandsAmongThem()
    {
        var hall = EnterUpright();
        BeCalledBy("1006");
        hall.ShowAcceptInviteListSync();
        Step(20);
        BeCalledBy("1007");
        Step(20);
        var calls = new List<UIMobileInvitation>();
        hall.GetWindow<UIMobileAcceptFriendInvite>().GameObject.GetComponentsInChildren(calls);
        Assert.Equal(2, calls.Count);
    }

    /// <summary>The next one has moved up beneath the keys.</summary>
    [Fact]
    public void WhoPressesTwiceToRefuseACallHearsOfTheOtherOne()
    {
        var hall = EnterUpright();
        BeCalledBy("1006");
        BeCalledBy("1007");
        StepUntil(static () => MatchmakingInviteManager.Instance.ReveiveInviteList.Count == 2, "the calls");
        StepUntil(UIManager.Instance.confirmationDialog.IsPanelActive, "the question whether he comes along");
        UIManager.Instance.confirmationDialog.OnNoButtonClicked();
        UIEvents.ShowFocus();
        hall.ShowAcceptInviteListSync();
        Step(60);
        List<UIMobileInvitation> calls = [];
        hall.GetWindow<UIMobileAcceptFriendInvite>().GameObject.GetComponentsInChildren(calls);
        List<Button> answers = [];
        calls[0].GameObject.GetComponentsInChildren(answers);
        UIEvents.Select(answers[^1].GameObject);
        Press();
        Press();
        Assert.Single(MatchmakingInviteManager.Instance.ReveiveInviteList);
        Step(30);
        Press();
        Assert.Empty(MatchmakingInviteManager.Instance.ReveiveInviteList);

        static void Press()
        {
            Input.SetKey(Raylib_cs.KeyboardKey.Enter, true);
            Step(2);
            Input.SetKey(Raylib_cs.KeyboardKey.Enter, false);
            Step(2);
        }
    }

    /// <summary>The line may be lost before the list is there.</summary>
    [Fact]
    public void TheTitleDoesNotWaitForTheRoomsOfTheHall()
    {
        EnterBroad();
        Menu.OpenOnlineRooms();
        Assert.True(UIManager.Instance.commonTip.IsPanelActive());
        GameManager.Instance.ReturnToTitleScreen();
        Assert.False(UIManager.Instance.commonTip.IsPanelActive());
    }

    [Fact]
    public void BackFromAPlayerWhoWasFoundOnUprightScreensHisRowKnowsWhatWasDoneThere()
    {
        var hall = EnterUpright();
        hall.ShowFriendSetting();
        Step(20);
        var page = hall.GetWindow<UIMobileFriendSetting>().friendAdd;
        var player = new FriendSimpleData(new FriendQueryData { id = "1004", nickname = "Pip" });
        page.EnableUI(true);
        page.ShowFound([player]);
        Step(5);
        var rows = new List<UIMobileFriendItem>();
        page.GameObject.GetComponentsInChildren(rows);
        Assert.True(rows[0].btnRequest.ActiveSelf);

        hall.ShowFriendDetail(UpdateDataType.AddFriend, player);
        Step(20);
        var answered = false;
        KMBFriendsManager.Instance.ApplyAddFriend(player.id, _ => answered = true);
        StepUntil(() => answered, "the answer");
        hall.Back(false);
        Step(5);
        Assert.Equal((false, true), (rows[0].btnRequest.ActiveSelf, rows[0].btnRequsetMask.ActiveSelf));
    }

    [Fact]
    public void AfterAllHaveBeenAcceptedTheNumberOfFriendsIsThatOfTheNewList()
    {
        var hall = EnterUpright();
        hall.ShowFriendSetting();
        Step(20);
        var page = hall.GetWindow<UIMobileFriendSetting>();
        page.friendCount.Text = "";
        page.friendRequest.Refresh();
        StepUntil(() => page.friendCount.Text.StartsWith("Friends 0"), "the new list");
    }

    [Fact]
    public void OnTheWayBackFromTheSettingsTheListSpeaksTheLanguageThatWasChosenThere()
    {
        var hall = EnterUpright();
        hall.ShowFriendsPanel();
        Step(20);
        var page = hall.GetWindow<UIMobileFriends>();
        StepUntil(() => page.friendCount.Text.StartsWith("Friends"), "the friends");
        hall.ShowSetting();
        Step(20);
        LocalizationConfig.SetCurrentLanugae("schinese");
        hall.Back(false);
        Step();
        var text = page.friendCount.Text;
        LocalizationConfig.SetCurrentLanugae("english");
        Assert.StartsWith("好友", text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoLooksForHisFriendsWhileTheLineIsGoneIsToldOfThemWhenItIsBack(bool broad)
    {
        if (broad)
        {
            EnterBroad();
        }
        else
        {
            EnterUpright();
        }

        var services = AppsManager.Instance.Invoker;
        var address = services.URL;
        services.URL = "http://127.0.0.1:1/";
        if (broad)
        {
            Menu.Open("Friends");
        }
        else
        {
            PortailtHallUIManager.instance.ShowFriendsPanel();
        }

        StepUntil(static () => KMBFriendsManager.Instance.MissesList, "the loss");
        services.URL = address;
        StepUntil(static () => !KMBFriendsManager.Instance.MissesList, "the list");
    }

    [Fact]
    public void ARoomThatIsLostWhileTheMenuIsStillToComeDoesNotKeepItAway()
    {
        EnterBroad();
        var before = Menu;
        Scenes.Open(GameScene.Hall);
        StepUntil(() => Menu != null && Menu != before, "the menu");
        Assert.Null(Menu.Find<UIMainMenuPage>());
        Menu.LeaveRoom(true);
        StepUntil(static () => Menu.Find<UIMainMenuPage>()?.window.isVisible == true, "its first page");
    }

    /// <summary>The rooms that he comes back to are looked up meanwhile.</summary>
    [Fact]
    public void WhoIsSentAwayFromARoomReadsItUntilHeGoesOn()
    {
        EnterBroad();
        Menu.OpenOnlineRooms();
        OnlineRooms.Create("", "");
        StepUntil(static () => Menu.Find<UILobbyPanel>()?.window.isVisible == true, "the room");
        MatchmakingManager.Instance.ForceLeaveLobby(false);
        StepUntilAnswered();
        Step(5);
        var told = UIManager.Instance.GetPanel<UIWaitPanel>(UIWaitPanel.Path);
        Assert.Equal((true, Texts.Get("Room_Sent_Away")), (told.GameObject.ActiveInHierarchy, told.waitJoinLobbyErrorText.Text));
        Assert.Equal(told.waitJoinLobbyBackButton, UIEvents.Selected);
        told.Back();
        Assert.False(told.GameObject.ActiveSelf);
        Assert.True(Menu.Find<UIMultiPlayPanel>().window.isVisible);
    }

    /// <summary>A guest has fewer buttons, so the price stands farther inside.</summary>
    [Fact]
    public void WhatARoomWaitsForIsNotHiddenByThePriceOfTheRun()
    {
        EnterBroad();
        Menu.OpenOnlineRooms();
        OnlineRooms.Create("", "");
        StepUntil(static () => Menu.Find<UILobbyPanel>()?.window.isVisible == true, "the room");
        Step(5);
        var room = Menu.Find<UILobbyPanel>();
        Assert.False(AreaOf(room.waitingText).Overlaps(AreaOf(room.readyButton.GetComponentInChildren<RunCost>())));
        Assert.False(AreaOf(room.waitingText).Overlaps(AreaOf(room.seats[0])));

        static Rect AreaOf(Component part) => part.GetComponent<UIRect>().Rect.Transform(part.Transform.WorldMatrix);
    }

    protected override void Leave()
    {
        GameBuild.IsKeyboard = false;
        base.Leave();
    }

    private UIFriendsPage OpenSearch()
    {
        EnterBroad();
        Menu.Open("Friends");
        Step(20);
        var page = Menu.Find<UIFriendsPage>();
        var tabs = new List<Toggle>();
        page.GameObject.GetComponentsInChildren(tabs);
        tabs[2].OnSubmit();
        return page;
    }

    private static void BeCalledBy(string friend) => AppsManager.Instance.Invoker.FireObject(nameof(OnFriendEvent), new OnFriendEvent
    {
        FriendEvent = FriendEventType.FE_Message,
        Friendid = friend,
        Message = SaveText.Write(new InviteDataWrap { lobbySimpleData = new LobbySimpleData { lobbyID = "5", lobbyName = friend } }),
    });

    private PortailtHallUIManager EnterUpright()
    {
        App.Headless(1080, 1920);
        GameInput.Configure();
        GameComponents.Register();
        EnterHall();
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
        return PortailtHallUIManager.instance;
    }

    /// <summary>Elsewhere in the menu it does so too. Nobody leaves the room or his seat by it.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void AQuestionOverTheSeatsIsAnsweredByTheButtonThatLeavesWindows(bool isSeated, bool walksWithKeys)
    {
        EnterBroad();
        if (walksWithKeys)
        {
            GameManager.Instance.WalkHall();
            StepUntil(static () => Scenes.Current == GameScene.WalkedHall && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the walked hall");
        }

        var pad = InputMap.Connect("pad");
        Step(10);
        Menu.OpenLocalRoom();
        Step(20);
        if (isSeated)
        {
            Press("A");
        }

        var question = UIManager.Instance.confirmationDialog;
        question.ShowDialog(null, "", "", static _ => { }, static _ => { }, false, false);
        Step(40);
        Press("B");
        var room = Menu.Find<UILobbyPanel>();
        Assert.Equal((false, true, isSeated ? 1 : 0), (question.IsPanelActive(), room.window.isVisible, room.SelectCharacter.Players.Count));
        var hall = PortailtHallUIManager.instance;
        hall.ShowStaminna(true);
        Step(40);
        Assert.Equal(1, hall.SubPageCount);
        Press("B");
        Assert.Equal((0, true, isSeated ? 1 : 0), (hall.SubPageCount, room.window.isVisible, room.SelectCharacter.Players.Count));
        Step(40);
        Press("B");
        Assert.Equal((isSeated, 0), (room.window.isVisible, room.SelectCharacter.Players.Count));

        void Press(string name)
        {
            if (!walksWithKeys)
            {
                FriendsTests.Press(pad, name);
                return;
            }

            foreach (var isDown in new[] { true, false })
            {
                Input.SetKey(Raylib_cs.KeyboardKey.Escape, isDown);
                Step(20);
            }
        }
    }

    /// <summary>Start also pauses runs: behind the hall there is a battle, and before it the same button would ask whether to quit.</summary>
    [Theory]
    [InlineData(false, "Start")]
    [InlineData(true, "Start")]
    [InlineData(false, "Right Trigger")]
    public void EveryButtonTakesASeat(bool walks, string button)
    {
        EnterBroad();
        if (walks)
        {
            GameManager.Instance.WalkHall();
            StepUntil(static () => Scenes.Current == GameScene.WalkedHall && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the walked hall");
        }

        var pad = InputMap.Connect("pad");
        Step(40);
        Menu.OpenLocalRoom();
        Step(20);
        Press(pad, button);
        var room = Menu.Find<UILobbyPanel>();
        Assert.Equal((false, true, 1), (UIManager.Instance.confirmationDialog.IsPanelActive(), room.window.isVisible, room.SelectCharacter.Players.Count));
    }

    /// <summary>He goes on with the keyboard when his gamepad runs empty, though somebody touched it on the way.</summary>
    [Fact]
    public void WhatIsTouchedWhileARunBeginsTakesNoSeat()
    {
        EnterBroad();
        JoystickController[] pads = [InputMap.Connect("pad"), InputMap.Connect("pad")];
        Step(10);
        Menu.OpenLocalRoom();
        Step(20);
        for (var i = 0; i < 2; i++)
        {
            Array.ForEach(pads, static pad => Press(pad, "A"));
        }

        Assert.True(Menu.Find<UILobbyPanel>().SelectCharacter.CanStart);
        pads[0].Simulate(System.Linq.Enumerable.First(pads[0].Elements, static item => item.Name == "A").Id, 1);
        StepUntil(static () => UIManager.Instance.IsShowingLoading, "the loading screen");
        Touch();
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        Assert.Equal((2, 2), (Logic.allPlayers.Count, RewiredInputManager.Instance.GetPlayerCount()));
        Step(100);
        InputMap.Disconnect(pads[1]);
        Touch();
        Assert.True(InputMap.Player(1).HasKeyboard);

        static void Touch()
        {
            Input.SetKey(Raylib_cs.KeyboardKey.D, true);
            Step(2);
            Input.SetKey(Raylib_cs.KeyboardKey.D, false);
            Step(2);
        }
    }

    private static void Press(JoystickController pad, string name)
    {
        foreach (var value in new[] { 1, 0 })
        {
            pad.Simulate(System.Linq.Enumerable.First(pad.Elements, item => item.Name == name).Id, value);
            Step(20);
        }
    }

    private void EnterBroad()
    {
        App.Headless(1920, 1080);
        GameInput.Configure();
        GameComponents.Register();
        GameBuild.IsKeyboard = true;
        EnterHall();
        StepUntil(static () => PortailtHallUIManager.instance.playerDataGeted, "the account");
    }
}
