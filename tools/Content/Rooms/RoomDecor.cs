using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using OvPathfinding;

namespace Gravenmoor.Content.Rooms;

/// <summary>Puts braziers into the upper corners of a room, jars into the lower ones and an inlay where there is space for it.</summary>
public sealed class RoomDecor
{
    private const float BrazierScale = 1.35f;
    private const float JarScale = 1.25f;

    private static readonly string[] flames = ["props/flame_1", "props/flame_2", "props/flame_3"];
    private static readonly string[] jars = ["props/jar_amber", "props/jar_blue", "props/jar_orchid"];

    /// <summary>What lies in the middle of a floor; nothing is one of them. Kings always have the first.</summary>
    private static readonly string[] inlays = ["inlay", "inlay_frame", "inlay_star", "inlay_lane", null];

    /// <summary>Faint lights over a whole room: of the morning, of embers, of the deep, of dusk.</summary>
    private static readonly string[] daylights = ["10211F", "2A1A0A", "0A1830", "22102A"];

    /// <summary>Of its own, so that a room's picture has no say in where its jars stand.</summary>
    private readonly Random look;
    private readonly RoomSource room;
    private readonly HashSet<(int Column, int Row)> inside;
    private readonly string theme;

    public RoomDecor(RoomSource room, string theme, HashSet<(int Column, int Row)> inside, RoomPaving paving, List<(int Column, int Row, Direction Direction)> doors, Dictionary<char, int> grounds, Random random)
    {
        (this.room, this.inside, this.theme) = (room, inside, theme);
        look = new Random((int)CommonUtility.Crc32.Compute(room.Name + " floor"));
        if (paving.IsBare)
        {
            AddInlay(grounds);
        }

        AddDaylight();
        foreach (var (column, row) in inside.Except(doors.Select(RoomShape.Into)).Order())
        {
            // Only bare corners: whoever writes a letter there wants something else.
            if (room[column, row] != RoomSource.Floor || inside.Contains((column - 1, row)) == inside.Contains((column + 1, row)))
            {
                continue;
            }

            if (!inside.Contains((column, row - 1)) && inside.Contains((column, row + 1)))
            {
                AddBrazier(column, row);
            }
            else if (!inside.Contains((column, row + 1)) && random.Next(2) == 0)
            {
                AddJar(column, row, random);
            }
        }
    }

    public List<RoomProp> Props { get; } = [];

    public List<RoomLight> Lights { get; } = [];

    /// <summary>Cells of the path map that a solid thing stands on, and its boxes.</summary>
    public HashSet<Coordinate> Blocked { get; } = [];

    public List<BoxCollider2DData> Boxes { get; } = [];

    /// <summary>White walls throw the light back.</summary>
    private string FireLight => theme == "pale_rime" ? "6E4A14" : "FFC233";

    private void AddBrazier(int column, int row)
    {
        // The whole corner: whoever was driven in behind the fire could neither hit nor be hit.
        var foot = Block(column, row, 1, 2, 2, 2);
        Block(column, row, inside.Contains((column - 1, row)) ? 3 : 0, 1, 2, 2);
        Props.Add(Standing(foot, $"props/brazier_{theme}", BrazierScale));
        Props.Add(new RoomProp { Sprites = flames, X = foot.X, Y = foot.Y + .6f * BrazierScale, Foot = foot.Y - .01f, Scale = BrazierScale });
        Lights.Add(new RoomLight { X = foot.X, Y = foot.Y + .7f * BrazierScale, Radius = 2.6f, Color = FireLight, Flickers = true });
    }

    private void AddJar(int column, int row, Random random)
    {
        var foot = Block(column, row, inside.Contains((column - 1, row)) ? 3 : 0, 1, 0, 1);
        Props.Add(Standing(foot, jars[random.Next(jars.Length)], JarScale));
    }

    /// <summary>The middle of the floor is a little brighter than its edges.</summary>
    private void AddDaylight()
    {
        var (left, right) = (inside.Min(place => place.Column), inside.Max(place => place.Column));
        var (top, bottom) = (inside.Min(place => place.Row), inside.Max(place => place.Row));
        var center = (RoomGrid.Center(room, left, top) + RoomGrid.Center(room, right, bottom)) / 2;
        Lights.Add(new RoomLight { X = center.x.AsFloat(), Y = center.y.AsFloat(), Radius = RoomGrid.Size(0, bottom - top + 1).y.AsFloat() * .6f, Color = daylights[look.Next(daylights.Length)] });
    }

    /// <summary>Under the middle of the room, if common floor lies all around it.</summary>
    private void AddInlay(Dictionary<char, int> grounds)
    {
        var (column, row) = ((int)Math.Round(inside.Average(place => place.Column)), (int)Math.Round(inside.Average(place => place.Row)));
        for (var x = -2; x <= 2; x++)
        {
            for (var y = -2; y <= 2; y++)
            {
                if (!inside.Contains((column + x, row + y)) || grounds.ContainsKey(room[column + x, row + y]))
                {
                    return;
                }
            }
        }

        if (inlays[room.Name.EndsWith("_Boss", StringComparison.Ordinal) ? 0 : look.Next(inlays.Length)] is not { } inlay)
        {
            return;
        }

        var center = RoomGrid.Center(room, column, row);
        Props.Add(new RoomProp { Sprites = [$"tiles/{theme}/{inlay}"], X = center.x.AsFloat(), Y = center.y.AsFloat(), Flat = true, Scale = 1.28f });
    }

    private static RoomProp Standing((float X, float Y) foot, string sprite, float scale) => new() { Sprites = [sprite], X = foot.X, Y = foot.Y, Foot = foot.Y, Scale = scale };

    /// <summary>Takes some cells of a letter and answers the middle of the lowest ones.</summary>
    private (float X, float Y) Block(int column, int row, int firstX, int width, int firstY, int height)
    {
        var corner = RoomGrid.FirstCell(room, column, row) + new Coordinate(firstX, firstY);
        for (var x = 0; x < width; x++)
        {
            for (var y = 0; y < height; y++)
            {
                Blocked.Add(corner + new Coordinate(x, y));
            }
        }

        var (size, start) = (new LSVector2(RoomGrid.Units(width), RoomGrid.Units(height)), new LSVector2(RoomGrid.Units(corner.X), RoomGrid.Units(corner.Y)));
        Boxes.Add(new BoxCollider2DData { offset = start + size / 2, size = size });
        return ((start.x + size.x / 2).AsFloat(), (start.y + RoomGrid.CellSize / 2).AsFloat() - .08f);
    }
}
