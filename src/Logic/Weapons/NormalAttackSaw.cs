using CustomEvents;

namespace GameLogic;

/// <summary>One hit of a grinding attack.</summary>
public struct SawStepData
{
    public FP dmgRatio;
    public FP force;
    public int toughnessCut;
    public AttackForceType forceType;
    public CameraEffectType fireCameraEffect;
    public AttackModifierData[] attackModifier;
    [Ref(typeof(HitColliderDatabase))] public int collider;
    public ShowFXData hitFXData;

    public readonly FinalActionData CopyToFinalData(FinalActionData final)
    {
        final.dmgRatio = dmgRatio;
        final.force = force;
        final.toughnessCut = toughnessCut;
        final.forceType = forceType;
        final.hitFXData = hitFXData;
        final.attackModifier = attackModifier;
        final.fireCameraEffect = fireCameraEffect;
        final.IsAttackAction = true;
        final.collider = HitColliderDatabase.Instance.Get(collider);
        return final;
    }
}

[DataFor(typeof(NormalAttackSaw))]
public partial class NormalAttackSawData : NormalAttackData
{
    [ActionRef] public string preAction;

    /// <summary>Played over and over while the steps hit.</summary>
    [ActionRef] public string attackAction;

    [ActionRef] public string recoverAction;

    /// <summary>Seconds between two hits.</summary>
    public FP interval = 0.6f;

    public SawStepData[] steps;

    public override void GetUsedAnimation(HashSet<string> set)
    {
        set.AddAction(preAction);
        set.AddAction(attackAction);
        set.AddAction(recoverAction);
    }

    public override void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad)
    {
        base.GetPreLoadAssetsOriginPath(preLoad);
        foreach (var step in steps)
        {
            preLoad.PreLoadSawStep(step);
        }

        preLoad.PreLoadAction(preAction);
        preLoad.PreLoadAction(attackAction);
        preLoad.PreLoadAction(recoverAction);
    }
}

/// <summary>A grinding attack: after a wind-up it hits again and again what stands before the hero.</summary>
public partial class NormalAttackSaw : NormalAttack
{
    public enum StateType
    {
        None = 0,
        Prepare = 1,
        Attacking = 2,
        Recover = 3,
    }

    private const string reason = "saw_attack";

    private StateType stateType;
    private int stepIndex;
    private FP lastAttackTime;
    private LSVector2 attackDir;

    public new NormalAttackSawData Data => (NormalAttackSawData)base.Data;

    public override bool Using => stateType != StateType.None;

    public override bool CanFlipable => stateType == StateType.Prepare && Owner.ActionPlayer.CurrentActionFlipable;

    public override bool CanInputable => stateType == StateType.Recover && Owner.ActionPlayer.CurrentActionInputable;

    public override bool CanComboOrIdle => stateType == StateType.Recover && Owner.ActionPlayer.CurrentActionChangeable;

    public override bool CanMove => stateType == StateType.Recover && Owner.ActionPlayer.CurrentActionMoveable;

    public override void NormalButtonDown(ActorActivityContext context)
    {
        if (stateType is StateType.Prepare or StateType.Attacking)
        {
            return;
        }

        attackDir = context.ShouldFaceDirection;
        Owner.FaceToDirection(attackDir);
        Owner.PlayAction(Data.preAction.ToFinalAction(), false, Owner.Weapon.AimRotateType, attackDir, null, OnPreEnd);
        Enter(StateType.Prepare);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);

        // The end of the attack is timed from the first hit, so one more may fall due after the last step.
        if (stateType != StateType.Attacking || stepIndex >= Data.steps.Length || LogicTimer.Now - lastAttackTime < Data.interval)
        {
            return;
        }

        var step = Data.steps[stepIndex];
        var action = step.CopyToFinalData(Data.attackAction.ToFinalAction());
        action.fromType = DamageFromType.WeaponNormal;
        Owner.ReCalculateDamage(action, true);
        Owner.OnNormalAttack();
        Owner.MeleeAttacker.ClearAttackTargetTimeList();
        Hit();
        if (step.fireCameraEffect != CameraEffectType.NoEffect)
        {
            OVEvent.ViewLayerEvent.Invoke(new ShowActionCameraShake { owner = Owner, type = step.fireCameraEffect });
        }
    }

    public override void ResetState()
    {
        base.ResetState();
        Enter(StateType.None);
    }

    private void Enter(StateType state)
    {
        stateType = state;
        stepIndex = 0;
        lastAttackTime = FP.Zero;
        Owner.endure.SetValue(reason, false);
    }

    private void OnPreEnd(FinalActionData action)
    {
        stateType = StateType.Attacking;
        var first = Data.steps[stepIndex].CopyToFinalData(Data.attackAction.ToFinalAction());
        Owner.MeleeAttacker.ClearAttackTargetTimeList();
        Owner.PlayActionDelay(first, true, ActorRotateToAimDirectionType.KeepOrigin, Data.interval * Data.steps.Length, OnAttackEnd);
        Owner.OnWeaponComboItemBegin([Owner.ActionPlayer.CurrentAction], 0, attackDir);
        Owner.OnNormalAttack();
        Hit();
        Owner.endure.SetValue(reason, true);
    }

    private void Hit()
    {
        if (Owner.ActionPlayer.CurrentAction.collider?.ToHitShape(attackDir) is { } shape)
        {
            Owner.MeleeAttack(shape);
        }

        stepIndex++;
        lastAttackTime = LogicTimer.Now;
    }

    private void OnAttackEnd(FinalActionData action)
    {
        stateType = StateType.Recover;
        Owner.endure.SetValue(reason, false);
        Owner.PlayAction(Data.recoverAction.ToFinalAction(), false, null, _ => ResetState());
    }
}
