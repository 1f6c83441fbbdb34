/*
 * Holds a battle's units and drives them through their lives. New units wait in pendingAdd until
 * Start runs PostCreate and Start on them and enters them in the id table. Update steps the
 * scenes, then the units in that table, and last removes those that Destroy has marked. The lists
 * and the two counters belong to Battle.Current, so a call works on the battle that is current at
 * that moment.
 */
namespace GameLogic;

/// <summary>Creates, steps and destroys every unit of a battle, in the order of their ids.</summary>
public static partial class DungeonUnitManager
{
    private static List<DungeonUnit> pendingAddUnits => Battle.Current.units.pendingAdd;
    private static List<DungeonUnit> pendingDestroyUnits => Battle.Current.units.pendingDestroy;
    private static OptimizedSortedDictionary<int, DungeonUnit> dic => Battle.Current.units.byId;
    private static ref int unitIndex => ref Battle.Current.units.lastId;

    /// <summary>How many of the waiting units have had their PostCreate.</summary>
    private static ref int postCreated => ref Battle.Current.units.postCreated;

    /// <summary>Started units, in the order they were started.</summary>
    public static OptimizedSortedDictionary<int, DungeonUnit> Units => dic;

    /// <summary>Units made inside a start join this pass, without a PostCreate.</summary>
    public static void Start()
    {
        // Every unit waiting now has its PostCreate before the first Start, so a Start can count
        // on the others' obstacles being in the path map.
        PostCreate();
        for (var i = 0; i < pendingAddUnits.Count; i++)
        {
            var unit = pendingAddUnits[i];
            unit.Start();
            AddUnitToDic(unit.UnitId, unit);
        }

        pendingAddUnits.Clear();
        postCreated = 0;
    }

    public static void PostCreate()
    {
        // The counter outlives the call, so nobody gets PostCreate twice: with 3 done and 2 more
        // added, the next call handles indexes 3 and 4.
        for (; postCreated < pendingAddUnits.Count; postCreated++)
        {
            pendingAddUnits[postCreated].PostCreate();
        }
    }

    public static void Update(FP deltaTime)
    {
        SceneManager.Instance.Update();
        for (var i = 0; i < dic.Count; i++)
        {
            var unit = dic.GetValue(i);
            // Marked units stay in the table until the end of Update, so a Destroy during the loop
            // does not shift the index.
            if (!unit.MarkDestroy)
            {
                unit.Update(deltaTime);
            }
        }

        ProcessPendingDestoryUnits();
    }

    public static void UpdateLogicGuessPosition(bool hasFrameData, FP deltaTime)
    {
        for (var i = 0; i < dic.Count; i++)
        {
            var unit = dic.GetValue(i);
            if (!unit.MarkDestroy)
            {
                unit.UpdateLogicGuessPosition(hasFrameData, deltaTime);
            }
        }
    }

    public static void Destroy(DungeonUnit unit)
    {
        if (unit == null)
        {
            Log.Error("unit is null ");
            return;
        }

        // A second call for the same unit does nothing, so it is queued once and its OnDestroy
        // runs once.
        if (!unit.MarkDestroy)
        {
            unit.lifeState = DungeonUnitLifeState.PendingDestroy;
            pendingDestroyUnits.Add(unit);
        }
    }

    /// <summary>
    /// OnDestroy is not run here: units in the table are only marked Destroyed, and ids begin again
    /// at 1.
    /// </summary>
    public static void Reset()
    {
        pendingDestroyUnits.Clear();
        pendingAddUnits.Clear();
        postCreated = 0;
        for (var i = 0; i < dic.Count; i++)
        {
            dic.GetValue(i).lifeState = DungeonUnitLifeState.Destroyed;
        }

        dic.Clear();
        unitIndex = 0;
        ProjectilePool.Clear();
    }

    public static void AddUnitToDic(int id, DungeonUnit unit) => dic[id] = unit;

    public static bool IsPendingAddUnit(DungeonUnit unit) => pendingAddUnits.Contains(unit);

    /// <summary>
    /// Enters the table at once, past the pending list, so neither PostCreate nor Start is run
    /// here.
    /// </summary>
    public static T AddUnitToManager<T>(T unit) where T : DungeonUnit
    {
        unit.TriggerViewLayerEvent();
        AddUnitToDic(unit.UnitId, unit);
        return unit;
    }

    public static T FindUnitByID<T>(int id) where T : DungeonUnit => dic.TryGetValue(id, out var unit) ? unit as T : null;

    public static T[] FindUnitsByType<T>(Scene scene) where T : DungeonUnit
    {
        var found = new List<T>();
        for (var i = 0; i < dic.Count; i++)
        {
            if (dic.GetValue(i) is T unit && unit.Scene == scene)
            {
                found.Add(unit);
            }
        }

        return [.. found];
    }

    /// <summary>Removes the ground pools that no player laid.</summary>
    public static void RemoveMonsterPools(Scene scene)
    {
        for (var i = 0; i < dic.Count; i++)
        {
            if (dic.GetValue(i) is Pool pool && pool.Scene == scene && pool.Owner is not Player)
            {
                Destroy(pool);
            }
        }
    }

    private static void ProcessPendingDestoryUnits()
    {
        // Count is read anew each round, so units destroyed from an OnDestroy go in the same pass.
        for (var i = 0; i < pendingDestroyUnits.Count; i++)
        {
            var unit = pendingDestroyUnits[i];
            var waiting = pendingAddUnits.IndexOf(unit);
            if (waiting >= 0)
            {
                pendingAddUnits.RemoveAt(waiting);
                // Taking out a unit that already had its PostCreate moves the rest down: index 1
                // with 3 done leaves 2 done.
                postCreated -= waiting < postCreated ? 1 : 0;
            }

            unit.Scene?.allResetableUnits.Remove(unit);
            dic.Remove(unit.UnitId);
            unit.OnDestroy();
        }

        pendingDestroyUnits.Clear();
    }
}

/// <summary>The units of one battle.</summary>
internal sealed class DungeonUnits
{
    public readonly List<DungeonUnit> pendingAdd = [];
    public readonly List<DungeonUnit> pendingDestroy = [];
    public readonly OptimizedSortedDictionary<int, DungeonUnit> byId = new();
    public int lastId;
    public int postCreated;
}
