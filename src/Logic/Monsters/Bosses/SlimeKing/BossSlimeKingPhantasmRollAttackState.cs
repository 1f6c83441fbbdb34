/*
 * Drives a rolling piece that is destroyed by its last wall or by hitting a player, and leaves a
 * unit behind. OnEnter takes the direction from the state machine and plays chargePre,
 * OnChargePreEnd begins the roll, and OnUpdate steps it. OnWall and OnAttackOther both end it by
 * destroying the owner, and OnDestroy then shows the effect and starts the timer for TimePause.
 */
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
    private readonly Rolling roll;
    private int collisionCount;

    public BossSlimeKingPhantasmRollAttackState() => roll = new Rolling(this, OnWall);

    public override void OnEnter()
    {
        base.OnEnter();
        collisionCount = 0;
        roll.Prepare();
        // Paired with the removal in OnExit; without that, entering again would add the handler
        // twice.
        Owner.onMeleeAttackOtherAfter += OnAttackOther;
        // Whoever summons the piece must have set rollDir before this state is entered. The cast
        // also ties the state to monsters run by SlimeKingPhantasmStateMachine.
        roll.Direction = ((SlimeKingPhantasmStateMachine)FSM).rollDir;
        PlayOnce(ConfigData.chargePre, OnChargePreEnd);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        roll.Step(ConfigData.speed, deltaTime);
    }

    public override void OnExit()
    {
        roll.Leave();
        Owner.onMeleeAttackOtherAfter -= OnAttackOther;
        base.OnExit();
    }

    /// <summary>However it ends, it leaves something behind.</summary>
    public override void OnDestroy()
    {
        base.OnDestroy();
        GameManager.ShowFX(Owner.BodyPosition, Owner.Scene, ConfigData.destroyEffect, LSVector2.zero, 0);
        // This timer is not kept, so OnExit cannot stop it, and TimePause still reads the position
        // and damage of the owner after its destruction.
        LogicTimer.Get().Start(ConfigData.destroyEffectAhead.AsFloat(), _ => TimePause());
    }

    private void OnChargePreEnd(FinalActionData action) => roll.Begin(ConfigData.charge.ToFinalData());

    private void OnWall(LSCollider2D horizonalBlock, LSCollider2D verticalCollider)
    {
        // With a limit of 5, four walls send it back and the fifth destroys it.
        if (++collisionCount >= ConfigData.maxCollisionNum)
        {
            DungeonUnitManager.Destroy(Owner);
            return;
        }

        roll.Return();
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
