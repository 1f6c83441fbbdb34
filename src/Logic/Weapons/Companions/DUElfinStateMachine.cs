namespace GameLogic;

/// <summary>What a hero can order its companion to do.</summary>
public enum MasterCommandType
{
    None = 0,

    /// <summary>A shooter rages for a while.</summary>
    DUElfinCrazy = 1,

    /// <summary>A summoner calls something.</summary>
    DUElfinSummon = 2,
}

public abstract class DUElfinStateMachineData : StateMachineData;

public abstract class DUElfinStateMachine : StateMachine<DUElfinStateMachineData>
{
    public Actor AimTarget { get; protected set; }

    public new DUElfin Owner => base.Owner as DUElfin;

    /// <summary>Chooses the next state. While it follows, a companion thinks again and again.</summary>
    /// <param name="forceRestart">Of a state that has ended: it may be chosen again.</param>
    public abstract void Think(bool forceRestart);

    public abstract void ReceiveCommand(MasterCommandType command);
}

/// <summary>The same with a record of its own.</summary>
public abstract class DUElfinStateMachine<TData> : DUElfinStateMachine, IConfiguredBy<TData> where TData : DUElfinStateMachineData
{
    public new TData Data => (TData)base.Data;
}

public abstract class DUElfinStateData : StateData
{
    /// <summary>Seconds from its end until it may be entered again.</summary>
    public FP cdTime;
}

public abstract class DUElfinState : State
{
    public FP LastTimeExit { get; private set; }

    public new DUElfinStateData ConfigData => (DUElfinStateData)base.ConfigData;

    public new DUElfin Owner => (DUElfin)base.Owner;

    public new DUElfinStateMachine FSM => (DUElfinStateMachine)base.FSM;

    /// <summary>Never of the state that it is in, unless it has no cool-down.</summary>
    public bool IsCDFinish => LogicTimer.Now - (FSM.CurrentState == this ? LogicTimer.Now : LastTimeExit) >= ConfigData.cdTime;

    public override bool CanEnter(bool forceRestart) => base.CanEnter(forceRestart) && IsCDFinish;

    public override void OnExit()
    {
        LastTimeExit = LogicTimer.Now;
        base.OnExit();
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class DUElfinState<TData> : DUElfinState, IConfiguredBy<TData> where TData : DUElfinStateData
{
    public new TData ConfigData => (TData)base.ConfigData;
}
