/*
 * Shows the account's upgrades as slots beside one detail area, and below them the progress that
 * all purchases add up to. Selecting a slot passes its id to the panel's RefreshDetail, and
 * clicking it goes to Buy. Slots and detail area are drawn by the same static method from
 * PlayerSaveData, so neither holds a level of its own. The purchase callback redraws everything
 * and sets isDirty, which makes closing the window call UpgradeBoard.Keep once for all purchases
 * of that visit.
 */
using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A board of the account's upgrades with lit points for their levels. Standing on one tells of it, confirming buys.</summary>
public sealed class UICommonUpgradePanel : UIWindowBase, ISampled
{
    public UICommonUpgradeSlot[] commonUpgradeSlots;
    public Image image;
    public GameObject lockObj;
    public GameObject[] levelPointDarks;
    public Label titleLabel;
    public Label detailLabel;

    /// <summary>Goes with the group that it stands in.</summary>
    public Label costLabel;
    public BluePrintLevel bluePrint;

    private bool isDirty;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        isDirty = false;
        RefreshSlots();
        bluePrint.Refresh();
        UIEvents.SelectFirst(commonUpgradeSlots[0].GameObject);
        // Filled directly too, so the detail area does not depend on OnSelect being raised. The
        // board needs at least one slot, or the index throws.
        RefreshDetail(commonUpgradeSlots[0].upgradeDataID);
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        if (isDirty)
        {
            UpgradeBoard.Keep();
        }
    }

    public void ShowSample() => WindowOnShow();

    public void OnButtonClose() => window.OnBtnBack();

    internal void RefreshDetail(int id)
    {
        // The detail area has no connecting line, so lineObj stays null here. For an unknown id
        // both methods return early and the area keeps what it showed before.
        UICommonUpgradeSlot.RefrehSlot(id, image, lockObj, levelPointDarks);
        if (CommonUpgradeDatabase.Instance.Get(id) is not { } upgrade)
        {
            return;
        }

        var level = PlayerSaveData.Current.GetCommonUpgradeLevelByID(id);
        // A level is an index into levelData, and below 0 nothing is bought. With three entries,
        // level 0 shows the cost of entry 1, while level 2 has no next entry and hides the cost
        // group.
        var hasNext = upgrade.HasLevelData && level + 1 < upgrade.levelData.Length;
        titleLabel.Text = upgrade.LocalizedName();
        detailLabel.Text = upgrade.HasLevelData ? UpgradeBoard.Tell(upgrade, level) : "";
        costLabel.Text = hasNext ? StringPool.GetCachedString(upgrade.levelData[level + 1].upgradeCost) : "";
        costLabel.Transform.Parent.GameObject.SetActive(hasNext);
    }

    internal void Buy(int id) => UpgradeBoard.Buy(CommonUpgradeDatabase.Instance.Get(id), () =>
    {
        isDirty = true;
        // Every slot is redrawn, not just the one bought, because CanUpgrade is read again for
        // each.
        RefreshSlots();
        RefreshDetail(id);
        bluePrint.Refresh();
    });

    private void RefreshSlots() => Array.ForEach(commonUpgradeSlots, static slot => slot.RefreshUI());
}

/// <summary>An upgrade on the board.</summary>
public sealed class UICommonUpgradeSlot : Component, ISelect
{
    public int upgradeDataID;
    public Image image;
    public GameObject lockObj;

    /// <summary>They cover the points of levels that are not bought yet; each stands in a frame of its own.</summary>
    public GameObject[] levelPointDarks;

    /// <summary>Leads here from what it rests on.</summary>
    [Optional] public GameObject lineObj;

    private UICommonUpgradePanel Panel => GetComponentInParent<UICommonUpgradePanel>();

    internal static void RefrehSlot(int id, Image image, GameObject lockObj, GameObject[] levelPointDarks, GameObject lineObj = null)
    {
        if (CommonUpgradeDatabase.Instance.Get(id) is not { } upgrade)
        {
            return;
        }

        var level = PlayerSaveData.Current.GetCommonUpgradeLevelByID(id);
        image.Sprite = Sprites.Get(upgrade.icon);
        lockObj.SetActive(!upgrade.CanUpgrade);
        lineObj?.SetActive(level >= 0);
        for (var i = 0; i < levelPointDarks.Length; i++)
        {
            // The frame is the parent, so surplus points vanish whole. With two entries and level
            // 0, frames 0 and 1 show and only point 1 is covered.
            levelPointDarks[i].Transform.Parent.GameObject.SetActive(i < (upgrade.levelData?.Length ?? 0));
            levelPointDarks[i].SetActive(level < i);
        }
    }

    public void RefreshUI() => RefrehSlot(upgradeDataID, image, lockObj, levelPointDarks, lineObj);

    public void OnSelect() => Panel.RefreshDetail(upgradeDataID);

    private void OnClick() => Panel.Buy(upgradeDataID);
}

/// <summary>How far all upgrades together have come.</summary>
public sealed class BluePrintLevel : Component
{
    public ValueBar levelBar;
    public Image levelIcon;
    public Label levelLabel;

    private int shown;

    /// <summary>At the highest level the bar is full.</summary>
    public void Refresh()
    {
        var levels = GameConfig.Instance.bluePrintLevelData;
        var spent = Player.s_BluePrintCostSoul(PlayerSaveData.Current.commonUpgradeLevelMap);
        var level = Player.s_BluePrintLevel(PlayerSaveData.Current.commonUpgradeLevelMap);
        // Levels count from 1, entries from 0. At level 2 with thresholds 100 and 250, 130 spent
        // souls fill 30 of 150.
        var from = levels[level - 1].souls;
        (levelBar.Max, levelBar.Value) = level < levels.Length ? (levels[level].souls - from, spent - from) : (1, 1);
        levelIcon.Sprite = Sprites.Get(levels[level - 1].icon);
        levelLabel.Text = Texts.Format("UI_Level", level);
        // As shown starts at 0, the first refresh plays no animation; later ones do only when the
        // level has risen.
        if (shown > 0 && level > shown)
        {
            Tween.RestartAll(levelIcon.GameObject);
        }

        shown = level;
    }
}
