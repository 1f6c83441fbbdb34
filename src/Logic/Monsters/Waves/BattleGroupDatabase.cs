/*
 * Sorts the battle groups by level once and then answers which of them suit a given fight.
 * InitInstance fills one list for each level, and GetBattleGroups filters the list of the wanted
 * level by floor, difficulty, chapter, episode, player count, progress and room size. InitInstance
 * has to run first, as the lists are empty until then.
 */
namespace GameLogic;

/// <summary>The level that a fight is wanted for.</summary>
public class BattleGroupFilter
{
    public BattleLevel battleLevel;
    public int battleFloor;
    public GameDifficulty gameDifficulty;
    public int roomSize;
    public int chapter;
    public int episode;
}

public sealed partial class BattleGroupDatabase
{
    /// <summary>
    /// The index is the number of the battle level, so there must be a list for each level below
    /// None.
    /// </summary>
    private readonly List<BattleGroupData>[] battleGroupsList = [[], [], [], []];

    /// <summary>The groups of each battle level.</summary>
    public List<BattleGroupData>[] BattleGroupsList => battleGroupsList;

    public override void InitInstance()
    {
        // Comes before the loop because the error messages there name groups by DataId.
        AssignDataID();
        foreach (var group in objects.Values)
        {
            foreach (var batch in group.batches)
            {
                batch.monsterBatchSpawnHPRange?.Normalize(group.DataId);
            }

            if (group.battleLevel < BattleLevel.None)
            {
                battleGroupsList[(int)group.battleLevel].Add(group);
            }
            else
            {
                Log.Error($"battle group {group.DataId} has no battle level");
            }
        }
    }

    /// <summary>The groups that a room may use, in the order of their ids.</summary>
    public List<BattleGroupData> GetBattleGroups(BattleGroupFilter filter)
    {
        // None and anything above has no list, and indexing with it could run past the end of the
        // array.
        if (filter.battleLevel >= BattleLevel.None)
        {
            return [];
        }

        // With maxPassedLevel 3, chapter 3 counts as passed and chapter 4 does not.
        // KillBossActivate groups then appear only in the former, KillBossRemove groups only in
        // the latter.
        var passed = GameManager.Instance.maxPassedLevel >= filter.chapter;
        var alone = BattleData.Instance.UnkickedPlayerCount == 1;
        // FindAll builds a new list, so callers may take groups out of it without emptying the
        // table. A group whose difficulties, chapters or episodes are null matches nothing, while
        // a room size of 0 on either side matches any.
        return battleGroupsList[(int)filter.battleLevel].FindAll(group =>
            (group.battleFloor == 0 || group.battleFloor == filter.battleFloor)
            && !group.inSpecificScene
            && group.ContainGameDifficulty(filter.gameDifficulty)
            && group.ContainChapter(filter.chapter)
            && group.ContainEpisode(filter.episode)
            && (group.playModeCondition == PlayModeCondition.None || (group.playModeCondition == PlayModeCondition.SinglePlayer && alone))
            && group.bossKillCondition switch
            {
                BossKillCondition.None => true,
                BossKillCondition.KillBossActivate => passed,
                BossKillCondition.KillBossRemove => !passed,
                _ => false,
            }
            && (group.roomSize == 0 || filter.roomSize == 0 || group.roomSize == filter.roomSize));
    }
}
