using Lockstead.Physics2D;

namespace GameLogic;

public abstract partial class Actor
{
    protected readonly Dictionary<string, List<AttackModifier>> attackActionModifier = [];

    /// <summary>Where the actor's attacks start.</summary>
    public virtual LSVector2 AttackAnchor => BodyPosition;

    public virtual void CalculateDamage(FinalActionData action)
    {
        CalculatedDamage = new DamageData();
        FillDamageAttributeByAction(action, CalculatedDamage);
    }

    public virtual void FillDamageAttributeByAction(FinalActionData action, DamageData dmgData) { }

    public void ReCalculateDamage(FinalActionData action, bool copyAction) => CalculateDamage(action);

    public void PlayAction(FinalActionData action, bool loop, Action<FinalActionData> onShoot, Action<FinalActionData> onActionEnd) =>
        PlayAction(action, loop, ActorRotateToAimDirectionType.None, onShoot, onActionEnd);

    public void PlayAction(FinalActionData action, bool loop, ActorRotateToAimDirectionType rotateType, Action<FinalActionData> onShoot, Action<FinalActionData> onActionEnd) =>
        PlayAction(action, loop, rotateType, FaceDir.ToVector(), onShoot, onActionEnd);

    public void PlayAction(FinalActionData action, bool loop, ActorRotateToAimDirectionType rotateType, LSVector2 dir, Action<FinalActionData> onShoot, Action<FinalActionData> onActionEnd)
    {
        ReCalculateDamage(action, false);
        ActionPlayer.PlayAction(action, loop, rotateType, dir, onShoot, onActionEnd);
    }

    public void PlayActionDelay(FinalActionData action, bool loop, FP delay, Action<FinalActionData> onDelayAction) =>
        PlayActionDelay(action, loop, ActorRotateToAimDirectionType.None, delay, onDelayAction);

    public void PlayActionDelay(FinalActionData action, bool loop, ActorRotateToAimDirectionType rotateType, FP delay, Action<FinalActionData> onDelayAction)
    {
        ReCalculateDamage(action, false);
        ActionPlayer.PlayActionDelay(action, loop, rotateType, delay, onDelayAction);
    }

    public TransmitDamageData GetTransmitDamage(bool byCurrentAction, bool fromItem) => TransmitDamageData.Default(this, CalculatedDamage);

    public TransmitDamageData GetTransmitDamage(FinalActionData action)
    {
        var damage = new DamageData();
        FillDamageAttributeByAction(action, damage);
        return TransmitDamageData.Default(this, damage);
    }

    public void MeleeAttack(Shape shape) => MeleeAttack(shape, true, LSVector2.zero);

    public void MeleeAttack(Shape shape, bool useFaceDir, LSVector2 dir) =>
        MeleeAttack(shape, useFaceDir, dir, AttackAnchor, CalculatedDamage, GetTransmitDamage(true, false));

    public void MeleeAttack(Shape shape, LSVector2 startPoint) =>
        MeleeAttack(shape, true, LSVector2.zero, startPoint, CalculatedDamage, GetTransmitDamage(true, false));

    public void MeleeAttack(Shape shape, bool useFaceDir, LSVector2 dir, LSVector2 startPoint, DamageData dmgData, TransmitDamageData setDmg) { }

    public LSVector2 GetShootPoint(LSVector2 dir, LSVector2 attackAnchorOffset) => AttackAnchor + attackAnchorOffset;

    public void GetShootPoint(LSVector2 targetPoint, out LSVector2 startPoint, out LSVector2 dir, LSVector2 attackAnchorOffset)
    {
        dir = (targetPoint - AttackAnchor).normalized;
        startPoint = GetShootPoint(dir, attackAnchorOffset);
    }

    public virtual void OnBeforeAttackToMonster(Monster monster, AttackInfo info) => onBeforeAttackToMonster?.Invoke(monster, info);

    public FP OnDeBuffPoisonOtherEnhance(Actor target) => onDeBuffPoisonOtherEnhance?.Invoke(target) ?? FP.Zero;

    public FP OnDeBuffPoisonOtherEnhance2(Actor target) => onDeBuffPoisonOtherEnhance2?.Invoke(target) ?? FP.Zero;
}
