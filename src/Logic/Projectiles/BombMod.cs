/*
 * Describes bombs, their slide and the item that selects a bomb by bombID. BombMod works out its
 * cool-down from its own data and the attributes of its owner, and looks up the price in
 * BombDatabase.
 */
namespace GameLogic;

/// <summary>How a dropped bomb slides before it lies still.</summary>
public partial struct BombMoveData
{
    public FP distance;
    public FP duration;
    public Ease easeType;

    public LSVector2 Direction { get; set; }
}

public partial class BombData : IDatabaseItem
{
    public BombMoveData moveData;
    public int costBomb = 1;

    public int DataId { get; set; }
}

[DataFor(typeof(BombMod))]
public partial class BombModData : DungeonItemData
{
    [Ref(typeof(BombDatabase))] public int bombID;

    /// <summary>Seconds between two throws.</summary>
    public FP cd = 5;

    public override bool CanBeDecompose => true;
}

/// <summary>The kind of bomb that a player drops.</summary>
public partial class BombMod : DungeonItem
{
    public BombModData ConfigData => assetData.data as BombModData;

    public FP CD
    {
        get
        {
            // Kept from going below zero, or two negatives would make a positive: (5 - 6) * (1 -
            // 1.5) would be 0.5 seconds instead of 0.
            var ratio = LSMath.Clamp(FP.One + Owner.Attr.BombExtraCDRatio, FP.Zero, FP.MaxValue);
            // With cd 5, extra -1 and extra ratio -0.5 this is 4 * 0.5 = 2 seconds.
            return LSMath.Clamp((ConfigData.cd + Owner.Attr.BombExtraCD) * ratio, FP.Zero, FP.MaxValue);
        }
    }

    /// <summary>
    /// A bombID that the database does not know costs nothing.
    /// </summary>
    public int CostBomb => BombDatabase.Instance.Get(ConfigData.bombID)?.costBomb ?? 0;

    public void DropBomb(LSVector2 targetPoint, TransmitDamageData setDamage, FP dropBombChance, BombMoveData move) =>
        DropBomb(targetPoint, ConfigData.bombID, Owner, setDamage, dropBombChance, move);

    public static void DropBomb(LSVector2 targetPoint, int bombID, Player owner, TransmitDamageData setDamage, FP dropBombChance, BombMoveData move) { }
}
