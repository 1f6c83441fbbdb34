using System.Numerics;

namespace Gravenmoor.Engine;

public enum TextAlign
{
    Left,
    Center,
    Right,
}

public enum TextVertical
{
    Top,
    Middle,
    Bottom,
}

public enum TextOverflow
{
    /// <summary>Runs on beyond the area.</summary>
    Spill,

    /// <summary>What does not fit ends in "…".</summary>
    Ellipsis,

    /// <summary>The letters shrink until all fits, and what is still too long ends in "…".</summary>
    Shrink,
}

/// <summary>How a text is set.</summary>
public struct TextStyle
{
    public FontCut Cut;
    public float Size;
    public float LineSpacing;
    public bool Wrap;
    public bool Rich;

    /// <summary>All in capitals.</summary>
    public bool Caps;
    public TextOverflow Overflow;
    public TextAlign Align;

    /// <summary>Width of the rim round the letters.</summary>
    public float Outline;
    public Color OutlineColor;
    public Vector2 Shadow;
    public Color ShadowColor;

    public static readonly TextStyle Body = new()
    {
        Cut = FontCut.SemiBold,
        Size = 26,
        LineSpacing = 1,
        Rich = true,
        Align = TextAlign.Center,
        OutlineColor = Palette.Ink,
        ShadowColor = Palette.Ink,
    };
}
