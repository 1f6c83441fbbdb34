using Lockstead.Physics2D;

namespace GameLogic;

public class SpecialAttackWhiplashData : SpecialAttackData
{
    /// <summary>Light strikes while the action of the blow plays.</summary>
    public struct CustomAttack
    {
        /// <summary>Seconds from the press to the first one.</summary>
        public FP delay;

        public FP interval;
        public int num;

        /// <summary>Of the hero's plain damage.</summary>
        public FP dmgRatio;

        public FP force;
        public AttackForceType forceType;
        [Ref(typeof(HitColliderDatabase))] public int collider;
    }

    public CustomAttack preAttack;
    public AttackActionData attackAction;
}

/// <summary>A blow that a series of light strikes leads up to. Strikes that would outlast its action never come.</summary>
public class SpecialAttackWhiplash : SpecialAttack<SpecialAttackWhiplashData>
{
    private bool attacking;
    private TimerTask preAttackTask;
    private LSVector2 attackDir;

    public override bool Using => attacking;

    public override void ResetState()
    {
        base.ResetState();
        attacking = false;
        preAttackTask?.Stop();
        preAttackTask = null;
    }

    public override void SpecialButtonDown(ActorActivityContext context)
    {
        if (attacking)
        {
            return;
        }

        attacking = true;
        attackDir = context.ShouldFaceDirection;
        Owner.OnSpecialAttackWorkBegin(attackDir);
        Owner.PlayAction(Data.attackAction.ToFinalData(), false, Owner.Weapon.AimRotateType, attackDir, OnMeleeAttack, OnAttackEnd);
        if (Data.preAttack.num > 0 && HitColliderDatabase.Instance.Get(Data.preAttack.collider)?.ToHitShape(attackDir) is { } shape)
        {
            StartPreAttack(shape);
        }
    }

    private void StartPreAttack(Shape shape)
    {
        var strike = Data.preAttack;
        var blow = Owner.CalculatedDamage;
        var damage = new DamageData
        {
            IsCritical = blow.IsCritical,
            CriticalDamageRatio = blow.CriticalDamageRatio,
            CriticalExtraDamage = blow.CriticalExtraDamage,
            ExtraDamage = blow.ExtraDamage,
            DamageRatio = blow.DamageRatio,
            FromType = DamageFromType.WeaponSpecial,
            elementType = Owner.Weapon.ConfigData.elementType,
            value = LSMath.Whole((FP)Owner.PanelDamageInGame * strike.dmgRatio),
            force = strike.force,
            forceType = strike.forceType,
        };
        var transmitted = Owner.GetTransmitDamage(false, false);
        preAttackTask = LogicTimer.Get().Start(strike.delay.AsFloat(), strike.interval.AsFloat(), strike.num, _ =>
        {
            // Ice holds the whole whirl, and breaks it off as it melts.
            if (Owner.CurrentCrowdControl.pauseAction)
            {
                return;
            }

            // Neither the strikes nor the blow hold each other back.
            Owner.MeleeAttacker.ClearAttackTargetTimeList();
            Owner.MeleeAttack(shape, true, LSVector2.zero, Owner.AttackAnchor, damage, transmitted);
            Owner.MeleeAttacker.ClearAttackTargetTimeList();
        });
    }

    private void OnMeleeAttack(FinalActionData action)
    {
        if (action.collider?.ToHitShape(attackDir) is { } shape)
        {
            Owner.MeleeAttack(shape);
        }
    }

    private void OnAttackEnd(FinalActionData action) => ResetState();
}
