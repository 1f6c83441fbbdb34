namespace GameLogic;

// Other bombs than those of other heroes, and a mode at good health that makes them stronger and lets them seek.

/// <summary>How the bombs are dropped that take the place of the usual one.</summary>
public abstract class ZoeBombEffectData : EnergyEffectData
{
    /// <summary>Their damage, as a share of the usual one.</summary>
    public FP dmgRatio;

    public FP extraDmgRatio;

    // In the mode in which they seek: how far they look, and how fast they go there
    public FP rangeIfBombTrace;
    public FP speedIfBombTrace;

    /// <summary>Any other takes its place.</summary>
    public bool givesWay;

    /// <summary>Other bonuses are shares of these bombs, as the player sees them, not of the usual one.</summary>
    public bool scalesBonuses;
}

public abstract class ZoeBombEffect : TalentEffect<ZoeBombEffectData>
{
    /// <summary>What it adds to the bonus of all bombs, or takes from it.</summary>
    public FP Share => Given;

    public bool ScalesBonuses => Data.scalesBonuses;

    protected override AttributeEnhance Bonus(FP amount) => new() { bombDamageRatio = amount };

    public bool GivesWay => Data.givesWay;

    protected override void Listen() => Owner.AddBombWay(this);

    protected override void Forget() => Owner.RemoveBombWay(this);

    /// <summary>Its way is the one in use.</summary>
    public virtual void Act() => Give(Scaled(Data.dmgRatio, Data.extraDmgRatio) - FP.One);

    /// <summary>Another takes its place, or it ends.</summary>
    public virtual void Rest() => Give(FP.Zero);

    public abstract void Drop(LSVector2 targetPoint, BombMoveData move);

    protected void DropOne(LSVector2 point, LSVector2 direction, BombMoveData move)
    {
        move.Direction = direction;
        Owner.CurrentBombMod.DropBomb(point, Owner.GetTransmitDamage(false, false), Owner.Attr.BombDropBombChance, move);
    }

    /// <summary>The way from the middle to the enemy nearest to a point; nothing when there is none.</summary>
    protected LSVector2? FindWay(LSVector2 middle, LSVector2 point) =>
        Attacker.FindNearestEnemy(Owner.Scene, point, Owner.AttackGroupMask, Data.rangeIfBombTrace) is { } enemy ? enemy.Position - middle : null;

    /// <summary>A bomb that goes the whole of a way, which ends where it should lie.</summary>
    protected void DropSeeking(LSVector2 point, LSVector2 way, BombMoveData move)
    {
        move.distance = FP.One;
        move.duration = way.magnitude / Data.speedIfBombTrace;
        DropOne(point, way, move);
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class ZoeBombEffect<TData> : ZoeBombEffect, IConfiguredBy<TData> where TData : ZoeBombEffectData
{
    public new TData Data => (TData)base.Data;
}

public class EffectZoeTalent1Data : ZoeBombEffectData
{
    /// <summary>Degrees between the middle one and each of the others.</summary>
    public FP degree = 30;

    public EffectZoeTalent1Data()
    {
        dmgRatio = 0.4f;
        extraDmgRatio = 0.05f;
        rangeIfBombTrace = 4.5d;
        speedIfBombTrace = 6;
    }
}

/// <summary>Three weak bombs for one.</summary>
public class EffectZoeTalent1 : ZoeBombEffect<EffectZoeTalent1Data>
{
    public override void Drop(LSVector2 targetPoint, BombMoveData move)
    {
        var left = MethodExtension.RotateDirection(move.Direction, Data.degree);
        var right = MethodExtension.RotateDirection(move.Direction, -Data.degree);
        if (!Owner.ZoeBombTraceMode)
        {
            DropOne(targetPoint, move.Direction, move);
            DropOne(targetPoint, left, move);
            DropOne(targetPoint, right, move);
        }
        else if (FindWay(targetPoint, targetPoint + left) is { } way)
        {
            // From three places to the same enemy.
            DropSeeking(targetPoint, way, move);
            DropSeeking(targetPoint + left, way - left, move);
            DropSeeking(targetPoint + right, way - right, move);
        }
        else
        {
            move.duration = FP.Zero;
            DropOne(targetPoint, move.Direction, move);
            DropOne(targetPoint + left, move.Direction - left, move);
            DropOne(targetPoint + right, move.Direction - right, move);
        }
    }
}

public class EffectZoeTalent1AddonData : ZoeBombEffectData
{
    /// <summary>Levels of range on top.</summary>
    public int bombLevelUp = 1;

    public EffectZoeTalent1AddonData()
    {
        dmgRatio = 2.5f;
        extraDmgRatio = 0.2f;
        rangeIfBombTrace = speedIfBombTrace = 1.6d;
    }
}

/// <summary>One large bomb.</summary>
public class EffectZoeTalent1Addon : ZoeBombEffect<EffectZoeTalent1AddonData>
{
    public override void Act()
    {
        base.Act();
        Owner.Attr.AddEnhance(new AttributeEnhance { bombRangeLevel = Data.bombLevelUp }, 1);
    }

    public override void Rest()
    {
        Owner.Attr.AddEnhance(new AttributeEnhance { bombRangeLevel = Data.bombLevelUp }, -1);
        base.Rest();
    }

    public override void Drop(LSVector2 targetPoint, BombMoveData move)
    {
        if (Owner.ZoeBombTraceMode && FindWay(targetPoint, targetPoint) is { } way)
        {
            DropSeeking(targetPoint, way, move);
            return;
        }

        move.duration = Owner.ZoeBombTraceMode ? FP.Zero : move.duration;
        DropOne(targetPoint, move.Direction, move);
    }
}

public class EffectZoeTalent2Data : EnergyEffectData
{
    /// <summary>Above this share of its hit points the hero is in the mode.</summary>
    public FP hpSplitPercent = LSMath.Share(2, 5);

    public FP bombDamageRatio = 0.2f;

    /// <summary>Seconds.</summary>
    public int minDuration = 5;

    public FP extraDmgRatio = 0.01f;
    [Ref(typeof(BuffDatabase))] public int decorateBuff;
}

/// <summary>Stronger bombs for a hero in good health.</summary>
public class EffectZoeTalent2 : HpModeEffect<EffectZoeTalent2Data>
{
    protected override bool InMode
    {
        get => Owner.InOutOfEnergyMode;
        set => Owner.InOutOfEnergyMode = value;
    }

    protected override FP MinDuration => Data.minDuration;

    protected override int DecorateBuff => Data.decorateBuff;

    protected override AttributeEnhance Bonus(FP amount) => new() { bombDamageRatio = amount };

    protected override bool Starts(FP hpShare) => hpShare > Data.hpSplitPercent;

    protected override bool Ends(FP hpShare) => hpShare < Data.hpSplitPercent;

    protected override void OnModeChanged(bool on) => Give(on ? Scaled(Data.bombDamageRatio, Data.extraDmgRatio) : FP.Zero);
}

public class EffectZoeTalent2AddonData : AffixEffectData
{
    public FP dmgRatio = 0.1f;
}

/// <summary>In that mode bombs seek enemies, and the hero hits harder.</summary>
public class EffectZoeTalent2Addon : TalentEffect<EffectZoeTalent2AddonData>
{
    protected override AttributeEnhance Bonus(FP amount) => new() { extrDamageRatio = amount };

    protected override void Listen() => Owner.onUpdate += OnUpdate;

    protected override void Forget()
    {
        Owner.onUpdate -= OnUpdate;
        Set(false);
    }

    private void OnUpdate(FP deltaTime) => Set(Owner.InOutOfEnergyMode);

    private void Set(bool on)
    {
        Give(on ? Data.dmgRatio : FP.Zero);
        Owner.ZoeBombTraceMode = on;
    }
}
