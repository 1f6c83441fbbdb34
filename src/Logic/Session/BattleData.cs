namespace GameLogic;

public enum BattleState : byte
{
    E_BATTLE_INIT = 0,
    E_BATTLE = 1,
    E_BATTLE_INTERRUPT = 2,
    E_BATTLE_END = 3,
}

public enum BattleMode : byte
{
    E_NONE = 0,
    E_ONLINE = 1,
    E_OFFLINE = 2,
    E_REPLAY = 3,
}

/// <summary>State of the battle that this process takes part in.</summary>
public partial class BattleData
{
    public static BattleData Instance { get; } = new();

    /// <summary>Number of player slots of the battle.</summary>
    public static int playCount = 1;

    public BattleState battleState;
    public BattleMode battleMode;
    public bool isReplay;

    public uint CurrentPlayerIndex { get; set; }
}

/// <summary>One player slot: who plays, with what, and how far the loading is.</summary>
public partial class PrePlayerData
{
    public bool isPreDataInit;
    public int loadProcess;
    public int selectedHeroIndex;
    public int selectedWeaponIndex;
    public string playerName = "";
    public bool isOffline;
    public bool isKicked;
}
