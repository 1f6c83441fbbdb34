namespace GameLogic;

/// <summary>A bomb of dark energy that players can shoot down.</summary>
public partial class EvilEnergyBomb : DungeonUnit, IDestructible
{
    public LSCollider2D HurtBox { get; protected set; }

    public int HurtGroup => GroupIdentity.Monster;

    public AttackResult ReceiveDamage(AttackInfo info) => default;

    public MaterialType GetMaterialType() => MaterialType.Stone;

    public bool IgnoreAttack() => false;

    public void AttachBuff(int buffID, BuffExtraEnhance enhance, TransmitDamageData setDamage) { }

    public bool AttackerShouldCameraShake() => false;

    public bool CanBeAttack(AttackInfo info) => true;
}
