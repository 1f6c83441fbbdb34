using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Runtime;
using System.Threading;
using Common;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>Steps of a frame that others add to, in the order they run.</summary>
public enum Stage
{
    /// <summary>After the devices were read: pointer events.</summary>
    Input,

    /// <summary>Logic frames, the view bus, new displays, the camera's aim.</summary>
    Session,

    /// <summary>Animation and posing, after all updates and tweens.</summary>
    Posing,

    /// <summary>After LateUpdate: places and sizes of widgets.</summary>
    Layout,
}

/// <summary>The window and the one order in which a frame runs. Without a window the same frames run for tests.</summary>
public static partial class App
{
    private const float FixedStep = 1 / 50f;

    /// <summary>Milliseconds that a frame rests which nobody sees, where time passes as outside.</summary>
    private const int UndrawnFrame = 12;

    /// <summary>Milliseconds after which a minimized window is asked for news.</summary>
    private const int MinimizedRest = 50;

    private static readonly List<Action>[] stages = [[], [], [], []];
    private static AppOptions options = new();
    private static float fixedTime;
    private static bool quitting;

    // What all pictures so far have lost to them.
    private static TimeSpan codeTime;
    private static TimeSpan garbageTime;

    public static bool IsHeadless { get; private set; } = true;

    /// <summary>Drawn over all cameras, in window pixels with y down.</summary>
    public static event Action<DrawList> Overlay;

    /// <summary>Each frame counts for the same time, as in runs by a script: whoever waits for the world outside lets no frames go by.</summary>
    public static bool CountsFrames => options.FixedDelta > 0;

    public static void On(Stage stage, Action step) => stages[(int)stage].Add(step);

    public static void Off(Stage stage, Action step) => stages[(int)stage].Remove(step);

    /// <summary>What the last frame took, the graphics driver left out.</summary>
    public static TimeSpan WorkTime { get; private set; }

    /// <summary>Any thread may ask for it.</summary>
    public static void Quit() => quitting = true;

    /// <summary>The player closes the window: whether he is asked first, and it stays open.</summary>
    public static Func<bool> AsksBeforeClosing { get; set; }

    /// <summary>Opens the window, calls <paramref name="start"/> and runs frames until the player leaves.</summary>
    public static void Run(AppOptions settings, Action start)
    {
        Reset();
        options = settings;
        IsHeadless = false;
        (Width, Height) = (settings.Width, settings.Height);
        NativeHeap.GiveBackLargePieces();
        TrackBinFile.Clock = static () => ProcessorClock.Now;
        FontFace.Prepare();
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow);
        GraphicsDriver.OpenWindow(settings);
        Raylib.SetExitKey(KeyboardKey.Null);
        var (width, height) = LargestSize(Width, Height);
        Raylib.SetWindowMinSize(SmallestWidth, Math.Min(SmallestHeight, height));
        if (!settings.HasSize && !CountsFrames)
        {
            SetSize(width, height);
            FollowWindow();
        }

        Sprites.FitWindow();
        Array.ForEach(settings.Pictures, Sprites.Prepare);
        SetFrameRate(0);
        if (CountsFrames)
        {
            GameRandom.Seed(1);
        }

        try
        {
            Input.Open(settings.InputFile, settings.HearsTouches);
            Sound.Open(settings.Mute, settings.RecordFile);
            start();
            var last = Stopwatch.GetTimestamp();
            var even = new EvenTime();
            while (!quitting && !IsClosed)
            {
                if (away && Raylib.IsWindowMinimized())
                {
                    // Left to itself, the window library would hear nothing but that it comes back: neither its X nor the system.
                    Thread.Sleep(MinimizedRest);
                    HearWindow();
                    continue;
                }

                // The driver knows only of frames that are drawn.
                var passed = (float)Stopwatch.GetElapsedTime(last).TotalSeconds;
                last = Stopwatch.GetTimestamp();
                Frame(settings.FixedDelta > 0 ? settings.FixedDelta : settings.DrawsShotsOnly ? passed : even.Next(Raylib.GetFrameTime()));
                quitting |= settings.QuitAt > 0 && GameTime.Frame >= settings.QuitAt;
            }

            Lifecycle.Quits.Run();
        }
        finally
        {
            Close();
        }
    }

    /// <summary>Begins anew without a window; <see cref="Step"/> runs the frames.</summary>
    public static void Headless(int width = 720, int height = 1280)
    {
        Reset();
        IsHeadless = true;
        (Width, Height) = WindowSize = (width, height);
    }

    /// <summary>One frame of a headless run.</summary>
    public static void Step(float delta = 1 / 60f) => Frame(delta);

    private static void Frame(float delta)
    {
        var (start, driver) = (ProcessorClock.Now, BatchRenderer.Shared.DriverTime);
        GameTime.Advance(delta);
        FollowWindow();
        Input.Poll();
        var withEnter = Input.GetKeyDown(KeyboardKey.Enter) && ((Input.GetKey(KeyboardKey.LeftAlt) && XClicks.KeyHadAlt) || Input.GetKey(KeyboardKey.RightAlt));
        if (withEnter || Input.GetKeyDown(KeyboardKey.F11))
        {
            ToggleFullScreen();
        }

        if (withEnter)
        {
            // It would press what is chosen, too.
            foreach (var player in InputMap.AllPlayers)
            {
                player.IgnoreHeld();
            }
        }

        RunStage(Stage.Input);

        // Whoever has just chosen another size sees this picture in it.
        FollowWindow();
        InputMap.PollPlayers();
        Lifecycle.RunStarts();
        RunStage(Stage.Session);
        HearWindow();
        Lifecycle.RunStarts();
        TrackBinFile.BeginSample();
        RunFixed();
        Lifecycle.Updates.Run();
        Templates.Pump();
        Timers.Run();
        Routines.Run(false);
        Tweens.Run();
        TrackBinFile.EndSample(TrackSample.Components);
        RunStage(Stage.Posing);
        Lifecycle.LateUpdates.Run();
        RunStage(Stage.Layout);
        Sound.Update();
        HearWindow();
        RenderScene.DropStopped();
        var drawn = IsFrameDrawn;
        var drawing = ProcessorClock.Now;
        if (drawn)
        {
            RenderScene.Draw(Overlay);
            HearWindow();
        }

        var driven = BatchRenderer.Shared.DriverTime - driver;
        TrackBinFile.Note(TrackSample.Drawing, ProcessorClock.Now - drawing - driven);
        var work = ProcessorClock.Now - start - driven;
        if (drawn && !IsHeadless)
        {
            TakeShots();
            Rest();
            Raylib.EndDrawing();
            Sprites.Trim();
        }
        else if (!IsHeadless)
        {
            Raylib.PollInputEvents();
            if (!CountsFrames)
            {
                Thread.Sleep(UndrawnFrame);
            }
        }

        start = ProcessorClock.Now;
        Routines.Run(true);
        Lifecycle.RunDestruction(GameTime.Delta);
        WorkTime = work + ProcessorClock.Now - start;
        TrackPicture();
    }

    private static void TrackPicture()
    {
        if (TrackBinFile.IsOpen)
        {
            var (code, garbage) = (JitInfo.GetCompilationTime(true), GC.GetTotalPauseDuration());
            TrackBinFile.Note(TrackSample.Picture, WorkTime);
            TrackBinFile.Note(TrackSample.FreshCode, code - codeTime);
            TrackBinFile.Note(TrackSample.Garbage, garbage - garbageTime);
            (codeTime, garbageTime) = (code, garbage);
        }
    }

    private static void RunFixed()
    {
        // After a slow frame the rest is dropped: cosmetic motion need not catch up.
        fixedTime = Math.Min(fixedTime + GameTime.Delta, 5 * FixedStep);
        while (fixedTime >= FixedStep)
        {
            fixedTime -= FixedStep;
            Lifecycle.FixedUpdates.Run();
        }
    }

    private static void RunStage(Stage stage)
    {
        var steps = stages[(int)stage];
        for (var i = 0; i < steps.Count; i++)
        {
            try
            {
                steps[i]();
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }
    }

    private static void Close()
    {
        RenderScene.Close();
        Sound.Close();
        Raylib.CloseWindow();
        Reset();
    }

    private static void Reset()
    {
        foreach (var steps in stages)
        {
            steps.Clear();
        }

        quitting = away = false;
        (fixedTime, movesUntil, looksAt) = (0, 0, 0);
        Overlay = null;
        Resized = null;
        AsksBeforeClosing = null;
        IsHeadless = true;
        GameTime.Reset();
        GameObject.BeginRun();
        Lifecycle.Clear();
        Routines.Clear();
        Timers.Clear();
        Tweens.Clear();
        Templates.Clear();
        RenderScene.Clear();
        Input.Clear();
        Sound.Close();
        UISystem.Begin();
    }
}
