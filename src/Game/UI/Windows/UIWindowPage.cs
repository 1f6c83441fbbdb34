/*
 * Lets a window serve as a page of the nearest window above it: it registers there on start and,
 * once shown, reports itself so that the others are hidden.
 */
using Gravenmoor.Engine;

namespace Quillon.General.UI;

/// <summary>One of several screens of a window; showing it hides the others.</summary>
public class UIWindowPage : UIWindow
{
    public bool isDefaultPage = true;

    private UIWindow _windowParent;

    /// <summary>
    /// The search starts at the parent, or the page would find itself.
    /// </summary>
    public UIWindow WindowParent => _windowParent ??= Transform.Parent?.GameObject.GetComponentInParent<UIWindow>();

    protected override void LevelStart()
    {
        WindowParent?.AddPage(this);
        base.LevelStart();
    }

    public override void DoShow(bool resetCurrentPage)
    {
        if (!isVisible)
        {
            base.DoShow(resetCurrentPage);
            WindowParent?.NotifyChildShown(this);
        }
    }
}
