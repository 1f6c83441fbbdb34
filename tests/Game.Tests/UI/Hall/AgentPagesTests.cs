using System;
using System.Linq;
using Brindlex.Table;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using purchase;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Agents, their weapons and all that is raised for them.</summary>
public sealed class AgentPagesTests : OpenHall
{
    /// <summary>He greets on his own page.</summary>
    [Fact]
    public void WhoReadsOfAnAgentSeesHimAtRest()
    {
        hall.ShowAgentDetailLite(2);
        Wait();
        AssertRests(hall.GetWindow<PortraitUIMobieAgentDetailLitePanel>().figure);
        hall.ShowAgentStoryPanel(3);
        Wait();
        AssertRests(hall.GetWindow<PortraitUIMobileAgentStoryPanel>().figure);

        static void AssertRests(SkeletonGraphic figure)
        {
            var playing = figure.Player.State.GetCurrent(0);
            Assert.Equal(("f0_cmn_idle_02", true), (playing.Animation.Name, playing.Loop));
        }
    }

    /// <summary>His runs have only ever held its second level.</summary>
    [Fact]
    public void AWeaponThatWasRaisedBeforeItsFirstRunIsNotGreyInTheLabForEver()
    {
        var save = PlayerSaveData.Current;
        (save.unlockFunctions, save.statData.assetLevel[111]) = ([(int)UnlockFunction.UFResearch], 2);
        hall.ShowWeaponUpgrade();
        Wait();
        var lab = hall.GetWindow<PortraitUIMobileWeaponUpgrader>();
        Assert.NotEqual(Look.Plain, Known().unit.icon.Look);
        save.statAssetUsed = [AssetDatabase.Instance.Get(111).upgrade[0]];
        lab.OnWindowRefresh();
        Assert.Equal(Look.Plain, Known().unit.icon.Look);

        UIMobileUpgraderCell Known() => lab.GameObject.GetComponentInChildren<UIMobileUpgraderCell>();
    }

    /// <summary>Two fingers were faster than the page, which comes for the first time. It raises what it shows.</summary>
    [Fact]
    public void OfTwoWeaponsPressedTogetherThePageShowsTheOneThatItRaises()
    {
        AssetData[] both = [AssetDatabase.Instance.Get(111), AssetDatabase.Instance.Get(121)];
        Array.ForEach(both, hall.ShowWeaponUpgradeDetail);
        Wait(60);
        Assert.Equal(((WeaponData)both[1].data).LocalizedName(), hall.GetWindow<PortraitUIMobileWeaponUpgraderDetail>().weaponInfo.nameLabel.Text);
        Assert.Equal(1, hall.SubPageCount);
    }

    /// <summary>Bought once on each: 100 cassettes for the first level, 200 for the next.</summary>
    [Fact]
    public void AllBoardsOfUpgradesSellTheSame()
    {
        var save = PlayerSaveData.Current;
        save.cassette.Value = 340;
        save.accountLevel.Value = new AccountLevelInfo { level = 3 };
        hall.ShowHallBartenderPanel();
        Wait();
        var bar = hall.GetWindow<UIMobileHallBartenderPanel>();
        Assert.Equal((true, "100"), (bar.bartenderSlots.Single(static slot => slot.upgradeDataID == 4).lockObj.ActiveSelf, bar.costLabel.Text));
        bar.btnUpdate.GetComponent<Button>().Click();
        Assert.Equal((240, "200"), (save.cassette.Value, bar.costLabel.Text));

        // What rests on it is open now.
        Assert.False(bar.bartenderSlots.Single(static slot => slot.upgradeDataID == 4).lockObj.ActiveSelf);
        hall.ShowBartenderList();
        Wait();
        var row = hall.GetWindow<UIHallBartenderPanel>().GameObject.GetComponentInChildren<UIHallBartenderSlot>();
        row.OnClick();
        Assert.Equal((40, 2), (save.cassette.Value, row.levelPoints.Count(static point => point.ActiveSelf)));

        // Too few are left.
        hall.ShowUpgradeBoard();
        Wait();
        var board = hall.GetWindow<UICommonUpgradePanel>();
        var first = board.commonUpgradeSlots.Single(static slot => slot.upgradeDataID == 1);
        first.GetComponent<Button>().Click();
        Assert.Equal((40, 3, "900"), (save.cassette.Value, first.levelPointDarks.Count(static dark => dark.ActiveSelf), board.costLabel.Text));
    }

    [Fact]
    public void TheBarSaysWhatTheNextLevelWaitsFor()
    {
        PlayerSaveData.Current.cassette.Value = 1000;
        PlayerSaveData.Current.accountLevel.Value = new AccountLevelInfo { level = 1 };
        hall.ShowHallBartenderPanel();
        Wait();
        var bar = hall.GetWindow<UIMobileHallBartenderPanel>();
        Assert.Equal((true, false), (bar.btnUpdate.ActiveSelf, bar.unlockLevelTip.GameObject.ActiveSelf));
        bar.btnUpdate.GetComponent<Button>().Click();
        Assert.Equal((false, Texts.Format("UI_CommonUpgrade_Unlock_By_Level", 2)), (bar.btnUpdate.ActiveSelf, bar.unlockLevelTip.Text));
    }

    [Fact]
    public void AnAgentWhoHasJustComeWearsABadgeIfHeCanRise()
    {
        var save = PlayerSaveData.Current;
        save.cassette.Value = 1000;
        save.items[GameConfig.Item_Exp_List[0]] = 2;
        RedDotManager.ReBuildNodeTree();
        Wait();
        save.heroLevel[2] = new LevelInfo { level = 1 };
        hall.ShowNewHeroUnlock(2);
        Wait();
        Assert.True(RedDotManager.HasReason($"{RedDotManager.Path_Root_Agent_Hero}.2"));
    }

    [Fact]
    public void ARaisedListComesDownAsFarHoweverFastItsArrowIsTapped()
    {
        hall.ShowAgentDetail(1);
        Wait();
        var list = hall.GetWindow<PortraitUIMobileAgentDetailPanel>().artifactList;
        var height = list.GetComponent<UIRect>().Rect.Height;
        foreach (var frames in new[] { 40, 2, 2, 40 })
        {
            list.ClickArrow();
            Wait(frames);
        }

        Assert.Equal(height, list.GetComponent<UIRect>().Rect.Height);
    }

    /// <summary>Without an account cassettes are all that it takes, as long as there are enough fragments.</summary>
    [Fact]
    public void TheListOfChipsRaisesThem()
    {
        var (save, chip) = (PlayerSaveData.Current, UpgradeCardDatabase.Instance.GetAllUpgradeCards(true)[0]);
        (save.cassette.Value, save.statData.upgradecardLevel[chip.DataId]) = (chip.CassetteCost, 1);
        save.SetItemNum(GameConfig.ItemTableChipUpgradeIDToItemID[chip.DataId], chip.FragmentCost);
        hall.ShowHallChipUpgraderPanel();
        Wait();
        var slot = hall.GetWindow<UIHallChipUpgraderPanel>().GameObject.GetComponentInChildren<UIHallChipUpgraderSlot>().GetComponent<Button>();
        slot.Click();
        slot.Click();
        Assert.Equal((0, 2), (save.cassette.Value, save.statData.upgradecardLevel[chip.DataId]));
    }

    [Fact]
    public void ATouchOnWhatAnUpgradeCostsTellsWhatItIs()
    {
        var weapon = AssetDatabase.Instance.GetAllWeapon(false).Find(static weapon => weapon.IsRootAsset);
        PlayerSaveData.Current.statData.assetLevel[weapon.DataId] = 1;
        hall.ShowWeaponUpgradeDetail(weapon);
        Wait();
        hall.GetWindow<PortraitUIMobileWeaponUpgraderDetail>().materials[0].GetComponent<Button>().Click();
        Wait();
        Assert.True(hall.GetWindow<PortraitUIMobileUpgradeResInfoPanel>()?.window.isVisible);
    }

    [Fact]
    public void AHeroHasWhatTheAccountGivesHim()
    {
        var save = PlayerSaveData.Current;
        var (plain, other) = (hall.GetPlayerAttributeOutGame(0).maxHp, hall.GetPlayerAttributeOutGame(1).maxHp);
        save.heroLevel[0] = new LevelInfo { level = 5 };
        var row = Table.HeroLevelManager.Instance.GetItem(5);
        Assert.True(row.AddHP > 0);
        Assert.Equal(plain + row.AddHP, hall.GetPlayerAttributeOutGame(0).maxHp);
        Assert.Equal(other, hall.GetPlayerAttributeOutGame(1).maxHp);
    }

    [Fact]
    public void AllThatTellsOfAnAgentsLifeTellsTheSame()
    {
        var save = PlayerSaveData.Current;
        save.heroLevel[0] = new LevelInfo { level = 5 };
        save.commonUpgradeLevelMap[1] = 2;
        var life = hall.GetPlayerAttributeOutGame(0).ClampMaxHp;
        Assert.True(life > PrefabDataPlayer.GetPlayerAttribute(0).ClampMaxHp + Table.HeroLevelManager.Instance.GetItem(5).AddHP);

        hall.ShowAgnetLevelUpPanel(0);
        Wait();
        Assert.Equal($"{life}", hall.GetWindow<PortraitUIMobileAgentLevelUpPanel>().levelLifeChange.previousValue.Text);

        var card = Layouts.Create("world/hero_detail", Canvas.Create("card").Transform).GetComponent<UIHeroDetail>();
        card.RefreshUI(PrefabDataPlayer.GetPlayerData(0));
        Assert.Equal($"{life}", card.hpNum.Text);
    }

    /// <summary>An upgrade of the account makes more of what a level adds.</summary>
    [Fact]
    public void AnAgentHasAfterHisLevelsWhatTheyPromised()
    {
        const int largestEmber = 200025;
        var save = PlayerSaveData.Current;
        (save.commonUpgradeLevelMap[2], save.items[largestEmber]) = (4, 1);
        hall.ShowAgnetLevelUpPanel(0);
        Wait();
        var panel = hall.GetWindow<PortraitUIMobileAgentLevelUpPanel>();
        panel.Add(largestEmber);
        Wait(60);
        var promised = panel.levelDmgChange.currentValue.Text.Replace("<color=bisque>", "").Split("</color>+").Sum(int.Parse);
        save.heroLevel[0] = new LevelInfo { level = int.Parse(panel.levelChangeSlot.currentValue.Text) };
        panel.SetData(0);
        Assert.Equal($"{promised}", panel.levelDmgChange.previousValue.Text);
    }

    [Fact]
    public void WhoLacksCassettesForALevelSeesHowManyItTakes()
    {
        const int largestEmber = 200025;
        var save = PlayerSaveData.Current;
        (save.cassette.Value, save.items[largestEmber]) = (0, 1);
        hall.ShowAgnetLevelUpPanel(0);
        Wait();
        var panel = hall.GetWindow<PortraitUIMobileAgentLevelUpPanel>();
        panel.OneClick2NextLevel();
        Wait();
        Assert.Equal($"/{LevelLadder.OfHero().CassettesFromTo(1, 2)}", panel.costCassetteLabel.costCount.Text);
        Assert.Equal(0, panel.CheckSelected(largestEmber));
    }
}
