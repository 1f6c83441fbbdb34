using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.UI;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using PewterTools.Localization;
using Xunit;

namespace Brindlex.Tests;

/// <summary>The battle's screens for keyboard and gamepads.</summary>
public sealed class BroadBattleTests : IDisposable
{
    private readonly BattleScreens screens;

    public BroadBattleTests()
    {
        GameBuild.IsKeyboard = true;
        screens = new BattleScreens();
        screens.Windows.ShowBattlePanel(true);
        screens.Run();
    }

    public void Dispose()
    {
        screens.Windows.ShowPause(false);
        screens.Dispose();
        GameBuild.IsKeyboard = false;
    }

    [Fact]
    public void NothingFlashesWithoutReasonOnTheNextFloor() => Assert.Empty(screens.EffectsThatComeBack());

    [Fact]
    public void TheBackKeyOpensThePauseAndGoesOn()
    {
        // Whoever pauses in the lessons, where there are only settings, sees his things in his first run.
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.Tutorial;
        screens.Windows.ShowPause(true);
        screens.Run();
        screens.Windows.ShowPause(false);
        screens.Run();

        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.SinglePlayer;
        screens.Windows.Back();
        screens.Run();
        Assert.True(GameManager.Instance.bPauseGame);
        var things = screens.Windows.GetWindow<UIPauseMenu>().inventoryPanel;
        Assert.True(things.GameObject.ActiveInHierarchy);
        Assert.Contains(screens.Player.Weapon.LocalizedName(), things.detailObj.dtName.Text);
        Assert.EndsWith(screens.Player.Weapon.ConfigData.LocalizedWeaponSkillDescription(), things.detailObj.dtLabel.Text);

        screens.Windows.Back();
        screens.Run();
        Assert.False(GameManager.Instance.bPauseGame);
        Assert.False(screens.Windows.IsShowing<UIPauseMenu>());
    }

    /// <summary>Both may have played the same agent.</summary>
    [Fact]
    public void TheResultOfTwoAtADeviceTellsWhoIsWhoAndWhatBothFelled()
    {
        var save = PlayerSaveData.Current;
        (save.statData.stat_OneGameKillMonstersAccurate.intValue, save.teammateStatData.stat_OneGameKillMonstersAccurate.intValue) = (3, 4);
        screens.Battle.AddHero(LSVector2.one, 1);
        BattleData.playCount = 2;
        (var before, BattleData.Instance.battleMode) = (BattleData.Instance.battleMode, BattleMode.E_OFFLINE);
        screens.Windows.ShowGameOverPanel(1, BattleType.Common, true, GameOverType.GameOver, 0, null);
        screens.Run();
        BattleData.Instance.battleMode = before;
        var result = screens.Windows.GetWindow<UIGameOverPanel>().statPanel;
        Assert.Equal(["1P", "2P"], result.heros.Take(2).Select(static hero => hero.heroAvatar.seat.Text));
        Assert.Equal("7", result.killValue.Text);
    }

    [Theory]
    [InlineData(20001, GameLogic.GameManager.GameMode.SinglePlayer, true)]
    [InlineData(1, GameLogic.GameManager.GameMode.SinglePlayer, false)]
    [InlineData(1, GameLogic.GameManager.GameMode.MultiPlayer, true)]
    public void WhoQuitsIsAskedOnlyWhereHisRunIsNotKept(int chapter, GameLogic.GameManager.GameMode mode, bool isAsked)
    {
        GameLogic.GameManager.Instance.gameMode = mode;
        (var battle, BattleData.Instance.battleMode) = (BattleData.Instance.battleMode, mode == GameLogic.GameManager.GameMode.MultiPlayer ? BattleMode.E_ONLINE : BattleMode.E_OFFLINE);
        (var before, LogicSceneChangeManager.Instance.Chapter) = (LogicSceneChangeManager.Instance.Chapter, chapter);
        PlayerSaveData.Current.continueGameData = new ContinueGameData();
        PlayerSaveData.Current.revision = BuildVersionConfig.Instance.revision;
        screens.Windows.ShowPause(true);
        screens.Run();
        var labels = new List<Label>();
        screens.Windows.GetWindow<UIPauseMenu>().GameObject.GetComponentsInChildren(labels);
        labels.Find(static label => label.Key == "Pause_Exit").GetComponentInParent<Button>().Click();
        screens.Run();
        (LogicSceneChangeManager.Instance.Chapter, PlayerSaveData.Current.continueGameData, BattleData.Instance.battleMode) = (before, null, battle);
        var question = UIManager.Instance.confirmationDialog;
        Assert.Equal(isAsked, question.IsPanelActive());
        question.OnSystemBackBtnClick();
    }

    [Fact]
    public void ALessonThatIsReadDoesNotEndThePauseBeneathIt()
    {
        screens.Windows.ShowPause(true);
        screens.Windows.ShowFirstEnergyTutorial();
        var lesson = screens.Windows.GetWindow<PortraitFirstEnergyTutorial>();
        for (var i = 0; i < 9 && lesson.window.isVisible; i++)
        {
            screens.Run(1.5f);
            lesson.NextStep();
        }

        Assert.Equal((false, true), (lesson.window.isVisible, GameManager.Instance.bPauseGame));
    }

    [Fact]
    public void AGamepadStepsThroughThePauseAndLeavesIt()
    {
        GameInput.Configure();
        var pad = InputMap.Connect("Test pad");
        Assert.True(UIManager.Instance.EnableShow);
        screens.Windows.ShowPause(true);
        screens.Run();
        InputMap.Player(0).AddController(pad);
        var pause = screens.Windows.GetWindow<UIPauseMenu>();

        // What he chooses with here may use his things in a fight.
        InputMap.Player(0).GetMap(ControllerType.Joystick, pad.Id, "Default", "Default").OfAction("UseItem").First().ElementId = pad.Elements.First(static item => item.Name == "A").Id;
        Push("Right Shoulder");
        UIEvents.Select(pause.tabs[1].GameObject);
        Push("A");
        Assert.True(pause.settingPanel.window.isVisible);
        Push("Left Shoulder");
        Assert.False(pause.settingPanel.window.isVisible);
        Push("B");
        Assert.False(pause.window.isVisible);

        void Push(string name)
        {
            foreach (var value in new[] { 1, 0 })
            {
                pad.Simulate(pad.Elements.First(item => item.Name == name).Id, value);
                screens.Run();
            }
        }
    }

    /// <summary>Friends elsewhere fight on.</summary>
    [Theory]
    [InlineData(BattleMode.E_OFFLINE, true)]
    [InlineData(BattleMode.E_ONLINE, false)]
    public void WhoseGamepadIsGoneReadsSoAndHasABreakWhereHeIsAlone(BattleMode mode, bool pauses)
    {
        GameInput.Configure();
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.SinglePlayer;
        var pad = InputMap.Connect("Test pad");
        InputMap.Player(0).AddController(pad);
        pad.Simulate(pad.Elements.First(static item => item.Name == "X").Id, 1);
        screens.Run();
        (var before, BattleData.Instance.battleMode) = (BattleData.Instance.battleMode, mode);
        InputMap.Disconnect(pad);
        BattleData.Instance.battleMode = before;
        Assert.Equal((Texts.Get("Pad_Lost"), pauses), (UIManager.Instance.commonHint.hintText.Text, screens.Windows.IsShowing<UIPauseMenu>()));
    }

    /// <summary>The second player, with a gamepad, or with the mouse and the button that is drawn.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverAsksForHisKeysOrButtonsHasThemAlsoWhenAFriendPauses(bool clicks)
    {
        GameInput.Configure();
        var pad = InputMap.Connect("Test pad");
        App.Step();
        App.Step();
        App.Step();
        foreach (var player in InputMap.Players)
        {
            player.ClearControllers();
        }

        InputMap.Player(clicks ? 1 : 0).AddController(InputMap.Keyboard);
        InputMap.Player(clicks ? 0 : 1).AddController(pad);
        var display = GameObject.Instantiate(Templates.Load("Displays/hero")).GetComponent<PlayerDisplay>();
        display.Init(screens.Battle.AddHero(LSVector2.one, 1));
        GameManager.Instance.playerDisplays[1] = display;
        BattleData.playCount = 2;
        (var before, BattleData.Instance.battleMode) = (BattleData.Instance.battleMode, BattleMode.E_OFFLINE);
        screens.Windows.ShowPause(true);
        screens.Run();
        var pause = screens.Windows.GetWindow<UIPauseMenu>();
        pause.tabs[1].IsOn = true;
        screens.Run();
        var labels = new List<Label>();
        pause.settingPanel.GameObject.GetComponentsInChildren(labels, true);
        var choose = labels.Find(static label => label.Key == "Settings_Remap").GetComponentInParent<Button>();
        UIEvents.Select(choose.GameObject);
        var place = choose.GetComponent<UIRect>();
        Input.SetMouse(Vector2.Transform(Vector2.Transform(place.Rect.Center, place.Transform.WorldMatrix), place.GetComponentInParent<Canvas>().ToPixels));
        Press("A");
        screens.Run();
        Input.SetMouse(default);
        var remapping = UIManager.Instance.controlRemapping;
        Assert.Equal(clicks ? Texts.Get("ActionReMap_Keyboard") : "Test pad", remapping.controllerNameUIText.Text);
        remapping.Close();
        if (!clicks)
        {
            // The friend has opened it for him.
            remapping.Open(0);
            screens.Run(0.4f);
            UIEvents.Select(remapping.tabs[2].GameObject);
            UIEvents.ShowFocus();
            Press("A");
            screens.Run();
            Assert.Equal("Test pad", remapping.controllerNameUIText.Text);
            remapping.Close();
        }

        // The map names the key of whoever opens it.
        screens.Windows.ShowPause(false);
        screens.Run();
        GameLogic.GameManager.Instance.RoomFlow = new RoomFlow();
        Press("Back");
        if (clicks)
        {
            screens.Windows.ShowMiniMap(true);
        }

        screens.Run();
        Assert.Equal(clicks ? "TAB" : "BACK", screens.Windows.GetWindow<UIMobileMiniMap>().closeKey.keys.letters.Text);
        screens.Windows.ShowMiniMap(false);
        GameManager.Instance.playerDisplays.Clear();
        (BattleData.playCount, BattleData.Instance.battleMode) = (1, before);

        void Press(string button)
        {
            if (clicks)
            {
                Input.SetMouseButton(0, true);
                App.Step();
                Input.SetMouseButton(0, false);
            }
            else
            {
                var element = pad.Elements.First(item => item.Name == button).Id;
                pad.Simulate(element, 0);
                App.Step();
                pad.Simulate(element, 1);
            }

            App.Step();
        }
    }

    /// <summary>The first two also choose and leave in every window.</summary>
    [Theory]
    [InlineData("A")]
    [InlineData("B")]
    [InlineData("Back")]
    public void TheMapOpensAndClosesWithEveryButtonThatItCanBeGiven(string button)
    {
        GameInput.Configure();
        var pad = InputMap.Connect("Test pad");

        // Whoever hands out new gamepads may be there from an earlier test, and takes some frames.
        screens.Run(1);
        InputMap.Player(0).AddController(pad);
        var element = pad.Elements.First(item => item.Name == button).Id;
        InputMap.Player(0).GetMap(ControllerType.Joystick, pad.Id, "Default", "Default").OfAction("ShowMiniMap").First().ElementId = element;
        GameLogic.GameManager.Instance.RoomFlow = new RoomFlow();
        UIEvents.FreeNavigation = false;
        Assert.False(UIManager.Instance.IsShowingLoading);
        screens.Run();
        foreach (var opens in (bool[])[true, false, true, false])
        {
            pad.Simulate(element, 1);
            screens.Run(0.2f);
            pad.Simulate(element, 0);
            screens.Run(0.5f);
            Assert.Equal((opens, false), (screens.Windows.IsShowing<UIMobileMiniMap>(), screens.Windows.IsShowing<UIPauseMenu>()));
        }

        if (button != "Back")
        {
            UIManager.Instance.confirmationDialog.ShowDialog(null, "", "A question", static _ => { }, static _ => { });
            screens.Run(1);
            pad.Simulate(element, 1);
            screens.Run(0.2f);
            Assert.Equal((false, false), (UIManager.Instance.confirmationDialog.IsPanelActive(), screens.Windows.IsShowing<UIMobileMiniMap>()));
        }
    }

    /// <summary>A also presses the window's button, and is to read on by one page all the same.</summary>
    [Theory]
    [InlineData("A")]
    [InlineData("B")]
    public void AnybodyAtTheDeviceReadsALessonOnButNotByTheRollThatHeIsJustBeginning(string button)
    {
        GameInput.Configure();
        var pad = InputMap.Connect("Second pad");
        var element = pad.Elements.First(item => item.Name == button).Id;
        InputMap.Player(1).AddController(pad);
        screens.Windows.ShowFirstEnergyTutorial();
        foreach (var isRead in new[] { false, true })
        {
            screens.Run();
            pad.Simulate(element, 1);
            screens.Run();
            Assert.Equal(isRead, screens.Windows.GetWindow<PortraitFirstEnergyTutorial>().tutorialPanels[1].ActiveSelf);
            pad.Simulate(element, 0);
            screens.Run(1.2f);
        }

        Assert.True(screens.Windows.IsShowing<PortraitFirstEnergyTutorial>());
    }

    [Fact]
    public void WhoHasReadALessonPressesNothingBeneathIt()
    {
        GameInput.Configure();
        var pad = InputMap.Connect("Test pad");
        InputMap.Player(0).AddController(pad);
        UIEvents.ShowFocus();
        screens.Windows.ShowPause(true);
        screens.Windows.ShowFirstItemTutorial(AssetDatabase.Instance.objects.Values.Select(static asset => asset.data).OfType<ItemData>().First());
        screens.Run(1.2f);
        pad.Simulate(pad.Elements.First(static item => item.Name == "A").Id, 1);
        screens.Run(0.2f);
        Assert.Equal((false, true), (screens.Windows.IsShowing<PortraitFirstItemTutorial>(), screens.Windows.IsShowing<UIPauseMenu>()));
    }

    [Fact]
    public void TheButtonThatAnswersAQuestionDoesNotReadOnTheLessonBeneath()
    {
        GameInput.Configure();
        var pad = InputMap.Connect("Test pad");
        InputMap.Player(0).AddController(pad);
        screens.Windows.ShowTutorialPanel(true, new GameLogic.TutorialManager.RoomStep { isDialog = true, tipKey = "TT_Tip_00_00" });
        UIEvents.ShowFocus();
        UIManager.Instance.confirmationDialog.ShowDialog(null, "", "", static _ => { }, static _ => { }, false, false);
        screens.Run();
        foreach (var goesOn in new[] { false, true })
        {
            foreach (var value in new[] { 1, 0 })
            {
                pad.Simulate(pad.Elements.First(static item => item.Name == "A").Id, value);
                screens.Run();
            }

            Assert.False(UIManager.Instance.confirmationDialog.IsPanelActive());
            Assert.Equal(goesOn, screens.Sent.Exists(static command => command is pto.CButton { type: pto.ButtonCommandType.Continue }));
        }
    }

    [Fact]
    public void NobodyElseAtTheDeviceSpendsWhatIsHisWhoStandsAtTheWorkbench()
    {
        GameInput.Configure();
        var pads = new[] { InputMap.Connect("First pad"), InputMap.Connect("Second pad") };
        App.Step();
        App.Step();
        App.Step();
        for (var i = 0; i < pads.Length; i++)
        {
            foreach (var player in InputMap.Players)
            {
                player.RemoveController(pads[i]);
            }

            InputMap.Player(i).AddController(pads[i]);
        }

        var second = screens.Battle.AddHero(LSVector2.one, 1);
        second.Attr.Coins = 1000;
        BattleData.playCount = 2;
        (var before, BattleData.Instance.battleMode) = (BattleData.Instance.battleMode, BattleMode.E_OFFLINE);
        screens.Windows.ShowWeaponUpgradePanel(true, second, DungeonUnitManager.CreateUnitByName<WeaponUpgradeTool>(LSVector2.zero, screens.Battle.Room, "bench"));
        screens.Run(0.5f);
        UIEvents.Select(screens.Windows.GetWindow<UIMobileWeaponUpgrade>().upgradeLevelCostLabel.GetComponentInParent<Button>().GameObject);
        var orders = "";
        foreach (var pad in pads)
        {
            foreach (var value in new[] { 1, 0 })
            {
                pad.Simulate(pad.Elements.First(static item => item.Name == "A").Id, value);
                screens.Run(0.5f);
            }

            orders += screens.Sent.Count;
        }

        Assert.Equal(("01", 1), (orders, screens.SentFor));

        // He can leave it, and the keys are everybody's again, also while a friend reads what lies before him.
        screens.Windows.ShowRiftMenu(true, screens.Player, null);
        screens.Windows.Back();
        screens.Run();
        Assert.Null(UIEvents.OnlyPlayer);

        // Where the way forks, whoever leads chooses.
        foreach (var forks in new[] { true, false })
        {
            screens.Windows.ShowChooseRoom(forks);
            screens.Run();
            Assert.Equal(forks ? InputMap.Player(0) : null, UIEvents.OnlyPlayer);
        }

        (BattleData.playCount, BattleData.Instance.battleMode) = (1, before);
    }

    /// <summary>The first plays with keyboard and mouse, the second with a gamepad.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void WhoeverShootsOrRollsAtAFriendsMachineNeitherOrdersThereNorClosesIt(int customer)
    {
        GameInput.Configure();
        var seats = RewiredInputManager.Instance;
        seats.Init();
        var pad = InputMap.Connect("Second pad");
        screens.Run(1);
        BattleData.playCount = 2;
        (var before, BattleData.Instance.battleMode) = (BattleData.Instance.battleMode, BattleMode.E_OFFLINE);
        seats.SetWorkMode(RewiredWorkMode.LocalMulti, false);
        screens.Run(1);
        Press(on => Input.SetKey(Raylib_cs.KeyboardKey.Enter, on));
        Press(on => Push("A", on));
        Player[] players = [screens.Player, screens.Battle.AddHero(LSVector2.one, 1)];
        var (windows, ui, room) = (screens.Windows, UIManager.Instance, screens.Battle.Room);
        var bench = DungeonUnitManager.CreateUnitByName<WeaponUpgradeTool>(LSVector2.zero, room, "bench");
        var furnace = DungeonUnitManager.CreateUnitByName<UpgradeCardRemover>(LSVector2.zero, room, "furnace");
        try
        {
            foreach (var (open, ground) in new (Action, Func<GameObject>)[]
            {
                (() => windows.ShowWeaponUpgradePanel(true, players[customer], bench), () => windows.GetWindow<UIMobileWeaponUpgrade>().GameObject),
                (() => ui.ShowCardRemovePanel(true, players[customer], furnace), () => ui.GetPanel<UIUpgradeCardRemovePanel>("Delete_UpgrardCard").GameObject),
            })
            {
                open();
                screens.Run(0.5f);
                var clicks = 0;
                var button = new GameObject("everywhere");
                button.Transform.SetParent(ground().Transform, false);
                button.AddComponent<UIRect>().Size = new(9999, 9999);
                button.AddComponent<Image>().Hits = true;
                button.AddComponent<Button>().OnClick += () => clicks++;
                Input.SetMouse(new(App.Width / 2f, App.Height / 2f));
                screens.Run();
                Press(static on => Input.SetMouseButton(0, on));
                Press(on => Push("B", on));
                Assert.Equal((customer == 0 ? 1 : 0, customer == 0), (clicks, InputLimits.Player != null));

                // A friend's break waits until he is done.
                open();
                Press(customer == 0 ? on => Push("Start", on) : static on => Input.SetKey(Raylib_cs.KeyboardKey.Escape, on));
                Assert.Equal((false, true), (windows.IsShowing<UIPauseMenu>(), InputLimits.Player != null));

                // The next floor may come while he stands there.
                ui.DoBattleUIEnd(false);
                screens.Run();
                Assert.True(InputMap.Keyboard.Enabled && pad.Enabled && InputLimits.Player == null);
            }

            // The end of the run is everybody's.
            windows.ShowWeaponUpgradePanel(true, players[customer], bench);
            screens.Run();
            Assert.NotNull(UIEvents.OnlyPlayer);
            windows.ShowGameOverPanel(1, BattleType.Common, true, GameOverType.MissionComplete, 3, null);
            screens.Run();
            Assert.Null(UIEvents.OnlyPlayer);
        }
        finally
        {
            (BattleData.playCount, BattleData.Instance.battleMode) = (1, before);
            seats.SetWorkMode(RewiredWorkMode.Single, false);
        }

        void Push(string name, bool on) => pad.Simulate(pad.Elements.First(item => item.Name == name).Id, on ? 1 : 0);

        void Press(Action<bool> button)
        {
            button(true);
            screens.Run(0.2f);
            button(false);
            screens.Run(0.2f);
        }
    }

    /// <summary>Whoever falls there himself sees what goes on.</summary>
    [Fact]
    public void WhoIsAtAMachineStaysThereWhenAFriendAtHisDeviceFalls()
    {
        GameInput.Configure();
        var friend = screens.Battle.AddHero(LSVector2.one, 1);
        BattleData.playCount = 2;
        (var before, BattleData.Instance.battleMode) = (BattleData.Instance.battleMode, BattleMode.E_OFFLINE);
        var (room, ui) = (screens.Battle.Room, UIManager.Instance);
        var bench = DungeonUnitManager.CreateUnitByName<WeaponUpgradeTool>(LSVector2.zero, room, "bench");
        var furnace = DungeonUnitManager.CreateUnitByName<UpgradeCardRemover>(LSVector2.zero, room, "furnace");
        var kiosk = (Relic)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, room, "machines/kiosk");
        foreach (var open in new Action[]
        {
            () => screens.Windows.ShowWeaponUpgradePanel(true, screens.Player, bench),
            () => ui.ShowCardRemovePanel(true, screens.Player, furnace),
            () => ui.ShowRelicMenu(true, screens.Player, kiosk),
        })
        {
            open();
            screens.Run();
            foreach (var (fallen, stays) in new[] { (friend, true), (screens.Player, false) })
            {
                screens.Windows.OnFall(fallen);
                screens.Run();
                Assert.Equal(stays, InputLimits.Player != null);
            }
        }

        (BattleData.playCount, BattleData.Instance.battleMode) = (1, before);
    }

    /// <summary>The players' blocks fill the lower corners.</summary>
    [Fact]
    public void ArrowsToAttackersOutsideAreSeenAboveThePlayers()
    {
        var display = screens.Windows.GetWindow<UIMobileBattleHUD>().GameObject;
        Assert.True(display.GetComponentInChildren<UIMonsterIndicator>().Transform.SiblingIndex > display.GetComponentInChildren<BattlePanel>().Transform.SiblingIndex);
    }

    [Fact]
    public void AKeyStandsBelowTheMiddleOfItsButton()
    {
        var block = screens.Windows.GetWindow<UIMobileBattleHUD>().GetComponentInChildren<BattlePanel>().players[0];
        Component[] buttons = [block.weaponSlot, block.rollSlot, block.bombSlot, block.itemSlot];
        Assert.Equal(buttons.Select(Middle), block.keys.Select(Middle));

        static float Middle(Component part) => MathF.Round(part.GetComponent<UIRect>().Rect.Transform(part.Transform.WorldMatrix).Center.X);
    }

    [Theory]
    [InlineData(BattleMode.E_OFFLINE, "1P LV 7,2P LV 7", "1P 7级,2P 7级")]
    [InlineData(BattleMode.E_ONLINE, "Ash LV 7,Ash LV 7", "Ash 7级,Ash 7级")]
    public void APanelTellsWhoPlaysAlsoInAnotherLanguage(BattleMode mode, string told, string after)
    {
        BattleData.playCount = 2;
        (var before, BattleData.Instance.battleMode) = (BattleData.Instance.battleMode, mode);
        Player[] players = [screens.Player, screens.Battle.AddHero(LSVector2.one, 2)];
        foreach (var player in players)
        {
            var display = GameObject.Instantiate(Templates.Load("Displays/hero")).GetComponent<PlayerDisplay>();
            display.Init(player);
            GameManager.Instance.playerDisplays[player.PlayerIndex] = display;
            var data = GameLogic.GameManager.Instance.allPrePlayerData[player.PlayerIndex];
            (data.playerName, data.startBattleData) = ("Ash", new() { heroLevel = 7 });
        }

        try
        {
            screens.Run();
            Assert.Equal(told, Who());
            // In a pause too, where the battle's events wait.
            LocalizationConfig.SetCurrentLanugae("schinese");
            Assert.Equal(after, Who());
            screens.Run();

            // What they found while he was away is no gain for who comes back.
            Array.ForEach(players, static player => player.Attr.SetCoin(150, false));
            screens.Run();
            Assert.Equal([true, true], Panels().Select(static panel => panel.coin.addValueText.GameObject.ActiveSelf));
            OVEvent.ViewLayerEvent.Invoke(default(ChaseFrameDone));
            screens.Run();
            Assert.Equal([false, false], Panels().Select(static panel => panel.coin.addValueText.GameObject.ActiveSelf));
        }
        finally
        {
            LocalizationConfig.SetCurrentLanugae("english");
            GameManager.Instance.playerDisplays.Clear();
            BattleData.playCount = 1;
            BattleData.Instance.battleMode = before;
        }

        string Who() => string.Join(',', Panels().Select(static panel => $"{panel.playerName.Text} {panel.level.Text}"));

        IEnumerable<UIMobilePlayerInfoHUD> Panels() =>
            screens.Windows.GetWindow<UIMobileBattleHUD>().GetComponentInChildren<BattlePanel>().players.Take(2).Select(static panel => panel.status);
    }

    [Fact]
    public void ThePauseTellsOfTheMarksThatAChipHasByNow()
    {
        screens.Player.AddUpgradeCard(2011, false, default);
        var card = screens.Player.UpgradeCards[0];
        card.ModifyBrands([BrandType.Bomb]);
        screens.Windows.ShowPause(true);
        var things = screens.Windows.GetWindow<UIPauseMenu>().inventoryPanel;
        things.upgradeCardSlotBase.Transform.Parent.GetChild(things.upgradeCardSlotBase.Transform.SiblingIndex + 1).GameObject.GetComponent<UIInventorySlot>().OnSelect();
        Assert.Equal(card.LocalizedDescription(), things.detailObj.dtLabel.Text);

        // Friends do not wait for him, and a choice may open over the page.
        screens.Player.AddUpgradeCard(5011, false, default);
        screens.Run();
        Assert.True(things.upgradeCardSlotBase.Transform.Parent.GetChild(things.upgradeCardSlotBase.Transform.SiblingIndex + 2).GameObject.ActiveSelf);
        screens.Player.PutOn((AssetData)AssetDatabase.Instance.Get(121).Clone(), false);
        screens.Run();
        Assert.Equal(screens.Player.Weapon.LocalizedName(), things.detailObj.dtName.Text);

        // They may go on to the next floor, which has players of its own.
        var onNextFloor = screens.Battle.AddHero(Lockstead.LSVector2.one, 2);
        BattleData.playCount = 1;
        GameLogic.GameManager.Instance.allPlayers.Remove(screens.Player);
        screens.Run();
        Assert.Equal(GameLogic.Localization.Get(onNextFloor.Data.name), things.heroName.Text);
    }

    /// <summary>Late in a run there is a lot to tell.</summary>
    [Fact]
    public void TheScreenHoldsAllThatMarksAndTalentsDoForAnAgent()
    {
        Services.Text = new GameTextLookup();
        foreach (var levels in BrandDatabase.Instance.objects.Values.GroupBy(static brand => brand.LocalizedName()))
        {
            screens.Player.AddBrand(levels.MaxBy(static brand => brand.LocalizedDescription().Length).DataId, default);
        }

        screens.Windows.OnOpenHeroInfoUI(0);
        screens.Run(1);
        var panel = screens.Windows.GetWindow<UIMobileHeroInfo>().playerStory.GetComponentInParent<ClayPanel>();
        Assert.InRange(panel.GetComponent<UIRect>().Rect.Height, 900, GameBuild.Landscape.Y);
    }

    [Fact]
    public void TheWorkbenchTakesOneOrderAtATime()
    {
        screens.Player.Attr.Coins = 1000;
        var bench = DungeonUnitManager.CreateUnitByName<WeaponUpgradeTool>(LSVector2.zero, screens.Battle.Room, "bench");
        screens.Windows.ShowWeaponUpgradePanel(true, screens.Player, bench);
        screens.Run(0.5f);
        var panel = screens.Windows.GetWindow<UIMobileWeaponUpgrade>();
        var weapon = screens.Player.Weapon.ConfigData;
        Assert.StartsWith(weapon.LocalizedDescription(), panel.skillLabel.Text);
        Assert.Contains(weapon.LocalizedWeaponSkillDescription(), panel.skillLabel.Text);
        Assert.Contains(weapon.LocalizedAffix(0), panel.skillLabel.Text);
        var order = panel.upgradeLevelCostLabel.GetComponentInParent<Button>();
        order.Click();
        order.Click();
        Assert.Single(screens.Sent);
        screens.Run(1);
        order.Click();
        Assert.Equal(2, screens.Sent.Count);
    }

    [Fact]
    public void AMachineTellsOfTheChipOnWhichThePlayerStandsAndWorksOnTheChosenOne()
    {
        screens.Player.Attr.Coins = 1000;
        screens.Player.AddUpgradeCard(2011, false, default);
        screens.Player.AddUpgradeCard(5011, false, default);
        var furnace = DungeonUnitManager.CreateUnitByName<UpgradeCardRemover>(LSVector2.zero, screens.Battle.Room, "furnace");
        UIManager.Instance.ShowCardRemovePanel(true, screens.Player, furnace);
        screens.Run(0.5f);
        var panel = UIManager.Instance.GetPanel<UIUpgradeCardRemovePanel>("Delete_UpgrardCard");
        var chips = new List<UIMachineChip>();
        panel.GameObject.GetComponentsInChildren(chips);
        var cards = screens.Player.UpgradeCards;
        Assert.Equal((cards[0].LocalizedName(), false), (panel.chipName.Text, panel.orderButton.Interactable));
        chips[0].toggle.OnSubmit();
        UIEvents.Select(chips[1].GameObject);
        Assert.Equal((cards[1].LocalizedName(), true), (panel.chipName.Text, panel.orderButton.Interactable));
        UIEvents.Select(panel.orderButton.GameObject);
        Assert.Equal(cards[0].LocalizedName(), panel.chipName.Text);

        // Until it has answered, nobody knows which chip stands where.
        panel.orderButton.Click();
        panel.orderButton.Click();
        Assert.Equal(0, Assert.IsType<pto.CCardRemover>(Assert.Single(screens.Sent)).cardIndex);
        chips[1].toggle.OnSubmit();
        Assert.False(panel.orderButton.Interactable);
        furnace.Remove(screens.Player, 0);
        screens.Run();
        Assert.True(panel.orderButton.Interactable);
        Assert.Equal("Slot_0", UIEvents.Selected?.Name);
        chips[0].toggle.OnSubmit();
        Assert.Equal((cards[0].LocalizedName(), false), (panel.chipName.Text, panel.orderButton.Interactable));
        UIManager.Instance.ShowCardRemovePanel(false);
    }

    /// <summary>Two share the screen, and each has coins, chips and a weapon of his own.</summary>
    [Fact]
    public void AMachineShowsWhoseThingsItHas()
    {
        var room = screens.Battle.Room;
        var second = screens.Battle.AddHero(LSVector2.one, 2);
        second.AddUpgradeCard(2011, false, default);
        var before = BattleData.Instance.battleMode;
        (BattleData.playCount, BattleData.Instance.battleMode) = (2, BattleMode.E_OFFLINE);
        var obelisk = (RelicObelisk)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, room, "machines/obelisk");
        screens.Battle.Step();
        UIManager.Instance.ShowCardRemovePanel(true, second, DungeonUnitManager.CreateUnitByName<UpgradeCardRemover>(LSVector2.zero, room, "furnace"));
        UIManager.Instance.ShowCardRemovePanel(false);
        screens.Windows.ShowRelicObeliskUpgradePanel(true, second, obelisk);
        screens.Windows.ShowRelicObeliskUpgradePanel(false, second, obelisk);
        screens.Windows.ShowWeaponUpgradePanel(true, second, DungeonUnitManager.CreateUnitByName<WeaponUpgradeTool>(LSVector2.zero, room, "bench"));
        UIHeroHead[] heads =
        [
            UIManager.Instance.GetPanel<UIUpgradeCardRemovePanel>("Delete_UpgrardCard").heroHead,
            screens.Windows.GetWindow<UIMobileChipVendor>().heroHead,
            screens.Windows.GetWindow<UIMobileWeaponUpgrade>().heroHead,
        ];
        (BattleData.playCount, BattleData.Instance.battleMode) = (1, before);
        Assert.All(heads, static head => Assert.Equal(("interface/face_hob", "2P"), (head.GetComponent<Image>().Sprite.Name, head.seat.Text)));

        // What stands below a head would cover it.
        Assert.All(heads, static head => Assert.True(head.seat.Transform.Position.Y > head.Transform.Position.Y));
    }

    /// <summary>The others may still be looked at, but no longer had.</summary>
    [Theory]
    [InlineData("obelisk_gift", 0)]
    [InlineData("obelisk_first", 1)]
    public void WhoHasTakenTheOneChipOfAnObeliskStandsOnTheWayOut(string name, int taken)
    {
        var obelisk = (RelicObelisk)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, screens.Battle.Room, "machines/" + name);
        screens.Battle.Step();
        UIEvents.ShowFocus();
        Assert.True(BeginsOnAChip());
        obelisk.Upgrade(screens.Player, taken);
        screens.Run();
        Assert.False(IsOnAChip());
        Assert.False(BeginsOnAChip());

        bool BeginsOnAChip()
        {
            foreach (var show in new[] { false, true })
            {
                if (name == "obelisk_first")
                {
                    screens.Windows.ShowInitialUpgradeMachinePanel(show, screens.Player, obelisk);
                }
                else
                {
                    screens.Windows.ShowRelicObeliskUpgradePanel(show, screens.Player, obelisk);
                }

                screens.Run(0.5f);
            }

            return IsOnAChip();
        }

        static bool IsOnAChip() =>
            UIEvents.Selected.GetComponentInParent<UIMobileChipVendorSlot>() != null || UIEvents.Selected.GetComponentInParent<UIMobileInitialChipSlot>() != null;
    }

    [Fact]
    public void CoinsThatComeCloselyPopUpAsOne()
    {
        var panel = screens.Windows.GetWindow<UIMobileBattleHUD>().GetComponentInChildren<BattlePanel>();
        panel.Enabled = false;
        var block = panel.players[0];
        block.GameObject.SetActive(true);
        block.status.InitElementPlayer(screens.Player);
        var coin = block.status.coin;
        screens.Player.Attr.Coins = 100;
        Update();
        Assert.Equal(("100", false), (coin.text.Text, coin.addValueText.GameObject.ActiveSelf));
        foreach (var (coins, tells) in new[] { (101, "+1"), (104, "+4"), (104, "+4"), (90, "-10") })
        {
            screens.Player.Attr.Coins = coins;
            Update();
            Assert.Equal((tells, "100"), (coin.addValueText.Text, coin.text.Text));
        }

        screens.Run(2);
        Assert.Equal(("90", false), (coin.text.Text, coin.addValueText.GameObject.ActiveSelf));

        // Found and spent at once
        foreach (var (coins, pops) in new[] { (95, true), (90, false) })
        {
            screens.Player.Attr.Coins = coins;
            Update();
            Assert.Equal(("90", pops), (coin.text.Text, coin.addValueText.GameObject.ActiveSelf));
        }

        // The vigour stays to be read above it.
        block.status.energy.UpdateValue(screens.Player.Attr.energy + 38, true);
        screens.Run(0.4f);
        Assert.False(Covered(block.status.energy.addValueText).Overlaps(Covered(block.status.vitalityBar.text)));

        static Rect Covered(Label label) => label.Covers(label.GetComponent<UIRect>().Rect).Transform(label.Transform.WorldMatrix);

        void Update() => coin.UpdateValue(screens.Player.Attr.Coins, true);
    }

    [Theory]
    [InlineData(GameDifficulty.DifficultyEasy, true)]
    [InlineData(GameDifficulty.DifficultyHard, false)]
    public void AClearedChapterSpeaksOfTheNextDifficultyFirst(GameDifficulty difficulty, bool speaks)
    {
        GameLogic.GameManager.Instance.CurrGameDifficulty = difficulty;
        GameManager.Instance.BattleEndCalculateFinish = true;
        GameManager.Instance.BattleEndCassetteAward = 12;
        screens.Windows.ShowGameOverPanel(1, BattleType.Common, true, GameOverType.MissionComplete, 3, null);
        screens.Run(3.2f);
        var end = screens.Windows.GetWindow<UIGameOverPanel>();
        Assert.Equal(speaks, end.difficulityHint.ActiveSelf);
        Assert.Equal(!speaks, end.buttonGroup.ActiveSelf);
        if (speaks)
        {
            end.difficulityHint.GetComponentInChildren<Button>().Click();
            screens.Run(3.2f);
            Assert.True(end.buttonGroup.ActiveSelf);
        }

        screens.Run(3);
        Assert.Equal((UIManager.Instance.OriginalCassette + 12).ToString(), end.statPanel.cassetteValue.Text);
    }

    [Theory]
    [InlineData(GameDifficulty.DifficultyEasy, "GameOver_Hint_Open")]
    [InlineData(GameDifficulty.DifficultyNormal, "GameOver_Hint_Normal")]
    public void ADifficultyIsNewOnlyToWhoHasNotOpenedItOnAnotherDevice(GameDifficulty passed, string hint)
    {
        PlayerSaveData.Current.maxPassedDifficulty = (int)passed;
        GameLogic.GameManager.Instance.CurrGameDifficulty = GameDifficulty.DifficultyNormal;
        UIManager.Instance.DoBattleUIStart();
        Common.OVEvent.ViewLayerEvent.Invoke(new CustomEvents.GameOver { show = true, type = GameOverType.MissionComplete, orginChatper = 1, battleType = BattleType.Common });
        screens.Run();
        PlayerSaveData.Current.maxPassedDifficulty = 0;
        Assert.Equal(Texts.Get(hint), screens.Windows.GetWindow<UIGameOverPanel>().hintText.Text);
    }

    [Fact]
    public void TheEndOfARunLiesOverAChoiceThatIsStillOpen()
    {
        screens.Player.EnergySelectChips = new() { cards = { ObelisCardkSellData.DefaultCard(2011, Lockstead.FP.One) } };
        ChoiceProcessManager.Instance.AddChipSelectCountDown(screens.Player);
        screens.Windows.ShowEnergySelectChipPanel(true, screens.Player, 1);
        screens.Windows.ShowGameOverPanel(1, BattleType.Common, true, GameOverType.GameOver, 3, null);
        screens.Run();
        var choice = screens.Windows.GetWindow<UIMobileEnergySelectChipPanel>();
        Assert.True(choice.window.isVisible);
        Assert.True(screens.Windows.GetWindow<UIGameOverPanel>().Transform.SiblingIndex > choice.Transform.SiblingIndex);
    }

    /// <summary>With others the run may end while somebody is asked whether he wants to leave it.</summary>
    [Fact]
    public void WhoeverIsAboutToGiveUpIsNotAskedAnyMoreWhenTheRunIsOver()
    {
        BattleData.playCount = 2;
        (var before, BattleData.Instance.battleMode) = (BattleData.Instance.battleMode, BattleMode.E_ONLINE);
        screens.Windows.ShowPause(true);
        screens.Run();
        var labels = new List<Label>();
        screens.Windows.GetWindow<UIPauseMenu>().GameObject.GetComponentsInChildren(labels, true);
        labels.Find(static label => label.Key == "Pause_GiveUp").GetComponentInParent<Button>().Click();
        screens.Run();
        Assert.True(UIManager.Instance.confirmationDialog.IsPanelActive());
        screens.Windows.ShowGameOverPanel(1, BattleType.Common, true, GameOverType.GameOver, 3, null);
        screens.Run();
        (BattleData.playCount, BattleData.Instance.battleMode) = (1, before);
        Assert.False(UIManager.Instance.confirmationDialog.IsPanelActive());
    }

    /// <summary>More energy may arrive while a gift lies above the choice.</summary>
    [Fact]
    public void AChoiceOfChipsThatComesUpAgainHasTheKeys()
    {
        screens.Player.EnergySelectChips = new() { cards = { ObelisCardkSellData.DefaultCard(2011, Lockstead.FP.One) } };
        ChoiceProcessManager.Instance.AddChipSelectCountDown(screens.Player);
        screens.Windows.ShowEnergySelectChipPanel(true, screens.Player, 1);
        screens.Windows.ShowByPath<UIAwardTriggerPanel>("IG_Choose_Reward");
        screens.Windows.ShowEnergySelectChipPanel(true, screens.Player, 2);
        screens.Run();
        var (chips, gift) = (screens.Windows.GetWindow<UIMobileEnergySelectChipPanel>(), screens.Windows.GetWindow<UIAwardTriggerPanel>());
        Assert.True(chips.Transform.SiblingIndex > gift.Transform.SiblingIndex);
        Assert.Equal(chips.GameObject, InputLimits.Keys);
    }

    /// <summary>Where two at one device have fallen, the second is asked in the moment in which the first has answered.</summary>
    [Fact]
    public void WhoIsAskedAfterAFriendWhoGaveUpBeginsAtTheFirstButton()
    {
        screens.Windows.ShowRelivePanel(true, screens.Player);
        screens.Run(1.5f);
        var panel = screens.Windows.GetWindow<UIMobileRelivePanel>();
        UIEvents.Select(panel.giveUpBtn.GameObject);
        screens.Windows.ShowRelivePanel(false, screens.Player);
        screens.Windows.ShowRelivePanel(true, screens.Player);
        screens.Run();
        Assert.Equal(panel.adReliveBtn.GameObject, UIEvents.Selected);
    }

    /// <summary>What closes the machines' pages then has none to close.</summary>
    [Fact]
    public void WhoeverIsTakenAlongWhileHeChoosesStaysOnHisChoice()
    {
        UIManager.Instance.CreatePanel<UIRelicPanel>("Relic_Menu");
        screens.Player.EnergySelectChips = new() { cards = { ObelisCardkSellData.DefaultCard(2011, Lockstead.FP.One), ObelisCardkSellData.DefaultCard(2021, Lockstead.FP.One) } };
        ChoiceProcessManager.Instance.AddChipSelectCountDown(screens.Player);
        screens.Windows.ShowEnergySelectChipPanel(true, screens.Player, 1);
        screens.Run(1);
        var chosen = screens.Windows.GetWindow<UIMobileEnergySelectChipPanel>().relicUpgradeSlots[1].GameObject.GetComponentInChildren<Selectable>().GameObject;
        UIEvents.Select(chosen);
        Common.OVEvent.ViewLayerEvent.Invoke(new CustomEvents.LocalPlayerChangeScene { oldScene = screens.Battle.Room, newScene = screens.Battle.Room });
        screens.Run();
        Assert.Equal(chosen, UIEvents.Selected);
    }

    /// <summary>With others the host may be at the door while somebody still chooses.</summary>
    [Fact]
    public void AVoteThatBeginsBeneathAChoiceOfChipsLeavesItTheKeys()
    {
        screens.Player.EnergySelectChips = new() { cards = { ObelisCardkSellData.DefaultCard(2011, Lockstead.FP.One) } };
        ChoiceProcessManager.Instance.AddChipSelectCountDown(screens.Player);
        screens.Windows.ShowEnergySelectChipPanel(true, screens.Player, 1);
        screens.Run();
        screens.Windows.ShowChooseRoom(true);
        screens.Run();
        Assert.Equal(screens.Windows.GetWindow<UIMobileEnergySelectChipPanel>().GameObject, InputLimits.Keys);
        screens.Windows.ShowEnergySelectChipPanel(false, screens.Player, 0);
        screens.Run();
        Assert.Equal(screens.Windows.GetWindow<UIChooseRoom>().GameObject, InputLimits.Keys);
    }
}
