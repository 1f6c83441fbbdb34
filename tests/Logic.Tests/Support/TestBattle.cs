using System;
using System.Collections.Generic;
using System.IO;
using Common;
using GameLogic;
using Lockstead;
using OvPathfinding;

namespace Logic.Tests.Support;

/// <summary>
/// A battle stepped by hand, in the order of the real loop, in one closed room of 16 x 16 around the origin. Its
/// records are those that the test puts into the databases, or the game's own content.
/// </summary>
public sealed class TestBattle : IDisposable, IResourceSource
{
    public const int HeroMachine = 1;

    /// <summary>Id of a machine under which a monster only stands.</summary>
    public const int StandingMachine = 99;

    /// <summary>From the middle of the room to its walls.</summary>
    private const int half = 8;

    private static readonly FP frame = Config.FrameIntervalSingle;

    private readonly IResourceSource before = Resources.Source;
    private readonly Dictionary<string, byte[]> resources = [];
    private readonly AllPrefabData templates = new();
    private readonly bool content;

    public TestBattle(bool content = false)
    {
        this.content = content;
        Resources.Source = this;
        Battle.Current = new Battle();
        LSRandom.instance = LSRandom.New(7);
        ContentDatabases.LoadContent();
        GameManager.Instance.gameMode = GameManager.GameMode.SinglePlayer;
        GameManager.Instance.CurrGameDifficulty = GameDifficulty.DifficultyNone;
        GameManager.Instance.MonsterToughnessRate = FP.One;
        if (!content)
        {
            Put(GroundMaterialDatabase.Instance, GroundMaterialDatabase.GroundID, new GroundMaterial { name = "ground", acceleration = 40, friction = 30 });
            GroundMaterialDatabase.Instance.InitInstance();
            GameConfig.Instance.AssetColliders = new() { [EAssetSpawnType.Normal] = new BoxCollider2DData { size = LSVector2.one } };
        }

        Room = AddRoom("room");
    }

    public Scene Room { get; }

    /// <summary>Puts a record into its database, also into one that loads its records on first use.</summary>
    public T Put<T>(Database<T> database, int id, T record) where T : class, IDatabaseItem
    {
        record.DataId = id;
        database.objects[id] = record;
        if (record is AssetData { data: not null } asset)
        {
            asset.data.AssetDataID = id;
        }

        if (!database.LoadSampleAtInit)
        {
            resources[$"{Database.ResourceRoot}{database.FileName}/{id}"] = ContentSerializer.Write(record);
        }

        return record;
    }

    /// <summary>Actions of a skeleton, all of the same length, under "{skeleton}/{name}".</summary>
    public void PutActions(int skeleton, FP duration, params string[] names)
    {
        foreach (var name in names)
        {
            PutAction(skeleton, name, new WeaponActionData { actionNames = [name], duration = duration });
        }
    }

    public void PutAction(int skeleton, string name, ActionData action) =>
        ActionDatabase.Instance.LoadActions(skeleton, [new SkeletonActionDataItem { name = name, data = action }]);

    public T PutTemplate<T>(string name, T template) where T : PrefabData
    {
        template.prefabName = name;
        template.originalObjPath = PrefabDataManager.AuthoringRoot + name;
        templates.prefabs[name] = template;
        PrefabDataManager.Instance.Init(templates);
        return template;
    }

    /// <summary>A closed room with walls and a path map; it may be given more before it is loaded.</summary>
    public Scene AddRoom(string name, Action<SceneData> change = null, Action<Scene> beforeLoading = null)
    {
        var data = new SceneData
        {
            scenename = name,
            mapData = new GridMapData { cellSize = (FP)32 / 100 },
            roomBoxData = new BoxCollider2DData { isTrigger = true, layer = GameManager.SceneVolumeLayer, size = new LSVector2(half * 2 + 4, half * 2 + 4) },
            colliders = [.. Walls(GameManager.PlatformBoxLayer), .. Walls(PhysicsLayers.NameToLayer("Wall"))],
        };
        change?.Invoke(data);
        resources["BuildScenesData/" + name] = ContentSerializer.Write(data);
        resources["BuildScenesCollisionData/" + name] = PathMap();
        var room = SceneManager.Instance.AddNewScene(name);
        room.sceneLoadCondition = SceneLoadCondition.NeedLoadWithInit;
        beforeLoading?.Invoke(room);
        SceneManager.Instance.LoadScenes();
        return room;
    }

    /// <summary>Feet meet one layer, shots another, which stands higher as in the rooms of the game.</summary>
    private static BoxCollider2DData[] Walls(int layer) => [Wall(half + 1, 0, layer), Wall(-half - 1, 0, layer), Wall(0, half + 1, layer), Wall(0, -half - 1, layer)];

    private static BoxCollider2DData Wall(int x, int y, int layer) => new()
    {
        layer = layer,
        offset = new LSVector2(x, layer == GameManager.PlatformBoxLayer ? y : y + 0.4f),
        size = new LSVector2(x == 0 ? half * 2 + 4 : 2, y == 0 ? half * 2 + 4 : 2),
    };

    private static byte[] PathMap()
    {
        const int cells = 25;
        var ground = new List<Coordinate>();
        for (var x = -cells; x < cells; x++)
        {
            for (var y = -cells; y < cells; y++)
            {
                ground.Add(new Coordinate(x, y));
            }
        }

        var map = new Map();
        map.Init(RoomFlowCommon.cellSize, new Coordinate(-cells, -cells), new Coordinate(cells - 1, cells - 1));
        map.AddCostGroup(GroundMaterialDatabase.GroundID, 0, ground);
        var stream = new MemoryStream();
        map.Save(stream);
        return stream.ToArray();
    }

    public static void AddWall(Scene room, LSVector2 center, LSVector2 size) =>
        room.AddColliderToScene(room, new BoxCollider2DData { layer = GameManager.PlatformBoxLayer, offset = center, size = size }, null);

    /// <summary>A hero with all its states, in the room and started.</summary>
    public Player AddPlayer(LSVector2 position, Action<PrefabDataPlayer> change = null, Action<PlayerStateMachineData> changeStates = null)
    {
        var states = TestHero.States(this);
        changeStates?.Invoke(states);
        Put(FSMDatabase.Instance, HeroMachine, states);
        FSMDatabase.Instance.ClearSample();
        FSMDatabase.Instance.objects[HeroMachine] = states;
        var template = PutTemplate("prefab_player1", TestHero.Template());
        change?.Invoke(template);
        return AddHero(position, 0);
    }

    /// <summary>A hero of the content, or of the template that the test put in its place.</summary>
    public Player AddHero(LSVector2 position, int heroIndex)
    {
        var game = GameManager.Instance;
        var player = DungeonUnitManager.CreatePlayer(position, Room, $"prefab_player{heroIndex + 1}", game.allPlayers.Count);
        game.allPlayers.Add(player);
        UpgradeCardManager.Instance.Start();
        if (game.allPlayers.Count > game.allPrePlayerData.Length)
        {
            game.allPrePlayerData = [.. game.allPrePlayerData, new PrePlayerData()];
            BattleData.playCount = game.allPrePlayerData.Length;
        }

        DungeonUnitManager.Start();
        player.SetScene(null);
        Room.OnPlayerEnterTrigger(player);
        return player;
    }

    public void PutStandingMachine()
    {
        PutActions(StandingMachine, FP.One, "idle");
        Put(FSMDatabase.Instance, StandingMachine, new MonsterStrategyFSMData { defaultStateName = "idle", idle = new() { actionData = $"{StandingMachine}/idle" } });
    }

    /// <summary>A monster as the game makes it: by its row, with a machine from the database. It starts in the next frame.</summary>
    public Monster AddMonster(LSVector2 position, MonsterData row, MonsterStateMachineData machine = null, Action<PrefabDataMonster> change = null)
    {
        PutStandingMachine();
        if (machine != null)
        {
            machine.idle ??= new() { actionData = $"{StandingMachine}/idle" };
            machine.defaultStateName = "idle";
            Put(FSMDatabase.Instance, StandingMachine, machine);
            FSMDatabase.Instance.ClearSample();
        }

        var template = PutTemplate("monster", new PrefabDataMonster
        {
            fsm = StandingMachine,
            attr = new MonsterAttribute(),
            platformBoxData = new BoxCollider2DData { size = new LSVector2(0.4f, 0.2f), layer = GameManager.MoveBoxLayer },
        });
        change?.Invoke(template);
        row.path = template.originalObjPath;
        Put(MonsterDatabase.Instance, StandingMachine, row);
        return DungeonUnitManager.CreateMonsterByData(position, Room, row);
    }

    /// <summary>An enemy that stands still.</summary>
    public Monster AddDummy(LSVector2 position, int hp = 100)
    {
        PutStandingMachine();
        var template = PutTemplate("dummy", new PrefabDataMonster
        {
            fsm = StandingMachine,
            attr = new MonsterAttribute { maxHp = hp, forceReduceRate = 1 },
            hurtBoxData = new CircleCollider2DData { radius = FP.Half, layer = PhysicsLayers.NameToLayer("HurtBox") },
            platformBoxData = new BoxCollider2DData { size = LSVector2.one, layer = GameManager.MoveBoxLayer },
        });
        var monster = DungeonUnitManager.CreateUnitByName<Monster>(position, Room, template.prefabName);
        DungeonUnitManager.Start();
        if (!Room.monsters.Contains(monster))
        {
            Room.AddMonster(monster);
        }

        return monster;
    }

    /// <summary>A bodily hit from the left.</summary>
    public static void Hit(Actor victim, Player attacker, DamageData damage)
    {
        var info = AttackInfo.Default(TransmitDamageData.Default(attacker, damage));
        info.damage = damage.CreateEntity(attacker, attacker);
        info.direction = LSVector2.right;
        victim.ReceiveDamage(info);
    }

    /// <summary>Runs logic frames of 1/30 s.</summary>
    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            DungeonUnitManager.Start();
            LogicTimer.Update();
            DungeonUnitManager.Update(frame);
            ExplodeEffectManager.Update(frame);
        }
    }

    /// <summary>What a unit tells its display from now on; read it after <see cref="DungeonUnit.ReadEvent"/>.</summary>
    public static List<T> Hear<T>(DungeonUnit unit) where T : struct
    {
        var heard = new List<T>();
        unit.ConnectEvent<T>(heard.Add);
        return heard;
    }

    public void Dispose()
    {
        Battle.Current = null;
        Resources.Source = before;

        // What the test put into them belongs to it alone.
        ContentDatabases.LoadContent();
    }

    bool IResourceSource.Exists(string path) => resources.ContainsKey(path) || (Passes(path) && before.Exists(path));

    byte[] IResourceSource.ReadBytes(string path) => resources.GetValueOrDefault(path) ?? (Passes(path) ? before.ReadBytes(path) : null);

    /// <summary>Tables are loaded once for all tests, so they are always the real ones.</summary>
    private bool Passes(string path) => content || path.StartsWith("TableData/", StringComparison.Ordinal);
}
