/*
 * Checks that what a hero brings into a run, such as mods with their brands, relics, talents and a
 * weapon, shows in his attributes and his blows. Wearing turns lists of mods and relics into gear,
 * Enter stores that gear for the next free player and then adds the hero, and Strike measures the
 * damage he does to a dummy. The gear has to be in GameManager before the hero is added, since it
 * takes effect as he enters. Heroes of one test share a battle, so their results can be compared
 * directly.
 */
using System.Collections.Generic;
using System.Linq;
using Common;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using purchase;
using Xunit;

namespace Logic.Tests.Players;

/// <summary>What an agent wears is felt in the fight.</summary>
public sealed class GearTests() : BattleTest(content: true)
{
    private const int Whetstone = 250101;
    private const int GoldRivet = 250206;
    private const int SpentMatch = 240101;
    private const int Tinderbox = 240205;
    private const int SeedPouch = 240206;
    private const int MotherPot = 240218;
    private const int Kindling = 1041;
    private const int Handful = 2011;

    [Fact]
    public void ModsTheirBrandsAndRelicsHitHarder()
    {
        Player[] heroes =
        [
            Enter(new HeroInfokData()),
            Enter(Wearing([new ModValue { itemID = Whetstone, level = 1 }])),
            Enter(Wearing([new ModValue { itemID = Whetstone, level = 5, brands = [3, 3, 3] }])),
            Enter(Wearing([], new VoidArtifactValue { itemID = SpentMatch, level = 5, startNum = 1 })),
        ];
        var (plain, mod, branded, relic) = (Strike(heroes[0]), Strike(heroes[1]), Strike(heroes[2]), Strike(heroes[3]));
        // The relic is compared with the bare hero alone, as its strength says nothing about that
        // of the mods.
        Assert.True(plain > 0 && mod > plain && branded > mod && relic > plain, $"{plain}, with a mod {mod}, with brands {branded}, with a relic {relic}");
    }

    [Fact]
    public void AModStrengthensTheRelicsOfItsKind()
    {
        var relic = new VoidArtifactValue { itemID = 240302, level = 20, startNum = 4 };
        var alone = Enter(Wearing([], relic)).Attr.ClampMaxHp;
        // The Whetstone is of another kind than the relic and must leave the greatest life as the
        // relic alone makes it.
        var other = Enter(Wearing([new ModValue { itemID = Whetstone, level = 5 }], relic)).Attr.ClampMaxHp;
        var same = Enter(Wearing([new ModValue { itemID = 250203, level = 5 }], relic)).Attr.ClampMaxHp;
        Assert.Equal(alone, other);
        Assert.True(same > alone, $"{alone}, with a mod {same}");
        var riveted = Enter(Wearing([new ModValue { itemID = GoldRivet, level = 1 }]));
        // Compared with the authored life of the hero, since this one wears no relic.
        Assert.True(riveted.Attr.ClampMaxHp > riveted.Data.attr.maxHp);
    }

    [Fact]
    public void ARelicOfATalentWorksOnlyWithTheTalent()
    {
        var tinderbox = Wearing([], new VoidArtifactValue { itemID = Tinderbox, level = 1, startNum = 1 });
        Assert.Equal(0, Embers(tinderbox));
        tinderbox.talentLevel = new() { [Kindling] = 1 };
        // The talent alone gives 1 and both together give 2, so the relic adds one, but without
        // the talent it gave 0 above.
        Assert.Equal((1, 2), (Embers(new HeroInfokData { talentLevel = tinderbox.talentLevel }), Embers(tinderbox)));

        // The table may be missing altogether when nothing has been added to it, which counts as
        // none.
        int Embers(HeroInfokData gear) => Enter(gear).Attr.SpecifySurroundNum?.GetValueOrDefault("ember") ?? 0;
    }

    [Fact]
    public void ARelicThatReplacesATalentLeavesWhatAnotherAddsWhereverTheyAreWorn()
    {
        // The place in the list becomes the slot, so passing the two in turned order wears them in
        // exchanged slots.
        VoidArtifactValue[] relics = [new() { itemID = SeedPouch, level = 1, startNum = 1 }, new() { itemID = MotherPot, level = 1, startNum = 1 }];
        var both = BombDamage(relics[0], relics[1]);
        Assert.Equal(both, BombDamage(relics[1], relics[0]));
        // More than the second relic gives alone, so what the first adds has survived the
        // replacing.
        Assert.True(both > BombDamage(relics[1]));

        FP BombDamage(params VoidArtifactValue[] worn)
        {
            var gear = Wearing([], worn);
            gear.talentLevel = new() { [Handful] = 1 };
            return Enter(gear, 1).Attr.BombDamageRatio;
        }
    }

    [Fact]
    public void AWeaponThatIsBroughtAlongIsTheOneThatWasChosenWhateverTheLabHasMadeOfIt()
    {
        var game = GameManager.Instance;
        // The weapon has a level of its own from the lab, yet the hero must hold the one with the
        // chosen id. Both values are set before he enters.
        game.assetLevelData[0].levels[161] = 3;
        game.allPrePlayerData[0].selectedWeaponIndex = 161;
        Assert.Equal(161, Enter(new HeroInfokData()).Weapon.Data.DataId);
    }

    [Fact]
    public void OnlyABrandThatTheRunBringsIsNews()
    {
        var news = new List<int>();
        void Hear(BrandGained brand) => news.Add(brand.brand.costBrandNum);
        OVEvent.ViewLayerEvent.Connect<BrandGained>(Hear);
        var hero = Enter(Wearing([new ModValue { itemID = Whetstone, level = 5, brands = [3, 3, 3] }]));
        // With the three marks he brought this makes six. One message with the number 6 is
        // expected, and none for the three he came with.
        hero.AddBrands([BrandType.Sword, BrandType.Sword, BrandType.Sword]);

        // Who comes back to his friends has been told.
        GameManager.Instance.IsChaseFrame = true;
        // While the game is catching up, a further three marks raise no message, so the list still
        // ends with a single entry.
        hero.AddBrands([BrandType.Sword, BrandType.Sword, BrandType.Sword]);
        GameManager.Instance.IsChaseFrame = false;
        OVEvent.ViewLayerEvent.Update();
        // Disconnected before the assertion, so a failure does not leave the handler connected.
        OVEvent.ViewLayerEvent.DisConnect<BrandGained>(Hear);
        Assert.Equal([6], news);
    }

    [Fact]
    public void OnlyLifeThatTheRunBringsIsShownAsAGain()
    {
        var hero = Enter(new HeroInfokData { heroLevel = 5 });
        var numbers = TestBattle.Hear<ShowHintNum>(hero);
        hero.Attr.MaxHp += 7;
        // Delivers what has been waiting since he entered as well. A number for the life that his
        // level gives would therefore show up beside the 7.
        hero.ReadEvent();
        Assert.Equal([7], numbers.Select(static number => number.value));
    }

    /// <summary>
    /// The slots are counted from 0 in the order of the arguments, separately for mods and relics.
    /// </summary>
    private static HeroInfokData Wearing(ModValue[] mods, params VoidArtifactValue[] relics) => new()
    {
        heroMods = mods.Select(static (mod, slot) => (mod, slot)).ToDictionary(static one => new HeroInfoModSlotKey { slotIndex = one.slot }, static one => one.mod),
        voidArtifact = relics.Select(static (relic, slot) => (relic, slot)).ToDictionary(static one => one.slot, static one => one.relic),
    };

    /// <summary>What a hero's attack takes off a dummy within two seconds.</summary>
    private int Strike(Player player)
    {
        // Chance hits are switched off, or two heroes could not be compared by their damage.
        player.Attr.criticalRate = 0;
        var dummy = Battle.AddDummy(new LSVector2(1.2f, 0), 10000);
        player.inputData.aimDegree = 0;
        player.inputData.holdFire1 = player.inputData.fire1Down = true;
        Battle.Step(60);
        player.inputData.holdFire1 = player.inputData.fire1Down = false;
        // Lets a blow that has begun come to its end before the dummy goes, so it still counts for
        // this hero and not for the next.
        Battle.Step(30);
        DungeonUnitManager.Destroy(dummy);
        // Taken out of the room's list as well, so that the next hero finds his own dummy alone.
        Battle.Room.monsters.Remove(dummy);
        return 10000 - dummy.Attr.Hp;
    }

    /// <summary>A hero who begins a run with it.</summary>
    private Player Enter(HeroInfokData gear, int heroIndex = 0)
    {
        // The number of players so far is the place that the new hero will take, so gear and
        // attack type are written there before he is added. Attacking by hand keeps heroes who
        // entered earlier from striking the dummy of another.
        var game = GameManager.Instance;
        game.autoAttackType[game.allPlayers.Count] = AutoAttackType.ManualAttack;
        game.allPlayerUnlockData[game.allPlayers.Count] = gear;
        return Battle.AddHero(LSVector2.zero, heroIndex);
    }
}
