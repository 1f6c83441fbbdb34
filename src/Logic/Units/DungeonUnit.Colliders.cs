/*
 * Brings a unit's colliders into the physics scene and, for those that IsPathObstacle admits, into
 * the room's path map. The overloads with a parent serve physics, the one without serves the path
 * map. That one stores the id it gets in obstacleMap, and RemoveCollider needs this id to take the
 * entry out again.
 */
namespace GameLogic;

public partial class DungeonUnit
{
    private const uint noObstacle = uint.MaxValue;

    public LSCollider2D AddCollider(Collider2DData colliderData, LSCollider2D parentCollider)
    {
        if (colliderData == null)
        {
            return null;
        }

        var collider = colliderData.CreateEntity(this);
        AddCollider(collider, parentCollider);
        return collider;
    }

    public void AddCollider(LSCollider2D collider, LSCollider2D parentCollider)
    {
        scene ??= Owner?.Scene;
        if (scene == null)
        {
            Log.Error("AddCollider error");
            return;
        }

        AddColliderToScene(scene, collider, parentCollider);
    }

    /// <summary>Enters a solid collider into the room's path map.</summary>
    public void AddCollider(LSCollider2D collider)
    {
        if (!IsPathObstacle(collider))
        {
            return;
        }

        var id = scene.AddColliderToPathFindMap(Transform.position, collider);
        if (id != noObstacle)
        {
            obstacleMap[collider] = id;
        }
    }

    public void RemoveCollider(LSCollider2D collider)
    {
        // Dictionary.Remove finds the id and drops it at once, so a second call leaves the path
        // map alone.
        if (IsPathObstacle(collider) && obstacleMap.Remove(collider, out var id))
        {
            scene.RemoveColliderFromPathFindMap(id);
        }
    }

    private static bool IsPathObstacle(LSCollider2D collider) =>
        (!collider.isTrigger || collider.isObstacle) && collider.layer == GameManager.PlatformBoxLayer;
}
