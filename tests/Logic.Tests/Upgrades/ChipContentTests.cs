using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Upgrades;

/// <summary>The chips that players find.</summary>
public sealed class ChipContentTests() : BattleTest(content: true)
{
    [Fact]
    public void EveryChipDoesSomethingAndTakesItBackAsItGoes()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        foreach (var id in UpgradeCardDatabase.Instance.objects.Keys)
        {
            player.Attr.SetHp(10, false);
            var before = State(player);
            var card = player.AddUpgradeCard(id, true, default);
            Assert.True(card.ConfigData is not UpgradeAffixData { affixData: not { Length: > 0 } }, $"{id} has no effect");
            player.RemoveUpgradeCard(0, true, FP.Zero, true);
            player.Attr.Bomb = 3;
            player.Attr.SetHp(10, false);
            Assert.True(before == State(player), $"{id} leaves something behind:\n{before}\n{State(player)}");
        }
    }

    /// <summary>All that a checkpoint keeps of the hero.</summary>
    private static string State(Player player) => System.Text.Encoding.UTF8.GetString(ContentSerializer.Write(player.Save()));

    [Fact]
    public void EveryPoolHoldsFirstLevelsAndEveryChipIsInOne()
    {
        var pooled = Brindlex.Table.ChipCollectionManager.Instance.GetAllItem().SelectMany(row => row.ChipID).ToHashSet();
        var roots = UpgradeCardDatabase.Instance.GetAllUpgradeCards(true).Select(card => card.DataId);
        Assert.Equal(roots.Order(), pooled.Order());
    }
}
