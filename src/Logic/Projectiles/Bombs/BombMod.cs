/*
 * Links a bomb kind to an item that a player holds: the record names the bomb and its base
 * cooldown, and the item works out cooldown and cost from it. Dropping runs through the static
 * DropBomb, which creates the bomb first and then copies the owner's bomb attributes onto it.
 */
namespace GameLogic;

public class BombModData : DungeonItemData
{
    [Ref(typeof(BombDatabase))] public int bombID;

    /// <summary>Seconds between two throws.</summary>
    public FP cd = 5;

    public override bool CanBeDecompose => true;

    public override string[] LocalizationKeys => [.. base.LocalizationKeys, identifyName + ".Unlock"];

    public string LocalizedUnLockDetail() => Text(2);
}

/// <summary>The kind of bomb that a player drops.</summary>
public class BombMod : DungeonItem, IConfiguredBy<BombModData>
{
    public BombModData ConfigData => assetData.data as BombModData;

    /// <summary>
    /// The flat bonus goes in before the ratio: a cd of 5 with -1 extra and a ratio of -0.25 gives
    /// 4 * 0.75 = 3 seconds.
    /// </summary>
    public FP CD
    {
        get
        {
            // Held at zero so that two negative factors cannot multiply into a positive cooldown.
            var ratio = LSMath.Max(FP.One + Owner.Attr.BombExtraCDRatio, FP.Zero);
            return LSMath.Max((ConfigData.cd + Owner.Attr.BombExtraCD) * ratio, FP.Zero);
        }
    }

    public int CostBomb => BombDatabase.Instance.Get(ConfigData.bombID)?.costBomb ?? 0;

    public void DropBomb(LSVector2 targetPoint, TransmitDamageData setDamage, FP dropBombChance, BombMoveData move) =>
        DropBomb(targetPoint, ConfigData.bombID, Owner, setDamage, dropBombChance, move);

    /// <summary>A bomb of any kind, as strong as its owner is at this moment.</summary>
    public static void DropBomb(LSVector2 targetPoint, int bombID, Player owner, TransmitDamageData setDamage, FP dropBombChance, BombMoveData move)
    {
        if (BombDatabase.Instance.Get(bombID) is not { } data)
        {
            // An unknown id drops nothing.
            return;
        }

        var bomb = data.CreateBomb(targetPoint, owner.Scene, owner, owner.AttackGroupMask, setDamage, move);
        bomb.DamageEnhance = owner.Attr.BombDamageAdd;
        bomb.DamageRatio = owner.BombBonus;
        bomb.RangeLevel = owner.Attr.BombRangeLevel;
        bomb.ExtraDropBombChance = dropBombChance;
    }
}
