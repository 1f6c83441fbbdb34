using System.Linq;
using Brindlex.Table;
using CustomEvents;

namespace GameLogic;

/// <summary>A monster or a trap strikes a hero who stands, walks about and loses nothing by it.</summary>
public sealed class StrikeTrial : Trial
{
    /// <summary>Frames that one monster is watched.</summary>
    private const int length = 90 * 30;

    /// <summary>Frames in which every trap strikes.</summary>
    private const int longestTurn = 260;

    /// <summary>For each planet a room without anything in the way.</summary>
    private static readonly string[] rooms = ["FernhollowFL01_s01_Kiln_Boss", "EmberwasteFL01_s01_Throne_Boss", "PaleRimeFL01_s01_Window_Boss", "HeartworksFL01_s01_Wheel_Boss"];

    private static readonly LSVector2[] ways = [LSVector2.up, LSVector2.down, LSVector2.left, LSVector2.right];
    private static readonly FP farthest = 4;
    private static readonly FP step = 0.05f;

    private readonly LSRandom fate;
    private LSVector2? place;

    private StrikeTrial(int chapter, GameDifficulty difficulty, uint seed)
        : base(0, 1, chapter, difficulty, rooms[chapter - 1])
    {
        fate = LSRandom.New(seed);
        LSRandom.instance = LSRandom.New(seed);
        Clear();

        // A king's room in which nobody is left to beat spares its guests.
        Hero.Scene.ExpectMonsters(1);
        DebugOptions.Instance.Switches = CheatSwitches.DontDead | CheatSwitches.NoAutoAttack;

        // Else a blow would guard him from the next ones.
        Hero.endure.SetValue("trial", true);
    }

    /// <summary>A minute and a half with one kind of monster, of which another comes when one has fallen.</summary>
    public static IReadOnlyCollection<HitKind> OfMonster(MonsterData row, GameDifficulty difficulty, uint seed)
    {
        var trial = new StrikeTrial(ChapterOf(row), difficulty, seed);
        try
        {
            trial.Hits.Listen(trial.Hero);
            trial.Fight(row);
            return trial.Hits.Kinds;
        }
        finally
        {
            trial.End();
        }
    }

    /// <summary>The room without anything in the way on the first planet where it lives.</summary>
    public static string HomeOf(MonsterData row) => rooms[ChapterOf(row) - 1];

    private static int ChapterOf(MonsterData row) =>
        Enumerable.Range(1, rooms.Length).FirstOrDefault(chapter => MonsterAttrManager.Instance.GetItem(row.DataId, chapter, 1) != null, 1);

    /// <param name="path">Of its template.</param>
    public static IReadOnlyCollection<HitKind> OfTrap(string path)
    {
        var trial = new StrikeTrial(1, GameDifficulty.DifficultyEasy, 1);
        try
        {
            trial.Suffer(path);
            return trial.Hits.Kinds;
        }
        finally
        {
            trial.End();
        }
    }

    /// <summary>How far from its middle, above, below, left and right of it, his feet may be for a trap to strike or hold him, or to answer his step.</summary>
    /// <param name="path">Of its template.</param>
    public static FP[] ReachOfTrap(string path)
    {
        var trial = new StrikeTrial(1, GameDifficulty.DifficultyEasy, 1);
        try
        {
            trial.Hits.Listen(trial.Hero);
            return Array.ConvertAll(ways, way => trial.FindReach(path, way));
        }
        finally
        {
            trial.End();
        }
    }

    /// <summary>Fights are as chance will have them.</summary>
    protected override void Draw() { }

    protected override void Look()
    {
        Hero.Attr.SetHp(Hero.Attr.ClampMaxHp, false);
        Hero.Position = place ?? Hero.Position;
    }

    private void Fight(MonsterData row)
    {
        var places = Hero.Scene.GetGridsInRect(Hero.Scene.WorldOffset - new LSVector2(4, 5), Hero.Scene.WorldOffset + new LSVector2(4, 5), GroundMaterialDatabase.Instance.GroundMask);
        Monster monster = null;
        for (var frame = 0; frame < length; frame++)
        {
            if (monster is not { IsAlive: true } && Hero.Scene.monsters.Count == 0)
            {
                monster = DungeonUnitManager.CreateMonsterByData(Hero.Scene.WorldOffset, Hero.Scene, row);
                monster.HPRatio = 100;
            }

            if (frame % 90 == 0)
            {
                // Some strike only at those who are near, others at those who keep away.
                Hero.Position = fate.Next(0, 2) == 0 || !monster.IsAlive ? places[fate.Next(0, places.Count)] : monster.Position - new LSVector2(0, 0.6f);
            }

            if (frame % 15 == 0 && Hero.Scene.monsters.Find(static one => one.dynamicUnitList.Count > 0) is { } thrower)
            {
                // What falls beside him would tell nothing.
                Hero.Position = thrower.dynamicUnitList.OfType<DUDropPillar>().FirstOrDefault(static ice => ice.State == DUDropPillar.StateType.Fly)?.TargetPoint ?? Hero.Position;
            }

            Hero.inputData.ResetAll();
            Hero.inputData.moveDegree = frame % 90 > 60 ? frame / 90 * 70 % 360 : -1;
            if (frame % 30 == 29 && monster.IsAlive)
            {
                // They do other things when they are hit or weak.
                monster.Attr.SetHp(LSMath.Max(monster.Attr.ClampMaxHp / length * (length - frame), 2), false);
                Hit(monster);
            }

            Step(1);
        }
    }

    private void Hit(IDestructible victim)
    {
        var blow = new DamageData { value = 1 };
        var info = AttackInfo.Default(TransmitDamageData.Default(Hero, blow));
        info.damage = blow.CreateEntity(Hero, Hero);
        victim?.ReceiveDamage(info);
    }

    private void Suffer(string path)
    {
        Hits.Listen(Hero);
        var trap = DungeonUnitManager.CreateUnitByPath(Hero.Scene.WorldOffset, Hero.Scene, path);
        Step(1);
        (trap as ISwitchable)?.Open();
        foreach (var place in new LSVector2[] { new(0, 0), new(1.3f, -.2f), new(-1.3f, 0), new(0, -1.3f), new(0, 1.3f) })
        {
            Hero.Position = Hero.Scene.WorldOffset + new LSVector2(3, 3);
            Step(60);
            Hero.Position = Hero.Scene.WorldOffset + place;
            Step(longestTurn);
            Hit(trap as IDestructible);
            Step(10);
        }
    }

    private FP FindReach(string path, LSVector2 way)
    {
        Clear();
        place = Hero.Scene.WorldOffset + way * farthest;
        Step(1);
        var trap = DungeonUnitManager.CreateUnitByPath(Hero.Scene.WorldOffset, Hero.Scene, path);
        Step(1);
        (trap as ISwitchable)?.Open();
        var (before, distance, answered) = (Hits.Count, farthest, false);
        trap.ConnectEvent<OnTrapTriggerred>(_ => answered = trap is TouchTrigger);
        while (distance > FP.Zero && !Acts())
        {
            distance -= step;
            place = Hero.Scene.WorldOffset + way * distance;
            for (var frame = 0; frame < longestTurn && !Acts(); frame++)
            {
                Step(1);
                trap.ReadEvent();
            }
        }

        place = null;
        DungeonUnitManager.Destroy(trap);
        return LSMath.Max(distance, FP.Zero);

        bool Acts() => Hits.Count > before || answered || Hero.CurrentCrowdControl.pauseAction || trap is TrapSwitch { CurrentState: TrapSwitch.TrapSwitchState.Disable };
    }
}
