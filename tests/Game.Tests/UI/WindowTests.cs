/*
 * Checks how windows, window pages and panels open, close and hold back input, on a canvas without
 * a screen. The constructor builds a canvas for each test, and AddWindow and AddPanel put the
 * objects under it. A test then calls Show, Hide, Close or the push and pop methods, lets time
 * pass with App.Step where that matters, and reads visibility. Whoever blocks input stands in the
 * static InputLimits, and the show and hide events of windows are collected in heard.
 */
using System.Collections.Generic;
using Gravenmoor.Engine;
using Quillon.General.UI;
using Xunit;

namespace Brindlex.Tests;

public class WindowTests
{
    private readonly Canvas canvas;
    private readonly List<string> heard = [];

    public WindowTests()
    {
        App.Headless(1080, 1920);
        canvas = Canvas.Create("canvas");
        // The mutex levels are held statically and outlive a test, so a panel left open by one
        // would make CanShow fail in another.
        UIPanelBase.ClearPanelMutexLevelStatus();
    }

    public sealed class Panel : UIPanelBase;

    /// <summary>
    /// The object stays inactive while its parts, settings and listeners are added, so what runs on
    /// activation finds them in place.
    /// </summary>
    private UIWindow AddWindow(Transform parent = null, bool alpha = false)
    {
        var obj = new GameObject("window", parent ?? canvas.Transform);
        obj.SetActive(false);
        obj.AddComponent<UIRect>();
        _ = new GameObject("child", obj.Transform);
        var window = obj.AddComponent<UIWindow>();
        (window.activeUseAlpha, window.blockPlayerInput) = (alpha, true);
        window.OnShow += () => heard.Add("show");
        window.OnHide += () => heard.Add("hide");
        obj.SetActive(true);
        return window;
    }

    private Panel AddPanel(PanelMutexLevel level)
    {
        var panel = new GameObject("panel", canvas.Transform).AddComponent<Panel>();
        panel.panelMutexLevel = level;
        panel.blockUIInput = true;
        return panel;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WindowTellsOnceAndLimitsThePlayerWhileItIsSeen(bool alpha)
    {
        var window = AddWindow(alpha: alpha);
        Assert.False(window.isVisible);
        Assert.Empty(heard);
        window.Show();
        window.Show();
        // AddWindow sets blockPlayerInput, so an open window is itself the holder of the player's
        // limit.
        Assert.Equal(window.GameObject, InputLimits.Player);
        window.Hide();
        window.Hide();
        Assert.Equal(["show", "hide"], heard);
        Assert.Null(InputLimits.Player);
        // With alpha the child stays active and only the group's alpha falls to 0; without it the
        // child is switched off.
        Assert.Equal(alpha, window.Transform.GetChild(0).GameObject.ActiveInHierarchy);
        if (alpha)
        {
            Assert.Equal(0, window.GetComponent<UIGroup>().Alpha);
        }
    }

    /// <summary>The server may answer when the player has left, and a new day fills lists that nobody looks at.</summary>
    [Fact]
    public void NothingOfAClosedWindowIsSeenWhateverFillsIt()
    {
        var window = AddWindow();
        var child = window.Transform.GetChild(0).GameObject;
        child.SetActive(true);
        App.Step();
        Assert.False(child.ActiveSelf);

        window.ShowChildren();
        App.Step();
        Assert.True(child.ActiveSelf);
    }

    [Fact]
    public void LateHidingIsNotUndoneByAShowBefore()
    {
        var window = AddWindow();
        window.Show();
        // The steps below add up to 13 times 0.2, or 2.6, which is past the delay of 2. The Show
        // in between must not cancel the pending hide.
        window.Hide(2);
        App.Step(0.2f);
        window.Show();
        Assert.True(window.isVisible);
        for (var i = 0; i < 12; i++)
        {
            App.Step(0.2f);
        }

        Assert.False(window.isVisible);
    }

    [Fact]
    public void OnePageIsSeenAtATime()
    {
        var window = AddWindow();
        var pages = new List<UIWindowPage>();
        for (var i = 0; i < 2; i++)
        {
            var obj = new GameObject("page" + i, window.Transform);
            obj.SetActive(false);
            obj.AddComponent<UIRect>();
            var page = obj.AddComponent<UIWindowPage>();
            page.isDefaultPage = i == 0;
            pages.Add(page);
        }

        // The page objects were built inactive, so they are switched on before the window chooses
        // its default page.
        window.SetChildrenActive(true);
        window.Show();
        Assert.Equal((true, false), (pages[0].isVisible, pages[1].isVisible));
        pages[1].Show();
        Assert.Equal((false, true), (pages[0].isVisible, pages[1].isVisible));
        Assert.Same(pages[1], window.currentPage);
    }

    [Fact]
    public void OneInteractivePanelIsOpenAtATime()
    {
        var first = AddPanel(PanelMutexLevel.PanelMutexInteractive);
        var second = AddPanel(PanelMutexLevel.PanelMutexInteractive);
        first.Show();
        Assert.False(first.CanShow());
        Assert.False(second.CanShow());
        // Level None takes no part in the exclusion, so this panel may open beside the first.
        Assert.True(AddPanel(PanelMutexLevel.PanelMutexNone).CanShow());
        first.Close();
        Assert.True(second.CanShow());
    }

    [Fact]
    public void SubPanelsHandTheInputOnAndAReshownPanelTakesItBack()
    {
        var panel = AddPanel(PanelMutexLevel.PanelMutexNone);
        var sub = AddPanel(PanelMutexLevel.PanelMutexNone).GameObject;
        panel.Show();
        panel.PushPanel(sub, false);
        // Pushing the same object again must not stack it twice: the single PopPanel below already
        // gives the input back.
        panel.PushPanel(sub, false);
        Assert.Equal((false, sub), (panel.GameObject.ActiveSelf, InputLimits.UI));
        panel.PopPanel();
        Assert.Equal(panel.GameObject, InputLimits.UI);

        panel.PushPanel(sub, false);
        panel.Show();
        Assert.Equal((true, false), (panel.GameObject.ActiveSelf, sub.ActiveSelf));
        panel.Close();
        Assert.Null(InputLimits.UI);
        Assert.Null(InputLimits.Player);
    }
}
