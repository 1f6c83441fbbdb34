/*
 * Turns a SkeletonData into bytes with Write and back with Read, value by value, without tags or a
 * version mark, so both sides must handle the same fields in the same order and width.
 * SkeletonData.Load hands Read the bytes of a resource. Arrays with one entry per bone or slot
 * carry no length of their own; the name lists stored before them give it. WriteAnimation and
 * ReadAnimation also serve SplitAnimations, so a change to them alters that format too.
 */
using System.IO;

namespace Gravenmoor.Engine;

/// <summary>The compiled form of skeletons, animations and looks.</summary>
public static class SkeletonFile
{
    public static byte[] Write(SkeletonData data)
    {
        var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(data.Name);
        writer.Write(data.Id);
        writer.Write(data.manualLoadAnimations);
        WriteNames(writer, data.BoneNames);
        // No count is written: Read takes one parent per bone name, so both arrays must be equally
        // long or all that follows is read out of step. A signed short keeps the root's -1.
        foreach (var parent in data.BoneParents)
        {
            writer.Write((short)parent);
        }

        WriteNames(writer, data.SlotNames);
        foreach (var bone in data.SlotBones)
        {
            writer.Write((short)bone);
        }

        writer.Write(data.Views.Length);
        foreach (var view in data.Views)
        {
            WriteView(writer, view);
        }

        // The order of skins is kept because DefaultSkin is the first in the list. An attachment's
        // InSkin is not stored; AddAttachment sets it again on reading.
        writer.Write(data.Skins.Count);
        foreach (var skin in data.Skins)
        {
            writer.Write(skin.Name);
            writer.Write(skin.Attachments.Count);
            foreach (var attachment in skin.Attachments)
            {
                writer.Write((short)attachment.Slot);
                writer.Write(attachment.NameInSlot);
                WriteRegion(writer, attachment.Region);
                var color = attachment.Color;
                writer.Write(color.R);
                writer.Write(color.G);
                writer.Write(color.B);
                writer.Write(color.A);
            }
        }

        writer.Write(data.aniCollectionNames.Length);
        for (var i = 0; i < data.aniCollectionNames.Length; i++)
        {
            writer.Write(data.aniCollectionNames[i]);
            // Eight facings per collection is a fixed part of the format, so no count precedes
            // them; the loop in Read must run equally often.
            for (var facing = 0; facing < 8; facing++)
            {
                writer.Write(data.aniCollections[i][facing].aniName);
                writer.Write(data.aniCollections[i][facing].flipX);
            }
        }

        // With manualLoadAnimations the count is 0 even if animations are present. Read therefore
        // needs no branch: its loop ends at once and Animations stays empty until
        // ReloadSkeletonDataAnimations fills it.
        writer.Write(data.manualLoadAnimations ? 0 : data.Animations.Count);
        if (!data.manualLoadAnimations)
        {
            foreach (var animation in data.Animations)
            {
                writer.Write(animation.Name);
                WriteAnimation(writer, animation);
            }
        }

        return bytes.ToArray();
    }

    /// <summary>
    /// Builds a new object on each call; the sharing is done by SkeletonData.Load. Bytes that end
    /// too early throw an EndOfStreamException, and no partly read skeleton is returned.
    /// </summary>
    public static SkeletonData Read(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        // Initializers run in the order they are written, so the order of the members here is the
        // order in the file.
        var data = new SkeletonData { Name = reader.ReadString(), Id = reader.ReadInt32(), manualLoadAnimations = reader.ReadBoolean() };
        data.BoneNames = ReadNames(reader);
        data.BoneParents = ReadIndices(reader, data.BoneNames.Length);
        data.SlotNames = ReadNames(reader);
        data.SlotBones = ReadIndices(reader, data.SlotNames.Length);
        // Bone and slot names must be known by now, since ReadView sizes its arrays by them.
        data.Views = new SkeletonView[reader.ReadInt32()];
        for (var i = 0; i < data.Views.Length; i++)
        {
            data.Views[i] = ReadView(reader, data);
        }

        for (var n = reader.ReadInt32(); n > 0; n--)
        {
            var skin = new Skin(reader.ReadString());
            for (var m = reader.ReadInt32(); m > 0; m--)
            {
                int slot = reader.ReadInt16();
                var name = reader.ReadString();
                var region = ReadRegion(reader);
                var color = new Color(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
                // The attachment is named after its region, while the name read before it is the
                // key within the slot; the two may differ.
                skin.AddAttachment(slot, name, new Attachment(region.Name, region) { Color = color });
            }

            data.Skins.Add(skin);
        }

        data.aniCollectionNames = new string[reader.ReadInt32()];
        data.aniCollections = new BXAnimationData[data.aniCollectionNames.Length];
        for (var i = 0; i < data.aniCollections.Length; i++)
        {
            data.aniCollectionNames[i] = reader.ReadString();
            for (var facing = 0; facing < 8; facing++)
            {
                data.aniCollections[i][facing] = new BXAnimationDataItem(reader.ReadString(), reader.ReadBoolean());
            }
        }

        for (var n = reader.ReadInt32(); n > 0; n--)
        {
            // The name is read first, as an argument, and only then does ReadAnimation go on from
            // the byte behind it.
            data.Animations.Add(ReadAnimation(reader, reader.ReadString()));
        }

        // Comes last because it builds the lookups from the finished lists; without it
        // FindAnimation and GetAnimation8DirByName would find nothing.
        data.ReloadCustomData();
        return data;
    }

    public static void WriteRegion(BinaryWriter writer, AtlasRegion region)
    {
        writer.Write(region.Name);
        writer.Write(region.SpriteName);
        writer.Write(region.X);
        writer.Write(region.Y);
        writer.Write(region.Rotation);
        writer.Write(region.Additive);
    }

    /// <summary>
    /// The members stand in the order WriteRegion writes them. Swapping X and Y here would swap the
    /// values without any error, as both are floats.
    /// </summary>
    public static AtlasRegion ReadRegion(BinaryReader reader) => new()
    {
        Name = reader.ReadString(),
        SpriteName = reader.ReadString(),
        X = reader.ReadSingle(),
        Y = reader.ReadSingle(),
        Rotation = reader.ReadSingle(),
        Additive = reader.ReadBoolean(),
    };

    /// <summary>An animation without its name, which stands where the animation is listed.</summary>
    public static void WriteAnimation(BinaryWriter writer, SkeletalAnimation animation)
    {
        writer.Write(animation.Duration);
        writer.Write(animation.Mix);
        writer.Write((byte)animation.View);
        writer.Write(animation.Curves.Length);
        foreach (var curve in animation.Curves)
        {
            // Bone, channel and key count take one byte each, so each must lie within 0 to 255. A
            // key takes 9 bytes, two floats and the ease, so a curve of 3 keys fills 3 + 27 = 30.
            writer.Write((byte)curve.Bone);
            writer.Write((byte)curve.Channel);
            writer.Write((byte)curve.Times.Length);
            for (var i = 0; i < curve.Times.Length; i++)
            {
                writer.Write(curve.Times[i]);
                writer.Write(curve.Values[i]);
                writer.Write((byte)curve.Eases[i]);
            }
        }

        writer.Write(animation.Attachments.Length);
        foreach (var key in animation.Attachments)
        {
            writer.Write(key.Time);
            writer.Write((byte)key.Slot);
            writer.Write(key.Name);
        }

        writer.Write(animation.Events.Length);
        foreach (var key in animation.Events)
        {
            writer.Write(key.Time);
            writer.Write(key.Name);
        }
    }

    /// <summary>
    /// Starts at the reader's current position, which SplitAnimations' header supplies for
    /// animations stored apart, and takes the name from the caller, as it is not among these bytes.
    /// </summary>
    public static SkeletalAnimation ReadAnimation(BinaryReader reader, string name)
    {
        var animation = new SkeletalAnimation
        {
            Name = name,
            Duration = reader.ReadSingle(),
            Mix = reader.ReadSingle(),
            View = reader.ReadByte(),
            Curves = new Curve[reader.ReadInt32()],
        };
        for (var i = 0; i < animation.Curves.Length; i++)
        {
            var curve = new Curve { Bone = reader.ReadByte(), Channel = (CurveChannel)reader.ReadByte() };
            // One count serves three parallel arrays, whose values are stored interleaved: time,
            // value and ease of one key, then the next key.
            int keys = reader.ReadByte();
            (curve.Times, curve.Values, curve.Eases) = (new float[keys], new float[keys], new CurveEase[keys]);
            for (var key = 0; key < keys; key++)
            {
                (curve.Times[key], curve.Values[key], curve.Eases[key]) = (reader.ReadSingle(), reader.ReadSingle(), (CurveEase)reader.ReadByte());
            }

            animation.Curves[i] = curve;
        }

        animation.Attachments = new AttachmentKey[reader.ReadInt32()];
        for (var i = 0; i < animation.Attachments.Length; i++)
        {
            animation.Attachments[i] = new AttachmentKey { Time = reader.ReadSingle(), Slot = reader.ReadByte(), Name = reader.ReadString() };
        }

        animation.Events = new EventKey[reader.ReadInt32()];
        for (var i = 0; i < animation.Events.Length; i++)
        {
            animation.Events[i] = new EventKey { Time = reader.ReadSingle(), Name = reader.ReadString() };
        }

        return animation;
    }

    /// <summary>
    /// Writes no lengths: Bones must have one entry per bone, Attachments and DrawOrder one per
    /// slot, because ReadView counts by the names.
    /// </summary>
    private static void WriteView(BinaryWriter writer, SkeletonView view)
    {
        writer.Write(view.Name);
        foreach (var place in view.Bones)
        {
            writer.Write(place.X);
            writer.Write(place.Y);
            writer.Write(place.Rotation);
        }

        foreach (var attachment in view.Attachments)
        {
            // BinaryWriter throws on a null string, so a slot without an attachment is stored as
            // an empty one and also comes back as that, not as null.
            writer.Write(attachment ?? "");
        }

        foreach (var slot in view.DrawOrder)
        {
            writer.Write((short)slot);
        }
    }

    private static SkeletonView ReadView(BinaryReader reader, SkeletonData data)
    {
        var view = new SkeletonView
        {
            Name = reader.ReadString(),
            Bones = new BonePlace[data.BoneNames.Length],
            Attachments = new string[data.SlotNames.Length],
        };
        for (var i = 0; i < view.Bones.Length; i++)
        {
            view.Bones[i] = new BonePlace { X = reader.ReadSingle(), Y = reader.ReadSingle(), Rotation = reader.ReadSingle() };
        }

        for (var i = 0; i < view.Attachments.Length; i++)
        {
            view.Attachments[i] = reader.ReadString();
        }

        view.DrawOrder = ReadIndices(reader, data.SlotNames.Length);
        return view;
    }

    private static void WriteNames(BinaryWriter writer, string[] names)
    {
        writer.Write(names.Length);
        foreach (var name in names)
        {
            writer.Write(name);
        }
    }

    private static string[] ReadNames(BinaryReader reader)
    {
        var names = new string[reader.ReadInt32()];
        for (var i = 0; i < names.Length; i++)
        {
            names[i] = reader.ReadString();
        }

        return names;
    }

    /// <summary>
    /// The count comes from the caller. Signed 16 bits hold -1 as well as indices up to 32767.
    /// </summary>
    private static int[] ReadIndices(BinaryReader reader, int count)
    {
        var indices = new int[count];
        for (var i = 0; i < count; i++)
        {
            indices[i] = reader.ReadInt16();
        }

        return indices;
    }
}
