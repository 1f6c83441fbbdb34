using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A camera of its own that trails an object, and can shake by moving the lower left corner of its picture.</summary>
public sealed class CameraFollowXZ : Component
{
    private const float FirstFrameTime = 0.03f;
    private const float Amplitude = 0.005f;

    [Optional] public Transform target;
    public Vector3 offset = new(0, 28, -19.5f);

    /// <summary>The share of the way that it makes good in each step.</summary>
    public float k = 0.1f;
    public bool positionLock;

    public float shakeLevel = 3;
    public float setShakeTime = 0.2f;

    /// <summary>Jolts a second.</summary>
    public float shakeFps = 45;

    private float shakeTime;
    private float frameTime;
    private Rect changeRect = Rect.Unit;
    private Camera selfCamera;

    public bool isShakeCamera { get; private set; }

    public void shake() => isShakeCamera = true;

    public void shake(int seconds)
    {
        isShakeCamera = true;
        shakeTime = seconds;
    }

    protected override void Awake()
    {
        selfCamera = GetComponent<Camera>();
        (shakeTime, frameTime) = (setShakeTime, FirstFrameTime);
    }

    protected override void FixedUpdate()
    {
        if (target == null)
        {
            return;
        }

        if (!positionLock)
        {
            Transform.Position = Vector3.Lerp(Transform.Position, target.Position + offset, k);
        }

        if (isShakeCamera && shakeTime > 0)
        {
            Shake();
        }
    }

    private void Shake()
    {
        shakeTime -= GameTime.Delta;
        if (shakeTime <= 0)
        {
            MoveCorner(0, 0);
            isShakeCamera = false;
            (shakeTime, frameTime) = (setShakeTime, FirstFrameTime);
            return;
        }

        frameTime += GameTime.Delta;
        if (1 / shakeFps < frameTime)
        {
            frameTime = 0;
            MoveCorner(Amplitude * (shakeLevel * GameRandom.Range(0f, 1f) - 1), Amplitude * (shakeLevel * GameRandom.Range(0f, 1f) - 1));
        }
    }

    /// <summary>The right and upper edges stay where they are.</summary>
    private void MoveCorner(float x, float y)
    {
        changeRect = new Rect(x, y, changeRect.X + changeRect.Width - x, changeRect.Y + changeRect.Height - y);
        selfCamera.Viewport = changeRect;
    }
}
