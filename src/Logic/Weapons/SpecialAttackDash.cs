namespace GameLogic;

public class SpecialAttackDashData : SpecialAttackData
{
    [ActionRef] public string dashAction;
    public FP duration = 0.3f;
    public FP distance = 3;
    public Ease easeType = Ease.Linear;
}

/// <summary>A dash along the aim. It slides on to its end even when its state is left before.</summary>
public class SpecialAttackDash : SpecialAttack<SpecialAttackDashData>
{
    private const string reason = "dash";

    private bool dashing;
    private DashPath path;

    public override bool CanMoveAttack => false;

    public override bool CanFlipable => false;

    public override bool CanInputable => false;

    public override bool CanComboOrIdle => false;

    public override bool CanMove => false;

    public override bool Using => dashing;

    public override void OnDestroy()
    {
        dashing = false;
        Owner.inDashState.SetValue(reason, false);
        base.OnDestroy();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (dashing)
        {
            path.Move(Owner);
            dashing = !path.Advance(deltaTime);
        }
    }

    public override void SpecialButtonDown(ActorActivityContext context)
    {
        if (dashing)
        {
            return;
        }

        Owner.OnSpecialAttackWorkBegin(context.ShouldFaceDirection);
        dashing = true;
        path = new DashPath(context.ShouldFaceDirection, Data.distance, Data.duration, Data.easeType);
        var action = Data.dashAction.ToFinalAction();
        action.fromType = DamageFromType.WeaponSpecial;
        Owner.PlayAction(action, false, null, null);
        Owner.inDashState.SetValue(reason, true);
    }

    public override void OnExitSpecialAttackState()
    {
        EndWork();
        Owner.inDashState.SetValue(reason, false);
    }
}

/// <summary>A way along a straight line, eased over its time. Only walls stop it.</summary>
internal struct DashPath(LSVector2 direction, FP distance, FP duration, Ease ease)
{
    private FP lastMoveDistance;
    private FP dashTime;

    /// <summary>The stretch up to the time that has been reached, so the first frame stands still.</summary>
    public void Move(Player owner)
    {
        var share = duration > FP.Zero ? LSMath.Clamp01(dashTime / duration) : FP.One;
        var reached = EasingFunction.GetEasingFunction(ease)(FP.Zero, distance, share);
        owner.Foot.Move(direction * (reached - lastMoveDistance), true);
        lastMoveDistance = reached;
    }

    /// <returns>Its time is up.</returns>
    public bool Advance(FP deltaTime)
    {
        dashTime += deltaTime;
        return dashTime >= duration;
    }
}
