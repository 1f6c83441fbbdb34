using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Threading;
using Brindlex.UI;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using pto;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

/// <summary>What a hero does with what keys, mouse and buttons say.</summary>
public sealed class ControlsTests : WholeGame
{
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

    /// <summary>From a button to the hero, and from a monster's blow to the motors. The second one falls by it.</summary>
    [Fact]
    public void OfTwoAtOneScreenEachShootsWithHisGamepadAndFeelsInItWhatHitsHim()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,players=2,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        JoystickController[] pads = [Take("first"), Take("second")];
        for (var i = 0; i < pads.Length; i++)
        {
            var (player, friend, button) = (Logic.allPlayers[i], Logic.allPlayers[1 - i], pads[i].Elements.First(static element => element.Name == "X").Id);
            pads[i].Simulate(button, 1);
            Step(4);
            Assert.Equal((true, false), (player.inputData.holdFire1, friend.inputData.holdFire1));
            pads[i].Simulate(button, 0);
            var monster = DungeonUnitManager.CreateMonsterByData(player.Position + LSVector2.up, player.Scene, MonsterDatabase.Instance.Get(11));
            Step(4);
            var damage = new DamageData { value = i * 100_000 };
            var blow = AttackInfo.Default(TransmitDamageData.Default(monster, damage));
            blow.damage = damage.CreateEntity(monster, monster);
            monster.MeleeAttacker.Attack(player, blow);
            Step();
            Assert.Equal((i == 0, 0.8f, 0), (player.Attr.Hp > 0, pads[i].Felt, pads[1 - i].Felt));
            DungeonUnitManager.Destroy(monster);
            StepUntil(() => pads[i].Felt == 0, "its end");
        }
    }

    [Theory]
    [InlineData(JoystickEffectType.Little, 0.2f, 0.1)]
    [InlineData(JoystickEffectType.Short, 0.8f, 0.2)]
    [InlineData(JoystickEffectType.Long, 1, 0.5)]
    public void AHitIsFeltAsStronglyAndAsLongAsItSays(JoystickEffectType hit, float strength, double seconds)
    {
        BeginRun("seed=7,weapon=111");
        var (pad, hero) = (Take("pad"), Logic.allPlayers[0]);
        var clock = Stopwatch.StartNew();
        OVEvent.ViewLayerEvent.Invoke(new ShowFX { scene = hero.Scene, player = hero, fxData = new ShowFXData { joystickEffect = hit } });
        StepUntil(() => pad.Felt > 0, "the hit");
        Assert.Equal(strength, pad.Felt, 3);

        // It has begun by then. On a busy computer a step takes as long as it likes, so both ends lie between two of them.
        var (begun, asked, shook) = (clock.Elapsed.TotalSeconds, 0.0, 0.0);
        while (pad.Felt > 0)
        {
            (shook, asked) = (asked, clock.Elapsed.TotalSeconds);
            Thread.Sleep(1);
            Step();
        }

        Assert.InRange(seconds, shook - begun - 0.01, clock.Elapsed.TotalSeconds + 0.01);
    }

    /// <summary>Nobody walks out of the picture: who stands would hold his friend in the room.</summary>
    [Fact]
    public void WhoseGamepadIsGoneComesAlongUntilHeHasAnother()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,players=2,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var (friend, left) = (Logic.allPlayers[0], Logic.allPlayers[1]);
        Tap(KeyboardKey.Space);
        var pad = Take("first");
        friend.Position = left.Position + new LSVector2(0, -5);
        Step(90);
        Assert.Equal((-1, 5), (left.inputData.moveDegree, FP.Round(LSVector2.Distance(friend.Position, left.Position)).AsInt()));
        InputMap.Disconnect(pad);

        // Out of the pause that comes with it.
        Step(60);
        Tap(KeyboardKey.Escape);
        Step(120);
        Assert.Equal(-1, left.inputData.moveDegree);
        Assert.InRange(LSVector2.Distance(friend.Position, left.Position).AsFloat(), 1, 2);

        // Onto the way out, which waits for all, also where his friend stands on its rim.
        var exit = (BossTrigger)PrefabDataManager.Instance.GetPrefaData(PrefabDataManager.Instance.GetPrefaDataHashCodeByName("exit")).CreateEntity(friend.Position - new LSVector2(0, 0.7f), friend.Scene);
        Step(10);
        exit.CurrentState = BossTriggerState.Active;
        Step(60);
        Assert.Equal(BossTriggerState.GotoNextLevel, exit.CurrentState);
        DungeonUnitManager.Destroy(exit);
        pad = Take("second");
        friend.Position = left.Position + new LSVector2(0, 5);
        Step(90);
        Assert.Equal(5, LSVector2.Distance(friend.Position, left.Position).AsFloat(), 1);
        InputMap.Disconnect(pad);
    }

    /// <summary>A keyboard cannot be switched off. While all rest nobody has gone.</summary>
    [Fact]
    public void WhoHasTouchedNothingForAMinuteLeavesAllToHisFriendUntilHeDoes()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,players=2,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var pad = Take("first");
        Tap(KeyboardKey.Z);
        var (friend, gone) = (Logic.allPlayers[0], Logic.allPlayers[1]);
        var asset = (AssetData)AssetDatabase.Instance.Get(121).Clone();
        asset.spawnType = EAssetSpawnType.Vendor;
        var goods = asset.CreateAssetUnit(friend.Position + new LSVector2(0, -5), gone.Scene, null, null, null);
        gone.Position = goods.Position;
        var card = InGameUIManager.instance.GetWindow<PortraitUIMobileIGPickupPanel>();
        Step(60);
        LetAMinutePass();

        // His friend goes on first, and plays.
        var button = pad.Elements.First(static element => element.Name == "Y").Id;
        pad.Simulate(button, 1);
        Step(10);
        Assert.Equal((-1, goods, true), (gone.inputData.moveDegree, gone.InteractItem, card.rootNode.ActiveSelf));
        LetAMinutePass();
        pad.Simulate(button, 0);
        Assert.False(card.rootNode.ActiveSelf);
        Step(90);
        Assert.InRange(LSVector2.Distance(friend.Position, gone.Position).AsFloat(), 1, 2.1f);

        // At a machine where he has stood his friend helps, too.
        var bench = DungeonUnitManager.CreateUnitByName<WeaponUpgradeTool>(gone.Position, gone.Scene, "bench");
        InGameUIManager.instance.ShowWeaponUpgradePanel(true, gone, bench);
        Step(5);
        Assert.Equal((true, null), (InGameUIManager.instance.IsShowing<UIMobileWeaponUpgrade>(), UIEvents.OnlyPlayer));
        Tap(KeyboardKey.Z);
        Assert.Equal(InputMap.Player(1), UIEvents.OnlyPlayer);
        InputMap.Disconnect(pad);
    }

    [Fact]
    public void WhileOneIsAskedAloneHisFriendHasNotGone()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,players=2");
        var pad = Take("first");
        Tap(KeyboardKey.Z);
        Assert.Equal(InputMap.Player(0), UIEvents.OnlyPlayer);
        pad.Simulate(pad.Elements.First(static element => element.Name == "Y").Id, 1);
        LetAMinutePass();
        Assert.True(InputMap.Player(1).Plays);
        InputMap.Disconnect(pad);
    }

    /// <summary>Only he opens the next room. Whoever is merely near its door is not dragged along.</summary>
    [Fact]
    public void WhoseGamepadIsGoneGoesAheadWhereAFriendWaitsForHimInADoor()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,players=2,weapon=111");
        var pad = Take("first");
        Tap(KeyboardKey.Space);
        var (left, friend, door) = (Logic.allPlayers[0], Logic.allPlayers[1], OpenFirstDoor());
        InputMap.Disconnect(pad);
        Step(60);
        Tap(KeyboardKey.Escape);
        var room = left.Scene;
        friend.Position = door.Position + new LSVector2(1, -1);
        Step(200);
        Assert.Equal((room, -1), (left.Scene, left.inputData.moveDegree));
        friend.Position = door.Position - new LSVector2(0, FP.Half);
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIChooseRoom>(), "the ways on");
        Step(60);
        Tap(KeyboardKey.Enter);
        StepUntil(() => left.Scene != room && friend.Scene == left.Scene, "the next room");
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

    /// <summary>By the time the battle hears of a press he may have walked on, or a friend have been quicker.</summary>
    [Theory]
    [InlineData(0.6f, false)]
    [InlineData(1.2f, false)]
    [InlineData(1.2f, true)]
    public void NobodyPaysForTheNeighbourOfWhatHeWasShown(float goesOn, bool isGone)
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        var player = Logic.allPlayers[0];
        var place = player.Scene.WorldOffset;
        player.Attr.Coins = 1000;
        var goods = new[] { Lay(0), Lay(1.2f) };
        player.Position = place;
        Step(30);
        var (link, line) = (Services.BattleLink, new Held());
        Services.BattleLink = line;
        Input.SetKey(KeyboardKey.E, true);
        Step(4);
        Input.SetKey(KeyboardKey.E, false);
        Step(4);
        Services.BattleLink = link;
        player.Position = place + new LSVector2(goesOn, 0);
        Step(10);
        Assert.Same(goods[1], player.InteractItem);
        if (isGone)
        {
            DungeonUnitManager.Destroy(goods[0]);
        }

        line.Commands.ForEach(command => link.Send(command));
        Step(10);
        Assert.Equal((true, false), (goods[0].MarkDestroy, goods[1].MarkDestroy));

        AssetUnit Lay(float x)
        {
            var asset = (AssetData)AssetDatabase.Instance.Get(121).Clone();
            asset.spawnType = EAssetSpawnType.Vendor;
            return asset.CreateAssetUnit(place + new LSVector2(x, 0), player.Scene, null, null, null);
        }
    }

    private static void Tap(KeyboardKey key)
    {
        Input.SetKey(key, true);
        Step(4);
        Input.SetKey(key, false);
        Step(10);
    }

    private static void LetAMinutePass()
    {
        for (var i = 0; i < 250; i++)
        {
            App.Step(0.25f);
        }
    }

    private static JoystickController Take(string name)
    {
        var pad = InputMap.Connect(name);
        Step(12);
        var button = pad.Elements.First(static element => element.Name == "X").Id;
        pad.Simulate(button, 1);
        Step(4);
        pad.Simulate(button, 0);
        Step(12);
        return pad;
    }

    /// <summary>A line on which all that is sent is still on its way.</summary>
    private sealed class Held : IBattleLink
    {
        public List<FrameSycCommand> Commands { get; } = [];

        public bool DisableSendFrame { get; set; }

        public int PingMilliseconds => 0;

        public void Send(FrameSycCommand command, int localIndex, bool force) => Commands.Add(command);
    }
}
