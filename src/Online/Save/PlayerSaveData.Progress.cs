using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Serialization;
using Brindlex.Table;
using purchase;

namespace GameLogic;

// How far the player is with tutorials, activities and the tower.
public sealed partial class PlayerSaveData
{
    /// <summary>The last one in the account's order, for developers who finish tutorials by hand.</summary>
    [JsonIgnore]
    public TutorialFinishStep LastTutorialFinishStep
    {
        get
        {
            var last = new TutorialFinishStep { mainStep = 1 };
            foreach (var (main, step) in currentTutorialFinishStep ?? [])
            {
                last.subStep = main >= 1 ? step : last.subStep;
            }

            return last;
        }
    }

    /// <summary>0 for a tutorial not yet begun.</summary>
    public int GetTutorialStep(TutorialStepType type) => currentTutorialFinishStep?.GetValueOrDefault((int)type) ?? 0;

    /// <summary>Steps done in the hall's own tutorials.</summary>
    public int GetMainMenuStep() =>
        GetTutorialStep(TutorialStepType.MainMenu1) + GetTutorialStep(TutorialStepType.MainMenu2) + GetTutorialStep(TutorialStepType.MainMenu3);

    /// <summary>The player's first activity of a kind.</summary>
    public bool TryGetActivity(ActivityType type, out int key, out ActivityData info)
    {
        foreach (var (id, data) in activityInfo)
        {
            if (ActivityManager.Instance.GetItem(id) is { } row && row.Type == type)
            {
                (key, info) = (id, data);
                return true;
            }
        }

        (key, info) = (-1, new ActivityData());
        return false;
    }

    public EndlessChapterLevelData GetEndlessChapterLevelData(int index) =>
        index >= 0 && index < endlessChapterLevelsData.Count ? endlessChapterLevelsData[index] : new EndlessChapterLevelData();

    /// <summary>A level of the tower was cleared; the player may go on without a look into the hall.</summary>
    public void SaveEndlessChapterLevelData(int index, EndlessChapterLevelData record) =>
        endlessChapterLevelsData.Reset([.. endlessChapterLevelsData.Take(index), record, .. endlessChapterLevelsData.Skip(index + 1)]);
}
