/*
 * Heals friendly actors inside a circular trigger on a repeating timer. Init adds the circle and
 * starts the timer, the trigger callbacks keep targetList up to date, and OnTimer heals those on
 * it. The unit ends when its pulses are used up or, for a ghost's area, at the first tick outside
 * a fight.
 */
namespace GameLogic;

public class DURecoverHPAreaData : DynamicUnitData
{
    public FP range = 3;

    /// <summary>Seconds between two heals, and before the first.</summary>
    public FP interval = FP.Half;

    /// <summary>Heals until it is used up.</summary>
    public int count = 20;

    public int changeHP = 1;

    /// <summary>A ghost's: it raises no ghosts, and goes out where nobody fights, so that waiting heals nobody.</summary>
    public bool ofGhost;
}

/// <summary>Heals its owner's side, little by little.</summary>
public class DURecoverHPArea : DynamicUnit<DURecoverHPAreaData>
{
    private readonly List<Actor> targetList = [];
    private TimerTask task;
    private int count;

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        AddArea(new CircleCollider2DData { radius = Data.range }, GameManager.HitboxLayer, true, true);
        Transform.Initialize();
        var interval = Data.interval.AsFloat();
        task = LogicTimer.Get().Start(interval, interval, OnTimer);
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        // Sides are told by matching this unit's attack mask with the actor's HurtGroup, so
        // whoever the mask counts as an enemy is never listed.
        if (collision.collider.GetInParent<Actor>(false) is { } actor && !Attacker.IsEnemy(AttackGroupMask, actor.HurtGroup))
        {
            targetList.Add(actor);
        }
    }

    public override void OnTriggerExit(LSCollision2D collision)
    {
        base.OnTriggerExit(collision);
        // No test of sides is needed here, because removing an actor that is not listed does
        // nothing.
        if (collision.collider.GetInParent<Actor>(false) is { } actor)
        {
            targetList.Remove(actor);
        }
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        targetList.Clear();
        task?.Stop();
        task = null;
    }

    public void OnTimer(TimerTask timer)
    {
        // Checked before the healing, so the tick that finds the fight over heals nobody.
        if (Data.ofGhost && Scene.CurrentState is not (DungeonRoomState.Active or DungeonRoomState.Raid))
        {
            DungeonUnitManager.Destroy(this);
            return;
        }

        foreach (var actor in targetList)
        {
            if (!Data.ofGhost || actor is not Player { IsGhost: true })
            {
                actor.ChangeHPAndGoToAlive(Data.changeHP, false, true, true);
            }
        }

        // A pulse counts even when nobody stands inside. By default the 20th comes after about 20
        // x 0.5 = 10 seconds.
        if (++count >= Data.count)
        {
            DungeonUnitManager.Destroy(this);
        }
    }
}
