using Lockstead.Physics2D;

namespace GameLogic;

public class BossKestruneRollAttackStateData : MonsterStateData
{
    public enum TargetType
    {
        AimPlayer = 0,
        RandomDirection = 1,
    }

    public TargetType aimType;

    /// <summary>Units a second.</summary>
    public FP speed = 7;

    /// <summary>Seconds that she rolls.</summary>
    public FP duration = 5;

    /// <summary>Seconds from the start of the roll to the beams of her young.</summary>
    public FP laserDelay;

    [ActionRef] public string chargePre;

    /// <summary>Repeated while she rolls; its shape strikes in every frame.</summary>
    public AttackActionData charge;

    [ActionRef] public string chargeEnd;
    [ActionRef] public string weakPre;
    [ActionRef] public string weak;
    [ActionRef] public string weakEnd;
    public BossKestruneLaser leftUpLaser;
    public BossKestruneLaser leftDownLaser;
    public BossKestruneLaser rightUpLaser;
    public BossKestruneLaser rightDownLaser;
    public FP maxWeakTime = 3;
}

/// <summary>Rolls off the walls like a ball for a while, then lies there, dizzy.</summary>
public class BossKestruneRollAttackState : MonsterState<BossKestruneRollAttackStateData>
{
    private const int fullTurn = 360;

    private LSVector2 chargeDir;
    private TimerTask laserTask;
    private FP duraiton;
    private bool inCharging;
    private Shape dmgShape;

    public new BossKestruneFSM FSM => base.FSM as BossKestruneFSM;

    /// <summary>Direction of the next roll, if it is not zero.</summary>
    public LSVector2 ForceChargeDir { get; set; }

    public override void OnEnter()
    {
        base.OnEnter();
        duraiton = FP.Zero;
        inCharging = false;
        Owner.Foot.onBlocked += OnBlocked;
        chargeDir = ChooseDirection();
        Owner.FaceToDirection(chargeDir);
        PlayOnce(ConfigData.chargePre, OnChargePreEnd);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (!inCharging)
        {
            return;
        }

        Owner.Charge(chargeDir * ConfigData.speed * deltaTime);
        if (dmgShape != null)
        {
            Owner.MeleeAttack(dmgShape);
        }

        duraiton += deltaTime;
        if (duraiton >= ConfigData.duration)
        {
            inCharging = false;
            PlayOnce(ConfigData.chargeEnd, OnWeakPre);
        }
    }

    public override void OnExit()
    {
        Owner.Foot.onBlocked -= OnBlocked;
        ForceChargeDir = LSVector2.zero;
        base.OnExit();
    }

    public override void OnDestroy()
    {
        laserTask?.Stop();
        laserTask = null;
        base.OnDestroy();
    }

    private LSVector2 ChooseDirection()
    {
        if (ForceChargeDir != LSVector2.zero)
        {
            return ForceChargeDir;
        }

        if (ConfigData.aimType == BossKestruneRollAttackStateData.TargetType.RandomDirection)
        {
            return MethodExtension.RotateDirection(LSVector2.right, LSRandom.Range(0, fullTurn));
        }

        return Owner.AimTarget is { } target ? (target.BodyPosition - Owner.BodyPosition).normalized : Owner.FaceDir.ToVector();
    }

    private void OnChargePreEnd(FinalActionData action)
    {
        inCharging = true;
        laserTask?.Stop();
        laserTask = LogicTimer.Get().Start(
            ConfigData.laserDelay.AsFloat(),
            _ => FSM.BabyAttack(ConfigData.leftUpLaser, ConfigData.leftDownLaser, ConfigData.rightUpLaser, ConfigData.rightDownLaser));
        Owner.PlayAction(ConfigData.charge.ToFinalData(), true, null, null);
        TurnShape();
    }

    private void TurnShape() => dmgShape = Owner.ActionPlayer.CurrentAction.collider?.ToHitShape(chargeDir) ?? dmgShape;

    private void OnBlocked(bool block, LSCollider2D horizonalBlock, LSCollider2D verticalCollider)
    {
        if (!block || !inCharging)
        {
            return;
        }

        Owner.MeleeAttacker.ClearAttackTargetTimeList();
        chargeDir = horizonalBlock != null ? new LSVector2(-chargeDir.x, chargeDir.y)
            : verticalCollider != null ? new LSVector2(chargeDir.x, -chargeDir.y)
            : -chargeDir;
        Owner.FaceToDirection(chargeDir);
        TurnShape();
    }

    private void OnWeakPre(FinalActionData action) => PlayOnce(ConfigData.weakPre, OnWeakPreEnd);

    private void OnWeakPreEnd(FinalActionData action) => Owner.PlayActionDelay(ConfigData.weak.ToFinalAction(), true, ConfigData.maxWeakTime, OnWeakEnd);

    private void OnWeakEnd(FinalActionData action) => PlayOnce(ConfigData.weakEnd, Finish);
}
