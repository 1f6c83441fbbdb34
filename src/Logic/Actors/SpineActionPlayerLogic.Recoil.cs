/*
 * Spreads the current action's recoil over time, or applies it in one go when it has neither delay
 * nor duration. ResetRecoil prepares a round, OnUpdate moves the actor by the share that has come
 * due, and EndRecoil makes the callback of a finished lunge. recoilMoveRatio holds the share
 * already moved, and at 1 nothing is left to do.
 */
namespace GameLogic;

/// <summary>An action moves its actor back by its recoil, or forward when that is negative.</summary>
public partial class SpineActionPlayerLogic
{
    private FP recoilMoveRatio;
    private Action<FinalActionData> onRecoilEnd;

    public bool StopRecoil { get; set; }

    public void OnUpdate(FP deltaTime)
    {
        if (StopRecoil || currentAction.recoil == FP.Zero || recoilMoveRatio >= FP.One || Owner is not Actor actor)
        {
            return;
        }

        var time = Elapsed - currentAction.recoilDelay;
        if (time >= FP.Zero)
        {
            var ratio = currentAction.recoilDuration > FP.Zero ? LSMath.Clamp01(time / currentAction.recoilDuration) : FP.One;
            if (ratio != recoilMoveRatio)
            {
                // Only the share since the last update is moved: with a recoil of 2, going from
                // 0.25 to 0.5 gives a step of 0.5.
                var step = (ratio - recoilMoveRatio) * currentAction.recoil;
                var away = actor is Monster { AimTarget: { } target } ? -(target.Position - actor.Position).normalized : -Facing;
                actor.Foot.Move(away * step, false);
                recoilMoveRatio = ratio;
            }
        }

        if (recoilMoveRatio == FP.One)
        {
            EndRecoil();
        }
    }

    private void ResetRecoil(FinalActionData action, Action<FinalActionData> onEnd)
    {
        recoilMoveRatio = FP.Zero;
        // The reverse of the test in Shoot, which leaves the callback of a lunging non-player to
        // the recoil.
        onRecoilEnd = action.recoil < FP.Zero && Owner is not Player ? onEnd : null;
        if (action.recoil == FP.Zero || Owner is not Actor actor || action.recoilDelay != FP.Zero || action.recoilDuration != FP.Zero)
        {
            return;
        }

        if (!StopRecoil)
        {
            actor.Foot.Move(-Facing * action.recoil, false);
        }

        // All at once: this call stands beside the shot at its usual time.
        recoilMoveRatio = FP.One;
        onRecoilEnd = null;
        onEnd?.Invoke(action);
    }

    private void EndRecoil()
    {
        var end = onRecoilEnd;
        // Cleared before the call, since the callback may start an action that sets it anew.
        onRecoilEnd = null;
        end?.Invoke(currentAction);
    }
}
