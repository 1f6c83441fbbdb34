using System.Collections.Generic;

namespace Brindlex;

/// <summary>What the player gets for a run; counts by item id. All is empty when the server could not be asked.</summary>
public sealed record GameOverInfo(
    Dictionary<int, int> firstClearanceItems, Dictionary<int, int> scoreAwardItems, bool watchADReward, int watchADRewardRate, bool isHigherAdRewardRate);

/// <summary>How a run in the tower went; the masks tell which of its awards were and are taken.</summary>
public sealed record EndlessGameOverInfo(bool passed, int star, int roundTime, int lastBestTime, int oldGainAwardMask, int newGainAwardMask, int enteredChapter);

// The results come from the server, before or after the window that shows them opens.
public sealed partial class InGameUIManager
{
    public GameOverInfo GameOverInfo { get; private set; }

    public EndlessGameOverInfo EndlessGameOverInfo { get; private set; }

    /// <param name="fixedReward">What was certain when the run began; it is shown with what the score brought.</param>
    public void SetGameOverInfo(
        Dictionary<int, int> firstClearanceItems, Dictionary<int, int> scoreAwardItems, Dictionary<int, int> fixedReward, bool watchADReward, int watchADRewardRate, bool isHigherAdRewardRate)
    {
        var awards = new Dictionary<int, int>(scoreAwardItems ?? []);
        foreach (var (item, count) in fixedReward ?? [])
        {
            awards[item] = awards.GetValueOrDefault(item) + count;
        }

        GameOverInfo = new GameOverInfo(firstClearanceItems ?? [], awards, watchADReward, watchADRewardRate, isHigherAdRewardRate);
    }

    public void SetGameOverInfoEndLess(EndlessGameOverInfo info) => EndlessGameOverInfo = info;
}
