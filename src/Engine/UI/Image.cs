using System;
using System.Numerics;

namespace Gravenmoor.Engine;

public enum ImageFill
{
    /// <summary>The whole picture.</summary>
    Whole,
    Right,
    Left,
    Up,
    Down,

    /// <summary>Clockwise from the top, as for a cooldown.</summary>
    Clock,
}

/// <summary>A sprite, a texture or a plain area.</summary>
public class Image : Graphic, IMeasured
{
    private Sprite sprite;

    public virtual Sprite Sprite
    {
        get => sprite;
        set
        {
            if (sprite != value)
            {
                sprite = value;
                if (GetComponent<UIRect>() is { } rect && (rect.AutoWidth || rect.AutoHeight))
                {
                    rect.MarkDirty();
                }
            }
        }
    }

    /// <summary>Shown instead of the sprite.</summary>
    public Texture Texture { get; set; }

    /// <summary>Keeps the picture's proportions.</summary>
    public bool Fit { get; set; } = true;

    /// <summary>Large enough to leave no part of the area empty, in the picture's proportions: what reaches beyond is for the window's edge to cut.</summary>
    public bool Cover { get; set; }

    public ImageFill Fill { get; set; }

    /// <summary>Repeats the picture in its own size, every second row shifted by that much.</summary>
    public float? Tile { get; set; }

    /// <summary>From 0 to 1, of a picture that fills.</summary>
    public float Amount { get; set; } = 1;

    public Vector2 Measure(float width) => sprite?.Size ?? Vector2.Zero;

    public override void Draw(UIPainter painter, Rect area)
    {
        var look = Painted;
        if (sprite == null)
        {
            DrawPart(painter, Texture ?? Texture.White, Rect.Unit, area, look);
        }
        else if (Tile is { } shift)
        {
            DrawTiles(painter, area, shift, look);
        }
        else if (sprite.Border != Vector4.Zero && Fill == ImageFill.Whole)
        {
            painter.Sliced(sprite, area, look);
        }
        else
        {
            // The sprite's quad leaves out empty rims; its place in the whole picture is kept.
            var whole = Cover || Fit ? Fitted(area, sprite.Size, Cover) : area;
            DrawPart(painter, sprite.Texture, sprite.Uv, Trimmed(whole), look);
        }
    }

    public override Rect Covers(Rect area) => sprite == null || sprite.Border != Vector4.Zero ? area : Trimmed(Fit ? Fitted(area, sprite.Size) : area);

    internal static Rect Fitted(Rect area, Vector2 size, bool cover = false)
    {
        if (size.X <= 0 || size.Y <= 0)
        {
            return area;
        }

        var (across, up) = (area.Width / size.X, area.Height / size.Y);
        var scale = cover ? Math.Max(across, up) : Math.Min(across, up);
        var fitted = size * scale;
        var corner = area.Center - fitted / 2;
        return new Rect(corner.X, corner.Y, fitted.X, fitted.Y);
    }

    private Rect Trimmed(Rect whole)
    {
        // Sprites know their quad round the pivot, not where the picture's rim was: a trimmed one is centred by its quad.
        var quad = (sprite.Max - sprite.Min) * 100;
        if (sprite.Size.X <= 0 || sprite.Size.Y <= 0)
        {
            return whole;
        }

        var size = whole.Size * quad / sprite.Size;
        var corner = whole.Center - size / 2;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }

    /// <summary>From the upper left corner; a mask cuts off what reaches beyond.</summary>
    private void DrawTiles(UIPainter painter, Rect area, float shift, in Look look)
    {
        var size = sprite.Size;
        for (var row = 0; size.X > 1 && size.Y > 1 && row * size.Y < area.Height; row++)
        {
            for (var x = row % 2 == 0 || shift == 0 ? 0 : shift - size.X; x < area.Width; x += size.X)
            {
                painter.Sprite(sprite, new Rect(area.X + x, area.Y + area.Height - (row + 1) * size.Y, size.X, size.Y), look);
            }
        }
    }

    private void DrawPart(UIPainter painter, Texture texture, Rect uv, Rect area, in Look look)
    {
        var part = Math.Clamp(Amount, 0, 1);
        switch (Fill)
        {
            case ImageFill.Right:
                painter.Quad(texture, uv with { Width = uv.Width * part }, area with { Width = area.Width * part }, look);
                break;
            case ImageFill.Left:
                painter.Quad(texture, new Rect(uv.X + uv.Width * (1 - part), uv.Y, uv.Width * part, uv.Height), new Rect(area.X + area.Width * (1 - part), area.Y, area.Width * part, area.Height), look);
                break;
            case ImageFill.Up:
                painter.Quad(texture, new Rect(uv.X, uv.Y + uv.Height * (1 - part), uv.Width, uv.Height * part), area with { Height = area.Height * part }, look);
                break;
            case ImageFill.Down:
                painter.Quad(texture, uv with { Height = uv.Height * part }, new Rect(area.X, area.Y + area.Height * (1 - part), area.Width, area.Height * part), look);
                break;
            case ImageFill.Clock when part < 1:
                DrawClock(painter, texture, uv, area, part, look);
                break;
            default:
                painter.Quad(texture, uv, area, look);
                break;
        }
    }

    /// <summary>A fan of triangles from the middle to the edge, up to the hand of the clock.</summary>
    private static void DrawClock(UIPainter painter, Texture texture, Rect uv, Rect area, float part, Look look)
    {
        Span<MeshVertex> corners = stackalloc MeshVertex[7];
        Span<ushort> triangles = stackalloc ushort[15];
        ReadOnlySpan<float> stops = [0, 0.125f, 0.375f, 0.625f, 0.875f, 1];
        corners[0] = Corner(Vector2.Zero);
        var count = 1;
        foreach (var stop in stops)
        {
            var at = Math.Min(stop, part);
            var (sin, cos) = MathF.SinCos(at * MathF.Tau);
            corners[count++] = Corner(new Vector2(sin, cos) / Math.Max(MathF.Abs(sin), MathF.Abs(cos)));
            if (stop >= part)
            {
                break;
            }
        }

        var used = 0;
        for (var i = 2; i < count; i++)
        {
            triangles[used++] = 0;
            triangles[used++] = (ushort)(i - 1);
            triangles[used++] = (ushort)i;
        }

        look.Tint = look.Tint.WithAlpha(look.Tint.A * painter.Alpha);
        painter.List.Mesh(texture, corners[..count], triangles[..used], painter.Matrix, look);

        MeshVertex Corner(Vector2 direction) => new(
            area.Center + direction * area.Size / 2,
            new Vector2(uv.X + uv.Width * (0.5f + direction.X / 2), uv.Y + uv.Height * (0.5f - direction.Y / 2)),
            Color.White);
    }
}
