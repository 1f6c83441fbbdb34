using System;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Takes a player who does nothing out of a battle with others, so that they need not wait for him.</summary>
/// <param name="isConnected">There is a line to the battle.</param>
/// <param name="leave">Gives it up, and tells the player why.</param>
public sealed class OperationHeartbeat(Func<bool> isConnected, Action leave)
{
    /// <summary>Seconds before the end at which he is asked.</summary>
    private const double warning = 10;

    private double lastCheckTime;
    private long lastActivity;
    private bool check;
    private bool isWarned;

    public static OperationHeartbeat Instance { get; } = new(static () => BattleNet.Instance.IsConnected, Leave);

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    public void StartCheck()
    {
        check = true;
        UpdateCheck();
    }

    public void StopCheck() => check = false;

    /// <summary>The player has done something.</summary>
    public void UpdateCheck() => (lastCheckTime, isWarned) = (GameTime.UnscaledNow, false);

    /// <summary>Once per rendered frame.</summary>
    public void ManualUpdate()
    {
        if (lastActivity != InputMap.Activity)
        {
            lastActivity = InputMap.Activity;
            UpdateCheck();
        }

        if (!check || BattleData.Instance.battleMode != BattleMode.E_ONLINE || !Game.IsStartBattle || Game.IsChaseFrame || Game.IsInGameOver
            || !isConnected() || Game.GetLocalPlayer() is not { } player)
        {
            return;
        }

        if (IsAlone)
        {
            // Nobody waits for him, and when a friend comes back he has his whole time.
            UpdateCheck();
            return;
        }

        if (!HasToAct(player))
        {
            // The clock stands still: what he lets pass in several fights and choices adds up.
            lastCheckTime += GameTime.UnscaledDelta;
            return;
        }

        var left = Config.NoOperationDisconnectTime - (GameTime.UnscaledNow - lastCheckTime);
        if (left < 0)
        {
            leave();
        }
        else if (left < warning && !isWarned)
        {
            isWarned = true;
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Battle_StillThere"));
        }
    }

    private static void Leave()
    {
        Log.Info("OperationHeartbeat Disconnect");
        ReconnectHelp.Instance.Reason = Texts.Get("Battle_Idle");
        BattleNet.Instance.Disconnect();
        NetConnectorManager.Instance.NetConnectorBattle.OnDisconnect(true);
    }

    /// <summary>The others are away, or gone for good.</summary>
    private static bool IsAlone => !Array.Exists(Game.allPrePlayerData, static slot => !slot.isOffline && slot != Game.GetLocalPrePlayerData());

    /// <summary>On a floor that still loads, here or for a friend, there is nothing to do. To the next floor everybody has to come, and who stands upon the way out waits for the others, also for the fallen. Elsewhere these wait for help, and between two fights the host leads the way: also where he lies he is asked which.</summary>
    private static bool HasToAct(Player player) => Game.IsGameLoaded && Game.GetCountdownGameOverSecond() < 0
        && (IsAwaitedAtExit ? !BossTrigger.Current.HasUponIt(player)
            : player.IsAlive ? Game.IsHostPlayer(player) || !LogicVoteManager.Instance.Polling || player.Scene?.scenePortal is BossTrigger
            : Game.IsHostPlayer(player) && InGameUIManager.instance?.IsShowing<UIChooseRoom>() == true);

    /// <summary>Somebody who is still connected stands upon the open way out. Once all do, only choices hold them up, which have an end of their own.</summary>
    private static bool IsAwaitedAtExit => BossTrigger.Current is { CurrentState: BossTriggerState.ReadyToNextLevel or BossTriggerState.GotoNextLevel }
        && Game.allPlayers.Exists(static player => !Game.IsPlayerDisconnect(player.PlayerIndex) && BossTrigger.Current.HasUponIt(player));
}
