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
    /// <summary>Seconds in which the owner must have told of his room.</summary>
    private const double patience = 15;

    private double startTime;
    private bool requested;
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
        (IsJoiningLobby, requested, OpensLobby, isAlone, startTime) = (true, false, false, false, GameTime.UnscaledNow);
        error = (int)MatchmakingError.NotFoundLobby;
        GameManager.Instance.GameStartPresetDataInstance.PresetChapter = chapter;
        var game = GameLogic.GameManager.Instance;
        if (!game.IsHostPlayer(game.GetLocalPlayer()) || MatchmakingManager.Instance == null)
        {
            Log.Info("AddJoinLobbyDelayEvent");
            Log.Info($"JoinLobbyDelayEvent Begin {startTime}");
            return;
        }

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

    /// <summary>The owner's word has come, to himself too.</summary>
    public void OnNextGameLobby(NextGameLobby e)
    {
        if (!IsJoiningLobby || requested || MatchmakingManager.Instance is not { } lobby)
        {
            return;
        }

        requested = true;
        var number = e.lobby.ToString();
        if (lobby.GetCurrLobbyID() == number)
        {
            End();
        }
        else
        {
            // The new room is closed with the password of the old one.
            Log.Info("auto join lobby " + number);
            UIMobileMultiplayerUI.JoinLobbyNoShowUI(number, (success, code) =>
            {
                Log.Info($"JoinLobbyCallback {success}");
                error = success ? error : code;
                End();
            }, Last.lastLobbyPassword);
        }
    }

    /// <summary>Once per rendered frame.</summary>
    public void Update()
    {
        if (IsJoiningLobby && !requested && GameTime.UnscaledNow - startTime > patience)
        {
            End();
        }
    }

    /// <summary>The player goes elsewhere.</summary>
    public void Clear() => (IsJoiningLobby, OpensLobby, done) = (false, false, null);

    private void TellOthers(bool success, int code)
    {
        Log.Info($"CreateLobbyCallback {success} {MatchmakingManager.Instance?.GetCurrLobbyID()}");

        // It may not have come about, or be gone again by now: nobody can join room 0, so the others go home at once.
        _ = ulong.TryParse(MatchmakingManager.Instance?.GetCurrLobbyID(), out var lobby);
        BattleNet.Instance.SendFrameSyncProtocolForce(new CDataAfterGameOver { nextGameLobbyID = lobby });
        if (!success)
        {
            error = code;
            End();
        }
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
