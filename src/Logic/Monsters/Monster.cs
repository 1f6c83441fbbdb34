using CustomEvents;
using OvPathfinding;

namespace GameLogic;

/// <summary>An enemy: strength by chapter and difficulty, an aim, a machine that thinks.</summary>
/// <remarks>Told in parts: strength, threat and aim, damage and toughness, death and drops, minions, walking.</remarks>
public partial class Monster : Actor<PrefabDataMonster>
{
    private const float agentRadius = 0.16f;
    private const float agentSpeed = 2;

    /// <summary>Nearer to a wall a shot ends in it: who came to stand there could not shoot from it.</summary>
    public static readonly FP ShotRadius = 0.2f;

    /// <summary>So far above its lower edge it is still met.</summary>
    private static readonly FP edge = 0.1f;

    private static readonly int wallMask = PhysicsLayers.GetMask("Wall");

    private FP existTime;
    private FP existTimeCount;

    /// <summary>Its row in the database of monsters.</summary>
    public int DataID { get; set; }

    /// <summary>Its walker on the room's path map, from its start on.</summary>
    public SimulationAgent Agent { get; private set; }

    /// <summary>Effect of its appearance: 0 for the usual one, below 0 for none.</summary>
    public int SpawnFX { get; set; }

    /// <summary>Seconds that it lives; 0 for no limit.</summary>
    public FP ExistTime
    {
        get => existTime;
        set
        {
            existTime = value;
            existTimeCount = FP.Zero;
        }
    }

    public FP SpawnTime { get; private set; }

    public bool IsInAttackState { get; set; }

    /// <summary>It has only just appeared.</summary>
    public bool IsInSpawnState { get; set; }

    public bool HideHPBar { get; set; }

    public bool HideAttackCdBar { get; set; }

    public new MonsterAttribute Attr => base.Attr as MonsterAttribute;

    public new MonsterStateMachine FSM => base.FSM as MonsterStateMachine;

    public override int AttackGroupMask => GroupIdentity.Monster;

    public override int HurtGroup => GroupIdentity.Monster;

    public override int PanelDamageInGame => Attr.damage;

    public override int WeaponDamage => Attr.damage;

    public override FP ShootRange => Attr.shootRange * Scale;

    /// <summary>One that is taller than the wall behind it shoots from its feet there: what begins in a wall ends at once.</summary>
    public override LSVector2 GetShootPoint(LSVector2 dir, LSVector2 attackAnchorOffset)
    {
        var point = base.GetShootPoint(dir, attackAnchorOffset);
        return Scene.PhysicsWorld.OverlapPoint(point, wallMask) == null ? point : point + Position - BodyPosition;
    }

    /// <summary>Where whoever stands there aims at it: the middle of its body, or straight ahead at what a tall one shows below the wall that its middle stands in.</summary>
    public LSVector2 GetAimPoint(LSVector2 from)
    {
        var middle = BodyPosition;
        if (HurtBox == null || Scene.PhysicsWorld.OverlapCircle(middle, ShotRadius, wallMask) == null)
        {
            return middle;
        }

        var lowest = HurtBox.GetBound().LowerBound.y + edge;
        return new LSVector2(middle.x, LSMath.Clamp(from.y, lowest, LSMath.Max(lowest, middle.y)));
    }

    public override bool CanBePlayerAim => !IsDead;

    public override bool CanDisplayRecycle => Data.actorType is ActorType.Monster or ActorType.Elite or ActorType.Raid;

    public event Action<Projectile> onPrjectileDestroy;

    public override Attacker LoadMeleeAttacker() => new(Data.defaultAttackerFX, FP.Zero);

    public void OnPrjectileDestroy(Projectile projectile) => onPrjectileDestroy?.Invoke(projectile);

    public override ActorActivityContext GetActivityContext(bool byAimDir) => Aiming(AimTarget);

    private ActorActivityContext Aiming(DungeonUnit target)
    {
        var context = ActorActivityContext.Default(this);
        context.aimPoint = target?.BodyPosition ?? context.aimPoint;
        return context;
    }

    /// <summary>The machine for the difficulty. A row without an easy machine leaves the template's to all of them.</summary>
    public override ActorStateMachineData GetFSMData()
    {
        var machine = Data.fsm;
        if (MonsterDatabase.Instance.Get(DataID) is { easyFSM: >= 1 } row)
        {
            machine = GameManager.Instance.CurrGameDifficulty switch
            {
                GameDifficulty.DifficultyEasy => row.easyFSM,
                GameDifficulty.DifficultyNormal => row.normalFSM,
                GameDifficulty.DifficultyHard => row.hardFSM,
                _ => machine,
            };
        }

        return FSMDatabase.Instance.Get(machine);
    }

    public override void Awake()
    {
        if (MonsterDatabase.Instance.Get(DataID) is { } row)
        {
            // The machine starts below and asks whether the monster flinches at all.
            Attr.toughness = row.toughness;
        }

        base.Awake();
        SpawnTime = LogicTimer.Now;
        Attr.WeaponDamageScale = FP.One;
    }

    public override void Start()
    {
        TakeStrength();
        base.Start();
        Owner.Scene.AddMonster(this);
        buffsBeforeDead.Clear();
        CreateAgent();
        Scene.onSceneExitPlayer += OnPlayerExitScene;
        Scene.onMonsterDead += OnSceneMonsterDead;
        ShowAppearance();
        Discover();
        if (Data.actorType == ActorType.Raid)
        {
            // Whoever rules a floor shows his life as a boss does.
            OVEvent.ViewLayerEvent.Invoke(new BattleBoss { show = true, boss = this });
        }

        if (FSM == null)
        {
            // It would stand in the room for ever; as a death it lets the room go on.
            Log.Error($"monster {DataID} ({Data.prefabName}) has no machine");
            DungeonUnitManager.Destroy(this);
        }
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (existTime > FP.Zero)
        {
            existTimeCount += deltaTime;
            if (existTimeCount >= existTime && LiveState == ActorLiveState.Alive)
            {
                DungeonUnitManager.Destroy(this);
                return;
            }
        }

        FillAttackBar(deltaTime);
        UpdateThreat(deltaTime);
        RecoverToughness(deltaTime);
    }

    public override void OnDestroy()
    {
        Scene.onSceneExitPlayer -= OnPlayerExitScene;
        Scene.onMonsterDead -= OnSceneMonsterDead;
        AimTarget = null;
        Attr.SetHp(0, false);
        if (Agent != null)
        {
            Scene.pathfindingMap?.RemoveAgent(Agent);
        }

        Scene.RemoveMonster(this);
        base.OnDestroy();
    }

    private void CreateAgent()
    {
        Position = Footing;
        Agent = new SimulationAgent
        {
            Position = ToAgent(Position),
            Radius = agentRadius,
            RequestMask = (uint)GroundMaterialDatabase.Instance.GroundMask,
            MaxSpeed = agentSpeed,
        };
        Scene.pathfindingMap?.AddAgent(Agent);
    }

    private void ShowAppearance()
    {
        var effect = SpawnFX;
        if (effect == 0)
        {
            effect = Data.spawnFX >= 1 ? Data.spawnFX : GameConfig.Instance.defaultMonsterSpawnFX;
        }

        if (effect > 0)
        {
            GameManager.ShowFX(Position, Scene, effect, LSVector2.zero, 0);
        }
    }

    private void Discover()
    {
        const string list = "discoveredMonsterIdList";
        var player = GameManager.Instance.GetLocalPlayer();
        if (!Services.Statistics.IsInList(player, list, DataID))
        {
            Services.Statistics.AddToList(player, list, DataID);
            UnlockManager.Instance.OnMeetNewMonster(player);
        }
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class Monster<TData> : Monster, IConfiguredBy<TData> where TData : PrefabDataMonster
{
    public new TData Data => (TData)base.Data;
}

public class PrefabDataMonster : PrefabDataActor
{
    [Ref(typeof(AssetDropListDatabase))] public int[] dropLists;

    /// <summary>The room is clear without its death.</summary>
    public bool ignoreFromMonsterList;

    /// <summary>What its death gives every living player.</summary>
    public int vitality = 1;

    [Ref(typeof(EffectDatabase))] public int defaultAttackerFX;
    [Ref(typeof(EffectDatabase))] public int spawnFX;
    public PlayFmodSoundParam bgm;

    /// <summary>Each monster has its own attributes.</summary>
    public override DungeonUnitData Clone()
    {
        var copy = (PrefabDataMonster)base.Clone();
        copy.attr = new MonsterAttribute();
        copy.attr.CloneData(attr);
        return copy;
    }
}
