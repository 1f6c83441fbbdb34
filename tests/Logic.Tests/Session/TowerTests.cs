using System.Linq;
using Brindlex.Table;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Session;

public sealed class TowerTests : ChapterTest
{
    /// <summary>Every door takes vitality away, also the one by which he comes in.</summary>
    [Fact]
    public void WhoBeginsALevelHasAllThatItLends()
    {
        StartTower(1);
        var level = EndLessBattleDataManager.Instance.GetItem(1);
        Until(static () => Hero.UpgradeCards.Count > 0);
        Assert.Equal(level.Weapon, Hero.Weapon.assetData.DataId);
        Assert.Equal(level.ChipSet, Hero.UpgradeCards.Select(static card => card.DataId));
        Assert.Equal(level.Item, Hero.FirstItem.assetData.DataId);
        Assert.Empty(Room.allAssetUnit);
        Assert.Equal((Hero.Attr.ClampMaxBomb, Hero.Attr.ClampMaxVitality), (Hero.Attr.Bomb, Hero.Attr.Vitality));
    }
}
