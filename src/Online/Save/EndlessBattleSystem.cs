using System;
using System.Collections.Generic;
using Brindlex.Table;
using purchase;

namespace GameLogic;

/// <summary>What the player's save keeps of the tower's tickets and passes.</summary>
public static class EndlessBattleSystem
{
    public const int ScoreTypeEndlessBattlePass = 10001;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    /// <summary>Tickets of a day.</summary>
    public static int UplimitTicket => EndlessBattleConfigManager.Instance.GetItem(0).MaxTicket;

    /// <summary>Those that are left today. Without a server nobody counts them.</summary>
    public static int Tickets => Save.toldDayEnds > 0 ? Save.endlessTickNum : UplimitTicket;

    /// <summary>Until the stars can be won anew: the tower's seasons are those of the season's pass.</summary>
    public static TimeSpan SeasonLeft => Save.TryGetActivity(ActivityType.EA_BattlePass, out _, out var season) ? season.closeTime.TimeLeft() : TimeSpan.Zero;

    public static int GetScore(int scoreType) => Save.scores.GetValueOrDefault(scoreType);

    /// <summary>The second line of awards has been bought.</summary>
    public static bool GetUnlockExtraInScore(int scoreType) => Save.unlockExtraInScores.TryGetValue(scoreType, out var level) && level >= 0;

    public static void UnlockExtraInScore(int scoreType) => Save.unlockExtraInScores[scoreType] = 1;

    /// <summary>Awards taken, a bit for each.</summary>
    public static int GetEndlessBattlePassMask(int eventOrder) => Save.endlessBattlePass.GetValueOrDefault(eventOrder);

    public static void SetEndlessBattlePassMask(int eventOrder, int mask) => Save.endlessBattlePass[eventOrder] = mask;
}
