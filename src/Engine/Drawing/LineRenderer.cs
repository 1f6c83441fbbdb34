using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A band between two points of the world, plain or with a picture along it.</summary>
public sealed class LineRenderer : Renderer
{
    public Vector2 From { get; set; }

    public Vector2 To { get; set; }

    public float Width { get; set; } = 0.1f;

    /// <summary>So much ink on each side: a line that warns is seen on any floor by who does not see its red.</summary>
    public float Rim { get; set; }

    /// <summary>Repeated along the line, its own left end at the start.</summary>
    public Sprite Sprite { get; set; }

    /// <summary>Moves the picture along the line, in units a second.</summary>
    public float Flow { get; set; }

    public override Rect Bounds => Rect.FromCorners(Vector2.Min(From, To), Vector2.Max(From, To)).Grow(Width);

    public void SetPositions(Vector2 from, Vector2 to) => (From, To) = (from, to);

    public override void Draw(DrawList list)
    {
        if (Rim > 0)
        {
            list.Line(From, To, Width + 2 * Rim, Look with { Tint = Palette.Ink.WithAlpha(Color.A) });
        }

        if (Sprite == null)
        {
            list.Line(From, To, Width, Look);
        }
        else
        {
            DrawTiled(list, Sprite, From, To, Width, Flow, Look);
        }
    }

    /// <summary>Repeats a picture along a line.</summary>
    public static void DrawTiled(DrawList list, Sprite sprite, Vector2 from, Vector2 to, float width, float flow, in Look look)
    {
        var along = to - from;
        var length = along.Length();
        var size = sprite.Max - sprite.Min;
        var piece = size.X / size.Y * width;
        if (length <= 0 || piece <= 0.01f)
        {
            return;
        }

        along /= length;
        var matrix = new Matrix3x2(along.X, along.Y, -along.Y, along.X, from.X, from.Y);
        var shift = flow == 0 ? 0 : (float)(GameTime.Now * flow % piece);
        for (var place = shift > 0 ? shift - piece : shift; place < length; place += piece)
        {
            // The first and last pieces are cut off at the ends.
            var (start, end) = (float.Max(0, place), float.Min(length, place + piece));
            var uv = sprite.Uv;
            uv = new Rect(uv.X + uv.Width * (start - place) / piece, uv.Y, uv.Width * (end - start) / piece, uv.Height);
            list.Quad(sprite.Texture, uv, new Vector2(start, -width / 2), new Vector2(end, width / 2), matrix, look);
        }
    }
}
