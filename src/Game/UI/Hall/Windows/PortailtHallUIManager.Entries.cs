using System;
using Brindlex.UI;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

// How the entries below open their windows. An entry of a window that is not made yet needs its name only: it starts to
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

            window.window.ShowChildren();
            before?.Invoke(window);
            InternalShow(window);
            after?.Invoke(window);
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
            window.window.ShowChildren();
            before?.Invoke(window);
            InternalShow(window);
        }
    }

    private void OpenSync(string name) => OpenSync<UIWindowBase>(name);

    /// <summary>Raises one tab of the bottom bar.</summary>
    private void Select(Func<PortraitUIMobileMainBottomBar, MainButton> tab)
    {
        if (GetWindow<PortraitUIMobileMainBottomBar>() is { } bar)
        {
            tab(bar).SwitchTo();
        }
    }
}
