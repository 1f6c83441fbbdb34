/*
 * Compiles every room text into scene data and, where the room has a map, a path map and a view to
 * draw. Run takes the rooms one by one, then writes the list of scenes and looks for rooms that
 * are used but do not exist. Compile hands the doors and grounds found by RoomCompiler on to the
 * shape, picture, decor and checks, so it has to come first. One RoomReferences serves all rooms
 * of a run.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Content.Rooms;
using Gravenmoor.Engine;

namespace Gravenmoor.Content.Steps;

/// <summary>Rooms: content/rooms/NAME.txt becomes the room's scene data, its path map and what its display draws.</summary>
public sealed class RoomStep : ContentStep
{
    public override string[] Inputs => ["rooms", "templates", "databases", "tables", "art"];

    public override void Run(ContentContext context)
    {
        var references = new RoomReferences(context);
        var names = new HashSet<string>();
        foreach (var file in context.Files("rooms", "*.txt"))
        {
            var room = RoomSource.Read(context, file);
            // Only the first room of a name is compiled, and one without a name is passed over.
            // The name counts as known even if Compile then reports an error, so tables that use
            // it are not blamed as well.
            if (room.Name != null && names.Add(room.Name))
            {
                Compile(context, room, references);
            }
        }

        context.Write(SceneManager.SceneListPath, ContentSerializer.Write<string[]>([.. names.Select(name => RoomFlowCommon.ScenePrefix + name)]));
        foreach (var missing in references.UsedRooms.Where(name => !names.Contains(name)))
        {
            // The word boundaries keep a missing "Yard_1" from being found inside "Yard_10".
            context.ErrorAt("tables/RoomCollection", $@"\b{missing}\b", $"there is no room {missing}");
        }
    }

    private static void Compile(ContentContext context, RoomSource room, RoomReferences references)
    {
        var compiler = new RoomCompiler(context, room, references);
        var data = compiler.Compile();
        // A room without map rows has nothing to draw or walk on; only its scene data is written.
        if (room.Height > 0)
        {
            // Stays the same for ever, so that a room does not change its face with every build.
            var random = new Random((int)CommonUtility.Crc32.Compute(room.Name));
            var theme = RoomView.ThemeOf(room.Name);
            var inside = RoomShape.Inside(room, compiler.Doors);
            // Returns before any write, so such a room gets no scene data either. A missing
            // picture further down is reported too, but does not stop the rest.
            if (inside.Count == 0)
            {
                context.Error(room.File, room.MapLine, "there is no floor behind the first door");
                return;
            }

            var paving = new RoomPaving(room, inside);
            var picture = new RoomPicture(room, theme, inside, paving, compiler.Grounds, references, random);
            if (picture.TileSet.FirstOrDefault(tile => !references.HasPicture(tile)) is { } missing)
            {
                context.Error(room.File, 1, $"there is no picture {missing}: the name begins with a planet and its floor, as in FernhollowFL01");
            }

            // Gets the same random as the picture did before it. Another order, or one more number
            // drawn by the picture, would give existing rooms different decor.
            var decor = new RoomDecor(room, theme, inside, paving, compiler.Doors, compiler.Grounds, random);
            // Replaces the colliders with those of the walls and of the decor together. This comes
            // before the checks, which are handed the data, and before the data is serialized at
            // the end.
            data.colliders = [.. RoomWalls.Merge(room).Concat(decor.Boxes).SelectMany(RoomWalls.Solid)];
            new RoomChecks(context, room, references).Run(data, compiler.Doors, inside);
            context.Write("BuildScenesCollisionData/" + data.scenename, RoomMap.Write(room, compiler.Grounds, decor.Blocked));
            context.Write(RoomView.Root + data.scenename, Describe(room, theme, picture, decor, compiler, inside).Write());
        }

        context.Write("BuildScenesData/" + data.scenename, ContentSerializer.Write(data));
    }

    private static RoomView Describe(RoomSource room, string theme, RoomPicture picture, RoomDecor decor, RoomCompiler compiler, HashSet<(int Column, int Row)> inside)
    {
        var size = RoomGrid.Size(room.Width, room.Height);
        return new RoomView
        {
            Theme = theme,
            Width = size.x.AsFloat(),
            Height = size.y.AsFloat(),
            CellSize = RoomGrid.Size(1, 1).x.AsFloat(),
            Columns = room.Width,
            Rows = room.Height,
            TileSet = picture.TileSet,
            Layers = picture.Layers,
            Tops = picture.Tops,
            Props = [.. decor.Props],
            Lights = [.. decor.Lights],
            Floor = [.. RoomShape.Boxes(inside).Select(box => Area(room, box))],
            Doorways = [.. compiler.Doors.Select(door => Doorway(room, door))],
        };
    }

    private static RoomArea Area(RoomSource room, (int Column, int Row, int Width, int Height) box)
    {
        // The middle between the first and the last cell's centers is the middle of the box,
        // whichever way the rows run; half the size less is its lowest corner. With cells 1 wide
        // and centers at 0.5 and 2.5, the middle is 1.5, the width 3 and X is 0.
        var (first, last) = (RoomGrid.Center(room, box.Column, box.Row), RoomGrid.Center(room, box.Column + box.Width - 1, box.Row + box.Height - 1));
        var size = RoomGrid.Size(box.Width, box.Height);
        var corner = (first + last) / 2 - size / 2;
        return new RoomArea { X = corner.x.AsFloat(), Y = corner.y.AsFloat(), Width = size.x.AsFloat(), Height = size.y.AsFloat() };
    }

    private static RoomDoorway Doorway(RoomSource room, (int Column, int Row, Direction Direction) door)
    {
        var center = RoomGrid.Center(room, door.Column, door.Row);
        var (column, row) = RoomShape.Into(door);
        // Points away from the cell that RoomShape.Into gives, with y counted against the rows. A
        // door at column 0 that leads into column 1 has OutX -1; one in row 0 that leads into row
        // 1 has OutY 1.
        return new RoomDoorway { X = center.x.AsFloat(), Y = center.y.AsFloat(), OutX = door.Column - column, OutY = row - door.Row };
    }
}
