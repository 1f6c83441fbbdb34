using System.Collections.Generic;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Who asks for a pause. Two of the same number would end each other's.</summary>
public static class PauseMark
{
    public const int Menu = 2;
    public const int HeroInfo = 3;
    public const int Settings = 4;
    public const int Tickets = 5;
    public const int Relive = 6;
    public const int MiniMap = 7;
    public const int LostLine = 8;
    public const int FullDisk = 9;
    public const int FirstTime = 10;
    public const int Closing = 11;
}

/// <summary>A battle at one device stands still while anyone asks for it.</summary>
public sealed partial class GameManager
{
    private readonly Dictionary<int, bool> pauseMarks = [];

    public bool bPauseGame { get; private set; }

    /// <summary>The result of the run, or what leads to it, lies over the battle.</summary>
    public bool ShowsResult { get; set; }

    /// <param name="mark">One of <see cref="PauseMark"/>; the game goes on when all have let go.</param>
    public void PauseGame(bool pause, int mark = 0)
    {
        if (Logic.IsOnline)
        {
            return;
        }

        Log.Info($"PauseGame {pause} callMark {mark}");
        pauseMarks[mark] = pause;
        var paused = pauseMarks.ContainsValue(true);
        if (paused == bPauseGame)
        {
            return;
        }

        bPauseGame = paused;
        if (paused)
        {
            foreach (var display in playerDisplays.Values)
            {
                if (display.Entity.FSM.CurrentState is PlayerMoveState or PlayerGhostMoveState or PlayerIdleState or PlayerGhostIdleState)
                {
                    display.ResetPositionToEntity();
                }

                display.LetGo();
            }
        }

        GameTime.Scale = paused || HitStop.Holds ? 0 : 1;
    }

    /// <summary>Whoever asked for a pause is gone.</summary>
    public void ClearPause()
    {
        pauseMarks.Clear();
        bPauseGame = ShowsResult = false;
        HitStop.Forget();
        GameTime.Scale = 1;
        FmodPlayer.PauseBattleSound(false);
        FmodPlayer.StopAllBattleSound();
    }

    /// <summary>A battle is heard only where it is seen to go on: not behind its result, nor behind the word of a lost line.</summary>
    private void PauseSoundOfWhatRests() =>
        FmodPlayer.PauseBattleSound(bPauseGame || ShowsResult || UIManager.Instance.disconnectPanel.IsPanelActive());
}
