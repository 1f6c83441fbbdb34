/*
 * Leads one hand through MoveUp, Chase, MoveDown and GoBack while the boss plays matching actions
 * of its own. The end callbacks of the hand's actions start Chase and GoBack; OnUpdate moves the
 * hand, starts the slam and finishes the state. OnAttack deals the damage at the hand's position,
 * not the boss's. The hand has to be back at handStartPoint before the machine thinks again,
 * because the next use takes its position as the new start.
 */
namespace GameLogic;

public class BossFinalOneHandAttackStateData : MonsterStateData
{
    /// <summary>Units a second, there and back.</summary>
    public FP chaseSpeed = 5;

    /// <summary>Seconds after which the hand strikes wherever it is.</summary>
    public FP maxChaseTime = 3.5f;

    [ActionRef] public string handUpAction;
    [ActionRef] public string handChaseAction;
    public AttackActionData handDownAction;
    public ExplodeEffectData explode;

    /// <summary>One of them remains where the hand came down.</summary>
    [Ref(typeof(ProjectileDatabase))] public int[] dropProjectiles;
}

/// <summary>One hand rises, hunts the target and slams down. The hands take turns.</summary>
public class BossFinalOneHandAttackState : MonsterState<BossFinalOneHandAttackStateData>
{
    /// <summary>
    /// Must stay larger than a single step, or the hand could swing past its goal: at speed 5 and
    /// 0.02 seconds a step is 0.1.
    /// </summary>
    private static readonly FP near = 0.25f;

    private int handIndex;
    private DUBossFinalHand nowHand;
    private StateType currentState;
    private LSVector2 handStartPoint;

    private enum StateType
    {
        MoveUp = 0,
        Chase = 1,
        MoveDown = 2,
        GoBack = 3,
    }

    private BossFinalStateMachine OwnerFSM => FSM as BossFinalStateMachine;

    /// <summary>
    /// Without hands the attack is refused, which also keeps OnEnter from dividing by zero when it
    /// picks the next one.
    /// </summary>
    public override bool CanEnter(bool forceRestart) => OwnerFSM.Hands is { Count: > 0 } && base.CanEnter(forceRestart);

    public override void OnEnter()
    {
        base.OnEnter();
        var hands = OwnerFSM.Hands;
        // The index is kept between entries. With two hands the first attack takes hand 1, the
        // next hand 0.
        handIndex = (handIndex + 1) % hands.Count;
        nowHand = hands[handIndex];
        handStartPoint = nowHand.Position;
        PlayOnce(ConfigData.handUpAction, null);
        nowHand.ActionPlayer.PlayAction(nowHand.Data.oneHandUpAction.ToFinalAction(), false, null, OnMoveUpEnd);
        OwnerFSM.Shoulder?.OneHandBegin(!nowHand.FlipX);
        currentState = StateType.MoveUp;
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        // Runs in all steps, so a target lost while the hand rises can be replaced before the
        // chase.
        if (Owner.AimTarget == null)
        {
            Owner.FindAimTarget();
        }

        if (currentState == StateType.Chase)
        {
            Chase(deltaTime);
        }
        else if (currentState == StateType.GoBack && Reach(handStartPoint, deltaTime))
        {
            nowHand.Position = handStartPoint;
            Loop(ConfigData.handChaseAction);
            nowHand.ChangeToIdle();
            FSM.Think(true);
        }
    }

    private void Chase(FP deltaTime)
    {
        if (Owner.AimTarget is not { } target)
        {
            // With no target the slam is left out: the hand goes idle and flies home without
            // dealing damage.
            OnMoveDownEnd(default);
        }
        else if (ElapsedTime >= ConfigData.maxChaseTime || Reach(target.Position, deltaTime))
        {
            // OnUpdate has no branch for MoveDown, so the hand hangs still until its down action
            // ends.
            currentState = StateType.MoveDown;
            // The boss must play this action too: OnAttack reads the collider of the blow from the
            // boss's current action, not from the hand's.
            Owner.PlayAction(ConfigData.handDownAction.ToFinalData(), false, null, null);
            nowHand.ActionPlayer.PlayAction(nowHand.Data.oneHandDownAction.ToFinalAction(), false, OnAttack, OnMoveDownEnd);
            OwnerFSM.Shoulder?.OneHandEnd(!nowHand.FlipX);
        }
    }

    /// <summary>Brings the hand nearer; walls do not stop it.</summary>
    private bool Reach(LSVector2 place, FP deltaTime)
    {
        var way = place - nowHand.Position;
        // Arrival leaves the hand up to 0.25 short of the place; that is why the way home ends
        // with an exact assignment in OnUpdate.
        if (way.magnitude <= near)
        {
            return true;
        }

        nowHand.Position += way.normalized * (deltaTime * ConfigData.chaseSpeed);
        return false;
    }

    private void OnMoveUpEnd(FinalActionData action)
    {
        // The boss can die while the hand rises; the hand then does not begin to hunt.
        if (Owner.IsAlive)
        {
            currentState = StateType.Chase;
            Loop(ConfigData.handChaseAction);
            nowHand.ActionPlayer.PlayAction(nowHand.Data.chaseAction.ToFinalAction(), true, null, null);
        }
    }

    private void OnAttack(FinalActionData action)
    {
        var place = nowHand.Position;
        // Without a collider the direct blow is left out, but the explosion and the projectile
        // still follow.
        if (Owner.ActionPlayer.CurrentAction.collider?.ToHitShape(Owner.FaceDir.ToVector()) is { } shape)
        {
            Owner.MeleeAttack(shape, place);
        }

        var damage = Owner.GetTransmitDamage(false, false);
        ExplodeEffectManager.Create(place, Owner.Scene, ConfigData.explode, GameManager.HitboxLayerMask, LSVector2.zero, Owner.AttackGroupMask, damage, null);
        // An id that the database does not know leaves nothing behind.
        ProjectileDatabase.Instance.Get((ConfigData.dropProjectiles ?? []).GetRandom())
            ?.CreateProjectileByPoint(place, Owner.Scene, damage, damage, Owner.AttackGroupMask, place);
    }

    private void OnMoveDownEnd(FinalActionData action)
    {
        if (Owner.IsAlive)
        {
            // The hand is idle before it flies back, so GoBack moves it without an attack action
            // running.
            nowHand.ChangeToIdle();
            Loop(FSM.Data.idle.actionData);
            currentState = StateType.GoBack;
        }
    }
}
