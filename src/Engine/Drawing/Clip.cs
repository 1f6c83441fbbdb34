using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Where a drawing may leave something: an upright area in pixels, and perhaps a shape within it.</summary>
internal readonly record struct Clip(Rect Area, ClipShape Shape);

/// <summary>The opaque parts of a picture, stretched over an area that may be turned.</summary>
public sealed class ClipShape
{
    internal Texture Texture { get; private set; }

    internal Rect Uv { get; private set; }

    /// <summary>From pixels to the area, whose corners are 0,0 and 1,1.</summary>
    internal Matrix3x2 ToArea { get; private set; }

    /// <param name="sprite">None for the whole area.</param>
    /// <param name="toPixels">From the area's space to the pixels that are drawn to.</param>
    public void Set(Sprite sprite, Rect area, in Matrix3x2 toPixels)
    {
        (Texture, Uv) = (sprite?.Texture ?? Texture.White, sprite?.Uv ?? Rect.Unit);
        Matrix3x2.Invert(toPixels, out var back);
        ToArea = back * Matrix3x2.CreateTranslation(-area.Min) * Matrix3x2.CreateScale(Vector2.One / area.Size);
    }
}
