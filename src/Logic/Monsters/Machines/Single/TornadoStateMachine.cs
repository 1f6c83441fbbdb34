/*
 * A timer begun at the start ends its life, while thinking asks for the same state whatever is
 * near.
 */
namespace GameLogic;

public class TornadoStateMachineData : MonsterStateMachineData
{
    /// <summary>Seconds that it lives.</summary>
    [SetIt("it is gone at once")] public FP durationMin;

    public FP durationMax;
    public MonsterWanderStateData wander;
    public MonsterDeadStateData dead;
}

/// <summary>Wanders until its time is over.</summary>
public class TornadoStateMachine : SingleMonsterStateMachine<TornadoStateMachineData>
{
    public override void Start()
    {
        base.Start();
        // The lifetime is drawn once per start; with bounds of 4 and 6 the timer calls
        // ChangeToDead somewhere within them.
        LogicTimer.Get().Start(LSRandom.Range(Data.durationMin, Data.durationMax).AsFloat(), _ => ChangeToDead());
    }

    public override void ChangeToDead() => ChangeStateTo(Data.dead);

    protected override MonsterStateData Choose(bool forceRestart) => Data.wander;
}
