namespace GameLogic;

public enum ObeliskItemType
{
    UpgradeCard = 0,
    MaxHP = 1,
    MaxShield = 2,
    MaxVitality = 3,
    Damage = 4,
}

public enum ObelisCardkSellDataState
{
    /// <summary>Nothing is there, or no longer.</summary>
    Empty = 0,

    NotAvailable = 1,
    OnSale = 2,
}

/// <summary>One entry of an offer: a chip, or a raise of an attribute.</summary>
public struct ObelisCardkSellData
{
    public ObeliskItemType type;

    /// <summary>At the level that its player has reached; 0 for none.</summary>
    public int cardID;

    /// <summary>Share of the price that is asked.</summary>
    public FP discount;

    /// <summary>Price in place of the chip's own; below 1 for none.</summary>
    public int forceCardCost;

    public int attrValue;
    public int attrCost;

    public ObelisCardkSellDataState SellState { get; set; }

    public static ObelisCardkSellData DefaultCard(int id, FP discount) => new()
    {
        cardID = id,
        discount = discount,
        forceCardCost = -1,
        SellState = id < 1 ? ObelisCardkSellDataState.Empty : ObelisCardkSellDataState.OnSale,
    };

    public static ObelisCardkSellData DefaultAttr(ObeliskItemType type, int value, int cost) => new()
    {
        type = type,
        attrValue = value,
        attrCost = cost,
        SellState = value < 1 ? ObelisCardkSellDataState.Empty : ObelisCardkSellDataState.OnSale,
    };
}

/// <summary>What one player is offered.</summary>
public class RelicObeliskPlayerCard
{
    /// <summary>The player may still take something.</summary>
    public bool canSell = true;

    public List<ObelisCardkSellData> cards = [];
}
