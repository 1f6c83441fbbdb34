namespace GameLogic;

/// <summary>Stands in the path of hits for its owner: a shield.</summary>
public abstract class AttackTransformer : DungeonUnit, IDestructible
{
    public LSCollider2D TransformCollider { get; protected set; }

    public new Actor Owner => base.Owner as Actor;

    public LSCollider2D HurtBox => TransformCollider;

    public int HurtGroup => Owner.HurtGroup;

    public abstract bool CanTransform(AttackInfo info);

    /// <summary>False stops the hit here.</summary>
    public abstract bool CanPassAttack(AttackInfo info);

    public virtual AttackResult ReceiveDamage(AttackInfo info) => default;
}
