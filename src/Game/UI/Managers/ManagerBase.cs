using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A manager that belongs to one scene; elsewhere there is none.</summary>
public abstract class ManagerBase<T> : Component where T : ManagerBase<T>
{
    private static T living;

    public static T instance => living.IsAlive() ? living : null;

    protected override void Awake() => living = (T)this;

    /// <summary>The manager of the next scene may be here already.</summary>
    protected void ReleaseInstance() => living = living == this ? null : living;
}
