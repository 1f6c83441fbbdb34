namespace GameLogic;

// Bombs and units that an affix puts into the world.

public class EffectDropBombData : AffixEffectWithCDData
{
    public enum DropBombCategory
    {
        /// <summary>The player's own kind.</summary>
        BombOnBody = 0,

        /// <summary>Any kind.</summary>
        RandomInAssets = 1,
    }

    public enum CostBombType
    {
        FixedNum = 0,

        /// <summary>What the player's own kind costs.</summary>
        ByBombMod = 1,
    }

    public DropBombCategory category;
    public CostBombType costBombType;
    public int costBomb;
    public EffectDropProjectilePointType dropPoint = EffectDropProjectilePointType.OwnerBody;
    public int dropNum = 1;

    /// <summary>Degrees by which each is turned further than the one before.</summary>
    public int angleOffset;

    /// <summary>Seconds between two of them.</summary>
    public FP dropInterval = FP.Half;

    public BombMoveData moveData;
}

/// <summary>Bombs one after the other, for as long as there are any.</summary>
public class EffectDropBomb : AffixEffectWithCD<EffectDropBombData>
{
    private TimerTask dropTask;

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        dropTask?.Stop();
        var index = 0;
        dropTask = LogicTimer.Get().Start(0, Data.dropInterval.AsFloat(), Data.dropNum, task =>
        {
            if (!Drop(context, ++index))
            {
                task.Stop();
            }
        });
    }

    /// <returns>False when there are no more bombs.</returns>
    private bool Drop(AffixConditionContext context, int index)
    {
        var cost = Data.costBombType == EffectDropBombData.CostBombType.FixedNum ? Data.costBomb : Owner.CurrentBombMod?.CostBomb ?? 0;
        if (Owner.Attr.Bomb < cost)
        {
            return false;
        }

        if (!GetDropProjectilePoint(Data.dropPoint, context, out var point))
        {
            return true;
        }

        var move = Data.moveData;
        move.Direction = MethodExtension.RotateDirection(Owner.FaceDir.ToVector(), index * Data.angleOffset);
        if (Data.category == EffectDropBombData.DropBombCategory.BombOnBody)
        {
            Owner.DropBomb(point, false, cost, move, false);
        }
        else
        {
            Owner.DropBombRandomInAsset(point, cost, move, false);
        }

        return true;
    }
}

public class EffectDynamicUnitData : AffixEffectWithCDData
{
    [Ref(typeof(DynamicUnitDatabase))] public int dynamicUnit;

    /// <summary>From the player's body.</summary>
    public LSVector2 offset;

    /// <summary>Where whomever the trigger names stands, not by the player.</summary>
    public bool isTarget;
}

/// <summary>A unit that acts for the player.</summary>
public class EffectDynamicUnit : AffixEffectWithCD<EffectDynamicUnitData>
{
    protected override void DoOnceEffect(AffixConditionContext context) =>
        Owner.SpawnDynamicUnit(Data.dynamicUnit, (Data.isTarget && context.target != null ? context.target.Position : Owner.BodyPosition) + Data.offset, Owner.GetTransmitDamage(false, context.isItemAffix));
}
