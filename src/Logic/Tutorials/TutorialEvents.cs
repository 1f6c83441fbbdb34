using GameLogic;

namespace CustomEvents;

/// <summary>A step of the first run is to be shown, or its window closed.</summary>
public struct ShowTutorialStep
{
    public TutorialManager.RoomStep step;
    public bool closeUI;

    /// <summary>Which step it is: of which room, and there.</summary>
    public int room;
    public int index;
}

/// <summary>The player holds his first bomb.</summary>
public struct TutorialBombTaken;

/// <summary>The player leaves the first run by its exit.</summary>
public struct TutorialLeft;
