using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.Json;
using Common;

namespace Gravenmoor.Engine;

/// <summary>
/// An effect as it is written: one or more emitters. Ranges are "2 4" (each particle gets something between), curves over a
/// particle's life "0 > 1 > 0".
/// </summary>
public sealed class ParticleEmitterText
{
    /// <summary>Names of sprites of which each particle gets one.</summary>
    public string Sprites { get; set; } = "effects/spark";

    /// <summary>Runs through the sprites over its life instead.</summary>
    public bool Frames { get; set; }

    /// <summary>Particles at once, at the start.</summary>
    public string Burst { get; set; } = "0";

    /// <summary>Particles a second while it runs.</summary>
    public float Rate { get; set; }

    /// <summary>Particles for each unit that the object moves on.</summary>
    public float Steps { get; set; }

    /// <summary>Seconds for which it gives particles; 0 gives the burst alone.</summary>
    public float Time { get; set; }

    public bool Loop { get; set; }

    public float Delay { get; set; }

    public string Life { get; set; } = "0.4 0.6";

    public string Speed { get; set; } = "1 2";

    /// <summary>Degrees in which they fly off.</summary>
    public string Angle { get; set; } = "0 360";

    /// <summary>Units around the middle from which they come, across and up.</summary>
    public string Area { get; set; } = "0 0";

    public float Gravity { get; set; }

    /// <summary>Share of the speed that is lost in a second, as a rate.</summary>
    public float Drag { get; set; }

    /// <summary>Scale over life.</summary>
    public string Size { get; set; } = "1";

    /// <summary>Scale of each particle on top.</summary>
    public string SizeRange { get; set; } = "1";

    public string Color { get; set; } = "#FFFFFF";

    /// <summary>Makes a dark picture lighter, up to 4.</summary>
    public float Brightness { get; set; } = 1;

    /// <summary>Opacity over life.</summary>
    public string Alpha { get; set; } = "1 > 1 > 0";

    /// <summary>Degrees at the start.</summary>
    public string Turn { get; set; } = "0";

    /// <summary>Degrees a second.</summary>
    public string Spin { get; set; } = "0";

    /// <summary>Points along its flight.</summary>
    public bool Along { get; set; }

    public bool Additive { get; set; }

    /// <summary>Stays with the object instead of the place where it began.</summary>
    public bool Follow { get; set; }

    /// <summary>In front of (above 0) or behind the effect's other emitters.</summary>
    public int Order { get; set; }
}

/// <summary>The effect ready to run; shared by all that play it.</summary>
public sealed class ParticleData
{
    private static readonly Dictionary<string, ParticleData> loaded = [];

    internal readonly record struct Span(float From, float To)
    {
        public float Pick() => From == To ? From : GameRandom.Range(From, To);
    }

    internal sealed class Emitter
    {
        public ParticleEmitterText Text;
        public Sprite[] Sprites;
        public Span Burst;
        public Span Life;
        public Span Speed;
        public Span Angle;
        public Span SizeRange;
        public Span Turn;
        public Span Spin;
        public float[] Area;
        public float[] Size;
        public float[] Alpha;
        public Color[] Colors;
    }

    internal Emitter[] Emitters { get; private init; }

    /// <summary>The effect of "Effects/NAME"; one without particles when it is missing.</summary>
    public static ParticleData Load(string name)
    {
        if (!loaded.TryGetValue(name, out var data))
        {
            var bytes = Resources.ReadBytes($"Effects/{name}");
            if (bytes == null)
            {
                Log.Error($"there is no effect \"{name}\"");
            }

            data = Create(bytes == null ? [] : JsonSerializer.Deserialize(bytes, EngineJson.Default.ListParticleEmitterText));
            loaded.Add(name, data);
        }

        return data;
    }

    public static ParticleData Create(IEnumerable<ParticleEmitterText> emitters) => new() { Emitters = emitters.Select(Read).ToArray() };

    /// <summary>Throws a <see cref="FormatException"/> when the text cannot be read.</summary>
    public static void Check(ParticleEmitterText text) => ReadNumbers(text);

    private static Emitter Read(ParticleEmitterText text)
    {
        var emitter = ReadNumbers(text);
        emitter.Sprites = text.Sprites.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Engine.Sprites.Get).ToArray();
        return emitter;
    }

    private static Emitter ReadNumbers(ParticleEmitterText text) => new()
    {
        Text = text,
        Burst = ReadSpan(text.Burst),
        Life = ReadSpan(text.Life),
        Speed = ReadSpan(text.Speed),
        Angle = ReadSpan(text.Angle),
        SizeRange = ReadSpan(text.SizeRange),
        Turn = ReadSpan(text.Turn),
        Spin = ReadSpan(text.Spin),
        Area = Numbers(text.Area, ' '),
        Size = Numbers(text.Size, '>'),
        Alpha = Numbers(text.Alpha, '>'),
        Colors = text.Color.Split('>').Select(part => Engine.Color.Hex(part.Trim())).ToArray(),
    };

    private static Span ReadSpan(string text)
    {
        var numbers = Numbers(text, ' ');
        return new Span(numbers[0], numbers[^1]);
    }

    private static float[] Numbers(string text, char between) => text
        .Split(between, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
        .Select(part => float.Parse(part, NumberStyles.Float, CultureInfo.InvariantCulture)).ToArray();
}
