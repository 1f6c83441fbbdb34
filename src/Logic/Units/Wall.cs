namespace GameLogic;

/// <summary>Carries the colliders of a room's walls; hits end there and do nothing.</summary>
public class Wall : DungeonUnit, IDestructible
{
    public LSCollider2D HurtBox { get; set; }

    public int HurtGroup => GroupIdentity.None;

    public AttackResult ReceiveDamage(AttackInfo info) => default;

    public MaterialType GetMaterialType() => MaterialType.Stone;

    public bool IgnoreAttack() => false;

    public void AttachBuff(int buffID, BuffExtraEnhance enhance, TransmitDamageData setDamage) { }

    public bool AttackerShouldCameraShake() => false;

    public bool CanBeAttack(AttackInfo info) => true;
}
