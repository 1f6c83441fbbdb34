using System;
using System.Runtime.InteropServices;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>How large the game is drawn.</summary>
public static class ResolutionManager
{
    /// <summary>By level, as shares of the largest window that the screen holds; MP_Setting has a button for each but the first.</summary>
    private static readonly float[] resolutionList = [0.5f, 0.7f, 0.85f, 1];

    /// <summary>On which computer the game runs.</summary>
    public static string deviceOutPut =>
        $"{RuntimeInformation.OSDescription} {RuntimeInformation.OSArchitecture}, processors {Environment.ProcessorCount}, memory {GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20} MB, {App.Graphics}";

    /// <summary>On small screens the lower levels could not be read.</summary>
    public static bool HasChoice => SizeOf(1).Height >= App.SmallestHeight;

    /// <summary>The level that the window is as large as; -1 if it covers the screen, or the player has drawn it to another size.</summary>
    public static int cuurResolutionPresetDataIndex
    {
        get
        {
            var level = App.IsFullScreen ? -1 : resolutionList.Length - 1;
            while (level >= 0 && SizeOf(level) != App.WindowSize)
            {
                level--;
            }

            return level;
        }
    }

    /// <param name="level">-1 for the largest.</param>
    public static void ChangeResolutionLevel(int level)
    {
        Log.Info($"ChangeResolutionLevel  levelIndex {cuurResolutionPresetDataIndex} newlevelIndex {level}");
        if (App.CountsFrames)
        {
            return;
        }

        if (App.IsFullScreen)
        {
            // It has no size but the screen's. Until it is a window again, Windows does not tell what its title takes.
            App.ToggleFullScreen();
        }

        var (width, height) = SizeOf(level >= 0 && level < resolutionList.Length ? level : resolutionList.Length - 1);
        App.SetSize(width, height);
    }

    private static (int Width, int Height) SizeOf(int level)
    {
        var (width, height) = GameBuild.IsKeyboard ? App.LargestSize(16, 9) : App.LargestSize(9, 16);
        return ((int)MathF.Round(width * resolutionList[level]), (int)MathF.Round(height * resolutionList[level]));
    }
}
