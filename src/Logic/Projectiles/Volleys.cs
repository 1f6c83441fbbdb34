namespace GameLogic;

/// <summary>What still flies of several volleys. The list of each grows until its last shot is fired.</summary>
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

    public void Add(List<Projectile> volley) => volleys.Add(volley);
}
