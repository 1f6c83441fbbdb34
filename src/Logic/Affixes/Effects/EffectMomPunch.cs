/*
 * Fires in two stages: DoOnceEffect shoots the magnets at once along the owner's aim, and a timer
 * callback later throws one punch at each of them. ReadConfig has to run first, because it builds
 * the two fire modes that both stages use.
 */
namespace GameLogic;

public class EffectMomPunchData : AffixEffectWithCDData
{
    /// <summary>Shot first; marks the place.</summary>
    [Ref(typeof(ProjectileDatabase))] public int magnet;

    [Ref(typeof(ProjectileDatabase))] public int punch;

    /// <summary>Seconds between the two.</summary>
    public FP punchDelay = 1.8f;
}

/// <summary>Shoots a magnet, and a little later a punch falls on it.</summary>
public class EffectMomPunch : AffixEffectWithCD<EffectMomPunchData>
{
    private FireMode magnetFireMode;
    private FireMode punchFireMode;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        magnetFireMode = new FireModeNormalData().CreateEntity();
        punchFireMode = new FireModeThrowData { fallThrough = true }.CreateEntity();
    }

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        var direction = Owner.AimOf(context);
        var damage = Owner.GetTransmitDamage(false, context.isItemAffix);
        // Copied into an array that the callback holds, so the punches go to the magnets of this
        // very shot.
        Projectile[] magnets = [.. magnetFireMode.Shoot(Data.magnet, Owner.BodyPosition, Owner.BodyPosition + direction, damage)];
        LogicTimer.Get().Start(Data.punchDelay.AsFloat(), _ =>
        {
            foreach (var magnet in magnets)
            {
                // Damage and both positions are read when the timer fires, so what changed during
                // the delay counts.
                var punch = Owner.GetTransmitDamage(false, context.isItemAffix);
                punchFireMode.Shoot(Data.punch, Owner.BodyPosition, magnet.BodyPosition, punch);
            }
        });
    }
}
