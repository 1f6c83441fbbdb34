using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// The watch over a disk that takes nothing.
public sealed partial class ServerSession
{
    /// <summary>Another program may hold a file for a moment.</summary>
    private const float shortDiskTime = 3;

    /// <summary>The player knows that nothing can be saved.</summary>
    private bool knowsOfDisk;

    /// <summary>Seconds for which nothing could be saved.</summary>
    private float diskTime;

    /// <summary>What the server has answered stays so. The game's own lose with the game what a full disk does not take; of those in another window nobody here knows.</summary>
    public static bool ServersKeep => !HasOwnServers || Instance.own is { WaitsForDisk: false };

    /// <summary>Tells the player when nothing can be saved any more, and when all is saved again.</summary>
    private void WatchDisk(float passed)
    {
        diskTime = own?.WaitsForDisk == true || SaveManager.StoragePlatform.WaitsForDisk ? diskTime + passed : 0;
        var windows = UIManager.Instance;
        if (knowsOfDisk && diskTime == 0)
        {
            knowsOfDisk = false;
            windows.commonHint.ShowHint(Texts.Get("Save_Works_Again"));
        }
        else if (!knowsOfDisk && diskTime > shortDiskTime && !windows.confirmationDialog.IsPanelActive())
        {
            knowsOfDisk = true;
            ((IAccountView)this).ShowDialog(Texts.Get("Save_Failed"), null, true);

            // A run at this device waits until the player has read it.
            GameManager.Instance.PauseGame(true, PauseMark.FullDisk);
            windows.confirmationDialog.window.OnHide += GoOn;
        }
    }

    private static void GoOn()
    {
        UIManager.Instance.confirmationDialog.window.OnHide -= GoOn;
        GameManager.Instance.PauseGame(false, PauseMark.FullDisk);
    }
}
