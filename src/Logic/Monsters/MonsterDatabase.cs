/*
 * Lists monsters for the handbook and works out their strength on a floor. Strength questions go
 * to two growth tables read from Battle.Current at each call, so their stored values belong to the
 * battle, not to this database. The lists are built anew on each call from the loaded entries.
 */
namespace GameLogic;

/// <summary>Queries of the handbook, and the strength of monsters that have none of their own for a floor.</summary>
public sealed partial class MonsterDatabase
{
    private static MonsterGrowth hitPoints => Battle.Current.monsterHitPoints;
    private static MonsterGrowth damage => Battle.Current.monsterDamage;

    /// <summary>
    /// Empties both tables together; the next question for a floor computes its values again from
    /// the floor counts.
    /// </summary>
    public void ClearAttrCalculate()
    {
        hitPoints.Clear();
        damage.Clear();
    }

    public int GetFinalOriginMaxHP(int startValue, MonsterHPGrowType currentType, int currentChapter, int currentEpisode, bool isBoss) =>
        hitPoints.Get(ChapterDataManager.Instance.ChapterEpisodeConfig, startValue, currentType, isBoss, currentChapter, currentEpisode);

    public int GetFinalOriginDamage(int startValue, MonsterHPGrowType currentType, int currentChapter, int currentEpisode, bool isBoss) =>
        damage.Get(ChapterDataManager.Instance.ChapterEpisodeConfig, startValue, currentType, isBoss, currentChapter, currentEpisode);

    /// <param name="includeTest">Also those that the handbook does not show.</param>
    public List<MonsterData> GetAllMonster(bool includeTest)
    {
        var found = new List<MonsterData>();
        foreach (var (_, data) in objects)
        {
            if (includeTest || data.showInHandbook)
            {
                found.Add(data);
            }
        }

        return found;
    }

    public HashSet<string> GetAllMonsterIdentityName(bool includeTest)
    {
        var names = new HashSet<string>();
        foreach (var data in GetAllMonster(includeTest))
        {
            // Unnamed monsters are skipped, and a name shared by several appears once.
            if (!string.IsNullOrEmpty(data.identifyName))
            {
                names.Add(data.identifyName);
            }
        }

        return names;
    }
}
