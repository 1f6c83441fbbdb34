using GameLogic;
using Gravenmoor.Engine;
using Raylib_cs;

namespace Brindlex;

/// <summary>
/// Calls a fight once after a while, and whenever F4 is pressed; F6 holds everything. While it is placed, fights that are called
/// have its strength, and floors that are explored are laid out from its seed, without another try.
/// </summary>
public sealed class RoomFlowTest : Component
{
    private const float Never = 100_000_000;

    /// <summary>Layouts of each floor; from 2 on a file among the player's in "BuildSeeds" tells what they come to.</summary>
    public int testTimes = 1;

    /// <summary>0 for the run's own.</summary>
    public int testRandomSeed;

    public BattleLevel battleLevel = BattleLevel.Easy;

    /// <summary>0 for any that suits the room.</summary>
    public int battleGroupID;

    /// <summary>Seconds to the first fight.</summary>
    public float delayTime = 60;

    public static RoomFlowTest Instance { get; private set; }

    private static GameLogic.GameManager Battle => GameLogic.GameManager.Instance;

    /// <summary>In the room of the local player, for everyone in the battle.</summary>
    public static void SpawnSpecificGroup(int id)
    {
        if (Battle.GetLocalPlayer() == null)
        {
            return;
        }

        if (Instance.IsAlive())
        {
            DebugOptions.SendCheatCommand($"battle level {(int)Instance.battleLevel}");
        }

        DebugOptions.SendCheatCommand($"spawn group {id}");
    }

    protected override void Awake() => Instance = this;

    protected override void Start() => LayOut(testTimes, testRandomSeed);

    protected override void Update()
    {
        delayTime -= GameTime.Delta;
        if (delayTime <= 0)
        {
            SpawnSpecificGroup(battleGroupID);
            delayTime = Never;
        }

        if (Input.GetKeyDown(KeyboardKey.F4))
        {
            SpawnSpecificGroup(battleGroupID);
        }

        if (Input.GetKeyDown(KeyboardKey.F6))
        {
            GameTime.Speed = 0;
        }
    }

    protected override void OnDestroy() => LayOut(0, 0);

    private static void LayOut(int times, int seed) => Services.Developer = DeveloperSwitches.Of(Services.Developer) with { LayoutTimes = times, LayoutSeed = seed };
}
