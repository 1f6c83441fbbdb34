using CustomEvents;

namespace GameLogic;

/// <summary>
/// Floors on which only the next rooms lie beside the current one. All others wait far off, furnished, until the players
/// come near; there is no way back.
/// </summary>
public abstract partial class RoomFlowRoute : RoomFlowCommon
{
    /// <summary>Rooms wait here, in cells.</summary>
    private const int waitingPlace = 500;

    private const int secretRoomDistance = 300;

    protected Scene nowScene;
    protected Scene startScene;

    /// <summary>The floor's first room is entered as it stands.</summary>
    protected bool isInStartRoom = true;

    private int secretRoomPos = waitingPlace;

    public Scene PrevScene { get; protected set; }

    public override Scene GetCurrentScene() => nowScene;

    public override bool MustCloseDoors(Scene scene) => scene.SpawnerDataType is ESpawnerDataType.Boss or ESpawnerDataType.Rift;

    /// <summary>Every room waits outside the floor; the main scene is done with and is not loaded.</summary>
    protected static void AddScenes(IEnumerable<string> keys)
    {
        foreach (var key in keys)
        {
            SceneManager.Instance.AddNewScene(key);
        }

        FP distance = waitingPlace * cellSize;
        foreach (var scene in SceneManager.Instance.Scenes)
        {
            scene.sceneLoadCondition = SceneLoadCondition.NotLoad;
            scene.sceneWorldOffset = scene.cacheInitSceneWorldOffset = new LSVector(-distance, distance, FP.Zero);
            scene.needDisplaceUnit = true;
            scene.roomLength = GetRoomLength(scene.name);
        }
    }

    protected void Furnish(Scene scene)
    {
        scene.sceneLoadCondition = SceneLoadCondition.NeedLoadWithInit;
        scene.battleFloor = BattleFloor;
        SetSpwanpointType(scene, GetSpawnerDataType(scene.name), false);
        SetPortalReplaceIndex(scene);
        scene.MakeupChunkDict();
    }

    protected void AddSecretRoom(string key)
    {
        var scene = SceneManager.Instance.AddNewScene(key);
        scene.sceneWorldOffset = scene.cacheInitSceneWorldOffset = new LSVector(waitingPlace * cellSize, secretRoomPos * cellSize, FP.Zero);
        secretRoomPos += secretRoomDistance;
        Furnish(scene);
        scene.depth = 1;
        scene.isSecret = true;
    }

    /// <summary>Puts a room at the world's origin, where players appear.</summary>
    protected void PlaceStartScene(Scene scene, bool isStarter)
    {
        nowScene = startScene = scene;
        scene.sceneWorldOffset = scene.cacheInitSceneWorldOffset = LSVector.zero;
        scene.needDisplaceUnit = false;
        scene.depth = 1;
        if (isStarter)
        {
            SetSpwanpointType(scene, ESpawnerDataType.Starter, false);
        }

        scene.MakeupChunkDict();
    }

    /// <summary>Gets the room ready that the players have just entered; what is behind them stays shut.</summary>
    protected void PrepareRoom(Scene scene, int depth, Direction back, IEnumerable<Direction> ways)
    {
        PrevScene = nowScene;
        nowScene = scene;
        scene.Init();
        scene.depth = depth;
        scene.DisplaceUnit();
        ResetAllDoorState(scene);
        BrokenDoor(scene, back);
        if (scene.SpawnerDataType == ESpawnerDataType.Boss)
        {
            AddPathFindBlock(scene, back);
        }

        foreach (var way in ways)
        {
            OpenDoorState(scene, way);
        }
    }

    /// <summary>Puts one of the next rooms against a door of the current one; false when one of them has no such door.</summary>
    protected bool PlaceNextRoom(RoomStatus current, RoomStatus next, string nextKey, Direction connectFrom)
    {
        if (current.GetRoomFlowDoor(connectFrom) is not { } source)
        {
            Log.Error($"src room {nowScene.nameKey} have no {connectFrom}");
            return false;
        }

        var back = RevertDirection(source.direction);
        if (next.GetRoomFlowDoor(back) is not { } destination)
        {
            Log.Error($"des room {nextKey} have no {back}");
            return false;
        }

        var scene = SceneManager.Instance.GetScene(nextKey);
        var place = source.position + nowScene.WorldOffset - destination.position;
        scene.sceneWorldOffset = new LSVector(place.x, place.y, FP.Zero);
        scene.Init();
        ResetAllDoorState(scene);
        OpenDoorState(scene, back);
        return true;
    }

    protected static void ShowRoom(Scene scene) =>
        OVEvent.ViewLayerEvent.Invoke(new UpdateSceneDisplay { scene = scene, updatePosition = true, updateDoors = true, realEnterRoom = true });

    protected static void HideRoom(string sceneName) =>
        OVEvent.ViewLayerEvent.Invoke(new UpdateSceneDisplay { scene = SceneManager.Instance.GetScene(sceneName), hideRoom = true });
}
