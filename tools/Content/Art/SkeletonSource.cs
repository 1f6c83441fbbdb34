using System.Collections.Generic;
using System.IO;
using YamlDotNet.Core;
using YamlDotNet.Serialization;
using YamlDotNet.Serialization.NamingConventions;

namespace Gravenmoor.Content.Art;

/// <summary>A skeleton as content/skeletons has it.</summary>
public sealed class SkeletonSource
{
    public int Id { get; set; }

    /// <summary>The folder below content/art that holds the parts.</summary>
    public string Art { get; set; }

    /// <summary>Name: parent, picture, and the place in the front, side and back view: "x y turn order".</summary>
    public Dictionary<string, string[]> Bones { get; set; } = new();

    /// <summary>Name: look prefix. None means one skin with the parts of <see cref="Art"/>.</summary>
    public Dictionary<string, string> Skins { get; set; } = new();

    /// <summary>Facing: view, with ^ before it when it is mirrored.</summary>
    public Dictionary<string, string> Sets { get; set; } = new();

    /// <summary>Seconds in which an animation takes over when it names none.</summary>
    public float Mix { get; set; } = 0.08f;

    /// <summary>Resource folder: look prefix: part: "picture x y turn"; "art" names a folder for the parts not listed.</summary>
    public Dictionary<string, Dictionary<string, Dictionary<string, string>>> Looks { get; set; } = new();

    /// <summary>Resource: names of the animations it holds, "*" for all. With any, the skeleton comes without animations.</summary>
    public Dictionary<string, string[]> Files { get; set; } = new();

    /// <summary>Name: "time", "mix", "events", and for a bone or "bone.view" its channels.</summary>
    public Dictionary<string, Dictionary<string, object>> Animations { get; set; } = new();

    public static SkeletonSource Read(string file) => Parse(File.ReadAllText(file));

    public static SkeletonSource Parse(string text)
    {
        var source = new DeserializerBuilder().WithNamingConvention(CamelCaseNamingConvention.Instance).Build()
            .Deserialize<SkeletonSource>(new MergingParser(new Parser(new StringReader(text))));
        foreach (var bone in source.Bones.Values)
        {
            for (var i = 0; i < bone.Length; i++)
            {
                bone[i] ??= "~";
            }
        }

        return source;
    }
}
