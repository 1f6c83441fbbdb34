using System;
using System.Collections.Generic;

namespace Gravenmoor.Engine;

/// <summary>How the game starts; <see cref="AppSwitches"/> reads it from a command line.</summary>
public sealed class AppOptions
{
    public string Title { get; set; } = "Gravenmoor";

    public int Width { get; set; } = 720;

    public int Height { get; set; } = 1280;

    /// <summary>Those who start the game asked for that size; else it heeds the screen.</summary>
    public bool HasSize { get; set; }

    /// <summary>Told the key of the text why no window can be opened; then the program ends.</summary>
    public Action<string> Refused { get; set; }

    public bool Mute { get; set; }

    /// <summary>Groups of pictures to read as soon as the window has its size.</summary>
    public string[] Pictures { get; set; } = [];

    /// <summary>Pictures to take: the file and the frame after whose drawing it is written.</summary>
    public List<(string File, int Frame)> Shots { get; init; } = [];

    /// <summary>A sound file of all that is heard; a list of what began when lies beside it.</summary>
    public string RecordFile { get; set; }

    /// <summary>Frames far from any picture are not drawn.</summary>
    public bool DrawsShotsOnly { get; set; }

    /// <summary>The frame after which the game ends by itself; 0 for never.</summary>
    public int QuitAt { get; set; }

    /// <summary>A file of timed input, for runs without a hand on the controls.</summary>
    public string InputFile { get; set; }

    /// <summary>Each finger by itself. Else the first one is a mouse, if the system makes one of it.</summary>
    public bool HearsTouches { get; set; }

    /// <summary>Seconds each frame counts for, whatever it took; 0 follows the clock.</summary>
    public float FixedDelta { get; set; }
}
