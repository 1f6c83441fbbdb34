namespace GameLogic;

/// <summary>A contact as one of its two objects sees it: what it touches. Reused from call to call.</summary>
public class LSCollision2D
{
    public LSCollider2D collider;
    public LSGameObject gameObject;
}

/// <summary>Where a ray enters a collider; a swept circle gives only the collider.</summary>
public struct LSRaycastHit2D
{
    public LSCollider2D collider;
    public LSVector2 point;
    public LSVector2 normal;
}
