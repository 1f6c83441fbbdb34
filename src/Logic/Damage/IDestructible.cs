namespace GameLogic;

/// <summary>Everything that a hit can reach.</summary>
public interface IDestructible
{
    AttackResult ReceiveDamage(AttackInfo info);

    LSVector2 BodyPosition { get; }

    LSCollider2D HurtBox { get; }

    int HurtGroup { get; }

    /// <summary>Whether this one hit may land.</summary>
    bool CanBeAttack(AttackInfo info) => true;
}
