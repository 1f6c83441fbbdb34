using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A screen of the main menu.</summary>
public abstract class MenuPage : UIWindowBase
{
    protected static UIMainMenu Menu => UIMainMenu.instance;

    /// <summary>Where keys begin; none for the first control of the page.</summary>
    public virtual GameObject FirstControl => null;

    /// <summary>The player wants to go back; false keeps him here.</summary>
    public virtual bool Leave() => true;

    /// <summary>In a battle no menu lies around it.</summary>
    public virtual void Back()
    {
        if (Menu is { } menu)
        {
            menu.Back();
        }
        else
        {
            UIManager.Instance.OnWindowBackBtnClick();
        }
    }
}
