using System;
using System.Linq;
using System.Threading.Tasks;
using GameLogic;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Upgrades;

/// <summary>Whoever takes a card gets something for it.</summary>
[Collection(BattleCollection.Name)]
public sealed class CardTests
{
    /// <summary>First levels only, and only until something happens; <c>tools/Headless cards</c> tries all levels and tells at which deeds they act.</summary>
    [Theory]
    [InlineData("chips")]
    [InlineData("curses")]
    [InlineData("talents")]
    [InlineData("mods")]
    [InlineData("brands")]
    [InlineData("items")]
    [InlineData("weapons")]
    [InlineData("specials")]
    [InlineData("relics")]
    [InlineData("affixes")]
    [InlineData("bombs")]
    public void SomethingHappensWithEveryCard(string kind)
    {
        ContentDatabases.LoadContent();
        var cards = Card.All(kind).Where(static card => card.Below == 0 && card.Unjudged == null).ToList();
        var without = cards.Select(static card => card.Without).DistinctBy(static card => card.Name).AsParallel()
            .ToDictionary(static card => card.Name, static card => CardTrial.Play(card).ToArray());
        var silent = cards.AsParallel().Where(card => CardTrial.Play(card).SequenceEqual(without[card.Without.Name]));
        Assert.Empty(silent.Select(static card => $"{card.Id} {card.Name}"));
    }

    /// <summary>Otherwise everything would seem to do something.</summary>
    [Fact]
    public void NothingHappensWithoutACard() => Assert.Equal(CardTrial.Play(Card.Nothing).ToArray(), CardTrial.Play(Card.Nothing).ToArray());
}
