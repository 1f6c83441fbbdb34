namespace GameLogic;

[DataFor(typeof(Weapon))]
public partial class WeaponData : EquipData
{
    public FP shootRange;

    /// <summary>Normal attacks that hit a monster so far.</summary>
    [NotAuthored] public int normalAttackCount;

    public NormalAttackData normalAttack;

    /// <summary>Rounds of a full load.</summary>
    public int ammo;

    /// <summary>Reach of the aim assist; 0 for the usual one of its kind.</summary>
    public FP aimAssistRadius;

    public DamageElementType elementType;
    [Ref(typeof(EffectDatabase))] public int attackerFX;
    [ActionRef] public string idleAction;
    [ActionRef] public string moveBodyAction;
    [ActionRef] public string moveFootAction;

    [NotAuthored] public int Level { get; set; } = 1;

    /// <summary>Its affixes and level are settled; nothing is rolled when it is picked up.</summary>
    [NotAuthored] public bool IsGeneratedWeaponAffixAndLevel { get; set; }

    public bool IsRangeWeapon => false;

    public void GenerateRandomSpecialAttack() { }

    public void GenerateRandomAffixAndLevel(int lucky, int minLevel, int maxLevel, WeaponUpgradeRateData upgradeRates) { }
}

/// <summary>What a hero fights with: a normal attack, a special one and affixes.</summary>
public partial class Weapon() : Equip(EquipSlotType.Weapon)
{
    public event Action onBeginUse;

    public new WeaponData ConfigData => base.ConfigData as WeaponData;

    public NormalAttack NormalAttack { get; private set; }

    public SpecialAttack SpecialAttack { get; private set; }

    public FP LeftCDTime { get; set; }

    public bool IsCDFinish => LeftCDTime <= FP.Zero;

    public bool IsRangeWeapon => ConfigData.IsRangeWeapon;

    public bool NormalAttackUsing => NormalAttack is { Using: true };

    public bool SpecialAttackUsing => SpecialAttack is { Using: true };

    public bool IsUsing => NormalAttackUsing || SpecialAttackUsing;

    public void NormalButtonDown(ActorActivityContext context) => NormalAttack?.NormalButtonDown(context);

    public void SpecialButtonDown(ActorActivityContext context)
    {
        if (SpecialAttack != null)
        {
            Owner.InSpecialAttack = true;
            SpecialAttack.SpecialButtonDown(context);
        }
    }

    public virtual void ResetWeaponState()
    {
        NormalAttack?.ResetState();
        Owner.InSpecialAttack = false;
        SpecialAttack?.ResetState();
    }

    public void SetSpecialAttackCD()
    {
        if (SpecialAttack != null)
        {
            LeftCDTime = SpecialAttack.GetRealCD();
        }
    }

    /// <summary>A trap's attacker forgets the owner: it also forgets the owner's shield.</summary>
    public void OnAttackerClearOwner(Attacker attacker) { }

    public void TriggerUse() => onBeginUse?.Invoke();

    private int ammo;

    public int Ammo
    {
        get => ammo;
        set => ammo = LSMath.Clamp(value, 0, ConfigData.ammo);
    }

    public FP AimAssistRadius => ConfigData.aimAssistRadius != FP.Zero
        ? ConfigData.aimAssistRadius
        : IsRangeWeapon ? GameConfig.Instance.rangeWeaponAimAssistRadius : GameConfig.Instance.meleeWeaponAimAssistRadius;

    public string IdleAction => ConfigData.idleAction;

    public string MoveBodyAction => ConfigData.moveBodyAction;

    public string MoveFootAction => ConfigData.moveFootAction;

    public bool CanIdleToNormalAttack => !Owner.disableUseWeapon.IsTrue && !NormalAttackUsing && !Owner.InReload();

    public bool CanIdleToSpecialAttack => !Owner.disableUseWeapon.IsTrue && SpecialAttack is { Using: false } && IsCDFinish;

    public void OnEnterScene(Scene oldScene, Scene newScene) { }

    public void EnableAllAffix() { }

    public void DisableAllAffix() { }

    /// <summary>Ends a temporary switch to another weapon.</summary>
    public void ResumeBackup(bool setCD) { }

    public void SetWeaponDamageScale(FP scale) { }

    public WeaponSaveData Save() => new() { id = assetData.DataId, level = ConfigData.Level };

    public void RestoreAfterStart(WeaponSaveData record) => ConfigData.Level = record.level;
}
