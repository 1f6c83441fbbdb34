namespace GameLogic;

/// <summary>Config of one state; a machine's config names its states by its fields.</summary>
public abstract class StateData
{
    public StateExtensionData[] extension;

    public State CreateEntity()
    {
        var state = DataFactory.Create<State>(this);
        state?.ReadConf(this);
        return state;
    }
}

/// <summary>One behaviour of a state machine. A state is made once with its machine and entered any number of times.</summary>
public class State
{
    public bool Stopped;
    public bool IsPause;
    public List<StateExtension> Extension = [];
    public string Name;

    public StateData ConfigData { get; set; }

    public DungeonUnit Owner { get; set; }

    public StateMachine FSM { get; set; }

    public FP ElapsedTime { get; set; }

    public virtual void OnEnter()
    {
        Stopped = false;
        IsPause = false;
        ElapsedTime = FP.Zero;
    }

    public virtual void OnExit() => Stopped = true;

    public virtual void OnDestroy() { }

    public virtual void OnUpdate(FP deltaTime) => ElapsedTime += deltaTime;

    public virtual void ReadConf(StateData conf)
    {
        ConfigData = conf;
        Extension = [];
        foreach (var data in conf.extension ?? [])
        {
            var item = data.CreateEntity(this);
            if (item != null)
            {
                Extension.Add(item);
            }
        }
    }

    public virtual void OnLoad() { }

    public virtual void OnPause() { }

    public virtual bool CanEnter(bool forceRestart) => true;

    public void Stop(bool success) => Stopped = true;

    public void Pause()
    {
        IsPause = true;
        OnPause();
    }

    public void Resume() => IsPause = false;
}

public abstract class StateExtensionData
{
    public StateExtension CreateEntity(State owner)
    {
        var extension = DataFactory.Create<StateExtension>(this);
        extension?.ReadConf(this, owner);
        return extension;
    }
}

/// <summary>Something that happens whenever its state is entered.</summary>
public abstract class StateExtension
{
    public State Owner { get; private set; }

    public StateExtensionData Data { get; private set; }

    protected virtual void OnEnterInternal() { }

    protected virtual void OnExitInternal() { }

    protected abstract void DoWork();

    public void ReadConf(StateExtensionData conf, State owner)
    {
        Data = conf;
        Owner = owner;
    }

    public void OnEnter()
    {
        OnEnterInternal();
        DoWork();
    }

    public void OnExit() => OnExitInternal();

    public void OnUpdate(FP deltaTime) { }
}

/// <summary>The same with a record of its own.</summary>
public abstract class StateExtension<TData> : StateExtension, IConfiguredBy<TData> where TData : StateExtensionData
{
    public new TData Data => (TData)base.Data;
}

/// <summary>A condition that must hold before a monster state may be entered.</summary>
public abstract class StateConditionData
{
    public abstract bool CanEnter(Monster owner, State currentState);
}
