/*
 * Takes a room from set-up through its frames to refurnishing and removal. Init needs a loaded
 * room and builds the physics world that Update steps; DeInit clears the units and bodies but
 * leaves the room loaded, so Init can follow again, while Reset runs DeInit first and then drops
 * the world and the loaded mark. LevelUp and DeInit both raise spawnRun, which makes a DoOpenDoor
 * timer begun earlier stop without opening anything. The CurrentState setter passes a change on to
 * portals, extensions and players, and Update carries out the clear check that TestClearAgain put
 * off.
 */
using CustomEvents;
using Lockstead.Physics2D;

namespace GameLogic;

public partial class Scene
{
    private static readonly LSVector2 nowhere = new(-1000, -1000);

    private DungeonRoomState currentState;

    public DungeonRoomState CurrentState
    {
        get => currentState;
        set
        {
            // Setting the same state again does nothing, so a room is not counted as explored
            // twice by a repeated Cleaned.
            if (currentState == value)
            {
                return;
            }

            // Stored before anyone is told, so whoever reads the state during the calls below sees
            // the new one.
            currentState = value;
            if (value == DungeonRoomState.Raid)
            {
                ActivePortal(false);
                TellExtensions((extension, player) => extension.OnRiftActive(player));
            }
            else if (value == DungeonRoomState.Cleaned)
            {
                if (!isSecret)
                {
                    Services.Statistics.Count(GameManager.Instance.GetLocalPlayer(), "stat_OneGameRoomExplored", 1);
                }

                // Portals come on with the state itself; the doors may still be waiting in
                // DoOpenDoor for awards and energy.
                ActivePortal(true);
            }

            foreach (var player in players)
            {
                player.OnSceneStateChange();
            }
        }
    }

    public void Init()
    {
        if (isInit || !isLoaded)
        {
            return;
        }

        Transform = new LSTransform2D();
        PhysicsWorld = new Physics2DWorld();
        ColliderBound = new AABB(nowhere, FP.Zero, FP.Zero);
        isInit = true;
        SceneReference.AddScene(this);
        if (sceneLoadCondition == SceneLoadCondition.NeedLoadWithInit)
        {
            AddRoomBox();
        }
    }

    public void Update()
    {
        // Without players the physics stand still, but risen units, spawn batches and the clear
        // check go on.
        if (players.Count > 0)
        {
            PhysicsWorld?.UpdateStep();
        }

        ReceiveRisen();

        if (currentState != DungeonRoomState.Inactive)
        {
            // Runs ahead of the clear check, which asks IsSpawnDone.
            MonsterBatchSpawn.UpdateSpawnBatch();
            if (clearAt is { } position)
            {
                // Emptied before the check, so that a new request made during TestClear is kept
                // for the next frame. While the room is Inactive a request simply waits.
                clearAt = null;
                TestClear(position);
            }
        }
    }

    /// <summary>Furnishes the room again while the players stay on the floor.</summary>
    public void LevelUp()
    {
        spawnRun++;
        MonsterBatchSpawn.ClearBatchs();
        DestroyAll(monsters);
        // Opens the doors directly, because OpenDoor would also switch the portals on, begin a
        // poll and show the way out.
        doors.ForEach(door => door.Open());
        isClosed = false;
        ActivePortal(false);

        // Those that nobody has closed are counted already, and come again.
        Rift.riftCountOnFloor -= allResetableUnits.FindAll(static unit => unit is Rift).Count;
        // Has to follow the rift count above, since it empties allResetableUnits.
        DestroyLoot();
        foreach (var projectile in DungeonUnitManager.FindUnitsByType<Projectile>(this))
        {
            // What a player wears or carries around stays.
            if (!(projectile.Owner is Player && projectile.Data.lifeTime <= FP.Zero))
            {
                // A player's projectile with lifeTime 3 goes and one with 0 stays; one of any
                // other owner goes with either.
                DungeonUnitManager.Destroy(projectile);
            }
        }

        shop?.Reset();
        Array.ForEach(DungeonUnitManager.FindUnitsByType<RelicVendor>(this), static vendor => vendor.Restock(null));
        chunkPortals.Clear();
        ConnectedSecretName = null;

        // Whoever raises them does so again when he comes in.
        extraHeartDropRate = ownHeartDropRate = FP.Zero;
        // Comes after all the destroying and zeroing, so that what it spawns is not swept away.
        // Player points are left out.
        DoSpawnAction(Array.FindAll(CurrSpawnPoints, point => point.type != ESpawnPointType.Player), ESpawnTime.Loaded);
        OVEvent.ViewLayerEvent.Invoke(new SceneLevelUp { scene = this });
    }

    /// <summary>Takes the room off the floor.</summary>
    public void DeInit()
    {
        isInit = false;
        isInitUnit = false;
        fallenGuests.Clear();
        spawnRun++;
        MonsterBatchSpawn.ClearBatchs();
        DestroyAll(monsters);
        // Without a wall the whole call is skipped and PhysicsWorld is not touched; with one, the
        // world must still exist, so this precedes its removal in Reset.
        wall?.ColliderList.ForEach(PhysicsWorld.RemoveBody);
        wall = null;
        foreach (var unit in sceneIdUnitMap.Values)
        {
            DungeonUnitManager.Destroy(unit);
        }

        DestroyLoot();
        DestroyAll(allEnergyBombs);
        DestroyAll(chunkPortals);
        doors.Clear();
        switchDoors.Clear();
        // Catches units that stand in none of the lists above; those with DisplayInAllRoom outlive
        // the room.
        foreach (var unit in DungeonUnitManager.FindUnitsByType<DungeonUnit>(this))
        {
            if (!unit.DisplayInAllRoom)
            {
                DungeonUnitManager.Destroy(unit);
            }
        }

        inPortal = null;
        inOutPortal = null;
        ExplodeEffectManager.RemoveExplodeEffectByScene(this);
        PhysicsWorld?.RemoveBody(RoomBox);
        ColliderList.Clear();
    }

    /// <summary>The end of the battle: nothing hears of this floor's rooms any more.</summary>
    public void Reset()
    {
        // Must come first: it still needs the physics world and the unit map that are replaced
        // below.
        DeInit();
        energyDropNumber = 0;
        extraHeartDropRate = ownHeartDropRate = FP.Zero;
        cameraRoomID = -1;
        sceneIdUnitMap = new();
        isLoaded = false;
        isSecret = false;
        absorbingEnergy = false;
        sceneLoadCondition = SceneLoadCondition.NotLoad;
        chunkPurePositions.Clear();
        chunkDict.Clear();
        PhysicsWorld?.DeInit();
        PhysicsWorld = null;
        ResetEvents();
    }

    /// <summary>
    /// The events are static and shared by all rooms, so resetting one room drops the handlers of
    /// every other; listeners must subscribe again afterwards.
    /// </summary>
    private static void ResetEvents()
    {
        onSceneCleaned = null;
        onSceneActive = null;
        onSceneEnterPlayer = null;
        onSceneExitPlayer = null;
        onBossKilled = null;
        onMonsterDead = null;
    }

    private void DestroyLoot()
    {
        DestroyAll(allAssetUnit);
        DestroyAll(allUpgradeCardUnit);
        DestroyAll(allResetableUnits);
    }

    private static void DestroyAll<T>(List<T> units) where T : DungeonUnit
    {
        // Counting by index bears a list that changes while units are destroyed, where foreach
        // would throw.
        for (var i = 0; i < units.Count; i++)
        {
            DungeonUnitManager.Destroy(units[i]);
        }

        units.Clear();
    }
}
