namespace GameLogic;

public class BuffGenerateFireData : SimpleBuffData
{
    /// <summary>One piece of the trail.</summary>
    [Ref(typeof(ProjectileDatabase))] public int fireTrail;

    /// <summary>How far apart two pieces lie.</summary>
    public FP distance;
}

/// <summary>A player leaves a trail of fire, and the ground does nothing to it.</summary>
public class BuffGenerateFire : SimpleBuff<BuffGenerateFireData>
{
    private const string reason = "buff_generate_fire";

    /// <summary>The pieces that still burn, the newest last.</summary>
    private readonly List<Projectile> fires = [];

    private ProjectileData projectileData;

    public override void OnStart()
    {
        base.OnStart();
        projectileData = ProjectileDatabase.Instance.Get(ConfigData.fireTrail);
        Owner.onUpdate += OnOwnerUpdate;
        (Owner as Player)?.ignoreSpecialGround.SetValue(reason, true);
    }

    public override void OnRemove()
    {
        (Owner as Player)?.ignoreSpecialGround.SetValue(reason, false);
        Owner.onUpdate -= OnOwnerUpdate;
        base.OnRemove();
    }

    private void OnOwnerUpdate(FP deltaTime)
    {
        fires.RemoveAll(static fire => fire.MarkDestroy);
        if (projectileData != null && (fires.Count == 0 || LSVector2.Distance(Owner.Position, fires[^1].BodyPosition) >= ConfigData.distance))
        {
            fires.Add(projectileData.CreateProjectileByDir(Owner.Position, Owner.Scene, SetDamageData, SetDamageData, Owner.AttackGroupMask, LSVector2.down));
        }
    }
}
