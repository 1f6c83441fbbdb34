using System.Collections.Generic;
using System.IO;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Where one drawing lies in a page, and how it lies round its pivot.</summary>
public sealed class AtlasEntry
{
    public string Name;
    public int Page;

    /// <summary>Place in the page in pixels, y down.</summary>
    public int X, Y, Width, Height;

    /// <summary>Corners of the drawn quad in units, y up, the pivot at 0,0.</summary>
    public Vector2 Min, Max;

    /// <summary>Size of the whole drawing in design pixels.</summary>
    public Vector2 Size;

    /// <summary>Nine-slice border in design pixels: left, top, right, bottom.</summary>
    public Vector4 Border;
}

/// <summary>Each page is there in all of these: what a small window shows needs no more pixels than it has.</summary>
public enum PageSize
{
    Whole,
    TwoThirds,
    Half,
}

public sealed class AtlasPage
{
    public string Path;
    public int Width, Height;

    public string PathOf(PageSize size) => size switch
    {
        PageSize.TwoThirds => System.IO.Path.ChangeExtension(Path, ".two_thirds.png"),
        PageSize.Half => System.IO.Path.ChangeExtension(Path, ".half.png"),
        _ => Path,
    };
}

/// <summary>The list of every compiled sprite and of the pages that hold them.</summary>
public sealed class AtlasIndex
{
    public const string Path = "Atlas/sprites";

    /// <summary>Ends the name of a drawing's copy with a wide pale outline.</summary>
    public const string Rim = "~rim";

    /// <summary>Ends the name of a drawing's copy in the pale colours of a ghost.</summary>
    public const string Ghost = "~ghost";

    /// <summary>Ends the name of a drawing's copy in the dark clay and the gold of an elite monster.</summary>
    public const string Elite = "~elite";

    /// <summary>Ends the name of a drawing's copy in the size of the hall's figures.</summary>
    public const string Large = "~large";

    public readonly List<AtlasPage> Pages = new();
    public readonly List<AtlasEntry> Entries = new();

    public byte[] Write()
    {
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(Pages.Count);
        foreach (var page in Pages)
        {
            writer.Write(page.Path);
            writer.Write(page.Width);
            writer.Write(page.Height);
        }

        writer.Write(Entries.Count);
        foreach (var entry in Entries)
        {
            writer.Write(entry.Name);
            writer.Write((byte)entry.Page);
            writer.Write((ushort)entry.X);
            writer.Write((ushort)entry.Y);
            writer.Write((ushort)entry.Width);
            writer.Write((ushort)entry.Height);
            Write(writer, entry.Min);
            Write(writer, entry.Max);
            Write(writer, entry.Size);
            Write(writer, new Vector2(entry.Border.X, entry.Border.Y));
            Write(writer, new Vector2(entry.Border.Z, entry.Border.W));
        }

        return bytes.ToArray();
    }

    public static AtlasIndex Read(byte[] bytes)
    {
        var index = new AtlasIndex();
        using var reader = new BinaryReader(new MemoryStream(bytes));
        for (var n = reader.ReadInt32(); n > 0; n--)
        {
            index.Pages.Add(new AtlasPage { Path = reader.ReadString(), Width = reader.ReadInt32(), Height = reader.ReadInt32() });
        }

        for (var n = reader.ReadInt32(); n > 0; n--)
        {
            var entry = new AtlasEntry
            {
                Name = reader.ReadString(),
                Page = reader.ReadByte(),
                X = reader.ReadUInt16(),
                Y = reader.ReadUInt16(),
                Width = reader.ReadUInt16(),
                Height = reader.ReadUInt16(),
                Min = ReadVector(reader),
                Max = ReadVector(reader),
                Size = ReadVector(reader),
            };
            entry.Border = new Vector4(ReadVector(reader), 0, 0);
            var end = ReadVector(reader);
            entry.Border.Z = end.X;
            entry.Border.W = end.Y;
            index.Entries.Add(entry);
        }

        return index;
    }

    private static void Write(BinaryWriter writer, Vector2 value)
    {
        writer.Write(value.X);
        writer.Write(value.Y);
    }

    private static Vector2 ReadVector(BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle());
}
