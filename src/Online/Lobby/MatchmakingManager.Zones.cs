using System;
using System.Collections.Generic;
using System.Linq;
using Common;
using GameLogic;
using purchase;

namespace Brindlex;

// Where battles can run. Lobbies of other zones are not found.
public abstract partial class MatchmakingManager
{
    /// <summary>Milliseconds from which on a zone is no better than another.</summary>
    private const int slowestPing = 1000;

    private int currSelectZoneIndex = -1;
    private Action zoneSwitched;
    private bool selectingZone;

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

    /// <summary>The player keeps the zone until he takes another.</summary>
    /// <param name="told">Called in the next step.</param>
    public void SwitchZone(int index, Action told)
    {
        currSelectZoneIndex = index;
        zoneSwitched += told;
        Log.Info($"curr zone url {Apps.Invoker.URL} {Apps.Invoker.AppId}");
        SaveManager.SaveLocal(SaveManager.zonePath, new ZoneData { bestZone = GetSelectZoneName() });
    }

    /// <summary>Into the zone where the player was last, or the nearest one.</summary>
    /// <param name="told">Not called when a selection is under way.</param>
    public void StartSelectZone(Action told)
    {
        if (selectingZone)
        {
            return;
        }

        if (zoneInfos.Count == 0)
        {
            told?.Invoke();
            return;
        }

        selectingZone = true;
        frames.Start(async () =>
        {
            Log.Info("getRegionCB no async: True True");
            var known = SaveManager.ReadLocal<ZoneData>(SaveManager.zonePath)?.bestZone;
            Log.Info($"curr best zone is {known}");
            var best = zoneInfos.FirstOrDefault(zone => zone.zoneName == known);
            if (best == null)
            {
                Log.Info($"bestZone lost {known}");
                await MonoPingManager.Instance.StartPingZones(zoneInfos);
                best = zoneInfos.Where(static zone => zone.ping < slowestPing).MinBy(static zone => zone.ping) ?? zoneInfos[0];
                Log.Info($"new best zone is {best.zoneName}");
            }

            SwitchZone(zoneInfos.ToList().IndexOf(best), () =>
            {
                selectingZone = false;
                Log.Info("switchZoneDoneCallback True");
                told?.Invoke();
            });
        });
    }
}

/// <summary>The zone in which the player is at home.</summary>
public sealed class ZoneData
{
    public string bestZone = "";
}
