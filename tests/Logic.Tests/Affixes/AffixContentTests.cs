/*
 * Runs weapon affixes, a drop list and a bomb mod from the content databases in a simulated
 * battle. Strength takes a snapshot of the player that is compared before and after an affix, and
 * Hit builds the plain blow of 10 that sets affixes off.
 */
using System.Collections.Generic;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Affixes;

/// <summary>The affixes that weapons of the game may have.</summary>
public sealed class AffixContentTests() : BattleTest(content: true)
{
    /// <summary>In a fight where they all have something to do.</summary>
    [Fact]
    public void NoWeaponAffixLeavesAnythingBehind()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        player.invincible.SetValue("test", true);
        player.Attr.SetHp(20, false);
        foreach (var (id, affix) in WeaponAffixDatabase.Instance.objects)
        {
            // Taken anew for each affix, so a difference belongs to the affix just run; its id
            // stands on both sides of the assertion only to name it on failure.
            var before = Strength(player);
            var running = new AffixList();
            running.Start(affix.affixData, player);
            for (var i = 0; i < 20; i++)
            {
                // Targets cycle through x 2 to 5 and y 0 to 2; i = 7 gives (5, 1).
                var target = Battle.AddDummy(new LSVector2(2 + i % 4, i % 3), 30);
                target.ReceiveDamage(Hit(player));
                target.ReceiveDamage(Hit(player));
                player.OnAfterCriticalDamage(target);
                // The critical hit and the kill are reported by hand, so these triggers do not
                // depend on how the two blows turned out.
                player.OnKilledMonster(target, Hit(player));
                Battle.Step(3);
                DungeonUnitManager.Destroy(target);
                Battle.Room.monsters.Remove(target);
            }

            running.Clear();
            // Timed effects may outlast Clear, so they get 350 steps to run out before the
            // comparison.
            Battle.Step(350);
            Assert.Equal((id, before), (id, Strength(player)));
        }
    }

    /// <summary>The list that elite monsters drop from.</summary>
    [Fact]
    public void ElitesLeaveWeaponsWithAffixesAndOtherBombs()
    {
        Battle.AddHero(LSVector2.zero, 0);
        var left = new List<DungeonItemData>();
        // Drops are rolled by chance, hence a hundred rolls before looking for both kinds.
        for (var i = 0; i < 100; i++)
        {
            foreach (var drop in AssetDropListDatabase.Instance.Get(202).Generate(default))
            {
                drop.CreateUnit(Battle.Room, false, new DropCallbacks { created = unit => left.Add(((AssetUnit)unit).Data.data) });
            }
        }

        DungeonUnitManager.Start();
        Assert.Contains(left, item => item is WeaponData { randomWeaponAffix.Count: 1 });
        Assert.Contains(left, item => item is BombModData);
    }

    [Fact]
    public void AFrostBombFreezesWhomItDoesNotKill()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        // A clone is handed over, which keeps the shared database entry out of the player's hands.
        player.SetBombMod((AssetData)AssetDatabase.Instance.Get(152).Clone(), false);
        var near = Battle.AddDummy(new LSVector2(1, 0), 1000);
        player.DropBomb(player.Position, false, 1, default, true);
        Battle.Step(70);
        Assert.Equal((true, true), (near.InFreeze, near.Attr.Hp < 1000));
        // The freeze holds at step 70 and must have ended by step 130.
        Battle.Step(60);
        Assert.False(near.InFreeze);
    }

    private static (int, FP, FP, int) Strength(Player player) => (player.Attr.damage, player.Attr.extrDamageRatio, player.Attr.SpeedRatio, player.BuffContainer.GetAllBuff().Count);

    private static AttackInfo Hit(Player player)
    {
        var info = AttackInfo.Default(player.GetTransmitDamage(false, false));
        info.damage = new Damage(player, player) { value = 10, FromType = DamageFromType.WeaponSpecial };
        return info;
    }
}
