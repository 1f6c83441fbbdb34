namespace GameLogic;

public class DeBuffDropProjectileBeAttackedData : DropWhenHitDebuffData
{
    [Ref(typeof(ProjectileDatabase))] public int projectile;

    /// <summary>How far from the owner it may start.</summary>
    public FP radius;

    /// <summary>One plain shot when there is none.</summary>
    public FireModeData fireMode;
}

/// <summary>A shot of the attacker's starts near the owner, in any direction.</summary>
public class DeBuffDropProjectileBeAttacked : DropWhenHitDebuff<DeBuffDropProjectileBeAttackedData>
{
    private static readonly FireModeData plainShot = new FireModeNormalData();

    private FireMode fireMode;

    public override void OnStart()
    {
        fireMode = (ConfigData.fireMode ?? plainShot).CreateEntity();
        base.OnStart();
    }

    protected override void Drop(Player attacker, AttackInfo info)
    {
        // What fell out hits the owner too: it must not call more of its kind, twice as many each time.
        if (info.fromProjectile?.Data.DataId == ConfigData.projectile)
        {
            return;
        }

        var places = Owner.Scene.GetGridsInCircle(Owner.Position, ConfigData.radius, GroundMaterialDatabase.Instance.AllPassMask);
        var start = places.Count > 0 ? places.GetRandom() : Owner.Position;
        var direction = MethodExtension.RotateDirection(LSVector2.right, LSRandom.Range(0, 360));
        var damage = attacker.GetTransmitDamage(false, info.FromType == DamageFromType.Item);
        fireMode.Shoot(ConfigData.projectile, start, start + direction, damage);
    }
}
