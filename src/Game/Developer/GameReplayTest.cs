using System;
using System.IO;
using Brindlex;
using Gravenmoor.Engine;
using Raylib_cs;

namespace GameLogic;

/// <summary>Shows the record of a battle: from a later floor if that is wanted, and as fast as F5 and F6 say.</summary>
public sealed class GameReplayTest : Component
{
    private const int Fastest = 8;

    /// <summary>Pictures without a new frame after which the record is over.</summary>
    private const int PatientPictures = 16;

    private string replayFilePath;

    /// <summary>Whose eyes one sees with; none of the players for those of whoever recorded it.</summary>
    private uint playerIndex;

    /// <summary>From 1.</summary>
    private int appointLevel;

    private int timeScale;
    private uint lastFrame;
    private int noFrameTimes;

    /// <summary>Nothing while the game is played.</summary>
    public static GameReplayTest Instance { get; private set; }

    public static void Begin(string file, uint player, int floor, int speed)
    {
        Instance = new GameObject("replay").AddComponent<GameReplayTest>();
        (Instance.replayFilePath, Instance.playerIndex, Instance.appointLevel, Instance.timeScale) = (file, player, floor, UpdateScaleTime(speed));
    }

    /// <summary>False, with a message in the log, when there is nothing to see.</summary>
    public bool Open()
    {
        try
        {
            var checkPoint = appointLevel < 2 ? null : ReplayFiles.CheckPointOf(replayFilePath, appointLevel - 1);
            var first = checkPoint ?? replayFilePath;
            if (!File.Exists(first))
            {
                Common.Log.Error("can not find " + first);
                return false;
            }

            var from = checkPoint == null ? null : ContentSerializer.Read<LogicChaseCheckPoint>(File.ReadAllBytes(checkPoint), checkPoint);
            if (from != null)
            {
                Common.Log.Info($"replay checkPoint {from} {SaveText.Write(from)}");
            }

            return Brindlex.GameManager.Instance.StartReplay(File.OpenRead(replayFilePath), playerIndex, from);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or System.Text.Json.JsonException)
        {
            Common.Log.Error($"{replayFilePath}: {e.Message}");
            return false;
        }
    }

    protected override void Update()
    {
        if (Input.GetKeyDown(KeyboardKey.F5))
        {
            timeScale = UpdateScaleTime(timeScale - 1);
        }

        if (Input.GetKeyDown(KeyboardKey.F6))
        {
            timeScale = UpdateScaleTime(timeScale + 1);
        }

        var frame = GameManager.Instance.GetFrameNum();
        noFrameTimes = frame == lastFrame && GameTime.Delta > 0 ? noFrameTimes + 1 : 0;
        lastFrame = frame;
        if (noFrameTimes == PatientPictures && frame > 0)
        {
            Common.Log.Info($"The record is over after frame {frame}.");
            UIManager.Instance.commonHint.ShowHint("The record is over.");
        }
    }

    /// <summary>0 is half the speed, not a standstill.</summary>
    public static int UpdateScaleTime(int timeScale)
    {
        timeScale = Math.Clamp(timeScale, 0, Fastest);
        GameTime.Speed = timeScale == 0 ? 0.5f : timeScale;
        return timeScale;
    }
}
