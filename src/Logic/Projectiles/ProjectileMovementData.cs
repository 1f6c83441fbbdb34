namespace GameLogic;

/// <summary>How a projectile flies for a while.</summary>
public abstract partial class ProjectileMovementData;

/// <summary>Straight flight, eased over its time or distance.</summary>
public partial class PhysicsMoveData : ProjectileMovementData
{
    public FP timeMin;
    public FP timeMax;
    public FP distanceMin;
    public FP distanceMax;
    public Ease easeType = Ease.Linear;
}
