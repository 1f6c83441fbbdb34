/*
 * Ties an equipped weapon to its owner and drives it from there. PutOn sets the damage scale and
 * creates the attacks and the companion; PutOnAfter then starts the affixes and fills the
 * ammunition. TakeOffBefore breaks off a running attack and clears the affixes before TakeOff
 * destroys the attacks and the companion. In between, Update advances the attacks, the cool-down
 * and a temporary switch, while the button methods pass presses on to the attacks. ConfigData is
 * the own weapon and CurrentWeaponData the one in hand.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>What a hero fights with: a normal attack, a special one and affixes.</summary>
/// <remarks>Told in parts: affixes in Weapon.Affixes, a temporary change of weapon in Weapon.Switch, checkpoints in Weapon.Save.</remarks>
public partial class Weapon() : Equip<WeaponData>(EquipSlotType.Weapon)
{
    private static readonly FP reportedHoldTime = 20;

    public event Action onBeginUse;

    private int ammo;
    private FP leftCDTime;

    /// <summary>What it adds to its owner: the damage scale only.</summary>
    private AttributeEnhance enhance;

    /// <summary>The weapon in hand, which may be another one for a while.</summary>
    public WeaponData CurrentWeaponData => nowSwitchWeaponData ?? ConfigData;

    public DynamicUnit Elfin { get; private set; }

    public NormalAttack NormalAttack { get; private set; }

    public SpecialAttack SpecialAttack { get; private set; }

    public int Ammo
    {
        get => ammo;
        set
        {
            // Clamped before the comparison, so refilling a full weapon raises no event: with room
            // for 6 and 6 loaded, setting 9 changes nothing.
            value = LSMath.Clamp(value, 0, ConfigData.ammo);
            if (value != ammo)
            {
                ammo = value;
                Owner.InvokeEvent(default(WeaponAmmoChanged));
            }
        }
    }

    /// <summary>Seconds until the special attack is ready.</summary>
    public FP LeftCDTime
    {
        get => leftCDTime;
        set
        {
            leftCDTime = value;
            // Raised on every assignment of zero or less, even when the attack was ready already.
            if (value <= FP.Zero)
            {
                Owner.InvokeEvent(default(WeaponCDTimeOver));
            }
        }
    }

    public bool IsCDFinish => LeftCDTime <= FP.Zero;

    /// <summary>
    /// The share still to wait: 3 seconds left of 12 give 0.25. Without a special attack it is
    /// zero.
    /// </summary>
    public FP LeftCDRatio => SpecialAttack == null ? FP.Zero : LeftCDTime / SpecialAttack.GetRealCD();

    /// <summary>That of the weapon in hand: a saw that a mortar has become reaches nobody six steps away.</summary>
    public FP AimAssistRadius => CurrentWeaponData.aimAssistRadius != FP.Zero
        ? CurrentWeaponData.aimAssistRadius
        : CurrentWeaponData.IsRangeWeapon ? GameConfig.Instance.rangeWeaponAimAssistRadius : GameConfig.Instance.meleeWeaponAimAssistRadius;

    public ActorRotateToAimDirectionType AimRotateType => ActorRotateToAimDirectionType.RotateOnStart;

    /// <summary>
    /// Tells of the own weapon even during a switch, whereas the action names below follow the
    /// weapon in hand.
    /// </summary>
    public bool IsRangeWeapon => ConfigData.IsRangeWeapon;

    public bool NormalAttackUsing => NormalAttack is { Using: true };

    public bool SpecialAttackUsing => SpecialAttack is { Using: true };

    public bool IsUsing => NormalAttackUsing || SpecialAttackUsing;

    public string IdleAction => CurrentWeaponData.idleAction;

    public string MoveBodyAction => CurrentWeaponData.moveBodyAction;

    public string MoveFootAction => CurrentWeaponData.moveFootAction;

    /// <summary>
    /// A weapon without a normal attack can pass this too; NormalButtonDown then does nothing.
    /// </summary>
    public bool CanIdleToNormalAttack => !Owner.disableUseWeapon.IsTrue && !NormalAttackUsing && !Owner.InReload();

    public bool CanIdleToSpecialAttack => !Owner.disableUseWeapon.IsTrue && SpecialAttack is { Using: false } && IsCDFinish;

    /// <summary>
    /// The cool-down must be over in either case. A running normal attack must also have reached a
    /// point where it can be left, unless the special attack may cut it short.
    /// </summary>
    public bool CanNormalToSpecialAttack => SpecialAttack is { Using: false } && IsCDFinish
        && (NormalAttack == null || NormalAttack.CanComboOrIdle || SpecialAttack.CanNormalForceChangeToThis);

    public bool CanSpecialToNormalAttack => SpecialAttack is { CanComboOrIdle: true } && !NormalAttackUsing && !Owner.InReload();

    public override void PutOn(Player owner)
    {
        base.PutOn(owner);
        PickUpTime = LogicTimer.Now;
        SetDamageScale(ConfigData);
        owner.MeleeAttacker?.ChangeDefaultHitFx(ConfigData.attackerFX);
        NormalAttack = ConfigData.normalAttack?.CreateEntity(owner);
        NormalAttack?.OnStart();
        SpecialAttack = ConfigData.weaponSkill?.specialAttack?.CreateEntity(owner);
        SpecialAttack?.OnStart();
        if (DynamicUnitDatabase.Instance.Get(ConfigData.elfin) is { } companion)
        {
            // The companion gets damage worked out at this moment, marked as that of the weapon's
            // special attack.
            var damage = owner.GetTransmitDamage(false, false);
            damage.fromType = DamageFromType.WeaponSpecial;
            Elfin = companion.CreateDynamicUnit(owner.BodyPosition, owner.Scene, owner.AttackGroupMask, damage);
        }
    }

    /// <summary>
    /// Needs the attacks that PutOn has created. The ammunition starts full, whatever was left
    /// before.
    /// </summary>
    public override void PutOnAfter()
    {
        base.PutOnAfter();
        PutOnAllAffix();
        NormalAttack?.OnWepaonPutOnAfter();
        Ammo = ConfigData.ammo;
    }

    public override void TakeOffBefore()
    {
        NormalAttack?.OnWeaponTakeOffBefore();
        // Comes before the affixes are cleared, so they are still there while the running attack
        // is reset.
        BreakOff();
        affix.Clear();
        base.TakeOffBefore();
    }

    public override void TakeOff()
    {
        SpecialAttack?.OnDestroy();
        NormalAttack?.OnDestroy();
        if (Elfin != null)
        {
            DungeonUnitManager.Destroy(Elfin);
        }

        if (GameManager.Instance.gameMode != GameManager.GameMode.Hall)
        {
            Owner.Attr.RemoveEnhance(enhance, 1);
        }

        Owner.ResetReloadTime();
        Owner.ShowAmmoProgressBar(false, FP.One);
        base.TakeOff();
    }

    public override void StatUseDuration()
    {
        // Counted from PutOn. Exactly 20 seconds are not reported yet, and upgrade index 0 goes
        // out as 1.
        var held = LogicTimer.Now - PickUpTime;
        if (held > reportedHoldTime && Owner == GameManager.Instance.GetLocalPlayer())
        {
            Services.Statistics.OnHoldWeapon(Owner, Data.RootAssetID, Data.UpgradeIndex + 1, held.AsInt());
        }
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        // A paused owner freezes the attacks, the cool-down and the time left of a switch
        // together.
        if (Owner.CurrentCrowdControl.pauseAction)
        {
            return;
        }

        NormalAttack?.OnUpdate(deltaTime);
        if (SpecialAttack != null)
        {
            SpecialAttack.OnUpdate(deltaTime);
            // Skipped once the attack is ready, because assigning zero again would raise
            // WeaponCDTimeOver at every update. With 0.05 seconds left, a step of 0.1 gives
            // exactly zero and raises it once.
            if (LeftCDTime > FP.Zero)
            {
                LeftCDTime = LSMath.Max(LeftCDTime - deltaTime, FP.Zero);
            }
        }

        // Comes last, because the end of a switch exchanges the attacks that were just updated.
        UpdateSwitch(deltaTime);
    }

    public void NormalButtonDown(ActorActivityContext context) => NormalAttack?.NormalButtonDown(context);

    public void NormalButtonUp(ActorActivityContext context) => NormalAttack?.NormalButtonUp(context);

    public void SpecialButtonDown(ActorActivityContext context)
    {
        if (SpecialAttack != null)
        {
            // Set before the attack sees the press, and cleared again by ResetWeaponState.
            Owner.InSpecialAttack = true;
            Owner.BeginStroke();
            SpecialAttack.SpecialButtonDown(context);
        }
    }

    public void SpecialButtonUp(ActorActivityContext context) => SpecialAttack?.SpecialButtonUp(context);

    /// <summary>Every new state of the hero abandons the attack of the last one.</summary>
    public virtual void ResetWeaponState()
    {
        NormalAttack?.ResetState();
        Owner.InSpecialAttack = false;
        Owner.BeginStroke();
        SpecialAttack?.ResetState();
    }

    public void SetSpecialAttackCD()
    {
        if (SpecialAttack != null)
        {
            // With the debug option on, the zero goes through the setter and reports the cool-down
            // as over at once.
            LeftCDTime = DebugOptions.Instance.NoWepaonCD ? FP.Zero : SpecialAttack.GetRealCD();
        }
    }

    public void TriggerUse() => onBeginUse?.Invoke();

    /// <summary>A trap's attacker forgets the owner: it also forgets the owner's shield.</summary>
    public void OnAttackerClearOwner(Attacker attacker) => SpecialAttack?.OnAttackerClearOwner(attacker);

    public void ResetLevel(int newLevel)
    {
        // The level is written first, so that ResetDamage reads the ratio with the new level in
        // place.
        ConfigData.Level = newLevel;
        ResetDamage();
    }

    public void ResetDamage()
    {
        // Removed while enhance still holds the value that was added; the new ratio is then that
        // of the weapon in hand, which may be a borrowed one.
        Owner.Attr.RemoveEnhance(enhance, 1);
        SetDamageScale(CurrentWeaponData);
    }

    /// <summary>A stroke that is under way ends here: nobody will be left to finish it.</summary>
    private void BreakOff()
    {
        // An idle weapon leaves the owner's action timers alone, since they may belong to
        // something else. For a running attack the timers go first, so that none of them fires
        // into an attack already reset.
        if (IsUsing)
        {
            Owner.ActionPlayer.ResetTimerTasks();
            ResetWeaponState();
        }
    }

    /// <summary>Expects that the owner holds nothing of it.</summary>
    private void SetDamageScale(WeaponData from)
    {
        enhance.weaponDamageScale = from.GetFinalWeaponDamageRatio();
        Owner.Attr.AddEnhance(enhance, 1);
    }
}
