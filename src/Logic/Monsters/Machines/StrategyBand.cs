namespace GameLogic;

/// <summary>What a monster may do while its target is in a range of distances.</summary>
public abstract class StrategyBand<TItem>
{
    public FP triggerRangeMin;

    /// <summary>This distance is outside.</summary>
    public FP triggerRangeMax;

    public TItem[] items = [];

    public bool Contains(FP distance) => triggerRangeMin <= distance && distance < triggerRangeMax;
}

/// <summary>One of the things that a monster may do in a band.</summary>
public abstract class StrategyItem
{
    /// <summary>Share in the draw; below 1 it is never drawn.</summary>
    public int weight;
}

/// <summary>Draws by weight among what has not refused yet.</summary>
public sealed class StrategyDraw<TItem> where TItem : StrategyItem
{
    private readonly List<TItem> items = [];
    private int sum;

    public bool IsEmpty => items.Count == 0;

    public void Clear()
    {
        items.Clear();
        sum = 0;
    }

    public void Add(TItem item)
    {
        items.Add(item);
        sum += item.weight;
    }

    public void Remove(TItem item)
    {
        items.Remove(item);
        sum -= item.weight;
    }

    public TItem Draw()
    {
        var left = LSRandom.Range(0, sum);
        var place = 0;
        while (left >= items[place].weight)
        {
            left -= items[place++].weight;
        }

        return items[place];
    }
}
