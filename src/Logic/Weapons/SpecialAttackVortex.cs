namespace GameLogic;

public class SpecialAttackVortexData : SpecialAttackChargeData
{
    /// <summary>A shield before the hero sends enemy projectiles back.</summary>
    public bool reboundProjectile;

    /// <summary>The blows themselves strike no shots down: what lies under them is sent back as well.</summary>
    public bool sparesProjectiles;

    /// <summary>Projectiles of players are sent back as well.</summary>
    public bool reboundPlayerProjectile;

    /// <summary>What is thrown back flies on as its kind does.</summary>
    public bool addProjectileLifeTime;

    public AttackActionData vortexAction;

    /// <summary>Seconds until everybody may be hit again.</summary>
    public FP attackInterval = 0.5f;

    public FP vortexSpeed = 4;

    /// <summary>Seconds.</summary>
    public FP vortexDuration = 1;
}

/// <summary>The hero slides on, spinning, and hits all around; after a charge, if it has one.</summary>
public class SpecialAttackVortex : SpecialAttackCharge<SpecialAttackVortexData>
{
    private bool vortexEnd = true;
    private LSVector2 pressed;
    private LSVector2 vortexDir;
    private FP vortexStartTime;
    private FP attackerClearTime;
    private Lockstead.Physics2D.Shape hitShape;
    private WeaponReboundHelper rebound;

    public override bool CanMoveAttack => false;

    public override bool CanFlipable => false;

    public override bool CanInputable => false;

    public override bool CanComboOrIdle => InWork ? vortexEnd : !InCharge;

    public override bool CanMove => CanComboOrIdle;

    public override void OnStart()
    {
        base.OnStart();
        rebound ??= new WeaponReboundHelper(Owner, Data.reboundPlayerProjectile, Data.addProjectileLifeTime);
        if (Data.reboundProjectile)
        {
            rebound.AddShield(HitColliderDatabase.Instance.Get(Data.vortexAction.collider));
        }
    }

    public override void OnDestroy()
    {
        rebound.Destroy();
        base.OnDestroy();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (vortexEnd)
        {
            return;
        }

        Owner.Foot.Move(vortexDir * (Data.vortexSpeed * deltaTime), true);
        rebound.Follow();
        if (hitShape != null)
        {
            Owner.SparesProjectiles = Data.sparesProjectiles;
            Owner.MeleeAttack(hitShape);
            Owner.SparesProjectiles = false;
        }

        if (LogicTimer.Now - attackerClearTime >= Data.attackInterval)
        {
            Owner.MeleeAttacker.ClearAttackTargetTimeList();
            attackerClearTime = LogicTimer.Now;
        }

        if (LogicTimer.Now - vortexStartTime >= Data.vortexDuration)
        {
            Stop();
            OnChargeAttackEnd(default);
        }
    }

    public override void ResetState()
    {
        base.ResetState();
        Stop();
    }

    public override void SpecialButtonDown(ActorActivityContext context)
    {
        pressed = context.ShouldFaceDirection;
        base.SpecialButtonDown(context);
    }

    /// <summary>It goes where the last press pointed, also a press during the charge.</summary>
    protected override void DoWork(ActorActivityContext context)
    {
        vortexDir = pressed;
        Owner.OnSpecialAttackWorkBegin(vortexDir);
        vortexEnd = false;
        vortexStartTime = attackerClearTime = LogicTimer.Now;
        var spin = Data.vortexAction.ToFinalData();
        Owner.PlayAction(spin, true, null, null);
        hitShape = spin.collider?.ToHitShape(vortexDir);
        rebound.Raise(0);
    }

    private void Stop()
    {
        vortexEnd = true;
        rebound.Lower();
    }
}
