using Brindlex.UI;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex;

/// <summary>The way back, and the bars below the pages.</summary>
public sealed partial class PortailtHallUIManager
{
    /// <param name="fromSystemBack">The device's key, which some pages refuse; a window's own button always closes it.</param>
    public void Back(bool fromSystemBack) => BackLogic(fromSystemBack);

    public void BackLogic(bool fromSystemBack)
    {
        if (fromSystemBack && PortraitMainMenuTutorialManager.instance is { InTutorial: true })
        {
            return;
        }

        PlaceWaiting();
        if (hallStack.Count > 0)
        {
            if (!fromSystemBack || !hallStack.Peek().blockSystemBack)
            {
                CloseTop();
            }
            else
            {
                hallStack.Peek().GetComponent<UIMobileLobby>()?.AskToLeave();
            }
        }
        else if (MainPage != null)
        {
            UIManager.Instance.confirmationDialog.AskBeforeLoss(Texts.Get("Dialog_Sure_Return_To_Login"), static () => GameManager.Instance.ReturnToTitleScreen());
        }
        else
        {
            CalculateBackBottomWindow();
        }
    }

    /// <summary>Closes what lies over the window of a relic; everything when it is not open.</summary>
    public void BackToVADetail()
    {
        while (hallStack.TryPeek(out var top) && top.GetComponent<PortraitUIMobileArtifactDetailPanel>() == null)
        {
            CloseTop();
        }
    }

    /// <summary>The highest level lies on top.</summary>
    public void CalculateBottomWindow()
    {
        bottomList.Sort(static (a, b) => b.sortLevel.CompareTo(a.sortLevel));
        foreach (var window in bottomList)
        {
            window.Transform.SetAsFirstSibling();
        }
    }

    public void CalculateBackBottomWindow()
    {
        CalculateBottomWindow();
        if (bottomList.Count > 0)
        {
            bottomList[^1].Hide();
            bottomList.RemoveAt(bottomList.Count - 1);
        }

        if (bottomList.Count > 0)
        {
            bottomList[^1].Show();
        }
    }

    public void BottomListRefresh()
    {
        foreach (var window in bottomList)
        {
            window.GetComponent<UIWindowBase>().OnWindowRefresh();
        }

        // On broad screens the menu lies there.
        UIMainMenu.instance?.Refresh();
    }

    /// <summary>Closes a sub page with all that lies on it.</summary>
    public void CloseDownTo(UIWindow page)
    {
        while (hallStack.Contains(page))
        {
            CloseTop();
        }
    }

    private void CloseTop()
    {
        hallStack.Pop().Hide();
        if (hallStack.TryPeek(out var top))
        {
            top.Transform.SetAsLastSibling();
            RaiseCanvas(top);
            top.GetComponent<UIWindowBase>().OnWindowRefresh();
            currentWindow.Value = top;
            return;
        }

        MainPage?.GetComponent<UIWindowBase>().OnWindowRefresh();
        beside?.GetComponent<UIWindowBase>().OnWindowRefresh();
        currentWindow.Value = MainPage;
        BottomListRefresh();
        ShowNextNews();
    }
}
