namespace GameLogic;

/// <summary>A debuff that acts again and again. Its ticks keep their rhythm however it stacks.</summary>
public abstract class TickingDebuff : SimpleBuff
{
    private TimerTask task;

    public override void OnRemove()
    {
        task?.Stop();
        task = null;
        base.OnRemove();
    }

    /// <summary>An interval of 0 gives no ticks.</summary>
    protected void StartTicks(FP delay, FP interval)
    {
        task?.Stop();
        task = LogicTimer.Get().Start(delay.AsFloat(), interval.AsFloat(), _ => Tick());
    }

    /// <summary>Whoever is taken away alive takes it along.</summary>
    private void Tick()
    {
        if (Owner.MarkDestroy)
        {
            task?.Stop();
        }
        else
        {
            OnTime();
        }
    }

    protected virtual FP DamageRatio => FP.One;

    protected abstract void OnTime();

    /// <summary>Hurts the owner in the name of whoever attached the debuff.</summary>
    protected void HurtOwner(int value, FP hpRatio, DamageElementType element, bool isTrueDamage, bool isDebuff = true)
    {
        var source = SetDamageData.sourceOwner;
        var info = AttackInfo.Default(SetDamageData);
        info.damage = new Damage(source, source) { value = value, hpRatio = hpRatio * Owner.LifeShareFelt, elementType = element };
        info.damage.DamageRatio = DamageRatio;
        info.isDebuff = isDebuff;
        info.debuffID = ConfigData.DataId;
        info.entityAttack = false;
        info.isTrueDamage = isTrueDamage;
        Owner.ReceiveDamage(info);
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class TickingDebuff<TData> : TickingDebuff, IConfiguredBy<TData> where TData : SimpleBuffData
{
    public new TData ConfigData => (TData)base.ConfigData;
}
