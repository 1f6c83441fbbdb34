/*
 * Builds a SkeletonData from a parsed SkeletonSource and returns it as resource paths with their
 * bytes. Compile fills the data in three steps, bones, skins and animations, each of which adds to
 * the same object and leans on what came before. It then writes the skeleton once and lists those
 * bytes under its own name and each further path, followed by the look atlases from LookSet and
 * the files of chosen animations. Mistakes in the text are thrown as exceptions, which IsMistake
 * recognises.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Gravenmoor.Engine;
using YamlDotNet.Core;

namespace Gravenmoor.Content.Art;

/// <summary>Turns one skeleton's text into the skeleton, looks and animation files that the game loads.</summary>
public static class SkeletonCompiler
{
    /// <summary>
    /// The position is the facing number that indexes an animation collection, so the order must
    /// stay.
    /// </summary>
    private static readonly string[] facings = ["right", "rightUp", "up", "leftUp", "left", "leftDown", "down", "rightDown"];
    /// <summary>
    /// Views for the straight facings, where ^ means mirrored. A skeleton's own Sets replace these
    /// one by one, and Nearest fills in the diagonals.
    /// </summary>
    private static readonly Dictionary<string, string> usualSets = new()
    {
        ["right"] = "side",
        ["left"] = "^side",
        ["up"] = "^back",
        ["down"] = "front",
    };

    public static List<(string Path, byte[] Bytes)> Compile(string name, SkeletonSource source, HashSet<string> sprites)
    {
        var looks = new LookSet(source, sprites);
        var data = new SkeletonData { Name = name, Id = source.Id, manualLoadAnimations = source.Manual };
        // The order matters: AddSkins walks the slot names that AddBones sets, and the animations
        // are compiled against the data filled so far.
        AddBones(data, source);
        AddSkins(data, source, looks, sprites);
        AddAnimations(data, source);

        var skeleton = SkeletonFile.Write(data);
        var results = new List<(string, byte[])> { ($"Skeletons/{name}", skeleton) };
        results.AddRange(source.Paths.Select(path => (path, skeleton)));
        results.AddRange(looks.Compile());
        foreach (var (path, names) in source.Files)
        {
            // Without "*" each name stands for a collection, whose eight facings give the
            // animations to take. The set drops repeats: with the usual views, "walk" yields just
            // walk_side, walk_back and walk_front.
            var chosen = names.Contains("*")
                ? data.Animations.Select(animation => animation.Name).ToHashSet()
                : names.Select(data.GetAnimation8DirByName).SelectMany(set => Enumerable.Range(0, 8).Select(facing => set[facing].aniName)).ToHashSet();
            results.Add((path, SplitAnimations.Write(data.Animations.Where(animation => chosen.Contains(animation.Name)).ToArray())));
        }

        return results;
    }

    /// <summary>Whatever is wrong with the text shows in one of these.</summary>
    public static bool IsMistake(Exception e) => e is YamlException or InvalidDataException or FormatException or ArgumentException
        or KeyNotFoundException or IndexOutOfRangeException or InvalidOperationException or FileNotFoundException;

    private static void AddBones(SkeletonData data, SkeletonSource source)
    {
        var bones = source.Bones.ToArray();
        data.BoneNames = ["root", .. bones.Select(bone => bone.Key)];
        data.BoneParents = [-1, .. bones.Select(bone => Array.IndexOf(data.BoneNames, bone.Value[0]))];
        for (var i = 1; i < data.BoneParents.Length; i++)
        {
            // An unknown parent has index -1, and a bone that names itself or a later one has an
            // index of i or more. Past this check, going through the bones in order meets each
            // parent before its children.
            if (data.BoneParents[i] < 0 || data.BoneParents[i] >= i)
            {
                throw new InvalidDataException($"{data.Name}: the parent of {data.BoneNames[i]} must stand above it");
            }
        }

        var slots = bones.Where(bone => bone.Value[1] != "~").ToArray();
        data.SlotNames = slots.Select(bone => bone.Key).ToArray();
        data.SlotBones = slots.Select(bone => Array.IndexOf(data.BoneNames, bone.Key)).ToArray();
        // A bone's text holds parent, picture, front, side and back, hence 2 + index. A view
        // marked "~" borrows the front place, or else the side one.
        data.Views = SkeletonSource.Views.Select((view, index) =>
        {
            // A part that a view does not show keeps its place, so that looks and animations find it.
            var places = bones.Select(bone => Place(bone.Value[2 + index]) ?? Place(bone.Value[2]) ?? Place(bone.Value[3])).ToArray();
            // Places are in hundredths with y and turn reversed: "10 20 30" becomes X 0.1, Y -0.2
            // and Rotation -30. The root has no entry in places, hence the - 1 when a slot looks
            // up its bone. DrawOrder lists slot indexes by the fourth number, with ties in slot
            // order: orders 5, 1, 5 give 1, 0, 2.
            return new SkeletonView
            {
                Name = view,
                Bones = [default, .. places.Select(place => new BonePlace { X = place[0] / 100, Y = -place[1] / 100, Rotation = -place[2] })],
                Attachments = slots.Select(slot => slot.Value[2 + index] == "~" || slot.Value[1][0] == '!' ? "" : Part(slot.Value[1], view)).ToArray(),
                DrawOrder = slots.Select((slot, i) => (Order: places[data.SlotBones[i] - 1][3], Index: i)).OrderBy(x => x).Select(x => x.Index).ToArray(),
            };
        }).ToArray();
    }

    private static string Part(string picture, string view) => picture.Split('@')[0].TrimStart('!', '+').Replace("*", view);

    /// <summary>
    /// Gives exactly four numbers, with zeros for those left out: "5 -3" becomes 5, -3, 0, 0. A "~"
    /// gives null, on which the fallback between views relies.
    /// </summary>
    private static float[] Place(string text) => text == "~"
        ? null
        : text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(x => float.Parse(x, CultureInfo.InvariantCulture)).Concat([0, 0, 0, 0]).Take(4).ToArray();

    private static void AddSkins(SkeletonData data, SkeletonSource source, LookSet looks, HashSet<string> sprites)
    {
        // The empty prefix belongs to no look, so the check below lets it pass.
        var skins = source.Skins.Count > 0 ? source.Skins : new Dictionary<string, string> { ["default"] = "" };
        if (skins.Values.FirstOrDefault(prefix => prefix.Length > 0 && !source.Looks.Values.Any(looks => looks.ContainsKey(prefix))) is { } unknown)
        {
            throw new InvalidDataException($"skins: there is no look {unknown}");
        }

        foreach (var (name, prefix) in skins)
        {
            var skin = new Skin(name);
            for (var slot = 0; slot < data.SlotNames.Length; slot++)
            {
                var picture = source.Bones[data.SlotNames[slot]][1];
                foreach (var part in source.PicturesOf(data.SlotNames[slot]))
                {
                    var region = looks.OfSkin(prefix, part);
                    // An empty place is skipped only if the skin does not list the part and the
                    // first skin has an empty place there too. While there is no default skin yet,
                    // the comparison with null is false, so the first skin gets its empty places.
                    if (region.SpriteName.Length == 0 && !looks.IsListed(prefix, part)
                        && data.DefaultSkin?.GetAttachment(slot, part)?.Region.SpriteName.Length == 0)
                    {
                        // Left to the first skin, so that what is put into its hand is seen in every skin.
                        continue;
                    }

                    region.Additive = picture.Contains('+');
                    skin.AddAttachment(slot, part, new Attachment(region.Name, region) { Color = Tint(picture) });
                }
            }

            data.Skins.Add(skin);
        }

        foreach (var (slot, picture) in data.SlotNames.SelectMany(slot => source.NamesOf(slot).Select(picture => (slot, picture))))
        {
            // One skin with one view of the picture is enough, so "arm_*" passes with only
            // arm_side drawn. A part that a look lists as "none" counts as well.
            if (!skins.Values.Any(prefix => SkeletonSource.Views.Select(view => picture.Replace("*", view)).Any(part => looks.IsListed(prefix, part) || looks.OfSkin(prefix, part).SpriteName.Length > 0)))
            {
                throw new InvalidDataException($"{slot}: there is no picture {picture}");
            }
        }

        AddElite(data, sprites);
    }

    /// <summary>
    /// No @ means white, and "arm@FF8000" gives the colour FF8000. Anything but six hex digits
    /// after a single @ is refused.
    /// </summary>
    private static Color Tint(string picture) => picture.Split('@') is not [_, var digits] ? Color.White
        : digits.Length == 6 && digits.All(char.IsAsciiHexDigit) ? Color.Hex(digits)
        : throw new InvalidDataException($"{digits} is no colour: @RRGGBB");

    /// <summary>A monster whose parts are there in gold has a skin of them; the rest is that of the first skin.</summary>
    private static void AddElite(SkeletonData data, HashSet<string> sprites)
    {
        var skin = new Skin("elite");
        foreach (var common in data.DefaultSkin.Attachments)
        {
            var region = common.Region;
            if (sprites.Contains(region.SpriteName + AtlasIndex.Elite))
            {
                // A new region is made because the common one still belongs to the first skin.
                // Place, turn and blending are carried over, so only the sprite differs.
                region = new AtlasRegion { Name = region.Name, SpriteName = region.SpriteName + AtlasIndex.Elite, X = region.X, Y = region.Y, Rotation = region.Rotation, Additive = region.Additive };
                skin.AddAttachment(common.Slot, common.NameInSlot, new Attachment(region.Name, region) { Color = common.Color });
            }
        }

        if (skin.Attachments.Count > 0)
        {
            data.Skins.Add(skin);
        }
    }

    private static void AddAnimations(SkeletonData data, SkeletonSource source)
    {
        // The skeleton's own sets come last in each group and so win over the usual ones.
        var sets = usualSets.Concat(source.Sets).GroupBy(x => x.Key).ToDictionary(x => x.Key, x => x.Last().Value);
        var views = sets.Values.Select(set => set.TrimStart('^')).Distinct().ToArray();
        if (sets.Keys.Except(facings).Concat(views.Except(SkeletonSource.Views)).FirstOrDefault() is { } unknown)
        {
            throw new InvalidDataException($"sets: {unknown} is no facing or view");
        }

        data.aniCollectionNames = source.Animations.Keys.ToArray();
        data.aniCollections = new BXAnimationData[data.aniCollectionNames.Length];
        for (var i = 0; i < data.aniCollectionNames.Length; i++)
        {
            var name = data.aniCollectionNames[i];
            for (var view = 0; view < SkeletonSource.Views.Length; view++)
            {
                if (views.Contains(SkeletonSource.Views[view]))
                {
                    try
                    {
                        // Compiled once for each view in use, however many facings share it.
                        var animation = AnimationSource.Compile(data, source.Animations[name], view, source.Mix);
                        animation.Name = NameOf(SkeletonSource.Views[view]);
                        data.Animations.Add(animation);
                    }
                    catch (Exception e) when (IsMistake(e))
                    {
                        throw new InvalidDataException($"{name}: {e.Message}", e);
                    }
                }
            }

            for (var facing = 0; facing < facings.Length; facing++)
            {
                // With the usual sets, leftUp finds "^side" and so plays the side animation
                // mirrored.
                var view = Nearest(sets, facing);
                data.aniCollections[i][facing] = new BXAnimationDataItem(NameOf(view.TrimStart('^')), view[0] == '^');
            }

            // What looks alike from everywhere needs no view in the names of its animations.
            string NameOf(string view) => views.Length == 1 ? name : $"{name}_{view}";
        }

        data.ReloadCustomData();
    }

    /// <summary>A facing without a view of its own is shown by its neighbour, one to the side before one up or down.</summary>
    private static string Nearest(Dictionary<string, string> sets, int facing)
    {
        if (sets.TryGetValue(facings[facing], out var own))
        {
            return own;
        }

        // Only diagonals come this far, since usualSets gives the four straight facings an entry:
        // rightUp takes the view of right, leftDown that of left.
        var side = facings[facing].StartsWith("left", StringComparison.Ordinal) ? "left" : "right";
        return sets.GetValueOrDefault(side) ?? sets.Values.First();
    }
}
