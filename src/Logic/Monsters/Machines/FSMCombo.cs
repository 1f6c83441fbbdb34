namespace GameLogic;

/// <summary>One step of a combo that a machine builds in code.</summary>
public struct FSMComboItem
{
    /// <summary>None for always.</summary>
    public Func<bool> condition;

    public MonsterStateData state;
}

/// <summary>States that a boss plays one after the other, with their share in the draw.</summary>
public struct FSMCombo
{
    public int weight;
    public FSMComboItem[] items;

    public readonly bool CanBeDrawn => weight > 0 && items is { Length: > 0 };

    public static FSMCombo Init(int weight, MonsterStateData[] states) => Init(weight, states, null);

    /// <param name="conditions">One for each state; later states may have none.</param>
    public static FSMCombo Init(int weight, MonsterStateData[] states, Func<bool>[] conditions)
    {
        var items = new FSMComboItem[states?.Length ?? 0];
        for (var i = 0; i < items.Length; i++)
        {
            items[i] = new FSMComboItem { state = states[i], condition = i < (conditions?.Length ?? 0) ? conditions[i] : null };
        }

        return Init(weight, items);
    }

    public static FSMCombo Init(int weight, FSMComboItem[] items) => new() { weight = weight, items = items };
}
