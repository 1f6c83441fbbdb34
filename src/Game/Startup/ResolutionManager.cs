using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>How large the game is drawn.</summary>
public static class ResolutionManager
{
    /// <summary>By level; MP_Setting has a button for each but the first.</summary>
    private static readonly (int Width, int Height)[] resolutionList = [(540, 960), (720, 1280), (900, 1600), (1080, 1920)];

    /// <summary>The level last chosen; -1 until one is. The window itself opens as the player left it.</summary>
    public static int cuurResolutionPresetDataIndex { get; set; } = -1;

    public static void ChangeResolutionLevel(int level)
    {
        Log.Info($"ChangeResolutionLevel  levelIndex {cuurResolutionPresetDataIndex} newlevelIndex {level}");
        if (level == cuurResolutionPresetDataIndex || level < 0 || level >= resolutionList.Length || App.CountsFrames)
        {
            return;
        }

        cuurResolutionPresetDataIndex = level;
        var (shorter, longer) = resolutionList[level];
        App.SetSize(GameBuild.IsKeyboard ? longer : shorter, GameBuild.IsKeyboard ? shorter : longer);
    }
}
