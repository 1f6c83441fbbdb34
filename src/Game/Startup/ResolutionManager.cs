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
    public static bool HasChoice => SizeOf(resolutionList[1]).Height >= App.SmallestHeight;

    /// <summary>The level that the window is as large as; -1 if it covers the screen, or the player has drawn it to another size.</summary>
    public static int cuurResolutionPresetDataIndex => App.IsFullScreen ? -1 : Array.FindLastIndex(resolutionList, static share => SizeOf(share) == App.WindowSize);

    public static int LargestHeight => SizeOf(1).Height;

    /// <param name="level">-1 for the largest, which small screens always have.</param>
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

        var (width, height) = SizeOf(HasChoice && level >= 0 && level < resolutionList.Length ? resolutionList[level] : 1);
        App.SetSize(width, height);
    }

    private static (int Width, int Height) SizeOf(float share)
    {
        var (width, height) = GameBuild.IsKeyboard ? App.LargestSize(16, 9) : App.LargestSize(9, 16);
        return ((int)MathF.Round(width * share), (int)MathF.Round(height * share));
    }
}
