using System;
using System.Globalization;
using System.IO;
using System.Linq;
using Common;
using GameLogic;

namespace Brindlex;

/// <summary>Records of the last battles, to look into what went wrong.</summary>
public sealed class ReplayFiles(string folder) : IReplayFiles
{
    private const int MostFiles = 49;
    private const int KeptFiles = 20;

    public string TracePath { get; private set; }

    public Stream Create(GameLogic.GameManager.GameMode gameMode, int floor)
    {
        // Known also where nothing can be written: what else belongs to the battle must not land elsewhere.
        var time = DateTime.UtcNow.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture);
        var path = Path.Combine(folder, $"race_replay{time}_{gameMode.ToString().ToLowerInvariant()}_f{floor + 1}");
        TracePath = path + ".bin";
        try
        {
            Directory.CreateDirectory(folder);
            DropOldest();

            // Each frame at once: a game that is killed leaves all that it has played.
            return File.Create(path + ".replay", 1);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A battle that cannot be recorded can still be played.
            Log.Warning($"The battle is not recorded: {e.Message}");
            return null;
        }
    }

    public void KeepCheckPoint(int floor, byte[] checkPoint)
    {
        try
        {
            File.WriteAllBytes(CheckPointOf(TracePath, floor), checkPoint);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The checkpoint is not kept: {e.Message}");
        }
    }

    public TextWriter CreateStatistics(string mainScene)
    {
        var builds = Directory.CreateDirectory(Path.Combine(folder, "..", "BuildSeeds")).FullName;
        return new StreamWriter(Path.Combine(builds, $"{mainScene}_{DateTime.UtcNow:yyyyMMddHHmmss}.txt"), append: true);
    }

    /// <summary>Where the state lies in which a floor of a record was left.</summary>
    public static string CheckPointOf(string record, int floor) => Path.ChangeExtension(record, null) + "_s" + floor.ToString(CultureInfo.InvariantCulture);

    /// <summary>The names tell the time, so the greatest are the newest. A battle goes whole: the states of its floors are of no use without its record.</summary>
    private void DropOldest()
    {
        var files = Directory.GetFiles(folder);
        if (files.Length <= MostFiles)
        {
            return;
        }

        var (left, battle) = (files.Length, (string)null);
        foreach (var file in files.Order(StringComparer.Ordinal))
        {
            if (battle == null || !file.StartsWith(battle, StringComparison.Ordinal))
            {
                if (left <= KeptFiles)
                {
                    return;
                }

                battle = Path.ChangeExtension(file, null);
            }

            left--;
            try
            {
                File.Delete(file);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"delete file exception : {file} {e.Message}");
            }
        }
    }
}
