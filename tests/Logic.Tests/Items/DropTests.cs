using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Items;

/// <summary>What the game's own lists give when two play, each at his own device.</summary>
public sealed class DropTests() : BattleTest(true)
{
    /// <summary>The highest draw of all falls to the first entry that can be drawn.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(0.24f, 1)]
    [InlineData(0.25f, 3)]
    [InlineData(1, 1)]
    public void ADrawChoosesByWeight(float draw, int index) => Assert.Equal(index, WeightedPick.ByThreshold([0, 0.25f, 0.25f, 1, 1], draw));

    [Theory]
    [InlineData(11, BattleMode.E_ONLINE, true)]
    [InlineData(13, BattleMode.E_ONLINE, true)]
    [InlineData(101, BattleMode.E_ONLINE, true)]
    [InlineData(202, BattleMode.E_ONLINE, false)]
    public void EachPlayerGetsAPieceThatOnlyHeCanTake(int list, BattleMode mode, bool own)
    {
        var heroes = new[] { Battle.AddHero(LSVector2.zero, 0), Battle.AddHero(new LSVector2(2, 0), 1) };
        BattleData.Instance.battleMode = mode;
        var made = new List<DungeonUnit>();
        foreach (var result in AssetDropListDatabase.Instance.Get(list).Generate(new DropListDropConfig()))
        {
            result.GenerateForNormal(Battle.Room, true, new DropCallbacks { created = made.Add });
        }

        Battle.Step();
        var seen = made.Select(unit => string.Join(' ', heroes.Where(((InteractableDungeonUnit)unit).CanSeeByPlayer).Select(static hero => hero.PlayerIndex)));
        Assert.Equal(own ? ["0", "1"] : ["0 1"], seen.Distinct().Order().ToArray());
    }
}
