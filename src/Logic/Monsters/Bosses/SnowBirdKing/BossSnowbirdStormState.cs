/*
 * Drops projectiles on the players in timed waves that outlast the state. OnFire takes the damage
 * and starts the timer, and OnDoDrop shoots once at each living player per wave. Leaving the state
 * does not stop the timer: it runs out, or a new OnFire or OnDestroy ends it.
 */
namespace GameLogic;

public class BossSnowbirdStormStateData : MonsterStateData
{
    public RangeAttackActionData actionData;
    [Ref(typeof(ProjectileDatabase))] public int bulletId;

    /// <summary>Seconds between two waves.</summary>
    public FP interval = 1;

    public int times = 10;
}

/// <summary>For a while something falls on every player, again and again, whatever else the boss does.</summary>
public class BossSnowbirdStormState : MonsterState<BossSnowbirdStormStateData>
{
    private TimerTask task;
    private FireMode fireMode;
    private TransmitDamageData transmit;

    public override void OnLoad()
    {
        base.OnLoad();
        fireMode = new FireModeThrowData { fallThrough = true }.CreateEntity();
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.actionData.ToFinalData(), false, OnFire, Finish);
    }

    public override void OnDestroy()
    {
        task?.Stop();
        base.OnDestroy();
    }

    private void OnFire(FinalActionData action)
    {
        // Waves left from an earlier cast are dropped here, so two storms never run side by side.
        task?.Stop();
        transmit = Owner.GetTransmitDamage(true, false);
        task = LogicTimer.Get().Start(0, ConfigData.interval.AsFloat(), ConfigData.times, _ => OnDoDrop());
    }

    private void OnDoDrop()
    {
        // Looked up anew for each wave, so a player who has died since is left out.
        foreach (var player in Owner.Scene.AllAlivePlayers)
        {
            fireMode.Shoot(ConfigData.bulletId, Owner.BodyPosition, player, transmit);
        }
    }
}
