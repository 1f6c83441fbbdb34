using System;
using System.Collections.Generic;
using GameLogic;
using purchase;

namespace Brindlex.UI;

/// <summary>What the hall asks the server to do with mods. Every answer tells where all mods are now.</summary>
public static class ModRequests
{
    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static TaskService Service => ServiceNetworkManager.Instance.Service;

    public static void Equip(int hero, int slot, int mod, Action done) =>
        Service.EquipModAsync(new() { hero = hero, slotIndex = slot, modID = mod }, (head, reply) => Keep(head.Errno, reply?.commonUpradeMod, reply?.unlockHero, done));

    public static void UnEquip(int hero, int slot, Action done) =>
        Service.UnEquipModAsync(new() { hero = hero, slotIndex = slot }, (head, reply) => Keep(head.Errno, reply?.commonUpradeMod, reply?.unlockHero, done));

    /// <summary>The server chooses the mods.</summary>
    public static void EquipAll(int hero, Action done) =>
        Service.OneKeyEquipModAsync(new() { hero = hero }, (head, reply) => Keep(head.Errno, reply?.commonUpradeMod, reply?.unlockHero, done));

    public static void UnEquipAll(int hero, Action done) =>
        Service.UnEquipAllModAsync(new() { hero = hero }, (head, reply) => Keep(head.Errno, reply?.commonUpradeMod, reply?.unlockHero, done));

    /// <summary>Two agents exchange what they have in these slots.</summary>
    public static void Switch(int hero, int slot, int otherHero, int otherSlot, Action done) => Service.SwitchModAsync(
        new() { fromHero = hero, fromSlotIndex = slot, toHero = otherHero, toSlotIndex = otherSlot }, (head, reply) => Keep(head.Errno, reply?.commonUpradeMod, reply?.unlockHero, done));

    /// <summary>A mod of the bag, or another agent's for what is there now.</summary>
    public static void Fit(int hero, int slot, ModSelectCellData chosen, Action done)
    {
        if (chosen.ExchangeTarget < 0)
        {
            Equip(hero, slot, chosen.ModValue.id, done);
        }
        else
        {
            Switch(hero, slot, chosen.ExchangeTarget, chosen.TargetSlotIndex, done);
        }
    }

    /// <param name="done">Gets the mod as it is now.</param>
    public static void Upgrade(ModValue mod, List<int> useMods, Action<ModValue> done)
    {
        if (mod.CheckInEquip(out var hero, out var slot))
        {
            Service.UpgradeModOnHeroAsync(new() { hero = hero, slotIndex = slot, useMods = useMods }, (head, reply) =>
                KeepPaid(head.Errno, reply?.leftCassette, reply?.mod, reply?.unlockHero, () => done(InSlot(hero, slot))));
        }
        else
        {
            Service.UpgradeModInBagAsync(new() { modID = mod.id, useMods = useMods }, (head, reply) => KeepPaid(head.Errno, reply?.leftCassette, reply?.mod, null, () => done(Save.commonUpgradeMod[mod.id])));
        }
    }

    /// <summary>Draws other brands.</summary>
    /// <param name="done">Gets the mod as it is now.</param>
    public static void Reforge(ModValue mod, Action<ModValue> done)
    {
        if (mod.CheckInEquip(out var hero, out var slot))
        {
            Service.ReforgeModOnHeroAsync(new() { hero = hero, slotIndex = slot }, (head, reply) =>
                KeepPaid(head.Errno, reply?.leftCassette, reply?.mod, reply?.unlockHero, () => done(InSlot(hero, slot))));
        }
        else
        {
            Service.ReforgeModInBagAsync(new() { modID = mod.id }, (head, reply) => KeepPaid(head.Errno, reply?.leftCassette, reply?.mod, null, () => done(Save.commonUpgradeMod[mod.id])));
        }
    }

    /// <summary>The mod in a slot of an agent; nothing in an empty one.</summary>
    public static ModValue InSlot(int hero, int slot) => Save.heroModInSlot.GetValueOrDefault(hero)?.GetValueOrDefault(new() { slotIndex = slot });

    private static void KeepPaid(int error, int? cassettes, Dictionary<int, ModValue> mods, Dictionary<int, HeroInfo> heroes, Action done) => Keep(error, mods, heroes, () =>
    {
        Save.cassette.Value = cassettes ?? 0;
        done();
    });

    /// <param name="heroes">None when nobody's slots have changed.</param>
    private static void Keep(int error, Dictionary<int, ModValue> mods, Dictionary<int, HeroInfo> heroes, Action done)
    {
        if (error != 0)
        {
            return;
        }

        if (heroes != null)
        {
            Save.SaveHeroInfoData(heroes);
        }

        Save.SaveCommonUpgradeMod(mods);
        done();
    }
}
