namespace GameLogic;

// Rooms that the player enters, stands in and clears.

/// <summary>Whose entry into a room counts. Only the player's own is heard, so teammates never fire.</summary>
public enum RoomEntryTarget
{
    All = 0,
    Self = 1,
    Teammate = 2,
}

/// <summary>Somebody comes for the first time into the room where the player is: the player himself, if nothing else is said.</summary>
public abstract class ExploreCondition : EventCondition
{
    protected override void Listen() => Scene.onSceneEnterPlayer += OnSceneEnterPlayer;

    protected override void Forget() => Scene.onSceneEnterPlayer -= OnSceneEnterPlayer;

    protected abstract void OnExplore(Scene scene);

    protected virtual bool Counts(Player entering) => entering == Player;

    private void OnSceneEnterPlayer(Scene scene, Player entering)
    {
        if (Counts(entering) && scene == Player.Scene && !entering.IsExploredScene(scene.nameKey))
        {
            OnExplore(scene);
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class ExploreCondition<TData> : ExploreCondition, IConfiguredBy<TData> where TData : AffixProbabilityConditionData
{
    public new TData Data => (TData)base.Data;
}

public class OnPlayerEnterRoomData : AffixProbabilityConditionData
{
    /// <summary>Bit set of <see cref="RoomType"/>.</summary>
    public int roomTypeMask = -1;

    public RoomEntryTarget targetType;

    /// <summary>Rooms for one firing.</summary>
    public int step = 1;
}

/// <summary>The player has come into so many rooms for the first time. The count goes on from floor to floor.</summary>
public class OnPlayerEnterRoom : ExploreCondition<OnPlayerEnterRoomData>
{
    [Kept] private int stepCounter;

    public override void OnStart()
    {
        stepCounter = 0;
        base.OnStart();
    }

    protected override void OnExplore(Scene scene)
    {
        if (MethodExtension.LayerInMask((int)scene.sceneData.roomType, Data.roomTypeMask)
            && Data.targetType is RoomEntryTarget.All or RoomEntryTarget.Self && ++stepCounter >= Data.step)
        {
            stepCounter = 0;
            Fire();
        }
    }
}

public class OnPlayerEnterRoomUpgradeData : AffixProbabilityConditionData
{
    public enum RoomType
    {
        StartRoom = 0,
        Rift = 1,
        BossRoom = 2,
        Sercet = 3,
        Shop = 4,
    }

    public RoomType roomType;
    public RoomEntryTarget targetType;

    /// <summary>A room of another kind is a shop as well if somebody sells there.</summary>
    public bool anyShop;
}

/// <summary>The player comes for the first time into a room of a kind.</summary>
public class OnPlayerEnterRoomUpgrade : ExploreCondition<OnPlayerEnterRoomUpgradeData>
{
    protected override void OnExplore(Scene scene)
    {
        if (Data.targetType is RoomEntryTarget.All or RoomEntryTarget.Self && IsWanted(scene))
        {
            Fire();
        }
    }

    private bool IsWanted(Scene scene) => Data.roomType switch
    {
        OnPlayerEnterRoomUpgradeData.RoomType.StartRoom => scene.SpawnerDataType == ESpawnerDataType.Starter,
        OnPlayerEnterRoomUpgradeData.RoomType.Rift => scene.SpawnerDataType == ESpawnerDataType.Rift,
        OnPlayerEnterRoomUpgradeData.RoomType.BossRoom => scene.sceneData.roomType == RoomType.Boss,
        OnPlayerEnterRoomUpgradeData.RoomType.Sercet => scene.doors.Count == 0,
        OnPlayerEnterRoomUpgradeData.RoomType.Shop => scene.SpawnerDataType == ESpawnerDataType.Shop || (Data.anyShop && scene.shop != null),
        _ => false,
    };
}

public class OnPlayerExploreOddRoomData : AffixProbabilityConditionData
{
    /// <summary>A friend who follows into the room does not count.</summary>
    public bool ownRoomsOnly;
}

/// <summary>On and off, with everybody who comes into a room that is new to him.</summary>
public class OnPlayerExploreOddRoom : ExploreCondition<OnPlayerExploreOddRoomData>
{
    [Kept] private bool isTrigger;

    public override void OnRemove()
    {
        if (isTrigger)
        {
            Switch();
        }

        base.OnRemove();
    }

    protected override bool Counts(Player entering) => !Data.ownRoomsOnly || base.Counts(entering);

    protected override void OnExplore(Scene scene) => Switch();

    private void Switch()
    {
        isTrigger = !isTrigger;
        if (isTrigger)
        {
            Fire();
        }
        else
        {
            UndoEffect(default);
        }
    }
}

public class OnPlayerInSpecialRoomData : AffixProbabilityConditionData
{
    public enum RoomType
    {
        StartRoom = 0,
        Rift = 1,
        BossRoom = 2,
    }

    public RoomType roomType;
}

/// <summary>While the player is in a room of a kind.</summary>
public class OnPlayerInSpecialRoom : HeldCondition<OnPlayerInSpecialRoomData>
{
    /// <summary>The room that was found to be of the kind; it stays so.</summary>
    private Scene lastScene;

    protected override bool Holds
    {
        get
        {
            var room = Player.Scene;
            lastScene = room == lastScene || IsWanted(room) ? room : null;
            return lastScene != null;
        }
    }

    private bool IsWanted(Scene room) => Data.roomType switch
    {
        OnPlayerInSpecialRoomData.RoomType.StartRoom => room.SpawnerDataType == ESpawnerDataType.Starter,
        OnPlayerInSpecialRoomData.RoomType.Rift => room.SpawnerDataType == ESpawnerDataType.Rift,
        OnPlayerInSpecialRoomData.RoomType.BossRoom => room.SpawnerDataType == ESpawnerDataType.Boss || IsBeforeLastRoom(room),
        _ => false,
    };

    /// <summary>By its place in the row, or on a floor with branches by what lies behind its doors.</summary>
    private static bool IsBeforeLastRoom(Scene room)
    {
        var flow = GameManager.Instance.RoomFlow;
        if (flow?.GetRoomFlowSaveData() is { } place)
        {
            return place.roomIndex + 2 == LogicSceneChangeManager.Instance.GetCurrEpisodeMaxRoom;
        }

        foreach (var door in room.doors)
        {
            if (flow?.GetConnectedScene(room, door) is { SpawnerDataType: ESpawnerDataType.Portal or ESpawnerDataType.Boss })
            {
                return true;
            }
        }

        return false;
    }
}

public class OnPlayerRoomCleanedData : AffixProbabilityConditionData;

/// <summary>The room that the player is in was cleared.</summary>
public class OnPlayerRoomCleaned : EventCondition<OnPlayerRoomCleanedData>
{
    protected override void Listen() => Scene.onSceneCleaned += OnSceneCleaned;

    protected override void Forget() => Scene.onSceneCleaned -= OnSceneCleaned;

    private void OnSceneCleaned(Scene scene)
    {
        if (scene == Player.Scene)
        {
            Fire();
        }
    }
}
