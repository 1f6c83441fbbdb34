using System.Linq;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using pto;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

/// <summary>What is open, held or pressed while one floor follows another.</summary>
public sealed class NextFloorTests : WholeGame
{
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
                var pad = InputMap.Connect("pad");
                InputMap.Player(0).AddController(pad);
                pad.Simulate(pad.Elements.First(static button => button.Name == "X").Id, 1);
                Step(2);
                InputMap.Disconnect(pad);
                break;
        }

        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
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
}
