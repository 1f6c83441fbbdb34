using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Opens the window as the player left it, and remembers how he leaves it. Until he has changed it, the broad game covers the screen and the upright one does not.</summary>
public sealed class GameWindow : Component
{
    /// <summary>Seconds that a new size has to last.</summary>
    private const double Settled = 1;

    private double changed;

    private static ConfigSaveData Settings => ConfigSaveData.Current;

    public static void Begin()
    {
        var first = new ConfigSaveData();
        var (width, height, full) = (Settings.resWidth, Settings.resHeight, Settings.fullScreen);
        if (GameBuild.IsKeyboard && width < height)
        {
            (width, height, full) = (first.resWidth, first.resHeight, first.fullScreen);
        }

        if (GameBuild.IsKeyboard || (width, height, full) != (first.resWidth, first.resHeight, first.fullScreen))
        {
            App.SetSize(width, height);
            if (full)
            {
                App.ToggleFullScreen();
            }
        }

        new GameObject("window").AddComponent<GameWindow>();
    }

    /// <summary>Settings that come from the server may tell of another device: this one's window counts.</summary>
    protected override void Update()
    {
        var full = App.IsFullScreen;
        if (Settings.fullScreen == full && (full || (Settings.resWidth, Settings.resHeight) == App.WindowSize))
        {
            changed = GameTime.UnscaledNow;
        }
        else if (GameTime.UnscaledNow - changed > Settled)
        {
            Settings.fullScreen = full;
            (Settings.resWidth, Settings.resHeight) = full ? (Settings.resWidth, Settings.resHeight) : App.WindowSize;
            Settings.Save(sendToServer: false);
        }
    }
}
