using System.Collections.Generic;
using System.Linq;
using GameLogic;

namespace Brindlex;

/// <summary>How much a lesson of the hall takes over.</summary>
public enum TutorialForce
{
    /// <summary>The very first one.</summary>
    P1 = 0,

    /// <summary>One at a time, with the rest of the hall in the dark.</summary>
    P2 = 1,

    /// <summary>Only a hand that points.</summary>
    P3 = 2,
}

public enum TutorialUnlockCondition
{
    PassPlanet = 0,
    GetMod = 1,
    UnlockFuntion = 2,
    DefaultUnlock = 3,

    /// <summary>A screen asks for it.</summary>
    ProgramTrigger = 4,
}

/// <summary>A lesson of the hall: numbered steps, each at a control that the player is to use.</summary>
public sealed class TutorialModule
{
    public TutorialForce force = TutorialForce.P2;

    /// <summary>Under which the controls announce their steps.</summary>
    public TutorialStepType tutorialStepType;

    /// <summary>Offered to players who have lost; the account keeps each occasion under a mark of its own.</summary>
    public bool isDeath;
    public TutorialDeathType deathType;

    /// <summary>Lost runs before it is shown.</summary>
    public int deathCount = 1;

    /// <summary>Who has passed this chapter needs it no more; 0 for everyone does.</summary>
    public int deathStopChapter = 2;
    public List<TutorialStepType> triggerTypes = [];

    /// <summary>The mark of the occasion that is due.</summary>
    public TutorialStepType dieSaveMarkType;

    public int stepNum = 5;

    /// <summary>From the step behind this one on it does not begin again; 0 for the last.</summary>
    public int doneStepNum;
    public TutorialUnlockCondition unlockCondition;
    public int chapterCount = 1;
    public Brindlex.Table.UnlockFunction unlockFunction;

    /// <summary>Of hints that wait together the highest comes first.</summary>
    public int priority = 1;

    /// <summary>Under which the account keeps the steps.</summary>
    public TutorialStepType SaveType => isDeath ? dieSaveMarkType : tutorialStepType;

    public bool IsFinished => isDeath ? triggerTypes.All(IsPassed) : IsPassed(tutorialStepType);

    public static int StepOf(TutorialStepType type) => PlayerSaveData.Current.GetTutorialStep(type);

    private bool IsPassed(TutorialStepType type) => StepOf(type) >= stepNum + 1;
}
