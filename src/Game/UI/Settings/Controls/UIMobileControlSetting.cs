/*
 * Connects the toggles of the steering page with the current ConfigSaveData. Init binds a handler
 * to each row, and WindowOnShow fills the toggles from the settings through UpdateSettings. A
 * choice is stored first and then, where something is running, handed on: to the touch manager,
 * the key maps or the battle. A toggle's index is cast straight to its enum, so the order of an
 * array must follow the enum's values.
 */
using Common;
using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex.UI;

/// <summary>How the player steers: by touch, keys and gamepad.</summary>
public sealed class UIMobileControlSetting : UIWindowBase
{
    // Rows of which one choice is on, in the order of their values.
    [Optional] public Toggle[] joystickMoveMode;
    [Optional] public Toggle[] joystickMode;
    [Optional] public Toggle[] oprateMode;
    public Toggle[] keyboardMode;

    // What the log says of each choice.
    private static readonly string[] moveModes = ["JoystickMoveModeAll:", "JoystickMoveModeStar:"];
    /// <summary>
    /// Indexed directly by the choice, so each toggle needs a text here, or the handler throws
    /// before it stores anything. Choice 1 logs "JoystickTypeFollow:True".
    /// </summary>
    private static readonly string[] stickModes = ["JoystickTypeFixed:", "JoystickTypeFollow:", "JoystickTypeDynamic:"];
    private static readonly string[] hands = ["左手操作模式:", "右手操作模式:"];

    public Toggle vibrationToggle;
    public Toggle aimAssistToggle;

    private static ConfigSaveData Settings => ConfigSaveData.Current;

    public override void Init()
    {
        // Keeps a repeated Init from binding the handlers twice.
        if (!Inited)
        {
            base.Init();
            SettingRows.Bind(joystickMoveMode, static choice =>
            {
                Log.Info(moveModes[choice] + true);
                Settings.touchMoveType = (TouchMoveType)choice;
            });
            SettingRows.Bind(joystickMode, ChooseStick);
            SettingRows.Bind(oprateMode, ChooseHand);
            SettingRows.Bind(keyboardMode, ChooseKeyboard);
            SettingRows.Bind(vibrationToggle, static on => Settings.useVibration = on);
            // Hides the toggle's parent, and so its whole row, on devices that cannot vibrate. The
            // stored value stays untouched.
            vibrationToggle.Transform.Parent.GameObject.SetActive(JoystickController.CanVibrate);
            // The toggle knows two of the values only. Another type shows as on in UpdateSettings,
            // and turning it off and on again makes it Light.
            SettingRows.Bind(aimAssistToggle, static on => ChooseAimAssist(on ? AimAssistType.Light : AimAssistType.None));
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
        SettingRows.Show(keyboardMode, (int)Settings.keyboardMode);
        vibrationToggle.SetSilently(Settings.useVibration);
        aimAssistToggle.SetSilently(Settings.aimAssistType != AimAssistType.None);
    }

    public void Close() => window.OnBtnBack();

    public void OnClickCustomButton() => UIManager.Instance.customControl.OnClickCustomControlBtn();

    /// <summary>
    /// Passes no mode, so Open goes by Settings.keyboardMode, which ChooseKeyboard has already
    /// stored.
    /// </summary>
    public void ShowControlRemapping() => UIManager.Instance.controlRemapping.Open(0);

    /// <summary>In a run that goes on all at this device aim so from now on.</summary>
    internal static void ChooseAimAssist(AimAssistType type)
    {
        Settings.aimAssistType = type;
        foreach (var player in GameLogic.GameManager.Instance.GetLocalPlayers())
        {
            // The list can hold empty places.
            if (player != null)
            {
                Services.BattleLink.Send(new ChangeAimAssistType { typeIndex = (int)type }, player.PlayerIndex);
            }
        }
    }

    private static void ChooseKeyboard(int choice)
    {
        // Stored first, since the call below takes no argument and can learn of the choice only
        // through the settings.
        Settings.keyboardMode = (KeyboardMode)choice;
        ControlRemapping_Brindlex.LoadKeyBoardControlByConfig();
    }

    private static void ChooseStick(int choice)
    {
        Log.Info(stickModes[choice] + true);
        Settings.touchJoystickMode = (TouchJoystickMode)choice;
        // Without touch controls there is no manager, and the choice is only stored.
        BrindlexTouchManager.Instance?.LoadTouchConfig(Settings.touchJoystickMode);
    }

    private static void ChooseHand(int choice)
    {
        Log.Info(hands[choice] + true);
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
