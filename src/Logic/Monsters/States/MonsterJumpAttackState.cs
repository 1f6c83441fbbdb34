/*
 * Leaps toward the target and strikes where it lands, then lets go of a projectile and a dynamic
 * unit if the data names them. OnEnter chooses a landing point, plays preAction if there is one
 * and, for a round blow, starts the timer that chooses again and shows the mark. BeginJumpAttack
 * opens the flight, OnUpdate moves the monster, and OnShoot finishes the way and strikes. ComeDown
 * closes the flight, both after the blow and from OnExit.
 */
using CustomEvents;

namespace GameLogic;

public class MonsterJumpAttackStateData : MonsterStateData
{
    [ActionRef] public string preAction;

    /// <summary>It lands at the strike. Only a round blow shows where.</summary>
    public AttackActionData jumpAttackAction;

    /// <summary>Seconds until the landing point is fixed and marked.</summary>
    public FP showMarkDelay;

    /// <summary>It lands this far short of its target.</summary>
    public FP stopRange = FP.One;

    public FireModeData dropFireMode;
    [Ref(typeof(ProjectileDatabase))] public int dropProjectile;
    [Ref(typeof(DynamicUnitDatabase))] public int dropDynmiacUnit;
    public LSVector2 posOffset;
}

/// <summary>A leap that ends in a blow. Nothing hurts the monster in the air.</summary>
public class MonsterJumpAttackState : MonsterAttackState<MonsterJumpAttackStateData>
{
    private const string key = "monster_jump_attack";
    private static readonly FP almostHere = 0.01f;

    private LSVector2 targetPoint;
    private LSVector2 startPoint;
    /// <summary>
    /// Where the monster would be if nothing had stopped it; Owner.Position may lag behind.
    /// </summary>
    private LSVector2 logicPos;
    private bool isJumping;
    private FinalActionData jumpActionData;
    private FP jumpStartTime;
    private TimerTask showMarkDelayTask;
    private FireMode fireMode;

    public override void OnLoad()
    {
        base.OnLoad();
        // Stays null without dropFireMode, and DropShots then creates the projectile directly.
        fireMode = ConfigData.dropFireMode?.CreateEntity();
    }

    public override bool CanEnter(bool forceRestart) => Owner.AimTarget is { } target && Owner.Foot.CanCharge(target, null) && base.CanEnter(forceRestart);

    public override void OnEnter()
    {
        base.OnEnter();
        isJumping = false;
        // Needed before BeginJumpAttack, which runs inside this method when there is no preAction.
        jumpActionData = ConfigData.jumpAttackAction.ToFinalData();
        FaceTarget();

        // Without a mark it leaps to where the target is now.
        targetPoint = ChooseLanding();
        if (string.IsNullOrEmpty(ConfigData.preAction))
        {
            BeginJumpAttack(default);
        }
        else
        {
            PlayOnce(ConfigData.preAction, BeginJumpAttack);
        }

        // The mark needs a radius, so other shapes start no timer and keep the landing point
        // chosen above.
        if (jumpActionData.collider?.GetColliderData(Owner.FaceDir.ToVector()) is CircleCollider2DData circle)
        {
            showMarkDelayTask = LogicTimer.Get().Start(ConfigData.showMarkDelay.AsFloat(), _ => ShowMark(circle));
        }

        Owner.onSetCrowdControl += OnCrowControl;
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (isJumping)
        {
            // The way is shared out over the time before the strike: with a fireDelay of 0.5, 0.2
            // seconds after take-off give 0.4. The clamp keeps a late frame from overshooting.
            FlyTo(LSMath.Clamp01((LogicTimer.Now - jumpStartTime) / jumpActionData.fireDelay));
        }
    }

    public override void OnExit()
    {
        Owner.onSetCrowdControl -= OnCrowControl;
        // The timer may still be waiting; it must not show a mark once the state is left.
        showMarkDelayTask?.Stop();
        showMarkDelayTask = null;
        ComeDown();
        base.OnExit();
    }

    private LSVector2 ChooseLanding()
    {
        var way = Owner.AimTarget is { } target ? target.BodyPosition - Owner.Position : Owner.FaceDir.ToVector();
        // The point lies stopRange before the target: at a distance of 5 and a stopRange of 1 the
        // leap covers 4.
        return Owner.Position + way - way.normalized * ConfigData.stopRange;
    }

    private void ShowMark(CircleCollider2DData circle)
    {
        // A frozen monster gets no mark and keeps the landing point it had.
        if (Owner.InFreeze)
        {
            return;
        }

        // If the leap has already begun, this moves the end of its line, and the next FlyTo makes
        // up the difference in one step.
        targetPoint = ChooseLanding();
        var anchor = Owner.Data.bodyPositionOffset + jumpActionData.GetFireAnchorOffset(Owner.Data.faceType, Owner.FaceDir.ToVector());

        // What stands in its way stops it short.
        var landing = Owner.Foot.EndOfCharge(targetPoint - (isJumping ? logicPos : Owner.Position), (int)LSMath.Max(jumpActionData.fireDelay / Config.FrameIntervalSingle, FP.One));
        // The mark belongs where the blow falls, not at the feet, so the offsets of body, fire
        // anchor, circle and data are added to the landing point.
        Owner.InvokeEvent(new ShowWarningMark { point = landing + anchor + circle.offset + ConfigData.posOffset, radius = circle.radius });
    }

    private Action<FinalActionData> BeginJumpAttack => field ??= _ =>
    {
        Owner.invincible.SetValue(key, true);
        Owner.SetBodyEnabled(false);
        startPoint = logicPos = Owner.Position;
        jumpStartTime = LogicTimer.Now;
        isJumping = true;
        Owner.PlayAction(jumpActionData, false, OnShoot, Finish);
    };

    /// <summary>A wall holds the monster back, not the way it meant to take.</summary>
    private void FlyTo(FP share)
    {
        var next = LSVector2.Lerp(startPoint, targetPoint, share);
        // Charge gets only the step since the last call: from share 0.3 to 0.4 of a way of 10 that
        // is 1. The planned position advances in full even if a wall holds the monster, so lost
        // way is not made up.
        Owner.Charge(next - logicPos);
        logicPos = next;
    }

    private Action<FinalActionData> OnShoot => field ??= action =>
    {
        // The last update may have ended short of the point; the rest of the way is taken before
        // the blow falls.
        FlyTo(FP.One);
        Strike(action);
        DropShots();
        DynamicUnitDatabase.Instance.Get(ConfigData.dropDynmiacUnit)
            ?.CreateDynamicUnit(Owner.BodyPosition, Owner.Scene, Owner.AttackGroupMask, Owner.GetTransmitDamage(false, false));
        ComeDown();
    };

    private void DropShots()
    {
        // Only the start is moved by posOffset. The aim stays 0.01 ahead of the anchor, so it has
        // a direction but hardly any distance.
        var start = Owner.AttackAnchor + ConfigData.posOffset;
        var aim = Owner.AttackAnchor + Owner.FaceDir.ToVector() * almostHere;
        var damage = Owner.GetTransmitDamage(true, false);
        if (fireMode != null)
        {
            fireMode.Shoot(ConfigData.dropProjectile, start, aim, damage);
        }
        else
        {
            ProjectileDatabase.Instance.Get(ConfigData.dropProjectile)
                ?.CreateProjectileByPoint(start, Owner.Scene, damage, damage, Owner.AttackGroupMask, aim);
        }
    }

    /// <summary>
    /// Runs after the strike and again on exit, even if the leap never began, so each step must
    /// bear repeating.
    /// </summary>
    private void ComeDown()
    {
        isJumping = false;
        Owner.invincible.SetValue(key, false);
        Owner.SetBodyEnabled(true);
        Owner.InvokeEvent(default(ClearWarningMark));
    }

    /// <summary>
    /// A freeze removes a mark already shown; ShowMark itself holds back one that comes due during
    /// the freeze.
    /// </summary>
    private Action OnCrowControl => field ??= () =>
    {
        if (Owner.InFreeze)
        {
            Owner.InvokeEvent(default(ClearWarningMark));
        }
    };
}
