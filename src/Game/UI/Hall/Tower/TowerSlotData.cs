using System;
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;

namespace Brindlex.UI;

/// <summary>A level of the tower as the player knows it.</summary>
/// <param name="locked">The level after the next.</param>
/// <param name="bestTime">In seconds; 0 until it is cleared.</param>
/// <param name="gainAwardMask">A bit for each star that was won, and one for the agent that the level recommends.</param>
public sealed record TowerSlotData(EndLessBattleData endLessBattleData, bool locked, int bestTime, int gainAwardMask)
{
    /// <summary>From the locked level down to the first.</summary>
    public static List<TowerSlotData> All()
    {
        var cleared = PlayerSaveData.Current.endlessChapterLevelsData;
        var all = new List<TowerSlotData>();
        for (var level = cleared.Count + 2; level > 0; level--)
        {
            if (EndLessBattleDataManager.Instance.GetItem(level) is { } row)
            {
                var record = PlayerSaveData.Current.GetEndlessChapterLevelData(level - 1);
                all.Add(new TowerSlotData(row, level == cleared.Count + 2, record.bestTime, record.gainAwardMask));
            }
        }

        return all;
    }

    public string Time => TimeSpan.FromSeconds(bestTime).ToString(@"mm\:ss");

    public bool Has(int award) => (gainAwardMask >> award & 1) != 0;

    /// <summary>The picture of the agent it recommends, or none.</summary>
    public string Face => endLessBattleData.SpecifiedCharacter < BrindlexConfig.Instance.heroAvatar.Length
        ? BrindlexConfig.Instance.heroAvatar[endLessBattleData.SpecifiedCharacter]
        : null;
}
