/*
 * Lists the mods that could go into one slot of an agent and passes on the one that is picked.
 * Show keeps the slot and the agent, fills the upper part from the mod now in the slot, and then
 * builds the candidates. The scroll list asks ShowCell for each index, which hands the cell this
 * panel together with its candidate. A cell's Choose gives that candidate back to the panel, which
 * sends it to ModRequests.Fit with the agent and slot kept by Show, so Show has to run before a
 * choice.
 */
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using purchase;
using ModType = GameLogic.ModType;

namespace Brindlex.UI;

/// <param name="ExchangeTarget">The agent who wears it; -1 for a mod of the bag.</param>
/// <param name="TargetSlotIndex">Where he wears it.</param>
public readonly record struct ModSelectCellData(ModValue ModValue, int ExchangeTarget, int TargetSlotIndex);

/// <summary>Chooses another mod for a slot of the agent shown, from the bag or from another agent.</summary>
public sealed class PortraitUIMobileModSelectPanel : UIWindowBase, ISampled
{
    public Label panelNameLabel;
    public GameObject upEmptyView;
    public GameObject notEmptyModNode;
    public PortraitUIMobileUnitDisplay modDisplay;
    public Label nameLabel;
    public Label descLabel;
    public ModBonus bonus;
    public ScrollList gridView;
    public GameObject contentEmptyObj;

    /// <summary>
    /// Cell indexes point into this list, so Show fills it before it calls gridView.Show.
    /// </summary>
    private readonly List<ModSelectCellData> candidates = [];
    private int heroIndex;

    public int SlotIndex { get; private set; }

    private static PlayerSaveData Save => PlayerSaveData.Current;

    public void Show(ModType slotType, ModValue modValue, int slotIndex)
    {
        SlotIndex = slotIndex;
        // Read once here and used for both the candidates and the request; without the hall or the
        // detail panel it falls back to agent 0.
        heroIndex = PortailtHallUIManager.instance?.GetWindow<PortraitUIMobileAgentDetailPanel>()?.CurrentHeroIndex ?? 0;
        panelNameLabel.Text = Texts.Get("Mod_Type_" + slotType) + Texts.Get("UI_Mod_PanelSlot");
        var data = modValue.GetModData();
        upEmptyView.SetActive(data == null);
        notEmptyModNode.SetActive(data != null);
        if (data != null)
        {
            modDisplay.RefreshUI(modValue, 0, true);
            nameLabel.Text = data.LocalizedName();
            descLabel.Text = data.LocalizedDescription();
            bonus.Show(modValue, true);
        }

        candidates.Clear();
        candidates.AddRange(CandidatesFor(heroIndex, slotType, slotIndex));
        gridView.Show(candidates.Count, ShowCell);
        contentEmptyObj.SetActive(candidates.Count == 0);
    }

    /// <summary>All mods of a kind that this agent does not wear: first what others do, then the bag.</summary>
    public static IEnumerable<ModSelectCellData> CandidatesFor(int hero, ModType slotType, int slotIndex)
    {
        // TargetSlotIndex differs by source: for hero 2 and slot 1, a mod that agent 5 wears in
        // slot 3 gives (mod, 5, 3), while one from the bag gives (mod, -1, 1).
        var worn = Save.heroModInSlot.Where(entry => entry.Key != hero).SelectMany(static entry => entry.Value.Select(slot => new ModSelectCellData(slot.Value, entry.Key, slot.Key.slotIndex)));
        var bag = Save.commonUpgradeMod.Values.Select(mod => new ModSelectCellData(mod, -1, slotIndex));
        // A mod without table data compares as null and drops out, so UpdateContent can use the
        // data without a check.
        return worn.Concat(bag).Where(candidate => candidate.ModValue.GetModData()?.modType == slotType);
    }

    /// <summary>
    /// Closing is handed over as a callback, not done here.
    /// </summary>
    public void Choose(ModSelectCellData chosen) => ModRequests.Fit(heroIndex, SlotIndex, chosen, OnCloseBtnClick);

    public void OnCloseBtnClick() => window.OnBtnBack();

    public void ShowSample() => Show(ModType.ModTypeArms, new ModValue { id = 1, itemID = 250102, level = 2, brands = [3] }, 0);

    private void ShowCell(GameObject cell, int index) => cell.GetComponent<PortraitUIMobileModSelectSlot>().UpdateContent(this, candidates[index]);
}

/// <summary>A mod that could take the slot.</summary>
public sealed class PortraitUIMobileModSelectSlot : Component
{
    public PortraitUIMobileUnitDisplay display;
    public Label nameLabel;
    public Label descLabel;
    public ModBonus bonus;
    public GameObject equipBtnObj;
    public GameObject exChangeBtnObj;
    public Image exChangeHeroAvatar;

    private PortraitUIMobileModSelectPanel panel;
    private ModSelectCellData cellData;

    public void UpdateContent(PortraitUIMobileModSelectPanel owner, ModSelectCellData data)
    {
        (panel, cellData) = (owner, data);
        var mod = data.ModValue.GetModData();
        display.RefreshUI(data.ModValue, 0, false, () => PortailtHallUIManager.instance?.ShowModDetail(data.ModValue, false));
        nameLabel.Text = mod.LocalizedName();
        descLabel.Text = mod.LocalizedDescription();
        bonus.Show(data.ModValue);
        equipBtnObj.SetActive(data.ExchangeTarget < 0);
        exChangeBtnObj.SetActive(data.ExchangeTarget >= 0);
        // The -1 of a bag mod must not reach the portrait lookup.
        if (data.ExchangeTarget >= 0)
        {
            exChangeHeroAvatar.Sprite = Sprites.Get(BrindlexConfig.Instance.heroPortrait[data.ExchangeTarget]);
        }
    }

    public void Choose() => panel.Choose(cellData);
}
