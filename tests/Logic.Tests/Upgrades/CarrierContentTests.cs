using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Upgrades;

/// <summary>The relics, mods, brands and weapon affixes that players wear.</summary>
public sealed class CarrierContentTests() : BattleTest(content: true)
{
    [Fact]
    public void WhatIsWornLeavesNothingBehindAlsoAfterAFall()
    {
        var player = Battle.AddHero(LSVector2.zero, 0);
        Battle.Step();
        Assert.All(Worn(), worn =>
        {
            // Once before: a kind that is counted for the first time stays as a zero.
            Wear(player, worn.Affixes);
            var before = State(player);
            Wear(player, worn.Affixes);
            Assert.True(before == State(player), $"{worn.Name} leaves something behind:\n{before}\n{State(player)}");
        });
    }

    private void Wear(Player player, AffixData[] data)
    {
        var affixes = new AffixList();
        affixes.Start(data, player);
        Assert.NotEqual(0, affixes.Count);
        Battle.Step();

        // A hero who falls puts everything away, and takes it up again as he rises.
        affixes.Disable();
        var saved = affixes.Save();
        affixes.Enable();
        affixes.RestoreAfterStart(saved);
        Battle.Step();
        affixes.Clear();
        player.Attr.SetHp(10, false);
        player.Attr.SetVitality(0, false);
    }

    private static IEnumerable<(string Name, AffixData[] Affixes)> Worn() =>
    [
        .. VoidArtifactDatabase.Instance.objects.Values.Where(static relic => relic.fodderType == Brindlex.Table.VAFodderType.VAFodderTypeNormal)
            .Select(static relic => (relic.identifyName, relic.affixData)),
        .. ModDatabase.Instance.objects.Values.Select(static mod => (mod.identifyName, mod.affixData)),
        .. BrandDatabase.Instance.objects.Values.Select(static brand => (brand.identifyName, brand.affixData)),
        .. WeaponAffixDatabase.Instance.objects.Values.Select(static affix => (affix.identifyName, affix.affixData)),
    ];

    /// <summary>All that a checkpoint keeps of the hero.</summary>
    private static string State(Player player) => System.Text.Encoding.UTF8.GetString(ContentSerializer.Write(player.Save()));
}
