using System.Collections.Generic;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A battle at one device stands still while anyone asks for it.</summary>
public sealed partial class GameManager
{
    private readonly Dictionary<int, bool> pauseMarks = [];

    public bool bPauseGame { get; private set; }

    /// <param name="mark">Who asks; the game goes on when all have let go.</param>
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
        FmodPlayer.PauseBattleSound(paused);
    }

    /// <summary>Whoever asked for a pause is gone.</summary>
    public void ClearPause()
    {
        pauseMarks.Clear();
        bPauseGame = false;
        HitStop.Forget();
        GameTime.Scale = 1;
        FmodPlayer.PauseBattleSound(false);
        FmodPlayer.StopAllBattleSound();
    }
}
