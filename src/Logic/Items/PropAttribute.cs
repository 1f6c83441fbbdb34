namespace GameLogic;

/// <summary>What a pick-up or a device gives to a player, or takes.</summary>
public enum AttributeType
{
    HP = 0,
    Coin = 1,
    Energy = 2,
    Shield = 3,
    FixMaterial = 4,
    UpgradeMaterial = 5,
    Bomb = 6,
    Vitality = 7,
    Soul = 8,
    Diamond = 9,

    /// <summary>Coins that are not shared.</summary>
    SelfCoin = 10,

    /// <summary>A share of the hit points, in hundredths.</summary>
    HPByRatio = 11,
}

public struct PropAttribute
{
    public AttributeType type;
    public FP value;
}
