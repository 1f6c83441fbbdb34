using CustomEvents;

namespace GameLogic;

public partial class SceneManager
{
    private static readonly FP floorHeight = 30;

    /// <summary>A generator lays the floor out and says which rooms are needed; a floor that is written by hand says it itself.</summary>
    public bool isUseRandomScene;

    /// <summary>Loads the holder of the floor generator.</summary>
    public Scene LoadMainScene(string originName)
    {
        var scene = MakeScene(originName, originName);
        AddScene(scene);
        scene.sceneLoadCondition = SceneLoadCondition.NeedLoad;
        LoadScene(scene);
        return scene;
    }

    /// <summary>Loads and furnishes every room of the floor, one after the other; rooms that are not needed are dropped first.</summary>
    public void LoadScenes()
    {
        foreach (var scene in scenes.FindAll(scene => scene.sceneLoadCondition == SceneLoadCondition.NotLoad))
        {
            scenes.Remove(scene);
            scenesMap.Remove(scene.nameKey);
        }

        for (var i = 0; i < scenes.Count; i++)
        {
            var scene = scenes[i];
            if (!scene.isLoaded)
            {
                LoadScene(scene);
            }

            if (!scene.isInitUnit && scene.sceneLoadCondition == SceneLoadCondition.NeedLoadWithInit)
            {
                scene.Init();
                scene.BuildMap();
                InitSceneUnits(scene);
                scene.BuildQuadtree();
            }
        }
    }

    /// <summary>Loads the rooms whose names give them a floor's number, one above the other. Nobody walks in them until they have path maps.</summary>
    public void LoadScenesByFloor(int floor)
    {
        var place = LSVector.zero;
        foreach (var scene in scenes)
        {
            if (!scene.isLoaded && RoomFlowCommon.GetSceneFloor(scene) == floor)
            {
                scene.sceneWorldOffset = place;
                scene.battleFloor = floor;
                place += new LSVector(FP.Zero, floorHeight, FP.Zero);
                LoadScene(scene);
            }
        }

        foreach (var scene in scenes)
        {
            scene.Init();
            InitSceneUnits(scene);
        }
    }

    /// <summary>By its place among the rooms; none when there is no such place.</summary>
    public Scene LoadScene(int index)
    {
        if (GetScene(index) is not { } scene)
        {
            return null;
        }

        LoadScene(scene);
        return scene;
    }

    public void LoadScene(Scene scene)
    {
        if (!isUseRandomScene)
        {
            Scene[] needed = scene.sceneData.subScenes is { Length: > 0 } keys ? Array.ConvertAll(keys, GetScene) : [scene];
            Array.ForEach(needed, static room => room?.sceneLoadCondition = SceneLoadCondition.NeedLoadWithInit);
        }

        scene.isLoaded = true;
        LogicSceneChangeManager.Instance.EventSystemLoadScene.Invoke(new LoadScene { sceneName = scene.name });
    }

    /// <summary>Puts up the walls, lays the ground that the spawner asks for, places the authored units and what is there from the start.</summary>
    private static void InitSceneUnits(Scene scene)
    {
        if (scene.isInitUnit || !scene.isLoaded || scene.sceneLoadCondition != SceneLoadCondition.NeedLoadWithInit)
        {
            return;
        }

        scene.isInitUnit = true;
        InitMap(scene);
        AddWall(scene);
        foreach (var placement in scene.sceneData.units)
        {
            if (BelongsTo(placement, scene))
            {
                PlaceUnit(placement, scene);
            }
        }

        if (scene.spawnPointsList.Count == 0)
        {
            scene.spawnPointsList.AddRange(Array.ConvertAll(scene.sceneData.spawnDatas, spawner => spawner.spawnPoints));
        }

        scene.Spawn(ESpawnTime.Loaded);
    }

    private static void InitMap(Scene scene)
    {
        if (scene.pathfindingMap is not { } map)
        {
            return;
        }

        scene.sceneGridSize = scene.sceneData.mapData.cellSize;
        map.SetBaseOffset(WorldToCoordinate(scene.sceneWorldOffset, scene.sceneGridSize));
        map.SetTimeStep(Config.FrameIntervalSingle);
        if (scene.CurrSpawnerData is { extraGroundIndexes: { } cells, extraGroundValues: { } grounds })
        {
            for (var i = 0; i < cells.Length; i++)
            {
                map.SetMaskDirectly(cells[i], 0, (uint)grounds[i]);
            }
        }
    }

    /// <summary>One unit carries all walls; nothing steps it. The path map has them already.</summary>
    private static void AddWall(Scene scene)
    {
        var wall = new Wall { Transform = new LSTransform2D() };
        wall.SetScene(scene);
        wall.Position = scene.WorldOffset;
        foreach (var collider in scene.sceneData.colliders)
        {
            wall.AddCollider(collider, null);
        }

        wall.Transform.Initialize();
        scene.wall = wall;
    }

    private static bool BelongsTo(SceneUnitData placement, Scene scene) =>
        BelongsTo(placement, scene.bSpawnPortal, scene.portalReplaceIndex, scene.SpawnerDataType, scene.spawnpointSubIndex);

    /// <summary>Whether a unit stands in a room that is furnished so.</summary>
    public static bool BelongsTo(SceneUnitData placement, bool hasPortal, int variant, ESpawnerDataType kind, int furnishing)
    {
        if (PrefabDataManager.Instance.GetPrefaData(placement.prefabHash) is PrefabDataRelicPortal)
        {
            return hasPortal;
        }

        if (placement.isPortalReplace)
        {
            return !hasPortal && (placement.spawnerSubIndex == -1 || placement.spawnerSubIndex == variant);
        }

        return (placement.spawnerDataType == ESpawnerDataType.Invalid || placement.spawnerDataType == kind)
            && (placement.spawnerSubIndex == -1 || placement.spawnerSubIndex == furnishing);
    }

    private static void PlaceUnit(SceneUnitData placement, Scene scene)
    {
        if (PrefabDataManager.Instance.GetPrefaData(placement.prefabHash) is not { } template)
        {
            Log.Error($"pfData is null, scene name {scene.nameKey} {placement.prefabHash}");
            return;
        }

        var place = placement.transform;
        place.position += scene.sceneWorldOffset;
        var unit = template.CreatePrefabUnit(new SceneUnitData { prefabHash = placement.prefabHash, sceneID = placement.sceneID, data = placement.data, transform = place }, scene);
        scene.AddPeedingDisplaceUnit(unit);
        if (unit == null)
        {
            return;
        }

        scene.sceneIdUnitMap.Add(placement.sceneID, unit);
        switch (unit)
        {
            case SwitchDoor wall:
                scene.switchDoors.Add(wall);
                break;
            case Door door:
                scene.doors.Add(door);
                door.SetupPathFindBlock(scene);
                break;
            case P2PPortal { Data.p2pPortalType: P2PPortalType.OnlyIn } portal:
                scene.inPortal = portal;
                break;
            case P2PPortal portal:
                scene.inOutPortal = portal;
                break;
        }
    }
}
