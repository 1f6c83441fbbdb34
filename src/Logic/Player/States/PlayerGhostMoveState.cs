/*
 * Floats a ghost under the stick and polls for its attacks. OnUpdate moves it or adds up the time
 * without input, then calls Think, which tries the attacks first and idling last.
 */
namespace GameLogic;

public class PlayerGhostMoveStateData : PlayerStateData
{
    public FP toIdleDelay;
    [ActionRef] public string actionData;
}

public class PlayerGhostMoveState : PlayerGhostState<PlayerGhostMoveStateData>
{
    private FP notInputTime;

    public override void OnEnter()
    {
        base.OnEnter();
        notInputTime = FP.Zero;
        Play(ConfigData.actionData, true);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (Owner.inputData.moveDegree >= FP.Zero)
        {
            var direction = Player.MoveDegreeToDir(Owner.inputData.moveDegree);
            Owner.MoveScale = Owner.inputData.moveScale;
            Owner.FaceToDirection(direction);
            Owner.Foot.Move(direction * (deltaTime * Owner.Attr.GetFinalSpeed(false) * Owner.MoveScale), true);
            notInputTime = FP.Zero;
        }
        else
        {
            notInputTime += deltaTime;
        }

        Think();
    }

    protected override void Think()
    {
        // The test against zero holds the state while the stick is in use, even if toIdleDelay is
        // zero.
        if (!TryGhostAttack() && !TryGhostMeleeAttack() && notInputTime > FP.Zero && notInputTime >= ConfigData.toIdleDelay)
        {
            FSM.ChangeToIdle();
        }
    }
}
