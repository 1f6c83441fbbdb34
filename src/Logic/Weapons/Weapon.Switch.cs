/*
 * Puts another weapon's data and attacks into the owner's hands while ConfigData stays that of the
 * own weapon. SwitchToWeapon sets the own attacks aside, UpdateSwitch counts the time down, and
 * ResumeBackup brings them back. A non-null nowSwitchWeaponData marks a switch as under way, so
 * both ways change it only after the attacks have been exchanged.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>Fighting with another weapon for a while; affixes, ammunition and cool-down stay those of the own one.</summary>
public partial class Weapon
{
    private WeaponData nowSwitchWeaponData;
    private NormalAttack backupNormalAttack;
    private SpecialAttack backupSpecialAttack;
    private FP leftTimeResumeBackup;
    private bool resetCDWhenExit;

    public bool IsInSwitchingWeapon => nowSwitchWeaponData != null;

    /// <param name="existDuration">Seconds until it ends by itself; 0 for never.</param>
    /// <param name="resetCD">Its end starts the special attack's cool-down.</param>
    public void SwitchToWeapon(WeaponData target, FP existDuration, bool resetCD)
    {
        // The comparison is with the weapon in hand, so asking again for the borrowed one neither
        // restarts it nor extends its time.
        if (target == null || target.AssetDataID == CurrentWeaponData.AssetDataID)
        {
            return;
        }

        target.Level = ConfigData.Level;
        TakeInHand(target);
        EndAttacks();
        // Only the first switch keeps the attacks; a second one in a row would otherwise store
        // borrowed attacks as the own ones. EndAttacks leaves both properties set, so the objects
        // are still there to keep, and OnStart runs on them again when they return.
        if (!IsInSwitchingWeapon)
        {
            backupNormalAttack = NormalAttack;
            backupSpecialAttack = SpecialAttack;
        }

        target.GenerateRandomSpecialAttack();
        StartAttacks(target.normalAttack?.CreateEntity(Owner), target.weaponSkill?.specialAttack?.CreateEntity(Owner));
        leftTimeResumeBackup = existDuration;
        resetCDWhenExit = resetCD;
        Owner.InvokeEvent(new ActorEquipChanged { oldEquip = ConfigData, newEquip = target });
        nowSwitchWeaponData = target;
    }

    /// <param name="keepsLevel">It is no weaker than it would be at the level of the hero's own weapon.</param>
    public void SwitchToWeapon(int target, FP existDuration, bool resetCD, bool keepsLevel)
    {
        // Works on a clone, because the level, the damage ratio and the drawn skill are written
        // into it.
        if (AssetDatabase.Instance.Get(target)?.Clone() is AssetData { data: WeaponData other })
        {
            other.damageRatio = keepsLevel ? LSMath.Max(other.damageRatio, DamageAtOwnLevel(target)) : other.damageRatio;
            SwitchToWeapon(other, existDuration, resetCD);
        }
    }

    /// <summary>Ends a temporary switch to another weapon.</summary>
    public void ResumeBackup(bool setCD)
    {
        if (!IsInSwitchingWeapon)
        {
            return;
        }

        TakeInHand(ConfigData);
        EndAttacks();
        StartAttacks(backupNormalAttack, backupSpecialAttack);
        backupNormalAttack = null;
        backupSpecialAttack = null;
        Owner.InvokeEvent(new ActorEquipChanged { oldEquip = nowSwitchWeaponData, newEquip = ConfigData });
        nowSwitchWeaponData = null;
        leftTimeResumeBackup = FP.Zero;
        if (!setCD)
        {
            // The setter also raises WeaponCDTimeOver here.
            LeftCDTime = FP.Zero;
        }
        else if (SpecialAttack != null)
        {
            LeftCDTime = SpecialAttack.CDAfterSwitch;
        }
    }

    private FP DamageAtOwnLevel(int other)
    {
        var levels = AssetDatabase.Instance.Get(AssetDatabase.Instance.Get(other).RootAssetID)?.upgrade ?? [];
        // Upgrade index 2 reads levels[1]; index 5 with three entries stops at levels[2]. Index 0
        // or an empty list gives zero, so the caller's Max lets a positive ratio of the other
        // weapon stand.
        var level = Math.Min(Data?.UpgradeIndex ?? 0, levels.Length);
        return level > 0 && AssetDatabase.Instance.GetData<WeaponData>(levels[level - 1]) is { } same ? same.damageRatio : FP.Zero;
    }

    private void TakeInHand(WeaponData weapon)
    {
        // The old scale must come off before SetDamageScale overwrites the value that was added.
        Owner.Attr.RemoveEnhance(enhance, 1);
        SetDamageScale(weapon);
        Owner.MeleeAttacker?.ChangeDefaultHitFx(weapon.attackerFX);
    }

    private void EndAttacks()
    {
        NormalAttack?.OnWeaponTakeOffBefore();
        // A running stroke is broken off before the attacks that it belongs to are destroyed.
        BreakOff();
        NormalAttack?.OnDestroy();
        SpecialAttack?.OnDestroy();
    }

    private void StartAttacks(NormalAttack normal, SpecialAttack special)
    {
        NormalAttack = normal;
        normal?.OnStart();
        normal?.OnWepaonPutOnAfter();
        SpecialAttack = special;
        special?.OnStart();
    }

    private void UpdateSwitch(FP deltaTime)
    {
        // Zero means a switch without a time limit, or none at all, since ResumeBackup clears the
        // time.
        if (leftTimeResumeBackup <= FP.Zero)
        {
            return;
        }

        leftTimeResumeBackup -= deltaTime;
        if (leftTimeResumeBackup <= FP.Zero)
        {
            ResumeBackup(resetCDWhenExit);
        }
    }
}
