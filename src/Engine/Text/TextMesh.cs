/*
 * Draws a text as quads centred on the object's origin, building them in two stages and only when
 * needed. The setters of the text and style just mark the layout as stale; the next use of Size,
 * Bounds or Draw lays the letters out anew. Draw then makes pictures from that layout for the
 * current view and puts the rim's quads down before the letters', so that the letters cover it. A
 * new layout sets builtScale to 0, which makes the pictures follow, so Layout has to run before
 * BuildPictures.
 */
using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Text in the world, round its object's place. 100 units of its letters are one of the world.</summary>
public sealed class TextMesh : Renderer
{
    private const float Unit = 0.01f;

    private TextLayout layout = new();
    private LetterPictures pictures = new();
    private TextStyle style = TextStyle.Body with { Cut = FontCut.Condensed };
    private string text = "";
    private bool changed = true;
    private float builtScale;
    private int builtPages;

    public string Text
    {
        get => text;
        set
        {
            // Or-ing keeps a change that still waits for its layout when the same text is set
            // again.
            changed |= text != value;
            text = value ?? "";
        }
    }

    public float FontSize
    {
        get => style.Size;
        set => Style = style with { Size = value };
    }

    /// <summary>Width of the rim round the letters.</summary>
    public float Outline
    {
        get => style.Outline;
        set => Style = style with { Outline = value };
    }

    public TextStyle Style
    {
        get => style;
        set => (style, changed) = (value, true);
    }

    /// <summary>In units of the world, before the object's own scale.</summary>
    public Vector2 Size
    {
        get
        {
            Layout();
            return layout.Size * Unit;
        }
    }

    public override Rect Bounds
    {
        get
        {
            // The layout's size leaves out the rim, so its width is added on each side.
            var half = Size / 2 + new Vector2(style.Outline * Unit);
            return Rect.FromCorners(-half, half).Transform(Transform.WorldMatrix);
        }
    }

    public override void Draw(DrawList list)
    {
        Layout();
        BuildPictures(new Vector2(list.View.M11, list.View.M12).Length() * Unit);
        // The left matrix works first: letters shrink to units of the world, then take the
        // object's place.
        var matrix = Matrix3x2.CreateScale(Unit) * Transform.WorldMatrix;
        foreach (var part in pictures.Rim)
        {
            Draw(list, part, style.OutlineColor.WithAlpha(style.OutlineColor.A * Color.A), matrix);
        }

        foreach (var part in pictures.Letters)
        {
            // Coloured parts keep their own colour and take only the alpha of Color, so fading the
            // object fades them too.
            Draw(list, part, part.Colored ? part.Color.WithAlpha(part.Color.A * Color.A) : Color, matrix);
        }
    }

    protected internal override void OnCloned(Component source)
    {
        (layout, pictures) = (new TextLayout(), new LetterPictures());
        // The new layout is empty; this has the next Layout fill it and, through builtScale, the
        // pictures as well.
        changed = true;
    }

    private void Draw(DrawList list, in LetterPictures.Part part, Color color, in Matrix3x2 matrix) =>
        list.Quad(part.Texture, part.Uv, part.Area.Min, part.Area.Max, matrix, Look with { Tint = color });

    private void Layout()
    {
        if (changed)
        {
            // With no limit to the area nothing wraps, shrinks or is cut; only line feeds in the
            // text begin a new line.
            layout.Build(text, style, float.PositiveInfinity, float.PositiveInfinity);
            (changed, builtScale) = (false, 0);
        }
    }

    /// <summary>A camera that slowly changes its view does not have every letter drawn anew in each frame.</summary>
    private void BuildPictures(float scale)
    {
        // Pictures built at scale 1 serve from about 0.91 to 1.11. A changed page version rebuilds
        // them at any scale.
        if (MathF.Abs(scale - builtScale) > 0.1f * scale || builtPages != PicturePages.Version)
        {
            (builtScale, builtPages) = (scale, PicturePages.Version);
            var size = layout.Size;
            pictures.Build(layout, new Rect(-size.X / 2, -size.Y / 2, size.X, size.Y), style.Outline, scale);
        }
    }
}
