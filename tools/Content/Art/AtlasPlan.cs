using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Gravenmoor.Content.Art;

/// <summary>What content/art/atlas.yaml says: which folder goes into which pages, at what scale.</summary>
public sealed class AtlasPlan
{
    private const string Rest = "interface";

    public sealed class Pages
    {
        public float Scale { get; set; } = 1;
        public Dictionary<string, Folder> Art { get; set; } = new();
    }

    public sealed class Folder
    {
        public float? Scale { get; set; }

        /// <summary>Keep transparent rims: the drawing is laid edge to edge or stretched.</summary>
        public bool Whole { get; set; }

        /// <summary>Keep its neighbours on the page far away: it is also drawn very small.</summary>
        public bool Apart { get; set; }

        /// <summary>Draw each picture once more with a wide pale outline, to mark the player's own figure.</summary>
        public bool Rim { get; set; }

        /// <summary>Draw each picture once more in pale colours.</summary>
        public bool Ghost { get; set; }

        /// <summary>Draw each picture once more in dark clay and gold: there are elite ones of this monster.</summary>
        public bool Elite { get; set; }

        /// <summary>Draw what is seen from the front once more at this scale, for the figures of the hall.</summary>
        public float Large { get; set; }
    }

    private readonly string artFolder;
    private readonly Dictionary<string, Pages> groups;
    private readonly Dictionary<string, float[]> borders;

    public AtlasPlan(string artFolder)
    {
        this.artFolder = artFolder;
        groups = Read<Pages>(Path.Combine(artFolder, "atlas.yaml"));
        borders = Read<float[]>(Path.Combine(artFolder, "borders.yaml"));
    }

    /// <summary>Every drawing of the folder, and the copies it asks for.</summary>
    public IEnumerable<Drawing> ReadAll() =>
        Directory.EnumerateFiles(artFolder, "*.svg", SearchOption.AllDirectories)
            .SelectMany(file => Place(Path.GetRelativePath(artFolder, file)[..^4].Replace('\\', '/'), File.ReadAllBytes(file)).WithCopies());

    private static Dictionary<string, T> Read<T>(string file)
    {
        try
        {
            return YamlText.Read<Dictionary<string, T>>(File.ReadAllText(file));
        }
        catch (FormatException e)
        {
            throw new FileLoadException(e.Message, file, e.InnerException);
        }
    }

    private Drawing Place(string name, byte[] svg)
    {
        var (group, folder, length) = (Rest, (Folder)null, -1);
        foreach (var (key, pages) in groups)
        {
            foreach (var (path, rule) in pages.Art)
            {
                var fits = name == path || name.StartsWith(path + "/", StringComparison.Ordinal);
                if (fits && path.Length > length)
                {
                    (group, folder, length) = (key, rule, path.Length);
                }
            }
        }

        var border = borders.GetValueOrDefault(name);
        return new Drawing
        {
            Name = name,
            Svg = svg,
            Group = group,
            Scale = folder?.Scale ?? groups[group].Scale,
            Whole = border != null || (folder?.Whole ?? false),
            Apart = folder?.Apart ?? false,
            Rim = folder?.Rim ?? false,
            Ghost = folder?.Ghost ?? false,
            Elite = folder?.Elite ?? false,
            Large = folder?.Large ?? 0,
            Border = border ?? [0, 0, 0, 0],
        };
    }

    public IEnumerable<string> Groups => groups.Keys.OrderBy(x => x, StringComparer.Ordinal);
}
