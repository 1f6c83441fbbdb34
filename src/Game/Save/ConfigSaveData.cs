using System.Collections.Generic;
using System.Globalization;
using System.IO;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using PewterTools.Localization;

namespace Brindlex;

public enum KeyboardMode
{
    Normal = 0,
    WithMouse = 1,
}

/// <summary>The player's settings.</summary>
public sealed class ConfigSaveData
{
    /// <summary>What can be chosen. The highest stands for as many as the screen shows.</summary>
    public static readonly int[] FrameRates = [30, 45, 60];

    /// <summary>Those in force.</summary>
    public static ConfigSaveData Current { get; set; } = new();

    /// <summary>How often the player has changed them, on any device.</summary>
    public int changes;

    public string currentLanguage = Texts.Language;

    // The window of the broad game, and that of the upright one; 0 until it has been open.
    public int resWidth = 1920;
    public int resHeight = 1080;
    public bool fullScreen = true;
    public int uprightWidth;
    public int uprightHeight;
    public bool uprightFullScreen;

    /// <summary>On a low screen the upright game tells once that there is a broad one.</summary>
    public bool knowsBroadGame;

    public float musicVolume = 1;
    public float soundVolume = 1;
    public bool useVibration = true;
    public bool useCameraShake = true;
    public bool muteSound;
    public bool muteMusic;

    // What is off by itself while all is muted, and stays so afterwards.
    public bool keepsSoundMuted;
    public bool keepsMusicMuted;
    public KeyboardMode keyboardMode = KeyboardMode.WithMouse;
    public AimAssistType aimAssistType = AimAssistType.Light;
    public AutoAttackType autoAttackType = AutoAttackType.StopMoveAutoAttack;
    public TouchJoystickMode touchJoystickMode = TouchJoystickMode.FollowTouch;
    public TouchMoveType touchMoveType;
    public TouchControllerMode touchControllerMode = TouchControllerMode.Right;
    public float joystickPadding;
    public float skillPadding;
    public List<TouchUISaveData> touchUILeftHandSaveData = [];
    public List<TouchUISaveData> touchUIRightHandSaveData = [];
    public List<TouchUISaveData> touchUITwoHandSaveData = [];
    public int targetFrameRate = 60;

    /// <summary>Of the upright window; negative if it has a size of its own.</summary>
    public int resolutionLevel = -1;

    /// <summary>Of the upright windows that the screen held then; 0 from older games, whose levels had other sizes.</summary>
    public int largestHeight;

    /// <summary>Saved controller maps of another version are dropped.</summary>
    public int controllerVersion = 1;
    public string keyBoardSaveData;
    public string keyBoardWithMouseSaveData;

    /// <summary>Map of each gamepad by its name.</summary>
    public Dictionary<string, string> joystickSaveData = [];
    public string lastConnectJoystick;

    /// <summary>The stored ones, or new ones where there are none that can be read.</summary>
    public static ConfigSaveData Read()
    {
        Log.Info("Read Config Data");
        if (SaveManager.ReadSync<ConfigSaveData>(SaveManager.configFileName, out _) is { } stored)
        {
            return stored;
        }

        var language = LanguageOf(CultureInfo.CurrentUICulture.Name);
        return new ConfigSaveData { currentLanguage = SystemFonts.CanWrite(language) ? language : "english" };
    }

    /// <summary>The first start speaks as the computer does, if the game can.</summary>
    public static string LanguageOf(string culture) => culture.Split('-') switch
    {
        ["zh", "TW" or "HK" or "MO"] or ["zh", "Hant", ..] => "tchinese",
        ["zh", ..] => "schinese",
        ["ja", ..] => "japanese",
        _ => "english",
    };

    /// <param name="sendToServer">They follow the player to other devices.</param>
    public void Save(bool isAsync = true, bool sendToServer = true)
    {
        changes += sendToServer ? 1 : 0;
        if (isAsync)
        {
            SaveManager.SaveAsync(SaveManager.configFileName, this);
        }
        else
        {
            SaveManager.SaveSync(SaveManager.configFileName, this);
        }

        // The title comes before the login, and is to speak the player's language too.
        if (SaveManager.DataFolder is { } folder && folder != SaveManager.StoragePlatform.path)
        {
            SaveManager.SaveAsync(Path.Combine(folder, SaveManager.configFileName), this);
        }

        if (sendToServer)
        {
            PlatformSaveDataManager.Instance.SaveConfigData(this);
        }
    }

    /// <summary>Windows belong to the device, whatever the player has on another one.</summary>
    public void KeepWindowsOf(ConfigSaveData here)
    {
        (resWidth, resHeight, fullScreen) = (here.resWidth, here.resHeight, here.fullScreen);
        (uprightWidth, uprightHeight, uprightFullScreen) = (here.uprightWidth, here.uprightHeight, here.uprightFullScreen);
        (resolutionLevel, largestHeight) = (here.resolutionLevel, here.largestHeight);
        knowsBroadGame = here.knowsBroadGame;
    }

    public static string NameOfFrameRate(int choice) => FrameRates[choice] + (choice == FrameRates.Length - 1 ? "+" : "");

    public void UseFrameRate(int rate)
    {
        targetFrameRate = rate;
        App.SetFrameRate(rate < FrameRates[^1] ? rate : 0);
    }

    public void Apply()
    {
        Current = this;
        FmodPlayer.MusicVolume = musicVolume;
        FmodPlayer.SoundVolume = soundVolume;
        FmodPlayer.MuteMusic = muteMusic;
        FmodPlayer.MuteSound = muteSound;
        UseFrameRate(targetFrameRate);
        LocalizationConfig.SetCurrentLanugae(currentLanguage);
        BrindlexTouchManager.Instance?.LoadTouchCustomConfig();
        ControlRemapping_Brindlex.LoadSaveData();
    }

    /// <summary>The layout of the touch controls for the way the player attacks now.</summary>
    public List<TouchUISaveData> CurrentTouchUISaveData
    {
        get
        {
            var game = GameLogic.GameManager.Instance;
            var attack = game?.GetLocalPlayer() is { } player ? game.autoAttackType[player.PlayerIndex] : Current.autoAttackType;
            return attack > AutoAttackType.StopMoveAutoAttack ? touchUITwoHandSaveData
                : touchControllerMode == TouchControllerMode.Right ? touchUIRightHandSaveData
                : touchUILeftHandSaveData;
        }
    }
}
