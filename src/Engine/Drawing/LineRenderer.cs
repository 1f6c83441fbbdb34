using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A band between two points of the world, plain or with a picture along it.</summary>
public sealed class LineRenderer : Renderer
{
    public Vector2 From { get; set; }

    public Vector2 To { get; set; }

    public float Width { get; set; } = 0.1f;

    /// <summary>Repeated along the line, its own left end at the start.</summary>
    public Sprite Sprite { get; set; }

    /// <summary>Moves the picture along the line, in units a second.</summary>
    public float Flow { get; set; }

    public override Rect Bounds => Rect.FromCorners(Vector2.Min(From, To), Vector2.Max(From, To)).Grow(Width);

    public void SetPositions(Vector2 from, Vector2 to) => (From, To) = (from, to);

    public override void Draw(DrawList list)
    {
        if (Sprite == null)
        {
            list.Line(From, To, Width, Look);
            return;
        }

        var along = To - From;
        var length = along.Length();
        var size = Sprite.Max - Sprite.Min;
        var piece = size.X / size.Y * Width;
        if (length <= 0 || piece <= 0.01f)
        {
            return;
        }

        along /= length;
        var matrix = new Matrix3x2(along.X, along.Y, -along.Y, along.X, From.X, From.Y);
        var shift = Flow == 0 ? 0 : (float)(GameTime.Now * Flow % piece);
        for (var start = shift > 0 ? shift - piece : shift; start < length; start += piece)
        {
            // The first and last pieces are cut off at the ends.
            var (from, to) = (float.Max(0, start), float.Min(length, start + piece));
            var uv = Sprite.Uv;
            uv = new Rect(uv.X + uv.Width * (from - start) / piece, uv.Y, uv.Width * (to - from) / piece, uv.Height);
            list.Quad(Sprite.Texture, uv, new Vector2(from, -Width / 2), new Vector2(to, Width / 2), matrix, Look);
        }
    }
}

/// <summary>Triangles of the caller's making, in the object's space.</summary>
public sealed class MeshRenderer : Renderer
{
    private MeshVertex[] vertices = [];
    private ushort[] triangles = [];
    private Rect local;

    public Texture Texture { get; set; }

    public Material Material { get; set; }

    public override Rect Bounds => local.Transform(Transform.WorldMatrix);

    public void SetMesh(MeshVertex[] corners, ushort[] indices)
    {
        (vertices, triangles, local) = (corners, indices, default);
        for (var i = 0; i < corners.Length; i++)
        {
            var point = new Rect(corners[i].Position.X, corners[i].Position.Y, 0, 0);
            local = i == 0 ? point : local.Union(point);
        }
    }

    public override void Draw(DrawList list) => list.Mesh(Texture ?? Texture.White, vertices, triangles, Transform.WorldMatrix, Look, Material);
}
