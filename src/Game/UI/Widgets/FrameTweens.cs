/*
 * Turns elapsed frame time into a loop number and an eased progress, and hands both to a subclass
 * that poses the target. On each frame Update adds the delta, closes a loop that has just ended,
 * announces the next and then shows the current progress through DoUpdate. The subclasses read the
 * target's start in Awake and work out every pose from it, so no error adds up from frame to
 * frame.
 */
using System;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.Tweens;

/// <summary>Turns time into progress, loop by loop.</summary>
public abstract class Tween : Component
{
    [Optional] public GameObject target;
    public float duration = 2;
    public bool localSpace = true;

    /// <summary>0 plays for ever.</summary>
    public int loop;
    public LoopType loopType;
    public GameLogic.Ease easeType = GameLogic.Ease.Linear;

    private float lastFramePlayingTime;
    private float startTime;
    private float currentTime;

    public event Action<int> onNewLoopStart;

    public event Action<int> onLoopEnd;

    public GameObject Target => target ?? GameObject;

    public int LoopCount => LoopAt(currentTime);

    public bool InLoopCount => IsInLoopCount(LoopCount);

    /// <summary>
    /// Loops count from 0: with loop at 3, the numbers 0, 1 and 2 play and 3 is past the end.
    /// </summary>
    public bool IsInLoopCount(int loopNum) => loopNum < loop || loop < 1;

    /// <summary>Shows a progress from 0 to 1 of that loop.</summary>
    public abstract void DoUpdate(float progress, int loopNum);

    public virtual void OnLoopStart(int loopCount) => onNewLoopStart?.Invoke(loopCount);

    protected override void Start() => startTime = 0;

    protected override void Update()
    {
        currentTime += GameTime.Delta;
        var previous = LoopAt(lastFramePlayingTime);
        var now = LoopAt(currentTime);
        // A long frame can jump over loops: going from 0 to 2 ends 0 and starts 2, while 1 gets no
        // events.
        if (previous != now && IsInLoopCount(previous))
        {
            // A frame seldom lands exactly on a loop's end, so the end pose is shown here; after
            // the last loop the target rests in it.
            DoUpdate(CalcualteProgress(1, previous), previous);
            onLoopEnd?.Invoke(previous);
            if (IsInLoopCount(now))
            {
                OnLoopStart(now);
            }
        }

        if (IsInLoopCount(now))
        {
            DoUpdate(CalcualteProgress((currentTime - startTime) % duration / duration, now), now);
        }

        lastFramePlayingTime = currentTime;
    }

    /// <summary>
    /// The cast drops the fraction: with a duration of 2, 5 seconds lie in loop 2, at progress 0.5.
    /// The duration must not be zero.
    /// </summary>
    private int LoopAt(float time) => (int)((time - startTime) / duration);

    private float CalcualteProgress(float timeRatio, int loopNum)
    {
        var odd = loopNum % 2 == 1;
        // PingPong flips the time before easing, Reverse the eased value after it. At 0.25 of an
        // odd loop a squaring ease gives 0.75 * 0.75 = 0.5625 for PingPong, but 1 - 0.0625 =
        // 0.9375 for Reverse.
        timeRatio = odd && loopType == LoopType.PingPong ? 1 - timeRatio : timeRatio;
        var value = (float)EasingFunction.GetEasingFunction(easeType)(0, 1, timeRatio);
        return odd && loopType == LoopType.Reverse ? 1 - value : value;
    }
}

/// <summary>Moves by a fixed way.</summary>
public sealed class TweenMoveRelative : Tween
{
    public Vector3 moveRelative;

    private Vector3 startPosition;
    private Vector3 finalTargetPosition;

    protected override void Awake()
    {
        // Read once, in the space that DoUpdate writes to, so localSpace must not change
        // afterwards.
        startPosition = localSpace ? Target.Transform.LocalPosition : Target.Transform.Position;
        finalTargetPosition = startPosition + moveRelative;
    }

    public override void DoUpdate(float progress, int loopNum)
    {
        var p = Vector3.Lerp(startPosition, finalTargetPosition, Math.Clamp(progress, 0, 1));
        // Incremental goes on from where the last loop ended: with a way of 10, loop 2 at half is
        // 5 + 20 = 25 from the start.
        p += loopType == LoopType.Incremental ? loopNum * moveRelative : Vector3.Zero;
        if (localSpace)
        {
            Target.Transform.LocalPosition = p;
        }
        else
        {
            Target.Transform.Position = p;
        }
    }
}

/// <summary>Turns by a fixed angle, the long way round if it is one. Only the turn in the picture's plane is seen.</summary>
public sealed class TweenRotateRelative : Tween
{
    public Vector3 rotateRelative;

    private float startDegree;
    private float finalTargetDegree;

    protected override void Awake()
    {
        startDegree = localSpace ? Target.Transform.LocalRotation : Target.Transform.Rotation;
        finalTargetDegree = startDegree + rotateRelative.Z;
    }

    public override void DoUpdate(float progress, int loopNum)
    {
        // Blends plain numbers, so from 30 a Z of 360 runs up to 390, a full turn.
        var degree = float.Lerp(startDegree, finalTargetDegree, Math.Clamp(progress, 0, 1));
        degree += loopType == LoopType.Incremental ? loopNum * rotateRelative.Z : 0;
        if (localSpace)
        {
            Target.Transform.LocalRotation = degree;
        }
        else
        {
            Target.Transform.Rotation = degree;
        }
    }
}
