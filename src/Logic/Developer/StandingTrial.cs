using System.Linq;
using DungeonCookEx;

namespace GameLogic;

/// <summary>What is wrong with a place.</summary>
public enum StandFault
{
    None = 0,

    /// <summary>No monster hits who stands there.</summary>
    Safe = 1,

    /// <summary>Who stands there strikes at somebody and hits nobody.</summary>
    Deaf = 2,

    /// <summary>Neither hits the other, and the fight does not end.</summary>
    Hangs = 3,
}

/// <summary>How a fight at one place went.</summary>
/// <param name="Who">The name of the monster that was nearest when something went wrong.</param>
/// <param name="Doing">Where in the room it stood then, and what it did.</param>
public readonly record struct Stand(StandFault Fault, string Who, string Doing);

/// <summary>A hero stands still at one place and strikes by himself, while a king or waves come for him.</summary>
public sealed class StandingTrial : Trial
{
    /// <summary>Frames after which a fight is broken off: kings last.</summary>
    private const int longest = 90 * 30;

    /// <summary>Frames without a hit after which none will come.</summary>
    private const int patience = 40 * 30;

    /// <summary>Not even the strongest hero fells a king in that time.</summary>
    private const int lasting = 1000;

    /// <summary>The rooms of the first planet begin with this name, and so on.</summary>
    private static readonly string[] planets = ["Fernhollow", "Emberwaste", "PaleRime", "Heartworks"];

    /// <summary>Whoever is farther off than this, and out of the hero's reach, has no part in the fight.</summary>
    private static readonly FP near = 2;

    private static readonly LSVector2[] ways = [LSVector2.left, LSVector2.right, LSVector2.down, LSVector2.up];

    private readonly LSVector2? place;

    private StandingTrial(string room, GameDifficulty difficulty, LSVector2 place)
        : base(0, 1, ChapterOf(room), difficulty, room)
    {
        Clear();
        this.place = place + Hero.Scene.WorldOffset;
        DebugOptions.Instance.Switches = CheatSwitches.DontDead;

        // Else a blow would guard him from the next ones.
        Hero.endure.SetValue("trial", true);
    }

    /// <summary>Where one can stand in a room, and the battle groups that it may have.</summary>
    public static (IReadOnlyList<LSVector2> Places, IReadOnlyList<int> Waves) Explore(string room, GameDifficulty difficulty)
    {
        var trial = new StandingTrial(room, difficulty, LSVector2.zero);
        try
        {
            var given = GenFlowControl.GetFights(room);
            return ([.. trial.FindPlaces().Distinct()], given.Count > 0 ? given : FindWaves(trial.Hero.Scene, room, difficulty));
        }
        finally
        {
            trial.End();
        }
    }

    /// <param name="weapon">Which he holds.</param>
    public static Stand Against(MonsterData king, string room, GameDifficulty difficulty, LSVector2 place, int weapon, uint seed) => Play(room, difficulty, place, weapon, seed, scene =>
    {
        DungeonUnitManager.CreateMonsterByData(scene.WorldOffset, scene, king).HPRatio = lasting;
    });

    /// <param name="weapon">Which he holds.</param>
    public static Stand Against(int waves, string room, GameDifficulty difficulty, LSVector2 place, int weapon, uint seed) =>
        Play(room, difficulty, place, weapon, seed, scene => scene.SpawnSpecificGroup(waves));

    /// <summary>Fights are as chance will have them.</summary>
    protected override void Draw() { }

    protected override void Look()
    {
        Hero.Attr.SetHp(Hero.Attr.ClampMaxHp, false);
        Hero.Position = place ?? Hero.Position;
    }

    private static int ChapterOf(string room) => Array.FindIndex(planets, planet => room.StartsWith(planet, StringComparison.Ordinal)) + 1;

    /// <summary>On floors that are explored a room has waves of its own or takes any that suit it.</summary>
    private static List<int> FindWaves(Scene scene, string room, GameDifficulty difficulty) => scene.sceneData.spawnBattleZoneData?.spanwDifficultys.Count > 0
        ? [0]
        : BattleGroupDatabase.Instance.GetBattleGroups(new BattleGroupFilter
        {
            chapter = ChapterOf(room),
            episode = RoomFlowCommon.GetSceneFloor(scene),
            gameDifficulty = difficulty,
            roomSize = scene.roomLength,
        }).ConvertAll(static group => group.DataId);

    private static Stand Play(string room, GameDifficulty difficulty, LSVector2 place, int weapon, uint seed, Action<Scene> begin)
    {
        var trial = new StandingTrial(room, difficulty, place);
        try
        {
            LSRandom.instance = LSRandom.New(seed);
            trial.Hero.PutOn((AssetData)AssetDatabase.Instance.Get(weapon).Clone(), false);
            begin(trial.Hero.Scene);
            return trial.Fight();
        }
        finally
        {
            trial.End();
        }
    }

    private Stand Fight()
    {
        var (unhurt, missing, room) = (0, 0, Hero.Scene);
        Hero.onReceiveDamageBeforeCalculate += info => unhurt = info.damage.Source is Monster ? 0 : unhurt;
        Hero.onBeforeAttackToMonster += (_, _) => missing = 0;
        var worst = default(Stand);
        for (var i = 0; i < longest && worst.Fault != StandFault.Hangs; i++)
        {
            Step(1);
            if (room.monsters.Count == 0 && room.MonsterBatchSpawn.IsSpawnDone())
            {
                break;
            }

            var target = Hero.LockAimTarget;
            unhurt += target != null || room.monsters.Exists(IsNear) ? 1 : 0;
            missing += target is { invincible.IsTrue: false } && Hero.CanFire1 ? 1 : 0;
            var fault = unhurt < patience ? (missing < patience ? StandFault.None : StandFault.Deaf) : missing < patience ? StandFault.Safe : StandFault.Hangs;
            if (fault > worst.Fault && (target ?? room.monsters.Find(IsNear)) is { } other)
            {
                worst = new Stand(fault, MonsterDatabase.Instance.Get(other.DataID)?.identifyName ?? "nobody", $"{other.Position - room.WorldOffset} in {other.FSM.CurrentState?.Name}");
            }
        }

        return worst;
    }

    private bool IsNear(Monster monster) => monster is { IsInSpawnState: false, IsAlive: true } && LSVector2.Distance(monster.Position, Hero.Position) < near;

    /// <summary>Close together at walls and whatever stands about, where he is pressed against it; here and there in the open.</summary>
    private IEnumerable<LSVector2> FindPlaces()
    {
        var (room, ground) = (Hero.Scene, GroundMaterialDatabase.Instance.GroundMask);
        var size = room.sceneData.mapData.cellSize;
        foreach (var corner in room.GetAllGrids(ground).Where(corner => !room.doors.Exists(door => IsBeyond(door, corner))))
        {
            var (cell, middle, blocked) = (room.WorldToCoordinate(corner + LSVector2.one * size / 2), corner + LSVector2.one * size / 2, LSVector2.zero);
            foreach (var way in ways)
            {
                blocked += room.IsWalkable(middle + way * size, ground) ? LSVector2.zero : way;
            }

            if ((cell.X + cell.Y) % 3 == 0 && (blocked != LSVector2.zero || cell.X % 4 == 0))
            {
                Hero.Position = middle - blocked * size;
                Hero.Foot.Move(blocked, false);
                yield return Hero.Position - room.WorldOffset;
            }
        }
    }

    private static bool IsBeyond(Door door, LSVector2 place) => door.Data.direction switch
    {
        Direction.Down => place.y > door.Position.y - FP.One,
        Direction.Up => place.y < door.Position.y + FP.One,
        Direction.Left => place.x > door.Position.x - FP.One,
        _ => place.x < door.Position.x + FP.One,
    };
}
