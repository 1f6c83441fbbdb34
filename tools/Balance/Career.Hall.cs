/*
 * Plays the part of a player between runs by sending the game's own requests through Ask, where an
 * answer other than null counts as success. Collect claims whatever might be due, and Spend then
 * works through upgrades, draws, relics, mods, research and shops in a fixed order, since all of
 * them share the same tapes and items. Account and Info hold the state and are read anew after
 * requests, because each success may change them. Today and Kit describe that state for reports,
 * and Book sums up tapes, embers and upgrades by the kind of request.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using purchase;

/// <summary>What he does in the hall: takes what lies there for him, without adverts, and raises what he can.</summary>
internal sealed partial class Career
{
    private const int Tapes = 100001, Scroll = 200026, ShardScroll = 200027;
    /// <summary>
    /// RelicDraw and Tapes hold the same number but are used apart: one is sent as the type of a
    /// draw, the other as an item. Changing one must leave the other alone.
    /// </summary>
    private const int FirstDraw = 100003, RelicDraw = 100001, ShardDraw = 100002;
    private const int DailyShop = 1, WeeklyShop = 4;

    /// <summary>
    /// WearRelics keeps this many spare relics, those with the highest item ids. With 28 in the
    /// bag, the three lowest are offered as food.
    /// </summary>
    private const int FullBag = 25;

    /// <summary>Cassettes that he keeps for his next levels.</summary>
    private const int Purse = 10_000;

    /// <summary>
    /// What the experience items in stock are worth together: each item's count times its TargetID,
    /// which serves as its experience. Two items worth 100 and one worth 1000 make 1200. Experience
    /// already inside a level is not counted.
    /// </summary>
    private int Embers => GameConfig.Item_Exp_List.Sum(item => Account.CountOf(item) * ItemManager.Instance.GetItem(item).TargetID);

    /// <summary>
    /// Collections that do not exist yet count as empty or zero. Upgrades add one to each stored
    /// level, so levels 0 and 2 make 1 + 3 = 4, while weapons and chips count from level 1, so 1
    /// and 3 make 0 + 2 = 2. The book's dictionaries are passed on as they are and keep changing
    /// with later notes, so the object has to be written out before the book goes on.
    /// </summary>
    private object Today(int day) => new
    {
        Day = day, Tapes = Info.cassette, Info.diamond, Embers, book.Earned, book.Spent, book.EmbersFound, book.Raised,
        Steps = won.Count, AccountLevel = Info.accountLevel.level, SuperLevel = Info.superLevel?.level ?? 0,
        Agents = Info.unlockHero.OrderBy(static hero => hero.Key).Select(static hero => hero.Value.level.level).ToArray(),
        Relics = Info.voidArtifactOnBody?.Values.Select(static relic => relic.level).OrderDescending().ToArray() ?? [],
        Mods = Info.unlockHero[job.Hero].modInSlot?.Values.Select(static mod => mod.level).OrderDescending().ToArray() ?? [],
        Upgrades = Info.commonUpgrade?.Values.Sum(static level => level + 1) ?? 0,
        Weapons = Info.assetLevel?.Values.Sum(static level => Math.Max(0, level - 1)) ?? 0,
        Chips = Info.chipLevel?.Values.Sum(static level => Math.Max(0, level - 1)) ?? 0,
        Drones = Info.mineUAV?.Values.Sum(static drone => drone.level) ?? 0,
        Kit = Kit(Info.unlockHero[job.Hero]),
    };

    /// <summary>All that he brings into a run, for runs of their own.</summary>
    private object Kit(HeroInfo hero) => new
    {
        HeroLevel = hero.level.level, SuperLevel = Info.superLevel?.level ?? 0, Talents = TalentsOf(hero),
        Relics = Info.voidArtifactOnBody?.OrderBy(static entry => entry.Key).Select(static entry => new[] { entry.Value.itemID, entry.Value.level, entry.Value.startNum }),
        Mods = hero.modInSlot?.OrderBy(static entry => entry.Key).Select(static entry => (int[])[entry.Value.itemID, entry.Value.level, .. entry.Value.brands ?? []]),
        Upgrades = Info.commonUpgrade, ChipLevels = Info.chipLevel, WeaponLevels = Info.assetLevel,
    };

    /// <summary>
    /// Asks for every row without checking whether it is due and ignores the answers, so a refusal
    /// is simply passed over and calling this again does no more than ask again.
    /// </summary>
    private void Collect()
    {
        // The tutorial rows are asked for only while no tutorial award is on record.
        if (Account.TutorialAwards.Count == 0)
        {
            TutorialAwardManager.Instance.GetAllItem().ForEach(row => Ask(new PlayerRequestStartTutorialStep { step = new TutorialFinishStep { mainStep = row.ID, subStep = row.Step } }));
        }

        Ask(new PlayerRequestReceiveMailBatch());
        foreach (var activity in ActivityManager.Instance.GetAllItem())
        {
            if (activity.Type == ActivityType.EA_SevenDayLogin)
            {
                Ask(new PlayerRequestActivitySevenDayLogin { activityID = activity.ID });
            }
            else if (activity.Type == ActivityType.EA_BattlePass)
            {
                Activity_BattlePassManager.Instance.GetAllItem().ForEach(row => Ask(new PlayerRequestActivityBattlePassGetAward { activityID = activity.ID, level = row.Level }));
            }
        }

        ChapterBattlePassManager.Instance.GetAllItem().ForEach(row => Ask(new PlayerRequestReceiveChapterBattlePassAward { chapter = row.Chapter }));
        MainTaskManager.Instance.GetAllItem().ForEach(row => Ask(new PlayerRequestReceiveMainTaskAward { taskId = row.ID }));
        DailyTaskManager.Instance.GetAllItem().ForEach(row => Ask(new PlayerRequestReceiveDailyTaskAward { taskId = row.ID }));
        DailyTaskAwardManager.Instance.GetAllItem().ForEach(row => Ask(new PlayerRequestReceiveDailyActivenessAward { awardId = row.ID }));
        WeeklyTaskManager.Instance.GetAllItem().ForEach(row => Ask(new PlayerRequestReceiveWeeklyTaskAward { taskId = row.ID }));
        WeeklyTaskAwardManager.Instance.GetAllItem().ForEach(row => Ask(new PlayerRequestReceiveWeeklyActivenessAward { awardId = row.ID }));
        if (IsOpen(UnlockFunction.UFAFK))
        {
            Ask(new PlayerRequestMineUAVCollect());
        }
    }

    private void Spend()
    {
        if (IsOpen(UnlockFunction.UFAFK))
        {
            // Embers first: they are what he waits for.
            foreach (var drone in (int[])[200021, Tapes, 200001, 200002])
            {
                Ask(new PlayerRequestMineUAVUpgrade { itmeID = drone });
            }
        }

        // The work is done in the condition. RaiseHero returns false when tapes or embers run out,
        // when no further level exists or when the request is refused, and that ends the loop.
        while (RaiseHero(job.Hero))
        {
        }

        // Life and damage first, then what is cheap.
        foreach (var upgrade in (int[])[1, 2, 1, 2, 4, 3, 5, 9, 6, 8, 7])
        {
            Ask(new PlayerRequestCommonUpgrade { commonUpgrade = upgrade });
        }

        if (IsOpen(UnlockFunction.UFGacha))
        {
            // A scroll or 150 diamonds keep this going. Luck is read again on each turn, so
            // FirstDraw is asked for only while it is still empty.
            while ((Account.CountOf(Scroll) > 0 || Info.diamond >= 150) && Ask(new PlayerRequestGacha { type = Account.Luck.Count == 0 ? FirstDraw : RelicDraw }) != null)
            {
            }

            // Unlike the draws above, these go on only while scrolls last; diamonds are not looked
            // at.
            while (Account.CountOf(ShardScroll) > 0 && Ask(new PlayerRequestGacha { type = ShardDraw }) != null)
            {
            }
        }

        // Comes after the draws, so that new relics can be worn or fed in the same pass.
        WearRelics();
        RaiseMods();
        if (IsOpen(UnlockFunction.UFResearch))
        {
            foreach (var isWeapon in (bool[])[true, false])
            {
                // A finished research is closed before the next one of the same kind is started.
                Ask(new PlayerRequestCompleteResearch { isWeapon = isWeapon });
                Ask(new PlayerRequestStartResearch { isWeapon = isWeapon });
            }
        }

        // The weapon that he begins with, then the others; chips as their shards come.
        foreach (var weapon in PrefabDataPlayer.GetPlayerData(job.Hero).defaultWeapons.Concat(Info.assetLevel?.Keys.Order() ?? Enumerable.Empty<int>()).ToArray())
        {
            // One request for each entry. A starting weapon that also has a level comes up twice:
            // with 5 as the starting weapon and levels for 3 and 5, the order is 5, 3, 5. ToArray
            // copies the keys first, because a request may change the levels during the loop.
            Ask(new PlayerRequestUpgradeAsset { assetID = weapon });
        }

        // Copied first, since an upgrade may use up items while the loop runs. Each kind of chip
        // item gives one request, and its TargetID names the chip to raise.
        foreach (var item in Info.items?.Where(static item => item.Value > 0).ToArray() ?? [])
        {
            if (ItemManager.Instance.GetItem(item.Key) is { Type: ItemType.ChipUpgrade } chip)
            {
                Ask(new PlayerRequestUpgradeChip { cardID = chip.TargetID });
            }
        }

        // Runs after the upgrades above, so embers are bought with the tapes that those have left.
        BuyEmbers();

        // Behind the last level he saves for what lies beyond: it makes all of his agents stronger.
        if (Info.unlockHero[job.Hero].level.level >= HeroLevelManager.Instance.GetAllItem()[^1].Level)
        {
            while (RaiseHero(-1))
            {
            }
        }

        // Comes last, as it spends whatever lies above the purse and would otherwise take tapes
        // from the levels.
        BuySecondHand();
    }

    /// <summary>What he need not keep becomes relics and mods.</summary>
    private void BuySecondHand()
    {
        var goods = ShopCategoryManager.Instance.GetAllItem().Find(static row => row.ID == WeeklyShop).ShopItem;
        // Counts by index because the request names the position in the shop as well as the item.
        for (var place = 0; place < goods.Count; place++)
        {
            var price = PriceManager.Instance.GetItem(ShopItemManager.Instance.GetItem(goods[place]).Price);
            // Buys the same ware until the purse would be touched or the shop refuses. At a price
            // of 3,000, 19,000 tapes allow three purchases, down to exactly 10,000.
            while (price.CurrencyType == CurrencyType.CurrencyTypeCassette && Info.cassette >= price.Num + Purse
                && Ask(new PlayerRequestBuyShopItem { shopID = WeeklyShop, level = 1, shopItemIndex = place, shopItemID = goods[place] }) != null)
            {
            }
        }
    }

    /// <summary>When tapes are there and embers are not.</summary>
    private void BuyEmbers()
    {
        var goods = ShopCategoryManager.Instance.GetAllItem().Find(static row => row.ID == DailyShop).ShopItem;
        for (var place = 0; place < goods.Count; place++)
        {
            var ware = ShopItemManager.Instance.GetItem(goods[place]);
            var price = PriceManager.Instance.GetItem(ware.Price);
            // Free wares are taken until refused. Others must cost tapes, hold embers, and leave
            // enough tapes for the level they are bought for: if that costs 2,000 and the ware
            // 300, he needs 2,300. The var pattern is always true and only names both costs.
            // Without a next level the costs are 0 embers and int.MaxValue tapes, and Embers < 0
            // fails before the sum could overflow.
            while ((price.CurrencyType == CurrencyType.CurrencyTypeFree || (price.CurrencyType == CurrencyType.CurrencyTypeCassette && ware.Items.Exists(GameConfig.Item_Exp_List.Contains)
                    && Next() is var (exp, tapes) && Embers < exp && Info.cassette >= tapes + price.Num))
                && Ask(new PlayerRequestBuyShopItem { shopID = DailyShop, level = 1, shopItemIndex = place, shopItemID = ware.ID }) != null)
            {
            }
        }

        // What was just bought may pay for a level that failed earlier in Spend. The level beyond
        // the last is left to Spend.
        while (RaiseHero(job.Hero))
        {
        }

        (int Exp, int Tapes) Next() => CostOf(job.Hero) is { Exp: > 0 } cost ? cost : CostOf(-1);
    }

    /// <returns>What the next level costs; no embers when there is none.</returns>
    private (int Exp, int Tapes) CostOf(int agent) => agent < 0
        ? SuperLevelManager.Instance.GetItem((Info.superLevel?.level ?? 0) + 1) is { } above ? (above.CostExp, above.CostCassette) : (0, int.MaxValue)
        : HeroLevelManager.Instance.GetItem(Info.unlockHero[agent].level.level + 1) is { } next ? (next.CostExp, next.CostCassette) : (0, int.MaxValue);

    /// <param name="agent">-1 for the level that goes on where an agent's end.</param>
    private bool RaiseHero(int agent)
    {
        // Before the first super level there is no entry, so a blank LevelInfo supplies the
        // experience gathered so far.
        var level = agent < 0 ? Info.superLevel ?? new LevelInfo() : Info.unlockHero[agent].level;
        var (exp, tapes) = CostOf(agent);
        // Without a next level CostOf asks for int.MaxValue tapes, so this also stops him at the
        // end of the table.
        if (Info.cassette < tapes)
        {
            return false;
        }

        // Experience already inside the level lowers what the items have to bring.
        var (need, use) = (exp - level.exp, new Dictionary<int, int>());
        foreach (var item in GameConfig.Item_Exp_List)
        {
            var worth = ItemManager.Instance.GetItem(item).TargetID;
            // Rounds up, limited by the stock: a need of 250 with items worth 100 takes (250 + 99)
            // / 100 = 3 and leaves a need of -50. Max keeps later items at zero once the need is
            // met. The worth must not be zero.
            var count = Math.Min(Account.CountOf(item), Math.Max(0, (need + worth - 1) / worth));
            if (count > 0)
            {
                use[item] = count;
                need -= count * worth;
            }
        }

        // Asks only when the items cover the whole need, so no items go into a level that cannot
        // be reached yet. The list may be empty if the stored experience is enough.
        return need <= 0 && Ask(agent < 0 ? new PlayerRequestUpgradeSuperLevel { useItem = use } : new PlayerRequestUpgradeHeroLevel { hero = agent, useItem = use }) != null;
    }

    /// <summary>The rarest of each kind; spare ones and all shards feed the first that they fit.</summary>
    private void WearRelics()
    {
        for (var slot = 0; slot < Account.Level.MaxVoidArtifact; slot++)
        {
            // An empty slot gives null, and then any relic will do.
            var worn = Info.voidArtifactOnBody?.GetValueOrDefault(slot);
            foreach (var relic in Info.voidArtifactInBag?.Values.OrderByDescending(static relic => relic.itemID).ToArray() ?? [])
            {
                // Only a higher itemID / 100 replaces a worn relic: 1299 does not replace 1205, as
                // both give 12, but 1301 does. The bag is tried from the highest id down, and if
                // one is refused the next gets its turn.
                if ((worn == null || relic.itemID / 100 > worn.itemID / 100) && Ask(new PlayerRequestEquipVoidArtifact { slotIndex = slot, artifactID = relic.id }) != null)
                {
                    break;
                }
            }
        }

        foreach (var slot in Info.voidArtifactOnBody?.Keys.Order().ToArray() ?? [])
        {
            foreach (var kind in (UpgradeVoidArtifactType[])[UpgradeVoidArtifactType.Awake, UpgradeVoidArtifactType.Ascend])
            {
                // Offers spares one at a time from the lowest id up and stops at the first that is
                // accepted, so a slot gets at most one of each kind in a pass. The bag is read
                // again for each kind because an accepted spare may be gone.
                foreach (var spare in Info.voidArtifactInBag?.Values.OrderBy(static relic => relic.itemID).Select(static relic => relic.id).ToArray() ?? [])
                {
                    if (Ask(new PlayerRequestUpgradeVoidArtifactOnBody { slotIndex = slot, useItems = [], useArtifacts = [spare], operateType = kind }) != null)
                    {
                        break;
                    }
                }
            }
        }

        foreach (var item in GameConfig.VoidChunk)
        {
            // Gives one item at a time, so that Feed can choose the lowest relic anew after each.
            // It returns false when none can grow or the request is refused, which ends the loop.
            while (Account.CountOf(item) > 0 && Feed(new() { [item] = 1 }, []))
            {
            }
        }

        // Before the bag is full the commonest make room for new ones.
        foreach (var spare in Info.voidArtifactInBag?.Values.OrderBy(static relic => relic.itemID).Select(static relic => relic.id).SkipLast(FullBag).ToArray() ?? [])
        {
            // The answer is ignored: a spare that is refused stays in the bag and the next one is
            // tried.
            Feed([], [spare]);
        }
    }

    /// <summary>The one that lags behind grows first; none beyond what its stars allow.</summary>
    private bool Feed(Dictionary<int, int> items, List<int> relics)
    {
        // Relics at their highest level are left out, then the lowest level comes first. If none
        // is left, Feed returns false without a request.
        var hungry = Info.voidArtifactOnBody?.Where(static worn => worn.Value.level < worn.Value.GetMaxLevel()).OrderBy(static worn => worn.Value.level).Select(static worn => worn.Key).ToArray() ?? [];
        return hungry.Length > 0 && Ask(new PlayerRequestUpgradeVoidArtifactOnBody { slotIndex = hungry[0], useItems = items, useArtifacts = relics }) != null;
    }

    private void RaiseMods()
    {
        // Groups mods of equal item and level into threes and drops incomplete groups: seven alike
        // make two threes with one left over. The first of each is raised and the other two are
        // used up. What comes out is not grouped again until the next call.
        foreach (var three in Info.commonUpradeMod?.Values.GroupBy(static mod => (mod.itemID, mod.level)).SelectMany(static same => same.Chunk(3)).Where(static three => three.Length == 3).ToArray() ?? [])
        {
            Ask(new PlayerRequestUpgradeModInBag { modID = three[0].id, useMods = [three[1].id, three[2].id] });
        }

        // Follows the merging, so that mods raised just now can be put on.
        Ask(new PlayerRequestOneKeyEquipMod { hero = job.Hero });
        foreach (var (slot, mod) in Info.unlockHero[job.Hero].modInSlot?.ToArray() ?? [])
        {
            // Here the worn mod is the third, so two equals from the bag suffice. The bag is read
            // again for each slot, since the slot before may have used some.
            var same = Info.commonUpradeMod?.Values.Where(other => other.itemID == mod.itemID && other.level == mod.level).Take(2).Select(static other => other.id).ToList();
            if (same?.Count == 2)
            {
                Ask(new PlayerRequestUpgradeModOnHero { hero = job.Hero, slotIndex = slot.slotIndex, useMods = same });
            }
        }
    }

    /// <summary>
    /// A function without a row counts as open. The chapter decides first and the episode only
    /// within the same chapter: from chapter 1, episode 5 on, (2, 1) is open and (1, 4) is not.
    /// </summary>
    private bool IsOpen(UnlockFunction function) =>
        FunctionUnlockManager.Instance.GetItem(function) is not { } row || (Info.chapter, Info.episode).CompareTo((row.Chapter, row.Episode)) >= 0;

    /// <summary>What a day brought and cost, by the requests that did it.</summary>
    private sealed class Book
    {
        public Dictionary<string, int> Earned { get; } = [];

        public Dictionary<string, int> Spent { get; } = [];

        public Dictionary<string, int> EmbersFound { get; } = [];

        public Dictionary<string, int> Raised { get; } = [];

        /// <summary>
        /// Tapes are the change that a request caused: -300 adds 300 to Spent, +300 adds it to
        /// Earned. Lost embers are not recorded. The key is the type name without its prefix, as in
        /// Gacha, and it also decides whether a success counts as raised, so renaming a request
        /// type can change both.
        /// </summary>
        public void Note(IRequest request, bool done, int tapes, int embers)
        {
            var name = request.GetType().Name.Replace("PlayerRequest", "");
            Add(tapes > 0 ? Earned : Spent, name, Math.Abs(tapes));
            Add(EmbersFound, name, Math.Max(0, embers));
            Add(Raised, name, done && (name.Contains("Upgrade") || name == "Gacha" || name == "CompleteResearch") ? 1 : 0);
        }

        /// <summary>
        /// Leaves out zero amounts, so a request that moved nothing gets no entry.
        /// </summary>
        private static void Add(Dictionary<string, int> to, string name, int amount)
        {
            if (amount > 0)
            {
                to[name] = to.GetValueOrDefault(name) + amount;
            }
        }
    }
}
