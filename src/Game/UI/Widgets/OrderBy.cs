namespace Brindlex;

/// <summary>How lists are ordered by their sort buttons.</summary>
public enum OrderBy
{
    Level = 0,
    StarNum = 1,
    Rarity = 2,
}

/// <summary>Told of a new order; true when it is descending.</summary>
public delegate void OrderEvent(OrderBy order, bool descending);
