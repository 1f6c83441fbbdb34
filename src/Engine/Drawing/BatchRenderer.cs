/*
 * Turns the sorted commands of one DrawList into draw calls. Flush calls Begin, then Add for each
 * command in order, then End. Add copies vertices and indices into arrays that all lists share,
 * while SlotFor extends the last batch or opens another; Submit uploads and draws them when the
 * arrays are full and once more at the end. Only one list can be in progress at a time, because
 * the arrays and counters belong to the shared instance.
 */
using System;
using System.Numerics;
using Raylib_cs;

namespace Gravenmoor.Engine;

/// <summary>
/// Puts sorted commands into as few draw calls as possible: up to eight textures share one. Without a window it only counts.
/// </summary>
internal sealed unsafe class BatchRenderer
{
    /// <summary>
    /// In vertices. DrawList keeps a command to half of this, so one always fits after a Submit,
    /// and every index fits into a ushort.
    /// </summary>
    public const int Capacity = 16384;

    private const int Slots = 8;

    // Behind the textures to choose from comes the one that cuts them out.
    private const int SlotsWithShape = 4;
    /// <summary>
    /// Quads take 4 vertices and 6 indices, so they run out of vertices first; only meshes that
    /// reuse vertices more often can fill this.
    /// </summary>
    private const int IndexCapacity = Capacity * 3;

    // The card may still read the last upload while the next one is written.
    private const int Buffers = 6;

    /// <summary>
    /// One draw call: a run of the index array and a run of the texture array, with the material
    /// and clip that all of it shares.
    /// </summary>
    private struct Batch
    {
        public Material Material;
        public Clip Clip;
        public int FirstIndex;
        public int Indices;
        public int FirstTexture;
        public int Textures;
    }

    public static readonly BatchRenderer Shared = new();

    /// <summary>What the graphics driver has taken so far.</summary>
    public TimeSpan DriverTime { get; private set; }

    private readonly Vertex[] vertices = new Vertex[Capacity];
    private readonly ushort[] indices = new ushort[IndexCapacity];
    private readonly (uint Array, uint Vertices, uint Indices)[] buffers = new (uint, uint, uint)[Buffers];
    private Batch[] batches = new Batch[64];
    /// <summary>
    /// Holds Slots entries for each batch there is room for. No batch takes more, so growing it
    /// together with the batches is enough.
    /// </summary>
    private Texture[] textures = new Texture[64 * Slots];
    private int vertexCount;
    private int indexCount;
    private int batchCount;
    private int textureCount;
    private int nextBuffer;
    /// <summary>
    /// Batches since Begin, over all uploads.
    /// </summary>
    private int drawn;
    private DrawList list;

    public void Begin(DrawList owner)
    {
        list = owner;
        vertexCount = indexCount = batchCount = textureCount = drawn = 0;
    }

    public void Add(in DrawList.Command command, in Clip clip, ReadOnlySpan<Vertex> from, ReadOnlySpan<ushort> triangles)
    {
        if (clip.Area.Width <= 0 || clip.Area.Height <= 0)
        {
            return;
        }

        // Must come before SlotFor: Submit empties the batches, and a slot found earlier would
        // point into one that is gone.
        if (vertexCount + from.Length > Capacity || indexCount + triangles.Length > IndexCapacity)
        {
            Submit();
        }

        var slot = SlotFor(command, clip);
        var first = vertexCount;
        foreach (ref readonly var vertex in from)
        {
            vertices[vertexCount] = vertex;
            // The shader picks the texture by this number. It is merged with OR, so the lowest
            // bits of Effects have to arrive as zero.
            vertices[vertexCount++].Effects |= (uint)slot;
        }

        foreach (var index in triangles)
        {
            // A command counts from its own first vertex; here it becomes a place in the shared
            // array. With 100 vertices already there, index 2 turns into 102.
            indices[indexCount++] = (ushort)(first + index);
        }

        // SlotFor has just made the last batch the one that this command belongs to.
        batches[batchCount - 1].Indices += triangles.Length;
    }

    /// <summary>
    /// Draws what is left and returns the number of batches, which is also counted without a
    /// window.
    /// </summary>
    public int End()
    {
        Submit();
        Array.Clear(textures, 0, textureCount);
        list = null;
        return drawn;
    }

    public void Close()
    {
        for (var i = 0; i < Buffers; i++)
        {
            if (buffers[i].Array != 0)
            {
                Rlgl.UnloadVertexArray(buffers[i].Array);
                Rlgl.UnloadVertexBuffer(buffers[i].Vertices);
                Rlgl.UnloadVertexBuffer(buffers[i].Indices);
                // A zero array id marks a buffer as not created, so a later Upload would make it
                // anew.
                buffers[i] = default;
            }
        }
    }

    /// <summary>Finds the texture's place in the running batch, or opens a new batch for it.</summary>
    private int SlotFor(in DrawList.Command command, in Clip clip)
    {
        // Looks at the last batch alone: joining an earlier one would draw the command behind
        // things that are sorted before it.
        if (batchCount > 0)
        {
            ref var last = ref batches[batchCount - 1];
            if (last.Material == command.Material && last.Clip == clip)
            {
                for (var i = 0; i < last.Textures; i++)
                {
                    if (textures[last.FirstTexture + i] == command.Texture)
                    {
                        return i;
                    }
                }

                // With a material a batch keeps to one texture, as the material's own take the
                // slots from 1 on. Without one, a ninth texture opens a new batch, or a fifth
                // where a shape cuts.
                if (command.Material == null && last.Textures < (clip.Shape == null ? Slots : SlotsWithShape))
                {
                    textures[textureCount++] = command.Texture;
                    return last.Textures++;
                }
            }
        }

        if (batchCount == batches.Length)
        {
            Array.Resize(ref batches, batchCount * 2);
            Array.Resize(ref textures, batchCount * 2 * Slots);
        }

        batches[batchCount++] = new Batch { Material = command.Material, Clip = clip, FirstIndex = indexCount, FirstTexture = textureCount, Textures = 1 };
        textures[textureCount++] = command.Texture;
        return 0;
    }

    private void Submit()
    {
        if (batchCount > 0 && !App.IsHeadless)
        {
            var start = ProcessorClock.Now;
            Upload();
            Draw();
            DriverTime += ProcessorClock.Now - start;
        }

        // The counters are reset with or without a window; otherwise the arrays would overflow
        // when headless.
        drawn += batchCount;
        vertexCount = indexCount = batchCount = textureCount = 0;
    }

    private void Upload()
    {
        // This also flushes what was drawn by other means, and unbinds everything.
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        // Takes the buffers in turn, so each is written again only after five other uploads.
        ref var buffer = ref buffers[nextBuffer];
        nextBuffer = (nextBuffer + 1) % Buffers;
        if (buffer.Array == 0)
        {
            buffer.Array = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(buffer.Array);
            // Null only reserves the room; the data follows below on each upload.
            buffer.Vertices = Rlgl.LoadVertexBuffer(null, Capacity * sizeof(Vertex), true);
            // Places and offsets must match the packed Vertex struct: two pairs of floats, then
            // three packed values at 16, 20 and 24. Normalized bytes reach the shader as 0 to 1,
            // so slot 3 arrives as 3/255.
            Attribute(0, 2, Rlgl.FLOAT, false, 0);
            Attribute(1, 2, Rlgl.FLOAT, false, 8);
            Attribute(2, 4, Rlgl.UNSIGNED_BYTE, true, 16);
            Attribute(3, 4, Rlgl.UNSIGNED_BYTE, true, 20);
            Attribute(4, 4, Rlgl.UNSIGNED_BYTE, true, 24);
            buffer.Indices = Rlgl.LoadVertexBufferElement(null, IndexCapacity * sizeof(ushort), true);
        }

        Rlgl.EnableVertexArray(buffer.Array);
        fixed (Vertex* data = vertices)
        {
            Rlgl.UpdateVertexBuffer(buffer.Vertices, data, vertexCount * sizeof(Vertex), 0);
        }

        fixed (ushort* data = indices)
        {
            Rlgl.UpdateVertexBufferElements(buffer.Indices, data, indexCount * sizeof(ushort), 0);
        }
    }

    private static void Attribute(uint index, int size, int type, bool normalized, int offset)
    {
        Rlgl.SetVertexAttribute(index, size, type, normalized, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(index);
    }

    private void Draw()
    {
        // The order of drawing alone decides what covers what, and mirrored pictures, whose
        // corners run the other way round, must still show.
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();

        // Targets are filled upside down, so that reading them later works as with any other texture.
        var flip = list.Target == null ? -1f : 1f;
        // Scale and shift from pixels to the card's -1 to 1. In a window 600 high, y 0 gives 1,
        // the top, and y 600 gives -1; for a target the signs turn round.
        ReadOnlySpan<float> toClip = [2f / list.Width, flip * 2f / list.Height, -1, -flip];
        for (var i = 0; i < batchCount; i++)
        {
            ref readonly var batch = ref batches[i];
            SetClip(batch.Clip.Area);
            // A material brings its own shader, so only the upright area clips it and the shape is
            // left out.
            var shape = batch.Material == null ? batch.Clip.Shape : null;
            var shader = batch.Material?.Shader ?? (shape == null ? Shaders.SpriteFor(batch.Textures) : Shaders.CutSprite);
            Rlgl.EnableShader(shader.Id);
            shader.Set("target", toClip, ShaderUniformDataType.Vec4);
            batch.Material?.Apply();
            if (shape != null)
            {
                SetShape(shader, shape);
            }

            for (var slot = 0; slot < batch.Textures; slot++)
            {
                Bind(slot, textures[batch.FirstTexture + slot]);
            }

            // Without a material the count is null and the comparison false, so the loop doesn't
            // run.
            for (var more = 0; more < batch.Material?.Textures.Count; more++)
            {
                Bind(more + 1, batch.Material.Textures[more]);
            }

            // Null means that the indices come from the bound buffer, beginning at FirstIndex.
            Rlgl.DrawVertexArrayElements(batch.FirstIndex, batch.Indices, null);
        }

        // Leaves the state as other drawing through the library expects it, with plain alpha
        // blending.
        Rlgl.DisableScissorTest();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    private void SetShape(Shader shader, ClipShape shape)
    {
        // The card counts pixels from below, but for targets, which are filled upside down.
        var fromCard = list.Target == null ? new Matrix3x2(1, 0, 0, -1, 0, list.Height) : Matrix3x2.Identity;
        var toArea = fromCard * shape.ToArea;
        // Each row gives one coordinate within the area as a product with (x, y, 1).
        shader.Set("shapeX", [toArea.M11, toArea.M21, toArea.M31], ShaderUniformDataType.Vec3);
        shader.Set("shapeY", [toArea.M12, toArea.M22, toArea.M32], ShaderUniformDataType.Vec3);
        // The area's y runs up and the texture's down, so it starts at the lower edge with a
        // negative height: from y 0.25 and height 0.5 come 0.75 and -0.5, and the area's top lands
        // on 0.25.
        shader.Set("shapeUv", [shape.Uv.X, shape.Uv.Y + shape.Uv.Height, shape.Uv.Width, -shape.Uv.Height], ShaderUniformDataType.Vec4);
        Bind(SlotsWithShape, shape.Texture);
    }

    private static void Bind(int slot, Texture texture)
    {
        var id = texture.Id;
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(id);
    }

    private void SetClip(Rect clip)
    {
        if (clip == new Rect(0, 0, list.Width, list.Height))
        {
            Rlgl.DisableScissorTest();
            return;
        }

        // Rounds the edges, not the size, so that neighbours meet without a gap: x 10.4 and width
        // 10.4 become 10 to 21, and an area that starts at 20.8 starts at 21 too.
        var min = new Vector2(MathF.Round(clip.X), MathF.Round(clip.Y));
        var max = new Vector2(MathF.Round(clip.X + clip.Width), MathF.Round(clip.Y + clip.Height));
        Rlgl.EnableScissorTest();
        // The window's scissor counts from below: at height 600, an area from y 100 to 250 starts
        // at 350.
        Rlgl.Scissor((int)min.X, (int)(list.Target == null ? list.Height - max.Y : min.Y), (int)(max.X - min.X), (int)(max.Y - min.Y));
    }
}
