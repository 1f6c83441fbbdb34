/*
 * Keeps timed polylines and circles and draws them on the main camera's post-render list. Callers
 * go through Instance; arrows, shapes and colliders are broken down into entries of the two lists.
 * OnPostRender draws first and clears afterwards, so an entry with a duration of 0 still shows
 * once unless ClearLines is called before.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using Lockstead.Physics2D;

namespace Brindlex;

public struct LineGroup
{
    /// <summary>
    /// Null or empty draws nothing, yet the group counts until it expires.
    /// </summary>
    public Vector3[] points;
    public Color color;
    public float startTime;
    public float duration;
}

public struct CircleGroup
{
    public Vector3 center;
    public float radius;
    public Color color;
    public float startTime;
    public float duration;
}

/// <summary>Lines over the game view for a while: attack areas, ranges, colliders.</summary>
public sealed class GameDrawLines : Component
{
    private const float CircleStep = 0.01f;

    private static readonly float halfLineWidth = 0.02f;
    private static GameDrawLines instance;

    private readonly List<LineGroup> list = [];
    private readonly List<CircleGroup> circleList = [];

    /// <summary>Joins the last point with the first.</summary>
    public bool closeLine = true;

    public static GameDrawLines Instance
    {
        get
        {
            // The component sits on the main camera's object and goes with it; the replacement
            // starts with empty lists unless that camera already has one.
            if (!instance.IsAlive())
            {
                instance = Camera.Main.GameObject.GetOrAddComponent<GameDrawLines>();
            }

            return instance;
        }
    }

    public int Count => list.Count + circleList.Count;

    private static float Now => (float)GameTime.Now;

    /// <summary>
    /// Takes the group as it is, so the caller must set startTime from the game clock; left at 0,
    /// it expires once the clock reaches duration.
    /// </summary>
    public void Draw(LineGroup group) => list.Add(group);

    public void Draw(Vector3[] points, Color color, float duration) =>
        Draw(new LineGroup { points = points, color = color, startTime = Now, duration = duration });

    public void Draw(LSVector2[] points, Color color, float duration) =>
        Draw(Array.ConvertAll(points, static point => point.ToVector()), color, duration);

    public void DrawCircle(Vector3 center, float radius, Color color, float duration) =>
        circleList.Add(new CircleGroup { center = center, radius = radius, color = color, startTime = Now, duration = duration });

    /// <summary>
    /// The length of direction is the length of the shaft. Each barb is 0.25 long whatever that
    /// length, and a zero direction has none.
    /// </summary>
    public void DrawArrow(Vector3 from, Vector3 direction, Color color, float duration)
    {
        var tip = from + direction;
        Draw([from, tip], color, duration);
        foreach (var barb in Barbs(direction))
        {
            Draw([tip, tip + barb * 0.25f], color, duration);
        }
    }

    /// <summary>Polygons and circles.</summary>
    public void DrawShape(LSVector2 position, Shape shape, Color color, float duration)
    {
        // Other kinds of shape add nothing.
        switch (shape)
        {
            case PolygonShape polygon:
                Draw(Array.ConvertAll(polygon.Vertices, vertex => (vertex + position).ToVector()), color, duration);
                break;
            case CircleShape circle:
                DrawCircle((circle.Position + position).ToVector(), circle.Radius.AsFloat(), color, duration);
                break;
        }
    }

    public void DrawCollider(LSCollider2D collider, Color color, float duration)
    {
        if (collider == null)
        {
            return;
        }

        foreach (var shape in collider.Shapes)
        {
            DrawShape(collider.Body.Position, shape, color, duration);
        }
    }

    /// <summary>Drops what has had its time.</summary>
    public void ClearLines()
    {
        var now = Now;
        // Started at 10 with a duration of 2, a group goes once the clock reads 12.
        list.RemoveAll(group => group.duration <= now - group.startTime);
        circleList.RemoveAll(group => group.duration <= now - group.startTime);
    }

    protected override void OnPostRender()
    {
        if (Count > 0)
        {
            DrawConnectingLines(Camera.PostList);
            ClearLines();
        }
    }

    private void DrawConnectingLines(DrawList target)
    {
        foreach (var group in list)
        {
            // With null points the comparison is false and the loop is skipped.
            for (var i = 1; i < group.points?.Length; i++)
            {
                DrawLine(target, group.points[i - 1], group.points[i], group.color);
            }

            if (closeLine && group.points?.Length > 0)
            {
                DrawLine(target, group.points[^1], group.points[0], group.color);
            }
        }

        foreach (var circle in circleList)
        {
            // Some 629 short lines; the last starts before a full turn and ends at or past it,
            // which closes the circle.
            for (var angle = 0f; angle < MathF.Tau; angle += CircleStep)
            {
                DrawLine(target, OnCircle(circle, angle), OnCircle(circle, angle + CircleStep), circle.color);
            }
        }
    }

    private static Vector3 OnCircle(in CircleGroup circle, float angle) =>
        circle.center + new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0) * circle.radius;

    /// <summary>
    /// Z is dropped here, so depth has no effect on the picture.
    /// </summary>
    private static void DrawLine(DrawList target, Vector3 from, Vector3 to, Color color) =>
        target.Line(new Vector2(from.X, from.Y), new Vector2(to.X, to.Y), 2 * halfLineWidth, color);

    /// <summary>Four short ways back from the tip, 20 degrees to each side and before and behind the view.</summary>
    private static IEnumerable<Vector3> Barbs(Vector3 direction)
    {
        // A zero vector has no direction, and normalizing it would give NaN.
        if (direction == Vector3.Zero)
        {
            yield break;
        }

        var forward = Vector3.Normalize(direction);
        // The cross product with a parallel axis is zero and cannot be normalized, so a nearly
        // vertical arrow takes Z instead of Y.
        var reference = MathF.Abs(forward.Y) > 0.999f ? Vector3.UnitZ : Vector3.UnitY;
        var right = Vector3.Normalize(Vector3.Cross(reference, forward));
        var up = Vector3.Cross(forward, right);
        var (sin, cos) = MathF.SinCos(20 * (MathF.PI / 180));
        foreach (var side in new[] { up, -up, right, -right })
        {
            // Pointing along +X, up is +Y and gives about (-0.94, 0.34, 0). The pair along right
            // differs only in Z, so drawn flat it lies on the shaft.
            yield return -forward * cos + side * sin;
        }
    }
}
