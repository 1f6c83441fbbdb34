using System;
using System.Linq;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

/// <summary>A gamepad alone, on upright and on broad screens.</summary>
public sealed class KeysTests : IDisposable
{
    private BattleScreens screens;
    private JoystickController pad;

    public void Dispose()
    {
        UIManager.Instance.CloseAll();
        screens?.Dispose();
        Tests.OpenHall.Close();
        PlayerSaveData.Current = new PlayerSaveData();
        GameBuild.IsKeyboard = false;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OverAWindowOfARunTheCardOfAThingHasTheKeys(bool broad)
    {
        BeginRun(broad);
        screens.Windows.ShowByPath<UIMobileHeroInfo>("IG_Pause");
        Push("D-Pad Down");
        var page = screens.Windows.GetWindow<UIMobileHeroInfo>();
        var weapon = page.GameObject.Transform.FindDeep("weapon").GameObject;
        UIEvents.Select(weapon);
        Push("A");
        var card = screens.Windows.GetWindow<UIMobileWeaponDetailPanel>();
        Assert.True(card.window.isVisible);
        AssertStaysIn(card.GameObject);
        Push("B");
        Assert.Equal((false, true, weapon), (card.window.isVisible, page.window.isVisible, UIEvents.Selected));

        // Nor do they reach the display of the fight, which the mouse does.
        AssertStaysIn(page.GameObject);
    }

    [Theory]
    [InlineData("weapon")]
    [InlineData("bomb")]
    [InlineData("item")]
    public void TheButtonThatOpensACardWithNothingToChooseAlsoClosesIt(string thing)
    {
        BeginRun(false);
        screens.Windows.ShowByPath<UIMobileHeroInfo>("IG_Pause");
        Push("D-Pad Down");
        var page = screens.Windows.GetWindow<UIMobileHeroInfo>().GameObject;
        UIEvents.Select(page.Transform.FindDeep(thing).GameObject);
        foreach (var opens in (bool[])[true, false])
        {
            Push("A");
            screens.Run(1);
            Assert.Equal(opens, InputLimits.Keys != page);
        }
    }

    [Fact]
    public void WhoPressesOnWhileTheGameLoadsDoesNotPressWhatComesUp()
    {
        BeginRun(false);
        screens.Windows.ShowByPath<UIMobileHeroInfo>("IG_Pause");
        Push("D-Pad Down");
        UIEvents.Select(screens.Windows.GetWindow<UIMobileHeroInfo>().GameObject.Transform.FindDeep("weapon").GameObject);
        UIManager.Instance.ShowNormalLoading(true, null);
        Push("A");
        UIManager.Instance.ShowNormalLoading(false, null);
        Push("A");
        Push("A");
        Assert.False(screens.Windows.IsShowing<UIMobileWeaponDetailPanel>());
        for (var i = 0; i < 10; i++)
        {
            App.Step(0.1f);
        }

        Push("A");
        Assert.True(screens.Windows.IsShowing<UIMobileWeaponDetailPanel>());
    }

    [Fact]
    public void WhoPressesOnWhileTheFirstRunLoadsDoesNotSkipWhatIsSaidInIt()
    {
        BeginRun(true);
        UIManager.Instance.ShowNormalLoading(true, null);
        Push("A");
        UIManager.Instance.ShowNormalLoading(false, null);
        screens.Windows.ShowTutorialPanel(true, new GameLogic.TutorialManager.RoomStep { isDialog = true, tipKey = "TT_Tip_00_00" });
        Push("A");
        Push("A");
        Assert.False(HasReadOn());
        for (var i = 0; i < 10; i++)
        {
            App.Step(0.1f);
        }

        Push("A");
        Assert.True(HasReadOn());

        bool HasReadOn() => screens.Sent.Exists(static command => command is pto.CButton { type: pto.ButtonCommandType.Continue });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoseGamepadRunsEmptyReadsWhichKeysLeadOn(bool hasTouchedControls)
    {
        BeginRun(false);
        if (hasTouchedControls)
        {
            InputMap.OnScreen.MarkActive();
        }

        Push("D-Pad Down");
        Hands.Update();
        Assert.Equal("B", Hands.KeyOf("Roll"));
        InputMap.Disconnect(pad);
        Hands.Update();
        Assert.Equal("SPACE", Hands.KeyOf("Roll"));
    }

    /// <summary>With others the battle does not wait while he looks at something.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoFallsIsAskedAboveWhateverHeHasOpened(bool broad)
    {
        BeginRun(broad);
        screens.Windows.ShowControlSetting();
        screens.Windows.ShowWeaponDetailPanel(true, screens.Player.Weapon.ConfigData);
        var ring = UIManager.Instance.ShowPanel<UIChatMessagePanel>("Message_Panel", 0, PanelMutexLevel.PanelMutexNone);
        screens.Windows.ShowRelivePanel(true, screens.Player);
        screens.Run();
        Assert.Equal((screens.Windows.GetWindow<UIMobileRelivePanel>().GameObject, false), (InputLimits.Keys, ring.GameObject.ActiveSelf));
    }

    [Theory]
    [InlineData(false, "B")]
    [InlineData(true, "Start")]
    public void TheEndOfTheStoryLeadsOnByTheKeyThatLeavesWindows(bool broad, string button)
    {
        BeginRun(broad);
        var ended = false;
        var story = UIManager.Instance.ShowPanel<UICutSceneTailPanel>("CutSceneTail_Panel", 0, PanelMutexLevel.PanelMutexNone);
        story.Ended += () => ended = true;
        screens.Run(1);

        // The sign that it can be skipped, the credits, the sign that leads out of them, what follows.
        for (var i = 0; i < 4; i++)
        {
            Assert.False(ended);
            Push(button);
            screens.Run(1);
        }

        Assert.Equal((true, false), (ended, story.GameObject.ActiveSelf));
        Assert.Null(InputLimits.Keys);
    }

    [Fact]
    public void NothingAnswersBehindAPageOfTheUprightHall()
    {
        var hall = OpenHall();
        Push("D-Pad Down");
        var before = UIEvents.Selected;
        Assert.True(before.Transform.IsChildOf(hall.canvasRoot.Transform));
        hall.ShowSetting();
        while (hall.SubPageCount == 0)
        {
            App.Step();
        }

        var page = hall.GetWindow<PortraitUIMobileSetting>();
        AssertStaysIn(page.GameObject);

        var chosen = UIEvents.Selected;
        page.QuitGame();
        AssertStaysIn(UIManager.Instance.confirmationDialog.GameObject);
        Push("B");
        Assert.Equal(chosen, UIEvents.Selected);
        Push("B");
        Assert.Equal((0, before), (hall.SubPageCount, UIEvents.Selected));
    }

    /// <summary>From where the keys begin they go round the window, and back leaves it.</summary>
    [Theory]
    [InlineData("Agent_Mod_List")]
    [InlineData("Agent_Mod_Upgrade_Common")]
    [InlineData("Agent_Mod_Upgrade_MaxLevel_Up")]
    [InlineData("Artifact_Level_Up_Step_Up_Detail_Panel")]
    [InlineData("Artifact_List_Panel_Lite")]
    [InlineData("Artifact_Star_Up_Panel")]
    [InlineData("Artifact_Wake_Panel")]
    [InlineData("Asset_Agent_Mod_Detail_Panel")]
    [InlineData("Script_Page")]
    public void AGamepadLeadsThroughAWindowOfTheHallAndOutOfIt(string name)
    {
        var hall = OpenHall();
        Push("D-Pad Down");
        var window = hall.CreateWindowSync<UIWindowBase>(name, true);
        hall.InternalShow(window);
        window.GameObject.Send<ISampled>(static screen => screen.ShowSample());
        App.Step();
        AssertStaysIn(window.GameObject);
        Push("B");
        Assert.Equal((0, false), (hall.SubPageCount, window.window.isVisible));
    }

    [Fact]
    public void AfterACloserLookAtAnAwardTheSameKeyLeadsOn()
    {
        var hall = OpenHall();
        hall.ShowAwardCongratulations([new(GameConfig.Item_Material_Diamond_ID, 5), new(GameConfig.Item_Material_Cassette_ID, 5)], null, null, false);
        Wait();
        Push("D-Pad Down");
        Assert.NotNull(UIEvents.Selected.GetComponent<PortraitUIMobileUnitDisplay>());
        foreach (var pages in (int[])[2, 1, 0])
        {
            Push("A");
            Wait();
            Assert.Equal(pages, hall.SubPageCount);
        }

        static void Wait()
        {
            for (var i = 0; i < 60; i++)
            {
                App.Step();
            }
        }
    }

    private PortailtHallUIManager OpenHall()
    {
        App.Headless(1080, 1920);
        GameComponents.Register();
        Layouts.Clear();
        ContentDatabases.LoadContent();
        GameManager.Instance.SetupSaveData();
        PlayerSaveData.Current = new PlayerSaveData();
        var hall = PortailtHallUIManager.Create();
        ConnectPad();
        return hall;
    }

    private void BeginRun(bool broad)
    {
        GameBuild.IsKeyboard = broad;
        screens = new BattleScreens();
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.SinglePlayer;
        UIEvents.FreeNavigation = false;
        screens.Windows.ShowBattlePanel(true);
        ConnectPad();
    }

    private void ConnectPad()
    {
        GameInput.Configure();
        pad = InputMap.Connect("Test pad");
        InputMap.Player(0).AddController(pad);
        Assert.True(UIManager.Instance.EnableShow);
        App.Step();
    }

    private void AssertStaysIn(GameObject window)
    {
        foreach (var way in new[] { "Down", "Right", "Up", "Left" })
        {
            for (var i = 0; i < 8; i++)
            {
                Push("D-Pad " + way);
                Assert.True(UIEvents.Selected?.Transform.IsChildOf(window.Transform), $"{way} leads to {UIEvents.Selected?.Name}");
            }
        }
    }

    private void Push(string name)
    {
        var element = pad.Elements.First(item => item.Name == name).Id;
        foreach (var value in new[] { 1, 0, 0 })
        {
            pad.Simulate(element, value);
            App.Step();
        }
    }
}
