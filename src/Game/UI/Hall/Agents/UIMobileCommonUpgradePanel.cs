/*
 * Lists the common upgrades as slots and shows the chosen one with its present level, its next
 * level and the price. Select is the hub: opening the window, pressing another slot and a
 * completed purchase all go through it, and it redraws the slots as well as the details. Levels
 * count from 0 in levelData, and a negative level means that nothing has been bought. A slot only
 * reports its press to the panel, while it asks the panel's static GetRedDotNum whether to show
 * its hint.
 */
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Upgrades that every agent enjoys, bought level by level with cassettes.</summary>
public sealed class UIMobileCommonUpgradePanel : UIWindowBase, ISampled
{
    public Image icon;
    public Label nameLabel;
    public Label detailLabel;
    public Label nowLabel;
    public Label nextLabel;

    /// <summary>Points from the one to the other.</summary>
    [Optional] public GameObject nextArrow;
    public PortraitUIMobileWeaponUpgradeAsset costLabel;
    public GameObject updateBtn;

    /// <summary>What the next level waits for.</summary>
    public Label unlockLevelTip;

    /// <summary>There is no next level.</summary>
    public GameObject clearObj;
    public Transform slotRoot;
    public UIMobileCommonUpgradeSlot slotBase;

    // How far all of them together have come
    [Optional] public BluePrintLevel bluePrint;

    private UIMobileCommonUpgradeSlot[] slots;
    private UIMobileCommonUpgradeSlot selected;
    /// <summary>
    /// Set when a purchase calls back and cleared on each show, so that hiding the window resets
    /// the obelisk and writes the save only after something was bought.
    /// </summary>
    private bool isDirty;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    public void ShowSample() => WindowOnShow();

    public void Close() => window.OnBtnBack();

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        // Slots are made on the first show and kept; later shows reuse them, and Select brings
        // their levels up to date.
        slots ??= CommonUpgradeDatabase.Instance.GetCommonUpgradeDataList().ConvertAll(MakeSlot).ToArray();
        isDirty = false;
        if (slots.Length > 0)
        {
            Select(slots[0]);
        }
    }

    public override void WindowOnHide()
    {
        // What the next run offers first may depend on the upgrades.
        if (isDirty)
        {
            Save.initialObelisk.generated = "";
            SaveManager.SaveAllData(Save, true);
        }

        base.WindowOnHide();
    }

    public void Select(UIMobileCommonUpgradeSlot slot)
    {
        selected = slot;
        foreach (var each in slots)
        {
            // All slots are redrawn, not just the two that change their highlight, because a
            // purchase spends cassettes that the hints of the others depend on too.
            each.Refresh(each == slot);
        }

        bluePrint?.Refresh();

        var (upgrade, level) = (slot.Upgrade, Save.GetCommonUpgradeLevelByID(slot.Upgrade.DataId));
        icon.Sprite = Sprites.Get(upgrade.icon);
        nameLabel.Text = upgrade.LocalizedName();
        detailLabel.Text = upgrade.LocalizedDescription();
        nowLabel.Text = level < 0 ? "–" : upgrade.LocalizedLevelDetail(level);
        // With five entries in levelData, level -1 leads to entry 0 and level 3 to entry 4; at
        // level 4 the next would be 5, so there is none.
        var hasNext = level + 1 < upgrade.levelData.Length;
        nextLabel.Text = hasNext ? upgrade.LocalizedLevelDetail(level + 1) : "";
        nextLabel.GameObject.SetActive(hasNext);
        nextArrow?.SetActive(hasNext);
        var tip = hasNext ? UpgradeBoard.WhatIsMissing(upgrade, level + 1) : null;
        unlockLevelTip.GameObject.SetActive(tip != null);
        unlockLevelTip.Text = tip ?? "";
        // The price is not compared with the cassettes here, only in GetRedDotNum, so the button
        // can be visible while the hint is off.
        updateBtn.SetActive(hasNext && tip == null);
        clearObj.SetActive(!hasNext);
        if (hasNext)
        {
            costLabel.RefreshText(Save.cassette.Value, upgrade.levelData[level + 1].upgradeCost);
        }
    }

    /// <summary>Pressed again, an upgrade leads keys on to its price.</summary>
    public void Press(UIMobileCommonUpgradeSlot slot)
    {
        if (slot != selected)
        {
            Select(slot);
        }
        else if (updateBtn.ActiveInHierarchy)
        {
            UIEvents.Select(updateBtn);
        }
    }

    public void OnClickLevelUp()
    {
        PlatformSaveDataManager.Instance.CommonUpgrade(
            _ =>
            {
                isDirty = true;
                FmodPlayer.PlayEventOneShot(Vector3.Zero, BrindlexConfig.Instance.commonSuccessSfx);
                // Reads the selection when the callback runs, so a slot chosen in the meantime
                // stays chosen.
                Select(selected);
                // The purchase may have reached the last level or a level that still waits for
                // something, which hides the button; the selection then moves to the slot instead
                // of staying on a hidden object.
                if (!updateBtn.ActiveInHierarchy)
                {
                    UIEvents.Select(selected.GameObject);
                }
            },
            selected.Upgrade.DataId);
    }

    /// <summary>1 while the next level of an upgrade can be bought.</summary>
    public static int GetRedDotNum(int upgradeID)
    {
        var next = Save.GetCommonUpgradeLevelByID(upgradeID) + 1;
        // The pattern also fails for an unknown upgrade, and the range check comes before
        // levelData[next] is read, so a finished upgrade yields 0 instead of an index error.
        return CommonUpgradeDatabase.Instance.Get(upgradeID) is { HasLevelData: true } upgrade && next < upgrade.levelData.Length
            && UpgradeBoard.WhatIsMissing(upgrade, next) == null && Save.cassette.Value >= upgrade.levelData[next].upgradeCost ? 1 : 0;
    }

    private UIMobileCommonUpgradeSlot MakeSlot(CommonUpgradeData upgrade)
    {
        var slot = GameObject.Instantiate(slotBase.GameObject, slotRoot).GetComponent<UIMobileCommonUpgradeSlot>();
        // Shows the copy even when the template itself is kept inactive.
        slot.GameObject.SetActive(true);
        slot.SetData(this, upgrade);
        return slot;
    }
}

/// <summary>One upgrade of the panel.</summary>
public sealed class UIMobileCommonUpgradeSlot : Component
{
    public Image icon;
    public GameObject hl;
    public Label levelValue;
    public GameObject hintObj;

    private UIMobileCommonUpgradePanel panel;

    public CommonUpgradeData Upgrade { get; private set; }

    public void SetData(UIMobileCommonUpgradePanel owner, CommonUpgradeData upgrade)
    {
        (panel, Upgrade) = (owner, upgrade);
        icon.Sprite = Sprites.Get(upgrade.icon);
    }

    public void Refresh(bool isSelected)
    {
        hl.SetActive(isSelected);
        // Adding 1 turns the index into a count: with five levels, -1 reads "0/5" and 4 reads
        // "5/5".
        levelValue.Text = $"{PlayerSaveData.Current.GetCommonUpgradeLevelByID(Upgrade.DataId) + 1}/{Upgrade.levelData.Length}";
        hintObj.SetActive(UIMobileCommonUpgradePanel.GetRedDotNum(Upgrade.DataId) > 0);
    }

    public void OnClick() => panel.Press(this);
}
