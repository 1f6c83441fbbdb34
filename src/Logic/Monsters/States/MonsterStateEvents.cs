using GameLogic;

namespace CustomEvents;

/// <summary>Lines on the ground warn of an attack. They change as long as the attacker aims.</summary>
public struct ShowAimWarningLine
{
    public AimWarning warning;
}
