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

    /// <summary>From the entry into a room, or the start of its fight, until its picture is taken.</summary>
    private const int SecondsToPicture = 3;

    /// <summary>In one room, after which the run will not go on.</summary>
    private const int SecondsToGiveUp = 600;

    /// <summary>Until the result of the run is told whole.</summary>
    private const int SecondsToResult = 8;

    private static string folder;
    private static string room;
    private static bool fought;
    private static double begun;
    private static bool pictured;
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
            (room, fought, begun, pictured) = (here.nameKey, fights, GameTime.UnscaledNow, folder == null);
        }
        else if (GameTime.UnscaledNow >= begun + SecondsToGiveUp)
        {
            Console.WriteLine($"The run is stuck in {room}: the hero stands at {here.players[0].Position}.");
            here.monsters.ForEach(static monster => Console.WriteLine($"{monster.Data.displayObjPath} is left at {monster.Position} with {monster.Attr.Hp} hit points, in {monster.FSM.CurrentState}."));
            Environment.ExitCode = 1;
            App.Quit();
        }
        else if (!pictured && GameTime.UnscaledNow >= begun + SecondsToPicture - App.FramesBeforeShot * GameTime.UnscaledDelta)
        {
            // Said beforehand, as only frames that lead up to a picture are drawn.
            pictured = true;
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

        var frames = (int)(SecondsToResult / GameTime.UnscaledDelta);
        var end = GameTime.Frame + frames;
        App.TakeShot(Path.Combine(folder, $"{++pictures:00}_result.png"), frames);
        App.On(Stage.Session, () =>
        {
            if (GameTime.Frame > end)
            {
                App.Quit();
            }
        });
    }
}
