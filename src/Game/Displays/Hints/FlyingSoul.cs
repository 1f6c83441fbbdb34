/*
 * Moves a pooled light along a bent path to a unit or a fixed place, then plays a sound and gives
 * the object back to the pool. Play has to run before the first Update, since it chooses the
 * curve, the side and the two ends of the path, and it resets what an earlier flight left behind.
 * FindTarget serves both: Play lays the path with it, and Update shifts that path with the target.
 * FlyingSoulTemplates hands the pool's build functions to Templates and turns a FlyingSoulType
 * into a name.
 */
using System;
using System.Numerics;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A light that flies in a curve to a unit, wherever that goes, or to a place.</summary>
public sealed class FlyingSoul : Component
{
    // How far the path swings out, by the share that is flown.
    private static readonly Func<float, float>[] curves =
    [
        static share => MathF.Sin(share * MathF.PI),
        static share => MathF.Sin(share * MathF.PI) * (1.4f - share),
    ];

    /// <summary>Seconds of a flight, where the caller gives none.</summary>
    public float duration = 0.5f;

    /// <summary>
    /// Scales the sideways swing: with the first curve, 0.5 puts the light half a unit off the
    /// straight line at mid-flight, as sin(π/2) is 1.
    /// </summary>
    public float yDistance = 0.5f;
    public bool rotateByTangent;
    public PlayFmodSoundParam finishAudio;

    private Vector2 startPoint;
    private Vector2 targetPosition;
    /// <summary>
    /// Where the target stood when Play ran; it stays fixed for the flight, so that the target's
    /// later movement can be measured against it.
    /// </summary>
    private Vector2 end;

    // Displays serve again, so the flight goes to a unit and not to whatever shows it.
    private DungeonUnitDisplay followTarget;
    private int followUnit;
    private Vector2 lastTimeFollowTargetPostion;
    private Func<float, float> currentCurve;
    private float side;
    private float finalDuration;
    private float time;

    /// <param name="targetPosition">Zero to fly to the unit.</param>
    /// <param name="flyTime">Negative for the usual time.</param>
    public void Play(int targetID, Vector2 targetPosition, Vector2 startPoint, float flyTime)
    {
        // Only a negative time falls back to duration; zero is kept and ends the flight in the
        // first Update.
        finalDuration = flyTime < 0 ? duration : flyTime;
        (this.targetPosition, this.startPoint, time) = (targetPosition, startPoint, 0);
        followUnit = targetID;
        followTarget = DungeonUnitDisplayManager.Instance.GetDisplayById<DungeonUnitDisplay>(targetID);
        if (followTarget == null && targetPosition == Vector2.Zero)
        {
            Recyle();
            return;
        }

        FindTarget();
        // Must follow FindTarget, which has just written the position that is copied here.
        end = lastTimeFollowTargetPostion;
        side = GameRandom.Range(0, 2) == 0 ? 1 : -1;
        currentCurve = curves[GameRandom.Range(0, curves.Length)];
        Transform.Position = new Vector3(startPoint, 0);
    }

    public void Recyle() => GlobalPool.Despawn(GameObject);

    protected override void Update()
    {
        FindTarget();
        time += GameTime.Delta;
        // The test keeps a zero duration from dividing by zero and counts such a flight as
        // complete.
        var share = finalDuration <= 0 ? 1 : Math.Clamp(time / finalDuration, 0, 1);
        var way = end - startPoint;
        // A quarter turn of the way, so (3, 0) gives (0, 1) or (0, -1) by side. Normalizing a zero
        // vector would give NaN, hence the check for a flight that starts at its end.
        var across = way == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(new Vector2(-way.Y, way.X)) * side;
        var before = Transform.Position;

        // The path was laid to where the target stood, and moves with it.
        var place = startPoint + way * share + across * (yDistance * currentCurve(share)) + lastTimeFollowTargetPostion - end;
        Transform.Position = new Vector3(place, 0);
        if (rotateByTangent)
        {
            // Points along the step just made, in degrees: a step straight up gives 90.
            Transform.Rotation = MathF.Atan2(place.Y - before.Y, place.X - before.X) * (180 / MathF.PI);
        }

        // By now share is 1 and both curves are practically zero, so the light and its sound are
        // at the target's last known place.
        if (time >= finalDuration)
        {
            FmodPlayer.PlayEventOneShot(Transform.Position, finishAudio);
            Recyle();
        }
    }

    /// <summary>
    /// A fixed place wins over the unit. When the unit is gone, or its display shows another one,
    /// the last position is kept and the flight ends there.
    /// </summary>
    private void FindTarget()
    {
        if (targetPosition != Vector2.Zero)
        {
            lastTimeFollowTargetPostion = targetPosition;
        }
        else if (followTarget is { Alive: true, Entity: { } unit } && unit.UnitId == followUnit)
        {
            var body = followTarget.BodyPosition;
            lastTimeFollowTargetPostion = new Vector2(body.X, body.Y);
        }
    }
}

/// <summary>The lights that fly, by what they carry.</summary>
public static class FlyingSoulTemplates
{
    // By FlyingSoulType; what a common monster gives flies unseen.
    private static readonly (string Name, Color Color, string Picture)[] kinds =
    [
        default,
        ("flying_soul_to_ghost", Palette.Fog, null),
        ("flying_poison", Palette.Celadon, "icons/drop"),
        ("flying_boss_runestoneking_cube", Palette.Orchid, null),
        ("flying_Annie_Trail", Palette.Ember, null),
        ("flying_Bomb", Palette.MarigoldShade, "weapons/bomb"),
        ("flying_coin", Palette.Marigold, "props/loot/coin"),
        ("flying_white", Palette.Flash, null),
        ("flying_red", Palette.Persimmon, null),
        ("flying_blue", Palette.Cobalt, null),
        ("flying_yellow", Palette.Marigold, null),
    ];

    private static readonly PlayFmodSoundParam arrival = new() { name = "event:/weapon/flicker" };

    /// <summary>
    /// The cast turns a negative type into a huge number, so one comparison rejects both ends of
    /// the range. Type 0 is inside it but has no name, and gives null as well.
    /// </summary>
    public static string NameOf(FlyingSoulType type) => (uint)type < (uint)kinds.Length ? kinds[(int)type].Name : null;

    public static void Register()
    {
        foreach (var (name, color, picture) in kinds)
        {
            if (name != null)
            {
                // Each pass of the loop has its own variables, so each function builds its own
                // kind.
                Templates.Register("Displays/pool/" + name, () => Build(name, color, picture));
            }
        }
    }

    private static GameObject Build(string name, Color color, string picture)
    {
        var obj = new GameObject(name);
        obj.AddComponent<SortingGroup>().SortingLayer = "Effect";
        obj.AddComponent<FlyingSoul>().finishAudio = arrival;
        AddPicture(obj, "effects/glow", color, 0.5f).Additive = true;
        // The picture stays white to keep its own colours over the tinted glow. Without a picture,
        // a second, smaller glow makes a bright core.
        AddPicture(obj, picture ?? "effects/glow", Color.White, picture == null ? 0.16f : 0.8f).SortingOrder = 1;
        var trail = new GameObject("trail", obj.Transform).AddComponent<ParticleSystem>();
        trail.Effect = "soul_trail";
        trail.SortingOrder = -1;
        return obj;
    }

    private static SpriteRenderer AddPicture(GameObject parent, string sprite, Color color, float scale)
    {
        var obj = new GameObject(sprite, parent.Transform);
        obj.Transform.LocalScale = new Vector2(scale);
        var renderer = obj.AddComponent<SpriteRenderer>();
        renderer.Sprite = Sprites.Get(sprite);
        renderer.Color = color;
        return renderer;
    }
}
