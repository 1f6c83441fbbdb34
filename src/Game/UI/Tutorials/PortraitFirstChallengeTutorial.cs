using GameLogic;

namespace Brindlex.UI;

/// <summary>What a rift is: told before it is opened, and again when its raid is over.</summary>
public sealed class PortraitFirstChallengeTutorial : FirstTimeWindow
{
    private const int partTwo = 3;

    protected override TutorialStepType Type => TutorialStepType.InGame3;

    protected override int Done => 5;

    public void ShowPartOne() => Begin(0, partTwo);

    public void ShowPartTwo() => Begin(partTwo);
}
