using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Text;

namespace Gravenmoor.Engine;

/// <summary>
/// A file of animations that are loaded apart from their skeleton: lines with a name and its offset by turns, a line
/// "##", then the animations.
/// </summary>
public static class SplitAnimations
{
    private const string HeaderEnd = "##";

    public static byte[] Write(IReadOnlyList<SkeletalAnimation> animations)
    {
        var header = new StringBuilder();
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        foreach (var animation in animations)
        {
            writer.Flush();
            header.Append(animation.Name).Append('\n').Append(bytes.Length.ToString(CultureInfo.InvariantCulture)).Append('\n');
            SkeletonFile.WriteAnimation(writer, animation);
        }

        writer.Flush();
        return [.. Encoding.UTF8.GetBytes(header.Append(HeaderEnd).Append('\n').ToString()), .. bytes.ToArray()];
    }

    /// <summary>Adds where each animation begins; a later file's replaces an earlier one of the same name.</summary>
    internal static void ReadHeader(byte[] file, Dictionary<string, (byte[] File, long Start)> into)
    {
        var at = 0;
        var found = new List<(string Name, long Offset)>();
        while (NextLine(file, ref at) is { } name && name != HeaderEnd)
        {
            found.Add((name, long.Parse(NextLine(file, ref at) ?? "", NumberStyles.None, CultureInfo.InvariantCulture)));
        }

        foreach (var (name, offset) in found)
        {
            into[name] = (file, at + offset);
        }
    }

    private static string NextLine(byte[] file, ref int at)
    {
        if (at >= file.Length)
        {
            return null;
        }

        var length = file.AsSpan(at).IndexOf((byte)'\n');
        length = length < 0 ? file.Length - at : length;
        var line = Encoding.UTF8.GetString(file, at, length);
        at += length + 1;
        return line;
    }
}

public sealed partial class SkeletonData
{
    /// <summary>
    /// Leaves exactly the animations that the files name. Those already here stay the same objects; a broken file
    /// changes nothing.
    /// </summary>
    public void ReloadSkeletonDataAnimations(IReadOnlyList<byte[]> files)
    {
        var wanted = new Dictionary<string, (byte[] File, long Start)>();
        foreach (var file in files)
        {
            SplitAnimations.ReadHeader(file, wanted);
        }

        var added = new List<SkeletalAnimation>();
        foreach (var (name, (file, start)) in wanted)
        {
            if (FindAnimation(name) == null)
            {
                using var reader = new BinaryReader(new MemoryStream(file));
                reader.BaseStream.Position = start;
                added.Add(SkeletonFile.ReadAnimation(reader, name));
            }
        }

        Animations.RemoveAll(animation => !wanted.ContainsKey(animation.Name));
        Animations.AddRange(added);
        Animations.TrimExcess();
        IndexAnimations();
    }
}
