namespace GameLogic;

/// <summary>Switches for developers; all off in a normal game.</summary>
public interface IDeveloperSwitches
{
    bool GodMode { get; }

    /// <summary>Developers' commands act in this battle.</summary>
    bool IsDeveloperBattle { get; }

    /// <summary>The file in content/rooms in which a run begins; nothing for the usual first room.</summary>
    string Room { get; }

    /// <summary>So many layouts of a floor that is explored are made one after the other, and the last one is played, good or bad; 0 tries until one is good.</summary>
    int LayoutTimes => 0;

    /// <summary>Of the first of these layouts; 0 takes the run's own.</summary>
    int LayoutSeed => 0;
}

public sealed record DeveloperSwitches(bool GodMode = false, bool IsDeveloperBattle = false, string Room = null, int LayoutTimes = 0, int LayoutSeed = 0) : IDeveloperSwitches
{
    public static DeveloperSwitches Of(IDeveloperSwitches other) => new(other.GodMode, other.IsDeveloperBattle, other.Room, other.LayoutTimes, other.LayoutSeed);
}
