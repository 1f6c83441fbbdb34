using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Gravenmoor.Content.Sounds;

/// <summary>
/// A sound as it is written under content/sounds. The file's path is the event's: weapon/shot.yaml is "event:/weapon/shot".
/// </summary>
public sealed class SoundText
{
    /// <summary>The groups that sounds can belong to.</summary>
    public static readonly string[] Buses = ["", "Music", "BOSS", "Items", "buff", "creeps", "die_hurt", "traps", "vo", "weapon"];

    /// <summary>One of <see cref="Buses"/>: below "bus:/Sounds"; "Music" is the other top bus.</summary>
    public string Bus { get; set; } = "";

    public float Volume { get; set; } = 1;

    /// <summary>How far the pitch strays each time it plays, as a share.</summary>
    public float Pitch { get; set; }

    /// <summary>Units until it fades away; 0 for everywhere.</summary>
    public float Distance { get; set; }

    /// <summary>It lasts: its end runs on into its start.</summary>
    public bool Loop { get; set; }

    /// <summary>Others make room for it when much sounds at once.</summary>
    public bool Matters { get; set; }

    public int Voices { get; set; } = 4;

    public float Gap { get; set; } = 0.03f;

    /// <summary>How many different ones are made of it.</summary>
    public int Takes { get; set; } = 1;

    /// <summary>Share of room echo.</summary>
    public float Room { get; set; }

    public List<PartText> Parts { get; set; } = [];

    // Music:

    /// <summary>Beats a minute; a step of the notes is half a beat.</summary>
    public float Tempo { get; set; } = 90;

    public string Parameter { get; set; }

    /// <summary>The parts one after the other, "a a b a c"; none plays the notes as they stand.</summary>
    public string Order { get; set; }

    public List<LayerText> Layers { get; set; } = [];
}

/// <summary>One sounding thing within an effect.</summary>
public sealed class PartText
{
    /// <summary>sine, triangle, square, saw, noise, clay (a struck pot), bell or pluck.</summary>
    public string Wave { get; set; } = "sine";

    /// <summary>Seconds after the effect's start.</summary>
    public float At { get; set; }

    public float Time { get; set; } = 0.2f;

    /// <summary>In Hertz, gliding through all that are named: "700 > 160".</summary>
    public string Pitch { get; set; } = "440";

    public float Gain { get; set; } = 0.5f;

    /// <summary>Seconds to full volume.</summary>
    public float Attack { get; set; } = 0.003f;

    /// <summary>How fast it dies away: 1 is even, 4 is a knock.</summary>
    public float Fade { get; set; } = 2;

    /// <summary>Frequencies above are dulled; glides like the pitch.</summary>
    public string Below { get; set; }

    /// <summary>Frequencies below are dulled.</summary>
    public string Above { get; set; }

    /// <summary>Times a second and share by which the pitch wavers: "6 .02".</summary>
    public string Waver { get; set; }
}

/// <summary>Tracks that sound together, louder or softer with the music's parameter.</summary>
public sealed class LayerText
{
    public float Volume { get; set; } = 1;

    public Dictionary<int, float> Levels { get; set; } = [];

    public List<TrackText> Tracks { get; set; } = [];
}

public sealed class TrackText
{
    /// <summary>A wave of <see cref="PartText"/>, or pad or drums.</summary>
    public string Voice { get; set; } = "pluck";

    public float Gain { get; set; } = 0.3f;

    /// <summary>-1 is left, 1 right.</summary>
    public float Side { get; set; }

    /// <summary>
    /// One word a step: a note "a3", a chord "a3+c4", "-" to hold it, "." for a rest; "|" is only for the eye. Drums are
    /// k, s, h and t. A line with "x3" at its end counts three times. The tracks repeat until the longest has ended. A line
    /// "a:" begins the part of that name; a track without it rests there, and a shorter one repeats.
    /// </summary>
    public string Notes { get; set; } = "";
}

internal static class Curves
{
    /// <summary>Reads "700 > 160" as evenly spaced points.</summary>
    public static float[] Parse(string text) => text?.Split('>').Select(Number).ToArray();

    public static float Number(string text) =>
        float.TryParse(text.Trim(), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"\"{text.Trim()}\" is no number");

    /// <summary>Glides between the points in even ratios, as the ear does.</summary>
    public static float At(float[] points, float at)
    {
        var place = Math.Clamp(at, 0, 1) * (points.Length - 1);
        var index = Math.Min((int)place, points.Length - 2);
        return points.Length == 1 ? points[0] : points[index] * MathF.Pow(points[index + 1] / points[index], place - index);
    }
}
