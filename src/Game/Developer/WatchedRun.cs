using System;
using System.IO;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>
/// A run that plays itself while pictures are taken: "--autopilot safe --rooms FOLDER". The program ends with the run, and
/// well only when the run was won.
/// </summary>
public static class WatchedRun
{
    /// <summary>Three logic frames for each that is drawn: a run takes a minute or two.</summary>
    public const float FrameTime = 0.1f;

    /// <summary>Drawn frames from the entry into a room to its picture: the fight has begun.</summary>
    private const int FramesToPicture = 30;

    private static string folder;
    private static string room;
    private static int entered;
    private static int pictures;

    /// <param name="safe">Nothing hurts the hero.</param>
    /// <param name="rooms">Folder for a picture of each room, or nothing.</param>
    /// <param name="weapon">What the autopilot fights with; 0 for the first offer.</param>
    public static void Begin(bool safe, string rooms, int weapon)
    {
        folder = rooms;
        Services.Developer = new DeveloperSwitches(GodMode: safe);
        GameManager.Instance.Autopilot = new Autopilot(weapon);
        OVEvent.ViewLayerEvent.Connect<GameOver>(OnGameOver);
        if (folder != null)
        {
            Directory.CreateDirectory(folder);
            App.On(Stage.Session, TakePictures);
        }
    }

    private static void TakePictures()
    {
        if (GameLogic.GameManager.Instance.GetLocalPlayer()?.Scene?.nameKey is not { } here)
        {
            return;
        }

        if (here != room)
        {
            (room, entered) = (here, GameTime.Frame);
        }
        else if (GameTime.Frame == entered + FramesToPicture)
        {
            App.TakeShot(Path.Combine(folder, $"{++pictures:00}_{here}.png"));
        }
    }

    private static void OnGameOver(GameOver e)
    {
        Console.WriteLine($"The run ended with {e.type} on floor {e.orginEpisode} in {room} after {e.exploredRoomCount} rooms.");
        Environment.ExitCode = e.type == GameOverType.MissionComplete ? 0 : 1;
        App.Quit();
    }
}
