/*
 * Keeps the tracks and timed callbacks of an animation and works out a track's value at a given
 * time. Add parses written keys into a track, Event notes a callback, and both lengthen the clip
 * where needed and return it, so that calls can be chained. Sample relies on keys that ascend in
 * time; Add keeps them in the order written.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Properties of an object and those below it over time, with callbacks on the way.</summary>
public sealed class AnimationClip(string name)
{
    internal readonly record struct Key(float Time, Vector4 Value, Ease Ease);

    internal readonly record struct Track(string Path, TweenProperty Property, Key[] Keys);

    internal List<Track> Tracks { get; } = [];

    internal List<(float Time, string Name)> Events { get; } = [];

    public string Name { get; } = name;

    public float Length { get; set; }

    public bool Loop { get; set; }

    /// <summary>
    /// Keys are written "time x y ease; ...", such as "0 0 -40; .25 0 0 OutBack". The ease is that of the way to the key.
    /// An empty path is the object itself.
    /// </summary>
    public AnimationClip Add(string path, TweenProperty property, string keys)
    {
        var read = new List<Key>();
        foreach (var text in keys.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // TryParse also takes plain numbers for an ease, so a last word ending in a digit
            // counts as a number: "0 0 -40" has three. An ease whose name ends in a digit would
            // not be recognised here.
            var numbers = words.Length - (Enum.TryParse(words[^1], true, out Ease ease) && !char.IsAsciiDigit(words[^1][^1]) ? 1 : 0);
            // Numbers left out keep these values, so a colour given by three has 1 as its fourth.
            var value = property == TweenProperty.Color ? Vector4.One : Vector4.Zero;
            for (var i = 1; i < numbers && i <= 4; i++)
            {
                value[i - 1] = Number(words[i]);
            }

            // A time and a single number scale both ways alike: ".5 2" gives 2 and 2.
            if (numbers == 2 && property == TweenProperty.Scale)
            {
                value.Y = value.X;
            }

            read.Add(new Key(Number(words[0]), value, numbers < words.Length ? ease : Ease.OutQuad));
        }

        Tracks.Add(new Track(path, property, read.ToArray()));
        // Only the last key's time is looked at, and there must be at least one key.
        Length = Math.Max(Length, read[^1].Time);
        return this;
    }

    public AnimationClip Event(float time, string callback)
    {
        Events.Add((time, callback));
        Length = Math.Max(Length, time);
        return this;
    }

    internal static Vector4 Sample(Key[] keys, float time)
    {
        if (time <= keys[0].Time)
        {
            return keys[0].Value;
        }

        for (var i = 1; i < keys.Length; i++)
        {
            if (time < keys[i].Time)
            {
                // Here from.Time <= time < keys[i].Time, so the division is never by zero. Two
                // keys at the same time make a jump: the later one holds from that moment on.
                var from = keys[i - 1];
                var at = keys[i].Ease.At((time - from.Time) / (keys[i].Time - from.Time));
                return from.Value + (keys[i].Value - from.Value) * at;
            }
        }

        return keys[^1].Value;
    }

    private static float Number(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);
}
