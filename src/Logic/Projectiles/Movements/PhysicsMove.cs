namespace GameLogic;

/// <summary>Straight flight, eased over its time; length and time are drawn from their ranges.</summary>
public class PhysicsMoveData : ProjectileMovementData
{
    public FP timeMin = 2;
    public FP timeMax = 2;
    public FP distanceMin = 13;
    public FP distanceMax = 13;
    public Ease easeType = Ease.Linear;

    /// <summary>It flies out and back: where something stops it on the way out, it turns instead of bouncing.</summary>
    public bool turnsWhenStopped;
}

public class PhysicsMove : BlockableMovement<PhysicsMoveData>
{
    private FP moveTime;
    private FP finalDistance;
    private FP logicMoveDistance;
    private bool shouldResetAttack;

    public FP FinalDuration { get; private set; }

    public override void Init(Projectile owner, ProjectileMovementData data, LSVector2 startPoint, LSVector2 endPoint)
    {
        base.Init(owner, data, startPoint, endPoint);

        // Drawn even when there is nothing to choose: the draws keep their order.
        FinalDuration = LSRandom.Range(Data.timeMin, Data.timeMax);
        finalDistance = LSRandom.Range(Data.distanceMin, Data.distanceMax);
        moveTime = FP.Zero;
        logicMoveDistance = FP.Zero;

        // On the way back the same targets are hit again.
        shouldResetAttack = Data.easeType == Ease.PingPong;
        owner.Position = startPoint;
        RotateAlongTangent();
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (!stopMove)
        {
            Fly();
        }

        if (moveTime >= FinalDuration)
        {
            DoNextMovement();
        }

        moveTime += deltaTime;
    }

    private void Fly()
    {
        if (shouldResetAttack && moveTime >= FinalDuration / 2)
        {
            shouldResetAttack = false;
            Owner.ClearAttackTargetTimeList();
        }

        var share = FinalDuration > FP.Zero ? LSMath.Clamp01(moveTime / FinalDuration) : FP.Zero;
        var distance = finalDistance * EasingFunction.GetEasingFunction(Data.easeType)(FP.Zero, FP.One, share);
        var move = Direction * (distance - logicMoveDistance);
        if (Data.turnsWhenStopped)
        {
            if (moveTime < FinalDuration / 2)
            {
                move = FlyOut(move, ref distance);
            }
        }
        else if (!collisionData.blockDestroy)
        {
            move = CheckAndDoBlock(move);
        }

        Owner.Position += move;
        logicMoveDistance = distance;
    }

    private LSVector2 FlyOut(LSVector2 move, ref FP distance)
    {
        var free = BlockedMove.Shorten(Owner.Scene, Owner.Position, move, collisionData.blockLayerMask, Owner.AttackGroupMask, out var normal);
        if (normal != null)
        {
            distance = logicMoveDistance + free.magnitude;

            // Home again it is done; it would hang there for what it has not flown.
            Owner.UpdateLifeTime(moveTime);
            moveTime = FinalDuration - moveTime;
        }

        return free;
    }
}
