using System.Collections.Concurrent;

namespace GameLogic;

public static partial class MethodExtension
{
    // Asked for with every effect and shot.
    private static readonly ConcurrentDictionary<string, string> buildPaths = new();

    /// <summary>Where the build puts what lies at an authoring path.</summary>
    public static string AssetsPathToBuildResourcePath(string path) => string.IsNullOrEmpty(path) ? null : buildPaths.GetOrAdd(path, static path =>
    {
        var dot = path.LastIndexOf('.');
        return "BuildResources/" + (dot < 0 ? path : path[..dot]);
    });
}
