using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;

namespace Brindlex;

/// <summary>The ping that the game shows and shares: usual trip and its spread, from every five measurements.</summary>
public sealed class PingManager
{
    private const int pingsCountToCalc = 5;

    /// <summary>Milliseconds from which on the makers want to know of it.</summary>
    private const int slowPing = 121;

    private readonly Lock gate = new();
    private readonly List<int> pings = [];
    private int currPingValue = 100;

    public static PingManager Instance { get; } = new();

    public int GetPingValue()
    {
        lock (gate)
        {
            return currPingValue;
        }
    }

    /// <param name="server">Whom it took that long to answer.</param>
    public void AddPingValue(int pingValue, string server)
    {
        lock (gate)
        {
            pings.Add(pingValue);
        }

        if (CheckCalculatePing(false) && GetPingValue() is >= slowPing and var slow)
        {
            ReportManager.Instance.UploadPing(server, slow);
        }
    }

    /// <param name="force">Fewer measurements will do.</param>
    public bool CheckCalculatePing(bool force)
    {
        lock (gate)
        {
            if (pings.Count < (force ? 1 : pingsCountToCalc))
            {
                return false;
            }

            var average = (int)pings.Average();
            var variance = (int)pings.Average(ping => (double)(ping - average) * (ping - average));
            currPingValue = average + (int)Math.Sqrt(variance);
            pings.Clear();
            return true;
        }
    }
}
