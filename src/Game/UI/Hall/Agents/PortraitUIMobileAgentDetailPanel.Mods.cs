/*
 * Draws the mod tab of the agent page and works out what the mods worn add up to. RefreshDisplay
 * in the other half of the class calls ShowModSlots, ShowEnergy and CalculateBrands on each
 * redraw, while RefreshModList runs when the mod list itself has to be filled. Slots are told
 * apart by their index, which is the same in modSlots, in the agent's commonUpgradeMod and in
 * ModRequests.InSlot. The list keeps its sorted mods in currentMods, from which its cells are
 * filled by index.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using purchase;
using BrandType = GameLogic.BrandType;
using ModType = GameLogic.ModType;

namespace Brindlex.UI;

// The mods of the agent shown, what their brands add up to, and those in the bag.
public sealed partial class PortraitUIMobileAgentDetailPanel
{
    public PortraitUIMobileModSlot[] modSlots;
    public EquipList modList;

    /// <summary>The relics that the mods make stronger.</summary>
    public PortraitUIMobileArtifactBodySlot[] coreArtifactSlots;

    /// <summary>Energy for each kind of talents.</summary>
    public PortraitUIMobileArtifactTypeSlot[] coreArtifactTypeSlots;

    private CellPool<PortraitUIMobileArtifactTypeSlot> brandSpawned;
    private ModValue[] currentMods = [];

    /// <summary>The first open slot of that kind without a mod; -1 for none.</summary>
    public int GetEmptyModSlot(ModType type)
    {
        var slots = PrefabDataPlayer.GetPlayerData(CurrentHeroIndex).commonUpgradeMod;
        // The place in commonUpgradeMod is kept beside the kind because it is the slot number.
        // DefaultIfEmpty gives First its -1 when no slot passes all three tests, so callers must
        // check for it.
        return slots.Select(static (kind, slot) => (kind, slot)).Where(place => place.kind == type && Save.IsModSlotUnlock(CurrentHeroIndex, place.slot) && ModRequests.InSlot(CurrentHeroIndex, place.slot) == null)
            .Select(static place => place.slot).DefaultIfEmpty(-1).First();
    }

    public void ShowModList() => Hall.ShowModList();

    /// <summary>
    /// The redraw is handed over as a callback, so the slots are not drawn again by this line
    /// itself.
    /// </summary>
    public void EquipAllCommonUpgradeMod() => ModRequests.EquipAll(CurrentHeroIndex, OnWindowRefresh);

    public void UnEquipAllCommonUpgradeMod() => ModRequests.UnEquipAll(CurrentHeroIndex, OnWindowRefresh);

    /// <summary>A tap on a slot of its kind puts the mod there; one that is taken exchanges the two.</summary>
    public void OfferModSlots(ModValue mod)
    {
        if (!mod.GetModData().modType.SlotTypeUnlocked(CurrentHeroIndex))
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_TheTypeSlot_NotUnlocked"));
            return;
        }

        modList.Down();
        UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Choose_Slot"));
        // Slots must be made ready before the search below, which takes the first one whose
        // IsReady holds and passes null to FocusOffer if there is none.
        Array.ForEach(modSlots, slot => slot.OnReady(mod));
        FocusOffer(Array.Find(modSlots, static slot => slot.IsReady));
    }

    /// <summary>Marks of each kind on the mods of an agent. Those that count for all only help a kind that is there.</summary>
    public static Dictionary<BrandType, int> CountBrands(int hero)
    {
        // An agent with no saved mods counts as an empty list and gives an empty result.
        var counts = (Save.heroModInSlot.GetValueOrDefault(hero) ?? []).SelectMany(static slot => slot.Value.GetModBrandTypes()).CountBy(static brand => brand).ToDictionary();
        // MULTI is taken out before its count is added to the others; without any, multi is 0. Two
        // marks of one brand and one MULTI give that brand 3, and MULTI alone gives nothing.
        counts.Remove(BrandType.MULTI, out var multi);
        return counts.ToDictionary(static entry => entry.Key, entry => entry.Value + multi);
    }

    private void RefreshModList(bool toTop)
    {
        // The array has to be replaced before Show, since ShowModCell looks its mods up there by
        // index.
        currentMods = [.. PortraitUIMobileModListPanel.Sorted(Save.commonUpgradeMod.Select(static one => one.Value), modList.filter.Kind)];
        modList.gridView.Show(currentMods.Length, ShowModCell, !toTop);
        modList.emptyNode.GameObject.SetActive(currentMods.Length == 0);
        modList.emptyNode.Text = Texts.Get(PortraitUIMobileModListPanel.WhyEmpty);
    }

    private void ShowModCell(GameObject cell, int index)
    {
        var mod = currentMods[index];
        cell.GetComponent<PortraitUIMobileUnitDisplay>().RefreshUI(mod, 0, false, () => Hall.ShowModDetail(mod, true));
    }

    private void ShowModSlots()
    {
        var types = PrefabDataPlayer.GetPlayerData(CurrentHeroIndex).commonUpgradeMod;
        for (var i = 0; i < modSlots.Length; i++)
        {
            modSlots[i].GameObject.SetActive(i < types.Count);
            if (i < types.Count)
            {
                // OfferModSlots makes this call with a mod; here it gets null, so a redraw also
                // ends an offer to the slot.
                modSlots[i].OnReady(null);
                modSlots[i].RefreshDisplay(i, types[i], ModRequests.InSlot(CurrentHeroIndex, i), !Save.IsModSlotUnlock(CurrentHeroIndex, i));
            }
        }
    }

    private void ShowEnergy()
    {
        var level = Save.heroLevel.GetValueOrDefault(CurrentHeroIndex)?.level ?? 0;
        var worn = Save.voidArtifactOnBody.ToDictionary(static slot => slot.Key, static slot => slot.Value);
        for (var i = 0; i < coreArtifactTypeSlots.Length; i++)
        {
            // The index is cast to both enums, so the order of coreArtifactTypeSlots must follow
            // their values.
            coreArtifactTypeSlots[i].ShowEnergy((VoidArtifactType)i, Player.GetVoidArtifactEnergy((Table.VoidArtifactEnergyType)i, level, Save.superLevel.level, worn));
        }
    }

    private void CalculateBrands()
    {
        // A brand for whose count the database has no entry is left out and gets no cell.
        var bonuses = CountBrands(CurrentHeroIndex).Select(static entry => (Count: entry.Value, Data: BrandDatabase.Instance.GetAvailableForBrandNum(entry.Key, entry.Value))).Where(static entry => entry.Data != null).ToArray();
        brandSpawned ??= new(modList.brandTemplate);
        var cells = brandSpawned.Show(bonuses.Length);
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].ShowBrand(bonuses[i].Data, bonuses[i].Count);
        }
    }
}
