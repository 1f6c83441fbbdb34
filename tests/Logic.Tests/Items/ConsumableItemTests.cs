/*
 * Checks when a consumable item may be used, what the use takes and what it gives. Most tests use
 * affix effect 1, which adds one bomb, so with Bomb set to 0 at the start the bomb count tells how
 * many uses went through. Give puts an item into the player's first pocket and Press tries to use
 * it. A Battle.Step has to come between the two, since an item just received cannot be used yet.
 */
using System.Collections.Generic;
using System.Linq;
using Common;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Items;

/// <summary>What the use of an item costs, and when it is refused.</summary>
public sealed class ConsumableItemTests : BattleTest
{
    private readonly Player player;

    public ConsumableItemTests()
    {
        Battle.Put(AffixEffectDatabase.Instance, 1, new EffectOwnerAttrRecoverData { bomb = 1 });
        player = Battle.AddPlayer(LSVector2.zero);
        player.Attr.Bomb = 0;
        player.Attr.SetVitality(50, false);
    }

    [Theory]
    [InlineData(AttributeType.HP, 60, 61)]
    [InlineData(AttributeType.Coin, 30, 31)]
    [InlineData(AttributeType.Vitality, 40, 41)]
    public void AUseTakesItsPriceOrNothing(AttributeType type, int affordable, int tooMuch)
    {
        player.Attr.SetHp(60, false);
        player.Attr.coins = 30;
        // The surcharge of 10 comes on top of a vitality price: with 50 in hand a price of 40 is
        // just affordable and 41 is not. Hp and coins carry no surcharge, so 60 and 30 can be
        // spent down to 0.
        player.Attr.additionVitalityCost = 10;
        var (hp, coins, vitality) = (player.Attr.Hp, player.Attr.Coins, player.Attr.Vitality);

        // The refused use comes first, so that it is checked against untouched values.
        Use(tooMuch);
        Assert.Equal((0, hp, coins, vitality), (player.Attr.Bomb, player.Attr.Hp, player.Attr.Coins, player.Attr.Vitality));
        Use(affordable);
        Assert.Equal(1, player.Attr.Bomb);
        Assert.Equal(0, type switch { AttributeType.HP => player.Attr.Hp, AttributeType.Coin => player.Attr.Coins, _ => player.Attr.Vitality });

        void Use(int price)
        {
            player.DropItem(0, false);
            // Only effect 1 is registered by this class; the ids 0 and 99 before it must not keep
            // it from working.
            Give(new ConsumableItemData { useCount = 1, affixEffects = [0, 99, 1], costs = [new PropAttribute { type = type, value = price }] });
            Battle.Step();
            Press();
        }
    }

    [Fact]
    public void ADraughtWaitsForAWound()
    {
        var refused = new List<ErrorReason>();
        OVEvent.ViewLayerEvent.Connect<UIErrorHint>(Hear);
        var item = Give(new ConsumableItemData { useCount = 2, affixEffects = [1], onlyMends = true });
        Battle.Step();
        Press();
        // One point below the maximum is wound enough, so the second refusal can only come from
        // the forbidden healing.
        player.Attr.SetHp(player.Attr.ClampMaxHp - 1, false);
        player.disableHpRecover.SetValue("crack", true);
        Press();
        OVEvent.ViewLayerEvent.Update();
        // ViewLayerEvent is static, so a handler left connected would go on hearing the events of
        // later tests.
        OVEvent.ViewLayerEvent.DisConnect<UIErrorHint>(Hear);
        Assert.Equal((0, 2), (player.Attr.Bomb, item.LeftUseCount));
        Assert.Equal([ErrorReason.NotHurt, ErrorReason.CannotHeal], refused);
        player.disableHpRecover.SetValue("crack", false);
        Press();
        Assert.Equal((1, 1), (player.Attr.Bomb, item.LeftUseCount));

        void Hear(UIErrorHint hint) => refused.Add(hint.errorReason);
    }

    [Fact]
    public void AnItemRestsBetweenItsUsesAndGoesWithTheLast()
    {
        var item = Give(new ConsumableItemData { useCount = 2, cdTime = FP.Half, affixEffects = [1] });
        Press();
        Assert.Equal(0, player.Attr.Bomb);
        Battle.Step();
        Press();
        // The rest of half a second lies between the two tries: 14 frames after the first use the
        // press is refused, 16 frames after it works.
        Battle.Step(14);
        Press();
        Assert.Equal((1, 1), (player.Attr.Bomb, item.LeftUseCount));
        Battle.Step(2);
        Press();
        Assert.Equal(2, player.Attr.Bomb);
        Assert.Null(player.FirstItem);
    }

    /// <summary>A free use pays nothing and lasts; one that an affix starts asks for neither.</summary>
    [Fact]
    public void WhatIsFreeCostsNothing()
    {
        var item = Give(new ConsumableItemData { useCount = 1, affixEffects = [1], costs = [new PropAttribute { type = AttributeType.Vitality, value = 500 }] });
        player.useItemFreeCount = 1;
        Battle.Step();
        Press();
        Press();
        // The first press uses up the free count and leaves both the vitality and the item's one
        // use alone. The second would cost 500 with 50 in hand, so it is refused and the bombs
        // stay at 1.
        Assert.Equal((1, 1, 50), (player.Attr.Bomb, item.LeftUseCount, player.Attr.Vitality));
        item.DoEffect(ActorActivityContext.Default(player));
        Assert.Equal(1, player.Attr.Bomb);
    }

    [Fact]
    public void AThrownItemFliesWhereThePlayerPoints()
    {
        Battle.Put(ProjectileDatabase.Instance, 5, new ProjectileData { moveTypes = [new PhysicsMoveData()] });
        Battle.Put(AffixEffectDatabase.Instance, 2, new EffectDropProjectileData { projectileId = 5 });
        Give(new ConsumableItemData { affixEffects = [2] });
        Battle.Step();
        player.inputData.aimDegree = 90;
        Press();
        Battle.Step();
        var thrown = Assert.Single(DungeonUnitManager.Units.Values.OfType<Projectile>());
        // An aim of 90 degrees points down, not up; the small tolerance allows for rounding in the
        // angle.
        Assert.True(LSVector2.Distance(LSVector2.down, thrown.StartDirection) < 0.05f);
    }

    /// <summary>
    /// Reuses asset id 1 for each item and returns what lies in the first pocket, so that pocket
    /// must be empty before the call.
    /// </summary>
    private Item Give(ConsumableItemData data)
    {
        player.AddItem(Battle.Put(AssetDatabase.Instance, 1, new AssetData { data = data }));
        return player.FirstItem;
    }

    /// <summary>
    /// Updates the player with a time step of zero: the use is tried, but no rest between uses runs
    /// down by it.
    /// </summary>
    private void Press()
    {
        player.inputData.useItemDown = true;
        player.Update(FP.Zero);
    }
}
