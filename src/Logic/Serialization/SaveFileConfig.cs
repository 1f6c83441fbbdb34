namespace GameLogic;

/// <summary>What closes the player's files: the same for all installations of a build.</summary>
public sealed class SaveFileConfig
{
    public const string resPath = "SaveFileConfig";

    private static SaveFileConfig instance;

    public string password = "";
    public string salt = "";

    public static SaveFileConfig Instance => instance ??= ContentSerializer.ReadResource<SaveFileConfig>(resPath) ?? new SaveFileConfig();
}
