using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using GameLogic;

namespace Gravenmoor.Headless;

/// <summary>Milliseconds of each logic frame.</summary>
internal sealed class FrameTimes(uint capacity)
{
    private readonly List<double> times = new((int)capacity);

    public int Count => times.Count;

    public double Average => times.Count == 0 ? 0 : Math.Round(times.Average(), 4);

    /// <summary>That of the second half, when all is warm.</summary>
    public double LaterAverage => times.Count == 0 ? 0 : Math.Round(times.Skip(times.Count / 2).Average(), 4);

    /// <summary>The frame that lays the first floor out.</summary>
    public double First => times.Count == 0 ? 0 : Math.Round(times[0], 1);

    public void Add(double milliseconds) => times.Add(milliseconds);

    public double Percentile(double share)
    {
        var sorted = times.Order().ToArray();
        return sorted.Length == 0 ? 0 : Math.Round(sorted[(int)((sorted.Length - 1) * share)], 4);
    }
}

/// <summary>Records the battle into one named file.</summary>
internal sealed class SingleRecord(string file) : IReplayFiles
{
    public string TracePath => file + ".bin";

    public Stream Create(GameManager.GameMode gameMode, int floor)
    {
        return CommandLineAnswer.Open(() =>
        {
            // Those of another battle that had the name before.
            for (var i = 1; File.Exists(CheckPointOf(file, i)); i++)
            {
                File.Delete(CheckPointOf(file, i));
            }

            return File.Create(file);
        });
    }

    public void KeepCheckPoint(int floor, byte[] checkPoint) => File.WriteAllBytes(CheckPointOf(file, floor), checkPoint);

    /// <summary>Where the state lies in which a floor was left.</summary>
    public static string CheckPointOf(string record, int floor) => $"{Path.ChangeExtension(record, null)}_s{floor}";
}
