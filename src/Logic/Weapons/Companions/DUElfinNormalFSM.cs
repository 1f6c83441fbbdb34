/*
 * Think and ReceiveCommand do nothing, so neither a timer of the follow state nor an order changes
 * the state.
 */
namespace GameLogic;

public class DUElfinNormalFSMData : DUElfinStateMachineData
{
    public DUElfinFollowStateData follow;
}

/// <summary>Only follows.</summary>
public class DUElfinNormalFSM : DUElfinStateMachine<DUElfinNormalFSMData>
{
    public override void Think(bool forceRestart) { }

    public override void ReceiveCommand(MasterCommandType command) { }
}
