namespace GameLogic;

public abstract partial class MonsterStateMachineData : ActorStateMachineData
{
    public FP sightRange = 5;
    public bool canReduceTP = true;
    [Ref(typeof(EffectDatabase))] public int invincibleFX;
    public bool immuneFreeze;
    public bool immunePoison;
    public int[] immuneBuffs;
    public MonsterSpawnStateData spawn;
    public MonsterIdleStateData idle;
}

/// <summary>Chooses what a monster does next.</summary>
public abstract partial class MonsterStateMachine : ActorStateMachine
{
    private readonly Dictionary<string, int> stateValues = [];

    public new Monster Owner => base.Owner as Monster;

    public new MonsterStateMachineData Data => base.Data as MonsterStateMachineData;

    public new MonsterState CurrentState => base.CurrentState as MonsterState;

    public virtual bool IsInAttackStrategy
    {
        get => false;
        set { }
    }

    public override void ChangeToDead() { }

    public override void ChangeToIdle() => ChangeStateTo("idle");

    /// <summary>Asked by a state when it ends.</summary>
    public void Think(bool forceRestart) => ThinkInternal(forceRestart);

    protected abstract void ThinkInternal(bool forceRestart);

    public int GetValue(string name) => stateValues.GetValueOrDefault(name);

    public void SetValue(string name, int value) => stateValues[name] = value;
}
