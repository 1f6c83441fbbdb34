using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// Out of a battle, whatever comes next.
public sealed partial class GameManager
{
    /// <summary>Frames that a beaten foe may take until he is gone.</summary>
    private const uint LongestFall = 10 * Config.FrameRate;

    /// <summary>Whoever leaves while the last foe still falls has won all the same: the battle goes on unseen until that is written down. One with others does so by itself.</summary>
    private void FinishVictory()
    {
        for (var frames = LongestFall; frames > 0 && Logic is { IsRunWon: true, IsInGameOver: false, IsOnline: false }; frames--)
        {
            LogicMain.Update(Config.FrameIntervalSingle);
        }
    }

    /// <summary>Ends the battle and takes its pictures away.</summary>
    /// <param name="closeLoading">Nothing else follows behind the loading screen.</param>
    public void ReturnToMainMenu(bool closeLoading)
    {
        Log.Info($"ReturnToMainMenu changeScene {false}  closeLoading {closeLoading} forceReturn {false}");
        Logic.gameMode = GameLogic.GameManager.GameMode.MainMenu;
        var ui = UIManager.Instance;
        if (closeLoading)
        {
            ui.CloseAll();
            ui.ShowNormalLoading(false, null);
        }

        // The displays leave while their units are still there to part from.
        DungeonUnitDisplayManager.Instance.DeInit();
        VoteManager.Instance.DeInit();
        DeInit();
        ui.DoBattleUIEnd(true);
        BrindlexTouchManager.Instance?.Hide();
        ResourceCacheManager.Instance.ClearAll();
        TextureManager.Instance.DeInit();
        Shards.Clear();
        LeaveConnections();
        OperationHeartbeat.Instance.StopCheck();
        LogicMain.EndBattle();

        // A saved run may have been left before its floor began.
        statistics.Continue(null);
        restsAtStart = false;
        Chapter1FreeAddChipCount = 0;
        ResetData();

        // A frame later, when the displays are gone.
        Timers.inst.Add(0, 1, GiveBackMemory);
    }

    /// <summary>With the battle all losses are forgotten; that of the account's connection still has to be made good.</summary>
    private void LeaveConnections()
    {
        var connections = NetConnectorManager.Instance;
        var isAccountLost = connections.IsLogicDisconnected && ServiceNetworkManager.Instance.HasAccount;
        OnlineBattle.Instance.Leave();
        if (UIManager.Instance.disconnectPanel is { IsAskingForBattle: false, TellsEnd: false })
        {
            ForgetLoss();
        }

        if (isAccountLost)
        {
            connections.NetConnectorLogic.OnDisconnect();
        }
    }

    /// <summary>Forgets the players and rooms of a floor.</summary>
    public void ResetData()
    {
        playerDisplays.Clear();
        localPlayer = null;
        isSendPrePlayerData = playerDisplayReady = false;
        ClearPause();
        ClearResults();
        ClearRooms();
        StringPool.Clear();
    }
}
