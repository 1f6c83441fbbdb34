using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex;

// A window that is wider than high has room for two main pages: the map stands at the left, the others at the right.
public sealed partial class PortailtHallUIManager
{
    /// <summary>Two columns in units of the screens.</summary>
    private const float LeastWidth = 2 * Canvas.DesignWidth + 140;

    /// <summary>The main page in the other half.</summary>
    private UIWindow beside;
    private GameObject pillar;

    private static bool IsWide => !GameBuild.IsKeyboard && App.Width * Canvas.DesignHeight / App.Height >= LeastWidth;

    private void ShowMainPage(UIWindow page)
    {
        if (page == beside)
        {
            (MainPage, beside) = (beside, MainPage);
        }
        else
        {
            if (IsWide && MainPage != null && IsMap(page) != IsMap(MainPage))
            {
                beside?.Hide();
                beside = MainPage;
            }
            else
            {
                MainPage?.Hide();
            }

            MainPage = page;
        }

        AnalyticsManager.Instance.OnSwitchPage(page.GameObject.Name);
        page.Show();
        FitMainPages();
        currentWindow.Value = hallStack.TryPeek(out var over) ? over : page;
        if (UIEvents.Selected?.ActiveInHierarchy != true)
        {
            // It was not opened by its tab. Keys begin with what leads on, and not beside what has gone.
            UIEvents.SelectFirst(page.GameObject);
        }
    }

    /// <summary>After the window has changed its shape too.</summary>
    private void FitMainPages()
    {
        if (MainPage == null || GameBuild.IsKeyboard)
        {
            return;
        }

        if (!IsWide)
        {
            beside?.Hide();
            beside = null;
        }
        else if (beside == null)
        {
            ShowBeside();
        }

        Place(MainPage, IsMap(MainPage));
        Place(beside, IsMap(beside));
        pillar ??= Layouts.Create("Hall/pillar", mainPageCanvas);
        pillar.SetActive(IsWide);
        pillar.Transform.SetAsLastSibling();
        if (GetWindow<HallTopBar>() is { } bar)
        {
            bar.GetComponent<UIRect>().Widest = Canvas.WidestColumn * (IsWide ? 2 : 1);
        }
    }

    private void ShowBeside()
    {
        if (IsMap(MainPage))
        {
            var agents = CreateWindowSync<PortraitUIMobileAgentDetailPanel>("Agent_Agent_Detail_New", true);
            TryToShow(agents.window, () =>
            {
                agents.window.ShowChildren();
                agents.SetData(PlayerSaveData.Current.lastSelectIndex);
                agents.window.Show();
                agents.ShowPage(0);
                beside = agents.window;
            });
        }
        else
        {
            beside = CreateWindowSync<PortrailUIMobileLevelMapPage>("MP_LevelMap_Page", true).window;
            beside.Show();
        }
    }

    private static bool IsMap(UIWindow page) => page?.GetComponent<PortrailUIMobileLevelMapPage>() != null;

    /// <summary>The map's sky lies behind both halves; the ground of the others fills their own.</summary>
    private static void Place(UIWindow page, bool isMap)
    {
        if (page?.GetComponent<UIRect>() is { } rect)
        {
            rect.AnchorMin = new(IsWide && !isMap ? 0.5f : 0, 0);
            rect.AnchorMax = new(IsWide && isMap ? 0.5f : 1, 1);
            rect.HoldsBleeding = IsWide && !isMap;
        }
    }
}
