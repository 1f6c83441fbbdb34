namespace GameLogic;

/// <summary>What the lich's two attacks with beams share.</summary>
public abstract class BossLichBeamState : MonsterState
{
    private static readonly FP beamRadius = 0.2f;

    /// <summary>The beams of this attack; none where one is gone.</summary>
    protected Laser[] laser = [];

    protected abstract int LaserID { get; }

    protected abstract RangeAttackActionData Attack { get; }

    protected abstract LSVector2 Offset { get; }

    /// <summary>No wall between him and his target.</summary>
    public override bool CanEnter(bool forceRestart) =>
        Owner.AimTarget is { } target && base.CanEnter(forceRestart) && IsWayFree(target, beamRadius, FP.Zero);

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.onSetCrowdControl += OwnerOnCrowdControl;
    }

    public override void OnExit()
    {
        Owner.onSetCrowdControl -= OwnerOnCrowdControl;
        DeleteLaser();
        base.OnExit();
    }

    /// <summary>He faces down, for the place that the beams start from depends on it.</summary>
    protected void AimFirst(out LSVector2 start, out LSVector2 direction)
    {
        var aim = Owner.GetActivityContext(false).aimPoint;
        Owner.FaceToDirection(LSVector2.down);
        Owner.GetShootPoint(aim, out start, out direction, Offset);
    }

    /// <summary>A beam that warns, but does no harm yet.</summary>
    protected Laser CreateBeam(LSVector2 start, LSVector2 direction)
    {
        var beam = LaserDatabase.Instance.Get(LaserID)?.CreateLaser(start, Owner.Scene, Owner, direction, Owner.GetTransmitDamage(Attack.ToFinalData()));
        if (beam != null)
        {
            beam.CurrenState = Laser.LaserState.Prepare;
        }

        return beam;
    }

    protected void Turn(Laser beam, LSVector2 direction) => beam.SetStartPointAndDirection(Owner.GetShootPoint(direction, Offset), direction);

    /// <summary>The shorter way to where the target stands: 1 for counter-clockwise, -1 for clockwise.</summary>
    protected int DecideRotateAxis(LSVector2 from)
    {
        var to = Owner.AimTarget is { } target
            ? (target.BodyPosition - Owner.AttackAnchor + Offset).normalized
            : Owner.GetActivityContext(false).ShootDirection;
        return LSVector2.AngleWithAxis(from, to) < FP.Zero ? -1 : 1;
    }

    protected void DeleteLaser()
    {
        for (var i = 0; i < laser.Length; i++)
        {
            laser[i]?.DoDestory();
            laser[i] = null;
        }
    }

    private void OwnerOnCrowdControl()
    {
        if (Owner.InFreeze)
        {
            DeleteLaser();
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class BossLichBeamState<TData> : BossLichBeamState, IConfiguredBy<TData> where TData : MonsterStateData
{
    public new TData ConfigData => (TData)base.ConfigData;
}
