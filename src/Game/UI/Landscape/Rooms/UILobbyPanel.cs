using System;
using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The room where players choose their agents before a run together.</summary>
public sealed class UILobbyPanel : MenuPage, ISampled
{
    public UIElementPlayer[] seats;
    public UIGameDifficultyTab gameDifficultyTab;
    public Label roomNameText;
    public Label voteText;

    /// <summary>The room's number, by which friends with upright screens come in.</summary>
    public GameObject number;
    public Label numberText;

    /// <summary>Where the run goes, with arrows for whoever may change it.</summary>
    public Label chapterText;
    public GameObject chapterBefore;
    public GameObject chapterAfter;

    /// <summary>At one device: how to join, and that it can begin.</summary>
    public GameObject joinRule;
    public GameObject leadRule;
    public GameObject startHint;

    /// <summary>For the mouse.</summary>
    public GameObject leaveButton;

    /// <summary>Online there are buttons.</summary>
    public GameObject buttonPanelBG;
    public GameObject startButton;
    public GameObject readyButton;
    public GameObject unreadyButton;
    public GameObject inviteButton;
    public GameObject backButton;
    public Label waitingText;

    /// <summary>Keys wait here for the others: one more press does nothing.</summary>
    public GameObject rest;

    private bool isOnline;
    private bool hasFocus;

    /// <summary>Null until the room is entered.</summary>
    public SelectCharacter SelectCharacter { get; private set; }

    /// <summary>At one device, and nothing lies above.</summary>
    public bool TakesSeats => !isOnline && InputLimits.Keys == joinRule;

    /// <summary>Before the page is shown.</summary>
    public void SwitchMode(bool online) => isOnline = online;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        SelectCharacter = isOnline ? new OnlineSelectCharacter() : new LocalSelectCharacter(joinRule);
        SelectCharacter.Enter();
        gameDifficultyTab.Chosen = SelectCharacter.ChangeDifficulty;
        joinRule.SetActive(!isOnline);
        leaveButton.SetActive(!isOnline);
        if (!isOnline)
        {
            // Here keys belong to the players' seats, not to buttons.
            InputLimits.LimitKeys(joinRule);
        }

        number.SetActive(isOnline);
        numberText.Text = isOnline ? MatchmakingManager.Instance.GetCurrLobbyID() : "";
        buttonPanelBG.SetActive(isOnline);
        UpdateMembers();

        // The menu chooses the first button of all; the next frame the one that counts.
        hasFocus = false;
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        InputLimits.ReleaseKeys(joinRule);
    }

    public override bool Leave() => SelectCharacter.Leave();

    public void ShowSample()
    {
        PlayerSaveData.Current.unlockHeroIndex = [0, 1, 2];
        var local = (LocalSelectCharacter)SelectCharacter;
        local.AddPlayer();
        local.AddPlayer();
        local.ReadyToGame(0);
        UpdateMembers();
    }

    protected override void Update()
    {
        if (window.isVisible && !(isOnline && OnlineRooms.IsOffline))
        {
            SelectCharacter.Update();
            UpdateMembers();
        }
    }

    private void UpdateMembers()
    {
        var players = SelectCharacter.Players;
        for (var i = 0; i < seats.Length; i++)
        {
            if (i < players.Count)
            {
                seats[i].UpdatePlaySimpleData(players[i], isOnline ? players[i].playerName : $"{i + 1}P", isOnline, SelectCharacter.IsControllable(i));
                seats[i].ownerMark.SetActive(isOnline && players[i].playerID == MatchmakingManager.Instance.GetOwnerID());
            }
            else
            {
                seats[i].HideElement(isOnline);
            }
        }

        roomNameText.Text = SelectCharacter.RoomName;
        voteText.Text = Texts.Get($"Room_Mode_0{(int)SelectCharacter.VoteType + 1}");
        chapterText.Text = Planet.NameOf(SelectCharacter.Chapter);
        chapterBefore.SetActive(SelectCharacter.LeadsOut && SelectCharacter.Chapter > 1);
        chapterAfter.SetActive(SelectCharacter.LeadsOut && SelectCharacter.Chapter < ChapterDataManager.Instance.GetFurthestChapter());
        gameDifficultyTab.Show(SelectCharacter.Difficulty, SelectCharacter.LeadsOut);
        startHint.SetActive(!isOnline && SelectCharacter.CanStart);
        leadRule.SetActive(!isOnline && players.Count > 0 && !startHint.ActiveSelf);
        if (isOnline)
        {
            ShowButtons();
        }
        else
        {
            ShowWhoHolds(players);
        }
    }

    /// <summary>The others wait for whoever is ready with an agent who is not here yet, and would not know what for.</summary>
    private void ShowWhoHolds(IReadOnlyList<PlayerSimpleData> players)
    {
        var seat = 0;
        while (seat < players.Count && !(players[seat].ready && players[seat].charactorLocked))
        {
            seat++;
        }

        waitingText.GameObject.SetActive(seat < players.Count);
        waitingText.Text = Texts.Format("Menu_Seat_Holds", seat + 1);
    }

    private void ShowButtons()
    {
        var lobby = MatchmakingManager.Instance;
        inviteButton.SetActive(lobby.IsOwner && !lobby.IsLobbyFullPlayer);
        rest.SetActive(lobby.IsReady);
        UIMobileLobby.RestKeys(lobby.IsReady, readyButton, rest);
        readyButton.SetActive(!lobby.IsReady);
        unreadyButton.SetActive(lobby.IsReady);
        backButton.SetActive(!lobby.IsReady);
        UIMobileLobby.ShowStart(startButton, SelectCharacter.CanStart, unreadyButton, rest);
        waitingText.GameObject.SetActive(!SelectCharacter.CanStart);
        waitingText.Key = UIMobileLobby.WaitsFor(lobby);
        if (!hasFocus || !UIEvents.Selected.IsAlive() || !UIEvents.Selected.ActiveInHierarchy)
        {
            hasFocus = true;
            UIEvents.SelectFirst(buttonPanelBG);
        }
    }

    internal void StepHero(UIElementPlayer seat, int step) => SelectCharacter.StepHero(Array.IndexOf(seats, seat), step);

    private void PreChapter() => SelectCharacter.ChangeChapter(SelectCharacter.Chapter - 1);

    private void NextChapter() => SelectCharacter.ChangeChapter(SelectCharacter.Chapter + 1);

    private void ReadyToGame() => MatchmakingManager.Instance.ReadyToPlayGame();

    /// <summary>At one device every controller is everybody's again. Online there is nothing to free.</summary>
    internal void FreeSeats()
    {
        if (SelectCharacter is LocalSelectCharacter local)
        {
            local.FreeSeats();
            local.Leave();
        }
    }

    /// <summary>With all who sit there.</summary>
    private void LeaveSeats()
    {
        FreeSeats();
        Back();
    }

    private void OpenInvite() => Menu.Open("Invite_Friends");

    private void StartCoopGame() => SelectCharacter.StartCoopGame();
}
