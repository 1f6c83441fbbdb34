namespace GameLogic;

// The shots: three at a time, each along one of the lanes between and beside the cubes.
public partial class BossRunestoneKingSplitState
{
    /// <summary>Half the distance between two cubes.</summary>
    private static readonly FP girdSize = 1.28;

    private readonly List<Lane> lanes = [];
    private FireMode fireMode;

    /// <summary>The lower left cube, from the middle of the room.</summary>
    private LSVector2 startPoint;

    private LSVector2 Center => Owner.Scene.WorldOffset + ConfigData.roomOffset;

    private void LayOutArena()
    {
        cubePos.Clear();
        cubeList = [];
        lanes.Clear();
        startPoint = ConfigData.startPoint + ConfigData.roomOffset;
        AddCross(-girdSize);
        for (var i = 0; i < ConfigData.size; i++)
        {
            AddCross(girdSize + 2 * girdSize * i);
            for (var j = 0; j < ConfigData.size; j++)
            {
                cubePos.Add(startPoint + new LSVector2(2 * girdSize * i, 2 * girdSize * j) + Owner.Scene.WorldOffset);
            }
        }

        void AddCross(FP place)
        {
            lanes.Add(new Lane(true, startPoint.x + place));
            lanes.Add(new Lane(false, startPoint.y + place));
        }
    }

    private void Shoot()
    {
        if (Owner.InFreeze)
        {
            return;
        }

        var target = (Owner.AimTarget?.BodyPosition ?? Owner.Scene.WorldOffset) - Owner.Scene.WorldOffset;
        if (LSRandom.Range(0, 2) == 1)
        {
            ShootDiffDir(target);
        }
        else
        {
            ShootSameDir(target);
        }
    }

    /// <summary>Side by side: the lane of the target, the next one, and any other.</summary>
    private void ShootSameDir(LSVector2 target)
    {
        var first = Nearest(target, static _ => true);
        var second = lanes.Find(lane => lane == first with { Place = first.Place + 2 * girdSize }) ?? first with { Place = first.Place - 2 * girdSize };
        var third = lanes.FindAll(lane => lane.IsUpright == first.IsUpright && lane != first && lane != second).GetRandom();
        var (fromFar, way) = Aim(first, target);
        foreach (var lane in (ReadOnlySpan<Lane>)[first, second, third])
        {
            if (lane != null)
            {
                Fire(Edge(lane, fromFar), way);
            }
        }
    }

    /// <summary>Crosswise: the nearest lanes of both kinds, and any other.</summary>
    private void ShootDiffDir(LSVector2 target)
    {
        var first = Nearest(target, static _ => true);
        var second = Nearest(target, lane => lane.IsUpright != first.IsUpright);
        var third = lanes.FindAll(lane => lane != first && lane != second).GetRandom();
        foreach (var lane in (ReadOnlySpan<Lane>)[first, second, third])
        {
            if (lane != null)
            {
                var (fromFar, way) = Aim(lane, target);
                Fire(Edge(lane, fromFar), way);
            }
        }
    }

    private Lane Nearest(LSVector2 target, Predicate<Lane> suits)
    {
        Lane best = null;
        foreach (var lane in lanes)
        {
            if (suits(lane) && (best == null || lane.DistanceTo(target) < best.DistanceTo(target)))
            {
                best = lane;
            }
        }

        return best;
    }

    /// <summary>From the edge that is farther from the target, toward it.</summary>
    private (bool FromFar, LSVector2 Way) Aim(Lane lane, LSVector2 target)
    {
        var (near, far) = (Edge(lane, false), Edge(lane, true));
        var fromFar = lane.IsUpright ? FP.Abs(far.y - target.y) > FP.Abs(near.y - target.y) : FP.Abs(far.x - target.x) > FP.Abs(near.x - target.x);
        return (fromFar, (fromFar ? near - far : far - near).normalized);
    }

    /// <summary>Where a lane begins: at the lower or left edge of the square, or at the one opposite.</summary>
    private LSVector2 Edge(Lane lane, bool far)
    {
        var opposite = 2 * ConfigData.roomOffset - startPoint;
        return lane.IsUpright ? new LSVector2(lane.Place, far ? opposite.y : startPoint.y) : new LSVector2(far ? opposite.x : startPoint.x, lane.Place);
    }

    private void Fire(LSVector2 start, LSVector2 way)
    {
        var damage = Owner.GetTransmitDamage(false, false);
        start += Owner.Scene.WorldOffset + (way.x == FP.Zero ? ConfigData.verticalProjectileOffset : LSVector2.zero);
        fireMode.Shoot(ConfigData.projectileId, start, start + way, damage);
    }

    /// <summary>A straight way through the arena, by its place along the other axis.</summary>
    private sealed record Lane(bool IsUpright, FP Place)
    {
        public FP DistanceTo(LSVector2 point) => FP.Abs((IsUpright ? point.x : point.y) - Place);
    }
}
