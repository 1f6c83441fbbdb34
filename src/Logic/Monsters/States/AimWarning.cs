namespace GameLogic;

/// <summary>The lines that warn of an attack: for each shot a path, bent where the shot will rebound from a wall.</summary>
/// <remarks>Made and changed by the attacker's state, drawn by the display.</remarks>
public sealed class AimWarning
{
    /// <summary>Long enough for every display to notice that the warning is over, before its record serves another.</summary>
    private static readonly FP rest = 5;

    /// <summary>Farther than any room is wide.</summary>
    private static readonly FP farAway = 99;

    private static readonly FP defaultWidth = 0.14f;
    private static readonly int wallLayer = PhysicsLayers.NameToLayer("Wall");

    /// <summary>Units a frame, for a strip that does not say how fast its attacker comes.</summary>
    private static readonly FP defaultPace = 0.25f;

    /// <summary>Frames of a charge for which one question tells whether anything stands near.</summary>
    private const int stretch = 8;

    // Only while one aims.
    [ThreadStatic] private static List<LSVector2> starts;
    [ThreadStatic] private static List<LSVector2> directions;

    private readonly List<List<LSVector2>> lines = [];
    private Actor attacker;
    private bool isOver;

    public Scene Scene { get; private set; }

    /// <summary>The points of each path; a path without points is not drawn.</summary>
    public IReadOnlyList<IReadOnlyList<LSVector2>> Lines => lines;

    public FP Width { get; private set; } = defaultWidth;

    /// <summary>The attack's ground is a strip of its own length, not the way of a shot.</summary>
    public bool IsArea { get; private set; }

    /// <summary>The aim no longer changes: the attack is about to come.</summary>
    public bool Locked { get; private set; }

    /// <summary>Seconds that the lines stay from the moment of locking, whatever the attacker does; 0 as long as it warns.</summary>
    public FP Lingers { get; private set; }

    /// <summary>Also one that lingers goes with its attacker, and as soon as frost holds it: when it thaws, it does not go on.</summary>
    public bool IsOver => isOver || attacker is { IsAlive: false } or { FSM.IsPause: true };

    public static AimWarning Begin(Scene scene, Actor attacker = null)
    {
        var resting = Battle.Current.restingWarnings;
        var warning = resting.TryPeek(out var oldest) && oldest.restedAt < LogicTimer.Now ? resting.Dequeue().warning : new AimWarning();
        warning.Scene = scene;
        warning.Locked = false;
        warning.Lingers = FP.Zero;
        warning.isOver = false;
        warning.attacker = attacker;
        foreach (var line in warning.lines)
        {
            line.Clear();
        }

        return warning;
    }

    /// <summary>The battle's clock begins anew.</summary>
    internal static void Restart() => Battle.Current.restingWarnings.Clear();

    public void Aim(in WarningLineData data)
    {
        Width = data.width > FP.Zero ? data.width : defaultWidth;
        IsArea = data.type == WarningLineType.Area;
        starts ??= [];
        directions ??= [];
        if (data.fireMode == null)
        {
            starts.Clear();
            starts.Add(data.start);
            directions.Clear();
            directions.Add(data.direction);
        }
        else
        {
            data.fireMode.GetWarningInfos(data.start, data.start + data.direction, ref starts, ref directions);
        }

        while (lines.Count < starts.Count)
        {
            lines.Add([]);
        }

        for (var i = 0; i < lines.Count; i++)
        {
            lines[i].Clear();
            if (i < starts.Count && IsArea)
            {
                FollowCharge(lines[i], starts[i], directions[i], data.pace > FP.Zero ? data.pace : defaultPace, data.knock);
            }
            else if (i < starts.Count)
            {
                CalculateLinePoints(lines[i], starts[i], directions[i], data.knock);
            }
        }
    }

    public void Lock(FP lingers)
    {
        Locked = true;
        Lingers = lingers;
        if (lingers > FP.Zero)
        {
            Rest(lingers + rest);
        }
    }

    /// <summary>Not for one that lingers: it goes by itself.</summary>
    public void Clear()
    {
        isOver = true;
        Rest(rest);
    }

    private void Rest(FP time) => Battle.Current.restingWarnings.Enqueue((this, LogicTimer.Now + time));

    /// <summary>The attacker's way, frame by frame as it will come to it: its feet are stopped elsewhere than a ray.</summary>
    private void FollowCharge(List<LSVector2> points, LSVector2 place, LSVector2 way, FP pace, int bounces)
    {
        points.Add(place);
        var (direction, bounced, isSliding) = (way.normalized, 0, false);
        var (known, isClear) = (0, false);
        for (var left = way.magnitude; left > FP.Zero; left -= pace)
        {
            var step = direction * LSMath.Min(pace, left);
            if (known-- == 0)
            {
                (known, isClear) = (stretch - 1, Movement.IsClear(Scene, place, place + step * stretch));
            }

            var isFree = Movement.TryCharge(Scene, place, ref step, out var hitX, out var hitY, isClear);
            var isBlocked = !isFree || hitX != null || hitY != null;
            var slides = isBlocked && bounces == 0 && MonsterChargeState.CanSlide(direction, hitX != null, hitY != null);
            if (slides != isSliding)
            {
                points.Add(place);
                isSliding = slides;
            }

            place += isFree ? step : LSVector2.zero;
            if (isBlocked && !slides)
            {
                if (bounced++ == bounces)
                {
                    break;
                }

                points.Add(place);
                direction = Rolling.Reflect(direction, hitX, hitY);
                known = 0;
            }
        }

        points.Add(place);
    }

    /// <param name="knockTimes">How many walls it rebounds from.</param>
    private void CalculateLinePoints(List<LSVector2> points, LSVector2 start, LSVector2 direction, int knockTimes)
    {
        points.Add(start);
        direction = direction.normalized;
        var rest = farAway;
        for (var leg = 0; leg <= knockTimes && rest > FP.Zero; leg++)
        {
            var length = FindWall(start, direction, rest, out var normal);
            start += direction * length;
            points.Add(start);
            if (normal == LSVector2.zero)
            {
                return;
            }

            direction -= normal * (2 * LSVector2.Dot(normal, direction));
            rest -= length;
        }
    }

    /// <summary>Distance to the next wall and its normal; without one the whole distance and zero.</summary>
    private FP FindWall(LSVector2 start, LSVector2 direction, FP distance, out LSVector2 normal)
    {
        normal = LSVector2.zero;
        var nearest = distance;
        foreach (var hit in Scene.PhysicsWorld.RaycastAll(start, direction, distance))
        {
            var away = LSVector2.Distance(start, hit.point);
            if (hit.collider.layer == wallLayer && away > FP.Zero && away < nearest)
            {
                nearest = away;
                normal = hit.normal;
            }
        }

        return nearest;
    }
}
