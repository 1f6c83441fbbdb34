using OvPathfinding;

namespace GameLogic;

/// <summary>How states move a monster: its agent finds the way, the monster follows its agent.</summary>
public partial class Monster
{
    /// <summary>Steps to free ground for who stands at a wall, or was pushed against an obstacle whose last cell reaches further than its body.</summary>
    private static readonly LSVector2[] aside = [new(0.02f, 0.02f), new(0.16f, 0), new(-0.16f, 0), new(0, 0.16f), new(0, -0.16f)];

    private static readonly FP thin = 0.01f;
    private static readonly int obstacles = PhysicsLayers.GetMask("PlatformBox");

    /// <summary>Units a second, with all that slows it.</summary>
    public FP WalkSpeed => Attr.GetFinalSpeed(LiveState == ActorLiveState.Alive);

    /// <summary>Takes the agent to where the monster stands; it waits there for a path.</summary>
    public void PlaceAgent()
    {
        Position = Footing;
        Agent.BreakPathfinding();
        Agent.Position = ToAgent(Position);
    }

    /// <summary>Where it finds a way: nobody finds one out of a cell that counts as a wall's.</summary>
    private LSVector2 Footing
    {
        get
        {
            var ground = GroundMaterialDatabase.Instance.GroundMask;
            if (!Scene.IsWalkable(Position, ground))
            {
                foreach (var step in aside)
                {
                    if (Scene.IsWalkable(Position + step, ground))
                    {
                        return Position + step;
                    }
                }
            }

            return Position;
        }
    }

    /// <summary>Slows change the speed at any time, so walking states set it in every frame.</summary>
    public void SetWalkSpeed(FP speedRatio) => Agent.MaxSpeed = (speedRatio * WalkSpeed).AsFloat();

    /// <summary>Sets out for a point; false when there is no way, or when it is there already.</summary>
    public bool WalkTo(LSVector2 point)
    {
        // The agent counts as arrived from so near; asked again it would set out for ever.
        if (LSVector2.Distance(Position, point) <= Agent.Radius)
        {
            StopWalking();
            return false;
        }

        return Agent.RequestPath(ToAgent(point));
    }

    public void StopWalking() => Agent?.BreakPathfinding();

    /// <summary>Whether a way to the point exists. A search of its own: ask for it last.</summary>
    public bool CanWalkTo(LSVector2 point) => Agent != null && Agent.CanPass(ToAgent(Footing), ToAgent(point));

    /// <summary>Something stands between it and its target, for feet or for blows, however near that is as the crow flies.</summary>
    public bool IsCutOff(DungeonUnit target) => IsCutOff(target, Position, thin);

    /// <summary>The same for whoever would be there and needs room for a shot.</summary>
    /// <remarks>A tall one right below a wall has its middle in it: it strikes from there, but shoots at nobody.</remarks>
    public bool IsCutOff(DungeonUnit target, LSVector2 there, FP room)
    {
        var body = there + BodyPosition - Position;
        return IsBlocked(there, target.Position, thin, obstacles)
            || (IsWalledOff(body, target.BodyPosition, room) && (room > thin || Scene.PhysicsWorld.OverlapPoint(body, wallMask) == null));
    }

    /// <summary>A wall stops what flies from one point to the other.</summary>
    /// <remarks>Who stands closer to a wall than its radius is no safer for it: shots fly along walls, and he is hit where the middle of one comes through.</remarks>
    public bool IsWalledOff(LSVector2 from, LSVector2 to, FP radius) =>
        IsBlocked(from, to, radius, wallMask) && (Scene.PhysicsWorld.OverlapCircle(to, radius, wallMask) == null || IsBlocked(from, to, thin, wallMask));

    private bool IsBlocked(LSVector2 from, LSVector2 to, FP radius, int mask) => Scene.PhysicsWorld.CircleCast(from, radius, to - from, LSVector2.Distance(from, to), mask) != null;

    /// <summary>Steps to where the agent has come; false once it has arrived or has no way.</summary>
    public bool FollowAgent()
    {
        if (!Agent.InPathfinding)
        {
            return false;
        }

        Position = new LSVector2(Agent.Position.X, Agent.Position.Y);
        return true;
    }

    /// <summary>Like <see cref="FollowAgent"/>, with the face to where the way leads.</summary>
    public bool StrollAlongPath()
    {
        if (Agent.InPathfinding)
        {
            FaceToDirection(new LSVector2(Agent.Velocity.X, Agent.Velocity.Y));
        }

        return FollowAgent();
    }

    /// <summary>Whether other bodies bump into it.</summary>
    public void SetBodyEnabled(bool enabled)
    {
        if (PlatformCollider is { IsBodyInitialized: true } box)
        {
            box.Body.Enabled = enabled;
        }
    }

    private static Vector2 ToAgent(LSVector2 point) => new(point.x.AsFloat(), point.y.AsFloat());
}
