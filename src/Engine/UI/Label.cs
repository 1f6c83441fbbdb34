/*
 * Sets a text into letters and draws them as textured quads, with a shadow and an outline beneath.
 * The text is either the label's own or looked up in Texts by a key. A new text or style only
 * marks the label as changed; Build does the work once something draws it or asks for the result,
 * first the layout, then the pictures, redoing only what is out of date. Enabled labels stand in a
 * static set through which Labels.Refresh reaches them; others compare versions when they are
 * enabled.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Shows text.</summary>
public sealed class Label : Graphic, IMeasured
{
    /// <summary>
    /// Shared by the measuring methods, so a result must be read before the next measurement; the
    /// label's own layout stays as built.
    /// </summary>
    private static readonly TextLayout scratch = new();

    private TextLayout layout = new();
    private LetterPictures pictures = new();
    private TextStyle style = TextStyle.Body;
    private string text = "";
    private string key;
    private int textVersion;
    private bool changed = true;
    private Vector2 builtSize;
    /// <summary>
    /// 0 after a new layout, which makes Build renew the pictures too.
    /// </summary>
    private float builtScale;
    private int builtPages;

    public string Text
    {
        get => text;
        set
        {
            value ??= "";
            // Without this the next Refresh would replace the text by that of the old key.
            key = null;
            Show(value);
        }
    }

    /// <summary>The key of the text, which then follows the language; null for a text of its own.</summary>
    public string Key
    {
        get => key;
        set
        {
            // A null key leaves the present text standing, as Refresh then looks nothing up.
            key = value;
            Refresh();
        }
    }

    public TextStyle Style
    {
        get => style;
        set
        {
            style = value;
            Change();
        }
    }

    public TextVertical Vertical { get; set; } = TextVertical.Middle;

    /// <summary>The share of its letters that is written already; they stand where they will stay.</summary>
    public float Written { get; set; } = 1;

    public float FontSize
    {
        get => style.Size;
        set => Style = style with { Size = value };
    }

    /// <summary>The letters that are seen, line by line: without tags, and with "…" where the text was cut.</summary>
    public string ShownText
    {
        get
        {
            Build(GetComponent<UIRect>().Rect, 1);
            return layout.ToString();
        }
    }

    /// <summary>The size of its smallest letters in its own units, as they are drawn where the text had to shrink.</summary>
    public float SmallestLetters
    {
        get
        {
            Build(GetComponent<UIRect>().Rect, 1);
            // Starting from the style's size, the result never exceeds it, and a text without
            // letters gives that size.
            var smallest = style.Size;
            foreach (var letter in layout.Letters)
            {
                smallest = letter.Face == null ? smallest : Math.Min(smallest, letter.Size);
            }

            return smallest;
        }
    }

    /// <summary>The width of another text set as this one.</summary>
    public float MeasureText(string value)
    {
        scratch.Build(value, style with { Overflow = TextOverflow.Spill, Wrap = false, Rich = false }, float.PositiveInfinity, float.PositiveInfinity);
        return scratch.Size.X;
    }

    /// <summary>How far from the left end of such a text it is written on after so many of its characters.</summary>
    public float MeasureCaret(string value, int characters)
    {
        // Called only to fill the scratch layout, which PlaceAfter then reads.
        MeasureText(value);
        return scratch.PlaceAfter(characters);
    }

    public Vector2 Measure(float width)
    {
        scratch.Build(text, style with { Overflow = TextOverflow.Spill }, style.Wrap ? width : float.PositiveInfinity, float.PositiveInfinity);
        // Always a little wider than the text: 120.3 gives 121, and an even 120 also gives 121.
        return new Vector2(MathF.Ceiling(scratch.Size.X + 0.01f), scratch.Size.Y);
    }

    public override Rect Covers(Rect area)
    {
        // The last scale is used again so that asking for the area does not force pictures that
        // the next Draw would have to replace.
        Build(area, builtScale > 0 ? builtScale : 1);
        if (pictures.Letters.Count == 0)
        {
            return Block(area);
        }

        // The union starts from a real letter, since an empty rect would pull in the origin.
        var all = pictures.Letters[0].Area;
        foreach (var letter in pictures.Letters)
        {
            all = all.Union(letter.Area);
        }

        return all;
    }

    public override void Draw(UIPainter painter, Rect area)
    {
        if (text.Length == 0)
        {
            return;
        }

        Build(area, painter.RasterScale);
        var before = painter.Matrix;
        painter.Use(painter.SnappedMatrix());
        painter.UsesEffect = false;
        if (style.Shadow != Vector2.Zero)
        {
            // With an outline the shadow is cast by the rim, so that it has the shape of the
            // outlined letters.
            Draw(painter, style.Outline > 0 ? pictures.Rim : pictures.Letters, style.ShadowColor, style.Shadow, true);
        }

        if (style.Outline > 0)
        {
            Draw(painter, pictures.Rim, style.OutlineColor, Vector2.Zero, true);
        }

        painter.UsesEffect = true;
        Draw(painter, pictures.Letters, Color, Vector2.Zero, false);
        painter.Use(before);
    }

    /// <summary>Takes the text of its key anew.</summary>
    internal void Refresh()
    {
        textVersion = Texts.Version;
        if (key != null)
        {
            Show(Texts.Get(key));
        }
    }

    protected internal override void OnEnable()
    {
        Labels.Add(this);
        // A label that was disabled during a change of language was not in the set, and catches up
        // here.
        if (textVersion != Texts.Version)
        {
            Refresh();
            changed = true;
        }
    }

    protected internal override void OnDisable() => Labels.Remove(this);

    protected internal override void OnCloned(Component source)
    {
        // Build fills both objects in place, so the copy needs its own; they start empty, hence
        // the mark.
        layout = new TextLayout();
        pictures = new LetterPictures();
        changed = true;
    }

    private void Show(string value)
    {
        if (text != value)
        {
            text = value;
            Change();
        }
    }

    private void Change()
    {
        changed = true;
        // Only a rect that follows its content has to be laid out again for a new text or style.
        if (GetComponent<UIRect>() is { } rect && (rect.AutoWidth || rect.AutoHeight))
        {
            rect.MarkDirty();
        }
    }

    private void Draw(UIPainter painter, List<LetterPictures.Part> parts, Color color, Vector2 shift, bool plain)
    {
        // Shadow and outline fade with the label: an outline alpha of 0.8 under a label alpha of
        // 0.5 gives 0.4.
        var look = Look.Tinted(plain ? color.WithAlpha(color.A * Color.A) : color);
        // Rounded up, so a part begun is shown whole: 10 parts at 0.25 give 3.
        var count = (int)MathF.Ceiling(parts.Count * Math.Clamp(Written, 0, 1));
        for (var i = 0; i < count; i++)
        {
            var part = parts[i];
            var seen = part.Colored && !plain ? Look.Tinted(part.Color.WithAlpha(part.Color.A * Color.A)) : look;
            painter.Quad(part.Texture, part.Uv, shift == Vector2.Zero ? part.Area : part.Area with { X = part.Area.X + shift.X, Y = part.Area.Y + shift.Y }, seen);
        }
    }

    private Rect Block(Rect area)
    {
        var size = layout.Size;
        var x = style.Align switch
        {
            TextAlign.Left => area.X,
            TextAlign.Center => area.Center.X - size.X / 2,
            _ => area.X + area.Width - size.X,
        };
        // Y runs upwards: in an area from 0 to 100, a text 30 high starts at 70 for Top, 35 for
        // Middle and 0 otherwise.
        var y = Vertical switch
        {
            TextVertical.Top => area.Y + area.Height - size.Y,
            TextVertical.Middle => area.Center.Y - size.Y / 2,
            _ => area.Y,
        };
        return new Rect(x, y, size.X, size.Y);
    }

    private void Build(Rect area, float scale)
    {
        if (changed || builtSize != area.Size)
        {
            layout.Build(text, style, area.Width, area.Height);
            (changed, builtSize, builtScale) = (false, area.Size, 0);
        }

        // The version is noted before the pictures are built, so if building them raises it, the
        // next call builds them again.
        if (builtScale != scale || builtPages != PicturePages.Version)
        {
            (builtScale, builtPages) = (scale, PicturePages.Version);
            pictures.Build(layout, Block(area), style.Outline, scale);
        }
    }
}

/// <summary>The labels on screen, which follow the language at once; hidden ones do when they appear.</summary>
internal static class Labels
{
    private static readonly HashSet<Label> shown = [];

    public static void Add(Label label) => shown.Add(label);

    public static void Remove(Label label) => shown.Remove(label);

    public static void Refresh()
    {
        // Runs over a copy, so that labels may join or leave the set meanwhile.
        foreach (var label in new List<Label>(shown))
        {
            label.Refresh();
        }
    }

    public static void Clear() => shown.Clear();
}
