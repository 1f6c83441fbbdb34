/*
 * Blocks or frees a passage by switching two colliders and one obstacle in the scene's
 * path-finding map together. Awake creates the colliders, so it has to run before Open or Close.
 * The stored obstacle id links the two calls: Close obtains it and Open uses it up.
 */
namespace GameLogic;

public class PrefabDataSwitchDoor : PrefabData
{
    public Direction direction;
    public BoxCollider2DData platformBoxData;
    public Collider2DData wallBoxData;
}

/// <summary>A piece of wall that the floor generator takes away where a room joins another.</summary>
public class SwitchDoor : DungeonUnit<PrefabDataSwitchDoor>
{
    public enum WallState
    {
        Open = 0,
        Close = 1,
    }

    /// <summary>
    /// Marks that no obstacle is registered, which leaves 0 usable as a real id.
    /// </summary>
    private const uint noObstacle = uint.MaxValue;

    private LSCollider2D platformBoxCollier;
    private LSCollider2D wallBoxCollier;
    private uint platformCollierID = noObstacle;

    public WallState CurrentState { get; private set; }

    public override void Awake()
    {
        base.Awake();
        platformBoxCollier = AddCollider(Data.platformBoxData, null);
        wallBoxCollier = AddCollider(Data.wallBoxData, null);
    }

    public void Close()
    {
        SetState(WallState.Close);
        AddColliderToPathFindMap();
    }

    public void Open()
    {
        SetState(WallState.Open);
        if (platformCollierID != noObstacle)
        {
            Scene.RemoveColliderFromPathFindMap(platformCollierID);
            platformCollierID = noObstacle;
        }
    }

    public void AddColliderToPathFindMap()
    {
        // Closing twice must not register a second obstacle, since the first id would be
        // overwritten and Open could no longer remove it.
        if (platformCollierID == noObstacle)
        {
            platformCollierID = Scene.AddColliderToPathFindMap(Position, platformBoxCollier);
        }
    }

    private void SetState(WallState state)
    {
        CurrentState = state;
        platformBoxCollier.Body.Enabled = state == WallState.Close;
        // The wall collider is optional; the platform collider is required.
        if (wallBoxCollier != null)
        {
            wallBoxCollier.Body.Enabled = state == WallState.Close;
        }
    }
}
