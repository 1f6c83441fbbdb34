using Brindlex.Table;

namespace GameLogic;

public enum BattleType
{
    CommonTutorial = 0,
    Common = 1,
    Tutorial = 2,
    Endless = 3,
}

/// <summary>
/// The shape of the campaign. Chapters are numbered on from planet to planet; 10001 is the tutorial, and from 20001 on
/// the levels of the endless mode follow.
/// </summary>
public class ChapterDataManager
{
    /// <summary>Nobody pays it: what a run costs stands in content/tables, ConsumeStaminaOneTime and MultiPlayerConsumeStaminaOneTime.</summary>
    public const int EnterGameStaminnaCost = 5;

    private const int TutorialChapterBegin = 10000;
    private const int TutorialEndChapter = 10002;
    private const int EndlessChapterBegin = 20000;

    public static ChapterDataManager Instance => Battle.Current.chapters ??= new ChapterDataManager();

    private ChapterDataManager() => InitChapterEpisodeConfig();

    /// <summary>The last episode of each chapter, chapter 1 first.</summary>
    public int[] ChapterEpisodeConfig { get; private set; }

    /// <summary>The saved progress; the hall sets what it knows.</summary>
    public Func<(int chapter, int episode)> SavedProgress { get; set; } = () => (0, 0);

    /// <summary>The chapter that was picked for the next run.</summary>
    public int GetCurrentChapterByEnter { get; set; } = 1;

    public int GetCurrentChapterIndexByEnter => GetChapterIndex(GetCurrentChapterByEnter);

    public int GetRoomCountByEnter => GetRoomCountFromCustomParam(GetCurrentChapterByEnter, LogicSceneChangeManager.Instance.Episode);

    public BattleType GetBattleType(int chapter) => chapter switch
    {
        > EndlessChapterBegin => BattleType.Endless,
        EndlessChapterBegin => BattleType.Common,
        >= TutorialEndChapter => BattleType.CommonTutorial,
        > TutorialChapterBegin => BattleType.Tutorial,
        _ => BattleType.Common,
    };

    public int GetChapterIndex(int chapter) => GetBattleType(chapter) == BattleType.Common ? GetChapterOffset(chapter) : 1;

    public int GetChapterOffset(int chapter) => chapter % TutorialChapterBegin;

    public EndLessBattleData GetEndLessBattleData(int chapter) => EndLessBattleDataManager.Instance.GetItem(chapter - EndlessChapterBegin);

    public int GetRoomCountFromCustomParam(int chapter, int episode) => DungeonCookEx.GenFlowControl.GetRoomCount(chapter, episode);

    /// <summary>The last episode of the run's chapter, for as many players as there are.</summary>
    public int GetMaxEpisode()
    {
        var level = BattleData.Instance.GetGameLevelDataInfo();
        return LastEpisode(row => row.Chapter == level.chapter && row.PlayerNum == level.playCount);
    }

    public int GetEpisodeCount(int chapter) => LastEpisode(row => row.Chapter == chapter);

    public int GetEpisodeCountWithPlanet(int planet, int chapter) => GetEpisodeCount(GetConvertedChapter(planet, chapter));

    /// <summary>After the last chapter was won, the number behind it.</summary>
    public int GetCurrentChapter() => Math.Max(SavedProgress().chapter, 1);

    /// <summary>The furthest chapter that the player may enter.</summary>
    public int GetFurthestChapter() => Math.Min(GetCurrentChapter(), ChapterEpisodeConfig.Length);

    public int GetCurrentEpisode() => Math.Max(SavedProgress().episode, 1);

    /// <summary>Where others see a player of whom this is saved: whoever has won the last chapter stands at its end.</summary>
    public (int chapter, int episode) GetPlace(int chapter, int episode) =>
        chapter > ChapterEpisodeConfig.Length ? (ChapterEpisodeConfig.Length, ChapterEpisodeConfig[^1]) : (Math.Max(chapter, 1), Math.Max(episode, 1));

    public int GetChapterCount(int planet) => GetPlanet(planet)?.ChapterCount ?? 0;

    /// <summary>The highest number of a planet.</summary>
    public int GetPlanetCount()
    {
        var highest = 0;
        foreach (var row in PlanetCollectionManager.Instance.GetAllItem())
        {
            highest = Math.Max(highest, row.Planet);
        }

        return highest;
    }

    public int GetCurrentPlanet() => FindPlanet(GetCurrentChapter()).planet;

    public int GetCurrentChapterInPlanet() => FindPlanet(GetCurrentChapter()).chapter;

    public void GetPlanetByChapter(int _chapter, out int planet, out int targetchapter) => (planet, targetchapter) = FindPlanet(GetChapterIndex(_chapter));

    /// <summary>A planet's chapter among all chapters.</summary>
    public int GetConvertedChapter(int planet, int chapter)
    {
        for (var before = 0; before < planet; before++)
        {
            chapter += GetChapterCount(before);
        }

        return chapter;
    }

    private static PlanetCollection GetPlanet(int planet)
    {
        foreach (var row in PlanetCollectionManager.Instance.GetAllItem())
        {
            if (row.Planet == planet)
            {
                return row;
            }
        }

        return null;
    }

    private static int LastEpisode(Predicate<ChapterCollection> isOfChapter)
    {
        var last = 0;
        foreach (var row in ChapterCollectionManager.Instance.GetAllItem())
        {
            last = isOfChapter(row) ? Math.Max(last, row.Episode) : last;
        }

        return last;
    }

    /// <summary>Chapters beyond the last planet count as its own.</summary>
    private (int planet, int chapter) FindPlanet(int chapter)
    {
        var (planet, count) = (1, GetPlanetCount());
        for (; planet < count && chapter > GetChapterCount(planet); planet++)
        {
            chapter -= GetChapterCount(planet);
        }

        return (planet, chapter);
    }

    private void InitChapterEpisodeConfig()
    {
        var count = 0;
        PlanetCollectionManager.Instance.GetAllItem().ForEach(row => count += row.ChapterCount);
        ChapterEpisodeConfig = new int[count];
        foreach (var row in ChapterCollectionManager.Instance.GetAllItem())
        {
            var index = GetChapterIndex(row.Chapter);
            if (index < 1 || index > count)
            {
                Log.Error($"章节号{row.Chapter}与星球表里的章节数不符:{count}");
            }
            else
            {
                ChapterEpisodeConfig[index - 1] = Math.Max(ChapterEpisodeConfig[index - 1], row.Episode);
            }
        }
    }
}
