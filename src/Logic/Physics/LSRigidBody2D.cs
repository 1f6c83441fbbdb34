namespace GameLogic;

/// <summary>Marks a collider that moves with its object; one without stands still and meets no other such.</summary>
public class LSRigidBody2D
{
    public bool useGravity { get; set; } = true;

    public bool isKinematic { get; set; }

    public LSCollider2D lsCollider { get; set; }

    /// <summary>Lets a collider meet those that stand still, such as the boxes in which units are hurt.</summary>
    public static LSRigidBody2D Kinematic(LSCollider2D collider) => new() { lsCollider = collider, useGravity = false, isKinematic = true };
}
