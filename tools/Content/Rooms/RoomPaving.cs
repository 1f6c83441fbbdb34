using System;
using System.Collections.Generic;
using System.Linq;

namespace Gravenmoor.Content.Rooms;

/// <summary>
/// Parts of a floor are laid with something else, so that one room is told from the next at a glance. It is for the eye
/// alone: one walks on it as on any other floor.
/// </summary>
public sealed class RoomPaving
{
    private static readonly string[] materials = ["paved_tiles", "paved_boards"];

    /// <summary>Which places are paved, told from the middle of the room. Some rooms stay bare and have an inlay instead.</summary>
    private readonly Func<int, int, bool>[] patterns;

    private readonly HashSet<(int Column, int Row)> inside;
    private readonly (int Column, int Row) middle;
    private readonly Func<int, int, bool> pattern;

    public RoomPaving(RoomSource room, HashSet<(int Column, int Row)> inside)
    {
        this.inside = inside;
        middle = ((int)Math.Round(inside.Average(static place => place.Column)), (int)Math.Round(inside.Average(static place => place.Row)));
        patterns =
        [
            null,
            static (x, _) => Math.Abs(x) <= 1,
            IsAtWall,
            static (x, y) => ((x + 100) / 2 + (y + 100) / 2) % 2 == 0,
            static (_, y) => y > 0,
            static (x, y) => Math.Abs(x) <= 1 || Math.Abs(y) <= 1,
            static (_, y) => (y + 100) % 6 < 3,
            static (x, y) => Math.Abs(x) + Math.Abs(y) <= 3,
            (x, y) => !IsAtWall(x, y),
        ];

        // Stays the same for ever, and has no say in what stands in the room.
        var look = new Random((int)CommonUtility.Crc32.Compute(room.Name + " paving"));
        pattern = room.Name.EndsWith("_Boss", StringComparison.Ordinal) ? null : patterns[look.Next(patterns.Length)];
        Material = materials[look.Next(materials.Length)];
    }

    public string Material { get; }

    public bool IsBare => pattern == null;

    public bool Covers(int column, int row) => pattern != null && inside.Contains((column, row)) && pattern(column - middle.Column, row - middle.Row);

    private bool IsAtWall(int x, int y)
    {
        for (var side = 0; side < 9; side++)
        {
            if (!inside.Contains((middle.Column + x + side % 3 - 1, middle.Row + y + side / 3 - 1)))
            {
                return true;
            }
        }

        return false;
    }
}
