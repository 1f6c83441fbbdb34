namespace GameLogic;

/// <summary>Template of a unit that rooms and battles place by name.</summary>
public abstract class PrefabData : DungeonUnitData
{
    /// <summary>Template of the unit's display.</summary>
    public string displayObjPath;

    public string originalObjPath;
    public string prefabName;

    /// <summary>Its name, by category and key: "Device/Chest".</summary>
    public string identifyName;

    /// <summary>Shows it away from its place.</summary>
    [Picture] public string picture;

    public virtual string LocalizedName() => Localization.Get(identifyName);

    public override DungeonUnitData Clone() => (DungeonUnitData)MemberwiseClone();

    public DungeonUnit CreatePrefabUnit(SceneUnitData sceneUnit, Scene scene)
    {
        var type = DataFactory.RuntimeType(GetType());
        return type == null ? null : DungeonUnitManager.CreateUnit(type, sceneUnit, scene, null);
    }
}

public abstract class InteractablePrefabData : PrefabData;

public abstract class PrefabDataActor : PrefabData
{
    public LSVector2 bodyPositionOffset;
    public LSVector2 headPositionOffset;
    public bool customHintNumberOffset;
    public LSVector2 hintNumberOffset;
    public ActorType actorType = ActorType.Monster;
    public BodyType bodyType;
    public ActorAttribute attr;
    [Ref(typeof(FSMDatabase))] public int fsm;
    public Collider2DData hurtBoxData;
    public BoxCollider2DData platformBoxData;
}

/// <summary>Every unit template, by hash code.</summary>
public class AllPrefabData
{
    public OptimizedSortedDictionary<string, PrefabData> prefabs = new();
}
