/*
 * Makes units from a placement, a prefab name, a path or a config record. Names and paths are
 * first looked up as a hash, and an empty hash ends in null. Each new unit is constructed, gets
 * the next id, runs Init, which includes Awake, and is put on the pending list; its PostCreate and
 * Start come later, when the manager works through that list. Renew puts a destroyed unit on the
 * same list without constructing it again.
 */
namespace GameLogic;

public static partial class DungeonUnitManager
{
    /// <summary>
    /// Keeps one constructor delegate per type, so later units of that type skip the lookup in
    /// DataFactory.
    /// </summary>
    private static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, Func<object>> creators = [];

    public static DungeonUnit CreateUnit(Type type, SceneUnitData placement, Scene scene, Action<DungeonUnit> onCreate)
    {
        if (New(type) is not DungeonUnit unit)
        {
            Log.Error($"CreateUnit error: {PrefabDataManager.Instance.GetPrefaData(placement.prefabHash)?.prefabName} was asked for as a {type.Name}, of which none can be made {scene?.nameKey}");
            return null;
        }

        unit.UnitId = ++unitIndex;
        // Runs between the id and Init: what it sets, such as PlayerIndex or DataID, is there when
        // Awake runs, but Data and Scene are not set yet.
        onCreate?.Invoke(unit);
        unit.Init(placement, scene);
        SceneReference.AddUnit(unit, scene);
        pendingAddUnits.Add(unit);
        return unit;
    }

    public static T CreateUnit<T>(SceneUnitData placement, Scene scene, Action<T> onCreate = null) where T : DungeonUnit =>
        CreateUnit(typeof(T), placement, scene, onCreate == null ? null : unit => onCreate((T)unit)) as T;

    public static T CreateUnit<T>(LSVector2 pos, Scene scene, DungeonUnitData data, Type unitType) where T : DungeonUnit
    {
        // A failed construction returns before an id is taken, and unlike the overload above
        // writes no log.
        if (New(unitType) is not T unit)
        {
            return null;
        }

        unit.UnitId = ++unitIndex;
        unit.Init(TransformData.At(pos), scene, data, null);
        SceneReference.AddUnit(unit, scene);
        pendingAddUnits.Add(unit);
        return unit;
    }

    /// <summary>Lets a destroyed unit live again under a new id.</summary>
    public static void Renew(DungeonUnit unit, LSVector2 pos, Scene scene)
    {
        // The old id is lost here, so the unit must have left the id table before; the new one is
        // set first because Renew announces the unit to the view.
        unit.UnitId = ++unitIndex;
        unit.Renew(pos, scene);
        pendingAddUnits.Add(unit);
    }

    public static T CreateUnitByName<T>(LSVector2 pos, Scene scene, string prefabName, Action<T> onCreate = null) where T : DungeonUnit
    {
        var hash = PrefabDataManager.Instance.GetPrefaDataHashCodeByName(prefabName);
        return string.IsNullOrEmpty(hash) ? null : CreateUnit(Placement(pos, hash), scene, onCreate);
    }

    public static T CreateUnitByPath<T>(LSVector2 pos, Scene scene, string path, Action<T> onCreate = null) where T : DungeonUnit
    {
        var hash = PrefabDataManager.Instance.GetPrefaDataHashCodeByPath(path);
        if (string.IsNullOrEmpty(hash))
        {
            Log.Error($"CreateUnitByPath error {path}");
            return null;
        }

        return CreateUnit(Placement(pos, hash), scene, onCreate);
    }

    public static DungeonUnit CreateUnitByPath(LSVector2 pos, Scene scene, string path)
    {
        var hash = PrefabDataManager.Instance.GetPrefaDataHashCodeByPath(path);
        return string.IsNullOrEmpty(hash) ? null : PrefabDataManager.Instance.GetPrefaData(hash).CreatePrefabUnit(Placement(pos, hash), scene);
    }

    public static DungeonUnit CreateUnitByPrefabPath(LSVector2 pos, Scene scene, string path)
    {
        var hash = PrefabDataManager.Instance.GetPrefaDataHashCodeByPath(path);
        // Goes through the config record, which finds the runtime class itself and passes on only
        // the position.
        return string.IsNullOrEmpty(hash) ? null : PrefabDataManager.Instance.GetPrefaData(hash).CreateEntity(pos, scene);
    }

    public static Player CreatePlayer(LSVector2 pos, Scene scene, string prefabName, int playerIndex) =>
        CreateUnitByName<Player>(pos, scene, prefabName, player => player.PlayerIndex = playerIndex);

    /// <summary>The kind of monster that its template is for.</summary>
    public static Monster CreateMonsterByData(LSVector2 pos, Scene scene, MonsterData data)
    {
        var hash = PrefabDataManager.Instance.GetPrefaDataHashCodeByPath(data.path);
        if (string.IsNullOrEmpty(hash))
        {
            Log.Error($"CreateUnitByPath error {data.path}");
            return null;
        }

        var type = DataFactory.RuntimeType(PrefabDataManager.Instance.GetPrefaData(hash).GetType());
        return CreateUnit(type, Placement(pos, hash), scene, unit => ((Monster)unit).DataID = data.DataId) as Monster;
    }

    /// <summary>
    /// No overrides are set, the rotation is zero and the scale is one.
    /// </summary>
    private static SceneUnitData Placement(LSVector2 pos, string hash) => new() { prefabHash = hash, transform = TransformData.At(pos) };

    private static object New(Type type) => creators.GetOrAdd(type, DataFactory.Constructor)?.Invoke();
}
