using System;
using Brindlex.Table;
using Brindlex.UI;
using Common;
using GameLogic;

namespace Brindlex;

// The ways into a run.
public sealed partial class PortailtHallUIManager
{
    /// <param name="chapter">Counted through all planets; the tower's are too.</param>
    public static void EnterChapter(int chapter) => Prepare(chapter, GameManager.Instance.HallToGame);

    /// <summary>With the weapon for which the player gives a ticket.</summary>
    public static void EnterChapter(int planet, int chapterindex) =>
        Prepare(ChapterDataManager.Instance.GetConvertedChapter(planet, chapterindex), static () => WeaponTickets.Lend(GameManager.Instance.HallToGame));

    private static void Prepare(int chapter, Action start)
    {
        Choose(chapter);
        UIManager.Instance.StartSinglePlayerPrepare(_ => start(), null);
    }

    /// <summary>The next run is played there, alone or with others.</summary>
    public static void Choose(int chapter)
    {
        var preset = GameManager.Instance.GameStartPresetDataInstance;
        preset.PresetChapter = chapter;
        preset.SelectedHeroIndex = PlayerSaveData.Current.lastSelectIndex;
    }

    /// <summary>The account level that opens the play with others.</summary>
    public static AccountLevel OnlineLevel => AccountLevelManager.Instance.GetAllItem().Find(static row => row.Unlock == AccountLevel_UnlockContent.Online);

    public static bool MultiPlayerUnlocked(out AccountLevel unlockLevel)
    {
        unlockLevel = OnlineLevel;
        return unlockLevel != null && (PlayerSaveData.Current.accountLevel.Value?.level ?? 0) >= unlockLevel.Level;
    }

    /// <summary>The page that a run's end can lead to is open to the player.</summary>
    public static bool CanJump(GameOverJump jump) => jump switch
    {
        GameOverJump.VALevelUp => PortraitUIMoblieFunctionButton.IsOpen(UnlockFunction.UFGacha),
        GameOverJump.ResearchLevelup => PortraitUIMoblieFunctionButton.IsOpen(UnlockFunction.UFResearch),
        _ => true,
    };

    /// <summary>The page that the player has chosen at the end of his run, or the tower if he comes from there.</summary>
    internal void ShowGameOverJumpPanel()
    {
        var session = GameManager.Instance;
        var jump = session.gameOverJump;
        if (jump != GameOverJump.None && PortraitMainMenuTutorialManager.instance is { CanShowJumpPage: false })
        {
            // The lesson comes first; the page waits for the next time.
            return;
        }

        var isFromTower = session.IsFromTower;
        (session.IsFromTower, session.gameOverJump) = (false, GameOverJump.None);
        if (jump != GameOverJump.None)
        {
            Log.Info($"存在{jump}类型的页面跳转");
        }

        switch (jump)
        {
            case GameOverJump.AgentLevelUp:
                ShowAgentDetail(0);
                break;
            case GameOverJump.VALevelUp:
                ShowAgentDetail(1);
                break;
            case GameOverJump.ResearchLevelup:
                ShowLab();
                break;
            case GameOverJump.None when isFromTower:
                // Whoever sets out again from there would never see what lay below it.
                news.Enqueue(ShowTowerPanel);
                ShowNextNews();
                break;
        }
    }
}
