using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using pto;
using Xunit;

namespace Brindlex.Tests;

/// <summary>What panels, names and heroes would hide is seen all the same.</summary>
public sealed class CoveredTests : WholeGame
{
    [Fact]
    public void WhoRunsUnderHisChipsOnABroadScreenIsSeenThroughThem()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,weapon=111");
        var player = Logic.allPlayers[0];
        player.AddUpgradeCard(UpgradeCardDatabase.Instance.GetAllNormalUpgradeCard()[0].DataId, true, default);
        Step(30);
        var row = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().chipTemplate.Transform.Parent;
        StepUntil(
            () =>
            {
                player.Position += new LSVector2(-1, 1) / 20;
                return row.GameObject.GetComponentInChildren<UIGroup>() is { Alpha: < 1 };
            },
            "he behind it");
    }

    /// <summary>With the signs beside the doors the next room is chosen. One lies under the third player's panel; the first one's covers only the doorway.</summary>
    [Fact]
    public void WhatADoorPaysIsReadThroughThePanelOverIt()
    {
        App.Resize(1280, 720);
        GameBuild.IsKeyboard = true;
        BeginRun("seed=5,players=4,weapon=111");
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        Step(120);
        var panels = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().GetComponentInChildren<BattlePanel>().players;
        Assert.Equal((0.3f, 0.6f), (panels[2].GetComponent<UIGroup>().Alpha, panels[0].GetComponent<UIGroup>().Alpha));
    }

    /// <summary>Where he stands outside the picture, the sentence is kept at its edge.</summary>
    [Fact]
    public void WhatAFriendSaysIsReadThroughThePanelOverIt()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,players=2,weapon=111");
        Step(60);
        var panels = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().GetComponentInChildren<BattlePanel>().players;
        Assert.Equal(1, panels[0].GetComponent<UIGroup>().Alpha);
        var friend = GameManager.Instance.playerDisplays[1];
        friend.Enabled = false;
        friend.Transform.Position = new Vector3(-60, -20, 0);
        friend.ShowMessage("Help!");
        Step(30);
        Assert.Equal((0.3f, 1f), (panels[0].GetComponent<UIGroup>().Alpha, panels[1].GetComponent<UIGroup>().Alpha));
        Step(200);
        Assert.Equal(1, panels[0].GetComponent<UIGroup>().Alpha);
    }

    [Fact]
    public void WhatAHeroCanUseIsNamedAlsoWhereAPanelLies()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        App.Resize(1024, 768);
        var player = Logic.allPlayers[0];
        player.Position = new LSVector2(-2.1f, -5.5f);
        Step(90);
        var panel = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().GameObject.GetComponentInChildren<BattlePanel>().players[0].GetComponent<UIGroup>();
        Assert.Equal(1, panel.Alpha);
        var press = DungeonUnitManager.CreateUnitByPath(player.Position + LSVector2.left * 0.9f, player.Scene, "machines/press");
        StepUntil(() => player.InteractItem == press, "the press");
        Step(60);
        Assert.InRange(panel.Alpha, 0, 0.5f);
    }

    /// <summary>Most rooms are as wide as the picture. On floors of choices the way out lies in a side wall.</summary>
    [Theory]
    [InlineData("way out", true)]
    [InlineData("way out", false)]
    [InlineData("foe", true)]
    [InlineData("machine", true)]
    [InlineData("machine of the room", true)]
    public void WhatIsInARoomIsSeenAlsoWhereAPanelLies(string what, bool isBroad)
    {
        GameBuild.IsKeyboard = isBroad;
        BeginRun("seed=7,weapon=111");
        var door = OpenFirstDoor();
        Step(60);
        var hud = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>();
        var panel = (isBroad ? hud.GetComponentInChildren<BattlePanel>().players[0].GameObject : hud.playerInfoHUD.GameObject).GetComponent<UIRect>();
        Assert.Equal(1, panel.GetComponent<UIGroup>().Alpha);
        var middle = Camera.Main.ScreenToWorld(Vector2.Transform(panel.Rect.Center, panel.Transform.WorldMatrix * panel.GetComponentInParent<Canvas>().ToPixels));
        var place = new LSVector2(middle.X, middle.Y);
        switch (what)
        {
            case "way out":
                door.Position = place;
                break;
            case "foe":
                DungeonUnitManager.CreateMonsterByData(place, door.Scene, MonsterDatabase.Instance.Get(11));
                break;
            case "machine of the room":
                door.Scene.sceneIdUnitMap.Add(-1, DungeonUnitManager.CreateUnitByPath(place, door.Scene, "machines/press"));
                break;
            default:
                door.Scene.KeepResetable("machines/press", place);
                break;
        }

        Step(60);
        Assert.InRange(panel.GetComponent<UIGroup>().Alpha, 0, 0.7f);
    }

    /// <summary>A shop's, or a machine's.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APriceIsReadAlsoWhereOnlyItLiesUnderAPanel(bool isChip)
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        App.Resize(1024, 768);
        var player = Logic.allPlayers[0];
        Step(90);
        var panel = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().GameObject.GetComponentInChildren<BattlePanel>().players[0].GetComponent<UIRect>();
        var covered = panel.Rect.Transform(panel.Transform.WorldMatrix * panel.GetComponentInParent<Canvas>().ToPixels);
        var place = new Vector2(-4, 0);
        while (!covered.Contains(Camera.Main.WorldToScreen(place - new Vector2(0, 0.4f))))
        {
            Assert.True((place.Y -= 0.05f) > -9);
        }

        Assert.False(covered.Contains(Camera.Main.WorldToScreen(place)));
        Assert.Equal(1, panel.GetComponent<UIGroup>().Alpha);
        if (isChip)
        {
            var chip = (UpgradeCardData)UpgradeCardDatabase.Instance.Get(2011).Clone();
            chip.spawnType = EAssetSpawnType.Vendor;
            chip.CreateEntity(new LSVector2(place.X, place.Y), player.Scene, null, null);
        }
        else
        {
            var heart = (AssetData)AssetDatabase.Instance.Get(28).Clone();
            heart.spawnType = EAssetSpawnType.Vendor;
            heart.CreateAssetUnit(new LSVector2(place.X, place.Y), player.Scene, null, null, null);
        }

        Step(60);
        Assert.InRange(panel.GetComponent<UIGroup>().Alpha, 0, 0.7f);
    }

    [Theory]
    [InlineData(true, 1280, 800, -3.875f)]
    [InlineData(false, 720, 1280, -1.5f)]
    public void WhoBuysFromBehindReadsThePriceAboveTheCard(bool keyboard, int width, int height, float low)
    {
        GameBuild.IsKeyboard = keyboard;
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        App.Resize(width, height);
        var player = Logic.allPlayers[0];
        DungeonUnitManager.CreateUnitByPath(new LSVector2(0, 3), player.Scene, "devices/vendor");
        Step(60);

        // The card's usual place begins between his feet and the price.
        var good = player.Scene.allAssetUnit.First(static unit => unit.Data.spawnType == EAssetSpawnType.Vendor);
        good.Position = new LSVector2(0, low);
        player.Position = good.Position + LSVector2.up / 2;
        var panel = InGameUIManager.instance.GetWindow<PortraitUIMobileIGPickupPanel>();
        var card = panel.rootNode.GetComponent<UIRect>();
        StepUntil(() => player.InteractItem == good && card.GameObject.ActiveInHierarchy, "the card");
        Step(60);

        // He comes on foot, with the picture beside him.
        panel.TellAgain();
        Step(30);
        var price = DungeonUnitDisplayManager.Instance.GetDisplayById<VendorAssetUnitDisplay>(good.UnitId).GetComponentInChildren<TextMesh>();
        var covered = card.Rect.Transform(card.Transform.WorldMatrix * card.GetComponentInParent<Canvas>().ToPixels);
        Assert.False(covered.Overlaps(price.Bounds.Transform(Camera.Main.View)));
    }

    [Fact]
    public void NobodyStandsBeforeAPriceAndHidesIt()
    {
        BeginRun("seed=7,weapon=111");
        Logic.commonUnlockData.VendorCanRefresh = true;
        var player = Logic.allPlayers[0];
        var sellers = new[] { "devices/vendor", "devices/chest", "machines/arms", "machines/tiger", "machines/rack" };
        Assert.All(sellers, name => DungeonUnitManager.CreateUnitByPath(player.Position, player.Scene, name));
        Step(60);
        var prices = new List<TextMesh>();
        foreach (var display in DungeonUnitDisplayManager.Instance.GetDict().Values.Where(static display => display is not PlayerDisplay))
        {
            var texts = new List<TextMesh>();
            display.GameObject.GetComponentsInChildren(texts);
            prices.AddRange(texts.Where(static text => int.TryParse(text.Text.Split(' ')[^1], out _)));
        }

        Assert.True(prices.Count > sellers.Length + 2);
        var bars = GameManager.Instance.localPlayer.hpBar.GetComponentInParent<SortingGroup>();
        Assert.All(prices, price => Assert.True(price.GetComponentInParent<SortingGroup>() is { SortAtRoot: true, SortingLayer: var layer, SortingOrder: var order }
            && (SortingLayers.IndexOf(layer), order).CompareTo((SortingLayers.IndexOf(bars.SortingLayer), bars.SortingOrder)) > 0));
    }

    /// <summary>Accounts that have grown find more goods there, nearer to the chest. With this seed an obelisk stands there, whose name hangs high.</summary>
    [Theory]
    [InlineData("FernhollowFL01_s01_Landing_Portal")]
    [InlineData("EmberwasteFL01_s01_Hoist_Portal")]
    [InlineData("PaleRimeFL01_s01_Lift_Portal")]
    [InlineData("HeartworksFL01_s01_Shaft_Portal")]
    public void BeforeTheWayDownNoNameCoversThePriceOfSomethingElse(string name)
    {
        Services.Developer = new DeveloperSwitches(Room: name);
        try
        {
            BeginRun("seed=10,weapon=111");
        }
        finally
        {
            Services.Developer = new DeveloperSwitches();
        }

        var player = Logic.allPlayers[0];
        var (room, shop) = (player.Scene, player.Scene.shop);
        Logic.commonUnlockData.ShopKeeperSlotNum = 2;
        DungeonUnitManager.CreateUnitByName<Shopkeeper>(shop.Position, room, shop.Data.prefabName);
        var displays = DungeonUnitDisplayManager.Instance;
        foreach (var thing in (InteractableDungeonUnit[])[.. room.sceneIdUnitMap.Values.OfType<Chest>(), room.sceneIdUnitMap.Values.OfType<RelicObelisk>().Single()])
        {
            player.Position = thing.Position + LSVector2.down * 0.6f;
            Step(60);
            var plate = displays.GetDict()[thing.UnitId].GetComponentInChildren<UIInteractHint>().GetComponent<UIRect>();
            var prices = displays.GetDict().Values.Select(static display => display is VendorAssetUnitDisplay good ? good.price : (display as ChestDisplay)?.priceText).OfType<TextMesh>().ToList();
            Assert.True(prices.Count > 6);
            Assert.All(prices, price => Assert.False(plate.Rect.Transform(plate.Transform.WorldMatrix).Overlaps(price.Bounds)));
        }
    }

    [Fact]
    public void WhatIsToldOfAThingAtThePicturesEdgeIsSeenWhole()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,weapon=111");
        var player = Logic.GetLocalPlayer();
        var rig = CameraRig.Instance;
        var (middle, half) = (rig.Transform.Position, rig.ScreenSizeInWorldCoordinates / 2);
        var (edge, top) = (middle.X - half.X, middle.Y + half.Y * (1 - 2 * rig.CoveredAbove));
        var corner = new LSVector2(edge + 0.3f, top - 0.5f);
        var chest = (Chest)DungeonUnitManager.CreateUnitByPath(corner, player.Scene, "chests/chip_chest");
        var hero = DungeonUnitManager.CreateUnitByName<Hero>(corner, player.Scene, "hero_stand2");
        var jar = (Relic)DungeonUnitManager.CreateUnitByPath(corner, player.Scene, "machines/jar");
        jar.Fix(player);
        var outside = new[] { new LSVector2(edge - 1.5f, player.Position.y), new LSVector2(player.Position.x, middle.Y + half.Y + 3) }
            .Select(place => (Relic)DungeonUnitManager.CreateUnitByPath(place, player.Scene, "machines/jar")).ToArray();
        Array.ForEach(outside, machine => machine.Fix(player));
        Step(10);
        chest.ShowTip(player, true);
        hero.ShowTip(player, true);
        Step(10);
        var displays = DungeonUnitDisplayManager.Instance;
        foreach (var told in (Component[])[
            displays.GetDisplayById<ChestDisplay>(chest.UnitId).GetComponentInChildren<UIInteractHint>(),
            displays.GetDisplayById<HeroDisplay>(hero.UnitId).uiTips,
            displays.GetDisplayById<RelicDisplay>(jar.UnitId).uiFixProgress.GetComponentInChildren<UIRelicFixingProgressBar>()])
        {
            var plate = told.GetComponent<UIRect>();
            var area = plate.Rect.Transform(plate.Transform.WorldMatrix);
            Assert.Equal(edge, area.X, 0.02f);
            Assert.Equal(top, area.Max.Y, 0.02f);
        }

        // Nobody wonders what is being mended at the edge of a room without a machine.
        var gone = Array.ConvertAll(outside, machine =>
        {
            var plate = displays.GetDisplayById<RelicDisplay>(machine.UnitId).uiFixProgress.GetComponentInChildren<UIRelicFixingProgressBar>().GetComponent<UIRect>();
            return plate.Rect.Transform(plate.Transform.WorldMatrix);
        });
        Assert.True(gone[0].X < edge);
        Assert.True(gone[1].Y > top);
    }
}
