using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Weapons;

/// <summary>Heroes who strike by themselves, with each weapon of the game.</summary>
public sealed class AutoAttackTests() : BattleTest(content: true)
{
    private const int spitter = 12;

    /// <summary>He begins as soon as somebody is in the weapon's reach, so that whoever is half a step within it must feel it.</summary>
    [Fact]
    public void WhoeverHeStrikesAtIsHit()
    {
        var hero = Battle.AddHero(LSVector2.zero, 0);
        var foe = DungeonUnitManager.CreateMonsterByData(new LSVector2(7, 7), Battle.Room, MonsterDatabase.Instance.Get(spitter));
        Battle.Step(45);
        foe.FSM.IsPause = true;
        var hits = 0;
        hero.onBeforeAttackToMonster += (_, _) => hits++;
        foreach (var id in AssetDatabase.Instance.objects.Values.Where(static asset => asset.data is WeaponData { fixedWeaponSkill.Length: > 0 } && asset.IsRootAsset).Select(static asset => asset.DataId).ToList())
        {
            var weapon = TestWeapons.Take(hero, id);
            foreach (var way in new[] { LSVector2.right, LSVector2.up, LSVector2.down })
            {
                // What still flies is over before the next one begins.
                Stand(7, 60);
                hits = 0;
                Stand(weapon.AimAssistRadius + foe.HurtBox.GetBound().Extents.x - 0.5f, 90);
                Assert.True(hits > 0, $"{id} reaches nobody {weapon.AimAssistRadius} away, {way}");

                void Stand(FP distance, int frames)
                {
                    for (var frame = 0; frame < frames; frame++)
                    {
                        foe.Attr.SetHp(foe.Attr.ClampMaxHp, false);
                        hero.Position = LSVector2.zero;
                        foe.Position += hero.BodyPosition + way * distance - foe.HurtBox.GetBound().Center;
                        Battle.Step();
                    }
                }
            }
        }
    }
}
