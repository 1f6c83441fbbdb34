/*
 * Walks a widget tree depth first and turns it into quads and meshes in a DrawList. Begin must
 * come first, as it sets the target and resets what Draw hands down in fields: opacity, shift and
 * soft edge. Draw puts these back before it returns, so siblings don't affect each other. Graphics
 * call back into Sprite, Sliced, Fill or Quad, which all end in Quad; that draws plainly, or
 * through Shaded when colours or opacity vary within the quad.
 */
using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Draws a tree of widgets, the first child lowest. Graphics draw through it in their own units, y up.</summary>
public sealed class UIPainter
{
    private const float DisabledAlpha = 0.5f;

    private DrawList list;
    private Matrix3x2 toList;
    /// <summary>
    /// Movement on top of the transforms, in canvas units: Appear, the shrinking of a press and the
    /// offset of content gather here on the way down.
    /// </summary>
    private Matrix3x2 shift;
    /// <summary>
    /// Set anew for each widget. What Use puts here stays until then, so later graphics of the same
    /// widget and its mask see it too.
    /// </summary>
    private Matrix3x2 matrix;
    private float alpha;
    private MeshEffect effect;
    private Rect effectBounds;
    /// <summary>
    /// The area whose edges fade, in the draw list's units like softness; it counts only while
    /// softness isn't zero.
    /// </summary>
    private Rect soft;
    private Vector2 softness;
    private bool snap;

    /// <summary>Pixels of a unit of the canvas.</summary>
    public float PixelScale { get; private set; }

    /// <summary>Pixels a unit at which letters and panels are drawn; small changes of size only stretch what is there.</summary>
    public float RasterScale { get; private set; }

    /// <summary>
    /// What a graphic draws straight into the list gets neither Alpha nor the effect nor the soft
    /// edge; Quad adds these.
    /// </summary>
    public DrawList List => list;

    /// <summary>Off while a graphic draws what its colouring leaves alone, such as the rim of letters.</summary>
    internal bool UsesEffect { get; set; } = true;

    /// <summary>From the widget to the draw list.</summary>
    public ref readonly Matrix3x2 Matrix => ref matrix;

    public float Alpha => alpha;

    internal void Begin(DrawList target, in Matrix3x2 canvasToList, float pixelScale, bool snap)
    {
        list = target;
        toList = canvasToList;
        PixelScale = pixelScale;
        this.snap = snap;
        shift = Matrix3x2.Identity;
        alpha = 1;
        softness = default;
    }

    internal void Draw(GameObject obj)
    {
        if (!obj.ActiveSelf)
        {
            return;
        }

        UIRect rect = null;
        UIGroup group = null;
        Mask mask = null;
        Selectable control = null;
        MeshEffect colouring = null;
        Appear appear = null;
        var components = obj.Components;
        for (var i = 0; i < components.Count; i++)
        {
            switch (components[i])
            {
                case UIRect found:
                    rect = found;
                    break;
                case UIGroup { Enabled: true } found:
                    group = found;
                    break;
                case Mask { Enabled: true } found:
                    mask = found;
                    break;
                case Selectable found:
                    control = found;
                    break;
                case MeshEffect { Enabled: true } found:
                    colouring = found;
                    break;
                case Appear found:
                    appear = found;
                    break;
            }
        }

        // Saved before the group's share is multiplied in. The early return below restores only
        // this, because shift hasn't been touched by then.
        var outerAlpha = alpha;
        alpha *= group?.Alpha ?? 1;
        if (rect == null || alpha <= 0.002f)
        {
            alpha = outerAlpha;
            return;
        }

        var outerShift = shift;
        var world = obj.Transform.WorldMatrix;
        if (appear != null)
        {
            alpha *= appear.Apply(Vector2.Transform(rect.Area.Center, world), ref shift);
        }

        if (control != null)
        {
            alpha *= control is { Interactable: false, Dims: true } ? DisabledAlpha : 1;
            Press(control, rect, world);
        }

        // The order matters: widget to canvas, then the shift in canvas units, then the draw list.
        matrix = world * shift * toList;
        var area = rect.Area;
        var offset = Vector2.Zero;
        // A second pass, because the colouring may stand after the graphic in the list of
        // components.
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is Graphic { Enabled: true } graphic)
            {
                effect = colouring;
                effectBounds = colouring == null ? area : graphic.Covers(area);
                // The length of the first row is the widget's scale even when it is turned: scaled
                // by 2 and turned a quarter, M11 is 0 and M12 is 2. The shift is left out, so a
                // press doesn't change the raster size.
                RasterScale = ScaleFor(new Vector2(world.M11, world.M12).Length());
                graphic.Draw(this, area);
                offset += graphic.ContentOffset;
            }
        }

        effect = null;
        // Changed only after the graphics are drawn, so their offset moves the children and not
        // themselves.
        shift = offset == Vector2.Zero ? shift : Matrix3x2.CreateTranslation(offset) * shift;
        DrawChildren(obj, mask, area);
        if (control != null && UIEvents.ShowsFocus(control))
        {
            var framed = control.Framed ?? rect;
            // The children have overwritten the matrix. With outerShift the frame follows neither
            // the shrinking nor the appearing of its control.
            matrix = framed.Transform.WorldMatrix * outerShift * toList;
            Clay.DrawFocus(this, framed.Area);
            DrawSigns(obj);
        }

        (shift, alpha) = (outerShift, outerAlpha);
    }

    public void Sprite(Sprite sprite, Rect area, in Look look) => Quad(sprite.Texture, sprite.Uv, area, look);

    /// <summary>Stretches all but the sprite's border.</summary>
    public void Sliced(Sprite sprite, Rect area, in Look look)
    {
        var border = sprite.Border;
        // Both borders shrink alike when the area is too small for them. Borders of 20 and 20 in a
        // width of 30 give 0.75, so each takes 15 and the middle column, left with no width, is
        // skipped below. The inner Max avoids dividing by zero where there is no border.
        var shrink = Math.Min(1, Math.Min(area.Width / Math.Max(1, border.X + border.Z), area.Height / Math.Max(1, border.Y + border.W)));
        var perPixel = sprite.Uv.Size / sprite.Size;
        Span<float> xs = [0, border.X * shrink, area.Width - border.Z * shrink, area.Width];
        Span<float> ys = [0, border.Y * shrink, area.Height - border.W * shrink, area.Height];
        Span<float> us = [0, border.X * perPixel.X, sprite.Uv.Width - border.Z * perPixel.X, sprite.Uv.Width];
        Span<float> vs = [0, border.Y * perPixel.Y, sprite.Uv.Height - border.W * perPixel.Y, sprite.Uv.Height];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                if (xs[column + 1] > xs[column] && ys[row + 1] > ys[row])
                {
                    // Rows count from the top: v grows downwards from the sprite's edge, while y
                    // is measured down from the upper edge of the area.
                    var uv = new Rect(sprite.Uv.X + us[column], sprite.Uv.Y + vs[row], us[column + 1] - us[column], vs[row + 1] - vs[row]);
                    Quad(sprite.Texture, uv, new Rect(area.X + xs[column], area.Y + area.Height - ys[row + 1], xs[column + 1] - xs[column], ys[row + 1] - ys[row]), look);
                }
            }
        }
    }

    public void Fill(Rect area, in Look look) => Quad(Texture.White, Rect.Unit, area, look);

    public void Quad(Texture texture, Rect uv, Rect area, in Look look)
    {
        var seen = look;
        seen.Tint = look.Tint.WithAlpha(look.Tint.A * alpha);
        // One plain quad will do only while its colour and opacity are even; otherwise its corners
        // need values of their own.
        if ((effect == null || !UsesEffect) && softness == Vector2.Zero)
        {
            list.Quad(texture, uv, area.Min, area.Max, matrix, seen);
        }
        else
        {
            Shaded(texture, uv, area, seen);
        }
    }

    /// <summary>Where the widget's own point 0,0 lies, moved to a whole pixel when the widget is neither turned nor scaled.</summary>
    internal Matrix3x2 SnappedMatrix()
    {
        // Rounding would make a widget jump while it turns or grows, so those keep their exact
        // matrix. The scale may differ from PixelScale by a thousandth.
        if (!snap || MathF.Abs(matrix.M12) > 0.0001f || MathF.Abs(matrix.M11 - PixelScale) > 0.001f * PixelScale)
        {
            return matrix;
        }

        return matrix with { M31 = MathF.Round(matrix.M31), M32 = MathF.Round(matrix.M32) };
    }

    /// <summary>Draws with another matrix, for graphics that place their parts by pixels.</summary>
    internal void Use(in Matrix3x2 other) => matrix = other;

    private void DrawChildren(GameObject obj, Mask mask, Rect area)
    {
        // A mask without softness leaves the outer soft edge in force; one with softness replaces
        // it until its children are drawn.
        var (outerSoft, outerSoftness) = (soft, softness);
        if (mask != null)
        {
            var clip = area.Transform(matrix);
            list.PushClip(clip, mask.Shape(area, matrix * list.View));
            if (mask.Softness != Vector2.Zero)
            {
                // Softness is given in the widget's units and needed in those of the list. Abs
                // keeps it positive where y is flipped: 10 with M22 at -2 becomes 20.
                var scale = new Vector2(MathF.Abs(matrix.M11), MathF.Abs(matrix.M22));
                softness = mask.Softness * scale;
                soft = obj.GetComponent<ScrollRect>()?.FadingArea(clip, softness, scale) ?? clip;
            }
        }

        for (var i = 0; i < obj.Transform.ChildCount; i++)
        {
            Draw(obj.Transform.GetChild(i).GameObject);
        }

        if (mask != null)
        {
            list.PopClip();
            (soft, softness) = (outerSoft, outerSoftness);
        }
    }

    /// <summary>Once more, since the frame of the control has crossed them.</summary>
    private void DrawSigns(GameObject control)
    {
        // The shift is still the one the children had, so the signs land where they were, but the
        // control's own mask no longer clips them.
        for (var i = 0; i < control.Transform.ChildCount; i++)
        {
            var child = control.Transform.GetChild(i).GameObject;
            if (child.GetComponent<IEdgeSign>() != null)
            {
                Draw(child);
            }
        }
    }

    private float ScaleFor(float widget)
    {
        // Near its natural size a widget keeps the exact pixel scale, so small pulses don't have
        // it rasterised anew.
        if (snap && widget is > 0.7f and < 1.3f)
        {
            return PixelScale;
        }

        const float step = 1.25f;
        // Goes up to the next power of 1.25, unless the one below is less than a fifth of a step
        // away: 3 gives 3.05, but 2 gives 1.95. The floor of 0.05 keeps the logarithm finite at
        // scale zero.
        return MathF.Pow(step, MathF.Ceiling(MathF.Log(Math.Max(widget * PixelScale, 0.05f), step) - 0.2f));
    }

    /// <summary>A pressed control without a button of clay shrinks a little round its middle, but not what fills the screen.</summary>
    private void Press(Selectable control, UIRect rect, in Matrix3x2 world)
    {
        var scale = control.AdvancePress();
        if (scale != 1 && !rect.Bleed)
        {
            var middle = Vector2.Transform(rect.Area.Center, world);
            // The scaling comes before the shift gathered so far, since the middle is taken from
            // the unshifted world matrix.
            shift = Matrix3x2.CreateScale(scale, middle) * shift;
        }
    }

    /// <summary>A quad whose corners have colours of their own, cut where the soft edge of the mask begins and ends.</summary>
    private void Shaded(Texture texture, Rect uv, Rect area, in Look look)
    {
        var painted = UsesEffect ? effect : null;
        // Two ends and at most four cuts make 6 a side, hence 36 corners and 5 x 5 cells of 6
        // indices, which is 150.
        Span<float> xs = stackalloc float[6];
        Span<float> ys = stackalloc float[6];
        var columns = Cuts(area.X, area.Width, matrix.M11, matrix.M31, soft.X, soft.Width, softness.X, xs);
        var rows = Cuts(area.Y, area.Height, matrix.M22, matrix.M32, soft.Y, soft.Height, softness.Y, ys);
        Span<MeshVertex> corners = stackalloc MeshVertex[36];
        Span<ushort> triangles = stackalloc ushort[150];
        var count = 0;
        var used = 0;
        for (var row = 0; row < rows; row++)
        {
            for (var column = 0; column < columns; column++)
            {
                var at = new Vector2(xs[column], ys[row]);
                var share = (at - area.Min) / Vector2.Max(area.Size, new Vector2(0.001f));
                // The v is turned round because y points up in the widget: the upper edge, with
                // share 1, gets uv.Y.
                var texel = new Vector2(uv.X + uv.Width * share.X, uv.Y + uv.Height * (1 - share.Y));
                var color = painted == null ? Color.White : painted.ColorAt(at, effectBounds, look.Tint);
                corners[count] = new MeshVertex(at, texel, color.WithAlpha(color.A * Softened(Vector2.Transform(at, matrix))));
                if (row > 0 && column > 0)
                {
                    // Each corner past the first row and column closes the cell behind it. With 2
                    // columns, corner 3 gives 0, 1, 3 and 0, 3, 2.
                    var (a, b) = ((ushort)(count - columns - 1), (ushort)(count - columns));
                    ReadOnlySpan<ushort> two = [a, b, (ushort)count, a, (ushort)count, (ushort)(count - 1)];
                    two.CopyTo(triangles[used..]);
                    used += 6;
                }

                count++;
            }
        }

        // An effect replaces the colour, so only the opacity of the look is left.
        var seen = look;
        seen.Tint = painted == null ? look.Tint : Color.White.WithAlpha(look.Tint.A);
        list.Mesh(texture, corners[..count], triangles[..used], matrix, seen);
    }

    /// <summary>
    /// Opacity rises from 0 at the nearer edge to 1 at the depth of the softness, and both axes
    /// multiply: 5 pixels deep of 20 across and halfway in the other gives 0.125. An axis without
    /// softness counts as 1.
    /// </summary>
    private float Softened(Vector2 pixel)
    {
        var inside = Vector2.Min(pixel - soft.Min, soft.Max - pixel);
        var x = softness.X > 0 ? Math.Clamp(inside.X / softness.X, 0, 1) : 1;
        return softness.Y > 0 ? x * Math.Clamp(inside.Y / softness.Y, 0, 1) : x;
    }

    /// <summary>
    /// Opacity runs straight between corners, so the fade needs one wherever it starts or stops.
    /// Writes the rising places in widget units and returns their number, 2 to 6. Start 0, length
    /// 100, scale 2, origin 10 and a soft area from 10, 200 long with softness 20, give 0, 10, 90,
    /// 100.
    /// </summary>
    private static int Cuts(float start, float length, float scale, float origin, float softStart, float softLength, float softness, Span<float> into)
    {
        into[0] = start;
        var count = 1;
        if (softness > 0 && scale != 0)
        {
            ReadOnlySpan<float> edges = [softStart, softStart + softness, softStart + softLength - softness, softStart + softLength];
            for (var i = 0; i < edges.Length; i++)
            {
                // With a negative scale the edges are taken from the far end, so that they still
                // rise once turned back into widget units.
                var edge = (edges[scale > 0 ? i : edges.Length - 1 - i] - origin) / scale;
                // Leaves out cuts beyond the quad, at its ends or not past the one before, which
                // would make empty or reversed cells.
                if (edge > into[count - 1] + 0.01f && edge < start + length - 0.01f)
                {
                    into[count++] = edge;
                }
            }
        }

        into[count++] = start + length;
        return count;
    }
}
