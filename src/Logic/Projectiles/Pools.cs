namespace GameLogic;

/// <summary>Ground that acts on whoever stands in it.</summary>
public partial class Pool : Projectile
{
    public int GroupID => 2;

    public FP SpeedCut { get; protected set; }

    public FP TriggerInterval { get; protected set; }

    /// <summary>Ground material that it puts under whoever stands in it; 0 for none.</summary>
    public int ReplaceGround { get; protected set; }

    public virtual void DoEffectToActor(Actor actor) { }
}

/// <summary>Burning ground.</summary>
public partial class FirePool : Projectile
{
    public int GroupID => 1;

    public FP SpeedCut { get; protected set; }

    public FP TriggerInterval { get; protected set; }

    public FP AttachBuffDelay { get; protected set; }

    public virtual void DoEffectToActor(Actor actor) { }

    public virtual void DoBuffToActor(Actor actor) { }
}
