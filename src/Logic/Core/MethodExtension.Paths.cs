namespace GameLogic;

public static partial class MethodExtension
{
    /// <summary>Where the build puts what lies at an authoring path.</summary>
    public static string AssetsPathToBuildResourcePath(string path)
    {
        var dot = path.LastIndexOf('.');
        return "BuildResources/" + (dot < 0 ? path : path[..dot]);
    }
}
