/*
 * Leads the arranging from opening to leaving. OnClickCustomControlBtn gets the controls, notes
 * their stored state in willSaveUIData, silences them and shows the window. The controls
 * themselves carry the edits, and IsChanged compares them with that list. OnClickSave reads them
 * back into the list and the settings, while Hide undoes what the opening has switched. The
 * manager in arranged tells whether the controls on the screen are still those with which it
 * began.
 */
using System.Collections.Generic;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex;

/// <summary>
/// Arranges the touch controls: the player takes one, moves it, and sets its size and how far one sees through it. In a run
/// these are the live controls; in the hall a set of their own is shown meanwhile.
/// </summary>
/// <remarks>What changes a control stands in UIMobileCustomControl.Editing.</remarks>
public sealed partial class UIMobileCustomControl : Component, IUIManagerPanel
{
    /// <summary>Directly below this window.</summary>
    private const int EditingOrder = 99;

    /// <summary>
    /// The state as last saved, one entry for each control. IsChanged measures against it, so it
    /// may change only at opening and saving.
    /// </summary>
    private readonly List<TouchUISaveData> willSaveUIData = [];

    /// <summary>What the run does not show yet: lessons come to it later.</summary>
    private List<TouchUIData> hidden = [];
    private BrindlexTouchManager arranged;
    /// <summary>
    /// Set only in the hall, null while a run's own controls are arranged.
    /// </summary>
    private GameObject hallControls;
    private Canvas rewiredCanvas;
    private Canvas backdrop;
    private int orderBefore;

    private UIWindow Window => GetComponent<UIWindow>();

    private static ConfigSaveData Settings => ConfigSaveData.Current;

    private static BrindlexTouchManager Touch => BrindlexTouchManager.Instance;

    private UITouchPanelController Panel => rewiredCanvas.GetComponentInChildren<UITouchPanelController>(true);

    public bool IsPanelActive() => Window.isVisible;

    public void OnSystemBackBtnClick() => OnClickBack();

    /// <summary>Begins to edit the layout in use.</summary>
    public void OnClickCustomControlBtn()
    {
        // Comes first: in the hall Touch is null until this has made the controls.
        ShowControls();
        // Noted before anything is switched for editing, so that Hide can turn the same ones off
        // again.
        hidden = Touch.Controls.FindAll(static control => !control.Enable);
        willSaveUIData.Clear();
        var saved = Settings.CurrentTouchUISaveData;
        var defaults = Touch.GetCurrentDefaultTouchUIData();
        for (var i = 0; i < Touch.Controls.Count; i++)
        {
            var type = Touch.Controls[i].buttonType;
            // A control without a saved entry starts from its default. That is taken by index, so
            // the defaults must stand in the order of Touch.Controls. The clone keeps a later save
            // from writing into the defaults.
            willSaveUIData.Add(saved.Find(entry => entry.buttonType == type) ?? defaults[i].Clone());
        }

        Copy(willSaveUIData, false);
        foreach (var control in Touch.Controls)
        {
            // A run's controls keep this component after editing, as Hide only disables it. The
            // next opening finds it again.
            var drag = control.GameObject.GetOrAddComponent<CustomTouchDrag>();
            drag.Enabled = true;
            drag.Chosen = () => SetTouchData(control.buttonType);
        }

        Panel.InEditMode = true;
        Panel.HideAllTutorialAni();
        SetLive(false);
        Window.Show();
        touchJoystickPadding.SetSilently(Settings.joystickPadding);
        skillPadding.SetSilently(Settings.skillPadding);
        // Gives the sliders and the ring in Update a control to work on from the start.
        SetTouchData(TouchButtonType.Move);
    }

    public void OnClickSave()
    {
        UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Save_Success"));
        Settings.joystickPadding = touchJoystickPadding.Value;
        Settings.skillPadding = skillPadding.Value;
        // Reads the controls into the list, which makes it the new measure: the window stays open,
        // and IsChanged finds no difference until the next edit.
        Copy(willSaveUIData, true);
        var saved = Settings.CurrentTouchUISaveData;
        saved.Clear();
        saved.AddRange(willSaveUIData);
        Settings.Save();
        Touch.LoadTouchCustomConfig();
    }

    /// <summary>
    /// A reset changes only what is on the screen. It still has to be saved, and leaving asks about
    /// it like any other edit.
    /// </summary>
    public void OnClickReset() => UIManager.Instance.confirmationDialog.AskBeforeLoss(Texts.Get("Dialog_Reset_All_Button_To_Default"), ResetToDefaultData, caller: GameObject);

    public void OnClickBack()
    {
        if (!IsChanged())
        {
            Hide();
            return;
        }

        var question = UIManager.Instance.confirmationDialog;
        question.ShowDialog(GameObject, Texts.Get("Dialog_Title_Tip"), Texts.Get("Dialog_Setting_Not_Save"), _ => Keep(), _ =>
        {
            // A control that was never saved has no place to go back to but the one it had.
            Copy(Touch.GetCurrentDefaultTouchUIData(), false);
            Touch.LoadTouchCustomConfig();
            Hide();
        });
        question.CanStayOpen = true;
    }

    /// <summary>Closes with all that was changed.</summary>
    public void Keep()
    {
        // Without a change nothing is written and no hint about saving appears.
        if (IsChanged())
        {
            OnClickSave();
        }

        Hide();
    }

    protected override void Awake() => App.Resized += FollowWindow;

    /// <summary>
    /// The event would otherwise go on calling a destroyed window.
    /// </summary>
    protected override void OnDestroy() => App.Resized -= FollowWindow;

    /// <summary>What lies beyond the edge of a narrower window comes into view. That alone is no change of its place.</summary>
    private void FollowWindow()
    {
        if (Window.isVisible && Touch != null && Touch == arranged)
        {
            // The present places are read into clones, then put back after the canvas and the
            // padding have been fitted. Reading them into willSaveUIData itself would make unsaved
            // moves look saved.
            var places = willSaveUIData.ConvertAll(static entry => entry.Clone());
            Copy(places, true);
            rewiredCanvas.Fit();
            OnPaddingChanged();
            Copy(places, false);
        }
    }

    private void Hide()
    {
        foreach (var control in Touch.Controls)
        {
            var drag = control.GetComponent<CustomTouchDrag>();
            (drag.Enabled, drag.CanDrag, drag.Chosen) = (false, false, null);
        }

        hidden.ForEach(static control => control.Enable = false);
        Panel.InEditMode = false;
        Panel.HideAllTutorialAni();
        SetLive(true);
        // Only now, since in the hall this destroys the controls that the steps above still reach.
        HideControls();
        Window.Hide();
    }

    private void ShowControls()
    {
        if (Touch == null)
        {
            hallControls = Canvas.Create("touch controls").GameObject;
            Layouts.Create("MobileUI/touch_controls", hallControls.Transform);
            // Works through Instance, so creating the layout must have set it by now.
            Touch.Init();
        }

        arranged = Touch;
        rewiredCanvas = Touch.GetComponentInParent<Canvas>();
        // Remembered before it is overwritten, for HideControls to put back. The controls then lie
        // at 99 and the backdrop at 98, just behind them.
        orderBefore = rewiredCanvas.Order;
        rewiredCanvas.Order = EditingOrder;
        backdrop = Canvas.Create("behind the touch controls", EditingOrder - 1);
        Layouts.Create("cells/backdrop", backdrop.Transform);
    }

    private void HideControls()
    {
        rewiredCanvas.Order = orderBefore;
        DropControls();
    }

    /// <summary>
    /// Removes only what ShowControls has made. Update calls it without restoring the order,
    /// because that canvas belonged to a manager no longer in use.
    /// </summary>
    private void DropControls()
    {
        GameObject.Destroy(backdrop.GameObject);
        GameObject.Destroy(hallControls);
        hallControls = null;
    }

    /// <summary>
    /// With save false the entries are laid on the controls, with true the controls are read into
    /// the entries.
    /// </summary>
    private static void Copy(List<TouchUISaveData> entries, bool save) => BrindlexTouchManager.TouchDataTranslation(Touch.Controls, entries, save);

    /// <summary>While the controls are arranged they do nothing else.</summary>
    private static void SetLive(bool live)
    {
        Touch.joystick.Enabled = Touch.moveController.Enabled = live;
        foreach (var control in Touch.Controls)
        {
            // Controls without a TouchButton are passed over.
            control.GetComponent<TouchButton>()?.Enabled = live;
        }
    }

    private bool IsChanged()
    {
        if (touchJoystickPadding.Value != Settings.joystickPadding || skillPadding.Value != Settings.skillPadding)
        {
            return true;
        }

        foreach (var control in Touch.Controls)
        {
            var entry = willSaveUIData.Find(item => item.buttonType == control.buttonType);
            // Each control has its entry since the opening. Transparency goes through a division
            // by 255 and may not come back exactly, so a difference of up to 1 does not count: 200
            // against 201 is unchanged, 200 against 202 is a change.
            if (control.IsMovedFrom(entry.position) || control.rectTransform.Transform.LocalScale.X != entry.scale
                || float.Abs(entry.transparency - control.Transparency) > 1)
            {
                return true;
            }
        }

        return false;
    }
}
