using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Upgrades;

/// <summary>What chips say, where it hangs on a rule and not on their records alone.</summary>
public sealed class ChipPromiseTests() : BattleTest(content: true)
{
    /// <summary>"Every 20 s" begins with the first time, not with 20 s of nothing.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void WhatRestsLongMayBeReadyAsAFloorBegins(bool readyAtOnce, int times)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        var before = player.Attr.Bomb;
        var effect = new EffectOwnerAttrRecoverData { bomb = 1, cd = 20, readyAtOnce = readyAtOnce }.CreateEntity(player);
        effect.DoEffect(default);
        effect.DoEffect(default);
        Assert.Equal(times, player.Attr.Bomb - before);
        Battle.Step(20 * 30 + 2);
        effect.DoEffect(default);
        Assert.Equal(times + 1, player.Attr.Bomb - before);
    }

    /// <summary>Both let through 24 hit points of a blow; one goes, the other stays.</summary>
    [Fact]
    public void ThickBottomHoldsWhenPatchworkGoes()
    {
        const int patchwork = 4341;
        const int thickBottom = 1032;
        var player = Battle.AddHero(LSVector2.zero, 0);
        player.AddUpgradeCard(patchwork, true, default);
        player.Attr.maxHp += 192 - player.Attr.ClampMaxHp;
        player.AttachBuff(thickBottom, default, default);
        player.RemoveUpgradeCard(0, true, FP.Zero, false);
        player.Attr.SetHp(150, false);
        TestBattle.Hit(player, Battle.AddHero(LSVector2.one, 0), new DamageData { value = 100 });
        Assert.Equal(126, player.Attr.Hp);
    }

    /// <summary>Who comes through a room that a bonfire has made new enters it for the first time again.</summary>
    [Fact]
    public void SoftHeartsCountsOnceInARoomThatIsFoughtForTwice()
    {
        const int softHearts = 1093;
        var player = Battle.AddHero(LSVector2.zero, 0);
        player.AddUpgradeCard(softHearts, true, default);
        var next = Battle.AddRoom("next", beforeLoading: static room => room.sceneWorldOffset = room.cacheInitSceneWorldOffset = new LSVector(0, 40, 0));
        next.ChangePhysicsWorld(player, next);
        var chance = next.ownHeartDropRate;
        Battle.Room.ChangePhysicsWorld(player, Battle.Room);
        GameManager.Instance.LevelUp();
        next.ChangePhysicsWorld(player, next);
        Assert.Equal((true, chance), (chance > FP.Zero, next.ownHeartDropRate));
    }
}
