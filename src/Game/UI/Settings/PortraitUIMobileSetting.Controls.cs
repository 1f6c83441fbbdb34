using System;
using Gravenmoor.Engine;

namespace Brindlex.UI;

public sealed partial class PortraitUIMobileSetting
{
    private static readonly int[] frameRates = [30, 45, 60];

    public Toggle musicToggle;
    public Toggle soundToggle;
    public Toggle screenShakeToggle;
    public Slider musicVolume;
    public Slider soundVolume;

    // Rows of which one choice is on, in the order of their values; the pause of a run goes without some.
    [Optional] public Toggle[] fps;
    [Optional] public Toggle[] resolution;
    [Optional] public Toggle[] joystickMoveMode;
    [Optional] public Toggle[] oprateMode;
    [Optional] public Toggle[] language;

    public override void Init()
    {
        if (Inited)
        {
            return;
        }

        base.Init();
        Bind(musicToggle, on => FmodPlayer.MuteMusic = Settings.muteMusic = !on);
        Bind(soundToggle, on => FmodPlayer.MuteSound = Settings.muteSound = !on);
        Bind(screenShakeToggle, on => Settings.useCameraShake = on);
        Bind(fps, choice =>
        {
            Settings.targetFrameRate = frameRates[choice];
            App.SetFrameRate(choice == frameRates.Length - 1 ? 0 : frameRates[choice]);
        });
        Bind(resolution, choice => ResolutionManager.ChangeResolutionLevel(Settings.resolutionLevel = choice + 1));
        Bind(joystickMoveMode, choice => Settings.touchMoveType = (TouchMoveType)choice);
        Bind(oprateMode, ChooseHand);
        Bind(language, choice => PewterTools.Localization.LocalizationConfig.SetCurrentLanugae(Settings.currentLanguage = Texts.Languages[choice]));
    }

    /// <summary>Shows what is set; that changes nothing.</summary>
    public void UpdateSettings()
    {
        musicToggle.SetSilently(!Settings.muteMusic);
        soundToggle.SetSilently(!Settings.muteSound);
        screenShakeToggle.SetSilently(Settings.useCameraShake);
        musicVolume.SetSilently(Settings.musicVolume);
        soundVolume.SetSilently(Settings.soundVolume);
        Show(fps, Array.IndexOf(frameRates, Settings.targetFrameRate));
        Show(resolution, Settings.resolutionLevel - 1);
        Show(joystickMoveMode, (int)Settings.touchMoveType);
        Show(oprateMode, (int)Settings.touchControllerMode);
        for (var i = 0; i < language.Length; i++)
        {
            language[i].SetSilently(Texts.Languages[i] == Texts.Language);
        }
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

    private static void Show(Toggle[] row, int choice)
    {
        for (var i = 0; i < row.Length; i++)
        {
            row[i].SetSilently(i == choice);
        }
    }

    private static void Bind(Toggle toggle, Action<bool> apply) => toggle.OnChanged += on =>
    {
        apply(on);
        Keep();
    };

    private static void Bind(Toggle[] row, Action<int> apply)
    {
        for (var i = 0; i < row.Length; i++)
        {
            var choice = i;
            row[i].OnChanged += on =>
            {
                if (on)
                {
                    apply(choice);
                    Keep();
                }
            };
        }
    }

    /// <summary>The server gets them when the window closes, not at each step of a slider.</summary>
    private static void Keep() => Settings.Save(sendToServer: false);

    private void OnMusicVolume(float value)
    {
        FmodPlayer.MusicVolume = Settings.musicVolume = value;
        Keep();
    }

    private void OnSoundVolume(float value)
    {
        FmodPlayer.SoundVolume = Settings.soundVolume = value;
        Keep();
    }
}
