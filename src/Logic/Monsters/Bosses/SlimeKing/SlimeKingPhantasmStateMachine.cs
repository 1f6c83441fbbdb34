namespace GameLogic;

public class SlimeKingPhantasmStateMachineData : MonsterStateMachineData
{
    public MonsterDeadStateData dead;
    [Ref(typeof(ProjectileDatabase))] public int plasma;
    public FP plasmaDistance = 2;
    public BossSlimeKingPhantasmRollAttackStateData phantasmCharge;
}

/// <summary>A piece of the slime king that only rolls.</summary>
public class SlimeKingPhantasmStateMachine : SlimeTrailStateMachine<SlimeKingPhantasmStateMachineData>
{
    /// <summary>Set by the king when it splits off.</summary>
    public LSVector2 rollDir;

    public override void ChangeToDead() => ChangeStateTo(Data.dead);

    protected override PlasmaTrail CreateTrail() => new(Owner, Data.plasma, Data.plasmaDistance);

    protected override MonsterStateData Choose(bool forceRestart) => Data.phantasmCharge;
}
