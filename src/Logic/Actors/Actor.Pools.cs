namespace GameLogic;

/// <summary>The ground that an actor stands in: burning pools add up to the strongest, others act one at a time.</summary>
public abstract partial class Actor
{
    private struct FirePoolItem
    {
        public FirePool pool;
        public FP damageTime;
        public FP explodeTime;
    }

    private sealed class PoolItem
    {
        public readonly List<Pool> pool = [];
        public FP time;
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

    public void EnterFirePool(FirePool pool, FP extraSpeedCut)
    {
        if (stayInFirePool.TryGetValue(pool.GroupID, out var items))
        {
            items.Add(new FirePoolItem { pool = pool });
        }
        else
        {
            stayInFirePool.Add(pool.GroupID, [new FirePoolItem { pool = pool }]);
            pool.DoEffectToActor(this);
        }

        FindAndApplyFirePoolSpeedCut(extraSpeedCut);
    }

    public void ExitFirePool(FirePool pool, FP extraSpeedCut)
    {
        if (stayInFirePool.TryGetValue(pool.GroupID, out var items))
        {
            var index = items.FindIndex(item => item.pool == pool);
            if (index >= 0)
            {
                items.RemoveAt(index);
            }

            if (items.Count == 0)
            {
                stayInFirePool.Remove(pool.GroupID);
            }
        }

        FindAndApplyFirePoolSpeedCut(extraSpeedCut);
    }

    public void FindAndApplyFirePoolSpeedCut(FP extraSpeedCut)
    {
        var cut = FP.Zero;
        var any = false;
        for (var i = 0; i < stayInFirePool.Count; i++)
        {
            foreach (var item in stayInFirePool.GetValue(i))
            {
                cut = LSMath.Max(cut, item.pool.SpeedCut);
                any = true;
            }
        }

        Attr.FirePoolSpeedCut = any ? cut + extraSpeedCut : cut;
    }

    public void EnterPool(Pool pool)
    {
        if (!stayInPool.TryGetValue(pool.GroupID, out var item))
        {
            item = new PoolItem();
            stayInPool.Add(pool.GroupID, item);
        }

        item.pool.Add(pool);
        var cut = LSMath.Max(item.effectedSpeedCut, pool.SpeedCut);
        Attr.PoolSpeedCut += cut - item.effectedSpeedCut;
        item.effectedSpeedCut = cut;
        if (pool.ReplaceGround > 0)
        {
            item.EffectedReplaceGround(pool.ReplaceGround);
        }
    }

    public void ExitPool(Pool pool)
    {
        if (!stayInPool.TryGetValue(pool.GroupID, out var item) || !item.pool.Remove(pool))
        {
            return;
        }

        Attr.PoolSpeedCut -= item.effectedSpeedCut;
        if (item.pool.Count == 0)
        {
            stayInPool.Remove(pool.GroupID);
            return;
        }

        var cut = FP.Zero;
        var ground = 0;
        foreach (var other in item.pool)
        {
            cut = LSMath.Max(cut, other.SpeedCut);
            ground = other.ReplaceGround >= 1 ? other.ReplaceGround : ground;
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
            for (var i = 0; i < items.Count; i++)
            {
                var item = items[i];
                item.damageTime += deltaTime;
                if (item.pool.TriggerInterval > FP.Zero && item.damageTime >= item.pool.TriggerInterval)
                {
                    item.pool.DoEffectToActor(this);
                    item.damageTime = FP.Zero;
                }

                item.explodeTime += deltaTime;
                if (item.pool.AttachBuffDelay > FP.Zero && item.explodeTime >= item.pool.AttachBuffDelay)
                {
                    item.pool.DoBuffToActor(this);
                    item.explodeTime = FP.Zero;
                }

                items[i] = item;
            }
        }
    }

    private void UpdatePools(FP deltaTime)
    {
        for (var i = 0; i < stayInPool.Count; i++)
        {
            var item = stayInPool.GetValue(i);
            item.time += deltaTime;
            if (item.pool[0].TriggerInterval > FP.Zero && item.time >= item.pool[0].TriggerInterval)
            {
                item.pool[0].DoEffectToActor(this);
                item.time = FP.Zero;
            }
        }
    }
}
