using System.Collections.Generic;
using System.Linq;
using Common;
using GameLogic;

namespace Brindlex;

/// <summary>All lessons of the hall, and which of them is due.</summary>
public sealed class TutorialConfigData : IDeathGuides
{
    /// <summary>Of the lesson about relics; the next one shows what was drawn.</summary>
    private const int StepOfDraw = 2;

    /// <summary>From the map into the first run; afterwards how an agent grows.</summary>
    public readonly TutorialModule P1 = new() { force = TutorialForce.P1, tutorialStepType = TutorialStepType.MainMenu1, stepNum = 5, unlockCondition = TutorialUnlockCondition.DefaultUnlock };

    /// <summary>The first that is due is given.</summary>
    public readonly List<TutorialModule> p2Tutorials =
    [
        // A relic is drawn and put on.
        new() { tutorialStepType = TutorialStepType.Gacha, stepNum = 8, unlockCondition = TutorialUnlockCondition.UnlockFuntion, unlockFunction = Table.UnlockFunction.UFGacha },
        new() { tutorialStepType = TutorialStepType.Tower, stepNum = 2, unlockCondition = TutorialUnlockCondition.UnlockFuntion, unlockFunction = Table.UnlockFunction.UFTower },
        new()
        {
            tutorialStepType = TutorialStepType.MainMenu2,
            isDeath = true,
            deathType = TutorialDeathType.AgentLevelUp,
            triggerTypes = [TutorialStepType.FirstAgentLevel],
            stepNum = 3,
        },
        new()
        {
            tutorialStepType = TutorialStepType.VAEquip,
            isDeath = true,
            deathType = TutorialDeathType.VALevelUp,
            deathStopChapter = 4,
            triggerTypes = [TutorialStepType.ThirdAgentLevel],
            stepNum = 4,
        },
    ];

    public readonly List<TutorialModule> p3Tutorials =
    [
        new() { force = TutorialForce.P3, tutorialStepType = TutorialStepType.Makus, stepNum = 1, unlockCondition = TutorialUnlockCondition.UnlockFuntion, unlockFunction = Table.UnlockFunction.UFResearch, priority = 3 },
        new() { force = TutorialForce.P3, tutorialStepType = TutorialStepType.AFK, stepNum = 1, unlockCondition = TutorialUnlockCondition.UnlockFuntion, unlockFunction = Table.UnlockFunction.UFAFK, priority = 2 },
        new() { force = TutorialForce.P3, tutorialStepType = TutorialStepType.Mod, stepNum = 2, unlockCondition = TutorialUnlockCondition.GetMod },
        new() { force = TutorialForce.P3, tutorialStepType = TutorialStepType.VAStepUp, stepNum = 2, unlockCondition = TutorialUnlockCondition.ProgramTrigger },
    ];

    private TutorialConfigData() => Log.Info("TutorialConfigData init");

    public static TutorialConfigData Instance { get; } = new();

    public IEnumerable<TutorialModule> All => [P1, .. p2Tutorials, .. p3Tutorials];

    public bool OtherTutorialInTrigger => !BrindlexConfig.Instance.skipIGTutorial
        && (TriggeredAndNotDoneModel(P1, out _) || p2Tutorials.Exists(static module => !module.isDeath && TriggeredAndNotDoneModel(module, out _)));

    /// <summary>The hall has something to teach, or to give with it. Broad ones have only the first embers.</summary>
    public bool HasHallLesson => GameBuild.IsKeyboard ? !BrindlexConfig.Instance.skipIGTutorial && !P1.IsFinished : OtherTutorialInTrigger;

    /// <summary>A lesson that is open to the player and not behind him.</summary>
    /// <param name="stepIndex">How far he came in it.</param>
    public static bool TriggeredAndNotDoneModel(TutorialModule module, out int stepIndex)
    {
        if (module.isDeath)
        {
            module.dieSaveMarkType = module.triggerTypes.Find(static type => TutorialModule.StepOf(type) == 1);
            stepIndex = TutorialModule.StepOf(module.SaveType);
            if (module.dieSaveMarkType != 0)
            {
                Log.Info($"检测到已触发的{module.dieSaveMarkType}死亡引导");
            }

            return module.dieSaveMarkType != 0 && PlayerSaveData.Current.missionFailedTimes >= module.deathCount && IsOfUse(module);
        }

        stepIndex = TutorialModule.StepOf(module.tutorialStepType);
        var last = module.force == TutorialForce.P3 ? 0 : module.doneStepNum >= 1 ? module.doneStepNum : module.stepNum;
        return IsOpen(module) && stepIndex <= last;
    }

    public bool HasDeathGuideToDo(out TutorialDeathType deathType, out TutorialStepType saveType)
    {
        var guide = p2Tutorials.Find(static module => module.isDeath && IsOfUse(module) && module.triggerTypes.Exists(static type => TutorialModule.StepOf(type) == 0));
        (deathType, saveType) = (guide?.deathType ?? default, guide?.triggerTypes.Find(static type => TutorialModule.StepOf(type) == 0) ?? TutorialStepType.MainMenu2);

        // Broad screens have neither the guide nor the lesson to which it leads, and would only use up the occasion.
        if (guide == null || BrindlexConfig.Instance.skipIGTutorial || GameBuild.IsKeyboard)
        {
            return false;
        }

        Log.Info($"有触发的{guide.tutorialStepType}类型{saveType}保存类型死亡死亡引导：True");
        return true;
    }

    /// <summary>The player is not past it, has what it is about, and finds the button to which it leads.</summary>
    private static bool IsOfUse(TutorialModule guide) => (guide.deathStopChapter <= 0 || guide.deathStopChapter >= PlayerSaveData.Current.currPassedChapter.Value)
        && (guide.deathType == TutorialDeathType.VALevelUp
            ? PortailtHallUIManager.CanJump(UI.GameOverJump.VALevelUp) && UI.PortraitUIMobileAgentDetailPanel.CanFeedSlot(0)
            : UI.PortraitUIMobileAgentDetailPanel.GetLevelUpRedDotNum(PlayerSaveData.Current.lastSelectIndex) > 0);

    /// <summary>Whoever has drawn with all his scrolls by himself, as on broad screens, could go on only for diamonds.</summary>
    private static bool HasScrollOrHasDrawn =>
        PlayerSaveData.Current.GetItemNum(GameConfig.Item_MaterialNormalScroll) > 0 || TutorialModule.StepOf(TutorialStepType.Gacha) > StepOfDraw;

    private static bool IsOpen(TutorialModule module)
    {
        var save = PlayerSaveData.Current;
        var function = (int)module.unlockFunction;
        return module.unlockCondition switch
        {
            TutorialUnlockCondition.PassPlanet => save.currPassedChapter.Value > module.chapterCount,
            TutorialUnlockCondition.GetMod => save.commonUpgradeMod.Any(),
            TutorialUnlockCondition.UnlockFuntion => (save.newUnlockFunctions?.Contains(function) == true || save.unlockFunctions?.Contains(function) == true)
                && (module.tutorialStepType != TutorialStepType.Gacha || HasScrollOrHasDrawn),
            TutorialUnlockCondition.DefaultUnlock => true,
            _ => false,
        };
    }
}
