using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Lets a widget come into view whenever it is switched on: it fades in, from aside or from a smaller size.</summary>
public sealed class Appear : Component
{
    private const float TurnTime = 0.05f;

    private double start;

    /// <summary>Where it comes from, counted from its place.</summary>
    public Vector2 From { get; set; }

    /// <summary>Its size at first.</summary>
    public float Size { get; set; } = 1;

    public float Delay { get; set; }

    public float Time { get; set; } = 0.28f;

    /// <summary>By name: pop, fade, up, down, left, right.</summary>
    public void Set(string kind) => (From, Size) = kind switch
    {
        "fade" => (Vector2.Zero, 1f),
        "pop" => (Vector2.Zero, 0.8f),
        "up" => (new Vector2(0, -90), 1),
        "down" => (new Vector2(0, 90), 1),
        "left" => (new Vector2(120, 0), 1),
        "right" => (new Vector2(-120, 0), 1),
        _ => throw new FormatException("one of pop, fade, up, down, left, right"),
    };

    /// <summary>A row of a list that opens: it comes up a little after the one above it.</summary>
    public static void InTurn(GameObject row, int index)
    {
        var appear = row.GetOrAddComponent<Appear>();
        appear.Set("up");
        appear.Delay = index * TurnTime;
        appear.OnEnable();
    }

    protected internal override void OnEnable() => start = GameTime.UnscaledNow;

    /// <summary>How it is seen now: opacity, and its change of place and size round that point.</summary>
    internal float Apply(Vector2 middle, ref Matrix3x2 shift)
    {
        var at = (float)Math.Clamp((GameTime.UnscaledNow - start - Delay) / Time, 0, 1);
        if (at >= 1)
        {
            return 1;
        }

        var size = Size + (1 - Size) * Ease.OutBack.At(at);
        shift = Matrix3x2.CreateScale(size, middle) * Matrix3x2.CreateTranslation(From * (1 - Ease.OutCubic.At(at))) * shift;
        return Math.Min(1, at * 2);
    }
}
