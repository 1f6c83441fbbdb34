/*
 * Counts the owner's hits on monsters and runs the affix effects when enough of them have passed
 * the configured filters. Starting subscribes a handler to the owner's before-attack event, and
 * removal takes it off again. The handler tests each hit, keeps a running count with the time of
 * its first hit, and passes the completing hit and its monster to the effects.
 */
namespace GameLogic;

public class OnHitOtherData : AffixProbabilityConditionData
{
    public enum StateType
    {
        All = 0,
        Normal = 1,

        /// <summary>In any of the states below.</summary>
        UnNormal = 2,

        InFreeze = 3,
        InPoison = 4,
        InSlowDown = 5,
        InBomb = 6,
        InElectricity = 7,
        InReceiveDamageMore = 8,
    }

    public enum DamageType
    {
        All = 0,
        IsCritical = 1,
        Normal = 2,
    }

    /// <summary>The effects are undone when the affix ends.</summary>
    public bool removeUndoEffect;

    public DamageType damageType;
    public StateType enemyInState;

    /// <summary>Hits for one firing.</summary>
    public int attackCount = 1;

    /// <summary>Seconds from the first of them; 0 or less: no hurry.</summary>
    public FP countTime = -1;

    /// <summary>Test of the monster's share of hit points against <see cref="percent"/>.</summary>
    public CompareType compareType = CompareType.Greater;

    public FP percent;

    /// <summary>Bit set of <see cref="DamageFromType"/>.</summary>
    public int attackTypeMask = -1;
}

/// <summary>The owner hits monsters.</summary>
public class OnHitOther : AffixProbabilityCondition<OnHitOtherData>
{
    [Kept(BeforeStart = true)] private int attackCount;
    /// <summary>
    /// The maximum makes the elapsed time negative, so no count can expire until a first hit has
    /// set this.
    /// </summary>
    private FP lastCountTime = FP.MaxValue;

    public override void OnStart()
    {
        base.OnStart();
        Owner.Owner.onBeforeAttackToMonster += OnBeforeAttackToMonster;
    }

    public override void OnRemove()
    {
        if (Data.removeUndoEffect)
        {
            UndoEffect(default);
        }

        Owner.Owner.onBeforeAttackToMonster -= OnBeforeAttackToMonster;
        base.OnRemove();
    }

    /// <summary>
    /// OnHitOtherByProjectiles filters before calling this, so the hits it rejects neither count
    /// nor clear an expired count.
    /// </summary>
    protected virtual void OnBeforeAttackToMonster(Monster monster, AttackInfo info)
    {
        if (!info.entityAttack || !MethodExtension.Compare(Data.compareType, monster.Attr.HpShare, Data.percent) || !IsWantedDamage(info.damage))
        {
            return;
        }

        // The window runs from the first counted hit and does not slide. With attackCount 3 and
        // countTime 2, hits at 0, 1.5 and 2.5 seconds do not fire: the third clears the count and
        // becomes the first of a new one.
        if (Data.countTime > FP.Zero && LogicTimer.Now - lastCountTime > Data.countTime)
        {
            attackCount = 0;
        }

        // The mask has one bit per FromType value, so 5 admits values 0 and 2, and -1 admits all.
        // Missing damage is taken as Default.
        if (IsInState(monster, Data.enemyInState) && (Data.attackTypeMask & (1 << (int)(info.damage?.FromType ?? DamageFromType.Default))) != 0)
        {
            lastCountTime = attackCount == 0 ? LogicTimer.Now : lastCountTime;
            attackCount++;
        }

        if (attackCount >= Data.attackCount)
        {
            // Cleared before the effects run, so a hit they deal at once begins a new count.
            attackCount = 0;
            DoEffect(new AffixConditionContext { currentAttack = info, target = monster });
        }
    }

    private bool IsWantedDamage(Damage damage) =>
        damage == null || Data.damageType == OnHitOtherData.DamageType.All || damage.IsCritical == (Data.damageType == OnHitOtherData.DamageType.IsCritical);

    private static bool IsInState(Monster monster, OnHitOtherData.StateType state) => state switch
    {
        OnHitOtherData.StateType.All => true,
        OnHitOtherData.StateType.Normal => !IsInAnyState(monster),
        OnHitOtherData.StateType.UnNormal => IsInAnyState(monster),
        OnHitOtherData.StateType.InFreeze => monster.InFreeze,
        OnHitOtherData.StateType.InPoison => monster.InPoison,
        OnHitOtherData.StateType.InSlowDown => monster.InSlowDown,
        OnHitOtherData.StateType.InBomb => monster.InBomb,
        OnHitOtherData.StateType.InElectricity => monster.InElectricity,
        OnHitOtherData.StateType.InReceiveDamageMore => monster.InReceiveDamageMore,
        _ => false,
    };

    /// <summary>
    /// A state added to the switch above belongs here too, or Normal would accept monsters that are
    /// in it.
    /// </summary>
    private static bool IsInAnyState(Monster monster) =>
        monster.InSlowDown || monster.InPoison || monster.InFreeze || monster.InReceiveDamageMore || monster.InElectricity || monster.InBomb;
}
