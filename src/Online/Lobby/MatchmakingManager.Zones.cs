using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using purchase;

namespace Brindlex;

// Where battles can run. Lobbies of other zones are not found.
public abstract partial class MatchmakingManager
{
    private int currSelectZoneIndex = -1;
    private Action<bool> zoneSwitched;

    public IReadOnlyList<ZoneInfo> zoneInfos { get; private set; } = [];

    public ZoneInfo GetSelectZoneInfo() => currSelectZoneIndex >= 0 && currSelectZoneIndex < zoneInfos.Count ? zoneInfos[currSelectZoneIndex] : null;

    public string GetSelectZoneName() =>
        GetSelectZoneInfo()?.zoneName ?? SaveManager.ReadLocal<MatchmakingData>(SaveManager.matchmakingRootPath)?.lastZoneName ?? "";

    /// <summary>Takes over what the logic server says of the zones; the first is selected.</summary>
    public void SetZones(IEnumerable<BattleRegion> regions)
    {
        zoneInfos = [.. regions.Select(static region => new ZoneInfo
        {
            zoneName = region.name,
            zoneUIName = region.uiName,
            ping = 0,
            regionItemInfo = new RegionItemInfo { battleServerFrontEndIP = region.ip, battleServerFrontEndPort = region.port },
        })];
        currSelectZoneIndex = zoneInfos.Count > 0 ? 0 : -1;
    }

    /// <param name="told">Called in the next step.</param>
    public void SwitchZone(int index, Action<bool> told)
    {
        currSelectZoneIndex = index;
        zoneSwitched = told;
    }
}
