using System;
using System.Collections.Generic;
using System.Linq;

namespace Gravenmoor.Content.Sounds;

/// <summary>Makes samples from parts. The same text always gives the same sound.</summary>
public static class Synthesizer
{
    public const int Rate = 44100;

    private const float SeamSeconds = 0.3f;

    // Partials of struck clay and of a small bell: frequency, volume and how much faster each dies.
    private static readonly (float Ratio, float Gain, float Fade)[] clay = [(1, 1, 1), (2.76f, 0.45f, 2.2f), (5.4f, 0.22f, 4), (8.9f, 0.1f, 7)];
    private static readonly (float Ratio, float Gain, float Fade)[] bell = [(1, 1, 1), (2, 0.5f, 1.3f), (3.01f, 0.35f, 1.8f), (4.2f, 0.2f, 2.6f), (5.43f, 0.12f, 3.5f)];

    public static float[] Render(IReadOnlyList<PartText> parts, int take, float room, bool lasts = false)
    {
        var length = 0f;
        foreach (var part in parts)
        {
            length = Math.Max(length, part.At + part.Time);
        }

        var samples = new float[(int)((length + (room > 0 ? 0.35f : 0.01f)) * Rate)];
        var random = new Random(17 + take * 7919);
        foreach (var part in parts)
        {
            // Each take is struck a little differently.
            var stray = take == 0 ? 1 : 1 + (random.NextSingle() - 0.5f) * 0.1f;
            Add(samples, (int)(part.At * Rate), part, stray, random);
        }

        if (room > 0)
        {
            Room.Add(samples, room, false);
        }

        Loudness.Even(samples, lasts);
        return samples;
    }

    /// <summary>A sound that lasts: its end fades over into its start, so that no one hears the seam.</summary>
    public static float[] RenderLoop(IReadOnlyList<PartText> parts, int take, float room)
    {
        var all = Render(parts, take, room, true);
        var seam = Math.Min((int)(SeamSeconds * Rate), all.Length / 3);
        var end = all.Length - seam - Rate / 100;
        var loop = all[..end];
        for (var i = 0; i < seam; i++)
        {
            var at = (float)i / seam;
            loop[i] = loop[i] * MathF.Sqrt(at) + all[end + i] * MathF.Sqrt(1 - at);
        }

        return loop;
    }

    /// <summary>Adds one part; what runs past the end is cut, or goes on at the start when <paramref name="wrap"/>.</summary>
    public static void Add(float[] into, int start, PartText part, float stray, Random random, bool wrap = false)
    {
        var pitch = Curves.Parse(part.Pitch);
        var below = Curves.Parse(part.Below);
        var above = Curves.Parse(part.Above);
        var waver = part.Waver?.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var (waverRate, waverDepth) = waver == null ? (0f, 0f) : (Curves.Number(waver[0]), Curves.Number(waver[1]));
        var count = (int)(part.Time * Rate);
        var pluck = part.Wave == "pluck" ? Pluck(Curves.At(pitch, 0) * stray, count, random) : null;
        double phase = 0;
        float low = 0, low2 = 0, high = 0;
        for (var i = 0; i < count; i++)
        {
            var at = (float)i / count;
            var seconds = (float)i / Rate;
            var frequency = Curves.At(pitch, at) * stray * (1 + waverDepth * MathF.Sin(seconds * waverRate * MathF.Tau));
            phase += frequency / Rate;
            var value = pluck != null ? pluck[i] : Wave(part.Wave, phase, at, part.Fade, random);

            if (below != null)
            {
                // Two poles: one alone leaves noise harsh.
                var ease = 1 - MathF.Exp(-MathF.Tau * Curves.At(below, at) / Rate);
                low += (value - low) * ease;
                low2 += (low - low2) * ease;
                value = low2;
            }

            if (above != null)
            {
                high += (value - high) * (1 - MathF.Exp(-MathF.Tau * Curves.At(above, at) / Rate));
                value -= high;
            }

            var shape = MathF.Min(1, seconds / MathF.Max(0.001f, part.Attack)) * MathF.Pow(1 - at, part.Fade);
            var place = start + i;
            if (place >= into.Length)
            {
                if (!wrap)
                {
                    return;
                }

                place %= into.Length;
            }

            into[place] += value * shape * part.Gain;
        }
    }

    private static float Wave(string wave, double phase, float at, float fade, Random random)
    {
        var turn = (float)(phase - Math.Floor(phase));
        return wave switch
        {
            "sine" => MathF.Sin(turn * MathF.Tau),
            "triangle" => 1 - 4 * MathF.Abs(turn - 0.5f),
            "square" => MathF.Tanh(MathF.Sin(turn * MathF.Tau) * 5) * 0.7f,
            "saw" => (2 * turn - 1) * 0.7f,
            "noise" => random.NextSingle() * 2 - 1,
            "clay" => Partials(clay, phase, at, fade),
            "bell" => Partials(bell, phase, at, fade),
            _ => throw new FormatException($"there is no wave \"{wave}\""),
        };
    }

    private static float Partials((float Ratio, float Gain, float Fade)[] partials, double phase, float at, float fade)
    {
        var sum = 0f;
        foreach (var (ratio, gain, speed) in partials)
        {
            sum += MathF.Sin((float)(phase * ratio % 1) * MathF.Tau) * gain * MathF.Pow(1 - at, fade * (speed - 1));
        }

        return sum * 0.6f;
    }

    /// <summary>A plucked string: a burst of noise that goes round and loses its edge.</summary>
    private static float[] Pluck(float frequency, int count, Random random)
    {
        var period = Math.Max(2, (int)(Rate / frequency));
        var loop = new float[period];
        var soft = 0f;
        for (var i = 0; i < period; i++)
        {
            soft += (random.NextSingle() * 2 - 1 - soft) * 0.5f;
            loop[i] = soft * 1.6f;
        }

        // What the burst has in the middle would go round longest of all and only push the loudspeaker.
        var middle = loop.Average();
        for (var i = 0; i < period; i++)
        {
            loop[i] -= middle;
        }

        // Going round takes half a sample less than the loop is long; reading at another speed brings the note in tune.
        var speed = (period - 0.5f) * frequency / Rate;
        var result = new float[count];
        var (last, next, drawn) = (0f, 0f, -1);
        for (var i = 0; i < count; i++)
        {
            var place = i * (double)speed;
            for (; drawn <= (int)place; drawn++)
            {
                var here = (drawn + 1) % period;
                (last, next) = (next, loop[here]);
                loop[here] = (loop[here] + loop[(here + 1) % period]) * 0.4985f;
            }

            result[i] = last + (next - last) * (float)(place - Math.Floor(place));
        }

        return result;
    }
}
