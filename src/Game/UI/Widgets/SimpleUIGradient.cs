using System;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Colours a widget along one axis, from the bottom up or from the left.</summary>
public sealed class SimpleUIGradient : MeshEffect
{
    public enum Type
    {
        Vertical = 0,
        Horizontal = 1,
    }

    public Type GradientType;
    public float Offset;

    /// <summary>Evenly spread colours: "persimmon, marigold". A letter has corners only at its edges, so one line of text shows the first and the last.</summary>
    public string gradient
    {
        set => colors = Array.ConvertAll(value.Split(','), static name => Palette.TryRead(name, out var color) ? color : throw new FormatException($"{name} is no colour"));
    }

    private Color[] colors = [];

    public override Color ColorAt(Vector2 position, Rect bounds, Color color)
    {
        if (colors.Length == 0)
        {
            return color;
        }

        var (at, from, length) = GradientType == Type.Vertical ? (position.Y, bounds.Y, bounds.Height) : (position.X, bounds.X, bounds.Width);
        var t = Math.Clamp(length > 0 ? (at - from) / length - Offset : 0, 0, 1) * (colors.Length - 1);
        var first = Math.Min((int)t, colors.Length - 1);
        return Color.Lerp(colors[first], colors[Math.Min(first + 1, colors.Length - 1)], t - first);
    }
}
