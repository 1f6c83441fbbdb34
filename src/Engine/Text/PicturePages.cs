using System;
using System.Collections.Generic;

namespace Gravenmoor.Engine;

/// <summary>A part of a shared texture.</summary>
public readonly record struct Picture(Texture Texture, Rect Uv);

/// <summary>
/// Packs pictures that are drawn while the game runs, such as letters and panels, into shared textures, so that a whole
/// screen takes a few draw calls. Who keeps a picture asks for it again when <see cref="Version"/> has changed.
/// </summary>
public static class PicturePages
{
    private const int MostPages = 12;

    // What a small window shows is small, and much of a large page would stay empty.
    private static int Wide => App.Width > 720 ? 2048 : 1024;

    private const int High = 1024;

    private sealed class Page
    {
        public Texture Texture;
        public int Bottom;
        public readonly List<Shelf> Shelves = [];
    }

    private struct Shelf
    {
        public int Top;
        public int Height;
        public int Right;
    }

    private static readonly List<Page> pages = [];
    private static readonly List<Texture> large = [];
    private static readonly List<(Texture Texture, Rect Area, int Start)> added = [];
    private static byte[] pixels = new byte[1 << 20];
    private static int end;
    private static bool isNewScene;

    /// <summary>Grows whenever all pictures were dropped.</summary>
    public static int Version { get; private set; } = 1;

    /// <summary>Keeps a picture given as rows of premultiplied RGBA bytes.</summary>
    public static Picture Add(int width, int height, ReadOnlySpan<byte> rgba)
    {
        if (width > Wide - 2 || height > High - 2)
        {
            var own = Texture.FromPixels(width, height, rgba);
            large.Add(own);
            return new Picture(own, Rect.Unit);
        }

        var (page, x, y) = Place(width + 2, height + 2);
        if (!App.IsHeadless)
        {
            Keep(page.Texture, x, y, width, height, rgba);
        }

        return new Picture(page.Texture, new Rect((x + 1f) / page.Texture.Width, (y + 1f) / High, (float)width / page.Texture.Width, (float)height / High));
    }

    /// <summary>Before drawing. All at once, as a texture that is in use makes its writer wait.</summary>
    internal static void Upload()
    {
        foreach (var (texture, area, start) in added)
        {
            texture.Update((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height, pixels.AsSpan(start));
        }

        added.Clear();
        end = 0;
    }

    /// <summary>For a new scene: little of what the last one showed is seen again.</summary>
    public static void BeginScene() => isNewScene = true;

    /// <summary>Between frames: drops everything once the pages are full of what earlier screens showed.</summary>
    internal static void Trim()
    {
        if (isNewScene || pages.Count > MostPages || large.Count > 16)
        {
            isNewScene = false;
            Clear();
        }
    }

    internal static void Clear()
    {
        foreach (var page in pages)
        {
            page.Texture.Unload();
        }

        foreach (var texture in large)
        {
            texture.Unload();
        }

        Forget();
    }

    /// <summary>After the window has closed, and all textures with it.</summary>
    internal static void Forget()
    {
        pages.Clear();
        large.Clear();
        added.Clear();
        end = 0;
        Version++;
    }

    private static (Page Page, int X, int Y) Place(int width, int height)
    {
        foreach (var page in pages)
        {
            if (TryPlace(page, width, height, out var x, out var y))
            {
                return (page, x, y);
            }
        }

        var next = new Page { Texture = Texture.FromPixels(Wide, High, default) };
        pages.Add(next);
        TryPlace(next, width, height, out var left, out var top);
        return (next, left, top);
    }

    /// <summary>Until the next upload, with a clear rim.</summary>
    private static void Keep(Texture texture, int x, int y, int width, int height, ReadOnlySpan<byte> rgba)
    {
        var size = (width + 2) * (height + 2) * 4;
        if (end + size > pixels.Length)
        {
            Upload();
            pixels = size > pixels.Length ? new byte[size] : pixels;
        }

        var rows = pixels.AsSpan(end, size);
        rows.Clear();
        for (var row = 0; row < height; row++)
        {
            rgba.Slice(row * width * 4, width * 4).CopyTo(rows[(((row + 1) * (width + 2) + 1) * 4)..]);
        }

        added.Add((texture, new Rect(x, y, width + 2, height + 2), end));
        end += size;
    }

    /// <summary>Rows of similar height: the lowest one that fits without wasting more than a third.</summary>
    private static bool TryPlace(Page page, int width, int height, out int x, out int y)
    {
        var best = -1;
        for (var i = 0; i < page.Shelves.Count; i++)
        {
            var shelf = page.Shelves[i];
            if (shelf.Height >= height && shelf.Height <= height * 3 / 2 + 4 && shelf.Right + width <= page.Texture.Width
                && (best < 0 || shelf.Height < page.Shelves[best].Height))
            {
                best = i;
            }
        }

        if (best < 0)
        {
            if (page.Bottom + height > High || width > page.Texture.Width)
            {
                x = y = 0;
                return false;
            }

            best = page.Shelves.Count;
            page.Shelves.Add(new Shelf { Top = page.Bottom, Height = height });
            page.Bottom += height;
        }

        var found = page.Shelves[best];
        (x, y) = (found.Right, found.Top);
        found.Right += width;
        page.Shelves[best] = found;
        return true;
    }
}
