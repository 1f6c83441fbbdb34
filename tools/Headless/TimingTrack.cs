using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Common;

namespace Gravenmoor.Headless;

/// <summary>Reads what the game has noted of its frames: how long what took in each.</summary>
internal static class TimingTrack
{
    private const int slowestShown = 20;

    /// <param name="path">As the game was given it; its files have numbers behind it.</param>
    public static bool Print(string path)
    {
        var frames = new List<Frame>();
        for (var i = 0; File.Exists($"{path}_t{i}"); i++)
        {
            var part = $"{path}_t{i}";
            Read(CommandLineAnswer.Open(() => File.ReadAllBytes(part)), frames);
        }

        Console.WriteLine($"{frames.Count} frames; milliseconds a frame:\n{"",-16}{"average",10}{"99 %",10}{"most",10}{"times",10}");
        foreach (var sample in Enum.GetValues<TrackSample>().Where(static sample => sample != TrackSample.Fight))
        {
            var times = frames.Select(frame => frame.Of(sample)).Where(static time => time.Count > 0).ToArray();
            if (times.Length > 0)
            {
                var sorted = times.Select(static time => time.Milliseconds).Order().ToArray();
                Console.WriteLine($"{sample,-16}{sorted.Average(),10:0.00}{sorted[(sorted.Length - 1) * 99 / 100],10:0.00}{sorted[^1],10:0.00}{times.Average(static time => time.Count),10:0.0}");
            }
        }

        ShowSlowest("in fights", frames.Where(static frame => frame.Of(TrackSample.Fight).Count > 0));
        ShowSlowest("elsewhere", frames.Where(static frame => frame.Of(TrackSample.Fight).Count == 0));
        return frames.Count > 0;
    }

    private static void ShowSlowest(string where, IEnumerable<Frame> frames)
    {
        Console.WriteLine($"\nThe slowest pictures {where}, and what in them took its time:");
        foreach (var frame in frames.OrderByDescending(static frame => frame.Of(TrackSample.Picture).Milliseconds).Take(slowestShown))
        {
            var causes = Enum.GetValues<TrackSample>().Select(sample => (sample, frame.Of(sample).Milliseconds)).Where(static cause => cause.Milliseconds >= 0.1f);
            Console.WriteLine($"{frame.Render,7}, frame {frame.Logic,5}: {string.Join(", ", causes.Select(static cause => $"{cause.sample} {cause.Milliseconds:0.0}"))}");
        }
    }

    private static void Read(ReadOnlySpan<byte> data, List<Frame> frames)
    {
        while (data.Length >= 8)
        {
            var tag = Take(ref data);
            if (tag == TrackBinFile.RenderFrameTag && data.Length >= 12)
            {
                frames.Add(new Frame(Take(ref data), Take(ref data), []));
                Take(ref data);
            }
            else if (tag == TrackBinFile.LogicFrameTag)
            {
                Take(ref data);
            }
            else if ((tag & TrackBinFile.SampleTag) == TrackBinFile.SampleTag)
            {
                // What came before the first picture belongs to none.
                var time = BitConverter.UInt32BitsToSingle(Take(ref data)) * 1000;
                frames.LastOrDefault()?.Items.Add(((TrackSample)(ushort)tag, time));
            }
            else if (tag == 0)
            {
                return;
            }
        }
    }

    private static uint Take(ref ReadOnlySpan<byte> data)
    {
        var value = BinaryPrimitives.ReadUInt32LittleEndian(data);
        data = data[4..];
        return value;
    }

    private sealed record Frame(uint Render, uint Logic, List<(TrackSample Sample, float Milliseconds)> Items)
    {
        public (float Milliseconds, int Count) Of(TrackSample sample)
        {
            var all = Items.Where(item => item.Sample == sample).ToArray();
            return (all.Sum(static item => item.Milliseconds), all.Length);
        }
    }
}
