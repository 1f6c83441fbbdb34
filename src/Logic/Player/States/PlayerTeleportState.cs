using CustomEvents;

namespace GameLogic;

public class PlayerTeleportStateData : PlayerStateData
{
    [ActionRef] public string outAction;
    [ActionRef] public string inAction;
}

/// <summary>The hero vanishes here and appears there, and nothing can hurt him meanwhile.</summary>
public class PlayerTeleportState : PlayerState<PlayerTeleportStateData>
{
    private const string reason = "teleport";

    public override ActorLiveState LiveStateType => Owner.LiveState;

    /// <summary>The room in which he was when he was sent away.</summary>
    public Scene From { get; set; }

    public LSVector2 AimPoint { get; set; }

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.RescueCancel(false);

        // Ice that melts on the way would call him back.
        Owner.ResetCrowdControl(false, true);
        Play(ConfigData.outAction, false, Arrive);
        Owner.invincible.SetValue(reason, true);
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue(reason, false);
        base.OnExit();
    }

    protected override void Think() => FSM.ChangeToIdle();

    private void Arrive()
    {
        // Whoever was led on through a door meanwhile stays there: it may have shut behind him.
        if (Owner.Scene == From)
        {
            // Only the door of another room asks how he came.
            Owner.IsTeleportByPortal = !From.ContainPoint(AimPoint);
            Owner.Position = AimPoint;
        }

        if (!Owner.IsTeleportByPortal && GameManager.Instance.IsLocalMultiPlay)
        {
            // Those who come from another room do so as they enter.
            LocalMultiPlayManager.StepApart(Owner);
        }

        Owner.InvokeEvent(default(ActorUpdateTransform));
        Play(ConfigData.inAction, false, Think);
    }
}
