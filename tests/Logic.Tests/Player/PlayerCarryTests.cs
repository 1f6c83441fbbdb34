/*
 * Checks what a player carries and spends (items, bombs, coins, cards) and what of it survives the
 * change to the next floor. The constructor registers small test data under fixed ids, which the
 * tests use again: consumables 1 to 5, bomb mod 20 for bomb 1, and upgrade cards 31 to 33. For a
 * change of floor, NextFloor saves the hero, sends the record through the serializer and restores
 * it into a newly added player. Input tests set a flag in inputData and then step the battle,
 * which is when it is acted on.
 */
using System.Linq;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Players;

/// <summary>Items, bombs and what goes along to the next floor.</summary>
public sealed class PlayerCarryTests : BattleTest
{
    private readonly Player player;

    public PlayerCarryTests()
    {
        // Five items that are gone after one use; tests tell them apart by id alone.
        for (var id = 1; id <= 5; id++)
        {
            Battle.Put(AssetDatabase.Instance, id, new AssetData { data = new ConsumableItemData { useCount = 1 } });
        }

        Battle.Put(BombDatabase.Instance, 1, new NormalBombData { costBomb = 1 });
        Battle.Put(AssetDatabase.Instance, 20, new AssetData { data = new BombModData { bombID = 1, cd = 1 } });
        Battle.Put(UpgradeCardDatabase.Instance, 31, new UpgradeAffixData());
        // The only curse among the three cards, placed between two plain ones so that its removal
        // shows in the remaining order.
        Battle.Put(UpgradeCardDatabase.Instance, 32, new UpgradeAffixData { type = UpgradeCardType.Curse });
        Battle.Put(UpgradeCardDatabase.Instance, 33, new UpgradeAffixData());
        player = Battle.AddPlayer(LSVector2.zero);
        player.SetBombMod((AssetData)Asset(20), false);
    }

    /// <summary>
    /// With two slots, 1 and 2 fill the row; 3 then goes to the front, 1 moves back and 2 falls
    /// out, which gives [3, 1].
    /// </summary>
    [Fact]
    public void TheNewestItemPushesTheLastOneOutOfAFullRow()
    {
        Assert.All([1, 2, 3], id => Assert.True(player.PickUp(Asset(id), true)));
        Assert.Equal([3, 1], ItemIds(player));
        player.Attr.ReduceItemSlot(9);
        Assert.False(player.PickUp(Asset(4), true));
        Assert.Empty(player.Items);
        // The slot count stops at 0 and at 4. Had it gone below zero, 2 - 9 + 9 would give 2 here
        // instead of 4.
        player.Attr.AddItemSlot(9);
        Assert.Equal((4, 4), (player.Items.Length, player.Attr.ItemSlot));
    }

    [Fact]
    public void WhoBeginsWithMoreThanHeCanCarryKeepsTheNewest()
    {
        Battle.Room.pathfindingMap = null;
        // Three default items for two slots end exactly as if they had been picked up one after
        // the other.
        var other = Battle.AddPlayer(LSVector2.zero, template => template.defaultItems = [1, 2, 3]);
        Assert.Equal([3, 1], ItemIds(other));
    }

    /// <summary>
    /// LSRandom.instance is shared by the whole battle. With the same seed, the first draw after
    /// Save must equal the first draw without it; a Save that drew a number would shift everything
    /// that follows.
    /// </summary>
    [Fact]
    public void ASavedRunGoesOnAsOneThatIsNot()
    {
        player.Attr.DodgeRate = 0.3f;
        LSRandom.instance = LSRandom.New(7);
        var expected = LSRandom.Range(0, int.MaxValue);
        LSRandom.instance = LSRandom.New(7);
        player.Save();
        Assert.Equal(expected, LSRandom.Range(0, int.MaxValue));
    }

    [Fact]
    public void AnItemIsUsedUpUnlessTheUseIsFree()
    {
        player.PickUp(Asset(1), true);
        player.useItemFreeCount = 1;
        // The first use spends the free one and leaves the item (left is 1); the second finds the
        // count at 0 and uses the item up (left is 0).
        for (var left = 1; left >= 0; left--)
        {
            Battle.Step();
            player.inputData.useItemDown = true;
            Battle.Step();
            Assert.Equal(left, ItemIds(player).Length);
            Assert.Equal(0, player.useItemFreeCount);
        }
    }

    [Fact]
    public void AHeartWaitsForAWoundAndCoinsAreShared()
    {
        var friend = Battle.AddPlayer(LSVector2.one);
        Battle.Put(AssetDatabase.Instance, 10, new AssetData
        {
            data = new DirectUseItemData { condition = [DirectUseItemCondition.NotFullHP], attributes = [Gives(AttributeType.HP, 20), Gives(AttributeType.Coin, 5)] },
        });
        // Doubles only his own share: 5 coins bring him from 100 to 110, while his friend gets the
        // plain 5 and has 105.
        player.Attr.coinIncreateRate = 2;
        var heart = Asset(10);
        Assert.False(player.PickUp(heart, true));
        player.Attr.SetHp(50, false);

        // Nothing heals him.
        player.disableHpRecover.SetValue("curse", true);
        Assert.False(player.PickUp(heart, true));
        player.disableHpRecover.SetValue("curse", false);
        Assert.True(player.PickUp(heart, true));
        // At 70 of 100 he is still wounded, so this refusal comes from the heart being spent and
        // not from its condition.
        Assert.False(player.PickUp(heart, true));
        Assert.Equal((70, 110, 105), (player.Attr.Hp, player.Attr.Coins, friend.Attr.Coins));

        static PropAttribute Gives(AttributeType type, int value) => new() { type = type, value = value };
    }

    /// <summary>A room that is new is saved as he comes in: by then they are his.</summary>
    [Theory]
    [InlineData(DungeonRoomState.Inactive, 0)]
    [InlineData(DungeonRoomState.Cleaned, 60)]
    public void CoinsThatFlyToAPlayerReachHimInTheNextRoomToo(DungeonRoomState state, int frames)
    {
        Battle.Put(AssetDatabase.Instance, 10, new AssetData
        {
            data = new DirectUseItemData { canBePlayerSuck = true, attributes = [new PropAttribute { type = AttributeType.Coin, value = 5 }] },
        });
        var next = Battle.AddRoom("next");
        next.CurrentState = state;
        Battle.Room.CurrentState = DungeonRoomState.Cleaned;
        ((AssetData)Asset(10)).CreateAssetUnit(new LSVector2(-3, 0), Battle.Room, null, null, null);
        // Gives the coin five frames to set out from three units away, so it is still under way
        // when he changes rooms.
        Battle.Step(5);
        // In the Inactive case no frame follows, so the coins have to be credited before this call
        // returns. A Cleaned room gets 60 frames for it.
        next.ChangePhysicsWorld(player, next);
        Battle.Step(frames);
        Assert.Equal(105, player.Attr.Coins);
    }

    [Theory]
    [InlineData(8, true, 0)]
    [InlineData(7, false, 7)]
    public void HalfOfFifteenCoinsIsEight(int coins, bool bought, int left)
    {
        // 15 at half price is 7.5 and is charged as 8: eight coins buy and leave 0, while seven
        // buy nothing and stay 7.
        player.Attr.coins = coins;
        player.Attr.priceDecreaseRate = FP.Half;
        var asset = (AssetData)Asset(1);
        asset.data.price = 15;
        asset.spawnType = EAssetSpawnType.Vendor;
        Assert.Equal(bought, player.Buy(asset));
        Assert.Equal((left, bought ? 1 : 0), (player.Attr.Coins, ItemIds(player).Length));
    }

    /// <summary>A foe stands to the right, and he walks up.</summary>
    [Theory]
    [InlineData(-1, 1, 0)]
    [InlineData(90, 0, -1)]
    [InlineData(180, -1, 0)]
    public void ABombGoesWhereThePointerIsAndElseToTheFoe(int aim, int x, int y)
    {
        TestWeapons.PutBullet(Battle);
        TestWeapons.PutGun(Battle);
        TestWeapons.Take(player, TestWeapons.Gun).ConfigData.aimAssistRadius = 6;
        // Replaces the constructor's bomb under the same id with one that moves; the mod he wears
        // finds it by bombID.
        Battle.Put(BombDatabase.Instance, 1, new NormalBombData { moveData = new() { distance = 2, duration = 1 } });
        Battle.AddDummy(new LSVector2(3, 0));
        Battle.Step(2);
        (player.inputData.moveDegree, player.inputData.aimDegree, player.inputData.useBombDown) = (270, aim, true);
        // He walks at 270 degrees, which is up, since 90 points to negative y. No expected result
        // is up, so a bomb that followed his steps would fail each case. An aim of -1 means no
        // pointer, and the foe at the right decides.
        Battle.Step(2);
        var way = Assert.Single(DungeonUnitManager.FindUnitsByType<Bomb>(Battle.Room)).MoveData.Direction;
        // Rounded because a direction computed from an angle in fixed-point numbers need not hit 0
        // and 1 exactly.
        Assert.Equal((x, y), (LSMath.Round(way.x).AsInt(), LSMath.Round(way.y).AsInt()));
    }

    [Fact]
    public void BombsWaitForTheirCoolDownAndTheStock()
    {
        var refused = TestBattle.Hear<BombCDCannotUse>(player);
        Press();
        Assert.Equal(2, player.Attr.Bomb);
        // Pressed again in the next frame, inside the cool-down: the stock stays at 2 and one
        // refusal is heard.
        Press();
        Assert.Equal((2, 1), (player.Attr.Bomb, refused.Count));
        // Each wait of 31 frames outlasts the cool-down. The first two presses use up the stock,
        // the other two find it empty.
        for (var i = 0; i < 4; i++)
        {
            Battle.Step(31);
            Press();
        }

        Assert.Equal(0, player.Attr.Bomb);
        // The last press was only one frame ago, so a throw without a bomb must not have started
        // the cool-down.
        Assert.True(player.IsBombCDFinish);

        void Press()
        {
            player.inputData.useBombDown = true;
            Battle.Step();
            player.ReadEvent();
        }
    }

    /// <summary>
    /// Gives him a value of nearly every kind and reads them back from the new hero. The one that
    /// must not come along is extraDamage, which is 0 again.
    /// </summary>
    [Fact]
    public void AHeroGoesToTheNextFloorAsItWas()
    {
        player.Attr.AddItemSlot(1);
        Assert.All([1, 2, 3], id => Assert.True(player.PickUp(Asset(id), true)));
        // The argument is a slot index: item 2 leaves from the middle. ItemIds skips the gap, so
        // the row's length of 3 is checked separately.
        player.DropItem(1, false);
        player.PutOn(Battle.Put(AssetDatabase.Instance, 40, new AssetData { data = new AccessoryAngelData() }), false);
        player.AddUpgradeCard(31, true, default);
        player.Attr.MaxHp = 150;
        player.Attr.SetHp(42, false);
        player.Attr.extraDamage = 9;
        player.Attr.coins = 77;
        player.CurrentEnergyLevel = 3;
        player.ReliveUsedThisBattle = true;
        player.forceCriticalNextTime = true;
        var next = NextFloor(player);
        Assert.Equal([1, 3], ItemIds(next));
        Assert.Equal((3, 3), (next.Items.Length, next.Attr.ItemSlot));
        Assert.Equal(40, next.Equips[EquipSlotType.Accessory].Data.DataId);
        Assert.Equal([31], next.UpgradeCards.Select(card => card.DataId));
        Assert.Equal((150, 42, 0, 77), (next.Attr.MaxHp, next.Attr.Hp, next.Attr.extraDamage, next.Attr.Coins));
        Assert.Equal((3, true, 20), (next.CurrentEnergyLevel, next.ReliveUsedThisBattle, next.CurrentBombMod.assetData.DataId));
        Assert.Equal((ActorLiveState.Alive, true), (next.LiveState, next.forceCriticalNextTime));
    }

    /// <summary>
    /// The bombs he had at death must outlast both the change of floor and the revival, while card
    /// 32, the curse, is gone and the others keep their order.
    /// </summary>
    [Fact]
    public void AGhostStaysOneAndCursesEndWithDeath()
    {
        Assert.All([31, 32, 33], id => player.AddUpgradeCard(id, true, default));
        player.Attr.Bomb = 2;
        player.ChangeHPDirect(-100, false, true, true);
        Battle.Step(20);
        var next = NextFloor(player);
        Assert.True(next.IsGhost);
        Battle.Step(20);
        next.ChangeHPAndGoToAlive(100, false, false, true);
        Battle.Step(20);
        Assert.Equal((ActorLiveState.Alive, 2), (next.LiveState, next.Attr.Bomb));
        Assert.Equal([31, 33], next.UpgradeCards.Select(card => card.DataId));
    }

    /// <summary>On every floor, and after each is left and gone on with: what is given for a while ends as if nothing had been between.</summary>
    [Fact]
    public void WhatIsLentIsTakenBackOnWhateverFloorItEnds()
    {
        TestWeapons.PutBlade(Battle);
        Battle.Put(BuffDatabase.Instance, 1, new BuffAttrEnhanceData { duration = 5 });
        Battle.Put(UpgradeCardDatabase.Instance, 34, new UpgradeAffixData
        {
            affixData =
            [
                new AffixData
                {
                    // His friend stands at (1, 1), about 1.4 from the start and on the very spot
                    // where NextFloor puts the new hero, so the condition holds on every floor.
                    condition = new OnOtherPlayerInDistanceData { radius = 2 },
                    effects = [new EffectOwnerAttrEnhanceData { enhance = new AttributeEnhance { damage = 5 } }],
                },
            ],
        });
        var friend = Battle.AddPlayer(LSVector2.one);
        var hero = player;
        var weapon = TestWeapons.Take(hero, TestWeapons.Blade);
        hero.AddUpgradeCard(34, true, default);
        // Taken before the first frame, while the card has not yet added its 5; the checks below
        // count from this value.
        var (alone, damage) = (hero.PanelDamageInGame, hero.Attr.damage);
        for (var floor = 0; floor < 3; floor++)
        {
            Battle.Step();
            Assert.Equal(damage + 5, hero.Attr.damage);
            hero.Weapon.SwitchToWeapon(new WeaponData { AssetDataID = 200, damageRatio = 3 }, 8, false);
            hero.AttachBuff(1, new BuffExtraEnhance { attrBuffDmg = 7 }, default);
            // 5 from the card and 7 from the buff.
            Assert.Equal(damage + 12, hero.Attr.damage);
            var left = hero;
            hero = NextFloor(hero);
            // The hero left behind must go, or he would remain in the battle as another player
            // close by and could keep the card's condition true.
            GameManager.Instance.allPlayers.Remove(left);
            DungeonUnitManager.Destroy(left);
            Assert.Equal(damage + 12, hero.Attr.damage);
            // Longer than the buff's duration of 5: its 7 must go, the card's 5 must stay.
            Battle.Step(160);
            Assert.Equal(damage + 5, hero.Attr.damage);
        }

        // About 7 away from him and outside the radius of 2, so the card must now take its 5 back
        // too.
        friend.Position = new LSVector2(6, 6);
        Battle.Step(2);
        Assert.Equal((damage, alone), (hero.Attr.damage, hero.PanelDamageInGame));
    }

    /// <summary>The record takes the way through a save file.</summary>
    private Player NextFloor(Player hero)
    {
        // Going through bytes makes sure that nothing is carried over by a shared reference; what
        // the serializer does not write is lost. The old hero stays in the battle unless the
        // caller removes him.
        var record = ContentSerializer.Read<PlayerLevelSaveData>(ContentSerializer.Write(hero.Save()), "test");
        var next = Battle.AddPlayer(LSVector2.one);
        next.RestoreAfterStart(record);
        return next;
    }

    /// <summary>
    /// Cloned because tests change price and spawnType, which would otherwise stay in the database
    /// entry.
    /// </summary>
    private static DungeonUnitData Asset(int id) => AssetDatabase.Instance.Get(id).Clone();

    private static int[] ItemIds(Player hero) => [.. hero.Items.Where(item => item != null).Select(item => item.Data.DataId)];
}
