/*
 * Edits a copy of the settings, held in the final fields and shown as rows. RefreshUI loads that
 * copy on each show; input from a slot arrives through ChangeSelection or Press, runs the row's
 * Change and redraws the rows. The two volumes also go straight to FmodPlayer and full screen
 * switches at once, while the other edits wait for ApplyAndSave. WindowOnHide sets the audio back
 * to what is stored, and the next show overwrites edits that were not applied.
 */
using System;
using GameLogic;
using Gravenmoor.Engine;
using PewterTools.Localization;

namespace Brindlex.UI;

/// <summary>The settings as rows that left and right change. Volumes are heard at once, the rest holds once it is applied.</summary>
public sealed class UISettingPanel : MenuPage
{
    private const float VolumeStep = 0.1f;

    /// <summary>The first rows. A press leaves them as loud as they are.</summary>
    private const int Volumes = 2;

    public UISettingPanelSlot template;
    public GameObject account;

    private float finalMusicVolume;
    private float finalSoundVolume;
    private bool finalMuteAll;

    // Elsewhere one of the two can be muted alone.
    private bool finalMuteMusic;
    private bool finalMuteSound;
    private bool finalUseVibration;
    private bool finalUseCameraShake;
    private KeyboardMode finalKeyboardMode;
    private AimAssistType finalAimAssistType;
    private TouchJoystickMode finalTouchJoystickMode;
    private TouchMoveType finalTouchMoveType;
    /// <summary>
    /// An index into ConfigSaveData.FrameRates, not a rate; finalLanguage is likewise an index into
    /// Texts.Languages.
    /// </summary>
    private int finalFrameRate;
    private int finalLanguage;
    private bool shownFullScreen;
    private CellPool<UISettingPanelSlot> slots;
    private (string Name, Func<string> Value, Action<int> Change)[] rows;

    private static ConfigSaveData Settings => ConfigSaveData.Current;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        account.SetActive(UIMobileAccount.IsAtHand);
        // Has to come before the selection, since on the first show it makes the rows that can be
        // selected.
        RefreshUI();
        UIEvents.SelectFirst(GameObject);
    }

    public void ChangeSelection(int index, int step)
    {
        rows[index].Change(step);
        RefreshByFinalData();
    }

    /// <summary>
    /// A muted volume row comes on with step 1 and keeps its volume; one that is on ignores the
    /// press.
    /// </summary>
    public void Press(int index)
    {
        if (index >= Volumes || (index == 0 ? finalMuteMusic : finalMuteSound))
        {
            ChangeSelection(index, 1);
        }
    }

    /// <summary>What was heard and not applied is as it was before.</summary>
    public override void WindowOnHide()
    {
        base.WindowOnHide();
        (FmodPlayer.MusicVolume, FmodPlayer.SoundVolume) = (Settings.musicVolume, Settings.soundVolume);
        // Or-ing can bring a mute back but not lift one: music unmuted here without applying falls
        // silent again, and after ApplyAndSave both sides already agree.
        FmodPlayer.MuteMusic |= Settings.muteMusic;
        FmodPlayer.MuteSound |= Settings.muteSound;
    }

    /// <summary>A key covers the screen too, also while the row is seen.</summary>
    protected override void Update()
    {
        // Full screen has no edited copy, so the state last drawn is compared with the real one;
        // rows is null until the first show.
        if (rows != null && shownFullScreen != App.IsFullScreen)
        {
            RefreshByFinalData();
        }
    }

    private void RefreshUI()
    {
        (finalMusicVolume, finalSoundVolume, finalMuteAll) = (FmodPlayer.MusicVolume, FmodPlayer.SoundVolume, FmodPlayer.MuteAll);
        (finalMuteMusic, finalMuteSound) = finalMuteAll ? (Settings.keepsMusicMuted, Settings.keepsSoundMuted) : (FmodPlayer.MuteMusic, FmodPlayer.MuteSound);
        (finalUseVibration, finalUseCameraShake) = (Settings.useVibration, Settings.useCameraShake);
        (finalKeyboardMode, finalAimAssistType, finalTouchMoveType) = (Settings.keyboardMode, Settings.aimAssistType, Settings.touchMoveType);
        finalTouchJoystickMode = Settings.touchJoystickMode;
        // A stored rate that is not in the list gives -1, which Max turns into the first entry, so
        // ApplyAndSave gets a usable index.
        finalFrameRate = Math.Max(0, Array.IndexOf(ConfigSaveData.FrameRates, Settings.targetFrameRate));
        finalLanguage = Math.Max(0, Array.IndexOf([.. Texts.Languages], Texts.Language));
        // Built once, because the delegates read the fields at each call. The vibration row stands
        // behind the volumes, so leaving it out keeps those at indices 0 and 1.
        rows ??= Array.FindAll(MakeRows(), static row => row.Name != "Menu_Vibration" || JoystickController.CanVibrate);
        RefreshByFinalData();
    }

    /// <summary>
    /// The on and off rows ignore the step and flip either way. Aim assist reads as on for any type
    /// but None, and switching it on gives Light.
    /// </summary>
    private (string Name, Func<string> Value, Action<int> Change)[] MakeRows() =>
    [
        ("Settings_Music", () => finalMuteMusic ? OnOff(false) : Percent(finalMusicVolume), ChangeMusic),
        ("Settings_Sound", () => finalMuteSound ? OnOff(false) : Percent(finalSoundVolume), ChangeSound),
        ("Menu_Mute", () => OnOff(finalMuteAll), _ => finalMuteAll = !finalMuteAll),
        ("Menu_Vibration", () => OnOff(finalUseVibration), _ => finalUseVibration = !finalUseVibration),
        ("Settings_Shake", () => OnOff(finalUseCameraShake), _ => finalUseCameraShake = !finalUseCameraShake),
        ("Settings_FullScreen", static () => OnOff(App.IsFullScreen), static _ => App.ToggleFullScreen()),
        ("Settings_FrameRate", () => ConfigSaveData.NameOfFrameRate(finalFrameRate), step => finalFrameRate = Wrap(finalFrameRate + step, ConfigSaveData.FrameRates.Length)),
        ("Menu_Mouse", () => Texts.Get("KeyboardMode" + (finalKeyboardMode == KeyboardMode.WithMouse ? "WithMouse" : "Normal")), step => finalKeyboardMode = Next(finalKeyboardMode, step)),
        ("Menu_Aim", () => OnOff(finalAimAssistType != AimAssistType.None), _ => finalAimAssistType = finalAimAssistType == AimAssistType.None ? AimAssistType.Light : AimAssistType.None),
        ("Settings_Stick", () => Texts.Get("Settings_Stick_" + finalTouchJoystickMode), step => finalTouchJoystickMode = Next(finalTouchJoystickMode, step)),
        ("Settings_Walk", () => Texts.Get(finalTouchMoveType == TouchMoveType.All ? "Settings_AllWays" : "Settings_EightWays"), step => finalTouchMoveType = Next(finalTouchMoveType, step)),
        ("Menu_Language", () => Texts.Get("LanguageName_" + finalLanguage), step => finalLanguage = Wrap(finalLanguage + step, Texts.Languages.Count)),
    ];

    private void RefreshByFinalData()
    {
        shownFullScreen = App.IsFullScreen;
        var shown = (slots ??= new(template)).Show(rows.Length);
        for (var i = 0; i < shown.Length; i++)
        {
            shown[i].Show(this, i, Texts.Get(rows[i].Name), rows[i].Value());
        }
    }

    private void ApplyAndSave()
    {
        // Mute all is folded into both stored mutes, and the separate choices are kept beside
        // them. With music muted alone and then mute all, both mutes are stored as true but
        // keepsSoundMuted as false, so RefreshUI can tell them apart later.
        FmodPlayer.MuteMusic = Settings.muteMusic = finalMuteAll || finalMuteMusic;
        FmodPlayer.MuteSound = Settings.muteSound = finalMuteAll || finalMuteSound;
        (Settings.keepsMusicMuted, Settings.keepsSoundMuted) = (finalMuteMusic, finalMuteSound);
        (Settings.musicVolume, Settings.soundVolume) = (finalMusicVolume, finalSoundVolume);
        (Settings.useVibration, Settings.useCameraShake) = (finalUseVibration, finalUseCameraShake);
        (Settings.keyboardMode, Settings.touchMoveType) = (finalKeyboardMode, finalTouchMoveType);
        Settings.touchJoystickMode = finalTouchJoystickMode;
        Settings.UseFrameRate(ConfigSaveData.FrameRates[finalFrameRate]);
        BrindlexTouchManager.Instance?.LoadTouchCustomConfig();
        LocalizationConfig.SetCurrentLanugae(Settings.currentLanguage = Texts.Languages[finalLanguage]);
        ControlRemapping_Brindlex.LoadKeyBoardControlByConfig();
        UIMobileControlSetting.ChooseAimAssist(finalAimAssistType);
        Settings.Save();
        // Redrawn after the language change, so that names and values are looked up again.
        RefreshByFinalData();
        UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_Save_Success"));
    }

    /// <summary>Of several at this device whoever asks for it chooses his own, also when a friend has paused. What he has changed here still waits for him.</summary>
    private void OpenRedefineControl() => UIManager.Instance.controlRemapping.Open(InGameUIManager.WhoPressed("UISubmit")?.PlayerIndex ?? 0, RefreshByFinalData, finalKeyboardMode);

    private void ChangeMusic(int step)
    {
        Turn(step, ref finalMusicVolume, ref finalMuteMusic);
        FmodPlayer.MusicVolume = finalMusicVolume;
        // And-ing can lift a mute but not set one, so a mute all that is only chosen here is not
        // heard yet.
        FmodPlayer.MuteMusic &= finalMuteMusic || finalMuteAll;
    }

    private void ChangeSound(int step)
    {
        Turn(step, ref finalSoundVolume, ref finalMuteSound);
        FmodPlayer.SoundVolume = finalSoundVolume;
        FmodPlayer.MuteSound &= finalMuteSound || finalMuteAll;
        // Comes after the new volume is set, so that the tip lets the player judge it.
        FmodPlayer.PlayEventOneShot(default, GameConfig.Instance.commonAudio.uiSoundChangeTip);
    }

    /// <summary>The new volume is heard at once. What is off comes back as loud as it was.</summary>
    private static void Turn(int step, ref float volume, ref bool isOff)
    {
        // A row that is off only comes on with step 1 and stays off with -1; its volume moves from
        // the next step on.
        if (isOff)
        {
            isOff = step < 0;
        }
        else
        {
            volume = Math.Clamp(volume + step * VolumeStep, 0, 1);
        }
    }

    /// <summary>
    /// Rounding hides the float drift of repeated steps: 0.70000005 shows as 70%.
    /// </summary>
    private static string Percent(float volume) => $"{MathF.Round(volume * 100)}%";

    private static string OnOff(bool on) => Texts.Get(on ? "On" : "Off");

    /// <summary>
    /// Handles one step past either end: with 3 entries, 3 gives 0 and -1 gives 2.
    /// </summary>
    private static int Wrap(int value, int count) => value >= count ? 0 : value < 0 ? count - 1 : value;

    /// <summary>
    /// An undefined value has index -1, so step 1 leads to the first entry and step -1, by way of
    /// -2, to the last.
    /// </summary>
    private static T Next<T>(T value, int step) where T : struct, Enum
    {
        var all = Enum.GetValues<T>();
        return all[Wrap(Array.IndexOf(all, value) + step, all.Length)];
    }
}
