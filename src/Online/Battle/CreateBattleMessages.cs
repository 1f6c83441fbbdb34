using System.Collections.Generic;

namespace Brindlex;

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
