namespace GameLogic;

public abstract class NearAndFarFSMData : MonsterStateMachineData
{
    public MonsterDeadStateData dead;

    /// <summary>Up to this distance the ruler fights at close quarters.</summary>
    public FP meleeRange = 2.5f;
}

/// <summary>The base of rulers who have combos for close quarters and others for afar. Nothing makes them flinch.</summary>
public abstract class NearAndFarFSM<TData> : MonsterComboStateMachine<TData> where TData : NearAndFarFSMData
{
    protected const string melee = "melee";
    protected const string range = "range";

    public override void DoHurt(AttackInfo info) { }

    public override void ChangeToDead()
    {
        base.ChangeToDead();
        ChangeStateTo(Data.dead);
    }

    protected override void ThinkInternal(bool forceRestart)
    {
        if (!ContinueThinkAndChange(forceRestart) && !ThinkByDistance(melee, range, Data.meleeRange, forceRestart))
        {
            ChangeStateTo(Data.idle);
        }
    }
}
