/*
 * Shows the current lobby and passes the player's choices to MatchmakingManager, which holds the
 * state. Two paths feed the window: UpdateMembers, which UIMobileMultiplayerUI gives the manager
 * as a callback, redraws the places and rules, while Update polls readiness to switch the buttons
 * and the waiting text and sends the heartbeat. Both do nothing while the window is hidden or
 * there is no valid lobby. The leave callback is set on show and taken back on hide and on
 * destroy.
 */
using System.Collections.Generic;
using System.Linq;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The lobby: its members choose their agents and get ready, and its owner leads them out.</summary>
public sealed class UIMobileLobby : UIWindowBase, ISampled
{
    /// <summary>Seconds.</summary>
    private const double heartBeatInterval = 15;

    public UIMobileLobbyMember[] players;
    public GameObject startButton;
    public GameObject readyButton;
    public GameObject unreadyButton;
    public GameObject backButton;
    public GameObject copyButton;
    public Label roomNameText;
    public Label roomID;
    public Label voteMode;
    public Label waitingText;

    /// <summary>
    /// Read from GameTime.UnscaledNow and kept while the window is hidden: a lobby entered 5
    /// seconds after the last beat gets its first one about 10 seconds later.
    /// </summary>
    private double lastHearBeatTime;

    private static MatchmakingManager Manager => MatchmakingManager.Instance;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        Manager?.SetLeaveCallback(OnLeaveCallback);
        UpdateMembers();
        // Run at once, so that the buttons fit this lobby's state and not the one they were left
        // in.
        Update();
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        Manager?.SetLeaveCallback(null);
    }

    /// <summary>The back key must not lose him his place by accident; once he is ready it is the only way out.</summary>
    public void AskToLeave() => UIManager.Instance.confirmationDialog.AskBeforeLoss(
        Texts.Get("Room_Sure_Leave"),
        () =>
        {
            Manager?.LeaveLobby();
            PortailtHallUIManager.instance.CloseDownTo(window);
        },
        caller: GameObject);

    /// <summary>Something has changed in the lobby.</summary>
    public void UpdateMembers()
    {
        // The pattern also fails for a null manager, so the lines below use Manager unchecked.
        // After this return the places keep what they showed last.
        if (!window.isVisible || Manager is not { IsCurrentLobbyVaild: true })
        {
            return;
        }

        // Members whose data has not come are left out and the others close up: with three
        // members, one of them without data, two places are filled and the rest look free.
        // WaitsFor counts all three.
        var members = Manager.GetLobbyMembers().Where(static member => member.dataReady).ToList();
        ShowMembers(members, Manager.GetSelfID(), Manager.GetOwnerID());
        roomID.Text = Manager.GetCurrLobbyID();
        roomNameText.Text = Planet.PlaceOf(Manager.GetChapter());
        ShowRules(Manager.GetGameDifficulty(), Manager.GeVoteType());
    }

    public void StepHero(int step)
    {
        // The arrows are hidden for a ready member only when UpdateMembers runs, so a press may
        // still come before that.
        if (Manager.IsReady)
        {
            return;
        }

        var preset = GameManager.Instance.GameStartPresetDataInstance;
        // The count is added because % keeps the sign in C#. Were there 6 heroes, index 0 and step
        // -1 would give (0 - 1 + 6) % 6 = 5, and index 5 and step 1 would give 12 % 6 = 0. A step
        // must not be lower than minus the count.
        preset.SelectedHeroIndex = (preset.SelectedHeroIndex + step + GameLogic.GameManager.MAX_HERO_COUNT) % GameLogic.GameManager.MAX_HERO_COUNT;
        // Nothing is redrawn here: the place shows the new hero when UpdateMembers runs next.
        Manager.SetCharacterIndex(preset.SelectedHeroIndex);
    }

    public void ShowSample()
    {
        var talents = PrefabDataPlayer.GetPlayerData(1).talents.ToDictionary(static talent => talent, static _ => 2);
        ShowMembers(
        [
            new() { playerID = "1", playerName = "Ashling", heroLevel = 4 },
            new() { playerID = "2", playerName = "Thimble of the Kilns", charactorIndex = 1, ready = true, heroLevel = 12, talentLevel = talents },
            new() { playerID = "3", playerName = "Moss", charactorIndex = 4, charactorLocked = true },
        ], "1", "1");
        roomNameText.Text = Planet.PlaceOf(2);
        roomID.Text = "412007";
        ShowRules(GameDifficulty.DifficultyHard, VoteType.Polls);
        startButton.SetActive(false);
        unreadyButton.SetActive(false);
    }

    protected override void Update()
    {
        if (!window.isVisible || Manager is not { IsCurrentLobbyVaild: true } lobby)
        {
            return;
        }

        // The owner must be ready himself: until then he sees the ready button and no start
        // button, even if ReadyToStart is true.
        var (ready, start) = (lobby.IsReady, lobby.IsReady && lobby.IsOwner && lobby.ReadyToStart);
        // Moves the selection off readyButton before the next line hides it.
        RestKeys(ready, readyButton, copyButton);
        readyButton.SetActive(!ready);
        backButton.SetActive(!ready);
        // At this point readyButton is already shown and unreadyButton not yet hidden, so the
        // selection passes between two active buttons.
        if (!ready && UIEvents.Selected == unreadyButton)
        {
            // The way back lies nearer.
            UIEvents.Select(readyButton);
        }

        unreadyButton.SetActive(ready);
        ShowStart(startButton, start, unreadyButton, copyButton);
        waitingText.GameObject.SetActive(!start);
        waitingText.Key = WaitsFor(lobby);
        if (GameTime.UnscaledNow - lastHearBeatTime > heartBeatInterval)
        {
            lastHearBeatTime = GameTime.UnscaledNow;
            lobby.HeartBeat();
        }
    }

    protected override void OnDestroy() => Manager?.SetLeaveCallback(null);

    private void ShowMembers(List<PlayerSimpleData> members, string self, string owner)
    {
        // Member i takes place i, in the order given. Members beyond the last place are not drawn,
        // and places beyond the last member become free.
        for (var i = 0; i < players.Length; i++)
        {
            if (i < members.Count)
            {
                players[i].UpdatePlaySimpleData(members[i], members[i].playerID == owner);
                // Both settings are written on each update, because the same place may show
                // another member next time. The arrows are for the player's own place until he is
                // ready; sending away is for the owner, and not on himself.
                players[i].Controllable = members[i].playerID == self && !members[i].ready;
                players[i].sendAway.Show(members[i], self == owner && members[i].playerID != self);
            }
            else
            {
                players[i].HideElement();
            }
        }
    }

    /// <summary>Whoever was led into a stranger's room has not chosen them.</summary>
    private void ShowRules(GameDifficulty difficulty, VoteType vote) => voteMode.Text = $"{Texts.Get(Difficulties.NameOf(difficulty))} · {Texts.Get($"Room_Mode_0{(int)vote + 1}")}";

    /// <summary>The player was put out.</summary>
    private void OnLeaveCallback(bool disconnect)
    {
        Log.Info("Close lobby UI");
        // The windows close before the message comes up, so that it stands over what is left.
        PortailtHallUIManager.instance.CloseDownTo(window);
        if (disconnect)
        {
            // It stays until he has read it: he may have been waiting for his friends elsewhere.
            UIManager.Instance.confirmationDialog.ShowDialog(null, "", Texts.Get("Room_Lost"), null, null);
        }
        else
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Room_Sent_Away"));
        }
    }

    /// <summary>Whoever is ready waits with his keys where one more press does not take it back.</summary>
    internal static void RestKeys(bool ready, GameObject readyButton, GameObject rest)
    {
        if (ready && UIEvents.Selected == readyButton)
        {
            UIEvents.Select(rest);
        }
    }

    /// <summary>Whoever waits there, or on "not yet", goes on with his keys once all are ready.</summary>
    internal static void ShowStart(GameObject startButton, bool canStart, GameObject unreadyButton, GameObject rest)
    {
        // Read before SetActive, after which ActiveSelf would already equal canStart. The
        // selection thus jumps only in the call that brings the button up; later calls leave it
        // where the player has moved it.
        var comes = canStart && !startButton.ActiveSelf;
        startButton.SetActive(canStart);
        if (comes && UIEvents.Selected is { } waits && (waits == unreadyButton || waits == rest))
        {
            UIEvents.Select(startButton);
        }
    }

    /// <summary>
    /// The order decides: in a room that is not for all, the friends text wins even if OthersDiffer
    /// is true. Any other kind of manager gets the last text.
    /// </summary>
    private static string WhoIsMissing(MatchmakingManager lobby) => lobby switch
    {
        KMBMobileMatchmakingManager { IsForAll: false } => "Room_Wait_Friends",
        KMBMobileMatchmakingManager { OthersDiffer: true } => "Room_Other_Version",
        _ => "Room_Wait_Members",
    };

    /// <summary>The text that tells a member why nobody sets out yet.</summary>
    internal static string WaitsFor(MatchmakingManager lobby) => lobby.GetLobbyMembers().Count < 2 ? WhoIsMissing(lobby)
        : !lobby.IsReady ? "Room_Get_Ready"
        : lobby.CheckAllPlayerIsReady ? "Room_Wait_Owner" : "Room_Wait_Ready";

    private void ReadyToGame() => Manager.ReadyToPlayGame();

    private void StartCoopGame() => Manager.CheckLobbyToPlayGame();

    private void Back()
    {
        // Asked again here, because Update hides the button only when it runs next: a ready member
        // must not drop out by a late press.
        if (!Manager.IsReady)
        {
            Manager.LeaveLobby();
            window.OnBtnBack();
        }
    }

    private void CopyRoomName()
    {
        // Copies the ID and not the name, since that is what UIMobileSearchRoom takes to join.
        App.CopyText(roomID.Text);
        UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Copyed"));
    }
}
