namespace GameLogic;

public class MonsterStrategyEx : StrategyBand<MonsterStrategyExItem>;

public class MonsterStrategyExFSMData : MonsterStateMachineData
{
    public MonsterDeadStateData dead;
    public MonsterHurtStateData hurt;
    public MonsterStrategyExSkill[] skills = [];
    public MonsterStrategyEx[] strategy = [];
}

/// <summary>The machine of stronger monsters: combos with cool-downs of their own. A leader can command one.</summary>
public class MonsterStrategyExFSM : SkillStrategyFSM<MonsterStrategyExItem>, IConfiguredBy<MonsterStrategyExFSMData>
{
    public new MonsterStrategyExFSMData Data => base.Data as MonsterStrategyExFSMData;

    public override void LoadData(DungeonUnit owner, object fsmConf)
    {
        if (!IsLoadedData)
        {
            LoadSkills(owner, (fsmConf as MonsterStrategyExFSMData)?.skills);
        }

        base.LoadData(owner, fsmConf);
    }

    public override void DoHurt(AttackInfo info)
    {
        ChangeStateTo(Data.hurt);
        ComboIndex = -1;
    }

    public override void ChangeToDead()
    {
        base.ChangeToDead();
        ChangeStateTo(Data.dead);
        ComboIndex = -1;
    }

    /// <summary>Plays these skills one after the other, if the first one can be entered now.</summary>
    public void ThinkCombos(string[] names, bool forceRestart)
    {
        if (names.Length == 0 || !CanEnterState(names[0], forceRestart))
        {
            return;
        }

        ChangeStateTo(names[0], forceRestart);
        ComboIndex = 0;
        CurrentItem = new MonsterStrategyExItem
        {
            weight = 1,
            combos = Array.ConvertAll(names, static name => new MonsterStrategyComboItem { skillName = name }),
        };
    }

    protected override void ThinkInternal(bool forceRestart) => ThinkStrategy(Data.strategy, forceRestart);
}

/// <summary>The same with a record of its own.</summary>
public abstract class MonsterStrategyExFSM<TData> : MonsterStrategyExFSM, IConfiguredBy<TData> where TData : MonsterStrategyExFSMData
{
    public new TData Data => (TData)base.Data;
}
