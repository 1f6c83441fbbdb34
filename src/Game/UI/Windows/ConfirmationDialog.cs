using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Quillon.Kitbag.Dialogs;

/// <summary>Asks yes or no, or tells something that is to be confirmed.</summary>
public class ConfirmationDialog : Component, IUIManagerPanel
{
    private const int MostNames = 4;

    [Optional] public Label titleText;
    public Label descriptionText;
    [Optional] public Button yesButton;
    [Optional] public Button noButton;

    private Action<ConfirmationDialog> _yesCallback;
    private Action<ConfirmationDialog> _noCallback;
    private bool isTutorialReconnectDialog;

    /// <summary>The dialog goes when it goes.</summary>
    private UIWindow dialogCallerWindow;

    /// <summary>The back key is no answer: the question closes and may be asked again. Holds for the question that is shown.</summary>
    public bool CanStayOpen { get; set; }

    public UIWindow window { get; private set; }

    protected override void Awake()
    {
        window = GetComponent<UIWindow>();
        window.OnHide += WindowOnHide;
        if (yesButton != null)
        {
            yesButton.OnClick += OnYesButtonClicked;
        }

        if (noButton != null)
        {
            noButton.OnClick += OnNoButtonClicked;
        }
    }

    public virtual void OnNoButtonClicked()
    {
        if (window.isVisible && _noCallback != null)
        {
            _noCallback(this);
            window.DoHide();
        }
    }

    public virtual void OnYesButtonClicked()
    {
        if (window.isVisible)
        {
            _yesCallback?.Invoke(this);
            window.DoHide();
        }
    }

    public virtual void WindowOnHide() => isTutorialReconnectDialog = false;

    public virtual bool IsPanelActive() => window.isVisible;

    public virtual void OnSystemBackBtnClick()
    {
        // What only tells something is done with once it has been read.
        if (CanStayOpen || (_yesCallback == null && _noCallback == null))
        {
            window.DoHide();
        }
        else
        {
            OnNoButtonClicked();
        }
    }

    /// <summary>A question of which no changes nothing.</summary>
    /// <param name="positive">Not where yes costs something.</param>
    public void Ask(string question, Action yes, string title = null, GameObject caller = null, bool positive = true) =>
        ShowDialog(caller, title, question, _ => yes(), static _ => { }, true, positive);

    /// <summary>The same where yes loses something: keys begin on no.</summary>
    public void AskBeforeLoss(string question, Action yes, string title = null, GameObject caller = null) =>
        ShowDialog(caller, title, question, _ => yes(), static _ => { }, false, false);

    /// <summary>The one question for whatever of the player's things is used up and would be missed.</summary>
    /// <param name="missed">Their names; of many only the first.</param>
    public void AskToUseUp(IReadOnlyCollection<string> missed, Action yes)
    {
        var names = string.Join('\n', missed.Take(MostNames)) + (missed.Count > MostNames ? $"\n+{missed.Count - MostNames}" : "");
        AskBeforeLoss(Texts.Format("Gone_For_Good", $"<color=marigold>{names}</color>"), yes);
    }

    /// <param name="caller">The dialog hides with its window; may be none.</param>
    /// <param name="noCallback">None leaves out the no button.</param>
    public virtual void ShowDialog(
        GameObject caller, string title, string description, Action<ConfirmationDialog> yesCallback, Action<ConfirmationDialog> noCallback, bool defaultYes = true, bool positive = true)
    {
        window.DoShow(true);
        CanStayOpen = isTutorialReconnectDialog = false;
        (_yesCallback, _noCallback) = (yesCallback, noCallback);
        if (titleText != null)
        {
            titleText.Text = string.IsNullOrEmpty(title) ? Texts.Get("Dialog_Title_Tip") : title;
        }

        descriptionText.Text = description;

        // Yes to a loss does not look like a good deed.
        if (yesButton?.GetComponent<ClayPanel>() is { } glaze)
        {
            glaze.Kind = !positive && noCallback != null ? "danger" : "confirm";
        }

        if (yesButton?.GetComponentInChildren<Label>() is { } word)
        {
            word.Key = noCallback == null ? "UI_Ok" : "UI_Yes";
        }

        NotifyDialogShown(caller);
        noButton?.GameObject.SetActive(noCallback != null);
        UIEvents.Select((noCallback != null && !defaultYes ? noButton : yesButton)?.GameObject);
    }

    /// <summary>Takes back what a window has asked, such as whether the run is to be given up; what nobody has opened stays.</summary>
    public void Withdraw()
    {
        if (dialogCallerWindow != null)
        {
            window.DoHide();
        }
    }

    public void SetDialogType(bool isTutorialReConnect) => isTutorialReconnectDialog = isTutorialReConnect;

    public void OnTutorialReconnect()
    {
        if (isTutorialReconnectDialog)
        {
            OnYesButtonClicked();
        }
    }

    public void TryHideTutorialReconnectDialog()
    {
        if (window.isVisible && isTutorialReconnectDialog)
        {
            window.DoHide();
        }
    }

    /// <summary>Who asked before has nothing to do with this question.</summary>
    public virtual void NotifyDialogShown(GameObject caller)
    {
        if (dialogCallerWindow != null)
        {
            dialogCallerWindow.OnHide -= window.DoHide;
        }

        dialogCallerWindow = caller?.GetComponentInParent<UIWindow>();
        if (dialogCallerWindow != null)
        {
            dialogCallerWindow.OnHide += window.DoHide;
        }
    }
}
