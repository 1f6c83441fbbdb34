using System;
using System.Collections.Generic;
using System.IO;

namespace OvPathfinding;

/// <summary>The way an edge runs; one more turns left.</summary>
public enum ObstacleDir
{
    PositiveX = 0,
    PositiveY = 1,
    NegativeX = 2,
    NegativeY = 3,
}

/// <summary>The shapes that the blocked cells form together.</summary>
public sealed partial class PathfindingMap
{
    private static readonly Coordinate[] s_offsetsByDir = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];

    /// <summary>
    /// The outer border of every region of every collision: its turning points, counter-clockwise from the lowest of the
    /// leftmost, in world units from the room's corner. Holes are left out.
    /// </summary>
    public List<Vector2[]> TraceOutlines()
    {
        var outlines = new List<Vector2[]>();
        foreach (var collision in mCollisions.Values)
        {
            if (collision.Coordinates is { Count: > 0 } cells)
            {
                var edges = new BorderEdges(cells);
                while (edges.TryGetFirst(out var corner, out var dir))
                {
                    var outline = TraceOutline(edges, corner, dir);
                    if (dir != ObstacleDir.PositiveY)
                    {
                        outlines.Add(outline);
                    }
                }
            }
        }

        return outlines;
    }

    private Vector2[] TraceOutline(BorderEdges edges, Coordinate first, ObstacleDir dir)
    {
        // The first edge of an outer border runs right, that of a hole up. Where cells touch at a corner only, the
        // preferred turn keeps both in one outline.
        var turn = dir switch
        {
            ObstacleDir.PositiveX => -1,
            ObstacleDir.PositiveY => 1,
            _ => throw new InvalidDataException("Unexpectable direction for RVO obstacle"),
        };
        var vertices = new List<Vector2> { new Vector2(first.X, first.Y) * CellLength };
        var corner = first;
        while (true)
        {
            edges.Remove(corner, dir);
            corner += s_offsetsByDir[(int)dir];
            if (corner == first)
            {
                return [.. vertices];
            }

            var next = NextEdge(edges, corner, dir, turn);
            if (next != dir)
            {
                vertices.Add(new Vector2(corner.X, corner.Y) * CellLength);
            }

            dir = next;
        }
    }

    private static ObstacleDir NextEdge(BorderEdges edges, Coordinate corner, ObstacleDir dir, int turn)
    {
        foreach (var change in (ReadOnlySpan<int>)[turn, 0, -turn])
        {
            var next = (ObstacleDir)(((int)dir + change) & 3);
            if (edges.Contains(corner, next))
            {
                return next;
            }
        }

        throw new InvalidDataException("RVO obstacle construction failed.");
    }

    /// <summary>The edges between the cells and what is not among them: for each corner, one bit for each edge that starts there.</summary>
    private sealed class BorderEdges
    {
        private static readonly Coordinate[] s_offsets = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];

        private readonly CoordBoundingBox corners = new();
        private readonly int height;
        private readonly byte[] edges;
        private int firstCorner;

        public BorderEdges(List<Coordinate> cells)
        {
            foreach (var cell in cells)
            {
                corners.Extent(cell);
                corners.Extent(cell + Coordinate.one);
            }

            height = corners.Dimension.Y;
            edges = new byte[corners.Dimension.X * height];
            foreach (var cell in cells)
            {
                for (var dir = 0; dir < 4; dir++)
                {
                    AddOrCancel(cell + s_offsets[dir], dir);
                }
            }
        }

        public bool Contains(Coordinate corner, ObstacleDir dir) => (edges[IndexOf(corner)] & (1 << (int)dir)) != 0;

        public void Remove(Coordinate corner, ObstacleDir dir) => edges[IndexOf(corner)] &= (byte)~(1 << (int)dir);

        /// <summary>The edge of the leftmost corner, of these the lowest.</summary>
        public bool TryGetFirst(out Coordinate corner, out ObstacleDir dir)
        {
            while (firstCorner < edges.Length && edges[firstCorner] == 0)
            {
                firstCorner++;
            }

            corner = corners.mMin + new Coordinate(firstCorner / height, firstCorner % height);
            dir = firstCorner < edges.Length ? (ObstacleDir)byte.TrailingZeroCount(edges[firstCorner]) : default;
            return firstCorner < edges.Length;
        }

        /// <summary>Two cells side by side share an edge, which then is no border.</summary>
        private void AddOrCancel(Coordinate corner, int dir)
        {
            var end = corner + s_offsetsByDir[dir];
            var back = (ObstacleDir)((dir + 2) & 3);
            if (Contains(end, back))
            {
                Remove(end, back);
            }
            else
            {
                edges[IndexOf(corner)] |= (byte)(1 << dir);
            }
        }

        private int IndexOf(Coordinate corner) => ((corner.X - corners.mMin.X) * height) + corner.Y - corners.mMin.Y;
    }
}
