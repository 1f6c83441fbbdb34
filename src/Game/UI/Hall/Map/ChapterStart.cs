using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Starts a chapter from wherever the hall offers it.</summary>
public static class ChapterStart
{
    public static void Alone(Planet planet, int chapter)
    {
        if (!Refuse(planet, chapter))
        {
            PortailtHallUIManager.EnterChapter(planet.index, chapter);
        }
    }

    public static void Together(Planet planet, int chapter)
    {
        if (!Refuse(planet, chapter))
        {
            PortailtHallUIManager.instance?.ShowMultiplayerWindowSync();
        }
    }

    private static bool Refuse(Planet planet, int chapter)
    {
        var key = planet.IsLocked ? $"NoticeError_Unlock_After_Pass_Planet_0{planet.index}"
            : chapter > planet.PassedChapters + 1 ? "NoticeError_Unlock_After_Pass_Last_Area"
            : null;
        if (key != null)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get(key));
        }

        return key != null;
    }
}
