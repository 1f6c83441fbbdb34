/*
 * Checks how controls answer to mouse, touch and keys: clicks, scrolling, windows that limit
 * input, the choice made by keys, text fields, toggles and touch controls. A test builds its
 * controls from markup with UIFixture, feeds Input by hand and lets App.Step carry it to the
 * controls, then reads clicks, positions or UIEvents.Selected. Input given without a step in
 * between stands for several events inside one frame, and many tests depend on that difference.
 * The helpers at the end press keys: Tap spreads a press over two frames, while Press leaves the
 * frames to the caller and is followed by Wait.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Raylib_cs;
using Xunit;

namespace Gravenmoor.Engine.Tests;

public class ControlTests
{
    /// <summary>
    /// Finds a control by its name however deep it lies, so the markup can nest freely as long as
    /// the names asked for differ.
    /// </summary>
    private static GameObject Find(GameObject root, string name) => root.Transform.FindDeep(name).GameObject;

    [Fact]
    public void ClickNeedsPressAndReleaseOnTheSameControl()
    {
        var ui = new UIFixture();
        var root = ui.Build("<node anchor='fill'><button name='a' size='200,100'/><button name='b' size='200,100' pos='0,300'/></node>");
        var clicks = new List<string>();
        Find(root, "a").GetComponent<Button>().OnClick += () => clicks.Add("a");
        Find(root, "b").GetComponent<Button>().OnClick += () => clicks.Add("b");
        ui.Click(Find(root, "a"));
        ui.Press(Find(root, "a"));
        // The button is still down, so this moves the pointer from one control to the other. The
        // release then lies on "b" while the press was on "a", and neither may count it.
        ui.Press(Find(root, "b"));
        UIFixture.Release();
        Assert.Equal(["a"], clicks);

        Find(root, "b").GetComponent<Button>().Interactable = false;
        ui.Click(Find(root, "b"));
        // Switching off the group on the root has to reach the button beneath, although the button
        // itself stays interactable.
        root.GetOrAddComponent<UIGroup>().Interactable = false;
        ui.Click(Find(root, "a"));
        Assert.Equal(["a"], clicks);
    }

    /// <summary>All of it between two pictures, which may take long.</summary>
    [Theory]
    [InlineData(0, 1, false)]
    [InlineData(300, 0, true)]
    public void WhatAFingerDoesWithinAFrameIsATapOrAWipe(int way, int clicks, bool wipes)
    {
        var ui = new UIFixture();
        var root = ui.Build("<node anchor='fill'><scroll name='list' size='400,600'><node size='400,2000'><button name='a' size='400,2000'/></node></scroll></node>");
        var (list, clicked) = (Find(root, "list").GetComponent<ScrollRect>(), 0);
        Find(root, "a").GetComponent<Button>().OnClick += () => clicked++;
        var (at, before) = (ui.PixelsOf(Find(root, "list")).Center, list.Content.Position);
        // Down, move and up come without a step between them. With no way between down and up it
        // has to be a click that leaves the list alone, and with 300 a wipe that clicks nothing.
        Input.BeginTouch(7, at);
        Input.MoveTouch(7, at - new Vector2(0, way));
        Input.EndTouch(7);
        // Several frames pass so that the whole touch can take effect. Afterwards no touch may be
        // left over.
        App.Step();
        App.Step();
        App.Step();
        Assert.Equal((clicks, wipes, 0), (clicked, list.Content.Position != before, Input.Touches.Length));
    }

    /// <summary>What rests or hardly moves is aimed at, as is what lies elsewhere.</summary>
    [Theory]
    [InlineData("vertical", 9000, 0, -300, 0, "row", "")]
    [InlineData("vertical", 9000, 0, -300, 0, "outside", "outside")]
    [InlineData("vertical", 9000, 0, -300, 120, "row", "row")]
    [InlineData("vertical", 9000, -300, 0, 0, "row", "row")]
    [InlineData("vertical", 600, 0, -300, 0, "row", "row")]
    [InlineData("horizontal", 9000, -300, 0, 0, "row", "")]
    [InlineData("horizontal", 9000, 0, -300, 0, "row", "row")]
    public void APressThatStopsAListMeansNothingThatComesBy(string direction, int length, int x, int y, int frames, string pressed, string heard)
    {
        // A wipe by x and y sets the list flying, then the given number of frames pass, then comes
        // a press. Only a press on a list in flight is used up by stopping it. The row is heard
        // after 120 frames of rest, after a wipe across the direction of the list, or when the row
        // of 600 fits the view and there is nothing to scroll. The button outside is heard even
        // while the list flies.
        var ui = new UIFixture();
        var root = ui.Build(
            $"<node anchor='fill'><scroll name='list' direction='{direction}' size='600,600'><vbox><button name='row' size='{length},{length}'/></vbox></scroll><button name='outside' size='300,100' pos='0,500'/></node>");
        var (list, clicked) = (Find(root, "list").GetComponent<ScrollRect>(), "");
        foreach (var name in new[] { "row", "outside" })
        {
            // A foreach variable is new in each round, so each handler adds its own name.
            Find(root, name).GetComponent<Button>().OnClick += () => clicked += name;
        }

        var middle = ui.PixelsOf(Find(root, "list")).Center;
        // Seven positions, from the middle to the full way in six equal parts: 300 goes by 50 at a
        // time, as a drag does.
        for (var i = 0; i <= 6; i++)
        {
            UIFixture.Press(middle + new Vector2(x, y) * i / 6);
        }

        UIFixture.Release();
        for (var i = 0; i < frames; i++)
        {
            App.Step();
        }

        UIFixture.Press(pressed == "row" ? middle : ui.PixelsOf(Find(root, pressed)).Center);
        // Taken while the pointer is down. Where the press only stopped the list, it must still
        // stand here after the release.
        var held = list.Content.Position;
        UIFixture.Release();
        Assert.Equal(heard, clicked);
        if (heard == "")
        {
            Assert.Equal(held, list.Content.Position);
        }
    }

    /// <summary>However long a picture takes, and though a finger trembles as it is lifted.</summary>
    [Theory]
    [InlineData(1 / 60f, 0, 0, true)]
    [InlineData(0.2f, 0, 0, true)]
    [InlineData(1 / 60f, 12, 0, false)]
    [InlineData(1 / 60f, 12, 2, false)]
    public void AListFliesOnFromAWipeButNotFromWhereItWasHeld(float frame, int framesHeld, int tremble, bool flies)
    {
        var ui = new UIFixture();
        var view = ui.Build("<scroll size='600,600'><vbox><node size='600,9000'/></vbox></scroll>");
        var (list, at) = (view.GetComponent<ScrollRect>(), ui.PixelsOf(view).Center);
        Input.BeginTouch(1, at);
        App.Step(frame);
        // The list follows the finger by 100 a frame, whether a frame takes a sixtieth or a fifth
        // of a second.
        for (var i = 1; i <= 3; i++)
        {
            Input.MoveTouch(1, at - new Vector2(0, 100 * i));
            App.Step(frame);
        }

        // The finger rests on the list. After 12 such frames the speed of the wipe must be
        // forgotten.
        for (var i = 0; i < framesHeld; i++)
        {
            App.Step(frame);
        }

        // Moves and lifts within one frame. A tremble of 2 right before the end must not count as
        // a new wipe after the rest.
        Input.MoveTouch(1, at - new Vector2(0, 300 + tremble));
        Input.EndTouch(1);
        App.Step(frame);
        var held = list.Content.Position.Y;
        for (var i = 0; i < 60; i++)
        {
            App.Step();
        }

        // Measured over 60 further frames: more than 50 is taken as flight.
        Assert.Equal(flies, list.Content.Position.Y - held > 50);
    }

    [Fact]
    public void AFingerPressesWhatLiesInAListThatAnotherOneHolds()
    {
        var ui = new UIFixture();
        var list = ui.Build("<scroll size='600,600'><vbox><button name='row' size='600,9000'/></vbox></scroll>");
        var (middle, clicked) = (ui.PixelsOf(list).Center, 0);
        Find(list, "row").GetComponent<Button>().OnClick += () => clicked++;
        Input.BeginTouch(1, middle);
        App.Step();
        // The first finger drags the list and so gives up any press on the row. The one click
        // expected at the end can only come from the second finger, which goes down and up on the
        // same spot while the first still holds.
        Input.MoveTouch(1, middle - new Vector2(0, 200));
        App.Step();
        Input.BeginTouch(2, middle);
        App.Step();
        Input.EndTouch(2);
        App.Step();
        Input.EndTouch(1);
        App.Step();
        Assert.Equal(1, clicked);
    }

    /// <summary>Neither the button below a window that the first click has closed, nor the one of a window that it has opened.</summary>
    [Fact]
    public void ADoubleClickMeansNothingThatItsFirstClickHasBrought()
    {
        var ui = new UIFixture();
        var root = ui.Build("<node anchor='fill'><button name='below' size='300,300'/><button name='above' size='200,100'/></node>");
        var (below, above, clicks) = (Find(root, "below"), Find(root, "above"), 0);
        below.GetComponent<Button>().OnClick += () => clicks++;
        above.GetComponent<Button>().OnClick += () => above.SetActive(false);
        // This click hides "above", and the next one falls on "below" at the same spot. It came
        // too soon to be meant for it.
        ui.Click(above);
        ui.Click(above);
        Assert.Equal(0, clicks);

        Wait();
        // "above" stays hidden, but its place is still used as the target. Both clicks reach
        // "below", which has lain there for 0.4 seconds by now, so two quick clicks on it both
        // count.
        ui.Click(above);
        ui.Click(above);
        Assert.Equal(2, clicks);

        // The picture that shows what the first click has brought takes long, and the second was made before it was there.
        above.SetActive(true);
        Wait();
        ui.Click(above);
        // A frame of 0.25 seconds lies between the clicks. Time alone must not make the second one
        // count, as the player could not yet see the change.
        App.Step(0.25f);
        ui.Click(above);
        Assert.Equal(2, clicks);

        // Nor does any of several that all came while a picture stood.
        above.SetActive(true);
        Wait();
        Input.SetMouse(ui.PixelsOf(above).Center);
        // Three whole clicks wait before the first frame. The first closes "above", and the other
        // two must not reach "below" afterwards, even though one of the frames that follow is
        // long.
        for (var i = 0; i < 3; i++)
        {
            Input.SetMouseButton(0, true);
            Input.SetMouseButton(0, false);
        }

        for (var frame = 0; frame < 8; frame++)
        {
            App.Step(frame == 2 ? 0.25f : 1 / 60f);
        }

        Assert.Equal(2, clicks);

        static void Wait()
        {
            App.Step(0.2f);
            App.Step(0.2f);
        }
    }

    /// <summary>The title is entered by a click anywhere, and the hall has a button there that costs something. Elsewhere, and in a fight, nobody waits.</summary>
    [Theory]
    [InlineData(0, true, 0, 0.6f, 0)]
    [InlineData(0, true, 0, 1, 1)]
    [InlineData(0, true, 6, 0.6f, 0)]
    [InlineData(0, true, 6, 1, 1)]
    [InlineData(100, true, 0, 0.6f, 1)]
    [InlineData(0, false, 0, 0.6f, 1)]
    [InlineData(0, false, 6, 0.6f, 1)]
    public void ASecondClickMeansNothingThatAnotherSceneHasBroughtThere(int aside, bool isHall, int clicksWhileItLoads, float pause, int expected)
    {
        var ui = new UIFixture();
        // Both buttons lie on the same spot. The second stays inactive until the new scene is
        // taken as loaded.
        var (before, after) = (ui.Build("<button size='500,500'/>"), ui.Build("<button size='500,500' active='false'/>", "after"));
        var (at, clicks) = (ui.PixelsOf(before).Center, 0);
        before.GetComponent<Button>().OnClick += () =>
        {
            // The click stands for a change of scene: its own button goes, and FreeNavigation
            // tells whether the new scene is a hall, where a second click on the same spot has to
            // wait.
            UIEvents.BeginScene();
            GameObject.Destroy(before);
            UIEvents.FreeNavigation = isHall;
        };
        after.GetComponent<Button>().OnClick += () => clicks++;
        Click();
        // Clicks that fall on nothing while the scene loads. Six of them take 1.8 seconds, and
        // still a pause of 0.6 is too short afterwards, so the wait does not simply run from the
        // start of the scene.
        for (var i = 0; i < clicksWhileItLoads; i++)
        {
            Wait(0.3f);
            Click();
        }

        after.SetActive(true);
        Wait(pause);
        // The local function reads the same variable, so only the last click is shifted. At 100
        // aside it is clearly aimed at something else and counts without the wait.
        at.X += aside;
        Click();
        Assert.Equal(expected, clicks);

        void Click()
        {
            UIFixture.Press(at);
            UIFixture.Release();
        }

        static void Wait(float seconds)
        {
            // Goes in small frames of 0.05, so that no single long frame decides the outcome.
            for (var passed = 0f; passed < seconds; passed += 0.05f)
            {
                App.Step(0.05f);
            }
        }
    }

    /// <summary>However near to each other.</summary>
    [Fact]
    public void TwoQuickClicksPressTwoButtonsThatBothLayThere()
    {
        var ui = new UIFixture();
        var root = ui.Build("<hbox anchor='center' gap='0'><button name='left' size='300,300'/><button name='right' size='300,300'/></hbox>");
        var clicked = new List<string>();
        // The buttons touch in the middle of the box, so the two clicks lie only 6 pixels apart
        // and one frame after the other. Both count because neither button was brought by the
        // other's click.
        foreach (var (name, x) in new[] { ("left", -3), ("right", 3) })
        {
            var button = Find(root, name);
            button.GetComponent<Button>().OnClick += () => clicked.Add(name);
            Input.SetMouse(ui.PixelsOf(root).Center + new Vector2(x, 0));
            Input.SetMouseButton(0, true);
            App.Step();
            Input.SetMouseButton(0, false);
            App.Step();
        }

        Assert.Equal(["left", "right"], clicked);
    }

    /// <summary>
    /// The order of preference: an ordinary button first, then one that keys otherwise skip, and
    /// one marked as last only when there is nothing else.
    /// </summary>
    [Theory]
    [InlineData("<button name='wallet' last='true'/><button name='free'/><button name='close' navigation='false'/>", "free")]
    [InlineData("<button name='wallet' last='true'/><button name='close' navigation='false'/>", "close")]
    [InlineData("<button name='wallet' last='true'/>", "wallet")]
    public void KeysDoNotBeginWithWhatOnlyLeadsElsewhere(string buttons, string begins)
    {
        UIEvents.SelectFirst(new UIFixture().Build($"<hbox anchor='fill'>{buttons}</hbox>"));
        Assert.Equal(begins, UIEvents.Selected.Name);
    }

    [Fact]
    public void KeysReturnToWhatLayBeneathAWindow()
    {
        var ui = new UIFixture();
        var root = ui.Build("<node anchor='fill'><button name='below' size='300,300' pos='0,500'/><button name='late' size='300,300' pos='0,-500'/><node name='window' size='200,100'><button name='inside' size='200,100'/></node></node>");
        var window = Find(root, "window");
        UIEvents.Select(Find(root, "below"));
        InputLimits.LimitUI(window);
        // The window now holds the input, so the keys begin inside it, while "below" is remembered
        // for the return.
        UIEvents.SelectFirst(window);
        Assert.Equal("inside", UIEvents.Selected.Name);

        // Whoever selects something beneath has to wait.
        UIEvents.Select(Find(root, "late"));
        Assert.Equal("inside", UIEvents.Selected.Name);
        InputLimits.ReleaseUI(window);
        window.SetActive(false);
        App.Step();
        // The request made while the window was open replaces the remembered place, so the keys go
        // to "late" and not back to "below".
        Assert.Equal("late", UIEvents.Selected.Name);
    }

    /// <summary>Also where another window tells of what was done, and on a page that is no window.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void WhenAPressedButtonGoesKeysStayBesideIt(bool isWindow, bool opens)
    {
        var ui = new UIFixture();
        var root = ui.Build("<node anchor='fill'><vbox name='window'><button name='first' size='300,100'/><button name='above' size='300,100'/><button name='pressed' size='300,100'/></vbox><node name='news' size='200,100'/></node>");
        var (pressed, news) = (Find(root, "pressed"), Find(root, "news"));
        if (isWindow)
        {
            InputLimits.LimitUI(Find(root, "window"));
        }

        pressed.GetComponent<Button>().OnClick += () =>
        {
            // The button hides itself inside its own click, so the selection is lost while the key
            // is still down. In one case another window takes the input at the same moment.
            pressed.SetActive(false);
            if (opens)
            {
                InputLimits.LimitUI(news);
            }
        };
        UIEvents.Select(pressed);
        UIEvents.ShowFocus();
        Input.SetKey(KeyboardKey.Enter, true);
        App.Step();
        Input.SetKey(KeyboardKey.Enter, false);
        App.Step();
        // Where the news never opened there is no limit to end, and the release must change
        // nothing.
        InputLimits.ReleaseUI(news);
        App.Step();
        // The neighbour next to the pressed button is expected, not the first one of the column.
        Assert.Equal("above", UIEvents.Selected.Name);
    }

    /// <summary>It has not moved while a friend at the same device chose.</summary>
    [Fact]
    public void WhereKeysStandIsStillSeenWhenTheMouseIsHeardAgain()
    {
        var ui = new UIFixture();
        InputMap.Configure(new InputConfig { Seats = 2 }.Add(InputActionType.Axis, 0, "UIHorizontal", "UIVertical").Add(InputActionType.Button, 0, "UISubmit"));
        // Only the first seat has the keyboard. When the second player is the only one heard, the
        // keys belong to nobody who may choose.
        InputMap.Player(0).AddController(InputMap.Keyboard, true);
        ui.Build("<node anchor='fill'><button size='200,100'/></node>");
        UIEvents.ShowFocus();
        // First only the second player may choose, then, with null, nobody in particular.
        foreach (var chooser in new[] { InputMap.Player(1), null })
        {
            UIEvents.OnlyPlayer = chooser;
            App.Step();
            // Emptying the selection imitates its loss. The step after it has to put one back in
            // either round.
            UIEvents.Select(null);
            App.Step();
            Assert.NotNull(UIEvents.Selected);
        }
    }

    /// <summary>Its cards may come later.</summary>
    [Fact]
    public void KeysReturnFromAWindowThatHadNothingToChoose()
    {
        var ui = new UIFixture();
        var root = ui.Build("<node anchor='fill'><vbox><button size='300,100'/><button name='below' size='300,100'/></vbox><node name='window' size='200,100'/></node>");
        var window = Find(root, "window");
        UIEvents.Select(Find(root, "below"));
        InputLimits.LimitUI(window);
        // The window has no control yet, so this finds nothing. That must not wipe out the memory
        // of "below", to which the keys return after the release.
        UIEvents.SelectFirst(window);
        App.Step();
        InputLimits.ReleaseUI(window);
        App.Step();
        Assert.Equal("below", UIEvents.Selected?.Name);
    }

    /// <summary>What led to an advert and is gone since then is forgotten when keys go on elsewhere in its window.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void KeysGoOnBesideWhatWasTakenLast(bool closesFirst)
    {
        var ui = new UIFixture();
        // The heights matter: "more" lies at -700 with "other" next to it at -500, while "first"
        // and "second" are far above at 600 and 300. A return beside the vanished "more" would
        // therefore end on "other".
        var root = ui.Build("<node anchor='fill'><node name='offer' anchor='fill'><button name='first' size='200,200' pos='0,600'/><button name='second' size='200,200' pos='0,300'/><button name='other' size='200,100' pos='0,-500'/><button name='more' size='200,100' pos='0,-700'/></node><node name='advert' size='200,100'><button size='200,100'/></node></node>");
        var (offer, advert) = (Find(root, "offer"), Find(root, "advert"));
        InputLimits.LimitKeys(offer);
        UIEvents.Select(Find(root, "more"));
        InputLimits.LimitKeys(advert);
        UIEvents.SelectFirst(advert);
        App.Step();
        // In one case the advert is hidden before the offer chooses anew, in the other it is still
        // shown and holds the keys meanwhile.
        advert.SetActive(!closesFirst);
        Find(root, "more").SetActive(false);
        // Asked for while the advert still limits the keys, so the choice can only be kept for
        // later. It has to replace "more", which is gone, and gives "first" after the release.
        UIEvents.SelectFirst(offer);
        InputLimits.ReleaseKeys(advert);
        advert.SetActive(false);
        App.Step();
        Assert.Equal("first", UIEvents.Selected?.Name);
        UIEvents.ShowFocus();
        // Now the control taken last is "first", and the nearest to it is "second".
        Find(root, "first").SetActive(false);
        App.Step();
        Assert.Equal("second", UIEvents.Selected?.Name);
    }

    /// <summary>The answer to a question may close the window that has asked, such as that of a letter which is thrown away.</summary>
    [Fact]
    public void AWindowThatOpensAgainBeginsAtItsFirstControl()
    {
        var root = new UIFixture().Build(
            "<node anchor='fill'><node name='page' size='500,500'><button name='door' size='100,100'/></node><node name='letter' active='false' size='400,400'><button name='take' size='100,100'/><button name='throw' size='100,100' pos='0,-150'/></node><node name='question' active='false' size='300,300'><button name='yes' size='100,100'/></node></node>");
        InputLimits.LimitKeys(Find(root, "page"));
        UIEvents.Select(Find(root, "door"));
        UIEvents.ShowFocus();
        // Two rounds, because only the second can show something left over from the first: the
        // letter was left on "throw" and must still open on "take".
        foreach (var _ in new int[2])
        {
            Open("letter");
            Assert.Equal("take", UIEvents.Selected.Name);
            UIEvents.Select(Find(root, "throw"));
            Open("question");
            Assert.Equal("yes", UIEvents.Selected.Name);
            // The letter is closed before the question that lies above it. The keys must not fall
            // back into the letter, but go on to the page.
            foreach (var window in new[] { Find(root, "letter"), Find(root, "question") })
            {
                window.SetActive(false);
                InputLimits.ReleaseKeys(window);
            }

            App.Step();
            Assert.Equal("door", UIEvents.Selected.Name);
        }

        // Nothing selects a control here: the step after the limit has to find the first one by
        // itself.
        void Open(string name)
        {
            Find(root, name).SetActive(true);
            InputLimits.LimitKeys(Find(root, name));
            App.Step();
        }
    }

    [Fact]
    public void KeysChooseFromADropdownAlsoWhereAWindowHasThem()
    {
        var ui = new UIFixture();
        // The toggle inside the list is the pattern for a row and stands for each of the options.
        var root = ui.Build("<node anchor='fill'><dropdown size='400,100'><text name='caption'/><vbox name='list' template='true' size='400,auto'><toggle size='400,88'><text/></toggle></vbox></dropdown></node>");
        var zones = root.GetComponentInChildren<Dropdown>();
        zones.SetOptions(["north", "east", "south"]);
        // The opened list has to count as part of this root, or the limit would keep the keys away
        // from its rows.
        InputLimits.LimitKeys(root);
        UIEvents.Select(zones.GameObject);
        // Enter opens the list, Down goes from "north" to "east", and Enter takes it. That gives
        // Value 1, a closed list and the keys back on the dropdown.
        foreach (var key in new[] { KeyboardKey.Enter, KeyboardKey.Down, KeyboardKey.Enter })
        {
            Input.SetKey(key, true);
            App.Step();
            Input.SetKey(key, false);
            App.Step();
        }

        Assert.Equal((1, false, zones.GameObject), (zones.Value, zones.IsOpen, UIEvents.Selected));
    }

    [Fact]
    public void InputBelongsToTheLastThatLimitsIt()
    {
        var ui = new UIFixture();
        var root = ui.Build("<node anchor='fill'><button name='below' size='300,300' pos='0,500'/><node name='window' size='200,100'><button name='inside' size='200,100'/></node><node name='above' size='10,10' pos='0,-500'/></node>");
        var clicks = 0;
        Find(root, "below").GetComponent<Button>().OnClick += () => clicks++;
        Find(root, "inside").GetComponent<Button>().OnClick += () => clicks += 10;
        var window = Find(root, "window");
        InputLimits.LimitUI(window);
        // Limited twice and released once, the window still holds the input: limits are counted.
        // So the click below is lost and the one inside adds 10.
        InputLimits.LimitUI(window);
        InputLimits.ReleaseUI(window);
        ui.Click(Find(root, "below"));
        ui.Click(Find(root, "inside"));
        Assert.Equal(10, clicks);

        // Above it another has only the keys: the mouse reaches both, and nothing beneath.
        var above = Find(root, "above");
        InputLimits.LimitKeys(above);
        ui.Click(Find(root, "below"));
        ui.Click(Find(root, "inside"));
        // The second click inside brings 20, while the keys belong to the window above. Mouse and
        // keys are limited apart from each other.
        Assert.Equal((20, false), (clicks, InputLimits.CanReceiveKeys(Find(root, "inside"))));
        InputLimits.ReleaseKeys(above);

        // A window that is gone does not lock the player out.
        GameObject.Destroy(window);
        // The destroyed window still had one limit open. After this step it must no longer count,
        // and the click below brings 21.
        App.Step();
        ui.Click(Find(root, "below"));
        Assert.Equal(21, clicks);
    }

    [Fact]
    public void LongListKeepsFewCellsAndLetsGoOfAPressedOneWhenDragged()
    {
        var ui = new UIFixture();
        var obj = ui.Build("<list size='400,500' gap='10'><button size='380,90'><text/></button></list>");
        var list = obj.GetComponent<ScrollList>();
        var clicks = 0;
        var cells = new HashSet<GameObject>();
        // Cells are reused for other rows, so the callback sees the same cell many times. The set
        // lets the handler be added only at first sight; otherwise one click would count several
        // times.
        list.Show(1000, (cell, index) =>
        {
            cell.GetComponentInChildren<Label>().Text = index.ToString();
            if (cells.Add(cell))
            {
                cell.GetComponent<Button>().OnClick += () => clicks++;
            }
        });
        App.Step();
        UIFixture.Press(new Vector2(540, 960));
        // Drags by 300 in ten moves with the button held. The cell under the pointer was pressed
        // at first and has to let go, so no click follows.
        for (var i = 1; i <= 10; i++)
        {
            UIFixture.Press(new Vector2(540, 960 - i * 30));
        }

        UIFixture.Release();
        Assert.Equal(0, clicks);

        // All of a quick wipe may lie between two frames.
        var place = list.Content.Position.Y;
        UIFixture.Press(new Vector2(540, 960));
        // The pointer moves by 40 with no frame before the release, yet this still has to scroll
        // and not click.
        Input.SetMouse(new Vector2(540, 920));
        UIFixture.Release();
        Assert.Equal(0, clicks);
        Assert.True(list.Content.Position.Y > place);
        list.ScrollTo(999, smoothly: false);
        App.Step();
        var labels = new List<Label>();
        list.Content.GameObject.GetComponentsInChildren(labels);
        Assert.Contains(labels, label => label.Text == "999");
        // A row takes 90 and a gap of 10, so 500 show five. A few more may be kept at the edges,
        // but nothing near the thousand rows.
        Assert.InRange(list.Content.Transform.ChildCount, 5, 8);
        ui.Click(labels.First(label => label.Text == "997").GameObject);
        Assert.Equal(1, clicks);

        // Keys stay on the thing on which they stand when all are shown anew.
        list.ScrollTo(992, smoothly: false);
        App.Step();
        var shown = labels.ConvertAll(static label => label.Text);
        // Every cell has to keep the row it had. If the cells changed places, the selected one
        // would suddenly show another row.
        list.Refresh();
        Assert.Equal(shown, labels.ConvertAll(static label => label.Text));
    }

    /// <summary>On broad screens upright windows lie over a page with other units.</summary>
    [Fact]
    public void WhatIsDraggedFollowsThePointerAlsoOverAnotherCanvas()
    {
        var ui = new UIFixture();
        // 400 for a range of 8 means 50 for each unit. From the middle, at 4, a way of 100 to the
        // right gives 6.
        var slider = ui.Build("<slider size='400,100' min='0' max='8'><bar anchor='wide'/><img name='knob'/></slider>").GetComponent<Slider>();
        ui.Add("page", "<hit anchor='fill'/>");
        var broad = Canvas.Create("broad", -1);
        broad.Design = new(1920, 1080);
        Layouts.Create("page", broad.Transform);
        UIFixture.Press(new Vector2(540, 960));
        UIFixture.Press(new Vector2(640, 960));
        Assert.Equal(6, slider.Value, 0.1f);
        // Same x, but 240 further along y and so off the slider and over the page with its other
        // units. The value must not be worked out in those units and has to stay 6.
        UIFixture.Press(new Vector2(640, 1200));
        Assert.Equal(6, slider.Value, 0.1f);

        // From now on the mouse is not heard: a friend's turn has come.
        InputMap.Mouse.Enabled = false;
        // A frame without a mouse must leave the held slider at its value.
        App.Step();
        Assert.Equal(6, slider.Value, 0.1f);
        InputMap.Mouse.Enabled = true;
        UIFixture.Release();
    }

    [Fact]
    public void ArrowsMoveAndEnterClicks()
    {
        var ui = new UIFixture();
        var root = ui.Build("""
            <vbox anchor="center" gap="20">
              <input name="wide" size="600,100"><text name="text"/></input>
              <hbox gap="20"><button name="left" size="200,100"/><button name="right" size="200,100"/></hbox>
            </vbox>
            """);
        var clicks = 0;
        Find(root, "right").GetComponent<Button>().OnClick += () => clicks++;
        // Each key is down for one frame and up for the next, so each counts as one press. Two go
        // down, one goes right, and Enter must hit the button on the right.
        foreach (var key in new[] { KeyboardKey.Down, KeyboardKey.Down, KeyboardKey.Right, KeyboardKey.Enter })
        {
            Input.SetKey(key, true);
            App.Step();
            Input.SetKey(key, false);
            App.Step();
        }

        Assert.Equal(Find(root, "right"), UIEvents.Selected);
        Assert.Equal(1, clicks);
    }

    /// <summary>The first press shows where the keys are; on the ground of a window nothing would show.</summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("navigation='false'", 1)]
    public void TheGroundOfAWindowAnswersTheFirstEnter(string navigation, int expected)
    {
        var clicks = 0;
        new UIFixture().Build($"<button size='300,300' {navigation}/>").GetComponent<Button>().OnClick += () => clicks++;
        UIFixture.Press(new Vector2(100, 100));
        UIFixture.Release();
        // After the click beside it and with nothing selected, no frame is shown. An ordinary
        // button uses the first Enter to show the frame, so no click is counted.
        UIEvents.Select(null);
        Tap(KeyboardKey.Enter);
        Assert.Equal(expected, clicks);
    }

    /// <summary>After a click beside it nothing is framed, and the first press only shows where the keys are.</summary>
    [Theory]
    [InlineData(5, false, 1)]
    [InlineData(200, false, 1)]
    [InlineData(200, true, 0)]
    public void KeysPressWhatThePlayerHasSeenFramed(int moves, bool clicksBeside, int expected)
    {
        var root = new UIFixture().Build("<node anchor='fill'><button size='200,100'/><button name='chosen' size='200,100' pos='0,-300'/></node>");
        var clicks = 0;
        Find(root, "chosen").GetComponent<Button>().OnClick += () => clicks++;
        UIEvents.Select(Find(root, "chosen"));
        // The mouse moves by 5 or 200, and in the last case it also clicks on empty ground.
        // Movement alone leaves the frame where it is; the click takes it away.
        Input.SetMouse(new Vector2(moves, 0));
        Input.SetMouseButton(0, clicksBeside);
        App.Step();
        Input.SetMouseButton(0, false);
        App.Step();
        Tap(KeyboardKey.Enter);
        Assert.Equal(expected, clicks);
        Tap(KeyboardKey.Enter);
        // By now the frame is shown in each case, so this Enter always adds one click.
        Assert.Equal(expected + 1, clicks);
    }

    /// <summary>Keys stand on the second of four controls, and the pointer has to do with the third.</summary>
    [Theory]
    [InlineData("rests", "2")]
    [InlineData("crosses", "1")]
    [InlineData("finds it come up", "1")]
    [InlineData("finds it come up and moves on it", "1")]
    [InlineData("finds it again after keys have moved the page on", "2")]
    [InlineData("rests while a window comes and goes", "2")]
    [InlineData("rests while the page chooses the first", "0")]
    public void KeysActOnWhatIsMarkedWhateverThePointerDoes(string pointer, string marked)
    {
        var ui = new UIFixture();
        var root = ui.Build("<node anchor='fill'><hbox name='row'><button name='0' size='90,90'/><button name='1' size='90,90'/><button name='2' size='90,90'/><button name='3' size='90,90'/></hbox><hit name='window' anchor='fill' active='false'/></node>");
        var (row, window, pressed) = (Find(root, "row"), Find(root, "window"), "");
        for (var i = 0; i < 4; i++)
        {
            // The loop variable is shared by all rounds of a for loop, so each handler needs its
            // own copy of the name.
            var name = $"{i}";
            Find(root, name).GetComponent<Button>().OnClick += () => pressed += name;
        }

        // The pointer lies on "2" from the start while the keys are sent to "1". When both are
        // there from the beginning, the resting pointer wins.
        Input.SetMouse(ui.PixelsOf(Find(root, "2")).Center);
        // Two of the cases begin without the row, which then appears beneath a pointer that has
        // not moved.
        row.SetActive(!pointer.StartsWith("finds it come up"));
        UIEvents.Select(Find(root, "1"));
        App.Step();
        switch (pointer)
        {
            case "crosses":
                // Leaves the row altogether, so the mark goes back to the choice of the keys.
                Input.SetMouse(new Vector2(100, 100));
                break;
            case "finds it come up" or "finds it come up and moves on it":
                row.SetActive(true);
                App.Step();
                UIEvents.Select(Find(root, "1"));
                // The pointer is set to the same place or 30 aside, still inside the button of 90.
                // Neither may take the mark from the keys, since the button came to the pointer
                // and not the other way round.
                Input.SetMouse(ui.PixelsOf(Find(root, "2")).Center + new Vector2(pointer.EndsWith("moves on it") ? 30 : 0, 0));
                break;
            case "finds it again after keys have moved the page on":
                Tap(KeyboardKey.Right);
                // The row moves by 200 after a key press, and the pointer then goes after "2" on
                // purpose. That movement counts, and the mark is on "2" again.
                row.GetComponent<UIRect>().Position += new Vector2(0, 200);
                App.Step();
                Input.SetMouse(ui.PixelsOf(Find(root, "2")).Center);
                break;
            case "rests while a window comes and goes":
                window.SetActive(true);
                // The window covers the row for one frame and takes the input. After the release
                // the resting pointer must mark "2" as before.
                InputLimits.LimitUI(window);
                App.Step();
                InputLimits.ReleaseUI(window);
                window.SetActive(false);
                break;
            case "rests while the page chooses the first":
                // A choice made by the page itself comes later than the resting pointer and wins
                // over it.
                UIEvents.Select(Find(root, "0"));
                break;
        }

        App.Step();
        Assert.Equal(marked, UIEvents.Marked.Name);
        Tap(KeyboardKey.Enter);
        Assert.Equal(marked, pressed);
        Tap(KeyboardKey.Right);
        // The digit plus one is the neighbour on the right, so the arrow has to start from the
        // marked control: from "2" to "3", for example.
        Assert.Equal($"{marked[0] - '0' + 1}", UIEvents.Marked.Name);
    }

    /// <summary>Such as a friend's row when he leaves, also where it was pressed a while ago.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APressForWhatHasJustGoneByItselfDoesNotReachWhatLiesBesideIt(bool wasPressed)
    {
        var root = new UIFixture().Build("<vbox><button name='goes' size='200,100'/><button name='stays' size='200,100'/></vbox>");
        var clicks = 0;
        Find(root, "stays").GetComponent<Button>().OnClick += () => clicks++;
        UIEvents.Select(Find(root, "goes"));
        App.Step();
        if (wasPressed)
        {
            Tap(KeyboardKey.Enter);
            // Two seconds pass, so the button's disappearance can no longer be an answer to its
            // own press.
            for (var i = 0; i < 20; i++)
            {
                App.Step(0.1f);
            }
        }

        Find(root, "goes").SetActive(false);
        App.Step();
        // The keys have already moved to "stays", but this Enter was meant for the button that has
        // just gone, so it selects and does not click.
        Tap(KeyboardKey.Enter);
        Assert.Equal((Find(root, "stays"), 0), (UIEvents.Selected, clicks));
        // After a further 0.4 seconds the player has had time to see the new place, and Enter
        // counts again.
        for (var i = 0; i < 4; i++)
        {
            App.Step(0.1f);
        }

        Tap(KeyboardKey.Enter);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void APageThatIsDraggedBeyondItsEndIsStillTheFirst()
    {
        var list = new UIFixture().Build("<scroll size='400,400' direction='horizontal' pages='true'><hbox><node size='400,400' count='3'/></hbox></scroll>").GetComponent<ScrollRect>();
        UIFixture.Press(new Vector2(400, 960));
        // Pulls the first page 1200 to the right, three times its width. The number is read while
        // the button is still held, and must not fall below 0.
        for (var i = 1; i <= 20; i++)
        {
            UIFixture.Press(new Vector2(400 + i * 60, 960));
        }

        Assert.Equal(0, list.Page);
        UIFixture.Release();
    }

    /// <summary>What lies between is only passed by: nobody means it.</summary>
    [Fact]
    public void APageIsChosenBeforeTheListHasArrivedThere()
    {
        var list = new UIFixture().Build("<scroll size='400,400' direction='horizontal' pages='true'><hbox><node size='400,400' count='3'/></hbox></scroll>").GetComponent<ScrollRect>();
        list.Page = 2;
        App.Step();
        // The page reads as 2 right away, while the position shows that the list is still on its
        // way.
        Assert.Equal(2, list.Page);
        Assert.InRange(list.NormalizedPosition.X, 0, 0.9f);
    }

    [Fact]
    public void AListThatCannotBeDraggedArrivesWhereItWasSent()
    {
        var list = new UIFixture().Build("<scroll size='400,400'><vbox><img size='300,2000'/></vbox></scroll>").GetComponent<ScrollRect>();
        list.Draggable = false;
        // 2000 in a view of 400 leave 1600 to scroll, so 800 is the middle, read below as 0.5. The
        // press and drag that follow during the movement must neither stop nor shift it.
        list.MoveTo(new Vector2(0, 800));
        UIFixture.Press(new Vector2(540, 960));
        UIFixture.Press(new Vector2(540, 1060));
        UIFixture.Release();
        for (var i = 0; i < 60; i++)
        {
            App.Step();
        }

        Assert.Equal(0.5f, list.NormalizedPosition.Y, 3);
    }

    /// <summary>After the wheel the first control may lie far above.</summary>
    [Fact]
    public void WhereKeysTakeUpIsBroughtIntoSight()
    {
        var list = new UIFixture().Build("<scroll size='400,400'><vbox gap='50'><button size='300,100' count='9'/></vbox></scroll>").GetComponent<ScrollRect>();
        Input.SetMouse(new Vector2(100, 100));
        App.Step();
        UIEvents.Select(null);
        list.MoveTo(new Vector2(0, 600), smoothly: false);
        // With nothing selected, Enter takes up the first control, which lies out of sight after
        // the jump to 600. The list has to come back to 0 within the second that follows.
        Tap(KeyboardKey.Enter);
        App.Step(1);
        Assert.Equal((list.Content.Transform.GetChild(0).GameObject, 0), (UIEvents.Selected, list.Content.Position.Y));
    }

    [Fact]
    public void AListMovesUntilTheRingRoundWhatIsChosenIsSeenToo()
    {
        var list = new UIFixture().Build("<scroll size='400,400'><vbox gap='50'><button size='300,100' count='9'/></vbox></scroll>").GetComponent<ScrollRect>();
        // Row n begins at 150 * n, and the ring needs 7 more. Row 3 ends at 550, so 550 - 400 + 7
        // = 157; going back up, row 1 gives 150 - 7 = 143. Rows 0 and 8 stop at the ends, 0 and
        // 1300 - 400 = 900, where no room is left for the 7.
        foreach (var (row, top) in new[] { (3, 157), (1, 143), (0, 0), (8, 900) })
        {
            list.Reveal(list.Content.Transform.GetChild(row).GameObject.GetComponent<UIRect>(), false);
            Assert.Equal(top, list.Content.Position.Y, 1f);
        }
    }

    [Fact]
    public void WhatIsChosenInAListStandsClearOfItsSoftEdges()
    {
        var ui = new UIFixture();
        var root = ui.Build("<scroll size='400,400' mask='0,30'><vbox><button size='300,100' count='9'/></vbox></scroll>");
        var (list, view) = (root.GetComponent<ScrollRect>(), ui.PixelsOf(root));
        var buttons = new List<Button>();
        root.GetComponentsInChildren(buttons);
        // The soft edge is 30 high. A row has to stay clear of it above and below, except for the
        // last row at the bottom and the first at the top, where the list can go no further.
        foreach (var (index, above, below) in new[] { (5, 30, 30), (2, 30, 30), (8, 30, 0), (0, 0, 30) })
        {
            list.Reveal(buttons[index].GameObject.GetComponent<UIRect>(), smoothly: false);
            App.Step();
            var area = ui.PixelsOf(buttons[index].GameObject);
            Assert.InRange(area.Y, view.Y + above - 0.1f, view.Max.Y - below - area.Height + 0.1f);
        }
    }

    [Fact]
    public void ArrowsGoWhereTheyPointAndReadOnWhereNothingCanBeChosen()
    {
        var ui = new UIFixture();
        var root = ui.Build(
            "<node anchor='fill'><button name='above' size='100,100' pos='-20,170'/><button name='card' size='120,200'><button name='mark' size='40,40' pos='35,70'/></button><button name='next' size='120,200' pos='145,0'/><button name='aside' size='100,100' pos='-300,120'/>"
            + "<node name='window' size='400,400'><scroll name='list' anchor='fill' margin='0,0,0,100'><vbox><img size='300,2000'/></vbox></scroll><button name='back' anchor='bottom' size='100,60'/></node></node>");
        UIEvents.Select(Find(root, "card"));
        // The way leads to the right and back, then into the small button inside the card and out
        // again, and last to one that lies to the left but higher. "above" is passed over because
        // "mark" is nearer.
        foreach (var (key, where) in new[] { (KeyboardKey.Right, "next"), (KeyboardKey.Left, "card"), (KeyboardKey.Up, "mark"), (KeyboardKey.Down, "card"), (KeyboardKey.Left, "aside") })
        {
            Tap(key);
            Assert.Equal(where, UIEvents.Selected.Name);
        }

        InputLimits.LimitUI(Find(root, "window"));
        UIEvents.Select(Find(root, "back"));
        var list = Find(root, "list").GetComponent<ScrollRect>();
        // 1 is the top of the list.
        Assert.Equal(1, list.NormalizedPosition.Y);
        Tap(KeyboardKey.Down);
        // Nothing lies below "back", and the list holds only a picture. So the arrow scrolls the
        // list and the keys stay where they are.
        Assert.Equal("back", UIEvents.Selected.Name);
        Assert.True(list.NormalizedPosition.Y < 1);
    }

    [Fact]
    public void TheLastRowOfAGridIsReachedFromBeyondItsEndAndLeftThere()
    {
        var ui = new UIFixture();
        var cells = string.Concat(Enumerable.Range(0, 7).Select(static i => $"<button name='{i}'/>"));
        var root = ui.Build($"<node anchor='fill'><grid size='600,260' columns='5' cell='100,100' gap='20' align='start'>{cells}</grid><button name='close' size='100,100' pos='240,-200'/></node>");
        UIEvents.Select(Find(root, "4"));
        // Seven cells in five columns leave two in the second row. Down from "4" has no cell
        // beneath it and goes to the last one, "6", although "close" lies almost straight below.
        // Right from there leaves the grid.
        foreach (var (key, where) in new[] { (KeyboardKey.Down, "6"), (KeyboardKey.Right, "close") })
        {
            Tap(key);
            Assert.Equal(where, UIEvents.Selected.Name);
        }
    }

    /// <summary>All was typed between two frames, but for Enter maybe.</summary>
    [Theory]
    [InlineData("axy\b\bbc", "abc")]
    [InlineData("marder\b\br\n", "mardr")]
    [InlineData("otto", "otto")]
    public void ALineIsWrittenHoweverQuickly(string typed, string line)
    {
        var field = new UIFixture().Build("<input size='200,100'><text/></input>").GetComponent<InputField>();
        UIEvents.Select(field.GameObject);
        App.Step();
        foreach (var sign in typed)
        {
            // The letter keys have the codes of capital letters, so each sign is raised before the
            // cast. The key and its text are given together, and Enter brings no text.
            Press(sign switch { '\b' => KeyboardKey.Backspace, '\n' => KeyboardKey.Enter, _ => (KeyboardKey)char.ToUpperInvariant(sign) });
            Input.Type(sign == '\n' ? "" : sign.ToString());
        }

        Wait();
        // A line that ends with Enter must already be finished here; the others get an Enter of
        // their own. In both cases editing has to be over.
        if (!typed.EndsWith('\n'))
        {
            Press(KeyboardKey.Enter);
            Wait();
        }

        Assert.Equal((line, false), (field.Text, field.IsEditing));
    }

    [Fact]
    public void KeysThatArePressedBetweenTwoFramesKeepTheirOrder()
    {
        var root = new UIFixture().Build("<hbox><button name='left' size='90,90'/><button name='right' size='90,90'/></hbox>");
        var pressed = "";
        foreach (var name in (string[])["left", "right"])
        {
            Find(root, name).GetComponent<Button>().OnClick += () => pressed += name + " ";
        }

        UIEvents.Select(Find(root, "left"));
        // Shows the frame first, so that the first Enter presses the button and is not spent on
        // showing it.
        UIEvents.ShowFocus();
        App.Step();
        // Enter and Right fall between two frames: "left" is pressed, then the keys move on. The
        // second group goes back, presses "left" again and leaves, which gives "left left " and
        // ends on "right". In any other order "right" would be pressed.
        Press(KeyboardKey.Enter);
        Press(KeyboardKey.Right);
        Wait();
        Press(KeyboardKey.Left);
        Press(KeyboardKey.Enter);
        Press(KeyboardKey.Right);
        Wait();
        Assert.Equal(("left left ", "right"), (pressed, UIEvents.Selected.Name));
    }

    [Fact]
    public void OnlyOneToggleOfAGroupIsOn()
    {
        var ui = new UIFixture();
        var root = ui.Build("<toggles><hbox><toggle name='a' size='90,90' on='true'/><toggle name='b' size='90,90'><node name='on'/></toggle></hbox></toggles>");
        var (a, b) = (Find(root, "a").GetComponent<Toggle>(), Find(root, "b").GetComponent<Toggle>());
        // The child named "on" is shown only while its toggle is on, so it starts hidden.
        Assert.False(Find(root, "on").ActiveSelf);
        ui.Click(b.GameObject);
        Assert.Equal((false, true, true), (a.IsOn, b.IsOn, Find(root, "on").ActiveSelf));
        ui.Click(b.GameObject);
        // A click on the toggle that is on leaves it on, so the group never ends up with none.
        Assert.True(b.IsOn);
        a.SetSilently(true);
        ui.Click(b.GameObject);
        Assert.Equal((false, true), (a.IsOn, b.IsOn));
        a.SetSilently(true);
        // Setting a toggle silently still switches off the others of its group.
        Assert.False(b.IsOn);
    }

    /// <summary>The first touch may be what tells the game to show its touch controls.</summary>
    [Fact]
    public void TouchControlsThatAreLaidOutDuringATouchKeepTheirPlaceAndSize()
    {
        var ui = new UIFixture();
        var root = ui.Build("<node anchor='fill'><hit name='stick' script='TouchJoystick' size='400,400'><img name='ring' size='100,100' pos='-50,20'><img name='knob' size='50,50'/></img></hit><hit name='button' script='TouchButton' size='100,100' pos='0,500'/></node>");
        var stick = Find(root, "stick").GetComponent<TouchJoystick>();
        stick.MovesToTouch = true;
        ui.Press(stick.GameObject);
        // The ring has moved from (-50, 20) to the finger, which touches the middle of the stick.
        Assert.Equal(Vector2.Zero, stick.ring.Position);
        // Called while the ring lies under the finger. The rest position must remain the one from
        // the layout and not become (0, 0), as the release shows.
        stick.SetRestPosition();
        UIFixture.Release();
        Assert.Equal(new Vector2(-50, 20), stick.ring.Position);

        var button = Find(root, "button");
        ui.Press(button);
        // A held button has a scale of its own, and now the layout gives it a new one. The release
        // has to keep this 2 and not bring back the size from before the touch.
        button.Transform.LocalScale = new Vector2(2);
        UIFixture.Release();
        Assert.Equal(new Vector2(2), button.Transform.LocalScale);
    }

    [Fact]
    public void ATouchButtonIsHeldAsLongAsAnyFingerLiesOnIt()
    {
        var button = new UIFixture().Build("<hit script='TouchButton' size='100,100'/>").GetComponent<TouchButton>();
        var (first, second) = (new PointerEvent(), new PointerEvent());
        button.OnPointerDown(first);
        button.OnPointerDown(second);
        // Two pointers went down, so lifting one leaves the button pressed. Its scale shows that,
        // and only the second release brings it back to one.
        button.OnPointerUp(first);
        Assert.NotEqual(Vector2.One, button.Transform.LocalScale);
        button.OnPointerUp(second);
        Assert.Equal(Vector2.One, button.Transform.LocalScale);
    }

    [Fact]
    public void TheFrameOfTheKeysDoesNotCrossASignOnTheEdge()
    {
        var button = new UIFixture().Build("<button size='300,100'><node name='sign'/><node name='label'/></button>");
        var drawn = new List<string>();
        // The sign comes before the label in the tree. Without a selection this order decides, and
        // the label is drawn last.
        Find(button, "sign").AddComponent<Sign>().Drawn = drawn;
        Find(button, "label").AddComponent<Part>().Drawn = drawn;
        var world = new GameObject("world").AddComponent<WorldCanvas>();
        button.Transform.SetParent(world.Content.Transform);
        var list = new DrawList();
        list.Begin(Matrix3x2.Identity, 100, 100);
        UIEvents.Select(null);
        world.Draw(list);
        Assert.Equal("label", drawn[^1]);

        UIEvents.Select(button);
        world.Draw(list);
        // With the frame of the keys shown, the sign has to be drawn after everything else, so
        // that the frame does not run across it.
        Assert.Equal("sign", drawn[^1]);
    }

    /// <summary>
    /// Holds the key for one whole frame and leaves it up for another, so two taps never run into
    /// one.
    /// </summary>
    private static void Tap(KeyboardKey key)
    {
        Input.SetKey(key, true);
        App.Step();
        Input.SetKey(key, false);
        App.Step();
    }

    /// <summary>
    /// Down and up without a frame between them: the caller decides what else falls into the same
    /// gap and has to step afterwards.
    /// </summary>
    private static void Press(KeyboardKey key)
    {
        Input.SetKey(key, true);
        Input.SetKey(key, false);
    }

    /// <summary>
    /// Twenty frames, enough for the presses above to be worked off one after another.
    /// </summary>
    private static void Wait()
    {
        for (var frame = 0; frame < 20; frame++)
        {
            App.Step();
        }
    }

    /// <summary>
    /// Notes its name when drawn, so the order of the list is the order of drawing. Drawn has to be
    /// set before the first draw.
    /// </summary>
    private class Part : Graphic
    {
        public List<string> Drawn { get; set; }

        public override void Draw(UIPainter painter, Rect area) => Drawn.Add(GameObject.Name);
    }

    /// <summary>
    /// Differs from Part only by the interface, so a change in the order can come from nothing
    /// else.
    /// </summary>
    private sealed class Sign : Part, IEdgeSign;
}
