using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Brindlex.Table;
using Xunit;

namespace Tables.Tests.Rows;

public class ItemAttachmentTests
{
    [Fact]
    public void RewardsStandByRarityThenOrderThenId()
    {
        Item[] rows =
        [
            new() { ID = 1, DisplayRarity = Rarity.C, DisplayOrder = 5 },
            new() { ID = 2, DisplayRarity = Rarity.S },
            new() { ID = 3, DisplayRarity = Rarity.C, DisplayOrder = 9 },
            new() { ID = 4, DisplayRarity = Rarity.C, DisplayOrder = 5 },
        ];
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "content", "TableData")).FullName;
        File.WriteAllBytes(Path.Combine(folder, "Item"), TableCatalog.All.Single(table => table.Name == "Item").Write(rows));

        // Item 99 has no row.
        List<ItemAttachment> rewards = [new(99, 1), new(4, 2), new(1, 3), new(3, 4), new(2, 5)];
        Assert.Equal([new(2, 5), new(3, 4), new(1, 3), new(4, 2), new(99, 1)], rewards.GetSortedItems());
        Assert.Null(((List<ItemAttachment>)null).GetSortedItems());
    }
}
