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

    [Fact]
    public void NorWithSomeTogether()
    {
        ContentDatabases.LoadContent();
        Assert.Empty(LastingTrial.Play([.. Card.All("chips").Where(static card => card.Id is 4101 or 3493 or 2111 or 1311 or 2431)], 3));
    }
}
