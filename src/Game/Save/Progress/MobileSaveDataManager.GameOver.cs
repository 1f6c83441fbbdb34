/*
 * Reports a finished run to the server and books what the answer brings. GameOver sends the
 * report, and OnBattleEnd first stores the gains through Take, then goes one of three ways: a
 * guide after a defeat, the endless result, or the usual rewards. BattleEndCalculateFinish tells
 * the session that the result is ready; with a guide it is set only when the guide's last request
 * is answered. LoseBattle shares Take but shows nothing. An answer with an Errno other than 0
 * books nothing.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Common;
using GameLogic;
using purchase;

namespace Brindlex;

// The end of a run: what happened goes to the server, what it is worth comes back.
public sealed partial class MobileSaveDataManager
{
    /// <summary>Set by the tutorials.</summary>
    public static IDeathGuides DeathGuides { get; set; } = TutorialConfigData.Instance;

    public override void GameOver(GameLogic.GameManager manager, bool passed)
    {
        // Tutorial runs are not reported.
        if (manager.gameMode == GameLogic.GameManager.GameMode.Tutorial)
        {
            return;
        }

        // Read before the request, because the answer comes later and has to be judged by the mode
        // in which this run was played.
        var mode = manager.gameMode;
        var request = RunReport.Of(manager, Save, passed);
        Log.Info("BattleEndStatsAsync:" + SaveText.Write(request));
        service.BattleEndStatsAsync(request, (head, reply) =>
        {
            Log.Info($"BattleEndStatsAsync header.Errno:{head.Errno} replay {reply?.GetType().FullName}");
            if (head.Errno != 0)
            {
                ShowNoRewards();
                return;
            }

            // Reached only after an answer without error, so a failed report leaves the former
            // BattleID in place.
            if (ServerSession.ServersKeep)
            {
                PaidRun.BattleID = request.battleID;
            }

            OnBattleEnd(mode, passed, reply);
        });
    }

    /// <summary>He may be in another run by now: its end is asked for as well, whether this one is answered or not, and tells only of that run.</summary>
    public override void LoseBattle(Action paid) => service.BattleEndStatsAsync(
        RunReport.OfLost(NetConnectorManager.Instance.NetConnectorBattle),
        (head, reply) =>
        {
            // On an error nothing is booked, and paid is not called.
            if (head.Errno == 0)
            {
                Take(reply);
                paid?.Invoke();
            }
        },
        keepOneInstance: false);

    private void OnBattleEnd(GameLogic.GameManager.GameMode mode, bool passed, CallbackBattleEndStats reply)
    {
        var session = GameManager.Instance;
        // Cleared before Take, which writes all data out at its end.
        Save.FoundCassettes = 0;
        Take(reply);
        session.BattleEndCassetteAward = reply.awardCassette;
        // A guide left from an earlier run must not be taken for one of this run.
        session.DeathGuide = null;
        var isEndless = ChapterDataManager.Instance.GetBattleType(reply.enteredChapter) == BattleType.Endless;
        // Guides are for lost runs of a single player outside the endless chapters, and only while
        // no other tutorial waits. HasDeathGuideToDo is asked last, when all of that holds.
        if (!passed && !isEndless && mode == GameLogic.GameManager.GameMode.SinglePlayer
            && DeathGuides is { OtherTutorialInTrigger: false } guides && guides.HasDeathGuideToDo(out var deathType, out var saveType))
        {
            Log.Info($"玩家触发了死亡引导保存标记{saveType}");
            session.DeathGuide = deathType;
            StartDeathGuide(new TutorialFinishStep { mainStep = (int)saveType, subStep = 1 }, reply);
            // Leaves before the finish mark below; StartDeathGuide sets it and shows the rewards
            // later.
            return;
        }

        session.BattleEndCalculateFinish = true;
        LogRewards(reply, reply.scoreAwardItems);
        if (isEndless)
        {
            if (passed)
            {
                // Shorter is better, and 0 means that there was no time before: 0 and 300 give
                // 300, while 280 and 300 give 280.
                var bestTime = reply.lastBestTime == 0 ? reply.roundTime : Math.Min(reply.lastBestTime, reply.roundTime);
                Save.SaveEndlessChapterLevelData(
                    ChapterDataManager.Instance.GetChapterOffset(reply.enteredChapter) - 1, new() { bestTime = bestTime, gainAwardMask = reply.currEndlessGainAwardMask });
            }

            // Shown after a defeat as well; only the best time above needs a win.
            InGameUIManager.instance?.SetGameOverInfoEndLess(
                passed, reply.endlessStar, reply.roundTime, reply.lastBestTime, reply.lastEndlessGainAwardMask, reply.currEndlessGainAwardMask, reply.enteredChapter);
        }
        else
        {
            ShowRewards(reply, reply.scoreAwardItems);
        }
    }

    /// <summary>What a run has brought is the player's.</summary>
    private static void Take(CallbackBattleEndStats reply)
    {
        Save.SaveNewUnlockInfo(reply.newUnlockInfo);
        Save.missionFailedTimes = reply.missionFailedTimes;
        Save.SaveAllItemValue(reply.items);

        // What lay in the rooms is counted already.
        var stats = Save.statData;
        // Each of the three may be null and then counts as nothing.
        Dictionary<int, int>[] gains = [reply.scoreAwardItems, reply.battleFixedReward, reply.firstClearanceItems];
        var cassettes = gains.Sum(static items => items?.GetValueOrDefault(GameConfig.Item_Material_Cassette_ID) ?? 0);
        // With 70 cassettes in the reply and 30 counted during the run, 40 are added. If more was
        // counted than the reply holds, Math.Max keeps the total from falling.
        stats.stat_PickCassette.intValue += Math.Max(0, cassettes - stats.stat_OneGameGetCassette.intValue);
        SaveManager.SaveAllData(Save, true);
    }

    /// <summary>The guide's gift comes with the run's rewards, so they wait for it.</summary>
    private void StartDeathGuide(TutorialFinishStep step, CallbackBattleEndStats end) => StartTutorialStep(
        step,
        gift => service.FinishTutorialStepAsync(new PlayerRequestFinishTutorialStep { finishStep = step }, (head, _) =>
        {
            // Set before the error is looked at, so that the wait for the result ends either way.
            GameManager.Instance.BattleEndCalculateFinish = true;
            if (head.Errno != 0)
            {
                ShowNoRewards();
                return;
            }

            // A copy, so that adding the gift leaves the reply as it came.
            var rewards = new Dictionary<int, int>(end.scoreAwardItems ?? []);
            if (gift?.getItems is { Count: > 0 } given)
            {
                Log.Info("死亡引导教程发了" + given.GetDictString());
            }

            foreach (var (item, count) in gift?.getItems ?? [])
            {
                // The same item from both sources adds up: 30 from the run and 20 from the guide
                // are shown as 50.
                rewards[item] = rewards.GetValueOrDefault(item) + count;
            }

            LogRewards(end, rewards);
            ShowRewards(end, rewards);
            if (gift != null)
            {
                // Only the gift is booked here, since Take has already stored the run's own gains.
                Save.SaveGetItems(gift, false, true);
            }
        }),
        ShowNoRewards);

    private static void LogRewards(CallbackBattleEndStats reply, Dictionary<int, int> scoreAwards) => Log.Info(
        $"SetGameOverInfo: firstClearanceItems {reply.firstClearanceItems.GetDictString()} scoreAwardItems {scoreAwards.GetDictString()} watchADReward {reply.watchADReward} watchADRewardRate {reply.watchADRewardRate}");

    /// <summary>
    /// The score awards come apart from the reply because a guide's gift may have been added to
    /// them. Without an InGameUIManager nothing is shown.
    /// </summary>
    private static void ShowRewards(CallbackBattleEndStats reply, Dictionary<int, int> scoreAwards) => InGameUIManager.instance?.SetGameOverInfo(
        reply.firstClearanceItems, scoreAwards, reply.battleFixedReward, reply.watchADReward, reply.watchADRewardRate, reply.isHigherAdRewardRate);

    /// <summary>
    /// Opens the same screen with no items, no reward for watching and a rate of 1.
    /// </summary>
    private static void ShowNoRewards() => InGameUIManager.instance?.SetGameOverInfo(null, null, null, false, 1, false);
}
