using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A picture to draw: a part of a texture and where it lies around its pivot.</summary>
public sealed class Sprite
{
    public string Name { get; init; }

    public Texture Texture { get; init; }

    /// <summary>The part of the texture, from 0 to 1 with y down.</summary>
    public Rect Uv { get; init; } = Rect.Unit;

    /// <summary>Lower left corner of the drawn area in units, the pivot at 0,0 and y up.</summary>
    public Vector2 Min { get; init; }

    public Vector2 Max { get; init; }

    /// <summary>The whole picture in design pixels, empty rims included.</summary>
    public Vector2 Size { get; init; }

    /// <summary>Design pixels left, top, right and bottom that keep their size when the picture is stretched.</summary>
    public Vector4 Border { get; init; }

    public static Sprite FromTexture(Texture texture, float pixelsPerUnit = 100)
    {
        var half = new Vector2(texture.Width, texture.Height) / (2 * pixelsPerUnit);
        return new Sprite { Texture = texture, Min = -half, Max = half, Size = half * 200 };
    }

    public override string ToString() => Name;
}
