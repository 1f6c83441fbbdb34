using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Weapons;

/// <summary>The weapons as they are authored.</summary>
public sealed class WeaponContentTests() : BattleTest(content: true)
{
    [Theory]
    [InlineData(101, 0.7f, 0, 5)]
    [InlineData(101, -0.7f, 0, 5)]
    [InlineData(101, 0, 0.7f, 5)]
    [InlineData(101, 0, -4, 5)]
    [InlineData(111, 0.7f, 0, 5)]
    [InlineData(111, -1.2f, -1.2f, 5)]
    public void AMonsterInReachLosesItsHitPointsInGoodTime(int weapon, float x, float y, int seconds)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        TestWeapons.Take(player, weapon);
        var dummy = Battle.AddDummy(new LSVector2(x, y));
        player.inputData.holdFire1 = true;
        for (var frame = 0; frame < seconds * 30 && dummy.Attr.Hp > 0; frame++)
        {
            Battle.Step();
        }

        Assert.True(dummy.Attr.Hp <= 0, $"{dummy.Attr.Hp} hit points are left");
    }

    [Theory]
    [InlineData(101)]
    [InlineData(111)]
    public void EveryWeaponHasASpecialAttackThatThrowsDown(int weapon)
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        GameManager.Instance.autoAttackType[0] = AutoAttackType.ManualAttack;
        var asset = (AssetData)AssetDatabase.Instance.Get(weapon).Clone();
        ((WeaponData)asset.data).GenerateRandomSpecialAttack();
        player.PutOn(asset, false);
        var dummy = Battle.AddDummy(new LSVector2(0, -1.2f));
        player.inputData.fire2Down = true;
        Battle.Step(20);
        Assert.Equal(AttackForceType.KnockDown, dummy.LastHurtInfo.damage.forceType);
        Assert.InRange(dummy.Attr.Hp, 0, 60);
    }
}
