/*
 * Builds a state machine from a config object by reflection and drives its states.
 * CreateStateMachine makes the machine and loads one State per filled StateData field, keyed by
 * the field's name; DoFSMStart, DoFSMUpdate and DoFSMDestroy then run it. ChangeStateTo only notes
 * the wanted state in aimState, and the next OnUpdate exits the old state and enters the new one.
 * A state that marks itself Stopped is exited at the following update, after which the machine
 * idles until another state is chosen. Machine extensions run after the machine's own step on
 * start and update, but before it on destroy.
 */
using System.Reflection;

namespace GameLogic;

public class StateMachineData
{
    /// <summary>
    /// Has to equal the name of a StateData field in the config class, case included, because
    /// states are keyed by field name. Without a match Start requests nothing.
    /// </summary>
    public string defaultStateName = "spawn";
    public StateMachineExtensionData[] extension;

    public StateMachine CreateEntity(DungeonUnit owner) => StateMachine.CreateStateMachine(owner, this);
}

public abstract class StateMachineExtensionData
{
    public StateMachineExtension CreateEntity(StateMachine owner)
    {
        var extension = DataFactory.Create<StateMachineExtension>(this);
        extension?.ReadConf(this, owner);
        return extension;
    }
}

public class StateMachineExtension
{
    public StateMachine Owner { get; private set; }

    public StateMachineExtensionData Data { get; private set; }

    public virtual void Start() { }

    public virtual void Destroy() { }

    public virtual void Update(FP deltaTime) { }

    public void ReadConf(StateMachineExtensionData conf, StateMachine owner)
    {
        Data = conf;
        Owner = owner;
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class StateMachineExtension<TData> : StateMachineExtension, IConfiguredBy<TData> where TData : StateMachineExtensionData
{
    /// <summary>
    /// A typed view of the base property: null passes through, and a record of another type throws
    /// at the cast.
    /// </summary>
    public new TData Data => (TData)base.Data;
}

/// <summary>The state a machine will enter at its next update.</summary>
public struct StateChangeData
{
    public State state;

    public void Reset() => state = null;
}

/// <summary>Runs one state at a time; a requested change waits for the next update, so states can ask for one anywhere.</summary>
public class StateMachine
{
    /// <summary>The state fields of each config class, own fields before inherited ones, in the order they are declared.</summary>
    private static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, FieldInfo[]> stateFields = [];

    protected readonly Dictionary<string, State> stateNameDic = [];
    protected readonly Dictionary<StateData, string> dataToNameDic = [];
    protected readonly List<State> states = [];
    /// <summary>
    /// Holds one request at most, so a later one before the next update replaces the earlier.
    /// </summary>
    private StateChangeData aimState;

    public bool IsPause { get; set; }

    public DungeonUnit Owner { get; protected set; }

    public object Data { get; protected set; }

    public State CurrentState { get; protected set; }

    public List<StateMachineExtension> Extension { get; protected set; }

    public bool IsLoadedData { get; protected set; }

    public State AimState => aimState.state;

    /// <summary>Every state in the order they were loaded.</summary>
    public IReadOnlyList<State> States => states;

    public static StateMachine CreateStateMachine(DungeonUnit owner, object config)
    {
        // Awake comes before LoadData so that the Extension list exists while states load. The
        // result is null when the factory makes no machine, and the machine still has to be
        // started by the caller.
        var machine = DataFactory.Create<StateMachine>(config);
        machine?.Awake();
        machine?.LoadData(owner, config);
        return machine;
    }

    public virtual void Awake() => Extension = [];

    public virtual void Start()
    {
        if (Data is StateMachineData data)
        {
            ChangeStateTo(data.defaultStateName, false, null);
            // An update of zero length enters the default state at once instead of a frame later.
            // Unless something is paused or stopped, that state also gets one OnUpdate with zero
            // time.
            OnUpdate(FP.Zero);
        }
    }

    public virtual void LateStart() { }

    public virtual void OnUpdate(FP deltaTime)
    {
        // Comes before the pause check, so a paused machine still enters a requested state but
        // does not update it. It also lets a request replace a stopped state without an idle
        // frame.
        ChangeToAimState();
        if (IsPause || CurrentState == null)
        {
            return;
        }

        if (CurrentState.Stopped)
        {
            ExitCurrentState();
            return;
        }

        if (CurrentState.IsPause)
        {
            return;
        }

        // Kept in a local because the state's own update may end it and set CurrentState to null;
        // the loop then still serves the extensions of the state that was updated.
        var state = CurrentState;
        state.OnUpdate(deltaTime);
        for (var i = 0; i < state.Extension.Count; i++)
        {
            state.Extension[i].OnUpdate(deltaTime);
        }
    }

    public virtual void OnDestroy()
    {
        // The running state gets its OnExit before any state gets OnDestroy.
        ExitCurrentState();
        foreach (var state in states)
        {
            state.OnDestroy();
        }
    }

    public virtual void LoadData(DungeonUnit owner, object fsmConf)
    {
        // A machine loads once, and a second call leaves its states and owner untouched. A null
        // config does not count as a load.
        if (fsmConf == null || IsLoadedData)
        {
            return;
        }

        foreach (var field in StateFields(fsmConf.GetType()))
        {
            if (field.GetValue(fsmConf) is StateData data)
            {
                AddState(owner, data, field.Name);
            }
        }

        // Set only after the loop, so during a state's OnLoad the machine's Owner and Data are
        // still null; the state's own Owner is already there.
        Owner = owner;
        Data = fsmConf;
        IsLoadedData = true;
    }

    protected void AddState(DungeonUnit owner, StateData data, string name)
    {
        var state = data.CreateEntity();
        if (state == null)
        {
            return;
        }

        state.Owner = owner;
        state.FSM = this;
        state.Name = name;
        // The same name can come twice when a config class hides an inherited field. The later
        // state takes the earlier one's slot, which keeps one entry per name, and the earlier
        // record still leads to that name.
        if (stateNameDic.TryGetValue(name, out var old))
        {
            states[states.IndexOf(old)] = state;
        }
        else
        {
            states.Add(state);
        }

        stateNameDic[name] = state;
        dataToNameDic[data] = name;
        state.OnLoad();
    }

    public void DoFSMStart()
    {
        Start();
        for (var i = 0; i < Extension.Count; i++)
        {
            Extension[i].Start();
        }
    }

    public void DoFSMLateStart() => LateStart();

    public void DoFSMUpdate(FP deltaTime)
    {
        OnUpdate(deltaTime);
        for (var i = 0; i < Extension.Count; i++)
        {
            Extension[i].Update(deltaTime);
        }
    }

    public void DoFSMDestroy()
    {
        // Extensions go first, while CurrentState has not yet been exited by OnDestroy.
        for (var i = 0; i < Extension.Count; i++)
        {
            Extension[i].Destroy();
        }

        OnDestroy();
    }

    public void ChangeStateTo(string name, bool forceRestart = false, Action<State> onAssignEnterArgs = null)
    {
        // Logs and goes on; when no state has been added, the lookup below finds nothing and the
        // call ends without effect.
        if (!IsLoadedData)
        {
            Log.Error("stateMahicne have not loaded!!!");
        }

        // Dropping the request leaves an earlier one pending: with A running, asking for B and
        // then for A without force still enters B.
        if (CurrentState != null && CurrentState.Name == name && !forceRestart)
        {
            return;
        }

        var state = GetStateByName(name);
        if (state == null)
        {
            return;
        }

        aimState.state = state;
        // Runs at the time of the request, before the old state exits and before this one's
        // OnEnter. Stopped, IsPause and ElapsedTime set here are lost, since the base OnEnter
        // resets them.
        onAssignEnterArgs?.Invoke(state);
    }

    public void ChangeStateTo(StateData stateData, bool forceRestart = false, Action<State> onAssignEnterArgs = null)
    {
        if (stateData != null && dataToNameDic.TryGetValue(stateData, out var name))
        {
            ChangeStateTo(name, forceRestart, onAssignEnterArgs);
        }
    }

    /// <summary>
    /// Only answers the question: ChangeStateTo does not consult CanEnter, so a caller that depends
    /// on the condition has to ask first. Unknown names give false.
    /// </summary>
    public bool CanEnterState(string stateName, bool forceRestart) => GetStateByName(stateName)?.CanEnter(forceRestart) ?? false;

    public bool CanEnterState(StateData stateData, bool forceRestart) => GetStateByData(stateData)?.CanEnter(forceRestart) ?? false;

    public State GetStateByName(string name) =>
        !string.IsNullOrEmpty(name) && stateNameDic.TryGetValue(name, out var state) ? state : null;

    public State GetStateByData(StateData data) =>
        data != null && dataToNameDic.TryGetValue(data, out var name) ? GetStateByName(name) : null;

    /// <summary>What begins now. It may be nothing: then whatever was asked for is forgotten.</summary>
    /// <param name="asked">None in most frames.</param>
    protected virtual State Next(State asked) => asked;

    public void ExitCurrentState()
    {
        var state = CurrentState;
        if (state == null)
        {
            return;
        }

        for (var i = 0; i < state.Extension.Count; i++)
        {
            state.Extension[i].OnExit();
        }

        // CurrentState is cleared last, so the exit hooks of the state and its extensions can
        // still read it.
        state.OnExit();
        CurrentState = null;
    }

    private bool ChangeToAimState()
    {
        // Asked at every update, even with no request, so an override can pick a state by itself.
        var next = Next(aimState.state);
        if (next == null)
        {
            aimState.Reset();
            return false;
        }

        ExitCurrentState();
        CurrentState = next;
        // Cleared before the enter hooks, so a change they ask for survives until the next update.
        // A request made while the old state exits is wiped here, as next was already chosen.
        aimState.Reset();
        // Extensions enter before the state, so their work still sees the ElapsedTime of its last
        // run, and a stop they make is undone by the base OnEnter.
        for (var i = 0; i < next.Extension.Count; i++)
        {
            next.Extension[i].OnEnter();
        }

        next.OnEnter();
        return true;
    }

    private static FieldInfo[] StateFields(Type type)
    {
        if (!stateFields.TryGetValue(type, out var fields))
        {
            var found = new List<FieldInfo>();
            for (var t = type; t != null && t != typeof(object); t = t.BaseType)
            {
                foreach (var field in t.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
                {
                    // Tests the declared type, not the value: a field declared as object is left
                    // out even if it holds a StateData.
                    if (typeof(StateData).IsAssignableFrom(field.FieldType))
                    {
                        found.Add(field);
                    }
                }
            }

            fields = [.. found];
            // Two threads that arrive together may both build the array; the contents are equal,
            // so it does not matter which one stays.
            stateFields[type] = fields;
        }

        return fields;
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class StateMachine<TData> : StateMachine, IConfiguredBy<TData> where TData : class
{
    public new TData Data => (TData)base.Data;
}
