using System.Linq;
using System.Numerics;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using pto;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

public sealed class TouchTests : WholeGame
{
    protected override void Leave()
    {
        (CustomMoveController.swipeDistance, CustomMoveController.swipeDuration) = (99999, 0.05f);
        ConfigSaveData.Current = new ConfigSaveData();
    }

    /// <summary>The frame of the keys is for whoever has pressed one.</summary>
    [Fact]
    public void WhoUsesAMachineWithAFingerSeesNothingFramedThere()
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        Step(60);
        PointAt(BrindlexTouchManager.Instance.moveController.GetComponent<UIRect>());
        Click();
        DungeonUnitManager.CreateUnitByPath(Logic.allPlayers[0].Position, Logic.allPlayers[0].Scene, "machines/jar");
        var uses = InGameUIManager.instance.uiTouchController.interactiveButton;
        StepUntil(() => uses.ActiveInHierarchy, "its button");
        PointAt(uses.GetComponent<UIRect>());
        Click();
        StepUntil(static () => UIEvents.CanNavigate, "its page");
        Step(30);
        Assert.False(UIEvents.UsesKeys);
    }

    [Fact]
    public void OneThumbSteersWhileTheOtherRolls()
    {
        BeginRun("seed=7,weapon=111");
        var (player, touch) = (Logic.allPlayers[0], BrindlexTouchManager.Instance);
        PointAt(touch.joystick.ring);
        var ring = Input.Mouse;
        Input.BeginTouch(1, ring);
        Step(6);
        Input.MoveTouch(1, ring + new Vector2(60, 0));
        Step(6);
        PointAt(InGameUIManager.instance.uiTouchController.skillSlot.GetComponent<UIRect>());
        Input.BeginTouch(2, Input.Mouse);
        Input.EndTouch(2);
        StepUntil(() => player.FSM.CurrentState is PlayerSkillRollState, "the roll");
        Assert.Equal(360, player.inputData.moveDegree.AsInt());

        // He lifts it and puts it down again before the next picture.
        Input.EndTouch(1);
        Input.BeginTouch(3, ring);
        Step();
        Input.MoveTouch(3, ring - new Vector2(60, 0));
        Step(6);
        Assert.Equal(180, player.inputData.moveDegree.AsInt());
        Input.EndTouch(3);
        Step(6);
        Assert.Equal(-1, player.inputData.moveDegree.AsInt());
    }

    /// <summary>The stick is there only since he has touched its place.</summary>
    [Fact]
    public void TheFirstThumbAfterKeysSteersAtOnce()
    {
        BeginRun("seed=7,weapon=111");
        for (var i = 1; i < 4; i++)
        {
            Input.SetKey(KeyboardKey.W, true);
            Step(3);
            Input.SetKey(KeyboardKey.W, false);
            Step(6);
            Assert.False(Hands.Touch);
            PointAt(BrindlexTouchManager.Instance.joystick.ring);
            Input.BeginTouch(i, Input.Mouse);
            Step();
            Input.MoveTouch(i, Input.Mouse + new Vector2(60, 0));
            Step(6);
            Assert.Equal((true, 360), (Hands.Touch, Logic.allPlayers[0].inputData.moveDegree.AsInt()));
            Input.EndTouch(i);
            Step(6);
        }
    }

    /// <summary>Some screens say of a finger no more than that it was a click. It comes and presses at once.</summary>
    [Theory]
    [InlineData(1, KeyboardMode.WithMouse, true)]
    [InlineData(5, KeyboardMode.WithMouse, false)]
    [InlineData(5, KeyboardMode.Normal, true)]
    public void WhoseMouseWandersIsNotTakenForAFingerUnlessHeWantsIt(int frames, KeyboardMode mode, bool isFinger)
    {
        Scenes.Begin();
        ConfigSaveData.Current = new ConfigSaveData { keyboardMode = mode };
        BattleStart.Run("seed=7,weapon=111", null);
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        PointAt(BrindlexTouchManager.Instance.moveController.GetComponent<UIRect>());
        for (var i = 1; i < frames; i++)
        {
            Step();
            Input.SetMouse(Input.Mouse + new Vector2(4, 0));
        }

        Step();
        Input.SetMouseButton(0, true);
        Step(9);
        Assert.Equal(isFinger, Hands.Touch);
        Input.SetMouseButton(0, false);
        Step(6);
    }

    /// <summary>He sees the stick after his next click, wherever that was. Whoever has keys there sees no drawn controls, whatever he clicks.</summary>
    [Theory]
    [InlineData(KeyboardMode.WithMouse, 1, false)]
    [InlineData(KeyboardMode.Normal, 1, true)]
    [InlineData(KeyboardMode.Normal, 2, false)]
    public void OnBroadScreensWhoWantsHisMouseToBeAFingerSteersWithIt(KeyboardMode mode, int players, bool steers)
    {
        GameBuild.IsKeyboard = true;
        BeginRun($"seed=7,weapon=111,players={players}");
        Input.SetKey(KeyboardKey.E, true);
        Step(3);
        Input.SetKey(KeyboardKey.E, false);
        Step(3);
        ConfigSaveData.Current = new ConfigSaveData { keyboardMode = mode };
        Input.SetMouse(new Vector2(300, 600));
        Click();
        var (touch, player) = (BrindlexTouchManager.Instance, Logic.allPlayers[0]);
        Assert.Equal((steers, steers), (touch.joystick.ring.GameObject.ActiveInHierarchy, touch.skillBase.GameObject.ActiveInHierarchy));
        PointAt(touch.joystick.ring);
        Input.SetMouseButton(0, true);
        Step(3);
        Input.SetMouse(Input.Mouse + new Vector2(60, 0));
        Step(6);
        Assert.Equal(steers ? 360 : -1, player.inputData.moveDegree.AsInt());
        Input.SetMouseButton(0, false);
        Step(6);
    }

    /// <summary>They have the same corners.</summary>
    [Fact]
    public void OnBroadScreensNoDrawnControlLiesOverFriends()
    {
        GameBuild.IsKeyboard = true;
        App.Resize(1280, 720);
        BeginRun("seed=7,weapon=111,players=4");
        var touch = BrindlexTouchManager.Instance;
        Input.BeginTouch(1, new Vector2(640, 300));
        Step(6);
        var friends = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().GetComponentInChildren<BattlePanel>().players.Select(static panel => PlaceOf(panel.GetComponent<UIRect>())).ToArray();
        var controls = touch.Controls.Where(static control => control.touchJoystick == null).Select(static control => control.rectTransform).Append(touch.joystick.ring);
        Assert.True(touch.joystick.ring.GameObject.ActiveInHierarchy);
        Assert.All(controls, control => Assert.DoesNotContain(friends, PlaceOf(control).Overlaps));
        Assert.All(friends, panel => Assert.Single(friends, panel.Overlaps));
        Input.EndTouch(1);
        Step(6);

        static Rect PlaceOf(UIRect widget) => widget.Rect.Transform(widget.Transform.WorldMatrix * widget.GetComponentInParent<Canvas>().ToPixels);
    }

    /// <summary>Also where the screen knows fingers from clicks.</summary>
    [Theory]
    [InlineData(KeyboardMode.WithMouse, false)]
    [InlineData(KeyboardMode.Normal, true)]
    public void AMouseThatIsAFingerKeepsTheStickOnItsWayToTheButtons(KeyboardMode mode, bool keeps)
    {
        BeginRun("seed=7,weapon=111");
        ConfigSaveData.Current = new ConfigSaveData { keyboardMode = mode };
        PointAt(BrindlexTouchManager.Instance.joystick.ring);
        Input.BeginTouch(1, Input.Mouse);
        Step(3);
        Input.EndTouch(1);
        Step(6);
        Click();
        for (var i = 0; i < 5; i++)
        {
            Input.SetMouse(Input.Mouse + new Vector2(40, 0));
            Step();
        }

        Assert.Equal(keeps, Hands.Touch);
    }

    /// <summary>Such a screen tells the last bit of its way together with its end.</summary>
    [Fact]
    public void WhoHasWipedAboutIsNotTakenForAMouse()
    {
        Scenes.Begin();
        for (var i = 0; i < 5; i++)
        {
            Input.SetMouse(new Vector2(5, 5));
            Input.SetMouseButton(0, true);
            Step(2);
            Input.SetMouse(new Vector2(5, 9));
            Input.SetMouseButton(0, false);
            Step();
        }

        Assert.True(Hands.MayTouch);
    }

    /// <summary>Whoever has shifted it finds it under his first touch, too, and does not walk off by himself.</summary>
    [Theory]
    [InlineData(TouchJoystickMode.Fixed, 360, 360)]
    [InlineData(TouchJoystickMode.FollowTouch, -1, 180)]
    [InlineData(TouchJoystickMode.Dynamic, -1, 360)]
    public void TheStickStaysFollowsOrWaitsWhereItWasTouched(TouchJoystickMode mode, int touched, int comingBack)
    {
        Scenes.Begin();
        ConfigSaveData.Current = new ConfigSaveData { touchJoystickMode = mode, joystickPadding = 60 };
        BattleStart.Run("seed=7,weapon=111", null);
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        PointAt(BrindlexTouchManager.Instance.joystick.ring);
        var middle = Input.Mouse;
        Input.SetMouse(middle + new Vector2(40, 0));
        Input.SetMouseButton(0, true);
        Step(6);
        Assert.Equal(touched, Logic.allPlayers[0].inputData.moveDegree.AsInt());
        foreach (var way in (int[])[300, 180])
        {
            Input.SetMouse(middle + new Vector2(way, 0));
            Step(6);
        }

        Assert.Equal(comingBack, Logic.allPlayers[0].inputData.moveDegree.AsInt());
        Input.SetMouseButton(0, false);
        Step(6);
    }

    /// <summary>No stroke is a swipe before a developer has tuned them.</summary>
    [Fact]
    public void AFingerPullsTheHeroAndRollsHimOnceStrokesAreTuned()
    {
        Scenes.Begin();
        BattleStart.Run("seed=7,weapon=111", null);
        StepUntil(static () => Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the run");
        var touch = BrindlexTouchManager.Instance;
        var area = touch.moveController.GetComponent<UIRect>();
        var player = Logic.allPlayers[0];
        Stroke();
        Assert.Equal((360, -1), (player.inputData.moveDegree.AsInt(), player.inputData.skillDirDegree.AsInt()));
        Lift();
        Assert.Equal((-1, -1), (player.inputData.moveDegree.AsInt(), player.inputData.skillDirDegree.AsInt()));

        DebugCommands.Run("TuneTouch On");
        (touch.swipeDistance.Text, touch.swipeDuration.Text) = ("50", "1");
        Stroke();
        Lift();
        Assert.Equal(360, player.inputData.skillDirDegree.AsInt());

        void Stroke()
        {
            PointAt(area);
            var from = Input.Mouse;
            Input.SetMouseButton(0, true);
            Step(3);
            Input.SetMouse(from + new Vector2(60, 0));
            Step(6);
        }

        void Lift()
        {
            Input.SetMouseButton(0, false);
            Step(6);
        }
    }
}
