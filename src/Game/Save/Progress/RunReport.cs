/*
 * Gathers a run's counts into the request that reports its end. Of reads the running game and the
 * live save, while OfLost works from the locally kept run and the battle's start data, when no
 * game is there to ask. Both take the counts from Count and then add what identifies the battle;
 * Of alone adds the result and the player's condition. Sending the report is left to the caller.
 */
using System.Linq;
using GameLogic;
using purchase;

namespace Brindlex;

/// <summary>What a run comes to, for the server that rewards it.</summary>
public static class RunReport
{
    public static PlayerRequestBattleEndStats Of(GameLogic.GameManager game, PlayerSaveData save, bool passed)
    {
        var changes = LogicSceneChangeManager.Instance;
        var report = Count(save.statData, save.teammateStatData, changes.RouteCollectionData);
        report.battleID = Services.BattleLink.BattleID;
        report.gameMode = (int)game.gameMode;
        report.passed = passed;
        report.gameDifficulty = (int)game.CurrGameDifficulty;
        report.playerNumber = game.allPlayers.Count;
        (report.chapter, report.episode) = (changes.Chapter, changes.Episode);
        // Afterwards the rooms of the floors add up to the total: with 10 explored and [5, 3]
        // listed, the last entry becomes 5. Count has copied the list, so the save keeps its own
        // numbers.
        if (report.roomExploredNumberEveryLevel is { Count: > 0 } rooms)
        {
            // The room in which the run was lost was entered, but not cleared.
            rooms[^1] += report.roomExploredNumber - rooms.Sum();
        }

        // Without a local player the fields for health, money and hero keep their defaults.
        if (game.GetLocalPlayer() is { } player)
        {
            AddPlayer(report, player);
        }

        return report;
    }

    /// <summary>Of a battle with others that ended while the player was away: as far as it had come when its last floor was done.</summary>
    public static PlayerRequestBattleEndStats OfLost(NetConnectorBattle battle)
    {
        // When nothing can be read, an empty run stands in, so that a report can still be built.
        var floors = SaveManager.ReadLocal<ContinueGameData>(SaveManager.levelSavePath) ?? new();
        // Only the first entry of the start data is read; chapter and difficulty are taken from
        // it.
        _ = StartBattleText.TryParse(battle.GetStartBattleDatas().FirstOrDefault()?.commonUpgradeData, out var start);
        var report = Count(floors.selfStatData, floors.teamStatData, floors.route);
        report.battleID = battle.BattleID;
        report.gameMode = (int)GameLogic.GameManager.GameMode.MultiPlayer;
        // The number comes from the reconnect data, as no list of players is at hand. Floors are
        // kept from 0 and episodes reported from 1, so floor 2 becomes episode 3.
        report.playerNumber = battle.ReconnectData.playCount;
        (report.chapter, report.episode, report.gameDifficulty) = (start.Chapter, floors.levelData.floor + 1, (int)start.Difficulty);
        return report;
    }

    /// <summary>
    /// Only kills and bosses are summed over both sets; the rest is the player's own. A missing
    /// route gives 0 for its three maxima. The lists are spread into new ones, which lets Of change
    /// the room list.
    /// </summary>
    private static PlayerRequestBattleEndStats Count(StatSaveData own, StatSaveData others, RouteCollectionData route)
    {
        return new()
        {
            maxRoomNum = route?.maxRoom ?? 0,
            maxRiftNum = route?.maxRift ?? 0,
            maxBossNum = route?.maxBoss ?? 0,
            roomExploredNumber = own.stat_OneGameRoomExplored.intValue,
            killMonsterNumber = own.stat_OneGameKillMonstersAccurate.intValue + others.stat_OneGameKillMonstersAccurate.intValue,
            pickCassetteNumber = own.stat_OneGameGetCassette.intValue,
            roomExploredNumberEveryLevel = [.. own.stat_OneGameRoomExploredEveryLevel],
            killBossNumber = own.stat_OneGameKillBossNum.intValue + others.stat_OneGameKillBossNum.intValue,
            finishRiftNum = own.stat_OneGameFinishRiftCount.intValue,
            questionRoomNum = own.stat_OneGameQuestionRoomNum.intValue,
            pickCoinNum = own.stat_OneGameGetCoin.intValue,
            usedBonfire = own.stat_OneGameUseBonfire.intValue > 0,
            roundTime = own.stat_OneGamePlaytime.intValue,
            roundTimeEveryFloor = [.. own.stat_OneGamePlaytimeEveryLevel],
        };
    }

    /// <summary>
    /// Current values are paired with the clamped maxima, the limits after clamping rather than the
    /// raw attributes.
    /// </summary>
    private static void AddPlayer(PlayerRequestBattleEndStats report, Player player)
    {
        var attributes = player.Attr;
        report.moneyNumber = attributes.Coins;
        (report.hp, report.maxHp) = (attributes.Hp, attributes.ClampMaxHp);
        (report.shield, report.maxShield) = (attributes.Shield, attributes.ClampMaxShield);
        (report.vitaliy, report.maxVitaliy) = (attributes.Vitality, attributes.ClampMaxVitality);
        (report.bomb, report.maxBomb) = (attributes.Bomb, attributes.ClampMaxBomb);
        report.damage = player.PanelDamageInGame;
        report.energy = attributes.Energy;
        report.heroIndex = player.Data.heroIndex;
    }
}
