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

    public void UpdateStep(FP deltaTime) { }
}
