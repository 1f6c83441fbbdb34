using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>An item of a player, grey while it cannot be used.</summary>
public sealed class ItemSlot : Component
{
    [Optional] public Image imageBG;
    public Image icon;
    [Optional] public GameObject progress;
    [Optional] public GameObject Slothighlight;

    /// <summary>Vitality that is gained flies here.</summary>
    [Optional] public AnimationController flyVitalityTarget;

    private PlayerDisplay holdPlayerDisplay;
    private Item attr;

    public Item Attr
    {
        get => attr;
        set
        {
            attr = value;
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
        if (attr == null)
        {
            SetGray(true);
            progress?.SetActive(false);
            return;
        }

        icon.Sprite = TextureManager.Instance.GetSprite(attr.Data.data.displayInUISprite);
        SetGray(!attr.CanUse(true));
    }

    public void Select() => Slothighlight?.SetActive(holdPlayerDisplay.Entity.ItemCount > 1);

    public void UnSelected() => Slothighlight?.SetActive(false);
}
