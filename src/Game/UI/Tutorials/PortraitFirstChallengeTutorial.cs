using GameLogic;
using purchase;

namespace Brindlex.UI;

/// <summary>What a rift is: told before it is opened, and again when its raid is over.</summary>
public sealed class PortraitFirstChallengeTutorial : FirstTimeWindow
{
    private const int partTwo = 3;
    private const int done = 5;

    protected override TutorialStepType Type => TutorialStepType.InGame3;

    protected override int Done => done;

    public void ShowPartOne() => Begin(0, partTwo);

    public void ShowPartTwo() => Begin(partTwo);

    public static void RecordDone() => GameManager.Instance.FinishTutorial(new TutorialFinishStep { mainStep = (int)TutorialStepType.InGame3, subStep = done }, static () => { });
}
