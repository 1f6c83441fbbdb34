/*
 * Moves mods between the bag and the slots of agents, and raises or reforges them in either place.
 * Register maps the requests to a few shared steps: Wear and TakeOff move a mod, while Raise and
 * Reforge change it and do not care where it lies. The bag and the slots are dictionaries inside
 * the account, changed in place, and a mod should be in just one of them. Replies are built after
 * the change, through BagToTell, since that may add waiting mods to the bag.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using purchase;
using BrandType = GameLogic.BrandType;
using Slots = System.Collections.Generic.Dictionary<purchase.HeroInfoModSlotKey, purchase.ModValue>;

namespace Gravenmoor.Servers;

/// <summary>Mods lie in the bag or in the slots of an agent, each in a slot of its kind. They grow by others like them, and every level may bring a brand.</summary>
public static class ModRules
{
    /// <summary>The brand that counts for all others is as likely as half of one of them.</summary>
    private static readonly BrandType[] brandsToDraw =
        [BrandType.Vitality, BrandType.Vitality, BrandType.Bomb, BrandType.Bomb, BrandType.Heart, BrandType.Heart, BrandType.Sword, BrandType.Sword, BrandType.MULTI];

    public static void Register(RequestTable table)
    {
        table.On<PlayerRequestEquipMod, CallbackEquipMod>(static (account, request) =>
        {
            // The mod is looked up before Wear runs, so an unknown id is refused while everything
            // is still in its place.
            Wear(account, SlotsOf(account, request.hero), request.hero, request.slotIndex, Bag(account).GetValueOrDefault(request.modID) ?? throw Missing(request.modID));
            return new() { commonUpradeMod = BagToTell(account), unlockHero = account.Info.unlockHero };
        });
        table.On<PlayerRequestUnEquipMod, CallbackUnEquipMod>(static (account, request) =>
        {
            TakeOff(account, SlotsOf(account, request.hero), request.slotIndex);
            return new() { commonUpradeMod = BagToTell(account), unlockHero = account.Info.unlockHero };
        });
        table.On<PlayerRequestUnEquipAllMod, CallbackUnEquipAllMod>(static (account, request) =>
        {
            TakeOffAll(account, request.hero);
            return new() { commonUpradeMod = BagToTell(account), unlockHero = account.Info.unlockHero };
        });
        table.On<PlayerRequestOneKeyEquipMod, CallbackOneKeyEquipMod>(static (account, request) =>
        {
            WearBest(account, request.hero);
            return new() { commonUpradeMod = BagToTell(account), unlockHero = account.Info.unlockHero };
        });
        table.On<PlayerRequestSwitchMod, CallbackSwitchMod>(Switch);
        table.On<PlayerRequestUpgradeModInBag, CallbackUpgradeModInBag>(static (account, request) =>
        {
            // Raise hands back the same mod it was given, so this stores it under its own id
            // again; the ones removed from the bag are the materials.
            Bag(account)[request.modID] = Raise(account, Bag(account).GetValueOrDefault(request.modID) ?? throw Missing(request.modID), request.useMods);
            return new() { mod = BagToTell(account), leftCassette = account.Info.cassette };
        });
        table.On<PlayerRequestUpgradeModOnHero, CallbackUpgradeModOnHero>(static (account, request) =>
        {
            Change(account, request.hero, request.slotIndex, mod => Raise(account, mod, request.useMods));
            return new() { mod = BagToTell(account), unlockHero = account.Info.unlockHero, leftCassette = account.Info.cassette };
        });
        table.On<PlayerRequestReforgeModInBag, CallbackReforgeModInBag>(static (account, request) =>
        {
            Bag(account)[request.modID] = Reforge(account, Bag(account).GetValueOrDefault(request.modID) ?? throw Missing(request.modID));
            return new() { mod = BagToTell(account), leftCassette = account.Info.cassette };
        });
        table.On<PlayerRequestReforgeModOnHero, CallbackReforgeModOnHero>(static (account, request) =>
        {
            Change(account, request.hero, request.slotIndex, mod => Reforge(account, mod));
            return new() { mod = BagToTell(account), unlockHero = account.Info.unlockHero, leftCassette = account.Info.cassette };
        });
    }

    private static void Wear(Account account, Slots slots, int hero, int slot, ModValue mod)
    {
        // Must come first: a refusal here leaves the mod in the bag and the old one in its slot.
        CheckFits(account, hero, slot, mod);
        Bag(account).Remove(mod.id);
        // Brings what was worn back to the bag; without it the next line would overwrite that mod
        // and it would be gone.
        TakeOff(account, slots, slot);
        slots[KeyOf(slot)] = mod;
    }

    private static void TakeOff(Account account, Slots slots, int slot)
    {
        // An empty slot is no error, nothing happens then.
        if (slots.Remove(KeyOf(slot), out var before))
        {
            Bag(account)[before.id] = before;
        }
    }

    private static void TakeOffAll(Account account, int hero)
    {
        var slots = SlotsOf(account, hero);
        // The keys are copied first, because TakeOff removes entries from the very dictionary that
        // is walked.
        slots.Keys.ToList().ForEach(key => TakeOff(account, slots, key.slotIndex));
    }

    /// <summary>The best of what he wears and of the bag, in every open slot; a second one of a kind only where nothing else is left.</summary>
    internal static void WearBest(Account account, int hero)
    {
        // With the slots emptied, the bag holds all candidates, and worn mods compete on equal
        // terms with the others.
        TakeOffAll(account, hero);
        var slots = SlotsOf(account, hero);
        // Slots choose in order, and an earlier one does not look ahead to what a later one of the
        // same type might need.
        for (var slot = 0; slot < OpenSlots(account, hero); slot++)
        {
            var type = Catalogue.ModSlotsOf(hero)[slot];
            // False sorts before true, so an item not yet worn beats a second copy whatever the
            // levels: with item 5 worn, item 6 at level 1 wins over another 5 at level 10. Then
            // level, rarity and number of brands decide, and the lowest id settles a tie, so the
            // same bag gives the same choice.
            var best = Bag(account).Values.Where(mod => DataOf(mod).modType == type)
                .OrderBy(mod => slots.Values.Any(worn => worn.itemID == mod.itemID))
                .ThenByDescending(static mod => mod.level).ThenByDescending(static mod => ItemManager.Instance.GetItem(mod.itemID).DisplayRarity).ThenByDescending(static mod => mod.brands?.Count ?? 0).ThenBy(static mod => mod.id)
                .FirstOrDefault();
            if (best != null)
            {
                Wear(account, slots, hero, slot, best);
            }
        }
    }

    /// <summary>Two agents give each other what is in their slots; one of the slots may be empty.</summary>
    private static CallbackSwitchMod Switch(Account account, PlayerRequestSwitchMod request)
    {
        var (from, to) = (SlotsOf(account, request.fromHero), SlotsOf(account, request.toHero));
        // Both are lifted out before either is put down, so this also works between two slots of
        // the same agent.
        from.Remove(KeyOf(request.fromSlotIndex), out var given);
        to.Remove(KeyOf(request.toSlotIndex), out var taken);
        if (given == null && taken == null)
        {
            throw new RefusedException(E_Code.E_BadRequest, "both slots are empty");
        }

        Put(request.fromHero, request.fromSlotIndex, taken, from);
        Put(request.toHero, request.toSlotIndex, given, to);
        return new CallbackSwitchMod { commonUpradeMod = BagToTell(account), unlockHero = account.Info.unlockHero };

        void Put(int hero, int slot, ModValue mod, Slots slots)
        {
            // Nothing to put leaves the slot empty, which turns the exchange into a plain move.
            if (mod != null)
            {
                CheckFits(account, hero, slot, mod);
                slots[KeyOf(slot)] = mod;
            }
        }
    }

    /// <summary>One level more for others of the same kind and level.</summary>
    private static ModValue Raise(Account account, ModValue mod, List<int> useMods)
    {
        var next = ModUpgradeConfigManager.Instance.GetItem(mod.level + 1) ?? throw new RefusedException(E_Code.E_PlayerRequestReachMaxLevel, $"level {mod.level}");
        // An id sent twice counts once, and the mod's own id or one that is not in the bag becomes
        // null. Worn mods cannot be used up, as just the bag is searched.
        var materials = (useMods ?? []).Distinct().Select(id => id == mod.id ? null : Bag(account).GetValueOrDefault(id)).ToArray();
        // A null fails the first comparison, so its level is never read. If 2 are needed, the ids
        // 7 and 7 make one material and are refused.
        if (materials.Length != next.UpgradeCostModNum || materials.Any(other => other?.itemID != mod.itemID || other.level != mod.level))
        {
            throw new RefusedException(E_Code.E_PlayerReuqestFailNotEnoughMaterial, $"{next.UpgradeCostModNum} like mod {mod.id}");
        }

        // Price and materials are taken after all checks, so a refusal above costs nothing.
        account.Pay(Account.Cassette, next.UpgradeCostCassette);
        Array.ForEach(materials, other => Bag(account).Remove(other.id));
        account.Count(TaskIdentify.UpgradeMod);
        (mod.level, mod.brands) = (next.Level, DrawBrands(account, next.Level, mod.brands ?? []));
        return mod;
    }

    /// <summary>As many as a mod of the level bears.</summary>
    /// <param name="kept">Those that it has already.</param>
    public static List<int> DrawBrands(Account account, int level, List<int> kept)
    {
        // Works on a copy, the caller's list stays as it was.
        var brands = new List<int>(kept);
        // Fills up and never cuts: with one brand kept and a BrandNum of 2, one is drawn. A level
        // without a row counts as 0 and adds none.
        while (brands.Count < (ModUpgradeConfigManager.Instance.GetItem(level)?.BrandNum ?? 0))
        {
            brands.Add(DrawBrand(account));
        }

        return brands;
    }

    /// <summary>Draws all brands of a mod again; something is always different.</summary>
    private static ModValue Reforge(Account account, ModValue mod)
    {
        var row = ModUpgradeConfigManager.Instance.GetItem(mod.level);
        if (row is not { BrandNum: > 0 })
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, $"a mod of level {mod.level} has no brands");
        }

        account.Pay(Account.Cassette, row.ReforgeCostCassette);
        account.Count(TaskIdentify.ReforgeMod);
        List<int> brands;
        // Sorted before comparing, so the same brands in another order count as unchanged and are
        // drawn again. A single Bomb comes back with a chance of 2 in 9, so the loop soon ends. A
        // mod without a list of brands takes the first draw.
        do
        {
            brands = DrawBrands(account, mod.level, []);
        }
        while (mod.brands != null && brands.Order().SequenceEqual(mod.brands.Order()));

        mod.brands = brands;
        return mod;
    }

    /// <summary>
    /// Nine entries, each equally likely: a brand listed twice has 2 chances in 9, MULTI has 1.
    /// </summary>
    private static int DrawBrand(Account account) => (int)brandsToDraw[account.Random.Next(brandsToDraw.Length)];

    private static void Change(Account account, int hero, int slot, Func<ModValue, ModValue> change)
    {
        var slots = SlotsOf(account, hero);
        // An empty slot is refused before the change runs, so nothing is paid for it.
        slots[KeyOf(slot)] = change(slots.GetValueOrDefault(KeyOf(slot)) ?? throw new RefusedException(E_Code.E_BadRequest, $"slot {slot} is empty"));
    }

    private static void CheckFits(Account account, int hero, int slot, ModValue mod)
    {
        // Has to precede the check of the type, which uses the slot as an index; OpenSlots never
        // exceeds the length of that list.
        if (slot < 0 || slot >= OpenSlots(account, hero))
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, $"slot {slot} of agent {hero} is closed");
        }

        if (Catalogue.ModSlotsOf(hero)[slot] != DataOf(mod).modType)
        {
            throw new RefusedException(E_Code.E_PlayerReuqestFailNotSameSlotType, $"mod {mod.itemID} does not fit slot {slot}");
        }
    }

    /// <summary>
    /// The smaller of what the agent's level allows and what the agent has: 6 allowed but 4 listed
    /// makes 4. A level without a row opens none.
    /// </summary>
    private static int OpenSlots(Account account, int hero) =>
        Math.Min(HeroLevelManager.Instance.GetItem(HeroRules.Find(account, hero).level.level)?.AvailableModSlotNum ?? 0, Catalogue.ModSlotsOf(hero).Count);

    /// <summary>
    /// Creates the dictionary on the agent itself when missing, so what callers change in it is
    /// changed in the account.
    /// </summary>
    private static Slots SlotsOf(Account account, int hero) => HeroRules.Find(account, hero).modInSlot ??= [];

    private static Dictionary<int, ModValue> Bag(Account account) => account.Info.commonUpradeMod ??= [];

    /// <summary>Mods that were fitted or used up have made room for those that wait.</summary>
    private static Dictionary<int, ModValue> BagToTell(Account account)
    {
        account.TakeInWaiting();
        return Bag(account);
    }

    /// <summary>
    /// Makes a new key at each call, so entries are found only as long as keys with the same
    /// slotIndex count as equal.
    /// </summary>
    private static HeroInfoModSlotKey KeyOf(int slot) => new() { slotIndex = slot };

    private static RefusedException Missing(int id) => new(E_Code.E_BadRequest, $"there is no mod {id} in the bag");

    /// <summary>
    /// Goes in two steps, from the mod's item to its TargetID and from there to the catalogue; a
    /// miss in either refuses the request.
    /// </summary>
    private static ModData DataOf(ModValue mod) =>
        ItemManager.Instance.GetItem(mod.itemID) is { } item && Catalogue.Mods.TryGetValue(item.TargetID, out var data) ? data
        : throw new RefusedException(E_Code.E_BadRequest, $"there is no mod {mod.itemID}");
}
