using System.Globalization;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The touch controls of the battle screen: what the finger on the movement area does, and where the controls lie.</summary>
public sealed partial class BrindlexTouchManager : Component
{
    public TouchJoystick joystick;
    public CustomMoveController moveController;

    /// <summary>For developers: what the fields say holds while they are seen.</summary>
    public GameObject tuning;
    public InputField tapDuration;
    public InputField swipeDistance;
    public InputField swipeDuration;
    public InputField minMoveDistance;
    public InputField moveDelay;

    private static BrindlexTouchManager instance;

    /// <summary>None while there is no battle screen.</summary>
    public static BrindlexTouchManager Instance
    {
        get => instance.IsAlive() ? instance : null;
        private set => instance = value;
    }

    /// <summary>From the middle of the stick towards the finger; taken away by whoever reads it, as are taps and swipes.</summary>
    public static Vector2 MoveDirection { get; set; }

    /// <summary>The finger pulls only a little.</summary>
    public static bool ForceMove { get; set; }

    public static bool Tap { get; set; }

    public static Vector2 Swiped { get; set; }

    public static bool Pressing { get; set; }

    public static bool EnableSwipe { get; set; }

    public static bool EnableTap { get; set; }

    public void Show() => GameObject.SetActive(true);

    public void Hide() => GameObject.SetActive(false);

    public void LoadTouchConfig(TouchJoystickMode mode)
    {
        joystick.MovesToTouch = mode != TouchJoystickMode.Fixed;
        joystick.FollowsTouch = mode == TouchJoystickMode.FollowTouch;
    }

    protected override void Awake()
    {
        Instance = this;
        App.Resized += FitWindow;
    }

    protected override void OnDestroy() => App.Resized -= FitWindow;

    protected override void Start() => Init();

    protected override void Update()
    {
        if (!tuning.ActiveSelf)
        {
            return;
        }

        Read(tapDuration, ref CustomMoveController.tapDuration);
        Read(swipeDistance, ref CustomMoveController.swipeDistance);
        Read(swipeDuration, ref CustomMoveController.swipeDuration);
        Read(minMoveDistance, ref CustomMoveController.minMoveDistance);
        Read(moveDelay, ref CustomMoveController.moveDelay);
    }

    private void ShowTuning()
    {
        Write(tapDuration, CustomMoveController.tapDuration);
        Write(swipeDistance, CustomMoveController.swipeDistance);
        Write(swipeDuration, CustomMoveController.swipeDuration);
        Write(minMoveDistance, CustomMoveController.minMoveDistance);
        Write(moveDelay, CustomMoveController.moveDelay);
    }

    private static void Read(InputField field, ref float value)
    {
        if (float.TryParse(field.Text, NumberStyles.Float, CultureInfo.InvariantCulture, out var typed))
        {
            value = typed;
        }
    }

    private static void Write(InputField field, float value) => field.Text = value.ToString(CultureInfo.InvariantCulture);
}
