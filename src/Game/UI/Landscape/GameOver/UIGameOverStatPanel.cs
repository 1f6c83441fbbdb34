/*
 * Shows the numbers of a finished run and how each player stood. Show fills everything at once,
 * with the cassettes at the amount picked up, and needs missionCompleted to be set beforehand.
 * CountCassettes comes later, when the full award is known, and lets that one number climb after a
 * delay. Each player's part is filled by UIGameOverHeroStat.Setup.
 */
using System;
using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;

namespace Brindlex.UI;

/// <summary>The numbers of a run, and what raised its cassettes.</summary>
public sealed class UIGameOverStatPanel : Component
{
    private const float CassetteDelay = 3.5f;

    /// <summary>One for each player there may be.</summary>
    public UIGameOverHeroStat[] heros;

    /// <summary>What felled who played alone.</summary>
    public Label brokenBy;
    public Label timeValue;
    public Label roomExploredValue;
    public Label levelValue;
    public Label moneyValue;
    public Label killValue;
    public Label cassetteValue;
    public Label bonusDifficultyValue;
    public Label bonusMultiplayerValue;
    public Label bonusMissionCompleteValue;

    /// <summary>The chapter was cleared.</summary>
    [Unbound] public bool missionCompleted;

    /// <summary>
    /// The count that is waiting to begin, kept so that a newer one can replace it.
    /// </summary>
    private RoutineHandle counting;

    public void Show()
    {
        var game = GameLogic.GameManager.Instance;
        for (var i = 0; i < heros.Length; i++)
        {
            // Slots beyond the number of players are hidden and not filled.
            heros[i].GameObject.SetActive(i < game.allPlayers.Count);
            if (i < game.allPlayers.Count)
            {
                heros[i].Setup(game.allPlayers[i]);
            }
        }

        // Named only when a lone player is dead and the chapter was not cleared; in all other
        // cases fallen is null and the label is emptied.
        var fallen = game.IsSinglePlayer && !missionCompleted && game.GetLocalPlayer() is { IsDead: true } player ? player.BrokenBy.LocalizedName() : null;
        brokenBy.Text = fallen == null ? "" : Texts.Format("GameOver_BrokenBy", fallen);
        var run = PlayerSaveData.Current.statData;
        timeValue.Text = RunNumbers.ToClock(run.stat_OneGamePlaytime.intValue);
        roomExploredValue.Text = StringPool.GetCachedString(run.stat_OneGameRoomExplored.intValue);
        levelValue.Text = StringPool.GetCachedString(LogicSceneChangeManager.Instance.Episode);
        moneyValue.Text = StringPool.GetCachedString(run.stat_OneGameGetCoin.intValue);

        // The record of others holds what friends at this device did, too.
        var friends = game.IsLocalMultiPlay ? PlayerSaveData.Current.teammateStatData.stat_OneGameKillMonstersAccurate.intValue : 0;
        // Friends count only in local multiplayer; otherwise their share is 0. With 40 own kills
        // and 25 of friends it shows 65.
        killValue.Text = StringPool.GetCachedString(run.stat_OneGameKillMonstersAccurate.intValue + friends);
        // CountLater starts from this same amount, so the number does not jump when it begins to
        // climb.
        cassetteValue.Text = StringPool.GetCachedString(UIManager.Instance.OriginalCassette);
        // The same three shares raise the cassettes; each is written as a percentage of its own.
        var bonus = RunAward.BonusOf(game, missionCompleted);
        bonusDifficultyValue.Text = Percent(bonus.Difficulty);
        bonusMultiplayerValue.Text = Percent(bonus.Players);
        bonusMissionCompleteValue.Text = Percent(bonus.Passed);
    }

    /// <summary>On from those that were picked up, once the other numbers have been read.</summary>
    public void CountCassettes(int all)
    {
        // Without this, a second call within the delay would leave two routines writing to the
        // same label.
        StopRoutine(counting);
        counting = StartRoutine(CountLater(all));
    }

    private IEnumerator<Wait> CountLater(int all)
    {
        yield return Wait.Seconds(CassetteDelay);
        var found = UIManager.Instance.OriginalCassette;
        // The last argument grows by 0.1 for each cassette gained, within 0.1 and 3: from 20 to 35
        // gives 1.5, from 20 to 70 gives 3. If all is below found, the target stays at found, so
        // the number never falls.
        cassetteValue.CountUp(found, Math.Max(found, all), Math.Clamp((all - found) * 0.1f, 0.1f, 3));
    }

    /// <summary>
    /// Rounds before turning to an integer: a share of 0.256 becomes +26%.
    /// </summary>
    private static string Percent(FP share) => $"+{FP.Round(share * 100).AsInt()}%";
}

/// <summary>One player as he stood at the end.</summary>
public sealed class UIGameOverHeroStat : Component
{
    public UIHeroHead heroAvatar;
    public Label hpValue;
    public Label shieldValue;
    public Label vitalityValue;
    public GameObject numbers;

    /// <summary>Instead of his numbers.</summary>
    public GameObject wentHome;

    public void Setup(Player player)
    {
        // Exactly one of the two is visible. The labels below are filled even for a player who has
        // left.
        numbers.SetActive(!player.HasLeft);
        wentHome.SetActive(player.HasLeft);
        heroAvatar.UpdatePlayer(player);
        // For the living these are the upper limits, not what was left at the end; for the dead,
        // the values kept in MostBeforeFall are used instead.
        var (hp, shield, vitality) = player.IsDead ? player.MostBeforeFall : (player.Attr.ClampMaxHp, player.Attr.ClampMaxShield, player.Attr.ClampMaxVitality);
        hpValue.Text = StringPool.GetCachedString(hp);
        shieldValue.Text = StringPool.GetCachedString(shield);
        vitalityValue.Text = StringPool.GetCachedString(vitality);
    }
}
