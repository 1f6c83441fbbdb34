/*
 * Decides at each Think between shooting and following: the nearest enemy within alertRange
 * becomes AimTarget, and if the shoot state can't be entered the companion follows. An order for a
 * rage swaps both states for a second pair until a timer runs out.
 */
namespace GameLogic;

public class DUElfinSweetBabyFSMData : DUElfinStateMachineData
{
    /// <summary>It shoots at whoever comes so near.</summary>
    public FP alertRange = 3;

    public DUElfinFollowStateData follow;
    public DUElfinShootStateData shoot;

    /// <summary>Seconds of a rage.</summary>
    public FP crazyDuration = 5;

    public DUElfinFollowStateData crazyFollow;
    public DUElfinShootStateData crazyShoot;
}

/// <summary>Shoots at the nearest enemy by itself; an order of its hero sends it into a rage.</summary>
public class DUElfinSweetBabyFSM : DUElfinStateMachine<DUElfinSweetBabyFSMData>
{
    private bool crazyMode;
    private TimerTask task;

    public override void Think(bool forceRestart)
    {
        // Must come before CanEnterState, since the shoot state refuses to start without a target.
        AimTarget = Attacker.FindNearestEnemy(Owner.Scene, Owner.BodyPosition, Owner.AttackGroupMask, Data.alertRange);
        var (shoot, follow) = crazyMode ? (Data.crazyShoot, Data.crazyFollow) : (Data.shoot, Data.follow);
        ChangeStateTo(CanEnterState(shoot, forceRestart) ? shoot : follow, forceRestart);
    }

    public override void ReceiveCommand(MasterCommandType command)
    {
        if (command != MasterCommandType.DUElfinCrazy)
        {
            return;
        }

        // Only the flag changes here; the states of the rage come with the next Think.
        crazyMode = true;
        // A new order starts the time afresh: with 5 seconds, one given at second 3 makes the rage
        // last until 8.
        task?.Stop();
        task = LogicTimer.Get().Start(Data.crazyDuration.AsFloat(), _ =>
        {
            (GetStateByData(Data.crazyShoot) as DUElfinShootState)?.ResetShootCount();
            crazyMode = false;
        });
    }

    public override void OnDestroy()
    {
        task?.Stop();
        task = null;
        base.OnDestroy();
    }
}
