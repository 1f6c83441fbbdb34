namespace GameLogic;

/// <summary>One stretch of a projectile's way.</summary>
public abstract class ProjectileMovementData
{
    /// <summary>The picture turns with the flight.</summary>
    public bool alongTangent = true;

    /// <summary>Where the picture points while it is not turned.</summary>
    public LSVector2 defaultFaceDir = LSVector2.right;

    public ProjectileMovement CreateEntity(Projectile owner, LSVector2 startPoint, LSVector2 endPoint)
    {
        var movement = DataFactory.Create<ProjectileMovement>(this);
        movement?.Init(owner, this, startPoint, endPoint);
        return movement;
    }
}

/// <summary>Moves and turns a projectile for a while, then hands over to the next one of its list.</summary>
/// <remarks>A projectile keeps its movements for its next life, so <see cref="Init"/> sets every field.</remarks>
public abstract class ProjectileMovement
{
    private LSVector2 turnedTo;

    public ProjectileMovementData Data { get; private set; }

    public Projectile Owner { get; private set; }

    public LSVector2 StartPoint { get; private set; }

    public abstract LSVector2 MoveDirection { get; }

    /// <summary>Point on the ground that is known to be struck; none for what flies freely.</summary>
    public virtual LSVector2? StrikePoint => null;

    /// <summary>It goes wherever the shooter goes.</summary>
    public virtual bool FollowsOwner => false;

    /// <summary>It waits in the ground and comes out later.</summary>
    public virtual bool StartsHidden => false;

    public virtual void Init(Projectile owner, ProjectileMovementData data, LSVector2 startPoint, LSVector2 endPoint)
    {
        Data = data;
        Owner = owner;
        StartPoint = startPoint;
        turnedTo = LSVector2.zero;
    }

    /// <summary>Turns before the move, so a projectile shows the direction of its last one.</summary>
    public virtual void Update(FP deltaTime) => RotateAlongTangent();

    protected abstract void RotateAlongTangent();

    protected void DoNextMovement() => Owner.DoNextMovement();

    protected void TurnTo(LSVector2 direction)
    {
        if (!Data.alongTangent || direction == turnedTo || direction == LSVector2.zero)
        {
            return;
        }

        turnedTo = direction;
        Owner.Transform.rotation = LSQuaternion.FromToRotation(Data.defaultFaceDir.ToLSVector(), direction.normalized.ToLSVector()).eulerAngles.z;
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class ProjectileMovement<TData> : ProjectileMovement, IConfiguredBy<TData> where TData : ProjectileMovementData
{
    public new TData Data => (TData)base.Data;
}
