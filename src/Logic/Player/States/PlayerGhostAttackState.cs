namespace GameLogic;

public class PlayerGhostAttackStateData : PlayerStateData
{
    public AttackActionData attack;
    [Ref(typeof(DynamicUnitDatabase))] public int dynamicUnit;
    public FP cooldown = 10;
}

/// <summary>The one real blow that a ghost can strike, after a long rest. It leaves players whole and no buff behind.</summary>
public class PlayerGhostAttackState : PlayerGhostState<PlayerGhostAttackStateData>
{
    /// <summary>When the last one ended; kept from death to death.</summary>
    private FP lastAttackTime;

    public override bool CanEnter(bool forceRestart) => base.CanEnter(forceRestart) && LogicTimer.Now - lastAttackTime >= ConfigData.cooldown;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.onMeleeAttackOtherBefore += OnMeleeAttackOtherBefore;
        Play(ConfigData.attack.ToFinalData(), false, OnShoot, Think);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        MoveWhileAttacking(deltaTime);
    }

    public override void OnExit()
    {
        Owner.MoveDirection = LSVector2.zero;
        lastAttackTime = LogicTimer.Now;
        Owner.onMeleeAttackOtherBefore -= OnMeleeAttackOtherBefore;
        base.OnExit();
    }

    protected override void Think() => FloatOn();

    private void OnShoot(FinalActionData action)
    {
        Strike(action);
        Owner.SpawnDynamicUnit(ConfigData.dynamicUnit);
    }

    private static void OnMeleeAttackOtherBefore(IDestructible target, AttackInfo info)
    {
        if (target is Player)
        {
            info.damage.DamageRatio = FP.Zero;
        }

        info.damage.attachBuffs = [];
    }
}
