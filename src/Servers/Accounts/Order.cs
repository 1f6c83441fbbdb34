using System.Collections.Generic;

namespace Gravenmoor.Servers;

/// <summary>What real money can buy.</summary>
public enum GoodsKind
{
    ShopItem,
    Gift,
    Card,
    Agent,
    TowerPass,
    ChapterPass,
    SeasonPass,
}

/// <summary>One thing that is for sale: its number, and its place where that says more.</summary>
public sealed record Goods(GoodsKind Kind, int Id = 0, int Place = 0);

/// <summary>A purchase that waits for its payment.</summary>
public sealed record Order(int Number, int Price, Goods Goods);

/// <summary>What the last payment has brought, until the player is shown it.</summary>
public sealed record Receipt(GoodsKind Kind, Dictionary<int, int> Items);
