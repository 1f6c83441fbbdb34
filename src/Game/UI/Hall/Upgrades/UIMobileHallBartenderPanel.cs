/*
 * Draws the bar's upgrades as a board of slots with one detail area, and buys levels of the chosen
 * one. Showing the window refreshes each slot and selects one that is marked as first; a slot's
 * OnSelect moves the highlight and hands its id to the panel's RefreshDetail, which remembers it
 * for the level-up button. A purchase marks the panel dirty, redraws the slots and selects the
 * bought one again, so the details show its new level. The save is written through UpgradeBoard
 * only when a dirty window hides. Levels count from 0, with -1 for nothing bought.
 */
using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The board at the hall's bar: upgrades with the lines between them, and what the chosen one does.</summary>
public sealed class UIMobileHallBartenderPanel : UIWindowBase, ISampled
{
    public UIMobileHallBartenderSlot[] bartenderSlots;
    public GameObject lockObj;
    public GameObject btnUpdate;

    /// <summary>What the next level waits for.</summary>
    public Label unlockLevelTip;

    /// <summary>There is no next level.</summary>
    public GameObject clearObj;
    public Label titleLabel;
    public Label detailLabel;

    /// <summary>Goes with the group that it stands in.</summary>
    public Label costLabel;

    /// <summary>
    /// Set by RefreshDetail and sent by OnClickLevelUp, so the button buys what was selected last.
    /// </summary>
    private int lastSelectedUpgradeDataID;
    private bool isDirty;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        isDirty = false;
        RefreshSlots();
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        if (isDirty)
        {
            UpgradeBoard.Keep();
        }
    }

    public void ShowSample() => RefreshSlots();

    public void Close() => window.OnBtnBack();

    internal void RefreshDetail(int id)
    {
        lastSelectedUpgradeDataID = id;
        UIMobileHallBartenderSlot.RefrehSlot(id, lockObj);
        if (CommonUpgradeDatabase.Instance.Get(id) is not { HasLevelData: true } upgrade)
        {
            return;
        }

        var level = PlayerSaveData.Current.GetCommonUpgradeLevelByID(id);
        titleLabel.Text = upgrade.LocalizedName();
        detailLabel.Text = UpgradeBoard.Tell(upgrade, level);
        // The level is the index of the last one bought, so with three levels 2 is complete, while
        // -1 leaves index 0 to buy.
        var isComplete = level + 1 == upgrade.levelData.Length;
        var missing = isComplete ? null : UpgradeBoard.WhatIsMissing(upgrade, level + 1);
        // Cassettes are not counted here, so the button and the price can show while the player
        // has too few.
        var canBuy = !isComplete && missing == null;
        unlockLevelTip.GameObject.SetActive(missing != null);
        unlockLevelTip.Text = missing ?? "";
        clearObj.SetActive(isComplete);
        btnUpdate.SetActive(canBuy);
        costLabel.Transform.Parent.GameObject.SetActive(canBuy);
        costLabel.Text = canBuy ? StringPool.GetCachedString(upgrade.levelData[level + 1].upgradeCost) : "";
    }

    private void RefreshSlots()
    {
        foreach (var slot in bartenderSlots)
        {
            slot.RefreshUI();
            if (slot.GetComponent<Selectable>().First)
            {
                // Comes after RefreshUI, which would put out the highlight again.
                slot.OnSelect();
            }
        }
    }

    /// <summary>A refusal changes nothing.</summary>
    private void OnClickLevelUp() => PlatformSaveDataManager.Instance.CommonUpgrade(
        id =>
        {
            isDirty = true;
            var bought = Array.Find(bartenderSlots, slot => slot.upgradeDataID == id);
            // RefreshUI puts out the highlights, so this must come before OnSelect, which lights
            // the bought slot again.
            Array.ForEach(bartenderSlots, static slot => slot.RefreshUI());
            bought?.PlayAni();
            bought?.OnSelect();
        },
        lastSelectedUpgradeDataID);
}

/// <summary>An upgrade on the bar's board.</summary>
public sealed class UIMobileHallBartenderSlot : Component
{
    public int upgradeDataID;
    public Image image;
    public GameObject lockObj;

    /// <summary>Leads here from what it rests on.</summary>
    [Optional] public GameObject lineObj;
    public GameObject hl;
    public Label levelValue;

    /// <summary>Flares up when a level is bought.</summary>
    public GameObject flare;

    /// <summary>
    /// Shared by all slots, so selecting one can put out another without asking the panel. It can
    /// outlive its window, hence the check for life before use.
    /// </summary>
    private static GameObject lastSelectedHl;

    /// <summary>The face of an upgrade, as far as there are places for it.</summary>
    internal static void RefrehSlot(int id, GameObject lockObj, Label levelValue = null, Image image = null, GameObject lineObj = null)
    {
        if (CommonUpgradeDatabase.Instance.Get(id) is not { } upgrade)
        {
            return;
        }

        var level = PlayerSaveData.Current.GetCommonUpgradeLevelByID(id);
        lockObj.SetActive(!upgrade.CanUpgrade);
        lineObj?.SetActive(level >= 0);
        if (image != null)
        {
            image.Sprite = Sprites.Get(upgrade.icon);
        }

        if (levelValue != null)
        {
            // Turns the index into a count: with five levels, -1 reads 0/5 and 2 reads 3/5.
            levelValue.Text = upgrade.HasLevelData ? $"{level + 1}/{upgrade.levelData.Length}" : "";
        }
    }

    public void RefreshUI()
    {
        hl.SetActive(false);
        RefrehSlot(upgradeDataID, lockObj, levelValue, image, lineObj);
    }

    public void OnSelect()
    {
        if (lastSelectedHl.IsAlive())
        {
            lastSelectedHl.SetActive(false);
        }

        lastSelectedHl = hl;
        hl.SetActive(true);
        GetComponentInParent<UIMobileHallBartenderPanel>().RefreshDetail(upgradeDataID);
    }

    internal void PlayAni() => Tween.RestartAll(flare);
}
