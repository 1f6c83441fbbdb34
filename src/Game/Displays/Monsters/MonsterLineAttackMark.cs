/*
 * Draws the warning for an aimed attack from an AimWarning that others keep up to date. Show takes
 * an object from the cache and Begin ties it to the warning; Update then follows the aim through
 * Follow until the warning is over or has lingered long enough, and gives the object back. Draw
 * only reads the smoothed points that Follow has left, and makes lanes or rays of them.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Shows where an attack will go: a ray for each shot, a lane with arrows for a charge. It burns brighter once the aim is fixed.</summary>
public sealed class MonsterLineAttackMark : Renderer
{
    private const string Template = "Displays/monster_line_attack_mark";

    private const float LaneFlow = 1.5f;
    private const float BlinkSpeed = 40;

    /// <summary>Of ink, so that a ray is seen on any floor by who does not see its red.</summary>
    private const float RimWidth = 1.8f;
    private const float RimStrength = 1.3f;

    /// <summary>A ray is so pale where it meets a wall that it bounces off.</summary>
    private const float BendAlpha = 0.6f;

    /// <summary>
    /// Runs parallel to trails: the same index is the same line, and within it the same point.
    /// Follow keeps their counts equal.
    /// </summary>
    private readonly List<List<Vector2>> shown = [];
    private readonly List<List<Trail>> trails = [];
    /// <summary>
    /// Null while the object is not in use; Draw and Update then do nothing.
    /// </summary>
    private AimWarning warning;
    private float lockedTime;
    private Rect bounds;

    public Color LockedColor { get; set; } = Color.White;

    /// <summary>A piece of the lane, repeated along it.</summary>
    public Sprite Lane { get; set; }

    /// <summary>Its point; as wide as a piece.</summary>
    public Sprite LaneEnd { get; set; }

    public override Rect Bounds => bounds;

    public static void Show(ShowAimWarningLine e) =>
        ResourceCacheManager.Instance.SpawnGameoObjectByResourcePath(Template, true)?.GetComponent<MonsterLineAttackMark>()?.Begin(e.warning);

    public override void Draw(DrawList list)
    {
        if (warning == null)
        {
            return;
        }

        // While aiming this is 0. Once locked it swings between 1 and 0, beginning near 1, about
        // six times a second.
        var heat = warning.Locked ? 0.5f + 0.5f * MathF.Cos(lockedTime * BlinkSpeed) : 0;
        var ray = Look with { Tint = Color.Lerp(Look.Tint, LockedColor, heat) };
        // The rim is stronger than the ray but never above full: an alpha of 0.5 gives 0.65, one
        // of 0.9 gives 1.
        var rim = ray with { Tint = Palette.Ink.WithAlpha(MathF.Min(1, ray.Tint.A * RimStrength)) };
        var lane = Look.Plain with { Flash = LockedColor.WithAlpha(heat * 0.4f) };
        var width = warning.Width.AsFloat() + (warning.IsArea ? 2 * WarningMark.Margin : 0);
        foreach (var path in shown)
        {
            // Each step joins a point to the one before it, so a path of fewer than two points
            // draws nothing.
            for (var i = 1; i < path.Count; i++)
            {
                if (warning.IsArea)
                {
                    DrawLane(list, path[i - 1], path[i], width, lane);
                }
                else
                {
                    // With three points the first stretch fades to 0.6 at the bend and the second
                    // to 0 at the end.
                    var end = i == path.Count - 1 ? 0 : BendAlpha;
                    // Drawn first, so that the ray lies on top and the ink shows only beside it.
                    DrawRay(list, path[i - 1], path[i], width * RimWidth, end, rim);
                    DrawRay(list, path[i - 1], path[i], width, end, ray);
                }
            }
        }
    }

    protected override void Update()
    {
        if (warning == null)
        {
            return;
        }

        lockedTime += warning.Locked ? GameTime.Delta : 0;
        // Lingers of 0 sets no limit; the mark then stays until the warning itself is over.
        if (warning.IsOver || (warning.Lingers > 0 && lockedTime >= warning.Lingers.AsFloat()))
        {
            warning = null;
            ResourceCacheManager.Instance.DeSpawnOrDestroyGameObject(GameObject);
            return;
        }

        Follow();
    }

    private void DrawLane(DrawList list, Vector2 from, Vector2 to, float width, in Look look)
    {
        var scale = width / (Lane.Max.Y - Lane.Min.Y);
        var along = to - from;
        var length = along.Length();
        // A lane no longer than its point is left out, which also keeps a length of zero from the
        // division below.
        if (length <= LaneEnd.Max.X * scale)
        {
            return;
        }

        along /= length;
        // Where the pieces stop and the point begins. With a scale of 2 and a point 0.5 long, a
        // lane of 6 has 5 of pieces and 1 of point.
        var neck = to - along * (LaneEnd.Max.X * scale);
        LineRenderer.DrawTiled(list, Lane, from, neck, width, LaneFlow, look);
        list.Quad(LaneEnd, new Matrix3x2(along.X * scale, along.Y * scale, -along.Y * scale, along.X * scale, neck.X, neck.Y), look);
    }

    /// <summary>A strip that fades toward its end.</summary>
    private static void DrawRay(DrawList list, Vector2 from, Vector2 to, float width, float endAlpha, in Look look)
    {
        var along = to - from;
        if (along == Vector2.Zero)
        {
            return;
        }

        // At right angles to the ray and half its width long, so the corners lie evenly on both
        // sides.
        var side = Vector2.Normalize(new Vector2(-along.Y, along.X)) * (width / 2);
        var end = Color.White.WithAlpha(endAlpha);
        ReadOnlySpan<MeshVertex> corners =
        [
            new(from - side, default, Color.White), new(from + side, default, Color.White), new(to + side, default, end), new(to - side, default, end),
        ];
        list.Mesh(Texture.White, corners, [0, 1, 2, 0, 2, 3], Matrix3x2.Identity, look);
    }

    private void Begin(AimWarning aim)
    {
        warning = aim;
        lockedTime = 0;
        // Empty paths make Follow see a new count and reset the trails, so a reused mark does not
        // glide over from its last place. Lines that the new warning lacks draw nothing.
        shown.ForEach(static path => path.Clear());
        bounds = default;
    }

    private void Follow()
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var i = 0; i < warning.Lines.Count; i++)
        {
            if (i == shown.Count)
            {
                shown.Add([]);
                trails.Add([]);
            }

            var (path, trail, aim) = (shown[i], trails[i], warning.Lines[i]);
            if (path.Count != aim.Count)
            {
                CollectionsMarshal.SetCount(path, aim.Count);
                CollectionsMarshal.SetCount(trail, aim.Count);
                CollectionsMarshal.AsSpan(trail).Clear();
            }

            for (var k = 0; k < aim.Count; k++)
            {
                // By reference, so that Follow changes the trail in the list and not a copy.
                ref var point = ref CollectionsMarshal.AsSpan(trail)[k];
                point.Follow(new Vector2(aim[k].x.AsFloat(), aim[k].y.AsFloat()));
                path[k] = point.Shown.AsVector2();
                (min, max) = (Vector2.Min(min, path[k]), Vector2.Max(max, path[k]));
            }
        }

        // Without any point min stays above max, and the bounds are empty. Otherwise they grow
        // beyond the points, since the strips are wider than their middle line.
        bounds = min.X <= max.X ? Rect.FromCorners(min, max).Grow(warning.Width.AsFloat() * RimWidth) : default;
    }
}
