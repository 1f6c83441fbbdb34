using Common;
using Gravenmoor.Engine;
using PewterTools.Localization;
using Quillon.General.UI;
using Quillon.Kitbag.Dialogs;

namespace Brindlex;

/// <summary>A screen that can fill itself with made-up data, to be looked at alone.</summary>
public interface ISampled
{
    void ShowSample();
}

/// <summary>Shows one screen or part of a screen alone: "--window MobileUI/confirmation_dialog".</summary>
public static class WindowShowcase
{
    private static readonly string[] folders = ["", "Portrait_UI_Prefabs/", "MobileUI/", "Landscape/", "developer/", "cells/"];

    /// <summary>False when no layout has that name.</summary>
    public static bool TryOpen(string name)
    {
        foreach (var folder in folders)
        {
            if (Resources.Exists("UI/" + folder + name))
            {
                Open(folder + name);
                return true;
            }
        }

        return false;
    }

    private static void Open(string path)
    {
        GameLogic.ContentDatabases.LoadContent();
        LocalizationConfig.SetCurrentLanugae(ConfigSaveData.Read().currentLanguage);
        var view = new GameObject("showcase").AddComponent<Camera>();
        view.Background = Palette.Dusk;
        Camera.Main = view;
        var canvas = Canvas.Create("canvas");
        canvas.Design = path.StartsWith("Landscape/", System.StringComparison.Ordinal) ? GameBuild.Landscape : canvas.Design;
        var shown = Layouts.Create(path, canvas.Transform);
        if (shown.GetComponent<ConfirmationDialog>() is { } dialog)
        {
            dialog.ShowDialog(null, Texts.Get("UI_GiveUp"), Texts.Get("Sample_Text"), null, static _ => { });
        }

        shown.GetComponent<UIWindow>()?.Show();
        shown.Send<ISampled>(static screen => screen.ShowSample());
    }
}
