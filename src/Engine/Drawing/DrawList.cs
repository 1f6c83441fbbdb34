using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Gravenmoor.Engine;

/// <summary>A corner of a mesh; the colour is multiplied with the look's tint.</summary>
public readonly record struct MeshVertex(Vector2 Position, Vector2 Uv, Color Color);

[StructLayout(LayoutKind.Sequential, Pack = 1)]
internal struct Vertex
{
    public Vector2 Position;
    public Vector2 Uv;
    public uint Tint;
    public uint Flash;
    public uint Effects;
}

/// <summary>
/// Collects pictures in any order, sorts them by layer, order and depth, and draws them in as few calls as their
/// textures allow. Equal ones keep the order in which they came.
/// </summary>
public sealed class DrawList
{
    internal struct Command
    {
        public ulong Major;
        public ulong Minor;
        public int FirstVertex;
        public int Vertices;
        public int FirstIndex;
        public int Indices;
        public Texture Texture;
        public Material Material;
        public int Clip;
    }

    private struct Order : IComparable<Order>
    {
        public ulong Major;
        public ulong Minor;
        public int Index;

        public readonly int CompareTo(Order other)
        {
            var by = Major.CompareTo(other.Major);
            by = by != 0 ? by : Minor.CompareTo(other.Minor);
            return by != 0 ? by : Index - other.Index;
        }
    }

    // One command must fit into one upload.
    private const int LargestCommand = BatchRenderer.Capacity / 2;

    private readonly List<Clip> clips = [];
    private readonly Stack<int> clipStack = new();
    private Vertex[] vertices = new Vertex[4096];
    private ushort[] indices = new ushort[8192];
    private Command[] commands = new Command[256];
    private Order[] orders = new Order[256];
    private int vertexCount;
    private int indexCount;
    private int commandCount;
    private Matrix3x2 view = Matrix3x2.Identity;
    private Rect visible;
    private ulong major;
    private ulong minor;
    private bool sorted = true;
    private int clip;

    /// <summary>The area in pixels that is drawn to.</summary>
    public int Width { get; private set; }

    public int Height { get; private set; }

    public ref readonly Matrix3x2 View => ref view;

    /// <summary>Draw calls of the last flush.</summary>
    public int Batches { get; private set; }

    internal RenderTexture Target { get; private set; }

    /// <summary>Starts anew; the matrix takes the list's space to pixels with y down.</summary>
    public void Begin(in Matrix3x2 toPixels, int width, int height, RenderTexture target = null)
    {
        view = toPixels;
        (Width, Height, Target) = (width, height, target);
        vertexCount = indexCount = commandCount = 0;
        clips.Clear();
        clipStack.Clear();
        visible = new Rect(0, 0, width, height);
        clips.Add(new Clip(visible, null));
        clip = 0;
        sorted = true;
        Sort(0, 0);
    }

    /// <summary>Narrows drawing to a part of the target, for cameras that fill only some of it.</summary>
    internal void Limit(Rect pixels)
    {
        visible = pixels.Intersect(visible);
        clips[0] = new Clip(visible, null);
    }

    /// <summary>The key of all that follows. Lower layers and orders lie behind, and so does greater depth.</summary>
    public void Sort(int layer, int order, float depth = 0) => (major, minor) = (Key(layer, order, depth), 0);

    /// <summary>Sorts within a group that takes its place as a whole.</summary>
    internal void Sort(ulong group, int groupId, int layer, int order, float depth)
    {
        major = group;
        minor = (ulong)(ushort)groupId << 48 | (ulong)(byte)layer << 40 | (ulong)(ushort)(Math.Clamp(order, -32768, 32767) + 32768) << 24 | DepthBits(depth) >> 8;
    }

    internal static ulong Key(int layer, int order, float depth) =>
        (ulong)(byte)layer << 56 | (ulong)(Math.Clamp(order, -0x7FFFFF, 0x7FFFFF) + 0x800000) << 32 | DepthBits(depth);

    public void Quad(Sprite sprite, in Matrix3x2 matrix, in Look look, Material material = null) =>
        Quad(sprite.Texture, sprite.Uv, sprite.Min, sprite.Max, matrix, look, material);

    /// <summary>The part <paramref name="uv"/> of a texture; min is where its lower left corner goes as seen, max its upper right, whichever way y runs.</summary>
    public void Quad(Texture texture, Rect uv, Vector2 min, Vector2 max, in Matrix3x2 matrix, in Look look, Material material = null)
    {
        var toPixels = matrix * view;
        var origin = Vector2.Transform(min, toPixels);
        var right = Vector2.TransformNormal(new Vector2(max.X - min.X, 0), toPixels);
        var up = Vector2.TransformNormal(new Vector2(0, max.Y - min.Y), toPixels);
        var center = origin + (right + up) / 2;
        var reach = (Vector2.Abs(right) + Vector2.Abs(up)) / 2;
        if (center.X + reach.X < visible.X || center.X - reach.X > visible.X + visible.Width
            || center.Y + reach.Y < visible.Y || center.Y - reach.Y > visible.Y + visible.Height)
        {
            return;
        }

        var first = Reserve(texture, material, 4, 6);
        var tint = look.PackTint();
        var flash = look.PackFlash();
        var effects = look.PackEffects();
        var corners = vertices.AsSpan(vertexCount, 4);
        var (left, top) = (uv.X, uv.Y);
        var (far, bottom) = (uv.X + uv.Width, uv.Y + uv.Height);
        corners[0] = new Vertex { Position = origin, Uv = new Vector2(left, bottom), Tint = tint, Flash = flash, Effects = effects };
        corners[1] = new Vertex { Position = origin + right, Uv = new Vector2(far, bottom), Tint = tint, Flash = flash, Effects = effects };
        corners[2] = new Vertex { Position = origin + right + up, Uv = new Vector2(far, top), Tint = tint, Flash = flash, Effects = effects };
        corners[3] = new Vertex { Position = origin + up, Uv = new Vector2(left, top), Tint = tint, Flash = flash, Effects = effects };
        vertexCount += 4;

        var triangles = indices.AsSpan(indexCount, 6);
        triangles[0] = first;
        triangles[1] = (ushort)(first + 1);
        triangles[2] = (ushort)(first + 2);
        triangles[3] = first;
        triangles[4] = (ushort)(first + 2);
        triangles[5] = (ushort)(first + 3);
        indexCount += 6;
    }

    public void Mesh(Texture texture, ReadOnlySpan<MeshVertex> mesh, ReadOnlySpan<ushort> triangles, in Matrix3x2 matrix, in Look look, Material material = null)
    {
        if (mesh.IsEmpty || mesh.Length > LargestCommand || triangles.Length > LargestCommand * 3)
        {
            return;
        }

        var toPixels = matrix * view;
        var first = Reserve(texture, material, mesh.Length, triangles.Length);
        var flash = look.PackFlash();
        var effects = look.PackEffects();
        var tinted = look;
        for (var i = 0; i < mesh.Length; i++)
        {
            tinted.Tint = look.Tint * mesh[i].Color;
            vertices[vertexCount++] = new Vertex
            {
                Position = Vector2.Transform(mesh[i].Position, toPixels),
                Uv = mesh[i].Uv,
                Tint = tinted.PackTint(),
                Flash = flash,
                Effects = effects,
            };
        }

        foreach (var index in triangles)
        {
            indices[indexCount++] = (ushort)(first + index);
        }
    }

    public void Line(Vector2 from, Vector2 to, float width, in Look look, Material material = null)
    {
        var along = to - from;
        var length = along.Length();
        if (length > 0)
        {
            along /= length;
            var matrix = new Matrix3x2(along.X, along.Y, -along.Y, along.X, from.X, from.Y);
            Quad(Texture.White, Rect.Unit, new Vector2(0, -width / 2), new Vector2(length, width / 2), matrix, look, material);
        }
    }

    public void Fill(Rect area, in Look look) => Quad(Texture.White, Rect.Unit, area.Min, area.Max, Matrix3x2.Identity, look);

    /// <summary>
    /// Shows what follows only inside the upright area, given in the list's space; nested ones narrow it further. Within it a
    /// shape may cut more away; of several the innermost counts.
    /// </summary>
    public void PushClip(Rect area, ClipShape shape = null)
    {
        clipStack.Push(clip);
        visible = area.Transform(view).Intersect(visible);
        clips.Add(new Clip(visible, shape ?? clips[clip].Shape));
        clip = clips.Count - 1;
    }

    public void PopClip()
    {
        clip = clipStack.Pop();
        visible = clips[clip].Area;
    }

    /// <summary>Draws all that was collected and begins anew with the same view.</summary>
    public void Flush()
    {
        Batches = 0;
        if (commandCount > 0)
        {
            for (var i = 0; i < commandCount; i++)
            {
                orders[i] = new Order { Major = commands[i].Major, Minor = commands[i].Minor, Index = i };
            }

            if (!sorted)
            {
                orders.AsSpan(0, commandCount).Sort();
            }

            PicturePages.Upload();
            var renderer = BatchRenderer.Shared;
            renderer.Begin(this);
            for (var i = 0; i < commandCount; i++)
            {
                ref readonly var command = ref commands[orders[i].Index];
                renderer.Add(command, clips[command.Clip], vertices.AsSpan(command.FirstVertex, command.Vertices), indices.AsSpan(command.FirstIndex, command.Indices));
            }

            Batches = renderer.End();
        }

        vertexCount = indexCount = commandCount = 0;
        sorted = true;
    }

    /// <summary>Makes room and gives the number of the first new vertex within its command.</summary>
    private ushort Reserve(Texture texture, Material material, int newVertices, int newIndices)
    {
        if (vertexCount + newVertices > vertices.Length)
        {
            Array.Resize(ref vertices, Math.Max(vertices.Length * 2, vertexCount + newVertices));
        }

        if (indexCount + newIndices > indices.Length)
        {
            Array.Resize(ref indices, Math.Max(indices.Length * 2, indexCount + newIndices));
        }

        if (commandCount > 0)
        {
            ref var last = ref commands[commandCount - 1];
            if (last.Major == major && last.Minor == minor && last.Texture == texture && last.Material == material && last.Clip == clip
                && last.Vertices + newVertices <= LargestCommand && last.Indices + newIndices <= LargestCommand * 3)
            {
                var first = (ushort)last.Vertices;
                last.Vertices += newVertices;
                last.Indices += newIndices;
                return first;
            }

            sorted &= last.Major < major || (last.Major == major && last.Minor <= minor);
        }

        if (commandCount == commands.Length)
        {
            Array.Resize(ref commands, commandCount * 2);
            Array.Resize(ref orders, commandCount * 2);
        }

        commands[commandCount++] = new Command
        {
            Major = major,
            Minor = minor,
            FirstVertex = vertexCount,
            Vertices = newVertices,
            FirstIndex = indexCount,
            Indices = newIndices,
            Texture = texture,
            Material = material,
            Clip = clip,
        };
        return 0;
    }

    // Greater depth first, so that the sorted bits rise toward the viewer.
    private static uint DepthBits(float depth)
    {
        var bits = BitConverter.SingleToUInt32Bits(depth == 0 ? 0 : depth);
        return ~((bits & 0x80000000) != 0 ? ~bits : bits | 0x80000000);
    }
}
