namespace GameLogic;

public class BuffGenerateFireData : SimpleBuffData
{
    /// <summary>One piece of the trail.</summary>
    [Ref(typeof(ProjectileDatabase))] public int fireTrail;

    /// <summary>How far apart two pieces lie.</summary>
    public FP distance;

    /// <summary>What the heat takes off, and keeps off while it lasts.</summary>
    [Ref(typeof(BuffDatabase))] public int[] keepsOff = [];
}

/// <summary>A player leaves a trail of fire, and neither the ground nor what lies on it slows him.</summary>
public class BuffGenerateFire : SimpleBuff<BuffGenerateFireData>
{
    /// <summary>The pieces that still burn, the newest last.</summary>
    private readonly List<Projectile> fires = [];

    private ProjectileData projectileData;

    public override void OnStart()
    {
        base.OnStart();
        projectileData = ProjectileDatabase.Instance.Get(ConfigData.fireTrail);
        Owner.onUpdate += OnOwnerUpdate;
        (Owner as Player)?.ignoreSpecialGround.SetValue(hashCodeID, true);
        foreach (var id in ConfigData.keepsOff)
        {
            Container.RemoveBuffByID(id, true);
        }

        Owner.immuneBuffs.AddRange(ConfigData.keepsOff);
    }

    public override void OnRemove()
    {
        // One entry each: another buff may have put the same ids there.
        Array.ForEach(ConfigData.keepsOff, id => Owner.immuneBuffs.Remove(id));
        (Owner as Player)?.ignoreSpecialGround.SetValue(hashCodeID, false);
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
