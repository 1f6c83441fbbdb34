/*
 * Fires affix effects on special attacks, attacks with a full shield, rapid fire and parries. Each
 * condition adds its handlers in Listen and takes the same ones off in Forget. The handlers filter
 * by the record or the player's state, then call Fire, or DoEffect when they have a direction,
 * target or damage to hand on. OnWeaponGPMutiShoot and OnWeaponSSBlock listen to the weapon's
 * special attack, not to the player, and keep a reference to it, so that Forget does not depend on
 * the weapon held by then.
 */
namespace GameLogic;

// The special attack of the player's weapon.

public class OnWeaponSpecialAttackWorkData : AffixProbabilityConditionData
{
    public bool begin;
    /// <summary>
    /// The flags work independently: with begin, end and firstHit all set, one attack can fire
    /// three times. By default only the end fires.
    /// </summary>
    public bool end = true;

    /// <summary>When it hits the first foe; one that hits nobody does not fire.</summary>
    public bool firstHit;
}

/// <summary>The weapon's special attack begins, hits somebody or ends.</summary>
public class OnWeaponSpecialAttackWork : EventCondition<OnWeaponSpecialAttackWorkData>
{
    /// <summary>
    /// Set at the begin of an attack if Data.firstHit asks for it, and cleared by the first hit
    /// that counts.
    /// </summary>
    private bool mayHit;

    protected override void Listen()
    {
        Player.onSpecialAttackWorkBegin += DoWorkBegin;
        Player.onSpecialAttackWorkEnd += DoWorkEnd;
        Player.onBeforeAttackToMonster += OnHit;
    }

    protected override void Forget()
    {
        Player.onSpecialAttackWorkBegin -= DoWorkBegin;
        Player.onSpecialAttackWorkEnd -= DoWorkEnd;
        Player.onBeforeAttackToMonster -= OnHit;
    }

    private void DoWorkBegin(LSVector2 direction)
    {
        // Armed anew at every begin, so each attack can give one hit. The end does not disarm it:
        // a hit that lands after the end still counts.
        mayHit = Data.firstHit;
        if (Data.begin)
        {
            DoEffect(new AffixConditionContext { aimDirection = direction });
        }
    }

    private void DoWorkEnd()
    {
        if (Data.end)
        {
            Fire();
        }
    }

    private void OnHit(Monster monster, AttackInfo info)
    {
        // Hits of another source, such as normal attacks, leave mayHit set and so do not use up
        // the chance.
        if (mayHit && info is { entityAttack: true, damage.FromType: DamageFromType.WeaponSpecial })
        {
            // Cleared before the effects run, so that a hit which they cause at once cannot fire
            // again.
            mayHit = false;
            DoEffect(new AffixConditionContext { target = monster });
        }
    }
}

public class OnPlayerShieldBrokenWeaponSpecialAttackWorkData : AffixProbabilityConditionData
{
    public bool begin;
}

/// <summary>A special attack begins without any shield left.</summary>
public class OnPlayerShieldBrokenWeaponSpecialAttackWork : EventCondition<OnPlayerShieldBrokenWeaponSpecialAttackWorkData>
{
    protected override void Listen() => Player.onSpecialAttackWorkBegin += DoWorkBegin;

    protected override void Forget() => Player.onSpecialAttackWorkBegin -= DoWorkBegin;

    private void DoWorkBegin(LSVector2 direction)
    {
        // Reads the shield only at this moment: 0 is enough, whether it was broken or never
        // filled. Data.begin is false by default, and nothing fires without it.
        if (Data.begin && Player.Attr.Shield == 0)
        {
            DoEffect(new AffixConditionContext { aimDirection = direction });
        }
    }
}

public class OnAstronautWeaponAttackData : AffixProbabilityConditionData;

/// <summary>Any attack begins with a full shield, and the hero's talent agrees.</summary>
public class OnAstronautWeaponAttack : EventCondition<OnAstronautWeaponAttackData>
{
    protected override void Listen()
    {
        Player.onWeaponComboItemBegin += OnComboItemBegin;
        Player.onSpecialAttackWorkBegin += OnAttack;
    }

    protected override void Forget()
    {
        Player.onWeaponComboItemBegin -= OnComboItemBegin;
        Player.onSpecialAttackWorkBegin -= OnAttack;
    }

    /// <summary>
    /// Drops the actions and the index, so that combo strokes and special attacks go through the
    /// same test.
    /// </summary>
    private void OnComboItemBegin(FinalActionData[] actions, int index, LSVector2 aimDir) => OnAttack(aimDir);

    private void OnAttack(LSVector2 direction)
    {
        // The talent is asked only when the shield is at its maximum, because && stops at the
        // first false.
        if (Player.Attr.Shield == Player.Attr.ClampMaxShield && Player.Attr.shouldTakeTalentSkill())
        {
            DoEffect(new AffixConditionContext { aimDirection = direction, prepareDamageData = Player.CalculatedDamage });
        }
    }
}

public class OnWeaponGPMutiShootData : AffixProbabilityConditionData
{
    public bool onShootBegin = true;
    public bool onShootEnd;
}

/// <summary>The bursts of the gun that the player held when the affix began.</summary>
public class OnWeaponGPMutiShoot : EventCondition<OnWeaponGPMutiShootData>
{
    private SpecialAttackRapidFire rapidFire;

    protected override void Listen()
    {
        // Null without a weapon, with another weapon type or with another kind of special attack;
        // then nothing is subscribed and the condition stays silent.
        rapidFire = Player.Weapon is { ConfigData.weaponType: WeaponType.GunPoint } gun ? gun.SpecialAttack as SpecialAttackRapidFire : null;
        if (rapidFire != null)
        {
            rapidFire.onRapidFireBegin += OnMutiShootBegin;
            rapidFire.onRapidFireEnd += OnMutiShootEnd;
        }
    }

    protected override void Forget()
    {
        if (rapidFire != null)
        {
            rapidFire.onRapidFireBegin -= OnMutiShootBegin;
            rapidFire.onRapidFireEnd -= OnMutiShootEnd;
        }
    }

    private void OnMutiShootBegin(LSVector2 dir)
    {
        if (Data.onShootBegin)
        {
            DoEffect(new AffixConditionContext { aimDirection = dir });
        }
    }

    private void OnMutiShootEnd(LSVector2 dir)
    {
        if (Data.onShootEnd)
        {
            DoEffect(new AffixConditionContext { aimDirection = dir });
        }
    }
}

public class OnWeaponSSBlockData : AffixProbabilityConditionData
{
    public bool ifBlockProjectile = true;
    public bool ifBlockMeleeAttack = true;

    /// <summary>Not only with sword and shield.</summary>
    public bool anyWeapon;
}

/// <summary>The parries with the weapon that the player held when the affix began.</summary>
public class OnWeaponSSBlock : EventCondition<OnWeaponSSBlockData>
{
    private SpecialAttackParry parry;

    protected override void Listen()
    {
        // anyWeapon lifts only the test of the weapon type. The special attack must still be a
        // SpecialAttackParry, or parry is null and no block is heard.
        parry = Player.Weapon is { } weapon && (Data.anyWeapon || weapon.ConfigData.weaponType == WeaponType.SwordAndShield)
            ? weapon.SpecialAttack as SpecialAttackParry
            : null;
        if (parry != null)
        {
            parry.onBlock += OnBlock;
        }
    }

    protected override void Forget()
    {
        if (parry != null)
        {
            parry.onBlock -= OnBlock;
        }
    }

    private void OnBlock(AttackInfo info)
    {
        // The kind of attack picks the one flag that counts: a blocked projectile with
        // ifBlockProjectile false does not fire, whatever ifBlockMeleeAttack says.
        if (info.isProjectile ? Data.ifBlockProjectile : Data.ifBlockMeleeAttack)
        {
            Fire();
        }
    }
}
