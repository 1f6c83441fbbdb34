using Common;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>Pictures written to files.</summary>
public static partial class App
{
    /// <summary>Pictures within the picture are drawn a little earlier.</summary>
    public const int FramesBeforeShot = 20;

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
}
