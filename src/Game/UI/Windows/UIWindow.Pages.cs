/*
 * Keeps a window and its pages in step. A page that is shown reports here, becomes the current
 * one, and the others are hidden before the window itself comes up. Showing and hiding the window
 * are passed on to its pages, then to the layout and to listeners, with the player's input blocked
 * or freed before the pages hear of it.
 */
using Gravenmoor.Engine;

namespace Quillon.General.UI;

public partial class UIWindow
{
    public void NotifyChildShown(UIWindowPage page)
    {
        // Set first, for the hiding below spares only the current page.
        currentPage = page;
        HideAllPagesExceptCurrent(0);
        // False keeps this page; true would put the default page in its place.
        DoShow(false);
    }

    public void HideAllPagesExceptCurrent(float waitTime)
    {
        foreach (var page in _pages)
        {
            if (page != currentPage)
            {
                page.Hide(waitTime);
            }
        }
    }

    internal void AddPage(UIWindowPage page)
    {
        if (!_pages.Contains(page))
        {
            _pages.Add(page);
        }
    }

    internal void NotifyWindowShown()
    {
        BlockPlayerInput();
        foreach (var page in _pages)
        {
            page.NotifyWindowShown();
        }

        LayoutCallbacks.Raise(this, "show");
        OnShow?.Invoke();
    }

    internal void NotifyWindowHidden()
    {
        if (currentPage is { isVisible: true })
        {
            currentPage.NotifyWindowHidden();
        }

        UnBlockPlayerInput();
        foreach (var page in _pages)
        {
            page.NotifyWindowHidden();
        }

        LayoutCallbacks.Raise(this, "hide");
        OnHide?.Invoke();
    }
}
