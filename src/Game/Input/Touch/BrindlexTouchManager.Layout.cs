/*
 * The drawn controls are placed for the right hand, the left hand or both. Init gathers the
 * controls once and notes a default place for each arrangement; LoadAllSavedButtonPositions then
 * lays the player's saved entries over these defaults, and SetClickBtnDir moves the controls to
 * the chosen result. Saved entries are matched by button type, defaults and records by index.
 * Choosing an arrangement also sets the attack type, in the settings and in the running battle.
 */
using System.Collections.Generic;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex;

public sealed partial class BrindlexTouchManager
{
    /// <summary>On broad screens they lie above what tells of the players, in both corners.</summary>
    private const float AbovePlayers = 750;

    /// <summary>Holds the joystick.</summary>
    public UIRect joystickParent;

    /// <summary>Holds the buttons.</summary>
    public UIRect skillBase;

    /// <summary>Shown only for two hands.</summary>
    [Optional] public GameObject heroSkillRect;
    [Optional] public GameObject weaponAttackRect;

    /// <summary>
    /// Index i means the same control here, in the three default lists and in the three record
    /// arrays, so the order must not change after Init.
    /// </summary>
    private readonly List<TouchUIData> touchUIData = [];
    private readonly List<TouchUISaveData> defaultRightHandTouchUIData = [];
    private readonly List<TouchUISaveData> defaultLeftHandTouchUIData = [];
    private readonly List<TouchUISaveData> defaultTwoHandTouchUIData = [];
    private TouchRecordData[] rightHandPos = [];
    private TouchRecordData[] leftHandPos = [];
    private TouchRecordData[] twoHandPos = [];

    public List<TouchUIData> Controls => touchUIData;

    private static ConfigSaveData Settings => ConfigSaveData.Current;

    /// <summary>Takes the drawn screen as the default, then shows the player's own layout.</summary>
    public void Init()
    {
        // Only the first time: later the controls stand where the player has put them, and that
        // would be taken for the default.
        if (touchUIData.Count == 0)
        {
            GameObject.GetComponentsInChildren(touchUIData, true);
            foreach (var control in touchUIData)
            {
                // Set before Entry, which copies it into the defaults.
                control.Enable = !control.AlwaysHidden;
                var rect = control.rectTransform;
                var entry = Entry(control, rect.Position, rect.Transform.LocalScale.X);
                defaultRightHandTouchUIData.Add(entry);
                // A copy, or mirroring would move the entry for the right hand too: 120 there
                // becomes -120 here.
                var mirrored = entry.Clone();
                mirrored.position.X = -mirrored.position.X;
                defaultLeftHandTouchUIData.Add(mirrored);
                var marker = control.twoHandTransform ?? rect;
                defaultTwoHandTouchUIData.Add(Entry(control, marker.Position, marker.Transform.LocalScale.X));
            }
        }

        LoadTouchCustomConfig();
        ShowTuning();
        weaponAttackRect?.SetActive(false);
        if (Settings.touchControllerMode == TouchControllerMode.Left)
        {
            OnSingleLeftHandAttackClick();
        }
        else
        {
            OnSingleRightHandAttackClick();
        }
    }

    /// <summary>
    /// This also shows or hides the controls by the saved layout; SetClickBtnDir sets only scale,
    /// transparency and place.
    /// </summary>
    public void LoadTouchCustomConfig()
    {
        ShiftInwards(Settings.joystickPadding, Settings.skillPadding);
        TouchDataTranslation(touchUIData, Settings.CurrentTouchUISaveData, false);
        LoadTouchConfig(Settings.touchJoystickMode);
    }

    /// <summary>From the edges of the window, where the thumbs are. The stick lies left of the buttons for the right hand, and right of them for the left one.</summary>
    public void ShiftInwards(float stick, float buttons)
    {
        var side = Settings.touchControllerMode == TouchControllerMode.Right ? 1 : -1;
        // Half of what the canvas is wider than the design, at least 0. If it is 200 wider, this
        // is 100: with paddings of 30 the right hand has the stick at -70 and the buttons at 70,
        // the left hand the reverse. Without extra width they lie at 30 and -30 for the right
        // hand.
        var beside = float.Max(0, GetComponentInParent<Canvas>().GetComponent<UIRect>().Rect.Width - Canvas.DesignWidth) / 2;
        var above = GameBuild.IsKeyboard ? AbovePlayers : 0;
        joystickParent.Position = new(side * (stick - beside), above);
        skillBase.Position = new(side * (beside - buttons), above);
        joystick.RestTowards(-side);
    }

    /// <summary>Copies the controls into the entries of their kind when saving, else the entries onto the controls.</summary>
    public static void TouchDataTranslation(List<TouchUIData> controls, List<TouchUISaveData> entries, bool save)
    {
        // Saving goes by the entries: a control that has none is left out, and none is added for
        // it.
        if (save)
        {
            foreach (var entry in entries)
            {
                if (controls.Find(item => item.buttonType == entry.buttonType) is { } control)
                {
                    if (control.IsMovedFrom(entry.position))
                    {
                        entry.position = control.rectTransform.Position;
                    }

                    entry.scale = control.rectTransform.Transform.LocalScale.X;
                    entry.transparency = control.Transparency;

                    // What the run hides at this moment is the player's all the same.
                    entry.enable = !control.AlwaysHidden;
                    control.touchJoystick?.SetRestPosition();
                }
            }

            return;
        }

        foreach (var control in controls)
        {
            if (Find(entries, control.buttonType) is { } entry)
            {
                control.Apply(entry.scale, entry.transparency, entry.position);

                // Layouts from before fingers could roll have no button for it.
                control.Enable = !control.AlwaysHidden && (entry.enable || entry.buttonType == TouchButtonType.Skill);
                control.touchJoystick?.SetRestPosition();
            }
        }
    }

    /// <summary>
    /// Reads all three arrangements anew from the settings. Init must have gathered the controls
    /// before, since their number sizes the arrays.
    /// </summary>
    public void LoadAllSavedButtonPositions()
    {
        rightHandPos = Records(Settings.touchUIRightHandSaveData, defaultRightHandTouchUIData);
        leftHandPos = Records(Settings.touchUILeftHandSaveData, defaultLeftHandTouchUIData);
        twoHandPos = Records(Settings.touchUITwoHandSaveData, defaultTwoHandTouchUIData);
    }

    /// <summary>
    /// Goes by index, so the records must be in the order of touchUIData and no longer than it. An
    /// empty array shifts only the two holders.
    /// </summary>
    public void SetClickBtnDir(TouchRecordData[] records)
    {
        ShiftInwards(Settings.joystickPadding, Settings.skillPadding);
        for (var i = 0; i < records.Length; i++)
        {
            touchUIData[i].Apply(records[i].scale, records[i].transparency, records[i].position);
            touchUIData[i].touchJoystick?.SetRestPosition();
        }
    }

    /// <summary>Each control goes where the player has put it.</summary>
    public void RestorePlaces()
    {
        LoadAllSavedButtonPositions();
        SetClickBtnDir(Settings.touchControllerMode == TouchControllerMode.Right ? rightHandPos : leftHandPos);
    }

    private void FitWindow()
    {
        // Not while the layout is edited: RestorePlaces goes back to the settings and would undo
        // moves that are not saved yet.
        if (!GetComponent<UITouchPanelController>().InEditMode)
        {
            // First, because ShiftInwards measures the canvas.
            GetComponentInParent<Canvas>().Fit();
            RestorePlaces();
        }
    }

    /// <summary>
    /// The list itself and not a copy: whoever changes an entry changes the default.
    /// </summary>
    public List<TouchUISaveData> GetCurrentDefaultTouchUIData() =>
        Settings.touchControllerMode == TouchControllerMode.Right ? defaultRightHandTouchUIData : defaultLeftHandTouchUIData;

    public void OnSingleRightHandAttackClick() => UseOneHand(static manager => manager.rightHandPos);

    public void OnSingleLeftHandAttackClick() => UseOneHand(static manager => manager.leftHandPos);

    public void OnDoubleHandManualAttackClick()
    {
        ShowTwoHandGroups(true);
        SetClickBtnDir(twoHandPos);
        ChangeAutoAttackType(AutoAttackType.ManualAttack);
    }

    /// <summary>
    /// The setting is written in any case; the battle is told only when there is a local player.
    /// </summary>
    public void ChangeAutoAttackType(AutoAttackType type)
    {
        Settings.autoAttackType = type;
        if (GameLogic.GameManager.Instance?.GetLocalPlayer() is { } player)
        {
            Services.BattleLink.Send(new ChangeAutoAttackType { typeIndex = (int)type }, player.PlayerIndex);
        }
    }

    /// <summary>
    /// Takes a function and not an array, because LoadAllSavedButtonPositions replaces the arrays:
    /// one passed in would be the old one, still empty when Init first comes here.
    /// </summary>
    private void UseOneHand(System.Func<BrindlexTouchManager, TouchRecordData[]> places)
    {
        LoadAllSavedButtonPositions();
        ShowTwoHandGroups(false);
        SetClickBtnDir(places(this));
        ChangeAutoAttackType(AutoAttackType.StopMoveAutoAttack);
    }

    /// <summary>
    /// Swipes and taps count only with one hand, so they go off when the groups for two hands come
    /// on.
    /// </summary>
    private void ShowTwoHandGroups(bool show)
    {
        heroSkillRect?.SetActive(show);
        weaponAttackRect?.SetActive(show);
        EnableSwipe = EnableTap = !show;
    }

    private static TouchUISaveData Entry(TouchUIData control, Vector2 position, float scale) => new()
    {
        buttonType = control.buttonType,
        position = position,
        scale = scale,
        transparency = control.Transparency,
        enable = control.Enable,
    };

    private static TouchUISaveData Find(List<TouchUISaveData> entries, TouchButtonType type) => entries.Find(entry => entry.buttonType == type);

    /// <summary>
    /// A saved entry wins, and the default fills its gaps: with three controls and a save that
    /// lacks the second, records[1] comes from defaults[1] and the other two from the save.
    /// </summary>
    private TouchRecordData[] Records(List<TouchUISaveData> saved, List<TouchUISaveData> defaults)
    {
        var records = new TouchRecordData[touchUIData.Count];
        for (var i = 0; i < records.Length; i++)
        {
            records[i] = TouchRecordData.Clone(Find(saved, touchUIData[i].buttonType) ?? defaults[i]);
        }

        return records;
    }
}
