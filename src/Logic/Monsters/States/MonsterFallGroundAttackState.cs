/*
 * Lifts the monster out of sight, marks a landing point and drops it there with a blow. Action
 * callbacks and OnUpdate share the control: the strike of the jump action starts Jumping and its
 * end Hang, stateTime then leads through Warming to Fall, and the strike of the fall action sets
 * None again. OnExit puts right a flight that was cut short.
 */
namespace GameLogic;

public class MonsterFallGroundAttackStateData : MonsterStateData
{
    /// <summary>It rises from the strike of this action to its end.</summary>
    [ActionRef] public string jumpAction;

    /// <summary>It falls until the strike of this one.</summary>
    public AttackActionData fallAction;

    /// <summary>Seconds out of sight before it chooses where to come down.</summary>
    public FP hangTime = FP.One;

    /// <summary>Seconds from the mark on the ground to the fall.</summary>
    public FP warmingTime = FP.One;

    [Ref(typeof(EffectDatabase))] public int warmingMark;

    /// <summary>Let go where it lands.</summary>
    [Ref(typeof(ProjectileDatabase))] public int dropProjectile;
}

/// <summary>Leaps out of sight and comes down on its target.</summary>
public class MonsterFallGroundAttackState : MonsterAttackState<MonsterFallGroundAttackStateData>
{
    private static readonly LSVector2 hangHeight = new(0, 10);

    private StateType currentState;
    private FP stateTime;
    private FP jumpSpeed;
    private FP fallSpeed;
    private FinalActionData fallAction;
    private LSVector2 aimPos;
    private LSVector2 startPosition;

    private enum StateType
    {
        None = 0,
        Jumping = 1,
        Hang = 2,
        Warming = 3,
        Fall = 4,
    }

    /// <summary>
    /// Phases change through this setter, because it also restarts stateTime, against which
    /// hangTime and warmingTime are measured.
    /// </summary>
    private StateType CurrentState
    {
        get => currentState;
        set
        {
            currentState = value;
            stateTime = FP.Zero;
        }
    }

    public override void OnEnter()
    {
        base.OnEnter();
        startPosition = Owner.Position;
        CurrentState = StateType.None;
        var jump = ConfigData.jumpAction.ToFinalAction();
        fallAction = ConfigData.fallAction.ToFinalData();
        // The rise has only the time between strike and end: with a duration of 1 and a fireDelay
        // of 0.5 it covers 10 units at speed 20. The duration must be longer than fireDelay.
        jumpSpeed = hangHeight.y / (jump.duration - jump.fireDelay);
        // The same height has to be covered before the strike of the fall, so its fireDelay must
        // be above zero.
        fallSpeed = hangHeight.y / fallAction.fireDelay;
        Owner.PlayAction(jump, false, _ => CurrentState = StateType.Jumping, OnJumpEnd);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        switch (CurrentState)
        {
            case StateType.Jumping:
                Owner.Position += LSVector2.up * (jumpSpeed * deltaTime);
                break;
            case StateType.Fall:
                Owner.Position -= LSVector2.up * (fallSpeed * deltaTime);
                break;
            case StateType.Hang when stateTime >= ConfigData.hangTime:
                CurrentState = StateType.Warming;
                // The spot is settled before the warming time, so a target that moves on is not
                // followed. The monster is put straight above it, for the fall only goes down.
                aimPos = FindRoom(ChooseLanding());
                Owner.Position = aimPos + hangHeight;
                GameManager.ShowFX(aimPos, Owner.Scene, ConfigData.warmingMark, LSVector2.zero, 0);
                break;
            case StateType.Warming when stateTime >= ConfigData.warmingTime:
                CurrentState = StateType.Fall;
                Owner.Hidden = false;
                Owner.PlayAction(fallAction, false, OnFallGround, Finish);
                break;
        }

        // Added after the switch, so a phase that begins inside it already counts this frame.
        stateTime += deltaTime;
    }

    public override void OnExit()
    {
        // None means on the ground, either before the take-off or after the landing.
        var inTheAir = CurrentState != StateType.None;
        if (inTheAir)
        {
            // Cut short: nobody would ever see it again, nor reach it in a wall.
            Owner.Hidden = false;
        }

        // A place outside the scene is refused in every case, a place without room only in flight;
        // then it returns to where it entered the state.
        if (!Owner.Scene.ContainPoint(Owner.Position) || (inTheAir && !IsRoomy(Owner.Position)))
        {
            Owner.Position = startPosition;
        }

        base.OnExit();
    }

    private Action<FinalActionData> OnJumpEnd => field ??= _ =>
    {
        CurrentState = StateType.Hang;
        Owner.Hidden = true;
    };

    /// <summary>
    /// The aim comes first, then a random living player. With neither it takes the ground below
    /// itself, as it hangs about hangHeight above its take-off.
    /// </summary>
    private LSVector2 ChooseLanding() =>
        Owner.AimTarget is { } target ? target.Position
        : Owner.Scene.AllAlivePlayers.GetRandom() is { } player ? player.Position
        : Owner.Position - hangHeight;

    private Action<FinalActionData> OnFallGround => field ??= action =>
    {
        // Frame steps seldom end exactly on the spot, so the position is set before the blow and
        // the projectile make use of it.
        Owner.Position = aimPos;
        CurrentState = StateType.None;
        Strike(action);
        if (ProjectileDatabase.Instance.Get(ConfigData.dropProjectile) is { } projectile)
        {
            var (place, damage) = (Owner.AttackAnchor, Owner.GetTransmitDamage(true, false));
            projectile.CreateProjectileByPoint(place, Owner.Scene, damage, damage, Owner.AttackGroupMask, place);
        }
    };
}
