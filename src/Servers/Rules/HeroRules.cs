/*
 * Selects and unlocks agents and raises their levels and the account's super level. RaiseHero and
 * RaiseSuperLevel differ in whose level they take and in the cost table they pass on as a
 * function; Raise does the work for both. It turns items into experience, spends that on levels,
 * and lets GiveBack return what is left over at the top. Find guards requests that need an agent
 * the player already has.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>The agents: who goes out, who is there at all, and how strong they and the account have become.</summary>
public static class HeroRules
{
    public const int Heroes = 5;

    public static void Register(RequestTable table)
    {
        table.On<PlayerRequestChangeHero, CallbackChangeHero>(Change);
        table.On<PlayerRequestUnlockHero, Callback>(Unlock);
        table.On<PlayerRequestUpgradeHeroLevel, CallbackUpgradeHeroLevel>(RaiseHero);
        table.On<PlayerRequestUpgradeSuperLevel, CallbackUpgradeSuperLevel>(RaiseSuperLevel);
    }

    /// <summary>For who makes the game, at servers that trust him.</summary>
    public static void RegisterForDevelopers(RequestTable table) => table.OnCommand("everyAgent", static (account, _) =>
    {
        for (var hero = 0; hero < Heroes; hero++)
        {
            account.UnlockHero(hero);
        }
    });

    /// <summary>An agent of the player, or what lies beyond their levels, can still grow.</summary>
    public static bool CanRaise(Account account)
    {
        // The last row is taken for the highest level, so the table must stay sorted by level.
        var highest = HeroLevelManager.Instance.GetAllItem()[^1].Level;
        // Only room to grow is asked for here, not whether the player can pay. A missing super
        // level counts as 0.
        return account.Info.unlockHero.Values.Any(hero => hero.level is { level: > 0 and var level } && level < highest)
            || SuperLevelManager.Instance.GetItem((account.Info.superLevel?.level ?? 0) + 1) != null;
    }

    private static CallbackChangeHero Change(Account account, PlayerRequestChangeHero request)
    {
        // Called for its refusal alone: an agent who is locked or unknown must not become the
        // selected one.
        Find(account, request.hero);
        account.Info.lastSelectHero = request.hero;
        return new CallbackChangeHero();
    }

    /// <summary>What the player did in a run has won an agent over.</summary>
    private static Callback Unlock(Account account, PlayerRequestUnlockHero request)
    {
        // One open unlock that names the agent is enough. For a condition on chapter 3,
        // Info.chapter must be 4 or more, or Battles must hold a run of chapter 3 or later; other
        // kinds of condition pass.
        if (!Catalogue.Unlocks.Values.Any(unlock => !unlock.isLocked && unlock.unlockHeroIndex.Contains(request.hero) && MayBeMet(account, unlock.condition)))
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, $"agent {request.hero}");
        }

        account.UnlockHero(request.hero);
        return new Callback();
    }

    /// <summary>What the account shows of it; the rest is the run's word. A chapter is done shortly before its run is told of.</summary>
    private static bool MayBeMet(Account account, GameLogic.UnlockConditionData condition) => condition is not GameLogic.FinishChapterData { chapterIndex: var chapter }
        || account.Info.chapter > chapter || account.Battles.Exists(battle => battle.Chapter >= chapter);

    private static CallbackUpgradeHeroLevel RaiseHero(Account account, PlayerRequestUpgradeHeroLevel request)
    {
        // This is the account's own object, so what Raise changes in it is changed in the account.
        var level = Find(account, request.hero).level;
        var steps = HeroLevelManager.Instance.GetAllItem();
        var before = level.level;
        // A missing row becomes null, which is how Raise learns that there is no further level.
        Raise(account, level, request.useItem, next => steps.Find(row => row.Level == next) is { } row ? (row.CostExp, row.CostCassette) : null);
        // Levels gained are counted, not requests: it is 0 when the items brought experience but
        // no level.
        account.Count(TaskIdentify.UpgradeHeroLevel, level.level - before);
        account.Count(TaskIdentify.UpgradeHeroLevelOrSuperLevel, level.level - before);
        return new CallbackUpgradeHeroLevel { hero = request.hero, levelInfo = level, items = account.Bag() };
    }

    /// <summary>It goes on where an agent's levels end.</summary>
    private static CallbackUpgradeSuperLevel RaiseSuperLevel(Account account, PlayerRequestUpgradeSuperLevel request)
    {
        var highest = HeroLevelManager.Instance.GetAllItem()[^1].Level;
        // An agent without level data compares as false and so does not open the super level.
        if (!account.Info.unlockHero.Values.Any(hero => hero.level?.level >= highest))
        {
            throw new RefusedException(E_Code.E_PlayerReuqestFailAtleastOneHeroReachMaxLevel, $"no agent of level {highest}");
        }

        var level = account.Info.superLevel ??= new LevelInfo();
        var before = level.level;
        Raise(account, level, request.useItem, next => SuperLevelManager.Instance.GetItem(next) is { } row ? (row.CostExp, row.CostCassette) : null);
        account.Count(TaskIdentify.UpgradeSuperLevel, level.level - before);
        account.Count(TaskIdentify.UpgradeHeroLevelOrSuperLevel, level.level - before);
        return new CallbackUpgradeSuperLevel { superLevelInfo = level, items = account.Bag() };
    }

    /// <summary>Turns experience items into levels; each step costs cassettes too.</summary>
    private static void Raise(Account account, LevelInfo level, Dictionary<int, int> items, Func<int, (int Exp, int Cassettes)?> costOf)
    {
        // Refused before any item is paid, so that nothing is spent on a level that can't rise.
        if (costOf(level.level + 1) == null)
        {
            throw new RefusedException(E_Code.E_PlayerRequestReachMaxLevel, $"level {level.level}");
        }

        // Without items the loop is skipped, and experience from earlier requests may still be
        // enough for a level.
        foreach (var (item, count) in items ?? [])
        {
            if (!GameConfig.Item_Exp_List.Contains(item))
            {
                throw new RefusedException(E_Code.E_PlayerReuqestFailNotValidMaterial, $"item {item}");
            }

            account.Pay(item, count);
            // For these items TargetID is the experience that one of them is worth: three worth
            // 100 add 300.
            level.exp += count * ItemManager.Instance.GetItem(item).TargetID;
        }

        // The pattern does not match null, so the loop also ends at the last level. Level 4 with
        // 350 experience and steps of 100 and 200 becomes level 6 with 50 left.
        while (costOf(level.level + 1) is var (exp, cassettes) && level.exp >= exp)
        {
            account.Pay(Account.Cassette, cassettes);
            level.exp -= exp;
            level.level++;
        }

        // True only when this very call reached the top, since an earlier arrival was refused at
        // the start.
        if (costOf(level.level + 1) == null)
        {
            GiveBack(account, level);
        }
    }

    /// <summary>Beyond the last level experience is of no use, but the embers still are, to others.</summary>
    private static void GiveBack(Account account, LevelInfo level)
    {
        // The most valuable embers come first, so that the smaller ones are used just for the
        // remainder. With worths of 1000, 100 and 10, 1250 experience comes back as 1, 2 and 5.
        foreach (var ember in GameConfig.Item_Exp_List.Select(ItemManager.Instance.GetItem).OrderByDescending(static ember => ember.TargetID))
        {
            account.Give(ember.ID, level.exp / ember.TargetID);
            // What is too little for the smallest ember stays with the level.
            level.exp %= ember.TargetID;
        }
    }

    /// <summary>
    /// An entry may exist for an agent who is not unlocked yet; a missing level or level 0 counts
    /// as locked.
    /// </summary>
    internal static HeroInfo Find(Account account, int hero) =>
        account.Info.unlockHero.TryGetValue(hero, out var info) && info.level is { level: > 0 }
            ? info
            : throw new RefusedException(E_Code.E_PlayerRequestFailHeroLocked, $"agent {hero}");
}
