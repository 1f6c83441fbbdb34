using System;
using System.Collections.Generic;
using System.Numerics;
using Brindlex.UI;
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
    [InlineData(0, 1, "LevelMap")]
    [InlineData(1, 2, "LevelMap")]
    [InlineData(16, 15, "AgentDetail")]
    [InlineData(37, 37, "Unchanged")]
    [InlineData(50, 44, "Unchanged")]
    public void TheFirstLessonGoesOnWhereAStepStandsByItself(int saved, int step, string page) =>
        Assert.Equal((step, page), (PortraitMainMenuTutorialManager.ResumeP1(saved).Step, PortraitMainMenuTutorialManager.ResumeP1(saved).Page.ToString()));

    [Theory]
    [InlineData(2, TutorialStepType.Gacha, 1)]
    [InlineData(8, TutorialStepType.Gacha, 5)]
    [InlineData(2, TutorialStepType.Tower, 1)]
    public void ARelicIsDrawnOnceEvenWhenTheLessonIsTakenUpAgain(int saved, TutorialStepType type, int step)
    {
        var lesson = TutorialConfigData.Instance.p2Tutorials.Find(module => module.tutorialStepType == type);
        PlayerSaveData.Current.unlockFunctions = [(int)lesson.unlockFunction];
        PlayerSaveData.Current.items[GameConfig.Item_MaterialNormalScroll] = 1;
        Pass(type, saved);
        Assert.True(TutorialConfigData.TriggeredAndNotDoneModel(lesson, out _));
        Assert.Equal(step, PortraitMainMenuTutorialManager.ResumeP2(saved, type).Step);
    }

    /// <summary>All scrolls may be gone before the lesson, or with its own draw.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(2, false)]
    [InlineData(3, true)]
    [InlineData(9, false)]
    public void NobodyWithoutAScrollIsToldToDraw(int saved, bool due)
    {
        var lesson = TutorialConfigData.Instance.p2Tutorials.Find(static module => module.tutorialStepType == TutorialStepType.Gacha);
        PlayerSaveData.Current.unlockFunctions = [(int)lesson.unlockFunction];
        Pass(TutorialStepType.Gacha, saved);
        Assert.Equal(due, TutorialConfigData.TriggeredAndNotDoneModel(lesson, out _));
    }

    /// <summary>On a screen of 1000 x 2000, with a panel of 400 x 200 and 5 at the edges.</summary>
    [Theory]
    [InlineData(600, true, 0, 0, 500, 1000)]
    [InlineData(1900, true, 0, 0, 500, 1895)]
    [InlineData(600, false, 0, 0, 500, 1400)]
    [InlineData(600, true, 0.1f, -0.1f, 205, 400)]
    public void WhoSpeaksStandsOverTheControlAndNeverBeyondAnEdge(float control, bool isAnchored, float ownX, float ownY, float x, float y)
    {
        var step = new CustomEvents.RegisterTutorialReference { customizeNpcPos = ownX != 0, npcPaneloffset = new(ownX, ownY) };
        Assert.Equal(new Vector2(x, y), PortraitMainMenuTutorialManager.PlaceOfNpc(new(1000, 2000), new(300, control), new(400, 200), 5, step, isAnchored), new Near());
    }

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

        // Broad screens have no guides, and leave the occasion to upright ones.
        GameBuild.IsKeyboard = true;
        var isGuided = config.HasDeathGuideToDo(out _, out _);
        GameBuild.IsKeyboard = false;
        Assert.False(isGuided);

        // The game-over screen marks it; the hall shows it.
        Pass(mark, 1);
        PlayerSaveData.Current.missionFailedTimes = 1;
        Assert.True(TutorialConfigData.TriggeredAndNotDoneModel(guide, out _));
        Assert.Equal(mark, guide.SaveType);

        Pass(mark, 5);
        Assert.False(TutorialConfigData.TriggeredAndNotDoneModel(guide, out _));
        Assert.False(config.HasDeathGuideToDo(out _, out _));
    }

    /// <summary>It would darken all but a button that is not there.</summary>
    [Fact]
    public void NobodyIsLedToHisRelicsBeforeTheyHaveAButton()
    {
        var save = PlayerSaveData.Current;
        save.cassette.Value = 10000;
        save.items[GameConfig.VoidChunk[0]] = 100;
        save.voidArtifactOnBody[0] = new() { id = 1, itemID = 240102, level = 1, startNum = 1 };
        Assert.False(TutorialConfigData.Instance.HasDeathGuideToDo(out _, out _));
        save.unlockFunctions = [(int)Table.UnlockFunction.UFGacha];
        Assert.True(TutorialConfigData.Instance.HasDeathGuideToDo(out var guide, out _));
        Assert.Equal(TutorialDeathType.VALevelUp, guide);
    }

    private sealed class Near : IEqualityComparer<Vector2>
    {
        public bool Equals(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 0.01f;

        public int GetHashCode(Vector2 place) => 0;
    }

    private static void Pass(TutorialStepType type, int step) => (PlayerSaveData.Current.currentTutorialFinishStep ??= [])[(int)type] = step;
}
