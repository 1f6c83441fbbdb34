/*
 * Raises the damage of hits on the owner before it is calculated, either for all hits or for
 * listed projectiles. OnStart subscribes the handler and OnRemove takes the same one off. The
 * handler writes to the attack's own damage object.
 */
namespace GameLogic;

public class DeBuffMoreReceiveDamageData : SimpleBuffData
{
    /// <summary>Whose hits are raised.</summary>
    [Ref(typeof(ProjectileDatabase))] public int[] projectiles;

    /// <summary>All hits are.</summary>
    public bool anyDamage;

    public FP damageRatioPerStack = 0.1f;
}

/// <summary>Hits on the owner hurt more with every stack.</summary>
public class DeBuffMoreReceiveDamage : SimpleBuff<DeBuffMoreReceiveDamageData>
{
    public override void OnStart()
    {
        base.OnStart();
        Owner.onReceiveDamageBeforeCalculate += OnReceiveDamageBeforeCalculate;
    }

    public override void OnRemove()
    {
        Owner.onReceiveDamageBeforeCalculate -= OnReceiveDamageBeforeCalculate;
        base.OnRemove();
    }

    private void OnReceiveDamageBeforeCalculate(AttackInfo info)
    {
        if (ConfigData.anyDamage || (info.isProjectile && info.damage.Current is Projectile shot && IsListed(shot.Data.DataId)))
        {
            // Stacks add up and do not compound: 0.1 per stack plus an extra 0.05, at 3 stacks,
            // adds 0.45 to the ratio.
            info.damage.DamageRatio += (ConfigData.damageRatioPerStack + ExtraEnhance.moreReceiveDamageExtraRatio) * StackNum;
        }
    }

    /// <summary>
    /// Without a list no projectile matches.
    /// </summary>
    private bool IsListed(int projectile) => ConfigData.projectiles != null && Array.IndexOf(ConfigData.projectiles, projectile) >= 0;
}
