namespace GameLogic;

/// <summary>A number that is the same for two battles exactly when they stand alike: every unit's id, place and hit points, and the random state.</summary>
public static class BattleHash
{
    private const ulong offset = 14695981039346656037;
    private const ulong prime = 1099511628211;

    public static ulong Compute()
    {
        var hash = offset;
        var units = DungeonUnitManager.Units;
        for (var i = 0; i < units.Count; i++)
        {
            var unit = units.GetValue(i);
            Add(ref hash, unit.UnitId);
            Add(ref hash, unit.Position.x.RawValue);
            Add(ref hash, unit.Position.y.RawValue);
            Add(ref hash, (unit as Actor)?.Attr.Hp ?? 0);
        }

        Add(ref hash, GameManager.Instance.currFrameRandomValue);
        return hash;
    }

    private static void Add(ref ulong hash, long value)
    {
        for (var i = 0; i < 8; i++)
        {
            hash = (hash ^ (byte)(value >> (i * 8))) * prime;
        }
    }
}
