/*
 * Freezes actors that enter its trigger and releases them together when it is destroyed.
 * OnTriggerEnter picks actors by type and passes them to Hold, which sets crowd control, locks and
 * effects and raises the actor's TimePauseCount. Leaving the trigger frees nobody; Update runs out
 * the time, and OnDestroy calls RemoveActor. That count lives on the actor, so overlapping places
 * share it and only the last one to end undoes the hold. Hits are answered with block, pass or
 * dodge and do not shorten its life.
 */
namespace GameLogic;

public class DUTimePauseData : DynamicUnitData
{
    /// <summary>Who comes in here stands still.</summary>
    public Collider2DData triggerCollider;

    public Collider2DData hurtBoxCollider;

    /// <summary>A bit for each <see cref="ActorType"/>; -1 for all.</summary>
    public int actorType = -1;

    public FP duration = 3;
    [Ref(typeof(EffectDatabase))] public int destroyEffect;
    [Ref(typeof(EffectDatabase))] public int bodyEffect;
    [Ref(typeof(EffectDatabase))] public int footEffect;
    [Ref(typeof(EffectDatabase))] public int removeBodyEffect;
    [Ref(typeof(EffectDatabase))] public int removeFootEffect;

    /// <summary>Shots that it lets through.</summary>
    [Ref(typeof(ProjectileDatabase))] public int[] ignoreProjectiles = [];
}

/// <summary>A place where time stands still: whoever comes in is held until it ends.</summary>
public class DUTimePause : DynamicUnit<DUTimePauseData>, IDestructible
{
    /// <summary>
    /// The same for every instance, so the key cannot tell how many places hold an actor;
    /// TimePauseCount does that.
    /// </summary>
    private const string key = "time_pause";

    /// <summary>Everybody it holds, once for every time they came in.</summary>
    private readonly List<Actor> actors = [];

    /// <summary>
    /// Time elapsed so far, counted up to the configured duration.
    /// </summary>
    private FP duration;

    public LSCollider2D HurtBox { get; private set; }

    public int HurtGroup => GroupIdentity.None;

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        HurtBox = AddArea(Data.hurtBoxCollider, PhysicsLayers.NameToLayer("HurtBox"), true, false);
        AddArea(Data.triggerCollider, Data.triggerCollider?.layer ?? 0, true, true);
        Transform.Initialize();
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        duration += deltaTime;
        if (duration >= Data.duration)
        {
            DungeonUnitManager.Destroy(this);
        }
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        // The actor's type picks one bit of the mask: 5, binary 101, takes types 0 and 2. With -1
        // every bit is set, because the shift keeps the sign.
        if (collision.collider.GetInParent<Actor>(false) is { IsAlive: true } actor && (Data.actorType >> ((int)actor.Data.actorType % 32) & 1) != 0)
        {
            Hold(actor);
        }
    }

    public override void OnDestroy()
    {
        // This is the only call that frees the held actors; without it they would stay frozen
        // after the unit is gone.
        RemoveActor();
        GameManager.ShowFX(Position, Owner.Scene, Data.destroyEffect, LSVector2.zero, FP.Zero.AsFloat());
        base.OnDestroy();
    }

    /// <summary>Lets everybody go whom no other place holds.</summary>
    public void RemoveActor()
    {
        foreach (var actor in actors)
        {
            // An actor that came in twice is listed twice with a count of 2: the first pass leaves
            // 1 and skips, the second reaches 0 and releases.
            if (--actor.TimePauseCount > 0)
            {
                continue;
            }

            actor.TimePauseCount = 0;
            actor.cannotAttachBuff.SetValue(key, false);
            // Lifted before the reset below, which this lock is there to hold off.
            actor.cannotResetCrowdControl.SetValue(key, false);
            actor.ResetCrowdControl(true, false);
            RemoveEffect(actor);
        }

        actors.Clear();
    }

    /// <summary>
    /// Also hooked to onResetCrowdControl by Hold, so the effects go when the crowd control is
    /// reset from elsewhere. It unhooks itself at the end, and unhooking when not hooked does
    /// nothing.
    /// </summary>
    public void RemoveEffect(Actor actor)
    {
        var body = actor.Data.bodyPositionOffset;
        actor.ShowFXOnBody(Data.bodyEffect, false, body, null, true);
        actor.ShowFXOnBody(Data.footEffect, false, LSVector2.zero, null, true);
        actor.ShowFXOnBody(Data.removeBodyEffect, true, body, null, true);
        actor.ShowFXOnBody(Data.removeFootEffect, true, LSVector2.zero, null, true);
        actor.onResetCrowdControl -= RemoveEffect;
    }

    public AttackResult ReceiveDamage(AttackInfo info)
    {
        if (!info.isProjectile)
        {
            return new AttackResult { soft = true, dodge = true };
        }

        // Only a Projectile whose DataId is listed passes; a null list lets none through.
        var passes = info.damage.Current is Projectile shot && Array.IndexOf(Data.ignoreProjectiles ?? [], shot.Data.DataId) >= 0;
        return new AttackResult { soft = passes, beBlock = !passes };
    }

    private void Hold(Actor actor)
    {
        actor.SetCrowdControl(new CrowdControlData { pauseAction = true, pauseFSM = true, changeToIdleOnEnd = true });
        actor.cannotAttachBuff.SetValue(key, true);
        actor.cannotResetCrowdControl.SetValue(key, true);
        actor.onResetCrowdControl += RemoveEffect;
        actor.ShowFXOnBody(Data.bodyEffect, true, actor.Data.bodyPositionOffset, null, true);
        actor.ShowFXOnBody(Data.footEffect, true, LSVector2.zero, null, true);
        // Raised once for each entry added to actors, which is what lets RemoveActor lower it once
        // per entry.
        actor.TimePauseCount++;
        actors.Add(actor);
    }
}
