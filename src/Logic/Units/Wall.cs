namespace GameLogic;

/// <summary>Carries the colliders of a room's walls; hits end there and do nothing.</summary>
public class Wall : DungeonUnit, IDestructible
{
    public LSCollider2D HurtBox { get; set; }

    public int HurtGroup => GroupIdentity.None;

    public AttackResult ReceiveDamage(AttackInfo info) => default;
}
