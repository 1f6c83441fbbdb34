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

/// <summary>Where a zone answers.</summary>
public sealed class RegionItemInfo
{
    public string battleServerFrontEndIP;
    public int battleServerFrontEndPort;
}
