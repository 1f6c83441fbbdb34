namespace GameLogic;

/// <summary>Takes the players from floor to floor.</summary>
public partial class LogicSceneChangeManager
{
    public static LogicSceneChangeManager Instance { get; } = new();

    /// <summary>Floor of the run, from 1.</summary>
    public int Episode { get; set; } = 1;

    public int Chapter { get; set; } = 1;

    public int CurrentLevel { get; set; } = 1;
}
