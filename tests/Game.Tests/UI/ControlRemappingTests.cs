using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

public sealed class ControlRemappingTests
{
    private readonly ControlRemapping_Brindlex screen;

    public ControlRemappingTests()
    {
        App.Headless(1080, 1920);
        GameComponents.Register();
        Layouts.Clear();
        ContentDatabases.LoadContent();
        GameInput.Configure();
        RewiredInputManager.Instance.Init();
        SaveManager.StoragePlatform = new Storage_Memory();
        ConfigSaveData.Current = new ConfigSaveData();
        screen = UIManager.Instance.controlRemapping;
        App.Step();
    }

    private static InputPlayer Player => InputMap.Player(0);

    private List<InputFieldInfo_Brindlex> Rows
    {
        get
        {
            var rows = new List<InputFieldInfo_Brindlex>();
            screen.GameObject.GetComponentsInChildren(rows);
            return rows;
        }
    }

    [Fact]
    public void NewKeyWorksAtOnceAndAfterARestart()
    {
        screen.Open(0);
        Give("Fire1", KeyboardKey.U);
        Assert.True(Does(KeyboardKey.U, "Fire1"));

        // The game is closed with its windows open. A new start has the default maps until the settings are applied.
        ConfigSaveData.Current.Save(isAsync: false, sendToServer: false);
        var stored = ConfigSaveData.Read();
        screen.Close();
        Assert.False(screen.IsPanelActive());
        GameInput.Configure();
        Assert.False(Does(KeyboardKey.U, "Fire1"));
        stored.Apply();
        Assert.True(Does(KeyboardKey.U, "Fire1"));
        Assert.False(Does(KeyboardKey.J, "Fire1"));

        stored.controllerVersion++;
        stored.Apply();
        Assert.True(Does(KeyboardKey.J, "Fire1"));
    }

    [Theory]
    [InlineData(KeyboardMode.Normal)]
    [InlineData(KeyboardMode.WithMouse)]
    public void WhateverTheMouseDoesTheKeysThatCanBeChosenAreThoseInForce(KeyboardMode mode)
    {
        ConfigSaveData.Current.keyboardMode = mode;
        screen.Open(0);
        screen.tabs[..2].Single(static tab => tab.GameObject.ActiveSelf).IsOn = true;
        Give("Roll", KeyboardKey.Q);
        screen.Close();
        Assert.True(Does(KeyboardKey.Q, "Roll"));
    }

    /// <summary>All signs tell him the key that he has chosen for taking things. The old one may sell now.</summary>
    [Fact]
    public void TheKeyThatTakesThingsPressesWindowsToo()
    {
        screen.Open(0);
        Give("Interact", KeyboardKey.Q);
        Give("Sell", KeyboardKey.E);
        screen.Close();
        Assert.Equal([true, false, true, true], PressWindows());
        screen.Open(0);
        screen.ShowRestorePanel();
        UIManager.Instance.confirmationDialog.OnYesButtonClicked();
        screen.Close();
        Assert.Equal([false, true, true, true], PressWindows());

        static IEnumerable<bool> PressWindows() => new[] { KeyboardKey.Q, KeyboardKey.E, KeyboardKey.Enter, KeyboardKey.KpEnter }.Select(static key => Does(key, "UISubmit"));
    }

    [Fact]
    public void TwoActionsOnOneKeyKeepTheScreenOpen()
    {
        screen.Open(0);
        Give("Fire1", KeyboardKey.U);
        Give("Roll", KeyboardKey.E);

        // The player stands on the one that he has just changed.
        Assert.Equal(["Interact"], Rows.Where(static row => row.whiteLine.Glaze != null).Select(static row => row.actionName));
        screen.Close();
        Assert.True(screen.IsPanelActive());
        screen.conflictTip.SetActive(false);
        var tab = screen.tabs.Single(static tab => tab.IsOn);
        screen.tabs[2].OnSubmit();
        Assert.True(screen.conflictTip.ActiveSelf);
        Assert.Same(tab, screen.tabs.Single(static tab => tab.IsOn));
        Assert.True(Does(KeyboardKey.U, "Fire1"));
        Assert.True(Does(KeyboardKey.E, "Roll"));
        foreach (var taken in new[] { KeyboardKey.Escape, KeyboardKey.F11, KeyboardKey.Up })
        {
            Give("Roll", taken);
            Assert.True(Does(KeyboardKey.E, "Roll"));
        }

        Give("Roll", KeyboardKey.V);
        screen.Close();
        Assert.False(screen.IsPanelActive());

        // Friends play on, and the battle asks him something.
        screen.Open(0);
        Give("Roll", KeyboardKey.E);
        screen.CloseAtOnce();
        Assert.False(screen.IsPanelActive());
        Assert.Equal((true, false, true), (Does(KeyboardKey.V, "Roll"), Does(KeyboardKey.E, "Roll"), Does(KeyboardKey.E, "Interact")));
    }

    [Fact]
    public void WhoHasChosenTheWrongRowChoosesAnother()
    {
        screen.Open(0);
        Choose("Fire1");
        Give("UseBomb", KeyboardKey.U);
        Assert.Equal((true, true), (Does(KeyboardKey.U, "UseBomb"), Does(KeyboardKey.J, "Fire1")));
    }

    [Fact]
    public void EveryKeyThatCanBeChosenHasANameThatFitsOnItsCap()
    {
        screen.Open(0);
        foreach (var key in System.Enum.GetValues<KeyboardKey>().Where(static key => key >= KeyboardKey.Space))
        {
            Give("Roll", key);
            Assert.InRange(Rows.Find(static row => row.actionName == "Roll").keyIcon.letters.Text.Length, 1, "SPACE".Length);
        }
    }

    [Fact]
    public void OnAGamepadTheOtherActionGetsTheButtonThatIsFree()
    {
        var pad = InputMap.Connect("pad");
        Player.AddController(pad);
        Press(pad, "Back");
        screen.Open(0);
        Choose("Roll");
        Press(pad, "Y");
        screen.Close();
        Assert.False(screen.IsPanelActive());
        var map = Player.GetMap(ControllerType.Joystick, pad.Id, "Default", "Default");
        Assert.Equal("Y", map.OfAction("Roll").Single().ElementName);
        Assert.Equal("B", map.OfAction("Fire2").Single().ElementName);
        Assert.Contains("pad", ConfigSaveData.Current.joystickSaveData.Keys);
    }

    /// <summary>One hand holds the pad's left half. B still leaves windows.</summary>
    [Theory]
    [InlineData("Left Stick Button", new[] { "A", "Left Stick Button" })]
    [InlineData("B", new[] { "A" })]
    public void TheButtonThatTakesThingsPressesWindowsBesideA(string button, string[] pressing)
    {
        var pad = InputMap.Connect("pad");
        Player.AddController(pad);
        Press(pad, "Back");
        screen.Open(0);
        Choose("Interact");
        Press(pad, button);
        screen.Close();
        Assert.Equal(pressing, Player.GetMap(ControllerType.Joystick, pad.Id, "UI", "Default").OfAction("UISubmit").Select(static binding => binding.ElementName));
    }

    [Theory]
    [InlineData("pad", "Y", false)]
    [InlineData("another pad", "B", true)]
    public void OfTwoGamepadsTheOneInHandGetsNewButtonsAndSoDoItsLikes(string other, string rollsWithOther, bool turnsPage)
    {
        Player.AddController(InputMap.Connect(other));
        Player.AddController(InputMap.Connect("pad"));
        var hand = InputMap.Joysticks.Last();
        var (friend, his) = (InputMap.Player(1), InputMap.Connect("pad"));
        friend.AddController(his);
        Press(hand, "Back");
        screen.Open(0);
        Choose("Roll");
        Press(hand, "Y");
        if (turnsPage)
        {
            // The friend may turn the next one, and what he has then is kept.
            screen.tabs[1].IsOn = true;
        }
        else
        {
            screen.Close();
        }

        Assert.Equal("Y", friend.GetMap(ControllerType.Joystick, his.Id, "Default", "Default").OfAction("Roll").Single().ElementName);
        screen.Close();
        screen.Open(0);
        Assert.Equal([rollsWithOther, "Y"], Player.Joysticks.Select(static pad => Player.GetMap(ControllerType.Joystick, pad.Id, "Default", "Default").OfAction("Roll").Single().ElementName));
    }

    /// <summary>A chooses rows, B leaves windows, and down leads to the next row.</summary>
    [Theory]
    [InlineData("A")]
    [InlineData("B")]
    [InlineData("Start")]
    [InlineData("D-Pad Down")]
    public void TheButtonThatIsPressedForARowDoesNothingElse(string button)
    {
        var pad = InputMap.Connect("pad");
        Player.AddController(pad);
        Press(pad, "Back");
        UIEvents.FreeNavigation = true;
        screen.Open(0);
        var row = Rows.Find(static row => row.actionName == "UseItem").button.GameObject;
        UIEvents.Select(row);
        Press(pad, "A");
        var asks = screen.statusUIText.Text;
        Press(pad, button);
        App.Step();
        Assert.True(screen.IsPanelActive());
        Assert.Same(row, UIEvents.Selected);
        Assert.NotEqual(asks, screen.statusUIText.Text);
    }

    [Fact]
    public void WithoutAGamepadTheRowsTellTheButtonsOfTheLastOne()
    {
        OnAGamepadTheOtherActionGetsTheButtonThatIsFree();
        GameInput.Configure();
        screen.Open(0);
        screen.tabs[2].IsOn = true;
        App.Step();
        Assert.Equal("Y", Rows.Find(static row => row.actionName == "Roll").keyIcon.GetComponentInChildren<Label>().Text);
        screen.Close();
        Assert.False(screen.IsPanelActive());
    }

    [Fact]
    public void AGamepadThatComesLateHasItsPlayersButtons()
    {
        OnAGamepadTheOtherActionGetsTheButtonThatIsFree();
        GameInput.Configure();
        var pad = InputMap.Connect("pad");
        for (var i = 0; i < 10; i++)
        {
            App.Step();
        }

        Assert.Equal("Y", Player.GetMap(ControllerType.Joystick, pad.Id, "Default", "Default").OfAction("Roll").Single().ElementName);

        // A look at the screen keeps them.
        screen.Open(0);
        screen.Close();
        Assert.Equal("Y", Player.GetMap(ControllerType.Joystick, pad.Id, "Default", "Default").OfAction("Roll").Single().ElementName);
    }

    /// <summary>Gamepads of one kind share what is kept, and take it over when one of them comes.</summary>
    [Fact]
    public void SignsNameTheButtonsThatAFriendHasChosen()
    {
        OnAGamepadTheOtherActionGetsTheButtonThatIsFree();
        GameInput.Configure();
        var own = InputMap.Joysticks.Single();
        Player.AddController(own);
        Press(own, "Back");
        Hands.Update();
        var sign = Layouts.Create("cells/action_key", Canvas.Create("sign").Transform).GetComponent<ActionKey>();
        sign.action = "Roll";
        App.Step();
        Assert.Equal("B", sign.keys.letters.Text);
        InputMap.Connect("pad");
        for (var i = 0; i < 10; i++)
        {
            App.Step();
        }

        Assert.Equal("Y", sign.keys.letters.Text);
    }

    [Fact]
    public void AGamepadThatIsPluggedInDuringAPauseIsThere()
    {
        GameTime.Scale = 0;
        try
        {
            screen.Open(0);
            screen.tabs[2].IsOn = true;
            InputMap.Connect("pad");
            for (var i = 0; i < 30; i++)
            {
                App.Step();
            }

            Assert.Equal("pad", screen.controllerNameUIText.Text);
        }
        finally
        {
            GameTime.Scale = 1;
        }
    }

    /// <summary>His own gamepad may fall asleep, or a friend switches on his.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ButtonsThatWereJustChosenStayWhenAGamepadComes(bool sleeps)
    {
        var pad = InputMap.Connect("pad");
        Wait();
        Press(pad, "A");
        screen.Open(0);
        screen.Close();
        screen.Open(0);
        Choose("Roll");
        Press(pad, "Y");
        if (sleeps)
        {
            InputMap.Disconnect(pad);
        }

        InputMap.Connect("pad");
        Wait();
        Assert.Equal("Y", Rows.Find(static row => row.actionName == "Roll").Binding.ElementName);

        static void Wait()
        {
            for (var i = 0; i < 30; i++)
            {
                App.Step();
            }
        }
    }

    [Fact]
    public void ChosenButtonsAreThoseOfOnePlayerAndOneGamepad()
    {
        OnAGamepadTheOtherActionGetsTheButtonThatIsFree();
        var settings = ConfigSaveData.Current;
        new ConfigSaveData().Apply();
        Assert.Equal("B", Rolls());
        settings.Apply();
        Assert.Equal("Y", Rolls());

        InputMap.Disconnect(InputMap.Joysticks.Single());
        InputMap.Connect("another pad");
        for (var i = 0; i < 10; i++)
        {
            App.Step();
        }

        Assert.Equal("B", Rolls());

        static string Rolls() => Player.GetMap(ControllerType.Joystick, Player.Joysticks.Single().Id, "Default", "Default").OfAction("Roll").Single().ElementName;
    }

    /// <summary>Nobody else changes them, or closes the page while he chooses.</summary>
    [Fact]
    public void OfSeveralAtOneDeviceOnlyTheOneWhoseButtonsAreShownWorksThePage()
    {
        JoystickController[] pads = [InputMap.Connect("a"), InputMap.Connect("b")];
        Wait();
        RewiredInputManager.Instance.SetWorkMode(RewiredWorkMode.LocalMulti, false);
        Wait();
        Press(pads[0], "A");
        Press(pads[1], "A");
        (BattleData.playCount, BattleData.Instance.battleMode) = (2, BattleMode.E_OFFLINE);
        try
        {
            screen.Open(1);
            Assert.Equal((false, true), (pads[0].Enabled, pads[1].Enabled));
            screen.Close();
            Assert.Equal((true, true), (pads[0].Enabled, pads[1].Enabled));
        }
        finally
        {
            BattleData.playCount = 1;
        }

        static void Wait()
        {
            for (var i = 0; i < 12; i++)
            {
                App.Step();
            }
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AfterTheQuestionForDefaultsKeysBeginAtTheFirstRow(bool yes)
    {
        screen.Open(0);
        Give("Fire1", KeyboardKey.U);
        UIEvents.Select(Rows.Last().button.GameObject);
        screen.ShowRestorePanel();
        App.Step();
        var question = UIManager.Instance.confirmationDialog;
        (yes ? (System.Action)question.OnYesButtonClicked : question.OnNoButtonClicked)();
        App.Step();
        Assert.Same(Rows[0].button.GameObject, UIEvents.Selected);
        Assert.Equal(yes, Does(KeyboardKey.J, "Fire1"));
    }

    private void Choose(string action)
    {
        var button = Rows.Find(row => row.actionName == action).button;
        UIEvents.Select(button.GameObject);
        button.Click();
        App.Step();
    }

    private void Give(string action, KeyboardKey key)
    {
        Choose(action);
        Does(key, action);
    }

    private static bool Does(KeyboardKey key, string action)
    {
        Input.SetKey(key, true);
        App.Step();
        var does = Player.GetButton(action);
        Input.SetKey(key, false);
        App.Step();
        return does;
    }

    private static void Press(JoystickController pad, string name)
    {
        var element = pad.Elements.First(item => item.Name == name).Id;
        foreach (var value in new[] { 1, 0 })
        {
            pad.Simulate(element, value);
            App.Step();
        }
    }
}
