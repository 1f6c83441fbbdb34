namespace GameLogic;

public class PlayerRescueStateData : PlayerStateData
{
    public FP rescueDistance = 1.5f;
    [ActionRef] public string actionData;
}

/// <summary>The hero stands by a ghost for as long as the button is held.</summary>
public class PlayerRescueState : PlayerState<PlayerRescueStateData>
{
    public override void OnEnter()
    {
        base.OnEnter();
        Play(ConfigData.actionData, true);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        Think();
    }

    public override void OnExit()
    {
        Owner.RescueCancel(false);
        base.OnExit();
    }

    protected override void Think()
    {
        if (Owner.inputData.rescueUp || Player.rescueInfo.GetValueOrDefault(Owner) is not { NeedRescue: true } ghost)
        {
            FSM.ChangeToIdle();
            return;
        }

        // A blow or fall of the ghost that ended just as the rescue began has sent it on its way again.
        ghost.FSM.ChangeStateTo(ghost.FSM.Data.ghostRescue);
    }
}
