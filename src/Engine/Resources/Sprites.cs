using System;
using System.Collections.Generic;
using Common;

namespace Gravenmoor.Engine;

/// <summary>Finds drawings by the path of their file below the art folder, such as "icons/heart".</summary>
public static class Sprites
{
    /// <summary>Seconds.</summary>
    private const double TimeUnseen = 10;

    private static readonly Dictionary<string, Sprite> sprites = new();
    private static AtlasIndex index;
    private static Dictionary<string, AtlasEntry> entries;
    private static Texture[] pages;
    private static PageSize size;
    private static string[] kept = [];

    /// <summary>The sprite, or a visible stand-in; what is missing is logged once.</summary>
    public static Sprite Get(string name)
    {
        name ??= "";
        var sprite = Find(name);
        if (sprite == null)
        {
            Log.Error($"there is no sprite \"{name}\"");
            sprites[name] = sprite = Sprite.FromTexture(Texture.White, 10);
        }

        return sprite;
    }

    /// <summary>The sprite, or null when there is none of that name. Its page is being read from then on.</summary>
    public static Sprite Find(string name)
    {
        var sprite = Know(name);
        sprite?.Texture.Begin();
        return sprite;
    }

    /// <summary>A sprite that may never be seen: only drawing it reads its page.</summary>
    public static Sprite Know(string name)
    {
        if (name == null)
        {
            return null;
        }

        if (sprites.TryGetValue(name, out var sprite))
        {
            return sprite;
        }

        if (index == null)
        {
            Load();
        }

        return entries.TryGetValue(name, out var entry) ? sprites[name] = Create(entry) : null;
    }

    /// <summary>Begins to read the pages of a group, such as "battle", so that they are there when something of them is first seen.</summary>
    public static void Prepare(string group)
    {
        if (index == null)
        {
            Load();
        }

        for (var i = 0; i < pages.Length; i++)
        {
            if (IsOf(i, group))
            {
                Page(i).Begin();
            }
        }
    }

    /// <summary>
    /// The pages of all other groups are given back as soon as nothing of them has been seen for a while. Whoever draws from
    /// one of them again waits until it is read.
    /// </summary>
    public static void Keep(params string[] groups) => kept = groups;

    /// <summary>Between frames.</summary>
    internal static void Trim()
    {
        for (var i = 0; i < pages?.Length; i++)
        {
            if (pages[i] is { } page && GameTime.UnscaledNow - page.LastSeen > TimeUnseen && !IsKept(i))
            {
                page.Rest();
            }
        }
    }

    /// <summary>Pages are read in the size that the window can show; when it grows they are read again.</summary>
    internal static void FitWindow()
    {
        var share = Math.Max(Math.Min(App.Width, App.Height) / Canvas.DesignWidth, Math.Max(App.Width, App.Height) / Canvas.DesignHeight);

        // Half is also for the window that a screen of 1080 lines has room for.
        var fits = share < 0.52f ? PageSize.Half : share < 0.67f ? PageSize.TwoThirds : PageSize.Whole;
        if (fits != size)
        {
            size = fits;
            foreach (var page in pages ?? [])
            {
                page?.ReadAgain();
            }
        }
    }

    private static bool IsKept(int page)
    {
        foreach (var group in kept)
        {
            if (IsOf(page, group))
            {
                return true;
            }
        }

        return false;
    }

    private static bool IsOf(int page, string group)
    {
        var name = index.Pages[page].Path.AsSpan("Atlas/".Length);
        return name.StartsWith(group) && name[group.Length] == '_';
    }

    private static void Load()
    {
        var bytes = Resources.ReadBytes(AtlasIndex.Path);
        if (bytes == null)
        {
            Log.Error($"there is no sprite index {AtlasIndex.Path}; the content was not compiled");
        }

        index = bytes == null ? new AtlasIndex() : AtlasIndex.Read(bytes);
        pages = new Texture[index.Pages.Count];
        entries = new Dictionary<string, AtlasEntry>(index.Entries.Count);
        foreach (var entry in index.Entries)
        {
            entries[entry.Name] = entry;
        }
    }

    private static Sprite Create(AtlasEntry entry)
    {
        var page = index.Pages[entry.Page];
        return new Sprite
        {
            Name = entry.Name,
            Texture = Page(entry.Page),
            Uv = new Rect((float)entry.X / page.Width, (float)entry.Y / page.Height, (float)entry.Width / page.Width, (float)entry.Height / page.Height),
            Min = entry.Min,
            Max = entry.Max,
            Size = entry.Size,
            Border = entry.Border,
        };
    }

    private static Texture Page(int number)
    {
        var page = index.Pages[number];
        return pages[number] ??= new Texture(() => Resources.ReadBytes(page.PathOf(size)), page.Width, page.Height, page.Path);
    }
}
