/*
 * Checks how mods are worn, exchanged, raised and reforged. With builds a player whose agents have
 * a known level and whose bag holds known mods, the tests send requests, and Worn turns an agent's
 * slots into a dictionary by slot index. Mods are named by their number in the bag, which follows
 * from their place in the call of With. Fields left out of a request are 0, so such a request
 * means agent 0 and slot 0.
 */
using System.Collections.Generic;
using System.Linq;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class ModRulesTests
{
    // Two kinds for arms, one for protection. The slots of agent 0 take arms, protection, exploring, arms, protection; those of agent 1 exploring, arms, protection.
    private const int Stone = 250101;
    private const int Spark = 250102;
    private const int Glaze = 250201;

    [Fact]
    public void AModGoesIntoAnOpenSlotOfItsKindAndTheOneBeforeBackIntoTheBag()
    {
        // Numbers the mods 1 Stone, 2 Spark, 3 Glaze. Level 2 opens slot 0 but not slot 1, so
        // Glaze is refused in the first for its kind and in the second, where its kind would fit,
        // for the level.
        using var player = With(2, Stone, Spark, Glaze);
        Assert.Equal(E_Code.E_PlayerReuqestFailNotSameSlotType, player.Refused(Wear(3, 0)));
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, player.Refused(Wear(3, 1)));
        Assert.Equal(E_Code.E_PlayerRequestFailHeroLocked, player.Refused(new PlayerRequestEquipMod { hero = 3, modID = 1 }));
        player.Ask<CallbackEquipMod>(Wear(1, 0));
        var worn = player.Ask<CallbackEquipMod>(Wear(2, 0));
        Assert.Equal(Spark, Worn(worn.unlockHero, 0)[0].itemID);
        Assert.Equal([1, 3], worn.commonUpradeMod.Keys.Order());
        Assert.Equal([1, 2, 3], player.Ask<CallbackUnEquipMod>(new PlayerRequestUnEquipMod()).commonUpradeMod.Keys.Order());

        static PlayerRequestEquipMod Wear(int mod, int slot) => new() { modID = mod, slotIndex = slot };
    }

    [Fact]
    public void OneRequestFillsAllSlotsWithTheBestAndDifferentMods()
    {
        using var player = With(20, Stone, Stone, Spark, Glaze);
        // Makes the second Stone better than the first, so that the choice between the two is
        // certain.
        player.Arrange(static account => account.Info.commonUpradeMod[2].level = 2);
        var filled = player.Ask<CallbackOneKeyEquipMod>(new PlayerRequestOneKeyEquipMod());
        // Slot 0 gets the better Stone, slot 1 the Glaze and slot 3 the Spark, not the other
        // Stone, because the same item isn't worn twice. Slots 2 and 4 stay empty: nothing is for
        // exploring, and the only Glaze is in use.
        Assert.Equal([(0, 2), (1, 4), (3, 3)], Worn(filled.unlockHero, 0).OrderBy(static slot => slot.Key).Select(static slot => (slot.Key, slot.Value.id)));
        Assert.Equal([1], filled.commonUpradeMod.Keys);
        Assert.Equal(4, player.Ask<CallbackUnEquipAllMod>(new PlayerRequestUnEquipAllMod()).commonUpradeMod.Count);
    }

    [Fact]
    public void AgentsExchangeModsWhereBothFit()
    {
        using var player = With(20, Stone, Spark, Glaze);
        player.Ask<CallbackEquipMod>(new PlayerRequestEquipMod { modID = 1 });
        player.Ask<CallbackEquipMod>(new PlayerRequestEquipMod { hero = 1, slotIndex = 1, modID = 2 });
        // Slot 2 of agent 1 is empty but takes protection, so the Stone of agent 0 can't go there.
        Assert.Equal(E_Code.E_PlayerReuqestFailNotSameSlotType, player.Refused(new PlayerRequestSwitchMod { toHero = 1, toSlotIndex = 2 }));
        var switched = player.Ask<CallbackSwitchMod>(new PlayerRequestSwitchMod { toHero = 1, toSlotIndex = 1 }).unlockHero;
        Assert.Equal((2, 1), (Worn(switched, 0)[0].id, Worn(switched, 1)[1].id));
    }

    [Fact]
    public void AModOfAHigherLevelBringsItsBrands()
    {
        using var player = With(2);
        player.Arrange(static account => account.Give(251105, 1));
        // Single also proves that the item became exactly one mod in the bag.
        var mod = player.Info.commonUpradeMod.Values.Single();
        Assert.Equal((4, 2), (mod.level, mod.brands.Count));
    }

    [Fact]
    public void AModGrowsByOthersLikeItAndGainsBrands()
    {
        using var player = With(2, Stone, Stone, Stone, Spark, Stone);
        // Mod 4 is a Spark, so it doesn't serve a Stone. The next two requests fail for naming one
        // mod twice and for naming the raised mod itself. The account has no cassettes here, so
        // material must be checked before the price for these codes to come.
        Assert.Equal(E_Code.E_PlayerReuqestFailNotEnoughMaterial, player.Refused(Raise(2, 4)));
        Assert.Equal(E_Code.E_PlayerReuqestFailNotEnoughMaterial, player.Refused(Raise(2, 2)));
        Assert.Equal(E_Code.E_PlayerReuqestFailNotEnoughMaterial, player.Refused(Raise(1, 2)));
        Assert.Equal(E_Code.E_PlayerRequestFailNotEnoughCassette, player.Refused(Raise(2, 3)));
        player.Arrange(static account => account.Info.cassette = 1000);
        // A mod of level 1 has no brands yet that could be reforged.
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, player.Refused(new PlayerRequestReforgeModInBag { modID = 1 }));
        var raised = player.Ask<CallbackUpgradeModInBag>(Raise(2, 3));
        // The raise costs 500 of the 1000 cassettes, and mods 2 and 3 are used up. The reforging
        // below takes 200 more and leaves 300.
        Assert.Equal((2, 1, 500), (raised.mod[1].level, raised.mod[1].brands.Count, raised.leftCassette));
        Assert.Equal([1, 4, 5], raised.mod.Keys.Order());
        var brands = raised.mod[1].brands;

        // On an agent too, and never the same brands again.
        player.Ask<CallbackEquipMod>(new PlayerRequestEquipMod { modID = 1 });
        var reforged = player.Ask<CallbackReforgeModOnHero>(new PlayerRequestReforgeModOnHero());
        // Compares the lists by their content, so a new list with the same brands would fail.
        Assert.NotEqual(brands, Worn(reforged.unlockHero, 0)[0].brands);
        Assert.Equal(300, reforged.leftCassette);

        static PlayerRequestUpgradeModInBag Raise(params int[] others) => new() { modID = 1, useMods = [.. others] };
    }

    /// <summary>
    /// Drops the rest of the slot key. ToDictionary throws if two keys of one agent share a slot
    /// index.
    /// </summary>
    private static Dictionary<int, ModValue> Worn(Dictionary<int, HeroInfo> heroes, int hero) => heroes[hero].modInSlot.ToDictionary(static slot => slot.Key.slotIndex, static slot => slot.Value);

    /// <summary>Agents 0 and 1 of that level, and the mods in the bag, numbered from 1.</summary>
    private static TestPlayer With(int level, params int[] items)
    {
        var player = new TestPlayer();
        player.Arrange(account =>
        {
            account.UnlockHero(1);
            account.Info.cassette = 0;
            // Agent 0 is not unlocked here because a new account already has him; without an entry
            // for either agent this line would throw.
            account.Info.unlockHero[0].level.level = account.Info.unlockHero[1].level.level = level;
            account.Info.commonUpradeMod = [];
            for (var i = 0; i < items.Length; i++)
            {
                // Number and key must agree, and both begin at 1: With(2, Stone, Spark) gives 1
                // for Stone and 2 for Spark.
                account.Info.commonUpradeMod[i + 1] = new ModValue { id = i + 1, itemID = items[i], level = 1, brands = [] };
            }
        });
        return player;
    }
}
