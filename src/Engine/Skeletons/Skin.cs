/*
 * Keeps attachments twice: in a list, whose order SkeletonFile writes out, and in a dictionary for
 * lookup by slot and name. AddAttachment fills both.
 */
using System.Collections.Generic;

namespace Gravenmoor.Engine;

/// <summary>Which picture each slot shows under which name.</summary>
public sealed class Skin
{
    private readonly List<Attachment> attachments = new();
    private readonly Dictionary<(int Slot, string Name), Attachment> bySlot = new();

    public Skin(string name) => Name = name;

    public string Name { get; }

    public IReadOnlyList<Attachment> Attachments => attachments;

    /// <summary>
    /// Marks the attachment itself with skin, name and slot, so one object should not be added to
    /// two skins.
    /// </summary>
    public void AddAttachment(int slotIndex, string name, Attachment attachment)
    {
        attachment.InSkin = Name;
        attachment.NameInSlot = name;
        attachment.Slot = slotIndex;
        attachments.Add(attachment);
        // A repeated slot and name replaces the entry here, while the list keeps both.
        bySlot[(slotIndex, name)] = attachment;
    }

    public Attachment GetAttachment(int slotIndex, string name) =>
        name != null && bySlot.TryGetValue((slotIndex, name), out var attachment) ? attachment : null;

    /// <summary>Adds what this skin holds in the slot, by name.</summary>
    public void FindAttachmentsForSlot(int slotIndex, Dictionary<string, Attachment> into)
    {
        // Goes in order of adding, so the later of two equal names wins, as in GetAttachment.
        foreach (var attachment in attachments)
        {
            if (attachment.Slot == slotIndex)
            {
                into[attachment.NameInSlot] = attachment;
            }
        }
    }
}
