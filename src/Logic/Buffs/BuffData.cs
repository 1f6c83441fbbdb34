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

public abstract class BuffData : IDatabaseItem
{
    public virtual int DataId { get; set; }

    /// <summary>The simple buffs that an attach of this record applies.</summary>
    public abstract List<SimpleBuffData> GetSimpleBuff();

    public abstract bool ContainBuffID(int id);

    public virtual void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad) { }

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

    public TransmitDamageData SetDamageData { get; set; }

    public BuffExtraEnhance ExtraEnhance { get; set; }

    public BuffContainer Container { get; set; }

    /// <summary>The buff has ended and leaves at the container's next update.</summary>
    public bool ShouldBeDestroy { get; set; }

    public Actor Owner => Container.Owner;

    public void ReadConfig(BuffData config) => ConfigData = config;
}

/// <summary>What an attacker adds to the buffs that it attaches.</summary>
public struct BuffExtraEnhance
{
    public FP freezeTime;
    public FP poisonTime;
    public int poisonDamage;
    public FP poisonHPRatio;
    public FP extraPoisonDamageRatio;
    public bool ignoreFreezeCard;
    public bool notExecuteCallback;
    public int bombExplodeDmg;
    public FP bombExplodeDmgRatio;
    public int bombExplodeLevel;
    public FP durationDelay;
    public FP attrBuffDmg;
    public FP attrBuffDmgRatio;
    public FP moreReceiveDamageExtraRatio;
    public FP durationDownRatio;
    public FP receiveExtraDmgBySurroundRatio;
}
