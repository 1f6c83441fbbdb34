using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Whoever closes the window is asked first where his run would be lost. Whoever has seen the question and does so again means it.</summary>
public sealed partial class UIManager
{
    /// <summary>Seconds in which another press is the first one's double click.</summary>
    private const double DoubleClick = 1;

    /// <summary>The same as long as the question cannot be seen: what covers it may never end.</summary>
    private const double LongestCover = 5;

    /// <summary>When the player closed the window, or was asked; none once he has answered.</summary>
    private double? closedAt;

    /// <summary>Anybody answers that, whoever is asked something beneath it.</summary>
    public static bool IsClosingAsked => living.IsAlive() && living.closingQuestion.IsPanelActive();

    private bool AsksBeforeClosing()
    {
        if (!GameManager.LosesRun || GameTime.UnscaledNow - closedAt > (closingQuestion.IsPanelActive() ? DoubleClick : LongestCover))
        {
            return false;
        }

        closedAt ??= GameTime.UnscaledNow;
        return true;
    }

    /// <summary>Only where he can see it: the fight rests until he has answered, and a floor that loads would never come.</summary>
    private void AskWhoCloses()
    {
        if (closedAt == null || closingQuestion.IsPanelActive())
        {
            return;
        }

        if (!GameManager.LosesRun)
        {
            App.Quit();
        }
        else if (!IsCovered(closingQuestion))
        {
            closedAt = GameTime.UnscaledNow;
            controlRemapping.StopListening();
            UIEvents.HearAgain();
            AwaitPause();
            closingQuestion.AskBeforeLoss(Texts.Get("Dialog_Sure_Quit_Lost"), App.Quit);
            closingQuestion.window.OnHide += GoOn;
            GameManager.Instance.PauseGame(true, PauseMark.Closing);
        }
    }

    private void GoOn()
    {
        closingQuestion.window.OnHide -= GoOn;
        closedAt = null;
        GameManager.Instance.PauseGame(false, PauseMark.Closing);
    }

    private bool IsCovered(IUIManagerPanel panel)
    {
        for (var i = fixedPanels.Length - 1; fixedPanels[i] != panel; i--)
        {
            if (fixedPanels[i].IsPanelActive())
            {
                return true;
            }
        }

        return false;
    }
}
