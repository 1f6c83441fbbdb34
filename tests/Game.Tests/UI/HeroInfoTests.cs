using System;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using Xunit;

namespace Brindlex.Tests;

public sealed class HeroInfoTests : IDisposable
{
    private readonly BattleScreens screens = new();

    public void Dispose() => screens.Dispose();

    /// <summary>An online battle goes on meanwhile.</summary>
    [Fact]
    public void ThePageTellsOfWhatItShowsThoughItIsGone()
    {
        var (player, windows) = (screens.Player, screens.Windows);
        player.AddUpgradeCard(5011, false, default);
        player.AddUpgradeCard(2011, false, default);
        var item = player.FirstItem.LocalizedName();
        windows.OnOpenHeroInfoUI(0);
        var page = windows.GetWindow<UIMobileHeroInfo>();
        player.RemoveUpgradeCard(1, false, FP.Zero, false);
        player.DropItem(0, false);
        Touch(page.item);
        var ofItem = windows.GetWindow<UIMobileItemDetailPanel>();
        Assert.Equal((true, item), (ofItem.window.isVisible, ofItem.itemInfo.titleLabel.Text));
        ofItem.window.Hide();
        var chips = page.chipTemplate.Transform.Parent;
        Touch(chips.GetChild(chips.ChildCount - 1).GameObject.GetComponent<PortraitUIMobileUnitDisplay>());
        Assert.True(windows.GetWindow<UIMobileChipDetailPanel>().window.isVisible);
    }

    [Fact]
    public void WhatComesWhileThePageIsOpenStandsOnIt()
    {
        var (player, windows) = (screens.Player, screens.Windows);
        windows.OnOpenHeroInfoUI(0);
        var page = windows.GetWindow<UIMobileHeroInfo>();
        Assert.True(page.noChips.ActiveSelf);
        var weapon = page.weapon.icon.Sprite;
        player.AddUpgradeCard(5011, false, default);
        player.PutOn((AssetData)AssetDatabase.Instance.Get(121).Clone(), false);
        App.Step();
        Assert.False(page.noChips.ActiveSelf);
        Assert.NotEqual(weapon, page.weapon.icon.Sprite);
    }

    private static void Touch(PortraitUIMobileUnitDisplay thing) => thing.button.Click();
}
