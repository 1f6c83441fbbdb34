/*
 * Offers the amplifiers that can go into one slot of the agent shown, and puts the chosen one
 * there. Show stores the slot, paints what is in it now, then builds the sorted candidates and
 * lets the grid fill a UIMobileCommonUpgradeModSelectSlot for each cell it draws. A press in a
 * cell comes back to the panel's Choose, which has ModRequests equip or exchange the mod and
 * closes the window on success.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Common;
using Gravenmoor.Engine;
using purchase;
using ModType = GameLogic.ModType;

namespace Brindlex.UI;

/// <summary>Chooses an amplifier for a slot of the agent shown, from the bag or from another agent.</summary>
public sealed class UIMobileCommonUpgradeModSelectlPanel : UIWindowBase, ISampled
{
    public Label modSlotTypeNameLabel;
    public GameObject slotEmptyObj;
    public GameObject slotNotEmptyObj;
    public Label modNameLabel;
    public UIMobileCommonUpgradeModDisplay modDisplay;
    public Label costLabel;
    public ScrollList gridView;
    public GameObject contentEmptyObj;

    /// <summary>
    /// The grid's callback indexes into this when it runs, so the array has to match the length
    /// last given to the grid.
    /// </summary>
    private ModSelectCellData[] candidates = [];

    public int SlotIndex { get; private set; }

    /// <summary>The agent whose slots are meant.</summary>
    internal static int CurrentHero => PortailtHallUIManager.instance?.GetWindow<PortraitUIMobileAgentDetailPanel>()?.CurrentHeroIndex ?? 0;

    /// <param name="mod">What is in the slot, if anything.</param>
    public void Show(ModType slotType, ModValue mod, int slotIndex)
    {
        SlotIndex = slotIndex;
        modSlotTypeNameLabel.Text = Texts.Get("Mod_Type_" + slotType);
        slotEmptyObj.SetActive(mod == null);
        slotNotEmptyObj.SetActive(mod != null);
        // For an empty slot mod is null, so GetAmplifier has to accept null; without an amplifier
        // the labels below keep their old content.
        if (mod.GetAmplifier() is { } data)
        {
            modNameLabel.Text = data.LocalizedName();
            modDisplay.RefreshUI(data, mod.level);
            costLabel.Text = StringPool.GetCachedString(data.GetModEnergyCost(mod.level));
        }

        // Mods without an amplifier are dropped first, since the cells read name and cost from it
        // unchecked. CompareDESC sets the order, and as OrderBy is stable, equal mods stay in the
        // order of CandidatesFor.
        candidates = [.. PortraitUIMobileModSelectPanel.CandidatesFor(CurrentHero, slotType, slotIndex).Where(static one => IsKnown(one.ModValue))
            .OrderBy(static one => one.ModValue, Comparer<ModValue>.Create(PortraitUIMobileModSlot.CompareDESC))];
        gridView.Show(candidates.Length, (cell, index) => cell.GetComponent<UIMobileCommonUpgradeModSelectSlot>().UpdateContent(this, candidates[index]));
        contentEmptyObj.SetActive(candidates.Length < 1);
    }

    /// <summary>
    /// The slot is the one stored by Show, while the agent is looked up at the press. On an error
    /// there is no callback, so the window stays open for another choice.
    /// </summary>
    public void Choose(ModSelectCellData chosen) => ModRequests.Fit(CurrentHero, SlotIndex, chosen, () =>
    {
        // The player may have left while the request was under way; going back again would then
        // act on a window that is no longer visible.
        if (window.isVisible)
        {
            OnCloseBtnClick();
        }
    });

    public void OnCloseBtnClick() => window.OnBtnBack();

    public void ShowSample() => Show(ModType.ModTypeArms, new ModValue { id = 1, itemID = 250102, level = 3 }, 0);

    /// <summary>
    /// Logs and rejects a mod whose amplifier is not found, so that it costs its own cell and not
    /// the whole list.
    /// </summary>
    private static bool IsKnown(ModValue mod)
    {
        if (mod.GetAmplifier() == null)
        {
            Log.Error($"数据库里没有id为{ItemManager.Instance.GetItem(mod.itemID)?.TargetID}的增幅器");
            return false;
        }

        return true;
    }
}

/// <summary>An amplifier that could take the slot.</summary>
public sealed class UIMobileCommonUpgradeModSelectSlot : Component
{
    public Label nameLabel;
    public UIMobileCommonUpgradeModDisplay display;
    public Label energyCostLabel;
    public ModBonus bonus;
    public GameObject equipBtnObj;
    public GameObject exChangeBtnObj;
    public Image exChangeHeroAvatar;

    private UIMobileCommonUpgradeModSelectlPanel panel;
    private ModSelectCellData cellData;

    /// <summary>
    /// ExchangeTarget is the agent who wears the mod, or negative for a mod of the bag. Agent 0 is
    /// a real one, so 0 already counts as an exchange, and one of the two buttons shows.
    /// </summary>
    public void UpdateContent(UIMobileCommonUpgradeModSelectlPanel owner, ModSelectCellData candidate)
    {
        (panel, cellData) = (owner, candidate);
        var (mod, data) = (candidate.ModValue, candidate.ModValue.GetAmplifier());
        nameLabel.Text = data.LocalizedName();
        display.RefreshUI(data, mod.level);
        energyCostLabel.Text = StringPool.GetCachedString(data.GetModEnergyCost(mod.level));
        bonus.Show(mod);
        exChangeBtnObj.SetActive(candidate.ExchangeTarget >= 0);
        equipBtnObj.SetActive(candidate.ExchangeTarget < 0);
        if (candidate.ExchangeTarget >= 0)
        {
            // The agent's number is used directly as the index, so heroAvatar needs an entry for
            // each agent who can be a target.
            exChangeHeroAvatar.Sprite = Sprites.Get(BrindlexConfig.Instance.heroAvatar[candidate.ExchangeTarget]);
        }
    }

    public void Choose() => panel.Choose(cellData);
}
