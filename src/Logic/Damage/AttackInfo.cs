namespace GameLogic;

/// <summary>One hit, heal or shield recovery as it travels to its receiver.</summary>
public struct AttackInfo
{
    public Damage damage;
    public LSVector2 direction;
    public bool isProjectile;
    public Projectile fromProjectile;
    public bool isDebuff;
    public int debuffID;

    /// <summary>A bodily hit: only these show hit effects and make the receiver flinch.</summary>
    public bool entityAttack;

    public int entityAttackCount;
    public bool isTrueDamage;
    public bool isHeal;
    public bool isRecoverShield;
    public bool notShareDamage;
    public bool fromItem;
    public DamageType damageType;
    public TransmitDamageData setDmg;
    public Attacker attacker;
    public bool forceDoHurt;

    public readonly DamageFromType FromType => fromItem ? DamageFromType.Item : damage.FromType;

    public static AttackInfo Default(TransmitDamageData setDamage) => new()
    {
        entityAttack = true,
        entityAttackCount = 1,
        fromItem = setDamage.fromItem,
        setDmg = setDamage,
    };
}

/// <summary>A receiver's answer to a hit; nothing set means it landed, or that none was sent.</summary>
public struct AttackResult
{
    public bool beBlock;
    public bool beRefract;
    public bool soft;
    public bool dodge;
}

/// <summary>What a unit hands to those that deal damage on its behalf.</summary>
public struct TransmitDamageData
{
    public DungeonUnit sourceOwner;

    /// <summary>The bomb whose blast or whose shots they are.</summary>
    public Bomb bomb;

    public bool fromItem;
    public bool fromToem;
    public int value;
    public FP hpRatio;
    public bool isCritical;
    public bool clearShield;
    public FP criticalDamageRatio;
    public int criticalExtraDamage;
    public int extraDamage;
    public DamageFromType fromType;
    public int[] attachBuffs;
    public FP damageRatio;

    private static readonly FP defaultCriticalRatio = 2;

    public readonly bool IsEmpty => value < 0 && hpRatio < FP.Zero;

    public static TransmitDamageData Default(DungeonUnit source, DamageData data)
    {
        var result = new TransmitDamageData { sourceOwner = source };
        if (data != null)
        {
            result.value = data.value;
            result.hpRatio = data.hpRatio;
            result.isCritical = data.IsCritical;
            result.clearShield = data.clearShield;
            result.criticalDamageRatio = data.CriticalDamageRatio;
            result.criticalExtraDamage = data.CriticalExtraDamage;
            result.extraDamage = data.ExtraDamage;
            result.fromType = data.FromType;
            result.attachBuffs = data.attachBuffs;
            result.damageRatio = data.DamageRatio;
        }

        return result;
    }

    public static TransmitDamageData Default(DungeonUnit source, int value) => Default(source, value, FP.Zero, defaultCriticalRatio);

    public static TransmitDamageData Default(DungeonUnit source, int value, FP hpRatio) => Default(source, value, hpRatio, defaultCriticalRatio);

    public static TransmitDamageData Default(DungeonUnit source, int value, FP hpRatio, FP criticalRatio) => new()
    {
        sourceOwner = source,
        value = value,
        hpRatio = hpRatio,
        criticalDamageRatio = criticalRatio,
        damageRatio = FP.One,
    };
}

/// <summary>Whether a spawned unit takes over the damage that it was handed, and how much of it.</summary>
public struct InheritDamage
{
    public bool inherit;
    public FP ratio;

    public static InheritDamage Default(bool inherit) => new() { inherit = inherit, ratio = FP.One };

    public readonly DamageData PreProcess(DamageData dmgData, TransmitDamageData transmitData) =>
        inherit ? Projectile.PreproccessDamageData(dmgData, ratio, transmitData) : dmgData;

    public readonly void PreProcess(ref int value, TransmitDamageData transmitData)
    {
        if (inherit)
        {
            value = LSMath.Whole(ratio * transmitData.value);
        }
    }
}
