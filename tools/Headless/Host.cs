using System;
using System.Linq;
using Common;
using GameLogic;
using pto;

namespace Gravenmoor.Headless;

/// <summary>Does for a battle what a program with pictures would: brings the hero, says that floors are loaded, reads the events.</summary>
internal static class Host
{
    public static CStartBattleData BringHero(Options options)
    {
        var start = new StartBattleText { Chapter = options.Chapter, Difficulty = options.Difficulty, PlayerName = "headless" };
        UpgradeCardDatabase.Instance.UnlockRootUpgradeCards(start.CardLevels);
        return new CStartBattleData
        {
            selectedHero = options.Hero,
            selectedWeapon = options.Weapon,
            talentLevel = PrefabDataPlayer.GetTalentsAtLevel(options.Hero, options.Talents),
            commonUpgradeData = start.ToString(),
            isDeveloperBattle = Services.Developer.IsDeveloperBattle,
            godMode = Services.Developer.GodMode,
        };
    }

    /// <summary>All who play at this device.</summary>
    public static CStartBattleData[] BringHeroes(Options options) => [.. Enumerable.Range(0, options.Players).Select(_ => BringHero(options))];

    /// <summary>No view loads anything here, so every floor counts as loaded at once.</summary>
    /// <param name="isOwn">Which of the players play on this device.</param>
    public static void FinishLoading(Predicate<int> isOwn)
    {
        var players = GameManager.Instance.allPrePlayerData;
        for (var slot = 0; slot < players.Length; slot++)
        {
            if (!players[slot].IsGameLoadDone && isOwn(slot))
            {
                players[slot].SendLoadDone(slot);
            }
        }
    }

    /// <summary>What a view would read.</summary>
    public static void DrainEvents()
    {
        LogicSceneChangeManager.Instance.UpdateEventSystem();
        OVEvent.ViewLayerEvent.Update();
        var units = DungeonUnitManager.Units;
        for (var i = 0; i < units.Count; i++)
        {
            units.GetValue(i).ReadEvent();
        }
    }
}
