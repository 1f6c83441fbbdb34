using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading;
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
        FollowTheHand(static () => GameLogic.GameManager.Instance.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the first run");
        EndRun(GameOverType.MissionComplete);
        Learn(TutorialStepType.MainMenu1);
        foreach (var lesson in new[] { TutorialStepType.Gacha, TutorialStepType.Makus, TutorialStepType.AFK })
        {
            // One at each start of the hall.
            Scenes.Open(GameScene.Hall);
            Learn(lesson);
        }

        // Something to feed the relic with.
        PlayerSaveData.Current.SaveAllItemValue(Ask<CallbackGacha>(static reply =>
            ServiceNetworkManager.Instance.Service.GachaAsync(new PlayerRequestGacha { type = GameConfig.Gacha_Fodder, isGacha10 = true }, reply)).items);
        foreach (var lesson in new[] { TutorialStepType.MainMenu2, TutorialStepType.VAEquip })
        {
            Enter(1);
            EndRun(GameOverType.GameOver);
            Learn(lesson);
        }

        Enter(2);
        EndRun(GameOverType.MissionComplete);
        Learn(TutorialStepType.Tower);
        PortailtHallUIManager.instance.ShowStepUpPanel(PlayerSaveData.Current.voidArtifactOnBody[0]);
        Learn(TutorialStepType.VAStepUp);
        Scenes.Open(GameScene.Hall);
        Learn(TutorialStepType.Mod);
        Assert.True(PlayerSaveData.Current.voidArtifactOnBody.ContainsKey(0));
    }

    private static void EndRun(GameOverType how)
    {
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
        var idle = 0;
        for (var touches = 0; touches < 120 && !done(); touches++)
        {
            if (Hand is { } place)
            {
                idle = 0;
                Input.SetMouse(place);
                Input.SetMouseButton(0, true);
                Step(2);
                Input.SetMouseButton(0, false);
            }
            else if (++idle > 5 && PortailtHallUIManager.instance is { SubPageCount: > 0 })
            {
                // News lie over the lesson.
                idle = 0;
                UIManager.Instance.OnWindowBackBtnClick();
            }

            for (var i = 0; i < 30; i++)
            {
                Step();
                Thread.Sleep(1);
            }
        }

        Assert.True(done(), what + " did not come");
    }
}
