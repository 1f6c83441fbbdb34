using System.Collections.Generic;

namespace GameLogic;

/// <summary>What the player's save keeps of the tower's passes.</summary>
public static class EndlessBattleSystem
{
    public const int ScoreTypeEndlessBattlePass = 10001;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    public static int GetScore(int scoreType) => Save.scores.GetValueOrDefault(scoreType);

    /// <summary>The second line of awards has been bought.</summary>
    public static bool GetUnlockExtraInScore(int scoreType) => Save.unlockExtraInScores.TryGetValue(scoreType, out var level) && level >= 0;

    public static void UnlockExtraInScore(int scoreType) => Save.unlockExtraInScores[scoreType] = 1;

    /// <summary>Awards taken, a bit for each.</summary>
    public static int GetEndlessBattlePassMask(int eventOrder) => Save.endlessBattlePass.GetValueOrDefault(eventOrder);

    public static void SetEndlessBattlePassMask(int eventOrder, int mask) => Save.endlessBattlePass[eventOrder] = mask;
}
