namespace GameLogic;

public abstract partial class DynamicUnit
{
    /// <summary>An area of the unit; one that moves meets what stands still.</summary>
    protected LSCollider2D AddArea(Collider2DData data, int layer, bool isTrigger, bool moves)
    {
        if (data == null)
        {
            return null;
        }

        var area = data.CreateEntity(this);
        area.isTrigger = isTrigger;
        area.layer = layer;
        area.lsRigidBody = moves ? LSRigidBody2D.Kinematic(area) : null;
        AddColliderToScene(Scene, area, null);
        return area;
    }
}
