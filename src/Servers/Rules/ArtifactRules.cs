/*
 * Answers the requests that put relics on, take them off and upgrade them. A relic moves between
 * two dictionaries of the account: the bag, keyed by the relic's id, and what is worn, keyed by
 * slot. Wear and TakeOff move it from one to the other, while both upgrade requests go through
 * Grow, which changes the relic in place and uses up materials from the bag. Whatever the rules
 * forbid ends in a RefusedException.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Relics are worn in the slots that the account's level has opened, and grow by what is fed to them.</summary>
public static class ArtifactRules
{
    /// <summary>
    /// Counted after repeated ids are dropped.
    /// </summary>
    private const int mostMaterials = 200;

    public static void Register(RequestTable table)
    {
        table.On<PlayerRequestEquipVoidArtifact, CallbackEquipVoidArtifact>(Wear);
        table.On<PlayerRequestUnEquipVoidArtifact, CallbackUnEquipVoidArtifact>(TakeOff);
        table.On<PlayerRequestUpgradeVoidArtifactInBag, CallbackUpgradeVoidArtifactInBag>(static (account, request) =>
        {
            var bag = account.Info.voidArtifactInBag ??= [];
            // An unknown id gives null, which Grow refuses before the assignment, so no empty
            // entry gets into the bag.
            bag[request.artifactID] = Grow(account, bag.GetValueOrDefault(request.artifactID), request.useArtifacts, request.useItems, request.operateType);
            return new() { items = account.Bag() };
        });
        table.On<PlayerRequestUpgradeVoidArtifactOnBody, CallbackUpgradeVoidArtifactOnBody>(static (account, request) =>
        {
            var worn = account.Info.voidArtifactOnBody ??= [];
            worn[request.slotIndex] = Grow(account, worn.GetValueOrDefault(request.slotIndex), request.useArtifacts, request.useItems, request.operateType);
            // The bag goes back too, because the materials were taken out of it.
            return new() { voidArtifactInBag = account.Info.voidArtifactInBag, voidArtifactOnBody = worn, items = account.Bag() };
        });
    }

    /// <summary>One of the bag in every open place, grown a little.</summary>
    internal static void WearSome(Account account)
    {
        // Wear takes each chosen relic out of the bag, so the search for the next slot cannot find
        // it again. A slot for which nothing fits stays as it is.
        var slots = HeroCommonConfigManager.Instance.GetItem(1).VoidArtifactSlotType;
        for (var slot = 0; slot < account.Level.MaxVoidArtifact; slot++)
        {
            var relic = account.Info.voidArtifactInBag.Values.FirstOrDefault(relic => DataOf(relic) is { fodderType: VAFodderType.VAFodderTypeNormal } data && slots[slot] == (VoidArtifactEnergyType)data.type);
            if (relic != null)
            {
                (relic.startNum, relic.level) = (2, CapOf(2, DataOf(relic).rarity) - 1);
                Wear(account, new PlayerRequestEquipVoidArtifact { artifactID = relic.id, slotIndex = slot });
            }
        }
    }

    private static CallbackEquipVoidArtifact Wear(Account account, PlayerRequestEquipVoidArtifact request)
    {
        var (bag, worn) = (account.Info.voidArtifactInBag ??= [], account.Info.voidArtifactOnBody ??= []);
        var slots = HeroCommonConfigManager.Instance.GetItem(1).VoidArtifactSlotType;
        // The index is checked against the table here because the next check reads slots by it.
        if (!bag.TryGetValue(request.artifactID, out var relic) || request.slotIndex < 0 || request.slotIndex >= slots.Count)
        {
            throw new RefusedException(E_Code.E_BadRequest, $"relic {request.artifactID} in slot {request.slotIndex}");
        }

        var data = DataOf(relic);
        // Slots count from 0: with MaxVoidArtifact at 3, slots 0 to 2 are open.
        if (request.slotIndex >= account.Level.MaxVoidArtifact || slots[request.slotIndex] != (VoidArtifactEnergyType)data.type || data.fodderType != VAFodderType.VAFodderTypeNormal)
        {
            throw new RefusedException(E_Code.E_PlayerRequestNotReachCondition, $"relic {relic.itemID} does not fit slot {request.slotIndex}");
        }

        // The slot itself is left out, so a relic may replace another of the same item there, but
        // not stand beside it.
        if (worn.Any(other => other.Key != request.slotIndex && other.Value.itemID == relic.itemID))
        {
            throw new RefusedException(E_Code.E_PlayerRequestSameTypeVoidArtifactOnlyCanBeOne, $"relic {relic.itemID} is worn already");
        }

        bag.Remove(relic.id);
        // What was in the slot returns to the bag under its own id; otherwise the assignment below
        // would lose it.
        if (worn.TryGetValue(request.slotIndex, out var before))
        {
            bag[before.id] = before;
        }

        worn[request.slotIndex] = relic;
        return new CallbackEquipVoidArtifact { voidArtifactInBag = bag, voidArtifactOnBody = worn };
    }

    private static CallbackUnEquipVoidArtifact TakeOff(Account account, PlayerRequestUnEquipVoidArtifact request)
    {
        var (bag, worn) = (account.Info.voidArtifactInBag ??= [], account.Info.voidArtifactOnBody ??= []);
        if (!worn.Remove(request.slotIndex, out var relic))
        {
            throw new RefusedException(E_Code.E_BadRequest, $"slot {request.slotIndex} is empty");
        }

        bag[relic.id] = relic;
        return new CallbackUnEquipVoidArtifact { voidArtifactInBag = bag, voidArtifactOnBody = worn };
    }

    private static VoidArtifactValue Grow(Account account, VoidArtifactValue relic, List<int> useArtifacts, Dictionary<int, int> useItems, UpgradeVoidArtifactType kind)
    {
        // An id named twice counts once, or its worth would be added twice: 5, 5, 7 gives two
        // materials. Only the bag is searched, so a worn relic turns up as null and is refused.
        var materials = (useArtifacts ?? []).Distinct().Select(id => account.Info.voidArtifactInBag?.GetValueOrDefault(id)).ToArray();
        // The order matters: null materials are caught before their data is read. A relic cannot
        // be fed to itself, and an undefined kind would pass the branches below and grow without
        // paying.
        if (relic == null
            || !Enum.IsDefined(kind)
            || materials.Length > mostMaterials
            || materials.Any(material => material == null || material.id == relic.id)
            || (kind == UpgradeVoidArtifactType.Normal && materials.Any(IsOnlyForStars)))
        {
            throw new RefusedException(E_Code.E_BadRequest, "no such relic");
        }

        var data = DataOf(relic);
        // Raised as copies and written back at the end, so a refusal on the way leaves the relic's
        // own values alone.
        var (stars, awake) = (relic.startNum, relic.awakeLevel);
        if (kind == UpgradeVoidArtifactType.Ascend)
        {
            var next = VoidArtifactAscendManager.Instance.GetItem(stars + 1, data.rarity);
            // The number must match exactly. For a relic of 2 stars the row of star 3 sets the
            // price; without such a row it has reached the top.
            if (next == null || materials.Length != next.CostSameStarNum || !materials.All(material => IsStarMaterial(relic, data, material)))
            {
                throw NotNow();
            }

            account.Pay(Account.Cassette, next.CostCassette);
            stars++;
            account.Count(TaskIdentify.AscendVoidArtifact);
        }
        else if (kind == UpgradeVoidArtifactType.Awake)
        {
            var next = VoidArtifactAwakeManager.Instance.GetItem(awake + 1);
            // The stars limit how far a relic wakes, and the rarity Rare never does. The materials
            // must be copies of the same item.
            if (next == null || data.rarity == VoidArtifactRarity.Rare || awake >= VoidArtifactAscendManager.Instance.GetItem(stars, data.rarity)?.MaxAwakeLevel
                || materials.Length != next.CostSameIDNum || materials.Any(material => material.itemID != relic.itemID))
            {
                throw NotNow();
            }

            account.Pay(Account.Cassette, next.CostCassette);
            awake++;
        }

        // Copies that wake a relic are worth nothing else.
        var gained = kind == UpgradeVoidArtifactType.Awake ? 0 : materials.Sum(static material => WorthOf(material));
        foreach (var (item, count) in kind == UpgradeVoidArtifactType.Normal ? useItems ?? [] : [])
        {
            // A negative count would lower what is gained.
            if (count > 0)
            {
                if (!GameConfig.VoidChunk.Contains(item))
                {
                    throw new RefusedException(E_Code.E_BadRequest, $"item {item} is no chunk");
                }

                account.Pay(item, count);
                // For a chunk, TargetID is the experience of one piece: at 100, three pieces bring
                // 300.
                gained += ItemManager.Instance.GetItem(item).TargetID * count;
            }
        }

        // The cap follows the new number of stars, so a relic that has just ascended can grow past
        // its old cap with what its materials bring.
        var growth = ArtifactGrowth.Of(relic.level, relic.exp + gained, data.rarity, data.fodderType, CapOf(stars, data.rarity));
        if (kind == UpgradeVoidArtifactType.Normal)
        {
            // Without any gain it goes on only if the experience already stored lifts the level.
            if (gained == 0 && growth.Level == relic.level)
            {
                throw NotNow();
            }

            account.Pay(Account.Cassette, growth.Cassettes);
        }

        // A star may bring some, too.
        account.Count(TaskIdentify.UpgradeVoidArtifactLevel, growth.Level - relic.level);
        // Materials go only after the last check and payment.
        Array.ForEach(materials, material => account.Info.voidArtifactInBag.Remove(material.id));
        account.Changed |= AllItemValueChangeType.VoidArtifact;
        (relic.level, relic.exp, relic.startNum, relic.awakeLevel) = (growth.Level, growth.Exp, stars, awake);
        return relic;
    }

    private static RefusedException NotNow() => new(E_Code.E_PlayerRequestNotReachCondition, "the relic cannot grow so");

    /// <summary>
    /// Without a row for these stars and rarity the cap is level 1.
    /// </summary>
    private static int CapOf(int stars, VoidArtifactRarity rarity) => VoidArtifactAscendManager.Instance.GetItem(stars, rarity)?.MaxLevel ?? 1;

    private static bool IsOnlyForStars(VoidArtifactValue relic) => DataOf(relic).fodderType == VAFodderType.VAFodderTypeAscend;

    /// <summary>
    /// Only level, rarity and fodder type count; the material's own stars, awakening and remaining
    /// experience add nothing.
    /// </summary>
    private static int WorthOf(VoidArtifactValue relic)
    {
        var data = DataOf(relic);
        return ArtifactGrowth.WorthOf(relic.level, data.rarity, data.fodderType);
    }

    /// <summary>
    /// The material needs as many stars as the relic has before it ascends. Types must agree unless
    /// either one is Common, and fodder meant for experience does not serve.
    /// </summary>
    private static bool IsStarMaterial(VoidArtifactValue relic, VoidArtifactData data, VoidArtifactValue material)
    {
        var used = DataOf(material);
        return used.fodderType != VAFodderType.VAFodderTypeExp && material.startNum == relic.startNum
            && (used.type == data.type || used.type == VoidArtifactType.Common || data.type == VoidArtifactType.Common);
    }

    /// <summary>
    /// Goes from the relic's item to its TargetID, and by that to the catalogue. A miss at either
    /// step is refused, so callers use the result without a null check.
    /// </summary>
    private static VoidArtifactData DataOf(VoidArtifactValue relic) =>
        ItemManager.Instance.GetItem(relic.itemID) is { } item && Catalogue.Artifacts.TryGetValue(item.TargetID, out var data) ? data
        : throw new RefusedException(E_Code.E_BadRequest, $"there is no relic {relic.itemID}");
}
