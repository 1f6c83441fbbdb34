namespace GameLogic;

public class MonsterChargeStateData : MonsterStateData
{
    public enum TargetType
    {
        AimPlayer = 0,
        RandomDirection = 1,
    }

    public TargetType aimType;

    /// <summary>Units a second.</summary>
    public FP speed = 7;

    public FP duration = 2;
    [ActionRef] public string chargePre;

    /// <summary>Repeated while it dashes; its shape strikes in every frame.</summary>
    public AttackActionData charge;

    /// <summary>Seconds until the same target can be hit again; 0 for once in a dash.</summary>
    public FP attackInterval;

    /// <summary>Played after the dash, for <see cref="weakDuration"/> seconds.</summary>
    [ActionRef] public string weak;

    public FP weakDuration = FP.One;

    /// <summary>It stops after so many hits; below 1 for no limit.</summary>
    public int maxAttackCount = -1;

    /// <summary>Degrees a second that it turns toward its target.</summary>
    public FP angularSpeed;
}

/// <summary>A dash in a line that strikes what it touches; a wall, its hits or its time end it, and it leaves the monster open.</summary>
public class MonsterChargeState : MonsterState<MonsterChargeStateData>
{
    /// <summary>Flatter than this it slides along a wall.</summary>
    private static readonly FP slideDegree = 30;

    private LSVector2 chargeDir;
    private bool canMove;
    private FP chargeTime;
    private int attackCount;

    /// <summary>Direction of the next dash; zero for none.</summary>
    public LSVector2 ForceChargeDir { get; set; }

    public override bool CanEnter(bool forceRestart)
    {
        if (Owner.AimTarget is not { } target)
        {
            return false;
        }

        var allowed = base.CanEnter(forceRestart);
        return allowed && Owner.Foot.CanCharge(target, FacingShapes.Get(Owner, ConfigData.charge.collider));
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.MeleeAttacker.AttackInterval = ConfigData.attackInterval;
        chargeTime = FP.Zero;
        Owner.Foot.onBlocked += OnBlocked;
        Owner.onMeleeAttackOtherAfter += OnChargeAttackOther;
        PlayOnce(ConfigData.chargePre, OnChargePreEnd);
        chargeDir = UseForceAimDirection ? ForceAimDirection.normalized : GetChargeDir();
        Owner.FaceToDirection(chargeDir);
        canMove = false;
        attackCount = 0;
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (!canMove)
        {
            return;
        }

        if (chargeTime >= ConfigData.duration)
        {
            Recover();
        }
        else
        {
            Steer(deltaTime);
            if (FacingShapes.Get(Owner, ConfigData.charge.collider) is { } shape)
            {
                Owner.MeleeAttack(shape, false, chargeDir);
            }

            Owner.Charge(chargeDir * ConfigData.speed * Owner.Attr.SpeedRatio * deltaTime);
        }

        chargeTime += deltaTime;
    }

    public override void OnExit()
    {
        ForceChargeDir = LSVector2.zero;
        Owner.onMeleeAttackOtherAfter -= OnChargeAttackOther;
        Owner.Foot.onBlocked -= OnBlocked;
        base.OnExit();
    }

    public override WarningLineData? GetWarningLineInfos()
    {
        chargeDir = GetChargeDir();
        if (ConfigData.aimType == MonsterChargeStateData.TargetType.RandomDirection)
        {
            // The dash keeps the direction that it announced.
            ForceChargeDir = chargeDir;
        }

        var speed = ConfigData.speed * Owner.Attr.SpeedRatio;
        return new WarningLineData
        {
            start = Owner.Position,
            direction = chargeDir.normalized * (speed * ConfigData.duration),
            pace = speed * Config.FrameIntervalSingle,
            width = HitColliderDatabase.Instance.Get(ConfigData.charge.collider)?.LaneWidth ?? FP.Zero,
            type = WarningLineType.Area,
        };
    }

    private LSVector2 GetChargeDir() => ChooseWay(ForceChargeDir, ConfigData.aimType == MonsterChargeStateData.TargetType.RandomDirection);

    private Action<FinalActionData> OnChargePreEnd => field ??= _ =>
    {
        canMove = true;
        Owner.PlayAction(ConfigData.charge.ToFinalData(), true, null, null);
    };

    private void Steer(FP deltaTime)
    {
        if (ConfigData.aimType == MonsterChargeStateData.TargetType.AimPlayer && ConfigData.angularSpeed > FP.Zero && Owner.AimTarget is { } target)
        {
            var angle = LSVector2.AngleWithAxis(chargeDir, (target.BodyPosition - Owner.BodyPosition).normalized);
            chargeDir = MethodExtension.RotateDirection(chargeDir, ConfigData.angularSpeed * deltaTime * FP.Sign(angle));
            Owner.FaceToDirection(chargeDir);
        }
    }

    private Action<bool, LSCollider2D, LSCollider2D> OnBlocked => field ??= (block, horizonalBlock, verticalCollider) =>
    {
        if (block && canMove && !CanSlide(chargeDir, horizonalBlock != null, verticalCollider != null))
        {
            Recover();
        }
    };

    /// <summary>Whether a dash goes on along the wall that it has met.</summary>
    internal static bool CanSlide(LSVector2 direction, bool blockedX, bool blockedY)
    {
        if (blockedX == blockedY)
        {
            return false;
        }

        var along = blockedY ? LSVector2.right : LSVector2.up;
        var angle = LSVector2.Angle(direction, along);
        return angle <= slideDegree || 180 - angle <= slideDegree;
    }

    private Action<IDestructible, AttackInfo> OnChargeAttackOther => field ??= (_, _) =>
    {
        if (ConfigData.maxAttackCount < 1)
        {
            return;
        }

        attackCount++;
        if (attackCount >= ConfigData.maxAttackCount && canMove)
        {
            Recover();
        }
    };

    private void Recover()
    {
        canMove = false;
        Owner.PlayActionDelay(ConfigData.weak.ToFinalAction(), true, ConfigData.weakDuration, Finish);
    }
}
