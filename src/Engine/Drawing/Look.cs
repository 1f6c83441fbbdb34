using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>How a picture is coloured. All of it rides in the vertices, so that no change of look costs a draw call.</summary>
public struct Look
{
    public static readonly Look Plain = new(Color.White);

    public Look(Color tint)
    {
        Tint = tint;
        Brightness = 1;
    }

    public Color Tint;

    /// <summary>Painted over the fills, not the dark outlines; the opacity says how strongly.</summary>
    public Color Flash;

    /// <summary>1 is unchanged, up to 4.</summary>
    public float Brightness;

    /// <summary>0 is coloured, 1 grey.</summary>
    public float Gray;

    /// <summary>Adds its light to what lies behind.</summary>
    public bool Additive;

    public readonly Look Tinted(Color by) => this with { Tint = Tint * by };

    public static implicit operator Look(Color tint) => new(tint);

    internal readonly uint PackTint()
    {
        var alpha = Tint.A;
        return Color.Pack(new Vector4(Tint.R * alpha, Tint.G * alpha, Tint.B * alpha, Additive ? 0 : alpha));
    }

    internal readonly uint PackFlash() => Flash.A <= 0 ? 0 : Color.Pack(Flash.AsVector());

    /// <summary>The texture's slot is filled in when the batch is known.</summary>
    internal readonly uint PackEffects()
    {
        var gray = (uint)(Math.Clamp(Gray, 0, 1) * 255);
        var brightness = (uint)Math.Clamp(Brightness * 63.75f, 0, 255);
        return gray << 8 | brightness << 16;
    }
}
