using System.Diagnostics;
using System.Globalization;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>How long a template took to load. The log tells it while the game runs with "--timing".</summary>
public readonly struct AssetRequestInfo(string resourcePath, bool isAsync)
{
    private readonly double requestTime = GameTime.UnscaledNow;
    private readonly long begun = Stopwatch.GetTimestamp();

    /// <param name="loaded">Nothing when there is none.</param>
    public void RecordObject(object loaded)
    {
        if (TrackBinFile.IsOpen)
        {
            Log.Info(string.Format(
                CultureInfo.InvariantCulture,
                "{0:0.00} {1} {2} {3} {4:0.00}ms {5}",
                requestTime,
                loaded?.GetType().Name ?? "<null_type>",
                resourcePath,
                Scenes.Current,
                Stopwatch.GetElapsedTime(begun).TotalMilliseconds,
                isAsync ? "async" : "sync"));
        }
    }
}
