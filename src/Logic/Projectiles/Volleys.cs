namespace GameLogic;

/// <summary>What still flies of several volleys.</summary>
public sealed class Volleys
{
    private readonly List<List<Projectile>> volleys = [];

    public int CountFlying()
    {
        var count = 0;
        for (var i = volleys.Count - 1; i >= 0; i--)
        {
            var fired = volleys[i].Count;
            volleys[i].RemoveAll(static shot => shot.MarkDestroy);
            count += volleys[i].Count;
            if (fired > 0 && volleys[i].Count == 0)
            {
                volleys.RemoveAt(i);
            }
        }

        return count;
    }

    /// <param name="volley">The list that its fire mode gives: later shots join it, but that of a whole volley serves the next one again.</param>
    /// <param name="size">How many shots it will have.</param>
    public void Add(List<Projectile> volley, int size) => volleys.Add(volley.Count < size ? volley : [.. volley]);
}
