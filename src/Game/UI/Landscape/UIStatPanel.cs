using System;
using Common;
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
        var save = PlayerSaveData.Current;
        timeLabel.Text = PlayTime(save.playedTick);
        playerRoundLabel.Text = StringPool.GetCachedString(save.statData.stat_PlayCount.intValue);
        killMonsterLabel.Text = StringPool.GetCachedString(save.statData.stat_KillMonsters.intValue);
        killBossLabel.Text = StringPool.GetCachedString(save.statData.stat_KillBossNum.intValue);
        coinLabel.Text = StringPool.GetCachedString(save.statData.stat_PickCoinNum.intValue);
        tokenLabel.Text = StringPool.GetCachedString(save.statData.stat_PickCassette.intValue);
    }

    /// <summary>Hours go on beyond a day.</summary>
    internal static string PlayTime(long ticks) =>
        TimeSpan.FromTicks(ticks) is var time ? $"{(int)time.TotalHours:00}:{time.Minutes:00}:{time.Seconds:00}" : "";
}
