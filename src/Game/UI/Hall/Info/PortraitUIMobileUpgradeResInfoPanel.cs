using System.Collections.Generic;
using System.Numerics;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A small box beside what the player has touched: what it is, or what is in it.</summary>
public sealed class PortraitUIMobileUpgradeResInfoPanel : DetailWindow, ISampled
{
    public enum ShowType
    {
        Default = 0,
        Assets = 1,
        Mission = 2,
    }

    /// <summary>How far above what was touched the box stands, as a share of the canvas, by <see cref="ShowType"/>.</summary>
    public float[] upOffset = [0.1f, 0.07f, -0.1f];

    /// <summary>It keeps so far from the canvas's edges.</summary>
    public float margin = 16;

    public UIRect theWindow;
    public GameObject titleGroup;
    public Label titleLabel;
    public Label detailLabel;
    public GameObject assetGroup;
    public PortraitUIMobileUnitDisplay itemSlotTemplate;

    private GameObject target;
    private ShowType showType;
    private CellPool<PortraitUIMobileUnitDisplay> slotPool;

    public void InjectData(int itemid, GameObject target, ShowType showType = ShowType.Default)
    {
        var item = ItemManager.Instance.GetItem(itemid);
        InjectContent(item?.Name, item?.Desc, target, showType);
    }

    /// <param name="brand">Without one the texts stay as they are.</param>
    public void InjectBrand(BrandData brand, GameObject target) =>
        InjectContent(brand?.LocalizedName() ?? titleLabel.Text, brand?.LocalizedDescription() ?? detailLabel.Text, target, ShowType.Default);

    public void InjectContent(string title, string detail, GameObject target, ShowType showType)
    {
        (this.target, this.showType) = (target, showType);
        (titleLabel.Text, detailLabel.Text) = (title, detail);
        titleGroup.SetActive(true);
        assetGroup.SetActive(false);
    }

    /// <param name="isTaken">The player had it already.</param>
    public void InjectAssets(Dictionary<int, int> assets, bool isTaken, GameObject target)
    {
        (this.target, showType) = (target, ShowType.Assets);
        titleGroup.SetActive(false);
        assetGroup.SetActive(true);
        slotPool ??= new(itemSlotTemplate);
        slotPool.Show(assets.Count);
        var i = 0;
        foreach (var (id, count) in assets)
        {
            slotPool[i].RefreshUI(ItemManager.Instance.GetItem(id), count, false);
            if (isTaken)
            {
                slotPool[i].SetTaken();
            }

            i++;
        }
    }

    public void ShowSample() => InjectData(200026, GameObject);

    /// <summary>Its size follows from its text, so the place does too.</summary>
    protected override void LateUpdate()
    {
        if (window.isVisible && target.IsAlive())
        {
            ResetPos();
        }
    }

    private void ResetPos()
    {
        var canvas = GetComponentInParent<Canvas>().GetComponent<UIRect>().Rect.Size;
        // The window may be larger than the canvas's units.
        var scale = window.Transform.LocalScale;
        var room = Vector2.Max(Vector2.Zero, (canvas - theWindow.Rect.Size * scale) / 2 - new Vector2(margin));
        var wanted = PortraitUIMobileFlyingItem.CenterOf(target) + new Vector2(0, canvas.Y * upOffset[(int)showType]);
        theWindow.Position = Vector2.Clamp(wanted, -room, room) / scale;
    }
}
