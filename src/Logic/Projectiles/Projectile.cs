namespace GameLogic;

/// <summary>Flies along its movements, hurts what it touches and ends by time, hits, a wall or the edge of its room.</summary>
/// <remarks>Told in parts: damage it was fired with in Projectile.Damage, contacts in Projectile.Hits, its end in Projectile.Ends.</remarks>
public partial class Projectile : DungeonUnit<ProjectileData>
{
    protected int attackMask;
    private int currentMovementIndex;
    private bool shouldDie;
    private FP deathTime;
    private LSVector2 lastPosition;
    private LSVector2 nowPosition;
    private bool enabledTrigger;
    private FP enableTriggerTime;
    private ProjectileMovementData[] moveDatas;

    /// <summary>One for each of the kind's own movements, kept for the next life.</summary>
    private ProjectileMovement[] ownMovements;

    public override int AttackGroupMask => attackMask;

    /// <summary>A shot as most are, without rules of its own kind.</summary>
    public bool IsPlain => GetType() == typeof(Projectile);

    public override bool CanDisplayRecycle => IsPlain;

    /// <summary>The view shows no mark where it will land.</summary>
    public bool DontShowWarningMark { get; set; }

    /// <summary>One of a ring that a hero's weapon mastery has made.</summary>
    public bool IsMasterRing { get; set; }

    /// <summary>It came out of this one for the others' sake: it neither hunts nor hits him.</summary>
    public Actor Spared { get; set; }

    public LSCollider2D Collider { get; protected set; }

    /// <summary>None once the list has run out; the projectile then stays where it is.</summary>
    public ProjectileMovement CurrentMovement { get; private set; }

    /// <summary>Logic time beyond which it never lives.</summary>
    public FP MaxDeathTime { get; private set; }

    /// <summary>From where it was fired toward its target.</summary>
    public LSVector2 StartDirection { get; private set; }

    public ProjectileCollisionSetting CollisionData { get; private set; }

    /// <summary>Seconds that it lives, when its kind has an end.</summary>
    protected virtual FP LifeTime => Data.lifeTime;

    /// <summary>It circles its owner.</summary>
    public virtual bool IsCircling => false;

    /// <summary>It keeps to its owner, so also into the next room.</summary>
    public bool KeepsToOwner => IsCircling || CurrentMovement is { FollowsOwner: true };

    public LSVector2 MoveDirection => CurrentMovement?.MoveDirection ?? (nowPosition - lastPosition).normalized;

    public bool EnableTriggerCollider
    {
        get => Collider is { Body.Enabled: true };
        set
        {
            if (Collider != null)
            {
                Collider.Body.Enabled = value;
            }
        }
    }

    public override void Awake()
    {
        base.Awake();
        CollisionData = ProjectileCollisionSetting.GetSettingByType(Data.collisionType);
        CreateTriggerCollider();
        triggerCount = 0;
        DontShowWarningMark = false;
        IsMasterRing = false;
        Spared = null;
        SpawnMonsterAfterDestroy = 0;
    }

    /// <summary>Called once by the config that creates it, right after Awake.</summary>
    public void Init(TransmitDamageData sourceSetDmg, TransmitDamageData parentUnSplitDmg, TransmitDamageData parentSplitDmg, int attackGroupMask, LSVector2 targetPoint)
    {
        Owner = sourceSetDmg.sourceOwner;
        SourceSetDamageData = sourceSetDmg;
        ParentUnSplitSetDamageData = parentUnSplitDmg;
        ParentSplitSetDamageData = parentSplitDmg;
        attackMask = attackGroupMask;
        StartDirection = (targetPoint - Position).normalized;
        nowPosition = Position;
        lastPosition = Position - StartDirection;
        moveDatas = Data.moveTypes;
        currentMovementIndex = 0;
        CurrentMovement = StartMovement(0, nowPosition, targetPoint);
        PrepareAttacker();
        PrepareDamage();
        CalculateDeathTime();
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (CollisionData.blockLayerMask != 0 && Data.triggerColliderData != null && !Scene.ContainPoint(Position))
        {
            DoDestoryOnOutScene();
            return;
        }

        CurrentMovement?.Update(deltaTime);
        if (Owner != null && CurrentMovement is { FollowsOwner: true })
        {
            SlideWith(Owner);
        }

        lastPosition = nowPosition;
        nowPosition = BodyPosition;
        if (!enabledTrigger && LogicTimer.Now >= enableTriggerTime)
        {
            enabledTrigger = true;
            EnableTriggerCollider = true;
        }

        if (!MarkDestroy && shouldDie && LogicTimer.Now >= deathTime)
        {
            Explode(timeOverDamageData, this);
            DoDestory();
        }
    }

    /// <summary>Called by a movement that has finished: the next one goes on in its direction.</summary>
    public void DoNextMovement()
    {
        var direction = CurrentMovement.MoveDirection;
        CurrentMovement = ++currentMovementIndex < moveDatas.Length ? StartMovement(currentMovementIndex, Position, Position + direction) : null;
    }

    /// <summary>From now on it is another one's, and spares whom he spares.</summary>
    public void ChangeSides(Actor to)
    {
        // For who shot it it is gone: some ride on their own shots.
        (Owner as Monster)?.OnPrjectileDestroy(this);

        // Let go of first: whoever takes over a unit takes the colliders of its old owner along.
        Owner = null;
        Owner = to;
        attackMask = to.AttackGroupMask;
        HitEnemiesOnly();
    }

    /// <summary>Starts a projectile that was just thrown back.</summary>
    /// <param name="isAddLifeTime">It flies and lives on as its kind does; otherwise it takes the given movement for as long as that lasts.</param>
    public void ResetReboundMovement(ProjectileMovementData[] move, LSVector2 startDir, bool isAddLifeTime, FP maxDeathTime)
    {
        if (isAddLifeTime)
        {
            CurrentMovement = StartMovement(0, Position, Position + startDir);
            if (CurrentMovement != null)
            {
                MaxDeathTime = maxDeathTime;
                deathTime = LSMath.Min(LogicTimer.Now + Data.lifeTime, MaxDeathTime);
            }

            return;
        }

        currentMovementIndex = 0;
        moveDatas = move ?? [];
        CurrentMovement = StartMovement(0, Position, Position + startDir);
        if (CurrentMovement is PhysicsMove flight)
        {
            deathTime = LSMath.Min(LogicTimer.Now + flight.FinalDuration, MaxDeathTime);
        }
    }

    /// <summary>Lets it live for that long from now; 0 for as long as nothing else ends it.</summary>
    public void UpdateLifeTime(FP lifeTime)
    {
        shouldDie = lifeTime > FP.Zero;
        if (shouldDie)
        {
            deathTime = LSMath.Min(LogicTimer.Now + lifeTime, MaxDeathTime);
        }
    }

    protected virtual void CalculateDeathTime()
    {
        shouldDie = Data.lifeTime > FP.Zero;
        MaxDeathTime = Data.maxLifeTime > FP.Zero ? LogicTimer.Now + Data.maxLifeTime : FP.MaxValue;
        deathTime = LSMath.Min(LogicTimer.Now + LifeTime, MaxDeathTime);
    }

    protected virtual void CreateTriggerCollider()
    {
        enabledTrigger = Data.triggerDelay <= FP.Zero;
        enableTriggerTime = LogicTimer.Now + Data.triggerDelay;
        if (Data.triggerColliderData == null)
        {
            return;
        }

        if (Collider != null)
        {
            Scene.PhysicsWorld.ReturnBody(Collider);
            ColliderList.Add(Collider);
        }
        else
        {
            Collider = Data.triggerColliderData.CreateEntity(this);
            Collider.layer = GameManager.HitboxLayer;
            Collider.isTrigger = true;
            Collider.lsRigidBody = LSRigidBody2D.Kinematic(Collider);
            AddColliderToScene(Scene, Collider, null);
            Transform.Initialize();
        }

        EnableTriggerCollider = enabledTrigger;
    }

    private ProjectileMovement StartMovement(int index, LSVector2 startPoint, LSVector2 endPoint)
    {
        if (moveDatas == null || index >= moveDatas.Length)
        {
            return null;
        }

        if (moveDatas != Data.moveTypes)
        {
            return moveDatas[index].CreateEntity(this, startPoint, endPoint);
        }

        ownMovements ??= new ProjectileMovement[moveDatas.Length];
        if (ownMovements[index] is { } used)
        {
            used.Init(this, moveDatas[index], startPoint, endPoint);
            return used;
        }

        return ownMovements[index] = moveDatas[index].CreateEntity(this, startPoint, endPoint);
    }
}
