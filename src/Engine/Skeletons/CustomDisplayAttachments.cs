/*
 * Keeps replacement attachments in a table keyed by skin name, slot index and name in the slot.
 * ChangeSlotDisplay fills or empties the entries of one slot from a look, and Resolve swaps a
 * skin's attachment for its entry, or hands it back when there is none. Both sides must form the
 * same key, or a replacement is stored but not found.
 */
using System;
using System.Collections.Generic;

namespace Gravenmoor.Engine;

public readonly struct CustomDisplayAttachmentKeyTuple(string skinName, int slotIndex, string name)
{
    public readonly string skinName = skinName;
    public readonly int slotIndex = slotIndex;
    public readonly string name = name;
}

/// <summary>
/// Handed to the dictionary so that lookups do not use the struct's inherited Equals, which boxes.
/// </summary>
public sealed class CustomDisplayAttachmentKeyTupleComparer : IEqualityComparer<CustomDisplayAttachmentKeyTuple>
{
    public static readonly CustomDisplayAttachmentKeyTupleComparer Instance = new();

    public bool Equals(CustomDisplayAttachmentKeyTuple x, CustomDisplayAttachmentKeyTuple y) =>
        x.slotIndex == y.slotIndex && string.Equals(x.name, y.name, StringComparison.Ordinal) && string.Equals(x.skinName, y.skinName, StringComparison.Ordinal);

    /// <summary>
    /// Null strings count as 0, and equal keys hash alike because both methods compare text
    /// ordinally.
    /// </summary>
    public int GetHashCode(CustomDisplayAttachmentKeyTuple key) =>
        (key.name?.GetHashCode() ?? 0) ^ key.slotIndex ^ (key.skinName?.GetHashCode() ?? 0);
}

/// <summary>The pictures that one figure draws in place of its skin's own. Neither the skin nor the animations change.</summary>
public sealed class CustomDisplayAttachments
{
    private readonly Dictionary<CustomDisplayAttachmentKeyTuple, Attachment> replaced = new(CustomDisplayAttachmentKeyTupleComparer.Instance);
    /// <summary>
    /// Scratch space for ChangeSlotDisplay, emptied at each call; it holds no state of the figure.
    /// </summary>
    private readonly Dictionary<string, Attachment> inSlot = new();

    public void SetCustomDisplayAttachment(string skinName, int slotIndex, string name, Attachment attachment) =>
        replaced[new CustomDisplayAttachmentKeyTuple(skinName, slotIndex, name)] = attachment;

    public void RemoveCustomDisplayAttachment(string skinName, int slotIndex, string name) =>
        replaced.Remove(new CustomDisplayAttachmentKeyTuple(skinName, slotIndex, name));

    /// <summary>
    /// An attachment without a name in the slot is looked up by its own name. Null when nothing
    /// replaces it.
    /// </summary>
    public Attachment GetCustomDisplayAttachment(string skinName, int slotIndex, string nameInSlot, string attachmentName) =>
        replaced.GetValueOrDefault(new CustomDisplayAttachmentKeyTuple(skinName, slotIndex, string.IsNullOrEmpty(nameInSlot) ? attachmentName : nameInSlot));

    /// <summary>What to draw for an attachment of the skin.</summary>
    public Attachment Resolve(Attachment own) =>
        replaced.Count == 0 ? own : GetCustomDisplayAttachment(own.InSkin, own.Slot, own.NameInSlot, own.Name) ?? own;

    /// <summary>Gives a slot the pictures of a look; without an atlas it gets its own back.</summary>
    public void ChangeSlotDisplay(Skin skin, int slotIndex, LookAtlas atlas, string prefix, Color color, AttachReplaceType type)
    {
        // Names and regions come from the skin, not from earlier replacements, so one look can
        // follow another without a reset.
        inSlot.Clear();
        skin.FindAttachmentsForSlot(slotIndex, inSlot);
        foreach (var (name, attachment) in inSlot)
        {
            if (atlas == null)
            {
                RemoveCustomDisplayAttachment(skin.Name, slotIndex, name);
            }
            else if (atlas.GetSameNameRegion(attachment.Region, prefix, type) is { } region)
            {
                // Setting Region also changes the placement and drops the cached sprites, so it is
                // done on a copy; the skin's attachment stays as it was.
                var copy = attachment.Copy();
                copy.Region = region;
                copy.Color = color;
                SetCustomDisplayAttachment(skin.Name, slotIndex, name, copy);
            }
        }
    }

    internal void CopyTo(CustomDisplayAttachments other)
    {
        foreach (var (key, attachment) in replaced)
        {
            // Both tables then share the attachment object, but a later look puts a new copy in
            // one table and leaves the other alone.
            other.replaced[key] = attachment;
        }
    }
}
