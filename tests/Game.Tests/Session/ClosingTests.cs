using GameLogic;
using Gravenmoor.Engine;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

/// <summary>The player closes the window.</summary>
public sealed class ClosingTests : WholeGame
{
    private static (bool IsAsked, bool Rests) State => (UIManager.Instance.closingQuestion.IsPanelActive(), GameManager.Instance.bPauseGame);

    [Fact]
    public void WhoeverWouldLoseARunOfTwoIsAskedOnceHeCanSeeIt()
    {
        GameBuild.IsKeyboard = true;
        BeginRun("seed=7,players=2");
        StepUntil(static () => UIEvents.OnlyPlayer != null, "a choice of one of them");
        Assert.True(App.AsksBeforeClosing());
        Step(3);
        Assert.Equal(((true, true), null), (State, UIEvents.OnlyPlayer));

        // The second of a double click; then whoever means it.
        Assert.True(App.AsksBeforeClosing());
        Step(70);
        Assert.False(App.AsksBeforeClosing());
        Input.SetKey(KeyboardKey.Escape, true);
        Step(3);
        Input.SetKey(KeyboardKey.Escape, false);
        Assert.Equal((false, false), State);

        // While the next floor loads nothing would answer the question, nor would the floor ever come.
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => UIManager.Instance.IsShowingLoading, "the loading screen");
        Assert.True(App.AsksBeforeClosing());
        StepUntil(static () => State.IsAsked, "the question");
        Assert.Equal((2, false), (LogicSceneChangeManager.Instance.Episode, UIManager.Instance.IsShowingLoading));
    }

    /// <summary>He presses again because nothing happens. What never loads can still be left.</summary>
    [Fact]
    public void WhoeverCannotSeeTheQuestionYetHasNotAnsweredIt()
    {
        BeginRun("seed=7,weapon=111,chapter=20004");
        UIManager.Instance.ShowNormalLoading(true, null);
        Assert.True(App.AsksBeforeClosing());
        Step(240);
        Assert.True(App.AsksBeforeClosing());
        Step(70);
        Assert.False(App.AsksBeforeClosing());

        // Once it is seen he means it.
        UIManager.Instance.ShowNormalLoading(false, null);
        Step(3);
        Assert.True(State.IsAsked);
        Assert.True(App.AsksBeforeClosing());
        Step(70);
        Assert.False(App.AsksBeforeClosing());
    }

    [Theory]
    [InlineData("chapter=1", false)]
    [InlineData("chapter=20004", true)]
    public void OnePlayerIsAskedOnlyInTheTower(string battle, bool isAsked)
    {
        BeginRun("seed=7,weapon=111," + battle);
        Assert.Equal(isAsked, App.AsksBeforeClosing());
    }
}
