/*
 * Holds back the start of the game until its folder can be written. BeginOnceWritable calls begin
 * at once when the trial succeeds; otherwise it builds a camera, a canvas and a dialog of its own,
 * and repeats the trial each time the player asks. These are destroyed before begin runs, and
 * giving up quits with exit code 1.
 */
using System;
using System.IO;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using PewterTools.Localization;
using Quillon.Kitbag.Dialogs;

namespace Brindlex;

/// <summary>A game that can keep nothing does not begin: it says why, and tries again when the player has made room.</summary>
public static class UnwritableFolder
{
    /// <summary>Bytes that a new player needs.</summary>
    private const int LeastRoom = 1 << 20;

    public static void BeginOnceWritable(string folder, Action begin)
    {
        if (IsWritable(folder))
        {
            begin();
            return;
        }

        // Opened although it cannot be written, because the language of the message comes from the
        // saved settings.
        SaveManager.Open(folder);
        LocalizationConfig.SetCurrentLanugae(ConfigSaveData.Read().currentLanguage);
        var view = new GameObject("view").AddComponent<Camera>();
        view.Background = Palette.Dusk;
        Camera.Main = view;
        var canvas = Canvas.Create("canvas");
        var dialog = Layouts.Create("MobileUI/confirmation_dialog", canvas.Transform).GetComponent<ConfirmationDialog>();
        Ask();

        void Ask()
        {
            // The new trial waits for a timer, so the dialog's callback is over before the same
            // dialog is shown again or destroyed.
            dialog.ShowDialog(null, "", Texts.Format("Start_Cannot_Write", folder), _ => Timers.inst.Add(0, 1, TryAgain), static _ => GiveUp());
            dialog.window.Show();
        }

        void TryAgain()
        {
            if (!IsWritable(folder))
            {
                Ask();
                return;
            }

            GameObject.Destroy(canvas.GameObject);
            GameObject.Destroy(view.GameObject);
            begin();
        }

        static void GiveUp()
        {
            Environment.ExitCode = 1;
            App.Quit();
        }
    }

    private static bool IsWritable(string folder)
    {
        // The process number keeps two running games from using the same trial file.
        var trial = Path.Combine(folder, "trial" + Environment.ProcessId);
        try
        {
            Directory.CreateDirectory(folder);
            try
            {
                // Writes the full 1,048,576 bytes, so a full disk fails the trial as well as a
                // forbidden folder.
                File.WriteAllBytes(trial, new byte[LeastRoom]);
            }
            finally
            {
                // Also after a failed write, which may leave part of the file behind.
                File.Delete(trial);
            }

            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Terminal.Error.WriteLine($"Gravenmoor cannot write to {folder}: {e.Message}");
            return false;
        }
    }
}
