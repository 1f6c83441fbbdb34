namespace Brindlex.UI;

/// <summary>The bar above the main pages: who plays, and what he has.</summary>
public sealed class HallTopBar : UIWindowBase
{
    public void OpenAccount() => PortailtHallUIManager.instance?.ShowSetting();
}
