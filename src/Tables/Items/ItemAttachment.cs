using System.Collections.Generic;
using System.Linq;

namespace Brindlex.Table;

/// <summary>An item and its amount, as rewards are shown.</summary>
public readonly record struct ItemAttachment(int item, int num);

/// <summary>A reward with what decides its place in a list.</summary>
public readonly record struct ItemAttachmentSortData(ItemAttachment itemAtt, int order = 0, Rarity rarity = Rarity.D)
{
    public static ItemAttachmentSortData Of(ItemAttachment attachment) => ItemManager.Instance.GetItem(attachment.item) is { } row
        ? new ItemAttachmentSortData(attachment, row.DisplayOrder, row.DisplayRarity)
        : new ItemAttachmentSortData(attachment);
}

public static class ItemAttachments
{
    /// <summary>A new list, the rarest first, then by the items' display order, then by id.</summary>
    public static List<ItemAttachment> GetSortedItems(this List<ItemAttachment> attachments) => attachments?
        .Select(ItemAttachmentSortData.Of)
        .OrderByDescending(entry => entry.rarity)
        .ThenByDescending(entry => entry.order)
        .ThenBy(entry => entry.itemAtt.item)
        .Select(entry => entry.itemAtt)
        .ToList();
}
