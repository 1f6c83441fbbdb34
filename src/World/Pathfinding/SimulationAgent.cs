using System;
using System.Collections.Generic;

namespace OvPathfinding;

/// <summary>A unit on its room's map. It asks for paths and is moved along them; other agents are no obstacle to it.</summary>
public sealed class SimulationAgent
{
    /// <summary>Far from a map's corner no float is fine enough for a shorter way, squared: who asked for it would set out for ever.</summary>
    private const float hair = 1e-6f;

    private readonly Path mAStarPath = new();
    private readonly List<Coordinate> mPathCoords = [];
    private PathfindingMap? mMap;

    /// <summary>Where the agent heads now, in world units from the room's corner.</summary>
    private Vector2 mCurPtGoal;

    private bool bReachGoal;
    private bool bHasPath;
    private bool bFirst = true;

    public Vector2 Position { get; set; }

    /// <summary>World units per second.</summary>
    public Vector2 Velocity { get; private set; }

    public float MaxSpeed { get; set; }

    public float Radius { get; set; } = 1;

    /// <summary>Bit n allows ground type n.</summary>
    public uint RequestMask { get; set; }

    public bool InPathfinding => bHasPath && !bReachGoal;

    public void AttachTo(PathfindingMap map)
    {
        if (map != null)
        {
            mMap = map;
        }
    }

    public void DetachFromParent() => mMap = null;

    /// <summary>Finds a path and starts along it. Without one the agent keeps its velocity: stop it first.</summary>
    public bool RequestPath(Vector2 endPoint)
    {
        if (mMap == null)
        {
            return false;
        }

        bHasPath = FindPath(Position, endPoint);
        if (bHasPath && bFirst && !mAStarPath.GetNextPoint(out mCurPtGoal))
        {
            GoalReached();
        }

        return bHasPath;
    }

    /// <summary>Whether a way exists. The agent's own path becomes that way.</summary>
    public bool CanPass(Vector2 from, Vector2 to) => mMap != null && FindPath(from, to);

    public void GoalReached()
    {
        bReachGoal = true;
        Velocity = Vector2.ZERO;
    }

    public void BreakPathfinding() => GoalReached();

    public void UpdatePos()
    {
        if (mMap != null)
        {
            Position += Velocity * mMap.GetTimeStep();
        }
    }

    /// <summary>Aims at the present point, or at the next one when that is reached, and never past it within a step.</summary>
    public void InternalUpdate()
    {
        if (mMap == null || !InPathfinding)
        {
            return;
        }

        var way = mCurPtGoal - mMap.WorldPosToRelativePos(Position);
        if (way.LengthSquared < MathF.Max(Radius * Radius, hair))
        {
            if (!mAStarPath.GetNextPoint(out mCurPtGoal))
            {
                GoalReached();
                return;
            }

            way = mCurPtGoal - mMap.WorldPosToRelativePos(Position);
            if (way.LengthSquared < hair)
            {
                GoalReached();
                return;
            }
        }

        Velocity = way.Normalized() * MathF.Min(MathF.Sqrt(way.LengthSquared) / mMap.GetTimeStep(), MaxSpeed);
    }

    private bool FindPath(Vector2 from, Vector2 to)
    {
        var sideLen = (int)((Radius + Radius) / mMap!.CellLength);
        return mMap.RequestPath(new RequestPathOption(from, to, RequestMask), sideLen, mAStarPath, mPathCoords, ref bReachGoal, ref bFirst);
    }
}
