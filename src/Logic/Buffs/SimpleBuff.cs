namespace GameLogic;

/// <summary>One buff that an actor holds: it counts down, stacks and ends.</summary>
/// <remarks>
/// A new kind is a config record and a class like this. It takes hold in OnStart, follows its stacks in OnStack and lets
/// go in OnRemove; each calls the base. What it must remember over a checkpoint it adds in Save and takes back in RestoreAfterStart.
/// </remarks>
public class SimpleBuff : Buff<SimpleBuffData>, ISaveable<BuffSaveData>
{
    private static readonly FP leastDuration = 0.01f;

    public event Action onRemove;

    [Kept] private FP durationDelay;

    /// <summary>Tells what it does to its owner from what others do: its effects on the body, and the flags that it raises.</summary>
    protected string hashCodeID { get; private set; }

    public int StackNum { get; protected set; }

    /// <summary>Follows the owner's attributes; 0 or less: it never runs out.</summary>
    public virtual FP Duration
    {
        get
        {
            var whole = ConfigData.duration + durationDelay + ExtraEnhance.durationDelay;
            return whole * DurationFactor * (FP.One - ExtraEnhance.durationDownRatio);
        }
    }

    public bool IsLastForever => Duration <= FP.Zero;

    /// <summary>Nothing of it is used up, and it takes no more stacks.</summary>
    public virtual bool IsWhole => IsLastForever && (ConfigData.stackType != BuffStackType.Stack || StackNum == MaxStackNum);

    /// <summary>Seconds, unless it lasts forever.</summary>
    public FP TimeLeft { get; private set; }

    public FP LeftTimeRatio => TimeLeft / Duration;

    public virtual int MaxStackNum => ConfigData.maxStackNum;

    private FP DurationFactor
    {
        get
        {
            if (ConfigData.type == BuffType.Debuff)
            {
                return LSMath.Max(FP.One - Owner.Attr.DebuffDurationResistRatio, leastDuration);
            }

            return Owner is Player player ? FP.One + player.Attr.buffTimeUpRatio : FP.One;
        }
    }

    public virtual void OnEnterScene(Scene oldScene, Scene newScene) { }

    public virtual void OnStart()
    {
        hashCodeID = Actor.NewEffectKey();
        ResetTime();
        StackNum = 1;
        ShowBodyFX();
    }

    public void OnUpdate(FP deltaTime)
    {
        if (IsLastForever)
        {
            return;
        }

        var warned = TimeLeft <= ConfigData.removeTipTime;
        TimeLeft -= deltaTime;
        if (!warned && TimeLeft <= ConfigData.removeTipTime)
        {
            ShowRemoveTipFX();
        }

        if (TimeLeft <= FP.Zero)
        {
            RemoveSelf();
        }
    }

    public void Stack() => Stack(StackNum + 1, false);

    /// <summary>Sets the number of stacks, if the buff may have so many. The time starts anew in any case.</summary>
    public void Stack(int targetNum, bool sendChangeEvent)
    {
        ResetTime();
        if (targetNum < 0 || (MaxStackNum > 0 && targetNum > MaxStackNum) || targetNum == StackNum)
        {
            return;
        }

        var changed = targetNum - StackNum;
        StackNum = targetNum;
        OnStack(changed);
        if (sendChangeEvent)
        {
            Container.SendBuffChangeEvent();
        }
    }

    public void ResetTime() => TimeLeft = Duration;

    /// <summary>Counts from the next start of its time.</summary>
    public void SetDurationDelay(FP delay) => durationDelay = delay;

    public void RemoveSelf() => ShouldBeDestroy = true;

    /// <summary>The container drops it right after.</summary>
    public virtual void OnRemove()
    {
        RemoveBodyFX();
        onRemove?.Invoke();
    }

    /// <summary>The same buff was attached again.</summary>
    public virtual void OnRefreshPrevious() => ShowBodyFX();

    public virtual BuffSaveData Save() => new()
    {
        id = ConfigData.DataId,
        leftTimeRatio = LeftTimeRatio,
        stackNum = StackNum,
        extraEnhance = ExtraEnhance,
        data = Kept.Save(this),
    };

    public virtual void RestoreAfterStart(BuffSaveData record)
    {
        Kept.Restore(this, record.data, false);
        if (record.stackNum > 1)
        {
            Stack(record.stackNum, true);
        }

        TimeLeft = record.leftTimeRatio * Duration;
    }

    protected virtual void OnStack(int changedNum)
    {
        if (changedNum > 0)
        {
            ShowBodyFX();
        }

        if (StackNum < 1)
        {
            RemoveSelf();
        }

        if (ConfigData.maxStackNumToSwitch >= 1 && StackNum >= ConfigData.maxStackNumToSwitch)
        {
            RemoveSelf();
            Owner.AttachBuff(ConfigData.switchBuff, ExtraEnhance, SetDamageData);
        }
    }

    protected virtual void ShowBodyFX()
    {
        ShowFX(ConfigData.bodyEffect, true, true);
        ShowFX(ConfigData.footEffect, true, false);
    }

    protected virtual void RemoveBodyFX()
    {
        ShowFX(ConfigData.bodyEffect, false, true);
        ShowFX(ConfigData.footEffect, false, false);
        ShowFX(ConfigData.removeBodyEffect, true, true);
        ShowFX(ConfigData.removeFootEffect, true, false);
        ShowFX(ConfigData.removeTipBodyEffect, false, true);
        ShowFX(ConfigData.removeTipFootEffect, false, false);
    }

    private void ShowRemoveTipFX()
    {
        ShowFX(ConfigData.removeTipBodyEffect, true, true);
        ShowFX(ConfigData.removeTipFootEffect, true, false);
    }

    protected void ShowFX(int effect, bool show, bool onBody)
    {
        if (effect != 0)
        {
            Owner.ShowFXOnBody(effect, show, onBody ? Owner.Data.bodyPositionOffset : LSVector2.zero, hashCodeID, true);
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class SimpleBuff<TData> : SimpleBuff, IConfiguredBy<TData> where TData : SimpleBuffData
{
    public new TData ConfigData => (TData)base.ConfigData;
}
