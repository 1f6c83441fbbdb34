using GameLogic;

namespace Brindlex.UI;

/// <summary>What the energy of a cleared room is for.</summary>
public sealed class PortraitFirstEnergyTutorial : FirstTimeWindow
{
    protected override TutorialStepType Type => TutorialStepType.InGame2;

    protected override int Done => 3;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        Begin(0);
    }
}
