using CustomEvents;

namespace GameLogic;

public enum ElementFloorType
{
    /// <summary>Harmless.</summary>
    Normal = 0,

    Poision = 1,
    Fire = 2,
    Ice = 3,
    Electric = 4,
    TimePause = 5,
}

/// <summary>What one element does to those who stand in it for too long.</summary>
public struct ElementFloorData
{
    public ElementFloorType floorType;
    [Ref(typeof(BuffDatabase))] public int[] addBuffs;
    [Ref(typeof(DynamicUnitDatabase))] public int dynamicUnit;

    /// <summary>Seconds for which a struck player is left alone.</summary>
    public FP triggerInterval;
}

public class PrefabDataElementFloor : PrefabData
{
    /// <summary>It belongs to a monster and goes with it; otherwise the room switches it.</summary>
    public bool isSpawnByMonster;

    public ElementFloorType floorType;

    /// <summary>Seconds that a player must stand on it before it strikes.</summary>
    public FP triggerTime;

    /// <summary>Seconds; 0 for ever.</summary>
    public FP lifeTime;

    /// <summary>Seconds from opening until it is charged.</summary>
    public FP activeDelay;

    public DamageData damageData;
    public ElementFloorData[] elementFloorData = [];
    public Collider2DData triggerData;
}

/// <summary>A patch of floor that strikes players who linger on it while it is charged.</summary>
public class ElementFloor : DungeonUnit<PrefabDataElementFloor>, ISwitchable
{
    /// <summary>Who stands on it, and for how many seconds.</summary>
    private readonly Dictionary<Player, FP> triggerPlayers = [];

    /// <summary>Players that were struck and are left alone for now.</summary>
    private readonly List<Player> triggeredPlayers = [];

    private FP lifeTime = FP.MaxValue;
    private TimerTask activeTask;
    private ElementFloorType currentFloorType;

    public ElementFloorType CurrentFloorType => currentFloorType;

    private Monster monster => Owner as Monster;

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.triggerData, null);
        triggerPlayers.Clear();
        triggeredPlayers.Clear();
    }

    public override void Start()
    {
        base.Start();
        lifeTime = Data.lifeTime == FP.Zero ? FP.MaxValue : LogicTimer.Now + Data.lifeTime;
        if (!Data.isSpawnByMonster)
        {
            Scene.AddSwitchableTrap(this);
        }
        else if (monster != null)
        {
            monster.onEnterDeadState += Destroy;
        }
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        activeTask?.Stop();
        if (Data.isSpawnByMonster && monster != null)
        {
            monster.onEnterDeadState -= Destroy;
        }
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        if (StandsHere(collision) is { } player)
        {
            triggerPlayers.TryAdd(player, FP.Zero);
        }
    }

    public override void OnTriggerExit(LSCollision2D collision)
    {
        base.OnTriggerExit(collision);
        if (StandsHere(collision) is { } player)
        {
            triggerPlayers.Remove(player);
            triggeredPlayers.Remove(player);
        }
    }

    /// <summary>Blows and shots that pass over the floor change nothing for whoever sent them.</summary>
    private static Player StandsHere(LSCollision2D collision) => collision.collider.GetInParent<Player>(false);

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (currentFloorType != ElementFloorType.Normal)
        {
            foreach (var player in Scene.players)
            {
                if (player.IsAlive && !triggeredPlayers.Contains(player) && triggerPlayers.TryGetValue(player, out var time))
                {
                    triggerPlayers[player] = time += deltaTime;
                    if (time >= Data.triggerTime)
                    {
                        TriggerElementEffectByType(currentFloorType, player);
                    }
                }
            }
        }

        if (LogicTimer.Now > lifeTime)
        {
            DungeonUnitManager.Destroy(this);
        }
    }

    public bool CanBeClosedByPlayer() => false;

    public void Open()
    {
        activeTask?.Stop();
        activeTask = LogicTimer.Get().Start(Data.activeDelay.AsFloat(), _ => ChangeElementType(Data.floorType));
    }

    public void Close()
    {
        ChangeElementType(ElementFloorType.Normal);
        activeTask?.Stop();
        activeTask = null;
    }

    /// <summary>Charges the floor with an element, or with none. Who stands on it counts again after coming back.</summary>
    public void ChangeElementType(ElementFloorType type)
    {
        currentFloorType = type;
        InvokeEvent(new StateChanged { state = (int)type });
        triggerPlayers.Clear();
    }

    /// <summary>Sets the logic time at which it goes.</summary>
    public void ChangeLifeTime(FP time) => lifeTime = time;

    public ElementFloorData GetElementFloorDataByType(ElementFloorType type) => Array.Find(Data.elementFloorData, data => data.floorType == type);

    private void TriggerElementEffectByType(ElementFloorType type, Player player)
    {
        var effect = GetElementFloorDataByType(type);
        var damage = monster?.GetTransmitDamage(false, false) ?? TransmitDamageData.Default(this, Data.damageData);
        var enhance = monster?.Attr.ToBuffEnhance() ?? default;
        if (DynamicUnitDatabase.Instance.Get(effect.dynamicUnit)?.CreateDynamicUnit(Position, Owner.Scene, Owner.AttackGroupMask, damage) is DULightningChain current)
        {
            current.BeginWith(player);
        }

        foreach (var buff in effect.addBuffs ?? [])
        {
            player.AttachBuff(buff, enhance, damage);
        }

        triggeredPlayers.Add(player);
        LogicTimer.Get().Start(effect.triggerInterval.AsFloat(), _ =>
        {
            if (triggerPlayers.ContainsKey(player))
            {
                triggerPlayers[player] = FP.Zero;
            }

            triggeredPlayers.Remove(player);
        });
    }

    private void Destroy(Actor actor) => DungeonUnitManager.Destroy(this);
}
