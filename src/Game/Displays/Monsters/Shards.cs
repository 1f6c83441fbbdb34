using System;
using System.Collections.Generic;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>
/// What is left of broken vessels: pieces of their own pictures fly off and bounce. Once they lie they are part of the floor,
/// dim and soon gone, so that nobody takes them for foes or loot.
/// </summary>
public sealed class Shards : Component
{
    private const int Most = 192;
    private const int WholeParts = 4;

    // Seconds, from when a piece lies still
    private const float DimTime = 0.3f;
    private const float LieTime = 1.4f;
    private const float FadeTime = 0.6f;

    /// <summary>How much of its own colours a piece loses on the floor.</summary>
    private const float Dimness = 0.62f;

    private const float Gravity = -17;
    private const float Bounce = 0.45f;

    /// <summary>Units from the middle of a piece to its farthest corner.</summary>
    private const float Largest = 0.2f;

    /// <summary>Square units below which a part is not worth a piece.</summary>
    private const float Smallest = 0.012f;

    private static readonly List<(Sprite Sprite, Matrix3x2 Place)> parts = [];
    private static readonly Vector2[] rim = new Vector2[8];
    private static Shards instance;

    private readonly Piece[] pieces = new Piece[Most];
    private int next;
    private Scene room;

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

        /// <summary>Seconds since it came to rest.</summary>
        public float Rest;
        public bool Lies;
    }

    private static Shards Instance
    {
        get
        {
            if (!instance.IsAlive())
            {
                instance = new GameObject("shards").AddComponent<Shards>();
                AddLayer(false, 50);
                AddLayer(true, 1);
            }

            return instance;
        }
    }

    /// <summary>The figure goes to pieces as it stands.</summary>
    /// <param name="floor">Where it stands.</param>
    /// <param name="blow">The way the last hit went, as long as it was hard.</param>
    /// <param name="room">Whose walls hold the pieces.</param>
    public static void Break(SkeletonAnimation figure, Vector2 floor, Vector2 blow, Scene room)
    {
        Instance.room = room;
        parts.Clear();
        figure.GetPictures(parts);

        // What looks at you lives.
        parts.RemoveAll(static part => part.Sprite.Name.Contains("/eyes", StringComparison.Ordinal));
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
            instance.room = null;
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

            if (piece.Lies)
            {
                piece.Rest += delta;
                if (piece.Rest > LieTime + FadeTime)
                {
                    piece = default;
                }

                continue;
            }

            var place = piece.Place + piece.Velocity * delta;
            if (room == null || room.IsWalkable(place.ToLSVector2(), GroundMaterialDatabase.Instance.AllPassMask))
            {
                piece.Place = place;
            }
            else
            {
                piece.Velocity *= -Bounce;
            }

            piece.Turn += piece.Spin * delta;
            piece.Rise += Gravity * delta;
            piece.Height += piece.Rise * delta;
            if (piece.Height <= 0)
            {
                piece.Height = 0;
                piece.Lies = piece.Rise >= -2;
                piece.Rise *= -Bounce;
                piece.Velocity *= 0.6f;
                piece.Spin *= 0.5f;
            }
        }
    }

    private static void AddLayer(bool lying, int order)
    {
        var layer = instance.GameObject.AddComponent<ShardLayer>();
        layer.Shards = instance;
        layer.Lying = lying;
        layer.SortingLayer = "CharacterBG";
        layer.SortingOrder = order;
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
        piece.A -= middle;
        piece.B -= middle;
        piece.C -= middle;
        piece.D -= middle;
        var farthest = MathF.Sqrt(MathF.Max(MathF.Max(piece.A.LengthSquared(), piece.B.LengthSquared()), MathF.Max(piece.C.LengthSquared(), piece.D.LengthSquared())));
        var size = MathF.Min(1, Largest / farthest);
        piece.A *= size;
        piece.B *= size;
        piece.C *= size;
        piece.D *= size;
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

    /// <summary>Pieces in the air cover the floor and its signs; those that lie are covered by them.</summary>
    private sealed class ShardLayer : Renderer
    {
        private static readonly ushort[] triangles = [0, 1, 2, 0, 2, 3];
        private readonly MeshVertex[] mesh = new MeshVertex[4];

        public Shards Shards { get; set; }

        public bool Lying { get; set; }

        public override Rect Bounds => Camera.Main?.WorldRect ?? default;

        public override void Draw(DrawList list)
        {
            foreach (ref readonly var piece in Shards.pieces.AsSpan())
            {
                if (piece.Texture == null || piece.Lies != Lying)
                {
                    continue;
                }

                mesh[0] = new MeshVertex(piece.A, piece.UvA, Color.White);
                mesh[1] = new MeshVertex(piece.B, piece.UvB, Color.White);
                mesh[2] = new MeshVertex(piece.C, piece.UvC, Color.White);
                mesh[3] = new MeshVertex(piece.D, piece.UvD, Color.White);

                // What lies is seen from above.
                var matrix = Matrix3x2.CreateRotation(piece.Turn) * Matrix3x2.CreateScale(1, Lying ? 0.8f : 1) * Matrix3x2.CreateTranslation(piece.Place.X, piece.Place.Y + piece.Height);
                var dim = Dimness * Math.Clamp(piece.Rest / DimTime, 0, 1);
                var look = new Look(Color.White.WithAlpha((1 - dim / 2) * Math.Clamp((LieTime + FadeTime - piece.Rest) / FadeTime, 0, 1))) { Flash = Palette.Dusk.WithAlpha(dim) };
                list.Mesh(piece.Texture, mesh, triangles, matrix, look);
            }
        }
    }
}
