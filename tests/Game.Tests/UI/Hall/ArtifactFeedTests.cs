using System;
using System.Linq;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using purchase;
using Xunit;
using PanelState = Brindlex.UI.PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState;

namespace Brindlex.Tests;

public sealed class ArtifactFeedTests : IDisposable
{
    private const int Match = 240101;
    private const int Bottle = 240201;
    private const int Kiln = 240301;
    private const int Pot = 240401;
    private const int Lump = 240402;
    private const int PlainShard = 200028;
    private const int RoyalShard = 200032;

    public ArtifactFeedTests()
    {
        App.Headless(1080, 1920);
        ContentDatabases.LoadContent();
        PlayerSaveData.Current = new PlayerSaveData();
        PlayerSaveData.Current.cassette.Value = 100000;
    }

    public void Dispose() => PlayerSaveData.Current = new PlayerSaveData();

    [Fact]
    public void TheFillTakesShardsBeforeRelicsAndStopsAtTheCap()
    {
        Own(Match, Kiln);
        PlayerSaveData.Current.SetItemNum(PlainShard, 3);
        PlayerSaveData.Current.SetItemNum(RoyalShard, 9);
        var feed = new ArtifactFeed(Relic(99, Kiln), PanelState.LevelUp);
        Assert.Null(feed.Fill());
        Assert.Equal((3, 1, 0), (feed.CountOf(PlainShard), feed.CountOf(RoyalShard), feed.Relics.Count()));
        Assert.Equal((5, 5), (feed.Growth.Level, feed.Next.level));
        Assert.True(feed.Overflow > 0);
        Assert.Equal("Notice_Artifact_Upgrade_DoneSelect", feed.Fill());
    }

    [Fact]
    public void TheFillSpendsNoMoreThanThereIs()
    {
        Own(Match, Match, Bottle);
        var feed = new ArtifactFeed(Relic(99, Match), PanelState.LevelUp);
        PlayerSaveData.Current.cassette.Value = 79;
        Assert.Null(feed.Fill());
        Assert.Equal([Match], feed.Relics.Select(static relic => relic.itemID));
        Assert.Equal("NoticeError_No_EnoughCassette", feed.Fill());
    }

    /// <summary>The last one has been raised.</summary>
    [Theory]
    [InlineData(0, new[] { Bottle, Kiln, Lump, Match, Pot, Match }, new[] { Match, Match, Bottle, Kiln })]
    [InlineData(1, new[] { Lump, Match }, new int[0])]
    [InlineData(0, new[] { Lump, Pot }, null)]
    public void TheFillTakesThePlainestRelicsOnceThereAreNoShards(int shards, int[] owned, int[] taken)
    {
        Own(owned);
        PlayerSaveData.Current.voidArtifactInBag[owned.Length].level = 2;
        PlayerSaveData.Current.SetItemNum(PlainShard, shards);
        var feed = new ArtifactFeed(Relic(99, Kiln), PanelState.LevelUp);
        Assert.Equal(taken != null ? null : "NoticeError_No_EnoughVoidChunkMaterial", feed.Fill());
        Assert.Equal(taken ?? [], feed.Relics.Select(static relic => relic.itemID));
        Assert.Equal(shards, feed.CountOf(PlainShard));

        // The question before they are gone has no room for all names.
        Assert.Equal((taken ?? []).Reverse(), ArtifactRequests.MissedAmong(feed.Relics.Select(static relic => relic.id), UpgradeVoidArtifactType.Normal).Select(static relic => relic.itemID));
    }

    [Theory]
    [InlineData(Kiln, Match)]
    [InlineData(240302, Pot)]
    public void AStarTakesWhatIsMissedLeast(int target, int taken)
    {
        Own(Kiln, Pot, Bottle, Match);
        var feed = new ArtifactFeed(Relic(99, target), PanelState.StepUp);
        Assert.Null(feed.Fill());
        Assert.Equal([taken], feed.Relics.Select(static relic => relic.itemID));
        Assert.Equal(2, feed.Next.startNum);
        Assert.Equal("NoticeError_Artifact_Upgrade_FullSlot", feed.Fill());
    }

    [Theory]
    [InlineData(false, new[] { Pot, Match, Bottle, Kiln })]
    [InlineData(true, new[] { Bottle, Match, Pot, Kiln })]
    public void WhatAStarTakesStandsInOneRowBeforeAllOthers(bool bestFirst, int[] expected)
    {
        Own(Kiln, Bottle, Pot, Match);
        PlayerSaveData.Current.voidArtifactInBag[1].startNum = 2;
        var feed = new ArtifactFeed(Relic(99, Match), PanelState.StepUp);
        var order = new ArtifactOrder { orderButtons = [] };
        order.Reset(bestFirst);
        Assert.Equal(expected, order.Sort(PlayerSaveData.Current.voidArtifactInBag.Values, useful: feed.Takes).Select(static relic => relic.itemID));
    }

    /// <summary>A badge calls only for what can be done at once and costs nothing precious.</summary>
    [Theory]
    [InlineData("star", Kiln, 0, new[] { Match }, 1)]
    [InlineData("star", Kiln, 0, new[] { Pot }, 1)]
    [InlineData("star", Kiln, 0, new[] { Bottle }, 0)]
    [InlineData("waking", Kiln, 0, new[] { Kiln }, 1)]
    [InlineData("waking", Kiln, 1, new[] { Kiln }, 0)]
    [InlineData("waking", Match, 0, new[] { Match }, 0)]
    [InlineData("level", Match, 0, new[] { Match, Match }, 1)]
    [InlineData("level", Match, 0, new[] { Match }, 0)]
    [InlineData("level", Match, 0, new[] { Bottle, Kiln }, 0)]
    [InlineData("wearing", Match, 0, new int[0], 1)]
    public void ABadgeCallsForWhatARelicCanHave(string what, int item, int awake, int[] others, int expected)
    {
        Own(others);
        var save = PlayerSaveData.Current;
        save.accountLevel.Value = new AccountLevelInfo { level = 1 };
        var relic = save.voidArtifactInBag[99] = Relic(99, item);
        relic.awakeLevel = awake;
        Assert.Equal(expected, Count());
        if (what == "wearing")
        {
            // Of one kind only one is worn, also where there is room.
            save.accountLevel.Value = new AccountLevelInfo { level = 20 };
            save.voidArtifactOnBody[1] = Relic(98, item);
            Assert.Equal(0, Count());
        }
        else
        {
            save.cassette.Value = 0;
            Assert.Equal(0, Count());
        }

        int Count() => what switch
        {
            "star" => PortraitUIMobileAgentDetailPanel.GetArtifactUpgradeRedDotNum(99),
            "waking" => PortraitUIMobileAgentDetailPanel.GetArtifactAwakeRedDotNum(99),
            "level" => PortraitUIMobileAgentDetailPanel.GetArtifactLevelUpRedDotNum(99),
            _ => PortraitUIMobileAgentDetailPanel.GetArtifactEquipRedDotNum(99),
        };
    }

    private static void Own(params int[] items)
    {
        for (var i = 0; i < items.Length; i++)
        {
            PlayerSaveData.Current.voidArtifactInBag[i + 1] = Relic(i + 1, items[i]);
        }
    }

    private static VoidArtifactValue Relic(int id, int item) => new() { id = id, itemID = item, level = 1, startNum = 1 };
}
