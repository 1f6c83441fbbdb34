/*
 * Compares the content tables with each other and with what the servers count, so that an edit to
 * a table that breaks a promise fails here. The first test sends a player through one request of
 * each kind and then reads the daily, weekly, main and account tasks for any that stayed at zero.
 * The others send no requests: they read the tables and the catalogue and check that items have a
 * source, upgrades have their material, level prices agree with their totals, and locked things
 * are offered once. Most of them gather the offenders' ids, so a failure names the rows to look
 * at.
 */
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Brindlex.Table;
using Gravenmoor.Servers;
using pbs;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

/// <summary>Looks at all content at once: what the tables promise can be kept.</summary>
public class ContentTests
{
    /// <summary>The player does everything that tasks ask for once, and each of them moves.</summary>
    [Fact]
    public void EveryTaskIsCountedByWhatItAsksFor()
    {
        using var player = new TestPlayer();
        player.Arrange(static account =>
        {
            // Enough of everything that no request below fails for its price. The mine needs its
            // level here to have something to collect later.
            account.Info.cassette = account.Info.stamina = 10000;
            (account.Info.chapter, account.Info.mineUAV) = (1, new() { [Account.Cassette] = new MineUAVData { level = 1 } });
            // Order and counts matter: the two 240101 are addressed below as artifacts 1 and 2,
            // the three 250101 as mods 3, 4 and 5.
            account.Give([new(200021, 50), new(200001, 50), new(231011, 50), new(220111, 1), new(200026, 1), new(240101, 2), new(200032, 5), new(250101, 3), new(200025, 1)]);
        });
        player.Ask<CallbackBuyShopItem>(new PlayerRequestBuyShopItem { shopID = 1, level = 1, shopItemIndex = 0, shopItemID = 101 });
        player.Ask<CallbackUpgradeHeroLevel>(new PlayerRequestUpgradeHeroLevel { hero = 0, useItem = new() { [200021] = 6 } });
        player.Ask<CallbackUpgradeAsset>(new PlayerRequestUpgradeAsset { assetID = 111 });
        player.Ask<CallbackUpgradeChip>(new PlayerRequestUpgradeChip { cardID = 1011 });
        player.Ask<CallbackGacha>(new PlayerRequestGacha { type = GameLogic.GameConfig.Gacha_Normal });
        player.Ask<CallbackUpgradeVoidArtifactInBag>(new PlayerRequestUpgradeVoidArtifactInBag { artifactID = 1, useItems = new() { [200032] = 5 } });
        // Artifact 2 is the material for artifact 1, which is why two were given.
        player.Ask<CallbackUpgradeVoidArtifactInBag>(new PlayerRequestUpgradeVoidArtifactInBag { artifactID = 1, useArtifacts = [2], operateType = UpgradeVoidArtifactType.Ascend });
        player.Ask<CallbackUpgradeModInBag>(new PlayerRequestUpgradeModInBag { modID = 3, useMods = [4, 5] });
        // The super level is asked for at the last row of the hero levels, so the hero is put
        // there instead of being raised step by step.
        player.Arrange(static account => account.Info.unlockHero[0].level.level = HeroLevelManager.Instance.GetAllItem()[^1].Level);
        player.Ask<CallbackUpgradeSuperLevel>(new PlayerRequestUpgradeSuperLevel { useItem = new() { [200025] = 1 } });
        player.Ask<CallbackReceiveDailyTaskAward>(new PlayerRequestReceiveDailyTaskAward { taskId = 1 });
        // A second player has to exist and be a friend before stamina can be sent to him.
        player.Admit(8);
        new FriendService(new NeighbourInvoker(player.Services)).AddFriend(ServiceKey.AppId, "7", "8");
        player.Ask<CallbackSendFriendStamina>(new PlayerRequestSendFriendStamina { friends = ["8"] });
        Assert.NotEmpty(player.Ask<CallbackMineUAVCollect>(new PlayerRequestMineUAVCollect()).getItems.getItems);
        player.Ask<Callback>(new PlayerRequestSetStat { statId = 20001, value = 1 });
        // One player alone, two together, and one in another chapter, for tasks that tell these
        // apart.
        Play(1, 1);
        Play(1, 2);
        Play(20001, 1);

        // The four kinds of tasks have ids of their own that may be equal, so the key gets a word
        // in front, as in "day 1" and "week 1".
        var tasks = new Dictionary<string, TaskInfo>();
        foreach (var (id, task) in player.Ask<CallbackGetDailyTask>(new PlayerRequestGetDailyTask()).tasks)
        {
            tasks["day " + id] = task;
        }

        foreach (var (id, task) in player.Ask<CallbackGetWeeklyTask>(new PlayerRequestGetWeeklyTask()).tasks)
        {
            tasks["week " + id] = task;
        }

        // Main and account tasks are answered one at a time, so their tables tell which ids to ask
        // for.
        foreach (var row in MainTaskManager.Instance.GetAllItem())
        {
            tasks["way " + row.ID] = player.Ask<CallbackGetMainTask>(new PlayerRequestGetMainTask { id = row.ID }).taskInfo;
        }

        foreach (var row in AccountTaskManager.Instance.GetAllItem())
        {
            tasks["once " + row.ID] = player.Ask<CallbackGetAccountTask>(new PlayerRequestGetAccountTask { taskId = row.ID }).taskInfo;
        }

        // Any progress is enough; a task need not be completed. The keys of those without progress
        // appear in the failure.
        Assert.Empty(tasks.Where(static task => task.Value.currentValue == 0).Select(static task => task.Key));

        void Play(int chapter, int players)
        {
            // Gives each of the three battles its own number: 11, 12 and 200011.
            var battle = (ulong)(chapter * 10 + players);
            // The end of a battle is sent for the same number as its start, so a refused start has
            // to fail here and not as a task without progress.
            Assert.True(player.Ask<CallbackBattleStart>(new PlayerRequestBattleStart { battleID = battle, chapter = chapter, playerNum = players }).success);
            player.Ask<CallbackBattleEndStats>(new PlayerRequestBattleEndStats
            {
                battleID = battle, passed = true, playerNumber = players, chapter = chapter, episode = 3, killBossNumber = 1, roomExploredNumber = 10, maxRoomNum = 10, roundTime = 60,
            });
        }
    }

    /// <summary>Whatever a table gives has a way into the bag; the prices of things are no source of them.</summary>
    [Fact]
    public void EveryItemCanBeHad()
    {
        HashSet<int> given = [];
        // Left out are the item table itself, where each item would count as its own source, and
        // tables whose item columns are prices.
        foreach (var table in TableCatalog.All.Where(static table => table.RowType.Name is not (nameof(Item) or nameof(WeaponUpgradeConfig) or nameof(GachaConfig) or nameof(GachaPoolConfig))))
        {
            // Columns are found by their RefersTo attribute, so a new table that gives items
            // counts as soon as its column is marked.
            foreach (var column in table.RowType.GetProperties().Where(static column => column.GetCustomAttribute<RefersToAttribute>()?.Row == typeof(Item)))
            {
                foreach (var row in table.Read(Common.Resources.ReadBytes("TableData/" + table.Name)))
                {
                    // A cell may name several items; the set keeps each id once.
                    given.UnionWith(TableReferences.Ids(column.GetValue(row)));
                }
            }
        }

        // The first agent is everybody's.
        Assert.Equal(["210000"], ItemManager.Instance.GetAllItem().Where(item => !given.Contains(item.ID)).Select(static item => $"{item.ID}"));
    }

    [Fact]
    public void EveryChipAndWeaponHasWhatRaisesIt()
    {
        // The targets of all upgrade items, chips and weapons together, as both checks below ask
        // the same set.
        var raises = ItemManager.Instance.GetAllItem().Where(static item => item.Type is ItemType.ChipUpgrade or ItemType.WeaponUpgrade).Select(static item => item.TargetID).ToHashSet();

        // Only root cards that have upgrades and are no curse need an item; a card whose upgrade
        // is null or empty is passed over.
        Assert.Empty(Catalogue.Cards.Where(card => card.Value is { IsRootCard: true, upgrade.Length: > 0, IsCurseCard: false } && !raises.Contains(card.Key)).Select(static card => card.Key));
        Assert.Empty(Catalogue.Assets.Where(asset => asset.Value is { HasUpgrade: true, data: GameLogic.WeaponData } && !raises.Contains(asset.Key)).Select(static asset => asset.Key));
    }

    /// <summary>Pages show a level's price as the difference of two totals.</summary>
    [Fact]
    public void AnAgentsLevelsCostWhatTheirPageShows()
    {
        // The total of the row before, 0 ahead of the first.
        var before = 0;
        // Super levels follow the hero levels in one row, so the first super level's total has to
        // continue from the last hero level's. With totals of 100, 250 and 450 the costs must be
        // 100, 150 and 200.
        var levels = HeroLevelManager.Instance.GetAllItem().Select(static row => (row.CostCassette, row.CostCassetteTotle))
            .Concat(SuperLevelManager.Instance.GetAllItem().Select(static row => (row.CostCassette, row.CostCassetteTotle)));

        // Relies on the rows being visited in order. The total is taken over before the check, so
        // one wrong cost does not make the next row fail too.
        Assert.All(levels, level =>
        {
            (var shown, before) = (level.CostCassetteTotle - before, level.CostCassetteTotle);
            Assert.Equal(shown, level.CostCassette);
        });
    }

    /// <summary>A floor or the research; what both offered would be found by one of them in vain.</summary>
    [Fact]
    public void WhatIsLockedIsUnlockedInOnePlace()
    {
        // Nothing removes duplicates here: a chip that a floor and the research both offer stays
        // twice and makes the comparison fail. A floor that unlocks nothing may have null.
        var chips = ChapterUnlockManager.Instance.GetAllItem().SelectMany(static row => row.UnlockChip ?? []).Concat(ChipResearchManager.Instance.GetItem(1).ChipIDs);
        var weapons = ChapterUnlockManager.Instance.GetAllItem().SelectMany(static row => row.UnlockWeapon ?? []).Concat(WeaponResearchManager.Instance.GetItem(1).WeaponIDs);

        // Fails for a locked chip that nobody offers and for an offered one that is not locked.
        // Only the offers are sorted, so the catalogue has to list its keys in ascending order.
        Assert.Equal(Catalogue.Cards.Where(static card => card.Value is { locked: true, IsRootCard: true }).Select(static card => card.Key), chips.Order());
        Assert.Equal(Catalogue.Assets.Where(static asset => asset.Value is { locked: true, data: GameLogic.WeaponData, HasUpgrade: true }).Select(static asset => asset.Key), weapons.Order());
    }
}
