/*
 * Stands the hero still and looks for something to do. OnUpdate reloads, sells and, in chase mode,
 * seeks a target before it calls Think. With nothing else to do, a locked target makes Think call
 * StartMove.
 */
namespace GameLogic;

public class PlayerIdleStateData : PlayerStateData
{
    [ActionRef] public string actionData;
}

public class PlayerIdleState : PlayerRestingState, IConfiguredBy<PlayerIdleStateData>
{
    private static readonly FP lookAroundDelay = 1;
    private static readonly FP sight = 999;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayIdleAction();
        Owner.ShowTriggerItemInfoAtCurrentPosition();
    }

    public override void OnExit()
    {
        Owner.ResetSellData();
        base.OnExit();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        DoReload();
        DoSellingWork(deltaTime);
        // The search waits for more than a second without stick input, so the hero does not run
        // off as soon as the stick is let go.
        if (Chases && Owner.PlayerNoMoveInputTime > lookAroundDelay && Owner.LockAimTarget == null && Owner.Scene.monsters.Count > 0)
        {
            Owner.FindLockAimTarget(sight);
        }

        Think();
    }

    protected override void Think()
    {
        // The order is the priority: || stops at the first success, so a rescue wins over an
        // attack.
        if (TryRescue() || TrySkill() || TryAttackFromRest() || TryMove())
        {
            return;
        }

        if (Chases && Owner.LockAimTarget != null)
        {
            StartMove();
        }
    }
}
