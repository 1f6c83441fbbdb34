using System;
using System.Collections.Generic;
using Brindlex.UI;
using GameLogic;

namespace Brindlex;

// The end of a run. What it brought comes from the server, before or after the window that shows it opens.
public sealed partial class InGameUIManager
{
    private const string GameOverWindow = "IG_GameOver";
    private const string BroadGameOverWindow = "Game_Over";
    private const string EndlessGameOverWindow = "IG_GameOverEndless";

    public void ShowGameOverPanel(int enteredChapter, BattleType battleTpye, bool show, GameOverType type, int exploredRoomCount, List<RouteNoteInfo> routeNoteInfos)
    {
        if (!show)
        {
            CloseByPath(GameOverWindow);
            return;
        }

        // With others the battle has gone on behind them. Nobody is asked any more whether he wants to leave it.
        Array.ForEach(breaks, CloseByPath);
        ClearView();
        if (battleTpye == BattleType.Endless)
        {
            // The time may run out while the player chooses, and the choice would lie above.
            CloseByPath(ChipChoicePath);
            ShowByPath<UIMobileGameOverEndless>(EndlessGameOverWindow, window =>
            {
                window.EnteredChapter = enteredChapter;
                window.RefreshUI(type);
            });
        }
        else if (GameBuild.IsKeyboard)
        {
            ShowByPath<UIGameOverPanel>(BroadGameOverWindow, null, window => window.SetType(type));
        }
        else
        {
            // A floor that is explored may have left out rooms, or had more of them than the way counts.
            var room = LogicSceneChangeManager.Instance.GetRoomNumber(Game.RoomFlow?.RoomIndex ?? 0);
            ShowByPath<UIMobileGameOver>(GameOverWindow, window =>
            {
                window.ExploredRoomCount = Math.Clamp(exploredRoomCount, room - 1, room);
                window.RouteNoteInfos = routeNoteInfos;
                window.RefreshUI(type);
            });
        }

        if (type == GameOverType.GameOver)
        {
            FmodPlayer.PlayEventOneShot(Game.GetLocalPlayer().BodyPosition.ToVector(), GameConfig.Instance.commonAudio.missionFail);
        }
    }

    /// <summary>What the player gets for a run; counts by item id. All is empty when the server could not be asked.</summary>
    /// <param name="fixedReward">What was certain when the run began; it is shown with what the score brought.</param>
    public void SetGameOverInfo(
        Dictionary<int, int> firstClearanceItems, Dictionary<int, int> scoreAwardItems, Dictionary<int, int> fixedReward, bool watchADReward, int watchADRewardRate, bool isHigherAdRewardRate)
    {
        var awards = new Dictionary<int, int>(scoreAwardItems ?? []);
        foreach (var (item, count) in fixedReward ?? [])
        {
            awards[item] = awards.GetValueOrDefault(item) + count;
        }

        var isFirstVictory = firstClearanceItems is { Count: > 0 };
        var canGrow = Game.allPlayers.Count == 1 && PortraitUIMobileAgentDetailPanel.GetLevelUpRedDotNum(PlayerSaveData.Current.lastSelectIndex) > 0;

        // What a first victory has opened, a lesson, a level for the agent, or stamina for the next run.
        var isAwaited = isFirstVictory || canGrow || TutorialConfigData.Instance.HasHallLesson || (ServiceNetworkManager.Instance.HasAccount && !StaminaManager.Instance.StamaEnough);
        if (GameBuild.IsKeyboard)
        {
            foreach (var (item, count) in firstClearanceItems ?? [])
            {
                awards[item] = awards.GetValueOrDefault(item) + count;
            }

            var broad = CreateWindow<UIGameOverPanel>(BroadGameOverWindow);
            broad.SetAwards(awards);
            broad.MarkWay(isAwaited);
            return;
        }

        var window = CreateWindow<UIMobileGameOver>(GameOverWindow);
        window.FillItems(firstClearanceItems, awards, 1, true);
        window.agentUp.First = canGrow;
        window.MarkWay(isAwaited);
        window.WatchADRewardRate = watchADRewardRate;
        window.WatchADReward = watchADReward;
        window.IsHigherAdRewardRate = isHigherAdRewardRate;
    }

    /// <summary>How a run in the tower went; the masks tell which of its awards were and are taken.</summary>
    public void SetGameOverInfoEndLess(bool passed, int star, int roundTime, int lastBestTime, int oldGainAwardMask, int newGainAwardMask, int enteredChapter)
    {
        var window = CreateWindow<UIMobileGameOverEndless>(EndlessGameOverWindow);
        window.Star = star;
        window.RoundTime = roundTime;
        window.RefreshGameOverData(passed, oldGainAwardMask, newGainAwardMask, roundTime, lastBestTime, enteredChapter);
    }
}
