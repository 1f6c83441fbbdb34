/*
 * Moves in two phases that share currentDirection: an orbit whose middle goes along with the
 * shooter, then a chase that begins in the Update after an enemy is found. The orbit searches
 * after each step; the first enemy found is kept, and finding it ends the orbit until the next
 * Init and sets a new lifetime.
 */
namespace GameLogic;

public class CircleAndTraceMoveData : OrbitMovementData
{
    /// <summary>Any enemy instead of the nearest.</summary>
    public bool randomEnemy;

    /// <summary>Seconds that it lives once it follows somebody.</summary>
    public FP traceTime = FP.One;

    public FP traceSpeed = 2;

    /// <summary>Degrees a second.</summary>
    public FP traceAngularSpeed = 60;
}

/// <summary>Circles the shooter until there is an enemy, then flies after that one.</summary>
public class CircleAndTraceMove : OrbitMovement<CircleAndTraceMoveData>
{
    private static readonly FP range = 999;

    private bool inTrace;
    private Actor enemy;

    public override bool FollowsOwner => !inTrace;

    public override void Init(Projectile owner, ProjectileMovementData data, LSVector2 startPoint, LSVector2 endPoint)
    {
        base.Init(owner, data, startPoint, endPoint);
        inTrace = false;
        enemy = null;
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (inTrace)
        {
            Trace(deltaTime);
            return;
        }

        Owner.Position = StartPoint + Orbit(out var step) + OwnerWay;
        // The first Update orbits at time zero, where Init has already put it, so the step is zero
        // and the old direction has to stay.
        currentDirection = step == LSVector2.zero ? currentDirection : step;
        time += deltaTime;
        enemy = Data.randomEnemy
            ? Attacker.FindRandomEnemy(Owner.Scene, Owner.BodyPosition, Owner.AttackGroupMask, range)
            : Attacker.FindNearestEnemy(Owner.Scene, Owner.BodyPosition, Owner.AttackGroupMask, range);
        if (enemy != null)
        {
            inTrace = true;
            Owner.UpdateLifeTime(Data.traceTime);
        }
    }

    private void Trace(FP deltaTime)
    {
        // An enemy marked for destruction is not replaced; the flight goes straight on in its last
        // direction.
        if (enemy is { MarkDestroy: false })
        {
            currentDirection = Homing.Turn(Owner, currentDirection, enemy, Data.traceAngularSpeed * deltaTime);
            // Measured before this frame's move, from where the last one ended.
            Homing.EndWhenReached(Owner, enemy);
        }

        Owner.Position += currentDirection * deltaTime * Data.traceSpeed;
    }
}
