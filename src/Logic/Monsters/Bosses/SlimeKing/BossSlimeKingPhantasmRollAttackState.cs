using Lockstead.Physics2D;

namespace GameLogic;

public class BossSlimeKingPhantasmRollAttackStateData : MonsterStateData
{
    public FP speed = 7;

    /// <summary>The last wall ends it.</summary>
    public int maxCollisionNum = 5;

    [ActionRef] public string chargePre;
    public AttackActionData charge;

    /// <summary>What it leaves behind.</summary>
    [Ref(typeof(DynamicUnitDatabase))] public int timePause;

    /// <summary>Seconds from the effect to what it leaves.</summary>
    public FP destroyEffectAhead;

    [Ref(typeof(EffectDatabase))] public int destroyEffect;
}

/// <summary>Rolls to and fro until it meets a player or too many walls.</summary>
public class BossSlimeKingPhantasmRollAttackState : MonsterState<BossSlimeKingPhantasmRollAttackStateData>
{
    private LSVector2 chargeDir;
    private Shape dmgShape;
    private int collisionCount;
    private bool isCharging;

    public override void OnEnter()
    {
        base.OnEnter();
        collisionCount = 0;
        isCharging = false;
        Owner.Foot.onBlocked += OnBlocked;
        Owner.onMeleeAttackOtherAfter += OnAttackOther;
        chargeDir = ((SlimeKingPhantasmStateMachine)FSM).rollDir;
        PlayOnce(ConfigData.chargePre, OnChargePreEnd);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (!isCharging)
        {
            return;
        }

        Owner.Charge(chargeDir * ConfigData.speed * deltaTime);
        if (dmgShape != null && !Owner.MarkDestroy)
        {
            Owner.MeleeAttack(dmgShape);
        }
    }

    public override void OnExit()
    {
        Owner.Foot.onBlocked -= OnBlocked;
        Owner.onMeleeAttackOtherAfter -= OnAttackOther;
        base.OnExit();
    }

    /// <summary>However it ends, it leaves something behind.</summary>
    public override void OnDestroy()
    {
        base.OnDestroy();
        GameManager.ShowFX(Owner.BodyPosition, Owner.Scene, ConfigData.destroyEffect, LSVector2.zero, 0);
        LogicTimer.Get().Start(ConfigData.destroyEffectAhead.AsFloat(), _ => TimePause());
    }

    private void OnChargePreEnd(FinalActionData action)
    {
        isCharging = true;
        Owner.PlayAction(ConfigData.charge.ToFinalData(), true, null, null);
        TurnShape();
    }

    private void TurnShape() => dmgShape = Owner.ActionPlayer.CurrentAction.collider?.ToHitShape(chargeDir);

    private void OnBlocked(bool block, LSCollider2D horizonalBlock, LSCollider2D verticalCollider)
    {
        if (!block)
        {
            return;
        }

        if (++collisionCount >= ConfigData.maxCollisionNum)
        {
            DungeonUnitManager.Destroy(Owner);
            return;
        }

        chargeDir = -chargeDir;
        TurnShape();
    }

    private void OnAttackOther(IDestructible target, AttackInfo info)
    {
        if (target is Player)
        {
            DungeonUnitManager.Destroy(Owner);
        }
    }

    private void TimePause() => DynamicUnitDatabase.Instance.Get(ConfigData.timePause)?
        .CreateDynamicUnit(Owner.BodyPosition, Owner.Scene, Owner.AttackGroupMask, Owner.GetTransmitDamage(false, false));
}
