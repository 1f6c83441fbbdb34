/*
 * Checks how an account advances: levels of agents, chips, weapons and the account itself,
 * tutorial steps, daily and weekly limits, gifts between friends, and what is kept over a restart.
 * Arrange sets the account to just what a case needs, often with 50 cassettes to spare, so that
 * each price shows in the balance. Requests go out as player 7, or through Send as another player
 * whom Admit has let in. Replies and Info are then compared with amounts from the tables or with
 * fixed numbers.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Gravenmoor.Servers;
using pbs;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class ProgressRulesTests
{
    [Fact]
    public void EmbersAndCassettesRaiseAnAgent()
    {
        var (second, third, ember) = (HeroLevelManager.Instance.GetItem(2), HeroLevelManager.Instance.GetItem(3), ItemManager.Instance.GetItem(200021).TargetID);
        // The division drops the remainder, so one more ember covers the need. With 250 needed and
        // 100 for each ember, 250 / 100 + 1 = 3 embers bring 300, and 50 go towards the next
        // level.
        var (needed, embers) = (second.CostExp + third.CostExp, (second.CostExp + third.CostExp) / ember + 1);
        using var player = new TestPlayer();
        player.Arrange(account =>
        {
            account.Info.items = new() { [200021] = embers };
            account.Info.cassette = second.CostCassette + third.CostCassette + 50;
        });

        // Enough for two levels, and something for the next.
        var raised = player.Ask<CallbackUpgradeHeroLevel>(new PlayerRequestUpgradeHeroLevel { hero = 0, useItem = new() { [200021] = embers } });

        Assert.Equal((3, (embers * ember) - needed), (raised.levelInfo.level, raised.levelInfo.exp));
        // Used up embers stay in the bag with a count of 0; if the entry were removed, this lookup
        // would throw.
        Assert.Equal((50, 0), (raised.items.cassette, raised.items.items[200021]));
    }

    /// <summary>One star ember where the smallest would do, for an agent and then for all of them.</summary>
    [Fact]
    public void WhatLiesBeyondTheLastLevelComesBackAsEmbers()
    {
        const int faint = 200021, star = 200025;
        var (hero, super) = (HeroLevelManager.Instance.GetAllItem()[^1], SuperLevelManager.Instance.GetAllItem()[^1]);
        using var player = new TestPlayer();
        player.Arrange(account =>
        {
            account.Info.items = new() { [faint] = 2, [star] = 2 };
            account.Info.cassette = hero.CostCassette + super.CostCassette;
            // The agent stands 50 short of his last level, and so do all of them in the next line.
            // A star ember brings far more than that.
            account.Info.unlockHero[0].level = new LevelInfo { level = hero.Level - 1, exp = hero.CostExp - 50 };
            account.Info.superLevel = new LevelInfo { level = super.Level - 1, exp = super.CostExp - 50 };
        });

        var raised = player.Ask<CallbackUpgradeHeroLevel>(new PlayerRequestUpgradeHeroLevel { hero = 0, useItem = new() { [star] = 1 } });
        Assert.Equal((hero.Level, 0), (raised.levelInfo.level, raised.levelInfo.exp));
        // One star and two faint embers were not used, worth 20,100 together. The rest is the
        // change: 20,000 for the star less the 50 needed. The count of 1 shows that the change
        // doesn't come as another star.
        Assert.Equal((19_950, 1), (Worth(raised.items) - 20_100, raised.items.items[star]));

        var all = player.Ask<CallbackUpgradeSuperLevel>(new PlayerRequestUpgradeSuperLevel { useItem = new() { [star] = 1 } });
        // Both stars are gone now. What remains is the change of two raises and the 100 of the two
        // faint embers.
        Assert.Equal((super.Level, 0, 2 * 19_950 + 100), (all.superLevelInfo.level, all.superLevelInfo.exp, Worth(all.items)));

        // Adds up the worth of all kinds of embers, with 0 for a missing one, so the test doesn't
        // depend on which kinds the change is paid in.
        static int Worth(AllItemValue bag) => GameLogic.GameConfig.Item_Exp_List.Sum(item => bag.items.GetValueOrDefault(item) * ItemManager.Instance.GetItem(item).TargetID);
    }

    [Fact]
    public void WhatADeveloperGivesHimselfIsTheAccounts()
    {
        using var player = new TestPlayer();
        var (tapes, chips) = (player.Info.cassette, player.Info.chipLevel.Count);
        foreach (var command in (string[])["tapes 100", "hardest", "everyWeaponAndChip"])
        {
            player.Ask<Callback>(new PlayerRequestCheat { command = command });
        }

        Assert.Equal((tapes + 100, 2), (player.Info.cassette, player.Info.maxPassedDifficult));
        Assert.True(player.Info.chipLevel.Count > chips);
        // What the commands unlock must not be listed as newly found.
        Assert.Empty(player.Info.newUnlockInfo.newUnlockChips);
    }

    [Fact]
    public void ARefusedRequestLeavesNoTrace()
    {
        using var player = new TestPlayer();
        player.Arrange(static account =>
        {
            // The refusal names the cassettes, so the embers suffice for a level. They must still
            // be there afterwards, and the experience must not have been added.
            account.Info.items = new() { [200021] = 6 };
            account.Info.cassette = 50;
        });

        var refused = player.Refused(new PlayerRequestUpgradeHeroLevel { hero = 0, useItem = new() { [200021] = 6 } });

        Assert.Equal(E_Code.E_PlayerRequestFailNotEnoughCassette, refused);
        Assert.Equal((6, 1, 0), (player.Info.items[200021], player.Info.unlockHero[0].level.level, player.Info.unlockHero[0].level.exp));
    }

    [Fact]
    public void CommonUpgradesAreBoughtInOrder()
    {
        using var player = new TestPlayer();
        player.Arrange(static account => account.Info.cassette = 350);

        // Upgrade 4 needs upgrade 1 first. The same request at the end gets past this condition
        // and fails only for the price.
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, player.Refused(new PlayerRequestCommonUpgrade { commonUpgrade = 4 }));
        // Levels count from 0, so the first purchase gives level 0. It costs 100 of the 350, and
        // the second costs 200 and leaves 50.
        Assert.Equal((250, 0), Buy(1));

        // Further levels wait for the account's.
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, player.Refused(new PlayerRequestCommonUpgrade { commonUpgrade = 1 }));
        player.Arrange(static account => account.AddExp(50));
        Assert.Equal((50, 1), Buy(1));
        Assert.Equal(E_Code.E_PlayerRequestFailNotEnoughCassette, player.Refused(new PlayerRequestCommonUpgrade { commonUpgrade = 4 }));

        (int, int) Buy(int id)
        {
            var reply = player.Ask<CallbackCommonUpgrade>(new PlayerRequestCommonUpgrade { commonUpgrade = id });
            return (reply.leftCassette, reply.nowLevel);
        }
    }

    [Fact]
    public void TheLabRaisesChipsAndWeaponsForTheirMaterials()
    {
        using var player = new TestPlayer();
        var (first, second) = (ChipUpgradeConfigManager.Instance.GetItem(1, Rarity.D), WeaponUpgradeConfigManager.Instance.GetItem(1, Rarity.C));
        player.Arrange(account =>
        {
            account.Info.items = new() { [231011] = first.ChipUpgradeCost, [200001] = 100, [220111] = 1 };
            // Pays for both upgrades exactly, with 50 left. After the chip the price of the weapon
            // must still be there, after the weapon only the 50.
            account.Info.cassette = first.CassetteCost + second.CassetteCost + 50;
        });

        var chip = player.Ask<CallbackUpgradeChip>(new PlayerRequestUpgradeChip { cardID = 1011 });
        Assert.Equal((1011, 2, second.CassetteCost + 50, 0), (chip.rootCardID, chip.nowLevel, chip.items.cassette, chip.items.items[231011]));
        var weapon = player.Ask<CallbackUpgradeAsset>(new PlayerRequestUpgradeAsset { assetID = 111 });
        Assert.Equal((111, 2, 50), (weapon.rootAssetID, weapon.nowLevel, weapon.items.cassette));
        // Chip 1012 has no material in the bag, and that of another chip doesn't serve.
        Assert.Equal(E_Code.E_PlayerReuqestFailNotEnoughMaterial, player.Refused(new PlayerRequestUpgradeChip { cardID = 1012 }));
    }

    [Fact]
    public void ATutorialStepBringsItsItemsOnce()
    {
        using var player = new TestPlayer();
        var step = new PlayerRequestStartTutorialStep { step = new TutorialFinishStep { mainStep = 1, subStep = 1 } };

        Assert.NotEmpty(player.Ask<CallbackStartTutorialStep>(step).getItems.getItems);
        // Repeating a step is not refused; it succeeds and brings nothing.
        Assert.Empty(player.Ask<CallbackStartTutorialStep>(step).getItems.getItems);
    }

    [Fact]
    public void AccountLevelsAreAnnouncedWithTheirDiamonds()
    {
        using var player = new TestPlayer();
        var diamonds = player.Info.diamond;
        List<ICallback> pushes = [];
        player.Arrange(account =>
        {
            account.AddExp(150);
            // Copied out because the account is at hand only inside Arrange.
            pushes.AddRange(account.Pushes);
        });

        var push = Assert.IsType<CallbackAccountLevelEvent>(Assert.Single(pushes));
        // 150 experience passes two levels at once. That makes one push from level 1 to 3 with the
        // diamonds of both, not one for each level.
        Assert.Equal((1, 3, 40), (push.prevLevel, push.accountLevel.level, push.getItems.getItems[Account.Diamond]));
        Assert.Equal(diamonds + 40, player.Info.diamond);
    }

    [Fact]
    public void DaysAndWeeksBeginAnew()
    {
        using var player = new TestPlayer();
        // The player's clock starts on Wednesday, 1 July 2026, so the next day begins on the 2nd
        // and the next week on Monday the 6th.
        var wednesday = player.Now;
        Assert.Equal((new DateTimeOffset(2026, 7, 2, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds(), Monday(6)), Ask());

        // This is Monday the 6th itself. The next week must then be the 13th, not the day already
        // running.
        player.Now = wednesday.AddDays(5);
        Assert.Equal((new DateTimeOffset(2026, 7, 7, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds(), Monday(13)), Ask());

        static long Monday(int day) => new DateTimeOffset(2026, 7, day, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();

        (long, long) Ask()
        {
            var reply = player.Ask<CallbackGetRefreshTimeInfo>(new PlayerRequestGetRefreshTimeInfo());
            return (reply.nextDailyRefreshTime, reply.nextWeeklyRefreshTime);
        }
    }

    [Fact]
    public void OneThanksAnotherOnceADay()
    {
        using var player = new TestPlayer();
        player.Admit(8);
        var thanks = new PlayerRequestUpvote { userID = "7" };

        // Player 7 would thank himself here. Neither this nor the second thanks of the same day
        // may add to the score, which ends at 2.
        Assert.Equal(E_Code.E_BadRequest, player.Refused(thanks));
        Assert.Equal(E_Code.E_Ok, player.Send(thanks, 8).Code);
        Assert.Equal(E_Code.E_PlayerRequestThankedToday, player.Send(thanks, 8).Code);
        player.Now += TimeSpan.FromDays(1);
        Assert.Equal(E_Code.E_Ok, player.Send(thanks, 8).Code);
        Assert.Equal(2, player.Info.scores[FriendRules.Thanks]);
    }

    [Fact]
    public void FriendsSendStaminaOnceADay()
    {
        using var player = new TestPlayer();
        player.Admit(8);
        player.Admit(9);
        var before = player.Info.stamina;
        // Names a friend, a player who is no friend, and the sender himself. Only the friend may
        // be in the reply.
        var gift = new PlayerRequestSendFriendStamina { friends = ["7", "9", "8"] };
        var friends = new FriendService(new NeighbourInvoker(player.Services));
        friends.AddFriend(ServiceKey.AppId, "7", "8");

        Assert.Equal(["7"], Send());

        // They part and meet again: the gift still waits, and is not given twice.
        friends.DeleteFriend(ServiceKey.AppId, "7", "8", false);
        friends.AddFriend(ServiceKey.AppId, "7", "8");
        Assert.Equal(["7"], Send());
        var take = new PlayerRequestReceiveFriendStamina { friends = ["8", "9"] };
        var taken = player.Ask<CallbackReceiveFriendStamina>(take);

        // Player 8 sent twice, but the stamina rises by a single gift of 5. Player 9 sent nothing
        // and is left out.
        Assert.Equal((before + 5, "8"), (taken.stamina, taken.friends.Single()));
        // A gift that was already taken can't be given again on the same day, so the next request
        // finds nothing.
        Send();
        Assert.Empty(player.Ask<CallbackReceiveFriendStamina>(take).friends);
        var notes = friends.GetFriendList(ServiceKey.AppId, "7").Data.Friends.Friends.Single().Values;
        Assert.Equal(["stamina_send", "stamina_recv"], notes.Select(static note => note.Name));
        // The clock isn't moved in this test, so both notes must carry the present time in
        // milliseconds.
        Assert.All(notes, note => Assert.Equal(player.Now.ToUnixTimeMilliseconds(), note.Value.VInt64));

        List<string> Send() => ((CallbackSendFriendStamina)player.Send(gift, 8).Reply).friends;
    }

    [Fact]
    public void EverythingIsThereAgainAfterARestart()
    {
        using var player = new TestPlayer();
        // A mod in a slot has a key with fields of its own and a list inside, which makes it a
        // good probe for what gets lost in saving.
        player.Arrange(static account => account.Info.unlockHero[0].modInSlot[new HeroInfoModSlotKey { slotIndex = 2 }] = new ModValue { id = 4, itemID = 9, level = 3, brands = [1, 2] });
        player.Ask<Callback>(new PlayerRequestSaveConfigData { data = "{}" });
        // Comparing the bytes covers all that is serialized, without naming the fields. Config
        // data is asked for separately at the end.
        var before = CallbackGetPlayerFullInfo.SerializeToBytes(player.Info);

        player.Restart();

        Assert.Equal(before, CallbackGetPlayerFullInfo.SerializeToBytes(player.Info));
        Assert.Equal("{}", player.Ask<CallbackGetConfigData>(new PlayerRequestGetConfigData()).data);
    }
}
