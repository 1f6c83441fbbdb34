/*
 * Settles a finished run and the advert bonuses that may follow it. End finds the open battle,
 * limits the reported numbers, closes the battle, counts failures and tasks, and then hands over
 * to TowerRules or to Reward. Reward rolls the awards by score, adds first clearance and found
 * items, moves progress on and lets OfferAdvert store what an advert would bring. That offer lives
 * on the account in AdvertBonus and RunCassettes, which the two advert requests later read and set
 * to zero. The order matters, because the later steps trust numbers that were limited earlier.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>A run ends: what it brings, and how far the player has come by it.</summary>
public static class BattleEndRules
{
    private const int grades = 5;

    /// <summary>Account experience for a run with the full score.</summary>
    private const int fullExp = 40;

    /// <summary>In the rooms of a run lie fifty or so.</summary>
    private const int mostCassettes = 2000;

    /// <summary>
    /// The settings are a single row with the id 1, looked up anew on every access.
    /// </summary>
    private static Brindlex.Table.BattleEndStatConfig Config => BattleEndStatConfigManager.Instance.GetItem(1);

    private static ADRewardByBattle Adverts => ADRewardByBattleManager.Instance.GetItem(1);

    private static AdRewardRoundBonus RoundBonus => AdRewardRoundBonusManager.Instance.GetItem(1);

    public static void Register(RequestTable table)
    {
        table.NewDay += static account =>
        {
            account.AdvertBonusesToday = 0;
            // Null makes TakeRoundBonus create a fresh count, which then also takes up the current
            // MaxCount.
            account.Info.adRoundBonusCount = null;
        };
        table.On<PlayerRequestAdRoundBonus, CallbackAdRoundBonus>(TakeRoundBonus);
        table.On<PlayerRequestBattleEndStats, CallbackBattleEndStats>(End);
        table.On<PlayerRequestADGainClearanceReward, CallbackADGainClearanceReward>(TakeAdvertBonus);
    }

    private static CallbackBattleEndStats End(Account account, PlayerRequestBattleEndStats run)
    {
        // Every run is paid for once and rewarded once. Lessons cost nothing, and games do not tell their ends.
        if (account.FindBattle(run.battleID) is not { } battle || Catalogue.IsTutorial(battle.Chapter))
        {
            throw new RefusedException(E_Code.E_PlayerRequestFail, $"battle {run.battleID} is not running");
        }

        // This must come before anything reads the run, because it corrects the request in place
        // and the tasks, score and rewards below use the same object.
        LimitToChapter(run, battle.Chapter);
        // Once the battle is gone from the list, a second report with the same id finds nothing
        // and is refused above.
        account.Battles.Remove(battle);
        var info = account.Info;
        info.playCount++;
        info.missionFailedTimes += run.passed ? 0 : 1;
        GiftRules.OnRunEnded(account, run.passed);
        CountTasks(account, run, battle);

        var reply = new CallbackBattleEndStats { enteredChapter = battle.Chapter, roundTime = run.roundTime };
        if (Catalogue.IsTower(battle.Chapter))
        {
            TowerRules.End(account, battle.Chapter, run, reply);
        }
        else
        {
            Reward(account, battle, run, reply);
        }

        (reply.chapter, reply.episode) = (info.chapter, info.episode);
        reply.missionFailedTimes = info.missionFailedTimes;
        reply.newUnlockInfo = info.newUnlockInfo;
        reply.items = account.Bag();
        return reply;
    }

    private static void Reward(Account account, Battle battle, PlayerRequestBattleEndStats run, CallbackBattleEndStats reply)
    {
        var score = run.CalScore();
        // The score is cut into steps of twenty: 79 gives 79 * 5 / 100 = 3, the fourth grade. A
        // score of 100 would give 5, so it is held at 4.
        var grade = AwardType.AwardTypeScore1 + Math.Min(score * grades / 100, grades - 1);
        var items = reply.scoreAwardItems = [];
        items.Increase(Account.Cassette, CassettesOf(run, battle.Players));
        // The whole part of the share is rolled for certain and the rest by chance. With a ratio
        // of 0.5 the share is 1.5, so there is one sure roll and then an even chance of a second;
        // with a ratio of 0 there is exactly one.
        for (var share = 1 + DifficultyRatio(run); share > 0; share--)
        {
            // A harder run is paid in everything, not in cassettes alone.
            if (share >= 1 || account.Random.NextDouble() < share)
            {
                account.Roll(ClearanceRewardManager.Instance.GetItem(battle.Chapter, grade)?.AwardID, items);
            }
        }

        // Read only after the rolls, so that cassettes from the award tables are counted along
        // with the wage.
        reply.awardCassette = items.GetValueOrDefault(Account.Cassette);

        // This has to be asked before Reach is called below with the next chapter. Leaving
        // firstClearanceItems null otherwise is also what tells OfferAdvert that this was no first
        // clearance.
        if (run.passed && battle.Chapter == account.Info.chapter)
        {
            reply.firstClearanceItems = [];
            account.Roll(ClearanceRewardManager.Instance.GetItem(battle.Chapter, AwardType.AwardTypeFirst)?.AwardID, reply.firstClearanceItems);
        }

        reply.battleFixedReward = FoundIn(battle.Fixed, run.passed);
        account.Give(reply.scoreAwardItems);
        account.Give(reply.firstClearanceItems ?? []);
        account.Give(reply.battleFixedReward);
        OfferAdvert(account, score, reply);

        // A player may join others in a chapter beyond his own, and such a run leaves his progress
        // alone. Otherwise a pass reports the next chapter with episode 0, and a failure on
        // episode 3 reports the same chapter with episode 2.
        if (battle.Chapter <= account.Info.chapter)
        {
            account.Reach(run.passed ? battle.Chapter + 1 : battle.Chapter, run.passed ? 0 : run.episode - 1);
        }

        if (run.passed)
        {
            account.Info.maxPassedDifficult = Math.Max(account.Info.maxPassedDifficult, run.gameDifficulty);
        }

        // Multiplying first keeps the integer division from losing the score: 40 * 75 / 100 is 30.
        account.AddExp(fullExp * score / 100);
    }

    /// <summary>Nobody does more than there is to do, whatever his game says.</summary>
    private static void LimitToChapter(PlayerRequestBattleEndStats run, int chapter)
    {
        var config = Config;
        var (monsters, bosses) = run.usedBonfire
            ? (config.MaxKillMonsterPerLevelWithBonfire, config.MaxKillBossPerLevelWithBonfire)
            : (config.MaxKillMonsterPerLevelNoBonfire, config.MaxKillBossPerLevelNoBonfire);
        // The episode is limited first, since most limits below are multiples of it. With 20
        // monsters to a floor, a run that ended on episode 3 can count 60 at most. It is at least
        // 1, so no limit is multiplied by zero floors.
        var floors = run.episode = Math.Clamp(run.episode, 1, Math.Min(config.MaxLevel, Catalogue.LastEpisode(chapter)));
        run.killMonsterNumber = Math.Clamp(run.killMonsterNumber, 0, floors * monsters);
        run.killBossNumber = Math.Clamp(run.killBossNumber, 0, floors * bosses);
        run.finishRiftNum = Math.Clamp(run.finishRiftNum, 0, floors * config.MaxRiftNumPerLevel);
        run.questionRoomNum = Math.Clamp(run.questionRoomNum, 0, floors * config.MaxQuestionRoomNumPerLevel);
        run.pickCoinNum = Math.Clamp(run.pickCoinNum, 0, config.MaxPickCoin);
        run.pickCassetteNumber = Math.Clamp(run.pickCassetteNumber, 0, mostCassettes);
    }

    /// <summary>What was picked up, and a wage for the work.</summary>
    private static int CassettesOf(PlayerRequestBattleEndStats run, int players)
    {
        var config = Config;
        // The guaranteed part shrinks with each episode reached, so the sum can fall below zero
        // for a long run with little done in it.
        var score = (run.killMonsterNumber * config.KillMonsterRatio)
            + (run.killBossNumber * config.KillBossRatio)
            + (run.finishRiftNum * config.RiftRatio)
            + (run.questionRoomNum * config.QuestionRoomRatio)
            + (run.pickCoinNum * config.PickCoinRatio)
            + config.GuaranteeScore - (run.episode * config.GuaranteeScoreCutPerLevel);
        // The ratios are added to each other, not multiplied: 0.2, 0.1 and 0.3 make a factor of
        // 1.6.
        var bonus = 1
            + DifficultyRatio(run)
            + (players switch { < 2 => config.PlayerNum1Ratio, 2 => config.PlayerNum2Ratio, 3 => config.PlayerNum3Ratio, _ => config.PlayerNum4Ratio })
            + (run.passed ? config.PassedRatio : 0);
        // Picked up cassettes stay outside the factor. The wage loses its fraction and is never
        // negative, so it cannot eat into what was picked up.
        return run.pickCassetteNumber + Math.Max(0, (int)(score * bonus));
    }

    /// <summary>
    /// The ratio works twice, in the wage of CassettesOf and in the number of award rolls in
    /// Reward. A difficulty that matches neither named case gets the last ratio.
    /// </summary>
    private static float DifficultyRatio(PlayerRequestBattleEndStats run) => (GameDifficulty)run.gameDifficulty switch
    {
        GameDifficulty.DifficultyNormal => Config.DifficultyHardRatio,
        GameDifficulty.DifficultyHard => Config.DifficultyOCRatio,
        _ => Config.DifficultyNormalRatio,
    };

    /// <summary>Rifts that were closed, gifts that were chosen, and the boss's hoard.</summary>
    private static Dictionary<int, int> FoundIn(BattleFixedReward reward, bool passed)
    {
        var found = new Dictionary<int, int>();
        // Rooms start with a selectIndex of -1, so those never decided are skipped. A battle
        // without a prepared reward is null here and yields an empty result.
        foreach (var rift in reward?.rifts?.FindAll(static rift => rift.selectIndex >= 0) ?? [])
        {
            rift.drops.ForEach(drop => found.Increase(drop.ID, drop.Num));
        }

        foreach (var gift in reward?.chooseAwards?.FindAll(static gift => gift.selectIndex >= 0) ?? [])
        {
            // Only the chosen drop counts, unlike a rift, which gives all its drops.
            // BattleStartRules.Decide keeps the index within the list.
            found.Increase(gift.drops[gift.selectIndex].ID, gift.drops[gift.selectIndex].Num);
        }

        if (passed)
        {
            reward?.bossDrop?.ForEach(drop => found.Increase(drop.ID, drop.Num));
        }

        return found;
    }

    private static void CountTasks(Account account, PlayerRequestBattleEndStats run, Battle battle)
    {
        var together = battle.Players > 1;
        account.Count(TaskIdentify.ChallengeEndlessTower, Catalogue.IsTower(battle.Chapter) ? 1 : 0);
        account.Count(TaskIdentify.CompleteSingleGame);
        account.Count(TaskIdentify.CompleteOnlineGame, together ? 1 : 0);
        // The number is the limited one, because End calls LimitToChapter first.
        if (run.killBossNumber > 0)
        {
            account.Count(TaskIdentify.ChallengeBOSS, run.killBossNumber);
            if (together)
            {
                account.Count(TaskIdentify.DefeatBOSSInOnlineGame, run.killBossNumber);
            }
        }
    }

    /// <summary>The first few adverts of a day offer more.</summary>
    private static void OfferAdvert(Account account, int score, CallbackBattleEndStats reply)
    {
        var config = Adverts;
        var chance = reply.firstClearanceItems != null ? config.ADAppearFirstClearanceProbability : config.ADAppearProbability;
        // Bonuses taken today are counted here, not offers made, so an offer the player passes
        // over does not use up the higher rate.
        reply.isHigherAdRewardRate = account.AdvertBonusesToday < config.AdHigherRewardLimit;
        // The table holds percentages: a rate of 200 becomes 2, and 150 cassettes then make an
        // offer of 300.
        reply.watchADRewardRate = (reply.isHigherAdRewardRate ? config.HigherAdRewardRate : config.ADRewardRate) / 100;
        // Next(100) gives 0 to 99, so a chance of 30 hits on 30 of 100 values, and a chance of 100
        // on all of them.
        reply.watchADReward = score >= config.ADAppearScoreThreshold && account.Random.Next(100) < chance;
        // Kept for TakeRoundBonus, and set whether or not an advert is offered here. Cassettes
        // found in rooms are not part of it.
        account.RunCassettes = reply.awardCassette;

        // The player sees one sum of what the score brought and what he found.
        var cassettes = reply.awardCassette + reply.battleFixedReward.GetValueOrDefault(Account.Cassette);
        // Written even when nothing is offered, so that an unused bonus from an earlier run does
        // not stay open.
        account.AdvertBonus = reply.watchADReward ? cassettes * reply.watchADRewardRate : 0;
    }

    /// <summary>An advert raises what the last run brought, once. The player names no more than that.</summary>
    private static CallbackAdRoundBonus TakeRoundBonus(Account account, PlayerRequestAdRoundBonus request)
    {
        var count = account.Info.adRoundBonusCount ??= new AdRewardCount { maxCount = RoundBonus.MaxCount };
        // The run itself has already been paid, so only the part above 1 is added: 200 cassettes
        // at a ratio of 1.5 bring 100 more.
        var bonus = (int)(Math.Min(request.cassette, account.RunCassettes) * (RoundBonus.Ratio - 1));
        if (bonus <= 0 || count.nowCount >= count.maxCount)
        {
            throw new RefusedException(E_Code.E_PlayerRequestAdAwardReachMaxCount, "no run to reward");
        }

        // With nothing left to raise, a repeated request computes a bonus of 0 and is refused
        // above.
        account.RunCassettes = 0;
        count.nowCount++;
        account.Give(Account.Cassette, bonus);
        account.Count(TaskIdentify.WatchAd);
        return new CallbackAdRoundBonus { nowAdCount = count.nowCount, finalCassetteAward = request.cassette + bonus, leftCassette = account.Info.cassette };
    }

    private static CallbackADGainClearanceReward TakeAdvertBonus(Account account, PlayerRequestADGainClearanceReward request)
    {
        var bonus = account.AdvertBonus;
        if (bonus == 0)
        {
            throw new RefusedException(E_Code.E_PlayerRequestAdAwardReachMaxCount, "no run to reward");
        }

        // Zero stands for no offer, so clearing it makes the bonus claimable only once.
        account.AdvertBonus = 0;
        account.AdvertBonusesToday++;
        account.Count(TaskIdentify.WatchAd);
        return new CallbackADGainClearanceReward { awardItems = account.Give([new(Account.Cassette, bonus)]) };
    }
}
