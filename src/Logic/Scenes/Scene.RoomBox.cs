using CustomEvents;
using Lockstead.Physics2D;

namespace GameLogic;

/// <summary>Where the room lies in the world.</summary>
public partial class Scene
{
    /// <summary>Distance that a point pulled back into the room keeps from its edge.</summary>
    private static readonly FP margin = 0.1f;

    /// <summary>Furniture that moves along when the room gets its final place.</summary>
    private readonly List<DungeonUnit> peedingDisplaceUnit = [];

    /// <summary>The room is put in its place, once, after it was furnished.</summary>
    public bool needDisplaceUnit;

    private bool displacedUnit;

    /// <summary>Where the room lies, and where it lay when it was furnished.</summary>
    public LSVector sceneWorldOffset;

    public LSVector cacheInitSceneWorldOffset;

    public LSVector2 WorldOffset => new(sceneWorldOffset.x, sceneWorldOffset.y);

    /// <summary>The sensor around the room.</summary>
    public LSCollider2D RoomBox { get; private set; }

    public bool RoomBoxEnabled => RoomBox is { Body.Enabled: true };

    /// <summary>The room's box in the world.</summary>
    public AABB ColliderBound { get; set; }

    /// <summary>Neither waits far off with others for its place, nor is it gone: another room may lie there.</summary>
    public bool IsInPlace => isInit && RoomBoxEnabled && !(needDisplaceUnit && Displacement == LSVector2.zero);

    private LSVector2 Displacement => WorldOffset - new LSVector2(cacheInitSceneWorldOffset.x, cacheInitSceneWorldOffset.y);

    public bool ContainPoint(LSVector2 p)
    {
        var (low, high) = (ColliderBound.LowerBound, ColliderBound.UpperBound);
        return p.x >= low.x && p.x <= high.x && p.y >= low.y && p.y <= high.y;
    }

    public LSVector2 ClampPoint(LSVector2 p)
    {
        var (low, high) = (ColliderBound.LowerBound, ColliderBound.UpperBound);
        return new LSVector2(LSMath.Clamp(p.x, low.x + margin, high.x - margin), LSMath.Clamp(p.y, low.y + margin, high.y - margin));
    }

    /// <summary>Makes the room one that can be entered, at the place it has now.</summary>
    public void EnableRoomBox()
    {
        if (!isInit)
        {
            Log.Error("UpdateRoomBoxColliderPosition " + sceneData.scenename);
            return;
        }

        RoomBox.Body.Enabled = true;
        PlaceRoomBox();
    }

    public void DisableRoomBox() => RoomBox.Body.Enabled = false;

    public void AddPeedingDisplaceUnit(DungeonUnit unit)
    {
        if (unit == null)
        {
            Log.Error("AddPeedingDisplaceUnit error unit is null " + nameKey);
            return;
        }

        peedingDisplaceUnit.Add(unit);
    }

    /// <summary>Moves the furniture after the room, on the first entry.</summary>
    public void DisplaceUnit()
    {
        if (!needDisplaceUnit || displacedUnit || !isInit || !isLoaded)
        {
            return;
        }

        displacedUnit = true;
        var move = Displacement;
        pathfindingMap?.SetBaseOffset(SceneManager.WorldToCoordinate(sceneWorldOffset, sceneGridSize));
        wall?.SetPositionOffset(move);
        foreach (var unit in peedingDisplaceUnit)
        {
            unit.SetPositionOffset(move);
            unit.InvokeEvent(default(ActorUpdateTransform));
        }

        BuildQuadtree();
    }

    /// <summary>Where a point of the furnished room lies once the room is in its place. It may be there already: somebody has looked into it.</summary>
    public LSVector2 GetDisplacePosition(LSVector2 p) => displacedUnit ? p : p + Displacement;

    /// <summary>Opens the physics world for contacts. A room that is still to move waits: its search tree is laid out around its bodies.</summary>
    public void BuildQuadtree()
    {
        if (isInit && isLoaded && (!needDisplaceUnit || displacedUnit))
        {
            PhysicsWorld.BuildQuadtree();
        }
    }

    private void AddRoomBox()
    {
        var box = sceneData.roomBoxData;
        RoomBox = AddColliderToScene(this, new BoxCollider2DData { offset = box.offset, size = box.size, isTrigger = box.isTrigger, layer = box.layer }, null);
        Transform.Initialize();
        PlaceRoomBox();
    }

    private void PlaceRoomBox()
    {
        Transform.position = WorldOffset;
        ColliderBound = new AABB(sceneData.roomBoxData.offset + WorldOffset, sceneData.roomBoxData.size.x, sceneData.roomBoxData.size.y);
    }
}
