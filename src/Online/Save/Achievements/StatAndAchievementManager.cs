using System;
using System.Collections.Generic;
using Common;

namespace GameLogic;

/// <summary>The achievements of this device's player.</summary>
public sealed class AchievementSaveData
{
    /// <summary>Whether each achievement has been unlocked, by its id.</summary>
    public Dictionary<int, bool> ach_AllAchievements { get; set; } = [];
}

/// <summary>Keeps achievements in a file of their own, which is written in the frame after a change.</summary>
public sealed class StatAndAchievementManager
{
    private AchievementSaveData achievementData = new();
    private bool dirty;

    /// <summary>A deed is done for the first time.</summary>
    public event Action<AchievementUnlockData> Unlocked;

    public static StatAndAchievementManager Instance { get; } = new();

    /// <summary>Another player's file.</summary>
    public void Initialize()
    {
        achievementData = SaveManager.ReadLocal<AchievementSaveData>(SaveManager.achievementFileName) ?? new AchievementSaveData();
        dirty = false;
    }

    public bool GetAchievement(int id) => achievementData.ach_AllAchievements.GetValueOrDefault(id);

    /// <param name="apiName">As the achievement's record has it.</param>
    public bool Has(string apiName) => AchievementUnlockDatabase.Instance.objects.Values.Find(achievement => achievement.apiName == apiName) is { } found && GetAchievement(found.DataId);

    public void UnlockAchievement(int id)
    {
        if (!GetAchievement(id) && AchievementUnlockDatabase.Instance.Get(id) is { cantUse: false } achievement)
        {
            achievementData.ach_AllAchievements[id] = true;
            dirty = true;
            Log.Info("achievement " + achievement.apiName);
            Unlocked?.Invoke(achievement);
        }
    }

    /// <summary>All begin anew.</summary>
    public void ClearAchievement()
    {
        achievementData.ach_AllAchievements.Clear();
        Save();
    }

    /// <summary>Once per rendered frame.</summary>
    public void Update()
    {
        if (dirty)
        {
            Save();
        }
    }

    private void Save()
    {
        dirty = false;
        SaveManager.SaveLocal(SaveManager.achievementFileName, achievementData);
    }
}
