using System;
using System.Collections.Generic;

namespace OvPathfinding;

/// <summary>A unit on its room's map. It asks for paths and is moved along them, past others that are in its way.</summary>
public sealed class SimulationAgent
{
    /// <summary>Less than this share of the wanted speed counts as held up.</summary>
    private const float slow = 0.3f;

    /// <summary>In steps.</summary>
    private const int patience = 20;

    /// <summary>Far from a map's corner no float is fine enough for a shorter way, squared: who asked for it would set out for ever.</summary>
    private const float hair = 1e-6f;

    private const float squeezed = 0.5f;
    private const float nearby = 1.2f;

    private readonly Path mAStarPath = new();
    private readonly List<Coordinate> mPathCoords = [];
    private PathfindingMap? mMap;

    /// <summary>Where the agent heads now, in world units from the room's corner.</summary>
    private Vector2 mCurPtGoal;

    /// <summary>The end of the path, in the world.</summary>
    private Vector2 goal;

    private int heldUp;
    private bool bReachGoal;
    private bool bHasPath;
    private bool bFirst = true;

    public Vector2 Position { get; set; }

    /// <summary>World units per second.</summary>
    public Vector2 Velocity { get; private set; }

    public float MaxSpeed { get; set; }

    public float Radius { get; set; } = 1;

    /// <summary>Half as wide as what others keep away from; 0 for who is in nobody's way.</summary>
    public float BodyRadius { get; set; }

    /// <summary>The body as it is in others' way: who is held up for a while draws its elbows in and gets past.</summary>
    internal float Girth => heldUp > patience ? BodyRadius * squeezed : BodyRadius;

    /// <summary>The velocity along the path, if there were nobody else.</summary>
    internal Vector2 Wanted { get; private set; }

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

        goal = endPoint;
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
        Velocity = Wanted = Vector2.ZERO;
        heldUp = 0;
    }

    public void BreakPathfinding() => GoalReached();

    /// <summary>One step. Whom others push against a wall slides along it; who gets nowhere so finds a new way.</summary>
    public void UpdatePos()
    {
        if (mMap == null)
        {
            return;
        }

        var next = Position + (Velocity * mMap.GetTimeStep());
        if (!InPathfinding || IsFree(next) || !IsFree(Position))
        {
            Position = next;
        }
        else if (heldUp > patience)
        {
            BreakPathfinding();
            RequestPath(goal);
        }
        else if (IsFree(new Vector2(next.X, Position.Y)))
        {
            Position = new Vector2(next.X, Position.Y);
        }
        else if (IsFree(new Vector2(Position.X, next.Y)))
        {
            Position = new Vector2(Position.X, next.Y);
        }
        else
        {
            heldUp++;
        }
    }

    /// <summary>Aims at the present point, or at the next one when that is reached, and never past it within a step.</summary>
    public void InternalUpdate()
    {
        if (mMap == null || !InPathfinding)
        {
            return;
        }

        // Others stand where it wants to: as near as this it is there.
        if (heldUp > patience && (goal - Position).LengthSquared < nearby * nearby)
        {
            GoalReached();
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

        Wanted = way.Normalized() * MathF.Min(MathF.Sqrt(way.LengthSquared) / mMap.GetTimeStep(), MaxSpeed);
    }

    internal void Take(Vector2 velocity)
    {
        Velocity = velocity;
        var isHeldUp = velocity * Wanted < Wanted.LengthSquared * slow;
        heldUp = isHeldUp ? Math.Min(heldUp + 1, patience * 2) : Math.Max(heldUp - 1, 0);
    }

    private bool IsFree(Vector2 place) => mMap!.IsFree(place, RequestMask);

    private bool FindPath(Vector2 from, Vector2 to)
    {
        var sideLen = (int)((Radius + Radius) / mMap!.CellLength);
        return mMap.RequestPath(new RequestPathOption(from, to, RequestMask), sideLen, mAStarPath, mPathCoords, ref bReachGoal, ref bFirst);
    }
}
