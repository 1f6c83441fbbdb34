using Lockstead.Physics2D;

namespace GameLogic;

/// <summary>A monster that rolls in a line and strikes what it touches. What it does at a wall is up to its state.</summary>
internal sealed class Rolling
{
    private readonly MonsterState state;
    private readonly Action<LSCollider2D, LSCollider2D> onWall;
    private HitColliderData collider;
    private Shape shape;

    /// <param name="onWall">Given what blocks it sideways and what blocks it up or down; only while it rolls.</param>
    public Rolling(MonsterState state, Action<LSCollider2D, LSCollider2D> onWall)
    {
        this.state = state;
        this.onWall = onWall;
    }

    public LSVector2 Direction { get; set; }

    public bool IsOn { get; private set; }

    private Monster Owner => state.Owner;

    /// <summary>It winds up.</summary>
    public void Prepare()
    {
        IsOn = false;
        Owner.Foot.onBlocked += OnBlocked;
    }

    public void Begin(in FinalActionData action)
    {
        IsOn = true;

        // Only a wall ends a roll, so it has to come to one.
        Direction = Direction != LSVector2.zero ? Direction : Owner.FaceDir.ToVector();
        collider = action.collider;
        Owner.PlayAction(action, true, null, null);
        TurnShape();
    }

    public void Stop() => IsOn = false;

    public void Leave() => Owner.Foot.onBlocked -= OnBlocked;

    public void Step(FP speed, FP deltaTime)
    {
        if (IsOn)
        {
            Owner.Charge(Direction * speed * deltaTime);
            Strike();
        }
    }

    /// <summary>Not any more where a wall has just ended the roll.</summary>
    public void Strike()
    {
        if (IsOn && shape != null && !Owner.MarkDestroy)
        {
            Owner.MeleeAttack(shape);
        }
    }

    /// <summary>Like a ball off a wall.</summary>
    public void Bounce(LSCollider2D horizonalBlock, LSCollider2D verticalCollider) => Turn(Reflect(Direction, horizonalBlock, verticalCollider));

    public static LSVector2 Reflect(LSVector2 direction, LSCollider2D horizonalBlock, LSCollider2D verticalCollider) =>
        horizonalBlock != null ? new LSVector2(-direction.x, direction.y)
        : verticalCollider != null ? new LSVector2(direction.x, -direction.y)
        : -direction;

    /// <summary>Whoever was struck before can be struck again.</summary>
    public void Turn(LSVector2 direction)
    {
        Direction = direction;
        Owner.FaceToDirection(direction);
        Owner.MeleeAttacker.ClearAttackTargetTimeList();
        TurnShape();
    }

    /// <summary>Back the way it came, without turning round.</summary>
    public void Return()
    {
        Direction = -Direction;
        TurnShape();
    }

    private void TurnShape() => shape = collider?.ToHitShape(Direction);

    private Action<bool, LSCollider2D, LSCollider2D> OnBlocked => field ??= (block, horizonalBlock, verticalCollider) =>
    {
        if (block && IsOn)
        {
            onWall(horizonalBlock, verticalCollider);
        }
    };
}
