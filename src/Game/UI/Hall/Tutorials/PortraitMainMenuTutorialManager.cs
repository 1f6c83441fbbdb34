using System.Collections.Generic;
using System.Linq;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Gives the lessons of the hall: finds the one that is due, shows its steps, and has the account keep each.</summary>
/// <remarks>
/// How a step looks stands in PortraitMainMenuTutorialManager.Overlay, where a lesson is taken up again in
/// PortraitMainMenuTutorialManager.Resume, what others ask about in PortraitMainMenuTutorialManager.Queries.
/// </remarks>
public sealed partial class PortraitMainMenuTutorialManager : ManagerBase<PortraitMainMenuTutorialManager>
{
    private readonly Dictionary<(TutorialStepType, int), RegisterTutorialReference> tutorialSteps = [];

    /// <summary>Hints that wait to be followed, with their steps.</summary>
    private readonly Dictionary<TutorialModule, int> triggeredP3Modules = [];

    /// <summary>The lesson that holds the hall.</summary>
    private TutorialModule currentModule;

    /// <summary>Its step that comes next.</summary>
    private int currentModIndex;

    /// <summary>Its step that is shown or waits for its control.</summary>
    private int currentIndex = -1;

    /// <summary>The last step that the player may do: the account knows of it.</summary>
    private RegisterTutorialReference current;

    /// <summary>A hint that goes on by a touch.</summary>
    private TutorialModule currentForceP3Model;

    /// <summary>Lessons may show.</summary>
    private bool toggle = true;
    private bool doneTutorial;

    private static TutorialConfigData Config => TutorialConfigData.Instance;

    /// <summary>Lies over the hall's windows, and goes with them.</summary>
    public static void Create(Transform hall) => Layouts.Create("Hall/lesson", hall);

    /// <summary>Begins with what is due, from the last step that stands by itself.</summary>
    public void TryStartTutorial()
    {
        (currentModule, currentIndex, current) = (null, -1, default);
        triggeredP3Modules.Clear();
        Clear();
        if (BrindlexConfig.Instance.skipIGTutorial || FinishOutGameTutorial || !CheckTriggeredTutorial())
        {
            return;
        }

        doneTutorial = false;
        if (currentModule != null)
        {
            Resume();
            ShowP1P2TutorialStep();
        }
    }

    /// <summary>The player has used the control of a step.</summary>
    public void GoNextWhen(int index, TutorialStepType type)
    {
        if (currentModule != null)
        {
            if (index == current.tutorialIndex && current.stepType == type)
            {
                ForceGoNextInCode(index, type);
            }
        }
        else if (HintOf(type) is { } hint && triggeredP3Modules[hint] == index)
        {
            ShowP3TutorialStep(hint, index);
        }
    }

    /// <summary>A screen has seen the step done.</summary>
    public void ForceGoNextInCode(int index, TutorialStepType stepType)
    {
        if (index == currentIndex && currentModule?.tutorialStepType == stepType)
        {
            ShowP1P2TutorialStep();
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
        if (currentModule is not { } module)
        {
            return;
        }

        currentModIndex = module.stepNum + 1;
        Clear();
        PortailtHallUIManager.instance?.LeadToMap();
        GameManager.Instance.FinishTutorial(StepOf(module, currentModIndex), () =>
        {
            if (module.force == TutorialForce.P1)
            {
                ServiceNetworkManager.Instance.Service?.MarkAllForceTutorialFinishAsync(new PlayerRequestMarkAllForceTutorialFinish(), null);
            }

            Log.Info($"完成了当前{module.force}模块教程{module.tutorialStepType}");
            (currentModule, doneTutorial) = (null, true);
        });
    }

    public void DoneP3Tutorial(TutorialStepType stepType)
    {
        if (HintOf(stepType) is { } hint)
        {
            GameManager.Instance.FinishTutorial(StepOf(hint, hint.stepNum + 1), () =>
            {
                Log.Info($"完成了当前{hint.force}模块教程{stepType}");
                doneTutorial = true;
                triggeredP3Modules.Remove(hint);
                Clear();
            });
        }
    }

    /// <summary>One step back.</summary>
    public void BackTutorial()
    {
        currentModIndex -= 2;
        ShowP1P2TutorialStep();
    }

    /// <summary>Hides the lessons, or lets them show again.</summary>
    public void ToggleTutorial() => toggle = !toggle;

    public void ForceDoneTutorial()
    {
        doneTutorial = true;
        Clear();
    }

    public void ResetTutorial() => (currentModIndex, doneTutorial, toggle) = (0, false, true);

    public void Reset2TowerTutorial() => ResetTo(TutorialStepType.Tower);

    public void Reset2GachaTutorial() => ResetTo(TutorialStepType.Gacha);

    public void Reset2MarkusTutorial() => AddHint(TutorialStepType.Makus);

    public void Reset2AFKTutorial() => AddHint(TutorialStepType.AFK);

    /// <summary>The control no longer stands for the step.</summary>
    public void Forget(TutorialStepType type, int index) => tutorialSteps.Remove((type, index));

    protected override void Awake()
    {
        base.Awake();
        initialDark = darkPanel[0].GetComponent<Image>().Color;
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

    /// <summary>A touch anywhere does for some steps.</summary>
    protected override void Update()
    {
        if (Input.PressEnds && currentForceP3Model is { } hint && triggeredP3Modules.TryGetValue(hint, out var step)
            && tutorialSteps.GetValueOrDefault((hint.tutorialStepType, step)).clickOutHighLightNext)
        {
            if (currentModule != null)
            {
                ShowP1P2TutorialStep();
            }
            else
            {
                ShowP3TutorialStep(hint, step);
            }
        }
    }

    private static TutorialFinishStep StepOf(TutorialModule module, int index) => new() { mainStep = (int)module.SaveType, subStep = index };

    private TutorialModule HintOf(TutorialStepType type) => triggeredP3Modules.Keys.FirstOrDefault(hint => hint.tutorialStepType == type);

    /// <returns>Something is due: one lesson, or else a hint.</returns>
    private bool CheckTriggeredTutorial()
    {
        currentModule = new[] { Config.P1 }.Concat(Config.p2Tutorials).FirstOrDefault(static module => TutorialConfigData.TriggeredAndNotDoneModel(module, out _));
        if (currentModule is { isDeath: true } guide)
        {
            // It begins on the page that it is about.
            GameManager.Instance.gameOverJump = guide.deathType == TutorialDeathType.VALevelUp ? GameOverJump.VALevelUp : GameOverJump.AgentLevelUp;
        }

        if (currentModule == null && Config.p3Tutorials.Where(static module => TutorialConfigData.TriggeredAndNotDoneModel(module, out _)).MaxBy(static module => module.priority) is { } hint)
        {
            triggeredP3Modules[hint] = 1;
        }

        Log.Info("完成教程触发检测");
        return currentModule != null || triggeredP3Modules.Count > 0;
    }

    /// <summary>The first control that stands for a step keeps it as long as it is there.</summary>
    private void OnRegisterTutorial(RegisterTutorialReference e)
    {
        if (!e.IsValid || !Config.All.Any(module => module.tutorialStepType == e.stepType))
        {
            Log.Error($"{e.stepType} {e.tutorialIndex} cannot be shown");
            return;
        }

        if (tutorialSteps.TryGetValue((e.stepType, e.tutorialIndex), out var held) && held.rect.IsAlive() && held.rect != e.rect)
        {
            Log.Error($"{e.stepType}教程id{e.tutorialIndex}重复注册了");
            return;
        }

        tutorialSteps[(e.stepType, e.tutorialIndex)] = e;
    }

    private void OnTriggerTutorial(TriggerTutorial e)
    {
        Log.Info($"收到{e.stepType}教程的触发事件");
        if (triggeredP3Modules.Count == 0 && Config.p3Tutorials.Find(module => module.tutorialStepType == e.stepType) is { IsFinished: false } hint)
        {
            Log.Info($"成功触发{e.stepType}教程");
            triggeredP3Modules[hint] = 1;
            (doneTutorial, toggle) = (false, true);
            ShowP3TutorialStep(hint, 1);
        }
    }

    private void ShowP1P2TutorialStep()
    {
        var done = current;
        current = default;
        done.doneStepEvent?.Invoke();
        done.doneOneInvokeStepEvent?.Invoke();
        if (currentModule is not { } module)
        {
            return;
        }

        if (currentModIndex > module.stepNum)
        {
            DoneP1P2Tutorial();
            return;
        }

        currentIndex = currentModIndex++;
        Show(module, currentIndex);
    }

    /// <param name="index">The step that was done; the next one is shown.</param>
    private void ShowP3TutorialStep(TutorialModule hint, int index)
    {
        var type = hint.tutorialStepType;
        var done = tutorialSteps.GetValueOrDefault((type, index));
        done.doneOneInvokeStepEvent?.Invoke();
        done.doneStepEvent?.Invoke();
        if (index >= hint.stepNum)
        {
            DoneP3Tutorial(type);
            return;
        }

        if (done.EnterForce || (done.rect != null && !done.notShowHand && tutorialSteps.GetValueOrDefault((type, index + 2)).notShowHand))
        {
            currentForceP3Model = hint;
        }

        triggeredP3Modules[hint] = index + 1;
        Show(hint, index + 1);
    }

    private void ResetTo(TutorialStepType type)
    {
        currentModule = Config.p2Tutorials.Find(module => module.tutorialStepType == type);
        (currentModIndex, toggle, doneTutorial) = (1, true, false);
    }

    private void AddHint(TutorialStepType type)
    {
        if (HintOf(type) == null)
        {
            triggeredP3Modules[Config.p3Tutorials.Find(module => module.tutorialStepType == type)] = 1;
            (toggle, doneTutorial) = (true, false);
        }
    }
}
