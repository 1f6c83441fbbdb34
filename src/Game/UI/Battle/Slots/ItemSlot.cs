/*
 * Shows one item with its icon, its cost and a grey look while it cannot be used, and tells of it
 * in the shared pickup panel. Assigning the item closes a tip about another one and then redraws
 * the slot. Tips open by pointing or by a direct call to ShowTips, and both ways end in CloseTips,
 * which does something only while this slot has a tip open.
 */
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>An item of a player, grey while it cannot be used.</summary>
public sealed class ItemSlot : Component, IPointerEnter, IPointerExit
{
    [Optional] public Image imageBG;
    public Image icon;
    [Optional] public GameObject progress;

    /// <summary>Vitality that a use takes; stands in a box of its own.</summary>
    [Optional] public Label cost;

    /// <summary>Vitality that is gained flies here.</summary>
    [Optional] public GameObject flyVitalityTarget;

    private PlayerDisplay holdPlayerDisplay;
    private Item attr;

    /// <summary>The item that the tip tells of now.</summary>
    private Item tipOf;

    public Item Attr
    {
        get => attr;
        set
        {
            attr = value;
            // Compared with the item of the tip, not with the previous one, so setting the same
            // item again leaves its tip open.
            if (attr != tipOf)
            {
                CloseTips();
            }

            RefreshDisplay();
        }
    }

    public void Init(PlayerDisplay display) => holdPlayerDisplay = display;

    public void SetGray(bool gray)
    {
        icon.Look = icon.Look with { Gray = gray ? 1 : 0 };
        if (imageBG != null)
        {
            imageBG.Look = imageBG.Look with { Gray = gray ? 1 : 0 };
        }
    }

    public void RefreshDisplay()
    {
        icon.GameObject.SetActive(attr != null);
        // The box is the label's parent, and it is shown for an empty slot too.
        cost?.Transform.Parent.GameObject.SetActive(true);
        if (attr == null)
        {
            SetGray(true);
            progress?.SetActive(false);
            return;
        }

        icon.Sprite = TextureManager.Instance.GetSprite(attr.Data.data.displayInUISprite);
        var isFree = attr.Owner.IsNextItemFree;
        // A free use is checked without its price: with IsNextItemFree true, CanUse gets false.
        SetGray(!attr.CanUse(!isFree));
        if (cost != null && attr.ItemData is ConsumableItemData item)
        {
            // A free use reads 0, whatever the item costs its owner otherwise.
            cost.Text = StringPool.GetCachedString(isFree ? 0 : item.GetVitalityCost(attr.Owner));
        }
    }

    public void ShowTips()
    {
        // Before Init there is no holder, and then no tip opens.
        if (attr != null && holdPlayerDisplay != null && TipPanel is { } panel)
        {
            tipOf = attr;
            panel.Show(true, default, attr.LocalizedName(), attr.LocalizedDescription(), null, -1, -1, null);
        }
    }

    public void CloseTips()
    {
        if (tipOf != null)
        {
            tipOf = null;
            TipPanel?.HideOwn();
        }
    }

    void IPointerEnter.OnPointerEnter(PointerEvent pointer)
    {
        if (Hands.Points(pointer))
        {
            ShowTips();
        }
    }

    void IPointerExit.OnPointerExit(PointerEvent pointer) => CloseTips();

    private static PortraitUIMobileIGPickupPanel TipPanel => InGameUIManager.instance?.GetWindow<PortraitUIMobileIGPickupPanel>();
}
