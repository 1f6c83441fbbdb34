using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;
using Common;

namespace Brindlex;

/// <summary>One login server, and the logic server to ask it for.</summary>
public struct ConfigData
{
    /// <summary>Ends with its separator: the names of the calls follow directly.</summary>
    public string loginBaseURL;

    public string zone;
    public string servername;

    public readonly bool IsEmpty => string.IsNullOrEmpty(loginBaseURL) && string.IsNullOrEmpty(zone) && string.IsNullOrEmpty(servername);
}

/// <summary>The entries of a server list for one platform.</summary>
public struct ServerData
{
    public string platform;
    public ServerDataItem[] configs;
}

public struct ServerDataItem
{
    /// <summary>The client version from which the entry is good.</summary>
    public string version;

    public string areaID;
    public ConfigData data;
}

/// <summary>Where the servers are, from "GameServerConfig.txt" among the player's files, or else beside the program, where a host puts it for his friends. Without the file the game is its own server.</summary>
[JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Disallow)]
public sealed partial class GameServerConfig
{
    public const string FileName = "GameServerConfig.txt";

    private static GameServerConfig instance;

    // Seconds and attempts of a session's upkeep.
    public float heartBeatInterval = 15;
    public int maxReconnectCount = 3;
    public float reconnectDelay = 5;

    /// <summary>A server of another version refuses the login.</summary>
    public string serverVersion = "1.0.1";

    /// <summary>Names the server list to load; none is loaded without it.</summary>
    public string downloadServerConfigID = "";

    public Dictionary<string, string> downloadServerConfigURL = [];
    public string areaId = "";

    /// <summary>Where the notices for the title lie, when it is not the login server that has them.</summary>
    public string noticeURL = "";

    /// <summary>Where the players meet outside of the game, if they do.</summary>
    public string communityURL = "";

    /// <summary>Where they write to each other, if that is another place.</summary>
    public string communityGroupURL = "";

    /// <summary>Where each zone makes battles for lobbies.</summary>
    public int battleServicePort = 14455;

    /// <summary>Login entries by area.</summary>
    public Dictionary<string, ConfigData> serverConfig = [];

    /// <summary>Also what people write by hand.</summary>
    public static JsonSerializerOptions Json { get; } = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
    };

    public static GameServerConfig Instance
    {
        get => instance ??= Load(FindFile());
        set => instance = value;
    }

    public bool HasDownloadServerConfigID => !string.IsNullOrEmpty(downloadServerConfigID);

    public bool HasCommunity => IsPage(communityURL);

    public bool HasCommunityGroup => IsPage(communityGroupURL);

    /// <summary>What the session has chosen from the server list; it goes before the config's own area.</summary>
    public ConfigData SpecifyConfig { get; set; }

    public string SpecifyAreaID { get; set; }

    public string CurrentAreaID => !string.IsNullOrEmpty(SpecifyAreaID) ? SpecifyAreaID : areaId ?? "";

    public ConfigData CurrentConfig => SpecifyConfig.IsEmpty ? serverConfig.GetValueOrDefault(CurrentAreaID) : SpecifyConfig;

    /// <summary>What is wrong with the file. Whoever has one wants to go somewhere else than to servers of his own.</summary>
    public string Mistake { get; private set; }

    private static string FindFile()
    {
        // Where Windows hides the ends of names it soon is "GameServerConfig.txt.txt", or lies beside the library, which looks like the program.
        var program = Path.GetDirectoryName(Environment.ProcessPath) ?? "";
        string[] found = [.. NewestFirst(GameDevConfig.DataFolder), .. NewestFirst(program, AppContext.BaseDirectory)];

        // A copy is what somebody has put aside before he changed the file.
        return found.OrderBy(static file => MadeName().Match(Path.GetFileName(file)).Groups["copy"].Success).FirstOrDefault(Path.Combine(program, FileName));
    }

    /// <summary>Beside an old file a new one gets a number.</summary>
    private static IEnumerable<string> NewestFirst(params string[] folders) =>
        folders.Where(Directory.Exists).SelectMany(static folder => Directory.EnumerateFiles(folder, "GameServerConfig*")).Where(static file => MadeName().IsMatch(Path.GetFileName(file))).OrderByDescending(File.GetLastWriteTimeUtc);

    /// <summary>What Windows makes of the name, also for a copy or a second download, which a Mac counts in its own way. Whoever writes another one wants to play alone.</summary>
    [GeneratedRegex(@"^GameServerConfig(\.txt)?(?<copy> [-–—] \w+)?(( ?\(\d+\))+|[- ]\d+)?\.txt$", RegexOptions.IgnoreCase)]
    private static partial Regex MadeName();

    /// <summary>Only a page of the web is ever opened.</summary>
    private static bool IsPage(string address) => Uri.TryCreate(address, UriKind.Absolute, out var page) && (page.Scheme == Uri.UriSchemeHttps || page.Scheme == Uri.UriSchemeHttp);

    public static GameServerConfig Load(string file)
    {
        try
        {
            var config = (File.Exists(file) ? JsonSerializer.Deserialize<GameServerConfig>(File.ReadAllText(file), Json) : null) ?? new();

            // Somebody may have written "null" for what he leaves out.
            config.serverConfig ??= [];
            config.downloadServerConfigURL ??= [];
            foreach (var (name, entry) in config.serverConfig)
            {
                if (!IsPage(entry.loginBaseURL))
                {
                    throw new JsonException($"\"{entry.loginBaseURL}\" is no address such as http://192.168.1.20:27100/");
                }

                config.serverConfig[name] = entry with { loginBaseURL = entry.loginBaseURL.TrimEnd('/', ' ') + "/" };
            }

            if (config.serverConfig.Count > 0 && config.CurrentConfig.IsEmpty && !config.HasDownloadServerConfigID)
            {
                config.Mistake = $"{file}: serverConfig has no \"{config.areaId}\"";
                Log.Error(config.Mistake);
            }

            return config;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            var mistake = $"{file}: {e.Message}";
            Log.Error(mistake);
            return new GameServerConfig { Mistake = mistake };
        }
    }
}
