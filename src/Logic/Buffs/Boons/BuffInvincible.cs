namespace GameLogic;

public class BuffInvincibleData : SizedEffectBuffData;

/// <summary>Nothing hurts the owner.</summary>
public class BuffInvincible : SizedEffectBuff, IConfiguredBy<BuffInvincibleData>
{
    private const string reason = "buff_invincible";

    public override void OnStart()
    {
        base.OnStart();
        Owner.invincible.SetValue(reason, true);
    }

    public override void OnRemove()
    {
        Owner.invincible.SetValue(reason, IsHeldByAnother);
        base.OnRemove();
    }
}
