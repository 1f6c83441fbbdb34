namespace GameLogic;

public abstract partial class MonsterStateData : ActorStateData
{
    public StateConditionData[] condtion = [];
    public ActorShowTipData showTip;
    public FP firstCD;
    public FP cdTime;
    public bool endure;
    public bool invincible;
    public bool hideHPBar;

    public virtual void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad)
    {
        foreach (var item in extension ?? [])
        {
            item.GetPreLoadAssetsOriginPath(preLoad);
        }
    }
}

/// <summary>One behaviour of a monster.</summary>
public partial class MonsterState : ActorState
{
    /// <summary>The machine skips its next thought.</summary>
    public bool StopNextThink { get; set; }

    public FP LastTimeExit { get; set; }

    public LSVector2 ForceAimDirection { get; set; }

    public bool UseForceAimDirection { get; set; }

    public new MonsterStateData ConfigData => (MonsterStateData)base.ConfigData;

    public new Monster Owner => base.Owner as Monster;

    public new MonsterStateMachine FSM => base.FSM as MonsterStateMachine;

    public virtual bool CanInterruptByCommand() => false;

    /// <summary>Where its attack will go; none for states that need no warning.</summary>
    public virtual WarningLineData? GetWarningLineInfos() => null;
}

/// <summary>A state that attacks.</summary>
public partial class MonsterAttackState : MonsterState;

public enum WarningLineType
{
    Line = 0,
    Area = 1,
}

/// <summary>The line that warns of an attack.</summary>
public struct WarningLineData
{
    public LSVector2 start;
    public LSVector2 direction;
    public int knock;
    public FP width;
    public FP destroyDelay;
    public FireMode fireMode;
    public WarningLineType type;
}
