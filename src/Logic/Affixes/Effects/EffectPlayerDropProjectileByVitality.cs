/*
 * Answers changes of the owner's vitality with a ring of projectiles. DoEffect stores the
 * trigger's context and then lets the base class start listening; from then on OnVitalityChange
 * does the work for each change that passes the test.
 */
namespace GameLogic;

public class EffectPlayerDropProjectileByVitalityData : AffixEffectData
{
    public NumberChangeType changeType;

    /// <summary>Least size of a change.</summary>
    public int threshold;

    [Ref(typeof(ProjectileDatabase))] public int projectile;
}

/// <summary>Every change of vitality bursts into as many projectiles, all around the player.</summary>
public class EffectPlayerDropProjectileByVitality : ListeningEffect<EffectPlayerDropProjectileByVitalityData>
{
    private const float wholeCircle = 360;

    /// <summary>
    /// Kept because the event brings just two numbers, while the damage needs to know whether an
    /// item's affix set this off.
    /// </summary>
    private AffixConditionContext current;

    public override void DoEffect(AffixConditionContext context)
    {
        current = context;
        base.DoEffect(context);
    }

    protected override void Listen() => Owner.Attr.onVitalityChange += OnVitalityChange;

    protected override void Forget() => Owner.Attr.onVitalityChange -= OnVitalityChange;

    private void OnVitalityChange(int before, int now)
    {
        var number = Math.Abs(now - before);
        // The first test also keeps zero out of the division below.
        if (number < 1 || !Data.changeType.Reaches(before, now, Data.threshold))
        {
            return;
        }

        // Built anew each time, as the size of the change sets the spacing: from 8 to 5 gives 3
        // shots, 120 degrees apart.
        var circle = new FireModeCircleData { number = number, degree = wholeCircle / number }.CreateEntity();
        var damage = Owner.GetTransmitDamage(false, current.isItemAffix);
        circle.Shoot(Data.projectile, Owner.BodyPosition, Owner.BodyPosition + Owner.FaceDir.ToVector(), damage);
    }
}
