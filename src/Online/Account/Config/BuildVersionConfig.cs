using System;
using System.Reflection;
using GameLogic;

namespace Brindlex;

public enum EPlatform
{
    STEAM = 0,
    WEGAME = 1,
}

/// <summary>Where a build is sold, which decides how its players sign in.</summary>
public enum ChannelType
{
    None = 0,

    /// <summary>An account that only this device knows; no shop is asked.</summary>
    UserPwd = 1,
    WX = 2,
    QQ = 3,
    Tencent = 4,
    Quorvel = 5,
    Tessaly_iOS = 6,
    Tessaly_Android = 7,
    Max = 99,
}

public enum SystemLanguage
{
    English = 0,
    Japanese = 1,
    ChineseSimplified = 2,
    ChineseTraditional = 3,
}

/// <summary>What this build is.</summary>
public sealed class BuildVersionConfig
{
    private const string accountFile = "account.txt";

    /// <summary>A line for each account that was left for a new one. Written into account.txt, it leads back.</summary>
    private const string formerFile = "account.former";

    public static BuildVersionConfig Instance { get; } = new();

    public string execName = "Gravenmoor";

    /// <summary>Compared with what the server list asks for.</summary>
    public string version = "1.0.1";

    public string buildNumber = "1";

    /// <summary>A run that was left goes on in the same one only.</summary>
    public string revision = Revision();

    /// <summary>Saved layouts of the touch controls are good for one only.</summary>
    public int controllerVersion = 1;

    /// <summary>What the dump service and the report service call this game.</summary>
    public string dumpGameId = "gravenmr";
    public string reportAppId = "10000001";

    public EPlatform platform = EPlatform.STEAM;
    public SystemLanguage defaultLanguage = SystemLanguage.English;
    public SystemLanguage fallbackLanguage = SystemLanguage.English;
    public ChannelType channelType = ChannelType.UserPwd;

    public string VersionText => $"{version}.{buildNumber}-{revision[..Math.Min(9, revision.Length)]}";

    /// <summary>The account of this device; a new one when there is none yet.</summary>
    public string DebugAccountId => DeviceFile.ReadOrMake(accountFile, NewAccountId);

    public string GenerateRandomAccountId()
    {
        var id = NewAccountId();
        DeviceFile.TryAdd(formerFile, DebugAccountId);
        DeviceFile.Write(accountFile, id);
        return id;
    }

    private static string NewAccountId() => Random.Shared.Next(10000000, 99999999).ToString();

    /// <summary>The commit that the build was made of, which the compiler puts behind the version. An archive has none.</summary>
    private static string Revision()
    {
        var text = typeof(BuildVersionConfig).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion ?? "";
        return text.IndexOf('+') is >= 0 and var at ? text[(at + 1)..] : LogicMain.gameVersion;
    }
}
