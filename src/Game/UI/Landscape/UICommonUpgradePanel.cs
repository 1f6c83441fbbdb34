/*
 * Shows the common upgrades as a board of slots beside the details of one, and buys levels with
 * cassettes. The page fills a slot per upgrade; selecting or hovering over a slot calls
 * RefreshDetail, and clicking calls Buy. RefreshDetail also decides whether a price is shown, and
 * Buy relies on that. Levels are read from the save each time, so slots and details must be
 * redrawn after a purchase.
 */
using System.Linq;
using System.Numerics;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The upgrades that every agent enjoys, on the broad screens: the chosen one tells what it does, a press buys its next level.</summary>
public sealed class UICommonUpgradePanel : MenuPage, ISampled
{
    public Label cassetteLabel;
    public UICommonUpgradeSlot slotTemplate;
    public Image image;
    public Label titleLabel;
    public Label detailLabel;
    public Label nextLabel;

    /// <summary>What the next level costs, or waits for.</summary>
    public GameObject costNode;
    public Label costLabel;
    public Label lockLabel;

    private CellPool<UICommonUpgradeSlot> commonUpgradeSlots;
    private CommonUpgradeData shown;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    public override void WindowOnShow()
    {
        var upgrades = CommonUpgradeDatabase.Instance.GetCommonUpgradeDataList();
        commonUpgradeSlots ??= new(slotTemplate);
        var slots = commonUpgradeSlots.Show(upgrades.Count);
        for (var i = 0; i < slots.Length; i++)
        {
            slots[i].SetData(this, upgrades[i]);
        }

        // The upgrade last looked at is kept between openings; the first time it is the first of
        // the list.
        RefreshDetail(shown ?? upgrades[0]);
        base.WindowOnShow();
    }

    public void ShowSample() => WindowOnShow();

    internal void RefreshDetail(CommonUpgradeData upgrade)
    {
        shown = upgrade;
        // An index into levelData, below zero while nothing is bought. With five levels, -1 makes
        // 0 the next one, and 4 makes 5, which is out of range and reads as maxed.
        var level = Save.GetCommonUpgradeLevelByID(upgrade.DataId);
        var missing = level + 1 < upgrade.levelData.Length ? UIMobileCommonUpgradePanel.WhatIsMissing(upgrade, level + 1) : null;
        cassetteLabel.Text = Save.cassette.Value.ToCurrencyFormat();
        image.Sprite = Sprites.Get(upgrade.icon);
        titleLabel.Text = upgrade.LocalizedName();
        detailLabel.Text = upgrade.LocalizedDescription() + (level >= 0 ? "\n" + Texts.Format("Upgrade_Now", upgrade.LocalizedLevelDetail(level)) : "");
        nextLabel.Text = level + 1 < upgrade.levelData.Length ? Texts.Format("Upgrade_Next", upgrade.LocalizedLevelDetail(level + 1)) : Texts.Get("Agent_Maxed");
        lockLabel.Text = missing ?? "";
        // Active only if a next level exists and nothing is missing for it. Buy reads this as its
        // permission.
        costNode.SetActive(missing == null && level + 1 < upgrade.levelData.Length);
        if (costNode.ActiveSelf)
        {
            costLabel.Text = upgrade.levelData[level + 1].upgradeCost.ToCurrencyFormat();
            costLabel.Color = upgrade.levelData[level + 1].upgradeCost > Save.cassette.Value ? Palette.Persimmon : Palette.Bisque;
        }
    }

    internal void Buy(CommonUpgradeData upgrade)
    {
        // Comes first so that costNode speaks of this upgrade and not of one shown before.
        RefreshDetail(upgrade);
        if (!costNode.ActiveSelf)
        {
            return;
        }

        // The index is in range, because an active costNode means there is a next level.
        if (upgrade.levelData[Save.GetCommonUpgradeLevelByID(upgrade.DataId) + 1].upgradeCost > Save.cassette.Value)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_No_EnoughCassette"));
            return;
        }

        PlatformSaveDataManager.Instance.CommonUpgrade(
            _ =>
            {
                FmodPlayer.PlayEventOneShot(Vector3.Zero, BrindlexConfig.Instance.commonSuccessSfx);
                SaveManager.SaveAllData(Save, true);
                // All slots are redrawn, so their locks are read anew along with the bought level.
                foreach (var slot in commonUpgradeSlots.Shown)
                {
                    slot.RefreshUI();
                }

                RefreshDetail(upgrade);
            },
            upgrade.DataId);
    }
}

/// <summary>One upgrade of the board, with a point for each of its levels.</summary>
public sealed class UICommonUpgradeSlot : Component, ISelect, IPointerEnter
{
    public Image icon;
    public GameObject lockObj;
    public Image[] levelPoints;

    private UICommonUpgradePanel panel;
    private CommonUpgradeData upgrade;

    public void SetData(UICommonUpgradePanel owner, CommonUpgradeData data)
    {
        (panel, upgrade) = (owner, data);
        icon.Sprite = Sprites.Get(data.icon);
        RefreshUI();
    }

    public void RefreshUI()
    {
        var level = PlayerSaveData.Current.GetCommonUpgradeLevelByID(upgrade.DataId);
        lockObj.SetActive(!upgrade.CanUpgrade);
        for (var i = 0; i < levelPoints.Length; i++)
        {
            // Points beyond the upgrade's own levels are hidden.
            levelPoints[i].GameObject.SetActive(i < upgrade.levelData.Length);
            // Level 1 fills points 0 and 1; below zero none is filled.
            levelPoints[i].Sprite = Sprites.Get(i <= level ? "icons/level_full" : "icons/level_empty");
        }
    }

    public void OnSelect() => panel.RefreshDetail(upgrade);

    public void OnPointerEnter(PointerEvent pointer) => panel.RefreshDetail(upgrade);

    public void OnClick() => panel.Buy(upgrade);
}
