using System.Collections.Generic;

namespace Gravenmoor.Engine;

/// <summary>A group of sounds with a common volume, such as "bus:/Sounds/weapon", which lies in "bus:/Sounds".</summary>
public sealed class SoundBus
{
    private static readonly Dictionary<string, SoundBus> buses = [];

    private readonly SoundBus parent;

    private SoundBus(string path)
    {
        Path = path;
        var slash = path.LastIndexOf('/');
        parent = slash > "bus:/".Length ? Get(path[..slash]) : null;
    }

    public string Path { get; }

    /// <summary>As set, from 0 to 1.</summary>
    public float Volume { get; set; } = 1;

    public bool Mute { get; set; }

    public bool Paused { get; set; }

    internal float FinalVolume => Mute ? 0 : Volume * (parent?.FinalVolume ?? 1);

    internal bool IsPaused => Paused || parent is { IsPaused: true };

    public static SoundBus Get(string path)
    {
        if (!buses.TryGetValue(path, out var bus))
        {
            bus = new SoundBus(path);
            buses.Add(path, bus);
        }

        return bus;
    }

    /// <summary>Ends every sound of the bus and of those within it.</summary>
    public void StopAll(bool fade = false) => Sound.StopAll(this, fade);

    internal bool IsIn(SoundBus other)
    {
        for (var at = this; at != null; at = at.parent)
        {
            if (at == other)
            {
                return true;
            }
        }

        return false;
    }
}
