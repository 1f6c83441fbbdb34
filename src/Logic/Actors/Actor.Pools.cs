/*
 * Tracks the pools an actor stands in, grouped by GroupID, and lets them slow it and act on it
 * over time. The enter and exit methods keep the two dictionaries and the speed cuts in Attr in
 * step, while UpdateFirePools and UpdatePools run the clocks once per Update of the actor. Fire
 * pools give one cut, the strongest of all; other pools give the strongest of each group, and the
 * groups add up. A group is removed as soon as its last pool is left, so a group found in a
 * dictionary has at least one pool between calls.
 */
namespace GameLogic;

/// <summary>The ground that an actor stands in: burning pools add up to the strongest, others act one at a time.</summary>
public abstract partial class Actor
{
    /// <summary>
    /// A value type: a changed clock must be written back into the list, or the time is lost.
    /// </summary>
    private struct FirePoolItem
    {
        public FirePool pool;
        public FP damageTime;
        public FP explodeTime;
    }

    private sealed class PoolItem
    {
        public readonly List<Pool> pool = [];
        /// <summary>
        /// One clock for the whole group; it runs on when a different pool becomes the first.
        /// </summary>
        public FP time;
        /// <summary>
        /// What this group has put into Attr.PoolSpeedCut at present; the enter and exit methods
        /// rely on the two agreeing.
        /// </summary>
        public FP effectedSpeedCut;

        public GroundMaterial EffectGroundMaterial { get; private set; }

        public void EffectedReplaceGround(int id) => EffectGroundMaterial = GroundMaterialDatabase.Instance?.Get(id);
    }

    private readonly OptimizedSortedDictionary<int, List<FirePoolItem>> stayInFirePool = new();
    private readonly OptimizedSortedDictionary<int, PoolItem> stayInPool = new();

    /// <summary>The ground that a pool puts under the actor, or nothing.</summary>
    public GroundMaterial PoolGround
    {
        get
        {
            // With several groups that replace the ground, the first in dictionary order wins.
            for (var i = 0; i < stayInPool.Count; i++)
            {
                if (stayInPool.GetValue(i).EffectGroundMaterial is { } ground)
                {
                    return ground;
                }
            }

            return null;
        }
    }

    /// <summary>The actor whose feet a piece of ground has touched; each has only one such box.</summary>
    public static Actor FindStanding(LSCollision2D collision) =>
        collision.collider.GetInParent<Actor>(false) is { } actor && collision.collider == (actor.PlatformCollider ?? actor.HurtBox) ? actor : null;

    public void EnterFirePool(FirePool pool)
    {
        if (stayInFirePool.TryGetValue(pool.Data.GroupID, out var items))
        {
            items.Add(new FirePoolItem { pool = pool });
        }
        else
        {
            stayInFirePool.Add(pool.Data.GroupID, [new FirePoolItem { pool = pool }]);
            // Only the first pool of a group acts on entry; one that joins later waits for its own
            // clock. The entry is stored before the effect, so an effect that makes the actor
            // leave its pools finds it.
            pool.DoEffectToActor(this);
        }

        FindAndApplyFirePoolSpeedCut();
    }

    public void ExitFirePool(FirePool pool)
    {
        if (stayInFirePool.TryGetValue(pool.Data.GroupID, out var items))
        {
            var index = items.FindIndex(item => item.pool == pool);
            if (index >= 0)
            {
                items.RemoveAt(index);
            }

            // Dropping the empty group lets the next entry act at once again.
            if (items.Count == 0)
            {
                stayInFirePool.Remove(pool.Data.GroupID);
            }
        }

        FindAndApplyFirePoolSpeedCut();
    }

    /// <summary>
    /// Works the cut out anew from the present SpeedCut of the pools and assigns it: cuts of 0.25
    /// and 0.5 give 0.5, not 0.75.
    /// </summary>
    public void FindAndApplyFirePoolSpeedCut()
    {
        var cut = FP.Zero;
        for (var i = 0; i < stayInFirePool.Count; i++)
        {
            foreach (var item in stayInFirePool.GetValue(i))
            {
                cut = LSMath.Max(cut, item.pool.SpeedCut);
            }
        }

        Attr.FirePoolSpeedCut = cut;
    }

    public void EnterPool(Pool pool)
    {
        if (!stayInPool.TryGetValue(pool.Data.GroupID, out var item))
        {
            item = new PoolItem();
            stayInPool.Add(pool.Data.GroupID, item);
        }

        var cut = item.pool.Count == 0 ? pool.Data.speedCut : LSMath.Max(item.effectedSpeedCut, pool.Data.speedCut);
        item.pool.Add(pool);
        // Adds just the difference: a group that already counts 0.25 and is joined by a pool of
        // 0.5 raises the total by 0.25.
        Attr.PoolSpeedCut += cut - item.effectedSpeedCut;
        item.effectedSpeedCut = cut;
        if (pool.Data.replaceGround > 0)
        {
            item.EffectedReplaceGround(pool.Data.replaceGround);
        }
    }

    public void ExitPool(Pool pool)
    {
        // A pool that was not entered, or was left already, changes nothing.
        if (!stayInPool.TryGetValue(pool.Data.GroupID, out var item) || !item.pool.Remove(pool))
        {
            return;
        }

        // Takes off the group's whole share, then adds back what the remaining pools call for.
        // When 0.5 leaves and 0.25 stays, the total falls by 0.25.
        Attr.PoolSpeedCut -= item.effectedSpeedCut;
        if (item.pool.Count == 0)
        {
            stayInPool.Remove(pool.Data.GroupID);
            return;
        }

        var cut = FP.Zero;
        var ground = 0;
        foreach (var other in item.pool)
        {
            cut = LSMath.Max(cut, other.Data.speedCut);
            // The last entered of the remaining pools that replaces the ground decides; the value
            // stays 0 if there is none.
            ground = other.Data.replaceGround >= 1 ? other.Data.replaceGround : ground;
        }

        Attr.PoolSpeedCut += cut;
        item.effectedSpeedCut = cut;
        item.EffectedReplaceGround(ground);
    }

    private void UpdateFirePools(FP deltaTime)
    {
        for (var group = 0; group < stayInFirePool.Count; group++)
        {
            var items = stayInFirePool.GetValue(group);
            // The count is read anew on each pass because an effect may remove entries from this
            // list.
            for (var i = 0; i < items.Count; i++)
            {
                var item = items[i];
                var data = item.pool.Data;
                var hurts = IsDue(ref item.damageTime, data.triggerInterval, deltaTime);
                var attaches = IsDue(ref item.explodeTime, data.attachBuffDelay, deltaTime);

                // Written back first: who dies of it leaves all pools at once.
                items[i] = item;
                if (hurts)
                {
                    item.pool.DoEffectToActor(this);
                }

                // The effect just above may have killed the actor, and the dead get no buff.
                if (attaches && IsAlive)
                {
                    item.pool.DoBuffToActor(this);
                }
            }
        }
    }

    private void UpdatePools(FP deltaTime)
    {
        for (var i = 0; i < stayInPool.Count; i++)
        {
            var item = stayInPool.GetValue(i);
            // The first pool acts for its group, so overlapping pools of one group do not multiply
            // the effect.
            if (IsDue(ref item.time, item.pool[0].Data.triggerInterval, deltaTime))
            {
                item.pool[0].DoEffectToActor(this);
            }
        }
    }

    /// <summary>Lets a clock go on and starts it again whenever its interval is over; without an interval it is never due.</summary>
    private static bool IsDue(ref FP time, FP interval, FP deltaTime)
    {
        time += deltaTime;
        if (interval <= FP.Zero || time < interval)
        {
            return false;
        }

        // The overshoot is dropped: with an interval of 0.5 and steps of 0.2 it is due at 0.6 and
        // starts again from 0, not from 0.1.
        time = FP.Zero;
        return true;
    }
}
