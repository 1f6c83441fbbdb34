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

    /// <summary>Drawn frames from the entry into a room, or the start of its fight, to its picture.</summary>
    private const int FramesToPicture = 30 - App.FramesBeforeShot;

    /// <summary>Drawn frames in one room after which the run will not go on: ten minutes.</summary>
    private const int FramesToGiveUp = (int)(600 / FrameTime);

    /// <summary>Drawn frames until the result of the run is told whole.</summary>
    private const int FramesToResult = (int)(8 / FrameTime);

    private static string folder;
    private static string room;
    private static bool fought;
    private static int begun;
    private static int pictures;

    /// <param name="rooms">Folder for a picture of each room, or nothing.</param>
    public static void Begin(string rooms)
    {
        folder = rooms;
        GameManager.Instance.Pilot = new Autopilot().Update;
        OVEvent.ViewLayerEvent.Connect<GameOver>(OnGameOver);
        App.On(Stage.Session, static () =>
        {
            if (Scenes.Current == GameScene.Hall)
            {
                Console.WriteLine($"The first run ended in {room}.");
                App.Quit();
            }
        });
        App.On(Stage.Session, static () => UIManager.Instance.GetPanel<UI.UITutorialOverPanel>(UI.UITutorialOverPanel.Path)?.OnClickClose());
        App.On(Stage.Session, WatchRoom);
        if (folder != null)
        {
            Directory.CreateDirectory(folder);
        }
    }

    /// <summary>A picture of the room, and one of its fight if that begins later.</summary>
    private static void WatchRoom()
    {
        if (GameLogic.GameManager.Instance.GetLocalPlayer()?.Scene is not { } here)
        {
            return;
        }

        var fights = here.monsters.Count > 0;
        if (here.nameKey != room || (fights && !fought))
        {
            (room, fought, begun) = (here.nameKey, fights, GameTime.Frame);
        }
        else if (GameTime.Frame == begun + FramesToGiveUp)
        {
            Console.WriteLine($"The run is stuck in {room}: the hero stands at {here.players[0].Position}.");
            here.monsters.ForEach(static monster => Console.WriteLine($"{monster.Data.displayObjPath} is left at {monster.Position} with {monster.Attr.Hp} hit points, in {monster.FSM.CurrentState}."));
            Environment.ExitCode = 1;
            App.Quit();
        }
        else if (folder != null && GameTime.Frame == begun + FramesToPicture)
        {
            // Said beforehand, as only frames that lead up to a picture are drawn.
            App.TakeShot(Path.Combine(folder, $"{++pictures:00}_{room}.png"), App.FramesBeforeShot);
        }
    }

    private static void OnGameOver(GameOver e)
    {
        Console.WriteLine($"The run ended with {e.type} on floor {e.orginEpisode} in {room} after {e.exploredRoomCount} rooms.");
        Environment.ExitCode = e.type == GameOverType.MissionComplete ? 0 : 1;
        if (folder == null)
        {
            App.Quit();
            return;
        }

        var end = GameTime.Frame + FramesToResult;
        App.TakeShot(Path.Combine(folder, $"{++pictures:00}_result.png"), FramesToResult);
        App.On(Stage.Session, () =>
        {
            if (GameTime.Frame > end)
            {
                App.Quit();
            }
        });
    }
}
