/*
 * Shows one piece of equipment as an icon and, while it is pointed at, as a tip in the shared
 * pickup panel. Setting the piece drives everything: a tip about the previous piece is closed,
 * then the icon is redrawn. The slot remembers whether it opened the tip, so that it hides the
 * panel only after showing it itself.
 */
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A piece of a player's equipment.</summary>
public class EquipSlot : Component, IPointerEnter, IPointerExit
{
    public EquipSlotType slotType;
    public Image icon;
    [Optional] public GameObject progress;

    protected PlayerDisplay holdPlayerDisplay;
    private Equip attr;
    private bool isTold;

    public Equip Attr
    {
        get => attr;
        set
        {
            // The same piece set again keeps its tip open, but is still redrawn below.
            if (attr != value)
            {
                CloseTips();
            }

            attr = value;
            RefreshDisplay();
        }
    }

    /// <summary>Pointing at it tells what it is.</summary>
    void IPointerEnter.OnPointerEnter(PointerEvent pointer)
    {
        if (attr != null && Hands.Points(pointer))
        {
            isTold = true;
            TipPanel?.Show(true, default, attr.LocalizedName(), attr.LocalizedDescription(), null, -1, -1, null);
        }
    }

    void IPointerExit.OnPointerExit(PointerEvent pointer) => CloseTips();

    /// <summary>
    /// Looked up at each use; without a UI manager it is null, and callers then skip the tip.
    /// </summary>
    private static PortraitUIMobileIGPickupPanel TipPanel => InGameUIManager.instance?.GetWindow<PortraitUIMobileIGPickupPanel>();

    public virtual void Init(PlayerDisplay display) => holdPlayerDisplay = display;

    public void SetGray(bool gray) => icon.Look = icon.Look with { Gray = gray ? 1 : 0 };

    public virtual void RefreshDisplay()
    {
        icon.GameObject.SetActive(attr != null);
        if (attr != null)
        {
            icon.Sprite = TextureManager.Instance.GetSprite(attr.Data.data.displayInUISprite);
        }
        else
        {
            // Only switched off here, when the slot is empty.
            progress?.SetActive(false);
        }
    }

    private void CloseTips()
    {
        if (isTold)
        {
            isTold = false;
            TipPanel?.HideOwn();
        }
    }
}
