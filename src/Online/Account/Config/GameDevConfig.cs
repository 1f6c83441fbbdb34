using System;
using System.IO;
using System.Text.Json;
using Common;

namespace Brindlex;

/// <summary>Switches for developers, read from "GameDevConfig.txt" among the player's files.</summary>
public sealed class GameDevConfig
{
    private const string FileName = "GameDevConfig.txt";

    private static GameDevConfig loaded;

    /// <summary>The program plays this record instead of a new run.</summary>
    public bool isReplayGame;
    public uint playerIndex;
    public string replayFilePath = "";

    /// <summary>The floor at which the record starts; above 1 it needs the checkpoint of the floor before.</summary>
    public int appointLevel;

    public string matchmaking = "steam";
    public bool nsProfile;

    /// <summary>A lobby may start with a single player.</summary>
    public bool singleStartMultiGame;

    /// <summary>How the game is used is written down in "log/analytics.txt".</summary>
    public bool analytics;

    // Which actor the test scene shows, and how many.
    public int param1;
    public int param2 = 30;

    public static GameDevConfig Instance => loaded ??= Load(Path.Combine(DataFolder, FileName));

    /// <summary>What the game keeps on this computer.</summary>
    public static string DataFolder { get; set; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Gravenmoor");

    /// <summary>Both are always written, whatever the file says; so the log is there when the file is read, and tells what is wrong with it.</summary>
    public static bool writeLog => true;

    public static bool writeReplay => true;

    public static GameDevConfig Load(string file)
    {
        if (!File.Exists(file))
        {
            return new GameDevConfig();
        }

        try
        {
            return JsonSerializer.Deserialize<GameDevConfig>(File.ReadAllText(file), GameServerConfig.Json) ?? new GameDevConfig();
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file}: {e.Message}");
            return new GameDevConfig();
        }
    }
}
