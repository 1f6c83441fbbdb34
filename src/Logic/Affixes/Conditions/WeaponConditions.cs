/*
 * Fires affix effects on the strokes and hits of the player's weapon. The combo conditions compare
 * at most the index of a stroke with the record and fire at once. The hit conditions keep state
 * between events: OnWeaponComboAttackCount counts hits in a time window that Update closes,
 * OnWeaponAttackHitOther numbers the hits of a stroke, and OnWeaponMeleeHitted lets one hit
 * through for each use of the weapon. The events that reset or arm this state matter as much as
 * those that fire, and Forget must take off all that Listen added.
 */
namespace GameLogic;

// The rhythm of the player's weapon.

public class OnWeaponComboStartData : AffixProbabilityConditionData
{
    /// <summary>Only one stroke of the combo fires.</summary>
    public bool specifyIndex = true;

    /// <summary>
    /// Has no effect while specifyIndex is false. With the defaults only the stroke with index 0
    /// fires.
    /// </summary>
    public int index;
}

/// <summary>A stroke of the combo begins; its damage can still be changed.</summary>
public class OnWeaponComboStart : EventCondition<OnWeaponComboStartData>
{
    protected override void Listen() => Player.onWeaponComboItemBegin += OnComboStart;

    protected override void Forget() => Player.onWeaponComboItemBegin -= OnComboStart;

    private void OnComboStart(FinalActionData[] actions, int index, LSVector2 aimDir)
    {
        if (!Data.specifyIndex || index == Data.index)
        {
            DoEffect(new AffixConditionContext { aimDirection = aimDir, prepareDamageData = Player.CalculatedDamage });
        }
    }
}

public class OnWeaponComboEndData : AffixProbabilityConditionData
{
    /// <summary>
    /// Has no effect when everyIndex is set. With the defaults only the end of the stroke with
    /// index 0 fires.
    /// </summary>
    public int index;

    /// <summary>Every stroke fires.</summary>
    public bool everyIndex;
}

/// <summary>A stroke of the combo is over.</summary>
public class OnWeaponComboEnd : EventCondition<OnWeaponComboEndData>
{
    protected override void Listen() => Player.onWeaponComboItemEnd += OnComboEnd;

    protected override void Forget() => Player.onWeaponComboItemEnd -= OnComboEnd;

    private void OnComboEnd(FinalActionData[] actions, int index)
    {
        if (Data.everyIndex || index == Data.index)
        {
            Fire();
        }
    }
}

public class OnWeaponAllComboEndData : AffixProbabilityConditionData;

/// <summary>The weapon's whole combo is over.</summary>
public class OnWeaponAllComboEnd : EventCondition<OnWeaponAllComboEndData>
{
    /// <summary>
    /// Fire is the handler itself. Forget can still remove it, because two delegates of the same
    /// method and object are equal.
    /// </summary>
    protected override void Listen() => Player.onWeaponAllComboEnd += Fire;

    protected override void Forget() => Player.onWeaponAllComboEnd -= Fire;
}

public class OnWeaponComboAttackCountData : AffixProbabilityConditionData
{
    /// <summary>Hits for one firing.</summary>
    public int currentAttackCount;

    /// <summary>Only critical ones count.</summary>
    public bool isCritical;

    /// <summary>Seconds in which they must come.</summary>
    public FP triggerInterval;
}

/// <summary>So many weapon hits on monsters in a short time.</summary>
public class OnWeaponComboAttackCount : EventCondition<OnWeaponComboAttackCountData>
{
    private int attackCount;
    /// <summary>
    /// Seconds since the first counted hit of the running series; while attackCount is 0 its value
    /// has no meaning.
    /// </summary>
    private FP time;

    protected override void Listen()
    {
        time = FP.Zero;
        Player.onUpdate += Update;
        Player.onBeforeAttackToMonster += OnBeforeAttackToMonster;
    }

    protected override void Forget()
    {
        Player.onUpdate -= Update;
        Player.onBeforeAttackToMonster -= OnBeforeAttackToMonster;
    }

    private void Update(FP deltaTime)
    {
        time += deltaTime;
        // The window closes for the whole series: hits are not dropped one by one as they grow
        // old, the count goes back to 0.
        if (time >= Data.triggerInterval)
        {
            time = FP.Zero;
            attackCount = 0;
        }
    }

    private void OnBeforeAttackToMonster(Monster monster, AttackInfo info)
    {
        if (info.damage.FromType is not (DamageFromType.WeaponNormal or DamageFromType.WeaponSpecial))
        {
            return;
        }

        if (!Data.isCritical || info.damage.IsCritical)
        {
            // The first hit opens the window. With 3 hits in 1 second, hits at 0, 0.4 and 0.8 fire
            // at the third; with hits at 0, 0.6 and 1.2 the first two are forgotten at 1.0 and the
            // last opens a new window.
            time = attackCount == 0 ? FP.Zero : time;
            attackCount++;
        }

        if (attackCount >= Data.currentAttackCount)
        {
            // Reset before the effects run, so that hits which they cause at once count towards
            // the next series.
            attackCount = 0;
            DoEffect(new AffixConditionContext { target = monster, aimDirection = Player.FaceDir.ToVector() });
        }
    }
}

public class OnWeaponAttackHitOtherData : AffixProbabilityConditionData
{
    /// <summary>Seconds by which every further hit of the same stroke is late.</summary>
    public FP interval;

    // Test of the monster's share of hit points
    public CompareType compareType = CompareType.Greater;
    /// <summary>
    /// On the same scale as Attr.HpShare, with which it is compared.
    /// </summary>
    public FP percent;
}

/// <summary>Every bodily weapon hit on a monster; many hits at once fire one after the other.</summary>
public class OnWeaponAttackHitOther : EventCondition<OnWeaponAttackHitOtherData>
{
    /// <summary>
    /// Number of hits that passed the test since the last reset; it is the place of the next one in
    /// the row.
    /// </summary>
    private int attackCount;

    protected override void Listen()
    {
        Player.onBeforeAttackToMonster += OnBeforeAttackToMonster;
        Player.onWeaponComboItemBegin += OnWeaponComboItemBegin;
        Player.onSpecialAttackWorkEnd += OnSpecialAttackWorkEnd;
    }

    protected override void Forget()
    {
        Player.onBeforeAttackToMonster -= OnBeforeAttackToMonster;
        Player.onWeaponComboItemBegin -= OnWeaponComboItemBegin;
        Player.onSpecialAttackWorkEnd -= OnSpecialAttackWorkEnd;
    }

    private void OnBeforeAttackToMonster(Monster monster, AttackInfo info)
    {
        // The "or" belongs to the pattern, so entityAttack and the test of hit points apply to
        // both sources of damage.
        if (info.entityAttack && info.damage.FromType is DamageFromType.WeaponNormal or DamageFromType.WeaponSpecial
            && MethodExtension.Compare(Data.compareType, monster.Attr.HpShare, Data.percent))
        {
            var context = new AffixConditionContext { currentAttack = info, target = monster, aimDirection = Player.FaceDir.ToVector() };
            // The count is passed before it is raised: the first hit gives 0, the second 1, the
            // third 2, and the delay grows from there by Data.interval.
            DoStaggeredEffect(attackCount++, Data.interval, context);
        }
    }

    /// <summary>
    /// A new stroke starts the row again, so that its first hit is not late because of the hits
    /// before it.
    /// </summary>
    private void OnWeaponComboItemBegin(FinalActionData[] actions, int index, LSVector2 aimDir) => attackCount = 0;

    private void OnSpecialAttackWorkEnd() => attackCount = 0;
}

public class OnWeaponMeleeHittedData : AffixProbabilityConditionData;

/// <summary>The first that a stroke hits.</summary>
public class OnWeaponMeleeHitted : EventCondition<OnWeaponMeleeHittedData>
{
    private Weapon weapon;
    private bool canTrigger;

    protected override void Listen()
    {
        Player.onMeleeAttackOtherAfter += OnAttackOther;
        // Kept so that Forget takes the handler off this same weapon, even if the player holds
        // another by then. With no weapon here, nothing arms canTrigger.
        weapon = Player.Weapon;
        if (weapon != null)
        {
            weapon.onBeginUse += OnBeginUse;
        }
    }

    protected override void Forget()
    {
        Player.onMeleeAttackOtherAfter -= OnAttackOther;
        if (weapon != null)
        {
            weapon.onBeginUse -= OnBeginUse;
        }
    }

    /// <summary>
    /// Each use of the weapon gives one chance; one that was not used is not added to the next.
    /// </summary>
    private void OnBeginUse() => canTrigger = true;

    private void OnAttackOther(IDestructible target, AttackInfo info)
    {
        // A target that is no Actor does not use up the chance: if a stroke hits such a thing
        // first and then an actor, the actor still fires.
        if (canTrigger && target is Actor actor)
        {
            canTrigger = false;
            DoEffect(new AffixConditionContext { target = actor });
        }
    }
}
