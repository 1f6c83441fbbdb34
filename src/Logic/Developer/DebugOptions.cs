using pto;

namespace GameLogic;

/// <summary>What testers may switch in a fight.</summary>
[Flags]
public enum CheatSwitches
{
    None = 0,

    /// <summary>Players lose no hit points.</summary>
    GodMode = 1,

    /// <summary>Players keep their last hit point.</summary>
    DontDead = 2,

    /// <summary>Special attacks need no rest.</summary>
    NoWepaonCD = 4,

    /// <summary>Special attacks and items cost no vitality.</summary>
    NoCostVitality = 8,

    /// <summary>Players attack only while the button is pressed.</summary>
    NoAutoAttack = 16,

    /// <summary>Whoever attacks by standing still does so on the way, too.</summary>
    MoveAttack = 32,
}

/// <summary>
/// The switches of developers. Those that change a fight are switched by a command, so that everyone in it does so in the same
/// frame; they belong to that fight, are off when it begins and stand in its record and checkpoints.
/// </summary>
public sealed partial class DebugOptions
{
    private IDeveloperSwitches host;

    public static DebugOptions Instance => Battle.Current.debugOptions;

    public CheatSwitches Switches { get; set; }

    public bool GodMode => Host.GodMode || Has(CheatSwitches.GodMode);

    public bool DontDead => Has(CheatSwitches.DontDead);

    public bool NoWepaonCD => Has(CheatSwitches.NoWepaonCD);

    public bool NoCostVitality => Has(CheatSwitches.NoCostVitality);

    public bool NoAutoAttack => Has(CheatSwitches.NoAutoAttack);

    public bool NoMoveAttack => !Has(CheatSwitches.MoveAttack);

    /// <summary>Developers' commands are carried out.</summary>
    public bool IsDeveloperBattle => Host.IsDeveloperBattle;

    /// <summary>Tried out in place of the run's first room. The hall through which one comes back stays the hall.</summary>
    public string FirstRoom => GameManager.Instance.gameMode == GameManager.GameMode.SinglePlayer && LogicSceneChangeManager.Instance.Episode == 1 ? Host.Room : null;

    /// <summary>The drop list that is tried out.</summary>
    public int DropListID { get; set; }

    /// <summary>Those of whoever began the fight: it may be another device's, or a recorded one.</summary>
    internal IDeveloperSwitches Host
    {
        get => host ?? Services.Developer;
        set => host = value;
    }

    /// <summary>To everyone in the fight; see <see cref="CheatCommands"/>.</summary>
    public static void SendCheatCommand(string text) => Services.BattleLink.Send(new CCheat { str = text });

    /// <summary>A fight begins.</summary>
    /// <param name="host">Nothing for this device's own.</param>
    internal void Begin(IDeveloperSwitches host)
    {
        this.host = host;
        Switches = CheatSwitches.None;
    }

    private bool Has(CheatSwitches which) => (Switches & which) != 0;
}
