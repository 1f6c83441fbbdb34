namespace GameLogic;

/// <summary>Percentages of a wave's hit points between which the next wave comes; the upper one excluded.</summary>
public class MonsterBatchSpawnHPRange
{
    private const int defaultMin = 20;
    private const int defaultMax = 30;

    public int minHP = defaultMin;
    public int maxHP = defaultMax;

    /// <summary>A bound of 0 stands for "not said".</summary>
    /// <param name="battleGroup">0 for waves that stand in a room.</param>
    public void Normalize(int battleGroup)
    {
        if (minHP == 0 || maxHP == 0)
        {
            Log.Error("monster batch spawn HP range is error, battleGroupID " + battleGroup);
        }

        minHP = minHP == 0 ? defaultMin : minHP;
        maxHP = maxHP == 0 ? defaultMax : maxHP;
        maxHP = Math.Max(maxHP, minHP + 1);
    }
}

public enum PlayModeCondition
{
    None = 0,
    SinglePlayer = 1,
}

public enum BossKillCondition
{
    None = 0,

    /// <summary>Only on floors that nobody has passed yet.</summary>
    KillBossRemove = 1,

    /// <summary>Only on floors that were passed before.</summary>
    KillBossActivate = 2,
}

/// <summary>The waves of one fight, and when it may be chosen.</summary>
public class BattleGroupData : IDatabaseItem
{
    public string name;
    public BattleGroupBatch[] batches = [];
    public BattleLevel battleLevel;

    /// <summary>0 for any floor.</summary>
    public int battleFloor;

    public PlayModeCondition playModeCondition;
    public BossKillCondition bossKillCondition;
    public GameDifficulty[] gameDifficultys;

    /// <summary>Also where the floor's tables name it, only runs of its difficulties meet it.</summary>
    public bool drawnByDifficulty;

    public int[] chapter;
    public int[] episode;

    /// <summary>0 for any size.</summary>
    public int roomSize;

    /// <summary>Kept for rooms that name it.</summary>
    public bool inSpecificScene;

    public virtual int DataId { get; set; }

    public bool ContainGameDifficulty(GameDifficulty difficulty) => gameDifficultys != null && Array.IndexOf(gameDifficultys, difficulty) >= 0;

    public bool ContainChapter(int index) => chapter != null && Array.IndexOf(chapter, index) >= 0;

    public bool ContainEpisode(int index) => episode != null && Array.IndexOf(episode, index) >= 0;
}

public struct BattleGroupBatch
{
    public BattleGroupItem[] items;
    public MonsterBatchSpawnHPRange monsterBatchSpawnHPRange;
}

public struct BattleGroupItem
{
    public int count;
    [Ref(typeof(MonsterDatabase))] public int monsterID;
}

/// <summary>One wave as a room is going to fight it.</summary>
public class BattleGroupBatchWarp
{
    public int battleGroupID;
    public int batchIndex;
    public int batchCount;
    public BattleLevel batchLevel;
    public int batchRoomSize;
    public MonsterBatchSpawnHPRange monsterBatchSpawnHPRange;
    public List<BattleGroupItemWarp> items;
    public SceneSpawnpointData[] sceneSpawnpointDatas;
}

public class BattleGroupItemWarp
{
    public int monsterID;
    public EMonsterSubType monsterSubType;
}
