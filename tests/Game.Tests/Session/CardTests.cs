using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using PewterTools.Localization;
using pto;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

/// <summary>What is told of things that somebody stands at, wears or takes.</summary>
public sealed class CardTests : WholeGame
{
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
        var pad = InputMap.Connect("pad");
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
}
