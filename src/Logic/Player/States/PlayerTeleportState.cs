namespace GameLogic;

public partial class PlayerTeleportStateData : PlayerStateData
{
    [ActionRef] public string outAction;
    [ActionRef] public string inAction;
}

/// <summary>The hero vanishes here and appears there.</summary>
public partial class PlayerTeleportState : PlayerState<PlayerTeleportStateData>
{
    public override ActorLiveState LiveStateType => Owner.LiveState;

    public LSVector2 AimPoint { get; set; }

    public override void OnEnter()
    {
        base.OnEnter();
        Play(ConfigData.outAction, false, Arrive);
    }

    protected override void Think() => FSM.ChangeToIdle();

    private void Arrive()
    {
        Owner.IsTeleportByPortal = true;
        Owner.Position = AimPoint;
        Play(ConfigData.inAction, false, Think);
    }
}
