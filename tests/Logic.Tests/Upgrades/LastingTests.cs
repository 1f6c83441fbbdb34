using System.Linq;
using GameLogic;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Upgrades;

/// <summary>What is given for a while, or hangs on somebody else, goes in time. "tools/Headless lasting" tries all cards and sets of them.</summary>
[Collection(BattleCollection.Name)]
public sealed class LastingTests
{
    /// <param name="seed">A fight that ends while something is given.</param>
    [Theory]
    [InlineData("chips", 4101, 328)]
    [InlineData("chips", 3493, 288)]
    [InlineData("talents", 1011, 447)]
    [InlineData("talents", 2022, 463)]
    [InlineData("talents", 2031, 465)]
    [InlineData("talents", 5013, 5496)]
    [InlineData("relics", 2063, 570)]
    [InlineData("relics", 222, 536)]
    [InlineData("curses", 5931, 450)]
    [InlineData("mods", 310, 672)]
    public void NothingStaysAndNothingIsLost(string kind, int id, uint seed)
    {
        ContentDatabases.LoadContent();
        Assert.Empty(LastingTrial.Play([Card.All(kind).First(card => card.Id == id)], seed));
    }

    [Theory]
    [InlineData(3, 4101, 3493, 2111, 1311, 2431)]
    [InlineData(350, 3121, 2352)]
    public void NorWithSomeTogether(uint seed, params int[] ids)
    {
        ContentDatabases.LoadContent();
        var chips = Card.All("chips").ToList();
        Assert.Empty(LastingTrial.Play([.. ids.Select(id => chips.Find(chip => chip.Id == id))], seed));
    }
}
