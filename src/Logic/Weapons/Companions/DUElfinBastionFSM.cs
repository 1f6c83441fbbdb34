/*
 * Follows its hero until a summon order comes; the end of the summon calls Think, which goes back
 * to following.
 */
namespace GameLogic;

public class DUElfinBastionFSMData : DUElfinStateMachineData
{
    public DUElfinFollowStateData follow;
    public DUElfinSummonDUStateData summon;
}

/// <summary>Calls something when its hero orders it.</summary>
public class DUElfinBastionFSM : DUElfinStateMachine<DUElfinBastionFSMData>
{
    public override void Think(bool forceRestart) => ChangeStateTo(Data.follow);

    public override void ReceiveCommand(MasterCommandType command)
    {
        // An order that comes while the summon rests is dropped, not kept.
        if (command == MasterCommandType.DUElfinSummon && CanEnterState(Data.summon, true))
        {
            ChangeStateTo(Data.summon, true);
        }
    }
}
