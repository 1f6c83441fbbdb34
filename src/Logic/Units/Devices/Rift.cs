using CustomEvents;

namespace GameLogic;

public class PrefabDataRift : InteractablePrefabData
{
    /// <summary>For every player, where the way through a floor is fixed.</summary>
    public int energy;

    /// <summary>What is played one after the other in each state.</summary>
    public OptimizedSortedDictionary<Rift.RiftState, AnimationData[]> animations = new();

    public Collider2DData platformBoxData;
    public Collider2DData triggerData;
    public Collider2DData wallBoxData;
}

/// <summary>Whoever opens it calls a raid into the room.</summary>
public class Rift : InteractableDungeonUnit<PrefabDataRift>
{
    public enum RiftState
    {
        Active = 0,
        Inactive = 1,
    }

    private RiftState currentState = RiftState.Inactive;

    /// <summary>Made since the last battle began.</summary>
    public static ref int riftCountOnFloor => ref Battle.Current.riftCountOnFloor;

    public RiftState CurrentState
    {
        get => currentState;
        private set
        {
            currentState = value;
            InvokeEvent(new StateChanged { state = (int)value });
        }
    }

    /// <summary>It is open and its raid goes on.</summary>
    public bool IsActive => currentState == RiftState.Active;

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
        AddCollider(Data.triggerData, null);
        AddCollider(Data.wallBoxData, null);
        GameManager.Instance.allRifts.Add(this);
        CurrentState = RiftState.Inactive;
        riftCountOnFloor++;
    }

    public override bool CanUse(Player player) => currentState == RiftState.Inactive;

    public override void ShowTip(Player player, bool show) => player.InvokeEvent(new UIShowRiftMenu { show = show, player = player, rift = this });

    public override void Interacted(Player player)
    {
        if (currentState == RiftState.Inactive)
        {
            TakeTipsDown();
            Open(player);
        }
    }

    public void Open(Player player)
    {
        var game = GameManager.Instance;
        CurrentState = RiftState.Active;
        game.openRiftCount++;
        player.OnAfterOpenRift();
        if (game.RoomFlow is RoomFlow)
        {
            game.allPlayers.ForEach(other => other.Attr.Energy += Data.energy);
        }

        var room = player.Scene;
        if (room.sceneData.roomType == RoomType.Boss)
        {
            return;
        }

        room.Spawn(ESpawnTime.Raid);
        room.CloseDoor();

        // Nobody could come to help once the doors are closed.
        game.RoomFlow?.SetLockedPosition(player.Position);
        room.CurrentState = DungeonRoomState.Raid;
        Scene.OpenTraps();
        OVEvent.ViewLayerEvent.Invoke(new ShowRaidTip { show = true });
    }
}
