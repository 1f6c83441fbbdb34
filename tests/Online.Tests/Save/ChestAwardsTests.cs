/*
 * Checks how ChestAwards.UnlockByAward cuts awards to what a day's limit still allows. Diamonds
 * and cassettes get the same limit, the same earlier gain and the same offers, so one pair of
 * expected numbers serves both.
 */
using System.Collections.Generic;
using Brindlex.Table;
using Xunit;

namespace GameLogic.Tests;

public sealed class ChestAwardsTests
{
    // Limits and what was gained that day; then offers one after another, and what they come to
    [Theory]
    [InlineData(100, 90, new[] { 30 }, 10, 20)]
    [InlineData(100, 90, new[] { 30, 5 }, 10, 25)]
    [InlineData(100, 120, new[] { 5 }, 0, 25)]
    [InlineData(0, 90, new[] { 30 }, 30, 0)]
    public void ADayHasRoomForSoMuch(int limit, int today, int[] offers, int given, int tooMuch)
    {
        var save = new PlayerSaveData { todayGainDiamond = today, todayGainCassette = today };
        // Without a row there is no limit: the last case gives all 30 although 90 were gained
        // before.
        var row = limit > 0 ? new Limit { MaxDiamond = limit, MaxCassette = limit } : null;
        List<AwardReturnData> awards = [];
        foreach (var offer in offers)
        {
            awards.Add(new(ItemManager.Instance.GetItem(GameConfig.Item_Material_Diamond_ID), offer));
            awards.Add(new(ItemManager.Instance.GetItem(GameConfig.Item_Material_Cassette_ID), offer));
        }

        var shown = ChestAwards.UnlockByAward(save, awards, row, out var stat);
        // With 90 of 100 gained, offers of 30 and 5 give 10 and leave 90 + 35 - 100 = 25 over.
        // Where 120 were gained already, nothing is given, and the excess of 25 includes the
        // earlier 20.
        Assert.Equal((given, tooMuch, given, tooMuch), (stat.gainDiamond, stat.diamondReachMax, stat.gainCassette, stat.cassetteReachMax));
        Assert.Equal((given, given, today + given, today + given), (save.diamond.Value, save.cassette.Value, save.todayGainDiamond, save.todayGainCassette));
        // Several offers of one item share one entry, and an item of which nothing was given has
        // none.
        Assert.Equal(given > 0 ? 2 : 0, shown.Count);
        Assert.All(shown.Values, display => Assert.Equal(given, display.num));
    }
}
