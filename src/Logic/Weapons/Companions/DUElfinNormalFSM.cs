namespace GameLogic;

[DataFor(typeof(DUElfinNormalFSM))]
public class DUElfinNormalFSMData : DUElfinStateMachineData
{
    public DUElfinFollowStateData follow;

    public override void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad) => follow?.GetPreLoadAssetsOriginPath(preLoad);
}

/// <summary>Only follows.</summary>
public class DUElfinNormalFSM : DUElfinStateMachine
{
    public override void Think(bool forceRestart) { }

    public override void ReceiveCommand(MasterCommandType command) { }
}
