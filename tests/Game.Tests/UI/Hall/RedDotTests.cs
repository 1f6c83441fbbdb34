using System;
using System.Linq;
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
