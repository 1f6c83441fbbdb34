using System;
using System.Buffers.Binary;
using System.IO;
using System.Linq;
using System.Runtime.Intrinsics;

namespace Gravenmoor.Content.Sounds;

/// <summary>
/// Packs samples to a fifth, as a QOA file: of each only its difference from what the four before it let expect, in one of eight sizes.
/// The sound library could do it too, but only on systems that have the game's window; servers are built on others.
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

    /// <param name="samples">Those of all channels in turn.</param>
    public static void Write(BinaryWriter file, short[] samples, int channels, int rate)
    {
        var length = samples.Length / channels;
        var expected = Enumerable.Repeat(new Expectation(default, Vector128.Create(0, 0, -1 << 13, 1 << 14)), channels).ToArray();
        file.Write("qoaf"u8);
        file.Write(BinaryPrimitives.ReverseEndianness(length));
        for (var start = 0; start < length; start += FrameLength)
        {
            var end = Math.Min(length, start + FrameLength);
            var size = sizeof(ulong) * (1 + channels * (2 + (end - start + WordLength - 1) / WordLength));
            WriteWord((ulong)channels << 56 | (ulong)rate << 32 | (ulong)(end - start) << 16 | (uint)size);
            foreach (var (last, weights) in expected)
            {
                WriteWord(Join(last));
                WriteWord(Join(weights));
            }

            for (var at = start; at < end; at += WordLength)
            {
                for (var channel = 0; channel < channels; channel++)
                {
                    WriteWord(Pack(samples.AsSpan(at * channels + channel, (Math.Min(end - at, WordLength) - 1) * channels + 1), channels, ref expected[channel]));
                }
            }
        }

        void WriteWord(ulong word) => file.Write(BinaryPrimitives.ReverseEndianness(word));
    }

    /// <summary>In the scale that comes nearest to how it was.</summary>
    private static ulong Pack(ReadOnlySpan<short> samples, int stride, ref Expectation expected)
    {
        var (best, packed, after) = (long.MaxValue, 0ul, expected);
        for (var scale = 0; scale < scales.Length; scale++)
        {
            var (wrong, word, now) = (0L, (ulong)scale, expected);
            for (var i = 0; i < samples.Length && wrong < best; i += stride)
            {
                var next = now.Next;
                var off = samples[i] - next;
                var size = 2 * Math.Min(3, (Math.Abs(off) + scales[scale] / 2) / scales[scale] / 2) + (off < 0 ? 1 : 0);
                var step = steps[scale * Sizes + size];
                var heard = Math.Clamp(next + step, short.MinValue, short.MaxValue);
                wrong += (long)(samples[i] - heard) * (samples[i] - heard) + now.Penalty;
                word = word << 3 | (uint)size;
                now = now.Follow(heard, step);
            }

            if (wrong < best)
            {
                (best, packed, after) = (wrong, word, now);
            }
        }

        expected = after;
        return packed << 3 * (WordLength - (samples.Length + stride - 1) / stride);
    }

    private static ulong Join(Vector128<int> parts) => (ulong)(ushort)parts[0] << 48 | (ulong)(ushort)parts[1] << 32 | (ulong)(ushort)parts[2] << 16 | (ushort)parts[3];

    /// <param name="Last">The last four samples.</param>
    /// <param name="Weights">How much each of them says of the next.</param>
    private readonly record struct Expectation(Vector128<int> Last, Vector128<int> Weights)
    {
        public int Next => Vector128.Sum(Last * Weights) >> 13;

        /// <summary>For weights that grow too large: it would click.</summary>
        public long Penalty
        {
            get
            {
                var excess = Math.Max(0, (Vector128.Sum(Weights * Weights) >> 18) - 0x8FF);
                return (long)excess * excess;
            }
        }

        public Expectation Follow(int sample, int step) => new(
            Vector128.Shuffle(Last, Vector128.Create(1, 2, 3, 3)).WithElement(3, sample),
            Weights + Vector128.ConditionalSelect(Vector128.LessThan(Last, default), Vector128.Create(-(step >> 4)), Vector128.Create(step >> 4)));
    }
}
