using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>All mods of the player, first those that agents wear.</summary>
public sealed class PortraitUIMobileModListPanel : UIWindowBase, ISampled
{
    public KindFilter filter;
    public ScrollList gridView;
    public GameObject emptyNode;

    private ModValue[] currentMods = [];

    /// <summary>The text for a list of the mods that nobody wears, when there is none in it.</summary>
    public static string WhyEmpty => PlayerSaveData.Current switch
    {
        { commonUpgradeMod: var free } when free.Any() => "Mod_None_Fits",
        var save when save.heroModInSlot.Values.Any(static slots => slots.Count > 0) => "Mod_All_Worn",
        _ => "UI_ContentEmpty_BagMod",
    };

    /// <summary>Those of one kind, or all; the highest first.</summary>
    /// <param name="kind">From 0; -1 for all.</param>
    public static IEnumerable<ModValue> Sorted(IEnumerable<ModValue> mods, int kind) =>
        mods.Where(mod => mod.GetModData() is { } data && (kind < 0 || (int)data.modType == kind)).Order(Comparer<ModValue>.Create(PortraitUIMobileModSlot.CompareDESC));

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        filter.Changed = () => RefreshUI(false);
        filter.Choose(-1);
    }

    public override void OnWindowRefresh() => RefreshUI(true);

    public void Close() => window.OnBtnBack();

    public void ShowSample() => WindowOnShow();

    private void RefreshUI(bool keepPosition)
    {
        var save = PlayerSaveData.Current;
        currentMods = [.. Sorted(save.heroModInSlot.Values.SelectMany(static slots => slots.Values), filter.Kind), .. Sorted(save.commonUpgradeMod.Select(static one => one.Value), filter.Kind)];
        gridView.Show(currentMods.Length, ShowCell, keepPosition);
        emptyNode.SetActive(currentMods.Length == 0);
    }

    private void ShowCell(GameObject cell, int index) => cell.GetComponent<PortraitUIMobileModListCell>().RefreshUI(currentMods[index]);
}

/// <summary>A mod in a list, and who wears it.</summary>
public sealed class PortraitUIMobileModListCell : Component
{
    public PortraitUIMobileUnitDisplay unitDisplay;

    /// <summary>The face of the agent who wears it.</summary>
    public Image equipNode;

    private ModValue modValue;

    public void RefreshUI(ModValue mod)
    {
        modValue = mod;
        var isWorn = mod.CheckInEquip(out var hero, out _);
        equipNode.GameObject.SetActive(isWorn);
        equipNode.Sprite = Sprites.Get(BrindlexConfig.Instance.heroPortrait[hero]);
        unitDisplay.RefreshUI(mod, 0, false, ShowModDetail);
    }

    public void ShowModDetail() => PortailtHallUIManager.instance?.ShowModDetail(modValue, true);
}
