namespace GameLogic;

/// <summary>The base of machines made for one kind of monster: whenever it thinks, the first thing that it can do is done.</summary>
public abstract class SingleMonsterStateMachine : MonsterStateMachine
{
    /// <summary>Most of them never flinch.</summary>
    public override void DoHurt(AttackInfo info) { }

    protected abstract MonsterStateData Choose(bool forceRestart);

    protected override void ThinkInternal(bool forceRestart) => ChangeStateTo(Choose(forceRestart), forceRestart);

    protected DungeonUnit FindTarget()
    {
        Owner.FindAimTarget();
        return Owner.AimTarget;
    }

    /// <summary>Null when none of them can be entered.</summary>
    protected MonsterStateData FirstReady(bool forceRestart, params ReadOnlySpan<MonsterStateData> wishes)
    {
        foreach (var wish in wishes)
        {
            if (CanEnterState(wish, forceRestart))
            {
                return wish;
            }
        }

        return null;
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class SingleMonsterStateMachine<TData> : SingleMonsterStateMachine, IConfiguredBy<TData> where TData : MonsterStateMachineData
{
    public new TData Data => (TData)base.Data;
}
