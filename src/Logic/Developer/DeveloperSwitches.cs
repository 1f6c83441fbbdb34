namespace GameLogic;

/// <summary>Switches for developers; all off in a normal game.</summary>
public interface IDeveloperSwitches
{
    bool GodMode { get; }

    /// <summary>Developers' commands act in this battle.</summary>
    bool IsDeveloperBattle { get; }

    /// <summary>The file in content/rooms in which a run begins; nothing for the usual first room.</summary>
    string Room { get; }
}

public sealed record DeveloperSwitches(bool GodMode = false, bool IsDeveloperBattle = false, string Room = null) : IDeveloperSwitches;
