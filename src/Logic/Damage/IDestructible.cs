namespace GameLogic;

/// <summary>Everything that a hit can reach.</summary>
public interface IDestructible
{
    AttackResult ReceiveDamage(AttackInfo info);

    LSVector2 BodyPosition { get; }

    LSCollider2D HurtBox { get; }

    MaterialType GetMaterialType();

    int HurtGroup { get; }

    bool IgnoreAttack();

    void AttachBuff(int buffID, BuffExtraEnhance enhance, TransmitDamageData setDamage);

    bool AttackerShouldCameraShake();

    bool CanBeAttack(AttackInfo info);
}
