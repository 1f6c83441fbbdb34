using GameLogic;

namespace Brindlex.UI;

/// <summary>The weapon with which a run begins.</summary>
public sealed class UIChooseWeaponPanel : UIWindowBase
{
    public void RefreshUI(Player p)
    {
    }

    public void DelayShowDetail()
    {
    }
}
