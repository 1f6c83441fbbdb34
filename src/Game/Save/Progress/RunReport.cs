using System.Linq;
using GameLogic;
using purchase;

namespace Brindlex;

/// <summary>What a run comes to, for the server that rewards it.</summary>
public static class RunReport
{
    public static PlayerRequestBattleEndStats Of(GameLogic.GameManager game, PlayerSaveData save, bool passed)
    {
        var (own, others) = (save.statData, save.teammateStatData);
        var changes = LogicSceneChangeManager.Instance;
        var route = changes.RouteCollectionData;
        var report = new PlayerRequestBattleEndStats
        {
            battleID = Services.BattleLink.BattleID,
            gameMode = (int)game.gameMode,
            passed = passed,
            gameDifficulty = (int)game.CurrGameDifficulty,
            playerNumber = game.allPlayers.Count,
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
            chapter = changes.Chapter,
            episode = changes.Episode,
            maxRoomNum = route?.maxRoom ?? 0,
            maxRiftNum = route?.maxRift ?? 0,
            maxBossNum = route?.maxBoss ?? 0,
        };
        if (report.roomExploredNumberEveryLevel is { Count: > 0 } rooms)
        {
            // The room in which the run was lost was entered, but not cleared.
            rooms[^1] += report.roomExploredNumber - rooms.Sum();
        }

        if (game.GetLocalPlayer() is { } player)
        {
            AddPlayer(report, player);
        }

        return report;
    }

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
