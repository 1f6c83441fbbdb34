/*
 * Measures the ping of each given zone and writes it into the zone itself. StartPingZones runs two
 * passes in batches, and Measure polls one ping object per zone until it is done or its time is
 * up. The value 999 links them: it marks a zone as unanswered, and the second pass picks its zones
 * by it.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Net.NetworkInformation;
using System.Threading.Tasks;
using Common;

namespace Brindlex;

/// <summary>Finds out once how far away the zones are, five at a time.</summary>
public sealed class MonoPingManager
{
    /// <summary>Also the ping of a zone that has not answered.</summary>
    public const int MaxMilliseconspPrePing = 999;

    private const int Attempts = 5;
    private const int zonesAtOnce = 5;
    private const int pause = 15;

    public static MonoPingManager Instance { get; } = new();

    public bool pingDone { get; private set; }

    /// <summary>Stays set: one measurement is enough.</summary>
    public bool pingsRunning { get; private set; }

    /// <summary>
    /// Called for each measurement, which disposes what it gets, so it has to return a new object
    /// each time.
    /// </summary>
    public Func<PingBase> NewPing { get; set; } = static () => new PingDoNothing();

    public async Task StartPingZones(IReadOnlyList<ZoneInfo> zones)
    {
        if (pingsRunning)
        {
            return;
        }

        // Set before the first await, so a second call returns at once, perhaps while the first
        // still measures; pingDone tells when results are complete.
        pingsRunning = true;
        foreach (var zone in zones)
        {
            zone.ping = MaxMilliseconspPrePing;
        }

        // Whoever has not answered is asked once more.
        for (var pass = 0; pass < 2; pass++)
        {
            // A batch lasts as long as its slowest zone. Twelve silent zones make batches of 5, 5
            // and 2, about 15 seconds a pass.
            foreach (var some in zones.Where(static zone => zone.ping == MaxMilliseconspPrePing).ToArray().Chunk(zonesAtOnce))
            {
                Log.Info($"Ping zone {some.Length} {string.Join(' ', some.Select(static zone => zone.zoneName))}");
                await Task.WhenAll(some.Select(Measure));
            }
        }

        pingDone = true;
    }

    private async Task Measure(ZoneInfo zone)
    {
        using var ping = NewPing();
        try
        {
            ping.StartPing(zone.regionItemInfo.battleServerFrontEndIP, zone.regionItemInfo.battleServerFrontEndPort);
        }
        catch (Exception failure) when (failure is PingException or ArgumentException or InvalidOperationException)
        {
            Log.Info("catched: " + failure.Message);
            return;
        }

        var start = Stopwatch.GetTimestamp();
        while (!ping.Done())
        {
            // Gives up after 5 * 999 = 4995 ms, leaving the zone at 999.
            if (Stopwatch.GetElapsedTime(start).TotalMilliseconds >= Attempts * MaxMilliseconspPrePing)
            {
                return;
            }

            await Task.Delay(pause);
        }

        zone.ping = ping.Successful ? ping.GetTime() : zone.ping;
    }
}
