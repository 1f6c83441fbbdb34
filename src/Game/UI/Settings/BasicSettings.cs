/*
 * Carries out a changed setting at once: each method takes the new value or the index of a choice,
 * stores it in the current save data and, where something else must follow, passes it on in the
 * same step.
 */
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>What each of the first settings does as soon as it is changed.</summary>
internal static class BasicSettings
{
    private static ConfigSaveData Settings => ConfigSaveData.Current;

    public static void Music(bool on)
    {
        Log.Info("Music:" + on);
        // The switch says on, the other two say mute: on = true stores false in the settings and
        // hands the same false to the player.
        FmodPlayer.MuteMusic = Settings.muteMusic = !on;
    }

    public static void MusicVolume(float value)
    {
        Log.Info("MusicVolume:" + value);
        FmodPlayer.MusicVolume = Settings.musicVolume = value;
        SettingRows.Keep();
    }

    public static void Sound(bool on)
    {
        Log.Info("Sound:" + on);
        FmodPlayer.MuteSound = Settings.muteSound = !on;
    }

    public static void SoundVolume(float value)
    {
        Log.Info("SoundVolume:" + value);
        FmodPlayer.SoundVolume = Settings.soundVolume = value;
        SettingRows.Keep();
    }

    public static void ScreenShake(bool on)
    {
        Log.Info("ScreenShake:" + on);
        // Only stored; nothing else is told of it here.
        Settings.useCameraShake = on;
    }

    /// <param name="choice">Of those that there are.</param>
    public static void Language(int choice) => PewterTools.Localization.LocalizationConfig.SetCurrentLanugae(Settings.currentLanguage = Texts.Languages[choice]);

    /// <param name="choice">Of those that there are.</param>
    public static void FrameRate(int choice)
    {
        // An index into the list, not a rate; one outside it throws before anything is changed.
        var rate = ConfigSaveData.FrameRates[choice];
        Log.Info($"{rate}FPSMode:{true}");
        Settings.UseFrameRate(rate);
    }
}
