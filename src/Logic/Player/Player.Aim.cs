using CustomEvents;

namespace GameLogic;

/// <summary>Where the hero aims: the stick, the mouse, the nearest enemy, or straight ahead.</summary>
public partial class Player
{
    /// <summary>How far beside somebody the mouse still points at him.</summary>
    private static readonly FP pointerMargin = 0.5f;

    /// <summary>A muzzle that is nearer to a wall counts as in it.</summary>
    private static readonly FP shotRadius = 0.12f;

    /// <summary>Whom he turns to with the shortest blade too, when he throws something.</summary>
    private static readonly FP armsLength = 2;

    private static readonly int wallMask = PhysicsLayers.GetMask("Wall");

    public Monster LockAimTarget { get; private set; }

    /// <summary>Where a skill goes that is used now.</summary>
    public LSVector2 WantRollDir => inputData.skillDirDegree >= FP.Zero ? MoveDegreeToDir(inputData.skillDirDegree) : FaceDir.ToVector();

    public LSVector2 AimDirection1 => inputData.moveDegree >= FP.Zero ? MoveDegreeToDir(inputData.moveDegree) : FaceDir.ToVector();

    private AutoAttackType AutoAttack => GameManager.Instance.autoAttackType[PlayerIndex];

    /// <summary>The player wants to fire now, by hand or by itself.</summary>
    public bool CanFire1
    {
        get
        {
            // Who is on his way through a portal strikes nobody.
            if (Hidden || (GameManager.Instance.gameMode == GameManager.GameMode.Tutorial && !TutorialManager.canfire1))
            {
                return false;
            }

            var pressed = inputData.fire1Down || inputData.holdFire1;
            var standing = inputData.moveDegree < FP.Zero || !DebugOptions.Instance.NoMoveAttack;
            if (DebugOptions.Instance.NoAutoAttack)
            {
                return pressed;
            }

            return AutoAttack switch
            {
                AutoAttackType.AutoAttack => pressed || ReachesTarget,
                AutoAttackType.StopMoveAutoAttack => (standing || Weapon?.CurrentWeaponData.normalAttack is not NormalAttackShootData) && (pressed || ReachesTarget),
                AutoAttackType.StopMoveAutoChaseAttack => pressed || (standing && LockAimTarget != null
                    && LSVector2.Distance(LockAimTarget.BodyPosition, BodyPosition) <= GameConfig.Instance.meleeWeaponAimAssistRadius),
                AutoAttackType.ManualAttack => pressed,
                _ => false,
            };
        }
    }

    /// <summary>Bombs, throws and special attacks go farther than a short blade, which strikes by itself only at whom it meets.</summary>
    private bool ReachesTarget => LockAimTarget != null && GetAimDistance(LockAimTarget) <= (Weapon?.AimAssistRadius ?? FP.Zero);

    /// <summary>The legs have an animation of their own while the arms attack.</summary>
    public bool ShouldPlayOtherTrack => AutoAttack != AutoAttackType.StopMoveAutoAttack || Weapon?.CurrentWeaponData.normalAttack is not NormalAttackShootData;

    /// <summary>0 points right, 90 down; a negative degree is no direction.</summary>
    public static LSVector2 MoveDegreeToDir(FP degree)
    {
        if (degree < FP.Zero)
        {
            return LSVector2.zero;
        }

        var radians = degree * LSMath.Deg2Rad;
        return new LSVector2(LSMath.Cos(radians), -LSMath.Sin(radians)).normalized;
    }

    public LSVector2 MoveDegreeToFaceDir(FP degree) => CalculateFaceDir(MoveDegreeToDir(degree));

    /// <summary>The direction of the stick; without one, of the nearest evil energy bomb in reach, or straight ahead.</summary>
    public LSVector2 GetAimDirection2(out EvilEnergyBomb target)
    {
        target = null;
        if (inputData.moveDegree >= FP.Zero)
        {
            return MoveDegreeToDir(inputData.moveDegree);
        }

        var nearest = Weapon?.AimAssistRadius ?? FP.Zero;
        foreach (var bomb in Scene.allEnergyBombs)
        {
            if (bomb.CanBePlayerAim && GetAimDistance(bomb) is var distance && distance < nearest)
            {
                nearest = distance;
                target = bomb;
            }
        }

        return target == null ? FaceDir.ToVector() : (target.BodyPosition - BodyPosition).normalized;
    }

    /// <summary>Distance to the edge of a target, as if it were round: most are, and short weapons miss the corners of the box around them.</summary>
    public FP GetAimDistance(IDestructible aimTarget)
    {
        if (aimTarget?.HurtBox is not { } box)
        {
            return FP.MaxValue;
        }

        var bound = box.GetBound();
        return LSMath.Max(LSVector2.Distance(bound.Center, BodyPosition) - LSMath.Max(bound.Extents.x, bound.Extents.y), FP.Zero);
    }

    /// <summary>The nearest monster in reach of the weapon to whom the mouse points; one beside the way only where none stands in it. How far away its pointer is the battle does not know.</summary>
    public Monster FindPointedAt()
    {
        if (!inputData.IsMouseAim)
        {
            return null;
        }

        Monster found = null;
        var way = MoveDegreeToDir(inputData.aimDegree);
        var reach = Weapon?.AimAssistRadius ?? FP.Zero;
        var nearest = FP.MaxValue;
        var isFoundBeside = true;
        foreach (var monster in Scene.monsters)
        {
            if (!CanLock(monster) || GetAimDistance(monster) > reach)
            {
                continue;
            }

            var body = monster.HurtBox.GetBound();
            var to = body.Center - BodyPosition;
            var distance = LSVector2.Dot(to, way);
            var gap = (to - way * distance).magnitude - LSMath.Max(body.Extents.x, body.Extents.y);
            var isBeside = gap > FP.Zero;
            if (distance > FP.Zero && gap <= pointerMargin && (isBeside == isFoundBeside ? distance < nearest : isFoundBeside))
            {
                (found, nearest, isFoundBeside) = (monster, distance, isBeside);
            }
        }

        return found;
    }

    /// <summary>Locks on to the nearest monster in sight.</summary>
    public void FindLockAimTarget(FP searchRange)
    {
        Monster found = null;
        var nearest = FP.MaxValue;
        foreach (var monster in Scene.monsters)
        {
            if (CanLock(monster) && Lockstead.Physics2D.LineTools.FirstCrossing(BodyPosition, monster.BodyPosition, monster.HurtBox.GetBound(), out var point)
                && LSVector2.Distance(point, BodyPosition) is var distance && distance <= searchRange && distance < nearest)
            {
                nearest = distance;
                found = monster;
            }
        }

        ChangeLockTarget(found);
    }

    public override ActorActivityContext GetActivityContext(bool byAimDir)
    {
        var context = ActorActivityContext.Default(this);
        var degree = inputData.aimDegree >= FP.Zero ? inputData.aimDegree : inputData.moveDegree;
        context.ChangeContextDir(byAimDir && degree >= FP.Zero ? MoveDegreeToDir(degree) : MoveDegreeToFaceDir(degree));
        return context;
    }

    /// <summary>Whoever holds his weapon into a wall shoots from before it: what begins in a wall ends at once.</summary>
    public override LSVector2 GetShootPoint(LSVector2 dir, LSVector2 attackAnchorOffset)
    {
        var point = base.GetShootPoint(dir, attackAnchorOffset);
        return Scene.PhysicsWorld.OverlapCircle(point, shotRadius, wallMask) == null ? point : BodyPosition;
    }

    /// <summary>Locks on to the nearest monster in reach of the weapon, or at arm's length of shorter ones; a chaser keeps what it has.</summary>
    private void UpdateLockTarget()
    {
        var target = LockAimTarget;
        if (target != null && !CanLock(target))
        {
            target = null;
        }

        if (AutoAttack is AutoAttackType.AutoAttack or AutoAttackType.StopMoveAutoAttack or AutoAttackType.ManualAttack)
        {
            target = null;
            var reach = LSMath.Max(Weapon?.AimAssistRadius ?? FP.Zero, armsLength);
            var nearest = FP.MaxValue;
            foreach (var monster in Scene.monsters)
            {
                if (CanLock(monster) && GetAimDistance(monster) is var distance && distance <= reach && distance < nearest)
                {
                    nearest = distance;
                    target = monster;
                }
            }
        }

        ChangeLockTarget(target);
    }

    internal void ChangeLockTarget(Monster target)
    {
        var before = LockAimTarget;
        LockAimTarget = target;
        if (target != before)
        {
            InvokeEvent(new PlayerChangeLockTarget { preTarget = before, nowTarget = target });
        }
    }

    private static bool CanLock(Monster monster) => monster is { IsAlive: true, Hidden: false, IsInSpawnState: false, HurtBox: not null };
}
