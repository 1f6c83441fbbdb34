using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;

namespace GameLogic;

/// <summary>Named moments of start-up and loading; the span from the first to the last goes to the log.</summary>
public sealed class TimePointRecordManager
{
    private static readonly long ProcessStart = Stopwatch.GetTimestamp();

    public static TimePointRecordManager Instance { get; } = new();

    public List<(string name, float time)> timePoints { get; } = [];

    /// <summary>The last measured span in seconds.</summary>
    public string lastOutPutTime { get; private set; } = "empty";

    public void AddTimePoint(string timePointName) =>
        timePoints.Add((timePointName, (float)Stopwatch.GetElapsedTime(ProcessStart).TotalSeconds));

    public void ClearTimePoint() => timePoints.Clear();

    /// <summary>Measures into <see cref="lastOutPutTime"/> and starts anew.</summary>
    public void OuputTimeDelay()
    {
        var span = timePoints[^1].time - timePoints[0].time;
        lastOutPutTime = span.ToString(CultureInfo.InvariantCulture);
        timePoints.Clear();
    }
}
