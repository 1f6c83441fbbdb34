/*
 * Carries a projectile's change of state to listeners; DoDestory sends Destroy.
 */
namespace CustomEvents;

public enum ProjectileStateChangeType
{
    TargetMoveEnd = 0,
    Destroy = 1,
    SpikeOut = 2,
}

public struct ProjectileEvents
{
    public ProjectileStateChangeType newState;
}
