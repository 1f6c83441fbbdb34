/*
 * Ties a simulation object to the unit that owns it and to the physics bodies made for it.
 * Colliders are built from data, handed to the scene's physics world and then recorded both on the
 * transform and in the object's own list. Transform must be set before a collider is added, since
 * nothing here creates it. The collision, sub-collider and destroy hooks do nothing here and leave
 * the reaction to subclasses.
 */
namespace GameLogic;

/// <summary>Root of everything that exists in the simulation: an owner, a transform and the colliders it registered.</summary>
public class LSGameObject
{
    private readonly List<LSCollider2D> colliderList = [];
    private DungeonUnit _owner;

    public LSTransform2D Transform { get; set; }

    public List<LSCollider2D> ColliderList => colliderList;

    public DungeonUnit Owner
    {
        get => _owner;
        set
        {
            // The hook runs on the incoming owner, not on this object, and before the field
            // changes, so Owner still gives the old unit during the call. A first owner, a null or
            // the same unit again skips it.
            if (value != null && _owner != null && value != _owner)
            {
                value.ChangeOwner(_owner);
            }

            _owner = value;
        }
    }

    public virtual void ChangeOwner(DungeonUnit oldOwner) { }

    public virtual void AddSubCollider(LSCollider2D collider) { }

    public virtual void RemoveSubCollider(LSCollider2D collider) { }

    public virtual void OnDestroy() { }

    public virtual void OnTriggerEnter(LSCollision2D collision) { }

    public virtual void OnTriggerStay(LSCollision2D collision) { }

    public virtual void OnTriggerExit(LSCollision2D collision) { }

    public LSCollider2D AddColliderToScene(Scene toAddScene, Collider2DData colliderData, LSCollider2D parentCollider)
    {
        if (colliderData == null)
        {
            return null;
        }

        var collider = colliderData.CreateEntity(this);
        AddColliderToScene(toAddScene, collider, parentCollider);
        return collider;
    }

    public void AddColliderToScene(Scene toAddScene, LSCollider2D collider, LSCollider2D parentCollider)
    {
        if (parentCollider != null)
        {
            toAddScene.PhysicsWorld.AddBody(parentCollider, [collider], true);
        }
        else
        {
            toAddScene.PhysicsWorld.AddBody(collider, true);
        }

        Transform.lsColliders.Add(collider);
        colliderList.Add(collider);
    }
}
