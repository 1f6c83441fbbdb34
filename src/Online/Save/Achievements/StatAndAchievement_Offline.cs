/*
 * Keeps a map from achievement ids to flags in memory and mirrors it to one file through
 * SaveManager. Callers bring names, which Find turns into ids by way of the unlock database.
 * Initialize comes before the first change, since it replaces the map with the stored one. An
 * unlock only marks the map as changed and leaves the writing to Update, whereas a clear writes at
 * once.
 */
using System.Collections.Generic;
using System.Linq;

namespace GameLogic;

/// <summary>The achievements of this device's player.</summary>
public sealed class AchievementSaveData
{
    /// <summary>Whether each achievement has been unlocked, by its id.</summary>
    public Dictionary<int, bool> ach_AllAchievements { get; set; } = [];
}

/// <summary>No platform keeps them: they lie in a file of their own, which is written in the frame after a change.</summary>
public sealed class StatAndAchievement_Offline : PlatformStatAndAchievement
{
    private AchievementSaveData achievementData = new();
    private bool bDirty;

    public override void Initialize()
    {
        achievementData = SaveManager.ReadSync<AchievementSaveData>(SaveManager.achievementFileName, out _) ?? new AchievementSaveData();
        bDirty = false;
    }

    public override bool GetAchievement(string achievementName) => Find(achievementName) is { } found && achievementData.ach_AllAchievements.GetValueOrDefault(found.DataId);

    /// <summary>
    /// An id stored as false counts here though GetAchievement denies it, which keeps
    /// RestoreAchievement from bringing back what was cleared.
    /// </summary>
    public override bool HasRecord(string achievementName) => Find(achievementName) is { } found && achievementData.ach_AllAchievements.ContainsKey(found.DataId);

    public override void UnlockAchievement(string achievementName)
    {
        if (Find(achievementName) is { } found)
        {
            achievementData.ach_AllAchievements[found.DataId] = true;
            bDirty = true;
        }
    }

    public override void ClearAchievements()
    {
        achievementData.ach_AllAchievements = AchievementUnlockDatabase.Instance.GetAchievementsCommon().ToDictionary(static deed => deed.DataId, static _ => false);
        // The save below holds the whole map, so an unlock that still waited needs no write of its
        // own.
        bDirty = false;
        SaveManager.SaveSync(SaveManager.achievementFileName, achievementData);
    }

    public override void Update()
    {
        if (bDirty)
        {
            // Lowered before the save, which copies the map at once: a later unlock raises it
            // again and goes into the next save.
            bDirty = false;
            SaveManager.SaveAsync(SaveManager.achievementFileName, achievementData);
        }
    }

    private static AchievementUnlockData Find(string name)
    {
        foreach (var (_, achievement) in AchievementUnlockDatabase.Instance.objects)
        {
            if (achievement.apiName == name && !achievement.cantUse)
            {
                return achievement;
            }
        }

        return null;
    }
}
