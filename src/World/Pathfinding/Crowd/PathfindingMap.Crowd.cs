using System;
using System.Collections.Generic;

namespace OvPathfinding;

/// <summary>Agents give way to each other: each looks a moment ahead and takes the velocity nearest to its own way on which nobody meets.</summary>
public sealed partial class PathfindingMap
{
    /// <summary>How far ahead they look, in seconds. With more, nobody dares to stand beside another.</summary>
    private const float horizon = 0.4f;

    /// <summary>Seconds in which two come apart that stand in each other.</summary>
    private const float parting = 0.15f;

    /// <summary>Who is farther off is not in the way.</summary>
    private const float sight = 2;

    private const float keepRight = 0.15f;

    private readonly CrowdLines crowd = new();
    private readonly List<Vector2> velocities = [];

    /// <summary>All look at the same moment, so that nobody gains by being first.</summary>
    private void GiveWay()
    {
        while (velocities.Count < mAgents.Count)
        {
            velocities.Add(Vector2.ZERO);
        }

        for (var i = 0; i < mAgents.Count; i++)
        {
            velocities[i] = mAgents[i] is { InPathfinding: true, BodyRadius: > 0 } agent ? GiveWay(agent, i) : mAgents[i].Wanted;
        }

        for (var i = 0; i < mAgents.Count; i++)
        {
            mAgents[i].Take(velocities[i]);
        }
    }

    private Vector2 GiveWay(SimulationAgent agent, int index)
    {
        crowd.Clear();
        var isAlone = true;
        for (var i = 0; i < mAgents.Count; i++)
        {
            var other = mAgents[i];
            if (i != index && other.BodyRadius > 0 && (other.Position - agent.Position).LengthSquared < sight * sight)
            {
                isAlone = false;
                AddBorder(agent, other, i < index);
            }
        }

        // All keep a little to the right: who meet head-on would else stop before each other.
        return isAlone ? agent.Wanted : crowd.Solve(agent.Wanted + (new Vector2(agent.Wanted.Y, -agent.Wanted.X) * keepRight), agent.MaxSpeed);
    }

    private void AddBorder(SimulationAgent agent, SimulationAgent other, bool isFirst)
    {
        var way = other.Position - agent.Position;
        var speed = agent.Velocity - other.Velocity;
        var distance = way.LengthSquared;
        var radius = agent.Girth + other.Girth;

        // Who stands still leaves it all to the one that walks.
        var share = other.InPathfinding ? 0.5f : 1;
        if (distance > radius * radius)
        {
            var fromCentre = speed - (way / horizon);
            var along = fromCentre * way;
            if (along >= 0 || along * along <= radius * radius * fromCentre.LengthSquared)
            {
                AddSide(agent, way, speed, distance, radius, Det(way, fromCentre) > 0, share);
                return;
            }

            AddCap(agent, fromCentre, radius / horizon, share, isFirst);
        }
        else
        {
            // They stand in each other: apart within a few steps, not with a jump.
            AddCap(agent, speed - (way / parting), radius / parting, share, isFirst);
        }
    }

    /// <summary>The nearest change leads past the other one's side.</summary>
    private void AddSide(SimulationAgent agent, Vector2 way, Vector2 speed, float distance, float radius, bool isLeft, float share)
    {
        var leg = MathF.Sqrt(distance - (radius * radius));
        var direction = isLeft
            ? new Vector2((way.X * leg) - (way.Y * radius), (way.X * radius) + (way.Y * leg)) / distance
            : new Vector2((way.X * leg) + (way.Y * radius), (way.Y * leg) - (way.X * radius)) / -distance;
        var change = (direction * (speed * direction)) - speed;
        crowd.Add(agent.Velocity + (change * share), direction);
    }

    /// <summary>The nearest change is to be slower, or to back off.</summary>
    private void AddCap(SimulationAgent agent, Vector2 fromCentre, float radius, float share, bool isFirst)
    {
        var length = MathF.Sqrt(fromCentre.LengthSquared);

        // Two in the very same place part to the left and to the right.
        var outward = length > 0 ? fromCentre / length : new Vector2(isFirst ? 1 : -1, 0);
        crowd.Add(agent.Velocity + (outward * ((radius - length) * share)), new Vector2(outward.Y, -outward.X));
    }

    /// <summary>Whether somebody may stand at a place of the world.</summary>
    internal bool IsFree(Vector2 position, uint requestMask)
    {
        var place = WorldPosToRelativePos(position) / CellLength;
        return Passable(place.ToCoordinate(), requestMask);
    }

    private static float Det(Vector2 a, Vector2 b) => (a.X * b.Y) - (a.Y * b.X);
}
