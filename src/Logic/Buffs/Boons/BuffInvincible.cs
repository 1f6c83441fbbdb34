/*
 * Sets the owner's invincible entry under this buff's hashCodeID at the start and clears it under
 * the same key on removal.
 */
namespace GameLogic;

public class BuffInvincibleData : SizedEffectBuffData;

/// <summary>Nothing hurts the owner.</summary>
public class BuffInvincible : SizedEffectBuff, IConfiguredBy<BuffInvincibleData>
{
    public override void OnStart()
    {
        base.OnStart();
        Owner.invincible.SetValue(hashCodeID, true);
    }

    public override void OnRemove()
    {
        Owner.invincible.SetValue(hashCodeID, false);
        base.OnRemove();
    }
}
