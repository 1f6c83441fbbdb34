using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>What places without a lamp keep of their colours: less from floor to floor, and tinged by the planet.</summary>
public static class LightingColors
{
    // By planet, for the floors of a run from the first on.
    private static readonly Color[][] levelColor =
    [
        [Color.Hex("#F4F6F8"), Color.Hex("#E2E8EE"), Color.Hex("#D2DAE6"), Color.Hex("#C4CCDE")],
        [Color.Hex("#F8F2EC"), Color.Hex("#EEE2D8"), Color.Hex("#E4D2CA"), Color.Hex("#DAC4BE")],
        [Color.Hex("#F2F6FA"), Color.Hex("#DEE8F4"), Color.Hex("#CEDAEE"), Color.Hex("#C0CCE6")],
        [Color.Hex("#F6F0F6"), Color.Hex("#E8DEEC"), Color.Hex("#DACEE2"), Color.Hex("#CCBEDA")],
    ];

    private static readonly Color hallColor = Color.Hex("#FAF4EA");

    private static Color last = Color.White;

    /// <summary>Before a run it stays as it was; floors beyond the list have the first one's.</summary>
    public static Color Current
    {
        get
        {
            if (GameLogic.GameManager.Instance.gameMode == GameLogic.GameManager.GameMode.Hall)
            {
                return hallColor;
            }

            var run = LogicSceneChangeManager.Instance;
            if (run.Chapter >= 1)
            {
                ChapterDataManager.Instance.GetPlanetByChapter(run.Chapter, out var planet, out _);
                var floors = levelColor[planet >= 1 && planet <= levelColor.Length ? planet - 1 : 0];
                last = floors[run.Episode >= 1 && run.Episode <= floors.Length ? run.Episode - 1 : 0];
            }

            return last;
        }
    }
}
