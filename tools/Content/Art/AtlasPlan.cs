using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;
using Gravenmoor.Engine;
using YamlDotNet.Serialization;
using YamlDotNet.Serialization.NamingConventions;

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

        /// <summary>Draw each picture once more with a wide pale outline, to mark the player's own figure.</summary>
        public bool Rim { get; set; }
    }

    private readonly Dictionary<string, Pages> groups;
    private readonly Dictionary<string, float[]> borders;

    public AtlasPlan(string artFolder)
    {
        var yaml = new DeserializerBuilder().WithNamingConvention(CamelCaseNamingConvention.Instance).Build();
        groups = yaml.Deserialize<Dictionary<string, Pages>>(File.ReadAllText(Path.Combine(artFolder, "atlas.yaml")));
        borders = yaml.Deserialize<Dictionary<string, float[]>>(File.ReadAllText(Path.Combine(artFolder, "borders.yaml")));
    }

    public Drawing Place(string name, byte[] svg)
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
            Rim = folder?.Rim ?? false,
            Border = border ?? [0, 0, 0, 0],
        };
    }

    public IEnumerable<string> Groups => groups.Keys.OrderBy(x => x, StringComparer.Ordinal);
}

/// <summary>One SVG file on its way into a page.</summary>
public sealed partial class Drawing
{
    private const string Outline = "stroke-width=\"2.6\"";

    public string Name;
    public byte[] Svg;
    public string Group;
    public float Scale;
    public bool Whole;
    public bool Rim;
    public float[] Border;

    /// <summary>The outline's width stands once, in the first group; all dark ink turns pale.</summary>
    public Drawing WithRim()
    {
        var text = Encoding.UTF8.GetString(Svg);
        var width = text.IndexOf(Outline, StringComparison.Ordinal);
        if (width >= 0)
        {
            text = string.Concat(text.AsSpan(0, width), "stroke-width=\"8\"", text.AsSpan(width + Outline.Length));
        }

        text = ViewBox().Replace(text, box =>
        {
            var sides = Array.ConvertAll(box.Groups[1].Value.Split(' '), x => float.Parse(x, CultureInfo.InvariantCulture));
            return string.Create(CultureInfo.InvariantCulture, $"viewBox=\"{sides[0] - 3} {sides[1] - 3} {sides[2] + 6} {sides[3] + 6}\"");
        });
        return new Drawing
        {
            Name = Name + AtlasIndex.Rim,
            Svg = Encoding.UTF8.GetBytes(text.Replace("#1B1033", "#FFF9EA", StringComparison.OrdinalIgnoreCase)),
            Group = Group,
            Scale = Scale,
            Border = Border,
        };
    }

    [GeneratedRegex("viewBox=\"([^\"]+)\"")]
    private static partial Regex ViewBox();
}
