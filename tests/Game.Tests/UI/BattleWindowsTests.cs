using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using PewterTools.Localization;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Windows of a run that were open for another player or thing tell nothing of it any more.</summary>
public sealed class BattleWindowsTests : IDisposable
{
    public void Dispose() => (GameBuild.IsKeyboard, BrindlexConfig.Instance.skipIGTutorial) = (false, true);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NothingOfTheFormerIsLeft(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        using var screens = new BattleScreens();
        var (windows, ui, room) = (screens.Windows, UIManager.Instance, screens.Battle.Room);
        Player[] players = [screens.Player, screens.Battle.AddHero(LSVector2.one, 2)];
        var bench = DungeonUnitManager.CreateUnitByName<WeaponUpgradeTool>(LSVector2.zero, room, "bench");
        var furnace = DungeonUnitManager.CreateUnitByName<UpgradeCardRemover>(LSVector2.zero, room, "furnace");
        var press = DungeonUnitManager.CreateUnitByName<BrandRefresher>(LSVector2.zero, room, "press");
        players[0].AddUpgradeCard(2011, false, default);
        players[0].AddUpgradeCard(5011, false, default);
        players[1].AddUpgradeCard(4011, false, default);
        players[1].Attr.Coins = 10;
        var chips = UpgradeCardDatabase.Instance.GetAllUpgradeCards(true);
        var (weapons, items) = (AssetDatabase.Instance.GetAllWeapon(false), AssetDatabase.Instance.GetAllItem(false));
        foreach (var (open, window) in new (Action<bool, int>, Func<Component>)[]
        {
            ((show, i) => windows.ShowWeaponUpgradePanel(show, players[i], bench), windows.GetWindow<UIMobileWeaponUpgrade>),
            ((show, i) => ui.ShowCardRemovePanel(show, players[i], furnace), () => ui.GetPanel<UIUpgradeCardRemovePanel>("Delete_UpgrardCard")),
            ((show, i) => ui.ShowBrandRefresherPanel(show, players[i], press), () => ui.GetPanel<UIBrandRefresherPanel>("Refresh_Brand")),
            ((show, i) => windows.ShowChipDetailPanel(show, i * 9, [.. chips]), windows.GetWindow<UIMobileChipDetailPanel>),
            ((show, i) => windows.ShowWeaponDetailPanel(show, (WeaponData)weapons[i * 9].data), windows.GetWindow<UIMobileWeaponDetailPanel>),
            ((show, i) => windows.ShowItemDetailPanel(show, items[i * 9].data), windows.GetWindow<UIMobileItemDetailPanel>),
        })
        {
            var first = Look(open, window, 0);
            Assert.NotEqual("", first.Difference(Look(open, window, 1)));
            Assert.Equal("", first.Difference(Look(open, window, 0)));
        }

        SeenPage Look(Action<bool, int> open, Func<Component> window, int thing)
        {
            open(true, thing);
            screens.Run(1);
            var seen = new SeenPage(window().GameObject);
            Assert.Empty(seen.TextsOnOnePlace());
            open(false, thing);
            screens.Run(1);
            return seen;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void InARecordNoWindowOfAMachineCoversWhatFollows(bool isRecord)
    {
        using var screens = new BattleScreens();
        var room = screens.Battle.Room;
        BattleData.Instance.isReplay = isRecord;
        foreach (var show in new Action<bool>[]
        {
            show => screens.Windows.ShowWeaponUpgradePanel(show, screens.Player, DungeonUnitManager.CreateUnitByName<WeaponUpgradeTool>(LSVector2.zero, room, "bench")),
            show => UIManager.Instance.ShowCardRemovePanel(show, screens.Player, DungeonUnitManager.CreateUnitByName<UpgradeCardRemover>(LSVector2.zero, room, "furnace")),
        })
        {
            show(true);
            screens.Run();
            Assert.Equal(isRecord, InputLimits.Player == null);
            show(false);
            screens.Run(1);
        }
    }

    /// <summary>A burnt chip may bring the energy for a new one.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoGetsAChipForOnesThatHeBurnsGoesOnBurning(bool stays)
    {
        using var screens = new BattleScreens();
        var player = screens.Player;
        var furnace = DungeonUnitManager.CreateUnitByName<UpgradeCardRemover>(player.Position, screens.Battle.Room, "furnace");
        screens.Battle.Step(5);
        Assert.Equal(furnace, player.InteractItem);
        player.AddUpgradeCard(2011, false, default);
        UIManager.Instance.ShowCardRemovePanel(true, player, furnace);
        screens.Run();
        for (var choices = 2; choices > 0; choices--)
        {
            OfferChips(screens);
            screens.Run();
            Assert.Null(UIManager.Instance.OpenChipMachine);
            ChoiceProcessManager.Instance.DoChipSelect(player, new pto.CEnergySelectPanel { leftChooseChipCount = player.LeftChooseChipCount });
            screens.Windows.ShowEnergySelectChipPanel(false, player, 0);
            player.Position += new LSVector2(stays ? 0 : 20, 0);
            screens.Battle.Step(2);
            screens.Run();
            Assert.Equal(stays, UIManager.Instance.OpenChipMachine != null);
        }
    }

    /// <summary>Nothing else tells that the list goes on below.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OfManyChipsInAMachineTheNextOnesPeepOut(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        using var screens = new BattleScreens();
        foreach (var chip in UpgradeCardDatabase.Instance.objects.Keys.Where(static id => id % 10 == 1).Take(25))
        {
            screens.Player.AddUpgradeCard(chip, false, default);
        }

        UIManager.Instance.ShowCardRemovePanel(true, screens.Player, DungeonUnitManager.CreateUnitByName<UpgradeCardRemover>(LSVector2.zero, screens.Battle.Room, "furnace"));
        screens.Run(1);
        var panel = UIManager.Instance.GetPanel<UIUpgradeCardRemovePanel>("Delete_UpgrardCard");
        var list = Area(panel.toggles);
        var chips = new List<UIMachineChip>();
        panel.GameObject.GetComponentsInChildren(chips);
        float[] shares = [.. chips.Select(chip => Area(chip.frame)).Select(chip => chip.Intersect(list).Height / chip.Height)];
        UIManager.Instance.ShowCardRemovePanel(false);
        Assert.Contains(shares, static seen => seen is > 0.2f and < 0.7f);

        static Rect Area(Component part) => part.GetComponent<UIRect>().Rect.Transform(part.Transform.WorldMatrix);
    }

    /// <summary>Beside the last chip stands the button that takes energy for others.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoHasBoughtAMachineEmptyByKeysStandsAtTheWayOut(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        using var screens = new BattleScreens();
        var obelisk = (RelicObelisk)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, screens.Battle.Room, "machines/obelisk");
        screens.Battle.Step(60);
        screens.Windows.ShowRelicObeliskUpgradePanel(true, screens.Player, obelisk);
        UIEvents.ShowFocus();
        screens.Run(1);
        var machine = screens.Windows.GetWindow<UIMobileChipVendor>();
        var offer = obelisk.playerUpgradeCards[screens.Player].cards;
        for (var i = 0; i < offer.Count; i++)
        {
            Assert.NotEqual(machine.closeBtn, UIEvents.Selected);
            offer[i] = offer[i] with { SellState = ObelisCardkSellDataState.Empty };
            machine.RefreshUI();
            screens.Run();
        }

        Assert.Equal(machine.closeBtn, UIEvents.Selected);
    }

    /// <summary>Coins, the energy of chests and the language are everybody's.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AMachineShowsWhatAFriendFindsOrChoosesWhileThePlayerStandsThere(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        using var screens = new BattleScreens();
        Services.Text = new GameTextLookup();
        var (windows, ui, room, player) = (screens.Windows, UIManager.Instance, screens.Battle.Room, screens.Player);
        var bench = DungeonUnitManager.CreateUnitByName<WeaponUpgradeTool>(LSVector2.zero, room, "bench");
        var furnace = DungeonUnitManager.CreateUnitByName<UpgradeCardRemover>(LSVector2.zero, room, "furnace");
        var obelisk = (RelicObelisk)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, room, "machines/obelisk");
        var gifts = (RelicObelisk)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, room, "machines/obelisk_first");
        var jar = (Relic)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, room, "machines/jar");
        screens.Battle.Step();
        jar.Fix(null);
        screens.Battle.Step(60);
        player.AddUpgradeCard(2011, false, default);
        foreach (var (open, window) in new (Action<bool>, Func<Component>)[]
        {
            (show => windows.ShowWeaponUpgradePanel(show, player, bench), windows.GetWindow<UIMobileWeaponUpgrade>),
            (show => ui.ShowCardRemovePanel(show, player, furnace), () => ui.GetPanel<UIUpgradeCardRemovePanel>("Delete_UpgrardCard")),
            (show => windows.ShowRelicObeliskUpgradePanel(show, player, obelisk), windows.GetWindow<UIMobileChipVendor>),
            (show => ui.ShowRelicMenu(show, player, jar), () => ui.GetPanel<UIRelicPanel>("Relic_Menu")),
            (show => windows.ShowInitialUpgradeMachinePanel(show, player, gifts), windows.GetWindow<UIMobileInitialChipVendor>),
        }.SkipLast(broad ? 0 : 1))
        {
            (player.Attr.Coins, player.Attr.energy) = (0, 0);
            open(true);
            screens.Run(1);
            var before = new SeenPage(window().GameObject);
            (player.Attr.Coins, player.Attr.energy) = (500, 25);
            LocalizationConfig.SetCurrentLanugae("japanese");
            screens.Run(1);
            var meanwhile = new SeenPage(window().GameObject);
            open(false);
            screens.Run(1);
            open(true);
            screens.Run(1);
            Assert.NotEqual("", before.Difference(meanwhile));
            Assert.Equal("", meanwhile.Difference(new SeenPage(window().GameObject)));
            open(false);
            LocalizationConfig.SetCurrentLanugae("english");
        }
    }

    /// <summary>Else he would take another gift than he means.</summary>
    [Fact]
    public void KeysStayOnAGiftWhileAFriendFindsEnergyOrPauses()
    {
        GameBuild.IsKeyboard = true;
        using var screens = new BattleScreens();
        var gifts = (RelicObelisk)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, screens.Battle.Room, "machines/obelisk_first");
        screens.Battle.Step();
        screens.Windows.ShowInitialUpgradeMachinePanel(true, screens.Player, gifts);
        screens.Run(1);
        var second = screens.Windows.GetWindow<UIMobileInitialChipVendor>().relicUpgradeSlots[1].contentRootObj;
        UIEvents.Select(second);
        screens.Player.Attr.energy += 25;
        screens.Run();
        Assert.Equal(second, UIEvents.Selected);

        // Nor does the friend lose his place when he pauses and chooses another language.
        screens.Windows.ShowPause(true);
        screens.Run();
        var his = UIEvents.Selected;
        LocalizationConfig.SetCurrentLanugae("japanese");
        screens.Run();
        LocalizationConfig.SetCurrentLanugae("english");
        screens.Run();
        Assert.Equal(his, UIEvents.Selected);
        screens.Windows.ShowPause(false);
        screens.Run(1);
        Assert.Equal(second, UIEvents.Selected);
    }

    [Fact]
    public void WhoMovesTheMouseWhileHeOpensTheFirstGiftsCanTakeOneByKeysAtOnce()
    {
        using var screens = new BattleScreens();
        GameInput.Configure();
        var gifts = (RelicObelisk)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, screens.Battle.Room, "machines/obelisk_first");
        screens.Battle.Step();
        Input.SetMouse(Input.Mouse + new Vector2(60, 0));
        screens.Run();
        screens.Windows.ShowInitialUpgradeMachinePanel(true, screens.Player, gifts);
        screens.Run(1);
        Assert.NotNull(UIEvents.Selected);
    }

    /// <summary>"Touch to go on" stands below them.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATouchAnywhereGoesOnInADialogue(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        using var screens = new BattleScreens();
        screens.Windows.ShowTutorialPanel(true, new GameLogic.TutorialManager.RoomStep { isDialog = true, tipKey = "TT_Tip_00_00" });
        screens.Run(1);
        foreach (var place in new Vector2[] { new(App.Width / 2f, 40), new(App.Width / 2f, App.Height / 2f) })
        {
            screens.Sent.Clear();
            Input.SetMouse(place);
            screens.Run();
            Input.SetMouseButton(0, true);
            screens.Run();
            Input.SetMouseButton(0, false);
            screens.Run();
            Assert.Contains(screens.Sent, static command => command is pto.CButton { type: pto.ButtonCommandType.Continue });
        }
    }

    /// <summary>The pages would lie over each other, and each wait for the keys of the player whom the other one shuts out.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void OfTwoAtOneDeviceWhoPressInTheSameMomentTheFirstIsServed(int first)
    {
        using var screens = new BattleScreens();
        var (windows, ui, room, player) = (screens.Windows, UIManager.Instance, screens.Battle.Room, screens.Player);
        var other = screens.Battle.AddHero(LSVector2.one, 1);
        var obelisk = (RelicObelisk)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, room, "machines/obelisk");
        var jar = (Relic)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, room, "machines/jar");
        var fire = (RelicBonfire)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, room, "machines/bonfire");
        screens.Battle.Step();
        Action<bool, Player>[] machines =
        [
            (show, who) => windows.ShowRelicObeliskUpgradePanel(show, who, obelisk),
            (show, who) => ui.ShowRelicMenu(show, who, jar),
            (show, _) => windows.ShowBonfirePanel(show, fire),
        ];
        (BattleData.playCount, var before) = (2, BattleData.Instance.battleMode);
        BattleData.Instance.battleMode = BattleMode.E_OFFLINE;
        machines[first](true, player);
        Array.ForEach(machines, machine => machine(true, other));
        bool[] open = [windows.IsShowing<UIMobileChipVendor>(), ui.GetPanel<UIRelicPanel>("Relic_Menu") is { GameObject.ActiveSelf: true }, windows.IsShowing<UIBonfirePanel>()];
        var served = windows.GetWindow<UIMobileChipVendor>()?.player ?? player;
        var named = ui.GetPanel<UIRelicPanel>("Relic_Menu") is { heroHead.GameObject.ActiveSelf: true } panel ? panel.heroHead.seat.Text : null;
        machines[first](false, player);
        (BattleData.playCount, BattleData.Instance.battleMode) = (1, before);
        Assert.Equal([first == 0, first == 1, first == 2], open);
        Assert.Same(player, served);
        Assert.Equal(first == 1 ? "1P" : null, named);
    }

    [Fact]
    public void WhatWasOrderedWithoutALineCanBeOrderedAgain()
    {
        using var screens = new BattleScreens();
        var player = screens.Player;
        player.AddUpgradeCard(2011, false, default);
        player.Attr.Coins = 100;
        UIManager.Instance.ShowCardRemovePanel(true, player, DungeonUnitManager.CreateUnitByName<UpgradeCardRemover>(LSVector2.zero, screens.Battle.Room, "furnace"));
        var panel = UIManager.Instance.GetPanel<UIUpgradeCardRemovePanel>("Delete_UpgrardCard");
        screens.Run();
        panel.GameObject.GetComponentInChildren<UIMachineChip>().toggle.IsOn = true;
        panel.orderButton.Click();
        Assert.False(panel.orderButton.Interactable);
        foreach (var isCut in new[] { true, false })
        {
            screens.DisableSendFrame = isCut;
            screens.Run();
            Assert.Equal(!isCut, panel.orderButton.Interactable);
        }

        UIManager.Instance.ShowCardRemovePanel(false);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoTakesHisFirstChipIsShownTheBestOfThem(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        BrindlexConfig.Instance.skipIGTutorial = false;
        PlayerSaveData.Current = new PlayerSaveData();
        using var screens = new BattleScreens();
        OfferChips(screens);
        screens.Run(1.5f);
        var panel = screens.Windows.GetWindow<UIMobileEnergySelectChipPanel>();
        var middle = panel.relicUpgradeSlots[1];
        Assert.Equal((true, false, 5011), (panel.firstChoice.GameObject.ActiveSelf, panel.npcNode.ActiveSelf, middle.Data.DataId));
        Assert.Equal((true, false), (InputLimits.CanReceiveKeys(middle.nodeObject), InputLimits.CanReceiveKeys(panel.relicUpgradeSlots[0].nodeObject)));

        middle.GameObject.GetComponentInChildren<Button>().Click();
        Assert.Equal(2, screens.Sent.OfType<pto.CEnergySelectPanel>().Single().index);
        Assert.False(PortraitMainMenuTutorialManager.NeedShowFirstChooseChip);
        screens.Run();
        Assert.Null(InputLimits.Keys);
        PlayerSaveData.Current = new PlayerSaveData();
    }

    /// <summary>With friends elsewhere the clock runs beneath the lesson. What he had no time to read is told with his next chip.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoReadsForTooLongStillSeesTheChipsAndTakesOne(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        BrindlexConfig.Instance.skipIGTutorial = false;
        PlayerSaveData.Current = new PlayerSaveData();
        using var screens = new BattleScreens();
        GameInput.Configure();
        var pad = InputMap.Connect("Test pad");
        InputMap.Player(0).AddController(pad);
        UIEvents.ShowFocus();
        (BattleData.playCount, BattleData.Instance.battleMode) = (2, BattleMode.E_ONLINE);
        OfferChips(screens);
        screens.Windows.ShowFirstEnergyTutorial();
        LogicTimer.Get().Update(19);
        screens.Run();
        Assert.True(screens.Windows.IsShowing<PortraitFirstEnergyTutorial>());

        LogicTimer.Get().Update(1.5f);
        screens.Run();
        Assert.False(screens.Windows.IsShowing<PortraitFirstEnergyTutorial>());

        // He was just about to read on.
        Press();
        Assert.Empty(screens.Sent.OfType<pto.CEnergySelectPanel>());
        screens.Run(1.5f);
        Press();
        Assert.Single(screens.Sent.OfType<pto.CEnergySelectPanel>());
        Assert.False(screens.Windows.IsShowing<UIMobileEnergySelectChipPanel>());
        Assert.True(PortraitMainMenuTutorialManager.NeedShowFirstEnergyFly);
        PlayerSaveData.Current = new PlayerSaveData();

        void Press()
        {
            foreach (var value in new[] { 1, 0 })
            {
                pad.Simulate(pad.Elements.First(static item => item.Name == "A").Id, value);
                screens.Run();
            }
        }
    }

    /// <summary>The furnace stays shut for him, the press does not.</summary>
    [Fact]
    public void WhoHasNoChipsIsToldSoAtThePress()
    {
        using var screens = new BattleScreens();
        UIManager.Instance.ShowBrandRefresherPanel(true, screens.Player, DungeonUnitManager.CreateUnitByName<BrandRefresher>(LSVector2.zero, screens.Battle.Room, "press"));
        Assert.Equal("No chips yet", UIManager.Instance.GetPanel<UIBrandRefresherPanel>("Refresh_Brand").chipName.Text);
        UIManager.Instance.ShowBrandRefresherPanel(false);
    }

    /// <summary>He has five seconds to say whether he wants to rise, and with friends half a minute for a chip that one of them brings him, and less to vote on the way.</summary>
    [Theory]
    [InlineData("for a chip", false)]
    [InlineData("for a chip", true)]
    [InlineData("for his vote", false)]
    [InlineData("for his vote", true)]
    [InlineData("to rise", false)]
    [InlineData("to rise", true)]
    public void WhoIsAskedAtTheFurnaceSeesIt(string question, bool broad)
    {
        GameBuild.IsKeyboard = broad;
        using var screens = new BattleScreens();
        screens.Player.AddUpgradeCard(2011, false, default);
        UIManager.Instance.ShowCardRemovePanel(true, screens.Player, DungeonUnitManager.CreateUnitByName<UpgradeCardRemover>(LSVector2.zero, screens.Battle.Room, "furnace"));
        screens.Run();
        var furnace = UIManager.Instance.GetPanel<UIUpgradeCardRemovePanel>("Delete_UpgrardCard").GameObject;
        Assert.True(furnace.ActiveInHierarchy);
        Ask(true);
        screens.Run();
        Assert.False(furnace.ActiveInHierarchy);
        Ask(false);
        GameBuild.IsKeyboard = false;

        void Ask(bool show)
        {
            switch (question)
            {
                case "to rise":
                    screens.Windows.ShowRelivePanel(show, screens.Player);
                    break;
                case "for his vote":
                    (BattleData.playCount, BattleData.Instance.battleMode) = show ? (2, BattleMode.E_ONLINE) : (1, BattleMode.E_OFFLINE);
                    LogicVoteManager.Instance.VoteType = VoteType.Polls;
                    screens.Windows.ShowChooseRoom(show);
                    break;
                default:
                    screens.Player.DoGenerateEnergySelectChipsNew(false);
                    screens.Windows.ShowEnergySelectChipPanel(show, screens.Player, 1);
                    break;
            }
        }
    }

    [Fact]
    public void OfTwoChipsToTakeTheFirstIsNoLongerAdvised()
    {
        using var screens = new BattleScreens();
        screens.Player.EnergySelectChips = new() { cards = [.. new[] { 5011, 2011, 2021 }.Select(static chip => ObelisCardkSellData.DefaultCard(chip, FP.One))] };
        ChoiceProcessManager.Instance.AddChipSelectCountDown(screens.Player);
        screens.Player.LeftSelectChipCount = 2;
        screens.Windows.ShowEnergySelectChipPanel(true, screens.Player, 0);
        screens.Run(1.5f);
        var panel = screens.Windows.GetWindow<UIMobileEnergySelectChipPanel>();
        var before = panel.adviceHeadline.Text;
        panel.relicUpgradeSlots[0].GetComponentInChildren<Button>().Click();
        screens.Player.AddUpgradeCard(5011, false, default);
        screens.Run();
        Assert.True(panel.window.isVisible);
        Assert.NotEqual(before, panel.adviceHeadline.Text);
    }

    /// <summary>Its button goes, and beside it stands the one that takes nothing.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoRefreshesAnOfferGoesOnAtItsChips(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        using var screens = new BattleScreens();
        OfferChips(screens);
        screens.Run(1.5f);
        var panel = screens.Windows.GetWindow<UIMobileEnergySelectChipPanel>();
        UIEvents.Select(panel.adRefreshObj);
        PlayerSaveData.Current.VIPRemoveAD = true;
        panel.adRefreshObj.GetComponent<Button>().Click();
        PlayerSaveData.Current.VIPRemoveAD = false;
        Assert.Equal(pto.CEnergySelectPanelOperate.AdRefresh, screens.Sent.OfType<pto.CEnergySelectPanel>().Single().operate);
        Answer(true);
        Assert.Equal((false, panel.relicUpgradeSlots[1].nodeObject), (panel.adRefreshObj.ActiveSelf, UIEvents.Selected));

        // With the mouse too, by a double click, while the battle has not answered yet.
        Answer(false);
        screens.Run(1.1f);
        PlayerSaveData.Current.VIPRemoveAD = true;
        Press(screens, panel.adRefreshObj);
        Press(screens, panel.adRefreshObj);
        PlayerSaveData.Current.VIPRemoveAD = false;
        Assert.Equal(2, screens.Sent.OfType<pto.CEnergySelectPanel>().Count());

        // The new chips are read first.
        Answer(true);
        var skip = Skip(panel);
        screens.Run(0.5f);
        Press(screens, skip);
        Assert.Equal(2, screens.Sent.OfType<pto.CEnergySelectPanel>().Count());
        screens.Run(0.5f);
        Press(screens, skip);
        Assert.Equal(pto.CEnergySelectPanelOperate.GiveUp, screens.Sent.OfType<pto.CEnergySelectPanel>().Last().operate);

        void Answer(bool isUsed)
        {
            screens.Player.AdRefreshChipSelectUsed = isUsed;
            screens.Windows.ShowEnergySelectChipPanel(true, screens.Player, 0);
            screens.Run();
        }
    }

    /// <summary>Whoever has read what a button brought, and presses there again, would take nothing.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheWayPastAChoiceStaysWhereItIsWhicheverButtonGoes(bool broad)
    {
        const int gear = GameConfig.Item_Chip_Refresh_Gear;
        GameBuild.IsKeyboard = broad;
        using var screens = new BattleScreens();
        Services.Profile.AddCurrency(gear, 1 - Services.Profile.GetCurrency(gear));
        OfferChips(screens);
        screens.Run(0.5f);
        var panel = screens.Windows.GetWindow<UIMobileEnergySelectChipPanel>();
        var place = Covered();
        Assert.Equal((true, true), (panel.gearIncreaseObj.ActiveSelf, panel.adRefreshObj.ActiveSelf));
        foreach (var use in new Action[]
        {
            () => screens.Player.AdRefreshChipSelectUsed = true,
            static () => Services.Profile.AddCurrency(gear, -1),
            () => screens.Player.IncreaseChipUsed = true,
        })
        {
            use();
            screens.Windows.ShowEnergySelectChipPanel(true, screens.Player, 0);
            screens.Run(0.5f);
            Assert.Equal(place, Covered());
        }

        Rect Covered() => Skip(panel).GetComponent<UIRect>().Rect.Transform(Skip(panel).Transform.WorldMatrix);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NothingOfAnObeliskIsPaidForBeforeItCanBeRead(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        using var screens = new BattleScreens();
        var obelisk = (RelicObelisk)DungeonUnitManager.CreateUnitByPath(LSVector2.zero, screens.Battle.Room, "machines/obelisk");
        screens.Battle.Step();
        screens.Player.Attr.energy = 100;
        screens.Windows.ShowRelicObeliskUpgradePanel(true, screens.Player, obelisk);
        var panel = screens.Windows.GetWindow<UIMobileChipVendor>();
        var paid = 0;
        foreach (var button in new[] { panel.refreshBtn, panel.relicUpgradeSlots[0].nodeObject })
        {
            screens.Run(0.5f);
            Press(screens, button);
            Assert.Equal(paid, screens.Sent.Count);
            screens.Run(0.5f);
            Press(screens, button);
            Assert.Equal(++paid, screens.Sent.Count);
        }
    }

    [Fact]
    public void ADoubleClickRaisesAWeaponOnce()
    {
        using var screens = new BattleScreens();
        screens.Player.Attr.Coins = 500;
        screens.Windows.ShowWeaponUpgradePanel(true, screens.Player, DungeonUnitManager.CreateUnitByName<WeaponUpgradeTool>(LSVector2.zero, screens.Battle.Room, "bench"));
        screens.Run(0.5f);
        var level = screens.Windows.GetWindow<UIMobileWeaponUpgrade>().upgradeLevelCostLabel.GetComponentInParent<Button>().GameObject;
        Press(screens, level);
        Press(screens, level);
        Assert.Single(screens.Sent);
        screens.Run(0.3f);
        Press(screens, level);
        Assert.Equal(2, screens.Sent.Count);
    }

    /// <summary>A friend's chest may bring more energy in the moment in which the choice comes up.</summary>
    [Fact]
    public void WhoStillPressesForHisBlowsTakesNoChipByItThoughMoreEnergyComes()
    {
        using var screens = new BattleScreens();
        OfferChips(screens);
        screens.Run(0.2f);
        screens.Windows.ShowEnergySelectChipPanel(true, screens.Player, 0);
        screens.Run(0.5f);
        var chip = screens.Windows.GetWindow<UIMobileEnergySelectChipPanel>().relicUpgradeSlots[0].nodeObject;
        Press(screens, chip);
        Assert.Empty(screens.Sent);
        screens.Run(0.5f);
        Press(screens, chip);
        Assert.Single(screens.Sent);
    }

    /// <summary>A last chance may fail after the room has paid its energy.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoFallsOverAChoiceOfChipsIsAskedFirstWhetherHeRises(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        using var screens = new BattleScreens();
        OfferChips(screens);
        screens.Run(1);
        screens.Windows.ShowRelivePanel(true, screens.Player);
        screens.Run(1);
        var (chips, question) = (screens.Windows.GetWindow<UIMobileEnergySelectChipPanel>(), screens.Windows.GetWindow<UIMobileRelivePanel>());
        var chip = chips.relicUpgradeSlots[1].nodeObject;
        Assert.True(question.Transform.SiblingIndex > chips.Transform.SiblingIndex);
        Assert.Equal((true, false), (InputLimits.CanReceiveKeys(question.adReliveBtn.GameObject), InputLimits.CanReceiveKeys(chip)));

        screens.Windows.ShowRelivePanel(false, screens.Player);
        screens.Run(1);
        Assert.True(InputLimits.CanReceiveKeys(chip));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheWorkbenchHasRoomForAllThatAWeaponDoes(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        using var screens = new BattleScreens();
        Services.Text = new GameTextLookup();
        var weapon = screens.Player.Weapon.ConfigData;
        weapon.randomWeaponAffix.AddRange(WeaponAffixDatabase.Instance.objects.Values.OrderByDescending(static affix => affix.LocalizedName().Length).Take(3));
        screens.Windows.ShowWeaponUpgradePanel(true, screens.Player, DungeonUnitManager.CreateUnitByName<WeaponUpgradeTool>(LSVector2.zero, screens.Battle.Room, "bench"));
        screens.Run(0.5f);
        var words = screens.Windows.GetWindow<UIMobileWeaponUpgrade>().skillLabel.GetComponentInParent<StackGroup>();
        var room = words.GetComponent<UIRect>().Rect;
        Assert.InRange(words.Measure(room.Width).Y, room.Height / 2, room.Height);
    }

    /// <summary>The more it does, the smaller the words.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatAnOfferedWeaponDoesCanBeRead(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        using var screens = new BattleScreens();
        Services.Text = new GameTextLookup();
        var gift = DungeonUnitManager.CreateUnitByName<AwardTrigger>(LSVector2.zero, screens.Battle.Room, "gift");
        gift.DoGenerate();
        ChoiceProcessManager.Instance.AddAwardTriggerCountDown(screens.Player, gift.UnitId);
        screens.Windows.ShowAwardTriggerPanel(screens.Player, gift);
        var details = screens.Windows.GetWindow<UIAwardTriggerPanel>().detailPanel;
        details.Show(true);
        screens.Run(0.5f);
        var room = details.commonDescLabel.GetComponent<UIRect>().Rect;
        var longest = WeaponAffixDatabase.Instance.objects.Values.MaxBy(static affix => affix.LocalizedName().Length);
        Assert.All(AssetDatabase.Instance.GetAllWeapon(false), asset =>
        {
            var offered = (AssetData)asset.Clone();
            var weapon = (WeaponData)offered.data;
            weapon.GenerateRandomSpecialAttack();
            weapon.randomWeaponAffix.Add(longest);
            details.datas = [offered];
            details.RefrehUI(screens.Player.Attr, 0);
            Assert.InRange(details.commonDescLabel.Measure(room.Width).Y, 1, room.Height * 1.6f);
        });
    }

    /// <summary>With friends elsewhere there is half a minute to choose.</summary>
    [Fact]
    public void WhatTellsOfAGiftGoesWithTheChoice()
    {
        using var screens = new BattleScreens();
        var gift = DungeonUnitManager.CreateUnitByName<AwardTrigger>(LSVector2.zero, screens.Battle.Room, "gift");
        gift.DoGenerate();
        ChoiceProcessManager.Instance.AddAwardTriggerCountDown(screens.Player, gift.UnitId);
        screens.Windows.ShowAwardTriggerPanel(screens.Player, gift);
        UIManager.Instance.ShowWeaponDetail(screens.Player.Weapon.ConfigData, screens.Player);
        screens.Run();
        Assert.True(screens.Windows.IsShowing<UIMobileWeaponDetailPanel>());
        ChoiceProcessManager.Instance.DoAwardTrigger(screens.Player, new pto.CAwardTrigger { unitID = gift.UnitId, giveup = true, selectIndex = -1 });
        screens.Run();
        Assert.False(screens.Windows.IsShowing<UIMobileWeaponDetailPanel>());
    }

    /// <summary>Beside the damage, which has grown by it already.</summary>
    [Fact]
    public void WhatALevelAddsToAWeaponIsSeenForAMomentEachTime()
    {
        using var screens = new BattleScreens();
        screens.Player.Attr.Coins = 1000;
        var bench = DungeonUnitManager.CreateUnitByName<WeaponUpgradeTool>(LSVector2.zero, screens.Battle.Room, "bench");
        screens.Windows.ShowWeaponUpgradePanel(true, screens.Player, bench);
        screens.Run(0.5f);
        var panel = screens.Windows.GetWindow<UIMobileWeaponUpgrade>();
        for (var i = 0; i < 2; i++)
        {
            var before = screens.Player.WeaponDamage;
            panel.upgradeLevelCostLabel.GetComponentInParent<Button>().Click();
            bench.Work(screens.Player, 1);
            screens.Run(0.5f);
            Assert.Equal(($"+{screens.Player.WeaponDamage - before}", 1f), (panel.plusCountLabel.Text, panel.plusCountLabel.Color.A));
            screens.Run(3);
            Assert.Equal(0, panel.plusCountLabel.Color.A);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoTakesAFreeAffixByKeysIsNotLedToTheWayOut(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        using var screens = new BattleScreens();
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.SinglePlayer;
        var bench = DungeonUnitManager.CreateUnitByName<WeaponUpgradeTool>(LSVector2.zero, screens.Battle.Room, "bench");
        screens.Windows.ShowWeaponUpgradePanel(true, screens.Player, bench);
        UIEvents.ShowFocus();
        screens.Run(0.5f);
        var free = screens.Windows.GetWindow<UIMobileWeaponUpgrade>().freeAffixButton;
        UIEvents.Select(free.GameObject);
        bench.Work(screens.Player, 3);
        screens.Run(0.5f);
        Assert.Equal((false, free.GameObject), (free.Interactable, UIEvents.Selected));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ThePriceOfAWeaponThatLiesThereLeavesItsNameFree(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        using var screens = new BattleScreens();
        Services.Text = new GameTextLookup();
        screens.Windows.ShowPickupPanel(true);
        var panel = screens.Windows.GetWindow<PortraitUIMobileIGPickupPanel>();
        var weapon = AssetDatabase.Instance.GetAllWeapon(false).Select(static asset => (WeaponData)asset.data).MaxBy(static weapon => weapon.LocalizedName().Length);
        weapon.GenerateRandomSpecialAttack();
        panel.Show(true, screens.Player.Attr, weapon, 15, null);
        screens.Run(1);
        Assert.Empty(new SeenPage(panel.GameObject).TextsOnOnePlace());
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void AMachineForChipsAndThePauseBeginWithTheFirstAlsoTheSecondTime(bool broad, bool pause)
    {
        GameBuild.IsKeyboard = broad;
        using var screens = new BattleScreens();
        foreach (var chip in UpgradeCardDatabase.Instance.GetAllUpgradeCards(true).Take(60))
        {
            screens.Player.AddUpgradeCard(chip.DataId, false, default);
        }

        var furnace = DungeonUnitManager.CreateUnitByName<UpgradeCardRemover>(LSVector2.zero, screens.Battle.Room, "furnace");
        var first = Open();
        first.MoveTo(new Vector2(0, 500), false);
        screens.Run(1);
        Assert.True(first.NormalizedPosition.Y < 1);
        Show(false);
        screens.Run(1);
        Assert.Equal(1, Open().NormalizedPosition.Y);
        Show(false);

        ScrollRect Open()
        {
            Show(true);
            screens.Run(1);
            return (pause ? screens.Windows.GetWindow<UIPauseMenu>().GameObject : UIManager.Instance.GetPanel<UIUpgradeCardRemovePanel>("Delete_UpgrardCard").GameObject).GetComponentInChildren<ScrollRect>();
        }

        void Show(bool show)
        {
            if (pause)
            {
                screens.Windows.ShowPause(show);
            }
            else
            {
                UIManager.Instance.ShowCardRemovePanel(show, screens.Player, furnace);
            }
        }
    }

    private static void Press(BattleScreens screens, GameObject obj)
    {
        var rect = obj.GetComponent<UIRect>();
        Input.SetMouse(Vector2.Transform(Vector2.Transform(rect.Rect.Center, rect.Transform.WorldMatrix), rect.GetComponentInParent<Canvas>().ToPixels));
        Input.SetMouseButton(0, true);
        screens.Run();
        Input.SetMouseButton(0, false);
        screens.Run();
        Input.SetMouse(default);
    }

    private static GameObject Skip(UIMobileEnergySelectChipPanel panel) => panel.buttons.Transform.GetChild(panel.buttons.Transform.ChildCount - 1).GameObject;

    private static void OfferChips(BattleScreens screens)
    {
        screens.Player.EnergySelectChips = new() { cards = [.. new[] { 2011, 2021, 5011 }.Select(static chip => ObelisCardkSellData.DefaultCard(chip, FP.One))] };
        ChoiceProcessManager.Instance.AddChipSelectCountDown(screens.Player);
        screens.Windows.ShowEnergySelectChipPanel(true, screens.Player, 0);
    }
}
