using System.Collections.Generic;

namespace Brindlex;

/// <summary>What went wrong between one start of the program and its end.</summary>
public sealed class ExceptionReportData
{
    // What was seen, by rising weight: a battle that two devices computed differently says more than an error message.
    public const string nothing = "none";
    public const string error = "lua";
    public const string unsync = "java";

    /// <summary>Of the start, as 14 digits in UTC; names the record and its package.</summary>
    public string fileCreateTime = "";

    public string logFile = "";

    // Battles in which trouble was seen; the three lists go together.
    public List<string> battleIDs = [];
    public List<string> recordFilesPath = [];
    public List<string> recordBinFilesPath = [];

    public string gameVersion = "";

    /// <summary>The player's name, if he had logged in.</summary>
    public string uuid = "";

    public string logtype = nothing;
    public string exPackagePath = "";
}
