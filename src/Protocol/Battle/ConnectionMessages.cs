using Brindlex.Table;

namespace pto;

[Message]
public partial class CJoinBattle : BattleCmd
{
    /// <summary>Battle to join.</summary>
    public ulong battleId { get; set; }

    /// <summary>The player's camp; 3 at construction; the first join sends the player's lobby index modulo 2.</summary>
    [Field(3)]
    public uint camp { get; set; } = 3;

    /// <summary>The player's index in the battle.</summary>
    public uint playerIndex { get; set; }

    /// <summary>First connection or reconnection.</summary>
    public ConnectType connectType { get; set; }

    /// <summary>Token of the battle, from the battle's creation.</summary>
    public string battleToken { get; set; }

    /// <summary>Frame number to resume from; 0 on a first join.</summary>
    public uint reconnectFrame { get; set; }
}

[Message]
public partial class SJoinBattle : BattleCmd
{
    public ulong battleId { get; set; }

    /// <summary>Outcome of the join.</summary>
    public JoinBattleResult result { get; set; }
}

[Message]
public partial class CCreateBattle : BattleCmd
{
    /// <summary>The creating user.</summary>
    public string user_id { get; set; }

    /// <summary>Filled with the lobby's maximum player count.</summary>
    public int battle_type { get; set; }

    /// <summary>Battle region; the client sends "China".</summary>
    public string region { get; set; }
}

[Message]
public partial class SCreateBattle : BattleCmd
{
    /// <summary>0 on success.</summary>
    public int code { get; set; }

    /// <summary>Error text.</summary>
    public string msg { get; set; }

    /// <summary>The new battle.</summary>
    public ulong battle_id { get; set; }

    public string battle_token { get; set; }

    /// <summary>Battle-server host for joining.</summary>
    public string open_host { get; set; }

    /// <summary>Battle-server port for joining.</summary>
    public int open_port { get; set; }
}

[Message]
public partial class CLoadingProgress : BattleCmd
{
    /// <summary>Loading progress, the low 8 bits of the value given.</summary>
    public uint progress { get; set; }
}

[Message]
public partial class SLoadingProgress : BattleCmd
{
    /// <summary>Whose progress.</summary>
    public uint playerIndex { get; set; }

    /// <summary>That player's progress.</summary>
    public uint progress { get; set; }
}

[Message]
public partial class SBattleStart : BattleCmd
{
    /// <summary>Random seed of the battle.</summary>
    public uint randSeed { get; set; }
}

[Message]
public partial class CBattleEnd : BattleCmd;

[Message]
public partial class SBattleEnd : BattleCmd;

[Message]
public partial class SFrameData : BattleCmd
{
    /// <summary>One server frame, handed whole to the frame receiver.</summary>
    public byte[] Data { get; set; } = [];
}

[Message]
public partial class CACKFrame : BattleCmd
{
    /// <summary>Number of the frame acknowledged.</summary>
    public uint ackFrame { get; set; }
}

[Message]
public partial class CSyncState : BattleCmd
{
    /// <summary>Frame number.</summary>
    public uint frame { get; set; }

    /// <summary>Random value at that frame.</summary>
    public uint randNum { get; set; }
}

[Message]
public partial class SUnsync : BattleCmd
{
    /// <summary>Frame number.</summary>
    public uint frame { get; set; }

    /// <summary>Player index bytes.</summary>
    public byte[] playerIndex { get; set; }
}

[Message]
public partial class CPing : BattleCmd
{
    /// <summary>Milliseconds since the connection's start time when sent ; the server echoes the message.</summary>
    public int sentTimestamp { get; set; }
}

[Message]
public partial class CQueryBattle : BattleCmd
{
    /// <summary>Battle asked about.</summary>
    public ulong battleId { get; set; }

    /// <summary>The asking player's index in it.</summary>
    public uint playerIndex { get; set; }
}

[Message]
public partial class SQueryBattle : BattleCmd
{
    public ulong battleId { get; set; }

    /// <summary>It still exists.</summary>
    public bool is_exist { get; set; }

    /// <summary>The time for rejoining it has passed.</summary>
    public bool is_rejoin_timeout { get; set; }
}

[Message]
public partial class CFrameSyncWarpperCmd : FrameSycCommand
{
    /// <summary>Battle protocol id of the wrapped frame-sync command.</summary>
    public uint pid { get; set; }

    /// <summary>The wrapped command's own encoding.</summary>
    public byte[] data { get; set; }
}
