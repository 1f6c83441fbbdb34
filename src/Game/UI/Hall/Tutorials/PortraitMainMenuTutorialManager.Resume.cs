using System;
using GameLogic;
using purchase;

namespace Brindlex.UI;

// Where a lesson that was left goes on: at the last step that stands by itself, on the page that it is about.
public sealed partial class PortraitMainMenuTutorialManager
{
    private const int agentPage = 0;

    public enum Page
    {
        Unchanged,
        LevelMap,
        AgentDetail,
    }

    /// <summary>Of the first lesson, after the step that the account knows.</summary>
    public static (int Step, Page Page) ResumeP1(int saved) => saved switch
    {
        <= 0 => (1, Page.LevelMap),
        <= 6 => (2, Page.LevelMap),
        <= 9 => (8, Page.LevelMap),
        10 => (10, Page.Unchanged),
        <= 14 => (11, Page.LevelMap),
        <= 18 => (15, Page.AgentDetail),
        <= 22 => (21, Page.LevelMap),
        23 => (23, Page.Unchanged),
        <= 30 => (24, Page.LevelMap),
        <= 33 => (32, Page.LevelMap),
        <= 35 => (35, Page.Unchanged),
        <= 40 => (saved, Page.Unchanged),
        <= 42 => (42, Page.LevelMap),
        _ => (44, Page.Unchanged),
    };

    /// <summary>Of the others.</summary>
    public static (int Step, Page Page) ResumeP2(int saved, TutorialStepType type) => (type, saved) switch
    {
        (TutorialStepType.Tower, _) => (1, Page.LevelMap),
        (TutorialStepType.Gacha, <= 2) => (1, Page.LevelMap),
        (TutorialStepType.Gacha, <= 13) => (5, Page.LevelMap),
        (TutorialStepType.Gacha, _) => (16, Page.LevelMap),
        _ => (1, Page.Unchanged),
    };

    private void Resume()
    {
        var saved = Math.Max(0, TutorialModule.StepOf(currentModule.SaveType));
        var type = currentModule.tutorialStepType;
        (currentModIndex, var page) = currentModule.force == TutorialForce.P1 ? ResumeP1(saved) : ResumeP2(saved, type);
        if (type == TutorialStepType.Gacha && currentModIndex == 5)
        {
            // What was drawn is put on again, as the lesson says.
            PortraitUIMobileAgentDetailPanel.TutorialUnEquip();
        }

        switch (page)
        {
            case Page.LevelMap:
                PortailtHallUIManager.instance?.ShowLevelMap();
                break;
            case Page.AgentDetail:
                PortailtHallUIManager.instance?.ShowAgentDetail(agentPage);
                break;
        }
    }

    // The first lesson once was a single row of steps, which the account keeps as three.

    public void DoneStep02() => DoneOld(10);

    public void DoneStep04() => DoneOld(29);

    public static void FinishMainMenuTutorial(int getindex, Action onSuccess)
    {
        ConvertOld2New(getindex, out var main, out var sub);
        GameManager.Instance.FinishTutorial(new TutorialFinishStep { mainStep = main, subStep = sub }, onSuccess);
    }

    public static void ConvertOld2New(int oldMainMenuStep, out int mainMenuStep, out int subStep) => (mainMenuStep, subStep) = oldMainMenuStep switch
    {
        < 10 => ((int)TutorialStepType.MainMenu1, oldMainMenuStep + 1),
        < 23 => ((int)TutorialStepType.MainMenu2, oldMainMenuStep - 9),
        _ => ((int)TutorialStepType.MainMenu3, oldMainMenuStep - 22),
    };

    /// <param name="inGameStep">Of the first run.</param>
    public static void ConvertNew2Old(int mainMenuStep, int subStep, out int oldMainMenuStep, out int inGameStep) => (oldMainMenuStep, inGameStep) = mainMenuStep switch
    {
        1 => (0, subStep),
        2 => (subStep - 1, 5),
        3 => (9, 5),
        4 => (subStep + 9, 5),
        5 => (28, 5),
        6 => (subStep + 28, 5),
        _ => (44, 5),
    };

    private void DoneOld(int step)
    {
        if (currentModIndex == step)
        {
            FinishMainMenuTutorial(step, static () => { });
        }
    }
}
