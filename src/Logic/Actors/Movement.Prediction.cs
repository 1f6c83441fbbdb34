/*
 * Keeps three places apart: the owner's real position, a guess that runs ahead of it, and the
 * position shown. UpdateLastVelocity measures the speed from real movement, MoveLogicGuessPosition
 * carries the guess on at that speed, and UpdateViewPosition draws the shown position after it.
 * Each real Move sets the guess back to the owner's position.
 */
namespace GameLogic;

/// <summary>Guesses where the unit will be between logic frames, for a smooth display.</summary>
public partial class Movement
{
    private static readonly FP viewSlack = 0.01f;

    public LSVector2 LastVelocity { get; private set; }

    public LSVector2 LastPosition { get; private set; }

    public LSVector2 LogicGuessPosition { get; set; }

    public LSVector2 ViewPosition { get; set; }

    /// <summary>
    /// Has to run once for each logic frame, after the unit has moved, because it divides the way
    /// since its last call by one frame's interval.
    /// </summary>
    public void UpdateLastVelocity()
    {
        LastVelocity = (Owner.Position - LastPosition) / Config.FrameIntervalSingle;
        LastPosition = Owner.Position;
    }

    public void MoveLogicGuessPosition(FP deltaTime)
    {
        if (LastVelocity.magnitude == FP.Zero)
        {
            return;
        }

        var position = Owner.Position;
        // Move works on the owner, so the owner is put at the guess and set back afterwards. Move
        // itself stores the result in LogicGuessPosition, and it raises onBlocked for a guess too.
        Owner.Position = LogicGuessPosition;
        Move(LastVelocity * deltaTime, false);
        Owner.Position = position;
    }

    public void UpdateViewPosition(bool hasFrameData, FP deltaTime)
    {
        var guess = LogicGuessPosition - ViewPosition;
        var gap = LSVector2.Distance(ViewPosition, Owner.Position);
        if (gap + viewSlack >= Config.ThresholdLimit)
        {
            // Too far off to glide, so the view jumps to the real position, but only with frame
            // data; without it the view stays where it is.
            ViewPosition = hasFrameData ? Owner.Position : ViewPosition;
        }
        else if (gap >= Config.StandThresholdLimit || LastVelocity != LSVector2.zero)
        {
            ViewPosition += new LSVector2(ViewStep(guess.x, LastVelocity.x, deltaTime), ViewStep(guess.y, LastVelocity.y, deltaTime));
        }
    }

    private static FP ViewStep(FP guess, FP velocity, FP deltaTime)
    {
        if (guess == FP.Zero || velocity == FP.Zero)
        {
            return FP.Zero;
        }

        // Behind the guess, the view covers half of what is left: 0.4 gives 0.2. Ahead of it, the
        // view keeps moving forward but slower: with a limit of 1, a guess of -0.25, velocity 2
        // and 0.1 seconds, the step is 0.75 * 2 * 0.1 = 0.15.
        return FP.Sign(guess) == FP.Sign(velocity)
            ? FP.Half * guess
            : (FP.One - FP.Abs(guess) / Config.ThresholdLimit) * velocity * deltaTime;
    }
}
