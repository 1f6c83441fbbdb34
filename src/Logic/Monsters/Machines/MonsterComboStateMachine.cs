namespace GameLogic;

/// <summary>
/// The base of bosses whose combos are built in code: grouped under tags, drawn by weight, and begun only when every step
/// of them could be entered at that moment.
/// </summary>
public abstract class MonsterComboStateMachine : MonsterStateMachine
{
    private readonly Dictionary<string, List<FSMCombo>> comboDic = [];
    private readonly List<FSMCombo> availableCombo = [];
    private FSMCombo currentCombo;

    /// <summary>The step that runs or ran last; -1 while no combo does.</summary>
    protected int CurrentComboIndex { get; set; } = -1;

    public override void ChangeToIdle()
    {
        base.ChangeToIdle();
        CurrentComboIndex = -1;
    }

    protected void AddCombo(string tag, FSMCombo combo)
    {
        if (!comboDic.TryGetValue(tag, out var combos))
        {
            comboDic.Add(tag, combos = []);
        }

        combos.Add(combo);
    }

    /// <summary>Begins a combo for close quarters or for the distance, whichever its target is at.</summary>
    protected bool ThinkByDistance(string near, string far, FP nearRange, bool forceRestart)
    {
        Owner.FindAimTarget();
        return Owner.AimTarget is { } target
            && ThinkAndChange(LSVector2.Distance(target.BodyPosition, Owner.BodyPosition) <= nearRange ? near : far, forceRestart);
    }

    /// <summary>Begins one of the tag's combos.</summary>
    protected bool ThinkAndChange(string tag, bool forceRestart)
    {
        if (string.IsNullOrEmpty(tag))
        {
            return false;
        }

        ResetCombo(tag);
        for (var sum = SumOfWeights(); sum > 0; sum = SumOfWeights())
        {
            var chosen = Draw(sum);
            if (ThinkAndChange(availableCombo[chosen], forceRestart))
            {
                return true;
            }

            availableCombo.RemoveAt(chosen);
        }

        return false;
    }

    /// <summary>Begins the combo, or goes on with it when one runs.</summary>
    protected bool ThinkAndChange(FSMCombo combo, bool forceRestart)
    {
        var next = CurrentComboIndex + 1;
        if (next >= combo.items.Length || !CanTake(combo, next, CurrentComboIndex < 0 ? combo.items.Length : next + 1, forceRestart))
        {
            return false;
        }

        ChangeStateTo(combo.items[next].state, forceRestart);
        CurrentComboIndex = next;
        currentCombo = combo;
        return true;
    }

    protected bool ContinueThinkAndChange(bool forceRestart) => CurrentComboIndex >= 0 && ThinkAndChange(currentCombo, forceRestart);

    protected void ResetCombo(string tag)
    {
        CurrentComboIndex = -1;
        availableCombo.Clear();
        if (comboDic.TryGetValue(tag, out var combos))
        {
            availableCombo.AddRange(combos);
        }
    }

    private bool CanTake(in FSMCombo combo, int from, int to, bool forceRestart)
    {
        for (var i = from; i < to; i++)
        {
            var step = combo.items[i];
            if (step.condition?.Invoke() == false || !CanEnterState(step.state, forceRestart))
            {
                return false;
            }
        }

        return true;
    }

    private int SumOfWeights()
    {
        var sum = 0;
        foreach (var combo in availableCombo)
        {
            sum += combo.CanBeDrawn ? combo.weight : 0;
        }

        return sum;
    }

    private int Draw(int sum)
    {
        var left = LSRandom.Range(0, sum);
        var place = 0;
        while (!availableCombo[place].CanBeDrawn || left >= availableCombo[place].weight)
        {
            left -= availableCombo[place].CanBeDrawn ? availableCombo[place].weight : 0;
            place++;
        }

        return place;
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class MonsterComboStateMachine<TData> : MonsterComboStateMachine, IConfiguredBy<TData> where TData : MonsterStateMachineData
{
    public new TData Data => (TData)base.Data;
}
