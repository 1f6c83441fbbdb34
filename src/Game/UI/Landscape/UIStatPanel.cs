/*
 * Fills six labels from the saved totals whenever the page is shown. Show is static and takes the
 * labels as an argument, so any set in the same order can be filled.
 */
using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What the player has done in all his runs.</summary>
public sealed class UIStatPanel : MenuPage
{
    public Label timeLabel;
    public Label playerRoundLabel;
    public Label killMonsterLabel;
    public Label killBossLabel;
    public Label coinLabel;
    public Label tokenLabel;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        Show([timeLabel, playerRoundLabel, killMonsterLabel, killBossLabel, coinLabel, tokenLabel]);
    }

    /// <param name="labels">For time, runs, monsters, bosses, coins and cassettes.</param>
    internal static void Show(Label[] labels)
    {
        var save = PlayerSaveData.Current;
        var stats = save.statData;
        // A tick is 100 nanoseconds: 939000000000 of them are 26 hours and 5 minutes and give
        // 26:05:00.
        labels[0].Text = PlayTime(save.playedTick);
        StatData[] counted = [stats.stat_PlayCount, stats.stat_KillMonsters, stats.stat_KillBossNum, stats.stat_PickCoinNum, stats.stat_PickCassette];
        for (var i = 0; i < counted.Length; i++)
        {
            // The time has label 0, so count i belongs to label i + 1, and counted must keep the
            // order of the labels.
            labels[i + 1].Text = StringPool.GetCachedString(counted[i].intValue);
        }
    }

    /// <summary>Hours go on beyond a day.</summary>
    internal static string PlayTime(long ticks) =>
        TimeSpan.FromTicks(ticks) is var time ? $"{(int)time.TotalHours:00}:{time.Minutes:00}:{time.Seconds:00}" : "";
}
