using System;
using System.Collections.Generic;
using System.Globalization;
using Common;

namespace Gravenmoor.Engine;

/// <summary>How the game starts; the switches serve development.</summary>
public sealed class AppOptions
{
    public string Title { get; set; } = "Gravenmoor";

    public int Width { get; set; } = 720;

    public int Height { get; set; } = 1280;

    /// <summary>Those who start the game asked for that size; else it heeds the screen.</summary>
    public bool HasSize { get; set; }

    public bool Mute { get; set; }

    /// <summary>Groups of pictures to read while the window opens.</summary>
    public string[] Pictures { get; set; } = [];

    /// <summary>Pictures to take: the file and the frame after whose drawing it is written.</summary>
    public List<(string File, int Frame)> Shots { get; } = [];

    /// <summary>A sound file of all that is heard; a list of what began when lies beside it.</summary>
    public string RecordFile { get; set; }

    /// <summary>Frames far from any picture are not drawn.</summary>
    public bool DrawsShotsOnly { get; set; }

    /// <summary>The frame after which the game ends by itself; 0 for never.</summary>
    public int QuitAt { get; set; }

    /// <summary>A file of timed input, for runs without a hand on the controls.</summary>
    public string InputFile { get; set; }

    /// <summary>Seconds each frame counts for, whatever it took; 0 follows the clock.</summary>
    public float FixedDelta { get; set; }

    /// <summary>Reads the switches it knows and leaves the others to the caller.</summary>
    public static AppOptions Parse(string[] args)
    {
        var options = new AppOptions();
        for (var i = 0; i < args.Length; i++)
        {
            var value = i + 1 < args.Length ? args[i + 1] : "";
            switch (args[i])
            {
                case "--shot" when value.LastIndexOf('@') is > 0 and var at && Number(value[(at + 1)..], out var frame):
                    options.Shots.Add((value[..at], frame));
                    break;
                case "--quit-at" when Number(value, out var last):
                    options.QuitAt = last;
                    break;
                case "--input":
                    options.InputFile = value;
                    break;
                case "--record":
                    options.RecordFile = value;
                    break;
                case "--size" when value.Split('x') is [var width, var height] && Number(width, out var w) && Number(height, out var h):
                    (options.Width, options.Height, options.HasSize) = (w, h, true);
                    break;
                case "--mute":
                    options.Mute = true;
                    continue;
                case "--shot" or "--quit-at" or "--size":
                    Log.Warning($"{args[i]} {value} is not understood");
                    break;
                default:
                    continue;
            }

            i++;
        }

        // Pictures and scripted input count frames, which must then mean the same on a slow machine.
        options.FixedDelta = options.Shots.Count > 0 || options.InputFile != null || options.RecordFile != null ? 1 / 60f : 0;
        options.DrawsShotsOnly = options.Shots.Count > 0 && options.QuitAt > 0;
        return options;
    }

    private static bool Number(string text, out int value) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out value) && value > 0;
}
