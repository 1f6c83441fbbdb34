using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Takes a player who does nothing out of a battle with others.</summary>
public sealed class OperationHeartbeat
{
    /// <summary>No key of the texts: it is shown as it stands.</summary>
    private const string idleText = "因挂机而断开连接";

    private double lastCheckTime;
    private bool check;

    public static OperationHeartbeat Instance { get; } = new();

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    public void StartCheck() => (check, lastCheckTime) = (true, GameTime.UnscaledNow);

    public void StopCheck() => check = false;

    /// <summary>The player has done something.</summary>
    public void UpdateCheck() => lastCheckTime = GameTime.UnscaledNow;

    /// <summary>Once per rendered frame.</summary>
    public void ManualUpdate()
    {
        // Who waits for the host's choice has nothing to do.
        if (InGameUIManager.instance?.IsShowing<UI.UIChooseRoom>() == true && Game.GetLocalPlayer() is { } waiting && !Game.IsHostPlayer(waiting))
        {
            UpdateCheck();
        }

        if (!check || BattleData.Instance.battleMode != BattleMode.E_ONLINE || !Game.IsStartBattle || Game.IsChaseFrame || Game.IsInGameOver
            || !BattleNet.Instance.IsConnected || Game.GetLocalPlayer() == null
            || GameTime.UnscaledNow - lastCheckTime <= Config.NoOperationDisconnectTime)
        {
            return;
        }

        Log.Info("OperationHeartbeat Disconnect");
        BattleNet.Instance.Disconnect();
        NetConnectorManager.Instance.NetConnectorBattle.OnDisconnect(true);
        UIManager.Instance.disconnectPanel.SetText(idleText);
    }
}
