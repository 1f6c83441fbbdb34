namespace GameLogic;

/// <summary>Where a platform keeps the deeds of its players. It knows them by their names, as their records have them.</summary>
public abstract class PlatformStatAndAchievement
{
    /// <summary>Of the platform that the program runs on.</summary>
    public static PlatformStatAndAchievement Instance { get; set; }

    /// <summary>Another player.</summary>
    public abstract void Initialize();

    public abstract bool GetAchievement(string achievementName);

    /// <summary>Whether it was ever done or cleared. Of others the record may have been lost.</summary>
    public abstract bool HasRecord(string achievementName);

    public abstract void UnlockAchievement(string achievementName);

    /// <summary>None is done any more.</summary>
    public abstract void ClearAchievements();

    /// <summary>Once per rendered frame.</summary>
    public abstract void Update();
}
