using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>How the player steers: by touch, keys and gamepad.</summary>
public sealed class UIMobileControlSetting : UIWindowBase
{
    // Rows of which one choice is on, in the order of their values.
    public Toggle[] joystickMoveMode;
    public Toggle[] joystickMode;
    public Toggle[] oprateMode;

    private static ConfigSaveData Settings => ConfigSaveData.Current;

    public override void Init()
    {
        if (!Inited)
        {
            base.Init();
            SettingRows.Bind(joystickMoveMode, static choice => Settings.touchMoveType = (TouchMoveType)choice);
            SettingRows.Bind(joystickMode, ChooseStick);
            SettingRows.Bind(oprateMode, ChooseHand);
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        UpdateSettings();
    }

    /// <summary>Shows what is set; that changes nothing.</summary>
    public void UpdateSettings()
    {
        SettingRows.Show(joystickMoveMode, (int)Settings.touchMoveType);
        SettingRows.Show(joystickMode, (int)Settings.touchJoystickMode);
        SettingRows.Show(oprateMode, (int)Settings.touchControllerMode);
    }

    public void Close() => window.OnBtnBack();

    public void OnClickCustomButton() => UIManager.Instance.customControl.OnClickCustomControlBtn();

    public void ShowControlRemapping() => UIManager.Instance.controlRemapping.Open(0);

    private static void ChooseStick(int choice)
    {
        Settings.touchJoystickMode = (TouchJoystickMode)choice;
        BrindlexTouchManager.Instance?.LoadTouchConfig(Settings.touchJoystickMode);
    }

    private static void ChooseHand(int choice)
    {
        Settings.touchControllerMode = (TouchControllerMode)choice;
        if (Settings.touchControllerMode == TouchControllerMode.Left)
        {
            BrindlexTouchManager.Instance?.OnSingleLeftHandAttackClick();
        }
        else
        {
            BrindlexTouchManager.Instance?.OnSingleRightHandAttackClick();
        }
    }
}
