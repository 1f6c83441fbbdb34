using System;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A bone of one instance. Lengths in units, angles in degrees, counter-clockwise.</summary>
public sealed class Bone
{
    public readonly string Name;
    public readonly Bone Parent;
    public float X, Y, Rotation, ScaleX = 1, ScaleY = 1;

    /// <summary>Opacity of what hangs on it and on the bones below.</summary>
    public float Alpha = 1;

    /// <summary>From the bone's axes to those of the skeleton.</summary>
    public Matrix3x2 World = Matrix3x2.Identity;

    public Bone(string name, Bone parent)
    {
        Name = name;
        Parent = parent;
    }
}

/// <summary>A slot of one instance: what it shows now.</summary>
public sealed class Slot
{
    public readonly string Name;
    public readonly int Index;
    public readonly Bone Bone;
    public string AttachmentName;
    public Attachment Attachment;

    public Slot(string name, int index, Bone bone)
    {
        Name = name;
        Index = index;
        Bone = bone;
    }
}

/// <summary>One posed skeleton.</summary>
public sealed class Skeleton
{
    public readonly SkeletonData Data;
    public readonly Bone[] Bones;
    public readonly Slot[] Slots;
    private Skin skin;

    public Skeleton(SkeletonData data)
    {
        Data = data;
        Bones = new Bone[data.BoneNames.Length];
        for (var i = 0; i < Bones.Length; i++)
        {
            Bones[i] = new Bone(data.BoneNames[i], data.BoneParents[i] < 0 ? null : Bones[data.BoneParents[i]]);
        }

        Slots = new Slot[data.SlotNames.Length];
        for (var i = 0; i < Slots.Length; i++)
        {
            Slots[i] = new Slot(data.SlotNames[i], i, Bones[data.SlotBones[i]]);
        }

        skin = data.DefaultSkin;
        SetToRest(0);
        UpdateWorld();
    }

    /// <summary>Index of the side the skeleton is seen from.</summary>
    public int View { get; private set; }

    /// <summary>Mirrors everything left to right.</summary>
    public bool FlipX { get; set; }

    public Skin Skin
    {
        get => skin;
        set
        {
            skin = value ?? Data.DefaultSkin;
            foreach (var slot in Slots)
            {
                Show(slot, slot.AttachmentName);
            }
        }
    }

    public ReadOnlySpan<int> DrawOrder => Data.Views[View].DrawOrder;

    public Bone FindBone(string name)
    {
        var index = Data.FindBone(name);
        return index < 0 ? null : Bones[index];
    }

    public void SetToRest(int view)
    {
        View = view;
        var rest = Data.Views[view];
        for (var i = 0; i < Bones.Length; i++)
        {
            var (bone, place) = (Bones[i], rest.Bones[i]);
            (bone.X, bone.Y, bone.Rotation, bone.ScaleX, bone.ScaleY, bone.Alpha) = (place.X, place.Y, place.Rotation, 1, 1, 1);
        }

        for (var i = 0; i < Slots.Length; i++)
        {
            if (!ReferenceEquals(Slots[i].AttachmentName, rest.Attachments[i]) || Slots[i].Attachment == null)
            {
                Show(Slots[i], rest.Attachments[i]);
            }
        }
    }

    /// <summary>Shows the skin's attachment of that name, or the default skin's, or nothing.</summary>
    public void Show(Slot slot, string name)
    {
        slot.AttachmentName = name;
        slot.Attachment = string.IsNullOrEmpty(name)
            ? null
            : skin?.GetAttachment(slot.Index, name) ?? Data.DefaultSkin?.GetAttachment(slot.Index, name);
    }

    public void UpdateWorld()
    {
        foreach (var bone in Bones)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(bone.Rotation));
            var local = new Matrix3x2(cos * bone.ScaleX, sin * bone.ScaleX, -sin * bone.ScaleY, cos * bone.ScaleY, bone.X, bone.Y);
            bone.World = bone.Parent != null ? local * bone.Parent.World : FlipX ? local * Matrix3x2.CreateScale(-1, 1) : local;
        }
    }
}
