using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Tells of what the player stands before and could take.</summary>
public sealed class PortraitUIMobileIGPickupPanel : UIWindowBase
{
    public void HideAll()
    {
    }

    public void OnlyShowPickBtn(bool show)
    {
    }

    public void Show(bool show, ActorAttribute attr, WeaponData weapon, int sellMoney, AssetUnit unit)
    {
    }

    public void Show(bool show, Vector2 position, string title, string detail, Sprite icon, int cost, int sellMoney, AssetUnit unit)
    {
    }

    public void Show(BombModData mod, AssetUnit unit, bool show)
    {
    }

    public void RefreshUI(UpgradeCardData chip, bool show)
    {
    }
}
