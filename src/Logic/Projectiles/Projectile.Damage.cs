namespace GameLogic;

/// <summary>The damage that a projectile was fired with, and what its kind makes of it.</summary>
public partial class Projectile
{
    private static readonly DamageData noDamage = new();

    protected DamageData triggerDamageData;
    private ExplodeEffectData timeOverDamageData;
    private ExplodeEffectData destroyDamageData;

    /// <summary>The damage of the first shooter; without an owner when a room's hazard fired.</summary>
    public TransmitDamageData SourceSetDamageData { get; set; }

    /// <summary>The whole damage of the attack that fired it.</summary>
    public TransmitDamageData ParentUnSplitSetDamageData { get; set; }

    /// <summary>Its share of that damage.</summary>
    public TransmitDamageData ParentSplitSetDamageData { get; set; }

    public ExplodeEffectData DestroyDamageData => destroyDamageData;

    /// <summary>Whoever throws back what hurts everybody hurts neither himself nor his friends with it.</summary>
    public void HitEnemiesOnly() => triggerDamageData.friendDmgType = FriendDamageType.Enemy;

    public void SetTriggerDamageValue(int value) => triggerDamageData.value = value;

    public void AddTriggerDamageValue(int value) => triggerDamageData.value += value;

    public void AddTimeOverDamageValue(int value)
    {
        if (timeOverDamageData.dmg != null)
        {
            timeOverDamageData.dmg.value += value;
        }
    }

    /// <summary>A copy of the configured damage that takes its strength from an inherited one.</summary>
    public static DamageData PreproccessDamageData(DamageData sourceData, FP dmgValueRatio, TransmitDamageData setDamage)
    {
        var copy = sourceData.Clone();
        Inherit(copy, dmgValueRatio, setDamage);
        return copy;
    }

    public static int PreproccessDamageData(FP dmgValueRatio, TransmitDamageData setDamage) => LSMath.Whole(dmgValueRatio * setDamage.value);

    private static void Inherit(DamageData damage, FP ratio, in TransmitDamageData from)
    {
        if (from.IsEmpty)
        {
            return;
        }

        damage.value = LSMath.Whole(ratio * from.value);
        damage.hpRatio = from.hpRatio;
        damage.IsCritical = from.isCritical;
        damage.CriticalDamageRatio = from.criticalDamageRatio;
        damage.CriticalExtraDamage = from.criticalExtraDamage;
        damage.ExtraDamage = from.extraDamage;
        damage.FromType = from.fromType;
        damage.DamageRatio = from.damageRatio;
        damage.clearShield |= from.clearShield;
        damage.attachBuffs = Join(damage.attachBuffs, from.attachBuffs);
    }

    private static int[] Join(int[] own, int[] added)
    {
        if (added == null || own is not { Length: > 0 })
        {
            return added ?? own;
        }

        var all = new List<int>(own);
        foreach (var id in added)
        {
            if (!all.Contains(id))
            {
                all.Add(id);
            }
        }

        return all.Count == own.Length ? own : [.. all];
    }

    private void PrepareDamage()
    {
        var data = Data;
        triggerDamageData = Prepare(triggerDamageData, data.triggerDamageData ?? noDamage, data.triggerDmgRatio);
        var timeOver = Prepare(timeOverDamageData.dmg, data.timeOverEffectData.dmg, data.timerOverDmgRatio);
        timeOverDamageData = data.timeOverEffectData;
        timeOverDamageData.dmg = timeOver;
        var destroy = Prepare(destroyDamageData.dmg, data.destroyEffectData.dmg, data.destroyDmgRatio);
        destroyDamageData = data.destroyEffectData;
        destroyDamageData.dmg = destroy;
    }

    /// <summary>The projectile's own copy of a configured damage; the one of its last life is written over.</summary>
    private DamageData Prepare(DamageData mine, DamageData config, FP ratio)
    {
        if (config == null)
        {
            return null;
        }

        mine ??= new DamageData();
        mine.CopyFrom(config);
        switch (Data.inheritType)
        {
            case DamageInheritType.ParentUnSplit:
                Inherit(mine, ratio, ParentUnSplitSetDamageData);
                break;
            case DamageInheritType.ParentSplit:
                Inherit(mine, ratio, ParentSplitSetDamageData);
                break;
            case DamageInheritType.Source:
                Inherit(mine, ratio, SourceSetDamageData);
                break;
            default:
                mine.FromType = SourceSetDamageData.fromType;
                break;
        }

        return mine;
    }
}
