using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Gravenmoor.Engine;

namespace Gravenmoor.Content.Art;

/// <summary>Finds the picture of a part in a look, or in the skeleton's own folder.</summary>
public sealed class LookSet
{
    private readonly SkeletonSource source;
    private readonly HashSet<string> sprites;
    private readonly string[] parts;

    public LookSet(SkeletonSource source, HashSet<string> sprites)
    {
        this.source = source;
        this.sprites = sprites;
        parts = source.Bones.Where(bone => bone.Value[1] != "~").SelectMany(bone => source.PicturesOf(bone.Key)).Where(part => !part.Contains('/')).Distinct().ToArray();
    }

    /// <summary>The compiled looks by resource path.</summary>
    public IEnumerable<(string Path, byte[] Bytes)> Compile()
    {
        foreach (var (folder, looks) in source.Looks)
        {
            foreach (var (prefix, look) in looks)
            {
                var regions = parts.Select(part => Find(prefix, look, part)).Where(region => region != null).ToArray();
                yield return ($"{folder}{prefix.Replace('/', '_')}Atlas", LookAtlas.Write(regions));
            }
        }
    }

    /// <summary>Does the skin itself say what it shows there, if only that it is nothing?</summary>
    public bool IsListed(string prefix, string part) =>
        source.Looks.Values.Any(looks => looks.TryGetValue(prefix, out var look) && (look.ContainsKey(part) || look.ContainsKey(Wild(part))));

    /// <summary>What a skin shows for a part; an empty place when it has nothing there that a look could fill.</summary>
    public AtlasRegion OfSkin(string prefix, string part)
    {
        foreach (var looks in source.Looks.Values)
        {
            if (!part.Contains('/') && looks.TryGetValue(prefix, out var look) && Find(prefix, look, part) is { } region)
            {
                return region;
            }
        }

        var sprite = part.Contains('/') ? part : $"{source.Art}/{part}";
        return new AtlasRegion { Name = prefix + part, SpriteName = sprites.Contains(sprite) ? sprite : "" };
    }

    private AtlasRegion Find(string prefix, Dictionary<string, string> look, string part)
    {
        var text = look.GetValueOrDefault(part) ?? look.GetValueOrDefault(Wild(part));
        if (text == null)
        {
            var sprite = look.TryGetValue("art", out var art) ? $"{art}/{part}{Tone(look)}" : null;
            sprite = sprite != null && !sprites.Contains(sprite) ? $"{art}/{part}" : sprite;
            // A look with a folder of its own covers the whole figure, the places it leaves empty too.
            return sprite == null ? null : new AtlasRegion { Name = prefix + part, SpriteName = sprites.Contains(sprite) ? sprite : "" };
        }

        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var name = words[0] == "none" ? "" : words[0].Contains('/') ? words[0] : $"{look["art"]}/{words[0]}{Tone(look)}";
        if (name.Length > 0 && !sprites.Contains(name))
        {
            throw new InvalidDataException($"look {prefix}: there is no picture {name}");
        }

        var numbers = words.Skip(1).Select(x => float.Parse(x, CultureInfo.InvariantCulture)).Concat([0, 0, 0]).ToArray();
        return new AtlasRegion { Name = prefix + part, SpriteName = name, X = numbers[0] / 100, Y = -numbers[1] / 100, Rotation = -numbers[2] };
    }

    private static string Tone(Dictionary<string, string> look) => look.ContainsKey("ghost") ? AtlasIndex.Ghost : look.ContainsKey("large") ? AtlasIndex.Large : "";

    private static string Wild(string part)
    {
        var cut = part.LastIndexOf('_');
        return cut > 0 && SkeletonSource.Views.Contains(part[(cut + 1)..]) ? part[..cut] + "_*" : part;
    }
}
