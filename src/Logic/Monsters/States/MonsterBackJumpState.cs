/*
 * Carries the monster backward along a line that is fixed on entry. OnEnter plays preAction,
 * OnJumpStart then starts the jump action and sets the speed, OnUpdate moves the owner while
 * isJumping holds, and the strike calls OnJumpEnd. Finish comes with the end of the jump action.
 */
namespace GameLogic;

public class MonsterBackJumpStateData : MonsterStateData
{
    [ActionRef] public string preAction;

    /// <summary>It moves until the strike of this action.</summary>
    [ActionRef] public string jumpAction;

    /// <summary>Diagonally it comes farther.</summary>
    public FP jumpDistance = FP.One;
}

/// <summary>A hop away from the target. Only walls stop it.</summary>
public class MonsterBackJumpState : MonsterState<MonsterBackJumpStateData>
{
    private bool isJumping;
    private LSVector2 direction;
    private FP speed;

    public override void OnEnter()
    {
        base.OnEnter();
        isJumping = false;
        FaceTarget();
        direction = -Owner.FaceDir.ToVector();
        PlayOnce(ConfigData.preAction, OnJumpStart);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (isJumping)
        {
            Owner.FootMove(direction * (deltaTime * speed), true);
        }
    }

    public override void OnExit()
    {
        // An interruption before the strike would otherwise leave the safe state switched on. The
        // handler ignores its argument, so default will do.
        OnJumpEnd(default);
        base.OnExit();
    }

    private Action<FinalActionData> OnJumpStart => field ??= _ =>
    {
        isJumping = true;
        SetSafe(true);
        var jump = ConfigData.jumpAction.ToFinalAction();
        // Spreads the distance over the time before the strike: 1 unit with a fireDelay of 0.5
        // gives a speed of 2.
        speed = ConfigData.jumpDistance / jump.fireDelay;
        Owner.PlayAction(jump, false, OnJumpEnd, Finish);
    };

    private Action<FinalActionData> OnJumpEnd => field ??= _ =>
    {
        isJumping = false;
        SetSafe(false);
    };
}
