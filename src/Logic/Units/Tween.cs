namespace GameLogic;

public enum LoopType
{
    Restart = 0,

    /// <summary>Every other loop runs the curve backwards.</summary>
    PingPong = 1,

    /// <summary>Every loop goes on from the end of the last one.</summary>
    Incremental = 2,

    /// <summary>Every other loop mirrors the curve.</summary>
    Reverse = 3,
}

public abstract class TweenData
{
    /// <summary>Seconds of one loop.</summary>
    public FP duration = 2;

    /// <summary>0 for ever.</summary>
    public int loop;

    public LoopType loopType;
    public Ease easeType = Ease.Linear;
}

/// <summary>Moves or turns the transform of a device along a fixed path; its owner steps it.</summary>
public abstract class Tween
{
    private FP lastFramePlayingTime;
    private FP startTime;
    private FP currentTime;

    public event Action<int> onNewLoopStart;
    public event Action<int> onLoopEnd;

    public TweenData Data { get; set; }

    public LSTransform2D Transform { get; protected set; }

    /// <summary>A collider that goes round with a turning transform.</summary>
    public LSCollider2D Collider { get; set; }

    public int LoopCount => ((currentTime - startTime) / Data.duration).AsInt();

    public bool InLoopCount => IsInLoopCount(LoopCount);

    /// <summary>Fixes the path from where the transform is now; the time goes on.</summary>
    public abstract void Init(LSTransform2D transform);

    public void Start() => startTime = FP.Zero;

    public void Reset() => startTime = currentTime = lastFramePlayingTime = FP.Zero;

    public bool IsInLoopCount(int loop) => Data.loop <= 0 || loop < Data.loop;

    public void Update(FP deltaTime)
    {
        currentTime += deltaTime;
        var elapsed = currentTime - startTime;
        var previousLoop = ((lastFramePlayingTime - startTime) / Data.duration).AsInt();
        var loop = (elapsed / Data.duration).AsInt();
        if (previousLoop != loop)
        {
            DoUpdate(CalcualteProgress(FP.One, previousLoop), previousLoop);
            onLoopEnd?.Invoke(previousLoop);
            if (IsInLoopCount(loop))
            {
                OnLoopStart(loop);
            }
        }

        if (IsInLoopCount(loop))
        {
            DoUpdate(CalcualteProgress(elapsed % Data.duration / Data.duration, loop), loop);
        }

        lastFramePlayingTime = currentTime;
    }

    /// <summary>How far along its path a loop is at a share of its time.</summary>
    public FP CalcualteProgress(FP timeRatio, FP loop)
    {
        var odd = loop % 2 == FP.One;
        if (odd && Data.loopType == LoopType.PingPong)
        {
            timeRatio = FP.One - timeRatio;
        }

        var eased = EasingFunction.GetEasingFunction(Data.easeType)(FP.Zero, FP.One, timeRatio);
        return odd && Data.loopType == LoopType.Reverse ? FP.One - eased : eased;
    }

    protected abstract void DoUpdate(FP progress, int loop);

    protected virtual void OnLoopStart(int loop) => onNewLoopStart?.Invoke(loop);
}

public class TweenMoveRelativeData : TweenData
{
    /// <summary>From the start of a loop to its end.</summary>
    public LSVector moveRelative;

    public TweenMoveRelativeData Clone() => (TweenMoveRelativeData)MemberwiseClone();
}

public class TweenMoveRelative : Tween, IConfiguredBy<TweenMoveRelativeData>
{
    private LSVector2 startPosition;
    private LSVector2 finalTargetPosition;

    public new TweenMoveRelativeData Data
    {
        get => base.Data as TweenMoveRelativeData;
        set => base.Data = value;
    }

    private LSVector2 Way => new(Data.moveRelative.x, Data.moveRelative.y);

    public override void Init(LSTransform2D transform)
    {
        Transform = transform;
        startPosition = transform.position;
        finalTargetPosition = startPosition + Way;
    }

    protected override void DoUpdate(FP progress, int loop)
    {
        var position = LSVector2.Lerp(startPosition, finalTargetPosition, progress);
        Transform.position = Data.loopType == LoopType.Incremental ? position + Way * loop : position;
    }
}

public class TweenRotateRelativeData : TweenData
{
    /// <summary>Degrees of one loop.</summary>
    public FP rotateRelative;

    public TweenRotateRelativeData Clone() => (TweenRotateRelativeData)MemberwiseClone();
}

public class TweenRotateRelative : Tween, IConfiguredBy<TweenRotateRelativeData>
{
    private FP startDegree;
    private FP finalTargetDegree;

    public new TweenRotateRelativeData Data
    {
        get => base.Data as TweenRotateRelativeData;
        set => base.Data = value;
    }

    public override void Init(LSTransform2D transform)
    {
        Transform = transform;
        startDegree = transform.rotation;
        finalTargetDegree = startDegree + Data.rotateRelative;
    }

    protected override void DoUpdate(FP progress, int loop)
    {
        var angle = LSMath.Lerp(startDegree, finalTargetDegree, progress);
        Transform.rotation = Data.loopType == LoopType.Incremental ? angle + Data.rotateRelative * loop : angle;
        var center = LSQuaternion.AngleAxis(Transform.rotation, LSVector.forward) * Collider.Center.ToLSVector();
        Collider.Body.Position = new LSVector2(center.x, center.y) + Transform.position;
    }
}
