namespace GameLogic;

/// <summary>Sides of a battle, as bits.</summary>
public static class GroupIdentity
{
    public const int None = 0;
    public const int Normal = 1;
    public const int Player = 2;
    public const int Monster = 4;
    public const int All = int.MinValue;
}
