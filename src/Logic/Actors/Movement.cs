using Lockstead.Physics2D;

namespace GameLogic;

/// <summary>Moves a unit's platform box through its room: it stops flush with the nearest thing that blocks it, axis by axis.</summary>
public partial class Movement
{
    public enum MoveType
    {
        Player = 0,
        PlayerGhost = 1,
        Monster = 2,
        Normal = 3,
    }

    /// <summary>Inset of the rays; taken off every distance that they find.</summary>
    private static readonly FP skinWidth = 0.02f;

    /// <summary>The box is swept this much larger on every side.</summary>
    private static readonly FP extendSize = 0.03f;

    /// <summary>Half a cell.</summary>
    private static readonly FP groundStep = 0.16f;

    private static readonly int wallLayerMask = PhysicsLayers.GetMask("PlatformBox");
    private static readonly int ghostWallLayerMask = PhysicsLayers.GetMask("PlatformBox", "SceneVolume");
    private static readonly int platformLayerMask = PhysicsLayers.CollisionMask(GameManager.MoveBoxLayer);

    private readonly List<LSCollider2D> reached = [];

    public Movement(DungeonUnit owner, LSBoxCollider2D col, MoveType moveType)
    {
        Owner = owner;
        CurrentCollider = col;
        CurrentMoveType = moveType;
        LastPosition = ViewPosition = LogicGuessPosition = owner.Position;
    }

    /// <summary>Raised after every move: whether it was blocked, and by what along x and y.</summary>
    public event Action<bool, LSCollider2D, LSCollider2D> onBlocked;

    public MoveType CurrentMoveType { get; set; }

    public DungeonUnit Owner { get; }

    public LSBoxCollider2D CurrentCollider { get; }

    private bool IsPlayerType => CurrentMoveType is MoveType.Player or MoveType.PlayerGhost;

    /// <summary>Moves the owner as far as it can go and answers how far that was.</summary>
    public LSVector2 Move(LSVector2 deltaMovement, bool onlyDetectWall)
    {
        var start = CurrentCollider.Body.Position;
        var x = start.x;
        LSCollider2D hitX = null;
        LSCollider2D hitY = null;
        Scene newScene = null;
        if (deltaMovement.x != FP.Zero)
        {
            hitX = Cast(start, ref deltaMovement, onlyDetectWall, Owner.Scene, false);
            newScene = IsPlayerType ? CheckInNewScene(new LSVector2(deltaMovement.x, FP.Zero)) : null;
            if (newScene != null)
            {
                hitX = Cast(start, ref deltaMovement, onlyDetectWall, newScene, false);
            }

            x = start.x + deltaMovement.x;
        }

        if (deltaMovement.y != FP.Zero)
        {
            var from = new LSVector2(x, start.y);
            hitY = Cast(from, ref deltaMovement, onlyDetectWall, newScene ?? Owner.Scene, true);
            if (newScene == null && IsPlayerType && CheckInNewScene(deltaMovement) is { } entered)
            {
                hitY = Cast(from, ref deltaMovement, onlyDetectWall, entered, true);
            }
        }

        if (!IsPlayerType && !Owner.Scene.IsWalkable(Owner.Position + deltaMovement, GroundMaterialDatabase.Instance.GroundMask))
        {
            onBlocked?.Invoke(true, null, null);
            LogicGuessPosition = Owner.Position;
            return deltaMovement;
        }

        if (IsPlayerType && GameManager.Instance.IsLocalMultiPlay)
        {
            LocalMultiPlayManager.AdjustDeltaMovement(Owner, ref deltaMovement);
        }

        Owner.Position += deltaMovement;
        onBlocked?.Invoke(hitX != null || hitY != null, hitX, hitY);
        LogicGuessPosition = Owner.Position;
        return deltaMovement;
    }

    /// <summary>A monster's charge: only walls and the borders of the room stop it.</summary>
    public void Charge(LSVector2 deltaMovement)
    {
        var isFree = TryCharge(Owner.Scene, Owner.Position, ref deltaMovement, out var hitX, out var hitY);
        if (isFree)
        {
            Owner.Position += deltaMovement;
        }

        onBlocked?.Invoke(!isFree || hitX != null || hitY != null, hitX, hitY);
    }

    /// <summary>Whether nothing but the ground can stop a charge between two places.</summary>
    public static bool IsClear(Scene scene, LSVector2 from, LSVector2 to) =>
        scene.PhysicsWorld.GetWorld().IsClear(new AABB(LSVector2.Min(from, to), LSVector2.Max(from, to)).Grown(extendSize), ghostWallLayerMask);

    /// <summary>How far a frame of a charge leads from a place, and what blocks it along x and y. False for nowhere: the ground does not bear it.</summary>
    public static bool TryCharge(Scene scene, LSVector2 from, ref LSVector2 delta, out LSCollider2D hitX, out LSCollider2D hitY, bool isClear = false)
    {
        hitX = !isClear && delta.x != FP.Zero ? ChargeCast(scene, from, ref delta, false) : null;
        hitY = !isClear && delta.y != FP.Zero ? ChargeCast(scene, from, ref delta, true) : null;
        if (scene.IsWalkable(from + delta, GroundMaterialDatabase.Instance.GroundMask))
        {
            return true;
        }

        hitX = hitY = null;
        return false;
    }

    /// <summary>Where a charge that has yet to come will end.</summary>
    public LSVector2 EndOfCharge(LSVector2 way, int steps)
    {
        var (start, listeners) = (Owner.Position, onBlocked);
        onBlocked = null;
        for (var i = 0; i < steps; i++)
        {
            Charge(way / steps);
        }

        var end = Owner.Position;
        (Owner.Position, onBlocked) = (start, listeners);
        return end;
    }

    /// <summary>Whether a charge toward the target would reach it before a wall or blocked ground does.</summary>
    public bool CanCharge(DungeonUnit target, Shape attackShape)
    {
        var start = Owner.Position;
        var way = target.BodyPosition - Owner.BodyPosition;
        var length = way.magnitude;
        var hits = Owner.Scene.PhysicsWorld.RaycastAll(start, way.normalized, length);
        for (var i = 0; i < hits.Count; i++)
        {
            var hit = hits[i];
            var distance = LSVector2.Distance(start, hit.point);
            if (!hit.collider.isTrigger && MethodExtension.LayerInMask(hit.collider.layer, wallLayerMask) && distance < length)
            {
                length = distance;
            }
        }

        var end = start + way.normalized * WalkableLength(way.normalized, length);
        foreach (var collider in Owner.Scene.PhysicsWorld.OverlapShapeAll(attackShape ?? CurrentCollider.Shape, Owner.BodyPosition + (end - start), GameManager.HitboxLayerMask, reached))
        {
            if (collider.unitObject == target)
            {
                return true;
            }
        }

        return false;
    }

    private FP WalkableLength(LSVector2 direction, FP length)
    {
        var free = FP.Zero;
        while (free < length && Owner.Scene.IsWalkable(Owner.Position + direction * (free + groundStep), GroundMaterialDatabase.Instance.GroundMask))
        {
            free += groundStep;
        }

        return LSMath.Min(free, length);
    }
}
