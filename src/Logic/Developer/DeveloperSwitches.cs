namespace GameLogic;

/// <summary>Switches for developers; all off in a normal game.</summary>
public interface IDeveloperSwitches
{
    bool GodMode { get; }

    /// <summary>Developers' commands act in this battle.</summary>
    bool IsDeveloperBattle { get; }
}

public sealed record DeveloperSwitches(bool GodMode = false, bool IsDeveloperBattle = false) : IDeveloperSwitches;
