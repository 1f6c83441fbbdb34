namespace GameLogic;

/// <summary>Global values of the game, from the resource "game_config". What the view shows stands in GameConfig.View, what follows from the tables in GameConfig.Tables.</summary>
public partial class GameConfig
{
    public const string RES_PATH = "game_config";

    public static GameConfig Instance { get; private set; } = new();

    public static void Init(byte[] content)
    {
        Instance = content == null ? new GameConfig() : ContentSerializer.Read<GameConfig>(content, RES_PATH);
        Instance.InitData();
    }

    // Players
    public FP playerRestoreShieldInterval = 1;
    public FP meleeWeaponAimAssistRadius = 2;
    public FP rangeWeaponAimAssistRadius = 6;
    public FP vitalityBattleGrowthInterval = 1;
    public int vitalityBattleGrowthNum = 5;

    /// <summary>So much of what hurts gets through, whatever protects the hero.</summary>
    public FP leastShareOfHarm;

    public int vitalityByKillMonster = 5;
    public int defaultVitalityRetain;
    public FP defaultVitalityRetainRatio;
    public FP invincibleTimeOnEnterNewScene = 1;
    public FP suckCoinDuration = 1.5f;
    public FP afterEnergyShowPanelDelayTime = 1.5f;

    // Weapons and bombs
    public int maxWeaponLevel = 6;
    public FP weaponReloadTime = 2;
    public FP weaponAmmoAutoRecoverDelay = 1.5f;
    public int weaponAmmoAutoRecoverNum = 3;
    public FP weaponAmmoAutoRecoverInterval = 1;
    public FP superReloadStartValue = 0.5f;
    public FP superReloadLength = 0.3d;
    public FP superReloadInterval = 0.2d;
    [Ref(typeof(AssetDatabase))] public int defaultBombMod;

    /// <summary>Protects who comes back to life by the revive window.</summary>
    [Ref(typeof(BuffDatabase))] public int reliveBuff;

    public PhysicsMoveData reboundProjectileMoveData;
    public FP reboundProjectileAngleMin = 5;
    public FP reboundProjectileAngleMax = 10;

    // Monsters
    public FP monsterSpawnDelayMin;
    public FP monsterSpawnDelayMax = 0.5f;
    public FP monsterToughnessRecoverDelay = 5;
    public MonsterAttrRate[] monsterToughnessRate;

    /// <summary>How much more monsters stand and do than the tables say.</summary>
    public DifficultyRate[] difficultyRates = [];

    /// <summary>Seconds from the first hit on a ruler until he cracks, and from there to each further crack.</summary>
    public FP crackAfter = 150;

    public FP crackInterval = 10;
    [Ref(typeof(BuffDatabase))] public int crackBuff;

    /// <summary>How much a king feels of what takes a share of its victim's life.</summary>
    public FP lifeShareOfKings = FP.One;

    public FP poisonResistForBoss = 0.8f;
    public FP poisonResistForElite = 0.5f;
    public FP fireResistForBoss = 0.8f;
    public FP fireResistForElite = 0.5f;
    public FP trapResistForBoss = 0.8f;
    public FP trapResistForElite = 0.5f;
    public FP toughnessRatioMin = 0.05d;
    public FP toughnessRatioMax = 0.2d;
    public FP toughnessRatioSlop = 0.6d;
    public FP tpReduceDelay = 3;
    public FP tpReduceRate = 1;
    public FP tpAddBeAttack = 1;
    public FP tpAddPerDamage = 0.5f;
    public FP tpInSight = 3;
    public FP tpInSightDynamicUnit = 3;
    public FP attackIncreateRate = 0.5f;
    public FP riftEliteWeight;

    // Floors and loot

    /// <summary>A run may have any seed, not only one of the thousand that the clock's milliseconds give.</summary>
    public bool manySeeds;

    public int maxFloor = 3;
    public FP loadingDelayTime = 2.5f;
    public FP sceneMonsterHPDropRangeMin = 1.28f;
    public FP sceneMonsterHPDropRangeMax = 2.56f;
    public OptimizedSortedDictionary<ESpawnerDataType, MonsterHPDropConfig> sceneMonsterHPDrop = new();
    public RelicGenerationConfig relicConfig;
    public AssetDropConfig[] assetDropConfig;
    public OptimizedSortedDictionary<EAssetSpawnType, Collider2DData> AssetColliders;
    public OptimizedSortedDictionary<EAssetSpawnType, Collider2DData> UpgradeColliders;
    public BluePrintLevelData[] bluePrintLevelData;
}
