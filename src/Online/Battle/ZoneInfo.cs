using System.Collections.Generic;

namespace Brindlex;

/// <summary>A place where battles run, as the player chooses it.</summary>
public sealed class ZoneInfo
{
    public string zoneName;
    public string zoneUIName;

    /// <summary>Milliseconds until it answers.</summary>
    public int ping = MonoPingManager.MaxMilliseconspPrePing;
    public RegionItemInfo regionItemInfo;
}

/// <summary>What the region list says of a zone.</summary>
public sealed class RegionItemInfo
{
    public string battleServerFrontEndIP;
    public int battleServerFrontEndPort;
    public bool maintenance;
    public string lobbyServerURL;
    public string lobbyServerAppID;
    public string lobbyServerAppKey;
    public string announcement;
    public RegionItemShowName[] showNames;
}

public sealed class RegionItemShowName
{
    public string language;
    public string text;
}

public sealed class RegionInfo
{
    /// <summary>By the zone's name.</summary>
    public Dictionary<string, RegionItemInfo> regions;
}

public sealed class GetRegionResult
{
    public RegionInfo data;
}
