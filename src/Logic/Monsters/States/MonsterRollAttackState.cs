using CustomEvents;
using Lockstead.Physics2D;

namespace GameLogic;

public class MonsterRollAttackStateData : MonsterStateData
{
    public enum TargetType
    {
        AimPlayer = 0,
        RandomDirection = 1,
    }

    public TargetType aimType;

    /// <summary>Units a second.</summary>
    public FP speed = 7;

    public FP duration = 5;
    [ActionRef] public string chargePre;

    /// <summary>Repeated while it rolls; its shape strikes in every frame.</summary>
    public AttackActionData charge;

    [ActionRef] public string chargeEnd;
    public bool showWarningLine;
    public FP warningDelay = 10;
    public bool warningKnock;
}

/// <summary>Rolls in a line and bounces off the walls until its time is over.</summary>
public class MonsterRollAttackState : MonsterAttackState<MonsterRollAttackStateData>
{
    /// <summary>Bounces that its warning shows.</summary>
    private const int shownBounces = 2;

    private LSVector2 chargeDir;
    private FP rolled;
    private bool inCharging;
    private Shape dmgShape;
    private Action<bool, LSCollider2D, LSCollider2D> onBlocked;
    private Action<FinalActionData> onChargePreEnd;

    /// <summary>Direction of the next roll; zero for none.</summary>
    public LSVector2 ForceChargeDir { get; set; }

    public override void OnEnter()
    {
        base.OnEnter();
        rolled = FP.Zero;
        inCharging = false;
        Owner.MeleeAttacker.AttackInterval = FP.Zero;
        Owner.Foot.onBlocked += onBlocked ??= OnBlocked;
        chargeDir = UseForceAimDirection ? ForceAimDirection.normalized : GetChargeDir();
        Owner.FaceToDirection(chargeDir);
        PlayOnce(ConfigData.chargePre, onChargePreEnd ??= OnChargePreEnd);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (!inCharging)
        {
            return;
        }

        Owner.Charge(chargeDir * ConfigData.speed * Owner.Attr.SpeedRatio * deltaTime);
        if (dmgShape != null)
        {
            Owner.MeleeAttack(dmgShape);
        }

        rolled += deltaTime;
        if (rolled >= ConfigData.duration)
        {
            inCharging = false;
            PlayOnce(ConfigData.chargeEnd, Finish);
        }
    }

    public override void OnExit()
    {
        Owner.Foot.onBlocked -= onBlocked;
        Owner.InvokeEvent(default(ClearWarningMark));
        ForceChargeDir = LSVector2.zero;
        ForgetForcedAim();
        base.OnExit();
    }

    public override WarningLineData? GetWarningLineInfos()
    {
        chargeDir = GetChargeDir();
        if (ConfigData.aimType == MonsterRollAttackStateData.TargetType.RandomDirection)
        {
            // The roll keeps the direction that it announced.
            ForceChargeDir = chargeDir;
        }

        return new WarningLineData
        {
            start = Owner.Position,
            direction = chargeDir.normalized * (ConfigData.speed * ConfigData.duration),
            knock = shownBounces,
            width = HitColliderDatabase.Instance.Get(ConfigData.charge.collider)?.LaneWidth ?? FP.Zero,
            type = WarningLineType.Area,
        };
    }

    private LSVector2 GetChargeDir()
    {
        if (ForceChargeDir != LSVector2.zero)
        {
            return ForceChargeDir;
        }

        return ConfigData.aimType == MonsterRollAttackStateData.TargetType.RandomDirection
            ? MethodExtension.RotateDirection(LSVector2.right, LSRandom.Range(0, 360))
            : -AwayFromTarget;
    }

    private void OnChargePreEnd(FinalActionData action)
    {
        inCharging = true;
        Owner.PlayAction(ConfigData.charge.ToFinalData(), true, null, null);
        TurnShape();
    }

    private void TurnShape() => dmgShape = HitColliderDatabase.Instance.Get(ConfigData.charge.collider)?.ToHitShape(chargeDir);

    private void OnBlocked(bool block, LSCollider2D horizonalBlock, LSCollider2D verticalCollider)
    {
        if (!block || !inCharging)
        {
            return;
        }

        // Whoever was struck before the bounce can be struck again.
        Owner.MeleeAttacker.ClearAttackTargetTimeList();
        chargeDir = horizonalBlock != null ? new LSVector2(-chargeDir.x, chargeDir.y)
            : verticalCollider != null ? new LSVector2(chargeDir.x, -chargeDir.y)
            : -chargeDir;
        Owner.FaceToDirection(chargeDir);
        TurnShape();
    }
}
