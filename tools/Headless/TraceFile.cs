using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using Common;
using GameLogic;

namespace Gravenmoor.Headless;

/// <summary>A record of a call trace in words.</summary>
internal readonly record struct TraceRecord(uint Frame, string Name, string Text);

/// <summary>Reads call traces. The file is the memory they were kept in, so the newest records may lie before older ones.</summary>
internal sealed class TraceFile
{
    private const int mostCounted = 101;

    // Kinds of a value as in the list of operations: i int, u uint, t text, p fixed-point and so on.
    private static readonly Dictionary<uint, (string Name, string Kinds)> probes = new()
    {
        [TraceTags.ProbabilityMapRegenerated] = ("probability bag regenerated", "p"),
        [TraceTags.AffixDropProbability] = ("affix drop probability", "p"),
        [TraceTags.AttackModifierProbability] = ("attack modifier probability", "p"),
        [TraceTags.DodgeRate] = ("dodge rate", "p"),
        [TraceTags.CriticalRate] = ("critical rate", "p"),
        [TraceTags.VitalityAdditionRate] = ("vitality addition rate", "p"),
        [TraceTags.FloorSeed] = ("floor seed", "i"),
        [TraceTags.Hp] = ("hp", "ii"),
        [TraceTags.LockMaxHp] = ("locked max hp", "ii"),
        [TraceTags.MaxHp] = ("max hp", "ii"),
        [TraceTags.MaxHpSet] = ("max hp set", "ii"),
        [TraceTags.PlayerDamageValue] = ("player's damage", "i"),
        [TraceTags.MonsterDamageValue] = ("monster's damage", "i"),
        [TraceTags.PlayerState] = ("player", "t"),
        [TraceTags.PlayerStateEnd] = ("player end", ""),
        [SyncBinFile.CommandTag] = ("command of player, id", "ff"),
    };

    private readonly Dictionary<uint, (string Name, string Kinds)> known = new(probes);
    private readonly byte[] data;
    private int at;

    private TraceFile(string file)
    {
        data = CommandLineAnswer.Open(() => File.ReadAllBytes(file));
        foreach (var line in File.ReadLines(Path.Combine(AppContext.BaseDirectory, "Gravenmoor.Logic.calls")))
        {
            var parts = line.Split(' ', 3);
            known.Add(Convert.ToUInt32(parts[0], 16), (parts[2], parts[1] == "-" ? "" : parts[1]));
        }
    }

    /// <summary>The records from the oldest whole frame on.</summary>
    public static List<TraceRecord> Read(string file) => new TraceFile(file).ReadAll();

    /// <summary>Prints the records of some frames; false when there are none.</summary>
    /// <param name="without">Calls whose names contain one of these are left out.</param>
    public static bool Print(string file, uint from, uint to, string[] without)
    {
        var printed = 0;
        foreach (var record in Read(file))
        {
            if (record.Frame >= from && record.Frame <= to && !Array.Exists(without, record.Text.Contains))
            {
                Console.WriteLine(record.Text.StartsWith("frame ", StringComparison.Ordinal) ? record.Text : "  " + record.Text);
                printed++;
            }
        }

        if (printed == 0)
        {
            Console.WriteLine("The trace has nothing of these frames.");
        }

        return printed > 0;
    }

    /// <summary>Prints how often what was called, the most frequent first.</summary>
    public static bool Count(string file)
    {
        var records = Read(file);
        foreach (var (name, count) in records.CountBy(static record => record.Name).OrderByDescending(static call => call.Value).Take(mostCounted))
        {
            Console.WriteLine($"sync bin statistics {name}    {count}");
        }

        return records.Count > 0;
    }

    /// <summary>Says where two traces part first; true when they do not.</summary>
    /// <param name="from">What happened before this frame does not count.</param>
    public static bool Compare(string first, string second, uint from)
    {
        var (a, b) = (Read(first), Read(second));
        if (a.Count == 0 || b.Count == 0)
        {
            Console.WriteLine("There is nothing to compare. Only the build that wrote a trace can read it.");
            return false;
        }

        var start = Math.Max(from, Math.Max(a[0].Frame, b[0].Frame));
        var (i, j) = (a.FindIndex(IsStart), b.FindIndex(IsStart));
        for (; i >= 0 && j >= 0 && i < a.Count && j < b.Count; i++, j++)
        {
            if (a[i] != b[j])
            {
                Console.WriteLine($"The traces part in frame {Math.Min(a[i].Frame, b[j].Frame)}:\n  {a[i].Text}\n  {b[j].Text}");
                return false;
            }
        }

        Console.WriteLine(i < 0 || j < 0 ? "The traces have no frame in common." : $"The traces agree from frame {start} to {a[i - 1].Frame}.");
        return i > 0 && j > 0;

        bool IsStart(TraceRecord record) => record.Frame == start;
    }

    private List<TraceRecord> ReadAll()
    {
        var frames = Enumerable.Range(0, Math.Max(0, data.Length - 15)).Where(IsFrame).ToList();
        var records = new List<TraceRecord>();
        uint frame = 0;
        at = frames.OrderBy(FrameAt).FirstOrDefault();
        while (frames.Count > 0)
        {
            var tag = TakeUInt();
            if (tag == SyncBinFile.FrameTag)
            {
                var next = TakeUInt();
                if (next <= frame)
                {
                    // Frames only rise: the newest has ended before. Whole records of an old one may stand between, and nobody can tell them from its own.
                    records.RemoveAll(record => record.Frame == frame);
                    break;
                }

                frame = next;
                records.Add(new TraceRecord(frame, "frame", $"frame {frame}, random value {TakeUInt()}"));
            }
            else if (known.TryGetValue(tag, out var call))
            {
                records.Add(new TraceRecord(frame, call.Name, $"{call.Name} {string.Join(", ", call.Kinds.Select(Take))}".TrimEnd()));
            }
            else if (FrameAt(frames[0]) > frame)
            {
                // A text did not fit before the end of the memory: old bytes stand in its place.
                at = frames[0];
            }
            else
            {
                break;
            }
        }

        return records;
    }

    // Numbers that operations were given may look like a frame, but no record follows on them.
    private bool IsFrame(int offset) => UIntAt(offset) == SyncBinFile.FrameTag && known.ContainsKey(UIntAt(offset + 12));

    private uint FrameAt(int offset) => UIntAt(offset + 4);

    private object Take(char kind) => kind switch
    {
        'i' => (int)TakeUInt(),
        'u' => TakeUInt(),
        'f' => BitConverter.UInt32BitsToSingle(TakeUInt()),
        'd' => BitConverter.Int64BitsToDouble(TakeLong()),
        'b' => TakeBytes(1)[0] != 0,
        'y' => TakeBytes(1)[0],
        'c' => TakeChar(),
        's' => BinaryPrimitives.ReadInt16LittleEndian(TakeBytes(2)),
        'h' => BinaryPrimitives.ReadUInt16LittleEndian(TakeBytes(2)),
        'l' => TakeLong(),
        'q' => (ulong)TakeLong(),
        'p' => new Lockstead.FP(TakeLong()),
        't' => TakeText(),
        _ => throw new ArgumentException($"There is no kind {kind}."),
    };

    private uint TakeUInt() => BinaryPrimitives.ReadUInt32LittleEndian(TakeBytes(4));

    private long TakeLong() => BinaryPrimitives.ReadInt64LittleEndian(TakeBytes(8));

    private string TakeChar()
    {
        var first = data[at];
        return Encoding.UTF8.GetString(TakeBytes(first < 0x80 ? 1 : first < 0xE0 ? 2 : 3));
    }

    private string TakeText()
    {
        int length = 0, shift = 0;
        byte part;
        do
        {
            part = TakeBytes(1)[0];
            length |= (part & 0x7F) << shift;
            shift += 7;
        }
        while (part >= 0x80);

        return Encoding.UTF8.GetString(TakeBytes(Math.Clamp(length, 0, data.Length - 1)));
    }

    private uint UIntAt(int offset) => BinaryPrimitives.ReadUInt32LittleEndian(data.AsSpan(offset));

    /// <summary>What does not fit before the end of the memory lies at its start.</summary>
    private ReadOnlySpan<byte> TakeBytes(int count)
    {
        at = at + count >= data.Length ? 0 : at;
        var bytes = data.AsSpan(at, count);
        at += count;
        return bytes;
    }
}
