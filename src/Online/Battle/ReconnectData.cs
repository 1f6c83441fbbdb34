using System;
using System.Collections.Generic;

namespace Brindlex;

/// <summary>Where a battle runs, and what opens it. The token is never logged.</summary>
public sealed class BattleInfo
{
    public ulong battle_id;
    public string battle_token = "";
    public string open_host = "";
    public int open_port;
}

/// <summary>The online battle that the player is in. Kept in a file, so that he finds back after a restart.</summary>
public sealed class ReconnectData
{
    public BattleInfo battleInfo = new();
    public uint camp;
    public uint playerIndex;
    public bool isOnlinePlaying;
    public DateTime lastGameTime;
    public string gameVersion = "";
    public int playCount;

    /// <summary>What each player brought into the battle, as text.</summary>
    public List<string> contentStartBattleDatas = [];
}

public sealed class CreateBattleParams
{
    public string user_id;

    /// <summary>Players for whom there is room.</summary>
    public int battle_num;
    public string region;
}

public sealed class CreateBattleResult
{
    /// <summary>0 when the battle is there.</summary>
    public int code;
    public string msg;
    public BattleInfo data;
}

/// <summary>What the host's device tells the others of a lobby.</summary>
public sealed class CreateBattleResultWrap
{
    public CreateBattleResult createBattleResult;
    public List<CreateBattleMemberInfoWrap> memberInfos;
    public uint playerCount;
}

public sealed class CreateBattleMemberInfoWrap
{
    public string memberID;
    public string playerName;
    public string contentStartBattleData;
}

public sealed class BattleServerInfo
{
    public string ip;
    public int port;
}
