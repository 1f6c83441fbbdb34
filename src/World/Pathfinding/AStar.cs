using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace OvPathfinding;

/// <summary>A cell on a way from the start, and the node before it.</summary>
internal record struct CoordinateNode(Coordinate Coord, int PreNode, int Index);

/// <summary>Searches paths on one grid. The buffers stay from search to search, so only a growing one allocates.</summary>
internal sealed class AStar(SquareGrid grid)
{
    /// <summary>Not 0: it is part of every sum, and so of every rounding that peers repeat.</summary>
    private const float startCost = 0.00001f;

    private readonly float[] costSoFar = new float[grid.CellCount];
    private readonly Frontier frontier = new(grid.CellCount);
    private CoordinateNode[] nodes = new CoordinateNode[grid.CellCount];
    private int nodeCount;

    /// <summary>Steps to the goal, plus a little that keeps the path near the straight line.</summary>
    public static double Heuristic(Coordinate cell, Coordinate start, Coordinate goal)
    {
        var (dx1, dy1) = (cell.X - goal.X, cell.Y - goal.Y);
        var (dx2, dy2) = (start.X - goal.X, start.Y - goal.Y);
        return (Math.Abs((dx1 * dy2) - (dx2 * dy1)) * 0.001) + (Math.Abs(dx1) + Math.Abs(dy1));
    }

    /// <summary>Fills the path from start to goal; when there is none the list stays as it was.</summary>
    public bool Find(Coordinate start, Coordinate goal, int sideLen, uint requestMask, List<Coordinate> path)
    {
        Array.Fill(costSoFar, float.PositiveInfinity);
        frontier.Clear();
        nodeCount = 0;
        frontier.Enqueue(AddNode(new CoordinateNode(start, -1, 0)), 0);
        costSoFar[grid.IndexOf(start)] = startCost;

        var steps = SquareGrid.DIRS;
        var width = grid.mDimensionX;
        var passCosts = grid.mGridCanPass;
        var reach = (sideLen - 1) / 2;
        while (frontier.TryDequeue(out var current))
        {
            var node = nodes[current];
            if (node.Coord == goal)
            {
                Trace(node, path);
                return true;
            }

            var index = grid.IndexOf(node.Coord);
            var cost = costSoFar[index];
            foreach (var step in steps)
            {
                var next = node.Coord + step;
                if (!grid.Contains(next))
                {
                    continue;
                }

                var nextIndex = index + step.X + (step.Y * width);
                var newCost = cost + passCosts[nextIndex];
                if (newCost < costSoFar[nextIndex]
                    && (reach == 0 ? grid.Passable(nextIndex, requestMask) : CanStep(node.Coord, step, reach, requestMask)))
                {
                    costSoFar[nextIndex] = newCost;
                    var priority = (float)(Heuristic(next, start, goal) + newCost);
                    frontier.Enqueue(AddNode(new CoordinateNode(next, current, node.Index + 1)), priority);
                }
            }
        }

        return false;
    }

    /// <summary>Whether the cells that enter the square of a wide walker with this step are free.</summary>
    private bool CanStep(Coordinate cell, Coordinate step, int reach, uint requestMask)
    {
        for (var k = -reach; k <= reach; k++)
        {
            var edge = step.X == 0
                ? new Coordinate(cell.X + k, cell.Y + (reach * step.Y))
                : new Coordinate(cell.X + (reach * step.X), cell.Y + k);
            if (!grid.Contains(edge))
            {
                return true;
            }

            if (!grid.Passable(edge + step, requestMask))
            {
                return false;
            }
        }

        return true;
    }

    private int AddNode(CoordinateNode node)
    {
        if (nodeCount == nodes.Length)
        {
            Array.Resize(ref nodes, nodes.Length * 2);
        }

        nodes[nodeCount] = node;
        return nodeCount++;
    }

    private void Trace(CoordinateNode last, List<Coordinate> path)
    {
        CollectionsMarshal.SetCount(path, last.Index + 1);
        var cells = CollectionsMarshal.AsSpan(path);
        for (var node = last; ; node = nodes[node.PreNode])
        {
            cells[node.Index] = node.Coord;
            if (node.PreNode < 0)
            {
                return;
            }
        }
    }
}
