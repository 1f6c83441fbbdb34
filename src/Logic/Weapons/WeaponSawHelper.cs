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

    /// <summary>Shown at each hit, turned its way.</summary>
    public ShowFXData shootEffectData;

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

public class SawData
{
    [ActionRef] public string preAction;

    /// <summary>Played over and over while the steps hit.</summary>
    [ActionRef] public string attackAction;

    [ActionRef] public string recoverAction;

    /// <summary>Seconds between two hits.</summary>
    public FP interval = 0.6f;

    public SawStepData[] steps;

    /// <summary>As what its hits count; where nothing is said all but the first are ordinary blows of the weapon.</summary>
    public DamageFromType fromType;
}

/// <summary>A grinding attack: after a wind-up it hits again and again what stands before the hero, then it needs a moment to recover.</summary>
public class WeaponSawHelper(Player owner, SawData data)
{
    public enum StateType
    {
        None = 0,
        Prepare = 1,
        Attacking = 2,
        Recover = 3,
    }

    /// <summary>The wind-up is over; the first hit follows.</summary>
    public event Action onAttackBegin;

    public event Action onFirstHit;

    /// <summary>Each hit from the second on.</summary>
    public event Action onNextHit;

    public event Action onAttackEnd;

    private int stepIndex;
    private FP lastAttackTime;

    public StateType State { get; private set; }

    /// <summary>Direction of the press.</summary>
    public LSVector2 AttackDir { get; private set; }

    public bool CanFlipable => State == StateType.Prepare && owner.ActionPlayer.CurrentActionFlipable;

    public bool CanInputable => State == StateType.Recover && owner.ActionPlayer.CurrentActionInputable;

    public bool CanComboOrIdle => State == StateType.Recover && owner.ActionPlayer.CurrentActionChangeable;

    public bool CanMove => State == StateType.Recover && owner.ActionPlayer.CurrentActionMoveable;

    public void Begin(ActorActivityContext context)
    {
        AttackDir = context.ShouldFaceDirection;
        owner.FaceToDirection(AttackDir);
        owner.BeginStroke();
        owner.PlayAction(data.preAction.ToFinalAction(), false, owner.Weapon.AimRotateType, AttackDir, null, OnPreEnd);
        Enter(StateType.Prepare);
    }

    public void Update()
    {
        // The end of the attack is timed from the first hit, so one more may fall due after the last step.
        if (State != StateType.Attacking || stepIndex >= data.steps.Length || LogicTimer.Now - lastAttackTime < data.interval)
        {
            return;
        }

        var step = data.steps[stepIndex];
        var action = step.CopyToFinalData(data.attackAction.ToFinalAction());
        action.fromType = data.fromType == DamageFromType.Default ? DamageFromType.WeaponNormal : data.fromType;
        owner.ReCalculateDamage(action, true);
        onNextHit?.Invoke();
        owner.MeleeAttacker.ClearAttackTargetTimeList();
        Hit();
        if (step.fireCameraEffect != CameraEffectType.NoEffect)
        {
            OVEvent.ViewLayerEvent.Invoke(new ShowActionCameraShake { owner = owner, type = step.fireCameraEffect });
        }
    }

    public void Reset() => Enter(StateType.None);

    private void Enter(StateType state)
    {
        State = state;
        stepIndex = 0;
        lastAttackTime = FP.Zero;
    }

    private void OnPreEnd(FinalActionData action)
    {
        State = StateType.Attacking;
        var first = data.steps[stepIndex].CopyToFinalData(data.attackAction.ToFinalAction());
        first.fromType = data.fromType;
        owner.MeleeAttacker.ClearAttackTargetTimeList();
        owner.PlayActionDelay(first, true, ActorRotateToAimDirectionType.KeepOrigin, data.interval * data.steps.Length, OnAttackEnd);
        onAttackBegin?.Invoke();
        Hit();
        onFirstHit?.Invoke();
    }

    private void Hit()
    {
        if (owner.ActionPlayer.CurrentAction.collider?.ToHitShape(AttackDir) is { } shape)
        {
            owner.MeleeAttack(shape);
        }

        GameManager.ShowFX(owner.GetShootPoint(AttackDir, LSVector2.zero), owner.Scene, data.steps[stepIndex].shootEffectData, AttackDir);
        stepIndex++;
        lastAttackTime = LogicTimer.Now;
    }

    private void OnAttackEnd(FinalActionData action)
    {
        State = StateType.Recover;
        onAttackEnd?.Invoke();
        owner.PlayAction(data.recoverAction.ToFinalAction(), false, null, _ => Reset());
    }
}
