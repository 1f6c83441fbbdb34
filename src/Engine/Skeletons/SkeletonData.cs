using System;
using System.Collections.Generic;
using Common;

namespace Gravenmoor.Engine;

/// <summary>A skeleton as it was authored. One object serves every instance.</summary>
public sealed partial class SkeletonData
{
    private static readonly Dictionary<string, SkeletonData> loaded = new();

    public string Name = "";

    /// <summary>The number under which the action catalogue knows this skeleton.</summary>
    public int Id;

    public string[] BoneNames = [];

    /// <summary>Index of each bone's parent, always a lower one; -1 for the root.</summary>
    public int[] BoneParents = [];

    public string[] SlotNames = [];
    public int[] SlotBones = [];
    public SkeletonView[] Views = [];
    public readonly List<Skin> Skins = new();
    public readonly List<SkeletalAnimation> Animations = new();

    /// <summary>The skeleton file is read without its animations; others exchange them at run time.</summary>
    public bool manualLoadAnimations;

    public string[] aniCollectionNames = [];
    public BXAnimationData[] aniCollections = [];

    private readonly Dictionary<string, BXAnimationData> aniDic = new();
    private readonly Dictionary<string, SkeletalAnimation> animationsByName = new();
    private readonly HashSet<string> missing = new();

    /// <summary>Stands in where no skeleton was given.</summary>
    public static SkeletonData Nothing { get; } = new()
    {
        BoneNames = ["root"],
        BoneParents = [-1],
        Views = [new SkeletonView { Name = "", Bones = new BonePlace[1], Attachments = [], DrawOrder = [] }],
    };

    /// <summary>The skeleton "Skeletons/NAME", or the one of a whole resource path; every use shares it. What is missing is logged once and shows a stand-in.</summary>
    public static SkeletonData Load(string name)
    {
        if (!loaded.TryGetValue(name, out var data))
        {
            var bytes = Resources.ReadBytes(name.Contains('/') ? name : $"Skeletons/{name}");
            if (bytes == null)
            {
                Log.Error($"there is no skeleton {name}");
            }

            loaded[name] = data = bytes == null ? CreateStandIn(name) : SkeletonFile.Read(bytes);
        }

        return data;
    }

    public Skin DefaultSkin => Skins.Count > 0 ? Skins[0] : null;

    public int FindBone(string name) => Array.IndexOf(BoneNames, name);

    public int FindSlot(string name) => Array.IndexOf(SlotNames, name);

    public Skin FindSkin(string name) => Skins.Find(skin => skin.Name == name);

    public SkeletalAnimation FindAnimation(string name) => animationsByName.GetValueOrDefault(name);

    public void ReloadCustomData()
    {
        aniDic.Clear();
        for (var i = 0; i < aniCollectionNames.Length; i++)
        {
            aniDic[aniCollectionNames[i]] = aniCollections[i];
        }

        IndexAnimations();
    }

    /// <summary>The collection, or an empty one when there is none of that name.</summary>
    public BXAnimationData GetAnimation8DirByName(string name) =>
        name != null && aniDic.TryGetValue(name, out var collection) ? collection : BXAnimationData.Empty;

    public string[] GetAnimationCollectionNames() => [.. aniDic.Keys];

    public float GetAnimationCollectionDuration(string name)
    {
        var index = Array.IndexOf(aniCollectionNames, name);
        return index < 0 ? 0 : FindAnimation(aniCollections[index].up.aniName)?.Duration ?? 0;
    }

    internal void ReportMissing(string animation)
    {
        if (missing.Add(animation ?? ""))
        {
            Log.Error($"skeleton {Name} has no animation \"{animation}\"");
        }
    }

    private static SkeletonData CreateStandIn(string name)
    {
        var region = new AtlasRegion { Name = name, SpriteName = $"missing skeleton {name}" };
        var skin = new Skin("default");
        skin.AddAttachment(0, name, new Attachment(name, region));
        var data = new SkeletonData
        {
            Name = name,
            BoneNames = ["root"],
            BoneParents = [-1],
            SlotNames = ["root"],
            SlotBones = [0],
            Views = [new SkeletonView { Name = "", Bones = new BonePlace[1], Attachments = [name], DrawOrder = [0] }],
        };
        data.Skins.Add(skin);
        return data;
    }

    private void IndexAnimations()
    {
        animationsByName.Clear();
        foreach (var animation in Animations)
        {
            animationsByName[animation.Name] = animation;
        }
    }
}

/// <summary>The pose at rest seen from one side: places of the bones, pictures and draw order of the slots.</summary>
public sealed class SkeletonView
{
    public string Name;
    public BonePlace[] Bones;

    /// <summary>For each slot the attachment it shows; null for none.</summary>
    public string[] Attachments;

    /// <summary>Slot indices, the lowest first.</summary>
    public int[] DrawOrder;
}

public struct BonePlace
{
    public float X, Y, Rotation;
}
