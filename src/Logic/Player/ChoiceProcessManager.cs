using pto;

namespace GameLogic;

/// <summary>The choices that players make in a run, each with its time limit.</summary>
public partial class ChoiceProcessManager
{
    public static ChoiceProcessManager Instance { get; } = new();

    public void StartChipSelectCountDown(Player player) { }

    public void StartWeaponSelectCountDown(Player player) { }

    public void DoChipSelect(Player player, CEnergySelectPanel command) { }

    public void DoAwardTrigger(Player player, CAwardTrigger command) { }

    public void Reset() { }
}
