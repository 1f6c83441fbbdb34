/*
 * Reports to the battle that loading is done and then sets the scene state that fits the game
 * mode. OnUpdate calls ReportLoadDone, which waits for the pre-battle data and starts
 * SendLoadDone; that routine holds the report back until the queue of units to create is empty and
 * the frame has ended.
 */
using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex;

// Without this report no battle leaves its loading screen.
public sealed partial class PlayerDisplay
{
    private const int LoadDone = 100;

    private static void UpdateSceneState() => SceneChangeManager.Instance.ChangeSceneState(Game.gameMode switch
    {
        GameLogic.GameManager.GameMode.Tutorial => SceneState.InTutorial,
        GameLogic.GameManager.GameMode.Hall => SceneState.InHallScene,
        _ => SceneState.InGameScene,
    });

    /// <summary>Once a floor, by whichever player's display comes first.</summary>
    private void ReportLoadDone()
    {
        var session = GameManager.Instance;
        if (!session.isSendPrePlayerData && Game.IsAllPreDataReady())
        {
            // Set before the routine starts: it runs over several frames, and the next update
            // would start another.
            session.isSendPrePlayerData = true;
            StartRoutine(SendLoadDone());
        }

        session.playerDisplayReady = true;
    }

    private static IEnumerator<Wait> SendLoadDone()
    {
        TimePointRecordManager.Instance.AddTimePoint("[UnloadUnusedAssetsBegin]");
        while (!DungeonUnitDisplayManager.Instance.IsCreateUnitQueueEmpty)
        {
            yield return Wait.NextFrame;
        }

        yield return Wait.EndOfFrame;
        TimePointRecordManager.Instance.AddTimePoint("[UnloadUnusedAssetsEnd]");
        for (var i = 0; i < BattleData.playCount; i++)
        {
            var player = Game.IsLocalMultiPlay ? i : (int)BattleData.Instance.CurrentPlayerIndex;
            // Player and progress share one number: player 1 sends 1 * 256 + 100 = 356.
            Services.BattleLink.Send(new CLoadGameProgress { progress = player * 256 + LoadDone }, i, true);
        }

        UpdateSceneState();
    }
}
