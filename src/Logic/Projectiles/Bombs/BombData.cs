namespace GameLogic;

/// <summary>How a dropped bomb slides before it lies still.</summary>
public struct BombMoveData
{
    public FP distance;
    public FP duration;
    public Ease easeType;

    /// <summary>Given by the thrower; none lets the bomb lie where it fell.</summary>
    public LSVector2 Direction { get; set; }
}

/// <summary>A blast's look, which grows with its range.</summary>
public struct ShowBombFXData
{
    public float delay;

    /// <summary>By range level.</summary>
    [Ref(typeof(EffectDatabase))] public int[] effect;

    public CameraEffectType cameraEffect;
    public JoystickEffectType joystickEffect;
    public HandheldVibrateType handheldVibrate;

    public readonly ShowFXData ToFXData(int level) => new()
    {
        delay = delay,
        effect = effect.AtLevel(level),
        cameraEffect = cameraEffect,
        joystickEffect = joystickEffect,
        handheldVibrate = handheldVibrate,
    };
}

/// <summary>One kind of bomb.</summary>
public abstract class BombData : DungeonUnitData, IDatabaseItem
{
    public string name;
    [DisplayTemplate] public string[] displayPath;

    /// <summary>Seconds that the fuse burns; 0 explodes where it lands.</summary>
    public FP delay = 2;

    /// <summary>Shown while the fuse burns, by range level.</summary>
    [Ref(typeof(EffectDatabase))] public int[] delayFX;

    public FireModeData fireMode;

    /// <summary>Scattered by the explosion.</summary>
    [Ref(typeof(ProjectileDatabase))] public int dropProjectile;

    /// <summary>What makes the blast harder or weaker does the same to what it scatters.</summary>
    public bool strengthensShots;

    /// <summary>Bombs that one throw costs.</summary>
    public int costBomb = 1;

    public BombMoveData moveData;

    public virtual int DataId { get; set; }

    public Bomb CreateBomb(LSVector2 pos, Scene scene, Player owner, int attackGroupMask, TransmitDamageData setDamage, BombMoveData move)
    {
        var bomb = CreateEntity<Bomb>(pos, scene);
        bomb.Init(owner, attackGroupMask, setDamage, move);
        return bomb;
    }
}

internal static class LevelLists
{
    /// <summary>The entry of a level; what lies beyond the list takes its nearest one, and no list gives nothing.</summary>
    public static T AtLevel<T>(this T[] list, int level) => list is { Length: > 0 } ? list[Math.Clamp(level, 0, list.Length - 1)] : default;
}
