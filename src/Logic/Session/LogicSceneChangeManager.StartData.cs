/*
 * Spreads one player's start record over the battle's state: the slot's hero, weapon and identity,
 * then his unlocks, levels and supplies. The text packed into the record is parsed first, and
 * defaults stand in for it where that fails. Slot 0 also sets what holds for the whole run, such
 * as chapter and difficulty. Supplies and aiming depend on Episode, so ChangeTimes has to be right
 * before the call.
 */
using pto;

namespace GameLogic;

public partial class LogicSceneChangeManager
{
    /// <summary>Applies one player's start record, once a floor. The run's own settings come from the first player.</summary>
    public void DoStartBattleData(int playerIndex, CStartBattleData record)
    {
        var game = GameManager.Instance;
        var slot = game.allPrePlayerData[playerIndex];
        // While the flag stands, a second record for the slot changes nothing; otherwise it could
        // spend the supplies again.
        if (slot.isPreDataInit)
        {
            return;
        }

        // A text that parses but names a chapter missing from ChapterMaxEpisode is refused too,
        // because slot 0's chapter becomes the run's.
        if (!StartBattleText.TryParse(record.commonUpgradeData, out var text) || !GameConfig.ChapterMaxEpisode.ContainsKey(text.Chapter))
        {
            Log.Error($"The start record of player {playerIndex} is not readable and is left out");
            // Only the text's values fall back to defaults; hero, weapon, talents and the like
            // still come from the record.
            text = new StartBattleText();
        }

        slot.isPreDataInit = true;
        // Keeps the index in range: -1 becomes 0, and MAX_HERO_COUNT becomes the last hero.
        slot.selectedHeroIndex = Math.Clamp(record.selectedHero, 0, GameManager.MAX_HERO_COUNT - 1);
        slot.selectedWeaponIndex = record.selectedWeapon;
        slot.playerID = text.PlayerId;
        slot.headIndex = text.HeadIndex;
        slot.playerName = ForeignText.Name(text.PlayerName);
        slot.accountLevel = text.AccountLevel;
        game.allPlayerUnlockData[playerIndex] = new HeroInfokData
        {
            talentLevel = record.talentLevel ?? [],
            heroMods = record.heroMod ?? [],
            voidArtifact = record.voidArtifact ?? [],
            heroLevel = record.heroLevel,
            superLevel = record.superLevel,
            fixedReward = record.fixedReward,
        };
        if (playerIndex == 0)
        {
            game.assetUnlockData.unlockID = text.AssetLevels;
            game.CurrGameDifficulty = text.Difficulty;
            game.maxPassedLevel = text.MaxPassedLevel;
            game.unluckVendor = text.UnluckyVendor;
            game.InitialObeliskCard = new InitialObelisCardkData { generated = record.initialCardShop ?? "", lastGameKilledBoss = record.lastGameKilledBoss };
            Chapter = text.Chapter;
            Log.Info($"解锁卡片目录:{Tell(text.CardLevels)} 解锁道具目录:{Tell(text.AssetLevels)} 解锁倒霉商人: {text.UnluckyVendor} "
                + $"投放道具目录:{Tell(text.InitialSupplies)} 初始芯片商店: {game.InitialObeliskCard.generated} 章节 {text.Chapter} 关卡 {text.Episode}");
            LogicVoteManager.Instance.VoteType = text.VoteType;
            if (BattleData.Instance.battleMode == BattleMode.E_ONLINE)
            {
                // In other battle modes Host keeps the switches it had.
                DebugOptions.Instance.Host = new DeveloperSwitches(record.godMode, record.isDeveloperBattle);
            }

            if (text.PlayedWithDeveloper)
            {
                Log.Info($"Player:{playerIndex} has unlocked ACH_PlayWithDeveloper:");
                UnlockManager.Instance.OnPlayerWithDeveloper(null);
            }
        }

        game.assetLevelData[playerIndex] = new AssetLevelData { levels = text.AssetLevels };
        game.upgradeCardLevelData[playerIndex] = new UpgradeCardLevelData { levels = text.CardLevels };
        game.commonUpgradeLevels[playerIndex] = text.CommonUpgrades;

        // A later floor may begin in the same room.
        game.initialSupplies[playerIndex] = Episode == 1 ? text.InitialSupplies : new();
        // The "or" belongs to the pattern, so the conditions before it hold for both modes. A
        // device spends only for its own player, and a replay spends nothing.
        if (Episode == 1 && playerIndex == BattleData.Instance.CurrentPlayerIndex && !BattleData.Instance.isReplay
            && game.gameMode is GameManager.GameMode.SinglePlayer or GameManager.GameMode.MultiPlayer)
        {
            Services.Profile.SpendInitialSupplies();
        }

        // Later floors leave the settings of the first one in place.
        if (Episode == 1)
        {
            game.aimAssistTypes[playerIndex] = text.AimAssist;
            game.autoAttackType[playerIndex] = text.AutoAttack;
        }

        // Levels of 2 for key 3 and 1 for key 5 are told as "3 2 5 1".
        static string Tell(OptimizedSortedDictionary<int, int> levels) => string.Join(' ', System.Linq.Enumerable.Select(levels, static entry => $"{entry.Key} {entry.Value}"));
    }
}
