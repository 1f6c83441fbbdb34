using Brindlex.Table;

namespace GameLogic;

/// <summary>
/// Everything that one battle holds. The rules reach it by static names (<see cref="GameManager.Instance"/>,
/// <see cref="LogicTimer.Now"/> and so on), which answer from the battle of their thread.
/// </summary>
public sealed class Battle
{
    /// <summary>The program's own: that of every thread that was given no other.</summary>
    private static readonly Battle first = new();

    private static bool hasOthers;

    [ThreadStatic] private static Battle current;

    internal readonly GameManager game = new();
    internal readonly LogicMain main = new();
    internal readonly BattleData data = new();
    internal readonly Services.Set services = new();
    internal readonly Timer timer = new();
    internal int playCount = 1;
    internal uint maxRunFrameCount = Config.OrginMaxRunFrameCount;

    // Floors and rooms.
    internal readonly LogicSceneChangeManager sceneChanges = new();
    internal readonly SceneManager scenes = new();
    internal readonly SceneHooks sceneHooks = new();
    internal readonly LogicVoteManager votes = new();
    internal readonly RoomFlowRandom layoutRandom = new();
    internal readonly BHTreeAPI treeAPI = new();
    internal SubtractiveRandom routeRandom;
    internal int routeSeed;
    internal int routeDraws;
    internal RoomFlowBHTree roomFlowTree;
    internal ChapterDataManager chapters;
    internal BattleController battleController;
    internal ScaleBattleController scaleBattleController;
    internal BossTrigger bossTrigger;
    internal int levelBossID;
    internal int riftCountOnFloor;
    internal AssetDrop assetDrop;
    internal RelicGeneration relicGeneration;

    // Units, and what flies between them.
    internal readonly DungeonUnits units = new();
    internal readonly BattleGroupManager battleGroups = new();
    internal readonly MonsterGrowth monsterHitPoints = MonsterGrowth.OfHitPoints();
    internal readonly MonsterGrowth monsterDamage = MonsterGrowth.OfDamage();
    internal readonly Dictionary<ProjectileData, Queue<(Projectile projectile, FP restedAt)>> restingProjectiles = [];
    internal readonly Queue<(AimWarning warning, FP restedAt)> restingWarnings = [];
    internal readonly List<ExplodeEffect> explosions = [];
    internal readonly Stack<ExplodeEffect> spentExplosions = new();
    internal readonly FacingShapes facingShapes = new();
    internal readonly Damage[] hits = new Damage[4096];
    internal int nextHit;
    internal int magazineID = -1;
    internal int lastEffectKey;

    // Players.
    internal readonly UpgradeCardManager upgradeCards = new();
    internal readonly ChipSelectManager chipSelects = new();
    internal readonly ChoiceProcessManager choices = new();
    internal readonly UnlockManager unlocks = new();
    internal readonly TutorialProgress tutorial = new();
    internal readonly Dictionary<Player, Player> rescueInfo = [];
    internal Action<Player> onUseSkill;

    internal readonly SyncStateManager syncStates = new();
    internal readonly DebugOptions debugOptions = new();
    internal readonly Scratch scratch = new();

    private readonly LSRandom.Holder random = new();
    private readonly OVEvent viewLayerEvent = new(true);

    public Battle() => hasOthers = first != null;

    /// <summary>The program has made no second battle so far.</summary>
    public static bool IsOnlyOne => !hasOthers;

    /// <summary>The battle that this thread runs; nothing given, the program's own.</summary>
    public static Battle Current
    {
        get => current ?? first;
        set
        {
            current = value == first ? null : value;
            LSRandom.Use(current?.random);
            OVEvent.UseForView(current?.viewLayerEvent);
        }
    }

    /// <summary>Lists that are filled and read within one call, so that it allocates none.</summary>
    internal sealed class Scratch
    {
        public readonly List<LSRaycastHit2D> swept = [];
        public readonly List<LSCollider2D> onTheWay = [];
        public readonly List<FP> distances = [];
        public readonly List<LSVector2> cells = [];
        public readonly List<LSVector2> chaseCells = [];
    }
}
