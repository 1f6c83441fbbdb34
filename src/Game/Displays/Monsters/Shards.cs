using System;
using System.Collections.Generic;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>What is left of broken vessels: pieces of their own pictures fly off, bounce and lie on the floor for a while.</summary>
public sealed class Shards : Renderer
{
    private const int Most = 192;
    private const int WholeParts = 4;

    // Seconds
    private const float LieTime = 6;
    private const float FadeTime = 1.2f;

    private const float Gravity = -17;
    private const float Bounce = 0.45f;

    /// <summary>Pieces are a little too large, to be seen among the others.</summary>
    private const float Growth = 1.3f;

    /// <summary>Square units below which a part is not worth a piece.</summary>
    private const float Smallest = 0.012f;

    private static readonly ushort[] triangles = [0, 1, 2, 0, 2, 3];
    private static readonly List<(Sprite Sprite, Matrix3x2 Place)> parts = [];
    private static readonly Vector2[] rim = new Vector2[8];
    private static Shards instance;

    private readonly Piece[] pieces = new Piece[Most];
    private readonly MeshVertex[] mesh = new MeshVertex[4];
    private int next;

    private struct Piece
    {
        public Texture Texture;

        // Corners from its middle, and where they lie in the texture.
        public Vector2 A, B, C, D;
        public Vector2 UvA, UvB, UvC, UvD;

        /// <summary>On the floor below it.</summary>
        public Vector2 Place;
        public Vector2 Velocity;
        public float Height;
        public float Rise;
        public float Turn;
        public float Spin;
        public float Age;
    }

    public override Rect Bounds => Camera.Main?.WorldRect ?? default;

    private static Shards Instance
    {
        get
        {
            if (!instance.IsAlive())
            {
                instance = new GameObject("shards").AddComponent<Shards>();
                instance.SortingLayer = "CharacterBG";
                instance.SortingOrder = 50;
            }

            return instance;
        }
    }

    /// <summary>The figure goes to pieces as it stands.</summary>
    /// <param name="floor">Where it stands.</param>
    /// <param name="blow">The way the last hit went, as long as it was hard.</param>
    public static void Break(SkeletonAnimation figure, Vector2 floor, Vector2 blow)
    {
        parts.Clear();
        figure.GetPictures(parts);
        parts.Sort(static (a, b) => SizeOf(b).CompareTo(SizeOf(a)));
        for (var i = 0; i < parts.Count && i <= WholeParts && SizeOf(parts[i]) > Smallest; i++)
        {
            if (i == 0)
            {
                Instance.Cut(parts[i].Sprite, parts[i].Place, floor, blow);
            }
            else
            {
                Instance.Add(parts[i].Sprite, parts[i].Place, floor, blow, Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY);
            }
        }
    }

    /// <summary>Nothing is left of them on the next floor.</summary>
    public static void Clear()
    {
        if (instance.IsAlive())
        {
            Array.Clear(instance.pieces);
        }
    }

    public override void Draw(DrawList list)
    {
        foreach (ref readonly var piece in pieces.AsSpan())
        {
            if (piece.Texture == null)
            {
                continue;
            }

            mesh[0] = new MeshVertex(piece.A, piece.UvA, Color.White);
            mesh[1] = new MeshVertex(piece.B, piece.UvB, Color.White);
            mesh[2] = new MeshVertex(piece.C, piece.UvC, Color.White);
            mesh[3] = new MeshVertex(piece.D, piece.UvD, Color.White);

            // What lies is seen from above.
            var flat = piece.Height > 0 ? 1 : 0.8f;
            var matrix = Matrix3x2.CreateRotation(piece.Turn) * Matrix3x2.CreateScale(1, flat) * Matrix3x2.CreateTranslation(piece.Place.X, piece.Place.Y + piece.Height);
            list.Mesh(piece.Texture, mesh, triangles, matrix, Look.Tinted(Color.White.WithAlpha(Math.Clamp((LieTime + FadeTime - piece.Age) / FadeTime, 0, 1))));
        }
    }

    protected override void Update()
    {
        var delta = GameTime.Delta;
        foreach (ref var piece in pieces.AsSpan())
        {
            if (piece.Texture == null)
            {
                continue;
            }

            piece.Age += delta;
            if (piece.Age > LieTime + FadeTime)
            {
                piece = default;
                continue;
            }

            piece.Place += piece.Velocity * delta;
            piece.Turn += piece.Spin * delta;
            if (piece.Height <= 0 && piece.Rise <= 0)
            {
                continue;
            }

            piece.Rise += Gravity * delta;
            piece.Height += piece.Rise * delta;
            if (piece.Height <= 0)
            {
                piece.Height = 0;
                var springs = piece.Rise < -2;
                piece.Rise = springs ? -piece.Rise * Bounce : 0;
                piece.Velocity *= springs ? 0.6f : 0;
                piece.Spin *= springs ? 0.5f : 0;
            }
        }
    }

    private static float SizeOf((Sprite Sprite, Matrix3x2 Place) part)
    {
        var size = part.Sprite.Max - part.Sprite.Min;
        return MathF.Abs(size.X * size.Y * part.Place.GetDeterminant());
    }

    /// <summary>Six pieces round a point near the middle: two with a corner, and four slivers.</summary>
    private void Cut(Sprite sprite, in Matrix3x2 place, Vector2 floor, Vector2 blow)
    {
        var heart = new Vector2(GameRandom.Range(0.36f, 0.64f), GameRandom.Range(0.36f, 0.64f));
        (rim[0], rim[2], rim[4], rim[6]) = (Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY);
        rim[1] = new Vector2(Middle(), 0);
        rim[3] = new Vector2(1, Middle());
        rim[5] = new Vector2(Middle(), 1);
        rim[7] = new Vector2(0, Middle());
        Add(sprite, place, floor, blow, heart, rim[7], rim[0], rim[1]);
        Add(sprite, place, floor, blow, heart, rim[3], rim[4], rim[5]);
        foreach (var i in (ReadOnlySpan<int>)[1, 2, 5, 6])
        {
            Add(sprite, place, floor, blow, heart, rim[i], rim[i + 1], rim[i + 1]);
        }

        static float Middle() => GameRandom.Range(0.3f, 0.7f);
    }

    /// <summary>A piece with these corners, as shares of the picture.</summary>
    private void Add(Sprite sprite, in Matrix3x2 place, Vector2 floor, Vector2 blow, Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        ref var piece = ref pieces[next];
        next = (next + 1) % Most;
        piece = new Piece { Texture = sprite.Texture };
        (piece.A, piece.UvA) = Corner(sprite, place, a);
        (piece.B, piece.UvB) = Corner(sprite, place, b);
        (piece.C, piece.UvC) = Corner(sprite, place, c);
        (piece.D, piece.UvD) = Corner(sprite, place, d);
        var middle = (piece.A + piece.B + piece.C + piece.D) / 4;
        piece.A = (piece.A - middle) * Growth;
        piece.B = (piece.B - middle) * Growth;
        piece.C = (piece.C - middle) * Growth;
        piece.D = (piece.D - middle) * Growth;
        piece.Place = new Vector2(middle.X, floor.Y + GameRandom.Range(-0.12f, 0.12f));
        piece.Height = MathF.Max(0.05f, middle.Y - floor.Y);
        var away = new Vector2((middle.X - floor.X) * 4 + GameRandom.Range(-1.4f, 1.4f), GameRandom.Range(-1.3f, 1.3f));
        piece.Velocity = away + blow * GameRandom.Range(0.6f, 1.4f);
        piece.Rise = GameRandom.Range(2.2f, 5.2f);
        piece.Spin = GameRandom.Range(-11f, 11f);
    }

    private static (Vector2 Position, Vector2 Uv) Corner(Sprite sprite, in Matrix3x2 place, Vector2 share)
    {
        var uv = sprite.Uv;
        return (Vector2.Transform(sprite.Min + (sprite.Max - sprite.Min) * share, place), new Vector2(uv.X + uv.Width * share.X, uv.Y + uv.Height * (1 - share.Y)));
    }
}
