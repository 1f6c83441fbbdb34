using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.Threading.Tasks;
using Common;
using Raylib_cs;
using SkiaSharp;

namespace Gravenmoor.Engine;

/// <summary>A picture on the graphics card, with premultiplied opacity. Without a window it has a size and nothing else.</summary>
public class Texture
{
    /// <summary>No picture is bound there for long.</summary>
    private const int LoadingSlot = 15;

    private static Texture white;

    private readonly Func<byte[]> source;
    private readonly string name;
    private Task<Raylib_cs.Image> pending;
    private uint id;

    internal Texture(uint id, int width, int height)
    {
        this.id = id;
        Width = width;
        Height = height;
    }

    /// <summary>A picture that is read on another thread, and reaches the graphics card when it is first drawn.</summary>
    internal Texture(Func<byte[]> source, int width, int height, string name) : this(0, width, height) => (this.source, this.name) = (source, name);

    /// <summary>A plain white area, for fills and lines.</summary>
    public static Texture White => white ??= FromPixels(4, 4, CreateWhite());

    public int Width { get; }

    public int Height { get; }

    /// <summary>When it was last drawn or wanted, of those that can be read again.</summary>
    internal double LastSeen { get; private set; }

    internal uint Id
    {
        get
        {
            if (source != null)
            {
                LastSeen = GameTime.UnscaledNow;
                if (id == 0 || pending is { IsCompleted: true })
                {
                    Take();
                }
            }

            return id;
        }
    }

    /// <summary>The PNG resource of the path, or a visible stand-in.</summary>
    public static Texture Load(string path) => FromPng(Resources.ReadBytes(path) ?? Resources.ReadBytes(path + ".png"), false, path);

    public static Texture FromPng(byte[] png, bool premultiplied = false, string name = "texture")
    {
        if (png == null || png.Length < 24 || png[1] != 'P' || png[2] != 'N')
        {
            Log.Error($"{name} is no picture");
            return White;
        }

        if (App.IsHeadless)
        {
            var width = BinaryPrimitives.ReadInt32BigEndian(png.AsSpan(16));
            return new Texture(0, width, BinaryPrimitives.ReadInt32BigEndian(png.AsSpan(20)));
        }

        return FromImage(Decode(png, premultiplied), name);
    }

    /// <summary>Reads it now, if that is still to be done.</summary>
    internal void Begin()
    {
        if (id == 0 && source != null && pending == null && !App.IsHeadless)
        {
            LastSeen = GameTime.UnscaledNow;
            pending = Task.Run(Read);
        }
    }

    /// <summary>Reads it once more, if it has been read; until that is done it is drawn as it is.</summary>
    internal void ReadAgain()
    {
        if (id != 0 || pending != null)
        {
            Drop(pending);
            pending = Task.Run(Read);
        }
    }

    /// <summary>Gives back the memory of a picture that can be read again.</summary>
    internal void Rest()
    {
        Drop(pending);
        pending = null;
        Unload();
    }

    private static void Drop(Task<Raylib_cs.Image> read) =>
        read?.ContinueWith(static read => Raylib.UnloadImage(read.Result), TaskContinuationOptions.OnlyOnRanToCompletion);

    private Raylib_cs.Image Read() => source() is { } bytes ? Decode(bytes, true) : default;

    private void Take()
    {
        Begin();
        if (pending != null)
        {
            var image = pending.GetAwaiter().GetResult();
            pending = null;
            Unload();
            Rlgl.ActiveTextureSlot(LoadingSlot);
            id = FromImage(image, name).id;
            Rlgl.ActiveTextureSlot(0);
        }
    }

    /// <summary>The slow part of a picture's way to the graphics card, with its smaller copies; on any thread.</summary>
    /// <param name="premultiplied">The pixels are so already, though the file format means them not to be.</param>
    internal static unsafe Raylib_cs.Image Decode(byte[] png, bool premultiplied)
    {
        using var data = SKData.CreateCopy(png);
        using var codec = SKCodec.Create(data);
        if (codec == null)
        {
            return default;
        }

        var image = new Raylib_cs.Image { Width = codec.Info.Width, Height = codec.Info.Height, Format = PixelFormat.UncompressedR8G8B8A8 };
        var size = 0;
        for (var (width, height) = (image.Width, image.Height); width > 0; (width, height) = Smaller(width, height))
        {
            size += width * height;
            image.Mipmaps++;
        }

        image.Data = Raylib.MemAlloc((uint)size * sizeof(uint));
        codec.GetPixels(new SKImageInfo(image.Width, image.Height, SKColorType.Rgba8888, premultiplied ? SKAlphaType.Unpremul : SKAlphaType.Premul), (IntPtr)image.Data);
        AddSmallerCopies(image, new Span<uint>(image.Data, size));
        return image;
    }

    /// <summary>Each pixel is the mean of four, so that neighbours on a page do not reach into one another.</summary>
    private static void AddSmallerCopies(Raylib_cs.Image image, Span<uint> from)
    {
        for (var (width, height) = (image.Width, image.Height); width > 1 || height > 1; (width, height) = Smaller(width, height))
        {
            var to = from[(width * height)..];
            var (right, down) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
            for (int y = 0, made = 0; y < Math.Max(1, height / 2); y++)
            {
                for (int x = 0, at = 2 * y * width; x < Math.Max(1, width / 2); x++, at += 2)
                {
                    to[made++] = Mean(from[at], from[at + right], from[at + down], from[at + down + right]);
                }
            }

            from = to;
        }
    }

    /// <summary>The next smaller copy; nothing after the one of a single pixel.</summary>
    private static (int Width, int Height) Smaller(int width, int height) =>
        width == 1 && height == 1 ? (0, 0) : (Math.Max(1, width / 2), Math.Max(1, height / 2));

    /// <summary>Of four pixels, each channel by itself.</summary>
    public static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint Half = 0x00FF00FF;
        var low = (a & Half) + (b & Half) + (c & Half) + (d & Half) + 0x00020002;
        var high = (a >> 8 & Half) + (b >> 8 & Half) + (c >> 8 & Half) + (d >> 8 & Half) + 0x00020002;
        return low >> 2 & Half | (high >> 2 & Half) << 8;
    }

    /// <summary>Takes the image with it.</summary>
    internal static Texture FromImage(Raylib_cs.Image image, string name)
    {
        if (image.Width == 0)
        {
            Log.Error($"{name} cannot be read");
            return White;
        }

        var made = Raylib.LoadTextureFromImage(image);
        Raylib.UnloadImage(image);
        Raylib.SetTextureFilter(made, TextureFilter.Trilinear);
        Raylib.SetTextureWrap(made, TextureWrap.Clamp);
        return new Texture(made.Id, made.Width, made.Height);
    }

    /// <summary>From rows of premultiplied RGBA bytes, the top one first; without any what it shows is left open.</summary>
    public static unsafe Texture FromPixels(int width, int height, ReadOnlySpan<byte> rgba)
    {
        if (App.IsHeadless)
        {
            return new Texture(0, width, height);
        }

        fixed (byte* pixels = rgba)
        {
            var id = Rlgl.LoadTexture(pixels, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
            return new Texture(id, width, height);
        }
    }

    /// <summary>Replaces a part, for pictures that grow such as glyph pages.</summary>
    public unsafe void Update(int x, int y, int width, int height, ReadOnlySpan<byte> rgba)
    {
        if (Id != 0)
        {
            fixed (byte* pixels = rgba)
            {
                Rlgl.UpdateTexture(Id, x, y, width, height, PixelFormat.UncompressedR8G8B8A8, pixels);
            }
        }
    }

    public virtual void Unload()
    {
        // What cannot be read is the white area, which belongs to all.
        if (id != 0 && (this == white || id != white?.id))
        {
            Rlgl.UnloadTexture(id);
        }

        id = 0;
    }

    internal static void Forget()
    {
        white = null;
        RenderTexture.ForgetTemporary();
    }

    private static byte[] CreateWhite()
    {
        var pixels = new byte[4 * 4 * 4];
        pixels.AsSpan().Fill(255);
        return pixels;
    }
}

/// <summary>A texture that cameras and lists can draw into.</summary>
public sealed class RenderTexture : Texture
{
    private static readonly List<RenderTexture> released = [];

    private RenderTexture(uint framebuffer, uint picture, int width, int height) : base(picture, width, height) => Framebuffer = framebuffer;

    internal uint Framebuffer { get; private set; }

    public static RenderTexture Create(int width, int height)
    {
        if (App.IsHeadless)
        {
            return new RenderTexture(0, 0, width, height);
        }

        // Nothing here has a depth, which the library's own targets would keep room for.
        var picture = FromPixels(width, height, default);
        var framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.FramebufferAttach(framebuffer, picture.Id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.DisableFramebuffer();
        return new RenderTexture(framebuffer, picture.Id, width, height);
    }

    /// <summary>One that was released before, or a new one. What it shows is left over.</summary>
    public static RenderTexture GetTemporary(int width, int height)
    {
        for (var i = 0; i < released.Count; i++)
        {
            if (released[i] is { } found && found.Width == width && found.Height == height)
            {
                released.RemoveAt(i);
                return found;
            }
        }

        return Create(width, height);
    }

    public static void ReleaseTemporary(RenderTexture texture)
    {
        // A resized window leaves textures behind that nobody will ask for again.
        if (released.Count == 8)
        {
            released[0].Unload();
            released.RemoveAt(0);
        }

        released.Add(texture);
    }

    internal static void ForgetTemporary() => released.Clear();

    public override void Unload()
    {
        if (Framebuffer != 0)
        {
            Rlgl.UnloadFramebuffer(Framebuffer);
            Framebuffer = 0;
            base.Unload();
        }
    }
}
