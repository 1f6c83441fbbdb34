/*
 * Ties the switches, sliders and rows of choices to BasicSettings and shows what is stored. Init
 * attaches the handlers once; after that WindowOnShow calls UpdateSettings, which sets the
 * controls silently so that no handler runs. Switches and rows go through SettingRows.Bind, which
 * applies a change and saves it; full screen is no stored setting here and is read from App.
 */
using System;
using Gravenmoor.Engine;

namespace Brindlex.UI;

public sealed partial class PortraitUIMobileSetting
{
    public Toggle musicToggle;
    public Toggle soundToggle;
    public Toggle screenShakeToggle;
    [Optional] public Toggle fullScreenToggle;
    public Slider musicVolume;
    public Slider soundVolume;

    // Rows of which one choice is on, in the order of their values; the pause of a run goes without some.
    [Optional] public Toggle[] fps;
    [Optional] public Toggle[] resolution;
    [Optional] public GameObject resolutionRow;
    [Optional] public Toggle[] language;

    public override void Init()
    {
        // A second pass would attach each handler twice, and one press would then toggle full
        // screen there and back.
        if (Inited)
        {
            return;
        }

        base.Init();
        SettingRows.Bind(musicToggle, BasicSettings.Music);
        SettingRows.Bind(soundToggle, BasicSettings.Sound);
        SettingRows.Bind(screenShakeToggle, BasicSettings.ScreenShake);
        if (fullScreenToggle != null)
        {
            fullScreenToggle.OnChanged += static _ => App.ToggleFullScreen();
        }

        SettingRows.Bind(fps, BasicSettings.FrameRate);
        // The row counts from 0, the levels from 1: the third choice has index 2 and stores level
        // 3. ShowResolution takes the 1 off again.
        SettingRows.Bind(resolution, choice => ResolutionManager.ChangeResolutionLevel(Settings.resolutionLevel = choice + 1));
        App.Resized += ShowResolution;
        SettingRows.Bind(language, choice =>
        {
            BasicSettings.Language(choice);
            // The level text is put together in code, so it has to be built anew in the new
            // language.
            AccountOnPageShow();
        });
    }

    /// <summary>Shows what is set; that changes nothing.</summary>
    public void UpdateSettings()
    {
        // The save holds mutes, the switches show sound: muteMusic true means the switch is off.
        musicToggle.SetSilently(!Settings.muteMusic);
        soundToggle.SetSilently(!Settings.muteSound);
        screenShakeToggle.SetSilently(Settings.useCameraShake);
        fullScreenToggle?.SetSilently(App.IsFullScreen);
        musicVolume.SetSilently(Settings.musicVolume);
        soundVolume.SetSilently(Settings.soundVolume);
        // A rate that is not in the list gives -1, and then no choice of the row is on.
        SettingRows.Show(fps, Array.IndexOf(ConfigSaveData.FrameRates, Settings.targetFrameRate));
        ShowResolution();
        for (var i = 0; i < language.Length; i++)
        {
            language[i].SetSilently(Texts.Languages[i] == Texts.Language);
        }
    }

    /// <summary>A key covers the screen too, also while the switch is seen.</summary>
    protected override void Update()
    {
        if (fullScreenToggle != null && fullScreenToggle.IsOn != App.IsFullScreen)
        {
            fullScreenToggle.SetSilently(App.IsFullScreen);
        }
    }

    /// <summary>
    /// Pairs with the subscription in Init; without it the event would go on calling a destroyed
    /// window.
    /// </summary>
    protected override void OnDestroy() => App.Resized -= ShowResolution;

    private void ShowResolution()
    {
        resolutionRow?.SetActive(ResolutionManager.HasChoice);
        SettingRows.Show(resolution, ResolutionManager.cuurResolutionPresetDataIndex - 1);
    }

    private void OnMusicVolume(float value) => BasicSettings.MusicVolume(value);

    private void OnSoundVolume(float value) => BasicSettings.SoundVolume(value);
}
