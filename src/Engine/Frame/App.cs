using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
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
public static class App
{
    private const float FixedStep = 1 / 50f;

    /// <summary>Of the screen's height: the rest is for the window's title and the desktop's bar, which take so many pixels at least.</summary>
    private const float LargestShare = 0.92f;
    private const int DesktopHeight = 84;

    /// <summary>Seconds that a desktop takes to cover the screen with a window.</summary>
    private const double CoverTime = 0.5;

    /// <summary>Milliseconds in which it gives a window another size.</summary>
    private const int LongestChange = 100;

    /// <summary>Pictures within the picture are drawn a little earlier.</summary>
    public const int FramesBeforeShot = 20;

    /// <summary>Milliseconds that a frame rests which nobody sees, where time passes as outside.</summary>
    private const int UndrawnFrame = 12;

    /// <summary>Pictures a second of a game that rests, and the seconds without a press until it does.</summary>
    private const int RestingRate = 30;
    private const double RestAfter = 1;

    /// <summary>Milliseconds after which a minimized window is asked for news.</summary>
    private const int MinimizedRest = 50;

    private static readonly List<Action>[] stages = [[], [], [], []];
    private static AppOptions options = new();
    private static float fixedTime;
    private static bool quitting;
    private static bool focused = true;
    private static bool away;
    private static int pace;
    private static bool rests;
    private static double movedAt;
    private static long activity;

    // What all pictures so far have lost to them.
    private static TimeSpan codeTime;
    private static TimeSpan garbageTime;

    /// <summary>The window is on its way over the screen, or back: the mouse lies elsewhere in it, though nobody moves it.</summary>
    private static double movesUntil;

    public static bool IsHeadless { get; private set; } = true;

    public static int Width { get; private set; } = 720;

    public static int Height { get; private set; } = 1280;

    /// <summary>
    /// As <see cref="SetSize"/> takes it: on fine screens of a Mac the window has more pixels than that. While it covers the screen, the size that it goes back to.
    /// </summary>
    public static (int Width, int Height) WindowSize { get; private set; }

    public static event Action Resized;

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

    /// <summary>For the player to paste elsewhere.</summary>
    public static void CopyText(string text)
    {
        if (!IsHeadless)
        {
            Raylib.SetClipboardText(text);
        }
    }

    /// <param name="rate">Frames a second; 0 for as many as the screen shows.</param>
    public static void SetFrameRate(int rate)
    {
        if (!IsHeadless)
        {
            // The window may be moved to the fastest screen.
            var screen = rate > 0 ? Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()) : Enumerable.Range(0, Raylib.GetMonitorCount()).Select(Raylib.GetMonitorRefreshRate).DefaultIfEmpty().Max();
            pace = PaceFor(rate, screen);
            Raylib.SetTargetFPS(CountsFrames ? 0 : pace);
            rests = false;
        }
    }

    /// <summary>While time stands still, or another window is in front, fewer pictures are enough until the player does something.</summary>
    private static void Rest()
    {
        if ((focused && GameTime.Scale > 0) || activity != InputMap.Activity)
        {
            (movedAt, activity) = (GameTime.UnscaledNow, InputMap.Activity);
        }

        if (!CountsFrames && rests != GameTime.UnscaledNow - movedAt > RestAfter)
        {
            rests = !rests;
            Raylib.SetTargetFPS(rests ? Math.Min(pace, RestingRate) : pace);
        }
    }

    /// <summary>The rate by which a frame waits before the screen takes it. The screen sets the pace: a wait that ended just when it takes one would miss it now and then.</summary>
    public static int PaceFor(int rate, int screen)
    {
        screen = Math.Max(60, screen);
        if (rate <= 0 || rate >= screen)
        {
            return screen + 10;
        }

        // Every second picture of the screen, every third and so on, if that is near enough to what was asked for.
        var pictures = MathF.Round((float)screen / rate);
        return pictures > 1 && MathF.Abs(screen / pictures - rate) < rate * 0.2f ? (int)(screen / (pictures - 0.5f)) : rate;
    }

    /// <summary>Makes the window as large as that, or as its screen allows. While it covers the screen, the size is for later.</summary>
    public static void SetSize(int width, int height)
    {
        if (IsFullScreen)
        {
            ToggleFullScreen();
            SetSize(width, height);
            ToggleFullScreen();
        }
        else if (!IsHeadless)
        {
            var screen = Raylib.GetCurrentMonitor();
            var (wide, high) = (Raylib.GetMonitorWidth(screen), Raylib.GetMonitorHeight(screen));
            var share = Math.Min(1, Math.Min((float)wide / width, (float)LargestHeight(screen) / height));
            (width, height) = ((int)(width * share), (int)(height * share));
            var old = Raylib.GetRenderHeight();
            var changes = height != Raylib.GetScreenHeight();
            Raylib.SetWindowSize(width, height);
            WindowSize = (width, height);
            var corner = Raylib.GetMonitorPosition(screen);
            Raylib.SetWindowPosition((int)corner.X + (wide - width) / 2, (int)corner.Y + (high - height) / 2);
            if (changes)
            {
                AwaitSize(old);
            }
        }
    }

    /// <summary>Some systems come to a new size later: what is read and laid out meanwhile would be for another window. The picture that is begun still has the old size, and would be seen beside its place.</summary>
    private static void AwaitSize(int old)
    {
        for (var left = LongestChange; left > 0 && Raylib.GetRenderHeight() == old; left--)
        {
            Thread.Sleep(1);
            HearWindow();
        }

        for (var buffer = 0; buffer < 2; buffer++)
        {
            Raylib.ClearBackground(Raylib_cs.Color.Black);
            Raylib.SwapScreenBuffer();
        }
    }

    private static int LargestHeight(int screen)
    {
        var high = Raylib.GetMonitorHeight(screen);
        return Math.Min((int)(LargestShare * high), high - DesktopHeight);
    }

    public static bool IsFullScreen => !IsHeadless && Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);

    /// <summary>Covers the screen, or is a window again.</summary>
    public static void ToggleFullScreen()
    {
        if (!IsHeadless)
        {
            var old = Raylib.GetRenderHeight();
            Raylib.ToggleBorderlessWindowed();
            AwaitSize(old);
            movesUntil = GameTime.UnscaledNow + CoverTime;
        }
    }

    /// <summary>Opens the window, calls <paramref name="start"/> and runs frames until the player leaves.</summary>
    public static void Run(AppOptions settings, Action start)
    {
        Reset();
        options = settings;
        IsHeadless = false;
        (Width, Height) = (settings.Width, settings.Height);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        NativeHeap.GiveBackLargePieces();
        TrackBinFile.Clock = static () => ProcessorClock.Now;
        FontFace.Prepare();
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow);
        NoDisplay.Watch();
        Raylib.InitWindow(Width, Height, settings.Title);
        NoDisplay.Forget();
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(360, Math.Min(640, LargestHeight(Raylib.GetCurrentMonitor())));
        if (!settings.HasSize && !CountsFrames)
        {
            SetSize(Width, Height);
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
            Input.Open(settings.InputFile);
            Sound.Open(settings.Mute, settings.RecordFile);
            start();
            var last = Stopwatch.GetTimestamp();
            var even = new EvenTime();
            while (!quitting && !Raylib.WindowShouldClose())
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
        (Width, Height) = (width, height);
    }

    /// <summary>One frame of a headless run.</summary>
    public static void Step(float delta = 1 / 60f) => Frame(delta);

    private static void Frame(float delta)
    {
        var (start, driver) = (ProcessorClock.Now, BatchRenderer.Shared.DriverTime);
        GameTime.Advance(delta);
        FollowWindow();
        Input.Poll();
        var withEnter = Input.GetKeyDown(KeyboardKey.Enter) && (Input.GetKey(KeyboardKey.LeftAlt) || Input.GetKey(KeyboardKey.RightAlt));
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

        var usesKeys = !UIEvents.UsesPointer;
        RunStage(Stage.Input);
        if (usesKeys && GameTime.UnscaledNow < movesUntil)
        {
            UIEvents.ShowFocus();
        }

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

    private static void HearWindow()
    {
        if (!IsHeadless)
        {
            Raylib.PollInputEvents();

            // It says only once that it is to close.
            quitting |= Raylib.WindowShouldClose();
            Input.Listen();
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

    /// <summary>The window has another size; a headless run has only what it is told.</summary>
    public static void Resize(int width, int height)
    {
        (Width, Height) = (width, height);
        Sprites.FitWindow();
        Resized?.Invoke();
    }

    private static void FollowWindow()
    {
        if (IsHeadless)
        {
            return;
        }

        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        if (width > 0 && height > 0)
        {
            WindowSize = IsFullScreen ? WindowSize : (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
            if ((width, height) != (Width, Height))
            {
                Resize(width, height);
            }
        }

        if (Raylib.IsWindowFocused() != focused)
        {
            focused = !focused;
            Lifecycle.Focuses.Run(focused);
        }

        // Frames stand still as long as the window is put away.
        if ((Raylib.IsWindowMinimized() || Raylib.IsWindowHidden()) != away)
        {
            away = !away;
            Lifecycle.Pauses.Run(away);
        }
    }

    /// <summary>A game that was started for pictures draws them and what leads up to them.</summary>
    public static bool IsFrameDrawn
    {
        get
        {
            if (!options.DrawsShotsOnly)
            {
                return true;
            }

            foreach (var (_, frame) in options.Shots)
            {
                if (frame >= GameTime.Frame && frame <= GameTime.Frame + FramesBeforeShot)
                {
                    return true;
                }
            }

            return false;
        }
    }

    /// <summary>Writes a picture of this frame, or of one that follows, once it is drawn.</summary>
    public static void TakeShot(string file, int later = 0) => options?.Shots.Add((file, GameTime.Frame + later));

    private static void TakeShots()
    {
        if (options.Shots.Count == 0)
        {
            return;
        }

        Rlgl.DrawRenderBatchActive();
        foreach (var (file, frame) in options.Shots)
        {
            if (frame == GameTime.Frame)
            {
                var image = Raylib.LoadImageFromScreen();
                if (!Raylib.ExportImage(image, file))
                {
                    Log.Error($"cannot write {file}");
                }

                Raylib.UnloadImage(image);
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
        (fixedTime, movesUntil) = (0, 0);
        Overlay = null;
        Resized = null;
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
