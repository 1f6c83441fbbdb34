namespace GameLogic;

/// <summary>A shape that a logic object has in its room's physics world.</summary>
public abstract class LSCollider2D(LSGameObject unitObject, Collider2DData data)
{
    public LSGameObject unitObject = unitObject;
    public int layer = data.layer;

    /// <summary>A trigger that still blocks the way of units.</summary>
    public bool isObstacle;

    public LSRigidBody2D lsRigidBody;

    public bool isTrigger { get; set; } = data.isTrigger;

    public Lockstead.Physics2D.Body Body { get; } = new();

    public Lockstead.Physics2D.Shape Shape { get; set; }

    public Lockstead.Physics2D.AABB GetBound() => default;

    public bool TestOverlapPoint(LSVector2 point) => false;

    public bool HasTheSameOwner(LSGameObject gameObject) => unitObject == gameObject || unitObject.Owner == gameObject;

    public virtual void SetScale(LSVector2 scale) { }

    /// <summary>The collider's logic object as a T, or that object's owner.</summary>
    public T GetInParent<T>(bool searchOwner = true) where T : class =>
        unitObject as T ?? (searchOwner ? unitObject.Owner as T : null);
}

public class LSBoxCollider2D(LSGameObject unitObject, BoxCollider2DData data) : LSCollider2D(unitObject, data)
{
    public LSVector2 size { get; set; } = data.size;
}

public class LSCircleCollider2D(LSGameObject unitObject, CircleCollider2DData data) : LSCollider2D(unitObject, data);

public class LSChainCollider2D(LSGameObject unitObject, EdgeCollider2DData data) : LSCollider2D(unitObject, data);

public class LSPolygonCollider2D(LSGameObject unitObject, PolygonCollider2DData data) : LSCollider2D(unitObject, data);

public class LSRigidBody2D
{
    public bool useGravity { get; set; } = true;

    public bool isKinematic { get; set; }

    public LSCollider2D lsCollider { get; set; }
}

public class LSRaycastHit2D
{
    public LSCollider2D collider;
    public LSVector2 point;
    public LSVector2 normal;
}

/// <summary>A contact as one of its two objects sees it.</summary>
public class LSCollision2D
{
    public LSCollider2D collider;
    public LSGameObject gameObject;
}
