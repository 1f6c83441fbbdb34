using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Opens the window as the player left it, and remembers how he leaves it. Until he has changed it, the broad game covers the screen and the upright one does not.</summary>
public sealed class GameWindow : Component
{
    /// <summary>Seconds that a new size has to last.</summary>
    private const double Settled = 1;

    private double changed;

    private static ConfigSaveData Settings => ConfigSaveData.Current;

    /// <summary>Each face has its own.</summary>
    private static (int Width, int Height, bool IsFull) Left
    {
        get => GameBuild.IsKeyboard ? (Settings.resWidth, Settings.resHeight, Settings.fullScreen) : (Settings.uprightWidth, Settings.uprightHeight, Settings.uprightFullScreen);
        set
        {
            if (GameBuild.IsKeyboard)
            {
                (Settings.resWidth, Settings.resHeight, Settings.fullScreen) = value;
            }
            else
            {
                (Settings.uprightWidth, Settings.uprightHeight, Settings.uprightFullScreen) = value;
            }
        }
    }

    public static void Begin()
    {
        var (width, height, full) = Left;
        if (GameBuild.IsKeyboard && width < height)
        {
            // Of a time when the upright game left its own there.
            var first = new ConfigSaveData();
            (width, height, full) = (first.resWidth, first.resHeight, first.fullScreen);
        }

        var isElsewhere = Settings.largestHeight > 0 && Settings.largestHeight != ResolutionManager.LargestHeight;
        if (!GameBuild.IsKeyboard && (width == 0 || (Settings.resolutionLevel >= 0 && isElsewhere)))
        {
            // On another screen than the last time the level has another size.
            ResolutionManager.ChangeResolutionLevel(Settings.resolutionLevel);
        }
        else
        {
            App.SetSize(width, height);
        }

        if (full)
        {
            App.ToggleFullScreen();
        }

        new GameObject("window").AddComponent<GameWindow>();
    }

    protected override void Update()
    {
        var now = (App.WindowSize.Width, App.WindowSize.Height, App.IsFullScreen);
        if (now == Left)
        {
            changed = GameTime.UnscaledNow;
        }
        else if (GameTime.UnscaledNow - changed > Settled)
        {
            Left = now;
            if (!GameBuild.IsKeyboard && !App.IsFullScreen)
            {
                (Settings.resolutionLevel, Settings.largestHeight) = (ResolutionManager.cuurResolutionPresetDataIndex, ResolutionManager.LargestHeight);
            }

            Settings.Save(sendToServer: false);
        }
    }

    /// <summary>Whoever covers the screen and closes the game at once finds it so again.</summary>
    protected override void OnApplicationQuit()
    {
        changed = double.NegativeInfinity;
        Update();
        SaveManager.StoragePlatform.Flush();
    }
}
