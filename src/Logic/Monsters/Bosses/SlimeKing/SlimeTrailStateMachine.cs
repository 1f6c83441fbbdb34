namespace GameLogic;

/// <summary>Leaves slime wherever it goes, from the moment it has appeared to its death.</summary>
public abstract class SlimeTrailStateMachine : SingleMonsterStateMachine
{
    private PlasmaTrail trail;

    protected abstract PlasmaTrail CreateTrail();

    public override void Start()
    {
        base.Start();
        trail = CreateTrail();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (Owner.IsAlive && CurrentState is not MonsterSpawnState)
        {
            trail?.Update();
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class SlimeTrailStateMachine<TData> : SlimeTrailStateMachine, IConfiguredBy<TData> where TData : MonsterStateMachineData
{
    public new TData Data => (TData)base.Data;
}
