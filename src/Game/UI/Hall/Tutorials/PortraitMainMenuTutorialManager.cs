using System.Collections.Generic;
using System.Linq;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Gives the lessons of the hall: finds the one that is due, shows its steps, and has the account keep each.</summary>
/// <remarks>How a step looks stands in PortraitMainMenuTutorialManager.Overlay, what others ask about in PortraitMainMenuTutorialManager.Queries.</remarks>
public sealed partial class PortraitMainMenuTutorialManager : ManagerBase<PortraitMainMenuTutorialManager>
{
    private readonly Dictionary<(TutorialStepType, int), UIRect> tutorialSteps = [];

    /// <summary>Hints that wait to be followed, with their steps.</summary>
    private readonly Dictionary<TutorialModule, int> triggeredP3Modules = [];

    private TutorialModule currentModule;

    /// <summary>The step that is shown or waits for its control.</summary>
    private int currentIndex;

    /// <summary>The account knows of the step: the player may do it.</summary>
    private bool isConfirmed;

    private static TutorialConfigData Config => TutorialConfigData.Instance;

    /// <summary>Lies over the hall's windows, and goes with them.</summary>
    public static void Create(Transform hall) => Layouts.Create("Hall/lesson", hall);

    /// <summary>Begins with what is due, from the last step that stands by itself.</summary>
    public void TryStartTutorial()
    {
        currentModule = null;
        triggeredP3Modules.Clear();
        if (BrindlexConfig.Instance.skipIGTutorial || FinishOutGameTutorial)
        {
            return;
        }

        if (new[] { Config.P1 }.Concat(Config.p2Tutorials).FirstOrDefault(static module => TutorialConfigData.TriggeredAndNotDoneModel(module, out _)) is { } due)
        {
            TutorialConfigData.TriggeredAndNotDoneModel(due, out var step);
            currentModule = due;
            if (due.isDeath)
            {
                // It begins on the page that it is about.
                GameManager.Instance.gameOverJump = due.deathType == TutorialDeathType.VALevelUp ? GameOverJump.VALevelUp : GameOverJump.AgentLevelUp;
            }

            // What comes after the first run begins on the map again.
            ShowP1P2TutorialStep(due.force == TutorialForce.P1 && step > 1 ? 2 : due.BeginAfter(step));
            return;
        }

        if (Config.p3Tutorials.Where(static module => TutorialConfigData.TriggeredAndNotDoneModel(module, out _)).MaxBy(static module => module.priority) is { } hint)
        {
            triggeredP3Modules[hint] = 1;
        }
    }

    /// <summary>The player has used the control of a step.</summary>
    public void GoNextWhen(int index, TutorialStepType type)
    {
        if (currentModule is { } module)
        {
            if (module.tutorialStepType != type || index != currentIndex || !isConfirmed)
            {
                return;
            }

            if (index >= module.stepNum)
            {
                DoneP1P2Tutorial();
            }
            else
            {
                ShowP1P2TutorialStep(index + 1);
            }
        }
        else if (triggeredP3Modules.FirstOrDefault(hint => hint.Key.tutorialStepType == type && hint.Value == index).Key is { } hint)
        {
            ShowP3TutorialStep(hint, index + 1);
        }
    }

    /// <summary>There is nothing to go on with.</summary>
    public void EndWhen(int index, TutorialStepType type)
    {
        if (currentModule?.tutorialStepType == type && currentIndex == index)
        {
            DoneP1P2Tutorial();
        }
    }

    public void DoneP1P2Tutorial()
    {
        var module = currentModule;
        currentModule = null;
        Record(module, module.stepNum + 1, () =>
        {
            if (module.force == TutorialForce.P1)
            {
                ServiceNetworkManager.Instance.Service?.MarkAllForceTutorialFinishAsync(new PlayerRequestMarkAllForceTutorialFinish(), null);
            }
        });
    }

    protected override void Awake()
    {
        base.Awake();
        OVEvent.ViewLayerEvent.Connect<RegisterTutorialReference>(OnRegisterTutorial);
        OVEvent.ViewLayerEvent.Connect<TriggerTutorial>(OnTriggerTutorial);
    }

    protected override void OnDestroy()
    {
        OVEvent.ViewLayerEvent.DisConnect<RegisterTutorialReference>(OnRegisterTutorial);
        OVEvent.ViewLayerEvent.DisConnect<TriggerTutorial>(OnTriggerTutorial);
        Light(null);
        ReleaseInstance();
    }

    /// <summary>A window that was made twice brings its controls again.</summary>
    private void OnRegisterTutorial(RegisterTutorialReference e) => tutorialSteps[(e.stepType, e.tutorialIndex)] = e.rect;

    private void OnTriggerTutorial(TriggerTutorial e)
    {
        if (triggeredP3Modules.Count == 0 && Config.p3Tutorials.Find(module => module.tutorialStepType == e.stepType) is { IsFinished: false } hint)
        {
            triggeredP3Modules[hint] = 1;
        }
    }

    private void ShowP1P2TutorialStep(int index)
    {
        (currentIndex, isConfirmed) = (index, false);
        Record(currentModule, index, () => isConfirmed = true);
    }

    private void ShowP3TutorialStep(TutorialModule hint, int index)
    {
        triggeredP3Modules[hint] = index;
        Record(hint, index, () =>
        {
            if (index > hint.stepNum)
            {
                triggeredP3Modules.Remove(hint);
            }
        });
    }

    /// <summary>The account is told of every step, and may give what the step is about.</summary>
    private static void Record(TutorialModule module, int index, System.Action then)
    {
        var step = new TutorialFinishStep { mainStep = (int)module.SaveType, subStep = index };
        GameManager.Instance.StartTutorial(step, () => GameManager.Instance.FinishTutorial(step, then));
    }
}
