namespace GameLogic;

/// <summary>Shape of a melee hit.</summary>
public class HitColliderData : IDatabaseItem
{
    public Collider2DData colliderData;

    public int DataId { get; set; }
}
