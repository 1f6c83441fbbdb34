/*
 * Hurts the owner by a fixed configured value at every tick and reports the death when the local
 * player has no hit points left.
 */
namespace GameLogic;

public class DeBuffEvilHeartHornData : SimpleBuffData
{
    public int dmgValue = 10;
    public FP interval = 0.5f;
    public bool isTrueDamage;
}

/// <summary>The curse of the horn: the same damage however often it was attached.</summary>
public class DeBuffEvilHeartHorn : TickingDebuff<DeBuffEvilHeartHornData>
{
    public override void OnStart()
    {
        base.OnStart();
        StartTicks(ConfigData.interval, ConfigData.interval);
    }

    protected override void OnTime()
    {
        HurtOwner(ConfigData.dmgValue, FP.Zero, DamageElementType.None, ConfigData.isTrueDamage);
        // Asked after HurtOwner, so that it sees the hit points this tick has left.
        if (Owner is Player player && player.Attr.Hp <= 0 && player == GameManager.Instance.GetLocalPlayer())
        {
            UnlockManager.Instance.DeadByEvilHeartHorn(player);
        }
    }
}
