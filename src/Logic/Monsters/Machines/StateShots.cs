namespace GameLogic;

/// <summary>Fires ahead of the unit whenever its state is entered. The shot flies even when the state is over by then or the unit has gone, unless it belongs to a blow.</summary>
public abstract class SEShot : StateExtension
{
    private FireMode fireMode;

    /// <summary>How often its state was left.</summary>
    private int exits;

    protected abstract FireModeData FireMode { get; }

    protected override void OnEnterInternal()
    {
        base.OnEnterInternal();
        fireMode ??= (FireMode ?? new FireModeNormalData()).CreateEntity();
    }

    protected override void OnExitInternal()
    {
        exits++;
        base.OnExitInternal();
    }

    protected void FireLater(int projectile, FP delay, bool endsWithState)
    {
        var before = exits;
        LogicTimer.Get().Start(delay.AsFloat(), _ =>
        {
            var unit = Owner.Owner;
            if (unit is Monster { InFreeze: true } || (endsWithState && exits != before))
            {
                return;
            }

            var start = unit.BodyPosition;
            var damage = unit is Actor actor ? actor.GetTransmitDamage(false, false) : TransmitDamageData.Default(unit, 0);
            fireMode.Shoot(projectile, start, start + unit.FaceDir.ToVector(), damage);
        });
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class SEShot<TData> : SEShot, IConfiguredBy<TData> where TData : StateExtensionData
{
    public new TData Data => (TData)base.Data;
}

public class SEDropProjectileData : StateExtensionData
{
    [Ref(typeof(ProjectileDatabase))] public int projectileId;
    public FP delay;
    public FireModeData fireMode;

    /// <summary>It comes with a blow: none when the state is over before.</summary>
    public bool endsWithState;
}

/// <summary>Fires a shot ahead as the state begins.</summary>
public class SEDropProjectile : SEShot<SEDropProjectileData>
{
    protected override FireModeData FireMode => Data.fireMode;

    protected override void DoWork() => FireLater(Data.projectileId, Data.delay, Data.endsWithState);
}

public class SEDropProjectilesData : StateExtensionData
{
    public DataItem[] items;
    public FP delay;
    public FireModeData fireMode;

    /// <summary>They come with a blow: none when the state is over before.</summary>
    public bool endsWithState;

    public struct DataItem
    {
        [Ref(typeof(ProjectileDatabase))] public int projectile;
        public int weight;
    }
}

/// <summary>One of several shots, drawn when the state is entered.</summary>
public class SEDropProjectiles : SEShot<SEDropProjectilesData>
{
    private int[] weights;

    protected override FireModeData FireMode => Data.fireMode;

    protected override void DoWork()
    {
        weights ??= Array.ConvertAll(Data.items ?? [], static item => item.weight);
        var chosen = LSRandom.RandomByWeight(weights);
        if (chosen >= 0)
        {
            FireLater(Data.items[chosen].projectile, Data.delay, Data.endsWithState);
        }
    }
}
