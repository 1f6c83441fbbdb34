/*
 * Two debuffs that raise a flag on their owner in OnStart and lower it in OnRemove, one to stop
 * shield recovery and one to stop healing, each under its own buff's key.
 */
namespace GameLogic;

public class DeBuffCrowdControlData : SimpleBuffData;

/// <summary>The owner's shield does not grow again.</summary>
public class DeBuffCrowdControl : SimpleBuff<DeBuffCrowdControlData>
{
    public override void OnStart()
    {
        // Must come first, since it draws the new hashCodeID under which the flag is set.
        base.OnStart();
        Owner.disableShieldRecover.SetValue(hashCodeID, true);
    }

    public override void OnRemove()
    {
        Owner.disableShieldRecover.SetValue(hashCodeID, false);
        base.OnRemove();
    }
}

public class DeBuffForbidHealData : SimpleBuffData;

/// <summary>Nothing heals the owner.</summary>
public class DeBuffForbidHeal : SimpleBuff<DeBuffForbidHealData>
{
    public override void OnStart()
    {
        base.OnStart();
        Owner.disableHpRecover.SetValue(hashCodeID, true);
    }

    public override void OnRemove()
    {
        Owner.disableHpRecover.SetValue(hashCodeID, false);
        base.OnRemove();
    }
}
