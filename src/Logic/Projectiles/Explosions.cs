namespace GameLogic;

/// <summary>An explosion that grows from one radius to another and hits each target once.</summary>
public partial struct ExplodeEffectData
{
    public FP minRange;
    public FP maxRange;

    /// <summary>Width of the ring that hurts; 0 means the whole disc.</summary>
    public FP dmgWidth;

    /// <summary>Seconds over which it grows; 0 is a single blow at its full size.</summary>
    public FP duration;

    public DamageData dmg;
    public ShowFXData fx;
}

public partial class ExplodeEffect
{
    public bool ShouldBeDestroy;

    public ExplodeEffectData Data { get; set; }

    public TransmitDamageData SetDamage { get; set; }

    /// <summary>Replaces the configured damage of every hit when set.</summary>
    public DamageData ForceDamageData { get; set; }
}

/// <summary>The live explosions of the battle.</summary>
public static partial class ExplodeEffectManager
{
    private static readonly List<ExplodeEffect> explodes = [];

    public static ExplodeEffect Create(LSVector2 pos, Scene scene, ExplodeEffectData data, int layerMask, LSVector2 direction, int attackMask, TransmitDamageData setDmg, DungeonUnit parent)
    {
        GameManager.ShowFX(pos, scene, data.fx, direction);
        var effect = new ExplodeEffect { Data = data, SetDamage = setDmg };
        explodes.Add(effect);
        return effect;
    }

    public static void Update(FP deltaTime) => explodes.RemoveAll(effect => effect.ShouldBeDestroy);

    public static void RemoveExplodeEffectByScene(Scene scene) { }

    public static void Clear() => explodes.Clear();
}
