/*
 * Rewrites the owner's CalculatedDamage each time onAfterCalculateDamage is raised, from OnStart
 * until OnRemove.
 */
namespace GameLogic;

public class BuffCriticalData : SimpleBuffData;

/// <summary>Every attack of the owner is critical.</summary>
public class BuffCritical : SimpleBuff<BuffCriticalData>
{
    public override void OnStart()
    {
        base.OnStart();
        Owner.onAfterCalculateDamage += MakeCritical;
    }

    public override void OnRemove()
    {
        Owner.onAfterCalculateDamage -= MakeCritical;
        base.OnRemove();
    }

    private void MakeCritical()
    {
        Owner.CalculatedDamage.IsCritical = true;
        // Read at each call, so a change of the attribute while the buff runs counts.
        Owner.CalculatedDamage.CriticalDamageRatio = Owner.Attr.ClampCriticalDamageRatio;
    }
}
