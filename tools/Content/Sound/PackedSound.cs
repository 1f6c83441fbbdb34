using System;
using System.Buffers.Binary;
using System.IO;
using System.Linq;
using System.Runtime.Intrinsics;

namespace Gravenmoor.Content.Sounds;

/// <summary>
/// Packs samples to a fifth, as a QOA file: of each only its difference from what the four before it let expect, in one of eight sizes.
/// The sound library could do it too, but only on systems that have the game's window, while servers are built on others; and its noise would be heard.
/// </summary>
public static class PackedSound
{
    /// <summary>So many samples of a channel share a scale, and a word of the file.</summary>
    private const int WordLength = 20;
    private const int FrameLength = 256 * WordLength;

    /// <summary>Four for more and four for less, in turn.</summary>
    private const int Sizes = 8;

    private static readonly int[] scales = [.. Enumerable.Range(1, 16).Select(static number => (int)Math.Round(Math.Pow(number, 2.75)))];

    /// <summary>The eight sizes in each scale.</summary>
    private static readonly int[] steps = [.. scales.SelectMany(static scale => new[] { .75, -.75, 2.5, -2.5, 4.5, -4.5, 7, -7 }.Select(size => (int)Math.Round(size * scale, MidpointRounding.AwayFromZero)))];

    /// <summary>How much of its last errors, in sixteenths, each sample makes good: so the noise lies above 12 kHz, where ears are dull, and less at 4 kHz, where they are keen.</summary>
    private static readonly Vector128<int> amends = Vector128.Create(0, -4, -2, 10);

    /// <param name="samples">Those of all channels in turn.</param>
    public static void Write(BinaryWriter file, short[] samples, int channels, int rate)
    {
        var length = samples.Length / channels;

        // What comes round again may begin in the middle of a swing: after silence it would click.
        var expected = samples[..channels].Select(static first => new Expectation(Vector128.Create((int)first), Vector128.Create(0, 0, -1 << 13, 1 << 14), default)).ToArray();
        var words = new ulong[channels][];
        file.Write("qoaf"u8);
        file.Write(BinaryPrimitives.ReverseEndianness(length));
        for (var start = 0; start < length; start += FrameLength)
        {
            var part = new short[Math.Min(length - start, FrameLength)];
            var size = sizeof(ulong) * (1 + channels * (2 + (part.Length + WordLength - 1) / WordLength));
            WriteWord((ulong)channels << 56 | (ulong)rate << 32 | (ulong)part.Length << 16 | (uint)size);
            for (var channel = 0; channel < channels; channel++)
            {
                for (var i = 0; i < part.Length; i++)
                {
                    part[i] = samples[(start + i) * channels + channel];
                }

                // What was learnt from the stroke of a drum misleads while it fades away.
                var frame = PackFrame(part, expected[channel]);
                var afresh = PackFrame(part, expected[channel] with { Weights = Fit(part) });
                frame = afresh.Noise < frame.Noise ? afresh : frame;
                WriteWord(Join(frame.Before.Last));
                WriteWord(Join(frame.Before.Weights));
                (words[channel], expected[channel]) = (frame.Words, frame.After);
            }

            for (var i = 0; i < words[0].Length; i++)
            {
                foreach (var channel in words)
                {
                    WriteWord(channel[i]);
                }
            }
        }

        void WriteWord(ulong word) => file.Write(BinaryPrimitives.ReverseEndianness(word));
    }

    private static Frame PackFrame(ReadOnlySpan<short> samples, Expectation before)
    {
        var (words, noise, now) = (new ulong[(samples.Length + WordLength - 1) / WordLength], 0.0, before);
        for (var i = 0; i < words.Length; i++)
        {
            (words[i], var wrong) = Pack(samples[(i * WordLength)..Math.Min(samples.Length, (i + 1) * WordLength)], ref now);

            // Noise is heard by how it compares with the music around it: twice as much counts alike in soft and in loud places.
            noise += Math.Log(1 + wrong);
        }

        // The file has sixteen bits for each.
        return new Frame(before, words, noise, now with { Weights = Vector128.Clamp(now.Weights, Vector128.Create((int)short.MinValue), Vector128.Create((int)short.MaxValue)) });
    }

    /// <summary>In the scale that comes nearest to how it was.</summary>
    private static (ulong Word, long Wrong) Pack(ReadOnlySpan<short> samples, ref Expectation expected)
    {
        var (best, packed, after) = (long.MaxValue, 0ul, expected);
        for (var scale = 0; scale < scales.Length; scale++)
        {
            var (wrong, word, now) = (0L, (ulong)scale, expected);
            for (var i = 0; i < samples.Length && wrong < best; i++)
            {
                var next = now.Next;
                var aim = samples[i] - now.Amends;
                var off = aim - next;
                var size = 2 * Math.Min(3, (Math.Abs(off) + scales[scale] / 2) / scales[scale] / 2) + (off < 0 ? 1 : 0);
                var step = steps[scale * Sizes + size];
                var heard = Math.Clamp(next + step, short.MinValue, short.MaxValue);
                wrong += (long)(aim - heard) * (aim - heard) + now.Penalty;
                word = word << 3 | (uint)size;
                now = now.Follow(heard, step, heard - samples[i]);
            }

            if (wrong < best)
            {
                (best, packed, after) = (wrong, word, now);
            }
        }

        expected = after;
        return (packed << 3 * (WordLength - samples.Length), best);
    }

    /// <summary>The weights by which each sample follows best from the four before it.</summary>
    private static Vector128<int> Fit(ReadOnlySpan<short> samples)
    {
        // Least squares: a row for each weight, and what it is to come to in the last column.
        var sums = new double[4, 5];
        for (var at = 4; at < samples.Length; at++)
        {
            for (var row = 0; row < 4; row++)
            {
                for (var column = 0; column < 5; column++)
                {
                    sums[row, column] += samples[at - 4 + row] * samples[at - 4 + column];
                }
            }
        }

        for (var row = 0; row < 4; row++)
        {
            // It will follow from samples that have noise.
            sums[row, row] = 1 + sums[row, row] * 1.0001;
        }

        for (var row = 0; row < 4; row++)
        {
            for (var other = 0; other < 4; other++)
            {
                var share = other == row ? 0 : sums[other, row] / sums[row, row];
                for (var column = row; column < 5; column++)
                {
                    sums[other, column] -= share * sums[row, column];
                }
            }
        }

        return Vector128.Create(Weight(0), Weight(1), Weight(2), Weight(3));

        int Weight(int row) => (int)Math.Clamp(sums[row, 4] / sums[row, row] * (1 << 13), short.MinValue, short.MaxValue);
    }

    private static ulong Join(Vector128<int> parts) => (ulong)(ushort)parts[0] << 48 | (ulong)(ushort)parts[1] << 32 | (ulong)(ushort)parts[2] << 16 | (ushort)parts[3];

    private readonly record struct Frame(Expectation Before, ulong[] Words, double Noise, Expectation After);

    /// <param name="Last">The last four samples.</param>
    /// <param name="Weights">How much each of them says of the next.</param>
    /// <param name="Errors">How far each of them is from how it was.</param>
    private readonly record struct Expectation(Vector128<int> Last, Vector128<int> Weights, Vector128<int> Errors)
    {
        public int Next => Vector128.Sum(Last * Weights) >> 13;

        public int Amends => Vector128.Sum(Errors * amends) >> 4;

        /// <summary>For weights that grow too large: it would click.</summary>
        public long Penalty
        {
            get
            {
                var excess = Math.Max(0, (Vector128.Sum(Weights * Weights) >> 18) - 0x8FF);
                return (long)excess * excess;
            }
        }

        public Expectation Follow(int sample, int step, int error) => new(
            Push(Last, sample),
            Weights + Vector128.ConditionalSelect(Vector128.LessThan(Last, default), Vector128.Create(-(step >> 4)), Vector128.Create(step >> 4)),
            Push(Errors, error));

        private static Vector128<int> Push(Vector128<int> four, int next) => Vector128.Shuffle(four, Vector128.Create(1, 2, 3, 3)).WithElement(3, next);
    }
}
