using pto;

namespace GameLogic;

/// <summary>The switches of developers. Those that change a fight are switched by a command, so that everyone in it does so in the same frame.</summary>
public sealed partial class DebugOptions : IDeveloperSwitches
{
    public const string ToggleGodMode = "toggle godmode";

    private bool _godMode;

    public static DebugOptions Instance => Battle.Current.debugOptions;

    /// <summary>Players lose no hit points.</summary>
    public bool GodMode
    {
        get => _godMode;
        set
        {
            if (value != _godMode)
            {
                SendCheatCommand(ToggleGodMode);
            }
        }
    }

    /// <summary>Developers' commands are carried out; decided once, when the program starts.</summary>
    public bool IsDeveloperBattle { get; set; }

    /// <summary>Frames are drawn round what can be hit.</summary>
    public bool ShowActorCollider { get; set; }

    /// <summary>The drop list that is tried out.</summary>
    public int DropListID { get; set; }

    /// <summary>To everyone in the fight; see <see cref="CheatCommands"/>.</summary>
    public static void SendCheatCommand(string text) => Services.BattleLink.Send(new CCheat { str = text });

    internal void SwitchGodMode() => _godMode = !_godMode;
}
