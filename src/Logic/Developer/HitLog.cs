using System.Linq;

namespace GameLogic;

/// <summary>What the hits of one thing have in common: a bite, a shot, a beam.</summary>
public sealed class HitKind(string name)
{
    private uint burstSince;
    private int burst;

    public string Name { get; } = name;

    /// <summary>How many there were; none when it has touched nobody.</summary>
    public int Count { get; private set; }

    /// <summary>Some of them did no harm.</summary>
    public bool FailsAtTimes { get; private set; }

    public int Most { get; private set; }

    /// <summary>The strength of whoever struck hardest by it; 0 for what has none, such as traps.</summary>
    public int Strength { get; private set; }

    /// <summary>It does something beside the harm: frost, mud, a push.</summary>
    public bool DoesMore { get; private set; }

    /// <summary>The most that they took within half a second, in blows of their owner.</summary>
    public FP Burst { get; private set; }

    /// <summary>The most of them that were fired at once.</summary>
    public int Volley { get; internal set; }

    /// <summary>How many never moved, although their kind flies.</summary>
    public int Stuck { get; internal set; }

    internal void Add(int value, int strength, bool doesMore, uint frame)
    {
        (burstSince, burst) = frame < burstSince + HitLog.Moment ? (burstSince, burst + value) : (frame, value);
        Burst = strength > 0 ? LSMath.Max(Burst, (FP)burst / strength) : Burst;
        Count++;
        DoesMore |= doesMore;
        FailsAtTimes |= value <= 0;
        if (value >= Most)
        {
            (Most, Strength) = (value, strength);
        }
    }
}

/// <summary>Writes down every single hit on somebody, and each shot in the world: what it is, what it takes, how strong its owner is.</summary>
public sealed class HitLog
{
    /// <summary>Frames after which a shot that flies has moved.</summary>
    private const int patience = 25;

    /// <summary>Frames that feel like one.</summary>
    internal const int Moment = 15;

    private static readonly FP nowhere = 0.05f;

    /// <summary>Fire, poison and the like.</summary>
    public const string Lasting = "what lasts";

    private readonly SortedDictionary<string, HitKind> kinds = new(StringComparer.Ordinal);
    private readonly Dictionary<int, (Projectile Shot, LSVector2 Start, uint Since)> flying = [];
    private readonly Dictionary<(int Owner, int Kind), (uint Since, int Count)> volleys = [];
    private readonly List<int> landed = [];
    private int lastUnit;
    private uint now;

    public IReadOnlyCollection<HitKind> Kinds => kinds.Values;

    public int Count => kinds.Values.Sum(static kind => kind.Count);

    public void Listen(Actor victim) => victim.onReceiveDamageBeforeCalculate += info =>
    {
        if (info.isHeal || info.isRecoverShield)
        {
            return;
        }

        var damage = info.damage;
        var doesMore = damage.attachBuffs is { Length: > 0 } || damage.force > FP.One || damage.forceType == AttackForceType.KnockDown;

        // Targets that never fall have a life of which no share says anything.
        Get(Name(info)).Add(damage.GetFinalValue(victim is Player ? victim.Attr.ClampMaxHp : 100, FP.Zero), StrengthOf(damage.Source), doesMore, now);
    };

    /// <summary>Looks at the shots, after every frame.</summary>
    public void Look(uint frame)
    {
        now = frame;
        var units = DungeonUnitManager.Units;
        for (var i = units.Count - 1; i >= 0 && units.GetValue(i) is var unit && unit.UnitId > lastUnit; i--)
        {
            if (unit is Projectile { Owner: not null, IsPlain: true } shot)
            {
                flying[shot.UnitId] = (shot, shot.Position, frame);
                var key = (shot.Owner.UnitId, shot.Data.DataId);
                var (since, count) = volleys.GetValueOrDefault(key);
                volleys[key] = since + 1 >= frame ? (since, count + 1) : (frame, 1);
                var kind = Get(Name(shot));
                kind.Volley = Math.Max(kind.Volley, volleys[key].Count);
            }
        }

        lastUnit = units.Count > 0 ? Math.Max(lastUnit, units.GetValue(units.Count - 1).UnitId) : lastUnit;
        landed.Clear();
        foreach (var (id, (shot, start, since)) in flying)
        {
            if (shot.UnitId != id || shot.MarkDestroy || LSVector2.Distance(shot.Position, start) > nowhere)
            {
                landed.Add(id);
            }
            else if (frame - since > patience)
            {
                landed.Add(id);
                Get(Name(shot)).Stuck += Flies(shot.Data) ? 1 : 0;
            }
        }

        landed.ForEach(id => flying.Remove(id));
    }

    private static bool Flies(ProjectileData data) => Array.Exists(data.moveTypes ?? [], static move => move is PhysicsMoveData { distanceMin: var far } && far > nowhere);

    private static string Name(in AttackInfo info)
    {
        var carrier = info.fromProjectile ?? info.damage.Current ?? info.damage.Source;
        return info.isDebuff || (carrier is Actor && !info.entityAttack) ? Lasting : Name(carrier);
    }

    private static string Name(DungeonUnit carrier) => carrier switch
    {
        Actor actor => actor.ActionPlayer.CurrentAction.actionNames is [var name, ..] ? name : "touch",
        Projectile shot => $"{shot.Data.DataId} {shot.Data.name}",
        DynamicUnit unit => $"{unit.Data.DataId} {unit.Data.name}",
        null => "nobody",
        _ => carrier.GetType().Name,
    };

    private static int StrengthOf(DungeonUnit unit)
    {
        while (unit is not (null or Actor) && unit.Owner != unit)
        {
            unit = unit.Owner;
        }

        return (unit as Actor)?.Attr.damage ?? 0;
    }

    private HitKind Get(string name)
    {
        if (!kinds.TryGetValue(name, out var kind))
        {
            kinds.Add(name, kind = new HitKind(name));
        }

        return kind;
    }
}
