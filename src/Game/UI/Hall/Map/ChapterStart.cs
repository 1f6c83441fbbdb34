/*
 * Decides whether a chapter may be started, alone or with others, and sends the player on. Both
 * ways first pass Refuse, which rests on WhatOpens. Alone then settles an unfinished game and
 * stamina before it enters the chapter, while Together checks the multiplayer unlock and opens
 * that window. Chapters are numbered on their planet here, except where a parameter says
 * otherwise.
 */
using System;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Starts a chapter from wherever the hall offers it.</summary>
public static class ChapterStart
{
    public static void Alone(Planet planet, int chapter)
    {
        if (Refuse(planet, chapter))
        {
            return;
        }

        if (GameManager.CanContinueGame)
        {
            // The retry comes back through the whole method, so the lock and the unfinished game
            // are checked again before stamina.
            PortailtHallUIManager.AskToContinue(() => Alone(planet, chapter));
            return;
        }

        WithStamina(() =>
        {
            Log.Info($"点击了星球{planet.index}的{chapter}章节单人");
            PortailtHallUIManager.EnterChapter(planet.index, chapter);
        });
    }

    /// <summary>The server says whether the player still has the strength for a run; if not, it is offered to him.</summary>
    public static void WithStamina(Action go)
    {
        // Without an account there is no server to ask, so go runs at once, before this method
        // returns. Otherwise it runs later, and only if the answer has no error.
        if (!ServiceNetworkManager.Instance.HasAccount)
        {
            go();
            return;
        }

        ServiceNetworkManager.Instance.Service.CheckStaminaAsync(new PlayerRequestCheckStamina(), (head, _) =>
        {
            if (head.Errno == 0)
            {
                go();
            }
        });
    }

    public static void Together(Planet planet, int chapter)
    {
        if (Refuse(planet, chapter) || PortailtHallUIManager.instance is not { } hall)
        {
            return;
        }

        if (!PortailtHallUIManager.MultiPlayerUnlocked(out var unlockLevel))
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Format("UI_Unlock_MultPlay", unlockLevel?.Level));
            return;
        }

        // The hall counts chapters through all planets, so the number on the planet is converted
        // first.
        PortailtHallUIManager.Choose(ChapterDataManager.Instance.GetConvertedChapter(planet.index, chapter));
        hall.ShowMultiplayerWindowSync();
    }

    /// <summary>What opens the chapter; null for one that is open.</summary>
    public static string WhatOpens(Planet planet, int chapter) =>
        planet.IsLocked ? Texts.Get($"NoticeError_Unlock_After_Pass_Planet_0{planet.index}")
            : chapter > planet.PassedChapters + 1 ? Texts.Get("NoticeError_Unlock_After_Pass_Last_Area")
            : null;

    /// <param name="chapter">Counted through all planets.</param>
    public static string WhatOpens(int chapter)
    {
        ChapterDataManager.Instance.GetPlanetByChapter(chapter, out var planet, out var place);
        return WhatOpens(new Planet(planet), place);
    }

    /// <summary>
    /// True tells the caller to stop. An open chapter hands null to Tell; with two chapters passed,
    /// the third is open and the fourth is refused.
    /// </summary>
    private static bool Refuse(Planet planet, int chapter) => Difficulties.Tell(WhatOpens(planet, chapter));
}
