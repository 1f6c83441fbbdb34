using Lockstead;
using OvPathfinding;

namespace Gravenmoor.Content.Rooms;

/// <summary>From letters of the map to units of the world and cells of the path map. The room's origin is the middle of its map.</summary>
public static class RoomGrid
{
    /// <summary>Cells along one letter.</summary>
    public const int CellsPerLetter = 4;

    private const int hundredthsPerCell = 32;

    public static readonly FP CellSize = Units(1);

    /// <summary>A length in cells as units; exact to the last bit, unlike a float.</summary>
    public static FP Units(int cells) => (FP)(cells * hundredthsPerCell) / 100;

    public static LSVector2 Center(RoomSource room, int column, int row) => new(
        Units(CellsPerLetter * column + CellsPerLetter / 2 - room.Width * CellsPerLetter / 2),
        Units(room.Height * CellsPerLetter / 2 - CellsPerLetter * row - CellsPerLetter / 2));

    /// <summary>The lower left cell of a letter.</summary>
    public static Coordinate FirstCell(RoomSource room, int column, int row) => new(
        CellsPerLetter * column - room.Width * CellsPerLetter / 2,
        CellsPerLetter * (room.Height - 1 - row) - room.Height * CellsPerLetter / 2);

    public static LSVector2 Size(int columns, int rows) => new(Units(CellsPerLetter * columns), Units(CellsPerLetter * rows));
}
