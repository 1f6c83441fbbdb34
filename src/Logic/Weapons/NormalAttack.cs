namespace GameLogic;

public abstract class NormalAttackData
{
    public NormalAttack CreateEntity(Player owner)
    {
        var attack = DataFactory.Create<NormalAttack>(this);
        attack?.ReadConfig(this, owner);
        return attack;
    }
}

/// <summary>What the fire button does.</summary>
/// <remarks>After a temporary change of weapon the same attack starts again: OnStart rebuilds all that OnDestroy let go.</remarks>
public abstract class NormalAttack
{
    public NormalAttackData Data { get; private set; }

    public Player Owner { get; private set; }

    /// <summary>The body may still turn.</summary>
    public abstract bool CanFlipable { get; }

    /// <summary>A new press may be kept for later.</summary>
    public abstract bool CanInputable { get; }

    /// <summary>The attack may be left for the other one or for idle.</summary>
    public abstract bool CanComboOrIdle { get; }

    public abstract bool CanMove { get; }

    public abstract bool Using { get; }

    public void ReadConfig(NormalAttackData data, Player owner)
    {
        Data = data;
        Owner = owner;
    }

    public virtual void OnStart() { }

    public virtual void OnWepaonPutOnAfter() { }

    public virtual void OnWeaponTakeOffBefore() { }

    public virtual void OnDestroy() { }

    public virtual void OnUpdate(FP deltaTime) { }

    public virtual void ResetState() { }

    public abstract void NormalButtonDown(ActorActivityContext context);

    public virtual void NormalButtonUp(ActorActivityContext context) { }
}

/// <summary>The same with a record of its own.</summary>
public abstract class NormalAttack<TData> : NormalAttack, IConfiguredBy<TData> where TData : NormalAttackData
{
    public new TData Data => (TData)base.Data;
}
