using CustomEvents;

namespace GameLogic;

public abstract class MonsterStateData : ActorStateData
{
    /// <summary>All of them must hold.</summary>
    public StateConditionData[] condtion = [];

    public ActorShowTipData showTip;

    /// <summary>Seconds from the monster's appearance to the first time.</summary>
    public FP firstCD;

    /// <summary>Seconds from the end of one time to the next.</summary>
    public FP cdTime;

    /// <summary>Nothing makes the monster flinch meanwhile.</summary>
    public bool endure;

    public bool invincible;
    public bool hideHPBar;
}

/// <summary>One behaviour of a monster. When it is done it asks the machine to think; it never names its successor.</summary>
public partial class MonsterState : ActorState
{
    private const string endureKey = "state_endure";
    protected const string stateInvincibleKey = "state_invincible";

    /// <summary>The machine skips its next thought.</summary>
    public bool StopNextThink { get; set; }

    public FP LastTimeExit { get; set; }

    public int TimesEntered { get; private set; }

    /// <summary>Direction of the attack, given by the state before.</summary>
    public LSVector2 ForceAimDirection { get; set; }

    public bool UseForceAimDirection { get; set; }

    public new MonsterStateData ConfigData => (MonsterStateData)base.ConfigData;

    public new Monster Owner => base.Owner as Monster;

    public new MonsterStateMachine FSM => base.FSM as MonsterStateMachine;

    public override void OnEnter()
    {
        base.OnEnter();
        TimesEntered++;
        var (owner, config) = (Owner, ConfigData);
        if (config.endure)
        {
            owner.endure.SetValue(endureKey, true);
        }

        if (config.invincible)
        {
            owner.invincible.SetValue(stateInvincibleKey, true);
        }

        if (config.hideHPBar)
        {
            owner.InvokeEvent(default(MonsterHideHPBar));
        }

        if (config.showTip.type != ActorShowTipType.None)
        {
            owner.InvokeEvent(new ShowActorTip { show = true, data = config.showTip });
        }
    }

    public override void OnExit()
    {
        var owner = Owner;
        if (ConfigData.showTip.type != ActorShowTipType.None)
        {
            owner.InvokeEvent(default(ShowActorTip));
        }

        owner.endure.SetValue(endureKey, false);
        owner.invincible.SetValue(stateInvincibleKey, false);
        LastTimeExit = LogicTimer.Now;
        StopNextThink = false;
        base.OnExit();
    }

    public override bool CanEnter(bool forceRestart)
    {
        if (!base.CanEnter(forceRestart))
        {
            return false;
        }

        foreach (var condition in ConfigData.condtion ?? [])
        {
            if (!condition.CanEnter(Owner, this))
            {
                return false;
            }
        }

        return IsCDFinish(forceRestart);
    }

    /// <summary>The state may be entered again this many seconds from now, whatever its own cool-down.</summary>
    public void SetNextCD(FP cd) => LastTimeExit = LogicTimer.Now + (cd - ConfigData.cdTime);

    /// <summary>A player's or leader's command may end it.</summary>
    public virtual bool CanInterruptByCommand() => false;

    /// <summary>Where its attack will go; none for states that need no warning.</summary>
    public virtual WarningLineData? GetWarningLineInfos() => null;

    private bool IsCDFinish(bool forceRestart)
    {
        var isRunning = FSM.CurrentState == this;
        if (isRunning && !forceRestart)
        {
            return true;
        }

        var since = isRunning ? FP.Zero : LogicTimer.Now - LastTimeExit;
        return since >= ConfigData.cdTime;
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class MonsterState<TData> : MonsterState, IConfiguredBy<TData> where TData : MonsterStateData
{
    public new TData ConfigData => (TData)base.ConfigData;
}

public class MonsterAttackState : MonsterState
{
    public override void OnEnter()
    {
        base.OnEnter();
        Owner.IsInAttackState = true;
    }

    public override void OnExit()
    {
        base.OnExit();
        Owner.IsInAttackState = false;
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class MonsterAttackState<TData> : MonsterAttackState, IConfiguredBy<TData> where TData : MonsterStateData
{
    public new TData ConfigData => (TData)base.ConfigData;
}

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

    /// <summary>Units that the attacker comes along it in a frame.</summary>
    public FP pace;

    public FP width;
    public FP destroyDelay;
    public FireMode fireMode;
    public WarningLineType type;
}
