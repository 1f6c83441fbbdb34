/*
 * Moves the hero by stick or, without stick input, after its locked target. OnUpdate picks Walk or
 * Chase, reports sharp turns, then calls Think, which tries the other actions and idles after a
 * short time without movement. Walk sets MoveDirection, whereas Chase copies the path agent's
 * position to the hero. The InMoving setter keeps the animations in step with the choice.
 */
using CustomEvents;

namespace GameLogic;

public class PlayerMoveStateData : PlayerStateData
{
    public FP toIdleDelay = 0.2f;
    [ActionRef] public string actionData;
}

/// <summary>The hero walks under the stick, or runs after the monster it is locked on.</summary>
public class PlayerMoveState : PlayerRestingState, IConfiguredBy<PlayerMoveStateData>
{
    private static readonly FP stopDelay = 0.05f;
    private static readonly FP turnAngle = 90;

    /// <summary>
    /// Grows only in frames with neither stick input nor a successful chase; Walk clears it, while
    /// a chase leaves it as it is.
    /// </summary>
    private FP notInputTime;
    private bool inMoving;
    private LSVector2 lastframeVector;

    /// <summary>Where the stick pointed on entry, negative for nowhere.</summary>
    public FP StartMoveDegree { get; set; } = -1;

    /// <summary>The walking animations play.</summary>
    public bool InMoving
    {
        get => inMoving;
        set
        {
            // Without this, setting the same value frame after frame would restart the animations.
            if (inMoving == value)
            {
                return;
            }

            inMoving = value;
            if (value)
            {
                Owner.PlayMoveActions();
                return;
            }

            Owner.ActionPlayer.ClearOtherTrackAction();
            Owner.PlayIdleAction();
            Owner.MoveDirection = LSVector2.zero;
        }
    }

    public override void OnEnter()
    {
        base.OnEnter();
        notInputTime = FP.Zero;
        // The field is cleared first because it may still be true from the last visit, and the
        // setter would then skip PlayMoveActions.
        inMoving = false;
        InMoving = true;
        Owner.ShowTriggerItemInfoAtCurrentPosition();
        if (Owner.Agent is { } agent)
        {
            agent.BreakPathfinding();
            // Chase copies the agent's position back to the hero, so a stale one would make the
            // hero jump.
            agent.Position = Player.ToMapPoint(Owner.Position);
        }

        lastframeVector = Player.MoveDegreeToDir(StartMoveDegree);
        Owner.FaceToDirection(lastframeVector);
    }

    public override void OnExit()
    {
        Owner.ActionPlayer.ClearOtherTrackAction();
        Owner.MoveDirection = LSVector2.zero;
        base.OnExit();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        DoReload();
        if (notInputTime > FP.Zero)
        {
            DoSellingWork(deltaTime);
        }

        if (Owner.inputData.moveDegree >= FP.Zero)
        {
            Walk();
        }
        else if (!Chase())
        {
            InMoving = false;
            notInputTime += deltaTime;
        }

        var direction = Owner.MoveDirection;
        // From right to up is 90 degrees and raises the event; from right to up-right is 45 and
        // does not. A zero vector has no angle to compare.
        if (lastframeVector != LSVector2.zero && direction != LSVector2.zero && LSVector2.Angle(lastframeVector, direction) >= turnAngle)
        {
            Owner.InvokeEvent(new PlayerTurnAround { startPoint = Owner.Position });
        }

        lastframeVector = direction;
        Think();
    }

    protected override void Think()
    {
        if (!TryRescue() && !TrySkill() && !TryAttackFromRest() && notInputTime > stopDelay)
        {
            FSM.ChangeToIdle();
        }
    }

    private void Walk()
    {
        notInputTime = FP.Zero;
        InMoving = true;
        Owner.ResetSellData();
        if (Chases)
        {
            // The stick takes over from the chase, which would otherwise resume on the old target.
            Owner.ChangeLockTarget(null);
        }

        if (Owner.CurrentCrowdControl.canMove)
        {
            Owner.MoveDirection = Player.MoveDegreeToDir(Owner.inputData.moveDegree);
            Owner.MoveScale = Owner.inputData.moveScale;
            Owner.FaceToDirection(Owner.MoveDirection);
        }
    }

    /// <summary>False when there is nothing to run after, or no way to it.</summary>
    private bool Chase()
    {
        if (!Chases || Owner.LockAimTarget is not { } target || Owner.Agent is not { } agent)
        {
            return false;
        }

        InMoving = true;
        Owner.FaceToPoint(target.BodyPosition);
        agent.MaxSpeed = (Owner.Attr.GetFinalSpeed(true) / 2).AsFloat();
        agent.RequestPath(Player.ToMapPoint(target.Position));
        // No path counts as no movement, so the caller stops the animations and the idle time
        // grows.
        if (!agent.InPathfinding)
        {
            return false;
        }

        Owner.Position = new LSVector2(agent.Position.X, agent.Position.Y);
        return true;
    }
}
