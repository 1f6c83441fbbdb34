/*
 * Checks bag sizes, tickets, packages and fragments on a new TestPlayer. Arrange prepares the
 * account directly, mostly through Give, and Ask then sends the request and returns its answer.
 * What Give cannot fit into the bag is held back until a later request makes room.
 */
using System.Linq;
using Brindlex.Table;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class BagRulesTests
{
    [Fact]
    public void RoomIsBoughtStepByStep()
    {
        using var player = new TestPlayer();
        // 120 diamonds pay for the first step of both bags, but not for the second step of the
        // mods' bag.
        player.Arrange(static account => account.Info.diamond = 120);
        Assert.Equal(2, player.Ask<CallbackAddModMaxSize>(new PlayerRequestAddModMaxSize()).modMaxSizeLevel);
        Assert.Equal(2, player.Ask<CallbackAddVoidArtifactMaxSize>(new PlayerRequestAddVoidArtifactMaxSize()).voidArtifactMaxSizeLevel);
        Assert.Equal(E_Code.E_PlayerRequestFailNotEnoughDiamond, player.Refused(new PlayerRequestAddModMaxSize()));
    }

    [Fact]
    public void ATicketIsTornOnce()
    {
        const int ticket = 221161;
        using var player = new TestPlayer();
        player.Arrange(static account => account.Give(ticket, 1));
        var use = new PlayerRequestUsePackageItem { itemId = ticket, number = 1 };
        Assert.Empty(player.Ask<CallbackUsePackageItem>(use).getItems.getItems);
        // The ticket gave nothing but was spent, so the same request fails the second time.
        Assert.NotEqual(E_Code.E_Ok, player.Refused(use));
    }

    [Fact]
    public void WhatDoesNotFitWaitsForRoom()
    {
        const int mod = 250101;
        var (now, next) = (ModMaxSizeConfigManager.Instance.GetItem(1), ModMaxSizeConfigManager.Instance.GetItem(2));
        using var player = new TestPlayer();
        player.Arrange(account =>
        {
            // Exactly the price of the next size, with as many mods as that size holds: the bag
            // takes now.MaxSize of them and the rest wait.
            account.Info.diamond = next.CostDiamond;
            account.Give(mod, next.MaxSize);
            Assert.True(account.HasFullItem);
            Assert.Equal(now.MaxSize, account.Info.commonUpradeMod.Count);
        });

        // The waiting mods come in with the answer to the purchase.
        Assert.Equal(next.MaxSize, player.Ask<CallbackAddModMaxSize>(new PlayerRequestAddModMaxSize()).leftItems.modInBag.Count);

        // A mod that has eaten two others leaves room for two.
        player.Arrange(static account =>
        {
            account.Info.cassette = 100_000;
            account.Give(mod, 2);
        });
        var ids = player.Info.commonUpradeMod.Keys.Order().ToArray();
        // Two mods are eaten and the two that waited take their places, so the count stays at
        // next.MaxSize.
        var raised = player.Ask<CallbackUpgradeModInBag>(new PlayerRequestUpgradeModInBag { modID = ids[0], useMods = [ids[1], ids[2]] });
        Assert.Equal(next.MaxSize, raised.mod.Count);
    }

    [Fact]
    public void PackagesAreOpenedAndFragmentsJoined()
    {
        using var player = new TestPlayer();
        player.Arrange(static account => account.Give([new(200061, 2), new(260201, 25)]));

        // Each of the two packages holds 500.
        Assert.Equal(1000, player.Ask<CallbackUsePackageItem>(new PlayerRequestUsePackageItem { itemId = 200061, number = 2 }).getItems.getItems[100001]);
        var joined = player.Ask<CallbackUseVAFragment>(new PlayerRequestUseVAFragment { itemId = 260201, count = 2 }).getItems;
        // Each joining takes 10 fragments, so 25 - 2 * 10 leaves 5.
        Assert.Equal((2, 5), (joined.getItems[240201], joined.leftItems.items[260201]));
    }
}
