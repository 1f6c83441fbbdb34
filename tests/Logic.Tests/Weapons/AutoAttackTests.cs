using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Weapons;

/// <summary>Heroes who strike by themselves, with each weapon of the game.</summary>
public sealed class AutoAttackTests() : BattleTest(content: true)
{
    /// <summary>He begins as soon as somebody is in the weapon's reach, who must feel it then.</summary>
    [Fact]
    public void WhoeverHeStrikesAtIsHitFromAllSides()
    {
        var hero = Battle.AddHero(LSVector2.zero, 0);
        hero.invincible.SetValue("test", true);
        var foe = Battle.AddDummy(new LSVector2(7, 7), 100000000);
        Battle.Step(45);
        var hits = 0;
        hero.onBeforeAttackToMonster += (_, _) => hits++;
        foreach (var id in AssetDatabase.Instance.objects.Values.Where(static asset => asset.data is WeaponData { fixedWeaponSkill.Length: > 0 } && asset.IsRootAsset).Select(static asset => asset.DataId).ToList())
        {
            // The same chance for each, however many come before it.
            LSRandom.instance = LSRandom.New(7);
            var weapon = TestWeapons.Take(hero, id);
            for (var degree = 0; degree < 360; degree += 30)
            {
                // What still flies is over before the next one begins.
                var way = Player.MoveDegreeToDir(degree);
                Stand(way * 7.6f, 30);
                hits = 0;
                Stand(way * (weapon.AimAssistRadius + 7.6f - hero.GetAimDistance(foe) - 0.1f), 75);
                Assert.True(hits > 0, $"{id} reaches nobody {weapon.AimAssistRadius} away at {degree}");
            }
        }

        void Stand(LSVector2 place, int frames)
        {
            hero.Position = LSVector2.zero;
            place += hero.BodyPosition;
            for (var frame = 0; frame < frames; frame++)
            {
                foe.Position += place - foe.BodyPosition;
                Battle.Step();
            }
        }
    }

    /// <summary>Also in the frame in which the next shot would begin. While it rests, it does not come, and holds no shot up.</summary>
    [Theory]
    [InlineData(101, 3)]
    [InlineData(161, 17)]
    [InlineData(721, 708)]
    public void EachPressOfTheSecondButtonIsHeardBetweenHisShots(int id, int skill)
    {
        var hero = Battle.AddHero(LSVector2.zero, 0);
        Battle.AddDummy(new LSVector2(2, 0), 100000000);
        var (specials, shots) = (0, 0);
        hero.onSpecialAttackWorkBegin += _ => specials++;
        hero.onNormalAttack += () => shots++;
        for (var press = 0; press < 30; press++)
        {
            TestWeapons.Take(hero, id, skill);
            Battle.Step(30 + press);
            hero.inputData.fire2Down = true;
            Battle.Step(30);
            Assert.Equal(press + 1, specials);
        }

        // At the end of a roll, too.
        for (var press = 0; press < 30; press++)
        {
            TestWeapons.Take(hero, id, skill).LeftCDTime = 9;
            hero.ResetPlayerSkillCD();
            hero.inputData.skillDown = true;
            Battle.Step(press);
            hero.inputData.fire2Down = true;
            shots = 0;
            Battle.Step(60);
            Assert.True(shots > 0);
        }

        Assert.Equal(30, specials);
    }
}
