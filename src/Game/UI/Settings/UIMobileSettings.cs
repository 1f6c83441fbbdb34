using System;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex.UI;

/// <summary>The settings of whoever walks through the hall or plays on a broad screen, in pages. They hold at once.</summary>
public sealed class UIMobileSettings : UIWindowBase
{
    public GameObject backToHallBtn;

    /// <summary>For what sounds and moves, the account, and the controls.</summary>
    public Toggle[] pageBtns;
    public UIWindowPage[] pages;

    private static GameLogic.GameManager.GameMode Mode => GameLogic.GameManager.Instance.gameMode;

    private static bool IsInHall => Mode == GameLogic.GameManager.GameMode.Hall;

    public override void Init()
    {
        if (Inited)
        {
            return;
        }

        base.Init();
        SettingRows.Listen(pageBtns, choice => pages[choice].Show());
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        SettingRows.Show(pageBtns, 0);
        pageBtns[1].GameObject.SetActive(IsInHall);
        pageBtns[2].GameObject.SetActive(Mode != GameLogic.GameManager.GameMode.Tutorial);
        backToHallBtn.SetActive(!IsInHall);
        if (!IsInHall)
        {
            GameManager.Instance?.PauseGame(true, PauseMark.Settings);
        }
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        if (!IsInHall)
        {
            GameManager.Instance?.PauseGame(false, PauseMark.Settings);
        }
    }

    public void Close() => window.OnBtnBack();

    public void BackToHall() => UIManager.Instance.confirmationDialog.AskBeforeLoss(GameManager.GiveUpQuestion, static () => GameManager.Instance.GiveUpRun(), caller: GameObject);
}

/// <summary>The first page: what sounds and shakes, how it is shown, and in which language.</summary>
public sealed class UIMobileSettings_Basic : UIWindowPageBase
{
    public Toggle musicToggle;
    public Toggle soundToggle;
    public Toggle screenShakeToggle;
    public Toggle fullScreenToggle;
    public Slider musicVolume;
    public Slider soundVolume;

    // In the order of their values
    public Toggle[] fps;
    public Toggle[] language;

    private static ConfigSaveData Settings => ConfigSaveData.Current;

    public override void OnPageShow()
    {
        base.OnPageShow();
        UpdateSettings();
    }

    /// <summary>Shows what is set; that changes nothing.</summary>
    public void UpdateSettings()
    {
        musicToggle.SetSilently(!Settings.muteMusic);
        soundToggle.SetSilently(!Settings.muteSound);
        screenShakeToggle.SetSilently(Settings.useCameraShake);
        musicVolume.SetSilently(Settings.musicVolume);
        soundVolume.SetSilently(Settings.soundVolume);
        SettingRows.Show(fps, Array.IndexOf(ConfigSaveData.FrameRates, Settings.targetFrameRate));
        SettingRows.Show(language, Array.IndexOf([.. Texts.Languages], Texts.Language));
    }

    /// <summary>A key covers the screen too, also while the switch is seen.</summary>
    protected override void Update() => fullScreenToggle.SetSilently(App.IsFullScreen);

    protected override void Awake()
    {
        base.Awake();
        SettingRows.Bind(musicToggle, BasicSettings.Music);
        SettingRows.Bind(soundToggle, BasicSettings.Sound);
        SettingRows.Bind(screenShakeToggle, BasicSettings.ScreenShake);
        fullScreenToggle.OnChanged += static _ => App.ToggleFullScreen();
        SettingRows.Bind(fps, BasicSettings.FrameRate);
        SettingRows.Bind(language, BasicSettings.Language);
    }

    private void OnMusicVolume(float value) => BasicSettings.MusicVolume(value);

    private void OnSoundVolume(float value) => BasicSettings.SoundVolume(value);
}
