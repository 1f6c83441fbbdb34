namespace GameLogic;

public enum WeaponType
{
    SwordAndShield = 0,
    TwoHanded = 1,
    GunPoint = 2,
    EnergyOrbs = 3,
    Sword = 4,
    GOL = 5,
    Saw = 6,
    Whip = 7,
}

/// <summary>A weapon: what it is, and for the copy that somebody found also what was rolled for it.</summary>
/// <remarks>The rolls stand in WeaponData.Rolls, its texts in WeaponData.Texts.</remarks>
public partial class WeaponData : EquipData
{
    private static readonly float ratioPerLevel = 0.1f;

    public DamageElementType elementType;
    [Ref(typeof(EffectDatabase))] public int attackerFX;
    public WeaponType weaponType = WeaponType.Sword;

    /// <summary>It strikes from afar, though others of its type need not.</summary>
    public bool isRanged;

    public FP damageRatio = FP.One;
    [Ref(typeof(WeaponAffixDatabase))] public int[] fixedWeaponAffix = [];

    /// <summary>Affixes that are never rolled for it.</summary>
    [Ref(typeof(WeaponAffixDatabase))] public int[] ignoreWeaponAffix = [];

    /// <summary>One of these is drawn for each copy.</summary>
    [Ref(typeof(WeaponSkillDatabase))] public int[] fixedWeaponSkill = [];

    public bool canSpecialAttackMove = true;
    [ActionRef] public string idleAction;

    /// <summary>The legs while the hero attacks on the spot.</summary>
    [ActionRef] public string idleFootAction;

    [ActionRef] public string moveBodyAction;
    [ActionRef] public string moveFootAction;
    public NormalAttackData normalAttack;

    /// <summary>Seconds between two presses while fire is held; -1 leaves that to the actions.</summary>
    public FP normalAttackCd = -1;

    /// <summary>Reach of the aim assist; 0 for the usual one of its kind.</summary>
    public FP aimAssistRadius;

    public FP shootRange = FP.One;

    /// <summary>Rounds of a full load.</summary>
    public int ammo = 5;

    [Ref(typeof(DynamicUnitDatabase))] public int elfin;
    public BrandType[] brands;

    /// <summary>Normal attacks that hit a monster so far.</summary>
    [NotAuthored] public int normalAttackCount;

    private int level;

    public bool IsRangeWeapon => isRanged || weaponType is WeaponType.GunPoint or WeaponType.EnergyOrbs;

    [NotAuthored]
    public int Level
    {
        get => LSMath.Max(level, 1);
        set => level = value;
    }

    /// <summary>Holding fire presses again after every cool-down.</summary>
    public bool ForceRestartNormalAttack => normalAttackCd != -FP.One;

    public FP GetWeaponDamageRatio(int weaponLevel) => damageRatio + LSMath.Clamp(weaponLevel - 1, 0, int.MaxValue) * ratioPerLevel;

    public FP GetFinalWeaponDamageRatio() => GetWeaponDamageRatio(Level);

    /// <summary>Stronger copies are dearer; the floor's price is that of a plain one.</summary>
    public override int GetPrice()
    {
        FP result = base.GetPrice() * (1 + (Level - 1) * 0.5);
        foreach (var affix in randomWeaponAffix)
        {
            result += affix.price;
        }

        return LSMath.Whole(result * 0.75f);
    }

    public override DungeonItemData Clone()
    {
        var copy = (WeaponData)base.Clone();
        copy.randomWeaponAffix = [.. randomWeaponAffix];
        copy.AffixesFromTool = [.. AffixesFromTool];
        copy.AffixCacheData = AffixCacheData == null ? null : [.. AffixCacheData];
        return copy;
    }
}
