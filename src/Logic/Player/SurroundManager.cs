/*
 * Keeps rings of projectiles turning around a hero. The constructor registers the kinds from the
 * config; OnUpdate then goes through them, first correcting the number by at most one and
 * afterwards placing the ring from the clock. finalConfig, allSurrounds and typesOrder share the
 * same names, so a kind has to be entered in all three. A destroyed projectile keeps its place in
 * the list, which is how it can come back there.
 */
namespace GameLogic;

/// <summary>One kind of projectile that circles a hero.</summary>
public struct SurroundConfigItem
{
    public string name;
    [Ref(typeof(ProjectileDatabase))] public int bullet;
    [Ref(typeof(ProjectileDatabase))] public int cyclone;
    public FP radius;

    /// <summary>Degrees a second.</summary>
    public FP angleSpeed;

    public FP startAngle;
    public bool clockwise;

    /// <summary>Seconds until a destroyed one comes back; 0 for never.</summary>
    public FP respawnDelay;
}

public class SurroundDataConfig
{
    public const string resPath = "surround_data";

    private static SurroundDataConfig instance;

    public SurroundConfigItem[] surround = [];

    /// <summary>
    /// A failed read (null) is not cached: the caller gets an empty config and the next access
    /// reads again.
    /// </summary>
    public static SurroundDataConfig Instance => (instance ??= ContentSerializer.ReadResource<SurroundDataConfig>(resPath)) ?? new SurroundDataConfig();
}

/// <summary>Keeps the projectiles that circle a hero, as many of each kind as its upgrades ask for.</summary>
public class SurroundManager
{
    private static readonly FP fullCircle = 360;

    private readonly Dictionary<string, SurroundConfigItem> finalConfig = [];
    private readonly Dictionary<string, List<Surround>> allSurrounds = [];
    private readonly List<string> typesOrder = [];
    private readonly FireMode fireMode = new FireModeNormalData().CreateEntity();
    private readonly Player owner;

    public SurroundManager(Player owner)
        : this(owner, SurroundDataConfig.Instance.surround) { }

    public SurroundManager(Player owner, SurroundConfigItem[] kinds)
    {
        this.owner = owner;
        foreach (var item in kinds)
        {
            // The first of several items with one name wins. typesOrder keeps the order of the
            // config, which a dictionary does not promise.
            if (finalConfig.TryAdd(item.name, item))
            {
                typesOrder.Add(item.name);
                allSurrounds.Add(item.name, []);
            }
        }
    }

    public void OnUpdate(FP deltaTime)
    {
        foreach (var name in typesOrder)
        {
            UpdateAndCheckNum(name);
            var list = allSurrounds[name];
            if (list.Count > 0)
            {
                Turn(list, finalConfig[name]);
            }
        }
    }

    /// <summary>One more or one fewer in a frame.</summary>
    public void UpdateAndCheckNum(string name)
    {
        var list = allSurrounds[name];
        var wanted = owner.Attr.SpecifySurroundNum?.GetValueOrDefault(name) ?? 0;
        // The extra number counts only for a kind the hero already has: 2 and 1 extra make 3, but
        // 0 and 1 extra stay 0. A negative sum ends at 0.
        wanted = LSMath.Max(wanted > 0 ? wanted + owner.Attr.ExtraSurroundNum : wanted, 0);
        if (list.Count < wanted)
        {
            // When nothing comes of the shot the list stays short, and the next update tries
            // again.
            if (Shoot(finalConfig[name].bullet, owner.BodyPosition) is { } surround)
            {
                list.Add(surround);
            }
        }
        else if (wanted < list.Count)
        {
            list[^1].DoDestory();
            list.RemoveAt(list.Count - 1);
        }
    }

    /// <summary>The cyclone of a kind that circles now, by chance; nothing, and no draw, when none does.</summary>
    public ProjectileData GetRandomCycloneData()
    {
        // Goes by the length of the lists, so a kind whose projectiles are destroyed but still
        // hold their places can be drawn too.
        var names = typesOrder.FindAll(name => allSurrounds[name].Count > 0);
        return names.Count == 0 ? null : ProjectileDatabase.Instance.Get(finalConfig[names.GetRandom()].cyclone);
    }

    private void Turn(List<Surround> list, in SurroundConfigItem config)
    {
        var attr = owner.Attr;
        var damage = owner.GetTransmitDamage(false, false).value;
        // Taken from the clock rather than added up, so the ring cannot drift: at 90 degrees a
        // second, start angle 0 and no extra speed, second 5 gives 450 % 360 = 90 degrees.
        var angle = (LogicTimer.Now * config.angleSpeed * (FP.One + attr.ExtraSurroundSpeedRatio) + config.startAngle) % fullCircle * LSMath.Deg2Rad;
        // Divides by the count, so the list must not be empty; OnUpdate sees to that. Four
        // projectiles stand 90 degrees apart.
        var step = fullCircle / list.Count * LSMath.Deg2Rad;
        if (config.clockwise)
        {
            angle = -angle;
            step = -step;
        }

        var radius = config.radius * (FP.One + attr.ExtraSurroundRangeRatio);
        for (var i = 0; i < list.Count; i++)
        {
            var at = angle + step * i;
            var position = owner.BodyPosition + new LSVector2(LSMath.Cos(at), LSMath.Sin(at)) * radius;
            if (!list[i].MarkDestroy)
            {
                list[i].Position = position;
                list[i].SlideWith(owner);
            }
            else if (config.respawnDelay > FP.Zero && LogicTimer.Now - list[i].LastDestroyTime >= config.respawnDelay)
            {
                // If the shot fails, the destroyed one stays in its place and its delay remains
                // over, so the next frame tries again.
                list[i] = Shoot(config.bullet, position) ?? list[i];
            }

            // Set anew in each frame, so changed attributes act on projectiles already circling.
            // Damage 10 with ratio 1 and 0.5 extra gives 15.
            list[i].SetTriggerDamageValue((damage * (list[i].TriggerDmgRatio + attr.ExtraSurroundDamageRatio)).AsInt());
            list[i].Scale = FP.One + attr.ExtraSurroundSizeRatio;
        }
    }

    private Surround Shoot(int bullet, LSVector2 position)
    {
        var damage = owner.GetTransmitDamage(false, false);
        var shot = fireMode.Shoot(bullet, position, position, damage);
        // Null when nothing was shot or the first shot is not a Surround; both callers then leave
        // their list as it was.
        return shot.Count > 0 ? shot[0] as Surround : null;
    }
}
