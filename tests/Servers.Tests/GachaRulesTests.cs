/*
 * Checks what draws cost and bring by sending requests for a player whose scrolls and diamonds are
 * set by `StoreRulesTests.Player`. Each test gives just the stock it needs, draws, and compares
 * the answer or the refusal with what the player then has. Covered are the order of payment, the
 * rarity that is certain after a number of draws, draws paid by an advert, and trials.
 */
using System;
using System.Linq;
using System.Text;
using Brindlex.Table;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class GachaRulesTests
{
    private const int scroll = 200026;
    private const int shardScroll = 200027;

    [Fact]
    public void ScrollsComeBeforeDiamonds()
    {
        // Diamonds for exactly one draw of ten: the first ten use up the scrolls and leave
        // `price`, the second bring the diamonds to 0, and a single draw is then refused.
        var price = GachaConfigManager.Instance.GetItem(scroll, 10).DiamondPrice;
        using var player = StoreRulesTests.Player(cassettes: 0, diamonds: price, new() { [scroll] = 10 });

        var first = player.Ask<CallbackGacha>(new PlayerRequestGacha { type = 100001, isGacha10 = true });
        Assert.Equal((10, price, 0), (first.getItems.Count, first.items.diamond, first.items.items[scroll]));
        Assert.Equal(0, player.Ask<CallbackGacha>(new PlayerRequestGacha { type = 100001, isGacha10 = true }).items.diamond);
        Assert.Equal(E_Code.E_PlayerRequestFailNotEnoughDiamond, player.Refused(new PlayerRequestGacha { type = 100001 }));
        Assert.Equal(20, player.Info.voidArtifactInBag.Count);
    }

    [Fact]
    public void BetterGradesComeInTheEndForCertain()
    {
        // 80 rounds of ten need exactly these 800 scrolls, with no diamonds to fall back on.
        using var player = StoreRulesTests.Player(cassettes: 0, diamonds: 0, new() { [scroll] = 800 });
        // Both run on from one round of ten to the next, so the limits hold across rounds too. At
        // most they reach 9 and 79: ten draws in a row hold at least one A or better, and 80 at
        // least one S.
        var (sinceEpic, sinceLegend) = (0, 0);
        for (var i = 0; i < 80; i++)
        {
            var drawn = player.Ask<CallbackGacha>(new PlayerRequestGacha { type = 100001, isGacha10 = true }).getItems.ConvertAll(static item => ItemManager.Instance.GetItem(item).DisplayRarity);
            foreach (var rarity in drawn)
            {
                sinceEpic = rarity >= Rarity.A ? 0 : sinceEpic + 1;
                sinceLegend = rarity == Rarity.S ? 0 : sinceLegend + 1;
                Assert.True(sinceEpic < 10 && sinceLegend < 80);
            }

            Assert.InRange(drawn.Count(static rarity => rarity == Rarity.S), 0, 2);
        }
    }

    [Fact]
    public void AnAdvertPaysForFiveDrawsOfShards()
    {
        using var player = StoreRulesTests.Player(cassettes: 0, diamonds: 0, new() { [shardScroll] = 1 });
        var draw = new PlayerRequestGacha { type = 100002, gachaCountType = GachaCountType.AdFodder };
        Assert.Equal(E_Code.E_PlayerRequestAdAwardReachMaxCount, player.Refused(draw));

        player.Ask<CallbackBuyShopItem>(new PlayerRequestBuyShopItem { shopID = 1000, level = 1, shopItemID = 1000 });

        // The purchase does not open adverts for the other type, and this refusal does not use it
        // up, for the next draw still gets its five items.
        Assert.Equal(E_Code.E_PlayerRequestAdAwardReachMaxCount, player.Refused(new PlayerRequestGacha { type = 100001, gachaCountType = GachaCountType.AdFodder }));
        Assert.Equal(5, player.Ask<CallbackGacha>(draw).getItems.Count);
        Assert.Equal(E_Code.E_PlayerRequestAdAwardReachMaxCount, player.Refused(draw));
        // The shard scroll given at the start is still there, so the advert alone has paid.
        Assert.Equal(1, player.Info.items[shardScroll]);
    }

    [Fact]
    public void TrialsCostAndBringNothing()
    {
        using var player = StoreRulesTests.Player(cassettes: 0, diamonds: 0, new() { [scroll] = 1 });

        // The answer is text with one heading line; the third column of the other lines holds
        // counts, which add up to the 100 trials.
        var lines = Encoding.UTF8.GetString(player.Ask<CallbackTestGacha>(new PlayerRequestTestGacha { type = 100001, times = 100 }).fileContent).Split('\n', StringSplitOptions.RemoveEmptyEntries);

        Assert.Equal(100, lines.Skip(1).Sum(static line => int.Parse(line.Split(',')[2])));
        Assert.Equal((1, 0), (player.Info.items[scroll], player.Info.voidArtifactInBag?.Count ?? 0));
    }
}
