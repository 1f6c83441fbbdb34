/*
 * Holds named records of frame delays in a shared list and turns one into a single log line.
 * Callers add records to the list and find them by name. OutPutStatis reads a record without
 * changing it.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Common;

public struct StatisFrameData
{
    public uint frame;
    public float delayTime;
}

public sealed class TimeStatisData
{
    public string statisName = "";
    public StatisFrameData statisFrameData;
    public int currIndex;
    public StatisFrameData[] statisData = [];
    public float lastRecordTime;
}

/// <summary>Named records of frame delays, and their text for the log.</summary>
public sealed class TimeStatisManager
{
    public static TimeStatisManager Instance { get; } = new();

    public List<TimeStatisData> timeStatisDatas { get; } = [];

    /// <summary>
    /// The first record with exactly this name, or null if there is none.
    /// </summary>
    public TimeStatisData GetTimeStatisData(string name) => timeStatisDatas.Find(data => data.statisName == name);

    public void OutPutStatis(TimeStatisData data)
    {
        var total = 0f;
        foreach (var frame in data.statisData)
        {
            total += frame.delayTime;
        }

        // Every slot of the array counts, whatever currIndex says. Delays of 10, 20 and 30 give a
        // total of 60 and an average of 20; an empty array gives NaN, as the division is in
        // floats.
        var length = data.statisData.Length;
        var head = string.Create(CultureInfo.InvariantCulture,
            $"[name:{data.statisName}, frame:{data.statisFrameData.frame}, delay:{data.statisFrameData.delayTime}][totalFrameCount:{length}, totalDelay:{total}, avg:{total / length}] --- ");
        Log.Info(head + string.Concat(data.statisData.Select(frame =>
            string.Create(CultureInfo.InvariantCulture, $"[frame:{frame.frame}, delay: {frame.delayTime}]"))));
    }
}
