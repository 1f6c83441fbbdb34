using CustomEvents;

namespace GameLogic;

public class PrefabDataDoor : PrefabData
{
    /// <summary>The door must lead somewhere.</summary>
    public bool isFixed;

    public Direction direction;

    /// <summary>Fills the doorway; the way out lies behind it.</summary>
    public BoxCollider2DData platformBoxData;

    public Collider2DData wallBoxData;
}

/// <summary>A doorway. While open, whoever walks through it goes on to the next room; while closed, nothing passes.</summary>
/// <remarks>It is told when to open and close by its room and by the floor generator.</remarks>
public class Door : DungeonUnit<PrefabDataDoor>
{
    public enum DoorState
    {
        Open = 0,
        Close = 1,

        /// <summary>A wall stands here; the door waits for the floor generator.</summary>
        Disappear = 2,
    }

    private const uint noObstacle = uint.MaxValue;

    /// <summary>From the door to the trigger behind it.</summary>
    private static readonly FP triggerDistance = 1.92f;

    private static readonly FP waitingDistance = 2;

    private static readonly int layer = PhysicsLayers.NameToLayer("DoorBlockBox");

    private readonly List<Player> waiting = [];
    private LSCollider2D platformBoxCollier;
    private LSCollider2D wallBoxCollier;
    private LSCollider2D changeRoomTrigger;

    /// <summary>From the edge of the room to the door, in the world. Blocks the way in the path map only.</summary>
    private LSBoxCollider2D doorPathFindBlockBox;

    private uint doorPathFindBlockID = noObstacle;
    private LSVector2 anchorOffset;

    public BoxCollider2DData PlatformBoxData => Data.platformBoxData;

    public DoorState CurrentState { get; set; }

    /// <summary>The floor generator broke the door: it stays closed.</summary>
    public bool BrokenDoor { get; set; }

    /// <summary>Players who wait at the door, for what is shown there.</summary>
    public List<Player> PlayersPoll
    {
        get
        {
            waiting.Clear();
            foreach (var player in Scene.players)
            {
                if (player.IsAlive && LSVector2.Distance(player.Position, Position) < waitingDistance)
                {
                    waiting.Add(player);
                }
            }

            return waiting;
        }
    }

    public override void Awake()
    {
        base.Awake();
        platformBoxCollier = AddCollider(PlatformBoxData, null);
        platformBoxCollier.Body.Enabled = false;
        wallBoxCollier = AddCollider(Data.wallBoxData, null);
        SetEnabled(wallBoxCollier, false);
        anchorOffset = PlatformBoxData.offset + Data.direction.ToVector() * AlongSize * (FP)1.5f;
        var behind = Data.direction switch
        {
            Direction.Up => new LSVector2(FP.Zero, -triggerDistance),
            Direction.Down => new LSVector2(FP.Zero, triggerDistance),
            _ => LSVector2.zero,
        };
        changeRoomTrigger = AddCollider(
            new BoxCollider2DData { isTrigger = true, layer = layer, offset = PlatformBoxData.offset + behind, size = PlatformBoxData.size }, null);
    }

    /// <summary>Measures the doorway once the door stands in its place.</summary>
    public void SetupPathFindBlock(Scene room)
    {
        var center = Position + PlatformBoxData.offset;
        var half = PlatformBoxData.size / 2;
        var box = room.sceneData.roomBoxData;
        var (low, high) = (center - half, center + half);
        var (edgeLow, edgeHigh) = (room.WorldOffset + box.offset - box.size / 2, room.WorldOffset + box.offset + box.size / 2);
        switch (Data.direction)
        {
            case Direction.Right:
                low.x = edgeLow.x;
                break;
            case Direction.Up:
                low.y = edgeLow.y;
                break;
            case Direction.Left:
                high.x = edgeHigh.x;
                break;
            case Direction.Down:
                high.y = edgeHigh.y;
                break;
        }

        doorPathFindBlockBox = new LSBoxCollider2D(this, new BoxCollider2DData { layer = layer, offset = (low + high) / 2, size = high - low });
    }

    public void Close()
    {
        if (CurrentState != DoorState.Open || BrokenDoor)
        {
            return;
        }

        SetBoxes(true);
        changeRoomTrigger.Body.Enabled = false;
        SetDoorState(DoorState.Close);
        RemovePathBlock();
        doorPathFindBlockID = Scene.AddColliderToPathFindMap(LSVector2.zero, doorPathFindBlockBox);
    }

    public void Open()
    {
        if (CurrentState != DoorState.Close)
        {
            return;
        }

        if (BrokenDoor)
        {
            InvokeEvent(new ShowRewardTypeIcon { show = true });
            return;
        }

        SetBoxes(false);
        changeRoomTrigger.Body.Enabled = true;
        SetDoorState(DoorState.Open);
        RemovePathBlock();
    }

    public void Disappear()
    {
        SetBoxes(false);
        CurrentState = DoorState.Disappear;
    }

    public void SetDoorState(DoorState state)
    {
        CurrentState = state;
        InvokeEvent(new StateChanged { state = (int)state });
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        if (collision.gameObject is Player player)
        {
            LogicVoteManager.Instance.TriggerChangeRoom(player);
        }
    }

    public override void SetPositionOffset(LSVector2 offset)
    {
        base.SetPositionOffset(offset);
        if (doorPathFindBlockBox != null)
        {
            doorPathFindBlockBox.Center += offset;
        }
    }

    /// <summary>A point in front of the door, for what is shown there.</summary>
    public LSVector2 GetDoorAnchorPosition() => Position + anchorOffset;

    /// <summary>How far a place lies beyond the door; negative inside the room.</summary>
    /// <param name="aside">From the middle of the doorway.</param>
    public FP GetDepth(LSVector2 place, out FP aside)
    {
        var (way, inward) = (place - Position, Data.direction.ToVector());
        var depth = -(way * inward);
        aside = (way + inward * depth).magnitude;
        return depth;
    }

    private FP AlongSize => Data.direction is Direction.Up or Direction.Down ? PlatformBoxData.size.y : PlatformBoxData.size.x;

    private void SetBoxes(bool closed)
    {
        platformBoxCollier.Body.Enabled = closed;
        SetEnabled(wallBoxCollier, closed);
    }

    private static void SetEnabled(LSCollider2D collider, bool enabled)
    {
        if (collider != null)
        {
            collider.Body.Enabled = enabled;
        }
    }

    private void RemovePathBlock()
    {
        if (doorPathFindBlockID != noObstacle)
        {
            Scene.RemoveColliderFromPathFindMap(doorPathFindBlockID);
            doorPathFindBlockID = noObstacle;
        }
    }
}
