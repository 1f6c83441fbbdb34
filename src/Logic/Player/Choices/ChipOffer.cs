/*
 * Describes an offer of chips as plain data: a list of entries, each with a card id, its price
 * values and a sell state.
 */
namespace GameLogic;

public enum ObeliskItemType
{
    UpgradeCard = 0,
}

public enum SellState
{
    Empty = 0,
    NotAvailable = 1,
    OnSale = 2,
}

/// <summary>One entry of an offer.</summary>
public struct ObelisCardkSellData
{
    public ObeliskItemType type;
    public int cardID;
    public FP discount;
    public int forceCardCost;
    public int attrValue;
    public int attrCost;

    public SellState SellState { get; set; }

    /// <summary>
    /// An id below 1, such as 0, gives an Empty entry, while 7 gives one that is OnSale.
    /// </summary>
    public static ObelisCardkSellData DefaultCard(int id, FP discount) => new()
    {
        cardID = id,
        discount = discount,
        forceCardCost = -1,
        SellState = id < 1 ? SellState.Empty : SellState.OnSale,
    };
}

/// <summary>The chips that one player is offered.</summary>
public class RelicObeliskPlayerCard
{
    public bool canSell = true;
    public List<ObelisCardkSellData> cards = [];
}
