using GameLogic;

namespace Brindlex;

/// <summary>Where a guide sends a player who has lost.</summary>
public enum TutorialDeathType
{
    AgentLevelUp = 0,
    VALevelUp = 1,
}

/// <summary>Guides that begin when a run is lost.</summary>
public interface IDeathGuides
{
    /// <summary>Another tutorial waits already.</summary>
    bool OtherTutorialInTrigger { get; }

    /// <param name="saveType">Under which the account keeps that this guide was given.</param>
    bool HasDeathGuideToDo(out TutorialDeathType deathType, out TutorialStepType saveType);
}
