using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using PewterTools.Localization;
using pto;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

public sealed class BattleTests : WholeGame
{
    protected override void Leave() => GameBuild.IsKeyboard = false;

    [Fact]
    public void ARunBeginsIsFoughtAndIsFollowedByTheNext()
    {
        BeginRun("seed=7,hero=1");
        var session = GameManager.Instance;
        Assert.Equal(1, session.localPlayer.Entity.Data.heroIndex);
        Assert.Equal(SceneState.InGameScene, SceneChangeManager.Instance.sceneState);

        // Through the first door; the hero stands a little to its right.
        var (player, door) = (Logic.allPlayers[0], OpenFirstDoor());

        // Who misses it by a step is led in, whoever stands before it just walks on.
        var ahead = door.Position.y > player.Position.y ? Lockstead.LSVector2.up : Lockstead.LSVector2.down;
        Assert.Equal(Lockstead.LSVector2.left, WayFinder.IntoDoor(door, door.Position - ahead + Lockstead.LSVector2.right, ahead));
        Assert.Null(WayFinder.IntoDoor(door, door.Position - ahead, ahead));

        // Also who is confused, and walks the other way than he is steered.
        player.Position = door.Position - ahead + Lockstead.LSVector2.right;
        player.confused.SetValue("test", true);
        var back = ahead == Lockstead.LSVector2.up ? KeyboardKey.S : KeyboardKey.W;
        Input.SetKey(back, true);
        StepUntil(() => player.inputData.moveDegree > 0, "his step");
        Assert.Equal(180, player.inputData.moveDegree.AsInt());
        player.confused.SetValue("test", false);
        Input.SetKey(back, false);
        Step(5);

        // The first planet has two floors.
        var lights = DungeonUnitDisplayManager.Instance.GetDisplayById<DoorDisplay>(door.UnitId).GameObject.GetComponentInChildren<DoorSign>().lights;
        Assert.Equal(2, lights.Count(static light => light.GameObject.ActiveSelf));
        Assert.Contains("K", Hands.Tell("TT_Tip_02_01"));
        player.Position = new Lockstead.LSVector2(0, player.Position.y);
        Services.BattleLink.Send(new CMove { moveDegree = 270, moveScale = 100 });
        StepUntil(static () => LogicVoteManager.Instance.Polling, "the choice of the next room");
        Services.BattleLink.Send(new CConfirmVote { index = 0 });
        StepUntil(static () => Logic.allPlayers[0].Scene.monsters.Count > 0, "the first monsters");
        Services.BattleLink.Send(new CMove { moveDegree = -1, moveScale = 100 });
        Step(10);
        var displays = DungeonUnitDisplayManager.Instance;
        Assert.All(player.Scene.monsters, monster => Assert.NotNull(displays.GetDisplayById<MonsterDisplay>(monster.UnitId)));
        Assert.InRange((session.localPlayer.Position - player.Position.ToVector()).Length(), 0, 0.5f);

        // The run ends in a dark room that is seen from far away.
        Gravenmoor.Engine.CameraRig.Instance.Zoom = 1.2f;
        OVEvent.ViewLayerEvent.Invoke(new CustomEvents.ShowSightMask { show = true });
        StepUntil(static () => LightingPostProcess.Darkness == 1, "the dark");

        // Nobody is brought back into a run that is over.
        var reconnects = false;
        BattleNet.Instance.OnDisconnectCallback = () => reconnects = true;
        var ring = UIManager.Instance.ShowPanel<UIChatMessagePanel>("Message_Panel", 0, PanelMutexLevel.PanelMutexNone);
        Logic.GameOver(GameOverType.GameOver, Lockstead.FP.Zero);
        StepUntil(static () => InGameUIManager.instance.GetWindow<UIMobileGameOver>() is { buttonGroup.ActiveInHierarchy: true }, "the result");
        Assert.False(ring.GameObject.ActiveSelf);
        BattleNet.Instance.OnDisconnectCallback();
        Assert.False(reconnects);
        InGameUIManager.instance.GetWindow<UIMobileGameOver>().OnClickRestart();
        StepUntil(() => session.localPlayer != null && session.localPlayer.Entity != player && !UIManager.Instance.IsShowingLoading, "the next run");
        Assert.Equal((1, 0), (Gravenmoor.Engine.CameraRig.Instance.Zoom, LightingPostProcess.Darkness));

        // What stays from run to run hears of this one too.
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        OVEvent.ViewLayerEvent.Invoke(new CustomEvents.ShowSightMask { show = true });
        OVEvent.ViewLayerEvent.Invoke(new CustomEvents.BrandGained { player = Logic.allPlayers[0], brand = BrandDatabase.Instance.objects.GetValue(0) });
        StepUntil(static () => LightingPostProcess.Darkness == 1, "the next dark");
        StepUntil(static () => UIManager.Instance.achievementHint.achievementBGAni.ActiveSelf, "the news of a brand");

        // After the run it is no news.
        session.DeInit();
        Step();
        Assert.False(UIManager.Instance.achievementHint.achievementBGAni.ActiveSelf);
    }

    [Fact]
    public void WhoWalksUpToWhatLiesBesideAnOpenDoorOrAtAWallIsLedPastNeither()
    {
        BeginRun("seed=7,hero=1");
        var (player, door) = (Logic.allPlayers[0], OpenFirstDoor());
        var isAbove = door.Position.y > player.Position.y;
        var ahead = isAbove ? Lockstead.LSVector2.up : Lockstead.LSVector2.down;
        var loot = Lay(door.Position - ahead / 2 + Lockstead.LSVector2.right);

        // On his way to it, and where he has come to it.
        foreach (var distance in new[] { Lockstead.FP.One, Lockstead.FP.Zero })
        {
            player.Position = loot.Position - ahead * distance;
            Step(5);
            Input.SetKey(isAbove ? KeyboardKey.W : KeyboardKey.S, true);
            StepUntil(() => player.inputData.moveDegree > 0, "his step");
            Assert.Equal(isAbove ? 270 : 90, player.inputData.moveDegree.AsInt());
            Input.SetKey(isAbove ? KeyboardKey.W : KeyboardKey.S, false);
            Step(5);
        }

        // A little nearer to the wall than he can come.
        loot = Lay(player.Scene.WorldOffset + new Lockstead.LSVector2(-4.48f, -3.52f));
        player.Position = loot.Position + Lockstead.LSVector2.right;
        Step(5);
        Input.SetKey(KeyboardKey.A, true);
        Step(60);
        Assert.Same(loot, player.InteractItem);
        Input.SetKey(KeyboardKey.A, false);

        AssetUnit Lay(Lockstead.LSVector2 place) => AssetDatabase.Instance.Get(101).CreateAssetUnit(place, player.Scene, null, null, null);
    }

    [Fact]
    public void WhoStrikesBesideAnOpenDoorStrikesWhereHeIsSteered()
    {
        BeginRun("seed=7,hero=1");
        var (player, door) = (Logic.allPlayers[0], OpenFirstDoor());
        var isAbove = door.Position.y > player.Position.y;
        player.Position = door.Position + new Lockstead.LSVector2(1, isAbove ? -1 : 1);
        var ahead = isAbove ? KeyboardKey.W : KeyboardKey.S;
        Input.SetKey(ahead, true);
        StepUntil(() => player.inputData.moveDegree == 180, "the step to the door");

        // A quick press, which is over long before the blow.
        Input.SetKey(KeyboardKey.J, true);
        Step(2);
        Input.SetKey(KeyboardKey.J, false);
        StepUntil(() => player.FSM.CurrentState is PlayerWeaponAttackState, "the blow");
        Step(10);
        Assert.Equal((isAbove ? 270 : 90, isAbove ? FaceDirection.Up : FaceDirection.Down), (player.inputData.moveDegree.AsInt(), player.FaceDir));
        Input.SetKey(ahead, false);
        Step(5);
    }

    [Fact]
    public void AFallenFriendIsNearWithKeysInHandToo()
    {
        Scenes.Begin();
        GameBuild.IsKeyboard = true;
        BattleStart.Run("seed=7,players=4,weapon=111", null);
        StepUntil(static () => !UIManager.Instance.IsShowingLoading, "the loading screen");
        var fallen = Logic.allPlayers[1];
        fallen.ChangeHPDirect(-fallen.Attr.Hp, false, true, true);
        StepUntil(() => fallen.NeedRescue, "the fall");
        fallen.Position = Logic.allPlayers[2].Position = Logic.allPlayers[3].Position = Logic.allPlayers[0].Position;
        StepUntil(static () => InGameUIManager.instance.uiTouchController.rescueButton.ActiveSelf, "the help");

        // Each of his friends reads his own key.
        Step(10);
        var keys = GameManager.Instance.playerDisplays.Values.Where(static display => display.interactKey.ActiveInHierarchy)
            .Select(static display => display.interactKey.Transform.Position.Y).Order().ToArray();
        Assert.Equal(3, keys.Length);
        Assert.True(keys[1] - keys[0] > 0.5f && keys[2] - keys[1] > 0.5f, string.Join(' ', keys));

        // What it costs stays the same in another language, but not the words.
        var price = InGameUIManager.instance.uiTouchController.rescueButton.GetComponentInChildren<Label>(true);
        var before = price.Text;
        LocalizationConfig.SetCurrentLanugae("japanese");
        Step();
        var after = price.Text;
        LocalizationConfig.SetCurrentLanugae("english");
        Assert.NotEqual(before, after);

        // In the corner of a narrow window the keys stand in a row, all of them in the picture.
        App.Resize(1024, 768);
        Step(60);
        InGameUIManager.instance.GetWindow<UIMobileRelivePanel>().OnClickCancel();
        for (var i = 0; i < 120; i++)
        {
            Logic.allPlayers.ForEach(static player => player.Position = player.Scene.WorldOffset + new LSVector2(4.2f, 3.8f));
            Step();
        }

        var row = GameManager.Instance.playerDisplays.Values.Where(static display => display.interactKey.ActiveInHierarchy)
            .Select(static display => Camera.Main.WorldToViewport(new Vector2(display.interactKey.Transform.Position.X, display.interactKey.Transform.Position.Y)).X).Order().ToArray();
        Assert.Equal(3, row.Length);
        Assert.True(row[1] - row[0] > 0.1f && row[2] - row[1] > 0.1f && row[2] < 0.95f, string.Join(' ', row));
    }

    /// <summary>His weapon is silent over what takes the pointer. Between two fights a click opens the player's page.</summary>
    [Fact]
    public void TheMouseStrikesAtWhatStandsBehindTheBroadDisplay()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var display = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>();
        var status = display.GetComponentInChildren<BattlePanel>().players[0].status.GameObject;
        Assert.Equal((true, false), (Takes(status), Takes(display.energyRoot)));
        var player = Logic.allPlayers[0];
        DungeonUnitManager.CreateMonsterByData(player.Position + LSVector2.up, player.Scene, MonsterDatabase.Instance.Get(11));
        display.mapRoute.GameObject.SetActive(false);
        display.bossHUD.content.SetActive(true);
        Step(10);
        Assert.Equal((false, false), (Takes(status), Takes(display.bossHUD.content)));

        static bool Takes(GameObject part)
        {
            Assert.True(part.ActiveInHierarchy);
            PointAt(part.GetComponent<UIRect>());
            return InputMap.PointerTaken;
        }
    }

    /// <summary>Between two fights a click there opens his page.</summary>
    [Fact]
    public void UprightTheMouseStrikesAtWhatStandsBehindThePlayerAndShootsOnAcrossAButton()
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var display = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>();
        var status = display.playerInfoHUD.GameObject.GetComponentInChildren<Button>().GetComponent<UIRect>();
        List<Gravenmoor.Engine.Image> pictures = [];
        display.GameObject.GetComponentsInChildren(pictures);
        var pause = pictures.Find(static picture => picture.Sprite?.Name == "icons/gear").GetComponent<UIRect>();
        PointAt(status);
        Assert.True(InputMap.PointerTaken);
        var player = Logic.allPlayers[0];
        DungeonUnitManager.CreateMonsterByData(player.Position + LSVector2.up, player.Scene, MonsterDatabase.Instance.Get(11));
        Step(10);
        Assert.False(InputMap.PointerTaken);
        Input.SetMouseButton(0, true);
        StepUntil(() => player.inputData.holdFire1, "the blow");
        PointAt(pause);
        Step(10);
        Assert.True(player.inputData.holdFire1);
        Input.SetMouseButton(0, false);
        Step(10);
        Assert.Equal((false, true, null), (player.inputData.holdFire1, InputMap.PointerTaken, InputLimits.Player));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverStillPressesAsHeFallsDoesNotGiveUp(bool isBroad)
    {
        GameBuild.IsKeyboard = isBroad;
        BeginRun("seed=7,weapon=111");
        var player = Logic.allPlayers[0];
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileRelivePanel>(), "the question");
        Step();
        List<Button> buttons = [];
        InGameUIManager.instance.GetWindow<UIMobileRelivePanel>().GameObject.GetComponentsInChildren(buttons);
        PointAt(buttons[^1].GetComponent<UIRect>());
        Click();
        UIEvents.Select(buttons[^1].GameObject);
        Input.SetKey(KeyboardKey.Enter, true);
        Step(2);
        Input.SetKey(KeyboardKey.Enter, false);
        Assert.True(InGameUIManager.instance.IsShowing<UIMobileRelivePanel>());
        Step(70);
        Click();
        Assert.False(InGameUIManager.instance.IsShowing<UIMobileRelivePanel>());
    }

    [Fact]
    public void OnBroadScreensAHeartForSaleNamesTheKeyThatBuysItWhileSomebodyStandsThere()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var player = Logic.allPlayers[0];
        player.Attr.SetHp(50, false);
        var heart = (AssetData)AssetDatabase.Instance.Get(28).Clone();
        heart.spawnType = EAssetSpawnType.Vendor;
        var unit = heart.CreateAssetUnit(player.Position, player.Scene, null, null, null);
        var hint = InGameUIManager.instance.GetWindow<PortraitUIMobileIGPickupPanel>().pickHint;
        StepUntil(() => hint.ActiveInHierarchy, "the key");
        DungeonUnitManager.Destroy(unit);
        StepUntil(() => !hint.ActiveInHierarchy, "the end of it");
    }

    [Fact]
    public void WhoeverTakesSomethingAtTheLowerEdgeOfARoomStandsBelowItsCard()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,weapon=111");
        var player = Logic.allPlayers[0];
        var card = InGameUIManager.instance.GetWindow<PortraitUIMobileIGPickupPanel>().rootNode;
        player.Position = new Lockstead.LSVector2(player.Position.x, -13.5f);
        AssetDatabase.Instance.Get(131).CreateAssetUnit(player.Position + LSVector2.up / 2, player.Scene, null, null, null);
        StepUntil(() => card.ActiveSelf, "the weapon on the ground");
        Step(30);
        Assert.False(CoversHim());

        // Nor does he walk under it.
        player.Position += LSVector2.up;
        Step(30);
        Assert.Equal((true, false), (card.ActiveSelf, CoversHim()));

        // He may shoot at what it covers.
        PointAt(card.GetComponent<UIRect>());
        Assert.False(InputMap.PointerTaken);

        // As tall as he is.
        bool CoversHim() => card.GetComponent<UIRect>().Rect.Transform(card.Transform.WorldMatrix * card.GetComponentInParent<Canvas>().ToPixels)
            .Contains(Camera.Main.WorldToScreen(player.Position.ToVector2() + new Vector2(0, 1.2f)));
    }

    [Fact]
    public void OnBroadScreensPointingAtOnesWeaponOrItemTellsWhatItIsAndShotsGoOn()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        var player = Logic.allPlayers[0];
        var block = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().GetComponentInChildren<BattlePanel>().players[0];
        StepUntil(() => block.GameObject.ActiveInHierarchy, "the player's panel");
        var tip = InGameUIManager.instance.GetWindow<PortraitUIMobileIGPickupPanel>();
        foreach (var (slot, name) in new (Component, string)[] { (block.weaponSlot, player.Weapon.LocalizedName()), (block.itemSlot, player.FirstItem.LocalizedName()) })
        {
            PointAt(slot.GetComponent<UIRect>());
            Assert.Equal((true, name, false), (tip.rootNode.ActiveInHierarchy, tip.nameLabel.Text, InputMap.PointerTaken));
        }

        // A mouse that lies there while somebody plays by keys, and a room begins.
        block.GameObject.SetActive(false);
        Step(2);
        block.GameObject.SetActive(true);
        Step(2);
        Assert.False(tip.rootNode.ActiveInHierarchy);
        PointAt(block.weaponSlot.GetComponent<UIRect>());
        Input.SetMouse(default);
        Step(2);
        Assert.False(tip.rootNode.ActiveInHierarchy);

        // Whoever shoots that way wants to see his foes.
        Input.SetMouseButton(0, true);
        PointAt(block.weaponSlot.GetComponent<UIRect>());
        Input.SetMouseButton(0, false);
        Assert.False(tip.rootNode.ActiveInHierarchy);
    }

    [Fact]
    public void WhatTheSecondPlayerReadsIsToldAnewInAnotherLanguage()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,players=2,weapon=111");
        var reader = Logic.allPlayers[1];
        reader.Position += LSVector2.right * 3;
        AssetDatabase.Instance.Get(131).CreateAssetUnit(reader.Position, reader.Scene, null, null, null);
        var card = InGameUIManager.instance.GetWindow<PortraitUIMobileIGPickupPanel>();
        StepUntil(() => card.rootNode.ActiveSelf, "the weapon on the ground");
        Assert.StartsWith("2P ", card.takeLabel.Text);
        var before = card.nameLabel.Text;
        (var texts, Services.Text) = (Services.Text, new GameTextLookup());
        LocalizationConfig.SetCurrentLanugae("japanese");
        Step(2);
        var after = card.nameLabel.Text;
        Services.Text = texts;
        LocalizationConfig.SetCurrentLanugae("english");
        Assert.NotEqual(before, after);
    }

    /// <summary>The first plays with the keyboard.</summary>
    [Fact]
    public void WhoseGamepadIsLostDoesNotReadAFriendsKeysAsHisOwn()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,players=2,weapon=111");
        var pad = InputMap.Connect(0, "pad");
        Step(8);
        Input.SetKey(KeyboardKey.Enter, true);
        Step(2);
        Input.SetKey(KeyboardKey.Enter, false);
        pad.Simulate(pad.Elements.First(static button => button.Name == "A").Id, 1);
        Step(2);
        var panel = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().GameObject.GetComponentInChildren<BattlePanel>();
        var reader = Logic.allPlayers[1];
        reader.Position += LSVector2.right * 3;
        AssetDatabase.Instance.Get(131).CreateAssetUnit(reader.Position, reader.Scene, null, null, null);
        var card = InGameUIManager.instance.GetWindow<PortraitUIMobileIGPickupPanel>();
        StepUntil(() => card.rootNode.ActiveSelf, "the weapon on the ground");
        Assert.Equal([true, true, true], Told());
        InputMap.Disconnect(pad);
        Step(2);
        Assert.Equal([true, false, false], Told());

        IEnumerable<bool> Told() => panel.players.Take(2).Select(static player => player.keys[0]).Append(card.takeKey.keys).Select(static key => key.GameObject.ActiveSelf);
    }

    /// <summary>The first of two at one device stands at a weapon and reads its card.</summary>
    private (Player Reader, Player Friend, GameObject Card) ReadBesideAFriend()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,players=2,weapon=111");
        var (reader, card) = (Logic.allPlayers[0], InGameUIManager.instance.GetWindow<PortraitUIMobileIGPickupPanel>().rootNode);
        AssetDatabase.Instance.Get(131).CreateAssetUnit(reader.Position, reader.Scene, null, null, null);
        StepUntil(() => card.ActiveSelf, "the weapon on the ground");
        return (reader, Logic.allPlayers[1], card);
    }

    [Fact]
    public void AFriendAtTheDeviceIsSeenThroughTheCardThatAnotherReads()
    {
        var (reader, friend, card) = ReadBesideAFriend();
        Step(10);
        Assert.Equal(1, card.GetComponent<UIGroup>().Alpha);

        // At the lower edge it lies over the heads of both.
        reader.Position = new LSVector2(reader.Position.x, -13.5f);
        friend.Position = reader.Position + new LSVector2(1, 0.3f);
        Step(60);
        AssetDatabase.Instance.Get(131).CreateAssetUnit(reader.Position, reader.Scene, null, null, null);
        Step(60);
        Assert.Equal((true, 1f), (card.ActiveSelf, card.GetComponent<UIGroup>().Alpha));
        StepUntil(
            () =>
            {
                friend.Position += LSVector2.up / 20;
                return card.GetComponent<UIGroup>().Alpha < 1;
            },
            "the friend behind it");
    }

    /// <summary>It stays where it is while he fights on.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void WhoRunsUnderTheCardOfHisOwnWeaponIsSeenThroughIt(int players)
    {
        GameBuild.IsKeyboard = true;
        BeginRun($"seed=7,players={players},weapon=111");
        var (player, card) = (Logic.allPlayers[0], InGameUIManager.instance.GetWindow<PortraitUIMobileIGPickupPanel>().rootNode);
        Step(10);
        PointAt(InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().GetComponentInChildren<BattlePanel>().players[0].weaponSlot.GetComponent<UIRect>());
        Step(30);
        Assert.True(card.ActiveSelf);
        StepUntil(
            () =>
            {
                player.Position += LSVector2.down / 20;
                return card.GetComponent<UIGroup>() is { Alpha: < 1 };
            },
            "he behind it");
    }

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

    [Fact]
    public void AWayBackThatIsShutKeepsItsSignWhenSomebodyComesOutOfASecretRoom()
    {
        BeginRun("seed=7,weapon=111");
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        Step(10);
        var player = Logic.allPlayers[0];
        var door = player.Scene.doors.Find(static door => door.CurrentState == Door.DoorState.Open);
        var display = DungeonUnitDisplayManager.Instance.GetDisplayById<DoorDisplay>(door.UnitId);
        door.Close();
        door.BrokenDoor = true;
        Step(5);
        Assert.Null(display.RewardPlace);
        door.Open();
        Step(5);
        player.AddToExploredScenes(player.Scene);
        Step(5);
        Assert.NotNull(display.RewardPlace);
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

    /// <summary>A heart for sale has no words, also for whoever needs it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoStandsAtAHeartLeavesHisFriendToRead(bool needsIt)
    {
        var (reader, friend, card) = ReadBesideAFriend();
        friend.Attr.SetHp(needsIt ? 50 : friend.Attr.Hp, false);
        var heart = (AssetData)AssetDatabase.Instance.Get(28).Clone();
        heart.spawnType = EAssetSpawnType.Vendor;
        friend.Position = reader.Position + LSVector2.right * 3;
        var unit = heart.CreateAssetUnit(friend.Position, friend.Scene, null, null, null);
        StepUntil(() => friend.InteractItem == unit, "the heart");
        Step(5);
        Assert.True(card.ActiveSelf);
        reader.Position += LSVector2.left * 2;
        StepUntil(() => !card.ActiveSelf, "his leave");
        var panel = InGameUIManager.instance.GetWindow<PortraitUIMobileIGPickupPanel>();
        Assert.Equal(needsIt ? "2P  " + Texts.Get("Menu_Buy") : null, panel.pickHint.ActiveSelf ? panel.pickLabel.Text : null);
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

    /// <summary>No drawn button tells it there.</summary>
    [Theory]
    [InlineData("machines/keeper", false)]
    [InlineData("machines/press", true)]
    [InlineData("devices/chest", false)]
    public void OnBroadScreensWhatCanBeUsedNamesTheKeyUntilItHasSomethingElseToShow(string template, bool stays)
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var player = Logic.allPlayers[0];
        var unit = (InteractableDungeonUnit)DungeonUnitManager.CreateUnitByPath(player.Position, player.Scene, template);
        StepUntil(() => player.InteractItem == unit && NamesKey(), "the key");
        unit.Interacted(player);
        Step(10);
        Assert.Equal(stays, NamesKey());

        bool NamesKey() => DungeonUnitDisplayManager.Instance.GetDict()[unit.UnitId].GameObject.GetComponentInChildren<ActionKey>() is { GameObject.ActiveInHierarchy: true };
    }

    /// <summary>Behind the picture nobody could end a pause.</summary>
    [Theory]
    [InlineData("the map", 1)]
    [InlineData("a gamepad without power", 1)]
    [InlineData("a fall", 2)]
    public void NothingHoldsThoseWhoAreOnTheirWayToTheNextFloor(string what, int players)
    {
        BeginRun($"seed=7,players={players},weapon=111");
        for (var i = 0; i < players; i++)
        {
            Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue }, i);
        }

        Step(60);
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => UIManager.Instance.IsShowingLoading, "the loading screen");
        Step(10);
        switch (what)
        {
            case "the map":
                Input.SetKey(KeyboardKey.Tab, true);
                Step(2);
                Input.SetKey(KeyboardKey.Tab, false);
                break;
            case "a fall":
                Logic.allPlayers[0].ChangeHPDirect(-Logic.allPlayers[0].Attr.Hp, false, true, true);
                break;
            default:
                var pad = InputMap.Connect(0, "pad");
                InputMap.Player(0).AddController(pad);
                pad.Simulate(pad.Elements.First(static button => button.Name == "X").Id, 1);
                Step(2);
                InputMap.Disconnect(pad);
                break;
        }

        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
    }

    [Fact]
    public void WhoWaitsAtADoorIsToldSoAlsoOnceAFriendHasPassedTheExit()
    {
        BeginRun("seed=7,players=2,weapon=111");
        Logic.allPlayers[1].Position = OpenFirstDoor().Position;
        var tip = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().nextLevelTipNotFullPlayer;
        StepUntil(() => tip.ActiveSelf, "the word");
        OVEvent.ViewLayerEvent.Invoke(default(CustomEvents.ShowNextLevelPrepare));
        Step(2);
        Assert.True(tip.ActiveSelf);
    }

    [Fact]
    public void WhoWaitsForHisTurnToChooseWaitsNoLongerThanTheFloorLasts()
    {
        BeginRun("seed=7,players=2,weapon=111");
        var second = Logic.allPlayers[1];
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(() => !Logic.allPlayers.Contains(second), "the end of the floor");
        var windows = InGameUIManager.instance;
        windows.ShowEnergySelectChipPanel(true, second, 1);
        Step();
        Assert.False(windows.GetWindow<UIMobileEnergySelectChipPanel>()?.IsOpenFor(second) == true);
    }

    /// <summary>A chip or mod may bring him energy for another choice meanwhile.</summary>
    [Fact]
    public void WhoWaitsForHisTurnToChooseIsOfferedWhatHeIsOwedByThen()
    {
        BeginRun("seed=7,players=2,weapon=111");
        StepUntil(static () => Logic.IsStartBattle, "the run");
        foreach (var player in (Player[])[Logic.allPlayers[0], Logic.allPlayers[1], Logic.allPlayers[1]])
        {
            player.Attr.Energy += ChipSelectManager.Instance.GetCurrentMaxEnergyStackNum(player);
            Step(10);
        }

        var second = Logic.allPlayers[1];
        for (var crystals = 0; crystals < 5; crystals++)
        {
            second.Attr.Energy++;
            Step(2);
        }

        Services.BattleLink.Send(new CEnergySelectPanel { index = -1, leftChooseChipCount = 1 });
        UIMobileEnergySelectChipPanel Panel() => InGameUIManager.instance.GetWindow<UIMobileEnergySelectChipPanel>();
        StepUntil(() => Panel()?.IsOpenFor(second) == true, "his turn");
        Assert.Equal(2, second.LeftChooseChipCount);
        Assert.Equal(2, Panel().LeftChooseChipCount);

        // He is asked as often as he is owed: of the free increases, which count each time, one is left.
        for (var left = 2; left > 0; left--)
        {
            StepUntil(() => Panel().IsOpenFor(second) && Panel().LeftChooseChipCount == left, "his choice");
            Panel().relicUpgradeSlots[0].GetComponentInChildren<Button>().Click();
        }

        Step(10);
        Assert.Equal((2, 1), (second.UpgradeCards.Count, GameManager.Instance.Chapter1FreeAddChipCount));
    }

    /// <summary>The battle has half as many frames as the window.</summary>
    [Fact]
    public void EveryClickStrikesHoweverShortItIs()
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        for (var wait = 60; wait < 64; wait++)
        {
            var struck = Logic.allPlayers[0].LastAttackTime;
            Input.SetKey(KeyboardKey.J, true);
            Step();
            Input.SetKey(KeyboardKey.J, false);
            Step(wait);
            Assert.True(Logic.allPlayers[0].LastAttackTime > struck, $"{wait}");
        }
    }

    /// <summary>Led aside like a step, he would roll past the door.</summary>
    [Fact]
    public void WhoeverMissesADoorByAStepRollsAsHeIsSteered()
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        var player = Logic.allPlayers[0];
        StepUntil(() => player.Scene.doors.Exists(static door => door.CurrentState == Door.DoorState.Open), "the first door");
        player.Position = player.Scene.doors.Find(static door => door.CurrentState == Door.DoorState.Open).Position + new LSVector2(1, -1);
        Input.SetKey(KeyboardKey.W, true);
        Input.SetKey(KeyboardKey.Space, true);
        StepUntil(() => player.inputData.moveDegree > 0, "his step");
        Assert.Equal((180, 270), (player.inputData.moveDegree.AsInt(), player.inputData.skillDirDegree.AsInt()));
        Input.SetKey(KeyboardKey.W, false);
        Input.SetKey(KeyboardKey.Space, false);
    }

    [Fact]
    public void AfterALostLineTheBattleLearnsWhatTheHandsDoAndIsToldTheWayOnceMore()
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var player = Logic.allPlayers[0];
        Input.SetKey(KeyboardKey.D, true);
        Step(5);
        Assert.True(player.inputData.moveDegree > 0);
        WithoutLine(static () => Input.SetKey(KeyboardKey.D, false));
        Assert.Equal(-1, player.inputData.moveDegree);

        // The battle lets go of whoever is away.
        Input.SetKey(KeyboardKey.D, true);
        Step(5);
        WithoutLine(() => player.inputData = InputData.Default);
        Assert.True(player.inputData.moveDegree > 0);
        Input.SetKey(KeyboardKey.D, false);
        Step(5);

        StepUntil(() => player.Scene.doors.Any(static door => door.CurrentState == Door.DoorState.Open), "the first door");
        player.Position = new Lockstead.LSVector2(0, player.Position.y);
        Services.BattleLink.Send(new CMove { moveDegree = 270, moveScale = 100 });
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIChooseRoom>(), "the choice of the next room");
        Step();
        var confirm = InGameUIManager.instance.GetWindow<UIChooseRoom>().elements[0].button;
        WithoutLine(confirm.Click);
        Assert.True(confirm.GameObject.ActiveInHierarchy);
        confirm.Click();
        StepUntil(static () => !InGameUIManager.instance.IsShowing<UIChooseRoom>(), "the way");

    }

    [Fact]
    public void AChipThatWasPressedWithoutALineCanStillBeChosen()
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var player = Logic.allPlayers[0];
        player.Attr.Energy += 60;
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileEnergySelectChipPanel>(), "the chips");
        var panel = InGameUIManager.instance.GetWindow<UIMobileEnergySelectChipPanel>();
        var owned = player.UpgradeCards.Count;
        WithoutLine(Press);
        Assert.Equal((owned, true), (player.UpgradeCards.Count, panel.IsOpenFor(player)));
        Press();
        StepUntil(() => player.UpgradeCards.Count > owned, "the chip");

        void Press() => panel.relicUpgradeSlots[0].GetComponentInChildren<Button>().Click();
    }

    [Fact]
    public void WhoMayTakeAnotherChipIsHeardSoonButNotWithADoubleClick()
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var player = Logic.allPlayers[0];
        player.Attr.Energy += 200;
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileEnergySelectChipPanel>(), "the chips");
        Assert.True(player.LeftChooseChipCount > 1);
        var (panel, owned) = (InGameUIManager.instance.GetWindow<UIMobileEnergySelectChipPanel>(), player.UpgradeCards.Count);
        Step(70);
        PointAt(panel.relicUpgradeSlots[0].GetComponentInChildren<Button>().GetComponent<UIRect>());
        Click();
        Click();
        Step(20);
        Assert.Equal((owned + 1, true), (player.UpgradeCards.Count, panel.IsOpenFor(player)));
        Click();
        StepUntil(() => player.UpgradeCards.Count == owned + 2, "the other chip");
    }

    [Fact]
    public void WhoLetsGoOfAFriendWithoutALineHelpsHimNoLonger()
    {
        var (helper, fallen) = BeginHelp();
        WithoutLine(static () => Input.SetKey(KeyboardKey.F, false));
        StepUntil(() => helper.FSM.CurrentState is not PlayerRescueState, "the end of the help");
        Assert.True(fallen.NeedRescue);
    }

    [Fact]
    public void OfTwoFallenTheButtonTellsThePriceOfTheOneWhomNobodyHelpsYet()
    {
        BeginRun("seed=7,players=4,weapon=111");
        var (player, friend, helped, other) = (Logic.allPlayers[0], Logic.allPlayers[1], Logic.allPlayers[2], Logic.allPlayers[3]);
        foreach (var fallen in new[] { helped, other })
        {
            fallen.ChangeHPDirect(-fallen.Attr.Hp, false, true, true);
            StepUntil(() => fallen.NeedRescue, "the fall");
            fallen.Position = friend.Position = player.Position;
        }

        friend.RescueTarget(helped);
        StepUntil(() => player.CostOfRescue(helped) < player.CostOfRescue(other), "the help");
        Step(2);
        Assert.Equal(Texts.Format("Rescue_Hold", player.CostOfRescue(other)), InGameUIManager.instance.uiTouchController.rescueButton.GetComponentInChildren<Label>(true).Text);
    }

    /// <summary>On a touch screen the button lies under his finger.</summary>
    [Fact]
    public void WhoHelpsWithHisLastLifeIsNotCalledTooWeakMeanwhile()
    {
        var (helper, fallen) = BeginHelp();
        helper.Attr.SetHp(fallen.Attr.RescueHP + 5, false);

        // Another friend may break a chest beside him.
        UpgradeCardDatabase.Instance.Get(5011).CreateEntity(helper.Position, helper.Scene, null, null);
        StepUntil(() => helper.Attr.Hp < 10, "the last of his life");
        var panel = InGameUIManager.instance.uiTouchController;
        Assert.Equal((true, true, false), (helper.HasSomethingToUse, panel.rescueButton.ActiveSelf, panel.interactiveButton.ActiveSelf));
        StepUntil(() => fallen.IsAlive, "the friend");
        Input.SetKey(KeyboardKey.F, false);
        Step();
        Assert.NotEqual(Texts.Format("Rescue_TooWeak", 10), UIManager.Instance.commonHint.hintText.Text);
    }

    [Fact]
    public void AnExitThatOpensWhileTheOnlyDeviceCatchesUpIsNotShutForEver()
    {
        BeginRun("seed=7,weapon=111");
        WithoutLine(static () => LogicSceneChangeManager.Instance.GoNextFloor(false));
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
    }

    [Fact]
    public void AllAtADeviceAreOutlinedAndAimAsItIsSet()
    {
        BeginRun("seed=7,players=2,weapon=111");
        Assert.All(GameManager.Instance.playerDisplays.Values, static hero => Assert.True(hero.skeletonAnimation.Player.Rim));
        InGameUIManager.instance.ShowControlSetting();
        var toggle = InGameUIManager.instance.GetWindow<UIMobileControlSetting>().aimAssistToggle;
        toggle.IsOn = false;
        Step(5);
        Assert.Equal([AimAssistType.None, AimAssistType.None], Logic.aimAssistTypes[..2]);
        toggle.IsOn = true;
    }

    [Theory]
    [InlineData("scanner", "FixingTip")]
    [InlineData("bonfire", "Bonfire_Resting")]
    public void TheSecondAtADeviceIsToldOfTheMachineThatIsMendedBesideHim(string name, string told)
    {
        BeginRun("seed=7,players=2,weapon=111");
        var (first, second) = (Logic.allPlayers[0], Logic.allPlayers[1]);
        var machine = (Relic)DungeonUnitManager.CreateUnitByPath(first.Position + new LSVector2(0, -4), first.Scene, "machines/" + name);
        second.Position = machine.Position + LSVector2.down;
        Step(10);
        machine.Fix(second);
        Step(10);
        var display = DungeonUnitDisplayManager.Instance.GetDisplayById<RelicDisplay>(machine.UnitId);
        var tip = display.uiFixProgress.GetComponentInChildren<UIRelicFixTip>(true);
        Assert.True(tip.GameObject.ActiveSelf);
        Assert.StartsWith(Texts.Get(told).Split('{')[0], tip.fixLabel.Text);
        Assert.Contains(display.uiFixProgress.GetComponentInChildren<UIRelicFixingProgressBar>().fixingTime.Text, tip.fixLabel.Text);
    }

    [Fact]
    public void WhoWaitsForAnotherObeliskReadsThatItHasSomethingForHim()
    {
        BeginRun("seed=7,weapon=111");
        var player = Logic.GetLocalPlayer();
        var obelisk = DungeonUnitManager.CreateUnitByPath(player.Position + new LSVector2(-2, 2), player.Scene, "machines/obelisk");
        var refresher = (ObeliskRefresher)DungeonUnitManager.CreateUnitByPath(player.Position + new LSVector2(2, 2), player.Scene, "machines/refresher");
        Step(10);
        player.Attr.Energy = refresher.RealCost;
        refresher.Interacted(player);
        player.Position = obelisk.Position + new LSVector2(0, -0.6f);
        StepUntil(() => obelisk.MarkDestroy, "the other obelisk");
        Step(20);
        var other = Assert.Single(DungeonUnitManager.FindUnitsByType<RelicObelisk>(player.Scene));
        var display = DungeonUnitDisplayManager.Instance.GetDisplayById<RelicObeliskDisplay>(other.UnitId);
        Assert.Equal((true, false), (display.commonHint.ActiveSelf, display.notAvailableHint.ActiveSelf));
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

    [Fact]
    public void WhoseTimeInTheTowerRunsOutWhileHeChoosesAChipSeesTheResult()
    {
        BeginRun("seed=7,chapter=20001");
        Logic.GetLocalPlayer().Attr.Energy += 300;
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileEnergySelectChipPanel>(), "the choice");
        Logic.GameOver(GameOverType.GameOver, 0);
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileGameOverEndless>(), "the result");
        Assert.False(InGameUIManager.instance.IsShowing<UIMobileEnergySelectChipPanel>());
    }

    /// <summary>The next one may have a ticket for the same weapon, has not done the deeds of this one, wants to go elsewhere, and finds no page open.</summary>
    [Fact]
    public void WhatIsChosenOrToldIsForOneAccount()
    {
        Scenes.Begin();
        GameManager.Instance.gameOverJump = GameOverJump.AgentLevelUp;
        WeaponTickets.Choose((AssetData)AssetDatabase.Instance.Get(111));
        UIManager.Instance.achievementHint.OnShowAchievementHint(AchievementUnlockDatabase.Instance.objects.GetValue(0));
        UIManager.Instance.controlRemapping.Open(0);
        GameManager.Instance.ReturnToTitleScreen();
        Step(2);
        Assert.Equal((0, GameOverJump.None, false), (WeaponTickets.Chosen, GameManager.Instance.gameOverJump, UIManager.Instance.achievementHint.achievementBGAni.ActiveSelf));
        Assert.False(UIManager.Instance.controlRemapping.IsPanelActive());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void EitherOfTwoAtADeviceLearnsWhyHeCannotHelp(int weak)
    {
        BeginRun("seed=7,players=2,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue }, 1);
        Step(60);
        var (helper, fallen) = (Logic.allPlayers[weak], Logic.allPlayers[1 - weak]);
        helper.Attr.SetHp(5, false);
        fallen.ChangeHPDirect(-fallen.Attr.Hp, false, true, true);
        StepUntil(() => fallen.NeedRescue, "the fall");
        var hint = UIManager.Instance.commonHint;
        StepUntil(() => hint.hintText.Text == Texts.Get("Rescue_Fallen"), "what his friend can do");
        fallen.Position = helper.Position;
        StepUntil(() => hint.hintText.Text == Texts.Format("Rescue_TooWeak", 10), "the reason");
    }

    [Fact]
    public void ABrandIsToldOfWhoeverOfTwoAtADeviceGainsIt()
    {
        BeginRun("seed=7,players=2,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue }, 1);
        var news = UIManager.Instance.achievementHint;
        OVEvent.ViewLayerEvent.Invoke(new CustomEvents.BrandGained { player = Logic.allPlayers[1], brand = BrandDatabase.Instance.objects.GetValue(0) });
        StepUntil(() => news.achievementBGAni.ActiveSelf, "the news");
        Assert.StartsWith("2P", news.achievementName.Text);
    }

    private static void WithoutLine(Action doing)
    {
        Services.BattleLink.DisableSendFrame = true;
        doing();
        Step(5);
        Services.BattleLink.DisableSendFrame = false;
        Step(5);
    }

    /// <summary>On the way through his portals nothing of it reaches him.</summary>
    [Fact]
    public void WhoLetsGoOfTheKeysDuringHisSkillStandsStillAfterIt()
    {
        BeginRun("seed=7,weapon=111,hero=3");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var player = Logic.allPlayers[0];
        Input.SetKey(KeyboardKey.A, true);
        Step(5);
        Assert.Equal(180, player.inputData.moveDegree);
        Services.BattleLink.Send(new CRoll { dir = 180 });
        StepUntil(() => player.blockInput.IsTrue, "the journey");
        Input.SetKey(KeyboardKey.A, false);
        Step(120);
        Assert.Equal(-1, player.inputData.moveDegree);
    }

    [Fact]
    public void WhoeverSendsThePilotAwayStandsStill()
    {
        BeginRun("seed=7,weapon=111");
        var player = Logic.allPlayers[0];
        GameManager.Instance.Pilot = new Autopilot().Update;
        StepUntil(() => player.inputData.moveDegree > 0, "his step");
        GameManager.Instance.Pilot = null;
        Step(5);
        Assert.Equal(-1, player.inputData.moveDegree);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NothingIsSoldOnceTheKeyIsReleasedBehindAWindow(bool pauses)
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var player = Logic.allPlayers[0];
        Logic.commonUnlockData.SellAssetUnitAnyWhere = Lockstead.FP.Half;
        var window = new GameObject("window");
        Input.SetKey(KeyboardKey.X, true);
        Step(5);
        player.SellingProgress = Lockstead.FP.Zero;
        Show(true);
        Step(5);
        Input.SetKey(KeyboardKey.X, false);
        Step(5);
        Show(false);
        Step(5);
        Assert.Equal(-1, player.SellingProgress);

        void Show(bool show)
        {
            if (pauses)
            {
                GameManager.Instance.PauseGame(show);
            }
            else if (show)
            {
                InputLimits.LimitPlayer(window);
            }
            else
            {
                InputLimits.ReleasePlayer(window);
            }
        }
    }

    [Fact]
    public void WhoFellWhileHisDeviceCatchesUpHasGivenUpTooAndTheRunCanEnd()
    {
        BeginRun("seed=7,weapon=111");
        var player = Logic.allPlayers[0];
        Logic.gameMode = GameLogic.GameManager.GameMode.MultiPlayer;
        Services.BattleLink.DisableSendFrame = true;
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        StepUntil(() => player.rebornSelectState == Player.RebornSelectState.SelectEnd, "his answer");
        Services.BattleLink.DisableSendFrame = false;
    }

    /// <summary>The question comes up behind the loading screen, which lasts nearly as long as the time for an answer.</summary>
    [Fact]
    public void WhoFellWhileHisDeviceCatchesUpHasAllHisTimeToPayForAnotherLife()
    {
        BeginRun("seed=7,weapon=111");
        Services.Profile.AddCurrency(GameConfig.Item_Relive_Coin, 1);
        Logic.gameMode = GameLogic.GameManager.GameMode.MultiPlayer;
        Logic.IsChaseFrame = true;
        var player = Logic.allPlayers[0];
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        StepUntil(static () => !Logic.IsChaseFrame, "the present");
        var question = InGameUIManager.instance.GetWindow<UIMobileRelivePanel>();
        Assert.Equal((true, "5"), (question.window.isVisible, question.secondsLeft.Text));
        Assert.Equal(Texts.Format("Relive_Coin", 1), question.coinReliveBtn.GetComponentInChildren<Label>().Text);

        // The word of a line that is lost again covers it, too.
        UIManager.Instance.ShowDisconnectPanel(true, "");
        Step(600);
        UIManager.Instance.ShowDisconnectPanel(false, "");
        Assert.Equal((true, "5"), (question.window.isVisible, question.secondsLeft.Text));
        StepUntil(() => player.rebornSelectState == Player.RebornSelectState.SelectEnd, "the end of his time");
    }

    /// <summary>The same player, seed and commands, whatever the program has lived through in between.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ARunGoesAndLooksAsItDidTheFirstTime(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        Scenes.Begin();
        var player = SaveText.Write(PlayerSaveData.Current);
        var (hash, seen) = Play("seed=7,hero=1,chapter=1");
        Play("seed=9,hero=3,chapter=3,players=2");
        var (hashThen, seenThen) = Play("seed=7,hero=1,chapter=1");
        Assert.Equal((hash, ""), (hashThen, seen.Difference(seenThen)));

        (ulong, SeenPage) Play(string battle)
        {
            PlayerSaveData.Current = SaveText.Read<PlayerSaveData>(player);
            BattleStart.Run(battle, null);
            StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
            GameManager.Instance.Pilot = new Autopilot().Update;
            StepUntil(static () => Logic.GetFrameNum() > 600, "its first fights");
            GameManager.Instance.Pilot = null;
            var end = (BattleHash.Compute(), new SeenPage(InGameUIManager.instance.GameObject));
            GameManager.Instance.ReturnToMainMenu(true);
            return end;
        }
    }

    /// <summary>With the end of a run the bus forgets all: what stays from run to run has to be there again.</summary>
    [Fact]
    public void EveryRunIsHeardByTheSameListeners()
    {
        OVEvent.ViewLayerEvent.Clear();
        Scenes.Begin();
        var first = ListenersOfARun();
        Assert.NotEmpty(first);
        GameManager.Instance.ReturnToHall();
        StepUntil(static () => Scenes.Current == GameScene.Hall && !UIManager.Instance.IsShowingLoading, "the hall");
        GameManager.Instance.ReturnToMainMenu(false);
        Assert.Equal(first, ListenersOfARun());
    }

    [Fact]
    public void WhoIsHelpedUpWhileHeChoosesLosesNoCoin()
    {
        BeginRun("seed=7,weapon=111");
        var player = Logic.allPlayers[0];
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileRelivePanel>(), "the question");
        player.ChangeHPAndGoToAlive(player.Attr.RescueHP, false, false, true);
        StepUntil(static () => !InGameUIManager.instance.IsShowing<UIMobileRelivePanel>(), "its end");
        Assert.True(player.Attr.Hp < player.Attr.ClampMaxHp);

        // He had paid already, and only now the server answers.
        Services.BattleLink.Send(new CRelivePanel { operate = CRelivePanelOperate.Relive });
        StepUntil(() => player.Attr.Hp == player.Attr.ClampMaxHp, "what he paid for");
    }

    /// <summary>What he has shot or laid before may still fell the last king.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void WhoFallsAsTheRunIsWonIsNotAskedToComeBack(int players, bool isAsked)
    {
        BeginRun($"seed=7,players={players},weapon=111");
        var player = Logic.allPlayers[0];
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        StepUntil(() => !isAsked || InGameUIManager.instance.IsShowing<UIMobileRelivePanel>(), "the question");
        Logic.GameOver(GameOverType.MissionComplete, FP.Zero);
        Step(2);
        var asks = false;
        StepUntil(
            () =>
            {
                asks |= InGameUIManager.instance.IsShowing<UIMobileRelivePanel>();
                return InGameUIManager.instance.GetWindow<UIMobileGameOver>() is { buttonGroup.ActiveInHierarchy: true };
            },
            "the result");
        Assert.False(asks);
    }

    [Fact]
    public void TheWeaponsButtonAnswersOnTheNextFloorToo()
    {
        BeginRun("seed=7,weapon=111");
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        var player = Logic.allPlayers[0];
        player.InvokeEvent(new CustomEvents.WeaponCDCannotUse { p = player });
        Step(2);
        var cues = InGameUIManager.instance.uiTouchController.weaponSlot.cues;
        Assert.True(cues.cdCannotUse.ActiveSelf);

        // A chip has shortened a cooldown that was over already; then one ends.
        player.Weapon.LeftCDTime = Lockstead.FP.Zero;
        Step(4);
        Assert.False(cues.cdTimeOver.ActiveSelf);
        player.Weapon.LeftCDTime = 0.1f;
        StepUntil(() => cues.cdTimeOver.ActiveSelf, "the end of the cooldown");
    }

    /// <summary>Friends do not wait for him.</summary>
    [Fact]
    public void WhoArrangesHisControlsWhenTheNextFloorBeginsKeepsAllOfThem()
    {
        BeginRun("seed=7,weapon=111");
        var editor = UIManager.Instance.customControl;
        editor.OnClickCustomControlBtn();
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        Assert.All(BrindlexTouchManager.Instance.Controls, static control => Assert.Equal(!control.AlwaysHidden, control.Enable));
        editor.OnClickBack();
        Step(2);
        Assert.Equal((false, false), (editor.IsPanelActive(), InGameUIManager.instance.uiTouchController.rescueButton.ActiveSelf));
    }

    [Fact]
    public void WhateverIsTakenByHandTellsWhatItIs()
    {
        BeginRun("seed=7,weapon=111");
        var player = Logic.allPlayers[0];
        var tip = InGameUIManager.instance.GetWindow<PortraitUIMobileIGPickupPanel>();
        foreach (var loot in AssetDatabase.Instance.objects.Values.Where(static loot => loot.data is not DirectUseItemData).DistinctBy(static loot => loot.data.GetType()).ToList())
        {
            var unit = loot.CreateAssetUnit(player.Position, player.Scene, null, null, null);
            unit.ShowTip(player, true);
            Step(2);
            Assert.True(tip.rootNode.ActiveSelf, unit.Data.data.identifyName);
            DungeonUnitManager.Destroy(unit);
            StepUntil(() => !tip.rootNode.ActiveSelf, "its end");
        }
    }

    [Fact]
    public void WhatLiesBeforeThePlayerIsToldAgainAfterALookAtHisOwn()
    {
        BeginRun("seed=7,weapon=111");
        var player = Logic.allPlayers[0];
        AssetDatabase.Instance.Get(131).CreateAssetUnit(player.Position, player.Scene, null, null, null);
        var tip = InGameUIManager.instance.GetWindow<PortraitUIMobileIGPickupPanel>();
        StepUntil(() => tip.rootNode.ActiveSelf, "the weapon on the ground");
        var found = tip.nameLabel.Text;
        var slot = InGameUIManager.instance.uiTouchController.weaponSlot.GetComponent<UIRect>();
        PointAt(slot);
        Assert.NotEqual(found, tip.nameLabel.Text);
        Assert.False(tip.unitDisplay.Transform.Parent.GameObject.ActiveSelf);
        Input.SetMouse(default);
        Step(2);
        Assert.Equal((true, found), (tip.rootNode.ActiveSelf, tip.nameLabel.Text));

        // So it is when he changes what he points at.
        PointAt(slot);
        player.PutOn((AssetData)AssetDatabase.Instance.Get(101).Clone(), false);
        Step(2);
        Assert.Equal(found, tip.nameLabel.Text);

        // A finger on it strikes.
        Input.SetMouse(default);
        Step(2);
        var hands = typeof(Hands).GetProperty(nameof(Hands.Held));
        var held = Hands.Held;
        hands.SetValue(null, ControllerType.Custom);
        PointAt(slot);
        hands.SetValue(null, held);
        Assert.Equal(found, tip.nameLabel.Text);

        // Nobody has to go away and come back to read it in another language.
        var name = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().playerInfoHUD.playerName;
        var before = (name.Text, tip.nameLabel.Text);
        (var texts, Services.Text) = (Services.Text, new GameTextLookup());
        LocalizationConfig.SetCurrentLanugae("japanese");
        Step(2);
        var after = (name.Text, tip.nameLabel.Text);
        Services.Text = texts;
        LocalizationConfig.SetCurrentLanugae("english");
        Assert.NotEqual(before.Item1, after.Item1);
        Assert.NotEqual(before.Item2, after.Item2);
    }

    [Fact]
    public void ARiftGoesOnTellingWhoeverOfTwoAtADeviceStaysThere()
    {
        BeginRun("seed=7,players=2,weapon=111");
        var (reader, other) = (Logic.allPlayers[0], Logic.allPlayers[1]);
        var rift = DungeonUnitManager.CreateUnitByName<Rift>(reader.Position + new LSVector2(0, -3), reader.Scene, "rift");
        var away = reader.Position;
        foreach (var (player, comes, tells) in new[] { (reader, true, true), (other, true, true), (other, false, true), (reader, false, false) })
        {
            player.Position = comes ? rift.Position + LSVector2.down : away;
            Step(20);
            Assert.Equal((comes, tells), (player.InteractItem == rift, InGameUIManager.instance.IsShowing<UIRiftPanel>()));
        }
    }

    /// <summary>He may have been away from his device, or come back to friends who wait there.</summary>
    [Fact]
    public void WhoHasCaughtUpWithABattleIsToldOfTheRiftWhereHeStands()
    {
        BeginRun("seed=7,weapon=111");
        var reader = Logic.allPlayers[0];
        var rift = DungeonUnitManager.CreateUnitByName<Rift>(reader.Position + new LSVector2(0, -3), reader.Scene, "rift");
        Logic.IsChaseFrame = true;
        reader.Position = rift.Position + LSVector2.down;
        StepUntil(static () => !Logic.IsChaseFrame, "the battle as it is now");
        Step(2);
        Assert.True(InGameUIManager.instance.IsShowing<UIRiftPanel>());
    }

    [Fact]
    public void WhoAimsWithTheMouseWhileHeAsksForTheSentencesReadsTheirKeys()
    {
        var before = BattleData.Instance.battleMode;
        try
        {
            BeginRun("seed=7,players=2,weapon=111");
            BattleData.Instance.battleMode = BattleMode.E_ONLINE;
            RewiredInputManager.Instance.SetWorkMode(RewiredWorkMode.Single, false);
            Step(10);
            Input.SetKey(KeyboardKey.T, true);
            Input.SetMouse(Input.Mouse + new Vector2(60, 0));
            Step();
            Input.SetKey(KeyboardKey.T, false);
            Assert.True(UIManager.Instance.GetPanel<UIChatMessagePanel>("Message_Panel") is { GameObject.ActiveSelf: true, isKeyBoard: true });
        }
        finally
        {
            UIManager.Instance.ClosePanel("Message_Panel");
            BattleData.Instance.battleMode = before;
        }
    }

    /// <summary>A friend uses it, or he himself burns his last chip or takes the one that he may have.</summary>
    [Theory]
    [InlineData("machines/rift", false)]
    [InlineData("altars/exit", false)]
    [InlineData("machines/furnace", false)]
    [InlineData("machines/obelisk_gift", false)]
    [InlineData("machines/bonfire", true)]
    [InlineData("machines/scanner", true)]
    public void WhoStandsAtAThingThatIsUsedUpIsNoLongerAskedToPress(string path, bool hasPage)
    {
        var before = BattleData.Instance.battleMode;
        var exit = (PrefabDataBossTrigger)PrefabDataManager.Instance.GetPrefaData(PrefabDataManager.Instance.GetPrefaDataHashCodeByName("exit"));
        var boss = exit.bossID;
        GameBuild.IsKeyboard = !hasPage;
        try
        {
            BeginRun("seed=7,players=2,weapon=111");
            BattleData.Instance.battleMode = BattleMode.E_ONLINE;
            exit.bossID = 18;
            var (reader, friend) = (Logic.allPlayers[0], Logic.allPlayers[1]);
            reader.AddUpgradeCard(UpgradeCardDatabase.Instance.GetAllNormalUpgradeCard()[0].DataId, true, default);
            reader.Attr.Coins = 1000;
            reader.Position += new LSVector2(4, -3);
            var thing = (InteractableDungeonUnit)DungeonUnitManager.CreateUnitByPath(reader.Position, reader.Scene, path);
            (thing as BossTrigger)?.CurrentState = BossTriggerState.Active;
            StepUntil(() => reader.InteractItem == thing, "his coming");
            if (hasPage)
            {
                thing.Interacted(reader);
            }

            StepUntil(IsAsked, "what he can press");
            switch (thing)
            {
                case RelicObelisk obelisk:
                    obelisk.Upgrade(reader, 0);
                    break;
                case Relic relic:
                    relic.Fix(friend);
                    break;
                case UpgradeCardRemover furnace:
                    furnace.Remove(reader, 0);
                    break;
                default:
                    thing.Interacted(friend);
                    break;
            }

            Step(30);
            Assert.False(IsAsked());

            bool IsAsked()
            {
                var windows = InGameUIManager.instance;
                var display = DungeonUnitDisplayManager.Instance.GetDict().GetValueOrDefault(thing.UnitId);
                if (display is RelicObeliskDisplay { commonHint: var invites })
                {
                    return invites.ActiveInHierarchy;
                }

                Component place = thing switch
                {
                    Rift => windows.GetWindow<UIRiftPanel>(),
                    BossTrigger => windows.GetWindow<UIBossTriggerPanel>(),
                    RelicBonfire => windows.GetWindow<UIBonfirePanel>(),
                    Relic => UIManager.Instance.GameObject.GetComponentInChildren<UIRelicPanel>(),
                    _ => display,
                };
                return place is { GameObject: { ActiveInHierarchy: true } seen } && (hasPage ? seen.GetComponentInChildren<Button>() != null : seen.GetComponentInChildren<ActionKey>() != null);
            }
        }
        finally
        {
            GameManager.Instance.ReturnToMainMenu(true);
            (exit.bossID, BattleData.Instance.battleMode, GameBuild.IsKeyboard) = (boss, before, false);
        }
    }

    /// <summary>He can neither take nor use anything: what lies there is told to those who can.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData("machines/press")]
    [InlineData("machines/jar")]
    public void WhoHasFallenReadsNoKeysWhenHisFriendAtTheDeviceGoes(string machine)
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,players=2,weapon=111");
        var (friend, fallen) = (Logic.allPlayers[0], Logic.allPlayers[1]);
        fallen.ReliveUsedThisBattle = true;
        fallen.ChangeHPDirect(-fallen.Attr.Hp, false, true, true);
        StepUntil(() => fallen.FSM.CurrentState is PlayerGhostIdleState, "the fall");
        fallen.Position = friend.Position;
        var thing = machine == null
            ? AssetDatabase.Instance.Get(131).CreateAssetUnit(friend.Position, friend.Scene, null, null, null)
            : (InteractableDungeonUnit)DungeonUnitManager.CreateUnitByPath(friend.Position, friend.Scene, machine);
        StepUntil(() => friend.InteractItem == thing && fallen.InteractItem == thing, "both");
        if (thing is Relic relic)
        {
            relic.Fix(friend);
            StepUntil(() => relic.CurrentState == RelicState.Fixed, "its mending");
        }

        StepUntil(TellsKey, "the key");
        friend.Position += new LSVector2(4, -3);
        StepUntil(() => friend.InteractItem == null, "his leave");
        Step(5);
        Assert.False(TellsKey());

        bool TellsKey() => (machine == null ? InGameUIManager.instance.GetWindow<PortraitUIMobileIGPickupPanel>().GameObject : DungeonUnitDisplayManager.Instance.GetDict()[thing.UnitId].GameObject)
            .GetComponentInChildren<ActionKey>() is { GameObject.ActiveInHierarchy: true };
    }

    /// <summary>The doors wait for him.</summary>
    [Fact]
    public void OnABroadScreenAFriendsFaceTellsHowLongHeMayStillChoose()
    {
        var before = BattleData.Instance.battleMode;
        GameBuild.IsKeyboard = true;
        try
        {
            BeginRun("seed=7,players=2");
            BattleData.Instance.battleMode = BattleMode.E_ONLINE;
            var time = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().GameObject.GetComponentInChildren<BattlePanel>().players[1].choice.GameObject;
            StepUntil(() => time.ActiveInHierarchy, "his time");
            ChoiceProcessManager.Instance.DoAwardTrigger(Logic.allPlayers[1], new CAwardTrigger { unitID = int.MaxValue });
            StepUntil(() => !time.ActiveSelf, "his choice");
        }
        finally
        {
            BattleData.Instance.battleMode = before;
        }
    }

    [Fact]
    public void WhatEitherOfTwoAtADeviceGainsFliesToHisOwnPanel()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,players=2,weapon=111");
        Step(10);
        var hud = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>();
        var panels = hud.GameObject.GetComponentInChildren<BattlePanel>().players;
        for (var i = 0; i < 2; i++)
        {
            var player = Logic.allPlayers[i];
            OVEvent.ViewLayerEvent.Invoke(new CustomEvents.FlyVitalityFromGroundEvent { position = player.Position, player = player });
            StepUntil(() => IsLit(i), "his vitality");
            Assert.False(IsLit(1 - i));
            Step(30);

            // What hits him is felt, too.
            player.InvokeEvent(default(CustomEvents.PlayerBeDamaged));
            Step();
            Assert.True(hud.hurtFX.ActiveSelf);
            hud.hurtFX.SetActive(false);
        }

        bool IsLit(int panel) => panels[panel].itemSlot.flyVitalityTarget.GetComponent<Graphic>().Color.A > 0;
    }

    [Fact]
    public void EitherOfTwoAtADeviceIsToldWhyHeGetsNothing()
    {
        BeginRun("seed=7,players=2,weapon=111");
        var hint = UIManager.Instance.commonHint;
        foreach (var player in Logic.allPlayers)
        {
            hint.Hide();
            player.Attr.Coins = 0;
            Assert.False(player.Buy(AssetDatabase.Instance.Get(131)));
            Step();
            Assert.True(hint.GameObject.ActiveSelf);
        }
    }

    [Fact]
    public void WhatWasChosenOrGivenForARunEndsWithIt()
    {
        Scenes.Begin();
        GameManager.ChangeGameDifficulty(GameDifficulty.DifficultyEasy);
        var preset = GameManager.Instance.GameStartPresetDataInstance;
        var theirs = preset.ToStartData();
        StartBattleText.TryParse(theirs.commonUpgradeData, out var text);
        text.Difficulty = GameDifficulty.DifficultyHard;
        theirs.commonUpgradeData = text.ToString();
        GameManager.Instance.StartSinglePlayer(7, theirs);
        StepUntil(static () => Logic.CurrGameDifficulty == GameDifficulty.DifficultyHard, "the run");
        GameManager.Instance.Chapter1FreeAddChipCount = 2;
        StepUntil(static () => Logic.IsStartBattle, "the player");
        CheatCommands.Run(Logic.GetLocalPlayer(), "hold 301");
        Assert.True(InGameUIManager.CanShowItemIcon);
        GameManager.Instance.ReturnToMainMenu(true);
        Assert.False(InGameUIManager.CanShowItemIcon);
        StartBattleText.TryParse(preset.ToStartData().commonUpgradeData, out text);
        Assert.Equal((GameDifficulty.DifficultyEasy, 0), (text.Difficulty, GameManager.Instance.Chapter1FreeAddChipCount));
    }

    [Fact]
    public void EveryPlayerAtADeviceChoosesFromAGiftBeforeTheWayIsOpen()
    {
        BeginRun("seed=7,players=2,weapon=111");
        var player = Logic.allPlayers[0];
        var gift = DungeonUnitManager.CreateUnitByPath<AwardTrigger>(player.Position, player.Scene, "devices/gift");
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIAwardTriggerPanel>(), "the first choice");
        for (var i = 0; i < 2; i++)
        {
            Assert.True(InGameUIManager.instance.IsShowing<UIAwardTriggerPanel>());
            Assert.NotEmpty(gift.GetSellData(i).data);
            Services.BattleLink.Send(new CAwardTrigger { unitID = gift.UnitId, giveup = true, selectIndex = -1 }, i);
            StepUntil(() => gift.GetSellData(i).used, "what was chosen");
            Step(10);
        }

        Assert.False(ChoiceProcessManager.Instance.NeedWaitChoiceProcess());
    }

    [Fact]
    public void AGiftClosesThoughChipsAreStillToBeChosen()
    {
        BeginRun("seed=7,players=2,weapon=111");
        var player = Logic.allPlayers[0];
        var gift = DungeonUnitManager.CreateUnitByPath<AwardTrigger>(player.Position, player.Scene, "devices/gift");
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIAwardTriggerPanel>(), "the first choice");
        player.Attr.Energy += 60;
        Assert.True(player.LeftChooseChipCount > 0);
        for (var i = 0; i < 2; i++)
        {
            Services.BattleLink.Send(new CAwardTrigger { unitID = gift.UnitId, giveup = true, selectIndex = -1 }, i);
        }

        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileEnergySelectChipPanel>(), "the choice of a chip");
        Assert.False(InGameUIManager.instance.IsShowing<UIAwardTriggerPanel>());
    }

    [Theory]
    [InlineData("bench")]
    [InlineData("obelisk")]
    [InlineData("rift")]
    public void WhatAMachineShowsGoesWithItsFloor(string machine)
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var (windows, player) = (InGameUIManager.instance, Logic.allPlayers[0]);
        var unit = (InteractableDungeonUnit)DungeonUnitManager.CreateUnitByPath(player.Position, player.Scene, "machines/" + machine);
        Step(10);
        if (unit is RelicObelisk obelisk)
        {
            obelisk.Interacted(player);
            windows.ShowInitialUpgradeMachinePanel(true, player, obelisk);
        }
        else if (unit is WeaponUpgradeTool)
        {
            unit.Interacted(player);
        }

        Step(5);
        Assert.True(IsOpen());
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        Step(5);
        Assert.False(IsOpen());

        bool IsOpen() => windows.IsShowing<UIMobileWeaponUpgrade>() || windows.IsShowing<UIMobileInitialChipVendor>() || windows.IsShowing<UIRiftPanel>();
    }

    /// <summary>A torn purse, for one, loses coins when a trap still hurts him. What stayed untold would be missing from the gains of the next room.</summary>
    [Fact]
    public void WhatWasPaidJustAfterAFightIsToldToo()
    {
        BeginRun("seed=7,hero=1");
        var purse = Logic.allPlayers[0].Attr;
        purse.Coins = 50;
        Step(60);
        OVEvent.ViewLayerEvent.Invoke(default(CustomEvents.ShowRoomCleanTip));
        Step(2);
        purse.Coins -= 20;
        purse.Coins += 5;
        Step(30);
        Assert.Contains("15", GameManager.Instance.localPlayer.GetComponentInChildren<HintNumber>()?.textMesh.Text);
    }

    /// <summary>Also where a door lies far from the middle of a long wall.</summary>
    [Fact]
    public void OnTheMapAnArrowPointsThroughItsDoor()
    {
        BeginRun("seed=7,chapter=3,weapon=111");
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        Logic.allExploredScenes.AddRange(GameLogic.SceneManager.Instance.Scenes);
        OVEvent.ViewLayerEvent.Invoke(new CustomEvents.SceneExplored { scene = Logic.allPlayers[0].Scene });
        Step();
        var arrows = DungeonUnitDisplayManager.Instance.GetDict().Values.OfType<DoorDisplay>().Select(static door => door.miniMapIcon)
            .Where(static icon => icon?.GetComponent<SpriteRenderer>().Sprite.Name == "icons/arrow" && icon.Transform.LocalPosition != default).ToList();
        Assert.NotEmpty(arrows);
        Assert.All(arrows, static arrow =>
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(arrow.Transform.Rotation));
            var beyond = arrow.Transform.LocalPosition;
            Assert.Equal(beyond.Length(), cos * beyond.X + sin * beyond.Y, 0.01f);
        });
    }

    [Fact]
    public void AfterABonfireTheMapPointsToTheRoomsAroundThePlayerAgain()
    {
        BeginRun("seed=7,chapter=3,weapon=111");
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        var (room, route) = (Logic.allPlayers[0].Scene, InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().mapRoute);
        Logic.allExploredScenes.AddRange(GameLogic.SceneManager.Instance.Scenes.Except(Logic.allExploredScenes).ToList());
        OVEvent.ViewLayerEvent.Invoke(new CustomEvents.SceneExplored { scene = room });
        route.UpdateStatus();
        Step();
        Assert.Equal((0, false), Told());
        Logic.LevelUp();
        Step();
        Assert.Equal((room.doors.Count(static door => door.CurrentState != Door.DoorState.Disappear), true), Told());

        (int Ways, bool IsFirstRoom) Told() => (
            room.doors.Count(static door => DungeonUnitDisplayManager.Instance.GetDisplayById<DoorDisplay>(door.UnitId).miniMapIcon is { ActiveSelf: true }),
            route.exploredRooms.Text.StartsWith("1/", StringComparison.Ordinal));
    }

    [Fact]
    public void TheMapNamesASpecialRoomOnlyWhereItIsTheOneWayOn()
    {
        BeginRun("seed=7,weapon=111");
        var flow = (RoomFlowVertical)Logic.RoomFlow;
        var ways = flow.GetCurrConnectedRoomDatas();
        Assert.NotEmpty(ways);
        ways.Insert(0, flow.Route.SelectMany(static step => step.nextList).First(static room => RoomFlowCommon.GetSpawnerDataType(room.sceneKeyName) == ESpawnerDataType.Shop));
        Assert.Equal("icons/arrow", SignBehindDoor());
        ways.RemoveRange(1, ways.Count - 1);
        Assert.Equal("icons/purse", SignBehindDoor());

        static string SignBehindDoor()
        {
            var room = Logic.allPlayers[0].Scene;
            OVEvent.ViewLayerEvent.Invoke(new CustomEvents.SceneExplored { scene = room });
            Step();
            var door = DungeonUnitDisplayManager.Instance.GetDisplayById<DoorDisplay>(room.doors.Find(static door => door.Data.direction == Direction.Down).UnitId);
            Assert.True(door.miniMapIcon.ActiveSelf);
            return door.miniMapIcon.GetComponent<SpriteRenderer>().Sprite.Name;
        }
    }

    /// <summary>With others somebody else may go on, call the boss or open a rift.</summary>
    [Theory]
    [InlineData("bench", "boss")]
    [InlineData("bench", "rift")]
    [InlineData("bench", "next room")]
    [InlineData("obelisk", "next room")]
    [InlineData("bonfire", "next room")]
    [InlineData("furnace", "next room")]
    public void NobodyComesIntoAFightBehindThePageOfAMachine(string machine, string fight)
    {
        BeginRun("seed=7,weapon=111");
        StepUntil(static () => Logic.allPlayers[0].Scene.doors.Exists(static door => door.CurrentState == Door.DoorState.Open), "the first door");
        var player = Logic.allPlayers[0];
        player.AddUpgradeCard(2021, false, default);
        var unit = (InteractableDungeonUnit)DungeonUnitManager.CreateUnitByPath(player.Position, player.Scene, "machines/" + machine);
        Step(10);
        unit.Interacted(player);
        Step(5);
        Assert.NotNull(InputLimits.Player);
        if (fight == "boss")
        {
            var boss = DungeonUnitManager.CreateMonsterByData(player.Position, player.Scene, MonsterDatabase.Instance.Get(18));
            OVEvent.ViewLayerEvent.Invoke(new CustomEvents.BattleBoss { show = true, boss = boss });
        }
        else if (fight == "rift")
        {
            ((Rift)DungeonUnitManager.CreateUnitByPath(player.Position, player.Scene, "machines/rift")).Interacted(player);
        }
        else
        {
            LogicVoteManager.Instance.ConfirmVote(0);
        }

        StepUntil(
            () =>
            {
                player.Position += fight == "next room" ? new LSVector2(0, 0.1f) : LSVector2.zero;
                return player.Scene.monsters.Count > 0 || player.Scene.CurrentState == DungeonRoomState.Raid;
            },
            "the fight");
        Step(5);
        Assert.Null(InputLimits.Player);
    }

    /// <summary>No machine serves him, and he is asked nothing once he has had his second life.</summary>
    [Theory]
    [InlineData("bench")]
    [InlineData("furnace")]
    public void WhoFallsAtAMachineNoLongerStandsBeforeItsPage(string machine)
    {
        BeginRun("seed=7,players=2,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue }, 1);
        Step(60);
        var player = Logic.allPlayers[0];
        player.AddUpgradeCard(2021, false, default);
        player.ReliveUsedThisBattle = true;
        ((InteractableDungeonUnit)DungeonUnitManager.CreateUnitByPath(player.Position, player.Scene, "machines/" + machine)).Interacted(player);
        Step(5);
        Assert.NotNull(InputLimits.Player);
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        StepUntil(() => player.FSM.CurrentState is PlayerGhostIdleState, "the fall");
        Step(5);
        Assert.Null(InputLimits.Player);
    }

    [Fact]
    public void AHeavyBlowHoldsThePictureAsLongWhenTheRunWasPausedMeanwhile()
    {
        BeginRun("seed=7,weapon=111");
        HitStop.Hold(0.1f);
        Step();
        GameManager.Instance.PauseGame(true);
        Step(30);
        GameManager.Instance.PauseGame(false);
        Step();
        Assert.Equal(0, GameTime.Delta);
        Step(10);
        Assert.NotEqual(0, GameTime.Delta);
    }

    [Fact]
    public void NobodyIsAskedForTheWayOnAFloorThatHeHasLeft()
    {
        BeginRun("seed=7,weapon=111");
        InGameUIManager.instance.ShowChooseRoom(true);
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        Assert.False(InGameUIManager.instance.IsShowing<UIChooseRoom>());
    }

    /// <summary>Nobody can stop a run with others: he looks at something while the floor changes.</summary>
    [Fact]
    public void AWindowThatIsStillOpenOnTheNextFloorKeepsTheHeroWhereHeIs()
    {
        BeginRun("seed=7,weapon=111");
        InGameUIManager.instance.ShowControlSetting();
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        Assert.True(GameManager.Instance.localPlayer.BlockInput);
        InGameUIManager.instance.CloseAll();
        Assert.False(GameManager.Instance.localPlayer.BlockInput);
    }

    /// <summary>His figure is drawn in the gate, however deep he has gone.</summary>
    [Fact]
    public void WhoChoosesTheWayHasHisNameOverHisHead()
    {
        BeginRun("seed=7,players=2,weapon=111");
        var host = GameManager.Instance.playerDisplays[0];
        var before = Height();
        var door = OpenFirstDoor();
        Logic.allPlayers[0].Position = door.Position + LSVector2.up * 1.5f;
        Step(60);
        Assert.NotEqual(0, host.skeletonAnimation.Transform.LocalPosition.Y);
        Assert.Equal(before, Height(), 0.01f);

        float Height() => host.playerName.Transform.Position.Y - host.skeletonAnimation.Transform.Position.Y;
    }

    /// <summary>The first at the device holds the key by which he helps the second up.</summary>
    private (Player Helper, Player Fallen) BeginHelp()
    {
        BeginRun("seed=7,players=2,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue }, 1);
        Step(60);
        var (helper, fallen) = (Logic.allPlayers[0], Logic.allPlayers[1]);
        fallen.ChangeHPDirect(-fallen.Attr.Hp, false, true, true);
        StepUntil(() => fallen.NeedRescue, "the fall");
        fallen.Position = helper.Position;
        Step(10);
        Input.SetKey(KeyboardKey.F, true);
        StepUntil(() => helper.FSM.CurrentState is PlayerRescueState, "the help");
        return (helper, fallen);
    }

    private static Door OpenFirstDoor()
    {
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        StepUntil(static () => Logic.allPlayers[0].Scene.doors.Any(static door => door.CurrentState == Door.DoorState.Open), "the first door");
        return Logic.allPlayers[0].Scene.doors.Find(static door => door.CurrentState == Door.DoorState.Open);
    }

    private static void BeginRun(string battle)
    {
        Scenes.Begin();
        BattleStart.Run(battle, null);
        StepUntil(static () => !UIManager.Instance.IsShowingLoading, "the loading screen");
    }

    private static string[] ListenersOfARun()
    {
        BattleStart.Run("seed=7,weapon=111", null);
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        Step(10);
        var channels = (IDictionary)Inside(OVEvent.ViewLayerEvent, "mInvokMaps");
        return [.. channels.Values.Cast<object>().SelectMany(static channel => ((IEnumerable)Inside(channel, "handlers")).OfType<Delegate>())
            .Select(static handler => $"{handler.Method.GetParameters()[0].ParameterType.Name} {handler.Target?.GetType().Name} {handler.Method.Name}").Order(StringComparer.Ordinal)];

        static object Inside(object owner, string field) => owner.GetType().GetField(field, BindingFlags.Instance | BindingFlags.NonPublic).GetValue(owner);
    }
}
