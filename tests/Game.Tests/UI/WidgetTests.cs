/*
 * Tests single widgets on an otherwise empty canvas: figures, timers, the level bar, prices, unit
 * cells, toggles, tweens and localized texts. The constructor creates the headless app and the
 * canvas, and Add hangs objects with a UIRect beneath it; tests that use ready-made layouts
 * register components and clear the layouts themselves. Widgets that read their fields on starting
 * are built under an inactive object, which is activated once the fields are set. Expected numbers
 * come from small calculations that the data rows spell out.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using PewterTools.Localization;
using Xunit;
using KeyboardKey = Raylib_cs.KeyboardKey;
using Localization = PewterTools.Localization.Localization;
using TweenMoveRelative = Brindlex.Tweens.TweenMoveRelative;

namespace Brindlex.Tests;

public class WidgetTests
{
    private readonly Canvas canvas;

    public WidgetTests()
    {
        App.Headless(1080, 1920);
        canvas = Canvas.Create("canvas");
    }

    /// <summary>
    /// Without a parent the object goes straight under the canvas. The UIRect is added here because
    /// widgets put on the object later look for it.
    /// </summary>
    private GameObject Add(string name, Transform parent = null)
    {
        var obj = new GameObject(name, parent ?? canvas.Transform);
        obj.AddComponent<UIRect>();
        return obj;
    }

    /// <summary>An agent waves once, then idles; in a story he only idles.</summary>
    [Fact]
    public void AFigureGreetsAndThenIdles()
    {
        var graphic = Add("figure").AddComponent<SkeletonGraphic>();
        var figure = graphic.GameObject.AddComponent<UIMobilePlayerDisplay>();
        figure.ChangeSkin(2, false);
        // The index counts from zero while the skin names count from one, so 2 gives
        // "hole_role03".
        Assert.Equal(("f0_cmn_idle_01", "hole_role03"), (Playing(), graphic.Player.Skeleton.Skin.Name));
        // Moving the player just past the end of the greeting is enough to reach the second idle
        // animation.
        graphic.Player.Update(graphic.Player.State.GetCurrent(0).Animation.Duration + 0.1f);
        Assert.Equal("f0_cmn_idle_02", Playing());
        var state = graphic.Player.State;
        figure.ChangeSkin(2, true);
        // Asking for the skin already worn must keep the same animation state, so the figure does
        // not start again. A different skin in a story goes directly to the second animation, at
        // track index 1.
        Assert.Same(state, graphic.Player.State);
        figure.ChangeSkin(0, true);
        Assert.Equal(("f0_cmn_idle_02", 1), (Playing(), figure.CurTrackIndex));

        // Reads through graphic.Player at each call, because a change of skin may put another
        // player in its place.
        string Playing() => graphic.Player.State.GetCurrent(0).Animation.Name;
    }

    /// <summary>
    /// Seconds are rounded up first and the bar follows from the result, cut to a whole percentage:
    /// 0.4 becomes 1, and 1 of 60 gives 1. From an hour on the text shows hours and minutes, so
    /// 3661 seconds read "01:01" and 3661 of 7200 give 50. Negative time counts as zero.
    /// </summary>
    [Theory]
    [InlineData(59.2f, 60, "01:00", 100)]
    [InlineData(0.4f, 60, "00:01", 1)]
    [InlineData(-3, 60, "00:00", 0)]
    [InlineData(3661, 7200, "01:01", 50)]
    public void TimerRoundsUp(float left, float full, string text, float bar)
    {
        var timer = Add("timer").AddComponent<UITimerCounter>();
        timer.countDownText = Add("text").AddComponent<Label>();
        timer.countDownBar = Add("bar").AddComponent<ValueBar>();
        timer.UpdateTime(left, full);
        Assert.Equal((text, bar), (timer.countDownText.Text, timer.countDownBar.Value));
    }

    /// <summary>
    /// The notes run from step 1 to step 9, so the value is (rooms - 1) / 8 in percent: room 7
    /// gives 6 / 8 = 75. Room 0 gives -12.5, cut to -12, and what lies beyond the last step stays
    /// at 100.
    /// </summary>
    [Theory]
    [InlineData(0, -12)]
    [InlineData(1, 0)]
    [InlineData(7, 75)]
    [InlineData(9, 100)]
    [InlineData(40, 100)]
    public void LevelBarFollowsTheRoute(int rooms, float value)
    {
        var root = Add("level");
        // The bar is kept inactive until its templates and energy bar are assigned, so that it
        // does not start with empty fields.
        root.SetActive(false);
        var level = root.AddComponent<LevelBar>();
        level.energyBar = Add("bar", root.Transform).AddComponent<ValueBar>();
        level.energyBar.GetComponent<UIRect>().Size = new Vector2(400, 40);
        CommonGadget Marker()
        {
            var gadget = Add("marker", root.Transform).AddComponent<CommonGadget>();
            gadget.objs = [Add("ahead", gadget.Transform), Add("passed", gadget.Transform)];
            return gadget;
        }

        (level.portalTemplate, level.riftTemplate, level.bossTemplate) = (Marker(), Marker(), Marker());
        root.SetActive(true);
        level.SetRouteNotes(new[] { 1, 5, 9 }.Select(step => new RouteNoteInfo { spawnerDataType = ESpawnerDataType.Rift, step = step }).ToList());
        level.SetExploreRoomCount(rooms);
        Assert.Equal(value, level.energyBar.Value);
        // The last child is the marker of the last step. On a bar 400 wide, measured from its
        // middle, it stands at 200, and its second object, "passed", shows from room 9 on.
        var last = root.Transform.GetChild(root.Transform.ChildCount - 1);
        Assert.Equal(200, last.LocalPosition.X);
        Assert.Equal(rooms >= 9, last.GetChild(1).GameObject.ActiveSelf);
    }

    [Theory]
    [InlineData(30099, "buyBtnNode", "$0.99", false)]
    [InlineData(10010, "buyBtnNode", "10", true)]
    [InlineData(2, "freeBtnNode", "", true)]
    [InlineData(1, "freeGetBtnNode", "", true)]
    [InlineData(-5, "freeGetBtnNode", "", true)]
    public void EachKindOfPriceHasItsOwnButton(int row, string button, string text, bool hasIcon)
    {
        GameComponents.Register();
        Layouts.Clear();
        ContentDatabases.LoadContent();
        var price = Layouts.Create("cells/price", canvas.Transform).GetComponent<UICommonCurrency>();
        price.RefreshCurrency(row);
        Button[] buttons = [price.buyBtnNode, price.freeBtnNode, price.freeGetBtnNode];
        // Assert.Single with a condition fails when no button or more than one is active, so this
        // also proves that the other two are hidden.
        Assert.Equal(button, Assert.Single(buttons, static shown => shown.GameObject.ActiveSelf).GameObject.Name);
        Assert.Equal((text, hasIcon), (price.priceLabel.Text, price.currencyIcon.GameObject.ActiveSelf));
    }

    /// <summary>It may end over the window that it has opened, which the player closes by a key.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void ALongPressIsNoClickButTheKeyAfterItIs(bool opensWindow, bool byKey)
    {
        GameInput.Configure();
        GameComponents.Register();
        Layouts.Clear();
        var cell = Layouts.Create("cells/unit", canvas.Transform).GetComponent<PortraitUIMobileUnitDisplay>();
        // The window is a second cell from the same layout, created later under the same canvas,
        // so when the hold opens it, the release can happen over it.
        var (clicks, holds, window) = (0, 0, Layouts.Create("cells/unit", canvas.Transform));
        window.SetActive(false);
        cell.RefreshUI(1, false, () => clicks++);
        cell.OnHold = () =>
        {
            holds++;
            window.SetActive(opensWindow);
        };
        // The centre of the cell goes from its own coordinates to world coordinates and then to
        // pixels, which is what the mouse position is given in.
        Input.SetMouse(Vector2.Transform(Vector2.Transform(cell.GetComponent<UIRect>().Rect.Center, cell.Transform.WorldMatrix), canvas.ToPixels));
        App.Step(0.1f);
        UIEvents.Select(cell.GameObject);
        Press(true);
        // Ten frames of 0.1 seconds make the press long enough to count as held. The hold must be
        // reported once, however long the press goes on, and the release must not add a click.
        for (var i = 0; i < 10; i++)
        {
            App.Step(0.1f);
        }

        Press(false);
        App.Step(0.1f);
        Assert.Equal((1, 0), (holds, clicks));
        window.SetActive(false);
        App.Step(0.1f);
        // If the hold left its click suppression behind, the first key here would be swallowed and
        // the count would be 1. Enter and E must give one click apiece, without a second hold.
        foreach (var key in new[] { KeyboardKey.Enter, KeyboardKey.E })
        {
            Input.SetKey(key, true);
            App.Step(0.1f);
            Input.SetKey(key, false);
            App.Step(0.1f);
            App.Step(0.1f);
        }

        Assert.Equal((1, 2), (holds, clicks));

        void Press(bool down)
        {
            if (byKey)
            {
                Input.SetKey(KeyboardKey.Enter, down);
            }
            else
            {
                Input.SetMouseButton(0, down);
            }
        }
    }

    [Fact]
    public void SingleChoiceKeepsOneSwitchOn()
    {
        var (group, toggles) = AddToggles(false);
        Assert.Equal([true, false, false], toggles.Select(static toggle => toggle.IsOn));
        var heard = new List<string>();
        for (var i = 0; i < 3; i++)
        {
            // The loop variable is shared by the handlers, so without this copy they would report
            // 3 instead of their own number.
            var number = i;
            toggles[i].onValueChanged += on => heard.Add($"{number}{on}");
        }

        // Switching off the chosen toggle is refused without a sound, since that would leave none
        // on. Choosing another reports the old one going off before the new one comes on.
        toggles[0].IsOn = false;
        Assert.Empty(heard);
        toggles[1].IsOn = true;
        Assert.Equal(["0False", "1True"], heard);
        // Direct value changes and switching off through the group go round the usual setter;
        // still one toggle must be left on, here the first.
        toggles[0].DoValueChanged(true);
        toggles[2].DoValueChanged(true);
        group.Switch(toggles[1], false);
        Assert.Equal([true, false, false], toggles.Select(static toggle => toggle.IsOn));
    }

    [Fact]
    public void CheckBoxesAreIndependent()
    {
        // No toggle is chosen for the player in this mode: the first one, which is not touched,
        // stays off.
        var (_, toggles) = AddToggles(true);
        toggles[2].IsOn = true;
        toggles[1].IsOn = true;
        toggles[2].IsOn = false;
        Assert.Equal([false, true, false], toggles.Select(static toggle => toggle.IsOn));
        Assert.True(toggles[1].onDisplay.ActiveSelf);
    }

    /// <summary>
    /// Ten steps of 0.125 make 1.25 seconds, so the second loop stands at 0.25, which EaseInQuad
    /// turns into 0.0625. Over a distance of 10, Restart gives 0.625, Incremental 10 + 0.625 and
    /// Reverse 10 - 0.625. PingPong runs the time backwards instead: 0.75 squared is 0.5625, hence
    /// 5.625.
    /// </summary>
    [Theory]
    [InlineData(LoopType.PingPong, 5.625f)]
    [InlineData(LoopType.Reverse, 9.375f)]
    [InlineData(LoopType.Restart, 0.625f)]
    [InlineData(LoopType.Incremental, 10.625f)]
    public void SecondLoopRunsByItsKind(LoopType kind, float x)
    {
        var obj = new GameObject("moved");
        obj.SetActive(false);
        var tween = obj.AddComponent<TweenMoveRelative>();
        (tween.moveRelative, tween.duration, tween.loopType, tween.easeType) = (new Vector3(10, 0, 0), 1, kind, GameLogic.Ease.EaseInQuad);
        var ended = new List<int>();
        tween.onLoopEnd += ended.Add;
        obj.SetActive(true);
        for (var i = 0; i < 10; i++)
        {
            App.Step(0.125f);
        }

        Assert.Equal(x, obj.Transform.LocalPosition.X, 2);
        // The end of a loop is reported once, with the index 0 of the first loop; the second is
        // still running.
        Assert.Equal([0], ended);
    }

    [Fact]
    public void ContentTextsFollowTheLanguageAndFallBackToEnglish()
    {
        var database = LocalizationDatabase.Instance;
        database.SetValue("Test", "sword.Name", database.GetLanguageIndex("english"), " Sword ");
        database.SetValue("Test", "sword.Name", database.GetLanguageIndex("schinese"), "剑。\r");
        database.SetValue("Test", "sword2.Name", 0, "Other");
        database.SetValue("Test", "sword.Description", 0, "Cuts");
        // "sword.Description" was added last but is listed beside "sword.Name", so entries with
        // the same beginning stay together.
        Assert.Equal(["sword.Name", "sword.Description", "sword2.Name"], database.data["Test"].list.Select(static entry => entry.key));
        LocalizationConfig.SetCurrentLanugae("klingon");
        // An unknown language falls back to the English text, which comes back without the blanks
        // around it. The Chinese text further down loses its closing full stop and carriage return
        // in the same way.
        Assert.Equal("Sword", Localization.GetByPath("Test/sword.Name", null));
        Assert.Equal("none", Localization.GetByPath("Test", "none"));
        database.RefreshData();
        LocalizationConfig.SetCurrentLanugae("schinese");
        Assert.Equal("剑", Localization.Get("Test", "sword.Name", null));
        // Language, database and the dirty flag are static, so they are reset for the tests that
        // follow.
        LocalizationConfig.SetCurrentLanugae("english");
        LocalizationDatabase.Clear();
        Localization.isDirty = true;
    }

    /// <summary>
    /// Builds three toggles under an inactive root and activates it last, so that the group starts
    /// with its mode set and its toggles complete.
    /// </summary>
    private (CustomUIToggleGroup Group, CustomUIToggle[] Toggles) AddToggles(bool boxes)
    {
        var root = Add("group");
        root.SetActive(false);
        var group = root.AddComponent<CustomUIToggleGroup>();
        group.isCheckbox = boxes;
        var toggles = new CustomUIToggle[3];
        for (var i = 0; i < 3; i++)
        {
            var obj = Add("toggle", root.Transform);
            toggles[i] = obj.AddComponent<CustomUIToggle>();
            (toggles[i].onDisplay, toggles[i].offDisplay) = (Add("on", obj.Transform), Add("off", obj.Transform));
        }

        root.SetActive(true);
        return (group, toggles);
    }
}
