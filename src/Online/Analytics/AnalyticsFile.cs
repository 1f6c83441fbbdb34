using System;
using System.IO;
using Common;

namespace Brindlex;

/// <summary>Lines among the player's logs, each with its time, what happened and whatever belongs to it.</summary>
public sealed class AnalyticsFile(TimeProvider clock = null)
{
    private readonly TimeProvider clock = clock ?? TimeProvider.System;

    public static string FilePath => Path.Combine(GameDevConfig.DataFolder, "log", "analytics.txt");

    public void Write(string what, params ReadOnlySpan<string> details)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(FilePath));
            File.AppendAllText(FilePath, $"{clock.GetUtcNow():yyyy-MM-dd HH:mm:ss}\t{what}\t{string.Join('\t', details)}\n");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Whoever plays must not hear of it.
            Log.Warning(e.Message);
        }
    }
}
