namespace GameLogic;

/// <summary>Marks a collider that moves with its object; one without stands still and meets no other such.</summary>
public class LSRigidBody2D
{
    public bool useGravity { get; set; } = true;

    public bool isKinematic { get; set; }

    public LSCollider2D lsCollider { get; set; }
}
