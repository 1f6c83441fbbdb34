/*
 * Revives a ghost with hit points taken from its rescuer at intervals. OnUpdate collects time, and
 * each full interval makes one payment until RescueHP is reached and GotoAlive succeeds. Losing
 * the rescuer, or a rescuer below HoldHP, ends in idling.
 */
namespace GameLogic;

public class PlayerGhostRescueStateData : PlayerStateData
{
    [ActionRef] public string actionData;
}

/// <summary>A teammate gives its own hit points for the ghost's return, a few at a time.</summary>
public class PlayerGhostRescueState : PlayerGhostState<PlayerGhostRescueStateData>
{
    private FP accTime;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.ResetCrowdControl(false, true);
        Play(ConfigData.actionData, true);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (Owner.Rescuer is not { } rescuer)
        {
            FSM.ChangeToIdle();
            return;
        }

        accTime += deltaTime;
        if (accTime < rescuer.Attr.playerReviveInterval)
        {
            return;
        }

        accTime = FP.Zero;
        if (rescuer.Attr.Hp >= rescuer.Attr.HoldHP)
        {
            // From zero, a ReviveGet of 10 reaches a RescueHP of 30 with the third payment.
            Owner.Attr.currentResuceHP += Owner.Attr.ReviveGet;
            rescuer.ChangeHPDirect(-rescuer.Attr.ReviveGive, false, false, true);
            if (Owner.Attr.currentResuceHP < Owner.Attr.RescueHP)
            {
                return;
            }

            // A refused return falls through to the cancel below.
            if (Owner.GotoAlive())
            {
                rescuer.RescueSuccess();
                return;
            }
        }

        FSM.ChangeToIdle();
        rescuer.RescueCancel(true);
    }

    protected override void Think() { }
}
