using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using purchase;
using Xunit;

namespace Brindlex.Tests;

/// <summary>All that the hall teaches.</summary>
public sealed class HallLessonsTests : AccountGame
{
    /// <summary>Where the hall's hand points, in pixels.</summary>
    private static Vector2? Hand
    {
        get
        {
            var all = new List<UIRect>();
            PortailtHallUIManager.instance?.canvasRoot.GetComponentsInChildren(all, false);
            return all.Find(static node => node.GameObject.Name is "handNode" || node.GameObject.Name.StartsWith("tutorialHintTemplate")) is { } hand
                ? Vector2.Transform(hand.Transform.TransformPoint(Vector2.Zero), hand.GetComponentInParent<Canvas>().ToPixels)
                : null;
        }
    }

    /// <summary>A new player who wins and loses, and in the hall touches only what the hand points at.</summary>
    [Fact]
    public void WhoFollowsTheHandComesToTheEndOfEachLesson()
    {
        BrindlexConfig.Instance.skipIGTutorial = false;
        EnterHall();
        Play(static () => FollowTheHand(static () => GameLogic.GameManager.Instance.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the first run"), GameOverType.MissionComplete);
        Learn(TutorialStepType.MainMenu1);
        foreach (var lesson in new[] { TutorialStepType.Gacha, TutorialStepType.Makus, TutorialStepType.AFK })
        {
            // One at each start of the hall.
            Scenes.Open(GameScene.Hall);
            Learn(lesson);
        }

        // Something to feed the relic with, for certain: draws may bring too little.
        PlayerSaveData.Current.SaveGetItems(Ask<CallbackReceiveMailBatch>(static reply => ServiceNetworkManager.Instance.Service.ReceiveMailBatchAsync(new(), reply)).getItems, false, false);

        // Which of the two comes first depends on what the player has found.
        var guides = TutorialConfigData.Instance.p2Tutorials.FindAll(static lesson => lesson.isDeath);
        for (var lost = 1; lost <= guides.Count; lost++)
        {
            Play(static () => Enter(1), GameOverType.GameOver);
            FollowTheHand(() => guides.Count(static guide => guide.IsFinished) == lost, $"the end of guide {lost}");
        }

        Play(static () => Enter(2), GameOverType.MissionComplete);
        Learn(TutorialStepType.Tower);
        PortailtHallUIManager.instance.ShowStepUpPanel(PlayerSaveData.Current.voidArtifactOnBody[0]);
        Learn(TutorialStepType.VAStepUp);
        Scenes.Open(GameScene.Hall);
        Learn(TutorialStepType.Mod);
        Assert.True(PlayerSaveData.Current.voidArtifactOnBody.ContainsKey(0));
    }

    /// <summary>Whoever presses on through the news would open the page before the lesson knows of it.</summary>
    [Fact]
    public void KeysWaitAsLongAsTouchesDo()
    {
        BrindlexConfig.Instance.skipIGTutorial = false;
        EnterHall();
        var waited = false;
        StepUntil(() =>
        {
            if (PortraitMainMenuTutorialManager.instance is not { InTutorial: true } lesson || UIManager.Instance.IsShowingLoading)
            {
                return false;
            }

            Assert.Equal(lesson.maskRect.ActiveSelf, UIEvents.KeysWait);
            waited |= UIEvents.KeysWait;
            return !UIEvents.KeysWait;
        }, "the first step");
        Assert.True(waited);
    }

    private static void Play(Action enter, GameOverType how)
    {
        // The server knows of the run as soon as it has taken its price.
        var stamina = StaminaManager.Instance.Stamina;
        enter();
        StepUntil(() => StaminaManager.Instance.Stamina < stamina, "the price");
        GameManager.Instance.BattleEndCalculateFinish = false;
        GameLogic.GameManager.Instance.GameOver(how, Lockstead.FP.Zero);
        StepUntil(static () => GameManager.Instance.BattleEndCalculateFinish, "the end of the run");
        GameManager.Instance.ReturnToHall();
        StepUntil(static () => Scenes.Current == GameScene.Hall && PortailtHallUIManager.instance != null, "the hall");
    }

    private static void Learn(TutorialStepType lesson) =>
        FollowTheHand(() => TutorialConfigData.Instance.All.First(module => module.tutorialStepType == lesson).IsFinished, $"the end of {lesson}");

    private static void FollowTheHand(Func<bool> done, string what)
    {
        var frames = 0;
        StepUntil(
            () =>
            {
                if (done())
                {
                    return true;
                }

                if (Hand is { } place)
                {
                    // What it points at can be used once the server has answered.
                    Step(30);
                    Input.SetMouse(place);
                    Input.SetMouseButton(0, true);
                    Step(2);
                    Input.SetMouseButton(0, false);
                    Step(2);
                    frames = 0;
                }
                else if (frames++ > 400 && !ServiceNetworkManager.Instance.Service.IsWaiting && PortailtHallUIManager.instance is { SubPageCount: > 0 })
                {
                    // News lie over the lesson.
                    UIManager.Instance.OnWindowBackBtnClick();
                    frames = 0;
                }

                return false;
            },
            what);
    }
}
