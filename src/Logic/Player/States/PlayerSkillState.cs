using CustomEvents;

namespace GameLogic;

/// <summary>Config of a hero's own skill.</summary>
public abstract class PlayerSkillStateData : PlayerStateData
{
    /// <summary>Stem of the text that describes it.</summary>
    public string identifyName;

    /// <summary>Seconds from the end of one use to the next.</summary>
    public FP cd = 1;

    /// <summary>Share of it that nothing shortens.</summary>
    public FP leastCDRatio;

    public string[] LocalizationKeys => [$"{identifyName}.Desc"];

    public string LocalizationCategory => "PlayerSkill";

    public string LocalizedDescription => Localization.Get($"{LocalizationCategory}/{LocalizationKeys[0]}");
}

/// <summary>A hero's own skill. Its cool-down runs whatever the hero does, from the moment the skill ends.</summary>
public abstract class PlayerSkillState : PlayerState<PlayerSkillStateData>
{
    /// <summary>Set by whoever asks for the skill.</summary>
    public LSVector2 AimDirection { get; set; }

    public FP LeftCDTime { get; set; }

    public virtual bool IsCDFinish => LeftCDTime <= FP.Zero;

    public virtual int MaxUseCount => 1;

    public virtual int AvailableUseCount => IsCDFinish ? 1 : 0;

    public FP FinalCD
    {
        get
        {
            var ratio = LSMath.Clamp(FP.One + Owner.Attr.ExtraPlayerSkillCDRatio, FP.Zero, FP.MaxValue);
            return LSMath.Clamp((ConfigData.cd + Owner.Attr.ExtraPlayerSkillCD) * ratio, ConfigData.cd * ConfigData.leastCDRatio, FP.MaxValue);
        }
    }

    public override bool CanEnter(bool forceRestart) => IsCDFinish && base.CanEnter(forceRestart);

    public override void OnLoad()
    {
        base.OnLoad();
        Owner.onUpdate += OwnerUpdate;
    }

    public override void OnDestroy()
    {
        Owner.onUpdate -= OwnerUpdate;
        base.OnDestroy();
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.OnPlayerSkillBegin();
    }

    public override void OnExit()
    {
        Owner.OnPlayerSkillEnd();
        OnExitBefore();
        base.OnExit();
    }

    public virtual void ResetCD()
    {
        if (LeftCDTime > FP.Zero)
        {
            LeftCDTime = FP.Zero;
            Owner.InvokeEvent(default(PlayerSkillCDEnd));
        }
    }

    protected virtual void OnExitBefore() => LeftCDTime = FinalCD;

    private void OwnerUpdate(FP deltaTime)
    {
        if (LeftCDTime > FP.Zero)
        {
            LeftCDTime -= deltaTime;
            if (LeftCDTime <= FP.Zero)
            {
                Owner.InvokeEvent(default(PlayerSkillCDEnd));
            }
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class PlayerSkillState<TData> : PlayerSkillState, IConfiguredBy<TData> where TData : PlayerSkillStateData
{
    public new TData ConfigData => (TData)base.ConfigData;
}
