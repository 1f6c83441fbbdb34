using System.Collections.Generic;
using System.Text.Json;
using Common;

namespace Gravenmoor.Engine;

/// <summary>One sound that the game can ask for by its path.</summary>
public sealed class SoundEvent
{
    public string Bus { get; set; } = "bus:/Sounds";

    public float Volume { get; set; } = 1;

    /// <summary>How far the pitch strays each time, as a share of it.</summary>
    public float Pitch { get; set; }

    /// <summary>Units from the listener at which it fades away; 0 is heard everywhere.</summary>
    public float Distance { get; set; }

    /// <summary>Units within which it is as loud as at the listener's ear.</summary>
    public float Near { get; set; }

    public bool Loop { get; set; }

    /// <summary>Stays as loud as it is when much sounds at once; the others make room for it.</summary>
    public bool Matters { get; set; }

    /// <summary>How many may sound at once; further ones take the oldest one's place, and of lasting ones the nearest are heard.</summary>
    public int Voices { get; set; } = 4;

    /// <summary>Seconds between two starts, so that a burst does not add up to a bang.</summary>
    public float Gap { get; set; } = 0.03f;

    /// <summary>The parameter that the layers follow.</summary>
    public string Parameter { get; set; }

    /// <summary>Sample resources of which one is chosen each time.</summary>
    public List<string> Samples { get; set; } = [];

    /// <summary>For music: samples that run together, each as loud as the parameter's value says.</summary>
    public List<SoundLayer> Layers { get; set; } = [];
}

public sealed class SoundLayer
{
    public string Sample { get; set; }

    /// <summary>Volume by parameter value; values not named leave it as it is.</summary>
    public Dictionary<int, float> Levels { get; set; } = [];

    public float Volume { get; set; } = 1;
}

/// <summary>All sounds by path, as the content compiler wrote them.</summary>
public static class SoundBank
{
    public const string IndexPath = "Sounds/events";

    private static Dictionary<string, SoundEvent> events;

    public static SoundEvent Find(string path)
    {
        events ??= Load();
        return path == null ? null : events.GetValueOrDefault(path);
    }

    public static void Set(Dictionary<string, SoundEvent> all) => events = all;

    private static Dictionary<string, SoundEvent> Load()
    {
        var bytes = Resources.ReadBytes(IndexPath);
        if (bytes == null)
        {
            Log.Error($"{IndexPath} is missing, there will be no sound");
            return [];
        }

        try
        {
            return JsonSerializer.Deserialize(bytes, EngineJson.Default.DictionaryStringSoundEvent) ?? [];
        }
        catch (JsonException e)
        {
            Log.Error($"{IndexPath}: {e.Message}");
            return [];
        }
    }
}
