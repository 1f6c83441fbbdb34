namespace Brindlex.Table;

/// <summary>Rarity of items, weapons and chips; content data uses the same numbers.</summary>
public enum Rarity
{
    D = 0,
    C = 1,
    B = 2,
    A = 3,
    S = 4,
}
