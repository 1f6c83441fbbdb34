using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What the barkeeper pours, as a list for keys: whoever stands on a row and confirms buys its next level.</summary>
public sealed class UIHallBartenderPanel : UIWindowBase, ISampled
{
    public UIHallBartenderSlot template;

    private CellPool<UIHallBartenderSlot> commonUpgradeSlots;

    /// <summary>Something was bought while it was open.</summary>
    [Unbound] public bool IsDirty;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        IsDirty = false;
        var upgrades = CommonUpgradeDatabase.Instance.GetBartenderDatas();
        var slots = (commonUpgradeSlots ??= new(template)).Show(upgrades.Count);
        for (var i = 0; i < slots.Length; i++)
        {
            slots[i].SetData(this, upgrades[i]);
        }

        if (slots.Length > 0)
        {
            UIEvents.SelectFirst(slots[0].GameObject);
        }
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        if (IsDirty)
        {
            UpgradeBoard.Keep();
        }
    }

    public void ShowSample() => WindowOnShow();

    public void Close() => window.OnBtnBack();
}

/// <summary>A row of the barkeeper's list.</summary>
public sealed class UIHallBartenderSlot : Component
{
    public Image icon;
    public Label nameLabel;
    public Label detailLabel;

    /// <summary>Goes with the group that it stands in.</summary>
    public Label costLabel;

    /// <summary>One for each level, in a frame of its own.</summary>
    public GameObject[] levelPoints;

    private UIHallBartenderPanel panel;
    private CommonUpgradeData attrData;

    public void SetData(UIHallBartenderPanel owner, CommonUpgradeData upgrade)
    {
        (panel, attrData) = (owner, upgrade);
        icon.Sprite = Sprites.Get(upgrade.icon);
        nameLabel.Text = upgrade.LocalizedName();
        RefreshByLevel(PlayerSaveData.Current.GetCommonUpgradeLevelByID(upgrade.DataId));
    }

    public void OnClick() => UpgradeBoard.Buy(attrData, () =>
    {
        panel.IsDirty = true;
        RefreshByLevel(PlayerSaveData.Current.GetCommonUpgradeLevelByID(attrData.DataId));
    });

    private void RefreshByLevel(int level)
    {
        var levels = attrData.levelData?.Length ?? 0;
        var hasNext = level + 1 < levels;
        detailLabel.Text = levels > 0 ? UpgradeBoard.Tell(attrData, level) : "";
        costLabel.Text = hasNext ? StringPool.GetCachedString(attrData.levelData[level + 1].upgradeCost) : "";
        costLabel.Transform.Parent.GameObject.SetActive(hasNext);
        for (var i = 0; i < levelPoints.Length; i++)
        {
            levelPoints[i].Transform.Parent.GameObject.SetActive(i < levels);
            levelPoints[i].SetActive(i <= level);
        }
    }
}
