namespace GameLogic;

/// <summary>Authored shape of a collider or a hit; (1, 0) is the way it faces.</summary>
public abstract class Collider2DData
{
    public bool isTrigger;
    public int layer;

    public LSCollider2D CreateEntity(LSGameObject unitObject) => CreateEntity<LSCollider2D>(unitObject);

    public abstract T CreateEntity<T>(LSGameObject unitObject) where T : LSCollider2D;

    /// <summary>A free-standing shape turned toward a direction.</summary>
    public virtual Lockstead.Physics2D.Shape ToHitShape(LSVector2 face) => null;
}

public class BoxCollider2DData : Collider2DData
{
    public LSVector2 offset;
    public LSVector2 size;

    public override T CreateEntity<T>(LSGameObject unitObject) => new LSBoxCollider2D(unitObject, this) as T;
}

public class CircleCollider2DData : Collider2DData
{
    public LSVector2 offset;
    public FP radius;

    public override T CreateEntity<T>(LSGameObject unitObject) => new LSCircleCollider2D(unitObject, this) as T;
}

public class EdgeCollider2DData : Collider2DData
{
    public LSVector2[] vertices;

    public override T CreateEntity<T>(LSGameObject unitObject) => new LSChainCollider2D(unitObject, this) as T;
}

public class PolygonCollider2DData : Collider2DData
{
    public LSVector2[] vertices;

    public override T CreateEntity<T>(LSGameObject unitObject) => new LSPolygonCollider2D(unitObject, this) as T;
}

public class SectorCollider2DData : Collider2DData
{
    public LSVector2 offset;
    public int degree = 30;
    public FP length = FP.One;

    public override T CreateEntity<T>(LSGameObject unitObject) => null;
}
