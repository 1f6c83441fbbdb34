namespace GameLogic;

/// <summary>A record of one level; the first level lists the others.</summary>
public interface ILevelChain : IDatabaseItem
{
    int[] Upgrade { get; }

    int PreLevelID { get; set; }

    int NextLevelID { get; set; }

    /// <summary>0 on the first level.</summary>
    int UpgradeIndex { get; set; }

    int RootID { get; set; }

    bool IsRoot { get; }
}

/// <summary>A record that has nothing above it but its chain.</summary>
public abstract class LevelRecord : ILevelChain
{
    public int DataId { get; set; }

    [NotAuthored] public int PreLevelID { get; set; }

    [NotAuthored] public int NextLevelID { get; set; }

    [NotAuthored] public int UpgradeIndex { get; set; }

    [NotAuthored] public int RootID { get; set; }

    public abstract int[] Upgrade { get; }

    public bool HasUpgrade => Upgrade is { Length: > 0 };

    public bool IsRoot => HasUpgrade;

    public int Level => UpgradeIndex + 1;
}

/// <summary>Links talents and void artifacts to their levels.</summary>
internal static class LevelChains
{
    /// <summary>Ids that are not there leave a gap in the chain.</summary>
    public static void Mark<T>(OptimizedSortedDictionary<int, T> records) where T : class, ILevelChain
    {
        foreach (var (id, record) in records)
        {
            record.DataId = id;
            record.RootID = id;
            record.PreLevelID = record.NextLevelID = record.UpgradeIndex = 0;
        }

        foreach (var root in records.Values)
        {
            if (!root.IsRoot)
            {
                continue;
            }

            BindReference(root, At(records, root.Upgrade[0]), root.DataId);
            for (var i = 1; i <= root.Upgrade.Length; i++)
            {
                if (At(records, root.Upgrade[i - 1]) is { } current)
                {
                    BindReference(current, i < root.Upgrade.Length ? At(records, root.Upgrade[i]) : null, root.DataId);
                    current.UpgradeIndex = i;
                }
            }
        }
    }

    /// <summary>The record of a level, whichever level of the chain the id names.</summary>
    public static T GetByLevel<T>(OptimizedSortedDictionary<int, T> records, int id, int level) where T : class, ILevelChain
    {
        var root = At(records, id);
        root = root is { IsRoot: false } ? At(records, root.RootID) : root;
        if (root == null || level < 1 || level > (root.Upgrade?.Length ?? 0) + 1)
        {
            return null;
        }

        return level == 1 ? root : At(records, root.Upgrade[level - 2]);
    }

    private static void BindReference(ILevelChain current, ILevelChain next, int rootID)
    {
        current.RootID = rootID;
        if (next != null)
        {
            current.NextLevelID = next.DataId;
            next.PreLevelID = current.DataId;
        }
    }

    private static T At<T>(OptimizedSortedDictionary<int, T> records, int id) where T : class => records.TryGetValue(id, out var record) ? record : null;
}
