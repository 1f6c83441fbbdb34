namespace GameLogic;

/// <summary>A state that combos call by its name.</summary>
public class MonsterStrategyExSkill
{
    public string name;
    public MonsterStateData state;
}

/// <summary>One step of a combo.</summary>
public class MonsterStrategyComboItem
{
    public StateConditionData[] condition = [];
    public string skillName;
}

/// <summary>A combo that a monster may play in a band.</summary>
public class MonsterStrategyExItem : StrategyItem
{
    /// <summary>Later steps are asked too whether they can be entered, not only the first one.</summary>
    public bool judgeEveryCombo;

    /// <summary>Seconds from the time the monster moved on to something else; 0 for none. Otherwise it never follows itself.</summary>
    public FP cdTime;

    public StateConditionData[] condition = [];
    public MonsterStrategyComboItem[] combos = [];

    public bool IsEmpty => weight < 1 || combos is not { Length: > 0 };
}

/// <summary>Draws combos of named skills by distance and weight, and plays them step by step: each step follows when the one before is done.</summary>
public abstract class SkillStrategyFSM<TItem> : MonsterStateMachine where TItem : MonsterStrategyExItem
{
    private const string endureKey = "strategy_fsm";

    /// <summary>Combos that never ran are ready.</summary>
    private static readonly FP longAgo = -999;

    private readonly StrategyDraw<TItem> draw = new();
    private readonly Dictionary<TItem, FP> strategyItemExitTime = [];

    /// <summary>The combo that runs, or ran last.</summary>
    protected TItem CurrentItem { get; set; }

    /// <summary>The step that runs; -1 while no combo does.</summary>
    protected int ComboIndex { get; set; } = -1;

    public override void Start()
    {
        base.Start();
        if (!Owner.HaveHurtState)
        {
            Owner.endure.SetValue(endureKey, true);
        }
    }

    public override MonsterState TryGetNextCombo() =>
        ComboIndex >= 0 && Owner.AimTarget != null && ComboIndex + 1 < CurrentItem.combos.Length
            ? GetStateByName(CurrentItem.combos[ComboIndex + 1].skillName) as MonsterState
            : null;

    public override void ChangeToIdle()
    {
        base.ChangeToIdle();
        ComboIndex = -1;
    }

    protected void LoadSkills(DungeonUnit owner, MonsterStrategyExSkill[] skills)
    {
        foreach (var skill in skills ?? [])
        {
            if (!string.IsNullOrEmpty(skill.name) && skill.state != null)
            {
                AddState(owner, skill.state, skill.name);
            }
        }
    }

    /// <summary>Whether the combo may go on now.</summary>
    protected virtual bool CanContinue => true;

    /// <summary>Whether the combo may be drawn now, apart from its own conditions.</summary>
    protected virtual bool CanChoose(TItem item) => true;

    protected virtual void OnChosen(TItem item) { }

    protected virtual void OnComboEnd() { }

    /// <summary>It has a cool-down of its own. All others with one count as the same combo: none follows another.</summary>
    protected virtual bool IsCounted(TItem item) => true;

    protected void ThinkStrategy(StrategyBand<TItem>[] bands, bool forceRestart)
    {
        if (ComboIndex >= 0 && Owner.AimTarget != null)
        {
            ComboIndex++;
            if (ComboIndex >= CurrentItem.combos.Length)
            {
                OnComboEnd();
            }
            else if (TryStep(CurrentItem, CurrentItem.combos[ComboIndex], forceRestart))
            {
                return;
            }
        }

        ComboIndex = -1;
        Choose(bands, forceRestart);
    }

    /// <summary>Begins something new, whatever runs.</summary>
    protected virtual void Choose(StrategyBand<TItem>[] bands, bool forceRestart)
    {
        Owner.FindAimTarget();
        if (Owner.AimTarget is { } target)
        {
            var distance = LSVector2.Distance(Owner.BodyPosition, target.BodyPosition);
            foreach (var band in bands ?? [])
            {
                if (band.Contains(distance) && TryBand(band, forceRestart))
                {
                    return;
                }
            }
        }

        ChangeToIdle();
    }

    private bool TryStep(TItem item, MonsterStrategyComboItem step, bool forceRestart)
    {
        if (!CheckConditions(step.condition, step.skillName) || (item.judgeEveryCombo && !CanEnterState(step.skillName, forceRestart)) || !CanContinue)
        {
            return false;
        }

        ChangeStateTo(step.skillName, forceRestart);
        return true;
    }

    private bool TryBand(StrategyBand<TItem> band, bool forceRestart)
    {
        draw.Clear();
        foreach (var item in band.items ?? [])
        {
            if (!item.IsEmpty && CanChoose(item))
            {
                draw.Add(item);
            }
        }

        if (draw.IsEmpty)
        {
            return false;
        }

        while (!draw.IsEmpty)
        {
            var item = draw.Draw();
            if (CanStart(item, forceRestart))
            {
                ChangeStateTo(item.combos[0].skillName, forceRestart);
                OnChosen(item);
                ComboIndex = 0;
                LeaveCurrentItem();
                CurrentItem = item;
                return true;
            }

            draw.Remove(item);
        }

        if (CurrentItem != null && IsCounted(CurrentItem))
        {
            LeaveCurrentItem();
            CurrentItem = null;
        }

        return false;
    }

    private bool CanStart(TItem item, bool forceRestart)
    {
        var first = item.combos[0];
        return CheckConditions(item.condition, null)
            && CheckConditions(first.condition, first.skillName)
            && CanEnterState(first.skillName, forceRestart)
            && CheckComboCD(item);
    }

    private bool CheckComboCD(TItem item) =>
        item.cdTime == FP.Zero
        || (!FollowsItself(item) && LogicTimer.Now - strategyItemExitTime.GetValueOrDefault(item, longAgo) >= item.cdTime);

    private bool FollowsItself(TItem item) => item == CurrentItem || (CurrentItem != null && !IsCounted(item) && !IsCounted(CurrentItem));

    private void LeaveCurrentItem()
    {
        if (CurrentItem is { } item && item.cdTime != FP.Zero && IsCounted(item))
        {
            strategyItemExitTime[item] = LogicTimer.Now;
        }
    }

    private bool CheckConditions(StateConditionData[] conditions, string skillName)
    {
        foreach (var condition in conditions ?? [])
        {
            if (!condition.CanEnter(Owner, GetStateByName(skillName)))
            {
                return false;
            }
        }

        return true;
    }
}
