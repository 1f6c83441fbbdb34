using System.Linq;
using GameLogic;

namespace Brindlex.UI;

public sealed partial class PortraitMainMenuTutorialManager
{
    /// <summary>The hall has nothing more to teach.</summary>
    public static bool FinishOutGameTutorial => Config.All.All(static module => module.IsFinished);

    /// <summary>A lesson holds the hall.</summary>
    public bool InTutorial => currentModule != null && canvasNode.ActiveSelf && !current.isSoftStep;

    /// <summary>The lesson about relics holds it: lists stay where they are.</summary>
    public bool NeedHackArtifact => InTutorial && currentModule.tutorialStepType == TutorialStepType.Gacha;

    public bool InDeath => currentModule is { isDeath: true };

    /// <summary>The draw that the lesson asks for comes from the better pool.</summary>
    public bool NeedTutorialGacha => !doneTutorial && TutorialModule.StepOf(TutorialStepType.Gacha) is 2 or 3;

    /// <summary>A lesson is due, whether its control is in sight or not.</summary>
    public bool IsTeaching => currentModule != null;

    /// <summary>Lessons and hints that the player sees now.</summary>
    public int P3Count => triggeredP3Modules.Count + (InTutorial ? 1 : 0);

    /// <summary>Lessons for players who lost begin with that very page.</summary>
    public bool CanShowJumpPage => currentModule is null or { isDeath: true };

    // What the player has met in runs.
    public static bool NeedShowFirstEnergyFly => TutorialModule.StepOf(TutorialStepType.InGame2) < 3;

    public static bool NeedShowFirstChooseChip => TutorialModule.StepOf(TutorialStepType.InGame2) < 4;

    public static bool NeedShowFinishChallenge => TutorialModule.StepOf(TutorialStepType.InGame3) is 2 or 3;

    /// <summary>The first lesson about levels lies behind the player.</summary>
    public static bool FinishAgentLevelUp => PlayerSaveData.Current.GetMainMenuStep() > 6;

    public static bool FinishChallenge => TutorialModule.StepOf(TutorialStepType.InGame3) > 4;
}
