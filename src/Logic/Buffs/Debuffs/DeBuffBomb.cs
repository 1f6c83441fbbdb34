namespace GameLogic;

public class DeBuffBombData : SimpleBuffData
{
    // Each stack burns at every tick: damage, and a share of the owner's hit points
    public int burnValue;
    public FP burnHPRatio = 0.01f;
    public FP burnInterval = 0.5f;

    /// <summary>Seconds from the last stack to the explosion.</summary>
    public FP boomDelay = 3;

    /// <summary>It explodes however it ends, also when it has exploded already.</summary>
    public bool explodeOnRemove;

    /// <summary>The explosion's share of the causer's damage.</summary>
    public FP explodeInheritOwnerDamageRatio = FP.Half;

    public ExplodeEffectData boomData;
}

/// <summary>Makes a bomb of its owner, which burns and does not heal until it explodes.</summary>
public class DeBuffBomb : TickingDebuff<DeBuffBombData>
{
    private TimerTask explodeTask;
    private ExplodeEffectData boomData;

    public override int MaxStackNum => base.MaxStackNum + ExtraEnhance.bombExplodeLevel;

    public override void OnStart()
    {
        base.OnStart();
        StartTicks(ConfigData.burnInterval, ConfigData.burnInterval);
        boomData = ConfigData.boomData.Clone();
        LightFuse();
        Owner.fused.SetValue(hashCodeID, true);
        Owner.disableHpRecover.SetValue(hashCodeID, true);
    }

    public override void OnRemove()
    {
        Owner.fused.SetValue(hashCodeID, false);
        Owner.disableHpRecover.SetValue(hashCodeID, false);
        if (ConfigData.explodeOnRemove)
        {
            Explode();
        }

        explodeTask?.Stop();
        explodeTask = null;
        base.OnRemove();
    }

    public void Explode()
    {
        if (boomData.dmg != null)
        {
            boomData.dmg.value = LSMath.Whole(SetDamageData.value * ConfigData.explodeInheritOwnerDamageRatio);
            boomData.dmg.hpRatio = FP.Zero;
        }

        // After a checkpoint nobody stands behind it any more.
        var side = SetDamageData.sourceOwner?.AttackGroupMask ?? GroupIdentity.Normal;
        ExplodeEffectManager.Create(Owner.BodyPosition, Owner.Scene, boomData, GameManager.HitboxLayerMask, LSVector2.zero, side, SetDamageData, null);
        RemoveSelf();
    }

    protected override void OnStack(int changedNum)
    {
        base.OnStack(changedNum);
        if (changedNum >= 1)
        {
            LightFuse();
        }
    }

    protected override void OnTime() =>
        HurtOwner(ConfigData.burnValue * StackNum, ConfigData.burnHPRatio * StackNum, DamageElementType.Fire, true);

    private void LightFuse()
    {
        explodeTask?.Stop();
        explodeTask = LogicTimer.Get().Start(ConfigData.boomDelay.AsFloat(), _ => Explode());
    }
}
