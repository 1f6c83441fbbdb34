/*
 * Holds the shared settings of what is seen and heard, read from the same resource as the rest of
 * GameConfig. Effects are given as ids in EffectDatabase, while sounds, names and pictures are
 * stored directly. When Init gets no content, the ids stay 0 and the arrays without an initial
 * value stay null, so readers must be ready for both. ImmuneFX is the one method and turns a
 * damage element into one of the immune effects.
 */
namespace GameLogic;

/// <summary>Effects, sounds and pictures that are shared by the whole game.</summary>
public partial class GameConfig
{
    [Ref(typeof(EffectDatabase))] public int spawnAWeaponFX;
    [Ref(typeof(EffectDatabase))] public int spawnSWeaponFX;
    [Ref(typeof(EffectDatabase))] public int defaultHitFX;
    [Ref(typeof(EffectDatabase))] public int spawnCopyMonsterFX;
    [Ref(typeof(EffectDatabase))] public int spawnPlayerFX;
    [Ref(typeof(EffectDatabase))] public int immunePoisonFX;
    [Ref(typeof(EffectDatabase))] public int immuneFreezeFX;
    [Ref(typeof(EffectDatabase))] public int immuneFireFX;
    [Ref(typeof(EffectDatabase))] public int immuneLightningFX;
    /// <summary>
    /// Fallback of ImmuneFX for each element without a case of its own, so a new element shows this
    /// until it gets one.
    /// </summary>
    [Ref(typeof(EffectDatabase))] public int immuneOtherFX;
    [Ref(typeof(EffectDatabase))] public int sellAssetUnitFX;
    [Ref(typeof(EffectDatabase))] public int slowDownFX;
    [Ref(typeof(EffectDatabase))] public int getTokenFX;
    [Ref(typeof(EffectDatabase))] public int addEnergyFX;
    [Ref(typeof(EffectDatabase))] public int defaultMonsterSpawnFX;
    [Ref(typeof(EffectDatabase))] public int lockMonsterFXSmall;
    [Ref(typeof(EffectDatabase))] public int lockMonsterFXMedium;
    [Ref(typeof(EffectDatabase))] public int lockMonsterFXLarge;
    [Ref(typeof(EffectDatabase))] public int batchMonsterSpawnFX;
    public float batchMonsterSpawnFXTimeDelay;
    /// <summary>
    /// A struct, so it is there even without content, but its strings and array are then null.
    /// </summary>
    public LoadingScreenConfig loadingScreenConfig;
    public CommonPreloadData commonPreloadData;
    /// <summary>
    /// Null until the resource sets it, unlike chapterLevelNames, which starts empty.
    /// </summary>
    public string[] levelNames;

    /// <summary>The same for chapters that have names of their own.</summary>
    public Dictionary<int, string[]> chapterLevelNames = [];
    public CommonAudioConfig commonAudio;
    public PlayFmodSoundParam hallBGM;
    public PlayFmodSoundParam mainMenuBGM;
    public PlayFmodSoundParam tutorialBGM;
    public PlayFmodSoundParam cutSceneTitleBGM;
    public PlayFmodSoundParam cutSceneTailBGM;
    public PlayFmodSoundParam[] levelBGM;
    /// <summary>
    /// A class, so null as long as the resource gives none.
    /// </summary>
    public RoomFlowOptionConfigData roomFlowOptionConfigData;

    /// <summary>What shows over whoever takes no harm of that kind.</summary>
    public int ImmuneFX(DamageElementType element) => element switch
    {
        DamageElementType.Fire => immuneFireFX,
        DamageElementType.Frozen => immuneFreezeFX,
        DamageElementType.Lightning => immuneLightningFX,
        DamageElementType.Poison => immunePoisonFX,
        _ => immuneOtherFX,
    };
}
