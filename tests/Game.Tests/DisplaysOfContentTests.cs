using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Over all content: what moves is seen to move, and to go.</summary>
public class DisplaysOfContentTests
{
    [Fact]
    public void ThePictureOfWhateverMovesFollowsIt()
    {
        App.Headless();
        GameComponents.Register();
        ContentDatabases.LoadContent();
        IEnumerable<string> pictures =
        [
            .. ProjectileDatabase.Instance.objects.Keys.Select(static id => ProjectileDatabase.Instance.Get(id).displayPath),
            .. LaserDatabase.Instance.objects.Keys.Select(static id => LaserDatabase.Instance.Get(id).displayPath),
            .. DynamicUnitDatabase.Instance.objects.Keys.Select(static id => DynamicUnitDatabase.Instance.Get(id).displayPath),
        ];
        var lost = pictures.Where(static path => !string.IsNullOrEmpty(path)).Distinct().Where(static path =>
            Templates.Load(GameLogic.MethodExtension.AssetsPathToBuildResourcePath(path))?.GetComponentInChildren<DungeonUnitDisplay>(true) == null);

        Assert.Empty(lost);
    }

    /// <summary>A puddle does not fly.</summary>
    [Fact]
    public void WhatIsThrownIsSeenAboveTheFloor()
    {
        App.Headless();
        GameComponents.Register();
        ContentDatabases.LoadContent();
        var thrown = ProjectileDatabase.Instance.objects.Keys.Select(static id => ProjectileDatabase.Instance.Get(id)).Where(static shot => shot.moveTypes?.FirstOrDefault() is TargetMoveData);
        Assert.All(thrown, static shot => Assert.NotEqual("CharacterBG", Templates.Load(shot.displayPath).GetComponent<SortingGroup>()?.SortingLayer));
    }
}
