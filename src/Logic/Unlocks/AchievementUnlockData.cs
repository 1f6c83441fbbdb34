namespace GameLogic;

/// <summary>A deed that the game remembers for good.</summary>
public class AchievementUnlockData : IDatabaseItem, IHasTexts
{
    /// <summary>Names its texts, and the achievement in the player's file.</summary>
    public string apiName;

    /// <summary>Not in the game for now.</summary>
    public bool cantUse;

    /// <summary>Nobody knows how to get it before he has.</summary>
    public bool isHidden;

    [Picture] public string iconPath;

    public int DataId { get; set; }

    public string LocalizationCategory => "Achievements";

    public string[] LocalizationKeys => [$"{apiName}.Name", $"{apiName}.Description"];

    public string LocalizedName => Localization.Get($"{LocalizationCategory}/{LocalizationKeys[0]}");

    public string LocalizedDescription => Localization.Get($"{LocalizationCategory}/{LocalizationKeys[1]}");
}

public sealed partial class AchievementUnlockDatabase
{
    public List<AchievementUnlockData> GetAchievementsCommon() => objects.Values.FindAll(static achievement => !achievement.cantUse);
}
