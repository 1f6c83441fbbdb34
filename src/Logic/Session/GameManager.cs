using pto;

namespace GameLogic;

public enum GameDifficulty
{
    [DescriptionEx("none")] DifficultyNone = 0,
    [DescriptionEx("easy")] DifficultyEasy = 1,
    [DescriptionEx("normal")] DifficultyNormal = 2,
    [DescriptionEx("hard")] DifficultyHard = 3,
}

/// <summary>Owns a running battle: its players, its room flow and the step of every logic frame.</summary>
/// <remarks>Told in parts: frame loop in GameManager.Frames, start of a floor in GameManager.Start, its end in GameManager.End.</remarks>
public partial class GameManager
{
    public const int MAX_HERO_COUNT = 5;
    public const int MAX_PLAYER_COUNT = 4;

    public enum GameMode
    {
        TitleMenu = 0,
        Preparation = 1,
        MainMenu = 2,
        Hall = 3,
        SinglePlayer = 4,
        MultiPlayer = 5,
        Tutorial = 6,
    }

    public static GameManager Instance => Battle.Current.game;

    public static int HitboxLayer { get; } = PhysicsLayers.NameToLayer("HitBox");
    public static int TriggerLayer { get; } = PhysicsLayers.NameToLayer("Trigger");
    public static int SceneVolumeLayer { get; } = PhysicsLayers.NameToLayer("SceneVolume");
    public static int MoveBoxLayer { get; } = PhysicsLayers.NameToLayer("MoveBox");
    public static int PlatformBoxLayer { get; } = PhysicsLayers.NameToLayer("PlatformBox");
    public static int HitboxLayerMask { get; } = PhysicsLayers.CollisionMask(HitboxLayer);

    public GameMode gameMode;

    /// <summary>What each slot's player brought into the battle.</summary>
    public HeroInfokData[] allPlayerUnlockData = new HeroInfokData[MAX_PLAYER_COUNT];

    public OptimizedSortedDictionary<int, int>[] commonUpgradeLevels = Levels();
    public OptimizedSortedDictionary<int, int>[] initialSupplies = Levels();
    public AimAssistType[] aimAssistTypes = [AimAssistType.Light, AimAssistType.Light, AimAssistType.Light, AimAssistType.Light];
    public AutoAttackType[] autoAttackType =
        [AutoAttackType.StopMoveAutoAttack, AutoAttackType.StopMoveAutoAttack, AutoAttackType.StopMoveAutoAttack, AutoAttackType.StopMoveAutoAttack];

    /// <summary>Hits of the chance for extra vitality.</summary>
    public readonly ProbabilityMap additionVitalityMap = new();

    public AssetLevelData[] assetLevelData = [new(), new(), new(), new()];
    public UpgradeCardLevelData[] upgradeCardLevelData = [new(), new(), new(), new()];
    public AssetUnlockData assetUnlockData = new();
    public List<Player> allPlayers = [];
    public PrePlayerData[] allPrePlayerData = [new()];
    public List<Scene> allExploredScenes = [];
    public List<Scene> allDiscoveriedScenes = [];

    public GameDifficulty CurrGameDifficulty { get; set; }
    public RoomFlowCommon RoomFlow { get; set; }
    public bool IsInGameOver { get; set; }
    public bool IsStartBattle { get; set; }
    public bool IsGoingNextFloor { get; set; }
    public FP MonsterToughnessRate { get; set; } = FP.One;
    public int PlayerAverageOriginHP { get; set; } = 100;
    public uint gameSeed;

    /// <summary>How far from their middle players at one device may go.</summary>
    internal LSVector2 sharedHalfView;

    /// <summary>How many of them play; 0 until the device has told.</summary>
    internal int playersAtDevice;

    /// <summary>The handlers of the running battle's commands.</summary>
    public ProtocolInvoker CommandInvoker { get; set; }

    private static OptimizedSortedDictionary<int, int>[] Levels() => [new(), new(), new(), new()];
}
