using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Gravenmoor.Content.Rooms;

/// <summary>A line of a room's text, in words and options, "name=value". It remembers which were asked for: the others mean nothing.</summary>
public sealed class RoomLine(int number, string[] words)
{
    private readonly bool[] read = new bool[words.Length];

    public int Number => number;

    /// <summary>A word by its place, or nothing.</summary>
    public string this[int index] => index < words.Length && !IsOption(words[index]) ? Take(index) : null;

    public IEnumerable<string> Unread => words.Where((_, index) => !read[index]);

    /// <summary>The words from that place on.</summary>
    public IEnumerable<string> From(int index) => Enumerable.Range(index, Math.Max(0, words.Length - index)).Select(place => this[place]).OfType<string>();

    public string Option(string name)
    {
        var index = Array.FindIndex(words, word => word.StartsWith(name + "=", StringComparison.Ordinal));
        return index < 0 ? null : Take(index)[(name.Length + 1)..];
    }

    /// <summary>All options whose names are not settled.</summary>
    public IEnumerable<(string Name, string Value)> Options(params string[] settled) =>
        from index in Enumerable.Range(0, words.Length)
        where IsOption(words[index])
        let parts = words[index].Split('=', 2)
        where !settled.Contains(parts[0])
        select (parts[0], Take(index)[(parts[0].Length + 1)..]);

    // A letter of the map may be "=".
    private static bool IsOption(string word) => word.IndexOf('=') > 0;

    private string Take(int index)
    {
        read[index] = true;
        return words[index];
    }
}

/// <summary>
/// A room as it is written: a name, a map between "map" and "end", and lines that say what its letters are. One letter is
/// 4 x 4 cells of the path map. '#' is wall, '.' is floor, and so is every letter that a line names.
/// </summary>
public sealed class RoomSource
{
    public const char Wall = '#';
    public const char Floor = '.';

    public string File { get; private init; }

    public RoomLine NameLine { get; private set; }

    public string Name => NameLine?[1];

    public string[] Map { get; private set; } = [];

    /// <summary>The line at which the map begins.</summary>
    public int MapLine { get; private set; }

    public List<RoomLine> Lines { get; } = [];

    public int Width => Map.Length == 0 ? 0 : Map[0].Length;

    public int Height => Map.Length;

    public char this[int column, int row] =>
        column < 0 || row < 0 || column >= Width || row >= Height || column >= Map[row].Length ? Wall : Map[row][column];

    public static RoomSource Read(ContentContext context, string file)
    {
        var room = new RoomSource { File = file };
        var map = new List<string>();
        var (number, inMap) = (0, false);
        foreach (var text in System.IO.File.ReadLines(file))
        {
            number++;
            if (inMap && text.Trim() != "end")
            {
                map.Add(text.TrimEnd());
                continue;
            }

            inMap = text.Trim() == "map";
            room.MapLine = inMap ? number : room.MapLine;
            var words = text.Split(" #", 2)[0].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words.Length == 0 || words[0] is "map" or "end" || words[0].StartsWith('#'))
            {
                continue;
            }

            var line = new RoomLine(number, words);
            if (words[0] == "room")
            {
                room.NameLine = line;
            }
            else
            {
                room.Lines.Add(line);
            }
        }

        room.Map = [.. map];
        if (room.Name != Path.GetFileNameWithoutExtension(file))
        {
            context.Error(file, room.NameLine?.Number ?? 1, "the first line is \"room\" and the name of the file");
        }

        foreach (var (row, index) in map.Select((row, index) => (row, index)))
        {
            if (row.Length != room.Width)
            {
                context.Error(file, room.MapLine + 1 + index, $"this row is {row.Length} wide, the first one {room.Width}");
            }
        }

        return room;
    }

    /// <summary>Where a letter stands on the map.</summary>
    public IEnumerable<(int Column, int Row)> Places(char symbol)
    {
        for (var row = 0; row < Height; row++)
        {
            for (var column = 0; column < Width; column++)
            {
                if (this[column, row] == symbol)
                {
                    yield return (column, row);
                }
            }
        }
    }
}
