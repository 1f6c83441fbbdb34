namespace GameLogic;

/// <summary>Hands battle groups out so that none comes back before all of its kind were used.</summary>
public class BattleGroupManager
{
    private readonly Dictionary<int, List<BattleGroupData>> battleGroupDatasDict = [];

    public static BattleGroupManager Instance => Battle.Current.battleGroups;

    /// <summary>The groups that are left for a level, floor and room size; whoever uses one takes it out.</summary>
    public List<BattleGroupData> GetBattleGroupDatas(BattleGroupFilter filter)
    {
        var key = (filter.battleFloor << 4) | ((int)filter.battleLevel << 8) | filter.roomSize;
        if (!battleGroupDatasDict.TryGetValue(key, out var groups) || groups.Count == 0)
        {
            battleGroupDatasDict[key] = groups = BattleGroupDatabase.Instance.GetBattleGroups(filter);
        }

        return groups;
    }

    public void Reset() => battleGroupDatasDict.Clear();
}
