/*
 * Carries its owner along a parabola, one step per Update, from where it stood at construction.
 * Once the summed time reaches the duration, further calls do nothing.
 */
namespace GameLogic;

/// <summary>Throws a unit in an arc to a point.</summary>
public class UnitTargetMove
{
    private static readonly FP gravity = -10;

    private readonly DungeonUnit unitOwner;
    private readonly LSVector2 speed;
    private readonly FP duration;
    private FP deltaTime;
    private bool moveEnd;

    public UnitTargetMove(DungeonUnit owner, LSVector2 targetPoint, FP time)
    {
        unitOwner = owner;
        duration = time;
        StartPoint = owner.Position;
        EndPoint = targetPoint;
        // Solves dy = v * t + gravity * t * t / 2 for v, so time must not be zero; level ground
        // and a time of 1 give an upward speed of 5.
        speed = new LSVector2((targetPoint.x - StartPoint.x) / time, (targetPoint.y - StartPoint.y) / time - FP.Half * gravity * time);
    }

    /// <summary>Raised once, on landing.</summary>
    public event Action onMovementEnd;

    public LSVector2 StartPoint { get; }

    public LSVector2 EndPoint { get; }

    public void Update(FP fixedDeltaTime)
    {
        if (moveEnd)
        {
            return;
        }

        deltaTime += fixedDeltaTime;
        if (deltaTime < duration)
        {
            unitOwner.Position += (speed + new LSVector2(FP.Zero, gravity * deltaTime)) * fixedDeltaTime;
            return;
        }

        moveEnd = true;
        // The steps only approximate the curve, so the last one sets the exact point.
        unitOwner.Position = EndPoint;
        onMovementEnd?.Invoke();
    }
}
