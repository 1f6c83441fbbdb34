/*
 * Paints a room letter by letter into stacks of tile layers, whose entries are indexes into one
 * common list of sprite names. The constructor does it all: it first finds the places with another
 * ground, then goes through the rows from the top, and Paint picks sprites by the level of a place
 * and its neighbours. Layers holds floors and wall faces, Tops the tops of walls and the ends of
 * faces. Random numbers come from the caller's source in that order, so one draw more or less
 * changes what follows.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;

namespace Gravenmoor.Content.Rooms;

/// <summary>Chooses the tiles of a room. Doorways and what lies behind them are wall to the eye: a door hangs there.</summary>
/// <remarks>From high to low: the top of a wall, its face (where floor lies right below), floor.</remarks>
public sealed class RoomPicture
{
    /// <summary>
    /// Rows count downwards, so the top is -1. The order matters: corners are made by pairing the
    /// first two with the last two.
    /// </summary>
    private static readonly (string Name, int X, int Y)[] sides = [("left", -1, 0), ("right", 1, 0), ("top", 0, -1), ("bottom", 0, 1)];

    private readonly List<string> tileSet = [];
    private readonly List<int[]> layers = [];
    private readonly List<int[]> tops = [];
    private readonly RoomSource room;
    private readonly HashSet<(int Column, int Row)> inside;

    /// <summary>Places with another ground than the usual one, and its name.</summary>
    private readonly Dictionary<(int Column, int Row), string> sheets;

    private readonly RoomPaving paving;
    private readonly string folder;

    public RoomPicture(RoomSource room, string theme, HashSet<(int Column, int Row)> inside, RoomPaving paving, Dictionary<char, int> grounds, RoomReferences references, Random random)
    {
        (this.room, this.inside, this.paving, folder) = (room, inside, paving, $"tiles/{theme}/");
        sheets = inside.Where(place => grounds.GetValueOrDefault(room[place.Column, place.Row]) > GroundMaterialDatabase.GroundID)
            .ToDictionary(static place => place, place => references.Grounds.objects[grounds[room[place.Column, place.Row]]].name);
        for (var row = 0; row < room.Height; row++)
        {
            for (var column = 0; column < room.Width; column++)
            {
                Paint(column, row, random);
            }
        }
    }

    private enum Level
    {
        Floor,
        Face,
        Top,
    }

    public string[] TileSet => [.. tileSet];

    public int[][] Layers => [.. layers];

    public int[][] Tops => [.. tops];

    private void Paint(int column, int row, Random random)
    {
        switch (LevelAt(column, row))
        {
            case Level.Floor:
                // Drawn even where paving will replace it, so that the paving does not change how
                // many numbers are left for the rest of the room.
                var floor = Floor(random);
                Put(column, row, folder + (paving.Covers(column, row) ? paving.Material : floor));
                PutPavingRim(column, row);
                PutSheet(column, row);
                // The shades come last, to lie above floor, rim and sheet.
                PutIf(LevelAt(column, row - 1) != Level.Floor, column, row, "tiles/shade_top");
                PutIf(LevelAt(column - 1, row) != Level.Floor, column, row, "tiles/shade_left");
                break;
            case Level.Face:
                Put(column, row, $"{folder}wall_face_{random.Next(1, 4)}");
                PutTopIf(LevelAt(column, row - 1) == Level.Floor, column, row, folder + "face_end_top");
                PutTopIf(LevelAt(column - 1, row) == Level.Floor, column, row, "tiles/face_end_left");
                PutTopIf(LevelAt(column + 1, row) == Level.Floor, column, row, "tiles/face_end_right");
                break;
            default:
                PutStones(column, row);
                PutEdges(column, row);
                break;
        }
    }

    /// <summary>
    /// Of a hundred numbers five give cracks, three signs and four spills. The other 88 are shared
    /// almost evenly among three plain floors: 14 gives 1 + 14 % 3, which is floor_3.
    /// </summary>
    private static string Floor(Random random) => random.Next(100) switch
    {
        < 5 => "floor_crack",
        < 8 => "floor_sign",
        < 12 => "floor_spill",
        var plain => $"floor_{1 + plain % 3}",
    };

    private void PutPavingRim(int column, int row)
    {
        foreach (var (name, x, y) in sides)
        {
            // A rim runs only between paving and unpaved floor; along a wall there is none.
            PutIf(paving.Covers(column, row) && LevelAt(column + x, row + y) == Level.Floor && !paving.Covers(column + x, row + y), column, row, "tiles/paved_" + name);
        }
    }

    /// <summary>A sheet of ice, mud or the like with a soft rim, a quarter of the cell at a time.</summary>
    private void PutSheet(int column, int row)
    {
        if (!sheets.TryGetValue((column, row), out var ground))
        {
            return;
        }

        foreach (var (vertical, _, y) in sides.Skip(2))
        {
            foreach (var (horizontal, x, _) in sides.Take(2))
            {
                // Asks the neighbour to the side, the one above or below, and the diagonal one
                // between them. The diagonal counts only if both others have the same ground:
                // without it the quarter gets a notch.
                var piece = (IsSame(x, 0), IsSame(0, y), IsSame(x, y)) switch
                {
                    (true, true, true) => "middle",
                    (true, true, false) => "notch",
                    (true, false, _) => "top",
                    (false, true, _) => "side",
                    _ => "round",
                };
                Put(column, row, $"tiles/{ground}/{piece}_{vertical}_{horizontal}");
            }
        }

        // Goes by the place alone: column 2 of row 1 gives 11 % 7 = 4 and so gloss_2, column 5 of
        // row 0 gives 1 and so gloss_1.
        var chance = ((column * 3) + (row * 5)) % 7;
        PutIf(chance is 1 or 4, column, row, $"tiles/{ground}/gloss_{(chance + 2) / 3}");

        bool IsSame(int x, int y) => sheets.GetValueOrDefault((column + x, row + y)) == ground;
    }

    /// <summary>An inner wall stays dark between lamps, and here and there its masonry shows. Without the room's dice: they also place what stands in the way.</summary>
    private void PutStones(int column, int row)
    {
        // Inner means that floor lies somewhere in a straight line on all four sides, however far
        // away.
        var isInner = sides.All(side => inside.Any(place => (place.Column - column) * side.X + (place.Row - row) * side.Y > 0 && (side.X == 0 ? place.Column == column : place.Row == row)));
        var chance = (column * 5 + row * 3) % 7;
        PutTopIf(isInner, column, row, folder + "wall_top");
        PutTopIf(isInner && chance < 2, column, row, $"tiles/wall_stones_{chance + 1}");
    }

    private void PutEdges(int column, int row)
    {
        foreach (var (name, x, y) in sides)
        {
            PutTopIf(IsLower(x, y), column, row, $"{folder}edge_{name}");
        }

        foreach (var (vertical, _, y) in sides.Skip(2))
        {
            foreach (var (horizontal, x, _) in sides.Take(2))
            {
                // Where just one of the two straight neighbours is lower, its edge is enough and
                // neither corner is put.
                PutTopIf(IsLower(x, 0) && IsLower(0, y), column, row, $"{folder}corner_out_{vertical}_{horizontal}");
                PutTopIf(!IsLower(x, 0) && !IsLower(0, y) && IsLower(x, y), column, row, $"{folder}corner_in_{vertical}_{horizontal}");
            }
        }

        bool IsLower(int x, int y) => LevelAt(column + x, row + y) != Level.Top;
    }

    /// <summary>
    /// Only the set of inside places is asked, so neighbours beyond the map need no check of
    /// bounds.
    /// </summary>
    private Level LevelAt(int column, int row) =>
        inside.Contains((column, row)) ? Level.Floor : inside.Contains((column, row + 1)) ? Level.Face : Level.Top;

    private void PutIf(bool condition, int column, int row, string sprite)
    {
        if (condition)
        {
            Put(column, row, sprite);
        }
    }

    private void PutTopIf(bool condition, int column, int row, string sprite)
    {
        if (condition)
        {
            Put(column, row, sprite, tops);
        }
    }

    private void Put(int column, int row, string sprite) => Put(column, row, sprite, layers);

    /// <summary>On the lowest layer that is still free there.</summary>
    private void Put(int column, int row, string sprite, List<int[]> onto)
    {
        // Rows are stored from the bottom up: in a room 4 wide and 3 high, column 1 of row 0 lands
        // at (3 - 1 - 0) * 4 + 1 = 9.
        var cell = (room.Height - 1 - row) * room.Width + column;
        // A negative entry is empty. Sprites for one place therefore stack in the order of the
        // calls, the later ones on higher layers.
        var layer = onto.Find(tiles => tiles[cell] < 0);
        if (layer == null)
        {
            onto.Add(layer = [.. Enumerable.Repeat(-1, room.Width * room.Height)]);
        }

        if (!tileSet.Contains(sprite))
        {
            tileSet.Add(sprite);
        }

        layer[cell] = tileSet.IndexOf(sprite);
    }
}
