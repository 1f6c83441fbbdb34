using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Xunit;

namespace Tables.Tests.Rows;

public class TableReferencesTests
{
    [Fact]
    public void IdsAndTextKeysWithoutARowAreNamed()
    {
        var tables = new Dictionary<Type, IReadOnlyList<object>>
        {
            [typeof(Item)] = [new Item { ID = 1, NameKey = "known", DescKey = "" }, new Item { ID = 2, NameKey = "unknown" }],
            [typeof(LocalizeTable)] = [new LocalizeTable { Key = "known" }],
            [typeof(Flow)] = [new Flow { ID = 7, Step = 1 }],
            [typeof(ChapterCollection)] = [new ChapterCollection { FlowID = 7 }, new ChapterCollection { FlowID = 1 }],
            [typeof(ShopItem)] = [new ShopItem { Items = [1, 2, 3], ItemsNum = [5, 5], Price = 4 }],
            [typeof(ShopCategory)] = [new ShopCategory { ShopItem = [0, 0], MaxBuyCount = [1, -1] }, new ShopCategory { ShopItem = [0] }],
            [typeof(EndLessBattlePass)] = [new EndLessBattlePass { AwardItemTier2 = 0 }],
            [typeof(VIPCard)] = [new VIPCard { BuyAwards = [new() { ID = 1 }], AwardsPerDay = [new() { ID = 5 }] }],
        };

        Assert.Equal(
            [
                "ChapterCollection FlowID: there is no Flow 1",
                "Item NameKey: there is no text unknown",
                "ShopCategory MaxBuyCount: there are 0 for 1 of ShopItem",
                "ShopItem Items: there is no Item 3",
                "ShopItem ItemsNum: there are 2 for 3 of Items",
                "ShopItem Price: there is no Price 4",
                "VIPCard AwardsPerDay: there is no Item 5",
            ],
            TableReferences.FindDangling(tables).Select(found => found.Row.GetType().Name + " " + found.Problem).Order(StringComparer.Ordinal));
    }
}
