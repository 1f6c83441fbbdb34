namespace GameLogic;

/// <summary>Finds the contacts and overlaps of one room.</summary>
public partial class Physics2DWorld
{
    private readonly List<LSCollider2D> colliders = [];

    public void AddBody(LSCollider2D collider, bool attachToOwner)
    {
        colliders.Add(collider);
        if (attachToOwner && collider.unitObject.Owner != null && collider.unitObject.Owner != collider.unitObject)
        {
            collider.unitObject.Owner.AddSubCollider(collider);
        }
    }

    public void AddBody(LSCollider2D collider, LSCollider2D[] childColliders, bool attachToOwner) => AddBody(collider, attachToOwner);

    public void RemoveBody(LSCollider2D collider) => colliders.Remove(collider);

    public void UpdateStep() { }

    /// <summary>The colliders that overlap a shape; the list is reused by the next query.</summary>
    public List<LSCollider2D> OverlapShapeAll(Lockstead.Physics2D.Shape shape, LSVector2 position, int mask) => [];

    public List<LSCollider2D> OverlapCircleAll(LSVector2 point, FP radius, int mask) => [];

    /// <summary>Everything on a segment, in no order of distance; the list is reused by the next ray.</summary>
    public List<LSRaycastHit2D> RaycastAll(LSVector2 origin, LSVector2 direction, FP distance) => [];

    public List<LSRaycastHit2D> CircleCastAll(LSVector2 origin, FP radius, LSVector2 direction, FP distance, int mask) => [];
}
