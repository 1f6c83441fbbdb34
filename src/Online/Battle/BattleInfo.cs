namespace Brindlex;

/// <summary>Where a battle runs, and what opens it. The token is never logged.</summary>
public sealed class BattleInfo
{
    public ulong battle_id;
    public string battle_token = "";
    public string open_host = "";
    public int open_port;
}
