using System;
using System.Numerics;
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
        var weapon = player.Weapon.LocalizedName();
        player.PutOn((AssetData)AssetDatabase.Instance.Get(121).Clone(), false);
        Touch(page.weapon);
        var ofWeapon = windows.GetWindow<UIMobileWeaponDetailPanel>();
        Assert.NotEqual(weapon, player.Weapon.LocalizedName());
        Assert.Equal((true, weapon), (ofWeapon.window.isVisible, ofWeapon.weaponInfo.nameLabel.Text));
        ofWeapon.window.Hide();
        Touch(page.item);
        var ofItem = windows.GetWindow<UIMobileItemDetailPanel>();
        Assert.Equal((true, item), (ofItem.window.isVisible, ofItem.itemInfo.titleLabel.Text));
        ofItem.window.Hide();
        var chips = page.chipTemplate.Transform.Parent;
        Touch(chips.GetChild(chips.ChildCount - 1).GameObject.GetComponent<PortraitUIMobileUnitDisplay>());
        Assert.True(windows.GetWindow<UIMobileChipDetailPanel>().window.isVisible);
    }

    /// <summary>A chip makes it cheaper by 10.</summary>
    [Fact]
    public void AnItemCostsWhatItsOwnerPays()
    {
        var (player, windows) = (screens.Player, screens.Windows);
        var price = ((ConsumableItemData)player.FirstItem.ItemData).GetVitalityCost();
        player.AddUpgradeCard(2581, false, default);
        windows.OnOpenHeroInfoUI(0);
        Touch(windows.GetWindow<UIMobileHeroInfo>().item);
        Assert.Equal($"{price - 10}", windows.GetWindow<UIMobileItemDetailPanel>().itemInfo.costLabel.Text);
    }

    /// <summary>It may be another player's by then.</summary>
    [Fact]
    public void ThePageBeginsAtItsTopEachTime()
    {
        screens.Windows.OnOpenHeroInfoUI(0);
        var page = screens.Windows.GetWindow<UIMobileHeroInfo>();
        var content = page.GetComponentInChildren<ScrollRect>().Content;
        content.Position = new Vector2(0, 300);
        page.window.Hide();
        screens.Windows.OnOpenHeroInfoUI(0);
        Assert.Equal(Vector2.Zero, content.Position);
    }

    [Fact]
    public void TheSecondAtADeviceIsNotNamedLikeTheFirst()
    {
        screens.Battle.AddHero(LSVector2.one, 1);
        Array.ForEach(GameLogic.GameManager.Instance.allPrePlayerData, static player => player.playerName = "Juniper");
        BattleData.playCount = 2;
        (var before, BattleData.Instance.battleMode) = (BattleData.Instance.battleMode, BattleMode.E_OFFLINE);
        screens.Windows.OnOpenHeroInfoUI(1);
        BattleData.Instance.battleMode = before;
        var page = screens.Windows.GetWindow<UIMobileHeroInfo>();
        Assert.StartsWith("2P", page.playerName.Text);

        // Friends elsewhere may leave for good while their page is read.
        GameLogic.GameManager.Instance.allPlayers.RemoveAt(1);
        Touch(page.weapon);
        Assert.True(screens.Windows.IsShowing<UIMobileWeaponDetailPanel>());
    }

    private static void Touch(PortraitUIMobileUnitDisplay thing) => thing.button.Click();
}
