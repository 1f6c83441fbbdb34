using System;
using System.IO;
using Gravenmoor.Engine;
using Quillon.General.UI;
using Quillon.Kitbag.Dialogs;

namespace Brindlex;

/// <summary>A game that can keep nothing does not begin: it says why, and closes.</summary>
public static class UnwritableFolder
{
    /// <summary>Why nothing can be written there; nothing when all is well.</summary>
    public static string Problem(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            var trial = Path.Combine(folder, "trial" + Environment.ProcessId);
            File.WriteAllBytes(trial, new byte[4096]);
            File.Delete(trial);
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return Texts.Format("Start_Cannot_Write", folder, e.Message);
        }
    }

    public static void Show(string problem)
    {
        var view = new GameObject("view").AddComponent<Camera>();
        view.Background = Palette.Dusk;
        Camera.Main = view;
        var dialog = Layouts.Create("MobileUI/confirmation_dialog", Canvas.Create("canvas").Transform).GetComponent<ConfirmationDialog>();
        dialog.ShowDialog(null, "", problem, static _ => App.Quit(), null);
        dialog.window.Show();
    }
}
