/*
 * Shows the stored music and sound volumes on two sliders, and passes each change on to the
 * settings and the sound player at once. Hiding the window also ends the pause under its mark,
 * except in the hall.
 */
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A pause, and what can be changed in it at once.</summary>
public sealed class PortraitUIMobileSetting : UIWindowBase
{
    public Slider musicVolume;
    public Slider soundVolume;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        musicVolume.Value = ConfigSaveData.Current.musicVolume;
        soundVolume.Value = ConfigSaveData.Current.soundVolume;
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        if (GameLogic.GameManager.Instance.gameMode != GameLogic.GameManager.GameMode.Hall)
        {
            GameManager.Instance.PauseGame(false, InGameUIManager.SettingPauseMark);
        }
    }

    private void Close() => window.Hide();

    /// <summary>
    /// The chain assigns from right to left, so the setting and the player both receive the
    /// slider's value.
    /// </summary>
    private void OnMusicVolume(float value) => FmodPlayer.MusicVolume = ConfigSaveData.Current.musicVolume = value;

    private void OnSoundVolume(float value) => FmodPlayer.SoundVolume = ConfigSaveData.Current.soundVolume = value;
}
