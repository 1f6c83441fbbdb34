namespace GameLogic;

public class DUElfinBastionFSMData : DUElfinStateMachineData
{
    public DUElfinFollowStateData follow;
    public DUElfinSummonDUStateData summon;

    public override void GetPreLoadAssetsOriginPath(PreLoadAssetData preLoad)
    {
        follow?.GetPreLoadAssetsOriginPath(preLoad);
        summon?.GetPreLoadAssetsOriginPath(preLoad);
    }
}

/// <summary>Calls something when its hero orders it.</summary>
public class DUElfinBastionFSM : DUElfinStateMachine<DUElfinBastionFSMData>
{
    public override void Think(bool forceRestart) => ChangeStateTo(Data.follow);

    public override void ReceiveCommand(MasterCommandType command)
    {
        if (command == MasterCommandType.DUElfinSummon && CanEnterState(Data.summon, true))
        {
            ChangeStateTo(Data.summon, true);
        }
    }
}
