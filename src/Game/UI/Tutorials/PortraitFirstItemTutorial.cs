using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>How an item that was picked up is used.</summary>
public sealed class PortraitFirstItemTutorial : FirstTimeWindow
{
    public Image icon;

    protected override TutorialStepType Type => TutorialStepType.GetFirstItem;

    protected override int Done => 1;

    public void SetImage(ItemData data) => icon.Sprite = TextureManager.Instance.GetSprite(data.displayInDungeonSprite);

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        Begin(0);
    }

    /// <summary>A find in the middle of a fight holds nobody up.</summary>
    protected override void End()
    {
        Record(Done, static () => { });
        Close();
    }

    /// <summary>The first page does not count as seen.</summary>
    protected override int StepOf(int page) => page;
}
