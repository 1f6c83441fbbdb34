namespace GameLogic;

public enum BuffType
{
    Buff = 0,
    Debuff = 1,
}

/// <summary>How hard a clear must be to remove a buff.</summary>
public enum BuffClearLevel
{
    Normal = 0,
    Hard = 1,
}

/// <summary>What another application does to a buff that is held already.</summary>
public enum BuffStackType
{
    None = 0,
    RefreshPrevious = 1,
    Stack = 2,
    Replace = 3,
}

/// <summary>Which held buff counts as the same.</summary>
public enum BuffUniqueType
{
    ByID = 0,
    ByScriptType = 1,
}

public abstract class BuffData : IDatabaseItem
{
    public virtual int DataId { get; set; }

    /// <summary>The simple buffs that an attach of this record applies.</summary>
    public abstract List<SimpleBuffData> GetSimpleBuff();

    /// <summary>Whether a held buff of that id belongs to this record.</summary>
    public abstract bool ContainBuffID(int id);

    /// <summary>Whether the target refuses the buff.</summary>
    public virtual bool DoImmune(Actor target, BuffExtraEnhance enhance) => false;

    public T CreateEntity<T>() where T : Buff
    {
        var buff = DataFactory.Create<T>(this);
        buff?.ReadConfig(this);
        return buff;
    }

    public Buff CreateEntity() => CreateEntity<Buff>();
}

/// <summary>A status of an actor.</summary>
public abstract class Buff
{
    public BuffData ConfigData { get; private set; }

    /// <summary>The damage of whoever attached it.</summary>
    public TransmitDamageData SetDamageData { get; set; }

    public BuffExtraEnhance ExtraEnhance { get; set; }

    public BuffContainer Container { get; set; }

    /// <summary>The buff has ended and leaves at the container's next update.</summary>
    public bool ShouldBeDestroy { get; set; }

    public Actor Owner => Container.Owner;

    public void ReadConfig(BuffData config) => ConfigData = config;
}

/// <summary>The same with a record of its own.</summary>
public abstract class Buff<TData> : Buff, IConfiguredBy<TData> where TData : BuffData
{
    public new TData ConfigData => (TData)base.ConfigData;
}
