namespace GameLogic;

public class NormalAttackShootData : NormalAttackComboData
{
    [Ref(typeof(ProjectileDatabase))] public int bulletID;
    public FireModeData fireMode = new FireModeNormalData();

    /// <summary>At the muzzle, with every shot.</summary>
    public ExplodeEffectData shootEffectData;
}

/// <summary>A gun: each press plays the next action, and its shot fires a volley.</summary>
public class NormalAttackShoot : NormalAttackCombo, IConfiguredBy<NormalAttackShootData>
{
    private FireMode fireMode;
    private LSVector2 shootDir;

    public new NormalAttackShootData Data => (NormalAttackShootData)base.Data;

    /// <summary>The last press.</summary>
    public ActorActivityContext ShootContext { get; set; }

    public override void OnStart()
    {
        base.OnStart();
        fireMode = Data.fireMode.CreateEntity();

        // First of all listeners: the shot leaves before anybody hears of it.
        ComboHelper.onComboItemShoot += OnComboItemShoot;
    }

    public override void OnDestroy()
    {
        ComboHelper.onComboItemShoot -= OnComboItemShoot;
        base.OnDestroy();
    }

    public override void NormalButtonDown(ActorActivityContext context)
    {
        base.NormalButtonDown(context);
        StartShoot(context);
    }

    /// <summary>Aims the shots to come.</summary>
    public void StartShoot(ActorActivityContext context)
    {
        if (fireMode.AimsAtPoint && Owner.FindPointedAt() is { } foe)
        {
            context.aimPoint = foe.BodyPosition;
        }

        ShootContext = context;
        shootDir = context.ShouldFaceDirection;
        Owner.FaceToDirection(shootDir);
    }

    /// <summary>Fires one volley from where the muzzle is now. Guns never spend ammunition, whatever the call says.</summary>
    public void Shoot(int bulletID, FireMode replaceFireMode, bool costAmmo)
    {
        var context = ShootContext;

        // A throw lands where it was aimed; a shot keeps its direction.
        if (!fireMode.AimsAtPoint)
        {
            context.ChangeContextDir(shootDir);
        }

        Owner.GetShootPoint(context.aimPoint, out var startPoint, out var direction, LSVector2.zero);
        var blast = Data.shootEffectData;
        ExplodeEffectManager.Create(startPoint, Owner.Scene, blast, GameManager.HitboxLayerMask, direction, Owner.AttackGroupMask, TransmitDamageData.Default(Owner, blast.dmg), null);
        var mode = replaceFireMode ?? fireMode;
        var damage = Owner.GetTransmitDamage(true, false);
        mode.Shoot(bulletID, startPoint, context.aimPoint, damage);

        // Not the direction: who shoots along from elsewhere means the same foe.
        Owner.OnShootAttack(mode, bulletID, ShootContext.aimPoint);
    }

    private void OnComboItemShoot(FinalActionData[] combos, int index)
    {
        Owner.ActionPlayer.ClearOtherTrackAction();
        Shoot(Data.bulletID, null, true);
    }
}
