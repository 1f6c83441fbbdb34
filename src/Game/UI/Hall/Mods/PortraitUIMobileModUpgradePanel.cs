/*
 * Lets the player pick mods from the bag to be used up in raising another mod by one level.
 * RefreshUI takes the mod, clears the choice and looks up the next level's cost; setting the
 * filter then leads to RefreshChoice, which redraws the list, the places and the price. Taps in
 * the list or on a place, and the one-click fill, change the shared list of selected ids and
 * redraw through RefreshChoice. Upgrade asks for confirmation before it sends the request, and the
 * answer starts over at RefreshUI with the mod it brings.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Raises a mod by one level: the player chooses others of the same kind and level that it takes in.</summary>
public sealed class PortraitUIMobileModUpgradePanel : UIWindowBase, ISampled
{
    public Label nameLabel;
    public PortraitUIMobileUnitDisplay targetSlot;
    public Label nowLevelLabel;
    public Label nextLevelLabel;
    public ModBonus nowBonus;
    public ModBonus nextBonus;

    /// <summary>The mods that are chosen, and places for those that are missing.</summary>
    public PortraitUIMobileModUpgradeUpSlot template;
    public GameObject nextNode;
    public GameObject maxedLabel;
    public PortraitUIMobileWeaponUpgradeAsset cassette;
    public PortraitUIMobileGrayButton upgradeBtnNode;
    public KindFilter filter;
    public ScrollList gridView;
    public Label emptyNode;

    /// <summary>
    /// Ids of bag mods in the order chosen; position i belongs to place i above. It never grows
    /// past UpgradeCostModNum.
    /// </summary>
    private readonly List<int> selected = [];
    private CellPool<PortraitUIMobileModUpgradeUpSlot> upSlots;
    private ModValue[] currentMods = [];
    /// <summary>
    /// Null when the mod has no next level; costs then count as 0.
    /// </summary>
    private ModUpgradeConfig nextConfig;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    public ModValue CurrentModValue { get; private set; }

    private bool IsReady => nextConfig != null && cassette.Enough && selected.Count >= nextConfig.UpgradeCostModNum;

    /// <param name="keepKind">The list below stays with the kind that it shows.</param>
    public void RefreshUI(ModValue mod, bool keepKind = false)
    {
        selected.Clear();
        CurrentModValue = mod;
        nextConfig = mod.GetNextModUpgradeConfig(out var next) ? next : null;
        nameLabel.Text = mod.GetModData().LocalizedName();
        targetSlot.RefreshUI(mod, 0, true);
        nowLevelLabel.Text = Texts.Format("UI_Level", mod.level);
        nowBonus.Show(mod);
        nextNode.SetActive(nextConfig != null);
        maxedLabel.SetActive(nextConfig == null);
        upgradeBtnNode.SetEnable(nextConfig != null);
        if (nextConfig != null)
        {
            nextLevelLabel.Text = Texts.Format("UI_Level", next.Level);
            nextBonus.Show(new ModValue { itemID = mod.itemID, level = next.Level });
        }

        // Changed is set before Choose, so that this first choice already reaches RefreshChoice
        // with the new mod.
        filter.Changed = () => RefreshChoice(false);
        filter.Choose(keepKind ? filter.Kind : -1);
    }

    /// <summary>Takes as many as it needs.</summary>
    public void OneClickFill()
    {
        selected.Clear();
        // Replaces an earlier choice and takes fewer if the bag runs short: with a cost of 3 and
        // two fitting mods, two are selected and the button stays gray. Without a next level it
        // takes 0, and the hint names that reason.
        selected.AddRange(Save.commonUpgradeMod.Values.Where(IsMaterial).Take(nextConfig?.UpgradeCostModNum ?? 0).Select(static mod => mod.id));
        if (selected.Count == 0)
        {
            UIManager.Instance.commonHint.ShowErrorHint(WhatItTakes);
        }

        RefreshChoice(true);
    }

    public void ClickDownSlot(ModValue mod)
    {
        if (!IsMaterial(mod))
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Artifact_Upgrade_NotStepMaterial"));
        }
        else if (nextConfig == null)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("UI_Notice_Max_Mod_Level"));
        }
        else
        {
            // Remove comes first, so a second tap only deselects. With a cost of 2 and [7, 9]
            // selected, tapping 7 leaves [9], while tapping 11 changes nothing.
            if (!selected.Remove(mod.id) && selected.Count < nextConfig.UpgradeCostModNum)
            {
                selected.Add(mod.id);
            }

            RefreshChoice(false);
        }
    }

    public void ClickUpSlot(int index)
    {
        if (index < selected.Count)
        {
            // Later ids move up one place, so the places must be redrawn to match.
            selected.RemoveAt(index);
            RefreshChoice(true);
        }
    }

    public void Upgrade()
    {
        if (IsReady)
        {
            UIManager.Instance.confirmationDialog.Ask(
                Texts.Format("Dialog_Use_Cassette_To_Upgrade_Mod", nextConfig.UpgradeCostCassette), UpgradeLogic, Texts.Get("Dialog_Upgrade_Confirm"), positive: false);
        }
        else
        {
            UIManager.Instance.commonHint.ShowErrorHint(cassette.Enough ? WhatItTakes : Texts.Get("NoticeError_No_EnoughCassette"));
        }
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample() => RefreshUI(new ModValue { id = 1, itemID = 250102, level = 2, brands = [3] });

    private string WhatItTakes => Texts.Get(nextConfig == null ? "UI_Notice_Max_Mod_Level" : "Mod_Takes_Same");

    /// <summary>
    /// Equal would also match the mod itself, hence the check of the id.
    /// </summary>
    private bool IsMaterial(ModValue mod) => mod.id != CurrentModValue.id && mod.Equal(CurrentModValue);

    /// <summary>
    /// Sends a copy of the ids, since RefreshUI clears the list.
    /// </summary>
    private void UpgradeLogic() => ModRequests.Upgrade(CurrentModValue, [.. selected], now =>
    {
        UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Level_Up_Success"));
        UIManager.Instance.PlayUpgradeSuccessSFX();
        RefreshUI(now, true);
    });

    /// <summary>
    /// The sort by IsMaterial is stable, so the order from Sorted survives within both groups.
    /// </summary>
    private void RefreshChoice(bool keepPosition)
    {
        // Those that it can take in come first.
        currentMods = [.. PortraitUIMobileModListPanel.Sorted(Save.commonUpgradeMod.Values.Where(mod => mod.id != CurrentModValue.id), filter.Kind).OrderByDescending(IsMaterial)];
        gridView.Show(currentMods.Length, ShowCell, keepPosition);
        emptyNode.GameObject.SetActive(currentMods.Length == 0);
        upSlots ??= new(template);
        var slots = upSlots.Show(nextConfig?.UpgradeCostModNum ?? 0);
        for (var i = 0; i < slots.Length; i++)
        {
            // Each selected id must still be a key of the bag; places past the selection get null
            // and show as empty.
            slots[i].RefreshUI(this, i, i < selected.Count ? Save.commonUpgradeMod[selected[i]] : null);
        }

        // Comes before SetGray, because IsReady reads cassette.Enough.
        cassette.RefreshUI(GameConfig.Item_Material_Cassette_ID, nextConfig?.UpgradeCostCassette ?? 0);
        upgradeBtnNode.SetGray(!IsReady);
    }

    private void ShowCell(GameObject cell, int index)
    {
        var mod = currentMods[index];
        var unit = cell.GetComponent<PortraitUIMobileUnitDisplay>();
        // Captures the mod, not the index, so the tap still means this mod after currentMods is
        // replaced.
        unit.RefreshUI(mod, 0, false, () => ClickDownSlot(mod));
        unit.OnHold = () => PortailtHallUIManager.instance?.ShowModDetail(mod, false);
        unit.SetUsable(IsMaterial(mod));
        if (selected.Contains(mod.id))
        {
            unit.SetTaken();
        }
    }
}

/// <summary>A place for a mod that the upgrade takes in; a tap gives it back.</summary>
public sealed class PortraitUIMobileModUpgradeUpSlot : Component
{
    public PortraitUIMobileUnitDisplay unitDisplay;

    private PortraitUIMobileModUpgradePanel panel;
    /// <summary>
    /// Has to equal the mod's position in the panel's selection, as ClickUpSlot removes by it.
    /// </summary>
    private int index;

    public void RefreshUI(PortraitUIMobileModUpgradePanel owner, int place, ModValue mod)
    {
        (panel, index) = (owner, place);
        unitDisplay.GameObject.SetActive(mod != null);
        if (mod != null)
        {
            unitDisplay.RefreshUI(mod, 0, false, OnClick);
        }
    }

    private void OnClick() => panel.ClickUpSlot(index);
}
