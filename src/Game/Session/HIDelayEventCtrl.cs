using System;
using Brindlex.UI;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex;

/// <summary>
/// Those who have played together meet again: as soon as their run is over, whoever leads them opens a new room and tells the others of
/// it in the battle, which they have not left yet. Each finds himself in the lobby when he comes back to the hall.
/// </summary>
public sealed class HIDelayEventCtrl
{
    /// <summary>Seconds in which somebody must have told of his room. If the one who leads has fallen asleep, the server misses him after 15, and the next one leads.</summary>
    private const double patience = 20;

    private double startTime;
    private bool opensRoom;

    /// <summary>The number of the room that somebody has told of. The first one counts: whoever leads may have been away for a while, in which another has led.</summary>
    private string room;
    private bool isAlone;

    /// <summary>A <see cref="MatchmakingError"/>: why the player is not among the others.</summary>
    private int error;
    private Action done;

    public static HIDelayEventCtrl Instance { get; } = new();

    private static MatchmakingData Last => SaveManager.ReadLocal<MatchmakingData>(SaveManager.matchmakingRootPath) ?? new MatchmakingData();

    /// <summary>The player's place in the next lobby is not sure yet.</summary>
    public bool IsJoiningLobby { get; private set; }

    /// <summary>Nothing keeps the player from going to the others.</summary>
    public bool OpensLobby { get; private set; }

    /// <summary>The run is over, and everybody looks at its result.</summary>
    public void Begin(int chapter)
    {
        (IsJoiningLobby, opensRoom, room, OpensLobby, isAlone, startTime) = (true, false, null, false, false, GameTime.UnscaledNow);
        error = (int)MatchmakingError.NotFoundLobby;
        GameManager.Instance.GameStartPresetDataInstance.Follow(chapter);
        Lead();
        if (!opensRoom)
        {
            Log.Info("AddJoinLobbyDelayEvent");
            Log.Info($"JoinLobbyDelayEvent Begin {startTime}");
        }
    }

    /// <summary>Once the player's place is sure, or will not be.</summary>
    public void SetDelayJoinLobbyDoneAction(Action action) => done = action;

    /// <summary>The player has had enough: he leaves the room of the others, as soon as he is in.</summary>
    public void GoAlone()
    {
        isAlone = true;
        if (OpensLobby)
        {
            OpensLobby = false;
            MatchmakingManager.Instance?.LeaveLobby();
        }
    }

    /// <summary>The player is back in the hall.</summary>
    public void OpenLobby()
    {
        if (!OpensLobby)
        {
            return;
        }

        OpensLobby = false;
        Log.Info("OpenLobbyDelayEvent.begin");
        if (MatchmakingManager.Instance is not { IsCurrentLobbyVaild: true })
        {
            UIManager.Instance.commonHint.ShowErrorHint(UIMobileMultiplayerUI.WhyNot(error));
            return;
        }

        Log.Info("OpenLobbyDelayEvent Done");
        if (GameBuild.IsKeyboard)
        {
            OnlineRooms.Open();
        }
        else
        {
            PortailtHallUIManager.instance.ShowLobbyPanelSync();
        }
    }

    /// <summary>Somebody's word has come, to himself too.</summary>
    public void OnNextGameLobby(NextGameLobby e) => room ??= e.lobby.ToString();

    /// <summary>Once per rendered frame.</summary>
    public void Update()
    {
        if (!IsJoiningLobby)
        {
            return;
        }

        if (room == null)
        {
            Lead();
            if (GameTime.UnscaledNow - startTime > patience)
            {
                End();
            }
        }
        else if (MatchmakingManager.Instance is not { } lobby || (!lobby.IsOnTheWay && lobby.GetCurrLobbyID() == room))
        {
            End();
        }
        else if (!lobby.IsOnTheWay)
        {
            // The new room is closed with the password of the old one.
            Log.Info("auto join lobby " + room);
            UIMobileMultiplayerUI.JoinLobbyNoShowUI(room, (success, code) =>
            {
                Log.Info($"JoinLobbyCallback {success}");
                error = success ? error : code;
                End();
            }, Last.lastLobbyPassword);
        }
    }

    /// <summary>The player goes elsewhere.</summary>
    public void Clear() => (IsJoiningLobby, OpensLobby, done) = (false, false, null);

    /// <summary>Opens the room, if that falls to the player.</summary>
    private void Lead()
    {
        var game = GameLogic.GameManager.Instance;
        if (opensRoom || MatchmakingManager.Instance == null || game.GetLocalPlayer() is not { } player || !game.IsHostPlayer(player))
        {
            return;
        }

        opensRoom = true;
        Log.Info("AddCreateLobbyDelayEvent");
        Log.Info($"CreateLobbyDelayEvent Begin {startTime}");

        var last = Last;
        if (GameBuild.IsKeyboard)
        {
            OnlineRooms.CreateLobbyNoShowUI(last.lastLobbyName, last.lastLobbyPassword, TellOthers, true);
        }
        else
        {
            UIMobileMultiplayerUI.CreateLobbyNoShowUI(last.lastLobbyPassword, TellOthers, true);
        }
    }

    private void TellOthers(bool success, int code)
    {
        Log.Info($"CreateLobbyCallback {success} {MatchmakingManager.Instance?.GetCurrLobbyID()}");

        // It may not have come about, or be gone again by now: nobody can join room 0, so all go home as soon as they hear of it.
        error = success ? error : code;
        _ = ulong.TryParse(MatchmakingManager.Instance?.GetCurrLobbyID(), out var lobby);
        BattleNet.Instance.SendFrameSyncProtocolForce(new CDataAfterGameOver { nextGameLobbyID = lobby });
    }

    private void End()
    {
        if (!IsJoiningLobby)
        {
            return;
        }

        Log.Info("AddOpenLobbyDelayEvent");
        (IsJoiningLobby, OpensLobby) = (false, true);
        if (isAlone)
        {
            GoAlone();
        }

        var next = done;
        done = null;
        next?.Invoke();
    }
}
