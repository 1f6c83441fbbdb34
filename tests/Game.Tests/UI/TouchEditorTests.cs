using System.Numerics;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

public sealed class TouchEditorTests
{
    private readonly UIMobileCustomControl editor;

    public TouchEditorTests()
    {
        App.Headless(1080, 1920);
        GameComponents.Register();
        Layouts.Clear();
        ContentDatabases.LoadContent();
        GameInput.Configure();
        SaveManager.StoragePlatform = new Storage_Memory();
        ConfigSaveData.Current = new ConfigSaveData();
        editor = UIManager.Instance.customControl;
        App.Step();
        editor.OnClickCustomControlBtn();
        editor.SetTouchData(TouchButtonType.Bomb);
        App.Step();
    }

    private static TouchUIData Bomb => BrindlexTouchManager.Instance.Controls.Find(static control => control.buttonType == TouchButtonType.Bomb);

    [Fact]
    public void WhatIsSavedStaysAndWhatIsNotIsAskedAbout()
    {
        Bomb.rectTransform.Position += new Vector2(0, 50);
        var moved = Bomb.rectTransform.Position;
        editor.OnClickSave();
        editor.OnClickBack();
        Assert.False(editor.IsPanelActive());
        Assert.Equal(moved, ConfigSaveData.Current.touchUIRightHandSaveData.Find(static entry => entry.buttonType == TouchButtonType.Bomb).position);

        App.Step();
        editor.OnClickCustomControlBtn();
        Bomb.rectTransform.Position += new Vector2(30, 0);
        editor.OnClickBack();
        Assert.True(editor.IsPanelActive());

        // The back key, pressed twice, answers nothing.
        UIManager.Instance.confirmationDialog.OnSystemBackBtnClick();
        Assert.True(editor.IsPanelActive());
        Assert.Equal(moved.X + 30, Bomb.rectTransform.Position.X);
        editor.OnClickBack();
        UIManager.Instance.confirmationDialog.OnNoButtonClicked();
        Assert.False(editor.IsPanelActive());
        Assert.Equal(moved, ConfigSaveData.Current.touchUIRightHandSaveData.Find(static entry => entry.buttonType == TouchButtonType.Bomb).position);
    }

    [Fact]
    public void WhatWasLaidAtTheEdgeOfAWideWindowIsSeenInANarrowOne()
    {
        App.Resize(1920, 1080);
        App.Step();
        Bomb.rectTransform.Position = new Vector2(-1500, 386);
        editor.OnClickSave();
        Assert.Equal(-1500, Bomb.rectTransform.Position.X);
        var manager = BrindlexTouchManager.Instance;
        manager.GetComponent<UITouchPanelController>().InEditMode = false;
        App.Resize(1080, 1920);
        Assert.Equal(new Vector2(-480, 386), Bomb.rectTransform.Position);
        App.Resize(1920, 1080);
        Assert.Equal(new Vector2(-1500, 386), Bomb.rectTransform.Position);

        // So it is while he arranges them, and he is not asked to save what he has not moved.
        manager.GetComponent<UITouchPanelController>().InEditMode = true;
        App.Resize(1080, 1920);
        Assert.Equal(-480, Bomb.rectTransform.Position.X);

        // Arranged in the narrow one, it keeps its place in the wide one until it is moved.
        editor.OnClickBack();
        Assert.False(editor.IsPanelActive());
        App.Step();
        editor.OnClickCustomControlBtn();
        Assert.Equal(-480, Bomb.rectTransform.Position.X);
        editor.OnClickSave();
        editor.OnClickBack();
        Assert.False(editor.IsPanelActive());
        Assert.Equal(-1500, ConfigSaveData.Current.touchUIRightHandSaveData.Find(static entry => entry.buttonType == TouchButtonType.Bomb).position.X);
    }

    [Theory]
    [InlineData(680, 680)]
    [InlineData(-480, -280)]
    public void AButtonCanLieAtTheEdgeAndNotBeyondItWhenAllAreShiftedInwards(float x, float kept)
    {
        editor.skillPadding.Value = 200;
        Bomb.rectTransform.Position = new Vector2(x, 386);
        editor.OnClickSave();
        Assert.Equal(kept, Bomb.rectTransform.Position.X);
        editor.OnClickBack();
        Assert.False(editor.IsPanelActive());
    }

    /// <summary>As a run does with the slot of carried items before the first one.</summary>
    [Fact]
    public void WhatIsHiddenForNowCanBeArrangedAgainLater()
    {
        Bomb.GameObject.SetActive(false);
        editor.OnClickSave();
        editor.OnClickBack();
        App.Step();
        editor.OnClickCustomControlBtn();
        Assert.True(Bomb.Enable);
    }

    /// <summary>As in the pause of a run.</summary>
    [Fact]
    public void WhatIsTouchedWhileTimeStandsStillKeepsNoRing()
    {
        GameTime.Scale = 0;
        try
        {
            Input.SetMouse(Vector2.Transform(new Vector2(Bomb.Transform.Position.X, Bomb.Transform.Position.Y), Bomb.GetComponentInParent<Canvas>().ToPixels));
            Input.SetMouseButton(0, true);
            App.Step();
            var cue = Bomb.GetComponentInChildren<UIButtonShowAni>().GetComponent<Image>();
            Assert.NotEqual(0, cue.Color.A);
            Input.SetMouseButton(0, false);
            App.Step(0.3f);
            App.Step(0.3f);
            Assert.Equal(0, cue.Color.A);
        }
        finally
        {
            GameTime.Scale = 1;
        }
    }

    [Fact]
    public void ControlsAreSeenThroughAsAWhole()
    {
        var stick = BrindlexTouchManager.Instance.joystick;
        editor.SetTouchData(TouchButtonType.Move);
        editor.transparency.Value = 51;
        Assert.Equal((0.2f, 0.2f), (stick.ring.GetComponent<Image>().Color.A, stick.knob.GetComponent<Image>().Color.A));
        editor.SetTouchData(TouchButtonType.Bomb);
        editor.transparency.Value = 51;
        Assert.Equal(0.2f, Bomb.GetComponent<UIBombSlot>().bombImage.Color.A);
    }

    [Theory]
    [InlineData(0, -30, 200)]
    [InlineData(200, 30, -200)]
    public void AKnobAtTheEndOfItsLineCanBeTakenAtEitherSide(float value, int side, int way)
    {
        editor.skillPadding.Value = value;
        App.Step();
        var knob = editor.skillPadding.Knob;
        var at = Vector2.Transform(new Vector2(knob.Transform.Position.X + side, knob.Transform.Position.Y), knob.GetComponentInParent<Canvas>().ToPixels);
        Input.SetMouse(at);
        Input.SetMouseButton(0, true);
        App.Step();
        Input.SetMouse(at + new Vector2(way, 0));
        App.Step();
        Input.SetMouseButton(0, false);
        Assert.InRange(editor.skillPadding.Value, 40, 160);
    }

    [Theory]
    [InlineData(TouchControllerMode.Left, -1)]
    [InlineData(TouchControllerMode.Right, 1)]
    public void WhatPointsAtAControlLiesThereForEitherHand(TouchControllerMode hand, int side)
    {
        var manager = BrindlexTouchManager.Instance;
        (ConfigSaveData.Current.touchControllerMode, ConfigSaveData.Current.joystickPadding, ConfigSaveData.Current.skillPadding) = (hand, 40, 25);
        manager.Init();
        Bomb.rectTransform.Position += new Vector2(0, 50);
        App.Step();
        var panel = manager.GetComponent<UITouchPanelController>();
        Assert.All([
            (panel.moveAni, manager.joystick.ring.Transform), (panel.weaponSkillAni, panel.weaponSlot.Transform), (panel.bombAni, panel.bombSlot.Transform),
            (panel.skillAni, panel.skillSlot.Transform), (panel.itemAni, panel.itemSlot.Transform), (panel.interactHandNode, panel.interactiveButton.Transform),
            (panel.safeAni, panel.rescueButton.Transform), (panel.saleAni, panel.sellButton.Transform),
        ], static ((GameObject Pointer, Transform Control) pair) => Assert.True(Vector3.Distance(pair.Pointer.Transform.Position, pair.Control.Position) < 1, pair.Pointer.Name));
        Assert.Equal(panel.itemSlot.Transform.Position.X, panel.itemVitalyBar.Transform.Position.X, 1f);

        // The stick rests as far from its edge.
        Assert.Equal(-side * 74, manager.joystick.ring.Position.X);

        // The slider that moves them inwards does so on both sides.
        Assert.Equal((40 * side, -25 * side), (manager.joystickParent.Position.X, manager.skillBase.Position.X));

        // The row of signs for keys has one place, from which the left hand's buttons would go out of the screen.
        editor.OnClickBack();
        UIManager.Instance.confirmationDialog.OnNoButtonClicked();
        App.Step();
        Assert.Equal(0, manager.skillBase.Position.X);
    }

    /// <summary>The controls of the run are a row of signs for him until then.</summary>
    [Fact]
    public void WhoPlaysWithKeysArrangesInARunWhatFingersWouldSee()
    {
        editor.OnClickBack();
        using var screens = new BattleScreens();
        (ConfigSaveData.Current.joystickPadding, ConfigSaveData.Current.skillPadding) = (40, 25);
        screens.Run();
        var manager = BrindlexTouchManager.Instance;
        var inRow = Bomb.rectTransform.Position;
        Assert.False(manager.joystick.ring.GameObject.ActiveSelf);

        // Lessons have not come to it yet.
        Bomb.Enable = false;
        editor.OnClickCustomControlBtn();
        screens.Run();
        Assert.True(Bomb.Enable);
        Assert.True(manager.joystick.ring.GameObject.ActiveSelf);
        Assert.True(manager.GetComponent<TouchControlsShape>().moveArea.Hits);
        Assert.Equal((40, -25), (manager.joystickParent.Position.X, manager.skillBase.Position.X));
        Assert.NotEqual(inRow, Bomb.rectTransform.Position);

        editor.OnClickBack();
        Assert.False(editor.IsPanelActive());
        screens.Run();
        Assert.Equal((inRow, false), (Bomb.rectTransform.Position, manager.joystick.ring.GameObject.ActiveSelf));
        Assert.False(Bomb.Enable);
    }

    /// <summary>He has five seconds, and friends do not wait while he chooses his controls.</summary>
    [Fact]
    public void WhoFallsWhileHeArrangesHisControlsIsAskedWhetherHeRisesAndKeepsWhatHeHasDone()
    {
        using var screens = new BattleScreens();
        GameInput.Configure();
        RewiredInputManager.Instance.Init();
        screens.Run(0.5f);
        var (arranging, choosing) = (UIManager.Instance.customControl, UIManager.Instance.controlRemapping);
        arranging.OnClickCustomControlBtn();
        var moved = Bomb.rectTransform.Position += new Vector2(30, 0);
        screens.Windows.ShowRelivePanel(true, screens.Player);
        Assert.False(arranging.IsPanelActive());
        Assert.Equal(moved, ConfigSaveData.Current.touchUIRightHandSaveData.Find(static entry => entry.buttonType == TouchButtonType.Bomb).position);

        choosing.Open(0);
        choosing.ShowRestorePanel();
        screens.Windows.ShowRelivePanel(true, screens.Player);
        Assert.Equal((false, false), (choosing.IsPanelActive(), UIManager.Instance.confirmationDialog.IsPanelActive()));

        screens.Windows.ShowSetting(true);
        GameManager.Instance.ClearPause();
        screens.Windows.GetWindow<PortraitUIMobileSetting>().BackToHall();
        Assert.True(UIManager.Instance.confirmationDialog.IsPanelActive());
        screens.Windows.ShowRelivePanel(true, screens.Player);
        Assert.False(UIManager.Instance.confirmationDialog.IsPanelActive());
    }

    /// <summary>He could not leave it any more, nor reach what came after.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoArrangesHisControlsWhenARunWithFriendsBeginsOrEndsIsNotHeldThere(bool begins)
    {
        using var screens = new BattleScreens();
        var editor = UIManager.Instance.customControl;
        screens.Run();
        editor.OnClickCustomControlBtn();
        screens.Run();
        Bomb.rectTransform.Position += new Vector2(30, 0);
        editor.OnClickBack();
        Assert.True(UIManager.Instance.confirmationDialog.IsPanelActive());
        if (begins)
        {
            InGameUIManager.Create();
        }
        else
        {
            GameObject.Destroy(screens.Windows.GameObject);
        }

        App.Step();
        App.Step();
        Assert.Equal((false, false), (editor.IsPanelActive(), UIManager.Instance.confirmationDialog.IsPanelActive()));
        Assert.Null(InputLimits.Player);
    }
}
