using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using YamlDotNet.Core;
using YamlDotNet.Serialization;
using YamlDotNet.Serialization.NamingConventions;

namespace Gravenmoor.Content.Art;

/// <summary>A skeleton as content/skeletons has it.</summary>
public sealed class SkeletonSource
{
    public static readonly string[] Views = ["front", "side", "back"];

    public int Id { get; set; }

    /// <summary>The folder below content/art that holds the parts.</summary>
    public string Art { get; set; }

    /// <summary>A file of "shared" whose animations it has too; its own come first, bone by bone.</summary>
    public string Like { get; set; }

    /// <summary>
    /// Name: parent, picture, and the place in the front, side and back view: "x y turn order". A picture after ! is hidden until an
    /// animation shows it, one after + adds its light to what lies behind, and @RRGGBB tints it.
    /// </summary>
    public Dictionary<string, string[]> Bones { get; set; } = new();

    /// <summary>Name: look prefix. None means one skin with the parts of <see cref="Art"/>.</summary>
    public Dictionary<string, string> Skins { get; set; } = new();

    /// <summary>Facing: view, with ^ before it when it is mirrored.</summary>
    public Dictionary<string, string> Sets { get; set; } = new();

    /// <summary>Seconds in which an animation takes over when it names none.</summary>
    public float Mix { get; set; } = 0.08f;

    /// <summary>Resource folder: look prefix: part: "picture x y turn"; "art" names a folder for the parts not listed.</summary>
    public Dictionary<string, Dictionary<string, Dictionary<string, string>>> Looks { get; set; } = new();

    /// <summary>Resource: names of the animations it holds, "*" for all.</summary>
    public Dictionary<string, string[]> Files { get; set; } = new();

    /// <summary>Further resource paths under which the skeleton is found.</summary>
    public string[] Paths { get; set; } = [];

    /// <summary>The skeleton comes without animations; the files bring them.</summary>
    public bool Manual { get; set; }

    /// <summary>Name: "time", "mix", "events", and for a bone or "bone.view" its channels; or "from" and "time", for another one at another speed.</summary>
    public Dictionary<string, Dictionary<string, object>> Animations { get; set; } = new();

    public static SkeletonSource Read(string file)
    {
        var source = Parse(File.ReadAllText(file));
        if (source.Like != null)
        {
            source.AddAnimations(Parse(File.ReadAllText(Path.Combine(Path.GetDirectoryName(file), "shared", source.Like + ".yaml"))));
        }

        return source;
    }

    /// <summary>An animation that only names another one, with a length of its own, is that one slowed down or sped up.</summary>
    private void StretchAnimations()
    {
        foreach (var (name, animation) in Animations.Where(static item => item.Value.ContainsKey("from")).ToArray())
        {
            var source = Animations[(string)animation["from"]];
            Animations[name] = StretchedAnimation.Of(source, (string)animation["time"]);
        }
    }

    public static SkeletonSource Parse(string text)
    {
        var source = new DeserializerBuilder().WithNamingConvention(CamelCaseNamingConvention.Instance).Build()
            .Deserialize<SkeletonSource>(new MergingParser(new Parser(new StringReader(text))));
        source.StretchAnimations();
        foreach (var name in source.Bones.Keys)
        {
            // What looks alike from everywhere has its place once.
            var bone = source.Bones[name];
            source.Bones[name] = new string[5];
            for (var i = 0; i < 5; i++)
            {
                source.Bones[name][i] = i < bone.Length ? bone[i] ?? "~" : bone[2];
            }
        }

        return source;
    }

    /// <summary>Every picture that the bone's slot shows in some view or animation.</summary>
    public string[] PicturesOf(string bone) => NamesOf(bone).SelectMany(static picture => Views.Select(view => picture.Replace("*", view))).Distinct().ToArray();

    /// <summary>The same as they are written: * stands for the view.</summary>
    public IEnumerable<string> NamesOf(string bone) => ShownBy(bone).Append(Bones[bone][1].Split('@')[0].TrimStart('!', '+'));

    private IEnumerable<string> ShownBy(string bone)
    {
        foreach (var animation in Animations.Values)
        {
            foreach (var (key, value) in animation)
            {
                if (key.Split('.')[0] == bone && ((Dictionary<object, object>)value).TryGetValue("show", out var keys))
                {
                    foreach (var item in ((string)keys).Split(';'))
                    {
                        var name = item.Split(' ', StringSplitOptions.RemoveEmptyEntries)[1];
                        if (name != "none")
                        {
                            yield return name;
                        }
                    }
                }
            }
        }
    }

    private void AddAnimations(SkeletonSource shared)
    {
        foreach (var (name, animation) in shared.Animations)
        {
            if (!Animations.TryGetValue(name, out var own))
            {
                Animations[name] = own = new Dictionary<string, object>();
            }

            // With a length of its own it keeps to its own keys: the shared ones would end too early or too late.
            if (own.ContainsKey("time"))
            {
                continue;
            }

            foreach (var (key, value) in animation)
            {
                var bone = key.Split('.')[0];
                if (bone is "time" or "mix" or "events" || Bones.ContainsKey(bone))
                {
                    own.TryAdd(key, value);
                }
            }
        }
    }
}
