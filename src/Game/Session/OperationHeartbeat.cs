using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Takes a player who does nothing out of a battle with others, so that they need not wait for him.</summary>
public sealed class OperationHeartbeat
{
    /// <summary>Seconds before the end at which he is asked.</summary>
    private const double warning = 10;

    private double lastCheckTime;
    private long lastActivity;
    private bool check;
    private bool isWarned;

    public static OperationHeartbeat Instance { get; } = new();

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
            || !BattleNet.Instance.IsConnected || Game.GetLocalPlayer() is not { } player)
        {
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
            Log.Info("OperationHeartbeat Disconnect");
            ReconnectHelp.Instance.Reason = Texts.Get("Battle_Idle");
            BattleNet.Instance.Disconnect();
            NetConnectorManager.Instance.NetConnectorBattle.OnDisconnect(true);
        }
        else if (left < warning && !isWarned)
        {
            isWarned = true;
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Battle_StillThere"));
        }
    }

    /// <summary>On a floor that still loads, here or for a friend, there is nothing to do. The fallen wait for help, and between two fights the host leads the way. To the next floor everybody has to come.</summary>
    private static bool HasToAct(Player player) =>
        Game.IsGameLoaded && player.IsAlive && Game.GetCountdownGameOverSecond() < 0
        && (Game.IsHostPlayer(player) || !LogicVoteManager.Instance.Polling || player.Scene?.scenePortal is BossTrigger);
}
