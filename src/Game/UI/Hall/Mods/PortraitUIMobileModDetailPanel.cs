/*
 * Shows all about one mod and offers to equip, take off, replace, upgrade or reforge it, as its
 * place and level allow. RefreshUI stores the mod and paints the window; on its way ShowButtons
 * finds out who wears the mod and stores heroIndex and slotIndex, on which TakeOff, Replace and
 * OnWindowRefresh rely. Requests go through ModRequests, which calls back only on success.
 * ModBonus turns a mod's ratios into percentages and is used by the amplifier windows too.
 */
using System.Globalization;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>All about one mod, and what can be done with it.</summary>
public sealed class PortraitUIMobileModDetailPanel : UIWindowBase, ISampled
{
    public PortraitUIMobileUnitDisplay modDisplay;
    public Label nameLabel;
    public Label qualityLabel;
    public Image icon;
    public Label levelLabel;
    public GameObject brandNode;
    public Image[] brandIcons;

    /// <summary>What it does by itself.</summary>
    public Label descLabel;
    public ModBonus bonus;

    // Actions
    public GameObject equipNode;
    public GameObject takeOffNode;
    public GameObject replaceNode;
    public GameObject upgradeNode;
    public GameObject upgradeHint;
    public GameObject equipHint;
    public GameObject reforgeNode;
    public PortraitUIMobileWeaponUpgradeAsset cassette;

    private ModValue modValue;
    private ModData modData;
    private bool hasButtons;
    /// <summary>
    /// Filled by CheckInEquip in ShowButtons; it and slotIndex name a real place only while the mod
    /// shown is worn.
    /// </summary>
    private int heroIndex;
    private int slotIndex;

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    private static PortraitUIMobileAgentDetailPanel Hub => Hall?.GetWindow<PortraitUIMobileAgentDetailPanel>();

    /// <param name="needShowButton">Without it the window only tells.</param>
    public void RefreshUI(ModValue value, bool needShowButton)
    {
        (modValue, hasButtons) = (value, needShowButton);
        modData = value.GetModData();
        // The steps below read the name and type of the kind, so there is nothing to paint without
        // it.
        if (modData == null)
        {
            Log.Error("modData为空，传了空数据");
            reforgeNode.SetActive(false);
            equipNode.SetActive(false);
            return;
        }

        modDisplay.RefreshUI(value, 0, true);
        nameLabel.Text = modData.LocalizedName();
        qualityLabel.Text = Texts.Get("Mod_Type_" + modData.modType);
        icon.Sprite = Sprites.Get(PortraitUIMobileArtifactDetailPanel.TypeIconOf((VoidArtifactType)modData.modType));
        levelLabel.Text = Texts.Format("UI_Level", value.level);
        descLabel.Text = modData.LocalizedDescription();
        bonus.Show(value);
        ShowBrands();
        ShowButtons(ModUpgradeConfigManager.Instance.GetItem(value.level));
    }

    /// <summary>It may have grown meanwhile, or be gone.</summary>
    public override void OnWindowRefresh()
    {
        // Looks in the slot first, but takes what is there only if the id matches, as another mod
        // may have been put in. Then it looks among the mods of the bag, and if both fail it keeps
        // the mod shown last.
        var now = ModRequests.InSlot(heroIndex, slotIndex) is { } worn && worn.id == modValue.id ? worn : PlayerSaveData.Current.commonUpgradeMod.TryGetValue(modValue.id, out var kept) ? kept : modValue;
        RefreshUI(now, hasButtons);
    }

    /// <summary>
    /// Close is the callback, so the window goes only once the server has taken the mod off and
    /// stays open on an error.
    /// </summary>
    public void TakeOff() => ModRequests.UnEquip(heroIndex, slotIndex, Close);

    public void Upgrade()
    {
        Close();
        Hall.ShowModUpgrade(modValue);
    }

    public void Replace()
    {
        Close();
        Hall.ShowModSelect(modData.modType, modValue, slotIndex);
    }

    /// <summary>Into the first free slot of its kind; without one the player chooses whom it replaces. From elsewhere than an agent's page he is led there, to see who gets it.</summary>
    public void Equip()
    {
        // The mod list can lie between this window and an agent's page, so the search for the page
        // starts from the list if there is one, else from here.
        var list = Hall.Below<PortraitUIMobileModListPanel>(window);
        if (Hall.Below<PortraitUIMobileAgentDetailPanel>(list?.window ?? window) is not { } hub)
        {
            Hall.ChooseSlot(2, page => page.OfferModSlots(modValue));
        }
        else if (!modData.modType.SlotTypeUnlocked(hub.CurrentHeroIndex))
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_TheTypeSlot_NotUnlocked"));
        }
        else if (hub.GetEmptyModSlot(modData.modType) is >= 0 and var slot)
        {
            ModRequests.Equip(hub.CurrentHeroIndex, slot, modValue.id, Close);
        }
        else
        {
            Hall.ChooseSlot(2, page => page.OfferModSlots(modValue));
        }
    }

    public void Reforge()
    {
        // Judged by the price that ShowButtons last gave to cassette, so a lack is told at once,
        // without a request.
        if (cassette.Enough)
        {
            ModRequests.Reforge(modValue, now =>
            {
                UIManager.Instance.PlayUpgradeSuccessSFX();
                // Redrawing stores the mod from the answer in modValue, so the next press reforges
                // and prices the mod as it is now.
                RefreshUI(now, true);

                // The new brands are to be read before he pays for others.
                UIEvents.HoldBack(BrindlexConfig.Instance.delayTime);
            });
        }
        else
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_No_EnoughCassette"));
        }
    }

    public void Close() => window.OnBtnBack();

    public void ShowSample() => RefreshUI(new ModValue { id = 1, itemID = 250102, level = 4, brands = [3, 1] }, true);

    private void ShowBrands()
    {
        var brands = modValue.GetModBrandTypes();
        brandNode.SetActive(brands.Length > 0);
        BrandMarks.Show(brandIcons, brands);
    }

    private void ShowButtons(ModUpgradeConfig row)
    {
        // Comes first because it fills the heroIndex that replaceNode is compared with below.
        var isWorn = modValue.CheckInEquip(out heroIndex, out slotIndex);
        takeOffNode.SetActive(hasButtons && isWorn);
        // The choice of another mod works on the agent whose page is open, so he has to be the
        // wearer. Without a page the left side is null, the comparison is false and the button is
        // hidden.
        replaceNode.SetActive(hasButtons && isWorn && Hub?.CurrentHeroIndex == heroIndex);
        equipNode.SetActive(hasButtons && !isWorn);
        // Null from a missing page makes the comparison false, so the hint needs an open agent's
        // page with a free slot of this kind.
        equipHint.SetActive(!isWorn && Hub?.GetEmptyModSlot(modData.modType) >= 0);
        // The count of table rows serves as the top level: with 5 rows a mod of level 4 gets the
        // button and one of level 5 does not.
        upgradeNode.SetActive(hasButtons && modValue.level < ModUpgradeConfigManager.Instance.GetAllItem().Count);
        upgradeHint.SetActive(!isWorn && PortraitUIMobileModSlot.CanUpgrade(modValue));
        // Reforging draws other brands, so the level has to grant at least one. A level without a
        // row fails the pattern, and its price below becomes 0.
        reforgeNode.SetActive(hasButtons && row is { BrandNum: > 0 });
        cassette.RefreshUI(GameConfig.Item_Material_Cassette_ID, row?.ReforgeCostCassette ?? 0);
    }
}

/// <summary>What a mod adds to the life and damage of relics of its kind.</summary>
public sealed class ModBonus : Component
{
    public GameObject hpIcon;
    public Label lifeAddLabel;
    public GameObject dmgIcon;
    public Label dmgAddLabel;

    /// <param name="always">Also what it adds nothing to.</param>
    public void Show(ModValue mod, bool always = false)
    {
        // Only the first entry of the list is used. Without an upgrade, or with an empty list, a
        // fresh ModEnhanceData steps in, so the lines below need no null check.
        var enhance = mod.GetModUpgrade()?.Enhance is { Count: > 0 } list ? list[0] : new ModEnhanceData();
        Show(hpIcon, lifeAddLabel, enhance.AddHPRatio);
        Show(dmgIcon, dmgAddLabel, enhance.AddDamageRatio);

        void Show(GameObject icon, Label label, float ratio)
        {
            icon.SetActive(always || ratio > 0);
            label.GameObject.SetActive(always || ratio > 0);
            // The ratio is a fraction: 0.125 reads +12.5% and 0.1 reads +10%, with two decimals at
            // most. The invariant culture keeps the point as decimal mark on every device.
            label.Text = string.Create(CultureInfo.InvariantCulture, $"+{ratio * 100:0.##}%");
        }
    }
}
