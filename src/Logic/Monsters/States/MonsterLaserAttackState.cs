namespace GameLogic;

public class MonsterLaserAttackStateData : MonsterStateData
{
    /// <summary>The beam is seen while it lasts, but does no harm.</summary>
    [ActionRef] public string preAction;

    public RangeAttackActionData attackAction;

    /// <summary>Seconds that the beam burns.</summary>
    public FP attackDuration = 1;

    [Ref(typeof(LaserDatabase))] public int laserID;

    /// <summary>Degrees a second by which it follows its target; below 1 it does not turn.</summary>
    public int rotateSpeed = 60;
}

/// <summary>A beam toward the target that sweeps to the side on which the target is when it begins to burn.</summary>
public class MonsterLaserAttackState : MonsterAttackState<MonsterLaserAttackStateData>
{
    private static readonly FP beamRadius = 0.2f;

    /// <summary>A little below the middle of the body.</summary>
    private static readonly LSVector2 lower = new(0, -0.1f);

    private Laser laser;
    private bool attacking;
    private LSVector2 startDir;

    /// <summary>1 for counter-clockwise, -1 for clockwise, 0 before it is settled.</summary>
    private int rotateAxis;

    private FP rotateDegree;

    private LSVector2 AimPoint => Owner.GetActivityContext(false).aimPoint + lower;

    public override bool CanEnter(bool forceRestart) =>
        Owner.AimTarget is { } target && base.CanEnter(forceRestart) && IsWayFree(target, beamRadius, FP.Zero);

    public override void OnEnter()
    {
        base.OnEnter();
        PlayOnce(ConfigData.preAction, OnPreEnd);
        var aim = AimPoint;
        Owner.FaceToDirection(UseForceAimDirection ? ForceAimDirection : (aim - Owner.BodyPosition).normalized);
        Owner.GetShootPoint(aim, out var start, out startDir, LSVector2.zero);
        startDir = UseForceAimDirection ? ForceAimDirection : startDir;
        var damage = Owner.GetTransmitDamage(ConfigData.attackAction.ToFinalData());
        laser = LaserDatabase.Instance.Get(ConfigData.laserID).CreateLaser(start, Owner.Scene, Owner, startDir, damage);
        laser.CurrenState = Laser.LaserState.Prepare;
        (attacking, rotateAxis, rotateDegree) = (false, 0, FP.Zero);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (!attacking || ConfigData.rotateSpeed <= 0)
        {
            return;
        }

        if (rotateAxis == 0)
        {
            rotateAxis = LSVector2.AngleWithAxis(startDir, Owner.GetActivityContext(false).ShootDirection) < FP.Zero ? -1 : 1;
        }

        rotateDegree += ConfigData.rotateSpeed * deltaTime * rotateAxis;
        var direction = MethodExtension.RotateDirection(startDir, rotateDegree);
        laser.SetStartPointAndDirection(Owner.GetShootPoint(direction, LSVector2.zero), direction);
    }

    public override void OnExit()
    {
        laser?.DoDestory();
        laser = null;
        base.OnExit();
    }

    public override WarningLineData? GetWarningLineInfos()
    {
        Owner.GetShootPoint(AimPoint, out var start, out startDir, LSVector2.zero);
        return new WarningLineData { start = start, direction = startDir };
    }

    private Action<FinalActionData> OnPreEnd => field ??= _ =>
    {
        Owner.PlayActionDelay(ConfigData.attackAction.ToFinalData(), true, ConfigData.attackDuration, Finish);
        laser.CurrenState = Laser.LaserState.Attacking;
        attacking = true;
    };
}
