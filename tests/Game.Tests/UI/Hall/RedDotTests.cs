using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

public sealed class RedDotTests : IDisposable
{
    private readonly Observable<int> letters = new();

    public RedDotTests()
    {
        App.Headless();
        ContentDatabases.LoadContent();
        PlayerSaveData.Current = new PlayerSaveData();
        RedDotManager.ReBuildNodeTree();
        RedDotManager.AddNodeByPath("root.post.letters", () => letters.Value, RedDotSources.When(letters));
    }

    public void Dispose() => RedDotManager.ClearAll();

    [Fact]
    public void ABadgeCountsWhatLiesBelowItsPlace()
    {
        RedDotManager.AddNodeByPath("root.post.parcels", static () => 1);
        var post = Bind("root.post", RedDotRule.StillExist);
        var node = RedDotManager.All.Single(static place => place.Path == "root.post");
        RedDotManager.Update();
        Assert.Equal((true, 1), (post.Hint.ActiveSelf, node.LastShowDotNum));

        letters.Value = 3;
        RedDotManager.Update();
        Assert.Equal(4, node.LastShowDotNum);
    }

    [Theory]
    [InlineData(RedDotRule.StillExist, true, true, true)]
    [InlineData(RedDotRule.ClearButRefreshByLoad, false, true, true)]
    [InlineData(RedDotRule.ClearButRefreshByRestart, false, false, false)]
    [InlineData(RedDotRule.ClearAndWouldNotShow, false, false, false)]
    public void AClickClearsABadgeForAsLongAsItsRuleSays(RedDotRule rule, bool afterClick, bool afterRun, bool afterRebuild)
    {
        var path = $"root.post.{rule}";
        RedDotManager.AddNodeByPath(path, static () => 1);
        var badge = Bind(path, rule);
        RedDotManager.Update();
        Assert.True(badge.Hint.ActiveSelf);

        RedDotManager.MarkNodeClicked(path, rule == RedDotRule.ClearAndWouldNotShow);
        RedDotManager.Update();
        Assert.Equal(afterClick, badge.Hint.ActiveSelf);

        RedDotManager.OnLoading();
        RedDotManager.BindEntity(path, badge, false, 0);
        RedDotManager.Update();
        Assert.Equal(afterRun, badge.Hint.ActiveSelf);

        RedDotManager.ReBuildNodeTree();
        RedDotManager.AddNodeByPath(path, static () => 1);
        RedDotManager.BindEntity(path, badge, false, 0);
        RedDotManager.Update();
        Assert.Equal(afterRebuild, badge.Hint.ActiveSelf);
    }

    /// <summary>Whoever has lost his first runs has much to do behind doors that he cannot open yet.</summary>
    [Theory]
    [InlineData("root.afk", UnlockFunction.UFAFK)]
    [InlineData("root.lab", UnlockFunction.UFResearch)]
    [InlineData("root.gacha", UnlockFunction.UFGacha)]
    public void ALockedDoorWearsNoBadge(string path, UnlockFunction door)
    {
        var save = PlayerSaveData.Current;
        (save.playCount, save.cassette.Value) = (3, 1_000_000);
        save.statData.assetLevel[111] = 1;
        ItemManager.Instance.GetAllItem().ForEach(item => save.items[item.ID] = 1000);
        Assert.Equal(0, Count());
        save.unlockFunctions = [(int)door];
        Assert.NotEqual(0, Count());

        int Count()
        {
            RedDotManager.ReBuildNodeTree();
            RedDotManager.Update();
            return RedDotManager.All.Single(place => place.Path == path).LastShowDotNum;
        }
    }

    /// <summary>Else the door that comes with the first drone calls at once for what was dug since 1970.</summary>
    [Fact]
    public void WhoHasNoDroneIsNotCalledToWhatDronesHaveDug()
    {
        var save = PlayerSaveData.Current;
        save.unlockFunctions = [(int)UnlockFunction.UFAFK];
        Assert.Equal(0, PortrailUIMobileLevelMapPage.GetAFKCollectRedDotNum());
        save.mineUAV.CopyFrom(new Dictionary<int, purchase.MineUAVData> { [GameConfig.Item_Material_Cassette_ID] = new() { level = 1 } });
        Assert.Equal(1, PortrailUIMobileLevelMapPage.GetAFKCollectRedDotNum());
    }

    [Theory]
    [InlineData("root.lab")]
    [InlineData("root.dungeon")]
    [InlineData("root.lab.weapon.111")]
    public void ABadgeGoesOutWithTheMoneyForIt(string path)
    {
        var save = PlayerSaveData.Current;
        var place = RedDotManager.All.Single(place => place.Path == path);
        save.unlockFunctions = [(int)UnlockFunction.UFResearch];
        save.statData.assetLevel[111] = 1;
        ItemManager.Instance.GetAllItem().ForEach(item => save.items[item.ID] = 1000);
        save.cassette.Value = 1_000_000;
        RedDotManager.Update();
        Assert.NotEqual(0, place.LastShowDotNum);
        save.cassette.Value = 0;
        RedDotManager.Update();
        Assert.Equal(0, place.LastShowDotNum);
    }

    [Fact]
    public void APlaceThatWaitedForItsFirstVisitWaitsNoLonger()
    {
        var pass = RedDotManager.All.Single(static place => place.Path == RedDotManager.Path_Root_BattlePass);
        RedDotManager.Update();
        Assert.Equal(1, pass.LastShowDotNum);
        RedDotManager.MarkNodeClicked(RedDotManager.Path_Root_BattlePass_First, true);
        RedDotManager.Update();
        Assert.Equal(0, pass.LastShowDotNum);
    }

    [Fact]
    public void OfAGroupOnlyTheFirstWithAReasonWearsItsBadge()
    {
        Badge[] badges = [new(), new(), new()];
        for (var i = 0; i < badges.Length; i++)
        {
            var num = i;
            RedDotManager.AddNodeByPath($"root.shelf.{i}", () => num);
            RedDotManager.BindEntity($"root.shelf.{i}", badges[i], true, badges.Length - i);
        }

        RedDotManager.Update();
        Assert.Equal([false, true, false], Array.ConvertAll(badges, static badge => badge.Hint.ActiveSelf));
    }

    private static Badge Bind(string path, RedDotRule rule)
    {
        var badge = new Badge { Rule = rule };
        RedDotManager.AddDelayBindRedDotButton(path, badge);
        return badge;
    }

    private sealed class Badge : IRedDotEntity
    {
        public GameObject Hint { get; } = new("badge");

        public RedDotRule Rule { get; init; } = RedDotRule.StillExist;

        public GameObject GetHint() => Hint;

        public RedDotRule GetRule() => Rule;
    }
}
