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

/// <summary>Who has fallen, and who helps him up.</summary>
public sealed class FallenTests : WholeGame
{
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

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverStillPressesAsHeFallsDoesNotGiveUp(bool isBroad)
    {
        GameBuild.IsKeyboard = isBroad;
        Fall();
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

    /// <summary>With nobody left to help him up it would end a run that a coin could save.</summary>
    [Fact]
    public void WhoseLastFriendFallsIsNoLongerToldToWaitForHim()
    {
        BeginRun("seed=7,players=2,weapon=111");
        BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        var (fallen, friend) = (Logic.allPlayers[0], Logic.allPlayers[1]);
        fallen.ChangeHPDirect(-fallen.Attr.Hp, false, true, true);
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileRelivePanel>(), "the question");
        var button = InGameUIManager.instance.GetWindow<UIMobileRelivePanel>().giveUpBtn.GetComponentInChildren<Label>(true);
        Assert.Equal(Texts.Get("Relive_Wait"), button.Text);
        friend.ChangeHPDirect(-friend.Attr.Hp, false, true, true);
        Step(70);
        Assert.Equal((true, Texts.Get("UI_GiveUp")), (InGameUIManager.instance.IsShowing<UIMobileRelivePanel>(), button.Text));
    }

    [Fact]
    public void WhoeverFallsOnlineIsHeardByHisFriends()
    {
        BeginRun("seed=7,players=2,weapon=111");
        BattleData.Instance.battleMode = BattleMode.E_ONLINE;
        Step(120);
        var (friend, before) = (Logic.allPlayers[1], Gravenmoor.Engine.Sound.Playing);
        friend.ChangeHPDirect(-friend.Attr.Hp, false, true, true);
        Step(10);
        Assert.Equal(before + 1, Gravenmoor.Engine.Sound.Playing);
    }

    /// <summary>Nobody hurries two at one device: they would stand there until somebody takes the mouse again.</summary>
    [Fact]
    public void WhoeverHasClickedForHisBlowsGivesUpByKeys()
    {
        Fall();
        Click();
        Click();
        Assert.True(InGameUIManager.instance.IsShowing<UIMobileRelivePanel>());
        Step(90);
        List<Button> buttons = [];
        InGameUIManager.instance.GetWindow<UIMobileRelivePanel>().GameObject.GetComponentsInChildren(buttons);
        UIEvents.ShowFocus();
        UIEvents.Select(buttons[^1].GameObject);
        Step();
        Input.SetKey(KeyboardKey.Enter, true);
        Step(2);
        Input.SetKey(KeyboardKey.Enter, false);
        Assert.False(InGameUIManager.instance.IsShowing<UIMobileRelivePanel>());
    }

    /// <summary>E takes and uses everything else. He may press D as whoever still fights does, Escape as for a pause, or F11, or not have come away from it as he fell.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData(KeyboardKey.D)]
    [InlineData(KeyboardKey.Right)]
    [InlineData(KeyboardKey.Escape)]
    [InlineData(KeyboardKey.Tab)]
    [InlineData(KeyboardKey.F11)]
    [InlineData(null, true)]
    [InlineData(KeyboardKey.D, true)]
    public void WhoseMouseHasOnlyComeAcrossGivingUpRisesByKeys(KeyboardKey? first, bool stillAims = false)
    {
        // Until then he has aimed with it.
        Input.SetMouse(new Vector2(200, 300));
        var player = Fall();
        var panel = InGameUIManager.instance.GetWindow<UIMobileRelivePanel>();
        List<Button> buttons = [];
        panel.GameObject.GetComponentsInChildren(buttons);
        if (!stillAims)
        {
            Step(90);
        }

        PointAt(buttons[^1].GetComponent<UIRect>());
        Step(stillAims ? 90 : 1);
        if (!stillAims)
        {
            Input.SetMouse(new Vector2(360, 1200));
            Step(2);
        }

        if (first is { } key)
        {
            Press(key);
        }

        Step(30);
        Press(KeyboardKey.E);
        StepUntil(() => player.IsAlive, "his second life");

        static void Press(KeyboardKey key)
        {
            Input.SetKey(key, true);
            Step(2);
            Input.SetKey(key, false);
            Step(2);
        }
    }

    [Fact]
    public void OfTwoFallenTheButtonTellsThePriceOfTheOneWhomNobodyHelpsYet()
    {
        BeginRun("seed=7,players=4,weapon=111");
        var (player, friend, other, helped) = (Logic.allPlayers[0], Logic.allPlayers[1], Logic.allPlayers[2], Logic.allPlayers[3]);
        foreach (var fallen in new[] { helped, other })
        {
            fallen.ChangeHPDirect(-fallen.Attr.Hp, false, true, true);
            StepUntil(() => fallen.NeedRescue, "the fall");
            fallen.Position = friend.Position = player.Position;
        }

        var whole = player.CostOfRescue(helped);
        friend.RescueTarget(helped);
        StepUntil(() => player.CostOfRescue(helped) < LSMath.Min(whole, player.CostOfRescue(other)), "the help");
        Step(2);
        Assert.Equal(Texts.Format("Rescue_Hold", player.CostOfRescue(other)), InGameUIManager.instance.uiTouchController.rescueButton.GetComponentInChildren<Label>(true).Text);
    }

    /// <summary>On a touch screen the button lies under his finger.</summary>
    [Fact]
    public void WhoHelpsWithHisLastLifeIsNotCalledTooWeakMeanwhile()
    {
        var (helper, fallen) = BeginHelp();
        helper.Attr.SetHp(helper.CostOfRescue(fallen) + helper.Attr.HoldHP - 1, false);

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
    public void WhoLetsGoOfAFriendWithoutALineHelpsHimNoLonger()
    {
        var (helper, fallen) = BeginHelp();
        WithoutLine(static () => Input.SetKey(KeyboardKey.F, false));
        StepUntil(() => helper.FSM.CurrentState is not PlayerRescueState, "the end of the help");
        Assert.True(fallen.NeedRescue);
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
    public void WhoIsHelpedUpWhileHeChoosesLosesNoCoin()
    {
        var player = Fall();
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

    /// <summary>He is alone, and asked whether he goes on.</summary>
    private Player Fall()
    {
        BeginRun("seed=7,weapon=111");
        var player = Logic.allPlayers[0];
        player.ChangeHPDirect(-player.Attr.Hp, false, true, true);
        StepUntil(static () => InGameUIManager.instance.IsShowing<UIMobileRelivePanel>(), "the question");
        return player;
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
}
