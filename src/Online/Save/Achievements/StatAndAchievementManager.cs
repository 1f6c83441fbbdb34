using System;
using Common;

namespace GameLogic;

/// <summary>The deeds of the player: asks the platform that keeps them, and tells of new ones.</summary>
public sealed class StatAndAchievementManager
{
    /// <summary>A deed is done for the first time.</summary>
    public event Action<AchievementUnlockData> Unlocked;

    public static StatAndAchievementManager Instance { get; } = new();

    private static PlatformStatAndAchievement Platform => PlatformStatAndAchievement.Instance ??= new StatAndAchievement_Offline();

    public void Initialize() => Platform.Initialize();

    public bool GetAchievement(int id) => AchievementUnlockDatabase.Instance.Get(id) is { } achievement && Has(achievement.apiName);

    /// <param name="apiName">As the achievement's record has it.</param>
    public bool Has(string apiName) => Platform.GetAchievement(apiName);

    public void UnlockAchievement(int id)
    {
        if (!GetAchievement(id) && AchievementUnlockDatabase.Instance.Get(id) is { cantUse: false } achievement)
        {
            Platform.UnlockAchievement(achievement.apiName);
            Log.Info("解锁成就:" + achievement.apiName);
            Unlocked?.Invoke(achievement);
        }
    }

    /// <summary>The player has done it before, so that nobody is told of it. What was cleared stays so.</summary>
    public void RestoreAchievement(int id)
    {
        if (AchievementUnlockDatabase.Instance.Get(id) is { } achievement && !Platform.HasRecord(achievement.apiName))
        {
            Platform.UnlockAchievement(achievement.apiName);
        }
    }

    /// <summary>None is done any more. What brings them stays finished, so that only the developers' panel gives them once more.</summary>
    public void ClearAchievement() => Platform.ClearAchievements();

    /// <summary>Once per rendered frame.</summary>
    public void Update() => Platform.Update();
}
