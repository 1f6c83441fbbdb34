using System.Linq;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using PewterTools.Localization;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Machines, portals and who serves or speaks there.</summary>
public sealed class MachineDisplayTests : ShownUnits
{
    [Fact]
    public void HeroesStandThereWithTheirCardsExceptTheChosenOne()
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        var (chosen, other) = (Stand(0), Stand(2));
        Assert.Equal((0, 1), (chosen.skeletonAnimation.tintColor.A, other.skeletonAnimation.tintColor.A));
        Assert.Equal("role_03", other.skeletonAnimation.Skeleton.Skin.Name);
        Assert.False(other.tips.ActiveSelf);

        other.Entity.ShowTip(player, true);
        App.Step();
        Assert.True(other.tips.ActiveSelf && other.uiTips.lockPanel.ActiveSelf);
        Assert.Equal("Hire for diamonds, in the menu under Agents", other.uiTips.unlockInfor.Text);

        // Whoever walks round him is not hidden by his card.
        Assert.True(other.tips.Transform.LocalPosition.Y > 0);
        player.Position = new LSVector2(1, 2);
        App.Step();
        Assert.True(other.tips.Transform.LocalPosition.Y < 0);
        other.uiTips.StateChange(true);
        other.Entity.ShowTip(player, false);
        App.Step();
        Assert.False(other.tips.ActiveSelf);
    }

    [Fact]
    public void WhoWalksByTakesNothingFromWhoStandsAtADevice()
    {
        var (reader, other) = (battle.AddHero(LSVector2.zero, 0), battle.AddHero(LSVector2.one, 1));
        BattleData.playCount = 2;
        var keeper = Show<BartenderDrifterDisplay>(DungeonUnitManager.CreateUnitByName<BartenderDrifter>(LSVector2.one, battle.Room, "keeper"), "Displays/machines/keeper");
        keeper.Entity.Interacted(reader);
        keeper.Entity.ShowTip(other, false);
        App.Step();
        Assert.True(keeper.uiObj.ActiveSelf);
        keeper.Entity.ShowTip(reader, false);
        App.Step();
        Assert.False(keeper.uiObj.ActiveSelf);

        var obelisk = Show<RelicObeliskDisplay>(DungeonUnitManager.CreateUnitByName<RelicObelisk>(LSVector2.one, battle.Room, "obelisk"), "Displays/machines/obelisk");
        foreach (var (player, comes, shows) in new[] { (reader, true, true), (other, true, true), (other, false, true), (reader, false, false) })
        {
            obelisk.Entity.ShowTip(player, comes);
            App.Step();
            Assert.Equal(shows, obelisk.commonHint.ActiveSelf || obelisk.notAvailableHint.ActiveSelf);
        }

        BattleData.playCount = 1;
    }

    [Fact]
    public void WhoHasNothingToBurnTakesNobodyElseTheKeyAtTheFurnace()
    {
        var (poor, rich) = ShareDevice();
        rich.AddUpgradeCard(2011, false, default);
        var display = Show<UpgradeCardRemoverDisplay>(DungeonUnitManager.CreateUnitByName<UpgradeCardRemover>(LSVector2.one, battle.Room, "furnace"), "Displays/machines/furnace");
        var key = display.GameObject.GetComponentInChildren<UIInteractHint>(true).useKey.GameObject;
        var seen = "";
        foreach (var (player, comes) in new[] { (rich, true), (poor, true), (poor, false) })
        {
            display.Entity.ShowTip(player, comes);
            App.Step();
            seen += key.ActiveInHierarchy ? '+' : '-';
        }

        Assert.Equal("+-+", seen);
        BattleData.playCount = 1;
    }

    [Fact]
    public void WhoStandsBesideAFriendAtTheRefresherSeesThePriceRise()
    {
        var (friend, _) = ShareDevice();
        BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        friend.Attr.Energy = 99;
        var display = Show<ObeliskRefresherDisplay>(DungeonUnitManager.CreateUnitByName<ObeliskRefresher>(LSVector2.one, battle.Room, "refresher"), "Displays/machines/refresher");
        display.Entity.ShowTip(GameLogic.GameManager.Instance.GetLocalPlayer(), true);
        App.Step();
        var before = display.tipText.Text;
        display.Entity.Interacted(friend);
        App.Step();
        Assert.NotEqual(before, display.tipText.Text);
        BattleData.playCount = 1;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AShopAsksForAKeyOnlyWhoCanHaveFreshGoods(bool canRefresh)
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        GameLogic.GameManager.Instance.commonUnlockData.VendorCanRefresh = canRefresh;
        var keeper = Show<ShopkeeperDisplay>(DungeonUnitManager.CreateUnitByName<Shopkeeper>(LSVector2.one, battle.Room, "vendor"), "Displays/devices/vendor");
        keeper.Entity.ShowTip(player, true);
        App.Step();
        var hint = keeper.GameObject.GetComponentInChildren<UIInteractHint>(true);
        Assert.Equal((true, canRefresh), (hint.GameObject.ActiveInHierarchy, hint.useKey.GameObject.ActiveInHierarchy));

        // Until he has had them all.
        player.Attr.AddCoin(999, false, false);
        for (; keeper.Entity.CanUse(player); App.Step())
        {
            Assert.True(hint.useKey.GameObject.ActiveInHierarchy);
            keeper.Entity.Interacted(player);
            battle.Step(16);
        }

        Assert.Equal((true, false), (hint.GameObject.ActiveInHierarchy, hint.useKey.GameObject.ActiveInHierarchy));
    }

    /// <summary>The map leads to a pad, and gates are shut while somebody fights.</summary>
    [Theory]
    [InlineData("gate", true)]
    [InlineData("pad", false)]
    public void APortalAsksForAKeyOnlyWhileItTakesSomebodyAway(string name, bool takes)
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        var template = PrefabDataManager.Instance.GetPrefaData(PrefabDataManager.Instance.GetPrefaDataHashCodeByName(name));
        var portal = (Relic)template.CreateEntity(LSVector2.one, battle.Room);
        var display = Show<RelicDisplay>(portal, template.displayObjPath);
        battle.Room.chunkPortals.AddRange(portal is P2PPortal gate ? [gate] : []);
        portal.ShowTip(player, true);
        var hint = display.GameObject.GetComponentInChildren<UIInteractHint>(true);
        foreach (var isOpen in new[] { true, false, true })
        {
            battle.Room.ActivePortal(isOpen);
            App.Step();
            Assert.Equal((true, takes && isOpen), (hint.GameObject.ActiveInHierarchy, hint.useKey.GameObject.ActiveInHierarchy));
        }
    }

    [Theory]
    [InlineData("gate", "open")]
    [InlineData("gate_in", "shut")]
    public void ARingThatLeadsNowhereIsShut(string name, string animation)
    {
        var template = PrefabDataManager.Instance.GetPrefaData(PrefabDataManager.Instance.GetPrefaDataHashCodeByName(name));
        var display = Show<P2PPortalDisplay>(template.CreateEntity(LSVector2.one, battle.Room), template.displayObjPath);
        battle.Room.ActivePortal(true);
        App.Step();
        Assert.Equal(animation, display.GameObject.GetComponentInChildren<SkeletonAnimation>(true).State.GetCurrent(0).Animation.Name);
    }

    [Fact]
    public void TheMapShowsOverAPortalWhoWentThroughFirstAndIsNotBack()
    {
        Player[] players = [battle.AddHero(LSVector2.zero, 0), battle.AddHero(LSVector2.zero, 1)];
        foreach (var player in players)
        {
            GameManager.Instance.playerDisplays[player.PlayerIndex] = Show<PlayerDisplay>(player, "Displays/hero");
        }

        P2PPortal[] portals = [.. new[] { LSVector2.one, new LSVector2(3, 3) }.Select(place => DungeonUnitManager.CreateUnitByName<P2PPortal>(place, battle.Room, "gate"))];
        (portals[0].TargetP2PPortal, portals[1].TargetP2PPortal, portals[0].showPlayerMiniMapIcon) = (portals[1], portals[0], true);
        var display = Show<P2PPortalDisplay>(portals[0], "Displays/machines/gate");
        var face = display.miniMapPlayerIcon.GetComponent<SpriteRenderer>();
        foreach (var (portal, player, shown) in new[] { (0, 0, "interface/face_wick"), (0, 1, "interface/face_wick"), (1, 0, "interface/face_sedge"), (1, 1, null) })
        {
            portals[portal].Interacted(players[player]);
            App.Step();
            Assert.Equal(shown, face.GameObject.ActiveSelf ? face.Sprite.Name : null);
        }

        var sign = display.miniMapIcon.GetComponent<SpriteRenderer>().Bounds;
        Assert.Equal(sign.Center.X, face.Bounds.Center.X, 0.1f);
        Assert.InRange(face.Bounds.Min.Y, sign.Center.Y + sign.Height / 4, sign.Max.Y);
    }

    [Fact]
    public void WhoStepsFromOneBoxOfSuppliesToTheNextSeesWhatThatOneOffers()
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        SupplyBoxDisplay[] boxes = [.. new[] { "supply_items", "supply_chips" }.Select(name =>
            Show<SupplyBoxDisplay>(DungeonUnitManager.CreateUnitByName<SupplyBox>(LSVector2.one, battle.Room, name), "Displays/hall/supplies/items"))];
        UIManager.Instance.EnableShow = true;
        player.Cassette = boxes[0].Entity.Data.valueData[0].upgradeCost;
        SupplyBoxDisplay before = null;
        foreach (var box in (SupplyBoxDisplay[])[.. boxes, boxes[0]])
        {
            before?.Entity.ShowTip(player, false);
            box.Entity.ShowTip(player, true);
            App.Step();
            var panel = UIManager.Instance.GetPanel<SupplyBoxPanel>("Supply_Panel");
            Assert.Equal((true, box.Entity.Data.valueData[0].upgradeCost.ToString()), (panel.GameObject.ActiveSelf, panel.costLabel.Text));
            Assert.Equal(box == boxes[0] ? Palette.Flash : Palette.Persimmon, panel.costLabel.Color);
            before = box;
        }

        // On a page that he opened there he has spent all.
        player.Cassette = 0;
        App.Step();
        Assert.Equal(Palette.Persimmon, UIManager.Instance.GetPanel<SupplyBoxPanel>("Supply_Panel").costLabel.Color);
        before.Entity.ShowTip(player, false);
        App.Step();
        Assert.False(UIManager.Instance.GetPanel<SupplyBoxPanel>("Supply_Panel").GameObject.ActiveSelf);
    }

    [Fact]
    public void WhoChoosesAnotherLanguageInTheHallReadsWhatHeStandsBeforeInIt()
    {
        var player = battle.AddHero(LSVector2.zero, 0);
        var hero = Stand(2);
        var box = Show<SupplyBoxDisplay>(DungeonUnitManager.CreateUnitByName<SupplyBox>(LSVector2.one, battle.Room, "supply_items"), "Displays/hall/supplies/items");
        UIManager.Instance.EnableShow = true;
        hero.Entity.ShowTip(player, true);
        box.Entity.ShowTip(player, true);
        App.Step();
        var before = Read();
        LocalizationConfig.SetCurrentLanugae("japanese");
        PortailtHallUIManager.currentWindow.Value = new();
        OVEvent.ViewLayerEvent.Update();
        App.Step();
        var after = Read();
        LocalizationConfig.SetCurrentLanugae("english");
        PortailtHallUIManager.currentWindow.Value = null;
        box.Entity.ShowTip(player, false);
        App.Step();
        Assert.NotEqual(before.Hero, after.Hero);
        Assert.NotEqual(before.Box, after.Box);

        (string Hero, string Box) Read() => (hero.uiTips.heroName.Text, UIManager.Instance.GetPanel<SupplyBoxPanel>("Supply_Panel").titleLabel.Text);
    }

    [Fact]
    public void AMachineOfTheHallIsMarkedWhileSomethingCanBeBoughtThere()
    {
        var save = PlayerSaveData.Current = new PlayerSaveData();
        var forge = Show<UpgradeMachineDisplay>(DungeonUnitManager.CreateUnitByName<UpgradeMachine>(LSVector2.one, battle.Room, "forge"), "Displays/hall/forge");
        var seen = "";
        See();
        save.cassette.Value = 100;
        See();

        // The next levels of all that he has wait for his account's next one, all others for chapters.
        save.cassette.Value = 100_000;
        foreach (var upgrade in CommonUpgradeDatabase.GetUnlockedCommonData())
        {
            save.commonUpgradeLevelMap[upgrade.DataId] = upgrade.unlockByAccountLevel ? 0 : upgrade.levelData.Length - 1;
        }

        See();
        save.accountLevel.Value = new purchase.AccountLevelInfo { level = 2 };
        See();
        Assert.Equal("-+-+", seen);
        PlayerSaveData.Current = new PlayerSaveData();

        void See()
        {
            forge.DisplayTip();
            seen += forge.tip.ActiveSelf ? '+' : '-';
        }
    }

    [Fact]
    public void WhoSpeaksToThePlayerAndWhatLiesThereFollowsHisLanguage()
    {
        LocalizationConfig.SetCurrentLanugae("english");
        var player = battle.AddHero(LSVector2.zero, 0);
        var keeper = Show<BartenderDrifterDisplay>(DungeonUnitManager.CreateUnitByName<BartenderDrifter>(LSVector2.one, battle.Room, "keeper"), "Displays/machines/keeper");
        var refresher = Show<ObeliskRefresherDisplay>(DungeonUnitManager.CreateUnitByName<ObeliskRefresher>(LSVector2.one, battle.Room, "refresher"), "Displays/machines/refresher");
        var find = Show<OutGameItemDisplay>(AssetDatabase.Instance.CreateOutGameItemAssetUnit(LSVector2.one, battle.Room, 100002, 3, 0), "Templates/out_game_item_template");
        keeper.Entity.Interacted(player);
        refresher.Entity.ShowTip(player, true);
        App.Step();
        var before = (keeper.tip.Text, refresher.tipText.Text, find.titleObj.Text);
        LocalizationConfig.SetCurrentLanugae("japanese");
        OVEvent.ViewLayerEvent.Update();
        var after = (keeper.tip.Text, refresher.tipText.Text, find.titleObj.Text);
        LocalizationConfig.SetCurrentLanugae("english");
        OVEvent.ViewLayerEvent.Update();
        Assert.Equal(before, (keeper.tip.Text, refresher.tipText.Text, find.titleObj.Text));
        Assert.NotEqual(before.Item1, after.Item1);
        Assert.NotEqual(before.Item2, after.Item2);
        Assert.NotEqual(before.Item3, after.Item3);
    }

    private HeroDisplay Stand(int hero) =>
        Show<HeroDisplay>(DungeonUnitManager.CreateUnitByName<Hero>(LSVector2.one, battle.Room, $"hero_stand{hero + 1}"), "Displays/hero_stand");
}
