namespace GameLogic;

/// <summary>Who threatens a monster, and since when. Freed places are taken again, the last one first: of equal threats the first place counts.</summary>
public sealed class ThreatTable
{
    private readonly List<Entry> entries = [];
    private readonly Stack<int> free = new();

    public int Count => entries.Count;

    /// <summary>An empty place has no unit.</summary>
    public (DungeonUnit Unit, FP Threat) this[int place] => (entries[place].Unit, entries[place].Threat);

    public bool TryGet(DungeonUnit unit, out FP threat, out FP lastGain)
    {
        var place = Find(unit);
        (threat, lastGain) = place < 0 ? default : (entries[place].Threat, entries[place].LastGain);
        return place >= 0;
    }

    public void Gain(DungeonUnit unit, FP value, FP now)
    {
        var place = Find(unit);
        if (place >= 0)
        {
            entries[place] = new Entry(unit, entries[place].Threat + value, now);
        }
        else if (free.TryPop(out place))
        {
            entries[place] = new Entry(unit, value, now);
        }
        else
        {
            entries.Add(new Entry(unit, value, now));
        }
    }

    /// <summary>Changes the threat; the time of the last gain stays.</summary>
    public void Set(DungeonUnit unit, FP value)
    {
        var place = Find(unit);
        entries[place] = entries[place] with { Threat = value };
    }

    public void Remove(DungeonUnit unit)
    {
        var place = Find(unit);
        if (place >= 0)
        {
            entries[place] = default;
            free.Push(place);
        }
    }

    private int Find(DungeonUnit unit)
    {
        for (var i = 0; i < entries.Count; i++)
        {
            if (entries[i].Unit == unit)
            {
                return i;
            }
        }

        return -1;
    }

    private readonly record struct Entry(DungeonUnit Unit, FP Threat, FP LastGain);
}
