using System;
using System.Collections.Generic;

namespace OvPathfinding;

public partial class Map
{
    /// <summary>How far around a blocked goal a free cell is looked for.</summary>
    private const int replacerRings = 5;

    /// <summary>Made for the first search: few rooms of a floor ever need one.</summary>
    private AStar? search;

    /// <summary>
    /// Finds a path for a walker that is <paramref name="sideLen"/> cells wide. A path that is being followed
    /// and ends in the goal cell is kept, only its ends move; <paramref name="first"/> tells whether it is a new one.
    /// </summary>
    public bool RequestPath(in RequestPathOption option, int sideLen, Path path, List<Coordinate> pathCoordsList, ref bool reachGoal, ref bool first)
    {
        var localFrom = ToLocal(option.From);
        var localTo = ToLocal(option.To);
        var start = localFrom.ToCoordinate();
        var goal = localTo.ToCoordinate();
        var mask = option.RequestCollisionMask;
        if (mSquareGrid == null || !mSquareGrid.Contains(start))
        {
            return false;
        }

        if (!mSquareGrid.Contains(goal))
        {
            path.ClearPath();
            return false;
        }

        if (sideLen >= 1 && !PassableBigger(start, sideLen, mask))
        {
            return false;
        }

        if (sideLen >= 1 && !PassableBigger(goal, sideLen, mask))
        {
            goal = FindReplacer(goal, start, sideLen, mask);
            if (goal == Coordinate.Negtive)
            {
                path.ClearPath();
                return false;
            }

            localTo = new Vector2(goal.X + 0.5f, goal.Y + 0.5f);
        }

        // A stopped walker may have been moved since: it needs a new path even to the same cell.
        if (!reachGoal && path.EndsIn(goal))
        {
            path.UpdatePath(localFrom, localTo);
            first = false;
            return true;
        }

        search ??= new AStar(mSquareGrid);
        if (!search.Find(start, goal, sideLen, mask, pathCoordsList))
        {
            return false;
        }

        path.UpdatePath(localFrom, localTo, mSquareGrid, pathCoordsList, sideLen, CellLength, mask);
        reachGoal = false;
        first = true;
        return true;
    }

    /// <summary>The free cell to walk to when the goal is blocked: of the nearest ring around it, the one nearest to the start.</summary>
    public Coordinate FindReplacer(Coordinate goal, Coordinate start, int sideLen, uint requestMask)
    {
        for (var ring = 1; ring <= replacerRings; ring++)
        {
            var nearest = Coordinate.Negtive;
            var distance = float.PositiveInfinity;

            // Rows before columns: the first of equally near cells wins.
            for (var x = -ring; x <= ring; x++)
            {
                Consider(new Coordinate(goal.X + x, goal.Y + ring));
            }

            for (var x = -ring; x <= ring; x++)
            {
                Consider(new Coordinate(goal.X + x, goal.Y - ring));
            }

            for (var y = -ring; y <= ring; y++)
            {
                Consider(new Coordinate(goal.X - ring, goal.Y + y));
            }

            for (var y = ring; y >= -ring; y--)
            {
                Consider(new Coordinate(goal.X + ring, goal.Y + y));
            }

            if (distance < float.PositiveInfinity)
            {
                return nearest;
            }

            void Consider(Coordinate cell)
            {
                if (PassableBigger(cell, sideLen, requestMask))
                {
                    double dx = cell.X - start.X;
                    double dy = cell.Y - start.Y;
                    var d = (float)Math.Sqrt((dx * dx) + (dy * dy));
                    if (d < distance)
                    {
                        distance = d;
                        nearest = cell;
                    }
                }
            }
        }

        return WalkToStart(new Coordinate(goal.X + replacerRings, goal.Y - replacerRings), goal, start, sideLen, requestMask);
    }

    private Coordinate WalkToStart(Coordinate cell, Coordinate goal, Coordinate start, int sideLen, uint requestMask)
    {
        var step = new Coordinate(Math.Sign(start.X - replacerRings - goal.X), Math.Sign(start.Y + replacerRings - goal.Y));
        while (cell.X != start.X && cell.Y != start.Y)
        {
            cell += step;
            if (PassableBigger(cell, sideLen, requestMask))
            {
                return cell;
            }
        }

        return Coordinate.Negtive;
    }

    private Vector2 ToLocal(Vector2 position) =>
        new((position.X / CellLength) - OffsetCoord.X, (position.Y / CellLength) - OffsetCoord.Y);
}
