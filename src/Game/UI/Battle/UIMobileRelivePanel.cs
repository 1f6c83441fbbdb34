using GameLogic;

namespace Brindlex.UI;

/// <summary>A way back for a player who has just died.</summary>
public sealed class UIMobileRelivePanel : UIWindowBase
{
    public void RefreshUI(Player p)
    {
    }
}
