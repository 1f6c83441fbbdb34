using System;
using GameLogic;
using Xunit;

namespace Brindlex.Tests;

public sealed class TutorialConfigTests : IDisposable
{
    private readonly PlayerSaveData before = PlayerSaveData.Current;

    public TutorialConfigTests()
    {
        PlayerSaveData.Current = new PlayerSaveData();
        BrindlexConfig.Instance.skipIGTutorial = false;
    }

    public void Dispose()
    {
        PlayerSaveData.Current = before;
        BrindlexConfig.Instance.skipIGTutorial = true;
    }

    [Theory]
    [InlineData(0, true, false)]
    [InlineData(5, true, false)]
    [InlineData(6, false, true)]
    public void TheFirstLessonIsDueUntilItsLastStepIsBehind(int step, bool due, bool finished)
    {
        Pass(TutorialStepType.MainMenu1, step);
        Assert.Equal(due, TutorialConfigData.TriggeredAndNotDoneModel(TutorialConfigData.Instance.P1, out var found));
        Assert.Equal((step, finished), (found, TutorialConfigData.Instance.P1.IsFinished));
    }

    [Fact]
    public void AHintIsGivenOnceItsDoorIsOpen()
    {
        var hint = TutorialConfigData.Instance.p3Tutorials.Find(static module => module.tutorialStepType == TutorialStepType.AFK);
        Assert.False(TutorialConfigData.TriggeredAndNotDoneModel(hint, out _));
        PlayerSaveData.Current.unlockFunctions = [(int)hint.unlockFunction];
        Assert.True(TutorialConfigData.TriggeredAndNotDoneModel(hint, out _));
        Pass(TutorialStepType.AFK, 1);
        Assert.False(TutorialConfigData.TriggeredAndNotDoneModel(hint, out _));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(2, 1)]
    [InlineData(3, 3)]
    [InlineData(6, 3)]
    public void ARelicIsDrawnOnceEvenWhenTheLessonIsTakenUpAgain(int reached, int begins) =>
        Assert.Equal(begins, TutorialConfigData.Instance.p2Tutorials.Find(static module => module.tutorialStepType == TutorialStepType.Gacha).BeginAfter(reached));

    [Fact]
    public void WhoLosesIsGuidedOnceForEachOccasion()
    {
        var config = TutorialConfigData.Instance;
        var guide = config.p2Tutorials.Find(static module => module.isDeath);

        // Nobody is sent to raise an agent with nothing to feed him.
        var save = PlayerSaveData.Current;
        (save.heroLevel, save.cassette.Value) = (new() { [save.lastSelectIndex] = new() { level = 1 } }, 10000);
        Assert.False(config.HasDeathGuideToDo(out _, out _));
        save.items[GameConfig.Item_Exp_List[0]] = 100;
        Assert.True(config.HasDeathGuideToDo(out _, out var mark));
        Assert.Equal(TutorialStepType.FirstAgentLevel, mark);

        // The game-over screen marks it; the hall shows it.
        Pass(mark, 1);
        PlayerSaveData.Current.missionFailedTimes = 1;
        Assert.True(TutorialConfigData.TriggeredAndNotDoneModel(guide, out _));
        Assert.Equal(mark, guide.SaveType);

        Pass(mark, 5);
        Assert.False(TutorialConfigData.TriggeredAndNotDoneModel(guide, out _));
        Assert.True(config.HasDeathGuideToDo(out _, out mark));
        Assert.Equal(TutorialStepType.SecondAgentLevel, mark);
    }

    private static void Pass(TutorialStepType type, int step) => (PlayerSaveData.Current.currentTutorialFinishStep ??= [])[(int)type] = step;
}
