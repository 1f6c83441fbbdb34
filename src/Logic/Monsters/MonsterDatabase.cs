namespace GameLogic;

/// <summary>Queries of the handbook, and the growth of monsters that have no strength of their own for a floor.</summary>
public sealed partial class MonsterDatabase
{
    private static readonly MonsterHPGrowType[] growTypes = Enum.GetValues<MonsterHPGrowType>();

    private readonly Dictionary<ChapterEpisodeKey, int> hpCalculateValues = [];
    private readonly Dictionary<ChapterEpisodeKey, int> dmgCalculateValues = [];

    public void ClearAttrCalculate()
    {
        hpCalculateValues.Clear();
        dmgCalculateValues.Clear();
    }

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
            if (!string.IsNullOrEmpty(data.identifyName))
            {
                names.Add(data.identifyName);
            }
        }

        return names;
    }

    public int GetFinalOriginMaxHP(int startValue, MonsterHPGrowType currentType, int currentChapter, int currentEpisode, bool isBoss) =>
        Grow(hpCalculateValues, HPGrowth, 4, new ChapterEpisodeKey(startValue, currentType, currentChapter, currentEpisode, isBoss));

    public int GetFinalOriginDamage(int startValue, MonsterHPGrowType currentType, int currentChapter, int currentEpisode, bool isBoss) =>
        Grow(dmgCalculateValues, DamageGrowth, 3, new ChapterEpisodeKey(startValue, currentType, currentChapter, currentEpisode, isBoss));

    /// <summary>Factor and step with which the value grows from episode to episode.</summary>
    private static (FP Factor, FP Step) HPGrowth(MonsterHPGrowType type, bool isBoss) => isBoss ? (1.1f, 2000) : type switch
    {
        MonsterHPGrowType.Cannon => (1.125f, 480),
        MonsterHPGrowType.Ass => (1.125f, 120),
        MonsterHPGrowType.Ranger => (1.125f, 240),
        MonsterHPGrowType.Melee => (1.125f, 360),
        MonsterHPGrowType.Strong => (1.125f, 600),
        MonsterHPGrowType.SuperStrong => (1.155f, 660),
        _ => (1.09f, 10),
    };

    private static (FP Factor, FP Step) DamageGrowth(MonsterHPGrowType type, bool isBoss) =>
        isBoss ? (1.1f, 20) : (1.2f, type == MonsterHPGrowType.Fodder ? 0 : 24);

    /// <param name="relief">A chapter begins this share of the last one's growth below its end.</param>
    private static int Grow(Dictionary<ChapterEpisodeKey, int> values, Func<MonsterHPGrowType, bool, (FP, FP)> growth, int relief, ChapterEpisodeKey key)
    {
        var chapters = ChapterDataManager.Instance.ChapterEpisodeConfig;
        if (key.Chapter > chapters.Length || key.Episode > chapters[key.Chapter - 1])
        {
            Log.Error($"章节号{key.Chapter}.{key.Episode}超出范围，最大{chapters.Length}.{chapters[^1]}");
            return key.StartValue;
        }

        if (values.TryGetValue(key, out var value))
        {
            return value;
        }

        foreach (var type in growTypes)
        {
            Fill(values, growth(type, key.IsBoss), relief, key with { Type = type }, chapters);
        }

        return values[key];
    }

    private static void Fill(Dictionary<ChapterEpisodeKey, int> values, (FP Factor, FP Step) growth, int relief, ChapterEpisodeKey key, int[] chapters)
    {
        var start = key.StartValue;
        for (var chapter = 1; chapter <= chapters.Length; chapter++)
        {
            if (chapter > 1 && chapters[chapter - 2] is >= 1 and var episodes)
            {
                var last = values[key with { Chapter = chapter - 1, Episode = episodes }];
                var first = values[key with { Chapter = chapter - 1, Episode = 1 }];
                start = (last - (FP)(last - first) / relief).AsInt();
            }

            for (var episode = 1; episode <= chapters[chapter - 1]; episode++)
            {
                values[key with { Chapter = chapter, Episode = episode }] =
                    (start * LSMath.Pow(growth.Factor, episode - 1) + (episode - 1) * growth.Step).AsInt();
            }
        }
    }

    private readonly record struct ChapterEpisodeKey(int StartValue, MonsterHPGrowType Type, int Chapter, int Episode, bool IsBoss);
}
