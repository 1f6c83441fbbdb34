using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Upgrades;

/// <summary>Whoever takes a card gets something for it.</summary>
[Collection(BattleCollection.Name)]
public sealed class CardTests
{
    public CardTests() => ContentDatabases.LoadContent();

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
        var cards = Card.All(kind).Where(static card => card.Below == 0 && card.Unjudged == null).ToList();
        var without = cards.Select(static card => card.Without).DistinctBy(static card => card.Name).ToDictionary(static card => card.Name, static card => new Course(card));
        var silent = cards.AsParallel().Where(card => without[card.Without.Name].IsSameAs(CardTrial.Play(card))).ToList();
        foreach (var course in without.Values)
        {
            course.Dispose();
        }

        Assert.Empty(silent.Select(static card => $"{card.Id} {card.Name}"));
    }

    /// <summary>Otherwise everything would seem to do something.</summary>
    [Fact]
    public void NothingHappensWithoutACard() => Assert.Equal(CardTrial.Play(Card.Nothing).ToArray(), CardTrial.Play(Card.Nothing).ToArray());

    /// <summary>A heart that was left lying heals him, and nobody is hurt while he is owed a choice.</summary>
    [Fact]
    public void WhatOneDeedLeavesIsNoHelpInTheNextOnes()
    {
        var seen = CardTrial.Play(Card.Nothing).ToDictionary(static deed => deed.Deed, static deed => deed.Seen);
        Assert.Equal(First("1 most life") * 8 / 10, First("1 life"));
        Assert.True(seen["new rooms"].Split('\n').Count(static line => line.Split(' ') is [_, "life", _]) > 1, seen["new rooms"]);

        int First(string what) => int.Parse(seen["bomb found"].Split('\n').First(line => line.StartsWith(what + " ", StringComparison.Ordinal))[what.Length..]);
    }

    /// <summary>A trial that many others are held against; it goes no further than any of them.</summary>
    private sealed class Course(Card card) : IDisposable
    {
        private readonly IEnumerator<(string Deed, string Seen)> trial = CardTrial.Play(card).GetEnumerator();
        private readonly List<(string Deed, string Seen)> seen = [];

        public bool IsSameAs(IEnumerable<(string Deed, string Seen)> other) => other.Select((deed, place) => deed == At(place)).All(static same => same);

        public void Dispose() => trial.Dispose();

        private (string Deed, string Seen) At(int place)
        {
            lock (seen)
            {
                while (seen.Count <= place && trial.MoveNext())
                {
                    seen.Add(trial.Current);
                }

                return seen[place];
            }
        }
    }
}
