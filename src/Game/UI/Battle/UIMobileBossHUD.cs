/*
 * Shows a boss's name, picture and life during its fight. ShowBossHPBar only starts a routine,
 * which sets bossMonster and shows the block once the boss has left its spawn state.
 * UIMobileBattleHUD calls UpdateBossHPBar in each visible frame, and HideBossHPBar ends the wait
 * and forgets the boss.
 */
using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Name and life of the boss, once it stands there whole.</summary>
public sealed class UIMobileBossHUD : Component
{
    /// <summary>The whole block; a boss whose picture is unknown has none.</summary>
    public GameObject content;
    public Label bossName;
    public ValueBar bossHPBar;
    public Label hpText;
    [Optional] public Image emblem;

    /// <summary>
    /// Null before the boss has spawned and after hiding; UpdateBossHPBar then does nothing.
    /// </summary>
    private Monster bossMonster;
    private RoutineHandle delayShow;

    public void ShowBossHPBar(Monster boss)
    {
        // A wait for an earlier boss must not finish later and replace this one.
        StopRoutine(delayShow);
        delayShow = StartRoutine(ShowWhenSpawned(boss));
    }

    public void UpdateBossHPBar()
    {
        if (bossMonster == null)
        {
            return;
        }

        var max = bossMonster.Attr.ClampMaxHp;
        bossHPBar.Max = max;
        bossHPBar.Value = bossMonster.Attr.Hp;
        hpText.Text = StringPool.ConcatTwoInt(bossMonster.Attr.Hp, max);
    }

    /// <summary>In the language of this moment.</summary>
    public void ShowName() => bossName.Text = bossMonster == null ? "" : MonsterDatabase.Instance.Get(bossMonster.DataID)?.LocalizedName() ?? "";

    public void HideBossHPBar()
    {
        // Otherwise a boss that is still spawning would bring the block back after it was hidden.
        StopRoutine(delayShow);
        delayShow = default;
        bossMonster = null;
        content.SetActive(false);
    }

    private IEnumerator<Wait> ShowWhenSpawned(Monster boss)
    {
        while (boss.IsInSpawnState)
        {
            yield return Wait.NextFrame;
        }

        bossMonster = boss;
        ShowName();
        if (emblem != null && MonsterDatabase.Instance.Get(boss.DataID)?.Emblem is { } art && Sprites.Find(art) is { } picture)
        {
            emblem.Sprite = picture;
        }

        // Filled before the block appears, so that no old numbers are seen.
        UpdateBossHPBar();
        content.SetActive(true);
    }
}
