namespace GameLogic;

/// <summary>Fires ahead of the unit whenever its state is entered. The shot flies even when the state is over by then or the unit has gone.</summary>
public abstract class SEShot : StateExtension
{
    private FireMode fireMode;

    protected abstract FireModeData FireMode { get; }

    protected override void OnEnterInternal()
    {
        base.OnEnterInternal();
        fireMode ??= (FireMode ?? new FireModeNormalData()).CreateEntity();
    }

    protected void FireLater(int projectile, FP delay) => LogicTimer.Get().Start(delay.AsFloat(), _ =>
    {
        var unit = Owner.Owner;
        if (unit is Monster { InFreeze: true })
        {
            return;
        }

        var start = unit.BodyPosition;
        var damage = unit is Actor actor ? actor.GetTransmitDamage(false, false) : TransmitDamageData.Default(unit, 0);
        fireMode.Shoot(projectile, start, start + unit.FaceDir.ToVector(), damage);
    });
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
}

/// <summary>Fires a shot ahead as the state begins.</summary>
public class SEDropProjectile : SEShot<SEDropProjectileData>
{
    protected override FireModeData FireMode => Data.fireMode;

    protected override void DoWork() => FireLater(Data.projectileId, Data.delay);
}

public class SEDropProjectilesData : StateExtensionData
{
    public DataItem[] items;
    public FP delay;
    public FireModeData fireMode;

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
            FireLater(Data.items[chosen].projectile, Data.delay);
        }
    }
}
