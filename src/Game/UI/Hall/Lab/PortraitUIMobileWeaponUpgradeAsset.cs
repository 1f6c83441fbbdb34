using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>One thing that an upgrade costs: how many the player has, and how many it takes.</summary>
public sealed class PortraitUIMobileWeaponUpgradeAsset : Component
{
    public Image icon;
    public Label ownCount;
    public Label costCount;

    private int itemid;
    private int cost;
    private int owncount;

    public bool Enough => owncount >= cost;

    public void RefreshUI(int item, int count)
    {
        icon.Sprite = ItemManager.Instance.GetItem(item)?.GetSprite();
        RefreshOnlyText(item, count);
    }

    public void RefreshOnlyText(int item, int count)
    {
        itemid = item;
        RefreshText(PlayerSaveData.Current.GetItemNum(item), count);
    }

    public void RefreshText(int now, int count)
    {
        (owncount, cost) = (now, count);
        ownCount.Text = now.ToCurrencyFormat();
        ownCount.Color = Enough ? Palette.Celadon : Palette.Persimmon;
        costCount.Text = "/" + count.ToCurrencyFormat();
    }

    /// <summary>Where it is a button, a touch tells what it is and where it is found.</summary>
    protected override void Start()
    {
        if (GetComponent<Button>() is { } button)
        {
            button.OnClick += () => PortailtHallUIManager.instance?.ShowUpgradeResInfo(itemid, GameObject);
        }
    }
}
