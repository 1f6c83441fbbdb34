using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Lets the camera on its object follow a target, a share of the way in each step. A shake moves the lower left corner of its picture.</summary>
public sealed class CameraFollowXZ : Component
{
    private const float FirstFrameTime = 0.03f;
    private const float FirstShakeDelta = 0.005f;

    public GameObject target;
    public Vector3 offset = new(0, 28, -19.5f);

    /// <summary>The share of what is left of the way.</summary>
    public float k = 0.1f;

    public bool positionLock;
    public float shakeLevel = 3;

    /// <summary>Seconds of a shake.</summary>
    public float setShakeTime = 0.2f;

    /// <summary>How often a second it moves the picture.</summary>
    public float shakeFps = 45;

    private float fps;
    private float shakeTime;
    private float frameTime;
    private float shakeDelta;
    private Camera selfCamera;

    public bool isShakeCamera { get; private set; }

    public void shake() => isShakeCamera = true;

    public void shake(int seconds)
    {
        isShakeCamera = true;
        shakeTime = seconds;
    }

    protected internal override void Awake() => selfCamera = GetComponent<Camera>();

    protected internal override void Start() => Rest();

    protected internal override void FixedUpdate()
    {
        if (!target.IsAlive())
        {
            return;
        }

        if (!positionLock)
        {
            Transform.Position = k * (target.Transform.Position + offset) + (1 - k) * Transform.Position;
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
            Rest();
            return;
        }

        frameTime += GameTime.Delta;
        if (1 / fps < frameTime)
        {
            frameTime = 0;
            MoveCorner(shakeDelta * (shakeLevel * GameRandom.Value - 1), shakeDelta * (shakeLevel * GameRandom.Value - 1));
        }
    }

    private void Rest() => (fps, shakeTime, frameTime, shakeDelta) = (shakeFps, setShakeTime, FirstFrameTime, FirstShakeDelta);

    /// <summary>The right and upper edge stay.</summary>
    private void MoveCorner(float left, float bottom) => selfCamera.Viewport = Rect.FromCorners(new Vector2(left, bottom), Vector2.One);
}
