/*
 * Fills each new account with progress, agents, upgrades and items as soon as NewPlayer is raised.
 * Grow works in an order that counts: agents are unlocked before their levels are set, items are
 * given before they are worn, and the record of new unlocks is replaced at the end so that it
 * drops what the earlier steps put there. The local function Some picks a spread of items of one
 * type.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>For who looks at the hall: a new account that has come through all chapters, owns some of everything and wears the best of it.</summary>
public static class GrownPlayer
{
    private const int AccountLevel = 25;
    private const int AgentLevel = 14;
    private const int LevelBeyond = 3;
    private const int Relics = 24;
    private const int Mods = 20;

    public static void Register(RequestTable table) => table.NewPlayer += Grow;

    private static void Grow(Account account)
    {
        var last = ChapterCollectionManager.Instance.GetAllItem().Where(static row => Catalogue.IsCampaign(row.Chapter)).Max(static row => row.Chapter);
        // One past the highest campaign chapter, so that the last one counts as passed too.
        account.Reach(last + 1, 0);
        account.Info.maxPassedDifficult = (int)GameLogic.GameDifficulty.DifficultyHard;
        account.Info.savedUnluckNPC = true;
        account.Info.accountLevel = new AccountLevelInfo { level = AccountLevel, exp = AccountLevelManager.Instance.GetItem(AccountLevel).RequiredExp };
        for (var hero = 0; hero < HeroRules.Heroes; hero++)
        {
            account.UnlockHero(hero);
            // UnlockHero has to come first, since this line expects the agent's entry and its
            // level object to exist.
            account.Info.unlockHero[hero].level.level = AgentLevel;
        }

        // One of them has nothing left to learn.
        account.Info.unlockHero[0].level.level = HeroLevelManager.Instance.GetAllItem()[^1].Level;
        account.Info.superLevel = new LevelInfo { level = LevelBeyond };

        // Upgrades that are locked or have fewer than two levels are left out. One with five
        // levels is stored as 3.
        foreach (var (id, upgrade) in Catalogue.CommonUpgrades)
        {
            // The last level is still for sale.
            if (!upgrade.locked && upgrade.levelData is { Length: > 1 } levels)
            {
                (account.Info.commonUpgrade ??= [])[id] = levels.Length - 2;
            }
        }

        var items = ItemManager.Instance.GetAllItem();
        // One of each chosen item, while the materials in the next line come in sixties.
        account.Give(Some(ItemType.VA, Relics).Concat(Some(ItemType.ItemTypeMod, Mods)).Select(static item => KeyValuePair.Create(item.ID, 1)));
        account.Give(items.Where(static item => item.Type is ItemType.Common or ItemType.WeaponTrial or ItemType.ChipUpgrade or ItemType.WeaponUpgrade).Select(static item => KeyValuePair.Create(item.ID, 60)));
        account.Give(new Dictionary<int, int> { [Account.Cassette] = 250_000, [Account.Diamond] = 9_000 });
        ArtifactRules.WearSome(account);
        ModRules.WearBest(account, 0);

        // Nobody is told of it one by one.
        account.Info.newUnlockInfo = new NewUnlockInfo();

        IEnumerable<Item> Some(ItemType type, int count)
        {
            var all = items.FindAll(item => item.Type == type);
            // Picks at even distances through the list: 4 out of 10 are those at 0, 2, 5 and 7.
            // With too few items each is taken once, and with none the range is empty, so nothing
            // is divided by zero.
            return Enumerable.Range(0, Math.Min(count, all.Count)).Select(i => all[i * all.Count / Math.Min(count, all.Count)]);
        }
    }
}
