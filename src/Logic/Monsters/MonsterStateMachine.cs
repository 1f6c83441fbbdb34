namespace GameLogic;

public abstract class MonsterStateMachineData : ActorStateMachineData
{
    /// <summary>Distance in which the monster notices players.</summary>
    public FP sightRange = 5;

    /// <summary>It forgets those who keep away.</summary>
    public bool canReduceTP = true;

    /// <summary>Shown on its body while nothing can hurt it.</summary>
    [Ref(typeof(EffectDatabase))] public int invincibleFX;

    public bool immuneFreeze;
    public bool immunePoison;
    [Ref(typeof(BuffDatabase))] public int[] immuneBuffs;
    public MonsterSpawnStateData spawn;
    public MonsterIdleStateData idle;
}

/// <summary>Chooses what a monster does next, whenever a state is done.</summary>
public abstract class MonsterStateMachine : ActorStateMachine<MonsterStateMachineData>
{
    private const string immunityKey = "monster_state_machine";

    private readonly Dictionary<string, int> stateValues = [];

    /// <summary>What it must do and has not begun yet.</summary>
    private State due;

    public new Monster Owner => base.Owner as Monster;

    public new MonsterState CurrentState => base.CurrentState as MonsterState;

    /// <summary>An attack is under way, so the bar that leads to the next one stands still.</summary>
    public virtual bool IsInAttackStrategy
    {
        get => false;
        set { }
    }

    public override void Start()
    {
        base.Start();
        var owner = Owner;
        if (Data.immuneFreeze)
        {
            owner.immuneFreeze.SetValue(immunityKey, true);
        }

        if (Data.immunePoison)
        {
            owner.immunePoison.SetValue(immunityKey, true);
        }

        owner.immuneBuffs.AddRange(Data.immuneBuffs ?? []);
        ResetCD();
    }

    public override void ChangeToDead() { }

    public override void ChangeToIdle() => ChangeStateTo(Data.idle);

    /// <summary>The state that follows in the combo, for a wind-up that shows where it will strike.</summary>
    public virtual MonsterState TryGetNextCombo() => null;

    /// <summary>
    /// What was done to the monster makes it do this, whatever it does or wishes: at once, or when the frost or the stopped
    /// time ends that holds it.
    /// </summary>
    public void MustDo(string stateName)
    {
        // Whoever is dying goes on with that.
        if (Owner.IsAlive)
        {
            due = GetStateByName(stateName) ?? due;
        }
    }

    public void MustDo(MonsterStateData state) => MustDo(GetStateByData(state)?.Name);

    /// <summary>Asked by a state when it ends.</summary>
    /// <param name="forceRestart">The current state may be chosen again.</param>
    public void Think(bool forceRestart)
    {
        if (due != null)
        {
            return;
        }

        if (CurrentState is { StopNextThink: true } state)
        {
            state.StopNextThink = false;
            return;
        }

        ThinkInternal(forceRestart);
    }

    protected abstract void ThinkInternal(bool forceRestart);

    /// <summary>Held still, by frost or stopped time, it begins nothing; but it can die.</summary>
    protected override State Next(State asked)
    {
        var next = IsDeath(asked) ? asked : due ?? asked;
        if (IsPause && !IsDeath(next))
        {
            return null;
        }

        due = null;
        return next;
    }

    private static bool IsDeath(State state) => state is MonsterState { LiveStateType: not ActorLiveState.Alive };

    protected void ResetCD()
    {
        foreach (var state in states)
        {
            if (state is MonsterState own)
            {
                own.SetNextCD(own.ConfigData.firstCD);
            }
        }
    }

    /// <summary>A number that conditions and extensions share; 0 until it is set.</summary>
    public int GetValue(string name) => string.IsNullOrEmpty(name) ? 0 : stateValues.GetValueOrDefault(name);

    public void SetValue(string name, int value)
    {
        if (!string.IsNullOrEmpty(name))
        {
            stateValues[name] = value;
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class MonsterStateMachine<TData> : MonsterStateMachine, IConfiguredBy<TData> where TData : MonsterStateMachineData
{
    public new TData Data => (TData)base.Data;
}
