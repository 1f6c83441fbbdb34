/*
 * Flies from one enemy to the next: Init picks the nearest, Update steps toward it, and on arrival
 * Hit strikes it and picks another. The search runs only in Init and after a hit, so once nobody
 * is found the projectile flies straight along Direction until Update finds it outside the scene
 * and destroys it.
 */
namespace GameLogic;

/// <summary>Jumps from enemy to enemy and hits each on arrival.</summary>
public class BounceOnEnemyMoveData : ProjectileMovementData
{
    public FP speed = FP.One;
}

public class BounceOnEnemyMove : ProjectileMovement<BounceOnEnemyMoveData>
{
    private static readonly FP reach = 0.2f;
    private static readonly FP quarter = 90;

    private Actor nowTarget;

    /// <summary>The way it flies while there is nobody to hit.</summary>
    public LSVector2 Direction { get; private set; }

    public override LSVector2 MoveDirection => Direction;

    public override void Init(Projectile owner, ProjectileMovementData data, LSVector2 startPoint, LSVector2 endPoint)
    {
        base.Init(owner, data, startPoint, endPoint);
        Direction = (endPoint - startPoint).normalized;
        owner.Position = startPoint;
        RotateAlongTangent();
        nowTarget = FindTarget(null);
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (!Owner.Scene.ContainPoint(Owner.BodyPosition))
        {
            Owner.DoDestoryOnOutScene();
            return;
        }

        // Taken before the step, so that the check below can tell whether the step went past the
        // target.
        var direction = nowTarget == null ? Direction : WayToTarget.normalized;
        Owner.Position += direction * deltaTime * Data.speed;
        if (nowTarget == null)
        {
            return;
        }

        // More than 90 degrees off means it flew past: with the target 0.3 ahead and a step of
        // 0.5, the way left is -0.2, and adding that lands on the target.
        if (LSVector2.Angle(WayToTarget, direction) > quarter)
        {
            Owner.Position += WayToTarget;
        }

        if (WayToTarget.magnitude <= reach)
        {
            Hit();
        }
    }

    protected override void RotateAlongTangent() => TurnTo(Direction);

    private LSVector2 WayToTarget => nowTarget.BodyPosition - Owner.BodyPosition;

    private void Hit()
    {
        Owner.ClearAttackTargetTimeList();
        Owner.SendTriggerToActor(nowTarget);
        if (!Owner.MarkDestroy)
        {
            // The enemy just hit is left out; if there is no other, the flight turns around.
            nowTarget = FindTarget(nowTarget);
            Direction = nowTarget == null ? -Direction : Direction;
        }
    }

    private Actor FindTarget(Actor except) =>
        Attacker.FindNearestEnemy(Owner.Scene, Owner.Position, Owner.AttackGroupMask, FP.MaxValue, null, except);
}
