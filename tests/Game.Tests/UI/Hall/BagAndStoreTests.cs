using System;
using System.Linq;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using purchase;
using Xunit;

namespace Brindlex.Tests;

/// <summary>What the account has, and where more of it comes from.</summary>
public sealed class BagAndStoreTests : OpenHall
{
    /// <summary>Shards lie among the relics and everything else, not among the materials.</summary>
    [Fact]
    public void TheBagOpensAtItsMaterialsAndSaysSo()
    {
        PlayerSaveData.Current.SetItemNum(GameConfig.VoidChunk[0], 3);
        hall.ShowBag();
        Wait();
        var bag = hall.GetWindow<PortrailUIMobileBag>();
        Assert.Equal((true, 0), (bag.materialTab.IsOn, bag.gridView.Count));
        Press(bag.GameObject, "Bag_All");
        Assert.Equal((false, 1), (bag.materialTab.IsOn, bag.gridView.Count));
        hall.CloseAll();
        hall.ShowBag();
        Wait();
        Assert.Equal((true, 0), (bag.materialTab.IsOn, bag.gridView.Count));
    }

    /// <summary>What has no way is used at once, or has a window of its own.</summary>
    [Fact]
    public void EveryThingOfTheBagLeadsToWhereItIsUsed()
    {
        ItemType[] used = [ItemType.Package, ItemType.VAFragment, ItemType.HeroUnlock, ItemType.WeaponUnlock, ItemType.WeaponTrial, ItemType.ItemTypeMod, ItemType.ItemTypeModExChange];
        foreach (var item in ItemManager.Instance.GetAllItem().Where(item => !used.Contains(item.Type)))
        {
            Assert.True(PlaceOfUse.Of(item) is { } place && Texts.Get(place.Word) != place.Word, item.NameKey);
        }

        hall.ShowBag();
        Wait();
        PlaceOfUse.Of(ItemManager.Instance.GetItem(GameConfig.Item_MaterialNormalScroll))?.Open(hall);
        Wait();
        Assert.Equal(0, hall.SubPageCount);
        hall.ShowBag();
        Wait();
        PlaceOfUse.Of(ItemManager.Instance.GetItem(GameConfig.Item_Exp_List[0]))?.Open(hall);
        Wait();
        Assert.True(hall.GetWindow<PortraitUIMobileAgentLevelUpPanel>().window.isVisible);
    }

    [Fact]
    public void ADroneIsSeenToDigOn()
    {
        var (now, tapes) = (ServerTimeManager.Instance.CurrentServerTime.DateTimeToUnixTime(), GameConfig.Item_Material_Cassette_ID);
        PlayerSaveData.Current.mineUAV[tapes] = new MineUAVData { level = 1, startTime = now };
        hall.ShowAFK();
        Wait();
        var mine = hall.GetWindow<PortraitUIMobileAFKPanel>();
        Assert.False(mine.collectAllUAVBtn.ActiveSelf);
        PlayerSaveData.Current.mineUAV[tapes] = new MineUAVData { level = 1, startTime = now - AFKRewardManager.Instance.GetItem(tapes, 1).ProductionInterval };
        Wait(90);
        Assert.True(mine.collectAllUAVBtn.ActiveSelf);
        Assert.Equal("10/480", mine.GetComponentInChildren<PortraitUIMobileAFKUpgradeSlot>().progressLabel.Text);
    }

    [Theory]
    [InlineData(60, true)]
    [InlineData(86400, false)]
    public void ResearchNamesATimeUntilItIsDone(int secondsAgo, bool isRunning)
    {
        PlayerSaveData.Current.currentResearchWeapon.Value = WeaponResearchManager.Instance.GetItem(1).WeaponIDs[0];
        PlayerSaveData.Current.currentResearchWeaponStartTime.Value = ServerTimeManager.Instance.CurrentServerTime.DateTimeToUnixTime() - secondsAgo;
        hall.ShowAFK();
        Wait();
        var research = hall.GetWindow<PortraitUIMobileAFKPanel>().weaponResearch;
        Assert.Equal((isRunning, !isRunning), (research.researchTimeLabel.GameObject.ActiveInHierarchy, research.completeObj.ActiveSelf));
    }

    /// <summary>The store has a way to more stamina, which costs diamonds.</summary>
    [Fact]
    public void WhoWantsMoreDiamondsSeesThemAlsoWhenTheStoreLiesBelow()
    {
        PlayerSaveData.Current.accountLevel.Value = new AccountLevelInfo { level = 20 };
        PlayerSaveData.Current.shopInfos = [];
        hall.ShowShopPanel();
        Wait();
        hall.ShowStaminna(true);
        Wait();
        hall.ShowConfirmJump2Diamond();
        UIManager.Instance.confirmationDialog.OnYesButtonClicked();
        Wait();
        Assert.Equal(hall.GetWindow<PortraitUIMobileShopPanel>().window, PortailtHallUIManager.currentWindow.Value);
    }

    /// <summary>A friend's server may stand in another country.</summary>
    [Theory]
    [InlineData(13, 0)]
    [InlineData(19.5, 1)]
    [InlineData(16, -1)]
    public void StaminaIsGivenByTheServersClock(double hour, int period)
    {
        PlayerSaveData.Current.nextDailyRefreshTime = ServerTimeManager.Instance.CurrentServerTime.DateTimeToUnixTime() + (long)((24 - hour) * 3600);
        Assert.Equal(period, StaminaRegulationTimeManager.Instance.GetAllItem().FindIndex(static row => StaminnaTimePeriod.Of(row).InPeriod));
    }

    /// <summary>The stamp lies on the picture. Only the small ones of a pack have no room for it.</summary>
    [Fact]
    public void WhatIsSoldOutCanStillBeRead()
    {
        var good = Layouts.Create("Store/good", Canvas.Create("store").Transform).GetComponent<PortraitUIMobileShopSlot>();
        Assert.All(ShopItemManager.Instance.GetAllItem().Where(static item => item.Items.Count == 1), item =>
        {
            good.RefreshUI(item, 1, 1);
            App.Step();
            Assert.Empty(new SeenPage(good.GameObject).TextsOnOnePlace());
        });
    }
}
