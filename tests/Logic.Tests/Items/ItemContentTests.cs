/*
 * Plays the game's own items, cards and artifacts by id and checks what they do to the hero and to
 * two dummies, one near and one far. The constructor wounds the hero to 50 life, from which most
 * of the expected numbers are reckoned. Use takes an item in hand, fills vitality up and presses
 * the button through the input, while some tests call UseItem or PickUp directly where a refusal
 * or a free use is expected. Effects that need time are read after a number of Battle.Step frames.
 */
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Items;

/// <summary>The items that can be found change a fight as their texts say.</summary>
public sealed class ItemContentTests : BattleTest
{
    private readonly Player player;
    private readonly Monster near;
    private readonly Monster far;

    public ItemContentTests() : base(content: true)
    {
        player = Battle.AddHero(LSVector2.zero, 0);
        // 1.5 away is within reach of what works nearby and 6 is not; 1000 life keeps both
        // standing, so that damage can be read from what is left.
        near = Battle.AddDummy(new LSVector2(FP.One + FP.Half, 0), 1000);
        far = Battle.AddDummy(new LSVector2(6, 0), 1000);
        player.Attr.SetHp(50, false);
        // With the weapon off, the dummies lose life through the item under test and not through
        // shots.
        player.disableUseWeapon.SetValue("test", true);
    }

    [Fact]
    public void ADraughtWaitsInEveryPocketAndMends()
    {
        Use(0);
        Assert.Equal(90, player.Attr.Hp);
    }

    [Theory]
    [InlineData(28)]
    [InlineData(901)]
    [InlineData(902)]
    public void AHeartThatOnlyHealsWaitsForAWound(int heart)
    {
        player.Attr.SetHp(player.Attr.ClampMaxHp, false);
        // Vitality has to be full as well, since heart 902 is also taken for missing vitality.
        player.Attr.SetVitality(player.Attr.ClampMaxVitality, false);
        Assert.False(player.PickUp(AssetDatabase.Instance.Get(heart).Clone(), true));
        player.Attr.SetHp(1, false);
        Assert.True(player.PickUp(AssetDatabase.Instance.Get(heart).Clone(), true));
    }

    /// <summary>The other thing that it gives is missing.</summary>
    [Fact]
    public void AGlazedHeartIsAlsoForWhomeverVitalityFails()
    {
        player.Attr.SetHp(player.Attr.ClampMaxHp, false);
        player.Attr.SetVitality(10, false);
        Assert.True(player.PickUp(AssetDatabase.Instance.Get(902).Clone(), true));
        Assert.Equal(60, player.Attr.Vitality);
    }

    [Fact]
    public void AHeartUnderHisFeetIsHisAsSoonAsHeNeedsIt()
    {
        player.Attr.SetHp(player.Attr.ClampMaxHp, false);
        var heart = ((AssetData)AssetDatabase.Instance.Get(28).Clone()).CreateAssetUnit(player.Position, Battle.Room, null, null, null);
        Wait();
        // At full life the heart stays on the ground although he stands on it; it must be taken
        // later without his moving, which brings him from 50 to 70.
        Assert.False(heart.MarkDestroy);
        player.Attr.SetHp(50, false);
        Wait();
        Assert.Equal((true, 70), (heart.MarkDestroy, player.Attr.Hp));
    }

    /// <summary>He comes back with the bombs and the vitality that he fell with: more would be lost to everybody.</summary>
    [Theory]
    [InlineData(29)]
    [InlineData(902)]
    public void AFallenHeroLeavesToTheOthersWhatHeWouldLose(int loot)
    {
        player.Attr.Bomb = 1;
        var data = (AssetData)AssetDatabase.Instance.Get(loot).Clone();
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        Battle.Step(60);
        Assert.True(player.IsGhost);
        // The heart lies right where the ghost is, so that distance cannot be the reason why it
        // stays.
        var lying = data.CreateAssetUnit(player.Position, Battle.Room, null, null, null);
        Wait();
        Assert.False(lying.MarkDestroy);
    }

    [Theory]
    [InlineData(301)]
    [InlineData(1001)]
    public void AHeartOfStoneKeepsWhatMendsForLater(int item)
    {
        player.PickUp(AssetDatabase.Instance.Get(item).Clone(), true);
        player.AddUpgradeCard(5921, true, default);
        player.Attr.SetHp(5, false);
        player.Attr.SetVitality(100, false);
        // Called directly because Use asserts that vitality was spent, and here nothing may be:
        // with 5 life there is a wound, so it is the card that holds the item back.
        player.UseItem(0, true, player.GetActivityContext(true), true);
        Assert.Equal((item, 100), (player.FirstItem?.Data.DataId, player.Attr.Vitality));
    }

    /// <summary>The second spout, also of what is used up by then.</summary>
    [Fact]
    public void ADraughtMendsOnceMoreForNothing()
    {
        player.AddVoidArtifact(3064, 1, default);
        for (var draughts = 1; draughts <= 4; draughts++)
        {
            player.Attr.SetHp(1, false);
            Use(301);
            // A draught mends 40, so life goes from 1 to 41; the fourth use mends twice and gives
            // 81. Use hands him a new draught each time, so the count must be kept with the player
            // and not with the item.
            Assert.Equal(draughts < 4 ? 41 : 81, player.Attr.Hp);
        }
    }

    /// <summary>With the next press: a second one in the same moment would be lost.</summary>
    [Fact]
    public void AWardGuardsOnceMoreForNothing()
    {
        player.AddVoidArtifact(3064, 1, default);
        Use(303);
        TakesTwoBlows();
        Battle.Step(90);
        // Without vitality a paid use is impossible, so the second ward can only have come for
        // nothing.
        player.Attr.SetVitality(0, false);
        // TakesTwoBlows ends at 40 life and expects 50 at its start.
        player.Attr.SetHp(50, false);
        player.inputData.useItemDown = true;
        Battle.Step();
        TakesTwoBlows();
        Assert.False(player.IsNextItemFree);
    }

    /// <summary>What is over of a price counts on, until one use brings two.</summary>
    [Fact]
    public void ThePriceOfAUseCanBringTwoForNothing()
    {
        const int recipe = 1007, topUp = 4333;
        player.AddUpgradeCard(topUp, true, default);
        Use(recipe);
        // 100 is a press for nothing and 10 a paid one. The use before the list pays too, so three
        // payments of 90 bring four free uses: one after the first, one after the second and two
        // after the third.
        Assert.Equal([100, 10, 100, 10, 100, 100, 10], Enumerable.Range(0, 7).Select(_ => Press()));

        int Press()
        {
            Battle.Step(90);
            player.Attr.SetVitality(100, false);
            player.inputData.useItemDown = true;
            Battle.Step();
            return player.Attr.Vitality;
        }
    }

    /// <summary>By something else than an item, with a draught in his pocket that he does not need.</summary>
    [Fact]
    public void WhoSpendsHisVitalityUnhurtHasTheNextItemForNothing()
    {
        player.AddUpgradeCard(4331, true, default);
        player.Attr.SetHp(player.Attr.ClampMaxHp, false);
        player.Attr.SetVitality(100, false);
        player.Attr.AddVitality(-100, true, true);
        Battle.Step(2);
        Assert.True(player.IsNextItemFree);
    }

    [Fact]
    public void OilBurnsWhatStandsNear()
    {
        Use(302);
        Battle.Step(15);
        var first = near.Attr.Hp;
        Battle.Step(60);
        Assert.True(near.Attr.Hp < first && first < 1000);
        Assert.Equal((50, 1000), (player.Attr.Hp, far.Attr.Hp));
        // By now the fire has to be out: the life read after these frames may not fall any
        // further.
        Battle.Step(120);
        var last = near.Attr.Hp;
        Battle.Step(60);
        Assert.Equal(last, near.Attr.Hp);
    }

    [Fact]
    public void AWardTakesTwoBlows()
    {
        Use(303);
        TakesTwoBlows();
    }

    /// <summary>It does nothing more then, but cards answer to the use and to its price.</summary>
    [Theory]
    [InlineData(303)]
    [InlineData(1003)]
    [InlineData(1004)]
    public void WhatIsStillAtWorkCanBeUsedAgain(int item)
    {
        const int liveCoal = 2041;
        player.AddUpgradeCard(liveCoal, true, default);
        Use(item);
        Battle.Step(2);
        // New units get higher ids, so the projectiles above the highest id so far are those that
        // the second use brought.
        var (last, answers) = (DungeonUnitManager.Units.Keys.Max(), 0);
        player.onAfterUseItem += () => answers++;
        player.Attr.SetVitality(100, false);
        player.UseItem(0, true, player.GetActivityContext(true), true);
        Battle.Step(2);
        Assert.Equal((true, 1, 3), (player.Attr.Vitality < 100, answers, DungeonUnitManager.Units.Values.Count(unit => unit is Projectile && unit.UnitId > last)));
    }

    [Theory]
    [InlineData(301)]
    [InlineData(303)]
    public void WhatDoesAnotherItemsWorkPassesOverOneThatWouldDoNothing(int item)
    {
        Use(303);
        player.Attr.SetHp(player.Attr.ClampMaxHp, false);
        // The first entry has weight but would do nothing: he is unhurt, and his ward from the
        // line above is still whole. The choice must therefore fall on the oil, 302, whose weight
        // is left unset, and the near dummy burns.
        new EffectTriggerItemEffectData { itemConfig = [new() { asset = item, weight = 1 }, new() { asset = 302 }] }.CreateEntity(player).DoEffect(default);
        Battle.Step(15);
        Assert.True(near.Attr.Hp < 1000);
    }

    [Fact]
    public void AWardThatHasTakenABlowCanBeMadeWhole()
    {
        Use(303);
        TestBattle.Hit(player, null, new DamageData { value = 10 });
        Battle.Step(90);
        // Use(0) presses again with the same ward still in the pocket. One blow of its two is
        // gone, so without renewal the second blow below would already hurt.
        Use(0);
        TakesTwoBlows();
    }

    [Fact]
    public void ABellFreezesWhatIsNear()
    {
        Use(304);
        Battle.Step(5);
        Assert.Equal((true, false, false), (near.InFreeze, far.InFreeze, player.InFreeze));
        Battle.Step(100);
        Assert.False(near.InFreeze);
    }

    /// <summary>However long the last one had been in hand.</summary>
    [Fact]
    public void AHammerServesInThisRoomAndTheNext()
    {
        const int hammer = 1022;
        Use(1003);
        player.ChangeScene(Battle.AddRoom("second"));
        Battle.Step(60);
        // Used again in the second room, the hammer counts from there: it still holds in the third
        // room and is gone in the fourth.
        Use(0);
        player.ChangeScene(Battle.AddRoom("third"));
        Battle.Step();
        Assert.True(player.BuffContainer.Holds(hammer));
        player.ChangeScene(Battle.AddRoom("fourth"));
        Battle.Step();
        Assert.False(player.BuffContainer.Holds(hammer));
    }

    [Fact]
    public void APigBreaksIntoCoins()
    {
        Use(305);
        Assert.Equal(8, Room.allAssetUnit.Count);
        // A pocket can be empty, that is null, hence the null check.
        Assert.DoesNotContain(player.Items, item => item?.Data.DataId == 305);
    }

    [Fact]
    public void AHornGivesStrengthForAWhile()
    {
        var before = player.Attr.ClampSpeed;
        Use(306);
        Battle.Step(5);
        Assert.True(player.Attr.ClampSpeed > before);
        Assert.True(near.Attr.Hp < 1000);
        Battle.Step(250);
        Assert.Equal(before, player.Attr.ClampSpeed);
    }

    [Fact]
    public void CrackersGoOffUnderWhatIsNear()
    {
        Use(1011);
        Battle.Step(20);
        Assert.True(near.Attr.Hp < 1000);
        Assert.Equal((50, 1000), (player.Attr.Hp, far.Attr.Hp));
    }

    [Fact]
    public void LunchAndItsMoneyComeAtOnce()
    {
        player.Attr.Coins = 0;
        Use(1012);
        Assert.Equal((70, 12), (player.Attr.Hp, player.Attr.Coins));
    }

    [Fact]
    public void WhatASavedHeroCarriedReplacesWhatAFreshOneIsGiven()
    {
        var fresh = player.Save();
        Use(303);
        var saved = player.Save();
        // Restoring swaps what is in the pocket, in both directions. The item that gives way must
        // not turn up on the floor, where it could be taken as a second one.
        player.RestoreAfterStart(fresh);
        Assert.Equal(301, player.FirstItem.Data.DataId);
        player.RestoreAfterStart(saved);
        Assert.Equal(303, player.FirstItem.Data.DataId);
        Assert.DoesNotContain(Room.allAssetUnit, static unit => unit.Data.data is ItemData);
    }

    /// <summary>And none is lost by a press without any bomb.</summary>
    [Fact]
    public void PowderStrengthensThreeBombs()
    {
        player.Attr.Bomb = 1;
        var plain = Drop();
        Use(1002);
        // The first Drop spent the only bomb, so this press drops nothing. It must not use up one
        // of the three strengthened bombs, which the four drops below would show.
        player.DropBomb(player.Position, false, 1, default, true);
        player.Attr.Bomb = 4;
        Assert.Equal([plain * 2, plain * 2, plain * 2, plain], [Drop(), Drop(), Drop(), Drop()]);

        int Drop()
        {
            // Full life before each bomb, so that the returned loss belongs to this bomb alone.
            near.Attr.SetHp(1000, false);
            player.DropBomb(player.Position, false, 1, default, true);
            Battle.Step(70);
            return 1000 - near.Attr.Hp;
        }
    }

    [Fact]
    public void MarblesAreAsStrongAsTheirJar()
    {
        player.SetBombMod((AssetData)AssetDatabase.Instance.Get(793).Clone(), false);
        var plain = Marble();
        // The ratio starts at 1, so adding 1 doubles it.
        player.Attr.BombDamageRatio += 1;
        Assert.Equal(plain * 2, Marble());

        int Marble()
        {
            player.DropBomb(player.Position, false, 0, default, false);
            Battle.Step(50);
            var marbles = DungeonUnitManager.FindUnitsByType<Projectile>(Room);
            Assert.Equal(12, marbles.Length);
            // Lets these marbles vanish before the next call, which again expects exactly 12. The
            // array still holds them, so their damage can be read afterwards.
            Battle.Step(300);
            return marbles[0].SourceSetDamageData.value;
        }
    }

    /// <summary>The common one, the glazed and the stout one, which makes room for more.</summary>
    [Theory]
    [InlineData(28, 20)]
    [InlineData(902, 20)]
    [InlineData(903, 20)]
    public void AHeartHealsAShareOfLifeAsWellForWhoBoughtThat(int heart, int healed)
    {
        Assert.Equal(50 + healed, Taken());
        player.Attr.extraHpByRatio = 0.04f;
        Assert.Equal(50 + healed + LSMath.Whole(player.Attr.MaxHp * 0.04f), Taken());

        // With a heart of gold none heals at all.
        player.AddUpgradeCard(1331, true, default);
        // The card stops the healing only: 903 still brings 10 with the room it makes, from 50 to
        // 60.
        Assert.Equal(heart == 903 ? 60 : 50, Taken());

        int Taken()
        {
            player.Attr.SetHp(50, false);
            player.PickUp(AssetDatabase.Instance.Get(heart).Clone(), true);
            return player.Attr.Hp;
        }
    }

    private Scene Room => Battle.Room;

    /// <summary>
    /// Needs a hero with 50 life and a whole ward. Blows of 10 leave him at 50 twice, and the third
    /// takes him to 40, which proves that the ward ends there.
    /// </summary>
    private void TakesTwoBlows()
    {
        for (var blows = 1; blows <= 3; blows++)
        {
            TestBattle.Hit(player, null, new DamageData { value = 10 });
            Assert.Equal(blows < 3 ? 50 : 40, player.Attr.Hp);
        }
    }

    /// <summary>
    /// Runs ten frames and calls the room's own Update after each; the tests with something lying
    /// on the ground use it instead of Battle.Step alone.
    /// </summary>
    private void Wait()
    {
        for (var frame = 0; frame < 10; frame++)
        {
            Battle.Step();
            Battle.Room.Update();
        }
    }

    /// <param name="id">0 for what the hero came with.</param>
    private void Use(int id)
    {
        if (id > 0)
        {
            // Empties the first pocket, so that the new item lands where the button uses it.
            player.DropItem(0, false);
            player.PickUp(AssetDatabase.Instance.Get(id).Clone(), true);
        }

        player.Attr.SetVitality(100, false);
        Battle.Step();
        player.inputData.useItemDown = true;
        Battle.Step();
        // Guards the tests against a press that was refused, which would otherwise look like an
        // item without effect. A free use fails here too.
        Assert.True(player.Attr.Vitality < 100);
    }
}
