/*
 * Runs the selection of agents for several players at one device. The input manager knows which
 * controllers have joined, and select holds the choice of each seat; the index of a seat means the
 * same player in both. Each update adds the newly joined, lets every seat steer itself and redraws
 * all of them. When all is ready, StartCoopGame copies the choices into the preset and starts the
 * run.
 */
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>
/// Several players at this device choose their agents. Each presses a button of his controller to join, and steers only his
/// own seat; once all are ready, the next confirmation starts the run.
/// </summary>
public sealed class UILobbyPanel : MenuPage, ISampled
{
    /// <summary>The press that joins is no choice yet.</summary>
    private const float JoinDelay = 0.3f;

    public UIElementPlayer[] seats;
    public GameObject startHint;

    /// <summary>
    /// For each seat, the unscaled time until which its buttons are ignored.
    /// </summary>
    private readonly double[] busyUntil = new double[GameLogic.GameManager.MAX_PLAYER_COUNT];
    private LocalSelectCharacter select = new();

    private static RewiredInputManager Seats => RewiredInputManager.Instance;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        // Has to come before the handler below is set, which is bound to this very object.
        // Otherwise a lost controller would be taken out of the former selection.
        select = new LocalSelectCharacter();
        Seats.SetWorkMode(RewiredWorkMode.LocalMulti, false);
        Seats.fnOnControllerDisconnected = select.RemovePlayer;
        UpdateMembers();
    }

    /// <summary>The back key takes players from their seats first.</summary>
    public override bool Leave()
    {
        // The handler and the work mode are given back only once all seats are empty.
        if (select.Players.Count > 0)
        {
            return false;
        }

        Seats.fnOnControllerDisconnected = null;
        Seats.SetWorkMode(RewiredWorkMode.Single, false);
        return true;
    }

    public void ShowSample()
    {
        PlayerSaveData.Current.unlockHeroIndex = [0, 1, 2];
        select.AddPlayer();
        select.AddPlayer();
        select.ReadyToGame(0);
        UpdateMembers();
    }

    protected override void Update()
    {
        if (!window.isVisible || Seats.GetWorkMode() != RewiredWorkMode.LocalMulti)
        {
            return;
        }

        // Catches up with the input manager. The count before adding is the index of the new seat:
        // with one player seated, the second gets busyUntil[1]. Joining at 10.0 seconds, he is
        // heard after 10.3.
        while (select.Players.Count < Seats.GetPlayerCount())
        {
            busyUntil[select.Players.Count] = GameTime.UnscaledNow + JoinDelay;
            select.AddPlayer();
        }

        // Runs backwards because Steer may remove a seat, which must not shift those still to be
        // read.
        for (var seat = select.Players.Count - 1; seat >= 0; seat--)
        {
            if (GameTime.UnscaledNow > busyUntil[seat])
            {
                Steer(seat, Seats.GetRewired(seat));
            }
        }

        UpdateMembers();
    }

    private void Steer(int seat, InputPlayer player)
    {
        if (player.GetButtonDown("UIHorizontal") || player.GetNegativeButtonDown("UIHorizontal"))
        {
            // Either direction arrives here; the sign of the axis tells which, and gives one step
            // for each press.
            select.StepHero(seat, player.GetAxis("UIHorizontal") > 0 ? 1 : -1);
        }
        else if (player.GetButtonDown("UISubmit") && select.CanStart)
        {
            // Tested before the plain confirmation, which would otherwise change the seat's
            // readiness instead of starting.
            StartCoopGame();
        }
        else if (player.GetButtonDown("UISubmit") || (select.Players[seat].ready && player.GetButtonDown("UICancel")))
        {
            // Cancel on a ready seat comes here too, so a player gives up his readiness first and
            // leaves his seat only with the next press.
            select.ReadyToGame(seat);
        }
        else if (player.GetButtonDown("UICancel"))
        {
            // Both sides must drop the seat. If the input manager kept it, the next update would
            // count one player too many and add him again.
            select.RemovePlayer(seat);
            Seats.RemoveController(seat, false);
        }
    }

    private void UpdateMembers()
    {
        for (var i = 0; i < seats.Length; i++)
        {
            if (i < select.Players.Count)
            {
                seats[i].UpdatePlaySimpleData(select.Players[i], i);
            }
            else
            {
                seats[i].HideElement();
            }
        }

        startHint.SetActive(select.CanStart);
    }

    /// <summary>From now on a lost gamepad keeps its seat for the next one.</summary>
    private void StartCoopGame()
    {
        Seats.fnOnControllerDisconnected = null;
        Seats.EnableUpdateJoinToStart = false;
        var preset = GameManager.Instance.GameStartPresetDataInstance;
        // Copied in the order of the seats, so the first index belongs to the first player.
        preset.LocalHeroIndexs = [.. select.Players.Select(static player => player.charactorIndex)];
        preset.PresetChapter = ChapterDataManager.Instance.GetCurrentChapter();
        UIMainMenu.StartRun();
    }
}
