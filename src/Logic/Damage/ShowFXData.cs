namespace GameLogic;

/// <summary>An effect with its shake and vibration; delay in seconds.</summary>
public struct ShowFXData
{
    public float delay;
    [Ref(typeof(EffectDatabase))] public int effect;
    public CameraEffectType cameraEffect;
    public JoystickEffectType joystickEffect;
    public HandheldVibrateType handheldVibrate;
}
