/*
 * Plays a ghost's melee action: Strike, passed to Play on entry, deals the hit, and Think, passed
 * beside it, leaves for moving or idling.
 */
namespace GameLogic;

public class PlayerGhostMeleeAttackStateData : PlayerStateData
{
    public AttackActionData attack;
}

/// <summary>A ghost's scratch.</summary>
public class PlayerGhostMeleeAttackState : PlayerGhostState<PlayerGhostMeleeAttackStateData>
{
    public override void OnEnter()
    {
        base.OnEnter();
        Play(ConfigData.attack.ToFinalData(), false, Strike, Think);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        MoveWhileAttacking(deltaTime);
        TryGhostAttack();
    }

    public override void OnExit()
    {
        // MoveWhileAttacking may have left a direction set, and without this the drift would
        // outlast the attack.
        Owner.MoveDirection = LSVector2.zero;
        base.OnExit();
    }

    protected override void Think() => FloatOn();
}
