/*
 * Two heroes with chip 4091 put up their poles by hitting one of five tied foes. A single blow
 * must then cost the group about twice its value, though two poles stand.
 */
using System;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Upgrades;

public sealed class MaypoleTests() : BattleTest(content: true)
{
    /// <summary>Two heroes plant a pole each at the same place.</summary>
    [Fact]
    public void TwoOfThemDoubleABlowOnce()
    {
        const int chip = 4091;
        const int most = 1000000;
        Player[] heroes = [Battle.AddHero(LSVector2.zero, 0), Battle.AddHero(LSVector2.zero, 1)];
        GameManager.Instance.autoAttackType = [.. Enumerable.Repeat(AutoAttackType.ManualAttack, Math.Max(2, GameManager.Instance.autoAttackType.Length))];
        Battle.Step(600);
        var tied = Enumerable.Range(0, 5).Select(place => Battle.AddDummy(new LSVector2(2, place - 2), most)).ToArray();
        foreach (var hero in heroes)
        {
            hero.AddUpgradeCard(chip, true, default);
            // These blows bring the poles up; the count of two is checked before any loss is
            // measured.
            for (var i = 0; i < 12; i++)
            {
                TestBattle.Hit(tied[0], hero, new DamageData { FromType = DamageFromType.WeaponNormal });
            }
        }

        Battle.Step(45);
        Assert.Equal(2, DungeonUnitManager.FindUnitsByType<DUTotem>(Battle.Room).Count());
        var before = tied.Sum(static foe => foe.Attr.Hp);
        TestBattle.Hit(tied[0], heroes[0], new DamageData { value = 1000 });
        Battle.Step(10);
        // The foe that is hit loses 1000 and the group up to 1000 more. A second pole sharing the
        // same blow would bring the sum near 3000.
        Assert.InRange(before - tied.Sum(static foe => foe.Attr.Hp), 1990, 2000);
    }
}
