using System;
using Brindlex.UI;
using Common;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex;

// How the entries in the other parts open their windows. An entry of a window that is not made yet needs its name only: it starts to
// open the window as soon as there is a layout of that name, and until then tells the player that the door is closed.
public sealed partial class PortailtHallUIManager
{
    /// <summary>Loads the window, hands it its data and shows it.</summary>
    /// <param name="before">Fills the window while it is still hidden.</param>
    /// <param name="after">What needs the window to be seen.</param>
    private void Open<T>(string name, Action<T> before = null, Action<T> after = null) where T : UIWindowBase
    {
        if (!IsMade(name))
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Hall_Not_Open_Yet"));
            return;
        }

        var isAwaited = !windows.ContainsKey(name);
        CheckOutPrefab<T>(name, window =>
        {
            if (isAwaited)
            {
                // Another press may have brought it a moment ago. It would go on showing that, but act on what it is given now.
                window.window.Hide();
            }

            Bring(window, before, after);
        }, null);
    }

    private static bool IsMade(string name) => Resources.Exists("UI/" + Folder + name);

    private void Open(string name) => Open<UIWindowBase>(name);

    /// <summary>Without waiting for its turn.</summary>
    private void OpenSync<T>(string name, Action<T> before = null) where T : UIWindowBase
    {
        if (!IsMade(name))
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Hall_Not_Open_Yet"));
        }
        else if (CheckOutPrefab(name, out T window))
        {
            Bring(window, before, null);
        }
    }

    private void OpenSync(string name) => OpenSync<UIWindowBase>(name);

    private void Bring<T>(T window, Action<T> before, Action<T> after) where T : UIWindowBase => TryToShow(window.window, () =>
    {
        window.window.ShowChildren();
        before?.Invoke(window);
        InternalShow(window);
        after?.Invoke(window);
    });

    /// <summary>A window that cannot be filled goes away again: it would lie over everything, and show one thing but act on another.</summary>
    private void TryToShow(UIWindow window, Action show)
    {
        var (page, other) = (MainPage, beside);
        try
        {
            show();
        }
        catch (Exception e)
        {
            Log.Exception(e);
            isTelling = false;
            if (window == page || window == other || (window == MainPage && page == null))
            {
                // A page that was there before covers nothing; nor does the one with which the hall begins.
                return;
            }

            if (window == TmpWin)
            {
                TmpWin = null;
                window.GetComponent<UIGroup>().Alpha = 1;
            }

            window.TakeAway();
            CloseDownTo(window);
            if (window.GetComponent<UIMobileLobby>() != null)
            {
                // The others would wait for somebody who does not see the room.
                MatchmakingManager.Instance?.LeaveLobby();
            }

            if (window == MainPage)
            {
                (MainPage, beside) = (null, other);
                other?.Show();
                ShowMainPage(page);
            }
        }
    }

    /// <summary>Raises one tab of the bottom bar.</summary>
    private void Select(Func<PortraitUIMobileMainBottomBar, MainButton> tab)
    {
        if (GetWindow<PortraitUIMobileMainBottomBar>() is { } bar)
        {
            tab(bar).SwitchTo();
        }
    }
}
