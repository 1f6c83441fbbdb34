using GameLogic;

namespace Brindlex.UI;

/// <summary>One reward out of a short offer.</summary>
public sealed class UIAwardTriggerPanel : UIWindowBase
{
    public void RefreshUI(Player p, AwardTrigger trigger)
    {
    }

    public void DelayShowDetail()
    {
    }
}
