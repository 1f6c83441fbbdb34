namespace GameLogic;

public enum DungeonUnitLifeState
{
    Alive = 0,
    PendingDestroy = 1,
    Destroyed = 2,
}

public enum FaceDirection
{
    Right = 0,
    RightUp = 1,
    Up = 2,
    LeftUp = 3,
    Left = 4,
    LeftDown = 5,
    Down = 6,
    RightDown = 7,
}

/// <summary>How directions map to facings.</summary>
public enum UnitFaceType
{
    Cross = 0,
    TwoSide = 1,
    Star = 2,
}

/// <summary>Config base of every unit.</summary>
public abstract class DungeonUnitData
{
    /// <summary>The unit's solid colliders block the way of others.</summary>
    public bool isObstacle;

    public UnitFaceType faceType;

    /// <summary>The display stays where it was made.</summary>
    public bool isStaticUnit;

    /// <summary>The record that one unit keeps: this one, shared, unless the kind gives each unit its own.</summary>
    public virtual DungeonUnitData Clone() => this;

    public T CreateEntity<T>(LSVector2 pos, Scene scene) where T : DungeonUnit
    {
        var type = DataFactory.RuntimeType(GetType());
        return type == null ? null : DungeonUnitManager.CreateUnit<T>(pos, scene, this, type);
    }

    public DungeonUnit CreateEntity(LSVector2 pos, Scene scene) => CreateEntity<DungeonUnit>(pos, scene);
}

/// <summary>Placement of a unit: x and y, a rotation about z in degrees, a scale.</summary>
public struct TransformData
{
    public LSVector position;
    public LSVector rotation;
    public LSVector scale;

    public static TransformData At(LSVector2 pos) => new()
    {
        position = new LSVector(pos.x, pos.y, FP.Zero),
        scale = LSVector.one,
    };
}

/// <summary>One field of a template that a placement changes.</summary>
public struct PrefabSceneData
{
    public string dataName;
    public string[] dataValue;
}
