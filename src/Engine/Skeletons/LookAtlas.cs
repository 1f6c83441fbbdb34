/*
 * Loads looks from resources and finds in them the region that stands in for a skeleton's own.
 * Load reads each path through Read and caches the result, and GetSameNameRegion builds the name
 * to search for from the source region and the prefix. Write produces the layout that Read
 * expects: a count, then that many regions.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Common;

namespace Gravenmoor.Engine;

/// <summary>Other pictures for the slots of a skeleton, under names that begin with the look's prefix.</summary>
public sealed class LookAtlas
{
    /// <summary>
    /// A missing look is stored as null, so later calls neither read nor log again.
    /// </summary>
    private static readonly Dictionary<string, LookAtlas> loaded = new();
    private readonly Dictionary<string, AtlasRegion> regions = new();

    /// <summary>The look of that resource path, or null, logged once, when there is none.</summary>
    public static LookAtlas Load(string path)
    {
        if (!loaded.TryGetValue(path, out var atlas))
        {
            var bytes = Resources.ReadBytes(path);
            if (bytes == null)
            {
                Log.Error($"there is no look {path}");
            }

            loaded[path] = atlas = bytes == null ? null : Read(bytes);
        }

        return atlas;
    }

    public AtlasRegion FindRegion(string name) => regions.GetValueOrDefault(name);

    public static byte[] Write(IReadOnlyCollection<AtlasRegion> regions)
    {
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(regions.Count);
        foreach (var region in regions)
        {
            SkeletonFile.WriteRegion(writer, region);
        }

        return bytes.ToArray();
    }

    public static LookAtlas Read(byte[] bytes)
    {
        var atlas = new LookAtlas();
        using var reader = new BinaryReader(new MemoryStream(bytes));
        // When two regions share a name, the later one wins.
        for (var n = reader.ReadInt32(); n > 0; n--)
        {
            var region = SkeletonFile.ReadRegion(reader);
            atlas.regions[region.Name] = region;
        }

        return atlas;
    }

    /// <summary>The region that takes the source's place in this look, or null.</summary>
    public AtlasRegion GetSameNameRegion(AtlasRegion source, string prefix, AttachReplaceType type)
    {
        // Without a slash, LastIndexOf gives -1 and the whole name is kept. With the prefix
        // "red_", "arm/glove" is sought as "red_glove".
        var lastPart = source.Name[(source.Name.LastIndexOf('/') + 1)..];
        if (type is AttachReplaceType.FX or AttachReplaceType.Common
            && (string.IsNullOrEmpty(prefix) || !source.Name.Contains(prefix, StringComparison.Ordinal)))
        {
            return null;
        }

        return FindRegion(prefix + lastPart);
    }
}

/// <summary>
/// FX and Common replace a region only if its full name already contains a non-empty prefix; Weapon
/// and Skin skip that test.
/// </summary>
public enum AttachReplaceType
{
    Weapon = 0,
    Skin = 1,
    FX = 2,
    Common = 3,
}
