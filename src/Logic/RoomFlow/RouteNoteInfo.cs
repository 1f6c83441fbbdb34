namespace GameLogic;

/// <summary>A milestone of a chapter's route: a portal, a rift or a boss.</summary>
public struct RouteNoteInfo
{
    public ESpawnerDataType spawnerDataType;

    /// <summary>The number of rooms at which it lies.</summary>
    public int step;
}
